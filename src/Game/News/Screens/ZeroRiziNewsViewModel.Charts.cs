namespace KEL;

/// <summary>The tops of the charts in the USA, as the magazine prints them.</summary>
public sealed partial class ZeroRiziNewsViewModel
{
    private const int ChartRows = 10;

    /// <summary>
    /// Figures whose names start with "Curr" are looked up in DiscsRadio by disc, the others are
    /// read from Discs itself. Each is wrapped in COALESCE, because one null would make the whole
    /// sum null.
    /// </summary>
    private static readonly string newestSingles = Newest("'Single'", ChartPoints.OfSingle("USA",
        figure => figure.StartsWith("Curr") ? $"COALESCE((SELECT {figure} FROM DiscsRadio r WHERE r.DiscID = Discs.DiscID), 0)" : $"COALESCE({figure}, 0)"));

    private static readonly string newestAlbums = Newest("'Album', 'EP'",
        $"COALESCE(TotalSalesUSA, 0) + COALESCE(PhysicalTotalUSA, 0) + COALESCE(TotalStreamsUSA, 0) / {Market.StreamsPerAlbum}");

    /// <summary>
    /// Only "singles", "albums" and "artists" are known. Any other value would load singles while
    /// none of the three flags is true.
    /// </summary>
    private string chartFamily = "singles";

    public IReadOnlyList<ZeroRiziChartEntryViewModel> ChartHighlights { get; private set => SetProperty(ref field, value); } = [];
    public bool HasChartHighlights => ChartHighlights.Count > 0;
    public bool IsHot100Selected => chartFamily == "singles";
    public bool IsZerorizi200Selected => chartFamily == "albums";
    public bool IsArtist100Selected => chartFamily == "artists";
    public string ChartArea => IsArtist100Selected ? "In the world" : "In the USA";

    /// <summary>
    /// Works in two steps: the inner query takes the 100 newest records, the outer one ranks just
    /// those by the figure. Ranking first would let old bestsellers fill a list meant for new ones.
    /// The alias tCombined is what Records reads for the display.
    /// </summary>
    private static string Newest(string formats, string figure) => $"""
        SELECT * FROM (SELECT *, {figure} AS tCombined FROM Discs WHERE Released = true AND DiscFormat IN ({formats}) ORDER BY yearRelease DESC, weekRelease DESC, DiscID DESC LIMIT 100)
        ORDER BY tCombined DESC, TotalSalesUSA DESC
        """;

    private void SelectChartFamily(string family)
    {
        // Has to be set before loading, which branches on it. The four properties are computed and
        // have no setter to announce a change, hence the loop.
        chartFamily = family;
        LoadChartHighlights();
        foreach (var name in (string[])[nameof(IsHot100Selected), nameof(IsZerorizi200Selected), nameof(IsArtist100Selected), nameof(ChartArea)])
            OnPropertyChanged(name);
    }

    /// <summary>
    /// SelectedStory must be set before this runs, since Records compares each row's artist and
    /// title with it to mark the one on the cover.
    /// </summary>
    private void LoadChartHighlights()
    {
        // A chart counts as missing when its query gives no rows. BestKnown then asks for eleven
        // acts, one more than it shows, so that ten remain after the player's is left out.
        ChartHighlights = chartFamily switch
        {
            "artists" => Artists() is { Count: > 0 } charting ? charting : BestKnown(),
            "albums" => Records(RemixChartingService.AlbumsChartQuery("USA"), newestAlbums, units => units < 1 ? "EARLY" : ShortNumber.Streams((long)units)),
            _ => Records(RemixChartingService.SinglesChartQuery("USA"), newestSingles, points => points > 0 ? FormatChartPoints(points) + " PTS" : "RISING")
        };
        OnPropertyChanged(nameof(HasChartHighlights));
    }

    /// <summary>
    /// The rank comes from the chart itself, unlike in BestKnown and Records, which number the rows
    /// by position. Unranked acts are left out by the lower bound of 1.
    /// </summary>
    private static List<ZeroRiziChartEntryViewModel> Artists() =>
    [
        .. Db.Query<ArtistCharts>("SELECT * FROM artists_chart WHERE RankGlobal BETWEEN 1 AND ? ORDER BY RankGlobal", ChartRows)
            .Select(act => Artist(act.RankGlobal, act.Artist, act.Genre, act.CombinedValue < 1 ? "RISING" : ShortNumber.Streams(act.CombinedValue)))
    ];

    /// <summary>Stands in until the first chart of artists is out: the acts the USA knows best, the player's aside.</summary>
    private static List<ZeroRiziChartEntryViewModel> BestKnown() =>
    [
        .. Db.Query<Bands>("SELECT * FROM Bands WHERE name != '' ORDER BY USAPop DESC, popular DESC, talent DESC LIMIT ?", ChartRows + 1)
            .Where(act => !string.Equals(act.name, GameManager.bandName, StringComparison.OrdinalIgnoreCase)).Take(ChartRows)
            .Select((act, i) => Artist(i + 1, act.name, act.genre, Math.Round(act.USAPop) is >= 1 and var heat ? $"{heat} USA HEAT" : "RISING"))
    ];

    /// <summary>
    /// An act reuses the shape of a record: its name goes where the title stands and its genre
    /// where the artist stands, and IsArtist tells the two apart.
    /// </summary>
    private static ZeroRiziChartEntryViewModel Artist(int rank, string? name, string? genre, string figure) =>
        new(rank, StoryText.Clean(name, "Unknown Artist"), StoryText.Clean(genre, "Artist"), figure) { IsArtist = true };

    /// <param name="newest">Stands in while there is no chart.</param>
    private List<ZeroRiziChartEntryViewModel> Records(string chart, string newest, Func<double, string> figure) =>
    [
        .. (Db.Query<Discs>(chart) is { Count: > 0 } charting ? charting : Db.Query<Discs>(newest))
            .Take(ChartRows).Select((record, i) => new ZeroRiziChartEntryViewModel(
                i + 1, StoryText.Clean(record.Title, "Untitled"), StoryText.Clean(record.Artist, "Unknown Artist"), figure(record.tCombined))
            {
                Genre = record.Genre, Format = record.DiscFormat,
                IsOnCover = record.Artist == SelectedStory.PrimaryArtistName && record.Title == SelectedStory.Record?.Title
            })
    ];

    /// <summary>
    /// From 100 up points are shown whole, below that with one decimal at most: 123.4 gives 123,
    /// 45.67 gives 45.7 and 45 stays 45.
    /// </summary>
    private static string FormatChartPoints(double points) => points.ToString(points >= 100 ? "0" : "0.#");
}

/// <param name="Title">A record's, or the name of an act.</param>
/// <param name="Artist">An act's genre.</param>
/// <param name="UnitsDisplay">Points, copies or heat.</param>
public sealed record ZeroRiziChartEntryViewModel(int Rank, string Title, string Artist, string UnitsDisplay)
{
    /// <summary>
    /// Set for records only; an act leaves Genre and Format empty, as its genre is already in
    /// Artist.
    /// </summary>
    public string Genre { get; init; } = "";
    public string Format { get; init; } = "";
    public bool IsArtist { get; init; }

    /// <summary>The lead story speaks of it.</summary>
    public bool IsOnCover { get; init; }
}
