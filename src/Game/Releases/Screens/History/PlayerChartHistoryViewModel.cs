/*
 * Keeps the state of a release's chart screen: the chosen type and region, and whether the table
 * or the full-screen chart is open. The constructor loads the release and then its weeks, and that
 * load ends in ShowChart, which also answers later changes of selection, mode or screen size.
 * Dispose ends the listening to screen sizes and marks the screen closed for a server answer still
 * on its way.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>How one release did on the charts, week by week.</summary>
public sealed partial class PlayerChartHistoryViewModel : ViewModelBase
{
    public const string ChartPositionType = "Chart Position", SalesType = "Sales", StreamsType = "Streams";
    public const string AllRegions = "All Regions";

    /// <summary>
    /// Sets the order of the region choices and decides which regions of a server answer are kept.
    /// Reached also builds column names from these codes, such as ChartPeakUK, so each must match
    /// the database's columns.
    /// </summary>
    private static readonly string[] scopes = [ChartPosition.Global, ChartPosition.GlobalExcUSA, "USA", "CA", "Local", "UK", "EU", "JP", "OC", "AF", "SK"];

    private readonly MainViewModel? main;
    private readonly int targetDiscId;
    private string selectedChartType = ChartPositionType;
    private string selectedRegion = AllRegions;
    private bool isTableModalOpen;
    private bool isFullScreenChartOpen;
    /// <summary>
    /// True once the screen's shape, not the player, opened the table; only such a table is closed
    /// again when the screen turns upright.
    /// </summary>
    private bool autoOpenedModal;
    /// <summary>
    /// AskServer checks this after its wait, so that a late answer doesn't redraw a closed screen.
    /// </summary>
    private bool isClosed;

    public PlayerChartHistoryViewModel(MainViewModel? main, int discId)
    {
        (this.main, targetDiscId) = (main, discId);
        GoBackUGUICommand = new DelegateCommand(GoBackUGUI);
        SelectChartTypeCommand = new DelegateCommand<string>(type => SelectedChartType = type);
        SelectRegionCommand = new DelegateCommand<string>(region => SelectedRegion = region);
        OpenTableModalCommand = new DelegateCommand(() => IsTableModalOpen = true);
        CloseTableModalCommand = new DelegateCommand(() => IsTableModalOpen = autoOpenedModal = false);
        OpenFullScreenChartCommand = new DelegateCommand(() => ShowFullScreenChart(true));
        CloseFullScreenChartCommand = new DelegateCommand(() => ShowFullScreenChart(false));
        RetryCommand = new DelegateCommand(LoadChartData);
        // Must come before LoadChartData, which reads from Disc whether to ask the server and, for
        // the answer, the week of release.
        LoadDiscInfoFromDatabase();
        LoadChartData();
        OnGlobalScreenSizeChanged += HandleScreenSize;
        // The event tells only of later changes, so the present shape is checked once here.
        MaybeAutoExpandTableForOrientation();
    }

    public ICommand GoBackUGUICommand { get; }
    public ICommand SelectChartTypeCommand { get; }
    public ICommand SelectRegionCommand { get; }
    public ICommand OpenTableModalCommand { get; }
    public ICommand CloseTableModalCommand { get; }
    public ICommand OpenFullScreenChartCommand { get; }
    public ICommand CloseFullScreenChartCommand { get; }
    public ICommand RetryCommand { get; }

    /// <summary>What the chart shows.</summary>
    public string SelectedChartType
    {
        get => selectedChartType;
        set
        {
            // Redraws only if the value changed; ShowChart then also announces the options and the
            // mode that depend on it.
            if (SetProperty(ref selectedChartType, value))
                ShowChart();
        }
    }

    public string SelectedRegion
    {
        // Holds the display name or AllRegions, never a region code.
        get => selectedRegion;
        set
        {
            if (SetProperty(ref selectedRegion, value))
                ShowChart();
        }
    }

    public IReadOnlyList<ChartChoice> ChartTypeOptions => ChartChoice.Of([ChartPositionType, SalesType, StreamsType], SelectedChartType);

    /// <summary>All regions, then each chart that the release has been on.</summary>
    public IReadOnlyList<ChartChoice> RegionOptions =>
        ChartChoice.Of(scopes.Where(scope => entries.Any(entry => entry.region == scope)).Select(ChartPosition.NameOf).Prepend(AllRegions), SelectedRegion);

    public bool IsChartPositionMode => SelectedChartType == ChartPositionType;

    /// <summary>The weeks as a table, over the chart.</summary>
    public bool IsTableModalOpen { get => isTableModalOpen; set => SetProperty(ref isTableModalOpen, value); }

    /// <summary>The chart has the screen for itself.</summary>
    public bool IsFullScreenChartOpen { get => isFullScreenChartOpen; private set => SetProperty(ref isFullScreenChartOpen, value); }

    protected override void Dispose(bool disposing)
    {
        OnGlobalScreenSizeChanged -= HandleScreenSize;
        isClosed = true;
        base.Dispose(disposing);
    }

    private void GoBackUGUI() => Shell.Leave(this);

    private void ShowFullScreenChart(bool isOpen)
    {
        // Set before the redraw, because ShowChart picks the chart's size by this flag.
        IsFullScreenChartOpen = isOpen;
        ShowChart();
    }

    private void HandleScreenSize()
    {
        MaybeAutoExpandTableForOrientation();
        // The layout is computed from the screen's size, so the chart has to be built anew.
        ShowChart();
    }

    /// <summary>A screen on its side has room for the table.</summary>
    private void MaybeAutoExpandTableForOrientation()
    {
        // The margin of 5% keeps a nearly square screen from counting as wide: at a height of
        // 1000, a width of 1040 is not wide and 1060 is.
        var isWide = BaseWidth > 1.05 * BaseHeight;
        if (isWide && !IsTableModalOpen && !autoOpenedModal)
            IsTableModalOpen = autoOpenedModal = true;
        else if (!isWide && IsTableModalOpen && autoOpenedModal)
            IsTableModalOpen = autoOpenedModal = false;
    }
}
