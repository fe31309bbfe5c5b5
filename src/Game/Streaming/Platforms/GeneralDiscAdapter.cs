namespace KEL;

/// <summary>A list of songs, releases, videos or milestones as one platform counts them. Its mode says what it holds.</summary>
public sealed partial class GeneralDiscAdapter : PlatformSection
{
    private const int UsualReleases = 5, AllReleases = 100, UsualPopular = 12;
    private const string AnyFormat = "'Album', 'Single', 'EP'";

    /// <param name="IsShelf">Covers side by side in place of rows.</param>
    /// <param name="All">Which of the player's records "View all" shows first.</param>
    private sealed record Mode(string Title, bool IsShelf, Action<GeneralDiscAdapter> Load, string? All = null);

    private static readonly Dictionary<string, Mode> modes = new()
    {
        ["Releases"] = new("Latest releases", true, list => list.getLatestDiscs(list.Artist, AnyFormat, false), "All"),
        ["Most Popular Releases"] = new("Popular releases", true, list => list.mostPopularReleases(list.Artist), "All"),
        ["Latest Albums"] = new("Albums", true, list => list.getLatestDiscs(list.Artist, "'Album'", false), "Albums"),
        ["Latest Singles"] = new("Singles", true, list => list.getLatestDiscs(list.Artist, "'Single', 'EP'", false), "Singles"),
        ["New Releases"] = new("New releases", true, list => list.getNewReleases(AnyFormat)),
        ["New Albums"] = new("New albums", true, list => list.getNewReleases("'EP', 'Album'")),
        ["Top Albums"] = new("Top albums", true, list => list.getPopularReleases("'Album'")),
        ["Popular Albums"] = new("Popular albums", true, list => list.getPopularReleases("'EP', 'Album'")),
        ["Popular Releases"] = new("Popular releases", true, list => list.getPopularReleases(AnyFormat)),
        ["Appears On"] = new("Appears on", true, list => list.getAppearsOn()),
        ["Featured On"] = new("Appears on", true, list => list.RetrieveAppearsOn()),
        ["Top Songs"] = new("Popular last week", false, list => list.getTopSongs(list.Artist)),
        ["Latest Songs"] = new("Latest songs", false, list => list.getLatestSongs(list.Artist, false)),
        ["Insights"] = new("Milestones", false, list => list.getInsights()),
        ["Music Videos"] = new("Your videos", true, list => list.getMusicVideos()),
        ["New Music Videos"] = new("New videos", true, list => list.getLatestMusicVideos()),
        ["Top Music Videos"] = new("Most viewed videos", false, list => list.getTopMusicVideos()),
        ["Featured Music Videos"] = new("Featured videos", true, list => list.getFeaturedMusicVideos()),
    };

    private readonly IPlatformLists page;

    /// <param name="artist">Whose songs and releases, where the mode asks for an act; null for the player's own.</param>
    public GeneralDiscAdapter(IPlatformLists page, SceneObject panel, string formatType, string? artist = null) : base(modes[formatType].Title, panel)
    {
        (this.page, this.formatType, Artist) = (page, formatType, artist ?? GameManager.bandName);
        if (artist is null && page is PlatformPage && modes[formatType].All is { } filter)
            ViewAll = this.AddButton(nameof(ViewAll), "View all", () => ((PlatformPage)page).ShowViewAll(filter));
        (IsShelf, Open) = (modes[formatType].IsShelf, new DelegateCommand<GeneralDiscItemModel>(OnButtonClick));
    }

    public string formatType { get; }

    /// <summary>At most so many rows; 0 for as many as the mode usually has.</summary>
    public int pullLimit { get; init; }

    public string Artist { get; }

    public bool IsShelf { get; }
    public IReadOnlyList<GeneralDiscItemModel> Data { get; private set => Change(ref field, value); } = [];
    public DelegateCommand<GeneralDiscItemModel> Open { get; }

    private MarketPlatform platform => page.Platform;

    public override void Load() => modes[formatType].Load(this);

    /// <summary>A press on a row opens its release.</summary>
    private void OnButtonClick(GeneralDiscItemModel row)
    {
        if (row.DiscId > 0)
            page.OpenRelease(row.DiscId);
    }

    private void Fill(IEnumerable<GeneralDiscItemModel> rows, string unit = "") => (Data, Unit) = ([.. rows], unit);
}

/// <summary>What shows a platform's lists: its page, or the digital store, which counts with Ziziv Ezive.</summary>
public interface IPlatformLists
{
    MarketPlatform Platform { get; }
    void OpenRelease(int discId);
}

/// <summary>How a platform writes its figures.</summary>
public static class PlatformFigures
{
    public static string Streams(MarketPlatform platform, long count) =>
        platform.Name is "RevOdari" or "RuvozudaDid" or "ZorezOruzi" or "DozuradIvudo"
            ? ShortNumber.OnAxis(count) : count.ToString("N0");

    public static string Unit(MarketPlatform platform) => platform.Name == "RevOdari" ? "Plays" : "Streams";
}
