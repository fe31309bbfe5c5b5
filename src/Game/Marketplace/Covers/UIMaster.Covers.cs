/*
 * Opens the cover artists' and the cover songs' screens through Shell.
 */
namespace KEL;

public partial class UIMaster
{
    public static void ShowCoverArtists() => Shell.Open<FeaturedArtistsModal>(FeaturedArtistsModal.CoverArtists);
    public static void ShowCoverSongs() => Shell.Open<CoverSongAdapter>();
}
