namespace KEL;

/// <summary>What one release has sold in one region, by the names that the backend knows.</summary>
public sealed record SaleData
{
    public string? title { get; init; }
    public int vers { get; init; }
    public string? artist { get; init; }
    public string? genre { get; init; }

    /// <summary>The gender of the player's artist.</summary>
    public string? gender { get; init; }

    public string? format { get; init; }
    public int release_week { get; init; }
    public int release_year { get; init; }
    public int weeks_since_release { get; init; }
    public string disc_id { get; init; } = "";
    public string game_id { get; init; } = "";
    public string region { get; init; } = "";
    public long total_streams { get; init; }
    public long last_week_streams { get; init; }

    /// <summary>Nothing is counted by the day.</summary>
    public long yesterday_streams => 0;

    public long total_units_sold { get; init; }
    public long last_week_units_sold { get; init; }
    public long yesterday_units_sold => 0;
    public long digital_units_sold { get; init; }
    public long physical_units_sold { get; init; }
    public int last_week_digital_units_sold { get; init; }
    public int last_week_physical_units_sold { get; init; }
    public int quality { get; init; }
}

/// <summary>A place that a release had on a chart.</summary>
public sealed record ChartData
{
    public string? game_id { get; init; }
    public string? disc_id { get; init; }
    public string? song_id { get; init; }
    public string? region { get; init; }
    public string? chart_type { get; init; }
    public int week { get; init; }
    public int rank { get; init; }
    public long? streams { get; init; }
    public long? sales { get; init; }
    public int weeks_since_release { get; init; }
    public int game_week_turn { get; init; }
}
