namespace KEL;

public partial class XamlManager
{
    /// <summary>Shows the card when the dialogs before it have closed. False without a markup layer: nobody will see it.</summary>
    public static bool ShowEventCardDialogQueued(GameEvent gameEvent, PlaceholderContext? priorContext = null)
    {
        if (MainViewModel is not { } main)
            return false;
        main.ShowEventCardDialogQueued(gameEvent, priorContext);
        return true;
    }

    /// <summary>Shows a card whose texts are filled. False without a markup layer.</summary>
    public static bool ShowEventCardDialog(GameEvent gameEvent)
    {
        if (MainViewModel is null)
        {
            Log.Info("[XamlManager] Nobody can see the event card " + gameEvent.EventName);
            return false;
        }
        Log.Info("[XamlManager] ShowEventCardDialog called for event: " + gameEvent.EventName);
        var card = new EventCardDialogViewModel();
        card.SetEventData(gameEvent);
        Shell.Open(card);
        return true;
    }
}
