using System.Collections.ObjectModel;

namespace KEL;

/// <summary>What an artist has published. For the player's own, also whether they are on the platform yet.</summary>
[Later]
public sealed class ZorezOruziArtistCatalog : ViewModelBase
{
    /// <param name="current">Whether the page is still shown to this account.</param>
    /// <param name="card">Makes the cards of its lists.</param>
    /// <param name="recoverMissingOwnArtist">Hears of a career without an artist.</param>
    public ZorezOruziArtistCatalog(
        string? uid, Func<bool> current, Func<ZorezOruziTrack, ZorezOruziCard> card, ObservableCollection<ZorezOruziCard>? topTracks = null, ObservableCollection<ZorezOruziCard>? releases = null,
        Action<string>? recoverMissingOwnArtist = null) => (TopTracks, Releases) = (topTracks ?? [], releases ?? []);

    /// <summary>The player has just joined the platform.</summary>
    public event Action? ProfileJoined { add { } remove { } }

    public ObservableCollection<ZorezOruziCard> TopTracks { get; }
    public ObservableCollection<ZorezOruziCard> Releases { get; }
    public ZorezOruziProfile? OwnProfile { get; private set; }

    public void OpenArtist(string? artist, string? topTracksPath, string? releasesPath) { }

    /// <param name="resolver">Tells for which career the player's artist is looked for.</param>
    public void OpenOwn(Action<Action<string?>> resolver) { }
    public void Tick() { }
}
