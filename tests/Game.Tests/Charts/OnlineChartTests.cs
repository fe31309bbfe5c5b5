/*
 * Puts the online chart view models before a test server and checks what they ask for and what
 * they show. A command starts a request and returns, so tests call Settle to run the loop until
 * loading ends before they look at the rows. The arithmetic behind the rows, points and career
 * totals, is checked directly without a request.
 */
namespace KEL.Tests;

public sealed class OnlineChartTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestCareer career = new();

    /// <summary>
    /// The career goes first and the server last, the reverse of how the fields are created.
    /// </summary>
    public void Dispose()
    {
        career.Dispose();
        server.Dispose();
    }

    /// <summary>
    /// Album: 1,000 + 300,000 / 1,500 = 1,200. Single: 1,000 + 300,000 / 150 = 3,000, and 149
    /// streams round down to 0. On the streaming chart the streams stand alone and sales are left
    /// out.
    /// </summary>
    [Theory]
    [InlineData("Album", 1_000, 300_000, false, 1_200)]
    [InlineData("Single", 1_000, 300_000, false, 3_000)]
    [InlineData("Single", 0, 149, false, 0)]
    [InlineData("Album", 1_000, 300_000, true, 300_000)]
    public void Streams_count_by_the_kind_of_record(string format, long sold, long streamed, bool isStreaming, long points) => Assert.Equal(points,
        OnlineChartsV2ViewModel.PointsOf(new() { format = format, last_week_units_sold = sold, last_week_streams = streamed }, isStreaming));

    [Fact]
    public void Only_the_latest_choice_is_answered_and_what_goes_wrong_is_told()
    {
        using var charts = new OnlineChartsV2ViewModel();
        // The first live answer is delayed while two newer choices are made. Leaving the block and
        // ticking once lets it come in, and it must not replace the artists.
        using (var late = server.Trouble("GET /charts/live", TroubleKind.Late, times: 1))
        {
            charts.RetryCommand.Execute(null);
            charts.ShowAreaCommand.Execute("Global Excl. USA");
            charts.ShowChartTypeCommand.Execute("Artists");
            Settle(charts);
        }
        Loop.Tick(0.1);
        Assert.Equal("Ivy Calloway", charts.ChartEntries[0].SongTitle);
        Assert.Equal("GlobalExc", server.Received("GET /charts/artists")[^1].Values["type"]);

        foreach (var trouble in (TroubleKind[])[TroubleKind.Unreachable, TroubleKind.Broken])
        {
            // The trouble lasts for the whole block, so the chart has to report a failure and not
            // an empty chart. Retry then repeats the same choice.
            using (server.Trouble("GET /charts/live", trouble))
            {
                charts.ShowChartTypeCommand.Execute("Streaming");
                Settle(charts);
                Assert.True(charts is { HasFailed: true, IsEmpty: false });
            }
            charts.RetryCommand.Execute(null);
            Settle(charts);
            Assert.True(charts is { HasFailed: false, HasRows: true });
        }
    }

    [Fact]
    public void Players_leaf_through_what_was_published()
    {
        using var charts = new OnlineChartsV2xSnapshotViewModel(isDaily: false);
        Settle(charts);
        Assert.Equal(("Weekly · Week of Mar 2, 2026", "1/5"), (charts.HeaderSubtitle, charts.PeriodPageIndicator));
        // Six steps back with four older weeks to go to: paging stops at 5/5, four weeks before
        // Mar 2.
        for (var week = 0; week < 6; week++)
            charts.PreviousPeriodCommand.Execute(null);
        Settle(charts);
        Assert.Equal(("Weekly · Week of Feb 2, 2026", "5/5"), (charts.HeaderSubtitle, charts.PeriodPageIndicator));
        // Another area starts again at the newest week.
        charts.ShowAreaCommand.Execute("Japan");
        Settle(charts);
        Assert.Equal("1/5", charts.PeriodPageIndicator);
        server.Get<PlayerCharts>().IsNew = true;
        charts.ShowAreaCommand.Execute("UK");
        Settle(charts);
        Assert.Equal(("Weekly", true), (charts.HeaderSubtitle, charts.IsEmpty));
    }

    [Fact]
    public void Rankings_are_asked_for_again_only_while_somebody_looks()
    {
        Loop.Reset();
        using var game = new TestGame();
        game.Create(1, "Ana", "Lee");
        XamlManager.NavigateToOnlineChartsV2x();
        // The condition is never true, so all 45 steps run. The server's count adds up, so 3 both
        // times means that nothing was asked after leaving the rankings.
        Loop.RunUntil(() => false, step: 1, frames: 45);
        var whileOpen = server.Received("GET /chartsv2/live").Count;
        XamlManager.MainViewModel!.NavigateToOnlineChartsV2xHistory();
        Loop.RunUntil(() => false, step: 1, frames: 45);
        Assert.Equal((3, 3), (whileOpen, server.Received("GET /chartsv2/live").Count));
    }

    [Fact]
    public void A_career_in_the_rankings_is_put_together_from_its_periods()
    {
        var career = new OnlineChartsV2xHistoryViewModel.CareerAggregate();
        // D5 pads the numbers so that snapshots sort as text: 00700, 00900, 01000.
        foreach (var (period, place, sold) in ((string, int, long)[])[("2026-W07", 4, 1_000), ("2026-W03", 2, 700), ("unreadable", 2, 900)])
            career.Add(new() { title = "Tide", position = place, lifetime_units_sold = sold, lifetime_streams = 1_499 }, new() { period_key = period, snapshot_at = "2026-" + sold.ToString("D5") });
        var row = career.Row(isStreaming: false);
        // Week 3 is the earliest readable period. The unreadable one still counts towards 3 weeks
        // on the chart and 2 at the peak. The total comes from the latest snapshot: 1,000 + 1,499
        // / 150 = 1,009.
        Assert.Equal((2026, 3, 2, 2, 3, 1_009), (row.yearRelease, row.weekRelease, row.ChartPeak, row.PeakWks, row.ChartWk, (int)row.tTotal));
        // January 1, 2027 is a Friday, which ISO weeks count to week 53 of 2026.
        Assert.Equal((2026, 53), OnlineChartsV2xHistoryViewModel.CareerAggregate.TryParsePeriodKey("2027-01-01"));
    }

    private static void Settle(OnlineChartViewModel charts) => Assert.True(Loop.RunUntil(() => !charts.IsLoading, frames: 1000));
}
