/*
 * Turns what a listener asks for into a single request for the platform and hands the typed result
 * to a callback. Most methods only choose verb, path and body; the inherited Send passes these to
 * the shared ZorezOruziHttp with this client as owner, which is how Cancel finds the calls. Probe
 * goes to ZorezOruziHttp directly and therefore brings its own test of whether the client is still
 * in use.
 */
namespace KEL;

/// <summary>What listeners ask the platform.</summary>
public sealed class ZorezOruziApi : ZorezOruziClient
{
    public void Home(string? uid, Action<RecordingApiResult<ZorezOruziHome>> done) => Send("GET", "/home", null, uid, done);

    /// <summary>
    /// Escaping keeps a slash in the name from adding a path segment. Without a cursor the query is
    /// "?limit=20"; with "abc" it becomes "?limit=20&amp;cursor=abc".
    /// </summary>
    public void Collection(string collection, string? cursor, string? uid, Action<RecordingApiResult<ZorezOruziPage>> done) =>
        Send("GET", $"/collections/{PlatformId.Escape(collection)}/tracks{PageQuery(cursor)}", null, uid, done);

    public void Taxonomy(string? uid, Action<RecordingApiResult<ZorezOruziTaxonomy>> done) => Send("GET", "/taxonomy", null, uid, done);

    public void Artist(string artist, string? uid, Action<RecordingApiResult<ZorezOruziArtist>> done) =>
        Send("GET", "/artists/" + PlatformId.Escape(artist), null, uid, done);

    public void Track(string track, string? uid, Action<RecordingApiResult<ZorezOruziTrack>> done) =>
        Send("GET", "/tracks/" + PlatformId.Escape(track), null, uid, done);

    /// <param name="reason">"copyright", "harmful", "spam" or "other".</param>
    public void Report(string track, string reason, string? uid, Action<RecordingApiResult<ZorezOruziReportResult>> done) =>
        Send("POST", $"/tracks/{PlatformId.Escape(track)}/reports", new { reason }, uid, done);

    public void StartSession(string track, string? uid, Action<RecordingApiResult<ZorezOruziSession>> done) =>
        Send("POST", $"/tracks/{PlatformId.Escape(track)}/play-sessions", new { }, uid, done);

    public void Observe(string session, ZorezOruziObservation observation, string? uid, Action<RecordingApiResult<ZorezOruziEventResult>> done) =>
        Send("POST", $"/play-sessions/{PlatformId.Escape(session)}/events", observation, uid, done);

    /// <param name="done">Gets the status under which the track's audio is there.</param>
    public void Probe(string track, string session, string? uid, Action<long> done) =>
        ZorezOruziHttp.Ensure().Probe(this, () => !IsDisposed, track, session, uid, done);
}
