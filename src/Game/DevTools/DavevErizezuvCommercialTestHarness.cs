using Brands = KEL.DavevErizezuvCommercialManager;

namespace KEL;

/// <summary>Each step of a brand's commercial at once, and what the world whispers before the big game.</summary>
public sealed class DavevErizezuvCommercialTestHarness : DeveloperTool
{
    public void SeedCameoOfferFromInspector() => Brands.ForceSeedCameoInviteForTesting();
    public void SeedLeadStarOfferFromInspector() => Brands.ForceSeedLeadStarInviteForTesting();
    public void OpenLatestOfferCardFromInspector() => Brands.LaunchLatestOfferCardForTesting();
    public void AcceptLatestOfferFromInspector() => Brands.AcceptLatestCommercialInviteForTesting();
    public void DeclineLatestOfferFromInspector() => Brands.DeclineLatestCommercialInviteForTesting();
    public void ResolveAcceptedCampaignsNowFromInspector() => Brands.ForceResolveAllAcceptedNowForTesting();

    public void RunFullCameoLoopFromInspector()
    {
        Brands.ForceSeedCameoInviteForTesting();
        Brands.AcceptLatestCommercialInviteForTesting();
        Brands.ForceResolveAllAcceptedNowForTesting();
    }

    public void RunFullLeadStarLoopFromInspector()
    {
        Brands.ForceSeedLeadStarInviteForTesting();
        Brands.AcceptLatestCommercialInviteForTesting();
        Brands.ForceResolveAllAcceptedNowForTesting();
    }

    public void LogBrandAlignmentReportFromInspector() => Log.Info(Brands.BuildAlignmentDebugReport());
    public void LogCampaignHistoryFromInspector() => Log.Info(Brands.BuildHistoryDebugReport());
    public void RunWeeklyInviteRollsFromInspector() => Brands.ProcessWeeklyInviteRollsForCurrentWeek();
    public void ForceRumor() => DavevErizezuvRumorService.ForceProcessForTesting();
    public void LogRumors() => Log.Info(DavevErizezuvRumorService.BuildRumorDebugReport());
}
