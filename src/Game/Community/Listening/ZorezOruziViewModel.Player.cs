namespace KEL;

/// <summary>What plays while the player browses, and the hearts and covers of the tracks that are listed.</summary>
public sealed partial class ZorezOruziViewModel
{
    [Later] public bool ShowMiniPlayer => false;

    /// <summary>Plays a track where it is listed, or holds it.</summary>
    [Later] private void PlayTrackInline(ZorezOruziTrack track) { }

    /// <summary>Marks on all cards which recording plays.</summary>
    [Later] private void RefreshBrowsePlayback() { }
    [Later] private void RefreshRowLikes() { }
    [Later] private void ClearRowLikes() { }
    [Later] private void LoadCardCover(ZorezOruziCard card, ZorezOruziTrack track) { }
    [Later] private void ReleaseCardCover(ZorezOruziCard card) { }
    [Later] private void ClearTrackCoverScopes() { }

    /// <summary>Lets go of the covers of cards that no list shows any more.</summary>
    [Later] private void PruneTrackCoverScopes() { }

    /// <summary>A picture from the web has come.</summary>
    private void OnImageLoaded(string url)
    {
        if (!Alive()) return;
        if (PublicArtistAvatar == url) OnPropertyChanged(nameof(PublicArtistAvatar));
        RefreshCovers(url);
    }
}
