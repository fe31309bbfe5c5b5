namespace KEL;

public partial class XamlManager
{
    /// <summary>The playable show. It holds the turn until it is closed.</summary>
    public static void ShowLiveEvent(int eventId, string eventType)
    {
        Log.Info($"[XamlManager] ShowLiveEvent called - Type: {eventType}, ID: {eventId}");
        if (MainViewModel is { } main) main.ShowLiveEvent(eventId, eventType);
        else Log.Warn("[XamlManager] Cannot show live event.");
    }
}

public partial class MainViewModel
{
    public LiveEventViewModel? LiveEvent { get; private set => SetProperty(ref field, value); }

    public void ShowLiveEvent(int eventId, string eventType)
    {
        Log.Info($"[MainViewModel] ShowLiveEvent called - Type: {eventType}, ID: {eventId}");
        HideLiveEvent();
        LiveEvent = new LiveEventViewModel(this, eventId, eventType);
        LiveEvent.Show();
        Shell.Open(LiveEvent);
    }

    /// <summary>Gives back what was in front; the next dialog that waits comes then, or the days go on.</summary>
    public void HideLiveEvent()
    {
        if (LiveEvent is not { } show) return;
        LiveEvent = null;
        show.Hide();
        Shell.Leave(show);
        Log.Info("[MainViewModel] Live event hidden, game resumed");
    }
}
