/*
 * Carries calls under the /tastemaker root for one account and hands back their answers only while
 * somebody still wants them. Callers build a path from Root, or with Assignment or Session, and
 * pass it to Get or Post. Both end in Ask, which refuses a bad path, notes the generation and
 * gives the transport a condition to watch. Cancel, disposal, another account or a false current
 * each turn that condition off.
 */
namespace KEL;

public interface ITastemakerApi : IDisposable
{
    void Get<T>(string path, Action<RecordingApiResult<T>> done) where T : class;

    /// <param name="key">Goes with the request each time it is sent, so that it counts once.</param>
    void Post<T>(string path, object body, string key, Action<RecordingApiResult<T>> done) where T : class;
    void Cancel();
}

/// <summary>Invitations to listen, for one account.</summary>
/// <param name="current">From when on this is false, answers are dropped.</param>
public sealed class ZorezOruziTastemakerApi(string uid, Func<bool> current) : ZorezOruziClient, ITastemakerApi
{
    public const string Root = "/tastemaker";

    private int generation;

    /// <summary>
    /// The id is parsed and printed again as a Guid, so braces or capitals come out in one plain
    /// form; null or other text throws before a path exists.
    /// </summary>
    public static string Assignment(string? id) => $"{Root}/assignments/{PathId(id, "Invalid assignment")}";

    public static string Session(string? id, string? session) => $"{Assignment(id)}/play-sessions/{PathId(session, "Invalid session")}";

    /// <summary>A path may come from the disk.</summary>
    public static bool ValidPath(string? path) => path is not null && path.StartsWith(Root + "/", StringComparison.Ordinal)
        && !path.Contains("..", StringComparison.Ordinal) && path.IndexOfAny(['\\', '#', ':']) < 0;

    public void Get<T>(string path, Action<RecordingApiResult<T>> done) where T : class => Ask("GET", path, null, null, done);

    public void Post<T>(string path, object body, string key, Action<RecordingApiResult<T>> done) where T : class => Ask("POST", path, body, key, done);

    /// <summary>
    /// Raising the generation makes IsWanted false for calls already begun, so a late answer is
    /// dropped, while later calls take the new number and go through.
    /// </summary>
    public override void Cancel()
    {
        generation++;
        base.Cancel();
    }

    private void Ask<T>(string method, string path, object? body, string? key, Action<RecordingApiResult<T>> done) where T : class
    {
        // A bad path throws here and never reaches done: "/tastemaker/../x" fails for its dots.
        if (!ValidPath(path))
            throw new ArgumentException("Invalid Tastemaker path");
        var own = generation;
        ZorezOruziHttp.Ensure().JsonIdempotent<T>(this, IsWanted, method, path, body, uid, key, answer =>
        {
            if (IsWanted())
                done(answer);
        });

        bool IsWanted() => !IsDisposed && generation == own && current() && SignedCalls.CurrentUid == uid;
    }

    private static string PathId(string? id, string fault) => Guid.TryParse(id, out var guid) ? $"{guid}" : throw new ArgumentException(fault);
}
