/*
 * Shows the published weekly charts for the whole world. FetchPeriods fills the list of weeks for
 * the chosen format, and FetchChart asks for the week that Period points to, or for none in
 * particular when the list is empty. Row turns each line of the answer into an entry, with artists
 * laid out differently from releases. Both requests use Format, so the weeks and the chart belong
 * to the same kind.
 */
using System.Collections;

namespace KEL;

/// <summary>The charts of all players' releases as they were published, week by week, for the whole world.</summary>
public sealed class OnlineWeeklyChartsViewModel : PeriodChartViewModel
{
    private IReadOnlyList<WeekSlot> weeks = [];

    public OnlineWeeklyChartsViewModel() : base([ChartPosition.Global]) => Load();

    public string ChartDateDisplay { get; private set; } = "Latest";
    /// <summary>
    /// The date is named only when there are weeks to choose from.
    /// </summary>
    public override string HeaderSubtitle => weeks.Count == 0 ? "Archive" : "Week of " + ChartDateDisplay;
    public override string EmptyTitle => "No chart yet";
    public override string EmptyStateMessage => "This chart kicks off its first snapshot soon.\nCheck back after the next Monday run.";

    protected override int PeriodCount => weeks.Count;

    /// <summary>
    /// Albums and singles go to the server in the singular; the names of the other kinds are sent
    /// as they are.
    /// </summary>
    private string Format => CurrentChartTypeName switch { Albums => "Album", Singles => "Single", var kind => kind };

    protected override IEnumerator FetchPeriods()
    {
        var question = new ChartQuestion<AvailableResponse>("/charts/weekly/available?format=" + Format);
        yield return question.Ask();
        weeks = [.. question.Answer?.weeks?.OfType<WeekSlot>() ?? []];
    }

    protected override IEnumerator FetchChart()
    {
        // A slot with week 7 and year 2026 adds "&week=7&year=2026". Without slots nothing is
        // added, which also avoids reading from an empty list.
        var week = weeks.Count == 0 ? "" : $"&week={weeks[Period].week}&year={weeks[Period].year}";
        var question = new ChartQuestion<WeeklyResponse>($"/charts/weekly?format={Format}{week}");
        yield return question.Ask();
        // Without an answer the earlier date stays. A date that can't be read is shown as it came.
        if (question.Answer is { } answer)
            ChartDateDisplay = string.IsNullOrEmpty(answer.chart_date) ? "Latest" : DateOf(answer.chart_date) ?? answer.chart_date;
        // No answer is a failure; a count of 0 or a missing list is an empty chart. Show goes
        // through the rows at once, so Row still sees the chart type of this request.
        Show(question.Answer is null ? null : question.Answer is { count: not 0, chart: { } rows } ? rows.OfType<WeeklyRow>().Select(Row) : []);
    }

    /// <summary>
    /// The position, the movement and the peak come from the server and aren't worked out from the
    /// list.
    /// </summary>
    private OnlineChartEntryViewModel Row(WeeklyRow row)
    {
        var isArtist = CurrentChartTypeName == Artists;
        // SalesDisplay isn't set, so HasPoints is false for this chart; the weekly figures are
        // found in the opened row instead.
        return new()
        {
            CurrentRank = row.position,
            LastWeekRank = row.last_week_position,
            Movement = row.movement,
            SongTitle = isArtist ? row.band_name ?? "" : OnlineChartEntryViewModel.TitleOf(row.title, row.is_deluxe, row.deluxe_alias),
            ArtistName = (isArtist ? row.genre : row.band_name) ?? "",
            Username = row.username ?? "",
            Genre = row.genre ?? "",
            IsArtist = isArtist,
            TimeDisplay = $"{row.weeks_on_chart} wk",
            Places = OnlineChartEntryViewModel.PlacesOf(row.last_week_position, row.peak_position, row.weeks_on_chart, "Weeks on chart"),
            Figures = OnlineChartEntryViewModel.FiguresOf(row.weekly_units_sold, row.weekly_streams, row.total_units_sold, row.total_streams),
            IsPlayerEntry = OnlineChartEntryViewModel.IsOwn(row.game_id),
        };
    }
}
