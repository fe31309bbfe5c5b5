using System.Collections.ObjectModel;
using System.Windows.Input;

namespace KEL;

/// <summary>A row of tracks on the platform's home as it is without collections.</summary>
public sealed class ZorezOruziShelf
{
    public string? Id { get; init; }
    public string? CollectionId { get; init; }
    public string EmptyMessage { get; init; } = "No recordings here yet";
    public string? Title { get; init; }
    public string Artwork { get; set; } = "new";
    public ObservableCollection<ZorezOruziCard> Tracks { get; } = [];
    public ICommand? OpenCommand { get; init; }
    public bool HasTracks => Tracks.Count > 0;
}

/// <summary>A row of the platform's home: collections, releases, new artists or loved tracks.</summary>
public sealed class ZorezOruziDiscoveryRow
{
    public string? Id { get; init; }
    public string? Title { get; init; }
    public string? Description { get; init; }
    public bool HasDescription => !string.IsNullOrEmpty(Description);

    /// <summary>The shelf's cards are larger.</summary>
    public bool IsFeatured { get; init; }
    public bool IsArtists { get; init; }
    public bool IsFavorites { get; init; }
    public bool IsStandard => !IsFeatured && !IsArtists && !IsFavorites;
    public ObservableCollection<ZorezOruziDiscoveryArtistCard> Artists { get; } = [];
    public ObservableCollection<ZorezOruziCard> Favorites { get; } = [];
    public bool ShowSeeAll { get; init; }
    public ICommand? SeeAllCommand { get; init; }
    public ObservableCollection<ZorezOruziCollectionCard> Items { get; } = [];
}
