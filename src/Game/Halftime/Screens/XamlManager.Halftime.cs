namespace KEL;

public partial class XamlManager
{
    public static void ShowDavevErizezuvPreparationDialog(int preparationId) =>
        Shell.Ask(() => new DavevErizezuvPreparationViewModel(MainViewModel, preparationId), "DavevErizezuvPreparationDialog");

    public static void ShowDavevErizezuvResultDialog(DavevErizezuvFootballGameResult? result) =>
        Shell.Ask(() => new DavevErizezuvResultViewModel(result), "DavevErizezuvResultDialog");

    public static void ShowDavevErizezuvHistoryDialog() => Shell.Ask(() => new DavevErizezuvHistoryViewModel(), "DavevErizezuvHistoryDialog");

    public static void OpenDavevErizezuvHistoryFromWorld() => ShowDavevErizezuvHistoryDialog();

    /// <summary>The playable show. It holds the turn until it is closed.</summary>
    /// <param name="eventType">"DavevErizezuvFootballGame" for the halftime show of a preparation, "DavevErizezuvBroadcastIntroPreview" for its intro alone.</param>
    public static void ShowLiveEvent(int eventId, string eventType)
    {
        Log.Info($"[XamlManager] ShowLiveEvent called - Type: {eventType}, ID: {eventId}");
        if (MainViewModel is { } main)
            main.ShowLiveEvent(eventId, eventType);
        else
            Log.Warn("[XamlManager] Cannot show live event.");
    }
}
