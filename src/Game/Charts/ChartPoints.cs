namespace KEL;

/// <summary>What a release's week counts on a chart, as SQL: the same for the weekly ranking and for the screens that show it.</summary>
public static class ChartPoints
{
    /// <summary>Where radio counts too, and a chart counts points; elsewhere, and in the world, it counts copies.</summary>
    public static readonly string[] RadioRegions = ["Local", "USA", "CA"];

    /// <param name="figure">A column of Discs or DiscsRadio as a number.</param>
    public static string OfSingle(string scope, Func<string, string> figure) => RadioRegions.Contains(scope)
        ? $"{figure("StreamsLW" + scope)} / 1000000.0 * 6.4 + ({figure("SalesLW" + scope)} + {figure("PhysicalLW" + scope)}) / 750.0 + 1.4 * {figure("CurrPoints_DIvavEdazu" + scope)}"
        : string.Join(" + ", ChartPosition.RegionsOf(scope)
            .Select(r => $"{figure("StreamsLW" + r)} / {Market.StreamsPerSingle}.0 + {figure("SalesLW" + r)} + {figure("PhysicalLW" + r)}"));

    /// <summary>A song without a single.</summary>
    /// <param name="streams">SQL of the track's streams of the week in a region.</param>
    public static string OfTrack(string scope, Func<string, string> streams) =>
        ChartPosition.Sum(scope, streams) + (RadioRegions.Contains(scope) ? " / 1000000.0 * 6.4" : $" / {Market.StreamsPerSingle}.0");

    /// <summary>A disc's part in its album's or EP's entry. Streams that are no whole copy count for nothing.</summary>
    public static string OfAlbum(string scope)
    {
        string Sum(string column) => ChartPosition.Sum(scope, region => $"COALESCE({column}{region}, 0)");
        return $"{Sum("SalesLW")} + {Sum("PhysicalLW")} + {Sum("StreamsLW")} / {Market.StreamsPerAlbum}";
    }
}
