using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;

namespace KEL.Bench;

/// <summary>The game itself, with its window: how soon it stands there, and what it needs while nobody plays.</summary>
internal static class Window
{
    private const int Starts = 5;
    private const string Wish = "BACKLINE_BENCH", Sign = "figure ";

    /// <summary>After five seconds without a press the window rests.</summary>
    private static readonly TimeSpan untilRest = TimeSpan.FromSeconds(12), watched = TimeSpan.FromSeconds(15);

    /// <param name="career">A folder with a career in its first slot.</param>
    public static void Measure(string career)
    {
        try
        {
            Figure.Print("start.ms", Enumerable.Range(0, Starts).Min(_ => Run("start", career)[0]));
            var idle = Run("idle", career);
            Figure.Print("idle.cpu", idle[0]);
            Figure.Print("idle.mb", idle[1]);
        }
        catch (Win32Exception)
        {
            Console.WriteLine("  start.ms and idle.cpu need a display, or xvfb-run");
        }
    }

    /// <summary>Runs beside the game, in its process.</summary>
    internal static async Task Watch()
    {
        using var process = Process.GetCurrentProcess();
        await Until(() => GameManager.IsReady);
        // The window draws between two frames.
        for (var frame = 0; frame < 2; frame++) await Frame();
        if (Environment.GetEnvironmentVariable(Wish) == "start") Tell((DateTime.Now - process.StartTime).TotalMilliseconds);
        else
        {
            Loop.Post(() => GameManager.startGame(1));
            await Until(() => GameManager.isGameActive);
            await Task.Delay(untilRest);
            process.Refresh();
            var (before, watch) = (process.TotalProcessorTime, Stopwatch.StartNew());
            await Task.Delay(watched);
            process.Refresh();
            Tell((process.TotalProcessorTime - before) / watch.Elapsed * 100);
            Tell(process.WorkingSet64 / 1048576.0);
        }
        process.Kill();
    }

    private static async Task Until(Func<bool> done)
    {
        while (!done()) await Task.Delay(5);
    }

    private static Task Frame()
    {
        var frame = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Loop.Post(frame.SetResult);
        return frame.Task;
    }

    private static void Tell(double figure) => Console.WriteLine(Sign + figure.ToString(CultureInfo.InvariantCulture));

    private static List<double> Run(string wish, string career)
    {
        var folder = Directory.CreateTempSubdirectory("backline-window").FullName;
        foreach (var file in Directory.GetFiles(career)) File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        // Built the same way as the bench, and in a folder of the same name.
        var own = Path.GetRelativePath(Path.Combine(AppContext.BaseDirectory, "../../.."), AppContext.BaseDirectory);
        List<string> words = ["dotnet", Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../src/Desktop", own, "Backline.dll"))];
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null or "") words.InsertRange(0, ["xvfb-run", "-a", "-s", "-screen 0 1920x1080x24"]);
        var start = new ProcessStartInfo(words[0], words.Skip(1)) { RedirectStandardOutput = true, RedirectStandardError = true };
        (start.Environment[Wish], start.Environment["BACKLINE_DATA"], start.Environment["DOTNET_STARTUP_HOOKS"]) = (wish, folder, typeof(Window).Assembly.Location);
        using var process = Process.Start(start)!;
        var complaints = process.StandardError.ReadToEndAsync();
        var said = process.StandardOutput.ReadToEnd();
        Directory.Delete(folder, recursive: true);
        List<double> figures = [.. said.Split('\n').Where(line => line.StartsWith(Sign)).Select(line => double.Parse(line[Sign.Length..], CultureInfo.InvariantCulture))];
        return figures.Count > 0 ? figures : throw new InvalidOperationException("The window tells nothing: " + said + complaints.Result);
    }
}
