namespace KEL;

/// <summary>What each act has brought the label and cost it, as its journal has it.</summary>
internal static partial class LabelBooks
{
    // A sum that concerns several acts is divided among them beside it. What is left, and all without an act, is the label's own.
    private const string Entries = """
        SELECT t.TxID, t.Category, t.Description, t.GameDate, COALESCE(part.value, t.Amount) AS Amount, CAST(COALESCE(part.key, t.SourceEntityId) AS INTEGER) AS Act
        FROM LabelWalletTransactions t LEFT JOIN json_each(t.Metadata) part WHERE t.LabelID = ?1
        """;

    /// <summary>The acts that the journal speaks of, also those who have left, by name.</summary>
    public static List<Bands> Acts() =>
        Db.Query<Bands>($"SELECT BandId, name FROM bands WHERE BandId IN (SELECT Act FROM ({Entries})) ORDER BY name", LabelManagerHelper.CurrentLabelId);

    /// <summary>An act's part of the journal, the newest first.</summary>
    public static List<LabelWalletTransaction> Of(int bandId) => Db.Query<LabelWalletTransaction>(
        $"SELECT TxID, Category, Description, GameDate, SUM(Amount) AS Amount FROM ({Entries}) WHERE Act = ?2 GROUP BY TxID ORDER BY TxID DESC", LabelManagerHelper.CurrentLabelId, bandId);

    /// <summary>How every act has paid off, by its id.</summary>
    public static Dictionary<int, ActResult> Results() =>
        Db.Query<ActSum>($"SELECT Act, Category, SUM(Amount) AS Amount FROM ({Entries}) WHERE Act IS NOT NULL GROUP BY Act, Category", LabelManagerHelper.CurrentLabelId)
            .GroupBy(sum => sum.Act).ToDictionary(act => act.Key, act => new ActResult([.. act.Select(sum => (sum.Category, sum.Amount))]));

    private sealed class ActSum
    {
        public int Act { get; set; }
        public TransactionCategory Category { get; set; }
        public long Amount { get; set; }
    }
}
