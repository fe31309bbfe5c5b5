namespace KEL;

/// <summary>Why a tour can't be booked, and from when on it can.</summary>
public sealed partial class TourBooking
{
    /// <summary>None where nothing is in its way.</summary>
    public (string Title, string Reason)? Refusal =>
        Missing ?? (Attributes.CanPay(LaunchCost) ? null : ("Not Enough Cash", "You don't have enough cash for the initial tour costs."));

    /// <summary>What has to be chosen before all else.</summary>
    public (string Title, string Reason)? Missing
    {
        get
        {
            if (string.IsNullOrWhiteSpace(Name))
                return ("Tour Name", "The tour name field is blank. You must give the tour a name.");
            if (SetlistId == 0)
                return ("Setlist Required", "You must create a setlist to book this tour.");
            return IsTaken(Name) ? ("Duplicate Name", "You already have a tour with this name.") : null;
        }
    }

    /// <summary>A tour that was called off before its first show leaves its name to the next.</summary>
    internal static bool IsTaken(string name) => Db.ExecuteScalar<bool>("""
        SELECT EXISTS (SELECT 1 FROM tours JOIN shows ON tourid = tours.RecId WHERE Tour = ? AND COALESCE(canceled, false) = false)
        """, name);

    /// <summary>The Monday two weeks from now, or after the last tour that is booked.</summary>
    /// <returns>With the name of that tour, if it is what a new one waits for.</returns>
    public static (DateTime Date, string? After) FirstFreeDate()
    {
        var first = (Date: GameCalendar.DateOf(GameManager.week + 2, GameManager.year, 1), After: (string?)null);
        foreach (var tour in Db.Query<Tours>("SELECT * FROM tours WHERE COALESCE(PastTour, false) = false"))
        {
            if (Db.QueryFirstRecord<Shows>(
                $"SELECT * FROM shows WHERE tourid = ? AND {PlayerActions.Upcoming} ORDER BY year DESC, week DESC LIMIT 1", tour.RecId) is not { } last)
            {
                continue;
            }
            var rested = GameCalendar.DateOf(last.week + 3, last.year, 1);
            var over = tour.FirstDay.AddDays(7 * tour.TourLength);
            var free = rested > over ? rested : over;
            if (free > first.Date)
                first = (free, tour.Tour);
        }
        return first;
    }

    /// <summary>The next start from which the player has promised nothing else for so many weeks.</summary>
    public static DateTime FreeFrom(DateTime start, int weeks)
    {
        while (Obstacle(start, weeks) is { } promise)
            start = TourPlan.FirstMonday(promise.To).AddDays(7);
        return start;
    }

    /// <summary>What the player has promised in these weeks.</summary>
    internal static Promise? Obstacle(DateTime start, int weeks) =>
        TourPlan.FirstMonday(start) is var monday ? Promises.Obstacle(monday, monday.AddDays(7 * weeks - 1)) : null;
}
