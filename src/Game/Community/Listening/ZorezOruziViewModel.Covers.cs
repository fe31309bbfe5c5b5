/*
 * Loads the covers of track cards, with one image scope per card kept in trackCoverScopes.
 * LoadCardCover replaces the scope of a card and ReleaseCardCover takes picture and scope away
 * together. PruneTrackCoverScopes does so for cards that have left the lists, at most once per
 * PruningPause.
 */
namespace KEL;

/// <summary>The covers of tracks, which the platform hands only to those who are signed in.</summary>
public sealed partial class ZorezOruziViewModel
{
    private const double PruningPause = 1;

    private readonly Dictionary<ZorezOruziCard, ZorezOruziProfileImageScope> trackCoverScopes = [];
    private double pruneCoversAt;

    private void LoadCardCover(ZorezOruziCard card, ZorezOruziTrack track)
    {
        ReleaseCardCover(card);
        // The old cover is gone by now, so a track whose path is refused ends up without a
        // protected cover.
        if (!ZorezOruziProfileImageScope.TrySongCoverPath(track.cover_url, out _))
            return;
        var (url, scope) = (track.cover_url, new ZorezOruziProfileImageScope(uid, Alive, premultiply: true));
        trackCoverScopes[card] = scope;
        scope.Load(url, image =>
        {
            // A late picture is dropped if the card has got a newer scope or its track another
            // address since.
            if (Alive() && trackCoverScopes.GetValueOrDefault(card) == scope && card.Track?.cover_url == url)
                card.SetProtectedCover(image?.Source);
        });
    }

    private void ReleaseCardCover(ZorezOruziCard card)
    {
        if (!trackCoverScopes.Remove(card, out var scope))
            return;
        card.SetProtectedCover(null);
        scope.Dispose();
    }

    private void ClearTrackCoverScopes()
    {
        // The keys are copied because ReleaseCardCover takes entries out of the dictionary during
        // the walk.
        foreach (var card in trackCoverScopes.Keys.ToArray())
            ReleaseCardCover(card);
    }

    /// <summary>Lets go of the covers of cards that no list shows any more.</summary>
    private void PruneTrackCoverScopes()
    {
        if (trackCoverScopes.Count == 0 || FrameClock.Real < pruneCoversAt)
            return;
        pruneCoversAt = FrameClock.Real + PruningPause;
        foreach (var card in trackCoverScopes.Keys.Except(LiveTrackCards).ToArray())
            ReleaseCardCover(card);
    }

    /// <summary>A picture from the web has come.</summary>
    private void OnImageLoaded(string url)
    {
        if (!Alive())
            return;
        if (PublicArtistAvatar == url)
            OnPropertyChanged(nameof(PublicArtistAvatar));
        RefreshCovers(url);
        foreach (var card in LiveTrackCards)
            card.RefreshCover(url);
    }
}
