namespace KEL;

/// <summary>The legacy way of a record: its songs, the studio when they need one, and its release.</summary>
public partial class UIMaster
{
    /// <summary>The song selection looks for a song that gets guests.</summary>
    public static bool AddFeatures { get; private set; }

    /// <summary>Hears which record a post is to promote; none while no post asks.</summary>
    internal static Action<VedizaNewPostViewModel.Record>? RecordToPromote { get; set; }

    /// <summary>The song selection offers records in place of songs.</summary>
    internal static bool isVedizaPromoActive => RecordToPromote is not null;

    /// <summary>The id of the song that gets guests.</summary>
    public static int FeatureSongSelected { get; set; }

    /// <summary>Chooses the songs for a record of the pending format.</summary>
    public static void ShowSongSelectionPopup() => ChooseSongs(MenuPath.Last.Choice);

    /// <param name="format">The record that they are for, or what they are recorded for.</param>
    internal static void ChooseSongs(string format) => SelectSongs(format, isForGuests: false, "Foreground",
        format == "Deluxe Album" ? "Select the album and the songs for the deluxe edition." : "Which songs do you want to include on the record?");

    /// <param name="kind">"Recorded" or "Written": how far the song is.</param>
    public static void ShowSongSelectionFeaturesPopup(string kind) =>
        SelectSongs(kind == "Recorded" ? RecordingSession.RequestFeatures : RecordingSession.CollaborateOnWrittenSongs,
            isForGuests: true, "Foremost", "Select a song to add features");

    /// <summary>Asks for what the order doesn't say yet.</summary>
    /// <param name="onComplete">Hears the date of the release once it is on its way.</param>
    public static void ShowPopupRelease(ReleaseOrder order, Action<DateTime>? onComplete = null) =>
        Shell.Open<ReleasePopup>(setUp: popup =>
        {
            (popup.Order, popup.onComplete) = (order, onComplete);
            popup.OnCallAwake();
        });

    /// <summary>Chooses the record that a post promotes.</summary>
    internal static void ShowDiscsSelectionPopup(Action<VedizaNewPostViewModel.Record> onChosen)
    {
        (AddFeatures, RecordToPromote) = (false, onChosen);
        OpenTracked("SongSelectionPopup", "Foremost2", "Select Record", "Select a record to promote", "Confirm", "Cancel");
    }

    public static void ShowReleasesModal() => Shell.Open<Releasesv2>();

    public static void ShowSetDistribution() => Shell.Open<SetDistributionUI>();
    public static void ShowSetMarketing() => Shell.Open<SetMarketingUI>();

    /// <summary>Releases what the open popup describes. False when a message says why it can't be; the popup keeps its choices.</summary>
    public static bool OnClickNewRecord()
    {
        Log.Info("Clicked");
        if (PlayerActions.AddSong() == 0)
            return false;
        ReleasePopup.instance?.Close();
        return true;
    }

    public static void OnClickCancelNewRecord()
    {
        if (PlayerActions.isAddingDisc || ReleasePopup.instance is not { } popup)
            return;
        Log.Info("Clicked");
        popup.Close();
        Db.Execute("UPDATE Songs SET Recording = 0 WHERE Recording = 1");

        // The week in the studio was paid for: its songs stay recorded. Those recorded before keep their masters.
        if (popup.NewSongs is { Count: > 0 } songs)
            RecordingSession.Record(new SessionOrder { SongIDs = songs, Quality = popup.Order.SessionQuality ?? 0 });
    }

    /// <summary>Back to the list of activities that led here.</summary>
    public static void ReturnToActivities()
    {
        if (XamlManager.MainViewModel?.CurrentScreen is not ActivitiesViewModel)
            showActivitiesMenu(2);
    }

    private static void SelectSongs(string format, bool isForGuests, string layer, string message)
    {
        (AddFeatures, RecordToPromote) = (isForGuests, null);
        OpenTracked("SongSelectionPopup", layer, "Song Selection", message, "Confirm", "Cancel");
        SongSelectionPopup.instance?.Choose(format);
    }

    /// <summary>Opens a popup that its opener only gives texts; the close operations act on it.</summary>
    private static void OpenTracked(string template, string layer, params string[] texts)
    {
        if (ShowMessage(template, layer, texts) is { } popup)
            ActivePopup = popup;
    }
}
