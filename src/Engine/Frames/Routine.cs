using System.Collections;

namespace KEL.Engine;

/// <summary>An iterator that a component runs over several frames.</summary>
public sealed class Routine
{
    private static readonly List<Routine> all = [];
    private static bool frameEnding;

    private readonly SceneComponent host;
    private readonly Stack<(IEnumerator Steps, Action<Exception>? Failed)> calls = [];
    private readonly List<Routine> waiters = [];
    private readonly string name;
    private Func<bool>? isOver;
    private Routine? awaited;
    private bool atFrameEnd;
    private int notBefore;
    private bool stepping;
    private bool isLogged;

    private Routine(SceneComponent host, IEnumerator steps)
    {
        this.host = host;
        name = $"{host.GetType().Name}.{NameOf(steps)}";
        calls.Push((steps, null));
    }

    public bool IsRunning { get; private set; } = true;

    /// <summary>What ended the routine, when it failed.</summary>
    public Exception? Error { get; private set; }

    /// <summary>Ends the routine with its finally blocks, the innermost first. One that stops itself runs on to its next wait.</summary>
    public void Stop()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        if (!stepping)
            Unroll();
    }

    /// <summary>Whether one goes on in every frame, as typed texts and turns do.</summary>
    internal static bool AnyHurries => all.Exists(static routine => routine is { IsRunning: true, isOver: null });

    internal static Routine Start(SceneComponent host, IEnumerator steps)
    {
        if (!Loop.IsHere)
            throw new InvalidOperationException($"{host.GetType().Name} began a routine beside the game's thread; Loop.Post leads back to it.");
        var routine = new Routine(host, steps);
        if (host.IsEnding)
        {
            Log.Warn($"Routine {routine.name} can't run: its component is destroyed.");
            routine.IsRunning = false;
            return routine;
        }
        all.Add(routine);
        host.Routines.Add(routine);
        routine.Step();
        return routine;
    }

    /// <summary>Goes on with the routines whose wait is over, in the order they were started.</summary>
    internal static void StepAll()
    {
        // Those started meanwhile have had their step of this frame.
        var count = all.Count;
        for (var i = 0; i < count; i++)
            all[i].StepWhenDue(false);
        all.RemoveAll(static routine => !routine.IsRunning);
    }

    internal static void EndFrame()
    {
        frameEnding = true;
        var count = all.Count;
        for (var i = 0; i < count; i++)
            all[i].StepWhenDue(true);
        frameEnding = false;
    }

    internal static void Clear()
    {
        for (var i = all.Count - 1; i >= 0; i--)
            all[i].Stop();
        all.Clear();
    }

    private void StepWhenDue(bool frameEnd)
    {
        if (!IsRunning || stepping || atFrameEnd != frameEnd || FrameClock.Frame < notBefore)
            return;
        try
        {
            if (isOver is not null && !isOver())
                return;
        }
        catch (Exception error)
        {
            Fail(error);
        }
        Step();
    }

    /// <summary>Runs to the next wait or to the end.</summary>
    private void Step()
    {
        stepping = true;
        while (calls.Count > 0 && (Error is null ? Advance() : Recover()))
        {
        }
        stepping = false;
        if (calls.Count == 0)
            End();
        else if (!IsRunning)
            Unroll();
    }

    /// <summary>Runs the innermost iterator to its next yield; false when it's time to pause.</summary>
    private bool Advance()
    {
        try
        {
            var steps = calls.Peek().Steps;
            if (steps.MoveNext())
                return IsRunning && !MustWait(steps.Current);
            calls.Pop();
            (steps as IDisposable)?.Dispose();
            return IsRunning;
        }
        catch (Exception error)
        {
            Fail(error);
            return true;
        }
    }

    /// <summary>Ends the innermost iterator after a failure, which stops at the one that was started with <see cref="Wait.Try"/>.</summary>
    private bool Recover()
    {
        var (steps, failed) = calls.Pop();
        Dispose(steps);
        if (failed is null)
            return true;
        var caught = Error!;
        Error = null;
        try
        {
            failed(caught);
            return IsRunning;
        }
        catch (Exception error)
        {
            Fail(error);
            return true;
        }
    }

    private void Fail(Exception error, bool logged = false) => (Error, isLogged) = (error, logged);

    /// <summary>Starts the wait that was yielded; false when there is nothing to wait for.</summary>
    private bool MustWait(object? wait)
    {
        (isOver, awaited, atFrameEnd, notBefore) = (null, null, false, FrameClock.Frame + 1);
        switch (wait)
        {
            case null:
                return true;
            case ScaledWait(var seconds):
                var due = FrameClock.Now + seconds;
                isOver = () => IsNearest(FrameClock.Now, FrameClock.Step, due);
                return true;
            case RealWait(var seconds):
                var realDue = FrameClock.RealNow + seconds;
                isOver = () => IsNearest(FrameClock.RealNow, FrameClock.RealStep, realDue);
                return true;
            case UntilWait(var test):
                isOver = test;
                return !test();
            case TryWait(var child, var failed):
                calls.Push((child, failed));
                return false;
            case IEnumerator child:
                calls.Push((child, null));
                return false;
            case Routine { IsRunning: true } other:
                // One that ends resumes its waiters itself; one that is stopped is noticed here.
                notBefore = FrameClock.Frame;
                isOver = () => !other.IsRunning;
                awaited = other;
                other.waiters.Add(this);
                return true;
            case Routine { Error: { } error }:
                Fail(error, logged: true);
                return false;
            case Routine:
                return false;
            case var _ when wait == Wait.EndOfFrame:
                atFrameEnd = true;
                notBefore = frameEnding ? FrameClock.Frame + 1 : FrameClock.Frame;
                return true;
            default:
                throw new InvalidOperationException($"A routine can't wait for a {wait.GetType().Name}.");
        }
    }

    /// <summary>Whether no later frame comes closer to the time, if the next one lasts as long as this one.</summary>
    private static bool IsNearest(double now, double step, double due) => now + step / 2 >= due - 1e-6;

    private void End()
    {
        IsRunning = false;
        host.Routines.Remove(this);
        if (Error is not null && !isLogged)
            Log.Fault($"Routine {name} failed", Error);
        foreach (var waiter in waiters.ToArray())
        {
            if (!waiter.IsRunning || waiter.awaited != this)
                continue;
            waiter.awaited = null;
            if (Error is not null)
                waiter.Fail(Error, logged: true);
            waiter.Step();
        }
    }

    private void Unroll()
    {
        host.Routines.Remove(this);
        while (calls.TryPop(out var call))
            Dispose(call.Steps);
    }

    private void Dispose(IEnumerator steps)
    {
        try
        {
            (steps as IDisposable)?.Dispose();
        }
        catch (Exception error)
        {
            Log.Fault($"Routine {name} failed while it ended", error);
        }
    }

    /// <summary>The compiler calls the iterator of "Steps" something like "&lt;Steps&gt;d__5".</summary>
    private static string NameOf(IEnumerator steps)
    {
        var type = steps.GetType().Name;
        var end = type.IndexOf('>');
        return end > 1 ? type[1..end] : type;
    }
}
