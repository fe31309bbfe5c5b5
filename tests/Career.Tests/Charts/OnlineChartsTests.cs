/*
 * Tests the online charts and player rankings against a test server. The first test walks through
 * both in two window sizes, including a refresh, a failed request with a retry, and a chart that
 * is not published yet. The second goes the other way: it registers an account, plays four weeks
 * with a single, uploads the sales and finds the single in the chart. In both, the server has to
 * exist before the player, and results are waited for because requests finish later.
 */
using Avalonia;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class OnlineChartsTests
{
    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void Players_see_the_records_of_others_beside_their_own(double width, double height)
    {
        using var server = new TestServer();
        using var player = Player.AtHome(width, height);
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
        // Filtered by visibility because more than one list may be in the window's tree, and
        // Single would throw on a second.
        var list = player.Window.GetVisualDescendants().OfType<OpeningList>().Single(list => list.IsEffectivelyVisible);
        list.Scroll!.Offset += new Vector(0, 200);
        player.Rest();
        // Read back after the window has settled instead of assuming 200, since a short list may
        // not scroll that far.
        var left = list.Scroll.Offset.Y;
        player.Press("Refresh");
        // Guards the next check: a list that had never moved would keep its place trivially.
        Assert.NotEqual(0, left);
        Assert.Equal(left, list.Scroll.Offset.Y, tolerance: 1);
        player.Press("Daily");
        player.Press("Albums");
        player.Save($"rankings-daily-{width}");
        player.Press("Your chart history");
        player.Save($"rankings-history-{width}");
        player.Press("Back");

        // The trouble lasts only for this one press. Once the block ends the server answers again,
        // so Try again can succeed.
        using (server.Trouble("GET /chartsv2/latest", TroubleKind.Unreachable))
            player.Press("Singles");
        player.Save($"rankings-failed-{width}");
        player.Press("Try again");
        Assert.True(player.Sees("Kerosene Sunday"));
        // Set on the server before Streaming asks for its chart, so that the answer is an
        // unpublished chart and not a failure.
        server.Get<PlayerCharts>().IsNew = true;
        player.Press("Streaming");
        player.Save($"rankings-empty-{width}");
        Assert.True(player.Sees("No official daily chart published yet"));
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void After_four_weeks_a_single_stands_among_those_of_others()
    {
        using var server = new TestServer();
        using var player = Player.AtHome();
        var registering = CloudAuthManager.Instance.RegisterUser("mara@home.test", "secret-1");
        // Waits through the player instead of blocking on the task, and the upload must not start
        // before the account is there.
        player.WaitFor(() => registering.IsCompleted, "the account");
        // A released single in its first week, eligible for the charts and with 90,000 sales, so
        // that there is something to send.
        Db.Execute("""
            INSERT INTO Discs (Artist, Player, Title, DiscFormat, Genre, Released, isChartEligible, Wks, weekRelease, yearRelease, TotalSalesUSA, SalesLWUSA, ChartTWUSA, ChartPeakUSA)
            VALUES (?, 1, 'Night Drive', 'Single', 'Pop', 1, 1, 1, 1, 1, 90000, 90000, 7, 3)
            """, GameManager.bandName);
        player.PlayWeeks(4);
        // Both halves are needed: no upload is running before the first begins either, and sales
        // arrive at the server while one may still be running.
        player.WaitFor(() => !SalesUploader.isUploading && server.Get<Uploads>().Sales.Count > 0, "the upload");
        player.Press("Settings");
        player.Press("Your Account");
        player.Press("Send Results");
        // Sending by hand comes after the automatic upload has ended, so the two do not overlap.
        player.WaitFor(() => player.Sees("Upload completed successfully!"), "the upload by hand");
        player.Save("account-upload");
        player.Press("Back");
        player.Press("World");
        player.Press("Online charts");
        var charts = ((OnlineHubViewModel)XamlManager.MainViewModel!.CurrentScreen!).ActiveChild;
        player.WaitFor(() => charts.HasRows, "the chart");
        // Exactly one entry may be the player's, although the results were sent both automatically
        // and by hand.
        Assert.Equal("Night Drive", Assert.Single(charts.ChartEntries, entry => entry.IsPlayerEntry).SongTitle);
        player.Press("Back");
        player.Press("Player rankings");
        player.Press("Your chart history");
        Assert.True(player.Sees("Night Drive"));
        player.Save("rankings-own");
        Assert.Empty(player.Errors);
    }
}
