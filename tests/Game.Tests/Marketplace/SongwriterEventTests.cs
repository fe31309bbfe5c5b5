/*
 * Runs the handlers that story choices call for songwriters and producers, and reads the save to
 * see what they left there. An EffectData carries the choice: value picks a songwriter, textValue
 * holds a genre, a title or a skill with its amount. A handler answers false when it refuses.
 */
namespace KEL.Tests;

/// <summary>Stories with songwriters and producers.</summary>
public sealed class SongwriterEventTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void A_story_engages_only_whom_the_player_knows()
    {
        var nobody = new EffectData();
        Assert.False(MeetSongwriterEvent.HandleHireSongwriter(nobody)
            || SongwriterCollaborationEvent.HandleFormPartnership(nobody) || MeetProducerEvent.HandleHireProducer(nobody));
        // A refusal must not leave a flag behind either.
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM PlayerFlags"));

        for (var i = 0; i < 2; i++)
            Assert.True(MeetSongwriterEvent.HandleUnlockGenreViaSongwriter(new() { textValue = "Folk" }));
        SongwriterGenerator.GenerateStranger(3, "Female", "Marketplace");
        // Songwriters exist by now, yet an effect that names none is still refused: no substitute
        // may be picked. Number 2 can be hired, while number 3, the stranger, cannot become a
        // partner.
        Assert.False(MeetSongwriterEvent.HandleHireSongwriter(nobody));
        Assert.True(MeetSongwriterEvent.HandleHireSongwriter(new() { value = 2 }));
        Assert.False(SongwriterCollaborationEvent.HandleFormPartnership(new() { value = 3 }));
        Assert.Equal("2 Folk", TestCareer.Read<string>("SELECT SongwriterID || ' ' || GenreSpecialty FROM Songwriters WHERE isHired = 1 OR isPartner = 1"));
    }

    [Fact]
    public void Writing_together_leaves_a_song_and_lessons_end_at_a_hundred()
    {
        // Only "Part 5" ends in a number, so the next part is 6; "Part Ways" must not upset the
        // count.
        foreach (var title in (string[])["Two Spoons", "Two Spoons Part 5", "Two Spoons Part Ways"])
            TestCareer.RecordedSong(title);
        // Lyrics start at 99, so a lesson of 3 would reach 102 and has to stop at 100.
        TestCareer.Save.Execute("UPDATE bandmembers SET lyrics = 99, melody = 80, songwriting = 80");
        Assert.True(SongwriterCollaborationEvent.HandleCoWriteSession(new() { textValue = "Two Spoons:10" }));
        // BETWEEN yields 1 or 0, so the closing 1 means that the quality lies within 30 to 100.
        Assert.Equal("Two Spoons Part 6 1",
            TestCareer.Read<string>("SELECT Song || ' ' || (WrittenQuality BETWEEN 30 AND 100) FROM Songs WHERE IsCollaboration = 1 AND Player = 1"));
        Assert.True(SongwriterCollaborationEvent.HandleTeachSkill(new() { textValue = "lyrics:3" }));
        Assert.False(SongwriterCollaborationEvent.HandleTeachSkill(new() { textValue = "yodelling:3" }));
        Assert.Equal(100, TestCareer.Read<int>("SELECT lyrics FROM bandmembers"));
        Assert.Equal(76, SongwriterCollaborationEvent.CollaborationChance(80, 80, 80, 3));
    }
}
