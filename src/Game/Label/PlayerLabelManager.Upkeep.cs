using System.Collections;

namespace KEL;

/// <summary>What a week brings the label and costs it.</summary>
public sealed partial class PlayerLabelManager
{
    // The streams of the week before: the market hasn't counted this one's yet.
    private static readonly string earnedRoyalties = $"""
        SELECT SUM(({Market.SumOf("s.StreamsLW")}) * 0.02 * (1 - COALESCE(c.RoyaltyRate, 0.2)) * 0.6)
        FROM PlayerLabelReleases r
        JOIN Discs d ON d.DiscID = r.DiscId
        JOIN songsdiscsNPCs l ON l.DiscID = r.DiscId AND l.isPlayerLabel = 1
        JOIN Songs s ON s.SongID = l.SongID AND s.Released = 1
        LEFT JOIN PlayerNPCContracts c ON c.BandID = r.BandId AND c.Status = 'Active'
        WHERE r.LabelId = ? AND r.Status = 'Released' AND r.isPlayerArtist = 0
        """;

    /// <summary>Sunday night: royalties come in, the running costs go out, contracts end, and the label's standing is weighed.</summary>
    public IEnumerator ProcessWeeklyMaintenance()
    {
        if (GetFreshCurrentLabel(notify: false) is null)
            yield break;
        TurnTable.Settle("week.label.royalties", CalculatePlayerLabelRoyaltiesWeekly);
        TurnTable.Settle("week.label.costs", ProcessWeeklyOperatingCosts);
        foreach (var contract in EndingContracts())
            TurnTable.Settle("week.label.contract", () => LabelMode.ContractManager.TerminateContract(contract.BandID, "Contract expired"));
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
        var royalties = CalculateSignedArtistRoyalties(labelId);
        if (royalties <= 0)
            return;
        Db.Execute("UPDATE recordlabels SET Finances = COALESCE(Finances, 0) + ? WHERE Recid = ? AND isPlayerOwned = 1", (long)royalties, labelId);
        WriteJournal(labelId, "Streaming", royalties, "Weekly signed artist royalties", TransactionCategory.StreamRoyalties, TransactionSource.StreamingPlatform);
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
    }

    private static List<PlayerNPCContracts> EndingContracts() => Db.Query<PlayerNPCContracts>(
        "SELECT * FROM PlayerNPCContracts WHERE Status = 'Active' AND date(EndDate) <= date(?)", TurnManager.GetCurrentGameDate());
}
