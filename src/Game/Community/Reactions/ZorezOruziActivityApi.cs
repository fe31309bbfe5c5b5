namespace KEL;

/// <param name="current">Whether the career is still the one that is played.</param>
public sealed class ZorezOruziActivityApi(string uid, Func<bool> current) : ZorezOruziClient
{
    private int generation;

    public static string Path(string? career, string? since, string? cursor)
    {
        if (!PlatformId.IsGuid(career) || (!string.IsNullOrEmpty(since) && !string.IsNullOrEmpty(cursor)))
            throw new ArgumentException("Invalid activity scope");
        return $"/activity?career_id={PlatformId.Escape(career)}&limit=50{(string.IsNullOrEmpty(since) ? "" : "&since=" + PlatformId.Escape(since))}{CursorQuery(cursor)}";
    }

    /// <param name="since">Where an earlier question ended.</param>
    /// <param name="cursor">The next page of the same question; one of both at most.</param>
    public void Fetch(string? career, string? since, string? cursor, Action<RecordingApiResult<ZorezOruziActivityPage>> done) =>
        Send("GET", Path(career, since, cursor), null, uid, done);

    /// <param name="activity">None for all.</param>
    /// <param name="through">Up to where.</param>
    public void Read(string career, string? activity, string through, Action<RecordingApiResult<ZorezOruziActivityAcknowledged>> done) =>
        Send("POST", "/activity/read",
            activity is null ? new { career_id = career, through } : new { career_id = career, activity_id = activity, through }, uid, done);

    public void Acknowledge(string career, string through, Action<RecordingApiResult<ZorezOruziActivityAcknowledged>> done) =>
        Send("POST", "/activity/acknowledge", new { career_id = career, through }, uid, done);

    public override void Cancel()
    {
        generation++;
        base.Cancel();
    }

    protected override Func<bool> Liveness(string? account)
    {
        var own = generation;
        return () => !IsDisposed && generation == own && current() && SignedCalls.CurrentUid == uid;
    }
}
