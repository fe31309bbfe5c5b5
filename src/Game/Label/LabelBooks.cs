namespace KEL;

/// <summary>What each act has brought the label and cost it, as its journal has it.</summary>
internal static partial class LabelBooks
{
    // A sum that concerns several acts is divided among them beside it. What is left, and all without an act, is the label's own.
    private const string Entries = """
        SELECT t.TxID, t.Turn, t.Category, t.Description, t.GameDate, COALESCE(part.value, t.Amount) AS Amount, CAST(COALESCE(part.key, t.SourceEntityId) AS INTEGER) AS Act
        FROM LabelWalletTransactions t LEFT JOIN json_each(t.Metadata) part WHERE t.LabelID = ?1
        """;

    /// <summary>The acts that the journal speaks of, also those who have left, by name.</summary>
    public static List<Bands> Acts() =>
        Db.Query<Bands>($"SELECT BandId, name FROM bands WHERE BandId IN (SELECT Act FROM ({Entries})) ORDER BY name COLLATE Alphabet", LabelManagerHelper.CurrentLabelId);

    /// <summary>An act's part of the journal, the newest first.</summary>
    public static List<LabelWalletTransaction> Of(int bandId) => Db.Query<LabelWalletTransaction>(
        $"SELECT TxID, Category, Description, GameDate, SUM(Amount) AS Amount FROM ({Entries}) WHERE Act = ?2 GROUP BY TxID ORDER BY TxID DESC",
        LabelManagerHelper.CurrentLabelId, bandId);

    /// <summary>How every act has paid off, by its id.</summary>
    public static Dictionary<int, ActResult> Results() =>
        Db.Query<ActSum>($"SELECT Act, Category, SUM(Amount) AS Amount FROM ({Entries}) WHERE Act IS NOT NULL GROUP BY Act, Category",
            LabelManagerHelper.CurrentLabelId)
            .GroupBy(sum => sum.Act).ToDictionary(act => act.Key, act => new ActResult([.. act.Select(sum => (sum.Category, sum.Amount))]));

    /// <summary>The acts that this week has brought into profit for the first time.</summary>
    public static List<ActInProfit> PaidOffIn(int week) => Db.Query<ActInProfit>($"""
        SELECT b.name AS Name, w.Result FROM (
            SELECT Act, Turn, Result, MAX(Result) OVER (PARTITION BY Act ORDER BY Turn ROWS BETWEEN UNBOUNDED PRECEDING AND 1 PRECEDING) AS BestBefore FROM (
                SELECT Act, Turn, SUM(SUM(Amount)) OVER (PARTITION BY Act ORDER BY Turn) AS Result FROM ({Entries}) WHERE Act IS NOT NULL GROUP BY Act, Turn)) w
        JOIN bands b ON b.BandId = w.Act WHERE w.Turn = ?2 AND w.Result > 0 AND COALESCE(w.BestBefore, 0) <= 0 ORDER BY b.name COLLATE Alphabet
        """, LabelManagerHelper.CurrentLabelId, week);

    private sealed class ActSum
    {
        public int Act { get; set; }
        public TransactionCategory Category { get; set; }
        public long Amount { get; set; }
    }
}

internal sealed class ActInProfit
{
    public string Name { get; set; } = "";

    /// <summary>What it has brought beyond what it cost.</summary>
    public long Result { get; set; }
}
