namespace KEL;

/// <summary>Event cards for developers.</summary>
public partial class XamlManager
{
    /// <summary>The card that was last on screen, or one that the week may bring.</summary>
    public static void ShowEventCardDialogFromInspector()
    {
        var card = GameEventsManager.currentEvent;
        if (card is null && GameEventsManager.GetPersistentEvents() is { Count: > 0 } cards)
        {
            card = cards[Rand.Int(0, cards.Count)];
            Log.Info("[XamlManager] Using random event for Event Card dialog: " + card.EventName);
        }
        if (card is null)
            Log.Warn("[XamlManager] No persistent events available for Event Card dialog.");
        else
            GameEventsManager.PlayEvent(card, GameEventsManager.priorContext);
    }
}
