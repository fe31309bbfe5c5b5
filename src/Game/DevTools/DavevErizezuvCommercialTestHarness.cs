/*
 * Puts the steps of a brand's commercial, from invitation to result, on a developer page, along
 * with the rumours. Each command passes straight on to DavevErizezuvCommercialManager or
 * DavevErizezuvRumorService. The tool keeps nothing itself, so its commands work on whatever those
 * two hold at the time, including what the career brought about.
 */
using System.ComponentModel;
using Brands = KEL.DavevErizezuvCommercialManager;

namespace KEL;

/// <summary>Each step of a brand's commercial at once, and what the world whispers before the big game.</summary>
public sealed class DavevErizezuvCommercialTestHarness : DeveloperTool
{
    [DisplayName("Seed Cameo Offer")]
    public void SeedCameoOfferFromInspector() => Brands.ForceSeedCameoInviteForTesting();

    [DisplayName("Seed Lead Star Offer")]
    public void SeedLeadStarOfferFromInspector() => Brands.ForceSeedLeadStarInviteForTesting();

    /// <summary>
    /// No offer is passed along: the manager picks it, as it does for accepting and declining.
    /// </summary>
    [DisplayName("Open Latest Offer Card")]
    public void OpenLatestOfferCardFromInspector() => Brands.LaunchLatestOfferCardForTesting();

    [DisplayName("Accept Latest Offer")]
    public void AcceptLatestOfferFromInspector() => Brands.AcceptLatestCommercialInviteForTesting();

    [DisplayName("Decline Latest Offer")]
    public void DeclineLatestOfferFromInspector() => Brands.DeclineLatestCommercialInviteForTesting();

    [DisplayName("Resolve Accepted Campaigns Now")]
    public void ResolveAcceptedCampaignsNowFromInspector() => Brands.ForceResolveAllAcceptedNowForTesting();

    [DisplayName("Run Full Cameo Loop (Seed + Accept + Resolve)")]
    public void RunFullCameoLoopFromInspector()
    {
        // The order matters: accepting needs the invitation just seeded, and resolving needs it
        // accepted.
        Brands.ForceSeedCameoInviteForTesting();
        Brands.AcceptLatestCommercialInviteForTesting();
        Brands.ForceResolveAllAcceptedNowForTesting();
    }

    [DisplayName("Run Full Lead Star Loop (Seed + Accept + Resolve)")]
    public void RunFullLeadStarLoopFromInspector()
    {
        // Differs from the cameo loop only in this seed; the two steps after it are shared.
        Brands.ForceSeedLeadStarInviteForTesting();
        Brands.AcceptLatestCommercialInviteForTesting();
        Brands.ForceResolveAllAcceptedNowForTesting();
    }

    [DisplayName("Log Brand Alignment Report")]
    public void LogBrandAlignmentReportFromInspector() => Log.Info(Brands.BuildAlignmentDebugReport());

    [DisplayName("Log Campaign History")]
    public void LogCampaignHistoryFromInspector() => Log.Info(Brands.BuildHistoryDebugReport());

    /// <summary>
    /// Takes the weekly path instead of forcing a seed, so this is the command for trying the rolls
    /// themselves.
    /// </summary>
    [DisplayName("Run Weekly Invite Rolls (Natural Schedule)")]
    public void RunWeeklyInviteRollsFromInspector() => Brands.ProcessWeeklyInviteRollsForCurrentWeek();

    public void ForceRumor() => DavevErizezuvRumorService.ForceProcessForTesting();
    /// <summary>
    /// Only reads and logs, so it can be run before and after ForceRumor to compare.
    /// </summary>
    public void LogRumors() => Log.Info(DavevErizezuvRumorService.BuildRumorDebugReport());
}
