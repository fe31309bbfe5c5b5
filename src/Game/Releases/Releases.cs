/*
 * Gives callers one place to reach the charts, the hall of fame, royalties, rival releases and
 * label projections. The methods here hold no logic or state; each hands its arguments to the
 * class that does the work and passes back any result, so a change of behaviour belongs there.
 */
namespace KEL;

/// <summary>Release day and the weekly market.</summary>
public static partial class Releases
{
    public static void CalculateSingleCharts120() => SingleCharts.Calculate();

    public static void CalculateAlbumCharts120() => AlbumCharts.Calculate();

    public static void CalculateArtistCharts125() => ActCharts.Calculate();

    public static void calculateHallOfFamev2() => HallOfFame.Calculate();

    public static void calculateRoyaltiesv3() => Royalties.Pay();

    public static int AddAIRelease(string DiscFormat, bool preferPostAlbumSingle = false) => RivalReleases.Add(DiscFormat, preferPostAlbumSingle);

    /// <summary>
    /// SongID is passed on by ref, so a value that GivenSong.Release assigns reaches the caller's
    /// variable.
    /// </summary>
    public static int AddAISpecificIRelease(string Band, string DiscFormat, string TitleName, float recordQuality, ref long SongID, bool playerAppearsOn) =>
        GivenSong.Release(Band, DiscFormat, TitleName, recordQuality, ref SongID, playerAppearsOn);

    public static int AddAIWorkRequestRelease(string bandName, string? releaseType, string titleName, float recordQuality, long songId, string? albumTitle) =>
        GivenSong.ReleaseForClient(bandName, releaseType, titleName, recordQuality, songId, albumTitle);

    public static HashSet<string> GetRegionMappings(IEnumerable<string> regions) => LabelProjections.RegionsIn(regions);

    /// <summary>
    /// Argument order matters, as discId, quality, labelId and bandId are all plain ints that the
    /// compiler can't tell apart. Without platforms the callee receives null, not an empty list.
    /// </summary>
    public static void GenerateMaxSalesAndReviews(int discId, string genre, int quality, string discFormat, int labelId,
        List<int> selectedSongIds, int bandId, string[] regions, IReadOnlyCollection<string>? platforms = null, float reach = 1) =>
        LabelProjections.Project(discId, genre, quality, discFormat, labelId, selectedSongIds, bandId, regions, platforms, reach);
}
