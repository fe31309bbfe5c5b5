/*
 * Shows one discovery shelf and loads it page by page. Open begins with the cards of the preview,
 * if there is one, and calls LoadMore only when there is something left to ask for; Take adds each
 * answer and decides whether it goes on. Paging ends at a cursor that was sent before or after too
 * many pages in a row without a new card. A cursor that has expired starts the list over, but only
 * once for each section object.
 */
namespace KEL;

/// <summary>New artists, or loved tracks: it goes on for as long as the platform has more.</summary>
internal sealed class DiscoverySection(CommunityVisit visit, string id, string title, string? description) : CommunitySection(visit, id, title, description)
{
    private const int MostOnPage = 50, MostEmptyPages = 2;

    private readonly HashSet<string> cursors = [];
    private string? cursor;
    private bool hasMore, hasRestarted;
    private int emptyPages;

    public bool IsArtists => Id == DiscoveryCards.NewArtists;
    public bool CanLoadMore => hasMore && !Visit.Loading.IsBusy;

    /// <param name="preview">What the home has shown of it already.</param>
    public static void Open(CommunityVisit visit, string id, ZorezOruziDiscoveryShelf? preview)
    {
        if (!visit.IsAlive || visit.Loading.MustWait)
            return;
        visit.Interrupt();
        visit.Loading.Say("");
        var section = new DiscoverySection(visit, id, DiscoveryCards.TitleOf(preview, id), preview?.description);
        visit.Show(section);
        if (preview is not null)
        {
            visit.DiscoveryCards.Add(preview, section.Artists, section.Tracks, CollectionsHome.MostOnShelf);
            (section.cursor, section.hasMore) = (preview.next_cursor, preview.has_more && PlatformId.IsPathGuid(preview.next_cursor));
        }
        // Without a preview the cursor is null and LoadMore asks for the first page. A preview
        // that is complete needs no request, so the visit is only told of the change.
        if (preview is null || section.hasMore)
            section.LoadMore();
        else
            visit.Changed();
    }

    /// <summary>
    /// Gives no preview, so a new section begins at the first page with its one restart unused.
    /// </summary>
    public override void Refresh() => Open(Visit, Id, null);

    public void LoadMore()
    {
        if (!Visit.Loading.CanBegin || !IsShown)
            return;
        var sent = cursor;
        var isWanted = Visit.Loading.Begin("");
        Visit.CollectionsApi.Shelf(PathOf(Id), sent, Visit.Uid, answer =>
        {
            if (!isWanted() || !IsShown || Visit.LacksCollections(answer))
                return;
            var hasExpired = answer.Status == 410 || answer.ErrorCode == "INVALID_CURSOR";
            // The first page is sent without a cursor, so there is nothing that starting over
            // could mend.
            if (sent is not null && hasExpired && !hasRestarted)
            {
                Restart();
            }
            else if (answer is { Succeeded: true, Value: { schema_version: 2, shelf: { } shelf } } && DiscoveryCards.IsShelf(shelf, Id))
            {
                Take(shelf, sent);
            }
            else
            {
                // An expired cursor would fail again, so there is no more to load. Other failures
                // leave hasMore as it was, and the player can try again.
                hasMore &= !hasExpired;
                Visit.Loading.Fail(answer);
            }
        });
    }

    private void Restart()
    {
        Clear();
        cursors.Clear();
        (cursor, hasMore, emptyPages, hasRestarted) = (null, false, 0, true);
        // LoadMore returns at once unless Loading.CanBegin holds, so the load that is running has
        // to end first.
        Visit.Loading.End();
        LoadMore();
    }

    private void Take(ZorezOruziDiscoveryShelf shelf, string? sent)
    {
        if (sent is not null)
            cursors.Add(sent);
        var added = Visit.DiscoveryCards.Add(shelf, Artists, Tracks, MostOnPage);
        // Counts pages in a row that brought nothing new. The first and second are let pass, the
        // third makes 3 > 2 and ends the list; a single new card sets it back to 0.
        emptyPages = added > 0 ? 0 : emptyPages + 1;
        (Title, Description, cursor) = (DiscoveryCards.TitleOf(shelf, Id), shelf.description, shelf.next_cursor);
        var isLost = emptyPages > MostEmptyPages || (cursor is not null && cursors.Contains(cursor));
        // The cursor must also be a GUID, or it is never sent.
        hasMore = shelf.has_more && !isLost && PlatformId.IsPathGuid(cursor);
        Visit.Loading.End(
            isLost ? "Refresh to see the latest music."
            : HasContent ? ""
            : hasMore ? "More music is available. Tap Load more." : "No music here yet.");
    }
}
