using System.Text.Json;

namespace KEL;

/// <summary>The label's money. It may fall below zero: who must not overdraw asks first.</summary>
public sealed partial class PlayerLabelManager
{
    /// <summary>What a label is founded with.</summary>
    public const int FoundingMoney = 100_000;

    private const decimal ShareOfCostsKept = 0.1m;

    internal const TransactionCategory StartingBalance = TransactionCategory.LabelPerkBonuses;

    private const int LongestHistory = 500;

    private readonly List<FinancialTransaction> _transactionHistory = [];

    /// <summary>Raised with the new balance, once the movement is certain.</summary>
    public static event Action<decimal>? OnFinancialTransaction;

    /// <summary>The label's money, as a question tells of it.</summary>
    internal Purse Purse => new(() => (double)GetCurrentBalance(), () => (double)CalculateWeeklyOperatingCosts(),
        () => $"The label has {UIMaster.Dollars((long)GetCurrentBalance())}.");

    public decimal GetCurrentBalance() => GetCurrentBalanceFromDatabase();

    public decimal GetCurrentBalanceFromDatabase() => Db.ExecuteScalar<long>("SELECT Finances FROM recordlabels WHERE isPlayerOwned = 1 LIMIT 1");

    /// <summary>Earns an amount, or spends a negative one, and writes it into the label's journal.</summary>
    /// <param name="bandId">The act that it concerns; none for the label's own money.</param>
    public void AddToLabelMoney(decimal amount, string description, TransactionCategory category, int? bandId = null) =>
        ModifyBalance(amount, description, amount >= 0 ? TransactionType.Income : TransactionType.Expense, category, TransactionSource.System, bandId);

    /// <param name="parts">Which part of it concerns which act, where it is several.</param>
    public void ModifyBalance(decimal amount, string description, TransactionType type, TransactionCategory category, TransactionSource source,
        int? bandId = null, string? sourceEntityName = null, IReadOnlyDictionary<int, long>? parts = null)
    {
        if (GetCurrentLabel() is not { } label)
        {
            Log.Error("[PlayerLabelManager] _currentLabel is null, cannot add money");
            return;
        }
        // The label reckons in whole dollars.
        amount = decimal.Truncate(amount);
        Db.InTransaction(() =>
        {
            WriteJournal(int.Parse(label.Id), "Label", amount, description, category, source, bandId, parts);
            Db.Execute("UPDATE recordlabels SET Finances = COALESCE(Finances, 0) + ? WHERE Name = ? AND isPlayerOwned = 1", amount, label.Name);
        });
        label.Balance = GetCurrentBalanceFromDatabase();
        Remember(new FinancialTransaction
        {
            Amount = amount,
            Description = description,
            BalanceAfter = label.Balance,
            Type = type,
            Category = category,
            Source = source,
            SourceEntityId = bandId?.ToString(),
            SourceEntityName = sourceEntityName
        });
    }

    /// <summary>What must stay in the wallet when the owner takes money out: a tenth of a week's costs, and what the label was given.</summary>
    public decimal GetMinimumBalance() => Math.Max(GiftLeft(), CalculateWeeklyOperatingCosts() * ShareOfCostsKept);

    /// <summary>What is left of the founding money. It is spent before the owner's own, and free once the label has earned as much.</summary>
    private decimal GiftLeft()
    {
        var earned = Booked("Amount > 0 AND Category NOT IN (?2, ?3, ?4, ?5)");
        return earned >= FoundingMoney ? 0 : Math.Clamp(GetCurrentBalance() - earned - Booked("Category IN (?2, ?3)"), 0, FoundingMoney);

        decimal Booked(string condition) =>
            Db.ExecuteScalar<decimal>($"SELECT COALESCE(SUM(Amount), 0) FROM LabelWalletTransactions WHERE LabelID = ?1 AND {condition}",
                GetCurrentLabelId(), TransactionCategory.PlayerToLabel, TransactionCategory.LabelToPlayer, StartingBalance, TransactionCategory.AlbumAdvances);
    }

    /// <summary>Pays the owner out. It's their own money: no manager has a share of it.</summary>
    /// <returns>Whether it was paid, else why not.</returns>
    public (bool Success, string Reason) TransferLabelToPlayerWithReason(decimal amount, string description)
    {
        if (GetCurrentBalance() < amount)
            return (false, "Insufficient funds in label account");
        var minimum = GetMinimumBalance();
        if (GetCurrentBalance() - amount < minimum)
            return (false, $"Would leave balance below minimum of ${minimum:N0}");
        var isPaid = DoWhole(description, () =>
        {
            ModifyBalance(-amount, description, TransactionType.Transfer,
                TransactionCategory.LabelToPlayer, TransactionSource.Player, sourceEntityName: "Player");
            Attributes.AddToMoney((float)amount, Finances.LabelWithdrawal, isShopPurchase: true);
        });
        return isPaid ? (true, "") : (false, "An error occurred during withdrawal");
    }

    public decimal GetPlayerPersonalBalance() => (decimal)Attributes.money;

    /// <summary>Movements since the game was started, both dates included.</summary>
    public List<FinancialTransaction> GetTransactionsByDateRange(DateTime startDate, DateTime endDate) =>
        [.. _transactionHistory.Where(entry => entry.Date >= startDate && entry.Date <= endDate)];

    public decimal CalculateWeeklyOperatingCosts()
    {
        var acts = GetSignedArtists().Count;
        if (_currentLabel is not { Level: var level })
            return 0;
        var total = CostsAt(level, acts);
        DebugLog($"Weekly operating costs (Level {level}): Studio=${CalculateStudioRent(level):N0}, Equipment=${CalculateEquipmentMaintenance(level):N0}, "
            + $"Utilities=${CalculateUtilitiesAndOverhead(level):N0}, ArtistSupport=${CalculateArtistSupportCosts(acts, level):N0}, Total=${total:N0}");
        return total;
    }

    /// <summary>What a week costs more at a level than at the one below it.</summary>
    internal static (decimal Costs, decimal ForEachAct) RiseOfCosts(int level) =>
        (CostsAt(level, 0) - CostsAt(level - 1, 0), CalculateArtistSupportCosts(1, level) - CalculateArtistSupportCosts(1, level - 1));

    internal static decimal CostsAt(int level, int acts) =>
        CalculateStudioRent(level) + CalculateEquipmentMaintenance(level) + CalculateUtilitiesAndOverhead(level) + CalculateArtistSupportCosts(acts, level);

    public static decimal CalculateStudioRent(int level) => 2_000 * (1 + 0.3m * level);
    public static decimal CalculateEquipmentMaintenance(int level) => 500 * (1 + 0.2m * level);
    public static decimal CalculateUtilitiesAndOverhead(int level) => 800 * (1 + 0.15m * level);
    public static decimal CalculateArtistSupportCosts(int artistCount, int level) => artistCount * (50 * level + 300);

    /// <summary>Begins the journal, once, with what stands in no other row: so it adds up to the balance.</summary>
    internal static void OpenJournal(string description) => Db.Execute("""
        INSERT INTO LabelWalletTransactions (LabelID, SourceWallet, DestWallet, Amount, Description, Turn, Category, Source, GameDate)
        SELECT Recid, 'Label', 'Label', Finances - (SELECT COALESCE(SUM(Amount), 0) FROM LabelWalletTransactions WHERE LabelID = Recid), ?1, ?2, ?3, ?4, ?5
        FROM recordlabels WHERE isPlayerOwned = 1 AND NOT EXISTS (SELECT 1 FROM LabelWalletTransactions WHERE LabelID = Recid AND Category = ?3)
        """, description, GameManager.weekTotal, StartingBalance, TransactionSource.System, TurnManager.GetCurrentGameDate());

    private static void WriteJournal(int labelId, string from, decimal amount, string description, TransactionCategory category, TransactionSource source,
        int? bandId = null, IReadOnlyDictionary<int, long>? parts = null) => Db.Execute("""
        INSERT INTO LabelWalletTransactions (LabelID, SourceWallet, DestWallet, Amount, Description, Turn, Category, Source, GameDate, SourceEntityId, Metadata)
        VALUES (?, ?, 'Label', ?, ?, ?, ?, ?, ?, ?, ?)
        """, labelId, from, amount, description, GameManager.weekTotal, (int)category, (int)source, StoredDate.Text(Item.DayInSight), bandId,
        parts is null ? null : JsonSerializer.Serialize(parts, Json.Plain));

    private void Remember(FinancialTransaction entry) => Db.WhenKept(() =>
    {
        _transactionHistory.Add(entry);
        if (_transactionHistory.Count > LongestHistory)
            _transactionHistory.RemoveAt(0);
        OnFinancialTransaction?.Invoke(entry.BalanceAfter);
    });
}
