using System.Globalization;

namespace KEL;

/// <summary>
/// The calendar of the game world, the only one: its weeks are ISO's, so that every date is exactly one game day. The databases
/// store a date as the seconds of its midnight UTC, wherever the machine stands.
/// </summary>
public static class GameCalendar
{
    private const int UsualFirstYear = 2024;

    public static DateTime Today => DateOf(GameManager.week, GameManager.year, GameManager.day);

    /// <summary>The calendar year in which the career began, game year 1.</summary>
    public static int FirstYear => short.TryParse(
        DatabaseSetting.Read("StartYear"), out var year) ? year : UsualFirstYear;

    public static int RealYear(int gameYear) => gameYear + FirstYear - 1;

    public static int GameYear(int realYear) => realYear - FirstYear + 1;

    public static int WeeksIn(int gameYear) => ISOWeek.GetWeeksInYear(RealYear(gameYear));

    /// <param name="day">1 for Monday. Weeks and days beyond the year's or the week's end lead on into the next.</param>
    public static DateTime DateOf(int week, int year, int day) => ISOWeek.GetYearStart(RealYear(year)).AddDays(7 * week + day - 8);

    /// <summary>The game day of a date. Week and year belong together: 30 December may lie in week 1 of the next year.</summary>
    public static (int Week, int Year, int Day) DayOf(DateTime date) =>
        (ISOWeek.GetWeekOfYear(date), GameYear(ISOWeek.GetYear(date)), ((int)date.DayOfWeek + 6) % 7 + 1);

    /// <summary>Whole weeks from this one to a date's.</summary>
    public static int WeeksUntil(DateTime date) => (int)Math.Floor((date - DateOf(GameManager.week, GameManager.year, 1)).TotalDays / 7);

    /// <summary>When a record planned for a date comes out: on the Friday then or after it.</summary>
    public static DateTime FridayFrom(DateTime date) => date.AddDays((DayOfWeek.Friday - date.DayOfWeek + 7) % 7);

    /// <summary>A date as players read it. May is no abbreviation.</summary>
    public static string Text(DateTime date) => date.ToString(date.Month == 5 ? "MMM d, yyyy" : "MMM. d, yyyy");

    /// <summary>"Fri, Jul 4": a day that is near.</summary>
    public static string ShortText(DateTime date) => date.ToString("ddd, MMM d");

    /// <summary>"today", "tomorrow" or "in 5 days".</summary>
    public static string Left(DateTime until) => (until - Today).Days switch { 0 => "today", 1 => "tomorrow", var days => $"in {days} days" };

    /// <summary>The date that <see cref="Text"/> has written; none for anything else.</summary>
    public static DateTime? Read(string text) =>
        DateTime.TryParseExact(text, ["MMM. d, yyyy", "MMM d, yyyy"], CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) ? date : null;

    public static long ToSeconds(DateTime date) => (DateTime.SpecifyKind(date, DateTimeKind.Utc).Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    public static DateTime FromSeconds(long seconds) => DateTime.SpecifyKind(DateTime.UnixEpoch.AddSeconds(seconds), DateTimeKind.Unspecified);

    /// <summary>What stands in the booking calendar from one date to another, both included.</summary>
    public static List<CalendarEvent> Booked(DateTime from, DateTime to) =>
        Db.Query<CalendarEvent>("SELECT * FROM CalendarEvents WHERE EventDate BETWEEN ? AND ?", ToSeconds(from), ToSeconds(to));

    public static void Book(DateTime date, CalendarEvent booking) => Db.Execute("""
        INSERT INTO CalendarEvents (EventDate, EventType, ThirdPartyID, ThirdPartyType, EventName, Purpose, ManagerLogID, isManagerBooked)
        VALUES (?, ?, ?, ?, ?, ?, NULLIF(?, 0), ?)
        """, ToSeconds(date), booking.EventType, booking.ThirdPartyID, booking.ThirdPartyType,
        booking.EventName, booking.Purpose, booking.ManagerLogID, booking.isManagerBooked);
}
