/*
 * Drives the commercials by hand, from the invitation through the answer to the airing, and prints
 * brand fit and campaign history as text. The steps go through the manager's own methods, such as
 * ConsiderAnnualInvite, HandleInviteResponse and ResolveCampaign, so they change the loaded
 * career. Answers work on the row that LatestOpen finds, where a number below 1 means that none is
 * open.
 */
using System.Text;

namespace KEL;

/// <summary>For developers: each step of a commercial at once, and what the career holds of them.</summary>
public static partial class DavevErizezuvCommercialManager
{
    public static void ForceSeedCameoInviteForTesting() => ConsiderAnnualInvite(cameo, force: true);
    public static void ForceSeedLeadStarInviteForTesting() => ConsiderAnnualInvite(leadStar, force: true);
    public static bool ForceResolveDueCommercialsForTesting() => ProcessDueAcceptedCommercials() > 0;

    /// <summary>
    /// Takes signed campaigns whatever their game week, unlike the method above, which leaves the
    /// choice to ProcessDueAcceptedCommercials.
    /// </summary>
    public static int ForceResolveAllAcceptedNowForTesting()
    {
        var signed = Db.Query<DavevErizezuvCommercialHistory>("SELECT * FROM DavevErizezuvCommercialHistory WHERE Accepted = 1 AND ResponseStatus = 'Accept'");
        signed.ForEach(ResolveCampaign);
        Tell($"Testing force-resolved {signed.Count} accepted campaign(s).");
        return signed.Count;
    }

    public static bool AcceptLatestCommercialInviteForTesting()
    {
        // Seeds a cameo when nothing is open; if that still leaves no open row, AnswerLatest warns
        // and returns false. Declining has no such step.
        if (LatestOpen() < 1)
            ForceSeedCameoInviteForTesting();
        return AnswerLatest("Accept", "accept");
    }

    public static bool DeclineLatestCommercialInviteForTesting() => AnswerLatest("Decline", "decline");

    public static bool LaunchLatestOfferCardForTesting()
    {
        // The pattern both tests and names the number: row has a value only past this block, where
        // it is above 0.
        if (LatestOpen() is not (> 0 and var row))
        {
            Warn("No pending commercial invite found to launch.");
            return false;
        }
        LaunchInviteEvent(row);
        return true;
    }

    public static string BuildAlignmentDebugReport()
    {
        var profile = PlayerProfile.Read();
        var report = new StringBuilder("[DavevErizezuvCommercials] Brand alignment report:\n");
        report.AppendLine($"  Popularity={profile.Popularity} PublicPrestige={Attributes.GetPublicPrestige()} IndustryPrestige={Attributes.GetIndustryPrestige()} Hype={profile.Hype}");
        report.AppendLine($"  Career gates: level={LevelsManager.levelValue} years={AchievementManager.playerStats.YearsAsMusician} | Cameo (lvl {cameo.MinLevel}+/{cameo.MinYears}yr+): {WhyNot(cameo) ?? "ELIGIBLE"} | Lead (lvl {leadStar.MinLevel}+/{leadStar.MinYears}yr+): {WhyNot(leadStar) ?? "ELIGIBLE"}");
        foreach (var fit in CommercialBrand.All.Select(profile.Fit))
            report.AppendLine($"  {fit.Brand.DisplayName,-22} [{fit.Brand.Archetype,-12}] align={fit.Alignment,3} (pop={fit.PopularityFit} prestige={fit.PrestigeFit} hype={fit.HypeFit} clean={fit.CleanlinessFit} region={fit.RegionFit} history=+{fit.HistoryFit}) cameo={Offer(cameo, fit)} lead={Offer(leadStar, fit)}");
        return report.ToString();

        // The higher of the two minimums decides: with 55 for the part and 65 for the brand, an
        // alignment of 60 shows a dash and 65 shows a payout.
        static string Offer(Part part, BrandAlignment fit) =>
            fit.Alignment < Math.Max(part.MinAlignment, fit.Brand.MinAlignment) ? "—" : FormatMoney(CalculateOfferPayout(part.Tier, fit.Brand, fit.Alignment));
    }

    public static string BuildHistoryDebugReport()
    {
        // Reads the whole history so that the count is true, though only the latest 20 rows are
        // printed.
        var rows = GetCampaignHistory(int.MaxValue);
        return rows.Count == 0 ? "[DavevErizezuvCommercials] No campaign history yet."
            : $"[DavevErizezuvCommercials] Campaign history ({rows.Count} record(s)):\n" + string.Join('\n', rows.Take(20).Select(row =>
                $"  #{row.HistoryID} Y{row.GameYear}W{row.GameWeek} {row.BrandName} ({row.Tier}) status={row.ResponseStatus} align={row.AlignmentAtOffer} score={row.CampaignScore} band={row.CampaignBand ?? "—"} offered={FormatMoney(row.PayoutOffered)} final={FormatMoney(row.PayoutFinal)}"));
    }

    private static bool AnswerLatest(string response, string verb)
    {
        // Must be set before HandleInviteResponse, which is given the response but not the row it
        // belongs to.
        activeInviteRowId = LatestOpen();
        if (activeInviteRowId > 0)
            return HandleInviteResponse(response);
        Warn($"No pending commercial invite found to {verb}.");
        return false;
    }
}
