namespace KEL;

/// <summary>The legacy layer's ways to write a song.</summary>
public partial class UIMaster
{
    /// <summary>An idea is ripe: the turn waits until its song is written, or let go.</summary>
    public static void ShowNewSongWritten(string title, string message)
    {
        Log.Info($"[UIMaster] ShowNewSongWritten: {title} - {message}");
        // The song's card lets the turn go on, or the message that says why there is no song.
        XamlManager.ShowSongwritingPopup(PlayerActions.NewSongWrittenFromMetadata, () => buttonPressed = true, message);
    }

    public static void AddNewSong() => ShowNewSongWritten("", "");
}
