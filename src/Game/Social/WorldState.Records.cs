/*
 * Plain data that describes the music world and the player's state. WorldStateBuilder fills
 * CurrentWorldState from the database: its queries name their columns after the properties here,
 * so renaming a property means changing the SQL as well. The lists start out empty, except for
 * globalEvents, which stays null.
 */
namespace KEL;

/// <summary>The music world at a week's end, for whoever writes about it. Members are written in this order.</summary>
public sealed class CurrentWorldState
{
    public int totalArtists { get; set; }
    public List<TopArtistInfo> trendingArtists { get; set; } = [];
    public List<TopSinglesInfo> topSingles { get; set; } = [];
    public List<TopAlbumsInfo> topAlbums { get; set; } = [];

    /// <summary>Nothing in the game fills it.</summary>
    public List<RecentGlobalEvent>? globalEvents { get; set; }

    public List<PopularThemesInfo> popularThemeTrends { get; set; } = [];
    public List<PopularThemesInfo> unpopularThemeTrends { get; set; } = [];
    public List<SeasonalTrendsInfo> activeSeasonalTrends { get; set; } = [];
    public int TurnWeek { get; set; }
    public int TurnYear { get; set; }
    public int TurnDay { get; set; }
}

public sealed class TopArtistInfo
{
    public string? handle { get; set; }
    public string? displayName { get; set; }
    public string? genre { get; set; }
    public string? gender { get; set; }
    public int rankPosition { get; set; }
    public string? rawStreams { get; set; }
    public string? rawSales { get; set; }
    /// <summary>
    /// The chart query has no such column, so each artist that it returns keeps this true.
    /// </summary>
    public bool isTrending { get; set; } = true;
}

public sealed class TopSinglesInfo
{
    public string? artist { get; set; }
    public string? singleTitle { get; set; }
    public string? genre { get; set; }
    /// <summary>
    /// Text, although the query works out a number from the regions' streams.
    /// </summary>
    public string? streamsInMillions { get; set; }
    public int chartPosition { get; set; }
    public int peakPosition { get; set; }
    public int weeksOnChart { get; set; }
    public int weeksAtPeakPosition { get; set; }
}

public sealed class TopAlbumsInfo
{
    public string? artist { get; set; }
    public string? albumTitle { get; set; }
    public string? genre { get; set; }
    public string? streamsInMillions { get; set; }
    public int chartPosition { get; set; }
    public int peakPosition { get; set; }
    public int weeksOnChart { get; set; }
    public int weeksAtPeakPosition { get; set; }
}

public sealed record RecentGlobalEvent(string? type, string? summary, string? impactLevel, int week, int year);

public sealed class PopularThemesInfo
{
    public string? Theme { get; set; }
    public int ThemeRating { get; set; }
}

/// <summary>
/// Also carries the builder's notice that no trend is active, in Trend and with a rating of 0.
/// </summary>
public sealed class SeasonalTrendsInfo
{
    public string? Trend { get; set; }
    public int TrendRating { get; set; }
}

/// <summary>
/// One key with its value; the value may be null, the key starts out empty.
/// </summary>
public sealed class PlayerStateRow
{
    public string StateKey { get; set; } = "";
    public string? StateValue { get; set; }
}
