namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;
using KEL.Engine;

public class OnlineChartsTests
{
    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void Players_see_the_records_of_others_beside_their_own(double width, double height)
    {
        using var server = new TestServer();
        using var player = new Player(width, height);
        player.StartCareer();
        player.Press("World");
        player.Press("Online charts");
        player.Save($"online-charts-{width}");
        player.Press("Paper Lanterns");
        player.Save($"online-charts-open-{width}");
        player.Press("Artists");
        player.Save($"online-charts-artists-{width}");
        player.Press("Weekly");
        player.Press("Earlier chart");
        player.Press("Paper Lanterns");
        player.Save($"online-charts-weekly-{width}");
        player.Press("Back");

        player.Press("Player rankings");
        player.WaitFor(() => player.Sees("Live now"), "the rankings");
        player.Save($"rankings-live-{width}");
        player.Press("Daily");
        player.Press("Albums");
        player.Save($"rankings-daily-{width}");
        player.Press("Your chart history");
        player.Save($"rankings-history-{width}");
        player.Press("Back");

        using (server.Trouble("GET /chartsv2/latest", TroubleKind.Unreachable)) player.Press("Singles");
        player.Save($"rankings-failed-{width}");
        player.Press("Try again");
        Assert.True(player.Sees("Paper Lanterns"));
        server.Get<OnlineCharts>().IsNew = true;
        player.Press("Streaming");
        player.Save($"rankings-empty-{width}");
        Assert.True(player.Sees("No official daily chart published yet"));
        Assert.Empty(player.Errors);
    }
}
