using System.Collections;

namespace KEL.Engine;

/// <summary>What a routine can yield, besides null (the next frame), an iterator or another routine (until it has ended).</summary>
public static class Wait
{
    public static readonly object EndOfFrame = new();

    /// <summary>Scaled seconds: they stand still while the game is paused.</summary>
    public static object Seconds(float s) => new ScaledWait(s);

    public static object RealSeconds(float s) => new RealWait(s);

    /// <summary>Tested at once, then once a frame.</summary>
    public static object Until(Func<bool> test) => new UntilWait(test);

    /// <summary>Until the task is done, however it ends: read the task.</summary>
    public static object For(Task task) => new UntilWait(() => task.IsCompleted);

    /// <summary>Runs the child and goes on after it, also when it fails.</summary>
    public static object Try(IEnumerator child, Action<Exception> failed) => new TryWait(child, failed);
}

internal sealed record ScaledWait(float Seconds);
internal sealed record RealWait(float Seconds);
internal sealed record UntilWait(Func<bool> Test);
internal sealed record TryWait(IEnumerator Child, Action<Exception> Failed);
