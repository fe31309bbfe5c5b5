/*
 * Hands work over through a locked queue that Enqueue fills and Frame empties. Instance finds or
 * makes the one component that holds it.
 */
namespace KEL;

/// <summary>Runs actions from any thread in the next frame, in order; its object also hosts routines of plain objects.</summary>
public class MainThreadDispatcher : SceneComponent
{
    private static MainThreadDispatcher? instance { get => field.OrNone(); set; }

    private readonly Queue<Action> executionQueue = new();
    private readonly object queueLock = new();

    public static MainThreadDispatcher Instance => instance ??= Scene.Ensure<MainThreadDispatcher>("MainThreadDispatcher");

    public void Enqueue(Action? action)
    {
        if (action is null)
            return;
        lock (queueLock)
            executionQueue.Enqueue(action);
    }

    protected override void Created()
    {
        if (instance is null)
            instance = this;
        else if (instance != this)
            Object.Destroy();
    }

    protected override void Frame()
    {
        // The lock stays held while actions run, so Enqueue on another thread waits until the
        // queue is empty. An action may itself enqueue, and the same loop still runs what it
        // added.
        lock (queueLock)
        {
            while (executionQueue.TryDequeue(out var action))
            {
                Loop.Call(action, "[MainThreadDispatcher] Error executing action");
            }
        }
    }
}
