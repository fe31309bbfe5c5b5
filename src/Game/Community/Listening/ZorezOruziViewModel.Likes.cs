/*
 * Gives the cards in sight their hearts, shared by track and recording version through rowLikes.
 * RefreshRowLikes does the whole round: it follows the mini player, unbinds cards that went out of
 * sight, disposes hearts without a card, then makes, binds and ticks the others within the limit
 * of MostBusyHearts. boundLikeCards remembers which cards hold a heart, so that ClearRowLikes can
 * free them when the view hides or a track page opens.
 */
namespace KEL;

/// <summary>The hearts of the tracks in sight. A recording has one, however many cards show it; they are asked for a few at a time.</summary>
public sealed partial class ZorezOruziViewModel
{
    private const int MostBusyHearts = 2;

    private readonly Dictionary<(string Track, string? Version), ZorezOruziLikesViewModel> rowLikes = [];
    private readonly HashSet<ZorezOruziCard> boundLikeCards = [];

    /// <summary>The recording of the mini player.</summary>
    public ZorezOruziCard? MiniLikeCard { get; private set => SetProperty(ref field, value); }

    private IEnumerable<ZorezOruziCard> VisibleRowLikeCards => page switch
    {
        Page.Section when IsFavoriteDiscoverySection => DiscoverySectionTracks,
        Page.Collection when IsPublicArtist => [.. PublicArtistCatalog?.TopTracks ?? [], .. PublicArtistCatalog?.Releases ?? []],
        Page.Collection => CollectionTracks,
        Page.Profile => TopTracks,
        Page.OnlineProfile => [.. OnlineProfile?.ProfileTopTracks ?? [], .. OnlineProfile?.ProfileReleases ?? []],
        _ => [],
    };

    private void RefreshRowLikes()
    {
        if (!viewVisible || IsTrack)
        {
            ClearRowLikes();
            return;
        }
        FollowMiniTrack();
        var cards = VisibleRowLikeCards.Where(card => card.CanLikeRecording).ToHashSet();
        if (MiniLikeCard is { CanLikeRecording: true })
            cards.Add(MiniLikeCard);
        // Cards let go of their hearts before the hearts without a group are disposed below, so no
        // bound card is left with a disposed one.
        foreach (var card in boundLikeCards.Except(cards).ToArray())
            Unbind(card);

        // False sorts before true, so the recording of the mini player comes first and gets a free
        // slot before the others, which keep their order.
        var groups = cards.GroupBy(card => (card.TrackId, card.RecordingVersionId)).OrderBy(group => !group.Contains(MiniLikeCard)).ToArray();
        foreach (var key in rowLikes.Keys.Except(groups.Select(group => group.Key)).ToArray())
        {
            rowLikes.Remove(key, out var gone);
            gone!.Dispose();
        }
        // busyHearts counts requests under way, made the hearts created in this round. With five
        // new recordings and nothing busy, two hearts are made now and three wait for a later
        // call.
        var (busyHearts, made) = (rowLikes.Values.Count(heart => heart.IsBusy), 0);
        foreach (var group in groups)
        {
            if (!rowLikes.TryGetValue(group.Key, out var heart))
            {
                if (busyHearts >= MostBusyHearts || made == MostBusyHearts)
                    continue;
                rowLikes[group.Key] = heart = NewHeart(group.Key.TrackId, group.Key.RecordingVersionId!);
                made++;
            }
            foreach (var card in group)
            {
                card.BindLikes(heart);
                boundLikeCards.Add(card);
            }
            var wasBusy = heart.IsBusy;
            // An idle heart without data would start another request, so it waits while the slots
            // are taken. Busy hearts and those with data are still ticked.
            if (!wasBusy && !heart.IsAvailable && busyHearts >= MostBusyHearts)
                continue;
            heart.Tick();
            if (!wasBusy && heart.IsBusy)
                busyHearts++;
        }
    }

    private void ClearRowLikes()
    {
        foreach (var card in boundLikeCards.ToArray())
            Unbind(card);
        foreach (var heart in rowLikes.Values)
            heart.Dispose();
        rowLikes.Clear();
        MiniLikeCard = null;
    }

    private void Unbind(ZorezOruziCard card)
    {
        card.BindLikes(null);
        boundLikeCards.Remove(card);
    }

    private void FollowMiniTrack()
    {
        // The card is kept while track and version stay the same, so its heart isn't bound anew in
        // each round.
        if (!ShowMiniPlayer || SongRecordingService.Instance?.CommunityTrack is not { track_id: { } id } track)
            MiniLikeCard = null;
        else if ((MiniLikeCard?.TrackId, MiniLikeCard?.RecordingVersionId) != (id, track.recording_version_id))
            MiniLikeCard = new() { Track = track, TrackId = id, RecordingVersionId = track.recording_version_id };
    }

    private ZorezOruziLikesViewModel NewHeart(string track, string version)
    {
        var heart = new ZorezOruziLikesViewModel(new ZorezOruziLikesApi(), uid, track, version, () => Alive() && viewVisible && !IsTrack);
        // Captured by the handler below, so each heart remembers its own last message.
        var told = "";
        heart.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName == nameof(heart.Message) && Alive())
                told = TellOfHeart(heart, told);
        };
        // A like reaches the cards of this recording in all lists, also those on pages out of
        // sight. An unknown state counts as not liked.
        heart.CountsChanged += state =>
        {
            foreach (var card in LiveTrackCards.Where(card => (card.TrackId, card.RecordingVersionId) == (track, version)))
                card.SetViewerLiked(state.liked == true);
        };
        return heart;
    }

    /// <summary>A heart that needs the player says so where they look.</summary>
    /// <param name="told">What it has said before.</param>
    private string TellOfHeart(ZorezOruziLikesViewModel heart, string told)
    {
        if (heart is { IsPaused: true, HasMessage: true })
        {
            SetMessage(heart.Message);
            return heart.Message;
        }
        // While the heart still has some message, or never put one on the page, there is nothing
        // to take back.
        if (told == "" || heart.HasMessage)
            return told;
        // The page may show something else by now; the text is cleared if it is still the one this
        // heart wrote.
        if (Message == told)
            SetMessage("");
        return "";
    }
}
