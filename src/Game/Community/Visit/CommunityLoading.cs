namespace KEL;

/// <summary>What a page waits for, and what the player is told of it.</summary>
internal sealed class CommunityLoading(CommunityVisit visit)
{
    /// <summary>The latest load, or way to another page. Answers to an older one are dropped.</summary>
    private object? latest;

    /// <summary>Before this real time nothing is asked.</summary>
    private double retryAfter;

    public bool IsBusy { get; private set; }
    public string Message { get; private set; } = "";
    public bool CanBegin => visit.IsAlive && !IsBusy && !MustWait;
    public bool MustWait => FrameClock.Real < retryAfter;

    /// <returns>Whether its answer is still wanted.</returns>
    public Func<bool> Begin(string message)
    {
        latest = new();
        (IsBusy, Message) = (true, message);
        visit.Changed();
        return UntilNext();
    }

    /// <returns>Whether nothing else was begun meanwhile.</returns>
    public Func<bool> UntilNext()
    {
        var own = latest;
        return () => visit.IsAlive && latest == own;
    }

    public void Stop()
    {
        latest = new();
        End();
    }

    public void End()
    {
        IsBusy = false;
        visit.Changed();
    }

    public void End(string message)
    {
        (IsBusy, Message) = (false, message);
        visit.Changed();
    }

    public void Say(string message)
    {
        Message = message;
        visit.Changed();
    }

    public void Fail<T>(RecordingApiResult<T> answer) where T : class => End(Failure(answer));

    /// <summary>What the player is told of a call that failed. The server may want to be left alone for a while.</summary>
    public string Failure<T>(RecordingApiResult<T> answer) where T : class
    {
        var (status, retry) = (answer.Status, answer.RetryAfterSeconds);
        if (status == 429)
            retry = Math.Max(5, retry);
        if (retry > 0)
            retryAfter = FrameClock.Real + retry;
        // Without a network there is no token either.
        if (!Machine.Device.IsOnline)
            status = 0;
        return (status, answer.ErrorCode) switch
        {
            (401, _) => "Your connection expired. Reopen ZorezOruzi to try again.",
            (429, _) => "ZorezOruzi is busy. Please wait a moment, then refresh.",
            (_, "ZOREZORUZI_DISABLED") => "ZorezOruzi is unavailable right now.",
            (404, _) => "This collection is no longer available. Go back and refresh.",
            (0, _) => "Couldn’t connect. Check your connection and refresh.",
            _ => "Couldn’t load ZorezOruzi. Refresh to try again.",
        };
    }
}
