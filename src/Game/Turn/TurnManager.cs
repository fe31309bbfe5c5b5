using System.Collections;
using System.Globalization;

namespace KEL;

/// <summary>
/// The hooks through which other systems join the turn: every day, every week, and every fourth week
/// (<see cref="OnYearAdvanced"/>). Each runs its systems one per frame; a failing one stops no other.
/// </summary>
public static partial class TurnManager
{
    public static void OnDayAdvanced(int day, int week, int year) => Log.Info($"[TurnManager] Day advanced: Day {day}, Week {week}, Year {year}");

    /// <summary>The week that ends, while its streams are still the latest ones.</summary>
    public static IEnumerator OnWeekAdvanced(int newWeek, int currentYear)
    {
        Log.Info($"[TurnManager] Week advanced to {newWeek}, Year {currentYear}");
        yield break;
    }

    public static void OnYearAdvanced(int newYear) => Log.Info($"[TurnManager] Year advanced to {newYear}");

    public static string GetCurrentGameDate() =>
        WeekCalculatorHelper.ConvertToDateTime(GameManager.week, GameManager.year, GameManager.day).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public static bool IsGameDay(string dayName) =>
        string.Equals(UIMaster.DayOfWeek(GameManager.day), dayName, StringComparison.OrdinalIgnoreCase);

    public static bool IsWeekOfMonth(int weekNumber) => weekNumber == GameManager.week % 4;
}
