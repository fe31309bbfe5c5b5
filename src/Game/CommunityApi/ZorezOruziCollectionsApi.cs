/*
 * Fetches the platform's home, sections, collections, track pages and queues, largely at paths
 * that callers pass in. Such a path first goes through Relative or Playback, which check its form
 * and cut off the prefix, and only then to Send. A bad argument throws at once, before anything is
 * sent, so the callback isn't called for it.
 */
namespace KEL;

/// <summary>What the platform offers to listen to. Who cancels hears nothing more of earlier calls. A path that the server never hands out is an error.</summary>
public sealed class ZorezOruziCollectionsApi : ZorezOruziClient
{
    private const string Prefix = "/zorezoruzi";

    /// <summary>
    /// Cancel raises it; a call stays wanted only while the number it began with is current, so the
    /// client can be used again after a cancel.
    /// </summary>
    private int generation;

    public void Home(string? uid, Action<RecordingApiResult<ZorezOruziCollectionsHome>> done) => Send("GET", "/v2/home", null, uid, done);

    public void Section(string path, string? uid, Action<RecordingApiResult<ZorezOruziDiscoverySectionResponse>> done) =>
        Send("GET", Relative(path), null, uid, done);

    public void Shelf(string path, string? cursor, string? uid, Action<RecordingApiResult<ZorezOruziDiscoveryShelfResponse>> done)
    {
        var relative = Relative(path);
        if (relative is not ("/v2/sections/new-artists" or "/v2/sections/fan-favorites"))
            throw new ArgumentException("Invalid discovery section");
        // Null asks for the first page. An empty cursor is refused here, although PageQuery alone
        // would treat it as none.
        if (cursor is not null && !PlatformId.IsPathGuid(cursor))
            throw new ArgumentException("Invalid discovery cursor");
        Send("GET", relative + PageQuery(cursor), null, uid, done);
    }

    public void Detail(string path, string? uid, Action<RecordingApiResult<ZorezOruziCollectionDetail>> done) =>
        Send("GET", Relative(path) + PageQuery(null), null, uid, done);

    public void Tracks(string path, string? cursor, string? uid, Action<RecordingApiResult<ZorezOruziPage>> done) =>
        Send("GET", Relative(path) + PageQuery(cursor), null, uid, done);

    /// <summary>Has the server make a queue.</summary>
    public void Play(string path, ZorezOruziCollectionPlayRequest body, string? uid, Action<RecordingApiResult<ZorezOruziCollectionQueue>> done) =>
        Send("POST", Playback(path), body, uid, done);

    public void QueueTracks(string queue, string? cursor, string? uid, Action<RecordingApiResult<ZorezOruziCollectionQueue>> done)
    {
        if (!PlatformId.IsValid(queue))
            throw new ArgumentException("Invalid queue ID");
        // No limit is sent, so the cursor itself has to open the query with "?"; CursorQuery would
        // start it with "&".
        Send("GET",
            "/playback-queues/" + PlatformId.Escape(queue) + (string.IsNullOrEmpty(cursor) ? "" : "?cursor=" + PlatformId.Escape(cursor)), null, uid, done);
    }

    public override void Cancel()
    {
        // Raised before the abort, so a call that ends during it already counts as unwanted.
        // Dispose also relies on this, as it cancels before it sets IsDisposed.
        generation++;
        base.Cancel();
    }

    /// <summary>The path at which a queue is made, below the platform's root.</summary>
    internal static string Playback(string? path)
    {
        // "/zorezoruzi/collections/abc/playback-queues" splits into five parts, the first empty,
        // and yields "/collections/abc/playback-queues". Null matches neither form and throws.
        if (path == Prefix + "/playback-queues" || (path?.Split('/') is ["", "zorezoruzi", "collections", var id, "playback-queues"] && PlatformId.IsValid(id)))
            return path[Prefix.Length..];
        throw new ArgumentException("Invalid playback path");
    }

    protected override Func<bool> Liveness(string? uid)
    {
        // Copied into a local, because the lambda would otherwise compare the field with itself
        // and always agree.
        var own = generation;
        return () => !IsDisposed && generation == own;
    }

    /// <summary>
    /// "/zorezoruzi/v2/collections/abc" becomes "/v2/collections/abc". Refusing "?" and "#" lets
    /// callers append PageQuery; refusing "%" keeps encoded dots and slashes from slipping past the
    /// other tests.
    /// </summary>
    private static string Relative(string? path) =>
        path is not null && path.StartsWith(Prefix + "/v2/", StringComparison.Ordinal)
        && !path.Contains("..") && !path.Contains("//") && !path.AsSpan().ContainsAny("\\#:%?")
            ? path[Prefix.Length..]
            : throw new ArgumentException("Invalid collection path");
}
