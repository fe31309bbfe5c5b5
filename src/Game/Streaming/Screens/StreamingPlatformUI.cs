/*
 * Shows how often each platform has played the player's catalogue, or one release, and leads from
 * there to the platforms' pages and deals. The popup's template picks the view: Created reads it
 * into isReleaseView, and OnOpen then runs the matching query into a SongSalesData. PlatformList
 * pairs those totals with Market.Platforms and makes one PlatformTotal for each, which holds the
 * texts and commands of its row. The platform with the most streams finally decides what Hall
 * shows.
 */
namespace KEL;

/// <summary>What each streaming platform has played: of the whole catalogue, or of one release.</summary>
[PopupTemplate("StreamingPlatforms", Layer = "Foremost")]
[PopupTemplate(OfRelease, Layer = "Foremost3")]
public sealed class StreamingPlatformUI : SceneComponent
{
    public const string OfRelease = "StreamingPlatformReleases";

    /// <summary>
    /// Builds one column per platform, named like the property of SongSalesData that takes it, such
    /// as totalRudido. COALESCE works on each figure before the sum, since in SQL a NULL would turn
    /// a whole addition into NULL and lose the song's other figures.
    /// </summary>
    private static readonly string sums = string.Join(", ",
        Market.Platforms.Select(platform => $"SUM({Market.Sum(r => $"COALESCE(s.{platform.Total(r)}, 0)")}) AS total{platform.Name}"));

    /// <summary>
    /// EXISTS asks whether the song is on some disc without joining the discs, so a song on both a
    /// single and an album is counted once.
    /// </summary>
    private static readonly string ofBand = $"SELECT {sums} FROM songs s WHERE s.Band = ? AND EXISTS (SELECT 1 FROM songsdiscs sd WHERE sd.SongID = s.SongID)";
    private static readonly string ofDisc = $"SELECT {sums} FROM songs s WHERE s.{Releases.OnDisc}";

    public static StreamingPlatformUI? instance { get => field.OrNone(); private set; }

    /// <summary>Shows one release in place of the catalogue.</summary>
    public bool isReleaseView { get; private set; }

    /// <summary>Songs that are out can't be heard on an open platform: a deal would bring them there, made from a record's page.</summary>
    public bool LacksSongs => !isReleaseView && PlatformDeals.Exclusive() is null
        && Array.Exists(Market.Platforms, platform => platform is { IsOpen: true, IsBanned: false }
            && PlatformDeals.SongsMissing(platform) > 0 && PlatformDeals.Active(platform) is null);

    public UiText TotalStreamsText { get; private set; } = null!;
    public PlatformList Platforms { get; private set; } = null!;

    /// <summary>Of the platform where most is heard.</summary>
    public PlatformHall Hall { get; private set; } = null!;

    public UiButton Close { get; private set; } = null!;

    public void OnOpen()
    {
        // The release view takes its disc from the open release page; without one it asks for
        // DiscID 0. isReleaseView, TotalStreamsText and Platforms must be set before this method
        // runs.
        var data = isReleaseView ? Db.QueryFirstRecord<SongSalesData>(ofDisc, ReleaseInfov2.instance?.gDiscID ?? 0)
            : Db.QueryFirstRecord<SongSalesData>(ofBand, GameManager.bandName);
        if (data is null)
        {
            Log.Info("No sales data found for the given DiscID.");
            return;
        }
        TotalStreamsText.Text = data.Total.ToString("N0");
        Platforms.Show(data, isReleaseView);
    }

    protected override void Created()
    {
        // The order matters: isReleaseView picks the query in OnOpen, OnOpen writes to the
        // controls made before it, and Hall needs the leader that OnOpen's data yields.
        instance = this;
        isReleaseView = Object.Get<UiPopup>()?.Template == OfRelease;
        TotalStreamsText = new UiText(nameof(TotalStreamsText), Object);
        Platforms = new PlatformList(Object);
        Close = new UiButton(nameof(Close), Object);
        Close.Clicked.Add(() => Shell.Leave(this));
        OnOpen();
        // Without data there is no leader, and the first platform stands in. If all totals are
        // equal, as when nothing was played yet, MaxBy also gives the first.
        Hall = new PlatformHall(Platforms.Leader ?? Market.Platforms[0]).Load();
    }

}

public sealed class PlatformList(SceneObject hub) : UiElement("PlatformButtons", hub)
{
    public IReadOnlyList<PlatformTotal> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>Where most is heard.</summary>
    public MarketPlatform? Leader => Data.MaxBy(platform => platform.Streams)?.Platform;

    /// <param name="hasDeals">Deals are made from a release's page.</param>
    public void Show(SongSalesData data, bool hasDeals)
    {
        // Zip pairs by position, so these must stand in the order of Market.Platforms, which is
        // not the order of the properties in SongSalesData. A swapped pair would show one
        // platform's streams under another's name without an error, and a platform beyond the end
        // of this array would get no row.
        long[] streams =
        [
            data.totalRuveveriv, data.totalZizivEzive, data.totalDozuradIvudo, data.totalRevOdari,
            data.totalZorezOruzi, data.totalRudido, data.totalRuvozudaDid, data.totalDudo
        ];
        Data = [.. Market.Platforms.Zip(streams, (platform, count) => new PlatformTotal(platform, count, streams.Max(), hasDeals))];
    }
}

/// <param name="Most">What the strongest platform played.</param>
public sealed record PlatformTotal(MarketPlatform Platform, long Streams, long Most, bool HasDeals)
{
    /// <summary>
    /// Looked up once, when the row is made. A deal signed later appears after PlatformList.Show
    /// has built new rows. In the catalogue view it stays null.
    /// </summary>
    private readonly StreamingPlatformContracts? deal = HasDeals ? PlatformDeals.Active(Platform) : null;

    private string Figure => Streams.ToString("N0");

    /// <summary>Where there are deals the figure stands below the name.</summary>
    public string StreamsText => HasDeals ? "" : Figure;

    /// <summary>
    /// The first obstacle wins: a closed platform tells how to open it even if the player is banned
    /// there. With neither, the release view puts the figure here and the catalogue view leaves
    /// this empty, as StreamsText has it.
    /// </summary>
    public string Detail => !Platform.IsOpen ? Platform.HowToOpen : Platform.IsBanned ? "You're banned there for now" : HasDeals ? Figure : "";

    /// <summary>A press leads to the page, or tells what opens the platform.</summary>
    public DelegateCommand Open => new(OpenPage);

    /// <summary>A closed platform makes no offers, nor does one that has banned the player.</summary>
    public bool CanDeal => HasDeals && (deal is not null || (Platform.IsOpen && !Platform.IsBanned));

    public string DealText => deal is null ? "Offer" : "Your deal";
    public DelegateCommand Deal => new(ShowStreamingPlatformContractOffer);

    private void OpenPage()
    {
        // ZorezOruzi goes to its community page when signing in is possible, and otherwise to an
        // ordinary page like the rest. It has to be tested before the general case for open
        // platforms, which would catch it too.
        if (Platform is { IsOpen: true, Name: "ZorezOruzi" } && CloudAuthManager.CanSignIn)
            OpenCommunity();
        else if (Platform.IsOpen)
            KEL.Show.ShowPlatform(Platform);
        else
            UIMaster.ShowPopupNoPause(Platform.Title, $"You must reach level {Platform.Level} in at least one career path to unlock {Platform.Title} for all saves.");
    }

    private void OpenCommunity()
    {
        // Only the release view passes a disc on, so that the community page opens at that
        // release.
        if (HasDeals && ReleaseInfov2.instance is { } release)
            XamlManager.NavigateToZorezOruzi(release.gDiscID);
        else
            XamlManager.NavigateToZorezOruzi();
    }

    private void ShowStreamingPlatformContractOffer()
    {
        // Uses the same deal as DealText, so the button's label and the screen it opens agree.
        if (deal is null)
            KEL.Show.ShowStreamingPlatformContractOffer(Platform);
        else
            KEL.Show.ShowStreamingPlatformContractDetails(Platform, deal);
    }
}

/// <summary>All-time streams by platform.</summary>
public sealed class SongSalesData
{
    public long totalRuveveriv { get; set; }
    public long totalZizivEzive { get; set; }
    public long totalDozuradIvudo { get; set; }
    public long totalRudido { get; set; }
    public long totalZorezOruzi { get; set; }
    public long totalRuvozudaDid { get; set; }
    public long totalRevOdari { get; set; }
    public long totalDudo { get; set; }

    /// <summary>
    /// Added up by hand: a new platform needs its property, a term here and an entry in
    /// PlatformList.Show.
    /// </summary>
    public long Total => totalRuveveriv + totalZizivEzive + totalDozuradIvudo + totalRudido + totalZorezOruzi + totalRuvozudaDid + totalRevOdari + totalDudo;
}
