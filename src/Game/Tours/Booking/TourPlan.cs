namespace KEL;

/// <summary>Draws the dates of a tour and a hall for each.</summary>
public static class TourPlan
{
    public const string World = "World";

    private const int DatesAWeek = 4;

    /// <summary>A world tour visits the regions in one of these orders.</summary>
    private static readonly (int From, string[] Regions)[] routes =
    [
        (66, ["Oceania", "Japan", "South Korea", "Africa", "Europe", "UK", "Latin America", "Canada", "USA"]),
        (33, ["Oceania", "Japan", "South Korea", "Africa", "Latin America", "Canada", "USA", "Europe", "UK"]),
        (1, ["Latin America", "Canada", "USA", "Japan", "South Korea", "Africa", "Europe", "UK", "Oceania"])
    ];

    /// <summary>The Monday of a tour's first week. One that starts on a Sunday has its first evening in the week after.</summary>
    public static DateTime FirstMonday(DateTime start)
    {
        var day = start.DayOfWeek == DayOfWeek.Sunday ? start.AddDays(1) : start;
        return day.AddDays(1 - GameCalendar.DayOf(day).Day);
    }

    /// <summary>An evening every day or two, in as many weeks as the tour is long.</summary>
    public static List<VenueListViewItem> Draw(string region, string size, DateTime start, int weeks)
    {
        var (monday, week, day) = (FirstMonday(start), 0, (int)start.DayOfWeek);
        var roll = Rand.Int(1, 100);
        var route = routes.First(route => roll >= route.From).Regions;
        var slots = weeks * DatesAWeek;
        var dates = new List<(string Region, DateTime Day)>();
        for (var slot = 0; slot < slots; slot++)
        {
            var step = Rand.Int(1, 3);
            // Who has played more than a week's share rests a day: the last week wants its evenings, too.
            if (7 * slot > (7 * week + day - (int)start.DayOfWeek) * DatesAWeek)
                step = 2;
            if (day + step > 7)
                (week, day) = (week + 1, step);
            else
                day += step;
            if (week >= weeks)
                break;
            dates.Add((region == World ? route[Stop(slot, slots / route.Length, route.Length)] : region, monday.AddDays(7 * week + day - 1)));
        }
        return
        [
            .. dates.GroupBy(date => date.Region, date => date.Day).SelectMany(days => TourRoute.Through(HallsOf(days.Key), days.Count())
                .Zip(days, (hall, day) => new VenueListViewItem { Date = day }.MoveTo(hall)))
        ];

        List<Venues> HallsOf(string place) => Catalogue.Query<Venues>("SELECT * FROM venues WHERE Size = ? AND Location = ? ORDER BY RANDOM()", size, place);
    }

    private static int Stop(int slot, int length, int stops) => length == 0 ? stops - 1 : Math.Min(slot / length, stops - 1);
}
