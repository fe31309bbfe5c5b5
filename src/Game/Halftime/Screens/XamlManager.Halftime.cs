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

public partial class MainViewModel
{
    /// <summary>The show that is being played.</summary>
    public LiveEventViewModel? LiveEvent { get; private set => SetProperty(ref field, value); }

    public void ShowLiveEvent(int eventId, string eventType)
    {
        HideLiveEvent();
        LiveEvent = new LiveEventViewModel(this, eventId, eventType);
        LiveEvent.Show();
        Shell.Open(LiveEvent);
    }

    /// <summary>Gives back what was in front; the next dialog that waits comes then, or the days go on.</summary>
    public void HideLiveEvent()
    {
        if (LiveEvent is not { } show)
            return;
        LiveEvent = null;
        show.Hide();
        Shell.Leave(show);
        Log.Info("[MainViewModel] Live event hidden, game resumed");
    }
}
