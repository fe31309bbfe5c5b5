/*
 * Shows the live charts of all players' releases and artists, region by region. The constructor
 * loads the first chart; after that each Load goes through Fetch, which picks the routine for
 * artists or the one for releases. Either routine asks the server at the address from PathOf,
 * turns the answer into rows and hands them to Show, which ends the loading state. PointsOf gives
 * the figure of a release: the streams of last week, or the units sold plus the whole units that
 * those streams make up.
 */
using System.Collections;

namespace KEL;

/// <summary>What the releases of all players sell now.</summary>
public sealed class OnlineChartsV2ViewModel : OnlineChartViewModel
{
    /// <summary>
    /// Load runs in this body, after the base class has its areas, because it starts a request that
    /// needs the region and the chart type.
    /// </summary>
    public OnlineChartsV2ViewModel()
        : base(["USA", "Canada", "UK", "Europe", "Latin America", "Africa", "South Korea", "Japan", "Oceania", "Global", "Global Excl. USA"]) => Load();

    /// <summary>The figure that the chart goes by.</summary>
    /// <param name="isStreaming">It is the chart of streams.</param>
    public static long PointsOf(ChartItem item, bool isStreaming) =>
        isStreaming ? item.last_week_streams : item.last_week_units_sold + item.last_week_streams / StreamsPerUnit(item);

    /// <summary>Online an EP counts as a single does.</summary>
    public static int StreamsPerUnit(ChartItem item) => item.format == "Album" ? Market.StreamsPerAlbum : Market.StreamsPerSingle;

    /// <summary>Where the server keeps a chart.</summary>
    public static string PathOf(string region, string kind) => kind switch
    {
        Artists => "/charts/artists?type=" + region,
        Streaming => $"/charts/live?type={region}&streaming=true",
        _ => $"/charts/live?type={region}&format={(kind == Albums ? "Album" : "Single")}",
    };

    /// <summary>
    /// The choice is made once per request; a change of chart needs a new Fetch, which Load brings
    /// about.
    /// </summary>
    protected override IEnumerator Fetch() => CurrentChartTypeName == Artists ? FetchArtistsData() : FetchLiveChartData();

    private IEnumerator FetchLiveChartData()
    {
        // Read before the wait, so that the figures belong to the chart that was asked for.
        var isStreaming = CurrentChartTypeName == Streaming;
        var question = new ChartQuestion<ChartResponse>(PathOf(Region, CurrentChartTypeName));
        yield return question.Ask();
        // No answer gives null, which Show reports as a failure; an answer without a list gives no
        // rows, which counts as an empty chart. Null items are dropped before the index is given
        // out, so the ranks have no gaps: of three items with the second one null, the others get
        // 1 and 2.
        Show(question.Answer is null ? null : question.Answer.chart?.OfType<ChartItem>().Select((item, i) => new OnlineChartEntryViewModel
        {
            CurrentRank = i + 1,
            SongTitle = OnlineChartEntryViewModel.TitleOf(item.title, item.is_deluxe, item.deluxe_alias),
            ArtistName = item.band_name ?? "",
            Username = item.username ?? "",
            Genre = item.disc_genre ?? "",
            CoverArtUrl = item.cover_art_url,
            SalesDisplay = ShortNumber.Streams(PointsOf(item, isStreaming)),
            TimeDisplay = $"{item.weeks_since_release} wk",
            Figures = FiguresOf(item.digital_units_sold + item.physical_units_sold, item.total_streams, item.calculated_total_sales),
            IsPlayerEntry = OnlineChartEntryViewModel.IsOwn(item.game_id),
            Record = item,
        }) ?? []);
    }

    /// <summary>
    /// Fills the same rows as a release does, but with the band name as title and the genre in the
    /// artist's place. TimeDisplay isn't set, since the answer doesn't tell how long an artist has
    /// been there.
    /// </summary>
    private IEnumerator FetchArtistsData()
    {
        var question = new ChartQuestion<ArtistChartResponse>(PathOf(Region, Artists));
        yield return question.Ask();
        Show(question.Answer is null ? null : question.Answer.artists?.OfType<ArtistItem>().Select((item, i) => new OnlineChartEntryViewModel
        {
            CurrentRank = i + 1,
            SongTitle = item.band_name ?? "",
            ArtistName = item.genre ?? "",
            Username = item.username ?? "",
            Genre = item.genre ?? "",
            IsArtist = true,
            CoverArtUrl = item.cover_art_url,
            SalesDisplay = ShortNumber.Streams(item.chart_sort_key),
            Figures = FiguresOf(item.total_sales, item.total_streams, item.calculated_total_sales),
            IsPlayerEntry = OnlineChartEntryViewModel.IsOwn(item.game_id),
            Record = item,
        }) ?? []);
    }

    /// <summary>
    /// Gives three figures even when they are all zero, unlike the method of the same name in
    /// OnlineChartEntryViewModel, which then gives none.
    /// </summary>
    private static ChartFact[] FiguresOf(long sales, long streams, long total) =>
        [new(ShortNumber.Streams(sales), "Sales"), new(ShortNumber.Streams(streams), "Streams"), new(ShortNumber.Streams(total), "Total")];
}
