/*
 * Composes the platform's comment calls, works out what a comment's author is called and spreads
 * the news that comments have changed. The calls only choose verb, path and body and leave the
 * rest to the inherited Send. Lists begin with a recording version and go on by cursor. None of
 * the calls raises Changed, so whoever alters a comment calls Publish as well.
 */
namespace KEL;

/// <summary>What listeners say of a recording.</summary>
public sealed class ZorezOruziCommentsApi : ZorezOruziClient
{
    public void List(string track, string version, string? cursor, string? uid, Action<RecordingApiResult<ZorezOruziCommentPage>> done) =>
        Send("GET", ListPath(track, version, cursor), null, uid, done);

    public void Markers(string track, string version, string? uid, Action<RecordingApiResult<ZorezOruziCommentMarkers>> done) =>
        Send("GET", $"/tracks/{PlatformId.Escape(track)}/comment-markers?recording_version_id={PlatformId.Escape(version)}", null, uid, done);

    public void Create(string track, ZorezOruziCommentWrite write, string? uid, Action<RecordingApiResult<ZorezOruziCommentCreated>> done) =>
        Send("POST", $"/tracks/{PlatformId.Escape(track)}/comments", write, uid, done);

    public void Delete(string comment, string? uid, Action<RecordingApiResult<ZorezOruziCommentDeleted>> done) =>
        Send("DELETE", "/comments/" + PlatformId.Escape(comment), null, uid, done);

    public void Report(string comment, string reason, string? uid, Action<RecordingApiResult<ZorezOruziReportResult>> done) =>
        Send("POST", $"/comments/{PlatformId.Escape(comment)}/reports", new { reason }, uid, done);

    /// <summary>What was said between two moments of a recording, in seconds.</summary>
    public void Window(string track, string version, double start, double end,
        string? cursor, string? uid, Action<RecordingApiResult<ZorezOruziCommentPage>> done)
    {
        // Refuses a bad window before anything is sent, so the caller gets an exception and done
        // isn't called. A window of no length, with end equal to start, is allowed.
        if (!double.IsFinite(start) || !double.IsFinite(end) || start < 0 || end < start)
            throw new ArgumentException("Invalid comment window");
        // Only the first page names the window, as in "&start_seconds=30&end_seconds=45". Later
        // pages send the cursor alone, yet start and end are still checked above and must stay
        // valid.
        var window = string.IsNullOrEmpty(cursor) ? $"&start_seconds={Seconds(start)}&end_seconds={Seconds(end)}" : "";
        Send("GET", ListPath(track, version, cursor) + window, null, uid, done);
    }

    /// <summary>A cursor knows the recording that it leads through.</summary>
    private static string ListPath(string track, string version, string? cursor) => $"/tracks/{PlatformId.Escape(track)}/comments?limit=20"
        + (string.IsNullOrEmpty(cursor) ? "&recording_version_id=" + PlatformId.Escape(version) : CursorQuery(cursor));

    /// <summary>
    /// This format avoids exponents for very small values and drops the decimals of whole ones:
    /// 30.0 becomes "30".
    /// </summary>
    private static string Seconds(double value) => value.ToString("0.################");
}

/// <summary>How a comment's author is called.</summary>
public static class ZorezOruziCommentPresentation
{
    private const string Fan = "virtual";

    public static string Name(ZorezOruziComment? comment)
    {
        if (!string.IsNullOrWhiteSpace(comment?.author?.display_name))
            return comment.author.display_name;
        if (comment?.author_kind == Fan)
            return "Virtual fan";
        return string.IsNullOrWhiteSpace(comment?.author?.handle) ? "Player" : "@" + comment.author.handle.Trim().TrimStart('@').Trim();
    }

    public static string PreviewAuthor(ZorezOruziComment? comment) => (comment?.author_kind == Fan ? "Virtual fan · " : "") + Name(comment);
}

/// <summary>Tells everybody who shows comments that some have changed.</summary>
public static class ZorezOruziCommentUpdates
{
    /// <summary>
    /// Drops all subscribers at once, so whoever still wants news after a reset has to subscribe
    /// again.
    /// </summary>
    static ZorezOruziCommentUpdates() => Loop.OnReset(() => Changed = null);

    /// <summary>Account, track and recording; without a track any comment of that player may look different.</summary>
    public static event Action<string?, string?, string?>? Changed;

    /// <summary>
    /// Runs the subscribers one after another before it returns. An exception in one keeps the
    /// later ones from hearing.
    /// </summary>
    public static void Publish(string? uid, string? track, string? version) => Changed?.Invoke(uid, track, version);
}
