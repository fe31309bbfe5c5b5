/*
 * Keeps one ThemeTrends row per theme in the save, in which ThemeRating is how the theme is liked
 * now and LastThemeRating parks its ordinary rating while IsSeasonal is set. The start of a game
 * fills the table, and a shuffle redraws the ordinary ratings. The two seasonal checks use
 * ActiveSeasonalTrends to know which seasons run: starting one parks and replaces the ratings of
 * its themes, ending one puts them back. Songs hold their own copy of the rating, so both checks
 * finish by copying the new values to the songs concerned.
 */
namespace KEL;

/// <summary>How popular each song theme is in this career: drawn at its start, shuffled every second year, lifted by seasons.</summary>
public static class ThemesManager
{
    /// <summary>Only themes out of season are liked less.</summary>
    internal const int LeastOrdinary = 50;

    /// <summary>
    /// WorthTelling is inclusive: a lasting rating of 67 is reported as a loss of 33%, one of 68
    /// isn't mentioned.
    /// </summary>
    private const int OffSeasonRating = 25, WorthTelling = 67;

    public static void OnStartGame()
    {
        // Read once before the loop, so that a theme with a row is updated and a missing one
        // inserted; a second run adds no second row.
        var known = Db.Query<ThemeTrend>("SELECT * FROM ThemeTrends").Select(t => t.ThemeID).ToHashSet();
        foreach (var theme in Catalogue.Query<Theme>("SELECT * FROM Themes"))
        {
            var rating = OrdinaryRating();
            if (known.Contains(theme.ThemeID))
            {
                Db.Execute("UPDATE ThemeTrends SET ThemeRating = ?, IsSeasonal = false WHERE ThemeID = ?", rating, theme.ThemeID);
            }
            else
            {
                Db.Execute("INSERT INTO ThemeTrends (ThemeID, Theme, ThemeRating, IsSeasonal) VALUES (?, ?, ?, false)",
                    theme.ThemeID, theme.ThemeName, theme.RequiresOffseason ? OffSeasonRating : rating);
            }
        }
        Log.Info("Theme trends updated in player data");
    }

    public static void ShuffleRatingsForNonSeasonalThemes()
    {
        Log.Info("Shuffling Ratings for Non-Seasonal Themes");
        // Whether a theme rests out of season stands in the catalogue, not in the trend rows, so
        // the ids are fetched first and checked row by row.
        var resting = Catalogue.Query<Theme>("SELECT * FROM Themes WHERE RequiresOffseason = 1").Select(t => t.ThemeID).ToHashSet();
        foreach (var trend in Db.Query<ThemeTrend>("SELECT * FROM ThemeTrends"))
        {
            var rating = OrdinaryRating();
            if (resting.Contains(trend.ThemeID))
                rating = OffSeasonRating;
            // A theme in season returns to its new rating when the season ends.
            var column = trend.IsSeasonal ? "LastThemeRating" : "ThemeRating";
            // A column name can't be bound as a parameter, so it is put into the text; it is one
            // of the two fixed names above, while the values stay bound.
            Db.Execute($"UPDATE ThemeTrends SET {column} = ? WHERE ThemeID = ?", rating, trend.ThemeID);
        }
    }

    /// <summary>The calendar's week. Seasons change before the year does: the week after its last one is the next year's first.</summary>
    public static int GetRelativeWeekNumber(int week, int year) => GameCalendar.DayOf(GameCalendar.DateOf(week, year, 1)).Week;

    public static void CheckForSeasonalTrendsStarting()
    {
        var week = GetRelativeWeekNumber(GameManager.week, GameManager.year);
        var lifted = new List<int>();
        // Both ends count: a season from week 10 to 14 matches in weeks 10 and 14 alike.
        foreach (var trend in Catalogue.Query<SeasonalTrend>("SELECT * FROM SeasonalTrends WHERE StartWeek <= ? AND EndWeek >= ?", week, week))
        {
            // A season matches in each week of its span. Without this check its rating would be
            // drawn anew at every call, and a second active row inserted.
            if (IsRunning(trend))
            {
                Log.Info("Seasonal Trend Already Active: " + trend.Trend);
                continue;
            }

            Log.Info("Seasonal Trend Started: " + trend.Trend);
            // Drawn once per season, so its themes share one rating.
            var rating = SeasonalRating(trend.TrendLevel);
            Db.Execute("INSERT INTO ActiveSeasonalTrends (TrendID, Trend, TrendRating) VALUES (?, ?, ?)", trend.TrendID, trend.Trend, rating);
            foreach (var theme in ThemesOf(trend))
            {
                // Parking has to come before the next update overwrites ThemeRating. The condition
                // on isSeasonal protects the parked value when seasons overlap: a theme at 70 is
                // lifted to 130 with 70 parked, and a second season at 180 changes ThemeRating
                // only, so 70 is still there to return to.
                Db.Execute("UPDATE ThemeTrends SET LastThemeRating = ThemeRating, isSeasonal = true  WHERE ThemeID = ? AND isSeasonal = false", theme);
                Db.Execute("UPDATE ThemeTrends SET ThemeRating = ? WHERE ThemeID = ?", rating, theme);
                lifted.Add(theme);
            }
        }
        UpdateSongThemeRatingsForSeasonalTrends(lifted);
    }

    public static void CheckForSeasonalTrendsEnding()
    {
        var week = GetRelativeWeekNumber(GameManager.week, GameManager.year);
        var over = new List<int>();
        // The second condition handles the turn of the year: a season that ends in week 52 is
        // never below the current week, so weeks 1 to 3 pick it up. Seasons long over match as
        // well, and End sorts them out.
        foreach (var trend in Catalogue.Query<SeasonalTrend>("SELECT * FROM SeasonalTrends WHERE EndWeek < ? OR (EndWeek >= 52 AND ? <= 3)", week, week))
        {
            // End answers true only for a season that was still running, so ratings are put back
            // once and not on each later week.
            if (!End(trend))
                continue;
            foreach (var theme in ThemesOf(trend))
            {
                // Such a theme gets the season's own off-season value, whatever rating was parked
                // for it.
                if (trend.RequiresOffSeason)
                    Db.Execute("UPDATE ThemeTrends SET IsSeasonal = false, ThemeRating = ? WHERE ThemeID = ?", trend.OffSeasonPopularity, theme);
                else
                    ReturnToLastRating(theme);
                over.Add(theme);
            }
        }
        // Comes after the loop because it reads the ratings just written to ThemeTrends.
        UpdateSongThemeRatingsForSeasonalTrends(over);
    }

    /// <summary>
    /// Looks at no week: whichever seasons have an active row are ended, and their themes get the
    /// parked rating back.
    /// </summary>
    public static void EndAllActiveSeasonalTrends()
    {
        foreach (var trend in Catalogue.Query<SeasonalTrend>("SELECT * FROM SeasonalTrends"))
        {
            if (!End(trend))
                continue;
            foreach (var theme in ThemesOf(trend))
                ReturnToLastRating(theme);
        }
    }

    /// <summary>Songs of these themes come into fashion with their season, and leave with it.</summary>
    public static void UpdateSongThemeRatingsForSeasonalTrends(List<int> ThemeIDList)
    {
        if (ThemeIDList.Count == 0)
        {
            Log.Info("No ThemeIDList provided");
            return;
        }
        // Builds one placeholder per id, so three ids give "?, ?, ?". An id listed twice, from two
        // seasons sharing a theme, does no harm inside IN.
        Db.Execute($"""
            UPDATE Songs SET ThemeRating = t.ThemeRating FROM ThemeTrends t
            WHERE t.ThemeID = Songs.ThemeID AND t.ThemeID IN ({string.Join(", ", ThemeIDList.Select(_ => "?"))})
            """, [.. ThemeIDList.Cast<object>()]);
        Log.Info("Updated song ThemeRatings for seasonal themes");
    }

    /// <summary>The Sunday on which a running season ends.</summary>
    public static DateTime LastDay(SeasonalTrend trend) =>
        GameCalendar.DateOf(GameManager.week, GameManager.year, 7).AddDays(7 * (trend.EndWeek - GetRelativeWeekNumber(GameManager.week, GameManager.year)));

    /// <summary>The themes in season: its last day, and how they are liked from then on.</summary>
    public static Dictionary<int, (DateTime LastDay, int After)> InSeason()
    {
        // Only themes still marked seasonal are kept, so one that has already gone home is left
        // out below even if another of its seasons runs on.
        var usual = Db.Query<ThemeTrend>("SELECT ThemeID, LastThemeRating FROM ThemeTrends WHERE IsSeasonal = true")
            .ToDictionary(theme => theme.ThemeID, theme => theme.LastThemeRating);
        var seasons = from id in Db.Query<int>("SELECT TrendID FROM ActiveSeasonalTrends")
                      let trend = Catalogue.QueryFirstRecord<SeasonalTrend>("SELECT * FROM SeasonalTrends WHERE TrendID = ?", id)
                      where trend is not null
                      from theme in ThemesOf(trend)
                      where usual.ContainsKey(theme)
                      select (theme, LastDay: LastDay(trend), After: trend.RequiresOffSeason ? trend.OffSeasonPopularity : usual[theme]);
        // Tuples compare by their first element, so for a theme in two seasons the earlier last
        // day wins, together with its own rating; the lower rating decides only between equal
        // days. A season ending on 10 June with 60 beats one ending on 1 July with 25.
        return seasons.GroupBy(season => season.theme).ToDictionary(same => same.Key, same => same.Select(season => (season.LastDay, season.After)).Min());
    }

    /// <summary>What a theme takes from its song for most of its time, where that is much; else empty.</summary>
    /// <param name="rating">How the theme is liked now.</param>
    internal static string Loss(int theme, int rating) =>
        (InSeason().TryGetValue(theme, out var season) ? season.After : rating) is var lasting && lasting <= WorthTelling
            ? $"Its theme costs it {100 - lasting}% of its streams." : "";

    /// <summary>
    /// The upper bound is exclusive, so this gives 50 to 100.
    /// </summary>
    private static int OrdinaryRating() => Rand.Int(LeastOrdinary, 101);

    /// <summary>
    /// The ranges overlap, and level 1 gives 80 to 124, so a season can rate a theme below a good
    /// ordinary draw. A level outside 1 to 4 gives 0.
    /// </summary>
    private static int SeasonalRating(int level) => level switch
    {
        1 => Rand.Int(80, 125),
        2 => Rand.Int(100, 150),
        3 => Rand.Int(100, 200),
        4 => Rand.Int(120, 225),
        _ => 0,
    };

    private static bool IsRunning(SeasonalTrend trend) =>
        Db.ExecuteScalar<int>("SELECT COUNT(*) FROM ActiveSeasonalTrends WHERE TrendID = ?", trend.TrendID) > 0;

    /// <summary>
    /// Removes the active row and reports whether there was one; putting the ratings back is left
    /// to the caller.
    /// </summary>
    private static bool End(SeasonalTrend trend)
    {
        if (!IsRunning(trend))
            return false;
        Log.Info("Seasonal Trend Ended: " + trend.Trend);
        Db.Execute("DELETE FROM ActiveSeasonalTrends WHERE TrendID = ?", trend.TrendID);
        return true;
    }

    private static IEnumerable<int> ThemesOf(SeasonalTrend trend) =>
        Catalogue.Query<SeasonalTrendTheme>("SELECT * FROM SeasonalTrendThemes WHERE TrendID = ?", trend.TrendID).Select(t => t.ThemeID);

    // A theme that another season has already sent home has no parked rating to return to.
    private static void ReturnToLastRating(int theme) => Db.Execute(
        "UPDATE ThemeTrends SET ThemeRating = LastThemeRating, IsSeasonal = false WHERE ThemeID = ? AND IsSeasonal = true", theme);
}
