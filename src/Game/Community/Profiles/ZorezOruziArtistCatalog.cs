/*
 * Loads an artist's top tracks and releases into two collections of cards, with a status text for
 * each. OpenArtist, or OpenOwn once the player's artist is found, leads to LoadArtist, which
 * checks the paths and sends both requests; further releases follow page by page through
 * LoadMoreReleasesCommand. Begin starts each opening by raising the generation, cancelling
 * requests and clearing the state. Callbacks are wrapped in WhileWanted, so a late answer can't
 * fill the lists of another artist. Changes to the state end in Announce, which refreshes the
 * bound properties and both commands.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>What an artist has published. For the player's own, also whether they are on the platform yet.</summary>
public sealed partial class ZorezOruziArtistCatalog : ViewModelBase
{
    /// <summary>
    /// A longer list is refused whole, not cut to this length.
    /// </summary>
    private const int MostTopTracks = 50;
    private const string Empty = "No songs yet";
    private const string TopTracksFailed = "Couldn’t load top tracks. Refresh to try again.", ReleasesFailed = "Couldn’t load releases. Refresh to try again.";

    private readonly ZorezOruziArtistCatalogApi api = new();
    private readonly string? uid;
    /// <summary>
    /// Asked anew at every check of Alive, so answers stop counting as soon as it turns false,
    /// without anyone calling Dispose.
    /// </summary>
    private readonly Func<bool> current;
    private readonly Func<ZorezOruziTrack, ZorezOruziCard> card;
    /// <summary>
    /// The cursors that pages have led to since Begin. TakePage uses them to notice a server that
    /// leads in a circle.
    /// </summary>
    private readonly HashSet<string> releaseCursors = [];
    private bool disposed, releasesBusy;

    /// <summary>Rises with each load. Answers to an older one are dropped.</summary>
    private int generation;
    /// <summary>
    /// A null releaseCursor stands for both ends: nothing read yet, or the last page taken. A null
    /// releasesPath means that releases can't be asked for at all.
    /// </summary>
    private string? artistId, releasesPath, releaseCursor;

    /// <param name="current">Whether the page is still shown to this account.</param>
    /// <param name="card">Makes the cards of its lists.</param>
    /// <param name="recoverMissingOwnArtist">Hears of a career without an artist.</param>
    public ZorezOruziArtistCatalog(
        string? uid, Func<bool> current, Func<ZorezOruziTrack, ZorezOruziCard> card, ObservableCollection<ZorezOruziCard>? topTracks = null,
        ObservableCollection<ZorezOruziCard>? releases = null, Action<string>? recoverMissingOwnArtist = null)
    {
        (this.uid, this.current, this.card, this.recoverMissingOwnArtist) = (uid, current, card, recoverMissingOwnArtist);
        (TopTracks, Releases) = (topTracks ?? [], releases ?? []);
    }

    public ObservableCollection<ZorezOruziCard> TopTracks { get; }
    public ObservableCollection<ZorezOruziCard> Releases { get; }
    public string TopTracksStatus { get; private set; } = "Refresh to load top tracks.";
    public string ReleasesStatus { get; private set; } = "Refresh to load releases.";
    public bool HasTopTracksStatus => TopTracksStatus != "";
    public bool HasReleasesStatus => ReleasesStatus != "";

    /// <summary>There is an artist whose lists can be shown.</summary>
    public bool HasPublishedArtist { get; private set; }
    /// <summary>
    /// False after a failed first page, as there is no cursor yet. After a later page fails the
    /// cursor is still there, so the same page can be asked for again.
    /// </summary>
    public bool CanLoadMoreReleases => Alive && !releasesBusy && !string.IsNullOrEmpty(releaseCursor);
    public DelegateCommand LoadMoreReleasesCommand => field ??= new(LoadReleases, () => CanLoadMoreReleases);

    private bool Alive => !disposed && current();

    /// <summary>Shows another player's artist.</summary>
    public void OpenArtist(string? artist, string? topTracksPath, string? releasesPath)
    {
        if (!Alive)
            return;
        // With this false, OwnContextCurrent always holds: a change of the played career doesn't
        // make another player's artist stale.
        isOwn = false;
        Begin();
        // Comes after Begin, which clears it, and before LoadArtist, which takes it back through
        // FailIdentity when the id is no GUID.
        HasPublishedArtist = true;
        LoadArtist(artist, topTracksPath, releasesPath);
    }

    protected override void Dispose(bool disposing)
    {
        if (!disposed && disposing)
        {
            // Makes Alive false before the clients are disposed, so a callback that still arrives
            // does nothing.
            disposed = true;
            generation++;
            api.Dispose();
            profiles.Dispose();
            ProfileJoined = null;
        }
        base.Dispose(disposing);
    }

    private void Begin()
    {
        // Raised before the requests are cancelled, so that an answer arriving even during Cancel
        // is already out of date.
        generation++;
        api.Cancel();
        profiles.Cancel();
        // These may be the collections that the caller handed to the constructor; they are emptied
        // in place and never replaced.
        TopTracks.Clear();
        Releases.Clear();
        releaseCursors.Clear();
        identityCursors.Clear();
        (artistId, releasesPath, releaseCursor, ownCareer, OwnProfile) = (null, null, null, null, null);
        (releasesBusy, canCreate, identityResolved, joining, HasPublishedArtist) = (false, false, false, false, false);
        (localCareer, identityRevision) = (Attributes.gameID, ZorezOruziGuestRecoveryRuntime.IdentityRevision);
        IdentityStatus = "";
        TopTracksStatus = ReleasesStatus = "Loading artist…";
        Announce();
    }

    /// <summary>Takes an answer only while it still concerns what is shown.</summary>
    private Action<T> WhileWanted<T>(Action<T> done)
    {
        // Taken when the request is made, not when the answer comes. Sent at generation 4 and
        // answered at 5, the callback is skipped.
        var own = generation;
        return answer =>
        {
            if (Alive && OwnContextCurrent && generation == own)
                done(answer);
        };
    }

    private void LoadArtist(string? id, string? topPath, string? tracksPath)
    {
        if (!PlatformId.IsGuid(id))
        {
            FailIdentity("Your artist profile could not be resolved. Refresh to try again.");
            return;
        }
        // Must be set before the answers arrive, since AreValid and ShowTopTracks compare the
        // artist of each answer with it.
        artistId = id;
        var root = $"/zorezoruzi/artists/{id}/";
        // Only the exact paths of this very id count. A path naming another artist, or carrying a
        // query, makes that one list unavailable while the other still loads.
        var (hasTopTracks, hasReleases) = (topPath == root + "top-tracks", tracksPath == root + "tracks");
        releasesPath = hasReleases ? tracksPath : null;
        TopTracksStatus = hasTopTracks ? "Loading top tracks…" : "Top tracks are unavailable. Refresh to try again.";
        ReleasesStatus = hasReleases ? "Loading releases…" : "Releases are unavailable. Refresh to try again.";
        Announce();
        if (hasTopTracks)
            api.TopTracks(topPath!, uid, WhileWanted<RecordingApiResult<ZorezOruziArtistTopTracks>>(ShowTopTracks));
        // Returns at once where releasesPath is null, which leaves the text about unavailable
        // releases standing.
        LoadReleases();
    }

    private void ShowTopTracks(RecordingApiResult<ZorezOruziArtistTopTracks> answer)
    {
        // The pattern also fails on null tracks. An empty list passes and ends as "No songs yet",
        // not as a failure.
        var isValid = answer is { Succeeded: true, Value: { schema_version: 1, ranking: "engagement_7d", tracks.Length: <= MostTopTracks } top }
            && PlatformId.IsSame(top.artist_id, artistId) && AreValid(top.tracks, isRanked: true);
        if (isValid)
        {
            foreach (var track in answer.Value!.tracks!)
                TopTracks.Add(card(track));
        }
        TopTracksStatus = !isValid ? TopTracksFailed : TopTracks.Count == 0 ? Empty : "";
        Announce();
    }

    private void LoadReleases()
    {
        if (!Alive || releasesBusy || releasesPath is null)
            return;
        // Remembered for the callback, where TakePage compares the next cursor with the one that
        // was sent.
        var sent = releaseCursor;
        (releasesBusy, ReleasesStatus) = (true, "Loading releases…");
        Announce();
        api.Releases(releasesPath, sent, uid, WhileWanted<RecordingApiResult<ZorezOruziPage>>(answer =>
        {
            releasesBusy = false;
            // TakePage comes last because it changes the lists and the cursor; the checks before
            // it keep it from running on a bad page.
            ReleasesStatus = answer is { Succeeded: true, Value: { tracks: not null } page } && AreValid(page.tracks, isRanked: false) && TakePage(page, sent)
                ? "" : ReleasesFailed;
            // A page may be empty and still have a successor, so an empty list means no songs only
            // when no cursor is left.
            if (ReleasesStatus == "" && Releases.Count == 0)
                ReleasesStatus = releaseCursor is null ? Empty : "More releases are available below.";
            Announce();
        }));
    }

    /// <returns>False for a page that leads back to an earlier one.</returns>
    private bool TakePage(ZorezOruziPage page, string? sent)
    {
        // Checked before anything is changed, so a refused page adds no cards and keeps the old
        // cursor. With pages leading to A, then B, then A again, the third is refused because A is
        // already in the set.
        if (page.has_more && (string.IsNullOrEmpty(page.next_cursor) || page.next_cursor == sent || !releaseCursors.Add(page.next_cursor)))
            return false;
        releaseCursor = page.has_more ? page.next_cursor : null;
        foreach (var track in page.tracks!)
        {
            // A track repeated on a later page is skipped, whereas AreValid refuses a page that
            // repeats one within itself.
            if (!Releases.Any(shown => PlatformId.IsSame(shown.TrackId, track!.track_id)))
                Releases.Add(card(track!));
        }
        return true;
    }

    /// <summary>A list is taken whole or not at all.</summary>
    private bool AreValid(ZorezOruziTrack?[]? tracks, bool isRanked)
    {
        // Filled while All walks the tracks in order, stopping at the first bad one. Ranks must
        // run from 1 without gaps: 1, 2, 4 fails at the third place, where 3 is expected.
        var seen = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        return tracks is not null && tracks.Select((track, place) =>
            track is not null && PlatformId.IsGuid(track.track_id) && PlatformId.IsGuid(track.recording_version_id)
            && PlatformId.IsSame(track.artist?.artist_id, artistId)
            && !string.IsNullOrWhiteSpace(track.title) && seen.Add(track.track_id!) && (!isRanked || track.rank == place + 1)).All(isValid => isValid);
    }

    private void Announce()
    {
        // Most of these are computed from shared fields and don't report changes themselves, so
        // they are announced together. A new property that depends on this state has to be added
        // here.
        OnPropertiesChanged(
            nameof(IsLoading), nameof(ShowJoin), nameof(CanJoin), nameof(JoinLabel), nameof(JoinDescription),
            nameof(OwnProfile), nameof(HasPublishedArtist), nameof(IdentityStatus), nameof(HasIdentityStatus),
            nameof(TopTracksStatus), nameof(ReleasesStatus), nameof(HasTopTracksStatus), nameof(HasReleasesStatus), nameof(CanLoadMoreReleases));
        LoadMoreReleasesCommand.RaiseCanExecuteChanged();
        JoinCommand.RaiseCanExecuteChanged();
    }
}
