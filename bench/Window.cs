using System.ComponentModel;
using System.Diagnostics;

namespace KEL.Bench;

/// <summary>The game itself, with its window: how soon it stands there, and what it needs while nobody plays.</summary>
internal static class Window
{
    private const int Starts = 5, Openings = 4;
    private const string Wish = "BACKLINE_BENCH", Sign = "figure ", First = "first ";

    /// <summary>After five seconds without a press the window rests.</summary>
    private static readonly TimeSpan untilRest = TimeSpan.FromSeconds(12), watched = TimeSpan.FromSeconds(15);

    /// <summary>A running week has its scene by then.</summary>
    private static readonly TimeSpan untilScene = TimeSpan.FromSeconds(6), moving = TimeSpan.FromSeconds(4);

    /// <param name="career">A folder with a career in its first slot.</param>
    public static void Measure(string career)
    {
        try
        {
            Figure.Print("start.ms", Enumerable.Range(0, Starts).Min(_ => Run("start", career)[0].Value));
            MeasureCareer(career, "idle.cpu", "idle.mb", "view.ms", "opened.mb");
            Figure.Print("week.cpu", Run("week", career)[0].Value);
        }
        catch (Win32Exception)
        {
            Console.WriteLine("  start.ms, idle.cpu, view.ms and week.cpu need a display, or xvfb-run");
        }
    }

    /// <summary>What a career needs while nobody plays it, how soon its pages are there, and what it needs after all were open.</summary>
    public static void MeasureCareer(string career, string processor, string memory, string view, string opened)
    {
        var idle = Run("idle", career);
        Figure.Print(processor, idle[0].Value);
        Figure.Print(memory, idle[1].Value);
        var screens = Run("screens", career);
        Screens.Print(view, screens[..^1].FindAll(screen => !screen.Name.StartsWith(First)));
        Screens.Print(view.Replace(".ms", ".first.ms"),
            [.. screens.Where(screen => screen.Name.StartsWith(First)).Select(screen => (screen.Name[First.Length..], screen.Value))]);
        Figure.Print(opened, screens[^1].Value);
    }

    /// <summary>Runs beside the game, in its process.</summary>
    internal static async Task Watch()
    {
        using var process = Process.GetCurrentProcess();
        try
        {
            await Watch(process);
        }
        catch (Exception failure)
        {
            Console.Error.WriteLine(failure);
        }
        process.Kill();
    }

    private static async Task Watch(Process process)
    {
        await Until(() => GameManager.IsReady);
        // The window draws between two frames.
        for (var frame = 0; frame < 2; frame++)
            await Frame(() => { });
        var wish = Environment.GetEnvironmentVariable(Wish);
        if (wish == "start")
        {
            Tell("start", (DateTime.Now - process.StartTime).TotalMilliseconds);
        }
        else
        {
            await Frame(() => GameManager.startGame(1));
            await Until(() => GameManager.isGameActive);
            await (wish switch { "idle" => Rest(process), "week" => LiveOn(process), _ => OpenScreens(process) });
        }
    }

    private static async Task Rest(Process process)
    {
        await Task.Delay(untilRest);
        await Watch(process, watched);
        Tell("mb", process.WorkingSet64 / 1048576.0);
    }

    /// <summary>What a scene that moves takes: days pass on the stage, sixty pictures a second.</summary>
    private static async Task LiveOn(Process process)
    {
        await Task.Delay(untilScene);
        await Frame(Screens.Close);
        await Frame(() => Weeks.Begin("Relax", days: 70));
        using var answers = new Timer(_ => _ = Frame(() => TurnNews.Answer()), null, 0, 100);  // what a day opens would hold it
        await Task.Delay(untilScene);
        await Watch(process, moving);
    }

    private static async Task Watch(Process process, TimeSpan time)
    {
        process.Refresh();
        var (before, watch) = (process.TotalProcessorTime, Stopwatch.StartNew());
        await Task.Delay(time);
        process.Refresh();
        Tell("cpu", (process.TotalProcessorTime - before) / watch.Elapsed * 100);
    }

    /// <summary>From the press to the frame after the one that drew the screen; then the memory that is still taken.</summary>
    private static async Task OpenScreens(Process process)
    {
        List<(string Name, Action Press)> doors = [];
        await Task.Delay(untilRest / 4);
        await Frame(Screens.Close);
        await Frame(() => doors = Screens.Doors());
        foreach (var (name, press) in doors)
        {
            var (first, fastest) = (0.0, double.MaxValue);
            for (var time = 0; time < Openings; time++)
            {
                await Task.Delay(200);
                // Until what was closed has faded away, home takes no presses.
                for (var isHome = false; !isHome;)
                    await Frame(() => isHome = HomeScreen.instance!.HomeTab.TakesPresses);
                var watch = new Stopwatch();
                await Frame(() =>
                {
                    watch.Start();
                    press();
                });
                while (watch.IsRunning)
                {
                    await Frame(() =>
                    {
                        if (Screens.IsOpen())
                            watch.Stop();
                    });
                }

                first = time == 0 ? watch.Elapsed.TotalMilliseconds : first;
                fastest = Math.Min(fastest, watch.Elapsed.TotalMilliseconds);
                await Frame(Screens.Close);
            }
            Tell(name, fastest);
            Tell(First + name, first);
        }
        // No press is felt here, and a running week keeps the window awake just as well.
        await Frame(() => GameManager.currentState = GameManager.State.Loading);
        await Frame(() => GameManager.currentState = GameManager.State.Running);
        await Task.Delay(untilRest);
        process.Refresh();
        Tell("mb", process.WorkingSet64 / 1048576.0);
    }

    private static async Task Until(Func<bool> done)
    {
        while (!done())
            await Task.Delay(5);
    }

    /// <summary>Does it on the game's thread, at the beginning of the next frame.</summary>
    private static Task Frame(Action work)
    {
        var frame = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Loop.Post(() =>
        {
            try
            {
                work();
                frame.SetResult();
            }
            catch (Exception failure)
            {
                frame.SetException(failure);
            }
        });
        return frame.Task;
    }

    private static void Tell(string name, double figure) => Console.WriteLine($"{Sign}{figure} {name}");

    private static List<(string Name, double Value)> Run(string wish, string career)
    {
        var folder = Directory.CreateTempSubdirectory("backline-window").FullName;
        foreach (var file in Directory.GetFiles(career))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        // Built the same way as the bench, and in a folder of the same name.
        var own = Path.GetRelativePath(Path.Combine(AppContext.BaseDirectory, "../../.."), AppContext.BaseDirectory);
        List<string> words = ["dotnet", Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../src/Desktop", own, "Backline.dll"))];
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null or "")
            words.InsertRange(0, ["xvfb-run", "-a", "-s", "-screen 0 1920x1080x24"]);
        var start = new ProcessStartInfo(words[0], words.Skip(1)) { RedirectStandardOutput = true, RedirectStandardError = true };
        (start.Environment[Wish], start.Environment["BACKLINE_DATA"], start.Environment["DOTNET_STARTUP_HOOKS"]) =
            (wish, folder, typeof(Window).Assembly.Location);
        using var process = Process.Start(start)!;
        var complaints = process.StandardError.ReadToEndAsync();
        var said = process.StandardOutput.ReadToEnd();
        Directory.Delete(folder, recursive: true);
        var figures = said.Split('\n').Where(line => line.StartsWith(Sign)).Select(line => line.Split(' ', 3))
            .Select(parts => (parts[2], double.Parse(parts[1]))).ToList();
        return figures.Count > 0 ? figures : throw new InvalidOperationException("The window tells nothing: " + said + complaints.Result);
    }
}
