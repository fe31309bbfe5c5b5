/*
 * Passes week and date questions on to ISOWeek and GameCalendar without keeping any state.
 */
using System.Globalization;

namespace KEL;

/// <summary>Doors to <see cref="GameCalendar"/>.</summary>
public static class WeekCalculatorHelper
{
    public static int GetWeeksInYear(int realYear) => ISOWeek.GetWeeksInYear(realYear);

    /// <summary>
    /// Takes a game year, not a calendar year: with 2024 as first year, 3 means 2026 and gives 53.
    /// </summary>
    public static int GetWeeksInGameYear(int gameYear) => GameCalendar.WeeksIn(gameYear);

    public static int GetISOWeekNumber(DateTime date) => ISOWeek.GetWeekOfYear(date);

    public static DateTime ConvertToDateTime(int week, int year, int day) => GameCalendar.DateOf(week, year, day);
}
