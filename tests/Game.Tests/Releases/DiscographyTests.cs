/*
 * Checks how released records are grouped, counted, priced and charted across the pages that show
 * them. Tests write discs and songs straight into the career's database with Disc and Link, give
 * them figures for some regions, and then load view models or adapters and compare the displayed
 * text. Much of it concerns the same streams appearing on a song, a single, an album and a deluxe
 * edition, which must neither be lost nor counted twice where a total is wanted.
 */
namespace KEL.Tests;

public sealed class DiscographyTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    private static DataService Save => TestCareer.Save;

    /// <summary>
    /// Inserts a released disc of the player's band and returns its id. The extra columns and
    /// values are pasted into the SQL, so both must begin with a comma and match in number and
    /// order.
    /// </summary>
    private static int Disc(string format, string title, int week, string columns = "", string values = "")
    {
        Save.Execute($"INSERT INTO Discs (Title, Artist, Player, DiscFormat, Vers, Released, Wks, WkRelease, weekRelease, yearRelease{columns}) VALUES (?, ?, 1, ?, 141, 1, 2, ?, ?, 1{values})",
            title, TestCareer.Band, format, week, week);
        // Has to follow the insert directly, because it reports the last inserted row.
        return (int)Save.getLastInsertRowId();
    }

    private static void Link(int disc, params int[] songs)
    {
        // Track numbers follow the order of the arguments, starting at 1.
        foreach (var song in songs)
            Save.Execute("INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) VALUES (?, ?, ?)", disc, song, Array.IndexOf(songs, song) + 1);
    }

    [Fact]
    public void Albums_show_their_singles_and_everything_is_found_by_its_title()
    {
        var (rain, sun, snow) = (TestCareer.RecordedSong("Rain"), TestCareer.RecordedSong("Sun"), TestCareer.RecordedSong("Snow"));
        Save.Execute("UPDATE Songs SET Single = 1 WHERE Song <> 'Snow'");
        Save.Execute("UPDATE Songs SET TotalStreamsUK = 900 WHERE Song = 'Rain'");
        // Rain is on this single and on the album below, so it is shown inside Weather and gets no
        // cell of its own.
        Link(Disc("Single", "Rain", 1, ", ChartTWUK, ChartLWUK, ChartTWUSA", ", 4, 9, 30"), rain);
        Link(Disc("Album", "Weather", 3), rain, snow);
        // The label refused the album that it was taken from.
        Link(Disc("Single", "Sun", 5, ", SinglefromAlbum", ", 1"), sun);
        // Guest is listed because the player appears on it; Foreign has no tie to the player and
        // stays out.
        Save.Execute("INSERT INTO Discs (Title, Artist, DiscFormat, Released, PlayerAppearsOn, WkRelease) VALUES ('Guest', 'Others', 'Single', 1, 1, 2), ('Foreign', 'Others', 'Single', 1, 0, 2)");

        var grid = new AlbumGridAdapter(new SceneObject());
        grid.Load();
        // The newest release comes first: weeks 5, 3 and 2.
        Assert.Equal(["Sun", "Weather", "Guest"], grid.Data.Select(cell => cell.Release.Title));
        var single = Assert.Single(grid.Data[1].Album!.Singles);
        // Of places 4 in the UK and 30 in the USA the better one is shown. Last week it was 9,
        // hence a rise of 5.
        Assert.Equal(("Rain", "#4", "▲ 5", "UK"), (single.Title, single.Place, $"{single.Standing!.Move}", single.Standing.Chart));
        // The disc rows have no streams here, so the 900 come from the song, for the single and
        // the album alike.
        Assert.Equal((900, 900), (single.TotalStreams, grid.Data[1].Release.TotalStreams));
        Assert.Equal(["Sun", "Weather", "Rain", "Guest"], Releasesv2.ConvertGridDataToListData(grid.GetData()).Select(row => row.Release.Title));

        grid.SortAlbums((one, other) => PlainText.Alphabet.Compare(one.Title, other.Title));
        Assert.Equal(["Weather", "Guest", "Sun"], grid.Data.Select(cell => cell.Release.Title));
        grid.Search("su");
        Assert.Equal(["Sun"], grid.Data.Select(cell => cell.Release.Title));
        // Weather is found through the Rain it contains, although its own title doesn't match.
        grid.Search("RAIN");
        Assert.Equal(["Weather"], grid.Data.Select(cell => cell.Release.Title));
        grid.Search("");
        Assert.Equal(3, grid.Data.Count);

        // An EP can hold singles too. Rain is still listed once, now beneath Ice and no longer
        // beneath Weather.
        Link(Disc("EP", "Ice", 4), rain);
        grid.Load();
        Assert.Equal(["Sun", "Ice", "Rain", "Weather", "Guest"], Releasesv2.ConvertGridDataToListData(grid.GetData()).Select(row => row.Release.Title));
    }

    [Fact]
    public void Regions_count_sales_streams_and_earlier_singles_in_units()
    {
        var album = Disc("Album", "Weather", 1,
            ", TotalSalesUK, PhysicalTotalUK, TotalStreamsUK, SalesLWUK, StreamsLWUK, PreSingleSalesUK, PreSingleSalesEU, ReviewUK, ChartTWUK, ChartPeakUK, PeakWksUK",
            ", 100, 20, 3000, 30, 4500, 25, 25, 81, 3, 2, 3");
        // The large figures for earlier singles on the deluxe edition must not count, as the total
        // below shows.
        var deluxe = Disc("Album", "Weather (Deluxe Edition)", 2,
            ", isDeluxe, ParentDiscID, TotalSalesUK, PreSingleSalesUK, PreSingleStreamsUK", $", 1, {album}, 100, 9000, 90000");
        var table = new SalesAdapter(new SceneObject());

        table.SalesInfoUpdate(Row(album));
        Assert.Equal(11, table.Data.Count);
        var uk = table.Data.Single(row => row.Standing.Scope == "UK");
        // The total is 100 + 100 sold, 20 physical, 3000 / 1500 = 2 for streams and 25 / 10 = 2.5
        // for earlier singles: 224.5, shown as 224. Last week is 30 + 4500 / 1500 = 33. A stored
        // count of 3 peak weeks is shown as 4.
        Assert.Equal(("81", "224", "33", "# 2", "4 WKS", "# 3"), (uk.Review, uk.Sales, uk.LastWeek, uk.Peak, uk.PeakWeeks, uk.Current));
        // The 25 earlier singles in the EU add another 2.5, and 224.5 + 2.5 = 227. Rounding each
        // region first would lose that unit.
        Assert.Equal("227", table.Data.Single(row => row.Standing.Scope == ChartPosition.Global).Sales);
        table.SalesInfoUpdate(Row(deluxe));
        uk = table.Data.Single(row => row.Standing.Scope == "UK");
        // The deluxe edition shows the total, peak and place of the whole group, not its own.
        Assert.Equal(("224", "# 2", "# 3"), (uk.Sales, uk.Peak, uk.Current));
        // The chart queries put editions together by GroupDiscID, so both discs need it before
        // they are read.
        Save.Execute("UPDATE Discs SET GroupDiscID = ?", album);
        var (charted, history) = (Save.Query<Discs>(RemixChartingService.AlbumsChartQuery("UK")).Single(), ChartHistory.Read("UK", "Albums").Single());
        Assert.Equal((224, 224, 227), ((int)charted.tTotal, (int)history.tTotal, LevelsManager.AlbumCopies()));
        Assert.Equal((4, 4), (charted.PeakWks, history.PeakWks));

        var song = TestCareer.RecordedSong("Rain");
        Save.Execute("UPDATE Songs SET TotalStreamsJP = 300 WHERE SongID = ?", song);
        var single = Disc("Single", "Rain", 1);
        Link(single, song);
        table.SalesInfoUpdate(Row(single));
        // For a single 150 streams make a unit, so 300 give 2. They are stored on the song, not on
        // the disc.
        Assert.Equal(("2", "N/A"), (table.Data.Single(row => row.Standing.Scope == "JP").Sales, table.Data[0].Current));

        static Discs Row(int id) => Save.QueryFirstRecord<Discs>("SELECT * FROM Discs WHERE DiscID = ?", id)!;
    }

    [Fact]
    public void Songs_on_several_editions_count_once_to_date_and_with_each_edition_on_the_weeks_chart()
    {
        var (rain, sun) = (TestCareer.RecordedSong("Rain"), TestCareer.RecordedSong("Sun"));
        // Both songs get the same figures, so the album has 3000 streams and the deluxe edition,
        // with both songs, 6000.
        Save.Execute("UPDATE Songs SET TotalStreamsUK = 3000, StreamsLWUK = 1500");
        var album = Disc("Album", "Weather", 1, ", ChartTWUK, ChartPeakUK, TotalStreamsUK, StreamsLWUK", ", 3, 2, 3000, 1500");
        Link(album, rain);
        var deluxe = Disc("Album", "Weather (Deluxe Edition)", 2, ", isDeluxe, ParentDiscID, TotalStreamsUK, StreamsLWUK", $", 1, {album}, 6000, 3000");
        Link(deluxe, rain, sun);
        Save.Execute("UPDATE Discs SET GroupDiscID = ?", album);

        var charted = Save.Query<Discs>(RemixChartingService.AlbumsChartQuery("UK")).Single();
        var table = new SalesAdapter(new SceneObject());
        table.SalesInfoUpdate(Discs.Find(album)!);
        var uk = table.Data.Single(row => row.Standing.Scope == "UK");
        // The week adds up both editions: 1500 + 3000 = 4500 streams, or 3 units. To date each
        // song counts once: 3000 + 3000 = 6000, or 4 units. Adding up the editions would give 9000
        // and 6 units.
        Assert.Equal((4500, 3, 4, 4), (charted.StreamsLW, (int)charted.tCombined, (int)charted.tTotal, LevelsManager.AlbumCopies()));
        Assert.Equal(("3", "4"), (uk.LastWeek, uk.Sales));
        var page = new SceneObject().Add<ReleaseInfov2>();
        page.getDiscScreen("Weather", "Album", album);
        // The page of one edition shows only that edition's own streams.
        Assert.Equal("3K", page.Figures.Streams);
        var story = XamlManager.EvaluateResultsReelForLatestAlbum("UK", null).Data!;
        // The reel takes the newest edition but the peak of the album, which is where the chart
        // place is stored.
        Assert.Equal((deluxe, 2, 6000), (story.Album.DiscID, story.PeakPosition, story.TotalStreams));

        Save.Execute("UPDATE Discs SET SalesLWUK = 100; UPDATE Songs SET Released = 1, StreamsLWRudidoUK = 5000");
        // Income belongs to the group, so it is the same whichever edition is asked about.
        Assert.Equal(Royalties.GetWeekIncome(deluxe), Royalties.GetWeekIncome(album));
    }

    /// <summary>Its own row lacks the week in which it came out.</summary>
    [Fact]
    public void A_single_taken_from_an_album_has_streamed_the_same_on_every_page()
    {
        var song = TestCareer.RecordedSong("Rain");
        Save.Execute("UPDATE Songs SET TotalStreamsUK = 900, totalRuveverivUK = 900");
        // The disc row says 800 and the song 900; each page below has to show the song's figure.
        var single = Disc("Single", "Rain", 1, ", SinglefromAlbum, TotalStreamsUK, ChartPeakUK", ", 1, 800, 3");
        Link(single, song);

        var page = new SceneObject().Add<ReleaseInfov2>();
        page.getDiscScreen("Rain", "Single", single);
        Assert.StartsWith("Total Streams: 900 ", page.TotalStreams.Text);
        Assert.Equal(["900", "900", "900 Total Streams", "900"],
        [
            new StreamRecapViewModel(single).Figures.TotalStreamsFormatted, new ShareCardViewModel().TopSongs.Single().StreamsFormatted,
            new ShareCardViewModel().TotalSongStreams, new PlayerChartHistoryViewModel(null, single).TotalStreams
        ]);
    }

    [Fact]
    public void The_store_opens_once_prices_move_sales_and_reviews_stay()
    {
        // The modifier is 2 - price / usual, so 0.99 / 1.29 gives 1.2326. It is held between 0.01
        // and 1.55: a price of 5 against 11.99 would give 1.583. Above a price of 50 it is 0.
        foreach (var (price, usual, least, modifier) in new[] { (0.99f, 1.29f, 0.01f, 1.2326f), (1.99f, 1.29f, 0.01f, 0.4574f), (2.58f, 1.29f, 0.01f, 0.01f), (50, 11.99f, 0.01f, 0.01f), (50.01f, 11.99f, 0.01f, 0), (5, 11.99f, 0.01f, 1.55f) })
            Assert.Equal(modifier, DigitalPrice.Modifier(price, usual, least), 0.0001f);

        var song = TestCareer.RecordedSong("Rain");
        Save.Execute("UPDATE Songs SET Single = 1");
        // Gives the disc a popularity of 50 in each region by building matching lists of columns
        // and values.
        var disc = Disc("Single", "Rain", 1, ", " + string.Join(", ", Regions.Codes.Select(r => "Pop" + r)), string.Concat(Regions.Codes.Select(_ => ", 50")));
        Link(disc, song);
        var store = new SceneObject().Add<VorirOvavoUI>();
        Assert.True(store.SignupPanel.Active);
        store.OnJoinNow();
        Assert.True(GameManager.hasVorirOvavo() && store.HomePanel.Active);
        store.ShowRelease(disc);
        Assert.Equal("125 Ratings", store.Stars.TotalRatings);
        var reviews = store.ExpandedViewReviews.Data;
        Assert.InRange(reviews.Count, 4, 5);
        // Opening the release again must show the same reviews, not a newly made set.
        store.ShowRelease(disc);
        Assert.Equal(reviews, store.ExpandedViewReviews.Data);

        store.ShowReleasePrice();
        // Empty text, words, zero, negative prices and more than 100 are refused, and the panel
        // stays open so the player can correct the price.
        foreach (var refused in new[] { "", "free", "0", "-3", "100.01" })
        {
            store.PriceInput.Text = refused;
            store.OnSetPrice();
            Assert.True(store.SetPrice.Active);
        }
        store.PriceInput.Text = "$0.99";
        store.OnSetPrice();
        Assert.Equal(("$0.99", false), (store.DiscPriceText.Text, store.SetPrice.Active));
        // The price of a single is stored with its song, and the dollar sign typed before it is
        // dropped.
        Assert.Equal(0.99, TestCareer.Read<double>("SELECT DigitalPrice FROM Songs"), 0.001);
    }

    [Fact]
    public void Records_that_left_the_market_stay_in_the_store()
    {
        Save.Execute($"""
            INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Player, Released, Wks, {Market.Each(r => "Pop" + r)}) VALUES (70, 'Tides', 'Vex', 'Album', 0, 1, 60, {Market.Each(_ => "50")});
            INSERT INTO Songs (SongID, Band, Song, Player, Released, Single, Weeks) VALUES (70, 'Vex', 'Moon', 0, 1, 0, 60);
            INSERT INTO songsdiscsNPCs (DiscID, SongID) VALUES (70, 70);
            """);
        // At 60 weeks the album and its song leave the live tables, which the next line finds
        // empty. The store must still find them by the same id.
        Releases.getRetiredRecordv2();
        Assert.Equal(0, TestCareer.Read<int>("SELECT (SELECT COUNT(*) FROM Discs) + (SELECT COUNT(*) FROM Songs)"));

        var store = new SceneObject().Add<VorirOvavoUI>();
        store.ShowRelease(70);
        Assert.Equal(("$11.99", "125 Ratings", "Moon"), (store.DiscPriceText.Text, store.Stars.TotalRatings, store.ExpandedViewSongs.Data.Single().Song.Song));
        Assert.NotEmpty(store.ExpandedViewReviews.Data);
    }

    [Fact]
    public void Charted_weeks_are_kept_and_drawn_with_the_first_place_on_top()
    {
        var disc = Disc("Single", "Rain", 1, ", ChartTWUSA, ChartWkUSA, ChartTWUK, ChartWkUK, StreamsLWUSA, SalesLWUSA, PhysicalLWUSA", ", 3, 1, 121, 1, 900, 40, 2");
        SalesUploader.QueueChartPositionsForUpload();
        var history = new PlayerChartHistoryViewModel(null, disc);
        // The queue keeps sales of 40 without the 2 physical copies, while the history adds both
        // to 42. The UK place of 121 makes no charted week, so only the USA is listed.
        Assert.Equal((40, "42"), (TestCareer.Read<int>("SELECT sales FROM chart_upload_queue"), history.TotalSales));
        Assert.Equal(("USA", "#3", "Week 1"), history.ChartData.Select(week => (week.Region, week.Position, week.Week)).Single());
        // A single week is not enough to draw a line, so a message is shown instead.
        Assert.True(history.Chart.IsEmpty && history.NoDataMessage != "");

        // The week must move on before queueing again, so that the second place counts as another
        // week.
        GameManager.weekTotal++;
        Save.Execute("UPDATE Discs SET ChartTWUSA = 1, ChartWkUSA = 2");
        SalesUploader.QueueChartPositionsForUpload();
        history = new PlayerChartHistoryViewModel(null, disc);
        var (first, second) = (history.Chart.Points[0], history.Chart.Points[1]);
        // Y grows downwards, so the better place has the smaller value.
        Assert.True(first.X < second.X && first.Y > second.Y);
        Assert.Equal(("#1", 2, "#1 This Week", "▲ 2", true),
            (history.PeakPosition, history.WeeksOnChart, history.ArtistStatus, $"{history.Trend}", history.IsTrending));
    }

    /// <summary>
    /// Indexes start at 0, and the first and last weeks are labelled in each case. For 20 weeks and
    /// 5 slots the labels between lie 4 apart, at 5, 9, 13 and 17, with 19 added as the last. For 4
    /// weeks, index 1 is left out although there are slots to spare.
    /// </summary>
    [Theory]
    [InlineData(2, 3, "0 1")]
    [InlineData(4, 7, "0 2 3")]
    [InlineData(10, 3, "0 4 7 9")]
    [InlineData(20, 5, "0 5 9 13 17 19")]
    [InlineData(20, 7, "0 4 7 10 13 16 19")]
    public void Weeks_are_labelled_where_there_is_room(int weeks, int slots, string labelled) =>
        Assert.Equal(labelled, string.Join(' ', LineChart.LabelledWeeks(weeks, slots)));
}
