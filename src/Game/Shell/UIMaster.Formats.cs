/*
 * Turns the game's week, year and day into dates, and numbers into text for the screens. Dates go
 * through ConvertToDateTime to GameCalendar, so the calendar's rules stay in one place; short
 * numbers come from ShortNumber. Weekdays count from 1 for Monday to 7 for Sunday throughout.
 */
namespace KEL;

/// <summary>What dates and numbers look like on every screen.</summary>
public partial class UIMaster
{
    /// <summary>The start year that was asked for last.</summary>
    public static int StartYear { get; set; }

    public static int ConvertGameYearToRealYear(int gameYear) => GameCalendar.RealYear(gameYear);

    public static string ConvertToDate(int week, int year, int day) => ConvertToDateTimeString(week, year, day, "MMMM d, yyyy");

    /// <summary>
    /// Month and day names follow the current culture, as no other is given.
    /// </summary>
    public static string ConvertToDateTimeString(int week, int year, int day, string format) =>
        ConvertToDateTime(week, year, day).ToString(format);

    public static int ConvertToMonth(int week, int year, int day) => ConvertToDateTime(week, year, day).Month;

    public static DateTime ConvertToDateTime(int week, int year, int day) => GameCalendar.DateOf(week, year, day);

    /// <summary>For developers: sets the clock and nothing else.</summary>
    public static void JumpToGameDateAndResolve(int gameWeek, int gameYear, int day)
    {
        (GameManager.week, GameManager.year, GameManager.day) = (gameWeek, gameYear, day);
        Log.Info($"[DEBUG]  Game clock forced to  Week {gameWeek}, Year {gameYear}, Day {day}.");
        Log.Info("[DEBUG]  ConvertToDateTimeString returned →  " + ConvertToDateTimeString(gameWeek, gameYear, day, "yyyy-MM-dd  (ddd)"));
    }

    /// <summary>
    /// A number outside 1 to 7 counts as Monday, whereas DayOfWeekNum answers 0 for a name it
    /// doesn't know.
    /// </summary>
    public static string DayOfWeek(int Day) => Day switch
    {
        2 => "Tuesday",
        3 => "Wednesday",
        4 => "Thursday",
        5 => "Friday",
        6 => "Saturday",
        7 => "Sunday",
        _ => "Monday"
    };

    public static string AddOrdinal(int num)
    {
        // Zero and negative numbers get no suffix.
        if (num <= 0)
            return num.ToString();
        // The last two digits are tested first: 112 leaves 12 and gets "th", while 122 leaves 22,
        // then 2, and gets "nd".
        var suffix = num % 100 is 11 or 12 or 13 ? "th" : (num % 10) switch { 1 => "st", 2 => "nd", 3 => "rd", _ => "th" };
        return num.ToString() + suffix;
    }

    public static string ConvertNumberToShortFormat(long num) => ShortNumber.Count(num);

    public static string FormatMoney(float amount) => ShortNumber.Money(amount);

    /// <summary>An amount of cash as the player has it; debts have their sign before the currency.</summary>
    public static string Dollars(float amount) => (amount <= -1 ? "-$" : "$") + FormatMoney(MathF.Truncate(MathF.Abs(amount)));

    /// <summary>What the player has, or owes, as a sentence.</summary>
    internal static string Cash => Attributes.money <= -1 ? $"You owe {Dollars(-Attributes.money)}." : $"You have {Dollars(Attributes.money)}.";

    /// <summary>
    /// Writes the whole sum with group separators, where the float overload shortens it. An int
    /// argument lands here, since long converts to float but not the other way.
    /// </summary>
    public static string Dollars(long amount) => (amount < 0 ? "-$" : "$") + Math.Abs(amount).ToString("N0");

    /// <summary>
    /// Rounds to one decimal and then to a whole number, halves going to the even one: 7.46 becomes
    /// 7.5 and then 8, but 6.5 becomes 6.
    /// </summary>
    public static string GetRoundedReviewScore(float tScore) =>
        MathF.Round(MathF.Round(tScore * 10) / 10).ToString();

    /// <summary>How often radio plays a single.</summary>
    public static string GetRotationLevel(int rotationLevel) => rotationLevel switch
    {
        0 => "Intro Rotation",
        1 => "Light Rotation",
        2 => "Medium Rotation",
        3 => "Heavy Rotation",
        4 => "Power Rotation",
        5 => "Recurrent Rotation",
        6 => "Gold Rotation",
        7 => "Removed",
        _ => "Unknown Rotation Level"
    };

    /// <summary>
    /// Runs from 7 on Monday down to 1 on Sunday; Monday means the next one, so it isn't 0.
    /// </summary>
    public static int DaysUntilMonday(int currentDay) => currentDay == 1 ? 7 : 8 - currentDay;

    public static int DayOfWeekNum(string day) => day switch
    {
        "Monday" => 1,
        "Tuesday" => 2,
        "Wednesday" => 3,
        "Thursday" => 4,
        "Friday" => 5,
        "Saturday" => 6,
        "Sunday" => 7,
        _ => 0
    };

    public static int WeeksUntilEvent(int futureWeek)
    {
        // The remainder can be negative, so a year is added and the remainder taken again. From
        // week 50 to week 3 in a year of 52: -47, then 5. The current week gives 0.
        var weeksInYear = GameCalendar.WeeksIn(GameManager.year);
        return ((futureWeek - GameManager.week) % weeksInYear + weeksInYear) % weeksInYear;
    }
}
