/*
 * Starts a career through the buttons and fields of the window, opens the charts and reads their
 * rows for each pairing of area and kind. The career has to be active before the charts are
 * opened, hence the wait. The rows are read from the view model, while presses and saved pictures
 * go through the window.
 */
namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;

public class ChartsTests
{
    [AvaloniaFact]
    public void EveryAreaAndKindIsFullAndInOrder()
    {
        using var player = new Player();
        player.Press("Create New Save");
        player.Press("Continue");
        player.Type("First name", "Mara");
        player.Type("Last name", "Quill");
        player.Press("Continue");
        player.Press("Continue");
        player.WaitFor(() => GameManager.isGameActive, "the career");
        XamlManager.NavigateToZeroRiziCharts();
        player.Rest();
        var charts = (ZeroRiziChartsViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        // The third row is opened and then the second. Single throws unless exactly one row is
        // open, so the second press must also have closed the third.
        player.Press(charts.ChartEntries[2].SongTitle);
        player.Press(charts.ChartEntries[1].SongTitle);
        Assert.Equal(charts.ChartEntries[1], charts.ChartEntries.Single(entry => entry.IsExpanded));
        player.Window.Save("charts");
        foreach (var area in charts.Areas)
        {
            charts.ShowAreaCommand.Execute(area.Name);
            foreach (var kind in charts.Kinds)
            {
                charts.ShowChartTypeCommand.Execute(kind.Name);
                var points = charts.ChartEntries.Select(entry => entry.Points).ToList();
                Assert.True(points.Count > 50, $"{area.Name} {kind.Name}: {points.Count} rows");
                // The points are compared with a sorted copy of themselves, so rows with equal
                // points may follow one another.
                Assert.Equal(points.OrderDescending(), points);
                Assert.DoesNotContain(charts.ChartEntries, entry => entry.SongTitle == "" || entry.ArtistName == "");
            }
        }
        player.Press("Global");
        player.Press("Artists");
        player.Window.Save("charts-artists");
        Assert.Empty(player.Errors);
    }
}
