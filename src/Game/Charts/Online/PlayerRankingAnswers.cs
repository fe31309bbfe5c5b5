/*
 * Describes what the ranking server answers: the live chart, the snapshot of a period that is
 * over, the lists of published periods, and the player's own places in one of them. The records
 * only carry data. PlayerRankings turns chart items into rows on the screen and artist appearances
 * into avatar requests. Text and lists may be null and a number that isn't set stays 0, so readers
 * have to allow for both.
 */
namespace KEL;

public sealed record V2xLiveResponse
{
    /// <summary>0 means that there is no chart.</summary>
    public int entry_count { get; init; }

    public List<V2xChartItem>? chart { get; init; }
}

/// <summary>The chart of a day or a week that is over.</summary>
public sealed record V2xSnapshotResponse
{
    public string? period_key { get; init; }
    public string? period_start { get; init; }
    public int entry_count { get; init; }
    public List<V2xSnapshotItem>? chart { get; init; }

    /// <summary>
    /// It takes all three: a list, a count of at least 1 and a key. With a key and a list but
    /// entry_count 0 it is false, and so it is with 40 entries and an empty key.
    /// </summary>
    public bool IsOfficial => chart is not null && entry_count >= 1 && !string.IsNullOrEmpty(period_key);
}

/// <summary>
/// Left open for V2xSnapshotItem, so that PlayerRankings.Row takes live and closed charts alike and
/// tells them apart by type.
/// </summary>
public record V2xChartItem
{
    public int position { get; init; }
    public string? game_id { get; init; }
    public string? title { get; init; }
    public string? band_name { get; init; }
    public string? genre { get; init; }
    public long period_units_sold { get; init; }
    public long period_streams { get; init; }
    public long lifetime_units_sold { get; init; }
    public long lifetime_streams { get; init; }
    public V2xChartMetadata? metadata { get; init; }
    /// <summary>
    /// Counts only if its band_name is that of the item; see PlayerRankings.IsRealMatch.
    /// </summary>
    public V2xArtistAppearance? artist_appearance { get; init; }
}

/// <summary>
/// Adds the history that a live item lacks. Row shows last_period_position as last week's rank on
/// daily charts too.
/// </summary>
public sealed record V2xSnapshotItem : V2xChartItem
{
    /// <summary>0 for one that wasn't on the chart before.</summary>
    public int last_period_position { get; init; }

    public string? movement { get; init; }
    public int peak_position { get; init; }
    public int weeks_on_chart { get; init; }
}

/// <summary>
/// Where it is missing, Row takes the title for a plain edition and leaves the user name empty.
/// </summary>
public sealed record V2xChartMetadata
{
    public string? username { get; init; }
    public bool is_deluxe { get; init; }
    public string? deluxe_alias { get; init; }
}

public sealed record V2xArtistAppearance
{
    public string? artist_key { get; init; }
    public string? band_name { get; init; }
    public V2xAppearanceFields? appearance { get; init; }

    /// <summary>Another number means that the artist looks different now.</summary>
    public int version { get; init; }
}

public sealed record V2xAppearanceFields
{
    public string? CharName { get; init; }
    public string? modelType { get; init; }
    public string? gender { get; init; }
    public string? bodyType { get; init; }
    public string? hair { get; init; }
    public string? hairColor { get; init; }
    public string? hairColorSecondary { get; init; }
    public string? eyes { get; init; }
    public string? eyebase { get; init; }
    public string? eyeColor { get; init; }
    public string? top { get; init; }
    public string? topColor { get; init; }
    public string? bottom { get; init; }
    public string? bottomColor { get; init; }
    public string? shoes { get; init; }
    public string? shoesColor { get; init; }
    /// <summary>
    /// Goes before skin_material, which FieldsOf reads only where this one is null or empty.
    /// </summary>
    public string? skinMaterial { get; init; }

    /// <summary>Some send the skin by this name.</summary>
    public string? skin_material { get; init; }
}

/// <summary>The periods that were published, the latest first.</summary>
public sealed record V2xHistoryResponse
{
    public List<V2xHistorySnapshot>? snapshots { get; init; }
}

public sealed record V2xHistorySnapshot
{
    public string? period_key { get; init; }
}

/// <summary>The periods that were published, with how often whoever is signed in stands in each.</summary>
public sealed record V2xMeHistoryResponse
{
    public List<V2xMeHistorySnapshot>? snapshots { get; init; }
}

public sealed record V2xMeHistorySnapshot
{
    public string? period_key { get; init; }
    public string? snapshot_at { get; init; }
    public int my_entry_count { get; init; }
}

public sealed record V2xMeByPeriodResponse
{
    public List<V2xMeByPeriodItem>? chart { get; init; }
}

/// <summary>
/// Has lifetime totals but no figures of the period, unlike V2xChartItem.
/// </summary>
public sealed record V2xMeByPeriodItem
{
    public int position { get; init; }
    public string? entity_type { get; init; }
    public string? entity_key { get; init; }
    public string? title { get; init; }
    public string? band_name { get; init; }
    public long lifetime_units_sold { get; init; }
    public long lifetime_streams { get; init; }
}
