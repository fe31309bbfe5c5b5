using System.Diagnostics;

namespace KEL.Bench;

/// <summary>What a week costs in a young world and in one that has lived for ten years.</summary>
internal static class Weeks
{
    private const int Measured = 9;
    private const int DaysToOldAge = 10 * 52 * 7;

    private static readonly Dictionary<string, (int Calls, double Milliseconds)> statements = [];

    /// <summary>A career of ten years in its first slot.</summary>
    public static string OldCareer => Kept("old");

    public static void Measure()
    {
        var young = MeasureWorld("young");
        GrowOld();
        Trace();
        var old = MeasureWorld("old");
        Figure.Print("growth.ratio", old / young);
        Screens.Measure("screen.ms");
        Figure.Print("memory.mb", Process.GetCurrentProcess().WorkingSet64 / 1048576.0);
        PrintDearestStatements();
    }

    /// <summary>Beside the other things that can be built anew.</summary>
    public static string Kept(string career) =>
        Path.Combine(AppContext.BaseDirectory, $"{career}-{new FileInfo($"{Folders.Shipped}/PlayerData.db").LastWriteTimeUtc.Ticks}");

    /// <summary>From now on notes what each statement costs.</summary>
    public static void Trace() => Db.Trace((sql, milliseconds) =>
    {
        var (calls, sum) = statements.GetValueOrDefault(sql);
        statements[sql] = (calls + 1, sum + milliseconds);
    });

    /// <returns>What the market pass costs for each live release.</returns>
    public static double MeasureWorld(string name)
    {
        // Without a slot nothing is written to the disk.
        var slot = GameManager.savefileNum;
        GameManager.savefileNum = 0;
        Figure.Print($"week.{name}.ms", Figure.Median(Measured, () => Play(7)));

        var live = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM songs WHERE Released = 1");
        var update = Figure.Median(5, () => Undone(() => Db.Execute("""
            UPDATE songs SET StreamsLWUSA = StreamsLWUSA + 1, StreamsLWUK = StreamsLWUK + 1, StreamsLWEU = StreamsLWEU + 1, StreamsLWLocal = StreamsLWLocal + 1,
                TotalStreamsUSA = TotalStreamsUSA + 1, TotalStreamsUK = TotalStreamsUK + 1, TotalStreamsEU = TotalStreamsEU + 1, TotalStreamsLocal = TotalStreamsLocal + 1
            WHERE Released = 1
            """)));
        var pass = Figure.Median(5, () => Undone(() =>
        {
            foreach (var (_, work) in MarketPass.Steps())
                work();
        }));
        Figure.Print($"pass.{name}.ratio", pass / update);
        GameManager.savefileNum = slot;
        return pass / live;
    }

    /// <summary>Ten years take minutes, so the aged career is kept.</summary>
    private static void GrowOld()
    {
        var kept = OldCareer;
        GameManager.ReturnToMainMenu();
        if (!Directory.Exists(kept))
        {
            Careers.Open();
            Play(DaysToOldAge);
            GameManager.ReturnToMainMenu();
            Keep(kept);
        }
        Restore(kept, "save.mb");
    }

    /// <summary>Keeps the career of the first slot.</summary>
    public static void Keep(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var file in Directory.GetFiles(Folders.Data, "Save 1.*"))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
    }

    /// <summary>Goes on with a kept career, and tells under this name how large it is.</summary>
    public static void Restore(string folder, string figure)
    {
        foreach (var file in Directory.GetFiles(folder))
            File.Copy(file, Path.Combine(Folders.Data, Path.GetFileName(file)), overwrite: true);
        Figure.Print(figure, new FileInfo(Path.Combine(folder, "Save 1.db")).Length / 1048576.0);
        Careers.Open();
    }

    private static void Play(int days)
    {
        var item = Begin("Relax", days);
        new Robot(1).PlayOn();
        item.Object.Destroy();
    }

    public static Item Begin(string activity, int days)
    {
        var item = new SceneObject("Activity").Add<Item>();
        (item.ItemTag, item.DaysToIncrease, item.lastMenu) = (activity, days, true);
        item.ProcessItem();
        return item;
    }

    private static void Undone(Action work)
    {
        Db.BeginTransaction();
        work();
        Db.Rollback();
    }

    public static void PrintDearestStatements()
    {
        foreach (var (sql, (calls, milliseconds)) in statements.OrderByDescending(entry => entry.Value.Milliseconds).Take(12))
        {
            var line = string.Join(' ', sql.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
            Console.WriteLine($"{milliseconds,8:0} ms {calls,6} x  {line[..Math.Min(line.Length, 140)]}");
        }
    }
}
