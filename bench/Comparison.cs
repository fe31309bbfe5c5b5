namespace KEL.Bench;

/// <summary>What a week of each activity brings at one point of a career, beside what comes by itself to whoever rests.</summary>
internal static class Comparison
{
    private const int Weeks = 12;

    private static readonly string[] activities = ["relax", "practise", "write", "record", "film", "tour", "holiday"];

    /// <param name="folders">Careers that were left; none for a new one.</param>
    public static void Tell(string[] folders)
    {
        Console.WriteLine("career | a week of | money | known (%) | followers | XP | health | ideas | mood");
        foreach (var folder in folders.DefaultIfEmpty(""))
        {
            double[]? rest = null;
            foreach (var activity in activities)
            {
                var week = Live(folder, activity);
                rest ??= week;
                // Health, ideas and mood are told as they are: rest changes them, too.
                var told = week.Select((value, at) => at < 4 && activity != "relax" ? value - rest[at] : value).ToArray();
                Console.WriteLine($"{(folder == "" ? "new" : Path.GetFileName(folder))} | {activity} | {told[0]:n0} | {told[1]:0.0} | {told[2]:n0} | {told[3]:0.0} | {told[4]:0} | {told[5]:0} | {told[6]:0}");
            }
        }
    }

    private static double[] Live(string folder, string activity)
    {
        Lives.Begin(folder == "" ? null : folder);
        if (folder == "")
            Careers.Create(1);
        (Attributes.health, Attributes.creativity, Attributes.happiness) = (70, 50, 70);
        var life = new Life(new Plan(SongsAYear: 50) { Repeats = activity }, new Chronicle(activity), seed: 1);
        var before = Standing();
        for (var week = 0; week < Weeks; week++)
            life.PlayWeek();
        var after = Standing();
        Lives.End();
        return [.. after.Zip(before, (now, then) => (now - then) / Weeks)];
    }

    private static double[] Standing() =>
    [
        Attributes.money, LevelsManager.ReturnPopularity(), Attributes.Followers,
        Experience.Left, Attributes.health, Attributes.creativity, Attributes.happiness
    ];
}
