/*
 * Runs the career stream sync against the test server, with songs and stream counts written
 * straight into the test save. The constructor gives one song 1200 streams, and the tests then
 * change the save, let the runtime push it, and compare the server's copy through Stored. Sync
 * waits for a finished upload, Restart replaces the runtime object while save and server stay, and
 * Until drives the loop until a condition holds. The tests cover batching and repeated writes,
 * saves that fall behind the server, status messages, and open transactions.
 */
namespace KEL.Tests;

public sealed class CareerStreamTests : StudioTest
{
    private const string Write = "PUT /zorezoruzi/career-stats";

    /// <summary>
    /// Looks up the server's copy anew at each use, by song ID within the current career. The
    /// career must already be known to the server, or the lookup throws, so tests call Sync first
    /// or write only after a conflict shows.
    /// </summary>
    private SortedDictionary<int, ZorezOruziCareerStatsSong> Stored => Server.Get<CareerStats>()[ZorezOruziCareerStatsRuntime.CurrentStudioCareer!];

    public CareerStreamTests()
    {
        GameManager.isGameActive = true;
        Stream(Song, 1200);
    }

    [Fact]
    public void The_platform_hears_of_every_song_once_and_only_of_what_has_changed()
    {
        for (var i = 1; i < 70; i++)
            Stream(TestCareer.RecordedSong($"Song {i}"), i);
        // The first answer is lost although the write arrived. Three requests with two distinct
        // keys mean that one batch was repeated under its own key, and revision "1" on all 70
        // songs shows that the repeat was not stored as a second change.
        using (Server.Trouble(Write, TroubleKind.Lost, times: 1))
            Sync();
        Assert.Equal(70, Stored.Count);
        Assert.All(Stored.Values, song => Assert.Equal("1", song.revision));
        Assert.Equal(1200, Stored[Song].career_zorezoruzi_streams);
        var keys = Server.Received(Write).Select(request => $"{request.Body["idempotency_key"]}").ToList();
        Assert.Equal((3, 2), (keys.Count, keys.Distinct().Count()));

        // Only the changed song may travel now, so the fourth write carries a single entry and
        // that song's revision moves from 1 to 2.
        Stream(Song, 1500);
        ZorezOruziCareerStatsRuntime.NotifySimulationChanged();
        Assert.True(Until(() => Stored[Song].career_zorezoruzi_streams == 1500));
        Sync();
        Assert.Equal("2", Stored[Song].revision);
        Assert.Equal(4, Server.Received(Write).Count);
        Assert.Single(Server.Received(Write)[^1].Body["songs"]!.AsArray());
    }

    [Fact]
    public void An_older_save_waits_for_the_player()
    {
        Release(Song, true);
        Sync();
        // The server already has the song as released, so a save that says otherwise after the
        // restart looks older and raises a conflict instead of overwriting. ReconcileCurrentSave
        // is the player's consent, after which the release flag does go back to false.
        Release(Song, false);
        Restart();
        Assert.True(Until(() => ZorezOruziCareerStatsRuntime.HasConflict), ZorezOruziCareerStatsRuntime.Status);
        Assert.True(Stored[Song].career_released);
        ZorezOruziCareerStatsRuntime.ReconcileCurrentSave();
        Sync();
        Assert.False(Stored[Song].career_released);

        Stream(Song, 10);
        ZorezOruziCareerStatsRuntime.NotifySimulationChanged();
        Assert.True(Until(() => ZorezOruziCareerStatsRuntime.HasConflict), ZorezOruziCareerStatsRuntime.Status);
        Assert.StartsWith("This save has fewer career streams", ZorezOruziCareerStatsRuntime.Status);
        // Consent does not lower a stream count: the save says 10, the server keeps 1200. That
        // differs from the release flag above, which follows the save.
        ZorezOruziCareerStatsRuntime.ReconcileCurrentSave();
        Pass(5);
        Assert.Equal(1200, Stored[Song].career_zorezoruzi_streams);
    }

    [Fact]
    public void What_was_on_its_way_is_sent_again_after_a_restart()
    {
        // The refusal lasts until this statement ends. Waiting for one request and an idle runtime
        // makes sure that the restart happens with a failed write still owed.
        using (Server.Fail(Write, 500))
            Assert.True(Until(() => Server.Received(Write).Count == 1 && !ZorezOruziCareerStatsRuntime.IsBusy));
        Restart();
        Sync();
        // One distinct key across all writes shows that the pending write outlived the runtime
        // object and was sent again as the same request.
        Assert.Single(Server.Received(Write).Select(request => $"{request.Body["idempotency_key"]}").Distinct());
        Assert.Equal("1", Stored[Song].revision);
    }

    [Theory]
    [InlineData("GET /zorezoruzi/career-stats", 404, "CAREER_STATS_DISABLED", "Career stream syncing is not available yet.")]
    [InlineData("GET /zorezoruzi/career-stats", 503, "BUSY", "Career streams will retry when the connection is ready.")]
    [InlineData("PUT /zorezoruzi/career-stats", 422, "SONG_NOT_REGISTERED", "Waiting for this career and its songs to finish registering.")]
    [InlineData("POST /music/recordings/sync", 500, "BUSY", "Career stream sync is waiting for your connection.")]
    public void The_player_can_read_what_the_streams_wait_for(string route, int status, string code, string message)
    {
        using var refusal = Server.Fail(route, status, code);
        Assert.True(Until(() => ZorezOruziCareerStatsRuntime.Status == message), ZorezOruziCareerStatsRuntime.Status);
    }

    [Fact]
    public void Nothing_is_read_in_the_middle_of_a_change()
    {
        // While the save has an open transaction the sync must not start, as it could read half of
        // a change. Ten seconds pass without a request, and the commit lets it go on.
        Assert.True(TestCareer.Save.BeginTransaction());
        Pass(10);
        Assert.Empty(Server.Received("POST /music/recordings/sync"));
        TestCareer.Save.Commit();
        Sync();
        Assert.Single(Stored);
    }

    /// <summary>
    /// Sets the regions to zero and USA last to the wanted number, so the song's total is exactly
    /// that number.
    /// </summary>
    private static void Stream(int song, long streams) => TestCareer.Save.Execute(
        $"UPDATE Songs SET {Market.Each(region => $"totalZorezOruzi{region} = 0")}, totalZorezOruziUSA = ? WHERE SongID = ?", streams, song);

    private static void Release(int song, bool isReleased) => TestCareer.Save.Execute("UPDATE Songs SET Released = ? WHERE SongID = ?", isReleased, song);

    /// <summary>As after the game was closed and opened again.</summary>
    private static void Restart()
    {
        Scene.First<ZorezOruziCareerStatsRuntime>()!.Object.Destroy();
        // Lets a frame pass between destroying the old runtime and asking Ensure for a new one.
        Loop.Tick(0.1);
        ZorezOruziCareerStatsRuntime.Ensure();
    }

    private static void Sync()
    {
        // Time must pass first, since the status may still read "synced" from an earlier round and
        // would end the wait before the new change is noticed.
        Pass(0.1);
        Assert.True(Until(() => ZorezOruziCareerStatsRuntime.Status == "Career streams are synced." && !ZorezOruziCareerStatsRuntime.IsBusy),
            ZorezOruziCareerStatsRuntime.Status);
    }

    /// <summary>
    /// Gives up after 4000 steps of 0.1, which is 400 seconds of game time.
    /// </summary>
    private static bool Until(Func<bool> isDone) => Loop.RunUntil(isDone, step: 0.1, frames: 4000, sleep: 1);
}
