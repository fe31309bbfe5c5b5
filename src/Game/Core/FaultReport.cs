using System.Collections;
using System.Diagnostics;
using System.Text;

namespace KEL;

/// <summary>
/// What nobody has handled: the player is told once a run, and each kind goes into a small file for whoever mends it, and to the
/// report service where there is one. Messages stay out of the file, since they may hold names, and so do the folders of whoever has built the game.
/// </summary>
public static class FaultReport
{
    public const string FileName = "errors.txt";

    private const int MostBytes = 100_000;

    private static readonly HashSet<string> known = [];

    static FaultReport() => Loop.OnReset(known.Clear);

    /// <summary>Listens until the game is reset.</summary>
    public static void Watch() => Log.Failed += Note;

    private static void Note(Exception error)
    {
        var report = Describe(error);
        lock (known)
        {
            if (!known.Add(report))
                return;
            if (known.Count == 1)
                Loop.Post(() => GameManager.instance?.Run(Tell()));
            Write(report);
        }
        Feature.Ask(feature => feature.Failed(error));
    }

    private static string Describe(Exception error)
    {
        var text = new StringBuilder();
        for (var cause = error; cause is not null; cause = cause.InnerException)
            text.AppendLine(cause.GetType().FullName).Append(new StackTrace(cause, fNeedFileInfo: false));
        return text.ToString();
    }

    private static void Write(string report)
    {
        var path = $"{Folders.Data}/{FileName}";
        var head = $"{DateTime.UtcNow:yyyy-MM-dd HH:mm} UTC, Backline {Machine.Device.Version}\n";
        try
        {
            if (new FileInfo(path) is { Exists: true, Length: > MostBytes })
                File.Delete(path);
            File.AppendAllText(path, head + report + "\n");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[FaultReport] The report can't be written: " + failure.Message);
        }
    }

    private static IEnumerator Tell()
    {
        const string message = "Popup(NoPause)";
        yield return Wait.Until(() => !UIMaster.IsOpen(message));
        var where = EmailLinkOpener.SupportAddress is { Length: > 0 } address
            ? $"If you write to {address}, please add the file \"{FileName}\" from this folder:"
            : $"You'll find the details in the file \"{FileName}\", in this folder:";
        UIMaster.ShowPopupNoPause("Something Went Wrong", $"Part of the game has failed, but you can play on. {where}\n{Folders.Data}");
    }
}
