/*
 * Gives a tour its first day as a date.
 */
namespace KEL;

public partial class Tours
{
    /// <summary>
    /// Throws if YearBegin is null or not a number.
    /// </summary>
    public DateTime FirstDay => GameCalendar.DateOf(WeekBegin, int.Parse(YearBegin!), 1);
}
