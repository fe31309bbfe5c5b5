/*
 * Gives engine tests a fresh loop before and after, with logging on and gathered in Lines, and
 * lets them step time by hand with Frames. xUnit makes a new instance per test, so the gathered
 * lines don't carry over.
 */
namespace KEL.Tests;

/// <summary>Begins at the first frame and gathers what is logged.</summary>
public abstract class EngineTest : IDisposable
{
    /// <summary>
    /// Read before the constructor body switches logging on, so Dispose can put back the former
    /// setting.
    /// </summary>
    private readonly bool wasOn = Log.On;

    protected EngineTest()
    {
        Loop.Reset();
        Log.On = true;
        Log.Written += (level, line) => Lines.Add((level, line));
    }

    protected List<(LogLevel Level, string Text)> Lines { get; } = [];

    protected IEnumerable<string> Errors => Lines.Where(line => line.Level == LogLevel.Error).Select(line => line.Text);

    public virtual void Dispose()
    {
        Loop.Reset();
        Log.On = wasOn;
        GC.SuppressFinalize(this);
    }

    protected static void Frames(int count, double seconds = 0.1)
    {
        for (var i = 0; i < count; i++)
        {
            Loop.Tick(seconds);
        }
    }
}

/// <summary>Something that can carry routines.</summary>
internal sealed class Host : SceneComponent;
