/*
 * Shares one like heart among the cards of the front page and the mini player that show the same
 * track and version. Tick drives it: it compares the cards in sight with those bound before,
 * disposes hearts that no card in sight needs, makes missing ones and ticks them. A heart's state
 * flows back to the visit's cards, and its pause messages go to the visit's loading line. Hiding
 * the visit or opening a track page clears everything.
 */
namespace KEL;

/// <summary>The hearts of the tracks in sight. A recording has one, however many cards show it; they are asked for a few at a time.</summary>
internal sealed class TrackHearts(CommunityVisit visit)
{
    /// <summary>
    /// Limits both the hearts busy at once and the hearts made in a single Tick.
    /// </summary>
    private const int MostBusy = 2;

    private readonly Dictionary<(string Track, string? Version), ZorezOruziLikesViewModel> hearts = [];
    private readonly HashSet<ZorezOruziCard> bound = [];

    /// <summary>The recording of the mini player.</summary>
    public ZorezOruziCard? Mini { get; private set; }

    private IEnumerable<ZorezOruziCard> CardsInSight => visit.Pages.Front switch
    {
        CommunityPage.Section => visit.Section!.Tracks,
        CommunityPage.List => visit.List!.TrackLists.SelectMany(list => list),
        CommunityPage.Profile => visit.Profile.TopTracks,
        CommunityPage.Editor => visit.Profile.EditorLists.SelectMany(list => list),
        _ => [],
    };

    public void Tick()
    {
        if (!visit.IsVisible || visit.Pages.IsTrack)
        {
            Clear();
            return;
        }
        FollowPlayer();
        var cards = CardsInSight.Where(card => card.CanLikeRecording).ToHashSet();
        if (Mini is { CanLikeRecording: true })
            cards.Add(Mini);
        // Unbind removes from bound, so the loop walks a copy.
        foreach (var card in bound.Except(cards).ToArray())
            Unbind(card);

        // False sorts before true, so the mini player's group comes first and gets a free slot
        // before the listed cards.
        var groups = cards.GroupBy(card => (card.TrackId, card.RecordingVersionId)).OrderBy(group => !group.Contains(Mini)).ToArray();
        foreach (var key in hearts.Keys.Except(groups.Select(group => group.Key)).ToArray())
        {
            hearts.Remove(key, out var gone);
            gone!.Dispose();
        }
        var (busy, made) = (hearts.Values.Count(heart => heart.IsBusy), 0);
        foreach (var group in groups)
        {
            if (!hearts.TryGetValue(group.Key, out var heart))
            {
                // With one heart busy, a new one that starts reading fills the limit, and the next
                // group without a heart waits for a later Tick.
                if (busy >= MostBusy || made == MostBusy)
                    continue;
                hearts[group.Key] = heart = Make(group.Key.TrackId, group.Key.RecordingVersionId!);
                made++;
            }
            foreach (var card in group)
            {
                card.BindLikes(heart);
                bound.Add(card);
            }
            var wasBusy = heart.IsBusy;
            // An available heart is ticked even at the limit, so a press on it need not wait for
            // others that are loading.
            if (!wasBusy && !heart.IsAvailable && busy >= MostBusy)
                continue;
            heart.Tick();
            if (!wasBusy && heart.IsBusy)
                busy++;
        }
    }

    public void Clear()
    {
        foreach (var card in bound.ToArray())
            Unbind(card);
        foreach (var heart in hearts.Values)
            heart.Dispose();
        hearts.Clear();
        Mini = null;
    }

    private void Unbind(ZorezOruziCard card)
    {
        card.BindLikes(null);
        bound.Remove(card);
    }

    private void FollowPlayer()
    {
        // Mini is replaced when its track or version differs; otherwise the same card stays, and
        // with it its binding.
        if (!visit.Player.IsShown || SongRecordingService.Instance?.CommunityTrack is not { track_id: { } id } track)
            Mini = null;
        else if ((Mini?.TrackId, Mini?.RecordingVersionId) != (id, track.recording_version_id))
            Mini = new() { Track = track, TrackId = id, RecordingVersionId = track.recording_version_id };
    }

    private ZorezOruziLikesViewModel Make(string track, string version)
    {
        var heart = new ZorezOruziLikesViewModel(new ZorezOruziLikesApi(), visit.Uid,
            track, version, () => visit.IsAlive && visit.IsVisible && !visit.Pages.IsTrack);
        // Each heart has its own memory of what it said, so it can take back its own notice and
        // not another's.
        var told = "";
        heart.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName == nameof(heart.Message) && visit.IsAlive)
                told = Tell(heart, told);
        };
        heart.CountsChanged += state =>
        {
            foreach (var card in visit.TrackCards.All.Where(card => (card.TrackId, card.RecordingVersionId) == (track, version)))
                card.SetViewerLiked(state.liked == true);
        };
        return heart;
    }

    /// <summary>A heart that needs the player says so where they look.</summary>
    /// <param name="told">What it has said before.</param>
    private string Tell(ZorezOruziLikesViewModel heart, string told)
    {
        if (heart is { IsPaused: true, HasMessage: true })
        {
            visit.Loading.Say(heart.Message);
            return heart.Message;
        }
        // A heart that moved on to another message leaves the notice standing until its message is
        // empty.
        if (told == "" || heart.HasMessage)
            return told;
        // Something else may have been said since, and that text must stay.
        if (visit.Loading.Message == told)
            visit.Loading.Say("");
        return "";
    }
}
