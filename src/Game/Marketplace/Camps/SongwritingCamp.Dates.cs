/*
 * Derives a camp's first and last day: two weeks end 13 days after the first day, and a duration
 * of 0 counts as one week.
 */
namespace KEL;

public partial class SongwritingCamp
{
    public DateTime FirstDay => GameCalendar.DateOf(WeekNumber, YearNumber, 1);
    public DateTime LastDay => FirstDay.AddDays(7 * Math.Max(Duration, 1) - 1);
}
