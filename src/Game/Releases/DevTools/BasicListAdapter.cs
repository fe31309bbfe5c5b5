/*
 * Lists the player's records with this week's place and the peak in the region picked in a
 * drop-down. Each change of region runs the query again and replaces all rows. A row carries the
 * action it was given by the owner of the list, so opening a record is left to that owner.
 */
namespace KEL;

/// <summary>The player's records with their places on the chart of one region, the newest first.</summary>
public sealed class BasicListAdapter : UiElement
{
    private const string Dark = "#13263D", Light = "#3E536D";

    private readonly Action<ReleaseItemModel> open;

    public BasicListAdapter(SceneObject parent, Action<ReleaseItemModel> open) : base(nameof(BasicListAdapter), parent)
    {
        this.open = open;
        chartArea = new UiDropDown(nameof(chartArea), this) { Options = [.. Regions.Listed.Select(Regions.Name)] };
        chartArea.Changed.Add(_ => GetRefreshReleases());
        // The first fill comes last, because it reads the selected region and hands the open
        // action to the rows.
        GetRefreshReleases();
    }

    public UiDropDown chartArea { get; }
    public IReadOnlyList<ReleaseItemModel> Data { get; private set => Change(ref field, value); } = [];

    public void GetRefreshReleases()
    {
        var chart = ChartPosition.OfDisc(Regions.Listed[chartArea.Selected]);
        // The chart's columns depend on the region and so are written into the query text. Row
        // shades alternate, starting with the dark one.
        Data = [.. Db.Query<Discs>($"""
            SELECT DiscID, Title, DiscFormat, yearRelease, weekRelease, {chart.ThisWeek} AS ChartTW, {chart.Peak} AS Peak FROM Discs WHERE Player = true ORDER BY DiscID DESC
            """).Select((disc, i) => new ReleaseItemModel(disc.DiscID, disc.Title, disc.DiscFormat, Place(disc.ChartTW),
                Place(disc.Peak), disc.yearRelease, disc.weekRelease, i % 2 == 0 ? Dark : Light, open))];
    }

    /// <summary>
    /// Zero means no place on the chart.
    /// </summary>
    internal static string Place(int place) => place == 0 ? "N/A" : $"{place}";
}

public sealed record ReleaseItemModel(int DiscID, string title, string format, string currentPos,
    string peakPos, int yr, int wk, string color, Action<ReleaseItemModel> Chosen)
{
    public string Detail => $"{format} • Week {wk}, {GameCalendar.RealYear(yr)}";
    public DelegateCommand Open => new(() => Chosen(this));
}
