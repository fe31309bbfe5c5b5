using System.Windows.Input;

namespace KEL;

/// <summary>The rows of both chart popups. What stands on a chart is read by the screens that players see.</summary>
public sealed class ChartsAdapter : UiElement
{
    private const string History = "ChartHistory(Clone)";

    private readonly ChartHistoryViewModel? history;

    public ChartsAdapter(SceneObject popup) : base(nameof(ChartsAdapter), popup)
    {
        Picker = ChartsUMXL.name == History ? history = new(null) : Week;
        Picker.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName is nameof(ZeroRiziChartsViewModel.ChartEntries) or nameof(ChartHistoryViewModel.ChartHistoryEntries))
                Update();
        };
        Update();
    }

    /// <summary>The chart whose first three are seen, also above the player's own history.</summary>
    public ZeroRiziChartsViewModel Week { get; } = new(null);

    /// <summary>Chooses the area and the kind.</summary>
    public ChartScreenViewModel Picker { get; }

    public IReadOnlyList<ChartItemModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>The player's first row, to which the list scrolls; none when it lies further down than a hundred places.</summary>
    public ChartItemModel? Own { get; private set => Change(ref field, value); }

    private void Update()
    {
        if (history is not null)
            updateChartHistory(history);
        else
            updateCharts(Week);
    }

    private void updateCharts(ZeroRiziChartsViewModel shown)
    {
        ChartsUMXL.chartText?.Text = shown.PointsColumnHeader;
        Data = [.. shown.ChartEntries.Select(entry => ChartItemModel.Of(entry) with
        {
            cert = LevelOf(entry) is > AwardLevel.None and var level ? $"{level}" : ""
        })];
        Own = Data.Take(ChartPosition.Last + 1).FirstOrDefault(row => row.IsOwn);

        // Small markets award albums by the scale of singles.
        AwardLevel LevelOf(ChartEntryViewModel entry) =>
            shown.CurrentChartTypeName == "Albums" && ChartPosition.ScopeOf(shown.CurrentAreaName) is ("Local" or "CA" or "JP" or "OC") and var area
                ? ZeroRiziChartsViewModel.CalculateAwardLevel(entry.TotalSales, "Singles", area) : entry.AwardLevel;
    }

    private void updateChartHistory(ChartHistoryViewModel shown)
    {
        Data = [.. shown.ChartHistoryEntries.Select(ChartItemModel.Of)];
        ChartsUMXL.chartBandName?.Text = GameManager.bandName;
        ChartsUMXL.chartFormatLabel?.Text = shown.CurrentChartTypeName == "Albums" ? "Albums" : "Songs";
        ChartsUMXL.chartNo1?.Text = $"{shown.No1Hits}";
        ChartsUMXL.chartTop10?.Text = $"{shown.Top10Hits}";
        ChartsUMXL.chartSongs?.Text = $"{shown.TotalSongs}";
    }
}

/// <summary>A row of a chart in texts. In the history the week of its release stands in place of last week's position.</summary>
public sealed record ChartItemModel(string title, string artist, string chart, string last, string peak, string wks, string sales)
{
    private static readonly DelegateCommand nothing = new(() => { });

    public string salesInfo { get; private init; } = "";
    public string salesTotal { get; private init; } = "";
    public string cert { get; init; } = "";
    public string genre { get; private init; } = "";
    public string format { get; private init; } = "";
    public bool IsOwn { get; private init; }
    public bool IsArtist { get; private init; }
    public RankMove? Move { get; private init; }

    /// <summary>Opens and closes the row's figures; the history has none.</summary>
    public ChartEntryViewModel? Entry { get; private init; }

    /// <summary>A row without any would be greyed out.</summary>
    public ICommand Open => Entry?.ToggleExpandCommand ?? nothing;

    public static ChartItemModel Of(ChartEntryViewModel entry) =>
        new(entry.SongTitle, entry.ArtistName, $"{entry.CurrentRank}", entry.LastWeekRank < 1 ? "-" : $"{entry.LastWeekRank}",
            Peak(entry.PeakRank, entry.WeeksAtPeak), $"{entry.WeeksOnChart}", entry.PointsDisplay)
        {
            salesInfo = string.Join('\n',
                new[] { entry.WeeklySalesDisplay, entry.WeeklyStreamsDisplay, entry.HasWeeklyRadioAudience ? entry.WeeklyRadioDisplay : "" }
                    .Where(line => line != "").Select(line => "- " + line)),
            salesTotal = entry.TotalSalesDisplay, genre = entry.Genre, format = entry.Format,
            IsOwn = entry.IsPlayerEntry, IsArtist = entry.IsArtist, Move = entry.Move, Entry = entry
        };

    public static ChartItemModel Of(ChartHistoryEntryViewModel entry) =>
        new(entry.SongTitle, entry.ArtistName, "", entry.DebutDisplay == "-" ? "N/A" : entry.DebutDisplay,
            Peak(entry.PeakPosition, entry.WeeksAtPeak), $"{entry.WeeksOnChart}", entry.SalesDisplay)
        { genre = entry.Genre, format = entry.Format };

    private static string Peak(int place, int weeks) => place < 1 ? "-" : weeks < 1 ? place.ToString() : $"{place} ({weeks})";
}
