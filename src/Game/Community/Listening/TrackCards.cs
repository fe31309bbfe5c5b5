/*
 * Builds the cards of tracks and keeps them in step with newer data across the lists of a visit.
 * Make fills a card and starts its cover, Update refreshes the listed cards of a recording, and
 * Remove takes a track out. The dictionary of covers owns one image scope for each card with a
 * protected cover; the scope is disposed when the card is released, gets a new load, or is found
 * in no list by Tick.
 */
namespace KEL;

/// <summary>The cards of tracks, in whichever list they stand. Their covers are handed only to those who are signed in.</summary>
internal sealed class TrackCards(CommunityVisit visit)
{
    private const double PruningPause = 1;

    private readonly Dictionary<ZorezOruziCard, ZorezOruziProfileImageScope> covers = [];
    private double pruneAt;

    public IEnumerable<ZorezOruziCard> All => Lists.SelectMany(list => list);
    /// <summary>
    /// Gathered anew at each reading, so it follows a change of section or list; a missing one
    /// counts as empty.
    /// </summary>
    private IEnumerable<IList<ZorezOruziCard>> Lists =>
        [.. visit.Home.TrackLists, visit.Section?.Tracks ?? [], .. visit.List?.TrackLists ?? [], .. visit.Profile.TrackLists];

    /// <summary>Whether a card really opens the track that it shows.</summary>
    public static bool LeadsTo(ZorezOruziTrack track, string? screen, string? id, string? version) =>
        PlatformId.IsPathGuid(track.track_id) && PlatformId.IsPathGuid(track.recording_version_id)
        && (screen, id, version) == ("zorezoruzi_track", track.track_id, track.recording_version_id);

    public ZorezOruziCard Make(ZorezOruziTrack track)
    {
        var card = new ZorezOruziCard
        {
            Track = track, TrackId = track.track_id!, RecordingVersionId = track.recording_version_id, Title = track.title,
            Subtitle = ZorezOruziHandles.ArtistLabel(track.artist?.display_name, track.artist?.handle),
            Cover = ZorezOruziViewModel.SafeCover(track.cover_url), Plays = ZorezOruziPlayCountDisplay.Text(track),
            CanPlay = track.playback_available, Icon = track.playback_available ? ZorezOruziCard.PlayGlyph : ZorezOruziCard.NoteGlyph,
            OpenCommand = new DelegateCommand(() => TrackPage.Open(visit, track, new() { Plays = true })),
            DetailsCommand = new DelegateCommand(() => TrackPage.OpenDetails(visit, track), () => visit.IsAlive),
            PlayCommand = new DelegateCommand(() => visit.Player.Play(track), () => visit.IsAlive && track.playback_available),
            ArtistCommand = new DelegateCommand(() => ArtistPage.Open(visit, track.artist?.artist_id)),
        };
        // Set after the initializer, because the command needs the finished card.
        card.ReportCommand = new DelegateCommand(() => visit.Report.Open(card));
        LoadCover(card, track);
        return card;
    }

    /// <summary>Newer figures and a newer cover for all cards of a recording.</summary>
    public void Update(ZorezOruziTrack track)
    {
        foreach (var card in All.Where(card => (card.TrackId, card.RecordingVersionId) == (track.track_id, track.recording_version_id)).ToArray())
        {
            card.UpdatePlays(track);
            // The same address with its picture in place needs no load. The same address without a
            // picture is tried again.
            if (card.Track?.cover_url == track.cover_url && card.HasCoverSource)
                continue;
            card.UpdateArtwork(track.cover_url);
            LoadCover(card, track);
        }
    }

    /// <summary>The recording can no longer be heard.</summary>
    public void Remove(string track)
    {
        foreach (var list in Lists)
        {
            // The matches are copied first, since removing from a list during its own enumeration
            // would break it.
            foreach (var card in list.Where(card => card.TrackId == track).ToArray())
                list.Remove(card);
        }
        visit.Report.Forget(track);
    }

    public void Release(ZorezOruziCard card)
    {
        // Removing the entry first makes a second release of the same card do nothing. The picture
        // is taken off the card before its scope is disposed.
        if (!covers.Remove(card, out var scope))
            return;
        card.SetProtectedCover(null);
        scope.Dispose();
    }

    public void ReleaseCovers()
    {
        foreach (var card in covers.Keys.ToArray())
            Release(card);
    }

    /// <summary>Lets go of the covers of cards that no list shows any more.</summary>
    public void Tick()
    {
        if (covers.Count == 0 || FrameClock.Real < pruneAt)
            return;
        pruneAt = FrameClock.Real + PruningPause;
        // A card from Make must stand in a list by the next sweep, or it loses its cover here.
        foreach (var card in covers.Keys.Except(All).ToArray())
            Release(card);
    }

    private void LoadCover(ZorezOruziCard card, ZorezOruziTrack track)
    {
        // Comes before the test of the address, so that a card whose new address is no song cover
        // also drops its old scope.
        Release(card);
        if (!ZorezOruziProfileImageScope.TrySongCoverPath(track.cover_url, out _))
            return;
        var (url, scope) = (track.cover_url, new ZorezOruziProfileImageScope(visit.Uid, () => visit.IsAlive, premultiply: true));
        // Registered before loading, so that an answer that comes at once already finds its scope
        // in the check below.
        covers[card] = scope;
        scope.Load(url, image =>
        {
            // If cover B replaces A while A still loads, the late A finds another scope under its
            // card and is dropped.
            if (visit.IsAlive && covers.GetValueOrDefault(card) == scope && card.Track?.cover_url == url)
                card.SetProtectedCover(image?.Source);
        });
    }
}
