/*
 * Passes messages, keys and exceptions to the crash service, or holds them back as closures while
 * the cloud core isn't ready. Log, SetKey and Record go through Enqueue, which under a lock on the
 * shared list either stores the call or takes the backlog along with it. No timer or event sends
 * the backlog: it goes out with the first call made once Ready is true.
 */
namespace KEL;

/// <summary>What a crash report tells of the way to it. Kept until the report service can take it. Any thread may tell.</summary>
public static class CrashBreadcrumbs
{
    public const int MaxBufferedEntries = 200;

    private static readonly List<Action> pending = [];

    static CrashBreadcrumbs() => Loop.OnReset(pending.Clear);

    public static bool Ready => CloudBootstrap.IsCoreReady;

    public static void Log(string message)
    {
        Engine.Log.Info("[Breadcrumb] " + message);
        Enqueue(() => Cloud.Crash.Line(message));
    }

    public static void SetKey(string key, string? value) => Enqueue(() => Cloud.Crash.Key(key, value ?? "null"));

    public static void Record(Exception? exception, string? context = null)
    {
        if (exception is null)
            return;
        Engine.Log.Warn($"[Breadcrumb] non-fatal{(string.IsNullOrEmpty(context) ? "" : $" ({context})")}: {exception}");
        if (!string.IsNullOrEmpty(context))
            SetKey("nonfatal_context", context);
        Enqueue(() => Cloud.Crash.Report(exception));
    }

    private static void Enqueue(Action call)
    {
        Action[] due;
        lock (pending)
        {
            if (!Ready)
            {
                // Once 200 calls wait, later ones are dropped and the earliest stay.
                if (pending.Count < MaxBufferedEntries)
                    pending.Add(call);
                return;
            }
            // Backlog first, so that older entries run before the new one. It is copied and
            // emptied under the lock but run outside it, so a slow call doesn't hold up other
            // threads that tell something.
            due = [.. pending, call];
            pending.Clear();
        }
        foreach (var entry in due)
            Try(entry);
    }

    private static void Try(Action call)
    {
        try
        {
            call();
        }
        catch (Exception failure)
        {
            Engine.Log.Warn("CrashBreadcrumbs: dropped an entry: " + failure.Message);
        }
    }
}
