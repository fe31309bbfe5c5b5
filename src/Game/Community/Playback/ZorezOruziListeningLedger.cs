namespace KEL;

/// <summary>Tells the platform, during one play session, where the listener is: one report at a time, an uncertain one twice.</summary>
/// <param name="heartbeat">Seconds between two reports.</param>
/// <param name="alive">Whether the session still lasts.</param>
/// <param name="qualified">Runs once, when the play counts.</param>
/// <param name="clock">Real seconds.</param>
public sealed class ZorezOruziListeningLedger(ZorezOruziApi api, string? uid, string session,
    double heartbeat, Func<bool> alive, Action? qualified, Func<double> clock)
{
    private readonly double interval = Math.Max(1, heartbeat);
    private ZorezOruziObservation? pending;
    private bool sending, stopped, qualifiedOnce;
    private int attempts;
    private double due;
    private double lastPosition = -1;
    private double? forcedPosition;

    public bool HasPendingObservation => !stopped && (pending is not null || sending || forcedPosition is not null);

    /// <param name="advancing">Whether the recording is being heard.</param>
    /// <param name="force">Reports the position whatever it is, as soon as the one before is through.</param>
    public void Tick(double position, bool advancing, double now, bool force)
    {
        if (stopped || !alive())
            return;
        if (force && (pending is not null || sending))
            forcedPosition = position;
        if (sending || (now < due && (!force || pending is not null)))
            return;
        if (pending is null)
        {
            if (forcedPosition is { } forced)
                (position, forcedPosition) = (forced, null);
            else if (!force && (!advancing || position <= lastPosition))
                return;
            pending = new() { position_seconds = Math.Max(0, position) };
            (attempts, lastPosition) = (0, position);
        }
        Send(pending, now);
    }

    public void Stop() => stopped = true;

    private void Send(ZorezOruziObservation observation, double sent)
    {
        sending = true;
        attempts++;
        api.Observe(session, observation, uid, result =>
        {
            if (stopped || !alive())
                return;
            sending = false;
            var now = Math.Max(sent, clock());
            if (result is { Succeeded: true, Value.accepted: true })
                Accept(result.Value.qualified, now);
            else
                Refuse(result, now);
        });
    }

    private void Accept(bool isQualified, double now)
    {
        (pending, due) = (null, now + interval);
        if (isQualified && !qualifiedOnce)
        {
            qualifiedOnce = true;
            qualified?.Invoke();
        }
        if (forcedPosition is not { } position)
            return;
        forcedPosition = null;
        Tick(position, false, now, true);
    }

    private void Refuse(RecordingApiResult<ZorezOruziEventResult> result, double now)
    {
        due = now + Math.Max(interval, result.RetryAfterSeconds);
        if (attempts == 1 && (result.Uncertain || result.Status is 429 or 409))
            return;
        pending = null;
        stopped = result.Status is 400 or 401 or 404 or 409;
    }
}
