using System.Diagnostics;

namespace KEL.Bench;

/// <summary>What a week costs in a young world and in one that has lived for ten years.</summary>
internal static class Weeks
{
    private const int Measured = 9;
    private const int DaysToOldAge = 10 * 52 * 7;

    private static readonly Dictionary<string, (int Calls, double Milliseconds)> statements = [];

    private static DataService Save => Db;

    public static void Measure()
    {
        var young = MeasureWorld("young");
        GrowOld();
        Save.Trace((sql, milliseconds) =>
        {
            var (calls, sum) = statements.GetValueOrDefault(sql);
            statements[sql] = (calls + 1, sum + milliseconds);
        });
        var old = MeasureWorld("old");
        Figure.Print("growth.ratio", old / young);
        MeasureScreens();
        Figure.Print("memory.mb", Process.GetCurrentProcess().WorkingSet64 / 1048576.0);
        PrintDearestStatements();
    }

    /// <summary>The slowest one counts, from the press to the next frame.</summary>
    private static void MeasureScreens()
    {
        List<(string Name, Action Open)> screens =
        [
            ("activities", XamlManager.NavigateToActivities), ("release", XamlManager.ShowReleaseWizardPopup), ("charts", XamlManager.NavigateToZeroRiziCharts),
            ("songs", XamlManager.NavigateToSongsCatalog), ("releases", UIMaster.ShowReleasesModal), ("streaming", Show.ShowStreamingPlatforms), ("band", UIMaster.ShowBandScreenModal),
            ("contacts", XamlManager.NavigateToRelationships), ("artists", XamlManager.NavigateToOtherArtistsDirectory)
        ];
        var costs = screens.ConvertAll(screen => (screen.Name, Cost: Figure.Median(5, () =>
        {
            screen.Open();
            Loop.Tick(0.02);
        }, after: Leave)));
        costs.Sort((one, other) => other.Cost.CompareTo(one.Cost));
        Figure.Print("screen.ms", costs[0].Cost);
        Console.WriteLine("  " + string.Join(", ", costs.Select(screen => $"{screen.Name} {screen.Cost:0.0}")));
    }

    /// <summary>Closes the screen that was measured; one that stayed open would cost nothing the next time.</summary>
    private static void Leave()
    {
        var main = XamlManager.MainViewModel!;
        if (Popups.Open.Count == 0 && main is { ActiveDialog: null, CurrentScreen: null }) throw new InvalidOperationException("No screen has opened.");
        foreach (var popup in Popups.Open.ToArray()) popup.Hide();
        (main.ActiveDialog, main.CurrentScreen) = (null, null);
        XamlManager.SwitchToUGUI(skipAnimations: true);
        for (var frame = 0; frame < 5; frame++) Loop.Tick(0.05);
    }

    /// <returns>What the market pass costs for each live release.</returns>
    private static double MeasureWorld(string name)
    {
        // Without a slot nothing is written to the disk.
        var slot = GameManager.savefileNum;
        GameManager.savefileNum = 0;
        Figure.Print($"week.{name}.ms", Figure.Median(Measured, () => Play(7)));

        var live = Save.ExecuteScalar<int>("SELECT COUNT(*) FROM songs WHERE Released = 1");
        var update = Figure.Median(5, () => Undone(() => Save.Execute("""
            UPDATE songs SET StreamsLWUSA = StreamsLWUSA + 1, StreamsLWUK = StreamsLWUK + 1, StreamsLWEU = StreamsLWEU + 1, StreamsLWLocal = StreamsLWLocal + 1,
                TotalStreamsUSA = TotalStreamsUSA + 1, TotalStreamsUK = TotalStreamsUK + 1, TotalStreamsEU = TotalStreamsEU + 1, TotalStreamsLocal = TotalStreamsLocal + 1
            WHERE Released = 1
            """)));
        var pass = Figure.Median(5, () => Undone(() =>
        {
            foreach (var (_, work) in Releases.MarketPass()) work();
        }));
        Figure.Print($"pass.{name}.ratio", pass / update);
        GameManager.savefileNum = slot;
        return pass / live;
    }

    /// <summary>Ten years take minutes, so the aged career is kept beside the other things that can be built anew.</summary>
    private static void GrowOld()
    {
        var world = new FileInfo($"{Folders.Shipped}/PlayerData.db");
        var kept = Path.Combine(AppContext.BaseDirectory, $"old-{world.LastWriteTimeUtc.Ticks}");
        GameManager.ReturnToMainMenu();
        if (!Directory.Exists(kept))
        {
            Careers.Open();
            Play(DaysToOldAge);
            GameManager.ReturnToMainMenu();
            Directory.CreateDirectory(kept);
            foreach (var file in Directory.GetFiles(Folders.Data, "Save 1.*")) File.Copy(file, Path.Combine(kept, Path.GetFileName(file)));
        }
        foreach (var file in Directory.GetFiles(kept)) File.Copy(file, Path.Combine(Folders.Data, Path.GetFileName(file)), overwrite: true);
        Careers.Open();
    }

    private static void Play(int days)
    {
        var item = new SceneObject("Activity").Add<Item>();
        (item.ItemTag, item.DaysToIncrease, item.lastMenu) = ("Relax", days, true);
        item.ProcessItem();
        new Robot(1).PlayOn();
        item.Object.Destroy();
    }

    private static void Undone(Action work)
    {
        Save.BeginTransaction();
        work();
        Save.Rollback();
    }

    private static void PrintDearestStatements()
    {
        foreach (var (sql, (calls, milliseconds)) in statements.OrderByDescending(entry => entry.Value.Milliseconds).Take(12))
        {
            var line = string.Join(' ', sql.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
            Console.WriteLine($"{milliseconds,8:0} ms {calls,6} x  {line[..Math.Min(line.Length, 140)]}");
        }
    }
}
