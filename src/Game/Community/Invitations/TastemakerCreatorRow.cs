/*
 * Turns one inbox card into the texts of a row, worked out at each read.
 */
namespace KEL;

/// <summary>Listeners who stood up for one of the player's recordings.</summary>
public sealed record TastemakerCreatorRow(TastemakerInboxCard Card, DelegateCommand OpenCommand, DelegateCommand AcknowledgeCommand)
{
    private const int MostActors = 5;

    public string Title => Card.recording?.title ?? "Recording unavailable";
    public string Text => $"{Card.counts!.cosigns:N0} verified co-signs · {Card.counts.new_likes:N0} new likes · {Card.counts.comments:N0} comments";
    /// <summary>
    /// Nameless previews drop out after the cut to five, so fewer names can show even if a sixth
    /// preview has one.
    /// </summary>
    public string Actors => string.Join(", ", (Card.actor_previews ?? []).Take(MostActors).Select(NameOf).Where(name => name != ""));

    private static string NameOf(ZorezOruziArtist? actor) =>
        string.IsNullOrEmpty(actor?.handle) ? actor?.display_name ?? "" : ZorezOruziHandles.Label(actor.handle);
}
