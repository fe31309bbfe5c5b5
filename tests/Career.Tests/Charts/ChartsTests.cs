/*
 * Checks the big charts page in a career whose charts are already filled. First it marks the
 * singles at global place 3 as the player's work and tests opening, marking and scrolling of rows.
 * Then it goes through each area with each kind of chart and checks the length, order and names of
 * the list. MovedByOpening measures separately whether a row stays under the pointer when it
 * opens.
 */
using Avalonia;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

public class ChartsTests
{
    [AvaloniaFact]
    public void Every_area_and_kind_is_full_and_in_order()
    {
        using var player = Player.AtHome();
        // The songs of the single at place 3 count as written by the player, which with the update
        // below gives exactly one row a mark: index 2 in the list.
        Db.Execute("UPDATE Songs SET PlayerWritten = 1 WHERE SongID IN (SELECT l.SongID FROM songsdiscsNPCs l JOIN Discs d ON d.DiscID = l.DiscID WHERE d.DiscFormat = 'Single' AND d.ChartTWGlobal = 3)");
        Db.Execute("UPDATE Discs SET PlayerAppearsOn = 1 WHERE DiscFormat = 'Single' AND ChartTWGlobal = 3");
        XamlManager.NavigateToZeroRiziCharts();
        player.Rest();
        var charts = (ZeroRiziChartsViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        player.Press(charts.ChartEntries[2].SongTitle);
        // Opened right after another row, to prove that the earlier one closes.
        player.Press(charts.ChartEntries[1].SongTitle);
        // Single throws when two rows are open, so this checks the count as well as the row.
        Assert.Equal(charts.ChartEntries[1], charts.ChartEntries.Single(entry => entry.IsExpanded));
        Assert.Equal(charts.ChartEntries[2], charts.ChartEntries.Single(entry => entry.Mark != ""));
        Assert.DoesNotContain(GameManager.bandName, charts.Podium);
        player.Window.Save("charts");
        Assert.Equal(charts.ChartEntries[0].PointsDisplay, player.Reads(charts.PointsColumnHeader, charts.ChartEntries[0].SongTitle));
        // The second row is still open here, far above the place that is measured. When it closes,
        // the rows below would jump by its height unless the list makes up for it.
        Assert.Equal(0, MovedByOpening(player), tolerance: 1);
        foreach (var area in charts.Areas)
        {
            charts.ShowAreaCommand.Execute(area.Name);
            foreach (var kind in charts.Kinds)
            {
                charts.ShowChartTypeCommand.Execute(kind.Name);
                var points = charts.ChartEntries.Select(entry => entry.Points).ToList();
                Assert.True(points.Count > 50, $"{area.Name} {kind.Name}: {points.Count} rows");
                // Compares values only, so rows with equal points may stand in either order.
                Assert.Equal(points.OrderDescending(), points);
                Assert.DoesNotContain(charts.ChartEntries, entry => entry.SongTitle == "" || entry.ArtistName == "");
                // Empty names are left out first, since several empty places would otherwise count
                // as duplicates.
                Assert.Distinct(charts.Podium.Where(name => name != ""));
            }
        }
        player.Press("Global");
        player.Press("Artists");
        player.Window.Save("charts-artists");
        Assert.Empty(player.Errors);
    }

    /// <summary>How far a row far down the list slips from under the pointer that opens it.</summary>
    private static double MovedByOpening(Player player)
    {
        var list = player.Window.GetVisualDescendants().OfType<OpeningList>().Single();
        // Scrolls far enough that there are rows above the visible part whose height can change.
        list.Scroll!.Offset = new Vector(0, 2500);
        player.Rest();
        // Takes a row well below the top of the window, more than 350 down, and remembers its
        // place before the press.
        var place = Rows().First(row => row.Place > 350);
        player.Press(place.Title);
        // The rows are read again after the press and matched by title. A positive result means
        // the row slid down, a negative one that it moved up.
        return Rows().Single(row => row.Title == place.Title).Place - place.Place;

        IEnumerable<(string Title, double Place)> Rows() =>
            list.GetVisualDescendants().OfType<Row>().Select(row => (row.Title!, row.TranslatePoint(default, player.Window)!.Value.Y));
    }
}
