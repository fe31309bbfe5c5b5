/*
 * Fills a shelf of ranked columns for a platform's page or for the store. The mode given to the
 * constructor picks the title, the number of columns and the reader; Load runs that reader,
 * numbers the rows and cuts them into columns. Top songs may repeat a release, so getTopSongs asks
 * for three times the rows it needs (45 for 15), keeps the first of each DiscID, which the sort
 * makes the strongest, and can still end up with fewer. Throughout these queries Streams holds
 * last week's figure, not the all-time one.
 */
namespace KEL;

/// <summary>A shelf for looking around: short ranked lists in columns side by side.</summary>
public sealed class MultiRowDiscAdapter : PlatformSection
{
    /// <summary>
    /// The table is shared by all shelves, so Read is handed the shelf it works for. Its count is
    /// the number of rows for the whole shelf, not for a column.
    /// </summary>
    private static readonly Dictionary<string, (string Title, int Columns, Func<MultiRowDiscAdapter, int, IEnumerable<GeneralDiscItemModel>> Read)> modes = new()
    {
        ["Top Songs"] = ("Top songs", 5, (shelf, count) => shelf.getTopSongs(count, player: false)),
        ["Player Top Songs"] = ("Your top songs", 5, (shelf, count) => shelf.getTopSongs(count, player: true)),
        ["Featured Songs"] = ("Featured songs", 3, (shelf, count) => shelf.getFeaturedSongs(count)),
        ["Top Albums"] = ("Top albums", 3, (shelf, count) => shelf.getTopAlbums(count)),
        ["Top Artists"] = ("Top artists", 3, (shelf, count) => shelf.getTopArtists(count)),
    };

    private readonly IPlatformLists page;
    private readonly string formatType;

    /// <summary>
    /// The mode must be a key of modes: the title is looked up before anything else, and an unknown
    /// one throws.
    /// </summary>
    public MultiRowDiscAdapter(IPlatformLists page, SceneObject panel, string formatType) : base(modes[formatType].Title, panel)
    {
        (this.page, this.formatType) = (page, formatType);
        Open = new DelegateCommand<GeneralDiscItemModel>(row =>
        {
            // Rows of getTopArtists carry DiscId 0 on purpose, so a press on an act does nothing.
            if (row.DiscId > 0)
                page.OpenRelease(row.DiscId);
        });
    }

    /// <summary>In a column.</summary>
    public int rowCount { get; init; } = 3;

    /// <summary>The columns. The last one may be shorter.</summary>
    public IReadOnlyList<IReadOnlyList<GeneralDiscItemModel>> Data { get; private set => Change(ref field, value); } = [];

    public DelegateCommand<GeneralDiscItemModel> Open { get; }

    /// <summary>Faces in place of covers.</summary>
    public bool IsOfPeople => formatType == "Top Artists" && platform.Name == "RevOdari";

    private MarketPlatform platform => page.Platform;
    /// <summary>
    /// Turns on prices and the store's subtitles in Item.
    /// </summary>
    private bool isStore => page is VorirOvavoUI;

    public override void Load()
    {
        // Read here and not in the constructor, because rowCount is an init property and gets its
        // value only after the constructor has run.
        var (_, columns, read) = modes[formatType];
        // Places are given before the cut, so they run down a column and on into the next. With 5
        // columns of 3, up to 15 rows are read; if 14 come back, the last column holds places 13
        // and 14.
        Data = [.. read(this, columns * rowCount).Select((row, i) => row with { Place = i + 1 }).Chunk(rowCount)];
    }

    /// <summary>What was heard most last week. A release stands there once, with its strongest song.</summary>
    private IEnumerable<GeneralDiscItemModel> getTopSongs(int count, bool player) =>
        Songs("Streams DESC, s.SongID", 3 * count, player ? GameManager.bandName : null).DistinctBy(song => song.DiscID)
            .Take(count).Select(song => Item(song) with { IsPlayer = !player && song.Band == GameManager.bandName });

    /// <summary>
    /// Draws anew on each Load. Unlike in getTopSongs, several songs of one release may stand here.
    /// </summary>
    private IEnumerable<GeneralDiscItemModel> getFeaturedSongs(int count) => Songs("RANDOM()", count).Select(Item);

    /// <summary>
    /// Adds up last week's streams of the listed songs linked to a release. A song on both an album
    /// and an EP counts in full for each, and a release without a listed song drops out through the
    /// joins.
    /// </summary>
    private IEnumerable<GeneralDiscItemModel> getTopAlbums(int count) => Db.Query<PlatformRow>($"""
        SELECT d.DiscID, d.Title, d.Artist AS Band, d.Genre, d.DiscFormat, d.yearRelease, SUM({PlatformSql.LastWeek(platform)}) AS Streams
        FROM Discs d JOIN songsdiscsNPCs l ON l.DiscID = d.DiscID JOIN Songs s ON s.SongID = l.SongID
        WHERE d.Released = true AND d.DiscFormat IN ('Album', 'EP') AND s.{platform.Listed} = 1 GROUP BY d.DiscID ORDER BY Streams DESC, d.DiscID LIMIT ?
        """, count).Select(disc => disc.ToItem() with { Subtitle = $"{disc.Band} • {ShortNumber.Plays(disc.Streams)}" });

    /// <summary>Each with the cover of the song that is heard most; a press leads to no release.</summary>
    private IEnumerable<GeneralDiscItemModel> getTopArtists(int count) => Db.Query<PlatformRow>(PlatformSql.WithReleases($"""
        SELECT s.SongID, s.Song, s.Band, MAX({PlatformSql.LastWeek(platform)}) AS LastWeek, SUM({PlatformSql.LastWeek(platform)}) AS Streams
        FROM Songs s WHERE s.Released = true AND s.{platform.Listed} = 1 GROUP BY s.Band ORDER BY Streams DESC, s.Band LIMIT ?
        """), count).Select(act => act.ToItem() with { Title = act.Band, Subtitle = ShortNumber.Plays(act.Streams) + " plays", DiscId = 0 });

    /// <param name="act">Null for all.</param>
    private List<PlatformRow> Songs(string order, int count, string? act = null) => Db.Query<PlatformRow>(PlatformSql.WithReleases($"""
        SELECT s.SongID, s.Song, s.Band, s.DigitalPrice, {PlatformSql.LastWeek(platform)} AS Streams, {(platform.Name == "RevOdari" ? "s.previousWkRevOdariStreams" : "0")} AS Before
        FROM Songs s WHERE s.Released = true AND s.{platform.Listed} = 1 AND (?1 IS NULL OR s.Band = ?1) ORDER BY {order} LIMIT ?2
        """), act, count);

    /// <summary>
    /// Only RevOdari gets a trend: for other platforms the query gives 0 as Before, and any song
    /// with streams would seem to rise. In the store a song from an album or EP names that release
    /// and any other reads "Single"; a price of 0 or less gives way to the default for a single.
    /// </summary>
    private GeneralDiscItemModel Item(PlatformRow song) => song.ToItem() with
    {
        Subtitle = isStore ? $"{song.Band} - {(song.DiscFormat is "Album" or "EP" ? song.Title : "Single")}"
            : platform.Name == "RevOdari" ? ShortNumber.Plays(song.Streams) + " plays" : $"{song.Band} • {ShortNumber.Plays(song.Streams)}",
        Value = isStore ? VorirOvavoUI.PriceText(song.DigitalPrice > 0 ? song.DigitalPrice : VorirOvavoUI.GetDefaultPrice("Single")) : "",
        Trend = platform.Name == "RevOdari" ? song.Streams.CompareTo(song.Before) : 0
    };
}
