/*
 * Adds the band's streams of the current week to the player's yearly statistics and decides
 * whether the yearly recap can be offered. AddCurrentMonthStreams sums the week in the database
 * and writes into the shared AchievementManager.playerStats, while RuveverivWrappedPolicy judges
 * by its arguments alone.
 */
namespace KEL;

/// <summary>The player's year on Ruveveriv, month by month.</summary>
public static class RuveverivWrapped
{
    /// <summary>The week counts for the month of the day after it.</summary>
    public static void AddCurrentMonthStreams()
    {
        var streams = Db.ExecuteScalar<long>(
            $"SELECT COALESCE(SUM({StreamingStatsSql.RuveverivCurrentWeek}), 0) FROM Songs WHERE Band = ?", GameManager.bandName);
        var year = AchievementManager.playerStats.Ruveveriv;
        // The best week is a maximum, so a second call in the same week leaves it alone, but the
        // month below would be added to again: call this once per week.
        year.biggestStreamWeek = Math.Max(year.biggestStreamWeek, streams);
        switch (UIMaster.ConvertToMonth(GameManager.week, GameManager.year, GameManager.day))
        {
            case 1: year.January += streams; break;
            case 2: year.February += streams; break;
            case 3: year.March += streams; break;
            case 4: year.April += streams; break;
            case 5: year.May += streams; break;
            case 6: year.June += streams; break;
            case 7: year.July += streams; break;
            case 8: year.August += streams; break;
            case 9: year.September += streams; break;
            case 10: year.October += streams; break;
            case 11: year.November += streams; break;
            default: year.December += streams; break;
        }
    }
}

/// <summary>When the year's recap is offered.</summary>
public static class RuveverivWrappedPolicy
{
    internal const int FirstWeek = 50, LastWeek = 52;

    /// <summary>
    /// A ban rules the recap out unless something was streamed: a banned artist in week 50 gets
    /// false with 0 yearly streams and true with 1.
    /// </summary>
    public static bool IsAvailable(int week, string careerType, bool isBanned, long yearlyStreams) =>
        week is >= FirstWeek and <= LastWeek && careerType is CareerKind.Artist or CareerKind.TripleThreat && (!isBanned || yearlyStreams > 0);
}
