/*
 * Lets a separate process play, kills it at a random moment and opens its save here, to show that
 * a day reported as saved survives. The rounds share one folder, so each starts from what the
 * earlier ones left there. `PlayAndKill` returns the last day that the process printed, and the
 * test compares it with the day in the loaded save.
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
        // Written to the output so that the same moments can be drawn again after a failure.
        var seed = Environment.TickCount;
        output.WriteLine("seed " + seed);
        var moments = new Random(seed);
        var saved = 0;
        for (var kill = 0; kill < 8; kill++)
        {
            // An `afterStart` of 0 makes `PlayAndKill` wait for home first. The maximum keeps the
            // earlier day when a process dies before it prints one and 0 comes back.
            saved = Math.Max(saved, PlayAndKill(moments.Next(2) == 0 ? moments.Next(1500) : 0, moments.Next(600)));
            using var game = new TestGame(folder);
            output.WriteLine($"killed after day {saved}, used: {TestGame.Slot(1).IsUsed}");
            if (!TestGame.Slot(1).IsUsed)
            {
                Assert.Equal(0, saved);
                continue;
            }
            game.Load(1);
            var day = PlayerStatsService.GetInt("days", 0);
            // The process can die between saving a day and printing it: after a reported 5, the
            // save may hold 5 or 6.
            Assert.InRange(day, saved, saved + 1);
            Assert.Equal(day, GameManager.oData);
            Assert.Equal("ok", TestGame.Save.ExecuteScalar<string>("PRAGMA integrity_check"));
            Assert.Empty(game.Errors);
            // Takes over a day that was saved but not reported, so the next round may not fall
            // behind it.
            saved = day;
        }
    }

    /// <summary>Lets a process play and kills it: so long after its start, or after it has opened home.</summary>
    /// <returns>The last day that it reported as saved.</returns>
    private int PlayAndKill(int afterStart, int afterHome)
    {
        var player = Path.Combine(AppContext.BaseDirectory, "Backline.Player.dll");
        using var process = Process.Start(new ProcessStartInfo("dotnet", [player, folder, Folders.Shipped]) { RedirectStandardOutput = true })!;
        var saved = 0;
        var home = new ManualResetEventSlim();
        process.OutputDataReceived += (_, line) =>
        {
            if (int.TryParse(line.Data, out var day)) saved = day;
            if (line.Data == "home") home.Set();
        };
        process.BeginOutputReadLine();
        if (afterStart > 0) Thread.Sleep(afterStart);
        else Assert.True(home.Wait(60_000));
        Thread.Sleep(afterHome);
        process.Kill();
        // Without a time limit this also waits for the redirected output to be handled, so `saved`
        // holds the last printed day.
        process.WaitForExit();
        return saved;
    }
}
