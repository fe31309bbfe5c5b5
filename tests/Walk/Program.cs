/*
 * Starts the desktop application as a player would, walks the song road with a Pointer and prints
 * one verdict for the walk and one for the log. Walk runs on the window's own thread from a timer,
 * and closing the window at its end is what lets Main return.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.ApplicationLifetimes;
using Avalonia.Threading;

namespace KEL.Desktop.Tests;

/// <summary>Walks the main road in the real window of a real display. Says "ok" or "not ok", and why.</summary>
internal static class Program
{
    [STAThread]
    public static void Main(string[] args)
    {
        var lifetime = new ClassicDesktopStyleApplicationLifetime { Args = args, ShutdownMode = ShutdownMode.OnMainWindowClose };
        Desktop.Program.BuildAvaloniaApp().SetupWithLifetime(lifetime);
        // Scheduled before Start, because Start doesn't return until the main window has closed.
        DispatcherTimer.RunOnce(() => Walk((MainWindow)lifetime.MainWindow!), TimeSpan.FromSeconds(1));
        lifetime.Start(args);
    }

    private static void Walk(MainWindow window)
    {
        var player = new Pointer(window);
        try
        {
            player.WaitFor(() => GameManager.IsReady && player.Sees("Create New Save"), "the start");
            SongWalk.Play(player);
            Console.WriteLine("ok two songs are written, recorded, released and followed to the charts");
        }
        catch (Exception failure)
        {
            Console.WriteLine("not ok two songs are written, recorded, released and followed to the charts: " + failure.Message.ReplaceLineEndings(" "));
        }
        // Judged even when the walk has failed, so logged errors can help explain the failure.
        Console.WriteLine(player.Errors.Count == 0 ? "ok the log has no errors on that road"
            : "not ok the log has errors on that road: " + string.Join(" / ", player.Errors).ReplaceLineEndings(" "));
        // Reached after success and failure alike; without it the process would stay open.
        window.Close();
    }
}
