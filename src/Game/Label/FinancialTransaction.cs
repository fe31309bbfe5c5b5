/*
 * Holds one movement of money in memory: whoever creates it sets the sums and the source once,
 * while the id and the day are filled in as the object is made.
 */
namespace KEL;

/// <summary>A movement of the label's money since the game was started.</summary>
public sealed class FinancialTransaction
{
    public string Id { get; } = Guid.NewGuid().ToString();
    public decimal Amount { get; init; }
    public string Description { get; init; } = "";
    public DateTime Date { get; } = GameCalendar.Today;
    public decimal BalanceAfter { get; init; }
    public TransactionType Type { get; init; }
    public TransactionCategory Category { get; init; }
    public TransactionSource Source { get; init; }
    public string? SourceEntityId { get; init; }
    public string? SourceEntityName { get; init; }
    public string? Region { get; init; }
    public string? ReleaseId { get; init; }
    public bool IsPlayerTransfer { get; init; }
    public bool IsRecurring { get; init; }
    public decimal TaxAmount { get; init; }
    /// <summary>
    /// Worked out at each read: 1,000 with a tax of 150 gives 850, and without a tax it equals
    /// Amount.
    /// </summary>
    public decimal NetAmount => Amount - TaxAmount;
    public string? Notes { get; init; }
    /// <summary>
    /// The dictionary can't be replaced, but entries can be added after creation.
    /// </summary>
    public Dictionary<string, object> Metadata { get; } = [];
}

public enum TransactionType { Income, Expense, Transfer, ArtistPayment, Marketing, StudioUpgrade, StaffSalary, Royalties }
