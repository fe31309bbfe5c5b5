/*
 * Plays a video shoot from its first day until the weeks have passed, with a story breaking in on
 * day 3. Each case sets up three singles and, if wanted, a tour or a label, starts the activity
 * and lets Play run the loop. The outcome is read from the date and from the musicvideos table.
 */
namespace KEL.Tests;

public sealed class VideoShootTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Whichever single of one's own has no video yet is filmed, and a story can still change that. A deal that ends meanwhile can't.</summary>
    [Theory]
    [InlineData("", 1, 1)]
    [InlineData("delayVideo", 2, 1)]
    [InlineData("delayVideo", 1, 1, true)]
    [InlineData("cancelVideo", 1, 0)]
    [InlineData("", 1, 1, false, "Kept by a label")]
    public void A_shoot_brings_its_video_when_it_ends(string story, int weeks, int videos, bool isTourNext = false, string single = "First")
    {
        game.Create(1, "Mara", "Quill");
        Attributes.money = 50_000;
        // "First" is owned and not filmed, "Filmed" has its video, and the third belongs to label
        // 7. Under that label the third is the one expected to be filmed.
        foreach (var (title, isOwn, isFilmed) in new[] { ("First", 1, 0), ("Filmed", 1, 1), ("Kept by a label", 0, 0) })
        {
            TestGame.Save.Execute("INSERT INTO Discs (Title, Artist, Genre, DiscFormat, Player, Released, isApproved, ownsMasters, RecordCompanyId, musicvideo) VALUES (?, ?, 'Pop', 'Single', 1, 1, 1, ?, 7, ?)",
                title, GameManager.bandName, isOwn, isFilmed);
        }
        TestGame.Save.Execute("DELETE FROM GameEvents");
        // A tour in week 2 leaves no room for a delay, so DelayVideoRelease has to return false
        // and the shoot ends after one week.
        if (isTourNext)
            TestGame.Save.Execute("INSERT INTO tours (WeekBegin, YearBegin, TourLength) VALUES (2, 1, 4)");
        var monday = GameCalendar.Today;
        Attributes.recordLabelID = single == "First" ? 0 : 7;
        new Activity(Catalogue.QueryFirstRecord<menulevels>("SELECT * FROM menulevels WHERE Desc = 'DIY Video Shoot'")!).Begin();
        Play(() => GameManager.day == 3);
        Assert.True(GameManager.IsFlagUp("isFilmingVideo"));
        // The deal ends in the middle of the shoot, and the label's single must get its video all
        // the same.
        Attributes.recordLabelID = 0;
        Assert.Equal(story != "" && !isTourNext, story switch
        {
            "delayVideo" => OutcomesManager.DelayVideoRelease(new() { value = 7 }),
            "cancelVideo" => OutcomesManager.CancelVideo(new()),
            _ => false
        });
        Play(() => GameManager.currentState == GameManager.State.Running);
        Assert.Equal(monday.AddDays(7 * weeks), GameCalendar.Today);
        Assert.Equal(videos, TestGame.Save.ExecuteScalar<int>(
            "SELECT COUNT(*) FROM musicvideos v JOIN Discs d ON d.DiscID = v.DiscId WHERE v.Player = 1 AND d.Title = ?", single));
        // The shoot is over, so there is nothing left to cancel.
        Assert.False(OutcomesManager.CancelVideo(new()));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Answers the news on each frame while it waits, and fails if the condition isn't met within
    /// 20,000 frames.
    /// </summary>
    private static void Play(Func<bool> until) => Assert.True(Loop.RunUntil(() =>
    {
        TurnNews.Answer();
        return until();
    }, frames: 20_000));
}
