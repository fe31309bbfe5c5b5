/*
 * Lets the game play in a process of its own, stops it by force or by a file size limit, then
 * opens the same folder here to see what survived. Play starts the process, hands it to a callback
 * and ends it in every case; PlayAndKill adds the timing. The process reports by lines of output:
 * a number for a saved day, "home" and "lost". Delays are random, and the seed is written out so
 * that the same ones can be drawn again.
 */
using System.Diagnostics;

namespace KEL.Tests;

public sealed class KillTests(ITestOutputHelper output) : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("backline").FullName;

    public void Dispose()
    {
        Loop.Reset();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_killed_game_comes_back_whole_at_its_last_save()
    {
        var seed = Environment.TickCount;
        output.WriteLine("seed " + seed);
        var moments = new Random(seed);
        var saved = 0;
        for (var kill = 0; kill < 8; kill++)
        {
            // About half the rounds kill within 2.1 seconds of the start, the others up to 0.6
            // seconds after home. A round that ends before any report returns 0, and Max keeps
            // that from lowering the day already known.
            saved = Math.Max(saved, PlayAndKill(moments.Next(2) == 0 ? moments.Next(1500) : 0, moments.Next(600)));
            using var game = new TestGame(folder);
            output.WriteLine($"killed after day {saved}, used: {TestGame.Slot(1).IsUsed}");
            // An unused slot is right only as long as no save was ever reported.
            if (!TestGame.Slot(1).IsUsed)
            {
                Assert.Equal(0, saved);
                continue;
            }
            game.Load(1);
            var day = PlayerStatsService.GetInt("days", 0);
            // The kill can fall between a save and its report: with 4 reported, the file may hold
            // 5, but never 3.
            Assert.InRange(day, saved, saved + 1);
            Assert.Equal(day, GameManager.oData);
            Assert.Equal("ok", TestGame.Save.ExecuteScalar<string>("PRAGMA integrity_check"));
            Assert.Empty(game.Errors);
            // What was loaded is on the disk, so the next round must not fall below it, reported
            // or not.
            saved = day;
        }
    }

    [Fact]
    public void A_killed_conversion_of_an_old_save_loses_nothing()
    {
        using var game = new TestGame(folder);
        game.Create(1, "Ana", "Old");
        var state = GameManager.createSaveState();
        TestGame.Leave();
        game.MakeOld(1, state);
        // Kept in memory so that each round starts from the same unconverted save.
        var old = Directory.GetFiles(folder, "Save 1.*").ToDictionary(file => file, File.ReadAllBytes);

        var seed = Environment.TickCount;
        output.WriteLine("seed " + seed);
        var moments = new Random(seed);
        for (var kill = 0; kill < 6; kill++)
        {
            Loop.Reset();
            // Deleting first also removes files that the last round added under other endings,
            // which writing the old ones back would leave.
            foreach (var file in Directory.GetFiles(folder, "Save 1.*"))
                File.Delete(file);
            foreach (var (file, content) in old)
                File.WriteAllBytes(file, content);
            // The delay is never 0, so this doesn't wait for home; the kill comes 0.5 to 2.2
            // seconds after the start.
            PlayAndKill(afterStart: moments.Next(500, 2200), afterHome: 0);
            output.WriteLine(string.Join(", ", Directory.GetFiles(folder, "Save 1.*").Select(Path.GetFileName)));
            game.Start();
            game.Load(1);
            Assert.Equal(("Ana Old", 1), (GameManager.bandName, TestGame.Save.ExecuteScalar<int>("SELECT COUNT(*) FROM bandmembers WHERE player = 1")));
        }
    }

    [Fact]
    public void A_full_disk_brings_back_the_last_save()
    {
        // The limit is set through bash, so on other systems the test ends here without checking
        // anything.
        if (!OperatingSystem.IsLinux())
            return;
        var saved = 0;
        // In kilobytes, as ulimit counts them: a shipped database of 3,072,000 bytes gives 3000,
        // and a limit of 5000.
        var newSave = new FileInfo(Path.Combine(Folders.Shipped, "PlayerData.db")).Length / 1024;
        Play(mostKilobytes: (int)newSave + 2000, process =>
        {
            string? line;
            // Ends at "lost" or when the output ends; in the second case line is null and the
            // assertion below fails.
            while ((line = process.StandardOutput.ReadLine()) is not (null or "lost"))
            {
                if (int.TryParse(line, out var day))
                    saved = day;
            }
            // The career goes on from its last save, and the next day has no room either.
            Assert.Equal(("lost", "lost"), (line, process.StandardOutput.ReadLine()));
        });
        using var game = new TestGame(folder);
        game.Load(1);
        Assert.Equal((saved, saved), (PlayerStatsService.GetInt("days", 0), GameManager.oData));
    }

    /// <summary>Lets a process play and kills it: so long after its start, or after it has opened home.</summary>
    /// <returns>The last day that it reported as saved.</returns>
    private int PlayAndKill(int afterStart, int afterHome)
    {
        var saved = 0;
        Play(mostKilobytes: 0, process =>
        {
            var home = new ManualResetEventSlim();
            process.OutputDataReceived += (_, line) =>
            {
                if (int.TryParse(line.Data, out var day))
                    saved = day;
                if (line.Data == "home")
                    home.Set();
            };
            process.BeginOutputReadLine();
            if (afterStart > 0)
                Thread.Sleep(afterStart);
            else
                Assert.True(home.Wait(60_000));
            Thread.Sleep(afterHome);
        });
        // Play has waited for the exit, and with it for the rest of the output, so days printed
        // just before the kill still count.
        return saved;
    }

    /// <param name="mostKilobytes">No file can grow beyond it, as on a full disk; 0 is no limit.</param>
    private void Play(int mostKilobytes, Action<Process> watch)
    {
        var player = Path.Combine(AppContext.BaseDirectory, "Backline.Player.dll");
        // Ignoring XFSZ makes a write beyond the limit fail with an error instead of ending the
        // process. With exec, dotnet takes the place of bash, so Kill hits the game and not a
        // shell around it.
        var start = mostKilobytes == 0
            ? new ProcessStartInfo("dotnet", [player, folder, Folders.Shipped])
            : new ProcessStartInfo("bash",
                ["-c", $"trap '' XFSZ; ulimit -f {mostKilobytes}; exec dotnet \"$0\" \"$1\" \"$2\"", player, folder, Folders.Shipped]);
        start.Environment["DOTNET_EnableWriteXorExecute"] = "0";
        start.RedirectStandardOutput = true;
        using var process = Process.Start(start)!;
        try
        {
            watch(process);
        }
        finally
        {
            // Also runs when the callback throws, so no player keeps writing to a folder that is
            // about to be opened or deleted.
            process.Kill();
            process.WaitForExit();
        }
    }
}
