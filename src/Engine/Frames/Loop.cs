using System.Runtime.CompilerServices;

namespace KEL.Engine;

/// <summary>The one thread that runs everything, frame by frame.</summary>
public static class Loop
{
    private static readonly List<Action> resets = [];
    private static readonly LoopContext context = new();
    private static bool ticking;
    private static int thread;

    /// <summary>Brings awaited code back to the first step of a frame.</summary>
    public static SynchronizationContext Context => context;

    /// <summary>Whether this is the thread that runs the frames; before the first one whoever prepares it is.</summary>
    internal static bool IsHere => thread == 0 || thread == Environment.CurrentManagedThreadId;

    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>Whether more frames bring the game on faster: a routine goes on in each, or something fades.</summary>
    public static bool IsHurrying => Routine.AnyHurries || Fading.IsRunning;

    public static event Action? BeforeDraw, Quitting;
    public static event Action<bool>? Paused, Focused;

    /// <summary>Runs one frame that comes so many seconds after the one before.</summary>
    public static void Tick(double seconds)
    {
        if (ticking)
            throw new InvalidOperationException("A frame can't run inside another one.");
        ticking = true;
        thread = Environment.CurrentManagedThreadId;
        var outer = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(context);
        try
        {
            FrameClock.Begin(seconds);
            context.RunPosted();
            Scene.StartNew();
            Scene.Each(static component => component.RunFrame());
            Routine.StepAll();
            Scene.Each(static component => component.Animate());
            Fading.Step();
            Scene.Each(static component => component.RunLateFrame());
            Raise(BeforeDraw);
            Scene.Each(static component => component.Draw());
            Routine.EndFrame();
            Scene.Bury();
        }
        finally
        {
            FrameClock.End();
            SynchronizationContext.SetSynchronizationContext(outer);
            ticking = false;
        }
    }

    /// <summary>Runs frames until the condition holds; false when it doesn't within so many. Sleeps real milliseconds between frames for tasks and threads.</summary>
    public static bool RunUntil(Func<bool> done, double step = 0.1, int frames = 100_000, int sleep = 0)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            if (done())
                return true;
            if (sleep > 0)
                Thread.Sleep(sleep);
            Tick(step);
        }
        return done();
    }

    /// <summary>Runs the action at the start of the next frame. Any thread may call it.</summary>
    public static void Post(Action action) => context.Post(action);

    /// <summary>Runs game code from outside a frame, or what may fail without the rest: awaits come back to a frame, and an exception ends in the log.</summary>
    /// <param name="failure">What the log says then.</param>
    public static void Call(Action action, string failure = "A call failed", [CallerFilePath] string file = "")
    {
        var outer = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(context);
        try
        {
            action();
        }
        catch (Exception error)
        {
            Log.Fault(failure, error, file);
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(outer);
        }
    }

    /// <summary>Asks one of many: if it fails, the exception ends in the log and the others still count.</summary>
    /// <param name="without">The answer of one that has failed.</param>
    public static T Ask<T>(Func<T> question, T without)
    {
        var answer = without;
        Call(() => answer = question());
        return answer;
    }

    /// <summary>Registers, once for the life of the process, what brings an owner's statics back to their beginning.</summary>
    public static void OnReset(Action clearStatics) => resets.Add(clearStatics);

    /// <summary>Makes everything as it was before the first frame. Machine, Cloud and Folders stay.</summary>
    public static void Reset()
    {
        thread = Environment.CurrentManagedThreadId;
        Scene.Clear();
        Routine.Clear();
        context.Clear();
        FrameClock.Reset();
        Fading.Clear();
        Popups.Reset();
        Views.Reset();
        Sound.Reset();
        Assets.Reset();
        Machine.Markup.Enabled = false;
        Prefs.Forget();
        Rand.Reset();
        BeforeDraw = Quitting = null;
        Paused = Focused = null;
        TargetFrameRate = 60;
        foreach (var reset in resets.ToArray())
            Call(reset);
        Log.Reset();
    }

    public static void Quit()
    {
        Raise(Quitting);
        Call(Prefs.Save);
    }

    public static void Pause(bool on) => Raise(Paused, on);

    public static void Focus(bool on) => Raise(Focused, on);

    private static void Raise(Action? handlers)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            Call(handler);
    }

    private static void Raise(Action<bool>? handlers, bool on)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            Call(() => handler(on));
    }
}
