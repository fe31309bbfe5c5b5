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
        var ahead = Save.Query<int>($"""
            SELECT DISTINCT ahead FROM (SELECT strftime('%s', replace(ReleaseDateString, '. ', '-')) - ReleaseDateUNIX AS ahead FROM Discs WHERE ReleaseDateUNIX % {Day} <> 0)
            WHERE ABS(ahead) <= {14 * Hour}
            """);
        var rest = Hour * (ahead.Exists(seconds => seconds > 13 * Hour) ? 14 : ahead.Exists(seconds => seconds < -10 * Hour) ? 12 : 13);
        foreach (var (table, date) in ((string, string)[])[("CalendarEvents", "EventDate"), ("Discs", "ReleaseDateUNIX")])
            Save.Execute($"UPDATE {table} SET {date} = ({date} + {rest}) / {Day} * {Day} WHERE {date} % {Day} <> 0");
    }

    /// <summary>What was planned for a week 53 that the year doesn't have comes in the first week of the next. The rest of such a tour follows it.</summary>
    private static void MendWeeks()
    {
        for (var year = GameManager.year; year < GameManager.year + 3; year++)
        {
            var isNow = (GameManager.week, GameManager.year) == (WeeksOfLongYear, year);
            if (isNow || GameCalendar.WeeksIn(year) == WeeksOfLongYear)
                continue;
            Save.Execute("UPDATE shows SET week = week + 1 WHERE year = ?1 + 1 AND tourid IN (SELECT tourid FROM shows WHERE week = ?2 AND year = ?1)", year, WeeksOfLongYear);
            foreach (var plan in plans)
                Save.Execute($"UPDATE {plan.Table} SET {plan.Week} = 1, {plan.Year} = ?1 + 1 WHERE {plan.Week} = ?2 AND {plan.Year} = ?1", year, WeeksOfLongYear);
        }
    }
}
