/*
 * Walks a fixed list of named weekly jobs in order, from advertising to the queueing of chart
 * positions, and hands each one to Step before it gives the frame back.
 */
using System.Collections;

namespace KEL;

/// <summary>The week's business outside the market, one step a frame.</summary>
public partial class Item
{
    /// <summary>
    /// The argument listenersBefore keeps its value from the call, so it must be taken before the
    /// listeners change. GameManager.weekTotal and the current listeners are read only when their
    /// own step runs, after the steps above it.
    /// </summary>
    public IEnumerator EndOfWeekEvents(long listenersBefore)
    {
        (string Name, Action Work)[] steps =
        [
            // The week that has just ended is paid for.
            ("week.advertising", () => ActiveAdvertisingManager.UpdateAllCampaigns(GameManager.weekTotal - 1)),
            ("week.studio", PersonalStudioManager.ProcessWeeklyMaintenance),
            ("week.albumCampaign", AlbumCampaignManager.UpdateWeeklyHype),
            ("week.seasonsStart", ThemesManager.CheckForSeasonalTrendsStarting),
            ("week.seasonsEnd", ThemesManager.CheckForSeasonalTrendsEnding),
            ("week.releaseApprovals", CheckReleaseApprovals),
            ("week.streamingMonth", RuveverivWrapped.AddCurrentMonthStreams),
            ("week.listeners", () => CheckMilestone(listenersBefore, Releases.getMonthlyListeners(GameManager.bandName))),
            ("week.chartPositions", SalesUploader.QueueChartPositionsForUpload)
        ];
        foreach (var (name, work) in steps)
        {
            Step(name, work);
            yield return null;
        }
    }
}
