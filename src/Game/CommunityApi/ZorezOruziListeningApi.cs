/*
 * Fetches what goes with a recording's timeline, its loudness and its made-up audience, and can
 * start the making of that audience. Both answers carry a status and a waiting time, because the
 * platform may still be at work when asked; asking again is left to the caller. Calls go through
 * the inherited Send, while Liveness ties them to the account and to a generation that Cancel
 * moves on.
 */
namespace KEL;

/// <summary>How loud a recording is, from its beginning to its end.</summary>
public sealed class ZorezOruziWaveform
{
    public int schema_version { get; set; }
    public int bucket_count { get; set; }
    public string? algorithm_version { get; set; }
    public string? recording_version_id { get; set; }

    /// <summary>"pending", "ready" or "failed".</summary>
    public string? status { get; set; }
    public double duration_seconds { get; set; }
    public double bucket_duration_seconds { get; set; }
    public double retry_after_seconds { get; set; }

    /// <summary>One a bucket, 0 to 1.</summary>
    public double[]? peaks { get; set; }
    public RecordingFailure? error { get; set; }
}

/// <summary>The audience that the platform makes up for a recording.</summary>
public sealed class ZorezOruziVirtualListeners
{
    public int schema_version { get; set; }
    public string? recording_version_id { get; set; }

    /// <summary>"not_started", "pending", "ready", "unavailable" or "failed".</summary>
    public string? status { get; set; }
    public long virtual_listen_count { get; set; }
    public long virtual_skip_count { get; set; }
    public long virtual_replay_count { get; set; }
    public double retry_after_seconds { get; set; }
    public RecordingFailure? error { get; set; }
}

/// <summary>
/// What a user of the timeline calls needs. After Cancel the same instance can be used for new
/// calls, after Dispose its answers are dropped.
/// </summary>
public interface IZorezOruziListeningApi : IDisposable
{
    void Waveform(string track, string version, string? uid, Action<RecordingApiResult<ZorezOruziWaveform>> done);
    void VirtualStatus(string track, string version, string? uid, Action<RecordingApiResult<ZorezOruziVirtualListeners>> done);
    void StartVirtual(string track, string version, string? uid, Action<RecordingApiResult<ZorezOruziVirtualListeners>> done);
    void Cancel();
}

/// <summary>What belongs to a recording's timeline. Who cancels, or signs in as somebody else, hears nothing more of earlier calls.</summary>
public sealed class ZorezOruziListeningApi : ZorezOruziClient, IZorezOruziListeningApi
{
    /// <summary>
    /// Counts the cancellations. A liveness check remembers the value it was made with and fails
    /// once this has moved on.
    /// </summary>
    private int generation;

    public void Waveform(string track, string version, string? uid, Action<RecordingApiResult<ZorezOruziWaveform>> done) =>
        Send("GET", PathOf(track, "waveform") + VersionQuery(version), null, uid, done);

    public void VirtualStatus(string track, string version, string? uid, Action<RecordingApiResult<ZorezOruziVirtualListeners>> done) =>
        Send("GET", PathOf(track, "virtual-listeners") + VersionQuery(version), null, uid, done);

    /// <summary>
    /// Shares its path with VirtualStatus and differs by the verb. The version goes in the body
    /// here, not in the query.
    /// </summary>
    public void StartVirtual(string track, string version, string? uid, Action<RecordingApiResult<ZorezOruziVirtualListeners>> done) =>
        Send("POST", PathOf(track, "virtual-listeners"), new { recording_version_id = version }, uid, done);

    public override void Cancel()
    {
        // Moves on before the base class cancels, so that a callback set off by the cancelling
        // already finds its call dead.
        generation++;
        base.Cancel();
    }

    protected override Func<bool> Liveness(string? uid)
    {
        // Copied into a local, since the lambda would otherwise compare the field with itself. A
        // check made at generation 3 turns false when Cancel makes it 4, and stays false however
        // many calls follow.
        var own = generation;
        return () => !IsDisposed && generation == own && SignedCalls.CurrentUid == uid;
    }

    /// <summary>
    /// Only the track is escaped, so the last part has to be a literal that is fit for a path.
    /// </summary>
    private static string PathOf(string track, string what) => $"/tracks/{PlatformId.Escape(track)}/{what}";

    private static string VersionQuery(string version) => "?recording_version_id=" + PlatformId.Escape(version);
}
