/*
 * Shows rows of the online charts, or the leading artists of the running career, in one list.
 * OnlineCharts is the popup with its buttons, and OnlineChartsAdapter turns entries into
 * OnlineChartItemModel rows. Both sources end in the adapter's private Show, so the list holds
 * whichever came last. The figures in a row depend on the type of the record behind its entry.
 */
namespace KEL;

/// <summary>The older screen of the online charts. It can also show the artists of this career's world.</summary>
[PopupTemplate("OnlineCharts", Layer = "Foreground")]
public sealed class OnlineCharts : SceneComponent
{
    public OnlineChartsAdapter List { get; private set; } = null!;
    public UiButton OwnWorld { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        List = new OnlineChartsAdapter(Object);
        OwnWorld = Object.AddButton(nameof(OwnWorld), "This career's artists", List.UpdateArtistsCharts);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }

    /// <summary>
    /// The picker is made by the list and lives as long as this popup, which therefore disposes of
    /// it.
    /// </summary>
    protected override void Destroyed() => List.Picker.Dispose();
}

public sealed class OnlineChartsAdapter : UiElement
{
    /// <summary>How far down the list looks for the player's own row.</summary>
    private const int Sight = 101;

    public OnlineChartsAdapter(SceneObject popup) : base(nameof(OnlineChartsAdapter), popup)
    {
        // A change of area or kind reaches the list only when the picker replaces its entries;
        // that also pushes out the career's artists if they were showing.
        Picker.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName == nameof(OnlineChartViewModel.ChartEntries))
                Show(Picker.ChartEntries);
        };
        // Shows what the picker holds already, as the handler hears only of later changes.
        Show(Picker.ChartEntries);
    }

    /// <summary>Chooses the area and the kind.</summary>
    public OnlineChartsV2ViewModel Picker { get; } = new();

    public IReadOnlyList<OnlineChartItemModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>The player's first row, to which the list scrolls.</summary>
    public OnlineChartItemModel? Own { get; private set => Change(ref field, value); }

    /// <summary>Lists who leads in the running career.</summary>
    public void UpdateArtistsCharts() => Show(OnlineChartEntryViewModel.Listed(
        Db.Query<ArtistCharts>("SELECT * FROM artists_chart WHERE RankGlobal <= ? ORDER BY RankGlobal LIMIT ?", ChartPosition.Last, ChartPosition.Last)
            .Select(row => new OnlineChartEntryViewModel
            {
                CurrentRank = row.RankGlobal, LastWeekRank = row.LWPos, SongTitle = row.Artist, ArtistName = row.Genre, Genre = row.Genre, IsArtist = true,
                SalesDisplay = OnlineChartItemModel.Whole(row.CombinedValue), TimeDisplay = $"{row.WoC} wk",
                IsPlayerEntry = row.Artist == GameManager.bandName, Record = row,
            })));

    private void Show(IReadOnlyList<OnlineChartEntryViewModel> entries)
    {
        Data = [.. entries.Select(entry => new OnlineChartItemModel(entry))];
        // Rows are searched in chart order: a player in the 101st row is found, one in the 102nd
        // leaves this null.
        Own = Data.Take(Sight).FirstOrDefault(row => row.Entry.IsPlayerEntry);
    }
}

/// <summary>A row with its figures in words.</summary>
public sealed class OnlineChartItemModel
{
    public OnlineChartItemModel(OnlineChartEntryViewModel entry)
    {
        Entry = entry;
        // The picture arrives through a routine, possibly after the row is on screen. An entry
        // without an address never reaches the loader, so it doesn't get the plain sleeve either.
        if (!string.IsNullOrEmpty(entry.CoverArtUrl))
            CoverArtLoader.LoadCoverArt(entry.CoverArtUrl, coverImage);
    }

    public OnlineChartEntryViewModel Entry { get; }
    public UiImage coverImage { get; } = new(nameof(coverImage));

    /// <summary>
    /// The SES figure is streams divided by the streams that make one unit, in whole numbers: 1,000
    /// streams at 300 a unit would read 3.
    /// </summary>
    public string salesInfo => Entry.Record switch
    {
        ChartItem item => $"- Streams: {Whole(item.total_streams)} / SES: {Whole(item.total_streams / OnlineChartsV2ViewModel.StreamsPerUnit(item))}\n- Digital Sales: {Whole(item.digital_units_sold)}\n- Physical Sales: {Whole(item.physical_units_sold)}",
        ArtistItem item => $"- Raw Streams: {Whole(item.total_streams)}\n- Raw Sales: {Whole(item.total_sales)}",
        ArtistCharts row => $"- Raw Streams: {Whole(row.RawStreams)}\n- Raw Sales: {Whole(row.RawSales)}",
        _ => "",
    };

    public string salesTotal => Entry.Record switch
    {
        ChartItem item => "Total Sales: " + Whole(item.calculated_total_sales),
        ArtistItem item => "Total Sales: " + Whole(item.calculated_total_sales),
        ArtistCharts row => "Cumulative: " + Whole(row.CumulativeValue),
        _ => "",
    };

    /// <summary>
    /// Only the career's artists have a peak here. A peak of 3 held for 2 weeks reads "3 (2 wks)",
    /// for 1 week "3", and a peak of 0 reads "-".
    /// </summary>
    public string peak => Entry.Record is ArtistCharts { ChartPeak: >= 1 } row ? $"{row.ChartPeak}{(row.PeakWks >= 2 ? $" ({row.PeakWks} wks)" : "")}" : "-";
    public string last => Entry.LastWeekRank < 1 ? "-" : $"{Entry.LastWeekRank}";

    internal static string Whole(long value) => value.ToString("N0");
}
