namespace KEL;

/// <summary>What the player does with songs, releases and people.</summary>
public static partial class PlayerActions
{
    public static float GetRecordingQuality(Performance performance, string DiscTitle, string type, IReadOnlyList<Songs> songs, Dictionary<int, float>? played = null) => RecordingSession.Perform(performance, DiscTitle, type, songs, played);

    public static int CreateRemixSong(RemixTempData remix) => Remixing.Create(remix);

    public static int CreateRemasterSong(RemasterTempData remaster) => Remastering.Create(remaster);

    public static string AddMusicVideo() => VideoShoot.Film();

    public static string checkMusicVideoReleases(MusicVideos videoData) => VideoRelease.Publish(videoData);
}
