namespace KEL.Backend;

public enum TroubleKind
{
    /// <summary>Refuses with a status and a code; nothing is done.</summary>
    Refused,

    /// <summary>Does what was asked, and answers with half a text.</summary>
    Broken,

    /// <summary>The request doesn't arrive.</summary>
    Unreachable,

    /// <summary>Does what was asked, but the answer gets lost.</summary>
    Lost,

    /// <summary>Does what was asked, and answers when the test says so: <see cref="Trouble.Release"/>.</summary>
    Late,
}

/// <summary>What goes wrong with a route. It goes on until it has happened so many times, or until it is disposed.</summary>
public sealed class Trouble : IDisposable
{
    private readonly TaskCompletionSource release = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private int times;

    internal Trouble(string route, TroubleKind kind, int times, Answer? refusal = null) =>
        (Route, Kind, this.times, Refusal) = (Route.Parse(route), kind, times, refusal);

    internal Route Route { get; }
    internal TroubleKind Kind { get; }
    internal Answer? Refusal { get; }
    internal Task Released => release.Task;

    /// <summary>How often it has happened.</summary>
    public int Seen { get; private set; }

    /// <summary>Lets late answers go.</summary>
    public void Release() => release.TrySetResult();

    public void Dispose()
    {
        times = 0;
        Release();
    }

    internal bool Happens(Request request)
    {
        if (Seen >= times || !Route.Matches(request))
            return false;
        Seen++;
        return true;
    }
}
