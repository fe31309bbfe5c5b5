using System.Globalization;

namespace KEL;

/// <summary>Weeks of the game calendar. They are ISO's, so that every date is exactly one game day.</summary>
public static class WeekCalculatorHelper
{
    public static int GetWeeksInYear(int realYear) => ISOWeek.GetWeeksInYear(realYear);

    public static int GetWeeksInGameYear(int gameYear) => GetWeeksInYear(UIMaster.ConvertGameYearToRealYear(gameYear));

    public static int GetISOWeekNumber(DateTime date) => ISOWeek.GetWeekOfYear(date);

    public static DateTime ConvertToDateTime(int week, int year, int day) =>
        ISOWeek.GetYearStart(UIMaster.ConvertGameYearToRealYear(year)).AddDays(7 * week + day - 8);

    /// <summary>The game day of a date. Week and year belong together: 30 December may lie in week 1 of the next year.</summary>
    public static (int Week, int Year, int Day) ToGameDay(DateTime date) =>
        (ISOWeek.GetWeekOfYear(date), UIMaster.ConvertToGameYearFromRealYear(ISOWeek.GetYear(date)), ((int)date.DayOfWeek + 6) % 7 + 1);
}
