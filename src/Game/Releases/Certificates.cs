namespace KEL;

/// <summary>Silver, gold, platinum and diamond for records and songs: their order, and what each takes in the regions that award them.</summary>
public static class Certificates
{
    public const string Silver = "Silver", Gold = "Gold", Platinum = "Platinum", Diamond = "Diamond";

    /// <summary>The lowest first. The wall and the share card have a figure for each.</summary>
    private static readonly string[] levels = [Silver, Gold, Platinum, Diamond];

    private static readonly CertMarket ukAlbums = new("UK", 60_001, 100_000, 300_000, 600_000);
    private static readonly CertMarket oceaniaTracks = new("OC", int.MaxValue, 70_001, 150_000, 600_000);

    private static readonly CertMarket[] certMarkets =
    [
        new("Local", int.MaxValue, 50_001, 100_000, 200_000),
        new("USA", int.MaxValue, 500_001, 1_000_000, 2_000_000, 10_000_000),
        new("UK", 200_001, 400_000, 600_000, 1_200_000),
        new("EU", int.MaxValue, 500_001, 1_000_000, 2_000_000),
        new("CA", int.MaxValue, 40_001, 80_000, 160_000),
        new("JP", int.MaxValue, 200_001, 400_000, 800_000),
        new("OC", int.MaxValue, 70_001, 150_000, 300_000),
    ];

    /// <summary>
    /// The charts' own table, by which they mark what stands on them: units for gold, platinum and diamond. It is rounder than what is
    /// awarded, and has albums in the UK only.
    /// </summary>
    internal static readonly Dictionary<(string Kind, string Area), long[]> OnCharts = new()
    {
        [("Singles", "USA")] = [500_000, 1_000_000, 10_000_000],
        [("Singles", "EU")] = [500_000, 1_000_000],
        [("Singles", "UK")] = [400_000, 600_000],
        [("Singles", "Local")] = [50_000, 100_000],
        [("Singles", "CA")] = [40_000, 80_000],
        [("Singles", "JP")] = [200_000, 400_000],
        [("Singles", "OC")] = [70_000, 150_000],
        [("Albums", "UK")] = [100_000, 300_000]
    };

    /// <summary>More than so many units are silver on a chart of the UK.</summary>
    internal const long SilverSingleOnCharts = 200_000, SilverAlbumOnCharts = 60_000;

    /// <summary>The regions that award, by their codes.</summary>
    internal static IEnumerable<string> RegionCodes => certMarkets.Select(market => market.Region);

    /// <summary>How many copies of a song a level takes, in each region that awards it.</summary>
    internal static IReadOnlyList<(string Region, int Copies)> Takes(string level) =>
        [.. from market in certMarkets from step in market.Steps where step.Level == level select (market.Region, step.Copies)];

    /// <summary>For who wonders how far a record still has to go in a region.</summary>
    internal static string Explain(string region)
    {
        var steps = Array.Find(certMarkets, market => market.Region == region)!.Steps
            .Select((step, i) => i == 0 ? $"{step.Level} takes {ShortNumber.Goal(step.Copies)} units" : $"{step.Level} {ShortNumber.Goal(step.Copies)}");
        var ofAlbum = region == "UK" ? "; for an album " + string.Join(", ", ukAlbums.Steps.Select(step => ShortNumber.Goal(step.Copies))) : "";
        return $"{string.Join(", ", steps)}{ofAlbum}.";
    }

    /// <summary>What a region awards for so many units, in words: "Platinum x3" is three times platinum.</summary>
    /// <param name="format">A record's, or "Track" for a song that never was a single.</param>
    internal static string? For(long units, string region, string format)
    {
        var market = (region, format) switch
        {
            ("UK", not ("Single" or "Track")) => ukAlbums,
            ("OC", "Track") => oceaniaTracks,
            _ => Array.Find(certMarkets, market => market.Region == region)!
        };
        var level = market.Steps.LastOrDefault(step => units >= step.Copies).Level;
        return level == Platinum && units >= market.Multi ? "Platinum x" + units / market.Platinum : level;
    }

    /// <summary>The level of a certificate, however many times it was won.</summary>
    public static string? LevelOf(string? cert) => Array.Find(levels, level => cert?.StartsWith(level, StringComparison.Ordinal) == true);

    /// <summary>Whether a certificate is of a level or a higher one.</summary>
    public static bool IsAtLeast(string? cert, string level) => Array.IndexOf(levels, LevelOf(cert)) >= Array.IndexOf(levels, level);

    /// <summary>The same in SQL.</summary>
    public static string AtLeast(string column, string level) =>
        "(" + string.Join(" OR ", levels[Array.IndexOf(levels, level)..].Select(higher => $"{column} LIKE '{higher}%'")) + ")";

    /// <summary>To sort certificates by: three times platinum is more than twice, and less than diamond.</summary>
    public static (int Level, int Times) HeightOf(string cert) =>
        (Array.IndexOf(levels, LevelOf(cert)), int.TryParse(cert.Split('x')[^1], out var times) ? times : 1);

    /// <summary>A region's bounds in copies; platinum repeats at every multiple from <paramref name="Multi"/> on.</summary>
    private sealed record CertMarket(string Region, int Silver, int Gold, int Platinum, int Multi, int Diamond = int.MaxValue)
    {
        /// <summary>What it awards, the lowest first.</summary>
        public IEnumerable<(string Level, int Copies)> Steps => levels.Zip([Silver, Gold, Platinum, Diamond]).Where(step => step.Second < int.MaxValue);
    }
}
