/*
 * Walks one career through the stages of NextStage, which finds the next aim from the save, the
 * player's statistics and the attributes. Each step changes just what the current aim asks for and
 * then looks again, so the order of the statements matters.
 */
namespace KEL.Tests;

public class NextStageTests
{
    /// <summary>A newcomer's road, step by step: what is done makes room for what follows.</summary>
    [Fact]
    public void Home_always_knows_the_next_step()
    {
        using var career = new TestCareer();
        var stats = AchievementManager.playerStats;
        Assert.Equal("Write your first song", Step());
        TestCareer.Save.Execute("INSERT INTO Songs (Band, Player, Song, Genre, Recorded) VALUES (?, 1, 'Tide', 'Pop', 0)", TestCareer.Band);
        Assert.Equal("Record \"Tide\"", Step());
        TestCareer.Save.Execute("UPDATE Songs SET Recorded = 1");
        Assert.Equal("Release \"Tide\"", Step());
        TestCareer.Save.Execute("UPDATE Songs SET Released = 1");
        Assert.Equal("Play two weeks of bars", Step());
        (stats.hasCompletedBarsAndClubsTwoWeeks, stats.TimesPracticed) = (true, 3);
        Assert.Equal("Songs for an EP: 1 of 4", Step());
        // One released song counts towards the four, and practice is shown beside it. The three
        // songs recorded next make it 4 of 4.
        Assert.Equal((1, 4, "Practice: 3 of 10"), (NextStage.Aim!.Done, NextStage.Aim.Of, NextStage.Aim.Beside));
        foreach (var title in new[] { "Ebb", "Flow", "Foam" }) TestCareer.RecordedSong(title);
        Assert.Equal("Release your EP", Step());
        stats.EPsReleased = 1;
        Assert.Equal("Practice: 3 of 10", Step());
        stats.TimesPracticed = 10;
        Assert.Equal("Above 10 %: 0 of 4 weeks", Step());
        // The aim of four weeks above 10 % is still unmet here, so low creativity goes before it.
        Attributes.creativity = 14;
        Assert.StartsWith("Out of ideas", Step());

        static string Step() => NextStage.Look() ? NextStage.Aim!.Text : "";
    }
}
