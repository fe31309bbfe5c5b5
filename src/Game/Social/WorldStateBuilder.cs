/*
 * Takes a snapshot of the charts, themes and seasonal trends from the open career's database.
 * BuildWorldState runs one query for each part and changes nothing in the game.
 */
namespace KEL;

public static class WorldStateBuilder
{
    /// <summary>
    /// A theme rated 80 or more is popular and one rated 60 or less unpopular; 61 to 79 appears in
    /// neither list.
    /// </summary>
    private const int Popular = 80, Unpopular = 60, MostThemes = 5;

    /// <summary>
    /// An SQL expression, not a number: it adds up the StreamsLW columns of the regions and is put
    /// into the queries of Leaders.
    /// </summary>
    private static readonly string streams = $"({Market.Sum(r => "StreamsLW" + r)} / 1000000)";

    public static CurrentWorldState BuildWorldState()
    {
        var seasons = Db.Query<SeasonalTrendsInfo>("SELECT Trend, TrendRating FROM ActiveSeasonalTrends");
        // Readers thus find at least one entry, even without a trend.
        if (seasons.Count == 0)
            seasons.Add(new() { Trend = "No active seasonal trends" });
        return new()
        {
            TurnWeek = GameManager.week, TurnYear = GameManager.year, TurnDay = GameManager.day,
            totalArtists = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM bands"),
            activeSeasonalTrends = seasons,
            popularThemeTrends = Db.Query<PopularThemesInfo>(
                "SELECT Theme, ThemeRating FROM themetrends WHERE ThemeRating >= ? ORDER BY ThemeRating DESC LIMIT ?", Popular, MostThemes),
            unpopularThemeTrends = Db.Query<PopularThemesInfo>(
                "SELECT Theme, ThemeRating FROM themetrends WHERE ThemeRating <= ? ORDER BY ThemeRating LIMIT ?", Unpopular, MostThemes),
            trendingArtists = Db.Query<TopArtistInfo>("""
                SELECT RankGlobal AS rankPosition, RawStreams AS rawStreams, RawSales AS rawSales, artists_chart.Genre AS genre, bands.gender AS gender,
                    vedizaUsername AS handle, vedizaDisplayName AS displayName
                FROM artists_chart JOIN bands ON artists_chart.Artist = bands.name WHERE RankGlobal <= 10
                """),
            topSingles = Db.Query<TopSinglesInfo>(Leaders("singleTitle"), "Single"),
            topAlbums = Db.Query<TopAlbumsInfo>(Leaders("albumTitle"), "Album")
        };
    }

    /// <summary>
    /// The title becomes a column name in the SQL and must match the property of the row type,
    /// "singleTitle" or "albumTitle". A record at position 0 is left out, as only 1 to 3 pass.
    /// </summary>
    private static string Leaders(string title) => $"""
        SELECT Artist AS artist, Title AS {title}, Genre AS genre, {streams} AS streamsInMillions, ChartTWGlobal AS chartPosition,
            ChartPeakGlobal AS peakPosition, ChartWkGlobal AS weeksOnChart, PeakWksGlobal AS weeksAtPeakPosition
        FROM Discs WHERE DiscFormat = ? AND ChartTWGlobal BETWEEN 1 AND 3 ORDER BY ChartTWGlobal
        """;
}
