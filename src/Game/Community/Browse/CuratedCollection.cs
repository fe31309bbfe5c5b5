/*
 * Opens a collection by its id, reads its detail, pages through its tracks by cursor and starts
 * its shuffled playback. Open checks the path, shows a new page and calls Read, whose answer Take
 * turns into title, tracks, cursor and cover; LoadMore then appends further pages. The callbacks
 * ask isWanted and IsShown first, so that an answer which comes too late changes nothing. Refresh
 * goes through Open as well and so replaces the page instead of filling it again.
 */
namespace KEL;

/// <summary>A collection of the platform: its cover, its tracks, and all of them shuffled.</summary>
internal sealed class CuratedCollection(CommunityVisit visit, string id, bool prefersSongCover) : CommunityList(visit, Unnamed)
{
    private const string Unnamed = "Collection", Empty = "No recordings here yet.";
    private const string CantShuffle = "Shuffle playback is unavailable. Choose a song to play.";

    /// <summary>
    /// Cursors that have been sent and answered. One that the server hands out again ends the list,
    /// which would otherwise go round in circles.
    /// </summary>
    private readonly HashSet<string> cursors = [];

    /// <summary>None where it can't be shuffled.</summary>
    private ZorezOruziCollectionPlayback? playback;

    /// <summary>What the server says of it. Until then its id alone is known.</summary>
    public ZorezOruziCollection Known { get; private set; } = new() { collection_id = id };
    public CollectionCover? Cover { get; private set; }
    public bool CanShuffle => playback is not null;
    public override ZorezOruziPlaybackContext Queue => new() { collection_id = id };
    public override Action<CommunityVisit> Reopen => next => Open(next, id, prefersSongCover: prefersSongCover);

    private static string PathOf(string? id) => "/zorezoruzi/v2/collections/" + PlatformId.Escape(id);

    /// <param name="metadataPath">Where the server says that it is.</param>
    public static void Open(CommunityVisit visit, string? id, string? metadataPath = null, bool prefersSongCover = false, bool shuffles = false)
    {
        if (!visit.IsAlive || !PlatformId.IsValid(id) || visit.Loading.MustWait)
            return;
        // A missing metadataPath counts as this very path, so only one that was given can differ
        // from it.
        var path = PathOf(id);
        // Only what needs no escaping is a path of the platform.
        if ((metadataPath ?? path) != path || path.Contains('%'))
        {
            visit.Loading.Say("This collection is unavailable.");
            return;
        }
        // Read before Show changes the page. A collection that is opened over a collection, as
        // Refresh does, takes over where Back leads, because the section itself is no longer the
        // current page by then.
        var shown = visit.Pages.IsList ? visit.List as CuratedCollection : null;
        visit.Interrupt();
        var collection = new CuratedCollection(visit, id!, prefersSongCover) { IsFromSection = shown?.IsFromSection ?? visit.Pages.IsSection };
        visit.Show(collection);
        if (visit.IsSignedIn)
            collection.Read(shuffles);
        else
            visit.Loading.Say(CommunityVisit.Connecting);
    }

    /// <summary>Plays all new releases, in any order.</summary>
    public static void ShuffleNew(CommunityVisit visit)
    {
        if (!visit.IsAlive)
            return;
        if (visit.Home is CollectionsHome)
            Open(visit, "new-releases", shuffles: true);
        else
            visit.Loading.Say(CantShuffle);
    }

    public override void Refresh() => Open(Visit, id, prefersSongCover: prefersSongCover);

    public override void LoadMore()
    {
        if (!Visit.Loading.CanBegin || string.IsNullOrEmpty(Cursor) || !HasOwnTracksPath)
            return;
        var sent = Cursor;
        var isWanted = Visit.Loading.Begin("Loading tracks…");
        Visit.CollectionsApi.Tracks(Known.tracks_path!, sent, Visit.Uid, answer =>
        {
            if (!isWanted() || !IsShown || Visit.LacksCollections(answer))
                return;
            // An expired cursor can't be continued, so the collection is opened anew from its
            // first page.
            if (answer.Status == 410 || answer.ErrorCode == "CURSOR_EXPIRED")
            {
                Refresh();
            }
            else if (answer is { Succeeded: true, Value: { tracks: not null } page })
            {
                Append(page.tracks);
                cursors.Add(sent);
                // Goes on only with a cursor that is new. After sending "a", an answer with "b"
                // continues, while "a" again or none leaves Cursor null and ends the list.
                Cursor = page.has_more && !cursors.Contains(page.next_cursor ?? "") ? page.next_cursor : null;
                Visit.Loading.End(HasContent ? "" : Empty);
            }
            else
            {
                Visit.Loading.Fail(answer);
            }
        });
    }

    public void Shuffle()
    {
        if (!Visit.Loading.CanBegin || !CanShuffle)
            return;
        var isWanted = Visit.Loading.UntilNext();
        // The path is there, because CanShuffle holds only after Take has compared it with the one
        // expected for this id.
        SongRecordingService.Ensure().PlayZorezOruziCollection(playback!.path!, Visit.Uid!, ZorezOruziViewModel.BuildContext(), text =>
        {
            if (isWanted() && IsShown)
                Visit.Loading.Say(text);
        });
    }

    public override void Interrupt()
    {
        Cover?.Dispose();
        Cover = null;
    }

    public override void ComeBack()
    {
        // Drops a cover that may still be there before making one from Known. Take calls this too,
        // so the first cover is made in the same way as one after an interruption.
        Interrupt();
        Cover = new(Visit, Known, prefersSongCover);
        Cover.Load();
    }

    public override void Dispose() => Interrupt();

    /// <summary>
    /// The server's path is used only if it is exactly the one built from this id; otherwise the
    /// list ends with its first tracks.
    /// </summary>
    private bool HasOwnTracksPath => Known.tracks_path == PathOf(id) + "/tracks";

    private void Read(bool thenShuffles)
    {
        var isWanted = Visit.Loading.Begin("Loading collection…");
        Visit.CollectionsApi.Detail(PathOf(id), Visit.Uid, answer =>
        {
            if (!isWanted() || !IsShown || Visit.LacksCollections(answer))
                return;
            // The answer must be about the id that was asked for, or it counts as failed.
            if (answer is { Succeeded: true, Value: { schema_version: 2, tracks: not null, collection: { } collection } detail } && collection.collection_id == id)
                Take(detail, thenShuffles);
            else
                Visit.Loading.Fail(answer);
        });
    }

    private void Take(ZorezOruziCollectionDetail detail, bool thenShuffles)
    {
        Known = detail.collection!;
        Title = Known.title ?? Unnamed;
        // Any other method, mode or path leaves playback null, which turns CanShuffle off.
        playback = detail.playback is { method: "POST", mode: "shuffle" } way && way.path == $"/zorezoruzi/collections/{id}/playback-queues" ? way : null;
        Append(detail.tracks);
        Cursor = detail.has_more && HasOwnTracksPath ? detail.next_cursor : null;
        // Stands before Shuffle, which does nothing unless Loading.CanBegin holds.
        Visit.Loading.End(HasContent ? "" : Empty);
        ComeBack();
        if (!thenShuffles)
            return;
        if (CanShuffle)
            Shuffle();
        else
            Visit.Loading.Say(CantShuffle);
    }
}
