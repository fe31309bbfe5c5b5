/*
 * Yields the weekly market update as named pieces of work, from archiving through streams, views,
 * sales and charts to certifications. Nothing runs by itself: the caller takes a step, invokes its
 * Work and then asks for the next. That rhythm matters, because code between the yields also runs
 * only when the next step is requested.
 */
namespace KEL;

/// <summary>The weekly pass that moves every release in the world, cut into steps that each fit into a frame.</summary>
public static class MarketPass
{
    /// <summary>The steps in order, each under its name in the profiler. A step reads what those before it wrote.</summary>
    public static IEnumerable<(string Name, Action Work)> Steps()
    {
        // Comes first, so that releases moved to the archive are no longer in the live tables when
        // the later steps go through them.
        yield return ("week.getRetiredRecords", Releases.getRetiredRecordv2);
        // Runs when the second step is requested. A caller that collected all steps before
        // invoking any would take this count before the archive step had run.
        var streamsBefore = OwnRecords.Streams();
        yield return ("week.calcStreams.player", Releases.calculateStreamsv2);
        foreach (var slice in Releases.NonPlayerStreamSteps())
            yield return ("week.calcStreams.npc", slice);
        yield return ("week.sql.musicvideoWks", () => Db.Execute("UPDATE musicvideos SET Wks = Wks + 1 WHERE Released = true"));
        yield return ("week.calcViews.player", () => Releases.calculateViewsv2(true));
        yield return ("week.calcViews.npc", () => Releases.calculateViewsv2(false));
        yield return ("week.indexes", () => Db.Execute(Releases.prepareIndexes));
        foreach (var slice in Releases.AddWeekSteps())
            yield return ("week.addWeekToDiscs", slice);
        foreach (var chart in StreamingCharts.Steps())
            yield return chart;
        foreach (var slice in Releases.SalesSteps())
            yield return ("week.calcSales", slice);
        yield return ("week.updateChartEligible", Releases.updateChartEligible);
        foreach (var chart in ChartsBySales())
            yield return chart;
        yield return ("week.npcZeroRizi", NpcMusicWorldZeroRiziService.FireWeeklyNpcMusicWorldCandidates);
        // The follower count is read when the step is invoked, not when it is yielded.
        yield return ("week.followerMilestone", () => StatsHooks.CheckFollowerMilestone(Attributes.Followers));
        yield return ("week.certs", Releases.calculateCerts);
        yield return ("week.certsTracks", Releases.calculateCertsforTracks);
        // Subtracts the count taken before this week's streams were added: 1,000 before and 1,250
        // now report 250.
        yield return ("week.streamsGained", () => StatsHooks.OnStreamsUpdated(OwnRecords.Streams() - streamsBefore));
    }

    /// <summary>
    /// Steps places these after the sales steps, whose results they need.
    /// </summary>
    internal static IEnumerable<(string Name, Action Work)> ChartsBySales()
    {
        yield return ("week.albumCharts", Releases.CalculateAlbumCharts120);
        foreach (var step in SingleCharts.Steps())
            yield return ("week.singleCharts", step);
        yield return ("week.artistCharts", Releases.CalculateArtistCharts125);
    }
}
