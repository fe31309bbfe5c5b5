using System.Collections;

namespace KEL;

/// <summary>Lets the player put a downloaded recording somewhere.</summary>
public static class RecordingFileSave
{
    /// <param name="exporter">Shows where to, and tells whether it was saved there.</param>
    /// <param name="done">Gets what the player is told.</param>
    public static IEnumerator Run(string file, Func<bool> current, Action<string, Action<bool>> exporter, Action<string> done)
    {
        if (!current())
            yield break;
        bool? isSaved = null;
        try
        {
            exporter(file, saved => isSaved = saved);
        }
        catch (Exception failure)
        {
            Log.Warn("[RecordingFileSave] " + failure.Message);
            done("Couldn’t open file saving. Please try again.");
            yield break;
        }
        yield return Wait.Until(() => isSaved is not null);
        if (current())
            done(isSaved == true ? "Recording saved." : "Recording wasn’t saved.");
    }
}
