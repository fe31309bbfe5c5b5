/*
 * Checks that what happens in the game reaches the test server as events and moves its challenges
 * on. A test calls the hooks of StatsHooks, lets Wait run thirty ticks so that uploads and answers
 * get through, and then reads what the server received and stored. Those two differ on purpose
 * where the same events are sent twice.
 */
namespace KEL.Tests;

public sealed class GameplayReportTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestGame game = new();

    public GameplayReportTests() => game.Create(1, "Ana", "Lee");

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void What_is_played_completes_a_challenge()
    {
        StatsHooks.OnSongReleased("Single", "Pop", 7, 0, "", "Rain");
        StatsHooks.OnMerchandiseSold(0, 10, 1);
        StatsHooks.OnFollowerMilestone(1_200, 1_000, 0, "weekly_check");
        // Both counts are past the same milestone of 1,000, so only the first call may be told.
        // The sale of 0 leaves no event either.
        StatsHooks.OnFollowerMilestone(1_300, 1_000, 0, "weekly_check");
        Wait();
        var told = server.Get<Uploads>().Events.Where(happened => happened["event_name"]!.ToString() != "first_time_app_open").ToList();
        Assert.Equal(["song_released", "follower_milestone"], told.Select(happened => happened["event_name"]!.ToString()));
        // Compared as text, so the order of the fields counts, and the zero and the empty argument
        // must not appear.
        Assert.Equal("""{"challenge_event_type":"SONG_RELEASED","release_type":"Single","genre":"Pop","disc_id":7,"subject":"Rain"}""",
            told[0]["context"]!.ToJsonString());

        ChallengeService.ChallengeData? first = null;
        // The answer comes through the callback, so first stays null until the loop has run.
        ChallengeService.Instance.GetActiveChallenges(challenges => first = challenges[0], null);
        Wait();
        Assert.True(first is { title: "First Light", is_complete: true });
        HomeScreen.instance!.ChallengeRow.Refresh();
        Wait();
        Assert.Equal("First Light complete! Claim your reward.", (HomeScreen.instance.ChallengeRow.Content as ChallengeProgressToastViewModel)?.Message);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_full_chart_goes_up_in_two_parts_and_counts_once()
    {
        var places = Enumerable.Range(1, 120).Select(rank => (rank, "singles_120", rank, 0L)).ToList();
        StatsHooks.OnChartFinalizedBatch(places);
        StatsHooks.OnChartFinalizedBatch(places);
        Wait();
        // Each call is split after 100 events, and both calls are sent in full. Requests with a
        // single event are left out, as they aren't parts of a chart.
        Assert.Equal([100, 20, 100, 20], server.Received("POST /events").Select(request => request.Body["events"]!.AsArray().Count).Where(count => count > 1));
        // The server received 240 events but keeps 120: the repeated ones must be recognised as
        // the same.
        Assert.Equal(120, server.Get<Uploads>().Events.Count(happened => happened["event_name"]!.ToString() == "weekly_chart_finalized"));
    }

    private static void Wait()
    {
        for (var frame = 0; frame < 30; frame++)
            Loop.Tick(0.1);
    }
}
