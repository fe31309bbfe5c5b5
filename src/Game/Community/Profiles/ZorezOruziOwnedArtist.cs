namespace KEL;

/// <summary>One of the artists that the signed-in player has.</summary>
public sealed class ZorezOruziOwnedArtist
{
    public required string ArtistId { get; init; }
    public required string Name { get; init; }
    public required string Visibility { get; init; }
    public required DelegateCommand OpenCommand { get; init; }
}
