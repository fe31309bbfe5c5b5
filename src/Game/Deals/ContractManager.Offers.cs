namespace KEL;

/// <summary>Offers that nobody has asked for: they come late, to the famous.</summary>
public static partial class ContractManager
{
    private const float FameForOffers = 90;
    private const float FameWhereSold = 80;

    /// <summary>Record companies want the player, who has none.</summary>
    public static bool HasOffers() =>
        Attributes.recordLabel == "" && Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM contractoffers WHERE isActive = true)") == 1;

    /// <summary>Each day there is a small chance that a label makes an offer.</summary>
    public static void RollForOffer()
    {
        if (Attributes.recordLabel != "" || Attributes.GetTotalPopularity() < FameForOffers || Rand.Int(1, 20) < 18)
            return;
        var id = GetRandomRecordLabel();
        if (id <= 0 || Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM contractoffers WHERE isActive = 1 AND companyid = ?)", id) == 1)
            return;
        if (LabelRows.InCatalogue(id) is not { } label)
            return;
        var weeks = MakeOffer(id);
        TurnNews.TellMessage("Contract Offer", $"You have received a contract offer from {label.Label}! It'll remain open for {TimeToSign(weeks)}.");
    }

    /// <summary>Offers wait for whoever is away, and only then begin to run out.</summary>
    internal static string TimeToSign(int weeks) => $"{weeks} week(s){(Item.IsAwayForAWeek ? " once you're home" : "")}".WithPlurals();

    /// <returns>For how many weeks it stays open.</returns>
    public static int MakeOffer(int companyID)
    {
        var weeks = Rand.Int(1, 4);
        Db.Execute("INSERT INTO contractoffers (companyid, weeks, isActive) VALUES (?, ?, ?)", companyID, weeks, true);
        return weeks;
    }

    /// <summary>A label that would sign the player now; -1 when the one drawn wouldn't.</summary>
    public static int GetRandomRecordLabel()
    {
        if (LabelRows.Draw(Attributes.genre) is not { } label)
        {
            Log.Info("No result found or query failed");
            return -1;
        }
        if (LabelRows.InCareer(label.Recid) is not { } inCareer || GetPopularityBasedOnLabelsDistribution(label.Recid) < FameWhereSold)
            return -1;
        var interest = InterestManager.CalculateTotalInterest(label, InterestManager.Player);
        return interest == 0 || interest < InterestManager.MinimumOf(label, inCareer) ? -1 : label.Recid;
    }

    /// <summary>The player's popularity in the largest region where the label sells records.</summary>
    public static float GetPopularityBasedOnLabelsDistribution(int RecordCompanyId) =>
        LabelRows.LargestRegionOf(RecordCompanyId) is { } region ? Attributes.PopularityIn(region) : 0;
}
