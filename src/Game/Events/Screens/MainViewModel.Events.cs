/*
 * Puts off GameEventsManager.PlayEvent until the dialog queue reaches it, under a key with the
 * event's name.
 */
namespace KEL;

public partial class MainViewModel
{
    public void ShowEventCardDialogQueued(GameEvent gameEvent, PlaceholderContext? priorContext) =>
        ShowDialogQueued(() => GameEventsManager.PlayEvent(gameEvent, priorContext), "EventCard:" + gameEvent.EventName);
}
