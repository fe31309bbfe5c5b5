namespace KEL;

/// <summary>What a former label asks for the masters that it holds. It grows with the player's fame and a record's success.</summary>
public static class CatalogueRights
{
    private static readonly string[] counted = ["Local", "USA", "UK", "EU", "CA", "JP", "OC"];

    internal static readonly string Sales = string.Join(" + ",
        counted.Select(region => $"COALESCE(TotalStreams{region}, 0) / {Market.StreamsPerSingle} + COALESCE(TotalSales{region}, 0)"));

    /// <summary>The player's songs that a label has recorded and not put out, nor is about to.</summary>
    internal const string Unreleased =
        "RecordCompanyId = ? AND Band = ? AND Recorded = 1 AND COALESCE(Released, 0) = 0 AND ownsMasters = false AND COALESCE(isPendingRelease, 0) = 0";

    public static int CountUnreleased(int label) => Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Songs WHERE {Unreleased}", label, GameManager.bandName);

    public static float Popularity => Attributes.GetTotalSumPopularity() / Regions.Codes.Count;

    /// <param name="sales">Copies, with streams that count as such.</param>
    public static int PriceOfDisc(float popularity, long sales, int quality, int weeks, int tracks)
    {
        var isFresh = weeks <= 52;
        var (price, factor) =
            sales > 100_000_000 || quality > 90 || (popularity > 90 && isFresh) ? (1_000_000, 3.5f)
            : sales > 50_000_000 || quality > 80 || (popularity > 80 && isFresh) ? (500_000, 2.5f)
            : sales > 25_000_000 || quality > 70 || (popularity > 70 && isFresh) ? (250_000, 2f)
            : sales > 10_000_000 || quality > 60 || (popularity > 60 && isFresh) ? (150_000, 1.5f)
            : sales > 5_000_000 || quality > 50 || popularity > 50 ? (125_000, 1.25f)
            : (100_000, sales > 1_000_000 ? 1.1f : 1f);
        return Whole(price * factor * tracks * FactorOf(popularity) * 10);
    }

    public static int PriceOfUnreleased(float popularity, int songs)
    {
        var (price, factor) = popularity switch
        {
            > 90 => (1_000_000, 3.5f),
            > 80 => (500_000, 2.5f),
            > 70 => (250_000, 2f),
            > 60 => (150_000, 1.5f),
            > 50 => (125_000, 1.25f),
            > 40 => (100_000, 1.1f),
            _ => (100_000, 1f)
        };
        return Whole(price * factor * songs * FactorOf(popularity));
    }

    private static float FactorOf(float popularity) => popularity switch
    {
        >= 90 => 2.25f,
        >= 80 => 2,
        >= 70 => 1.75f,
        >= 60 => 1,
        >= 50 => 0.8f,
        >= 40 => 0.6f,
        >= 30 => 0.4f,
        >= 20 => 0.2f,
        >= 10 => 0.1f,
        _ => 0.05f
    };

    /// <summary>A price beyond the largest whole number counts as that.</summary>
    private static int Whole(float price) => price >= int.MaxValue ? int.MaxValue : (int)price;
}
