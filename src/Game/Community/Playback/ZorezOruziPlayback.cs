namespace KEL;

/// <summary>One track of the platform while it is played: its play sessions, its audio and what is told of the listening.</summary>
/// <param name="api">Ends with the playback.</param>
/// <param name="current">Whether this is still what the player listens to.</param>
/// <param name="audio">Brings the audio under a session, and answers with the status.</param>
/// <param name="unavailable">The track can no longer be heard.</param>
/// <param name="updated">Gets the track anew once the play has counted.</param>
/// <param name="error">Gets what the player is told.</param>
/// <param name="expectedVersion">None where any recording of the track will do.</param>
public sealed class ZorezOruziPlayback(
    ZorezOruziApi api, string track, string? uid, Func<bool> current, Action<string, Action<long>> audio,
    Action<string> unavailable, Action<ZorezOruziTrack> updated, Action<string> error,
    string? expectedVersion = null) : IDisposable
{
    private ZorezOruziSession? session;
    private ZorezOruziListeningLedger? ledger;
    private DateTimeOffset expiry;
    private bool disposed, recovering, validating, starting;

    /// <summary>Since the track was last found in order.</summary>
    private int recovery;

    public bool IsCurrent => !disposed && current();

    public bool HasPendingObservation => IsCurrent && IsLive && ledger is { HasPendingObservation: true };

    private bool IsLive => session is not null && DateTimeOffset.UtcNow < expiry;

    public void Start()
    {
        if (!IsCurrent || starting)
            return;
        starting = true;
        ledger?.Stop();
        CreateSession(() => audio(session!.session_id!, status =>
        {
            if (!IsCurrent)
                return;
            starting = false;
            if (IsThere(status))
                StartLedger();
            else if (status == 404)
                Recover(Start);
            else
                error("Couldn’t play this recording. Please try again.");
        }));
    }

    /// <param name="now">Real seconds.</param>
    /// <param name="final">Reports the position in any case.</param>
    public void Tick(double position, bool playing, double now, bool final)
    {
        if (IsCurrent && IsLive)
            ledger?.Tick(position, playing, now, final);
    }

    /// <summary>Makes sure that the track can still be heard, and then goes on.</summary>
    public void Revalidate(Action ready)
    {
        if (!IsCurrent || validating)
            return;
        validating = true;
        if (IsLive)
        {
            Probe(ready);
        }
        else
        {
            CreateSession(() =>
        {
            StartLedger();
            Probe(ready);
        });
        }
    }

    public void Dispose()
    {
        if (disposed)
            return;
        disposed = true;
        ledger?.Stop();
        api.Dispose();
    }

    private static bool IsThere(long status) => status is 200 or 206;

    private void CreateSession(Action next) => api.StartSession(track, uid, result =>
    {
        if (!IsCurrent)
            return;
        if (result is { Succeeded: true, Value: { session_id.Length: > 0 } begun }
            && ServerTime.Read(begun.expires_at) is { } end && end > DateTimeOffset.UtcNow)
        {
            (session, expiry) = (begun, end);
            next();
            return;
        }
        validating = starting = false;
        if (result is { Status: 404, ErrorCode: "TRACK_UNAVAILABLE" or "NOT_FOUND" })
            unavailable(track);
        else if (result.Status is 404 or 410)
            Recover(Start);
        else
            error("Couldn’t start listening. Try again.");
    });

    private void StartLedger()
    {
        ledger?.Stop();
        ledger = new(api, uid, session!.session_id!, session.heartbeat_seconds, () => IsCurrent && IsLive, TellCount, () => FrameClock.Real);
    }

    private void TellCount() => api.Track(track, uid, result =>
    {
        if (IsCurrent && result is { Succeeded: true, Value: { } fresh })
            updated(fresh);
    });

    private void Probe(Action ready) => api.Probe(track, session!.session_id!, uid, status =>
    {
        if (!IsCurrent)
            return;
        validating = false;
        if (IsThere(status))
        {
            recovery = 0;
            ready();
        }
        else if (status == 404)
        {
            Recover(() => Revalidate(ready));
        }
        else
        {
            error(status == 416 ? "That position is unavailable. Try another position." : "Couldn’t resume this recording. Try again.");
        }
    });

    /// <summary>The session or the audio has gone: tries once more when the track is still there.</summary>
    private void Recover(Action retry)
    {
        if (!IsCurrent || recovering)
            return;
        recovering = true;
        ledger?.Stop();
        api.Track(track, uid, result =>
        {
            if (!IsCurrent)
                return;
            recovering = false;
            if (result.Status == 404)
            {
                unavailable(track);
            }
            else if (!result.Succeeded)
            {
                error("Couldn’t verify this recording. Try again.");
            }
            else if (result.Value is not { playback_available: true } found || !IsExpected(found))
            {
                unavailable(track);
            }
            else if (recovery++ > 0)
            {
                error("Couldn’t play this recording. Please try again.");
            }
            else
            {
                session = null;
                retry();
            }
        });
    }

    private bool IsExpected(ZorezOruziTrack found) =>
        expectedVersion is null || expectedVersion.Equals(found.recording_version_id, StringComparison.OrdinalIgnoreCase);
}
