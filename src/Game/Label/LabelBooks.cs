using System.Text.Json;

namespace KEL;

/// <summary>What each act and each record has brought the label and cost it, as its journal has it.</summary>
internal static partial class LabelBooks
{
    // A sum that concerns several is divided beside it: what records earn by record, running costs by act. The rest is the label's own.
    private static readonly string entries = $"""
        SELECT t.TxID, t.Category, t.Description, t.GameDate, r.DiscId AS Record, COALESCE(part.value, t.Amount) AS Amount,
            CAST(CASE WHEN {IsRoyalty("t")} THEN r.BandId ELSE COALESCE(part.key, t.SourceEntityId) END AS INTEGER) AS Act
        FROM LabelWalletTransactions t
        LEFT JOIN json_each(t.Metadata) part
        LEFT JOIN PlayerLabelReleases r ON {IsRoyalty("t")} AND r.DiscId = part.key
        WHERE t.LabelID = ?1
        """;

    /// <summary>The acts that the journal speaks of, also those who have left, by name.</summary>
    public static List<Bands> Acts() =>
        Db.Query<Bands>($"SELECT BandId, name FROM bands WHERE BandId IN (SELECT Act FROM ({entries})) ORDER BY name", LabelManagerHelper.CurrentLabelId);

    /// <summary>An act's part of the journal, the newest first.</summary>
    public static List<LabelWalletTransaction> Of(int bandId) => Db.Query<LabelWalletTransaction>(
        $"SELECT TxID, Category, Description, GameDate, SUM(Amount) AS Amount FROM ({entries}) WHERE Act = ?2 GROUP BY TxID ORDER BY TxID DESC", LabelManagerHelper.CurrentLabelId, bandId);

    /// <summary>How every act has paid off, by its id.</summary>
    public static Dictionary<int, ActResult> Results() =>
        Db.Query<Part>($"SELECT Act AS Whose, Category, SUM(Amount) AS Amount FROM ({entries}) WHERE Act IS NOT NULL GROUP BY Act, Category", LabelManagerHelper.CurrentLabelId)
            .GroupBy(part => part.Whose).ToDictionary(act => act.Key, act => new ActResult([.. act.Select(part => (part.Category, part.Amount))]));

    /// <summary>What every record has earned the label, by its id.</summary>
    public static Dictionary<int, long> Earned() =>
        Db.Query<Part>($"SELECT Record AS Whose, SUM(Amount) AS Amount FROM ({entries}) WHERE Record IS NOT NULL GROUP BY Record", LabelManagerHelper.CurrentLabelId)
            .ToDictionary(record => record.Whose, record => record.Amount);

    /// <summary>A sum's parts by weight, in whole dollars that add up to it.</summary>
    public static Dictionary<int, long> Divide(long sum, IReadOnlyList<(int Whose, decimal Weight)> among)
    {
        var (parts, all, reached, given) = (new Dictionary<int, long>(), among.Sum(one => one.Weight), 0m, 0L);
        foreach (var (whose, weight) in among)
        {
            reached += weight;
            if ((long)Math.Round(sum * reached / all) - given is > 0 and var part)
                given += parts[whose] = part;
        }
        return parts;
    }

    /// <summary>Parts as the journal keeps them.</summary>
    public static string Write(IReadOnlyDictionary<int, long> parts) => JsonSerializer.Serialize(parts, Json.Plain);

    private static string IsRoyalty(string entry) => $"{entry}.Category IN ({(int)TransactionCategory.StreamRoyalties}, {(int)TransactionCategory.SalesRoyalties})";

    private sealed class Part
    {
        public int Whose { get; set; }
        public TransactionCategory Category { get; set; }
        public long Amount { get; set; }
    }
}
