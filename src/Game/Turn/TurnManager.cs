using System.Collections;

namespace KEL;

/// <summary>The hooks of the turn: each runs its part of the <see cref="TurnTable"/>, and the turn waits for it.</summary>
public static partial class TurnManager
{
    /// <summary>The calendar has just turned to this day. Monday comes as day 8 of the old week.</summary>
    public static IEnumerator OnDayAdvanced(int day, int week, int year)
    {
        Log.Info($"[TurnManager] Day advanced: Day {day}, Week {week}, Year {year}");
        return day is > 1 and < 8 ? TurnTable.Run(Place.EveryMorning, Place.TuesdayMorning + (day - 2)) : TurnTable.Run(Place.EveryMorning);
    }

    /// <summary>The week that ends, while its streams are still the latest ones.</summary>
    public static IEnumerator OnWeekAdvanced(int newWeek, int currentYear)
    {
        Log.Info($"[TurnManager] Week advanced to {newWeek}, Year {currentYear}");
        return TurnTable.Run(Place.WeekEnd);
    }

    /// <summary>Despite its name it comes every fourth week, and again with each activity that begins in it.</summary>
    public static IEnumerator OnYearAdvanced(int newYear)
    {
        Log.Info($"[TurnManager] Year advanced to {newYear}");
        return TurnTable.Run(Place.FourthWeek);
    }

    public static string GetCurrentGameDate() => StoredDate.Today;

    public static bool IsWeekOfMonth(int weekNumber) => weekNumber == GameManager.week % 4;
}
