/*
 * Runs the week's jobs outside the market in a fixed order, from advertising to release approvals,
 * each as a Step under its own name, and yields only once, after the last of them.
 */
using System.Collections;

namespace KEL;

/// <summary>The week's business outside the market.</summary>
public partial class Item
{
    public IEnumerator EndOfWeekEvents()
    {
        Step("week.advertising", () => ActiveAdvertisingManager.UpdateAllCampaigns(GameManager.weekTotal));
        Step("week.studio", PersonalStudioManager.ProcessWeeklyMaintenance);
        Step("week.albumCampaign", AlbumCampaignManager.UpdateWeeklyHype);
        Step("week.seasonsStart", ThemesManager.CheckForSeasonalTrendsStarting);
        Step("week.seasonsEnd", ThemesManager.CheckForSeasonalTrendsEnding);
        Step("week.releaseApprovals", CheckReleaseApprovals);
        yield return null;
    }
}
