namespace KEL;

/// <summary>Dates as earlier versions of the game wrote them: at midnight wherever the machine stood, in years that often had a week more.</summary>
public partial class UpgradeDatabase
{
    private const int Hour = 3_600, Day = 24 * Hour, WeeksOfLongYear = 53;

    /// <summary>What is planned by week and year.</summary>
    private static readonly (string Table, string Week, string Year)[] plans =
    [
        ("tours", "WeekBegin", "YearBegin"), ("tours", "PresaleWeek", "PresaleYear"), ("tours", "GeneralWeek", "GeneralYear"), ("shows", "week", "year"),
        ("SongwritingCampAttendance", "ScheduledWeek", "ScheduledYear"), ("PlayerSchedule", "StartWeek", "StartYear")
    ];

    /// <summary>Moves every date to midnight UTC, where the calendar looks for it.</summary>
    private static void MendDates()
    {
        // A record has its date as a text too. That tells how far ahead of UTC the machine was, where thirteen hours aren't the right guess.
        var ahead = Db.Query<int>($"""
            SELECT DISTINCT ahead FROM (SELECT strftime('%s', replace(ReleaseDateString, '. ', '-')) - ReleaseDateUNIX AS ahead FROM Discs WHERE ReleaseDateUNIX % {Day} <> 0)
            WHERE ABS(ahead) <= {14 * Hour}
            """);
        var rest = Hour * (ahead.Exists(seconds => seconds > 13 * Hour) ? 14 : ahead.Exists(seconds => seconds < -10 * Hour) ? 12 : 13);
        foreach (var (table, date) in ((string, string)[])[("CalendarEvents", "EventDate"), ("Discs", "ReleaseDateUNIX")])
            Db.Execute($"UPDATE {table} SET {date} = ({date} + {rest}) / {Day} * {Day} WHERE {date} % {Day} <> 0");
    }

    /// <summary>
    /// A week 53 that the year doesn't have is the first of the next, and what was planned for it comes then. A career that was saved
    /// in it lives these days under the old name, with all that was planned for either. The rest of a tour follows it.
    /// </summary>
    private static void MendWeeks()
    {
        for (var year = GameManager.year; year < GameManager.year + 3; year++)
        {
            if (GameCalendar.WeeksIn(year) == WeeksOfLongYear)
                continue;
            Db.Execute("""
                UPDATE shows SET week = week + 1 WHERE year = ?1 + 1
                    AND tourid IN (SELECT tourid FROM shows WHERE week = ?2 AND year = ?1) AND tourid IN (SELECT tourid FROM shows WHERE week = 1 AND year = ?1 + 1)
                """, year, WeeksOfLongYear);
            var (missing, first) = ((WeeksOfLongYear, year), (1, year + 1));
            var (from, to) = missing == (GameManager.week, GameManager.year) ? (first, missing) : (missing, first);
            foreach (var plan in plans)
                Db.Execute($"UPDATE {plan.Table} SET {plan.Week} = ?3, {plan.Year} = ?4 WHERE {plan.Week} = ?1 AND {plan.Year} = ?2", from.Item1, from.Item2, to.Item1, to.Item2);
        }
    }
}
