namespace KEL;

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
