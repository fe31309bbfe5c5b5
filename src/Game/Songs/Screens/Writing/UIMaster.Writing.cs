namespace KEL;

/// <summary>The legacy layer's ways to the songs: writing them, the catalogue, and the small popups around them.</summary>
public partial class UIMaster
{
    /// <summary>The act that gets another name.</summary>
    public static string currentAI { get; set; } = "";

    /// <summary>An idea is ripe: the turn waits until its song is written, or let go.</summary>
    public static void ShowNewSongWritten(string title, string message, NewsEntry? asked = null)
    {
        Log.Info($"[UIMaster] ShowNewSongWritten: {title} - {message}");
        // Home says what to write about until the week is over, however many songs that brings.
        var defaults = new SongwritingMetadata { Theme = NextStage.Aim?.About as string };
        XamlManager.ShowSongwritingPopup(PlayerActions.NewSongWrittenFromMetadata, idea: message, defaults: defaults, asked: asked);
    }

    /// <summary>A song beside the week's activity: it takes ideas, and only ideas.</summary>
    public static void AddNewSong()
    {
        if (Attributes.creativity < PlayerActions.WritingEffort)
            ShowPopupNoPause("No Ideas", $"Writing takes {PlayerActions.WritingEffort} creativity. You have {MathF.Floor(Attributes.creativity)}. Rest brings new ideas.");
        else
            ShowNewSongWritten("", "");
    }

    public static void NavigateToSongsCatalog() => XamlManager.NavigateToSongsCatalog();
    public static void ShowSongsCatalogDialog(Action? onClosed) => XamlManager.ShowSongsCatalogDialog(onClosed);

    public static void ShowDeleteSongsPopup() =>
        OpenTracked("DeleteSongs", "Foremost", "Delete Songs", "You may delete unreleased songs from your song book", "Confirm", "Close");

    public static void ShowAINameChangePopup() => Shell.Open<ChangeAIName>();
    public static void ShowFeaturesModal() => Shell.Open<FeaturedArtistsModal>("Features");
    public static void ShowCollabPopup() => Shell.Open<CollabPopup>("CollabPopup");

    public static void ShowReviewHelp() => ShowMessage("ReviewHelp", "Foremost3", ["Reviews",
        "Each region has critics of its own. They judge every song once, when its record comes out. The better the recording, the better the review, and good reviews bring more streams and sales. Your average covers all your records that are out."]);
    public static void ShowSongsHelp() => ShowMessage("SongsHelp", "Foremost3", ["Which songs?",
        "A single has one song, an EP at least four, an album at least eight. A deluxe edition adds two or more to an album and has at least ten. Songs that aren't recorded yet go into the studio first."]);

    public static void PublishSong() => XamlManager.MainViewModel?.ShowPublishSongPicker();

    /// <summary>Somebody has written a song for the player.</summary>
    public static void ShowBuySongs(string title, string message, NewsEntry? asked = null) => ShowNewSongWritten(title, message, asked);
}
