/*
 * Pages through the tracks of one collection with a cursor that comes from the server. Open shows
 * the page and asks for the first part, LoadMore appends the next, and Refresh empties the list
 * and starts again without a cursor. An answer whose isWanted has turned false is dropped.
 */
namespace KEL;

/// <summary>All tracks of one row of the classic home.</summary>
internal sealed class ClassicCollection(CommunityVisit visit, string id, string title) : CommunityList(visit, title)
{
    public override ZorezOruziPlaybackContext Queue => new() { collection_id = id };

    public static void Open(CommunityVisit visit, string id, string title)
    {
        if (!visit.IsAlive)
            return;
        visit.Interrupt();
        var collection = new ClassicCollection(visit, id, title);
        visit.Show(collection);
        collection.LoadMore();
    }

    public override void Refresh()
    {
        if (!Visit.Loading.CanBegin)
            return;
        Tracks.Clear();
        Cursor = null;
        LoadMore();
    }

    public override void LoadMore()
    {
        if (!Visit.Loading.CanBegin)
            return;
        var sent = Cursor;
        var isWanted = Visit.Loading.Begin("Loading tracks…");
        Visit.Api.Collection(id, sent, Visit.Uid, answer =>
        {
            if (!isWanted())
                return;
            if (answer.Status == 410 && sent is not null)
            {
                // End comes first, because Refresh does nothing while CanBegin is false. Refresh
                // also clears the cursor, so a second 410 finds sent null and ends in Fail instead
                // of going round again.
                Visit.Loading.End();
                Refresh();
            }
            else if (answer is { Succeeded: true, Value: { tracks: not null } page })
            {
                Append(page.tracks);
                // A next cursor equal to the one just sent would fetch the same page again, so it
                // counts as the end.
                Cursor = page.has_more && page.next_cursor != sent ? page.next_cursor : null;
                Visit.Loading.End(HasContent ? "" : !string.IsNullOrEmpty(Cursor) ? "More recordings are available. Tap Load more." : "No releases yet.");
            }
            else
            {
                Visit.Loading.Fail(answer);
            }
        });
    }
}
