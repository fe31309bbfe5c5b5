/*
 * Collects actions under a lock and runs them when the scene calls Frame. The first component
 * created becomes the shared instance, and a later one destroys its own object.
 */
namespace KEL;

/// <summary>Runs actions from any thread in the next frame, in order; its object also hosts routines of plain objects.</summary>
public class MainThreadDispatcher : SceneComponent
{
    private static MainThreadDispatcher? _instance { get => field.OrNone(); set; }

    private readonly Queue<Action> _executionQueue = new();
    private readonly object _queueLock = new();

    public static MainThreadDispatcher Instance => _instance ??= Scene.Ensure<MainThreadDispatcher>("MainThreadDispatcher");

    public void Enqueue(Action? action)
    {
        if (action is null) return;
        lock (_queueLock) _executionQueue.Enqueue(action);
    }

    protected override void Created()
    {
        if (_instance is null) _instance = this;
        else if (_instance != this) Object.Destroy();
    }

    protected override void Frame()
    {
        lock (_queueLock)
        {
            // The lock is held throughout, so other threads wait in Enqueue until the queue is
            // empty. An action that enqueues another from this thread can re-enter the lock, and
            // the new one still runs in this frame.
            while (_executionQueue.TryDequeue(out var action))
            {
                try
                {
                    action();
                }
                catch (Exception e)
                {
                    Log.Error("[MainThreadDispatcher] Error executing action: " + e.Message);
                }
            }
        }
    }
}
