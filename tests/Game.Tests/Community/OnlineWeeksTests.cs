using KEL.Bench;

namespace KEL.Tests;

public sealed class OnlineWeeksTests
{
    [Fact]
    public void While_weeks_go_by_the_platform_keeps_up_with_the_save_also_over_a_lost_network()
    {
        using var server = new TestServer();
        using var game = new TestGame();
        game.Create(1, "Ana", "Lee", "Nightjar");
        Assert.True(Loop.RunUntil(() => CloudAuthManager.Instance.IsLoggedIn, sleep: 1, frames: 1000));
        var song = TestCareer.RecordedSong("Rooftops");
        TestGame.Save.Execute("UPDATE Songs SET Band = ?, Released = 1 WHERE SongID = ?", GameManager.bandName, song);
        var robot = new Robot(3);
        for (var week = 1; week <= 5; week++)
        {
            server.IsDown = week is 2 or 3 or 4;
            TestGame.Save.Execute(
                $"UPDATE Songs SET {Market.Each(region => $"totalZorezOruzi{region} = COALESCE(totalZorezOruzi{region}, 0) + 100")} WHERE SongID = ?", song);
            robot.PlayWeek();
        }
        robot.GoHome();
        var streams = TestGame.Save.ExecuteScalar<long>($"SELECT {Market.Each(region => "totalZorezOruzi" + region, " + ")} FROM Songs WHERE SongID = ?", song);
        Assert.True(Loop.RunUntil(() => Told() == streams, sleep: 1, frames: 5000), $"{ZorezOruziCareerStatsRuntime.Status} {Told()} of {streams}");
        Assert.Empty(game.Errors);

        long? Told() => ZorezOruziCareerStatsRuntime.CurrentStudioCareer is { } studio
            ? server.Get<CareerStats>()[studio].GetValueOrDefault(song)?.career_zorezoruzi_streams : null;
    }
}
