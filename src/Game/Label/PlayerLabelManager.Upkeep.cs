using System.Collections;

namespace KEL;

/// <summary>What a week brings the label and costs it.</summary>
public sealed partial class PlayerLabelManager
{
    private const int WeeksBetweenOffers = 4, DaysToWait = 21;

    /// <summary>What the act and the sellers leave of a record's income.</summary>
    public static float ShareOf(float royaltyRate) => (1 - royaltyRate) * 0.6f;

    // ShareOf in SQL, for records whose act has the contract c. An act that has left goes on earning by its last one.
    private const string LabelShare = "(1 - COALESCE(c.RoyaltyRate, 0.2)) * 0.6";
    private static string LastContract(string release) => $"LEFT JOIN PlayerNPCContracts c ON c.ContractID = (SELECT ContractID FROM PlayerNPCContracts WHERE BandID = {release}.BandId ORDER BY Status = 'Active' DESC, ContractID DESC LIMIT 1)";

    private static readonly string streamIncome = $"({Market.SumOf("s.StreamsLW")}) * 0.02 * {LabelShare}";
    private const string SaleIncome = $"d.Income * {LabelShare}";

    // A song earns once, however many records it is on.
    private static readonly string songsOut = $"""
        FROM (
            SELECT DISTINCT l.SongID, r.BandId FROM PlayerLabelReleases r
            JOIN Discs d ON d.DiscID = r.DiscId
            JOIN songsdiscsNPCs l ON l.DiscID = r.DiscId AND l.isPlayerLabel = 1
            WHERE r.LabelId = ? AND r.Status = 'Released' AND r.isPlayerArtist = 0
        ) p
        JOIN Songs s ON s.SongID = p.SongID AND s.Released = 1
        {LastContract("p")}
        """;

    private static readonly string recordsOut = $"""
        FROM PlayerLabelReleases r
        JOIN (SELECT DiscID, {Releases.SalesIncome} AS Income FROM Discs WHERE Released = 1) d ON d.DiscID = r.DiscId
        {LastContract("r")}
        WHERE r.LabelId = ? AND r.Status = 'Released' AND r.isPlayerArtist = 0
        """;

    // On Sunday night these are the streams of the week before: the market hasn't counted this one's yet.
    private static readonly string earnedRoyalties = $"SELECT SUM({streamIncome}) {songsOut}", earnedSales = $"SELECT SUM({SaleIncome}) {recordsOut}";

    // What a song brings and costs belongs to the first record on which it came out.
    private const string IsFirstOut = """
        NOT EXISTS (
            SELECT 1 FROM AllSongsDiscsNPCs o JOIN PlayerLabelReleases p ON p.DiscId = o.DiscID
            WHERE o.SongID = l.SongID AND p.Status = 'Released' AND (p.ReleaseDate, p.DiscId) < (r.ReleaseDate, r.DiscId))
        """;

    /// <summary>What each act brings the label on the coming Sunday; none for who has nothing out.</summary>
    internal static Dictionary<int, long> IncomeByAct(int labelId) => Db.Query<ActIncome>($"""
        SELECT BandId, CAST(ROUND(SUM(Income)) AS INTEGER) AS Week
        FROM (SELECT p.BandId, {streamIncome} AS Income {songsOut} UNION ALL SELECT r.BandId, {SaleIncome} {recordsOut}) GROUP BY BandId
        """, labelId, labelId).ToDictionary(act => act.BandId, act => act.Week);

    private sealed class ActIncome
    {
        public int BandId { get; set; }
        public long Week { get; set; }
    }

    /// <summary>Last week's, of all that its acts have out.</summary>
    internal static Songs? MostHeardSong(int labelId) => Db.QueryFirstRecord<Songs>($"""
        SELECT s.SongID, s.Song, s.Band FROM PlayerLabelReleases r
        JOIN songsdiscsNPCs l ON l.DiscID = r.DiscId AND l.isPlayerLabel = 1
        JOIN Songs s ON s.SongID = l.SongID AND s.Released = 1
        WHERE r.LabelId = ? AND r.Status = 'Released' AND r.isPlayerArtist = 0 AND {Market.SumOf("s.StreamsLW")} > 0
        ORDER BY {Market.SumOf("s.StreamsLW")} DESC LIMIT 1
        """, labelId);

    /// <summary>What the act was paid in advance for the songs of a record: each song's part of all its advances.</summary>
    public static long GetRecordAdvance(int discId) => Db.ExecuteScalar<long>($"""
        SELECT CAST(ROUND(1.0 * COUNT(*) * (SELECT SUM(TotalAdvancesPaid) FROM PlayerNPCContracts WHERE BandID = r.BandId)
            / (SELECT COUNT(*) FROM ProposedSongs WHERE BandID = r.BandId)) AS INTEGER)
        FROM PlayerLabelReleases r
        JOIN AllSongsDiscsNPCs l ON l.DiscID = r.DiscId
        JOIN ProposedSongs made ON made.OfficialSongID = l.SongID
        WHERE r.DiscId = ? AND {IsFirstOut}
        """, discId);

    /// <summary>What a record that is out brings the label on the coming Sunday, and in all.</summary>
    public static (long Week, long Total) GetRecordIncome(int discId)
    {
        return (Income("SalesLW", "StreamsLW"), Income("TotalSales", "TotalStreams"));

        long Income(string sales, string streams) => Db.ExecuteScalar<long>($"""
            SELECT CAST(ROUND((d.Copies + COALESCE((
                SELECT SUM({Market.SumOf("s." + streams)}) * 0.02 FROM AllSongsDiscsNPCs l JOIN AllSongs s ON s.SongID = l.SongID AND s.Released = 1
                WHERE l.DiscID = r.DiscId AND {IsFirstOut}), 0)) * {LabelShare}) AS INTEGER)
            FROM PlayerLabelReleases r
            JOIN (SELECT DiscID, {Market.SumOf(sales)} * {Releases.IncomeOfCopy} AS Copies FROM AllDiscs WHERE DiscID = ?1) d ON d.DiscID = r.DiscId
            {LastContract("r")}
            WHERE r.DiscId = ?1 AND r.Status = 'Released'
            """, discId);
    }

    /// <summary>Sunday night: royalties come in, the running costs go out, contracts end, and the label's standing is weighed.</summary>
    public IEnumerator ProcessWeeklyMaintenance()
    {
        if (GetFreshCurrentLabel(notify: false) is null)
            yield break;
        TurnTable.Settle("week.label.royalties", CalculatePlayerLabelRoyaltiesWeekly);
        TurnTable.Settle("week.label.costs", ProcessWeeklyOperatingCosts);
        TurnTable.Settle("week.label.transfers", SendWeekly);
        TurnTable.Settle("week.label.result", LabelOutlook.TellOfWeek);
        TurnTable.Settle("week.label.ending", WatchEndingContracts);
        TurnTable.Settle("week.label.mail", InboxManager.Instance.CleanupExpiredMessages);
        foreach (var contract in EndingContracts())
            TurnTable.Settle("week.label.contract", () => LabelMode.ContractManager.TerminateContract(contract.BandID, "Contract expired"));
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

    public static void CalculateRoyaltiesForLabel(int labelId)
    {
        Earn(CalculateSignedArtistRoyalties(labelId), "Weekly signed artist royalties", TransactionCategory.StreamRoyalties, TransactionSource.StreamingPlatform);
        Earn(Db.ExecuteScalar<decimal>(earnedSales, labelId), "Weekly record sales", TransactionCategory.SalesRoyalties, TransactionSource.System);

        void Earn(decimal amount, string description, TransactionCategory category, TransactionSource source)
        {
            amount = decimal.Truncate(amount);
            if (amount < 1)
                return;
            Db.Execute("UPDATE recordlabels SET Finances = COALESCE(Finances, 0) + ? WHERE Recid = ? AND isPlayerOwned = 1", amount, labelId);
            WriteJournal(labelId, "Streaming", amount, description, category, source);
        }
    }

    public static decimal CalculateSignedArtistRoyalties(int labelId) => Db.ExecuteScalar<decimal>(earnedRoyalties, labelId);

    /// <summary>The label must pay, also when it can't: then it is in debt.</summary>
    public void ProcessWeeklyOperatingCosts()
    {
        var costs = CalculateWeeklyOperatingCosts();
        if (costs <= 0)
            return;
        var balance = GetCurrentBalance();
        DebugLog(balance < costs
            ? $"WARNING: Insufficient funds for operating costs! Need ${costs:N0}, have ${balance:N0}"
            : $"Deducted weekly operating costs: ${costs:N0}");
        AddToLabelMoney(-costs, "Weekly operating expenses", TransactionCategory.Fees);
        if (balance >= 0 && balance < costs)
            InboxManager.Instance.AddFinancialMessage("The label is in debt", $"This week's running costs were ${costs:N0}, and there were ${balance:N0}. A deposit under Finances puts that right.", costs, isIncome: false);
    }

    /// <summary>Contracts can be renewed in their last month only: the owner hears when it begins, and an act waits for an owner who is away.</summary>
    private static void WatchEndingContracts()
    {
        var today = GameCalendar.Today;
        if (GameManager._Item is { } away && away.DaysToIncrease - away.LoopCount >= 7)
            Db.Execute("UPDATE PlayerNPCContracts SET EndDate = ?1 WHERE Status = 'Active' AND date(EndDate) < ?1", StoredDate.Text(today.AddDays(DaysToWait)));
        var (first, last) = (LabelMode.ContractManager.DaysForRenewal - 7, LabelMode.ContractManager.DaysForRenewal);
        var acts = Db.Query<string>("SELECT b.name FROM PlayerNPCContracts c JOIN bands b ON b.BandId = c.BandID WHERE c.Status = 'Active' AND date(c.EndDate) > ? AND date(c.EndDate) <= ? ORDER BY c.EndDate",
            StoredDate.Text(today.AddDays(first)), StoredDate.Text(today.AddDays(last)));
        if (acts.Count == 0)
            return;
        var ending = acts.Count == 1 ? $"{acts[0].Possessive()} contract ends" : $"The contracts of {string.Join(", ", acts[..^1])} and {acts[^1]} end";
        TurnNews.TellLine("clock", $"{ending} within {last} days. Without a renewal they leave.", NewsWeight.Lasting);
    }

    private static List<PlayerNPCContracts> EndingContracts() => Db.Query<PlayerNPCContracts>(
        "SELECT * FROM PlayerNPCContracts WHERE Status = 'Active' AND date(EndDate) <= date(?)", TurnManager.GetCurrentGameDate());
}
