namespace KEL.Tests;

/// <summary>What a week in the studio makes of the songs that went into it.</summary>
public sealed class RecordingTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void Writing_is_half_of_a_song_however_it_is_mixed()
    {
        int[] songs = [Draft("Weak", 20), Draft("Good", 60)];
        var (flat, mixed) = (Record(songs, false), Record(songs, true));
        Assert.All(new[] { flat, mixed }, quality => Assert.InRange(quality[1] - quality[0], 18, 22));
        Assert.True(mixed.Average() > flat.Average() + 3);
    }

    [Fact]
    public void Going_without_a_mix_leaves_what_its_button_says()
    {
        var song = Draft("Rain", 60);
        var mixer = Mixer(song);
        mixer.CancelCommand.Execute();
        Assert.Equal(mixer.SkipText, $"Skip the mix (quality {Quality(song):0})");
    }

    [Fact]
    public void A_strange_genre_shakes_the_band_for_its_own_song_only()
    {
        int[] songs = [Draft("Home", 60), Draft("Abroad", 60, "Metal"), Draft("Home again", 60)];
        var talent = Attributes.talent;
        var quality = Record(songs, true);
        Assert.InRange(quality[2] - quality[0], -3, 3);
        Assert.True(quality[1] < quality[0] - 10);
        Assert.Equal(talent, Attributes.talent);
    }

    private static int Draft(string title, float quality, string genre = "Pop")
    {
        var song = TestCareer.RecordedSong(title, quality);
        TestCareer.Save.Execute("UPDATE Songs SET Recorded = 0, RecordedQuality = 0, Genre = ? WHERE SongID = ?", genre, song);
        return song;
    }

    private static RecordingMixerViewModel Mixer(params int[] songs)
    {
        var mixer = new RecordingMixerViewModel();
        mixer.Initialize(new SessionOrder { SongIDs = [.. songs], Studio = "Shed", Quality = 40 }, producerSkill: 60);
        return mixer;
    }

    /// <param name="isMixed">Every fader stands where it sounds right.</param>
    private static float[] Record(int[] songs, bool isMixed)
    {
        Rand.Seed(3);
        TestCareer.Save.Execute("UPDATE Songs SET Recorded = 0, RecordedQuality = 0");
        var mixer = Mixer(songs);
        foreach (var track in mixer.Board.Tracks)
            track.MixLevel = track.DesiredValue;
        (isMixed ? mixer.ConfirmCommand : mixer.CancelCommand).Execute();
        return [.. songs.Select(Quality)];
    }

    private static float Quality(int song) => TestCareer.Read<float>("SELECT RecordedQuality FROM Songs WHERE SongID = ? AND Recorded = 1", song);
}
