namespace KEL;

/// <summary>Four of the player's records within twelve weeks reach all their listeners. Each further one reaches fewer.</summary>
internal static class Attention
{
    private const int Records = 4, Weeks = 12;

    /// <summary>The least part of its listeners that a record reaches.</summary>
    private const float LeastReach = 0.01f;

    /// <summary>What part of its listeners a record reaches on that date.</summary>
    /// <param name="disc">The record, once it is planned: what is planned later takes nothing from it any more.</param>
    public static float ReachOn(DateTime date, int disc = int.MaxValue) => ReachBeside(OtherRecords(disc), GameCalendar.FridayFrom(date));

    /// <summary>Says of a date what the records around it cost this one, and the player; else empty.</summary>
    public static string NoteOn(DateTime date)
    {
        var (others, friday) = (OtherRecords(int.MaxValue), GameCalendar.FridayFrom(date));
        var crowd = NoteOnCrowd(others, friday);
        var reach = ReachBeside(others, friday);
        if (reach >= 1)
            return crowd;
        while (ReachBeside(others, friday) < 1)
            friday = friday.AddDays(7);
        return $"{crowd} Too close to your other records: only {100 * reach:F0}% of your listeners notice this one. On {friday:MMMM d}, all of them do.".TrimStart();
    }

    /// <summary>Asks before so many records come out on one day that it ends the player's fame.</summary>
    public static void AskFirst(DateTime date, Action schedule)
    {
        if (NoteOnCrowd(OtherRecords(int.MaxValue), GameCalendar.FridayFrom(date)) is { Length: > 0 } crowd)
            Shell.Question("All on one day?", $"{crowd} Cancel to choose another date.", "Schedule it", "Cancel", schedule, isLoss: true);
        else
            schedule();
    }

    private static string NoteOnCrowd(List<DateTime> others, DateTime friday) => others.Count(other => other == friday) + 1 is >= Releases.SpamReleases and var records
        ? $"{records} records on one day are too much for your fans: you'd lose up to {records * Reception.LossBySpam} points of popularity in each region." : "";

    /// <summary>The Fridays of the player's records in their order, those to come among them.</summary>
    private static List<DateTime> OtherRecords(int before) =>
        Db.Query<long>("SELECT ReleaseDateUNIX FROM Discs WHERE Player = 1 AND Artist = ? AND DiscID < ? AND ReleaseDateUNIX > 0 ORDER BY ReleaseDateUNIX",
            GameManager.bandName, before)
            .ConvertAll(seconds => GameCalendar.FridayFrom(GameCalendar.FromSeconds(seconds)));

    private static float ReachBeside(List<DateTime> others, DateTime friday)
    {
        // The fewest weeks in which this one comes out with as many others as people keep up with, be they earlier or later.
        var weeks = others.Zip(others.Skip(Records - 1), (first, last) => (new[] { last, friday }.Max() - new[] { first, friday }.Min()).Days / 7)
            .Append(Weeks).Min();
        var part = weeks / (float)Weeks;
        // The curve is flat at both ends: a week too early costs little.
        return Math.Max(part * part * (3 - 2 * part), LeastReach);
    }
}
