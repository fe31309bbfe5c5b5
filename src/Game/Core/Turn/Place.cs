namespace KEL;

/// <summary>Where in the week a piece of work has its place, in the order of time.</summary>
public enum Place
{
    /// <summary>Every day, and each weekday, while the calendar shows it.</summary>
    EveryDay, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday, Sunday,

    /// <summary>
    /// Every day, and each weekday, when the calendar has just turned to it. Monday's comes as day 8 of the old week and has no
    /// place of its own: the week ends then.
    /// </summary>
    EveryMorning, TuesdayMorning, WednesdayMorning, ThursdayMorning, FridayMorning, SaturdayMorning, SundayMorning,

    /// <summary>Sunday night: the streams are still the old week's, and so is <see cref="GameManager.week"/>.</summary>
    WeekEnd,

    /// <summary>The market's pass over every release in the world.</summary>
    Market,

    /// <summary>The week's business. The calendar stands on Monday of the new week; in the last one of a year its number is one too high.</summary>
    Business,

    /// <summary>Only when a year has ended: the calendar stands in the first week of the new one.</summary>
    YearEnd,

    /// <summary>Monday of the new week, when all the business of the old one is done.</summary>
    NewWeek,

    /// <summary>Every fourth week, among its business and again with each activity begun in it: repeating must change nothing.</summary>
    FourthWeek
}
