/*
 * Settles the label's week, with ProcessWeeklyMaintenance running the steps in a fixed order
 * through TurnTable. The steps hand on their results mostly through the database: royalties raise
 * Finances, the running costs lower it, and transfers draw on what is left. Contracts about to end
 * are announced, or put off for an absent owner, before those that are due get terminated. The
 * royalty methods write balance and journal themselves, while the costs go through ModifyBalance.
 */
using System.Collections;

namespace KEL;

/// <summary>What a week brings the label and costs it.</summary>
public sealed partial class PlayerLabelManager
{
    /// <summary>How long it takes until new acts turn up without a search.</summary>
    internal const int WeeksBetweenOffers = 4;

    private const int DaysToWait = 21;

    /// <summary>Last week's, of all that its acts have out.</summary>
    internal static Songs? MostHeardSong(int labelId) => Db.QueryFirstRecord<Songs>($"""
        SELECT s.SongID, s.Song, s.Band FROM PlayerLabelReleases r
        JOIN songsdiscsNPCs l ON l.DiscID = r.DiscId AND l.isPlayerLabel = 1
        JOIN Songs s ON s.SongID = l.SongID AND s.Released = 1
        WHERE r.LabelId = ? AND r.Status = 'Released' AND r.isPlayerArtist = 0 AND {Market.SumOf("s.StreamsLW")} > 0
        ORDER BY {Market.SumOf("s.StreamsLW")} DESC LIMIT 1
        """, labelId);

    /// <summary>Sunday night: royalties come in, the running costs go out, contracts end, and the label's standing is weighed.</summary>
    public IEnumerator ProcessWeeklyMaintenance()
    {
        // This holds the only yield, so with a label the whole week runs in one go when the
        // iterator is first advanced.
        if (GetFreshCurrentLabel(notify: false) is null)
            yield break;
        // Income comes before the costs, so that a week's royalties can still pay for that week.
        TurnTable.Settle("week.label.royalties", CalculatePlayerLabelRoyaltiesWeekly);
        TurnTable.Settle("week.label.costs", ProcessWeeklyOperatingCosts);
        TurnTable.Settle("week.label.transfers", SendWeekly);
        TurnTable.Settle("week.label.result", LabelOutlook.TellOfWeek);
        // Must stay ahead of the terminations below: for an absent owner it moves the end dates
        // on, which keeps those contracts out of EndingContracts.
        TurnTable.Settle("week.label.ending", WatchEndingContracts);
        TurnTable.Settle("week.label.mail", InboxManager.Instance.CleanupExpiredMessages);
        // The list is complete before the first contract is terminated, so changes to the rows
        // don't disturb the loop.
        foreach (var contract in EndingContracts())
            TurnTable.Settle("week.label.contract", () => LabelMode.ContractManager.TerminateContract(contract.BandID, "Contract expired"));
        // True in weeks 4, 8, 12 and so on.
        if (GameManager.weekTotal % WeeksBetweenOffers == 0)
            TurnTable.Settle("week.label.scouting", GenerateWeeklyScoutingPool);
        TurnTable.Settle("week.label.reputation", LabelsLevelManager.instance.ReputationCheck);
        TurnTable.Settle("week.label.level", () => LabelsLevelManager.instance.UpdateLevel(out _, out _, out _));
    }

    public static void CalculatePlayerLabelRoyaltiesWeekly()
    {
        foreach (var labelId in Db.Query<int>("SELECT Recid FROM recordlabels WHERE isPlayerOwned = 1"))
            CalculateRoyaltiesForLabel(labelId);
    }

    /// <summary>
    /// Books streams and copies as two entries from one reading of the week. It bypasses
    /// ModifyBalance, so neither the transaction history nor its event hears of this income.
    /// </summary>
    public static void CalculateRoyaltiesForLabel(int labelId)
    {
        var week = RecordIncome.OfWeek(labelId);
        Earn(record => record.Streams, "Weekly signed artist royalties", TransactionCategory.StreamRoyalties, TransactionSource.StreamingPlatform);
        Earn(record => record.Copies, "Weekly record sales", TransactionCategory.SalesRoyalties, TransactionSource.System);

        void Earn(Func<RecordIncome, decimal> income, string description, TransactionCategory category, TransactionSource source)
        {
            // Cents are cut off once, from the sum and not from each record: 0.60 and 0.70 make
            // 1.30 and book 1. A sum below 1 books nothing.
            var amount = (long)week.Sum(income);
            if (amount < 1)
                return;
            Db.Execute("UPDATE recordlabels SET Finances = COALESCE(Finances, 0) + ? WHERE Recid = ? AND isPlayerOwned = 1", amount, labelId);
            WriteJournal(labelId, "Streaming", amount, description, category, source, parts: RecordIncome.Credit(RecordIncome.Divide(amount, week, income)));
        }
    }

    /// <summary>
    /// Only reckons the streaming part, before cents are cut off, and books nothing.
    /// </summary>
    public static decimal CalculateSignedArtistRoyalties(int labelId) => RecordIncome.OfWeek(labelId).Sum(record => record.Streams);

    /// <summary>The label must pay, also when it can't: then it is in debt.</summary>
    public void ProcessWeeklyOperatingCosts()
    {
        var costs = CalculateWeeklyOperatingCosts();
        if (costs <= 0)
            return;
        // Read before the deduction, since both the log and the mail below compare the costs with
        // what the label had.
        var balance = GetCurrentBalance();
        DebugLog(balance < costs
            ? $"WARNING: Insufficient funds for operating costs! Need ${costs:N0}, have ${balance:N0}"
            : $"Deducted weekly operating costs: ${costs:N0}");
        // The label can't be null here, as the costs are 0 without one. At level 2 an act costs 50
        // * 2 + 300 = 400, entered as -400 for each; three acts account for 1,200 of the 6,140 in
        // all, and the rest concerns no act.
        var upkeep = -(long)CalculateArtistSupportCosts(1, _currentLabel!.Level);
        ModifyBalance(-costs, "Weekly operating expenses", TransactionType.Expense, TransactionCategory.Fees, TransactionSource.System,
            parts: Db.Query<int>("SELECT BandId FROM bands WHERE company = ?", _currentLabel.Name).ToDictionary(act => act, _ => upkeep));
        // Only the week that takes the label below zero brings the mail: 500 against costs of
        // 6,140 does, while a label already at -500 gets none.
        if (balance >= 0 && balance < costs)
            InboxManager.Instance.AddFinancialMessage("The label is in debt", $"This week's running costs were ${costs:N0}, but the label only had ${balance:N0}. A deposit under Finances puts that right.", costs, isIncome: false);
    }

    /// <summary>Contracts can be renewed in their last month only: the owner hears when it begins, and an act waits for an owner who is away.</summary>
    private static void WatchEndingContracts()
    {
        var today = GameCalendar.Today;
        // Every active contract that would end sooner is set to end 21 days from today; later
        // dates stay.
        if (Item.IsAwayForAWeek)
            Db.Execute("UPDATE PlayerNPCContracts SET EndDate = ?1 WHERE Status = 'Active' AND date(EndDate) < ?1", StoredDate.Text(today.AddDays(DaysToWait)));
        // The window is seven days wide, without its first day and with its last, so weekly runs
        // meet an unchanged end date once. Were the limit 30, it would take in 24 to 30 days
        // ahead.
        var (first, last) = (LabelMode.ContractManager.DaysForRenewal - 7, LabelMode.ContractManager.DaysForRenewal);
        var acts = Db.Query<string>("SELECT b.name FROM PlayerNPCContracts c JOIN bands b ON b.BandId = c.BandID WHERE c.Status = 'Active' AND date(c.EndDate) > ? AND date(c.EndDate) <= ? ORDER BY c.EndDate",
            StoredDate.Text(today.AddDays(first)), StoredDate.Text(today.AddDays(last)));
        if (acts.Count == 0)
            return;
        // Three acts read as "The contracts of A, B and C end".
        var ending = acts.Count == 1 ? $"{acts[0].Possessive()} contract ends" : $"The contracts of {string.Join(", ", acts[..^1])} and {acts[^1]} end";
        TurnNews.TellLine("clock", $"{ending} within {last} days. Unless you renew, they'll leave.", NewsWeight.Lasting);
    }

    /// <summary>
    /// Includes contracts that end today and those whose day has passed; date() leaves the time of
    /// day out on both sides.
    /// </summary>
    private static List<PlayerNPCContracts> EndingContracts() => Db.Query<PlayerNPCContracts>(
        "SELECT * FROM PlayerNPCContracts WHERE Status = 'Active' AND date(EndDate) <= date(?)", TurnManager.GetCurrentGameDate());
}
