using System.Globalization;

namespace KEL;

/// <summary>People have ears for four of the player's records within twelve weeks. Each further one reaches fewer of them.</summary>
internal static class Attention
{
    private const int Records = 4, Weeks = 12;

    /// <summary>Somebody always hears of a record.</summary>
    private const float LeastReach = 0.05f;

    /// <summary>What part of its listeners a record reaches on that date.</summary>
    /// <param name="disc">The record, once it is planned: what is planned later takes nothing from it any more.</param>
    public static float ReachOn(DateTime date, int disc = int.MaxValue)
    {
        var friday = GameCalendar.FridayFrom(date);
        var weeks = Db.Query<long>("SELECT ReleaseDateUNIX FROM Discs WHERE Player = 1 AND Artist = ? AND DiscID < ?", GameManager.bandName, disc)
            .ConvertAll(seconds => (GameCalendar.FridayFrom(GameCalendar.FromSeconds(seconds)) - friday).Days / 7);
        return Math.Max(Part(weeks.Where(week => week <= 0)) * Part(weeks.Where(week => week > 0)), LeastReach);

        static float Part(IEnumerable<int> weeks) => Math.Min(weeks.Select(Math.Abs).Order().Skip(Records - 1).FirstOrDefault(Weeks) / (float)Weeks, 1);
    }

    /// <summary>Whether somebody is among those whom the record reaches.</summary>
    public static bool Finds(float reach) => reach >= 1 || Rand.Real(0, 1) <= reach;

    /// <summary>Says of a date on which a record reaches fewer people from when on it reaches all; else empty.</summary>
    public static string NoteOn(DateTime date)
    {
        var (reach, free) = (ReachOn(date), GameCalendar.FridayFrom(date));
        if (reach >= 1)
            return "";
        while (ReachOn(free) < 1)
            free = free.AddDays(7);
        return string.Create(CultureInfo.InvariantCulture,
            $"You have at least {Records} other records within {Weeks} weeks of this date, so this one reaches only {100 * reach:F0}% of the people it could. On {free:MMMM d}, it would reach everybody.");
    }
}
