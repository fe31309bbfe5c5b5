namespace KEL;

/// <summary>How the own label stands: what its owner has to know each week.</summary>
public sealed class LabelOutlook
{
    /// <summary>What becomes of a label that owes money.</summary>
    internal const string OfDebt = "Until the debt is paid, acts write one song at a time, at half the usual quality.";

    private const int Years = 104, Lately = 13;

    /// <summary>Whoever moved the money but the owner.</summary>
    private static readonly string isEarnedOrSpent =
        $"Category NOT IN ({(int)TransactionCategory.PlayerToLabel}, {(int)TransactionCategory.LabelToPlayer}, {(int)PlayerLabelManager.StartingBalance})";

    public required decimal Balance { get; init; }

    /// <summary>What the acts' records brought in the last week.</summary>
    public required decimal Royalties { get; init; }

    /// <summary>What a week costs as the label is now, with all that it sends on Sundays.</summary>
    public required decimal Costs { get; init; }

    /// <summary>What the acts were paid for new songs in the last weeks, a week, beyond what they are sent on Sundays.</summary>
    public required decimal Advances { get; init; }

    public required int SongsReady { get; init; }

    /// <summary>The acts that have nothing to do.</summary>
    public required int ActsWaiting { get; init; }
    public required int ContractsEnding { get; init; }

    public bool IsInDebt => Balance < 0;
    public bool PaysForItself => Missing <= 0;

    /// <summary>What its acts would have to bring a week on top for the label to pay for itself.</summary>
    public decimal Missing => Costs + Advances - Royalties;

    /// <summary>How long the money lasts when all weeks are like the last one.</summary>
    public string TimeLeft => (int)Math.Min(Balance / Missing, int.MaxValue) is var weeks && weeks > Years ? "years"
        : weeks < 1 ? "less than a week"
        : $"{weeks} week(s)".WithPlurals();

    internal HomeState AtHome => new(string.Join(" • ", new[]
    {
        ContractsEnding switch { 0 => "", 1 => "1 contract ends soon", _ => $"{ContractsEnding} contracts end soon" },
        IsInDebt ? "" : PaysForItself ? "Pays for itself" : TimeLeft == "years" ? "" : $"Money for {TimeLeft}",
        SongsReady > 0 ? $"{SongsReady} song(s) ready".WithPlurals() : "",
        ActsWaiting switch { 0 => "", 1 => "1 act idle", _ => $"{ActsWaiting} acts idle" },
    }.Where(text => text != "")), ShortNumber.Balance((long)Balance), IsInDebt ? "In debt" : "");

    public static LabelOutlook Now()
    {
        var manager = PlayerLabelManager.Instance;
        var acts = ArtistItemViewModel.All();
        return new()
        {
            Balance = manager.GetCurrentBalance(),
            // The week that has just ended was booked under its own number.
            Royalties = Db.ExecuteScalar<decimal>(
                "SELECT COALESCE(SUM(Amount), 0) FROM LabelWalletTransactions WHERE LabelID = ? AND Category IN (?, ?) AND Turn = ?",
                LabelManagerHelper.CurrentLabelId, (int)TransactionCategory.StreamRoyalties,
                (int)TransactionCategory.SalesRoyalties, GameManager.weekTotal - 1),
            Costs = manager.CalculateWeeklyOperatingCosts() + GameManager.Career.labelTransfers.Values.Sum(),
            Advances = AdvancesLately(),
            SongsReady = ReadyArtistViewModel.All().Sum(act => act.SongsReady),
            ActsWaiting = acts.Count(act => act.IsIdle),
            ContractsEnding = acts.Count(act => act.IsEnding),
        };
    }

    private static decimal AdvancesLately()
    {
        var paid = -Db.ExecuteScalar<decimal>("SELECT COALESCE(SUM(Amount), 0) FROM LabelWalletTransactions WHERE LabelID = ? AND Category = ? AND Turn > ?",
            LabelManagerHelper.CurrentLabelId, (int)TransactionCategory.AlbumAdvances, GameManager.weekTotal - Lately) / Lately;
        var sent = GameManager.Career.labelTransfers.Where(transfer => transfer.Key != PlayerLabelManager.Owner).Sum(transfer => transfer.Value);
        return Math.Max(paid - sent, 0);
    }

    /// <summary>Sunday night: what the week has brought and cost.</summary>
    internal static void TellOfWeek()
    {
        var moved = Db.Query<decimal>($"SELECT Amount FROM LabelWalletTransactions WHERE LabelID = ? AND Turn = ? AND {isEarnedOrSpent}",
            LabelManagerHelper.CurrentLabelId, GameManager.weekTotal);
        var (brought, cost) = (moved.Where(amount => amount > 0).Sum(), -moved.Where(amount => amount < 0).Sum());
        if (brought + cost < 1)
            return;
        var label = LabelManagerHelper.CurrentLabelFromDatabase?.Name;
        var debt = PlayerLabelManager.Instance.GetCurrentBalance() < 0 ? " The label is in debt." : "";
        var best = brought > 0 && PlayerLabelManager.MostHeardSong(LabelManagerHelper.CurrentLabelId) is { } song
            ? $" Its acts' most streamed song was \"{song.Song}\" by {song.Band}." : "";
        var text = $"Last week {label} earned ${brought:N0} and spent ${cost:N0}.{best}{debt}";
        if (brought > cost && !HasPaidForItself())
            TurnNews.TellMessage("In the Black", $"{text} It's the first week in which it earned more than it spent.", "building", NewsWeight.Great);
        else
            TurnNews.TellLine("building", text);
        foreach (var act in LabelBooks.PaidOffIn(GameManager.weekTotal))
            TurnNews.TellLine("scale-balanced", $"{act.Name} has paid off: their records have now earned {UIMaster.Dollars(act.Result)} more than the act has cost you.", NewsWeight.Great);
    }

    /// <summary>In a week before this one. Of a label whose journal was begun later nobody knows.</summary>
    private static bool HasPaidForItself() => Db.ExecuteScalar<bool>($"""
        SELECT EXISTS (SELECT 1 FROM LabelWalletTransactions WHERE LabelID = ?1 AND Turn < ?2 AND {isEarnedOrSpent} GROUP BY Turn HAVING SUM(Amount) > 0)
            OR EXISTS (SELECT 1 FROM LabelWalletTransactions WHERE LabelID = ?1 AND Category = ?3 AND Amount <> ?4)
        """, LabelManagerHelper.CurrentLabelId, GameManager.weekTotal, PlayerLabelManager.StartingBalance, PlayerLabelManager.FoundingMoney);
}
