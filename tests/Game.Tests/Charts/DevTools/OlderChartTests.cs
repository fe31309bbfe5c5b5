/*
 * Drives the chart and record screens of a career with rivals by pressing their commands and
 * reading the texts and rows they end up with. xUnit makes a new instance for each test, so a test
 * starts with its own career, which Dispose takes down again.
 */
namespace KEL.Tests;

public sealed class OlderChartTests : IDisposable
{
    private readonly TestCareer career = new(withRivals: true);

    public void Dispose() => career.Dispose();

    [Fact]
    public void One_keyed_screen_is_shown_at_a_time()
    {
        var manager = new SceneObject().Add<UmxlScreenManager>();
        Assert.True(manager.Show("Charts"));
        Assert.NotEmpty(manager.Charts.Model.ChartEntries);
        manager.Charts.ChartHistory.Press();
        Assert.Equal(("ChartHistory", false, true), (manager.CurrentScreenKey, manager.Charts.Object.Active, manager.History.Object.Active));

        // An unknown key is refused before the shown screen is touched. A known key without an
        // object is refused as well, but by then History is already hidden.
        manager.Register(new("Charts", new SceneObject()));
        manager.Register(new("Rootless", null));
        Assert.False(manager.Show("Unknown"));
        Assert.True(manager.History.Object.Active);
        Assert.False(manager.Show("Rootless"));
        Assert.False(manager.History.Object.Active);
    }

    [Fact]
    public void A_chart_of_the_popup_follows_the_choice()
    {
        var popup = new SceneObject("Charts(Clone)").Add<Charts>();
        // Kept for the comparison below: a list refilled in place would equal itself, so a new
        // choice has to bring another list.
        var world = popup.List.Data;
        Assert.Equal("1", world[0].chart);
        popup.List.Picker.ShowAreaCommand.Execute("UK");
        popup.List.Picker.ShowChartTypeCommand.Execute("Streaming");
        Assert.Equal("Streams", popup.chartText.Text);
        Assert.NotEqual(world, popup.List.Data);

        popup.List.Picker.ShowChartTypeCommand.Execute("Albums");
        // Platinum and Gold begin at their limits, Silver only above its own: 60,000 earns
        // nothing, 60,001 is Silver.
        Assert.All(popup.List.Data,
            row => Assert.Equal(row.Entry!.TotalSales switch { >= 300_000 => "Platinum", >= 100_000 => "Gold", > 60_000 => "Silver", _ => "" }, row.cert));
        popup.List.Picker.ShowAreaCommand.Execute("USA");
        Assert.True(popup.List.Data.Count > 100);

        var history = new SceneObject("ChartHistory(Clone)").Add<Charts>();
        Assert.Equal((TestCareer.Band, "0"), (history.chartBandName.Text, history.chartSongs.Text));
    }

    [Fact]
    public void The_older_page_of_a_record_counts_streams_as_copies()
    {
        Db.Execute("""
            INSERT INTO Discs (DiscID, Artist, Player, Title, DiscFormat, Genre, Released, Wks, TotalSalesLocal, TotalStreamsLocal, ChartPeakUSA, PeakWksUSA, ChartTWUSA, RecurrentStatusUSA, ReviewUSA) VALUES
                (900001, ?1, 1, 'A Single', 'Single', 'Pop', 1, 4, 10, 1500, 3, 2, 0, 1, 95), (900002, ?1, 1, 'An Album', 'Album', 'Pop', 0, 0, 10, 1500, 0, 0, 0, 0, 95)
            """, TestCareer.Band);
        var page = new SceneObject().Add<ReleasesUI>();
        Assert.Equal(["An Album", "A Single"], page.List.Data.Take(2).Select(row => row.title));
        page.List.Data[1].Open.Execute();
        var (usa, local) = (page.Detail.SalesTable.saleLocations[0], page.Detail.SalesTable.saleLocations[1]);
        // The single shows 10 + 1,500 / 150 = 20 sales, and its review of 95 reads "Amazing".
        Assert.Equal(("3 (3)", "RS", "Amazing", "N/A", "20"), (usa.peak, usa.curr, usa.reviews, usa.cert, local.sales));
        // The album's streams count a tenth as much: 10 + 1,500 / 1,500 = 11. Its review is also
        // 95 but stays "N/A", as it isn't released.
        page.getDiscScreen("An Album", "Album", 900002);
        (usa, local) = (page.Detail.SalesTable.saleLocations[0], page.Detail.SalesTable.saleLocations[1]);
        Assert.Equal(("N/A", "N/A", "N/A", "11"), (usa.peak, usa.curr, usa.reviews, local.sales));
    }
}
