namespace KEL;

/// <summary>Release day and the weekly market.</summary>
public static partial class Releases
{
    public static void CalculateSingleCharts120() => SingleCharts.Calculate();

    public static void CalculateAlbumCharts120() => AlbumCharts.Calculate();

    public static void CalculateArtistCharts125() => ActCharts.Calculate();

    public static void calculateHallOfFamev2() => HallOfFame.Calculate();

    public static void calculateRoyaltiesv3() => Royalties.Pay();
}
