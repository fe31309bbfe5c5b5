/*
 * Wraps one wallet transaction for display and decides which filters it passes. Read loads the
 * current label's rows and wraps each of them; the properties then derive name, icon, colour and
 * amount text from the row. The transaction history calls IsOf and Matches for each row and uses
 * Signed for its totals, so single amounts and sums look alike.
 */
using System.Text.RegularExpressions;

namespace KEL;

/// <summary>
/// The values must run from 0 without gaps, because the transaction history uses them as indexes
/// into its list of choices.
/// </summary>
public enum TransactionFilterType { All, Income, Expenses, Transfers, ArtistPayments, Marketing, Royalties }

/// <summary>A movement of the label's money.</summary>
public sealed partial class TransactionViewModel(LabelWalletTransaction row)
{
    public decimal Amount => row.Amount;
    public string Description => row.Description;
    /// <summary>
    /// Parsed once when the row is wrapped. When it is null, Detail shows the type alone.
    /// </summary>
    public DateTime? Date { get; } = StoredDate.Read(row.GameDate);
    public string Detail => Date is { } date ? $"{Type} • {date.ToString("MMM d, yyyy")}" : Type;
    public string FormattedAmount => Signed(Amount);
    public string AmountColor => IsPositive ? Tone.Good : Tone.Bad;
    public bool IsPositive => Amount >= 0;

    public string Type => NameOf(row.Category);

    /// <summary>What players call it.</summary>
    public static string NameOf(TransactionCategory category) => category switch
    {
        TransactionCategory.AlbumAdvances => "Album Advance",
        TransactionCategory.ChartBonuses => "Chart Bonus",
        TransactionCategory.AwardBonuses => "Award Bonus",
        TransactionCategory.MarketingSpend => "Marketing",
        TransactionCategory.LabelPerkBonuses => "Starting Balance",
        TransactionCategory.PlayerToLabel => "Player Deposit",
        TransactionCategory.LabelToPlayer => "Withdrawal",
        TransactionCategory.ContractSigningBonuses => "Signing Bonus",
        TransactionCategory.Fees => "Running Costs",
        _ => Capital().Replace(category.ToString(), " $0").Trim()
    };

    /// <summary>
    /// The category decides first, and the sign of the amount only for the categories not named
    /// here.
    /// </summary>
    public string IconUrl => row.Category switch
    {
        TransactionCategory.ChartBonuses or TransactionCategory.AwardBonuses => "award",
        TransactionCategory.PlayerToLabel or TransactionCategory.LabelToPlayer => "user",
        _ => IsPositive ? "arrow-up" : "arrow-down"
    };

    /// <summary>
    /// The sign is written separately and the cents are cut off, not rounded: -12.75 becomes "-$"
    /// followed by the short form of 12. Zero gets a plus.
    /// </summary>
    internal static string Signed(decimal amount) => (amount >= 0 ? "+$" : "-$") + ShortNumber.OnAxis((long)Math.Abs(amount));

    /// <summary>
    /// The comparisons rely on the declaration order of TransactionCategory, so inserting or moving
    /// a category there can change what a filter shows. Kinds may overlap: PlayerTransferIn counts
    /// as both income and a transfer, and a negative amount is an expense whatever its category.
    /// </summary>
    public bool IsOf(TransactionFilterType kind) => kind switch
    {
        TransactionFilterType.Income => row.Category <= TransactionCategory.PlayerTransferIn,
        TransactionFilterType.Expenses => Amount < 0 || row.Category is >= TransactionCategory.AlbumAdvances and <= TransactionCategory.Fees,
        TransactionFilterType.Transfers =>
            row.Category is TransactionCategory.PlayerTransferIn or TransactionCategory.PlayerTransferOut or >= TransactionCategory.PlayerToLabel,
        TransactionFilterType.ArtistPayments => row.Category is TransactionCategory.AlbumAdvances or TransactionCategory.ContractSigningBonuses,
        TransactionFilterType.Marketing => row.Category == TransactionCategory.MarketingSpend,
        TransactionFilterType.Royalties => row.Category is TransactionCategory.StreamRoyalties or TransactionCategory.SalesRoyalties,
        _ => true
    };

    /// <summary>
    /// Searches the name that players see, so a LabelToPlayer row is found under "Withdrawal" and
    /// not under its enum name.
    /// </summary>
    public bool Matches(string text) =>
        Type.Holds(text) || Description.Holds(text);

    /// <summary>The newest first.</summary>
    public static List<TransactionViewModel> Read(int most = int.MaxValue) => Db.Query<LabelWalletTransaction>(
        "SELECT * FROM LabelWalletTransactions WHERE LabelID = ? ORDER BY TxID DESC LIMIT ?", LabelManagerHelper.CurrentLabelId, most)
        .ConvertAll(row => new TransactionViewModel(row));

    /// <summary>
    /// NameOf puts a space before each match and trims the first one away: StreamRoyalties becomes
    /// "Stream Royalties".
    /// </summary>
    [GeneratedRegex("[A-Z]")]
    private static partial Regex Capital();
}
