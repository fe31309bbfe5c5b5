namespace KEL;

/// <summary>The weekly pass that moves every release in the world, cut into steps that each fit into a frame.</summary>
public static partial class Releases
{
    /// <summary>The steps in order, each under its name in the profiler. A step reads what those before it wrote.</summary>
    public static IEnumerable<(string Name, Action Work)> MarketPass()
    {
        yield return ("week.getRetiredRecords", getRetiredRecordv2);
        var streamsBefore = SalesAdapter.GetTotalPlayerStreams();
        yield return ("week.calcStreams.player", calculateStreamsv2);
        foreach (var slice in NonPlayerStreamSteps())
            yield return ("week.calcStreams.npc", slice);
        yield return ("week.sql.musicvideoWks", () => Db.Execute("UPDATE musicvideos SET Wks = Wks + 1 WHERE Released = true"));
        yield return ("week.calcViews.player", () => calculateViewsv2(true));
        yield return ("week.calcViews.npc", () => calculateViewsv2(false));
        yield return ("week.indexes", () => Db.Execute(prepareIndexes));
        foreach (var slice in AddWeekSteps())
            yield return ("week.addWeekToDiscs", slice);
        foreach (var chart in StreamingCharts.Steps())
            yield return chart;
        foreach (var slice in SalesSteps())
            yield return ("week.calcSales", slice);
        yield return ("week.updateChartEligible", updateChartEligible);
        foreach (var chart in ActCharts.StepsBySales())
            yield return chart;
        yield return ("week.npcZeroRizi", NpcMusicWorldZeroRiziService.FireWeeklyNpcMusicWorldCandidates);
        yield return ("week.followerMilestone", () => StatsHooks.CheckFollowerMilestone(Attributes.Followers));
        yield return ("week.certs", calculateCerts);
        yield return ("week.certsTracks", calculateCertsforTracks);
        yield return ("week.streamsGained", () => StatsHooks.OnStreamsUpdated(SalesAdapter.GetTotalPlayerStreams() - streamsBefore));
    }
}
