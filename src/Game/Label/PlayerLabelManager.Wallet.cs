namespace KEL;

/// <summary>The label's money. It may fall below zero: who must not overdraw asks first.</summary>
public sealed partial class PlayerLabelManager
{
    /// <summary>What a label is founded with. It stays the label's: its owner can't take it out.</summary>
    public const int FoundingMoney = 100_000;

    private const int LongestHistory = 500;

    private readonly List<FinancialTransaction> _transactionHistory = [];

    /// <summary>Raised with the new balance, once the movement is certain.</summary>
    public static event Action<decimal>? OnFinancialTransaction;

    public decimal GetCurrentBalance() => GetCurrentBalanceFromDatabase();

    public decimal GetCurrentBalanceFromDatabase() => Db.ExecuteScalar<long>("SELECT Finances FROM recordlabels WHERE isPlayerOwned = 1 LIMIT 1");

    /// <summary>Earns an amount, or spends a negative one, and writes it into the label's journal.</summary>
    public void AddToLabelMoney(decimal amount, string description, TransactionCategory category)
    {
        if (_currentLabel is not { } label)
        {
            Log.Error("[PlayerLabelManager] _currentLabel is null, cannot add money");
            return;
        }
        Db.InTransaction(() =>
        {
            WriteJournal(int.Parse(label.Id), "Label", amount, description, category, TransactionSource.System);
            Db.Execute("UPDATE recordlabels SET Finances = COALESCE(Finances, 0) + ? WHERE Name = ? AND isPlayerOwned = 1", (long)amount, label.Name);
        });
        label.Balance = GetCurrentBalanceFromDatabase();
        Remember(new FinancialTransaction
        {
            Amount = amount,
            Description = description,
            BalanceAfter = label.Balance,
            Type = amount >= 0 ? TransactionType.Income : TransactionType.Expense,
            Category = category,
            Source = TransactionSource.System
        });
    }

    /// <summary>A movement that the journal doesn't show.</summary>
    public void ModifyBalance(decimal amount, string description) =>
        ModifyBalance(amount, description, TransactionType.Income, TransactionCategory.StreamRoyalties, TransactionSource.System);

    public void ModifyBalance(decimal amount, string description, TransactionType type, TransactionCategory category, TransactionSource source,
        string? sourceEntityId = null, string? sourceEntityName = null, string? region = null, string? releaseId = null, bool isRecurring = false,
        decimal taxAmount = 0, string? notes = null)
    {
        if (_currentLabel is not { } label)
            return;
        label.Balance = GetCurrentBalanceFromDatabase() + amount;
        SyncBalanceToDatabase();
        Remember(new FinancialTransaction
        {
            Amount = amount,
            Description = description,
            BalanceAfter = label.Balance,
            Type = type,
            Category = category,
            Source = source,
            SourceEntityId = sourceEntityId,
            SourceEntityName = sourceEntityName,
            Region = region,
            ReleaseId = releaseId,
            IsRecurring = isRecurring,
            TaxAmount = taxAmount,
            Notes = notes
        });
    }

    public void SyncBalanceToDatabase()
    {
        if (_currentLabel is { } label)
            Db.Execute("UPDATE recordlabels SET Finances = ? WHERE Name = ? AND isPlayerOwned = 1", (long)label.Balance, label.Name);
    }

    /// <summary>What must stay in the wallet when the owner takes money out.</summary>
    public decimal GetMinimumBalance() => Math.Max(FoundingMoney, CalculateWeeklyOperatingCosts() * 0.1m);

    /// <summary>Pays the owner out; large sums are taxed.</summary>
    /// <returns>Whether it was paid, else why not.</returns>
    public (bool Success, string Reason) TransferLabelToPlayerWithReason(decimal amount, string description, bool applyTax)
    {
        if (_currentLabel is null && GetFreshCurrentLabel(notify: true) is null)
            return (false, "No player-owned label found. Please ensure you have created a label.");
        var minimum = GetMinimumBalance();
        if (GetCurrentBalanceFromDatabase() - amount < minimum)
            return (false, $"Would leave balance below minimum of ${minimum:N0}");

        var tax = applyTax ? WithdrawalTax(amount) : 0;
        var isPaid = DoWhole(description, () =>
        {
            ModifyBalance(-amount, description, TransactionType.Transfer, TransactionCategory.LabelToPlayer, TransactionSource.Player,
                sourceEntityName: "Player", taxAmount: tax, notes: tax > 0 ? $"Withdrawal tax: ${tax:N0}" : null);
            AddPlayerFunds(amount - tax);
        });
        return isPaid ? (true, "") : (false, "The money could not be moved. Please try again.");
    }

    private static decimal WithdrawalTax(decimal amount) => amount switch { > 200_000 => amount * 0.15m, > 50_000 => amount * 0.10m, _ => 0 };

    public void AddPlayerFunds(decimal amount) => Attributes.AddToMoney((float)amount, "Label Withdrawal");

    public decimal GetPlayerPersonalBalance() => (decimal)Attributes.money;

    /// <summary>Movements since the game was started, both dates included.</summary>
    public List<FinancialTransaction> GetTransactionsByDateRange(DateTime startDate, DateTime endDate) =>
        [.. _transactionHistory.Where(entry => entry.Date >= startDate && entry.Date <= endDate)];

    public decimal CalculateWeeklyOperatingCosts()
    {
        var acts = GetSignedArtists().Count;
        if (_currentLabel is not { Level: var level })
            return 0;
        var (studio, equipment, utilities) = (CalculateStudioRent(level), CalculateEquipmentMaintenance(level), CalculateUtilitiesAndOverhead(level));
        var support = CalculateArtistSupportCosts(acts, level);
        var total = studio + equipment + utilities + support;
        DebugLog($"Weekly operating costs (Level {level}): Studio={studio:N0}, Equipment={equipment:N0}, Utilities={utilities:N0}, ArtistSupport={support:N0}, Total={total:N0}");
        return total;
    }

    public static decimal CalculateStudioRent(int level) => 2_000 * (1 + 0.3m * level);
    public static decimal CalculateEquipmentMaintenance(int level) => 500 * (1 + 0.2m * level);
    public static decimal CalculateUtilitiesAndOverhead(int level) => 800 * (1 + 0.15m * level);
    public static decimal CalculateArtistSupportCosts(int artistCount, int level) => artistCount * (50 * level + 300);

    private static void WriteJournal(int labelId, string from, decimal amount, string description, TransactionCategory category, TransactionSource source) => Db.Execute("""
        INSERT INTO LabelWalletTransactions (LabelID, SourceWallet, DestWallet, Amount, Description, Turn, Category, Source, GameDate) VALUES (?, ?, 'Label', ?, ?, ?, ?, ?, ?)
        """, labelId, from, amount, description, GameManager.weekTotal, (int)category, (int)source, TurnManager.GetCurrentGameDate());

    private void Remember(FinancialTransaction entry) => Db.WhenKept(() =>
    {
        _transactionHistory.Add(entry);
        if (_transactionHistory.Count > LongestHistory)
            _transactionHistory.RemoveAt(0);
        OnFinancialTransaction?.Invoke(entry.BalanceAfter);
    });
}
