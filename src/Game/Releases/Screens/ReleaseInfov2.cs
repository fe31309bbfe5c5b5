namespace KEL;

/// <summary>One release: its cover, how it does, its tracks, its regions, and what to do with it next.</summary>
[PopupTemplate("ReleaseInfo", Layer = "Foremost2")]
public sealed partial class ReleaseInfov2 : SceneComponent
{
    public static ReleaseInfov2? instance { get => field.OrNone(); private set; }

    /// <summary>0 until a release is shown.</summary>
    public int gDiscID { get; private set; }

    public ReleaseCover CoverImage_Main { get; private set; } = null!;
    public ReleaseFigures Figures { get; private set; } = null!;

    /// <summary>Of the three groups one is active.</summary>
    public UiElement SalesGroup { get; private set; } = null!;

    public UiElement TracklistGroup { get; private set; } = null!;
    public UiElement InfoGroup { get; private set; } = null!;
    public UiToggle SalesTab { get; private set; } = null!;
    public UiToggle TracklistTab { get; private set; } = null!;
    public UiToggle InfoTab { get; private set; } = null!;

    public UiText DiscTitle_Main { get; private set; } = null!;

    /// <summary>Genre, format and year, and what the charts make of a remix.</summary>
    public UiText DiscFacts { get; private set; } = null!;

    public UiText ArtistName { get; private set; } = null!;
    public UiText LabelName { get; private set; } = null!;

    /// <summary>The label whose logo stands beside the name.</summary>
    public UiText LabelLogo { get; private set; } = null!;

    public UiText Date { get; private set; } = null!;
    public UiText WksOut { get; private set; } = null!;

    /// <summary>How its video was received; empty until it is out.</summary>
    public UiText Video { get; private set; } = null!;

    public UiText TotalSales { get; private set; } = null!;
    public UiText TotalStreams { get; private set; } = null!;
    public UiText FirstWeekSales { get; private set; } = null!;
    public UiText FirstWeekStreams { get; private set; } = null!;

    /// <summary>What its singles did before it came out; a single has no such lines.</summary>
    public UiText PreSingleSales { get; private set; } = null!;

    public UiText PreSingleStreams { get; private set; } = null!;

    /// <summary>What the short words of the lines above stand for.</summary>
    public UiText UnitsNote { get; private set; } = null!;

    public SongsAdapter SongsList { get; private set; } = null!;
    public SalesAdapter SalesList { get; private set; } = null!;

    /// <summary>How long it can stay there; empty where nothing ends.</summary>
    public UiText ChartsEnd { get; private set; } = null!;

    public UiButton ChartHistoryButton { get; private set; } = null!;
    public UiButton PlatformsButton { get; private set; } = null!;

    /// <summary>Holds a <see cref="NextStep"/> for everything that can be done with the release now.</summary>
    public UiElement NextSteps { get; private set; } = null!;

    public UiButton Close { get; private set; } = null!;

    /// <summary>The way on while days pass: on its first day a release opens by itself.</summary>
    public UiButton Continue { get; private set; } = null!;

    /// <summary>The player's own release stands in a shop's window in its first week.</summary>
    public UiElement Window { get; private set; } = null!;

    /// <summary>The pose of the artist beside it.</summary>
    public UiText Mood { get; private set; } = null!;

    /// <summary>Stands in place of a release that can't be read.</summary>
    public UiElement Failure { get; private set; } = null!;

    /// <param name="title">As the player saw it; a single's may name guests after " feat. ".</param>
    public static void Open(string title, string format, int discId) => Shell.Open<ReleaseInfov2>(setUp: info => info.getDiscScreen(title, format, discId));

    public void ShowStreamRecap() => XamlManager.NavigateToStreamRecap(gDiscID);

    /// <summary>Another edition of an album charts with it.</summary>
    public void ShowChartAnalytics() => XamlManager.NavigateToPlayerChartHistory(Discs.FindInAll(gDiscID) is { } disc ? SalesAdapter.EditionOf(disc) : gDiscID);

    protected override void Created()
    {
        instance ??= this;
        // The first button answers a page that opens by itself.
        Close = new UiButton(nameof(Close), Object);
        Close.Clicked.Add(Hide);
        Continue = Object.AddButton(nameof(Continue), "Continue", Hide);
        CoverImage_Main = new ReleaseCover(Object);
        ChooseCover = Object.AddButton(nameof(ChooseCover), "Choose a cover", CoverButton);
        CoverStatus = new UiText(nameof(CoverStatus), Object);
        Figures = new ReleaseFigures(Object);
        NextSteps = new UiElement(nameof(NextSteps), Object);
        Window = new UiElement(nameof(Window), Object) { Active = false };
        Mood = new UiText(nameof(Mood), Object);
        Failure = new UiElement(nameof(Failure), Object) { Active = false };
        (SalesTab, SalesGroup) = AddTab("Sales", "Charts");
        (TracklistTab, TracklistGroup) = AddTab("Tracklist", "Tracks");
        (InfoTab, InfoGroup) = AddTab("Info", "Details");
        SalesList = new SalesAdapter(SalesGroup);
        SongsList = new SongsAdapter(nameof(SongsList), TracklistGroup);
        AddTexts();
        ChartsEnd = new UiText(nameof(ChartsEnd), SalesGroup);
        ChartHistoryButton = new UiButton(nameof(ChartHistoryButton), SalesGroup) { Text = "Week by week" };
        ChartHistoryButton.Clicked.Add(ShowChartAnalytics);
        PlatformsButton = new UiButton(nameof(PlatformsButton), TracklistGroup) { Text = "Streams and deals by platform" };
        PlatformsButton.Clicked.Add(UIMaster.ShowStreamingPlatformReleases);
    }

    private void AddTexts()
    {
        DiscTitle_Main = new UiText(nameof(DiscTitle_Main), Object);
        DiscFacts = new UiText(nameof(DiscFacts), Object);
        ArtistName = new UiText(nameof(ArtistName), Object);
        LabelName = new UiText(nameof(LabelName), InfoGroup);
        LabelLogo = new UiText(nameof(LabelLogo), InfoGroup);
        Date = new UiText(nameof(Date), InfoGroup);
        WksOut = new UiText(nameof(WksOut), InfoGroup);
        Video = new UiText(nameof(Video), InfoGroup);
        TotalSales = new UiText(nameof(TotalSales), InfoGroup);
        TotalStreams = new UiText(nameof(TotalStreams), InfoGroup);
        FirstWeekSales = new UiText(nameof(FirstWeekSales), InfoGroup);
        FirstWeekStreams = new UiText(nameof(FirstWeekStreams), InfoGroup);
        PreSingleSales = new UiText(nameof(PreSingleSales), InfoGroup);
        PreSingleStreams = new UiText(nameof(PreSingleStreams), InfoGroup);
        UnitsNote = new UiText(nameof(UnitsNote), InfoGroup);
    }

    private (UiToggle, UiElement) AddTab(string name, string text)
    {
        var group = new UiElement(name + "Group", Object) { Active = false };
        var tab = new UiToggle(name + "Tab", Object) { Text = text, Group = this };
        tab.Changed.Add(isOn => group.Active = isOn);
        return (tab, group);
    }

    private void Hide() => Shell.Leave(this);
}
