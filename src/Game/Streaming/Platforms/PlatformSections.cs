/*
 * Provides the sections with queries or actions of their own: newest release, banners, rankings of
 * acts, the player's figures, samples and merchandise. PlatformPanel calls Load as it adds a
 * section, and Load replaces the whole Data list or the texts rather than changing them in place.
 * Where rows can be opened, the Open command passes the row's release id or act on to the page.
 * The queries pick by the player flag, the band's name or page.Platform, so these must be set
 * before a section is added.
 */
namespace KEL;

/// <summary>The player's last record, with when it came out, or that of anybody else, with whose it is.</summary>
public sealed class LatestRelease : PlatformSection
{
    /// <summary>
    /// isOwn decides three things together: the title here, the player filter in Load and the form
    /// of the subtitle. dateFormat matters only for the player's own release.
    /// </summary>
    public LatestRelease(PlatformPage page, SceneObject panel, string dateFormat = "dd MMMM, yyyy",
        bool isOwn = true) : base(isOwn ? "Latest release" : "Just out", panel)
    {
        (format, this.isOwn) = (dateFormat, isOwn);
        Open = new DelegateCommand<GeneralDiscItemModel>(release => page.OpenRelease(release.DiscId));
    }

    private readonly string format;
    private readonly bool isOwn;

    /// <summary>None or one.</summary>
    public IReadOnlyList<GeneralDiscItemModel> Data { get; private set => Change(ref field, value); } = [];

    public DelegateCommand<GeneralDiscItemModel> Open { get; }

    /// <summary>
    /// isOwn is bound to the player column, so one query serves both uses. Releases of the same
    /// week are decided by the higher DiscID, and with nothing released Data is empty. The alias d
    /// must stay, since PlatformSql.Tracks refers to it.
    /// </summary>
    public override void Load() => Data = [.. Db.Query<Discs>($"""
        SELECT DiscID, Title, Artist, Genre, DiscFormat, weekRelease, yearRelease, {PlatformSql.Tracks} FROM Discs d
        WHERE Released = true AND player = ? ORDER BY WkRelease DESC, DiscID DESC LIMIT 1
        """, isOwn).Select(disc => new GeneralDiscItemModel
    {
        DiscId = disc.DiscID, Title = disc.Title, CoverTitle = disc.Title, Artist = disc.Artist,
        Genre = disc.Genre ?? "", Format = disc.DiscFormat, Year = GameCalendar.RealYear(disc.yearRelease),
        Subtitle = !isOwn ? disc.Artist : $"{disc.DiscFormat} • {disc.tracks} song(s) • {VorirOvavoUI.DateOf(disc, format)}".WithPlurals()
    })];
}

/// <summary>Other acts' records that were played most here, each with whoever made it.</summary>
public sealed class BannerAdapter : PlatformSection
{
    private readonly PlatformPage page;

    public BannerAdapter(PlatformPage page, SceneObject panel) : base("Most played by other acts", panel)
    {
        this.page = page;
        Open = new DelegateCommand<GeneralDiscItemModel>(release => page.OpenRelease(release.DiscId));
    }

    public IReadOnlyList<GeneralDiscItemModel> Data { get; private set => Change(ref field, value); } = [];
    public DelegateCommand<GeneralDiscItemModel> Open { get; }

    public override void Load() => getBanners();

    /// <summary>
    /// The joins give one row for each listed song of a release, and GROUP BY folds them into one.
    /// MAX then ranks a release by its strongest song and not by the sum: one with songs of 500 and
    /// 300 streams stands above one with three songs of 400. A release without a listed song drops
    /// out.
    /// </summary>
    public void getBanners() => Data = [.. Db.Query<PlatformRow>($"""
        SELECT d.DiscID, d.Title, d.Artist AS Band, d.Genre, d.DiscFormat, d.yearRelease
        FROM Discs d JOIN songsdiscsNPCs l ON l.DiscID = d.DiscID JOIN Songs s ON s.SongID = l.SongID
        WHERE d.Released = true AND d.player = false AND s.{page.Platform.Listed} = 1
        GROUP BY d.DiscID ORDER BY MAX({PlatformSql.AllTime(page.Platform)}) DESC LIMIT 3
        """).Select(disc => disc.ToItem() with { Subtitle = "New " + disc.DiscFormat })];
}

/// <summary>The acts that are heard most on Ruveveriv.</summary>
public sealed class TopRuveverivArtists : PlatformSection
{
    public TopRuveverivArtists(PlatformPage page, SceneObject panel) : base("Most played this month", panel)
    {
        Unit = "Listeners";
        Open = new DelegateCommand<TopRuveverivItemModel>(row => page.OpenArtist(row.Artist));
    }

    public IReadOnlyList<TopRuveverivItemModel> Data { get; private set => Change(ref field, value); } = [];
    public DelegateCommand<TopRuveverivItemModel> Open { get; }

    public override void Load() => RetrieveTopArtists();

    /// <summary>
    /// Pos is the row's index plus 1, so the ranking rests wholly on the order in which
    /// TopArtistsQuery returns its rows.
    /// </summary>
    public void RetrieveTopArtists() => Data = [.. Db.Query<TopArtist>(StreamingStatsSql.TopArtistsQuery)
        .Select((row, i) => new TopRuveverivItemModel(row.Artist, i + 1, UIMaster.ConvertNumberToShortFormat(row.TotalStreams)))];
}

/// <summary>The acts with the most streams in four weeks; those of their guests count in full.</summary>
public sealed class ZevOru_TopSongs(PlatformPage page, SceneObject panel) : PlatformSection("Top acts of the last four weeks", panel)
{
    /// <summary>
    /// Each credit column gets a SELECT of its own, and the four are stacked: a song with 1,000
    /// streams by a band and one guest adds 1,000 to both acts. UNION ALL is needed because UNION
    /// would drop equal rows, and two songs of an act with the same streams would then count once.
    /// Empty guest columns are left out by the NULL test.
    /// </summary>
    private static readonly string chart = $"""
        SELECT Artist, SUM(Streams) AS TotalStreams FROM
            ({string.Join(" UNION ALL ", new[] { "Band", "Feature1", "Feature2", "Feature3" }.Select(credit =>
                $"SELECT {credit} AS Artist, StreamsLastWk + StreamsTwoWksAgo + StreamsThreeWksAgo + StreamsFourWksAgo AS Streams FROM Songs WHERE {credit} IS NOT NULL"))})
        WHERE Streams > 0 GROUP BY Artist ORDER BY TotalStreams DESC LIMIT 10
        """;

    public IReadOnlyList<TopRuveverivItemModel> Data { get; private set => Change(ref field, value); } = [];

    public override void Load() => RetrieveTopSongs();

    /// <summary>
    /// The chart's figures are not picked by platform; page.Platform only decides how they are
    /// written out.
    /// </summary>
    public void RetrieveTopSongs() => (Data, Unit) = ([.. Db.Query<TopArtist>(chart)
        .Select((row, i) => new TopRuveverivItemModel(row.Artist, i + 1, PlatformFigures.Streams(page.Platform, row.TotalStreams)))], "Streams");
}

/// <summary>
/// Receives the rows of both artist rankings, so their queries have to name the columns Artist and
/// TotalStreams.
/// </summary>
internal sealed class TopArtist
{
    public string Artist { get; set; } = "";
    public long TotalStreams { get; set; }
}

public sealed record TopRuveverivItemModel(string Artist, int Pos, string Figure)
{
    /// <summary>
    /// Compared by exact name whenever it is read, so it follows the current bandName.
    /// </summary>
    public bool IsPlayer => Artist == GameManager.bandName;
}

/// <summary>What Ziziv Ezive tells its artists.</summary>
public sealed class PlatformStats(SceneObject panel) : PlatformSection("Your figures", panel)
{
    private const float DollarsAPlay = 0.02f;

    public string PlaysText { get; private set => Change(ref field, value); } = "0";
    public string PlaysLastWeekText { get; private set => Change(ref field, value); } = "0";
    public string SongCountText { get; private set => Change(ref field, value); } = "0";
    public string RevenueText { get; private set => Change(ref field, value); } = "$0";

    public override void Load() => getStats();

    public void getStats()
    {
        // An aggregate without GROUP BY gives one row even for a band with no released songs, with
        // a count of 0 and sums of NULL. The empty PlatformRow stands in only when no record comes
        // back.
        var figures = Db.QueryFirstRecord<PlatformRow>($"""
            SELECT COUNT(*) AS tracks, SUM({StreamingStatsSql.SumRegions("totalZizivEzive")}) AS Streams, SUM({StreamingStatsSql.SumRegions("StreamsLWRavarPremium")}) AS LastWeek
            FROM Songs WHERE Band = ? AND Released = true
            """, GameManager.bandName) ?? new PlatformRow();
        (PlaysText, PlaysLastWeekText, SongCountText) =
            (ShortNumber.Whole(figures.Streams), ShortNumber.Whole(figures.LastWeek), figures.tracks.ToString());
        // The cast to double keeps a large total from being rounded to the seven or so digits of a
        // float. The cast to long then cuts off the cents: 1,234 plays make 24.68, of which 24 is
        // shown.
        RevenueText = "$" + ShortNumber.Whole((long)(figures.Streams * (double)DollarsAPlay));
    }
}

/// <summary>On Zorez Oruzi parts of songs are passed on.</summary>
public sealed class SampleMaker : PlatformSection
{
    public SampleMaker(SceneObject panel) : base("Samples", panel) => Create = this.AddButton(nameof(Create), "Create a sample", ShowSampleCreationDialog);

    public UiButton Create { get; }

    /// <summary>
    /// Looked up only when the section loads, so a later change of the game's state shows on the
    /// button after the next Load.
    /// </summary>
    public override void Load() => Create.Enabled = GameManager.currentState == GameManager.State.Running;

    public void ShowSampleCreationDialog() => XamlManager.ShowSampleCreationDialog(-1, "", "", 0);
}

/// <summary>The player's goods that only Didazoz sells.</summary>
public sealed class DidazozMerchAdapter(SceneObject panel) : PlatformSection("Merch on Didazoz", panel)
{
    public IReadOnlyList<DidazozMerchItemModel> Data { get; private set => Change(ref field, value); } = [];

    public override void Load() => RetrieveShopItems();

    /// <summary>
    /// The rowid is selected by name because SQLite's * leaves out the implicit one. A product
    /// without a name gets an empty title.
    /// </summary>
    public void RetrieveShopItems() => Data = [.. Db.Query<MerchInventory>(
        "SELECT rowid AS rowid, * FROM merchinventory WHERE isProduct = 1 AND isActive = 1 AND isDidazozExclusive = 1 LIMIT 3")
        .Select(product => new DidazozMerchItemModel(product.ProductName ?? "",
            $"{product.ProductType} • ${product.SetPrice.ToString()}", ProductLook.Of(product)))];
}

public sealed record DidazozMerchItemModel(string title, string Detail, ProductLook Look);
