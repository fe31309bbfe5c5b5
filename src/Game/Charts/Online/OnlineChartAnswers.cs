/*
 * Holds the answers of the online chart requests as plain data, with properties named after the
 * fields that the server sends. ChartResponse and ArtistChartResponse feed the live charts of
 * OnlineChartsV2ViewModel; AvailableResponse and WeeklyResponse feed OnlineWeeklyChartsViewModel,
 * which reads the list of weeks first and then the chart of one of them. Lists and texts may be
 * null, so the view models drop null rows and put in an empty text before they show anything.
 */
namespace KEL;

/// <summary>The live chart of all players' releases, first place first.</summary>
public sealed record ChartResponse
{
    /// <summary>
    /// The order matters: an item has no position of its own, so its rank is its index plus one.
    /// </summary>
    public List<ChartItem>? chart { get; init; }
}

public sealed record ChartItem
{
    public string? game_id { get; init; }
    public long total_streams { get; init; }
    public long digital_units_sold { get; init; }
    public long physical_units_sold { get; init; }
    public long last_week_units_sold { get; init; }
    public int weeks_since_release { get; init; }
    public string? title { get; init; }
    public string? band_name { get; init; }
    public string? disc_genre { get; init; }
    public bool is_deluxe { get; init; }
    public string? deluxe_alias { get; init; }
    public long last_week_streams { get; init; }
    public string? username { get; init; }
    public string? format { get; init; }
    public long calculated_total_sales { get; init; }
    public string? cover_art_url { get; init; }
}

public sealed record ArtistChartResponse
{
    public List<ArtistItem>? artists { get; init; }
}

public sealed record ArtistItem
{
    public string? band_name { get; init; }
    public string? genre { get; init; }
    public string? game_id { get; init; }
    public long total_sales { get; init; }
    public long total_streams { get; init; }
    /// <summary>
    /// Shown as the artist's points; the rows aren't sorted by it here.
    /// </summary>
    public long chart_sort_key { get; init; }
    public string? username { get; init; }
    public long calculated_total_sales { get; init; }
    public string? cover_art_url { get; init; }
}

/// <summary>The weeks that were published, the latest first.</summary>
public sealed record AvailableResponse
{
    /// <summary>
    /// Null and empty come to the same: the weekly chart is then asked for without naming a week.
    /// </summary>
    public List<WeekSlot>? weeks { get; init; }
}

public sealed record WeekSlot
{
    public int week { get; init; }
    public int year { get; init; }
}

public sealed record WeeklyResponse
{
    public string? chart_date { get; init; }

    /// <summary>0 means that there is no chart.</summary>
    public int count { get; init; }

    public List<WeeklyRow>? chart { get; init; }
}

public sealed record WeeklyRow
{
    /// <summary>
    /// Taken as the rank as it stands, whatever place the row has in the list.
    /// </summary>
    public int position { get; init; }
    /// <summary>
    /// Anything below 1 is shown as "-", and no number of places moved is given.
    /// </summary>
    public int last_week_position { get; init; }
    public string? movement { get; init; }
    public int peak_position { get; init; }
    public int weeks_on_chart { get; init; }
    public long weekly_units_sold { get; init; }
    public long weekly_streams { get; init; }
    public long total_units_sold { get; init; }
    public long total_streams { get; init; }
    public string? title { get; init; }
    public string? band_name { get; init; }
    public string? genre { get; init; }
    public bool is_deluxe { get; init; }
    public string? deluxe_alias { get; init; }
    public string? game_id { get; init; }
    public string? username { get; init; }
}
