/*
 * Queues callbacks and runs them in the order they came when Loop.Tick calls RunPosted, early in a
 * frame. Post returns at once, while Send from outside this context blocks until its callback has
 * run. Both share one list behind a lock.
 */
namespace KEL.Engine;

/// <summary>What other threads and finished tasks hand to the main thread.</summary>
internal sealed class LoopContext : SynchronizationContext
{
    private readonly Lock gate = new();
    private List<Action> posted = [], running = [];

    public void Post(Action action)
    {
        lock (gate)
        {
            posted.Add(action);
        }
    }

    public override void Post(SendOrPostCallback callback, object? state) => Post(() => callback(state));

    public override void Send(SendOrPostCallback callback, object? state)
    {
        // Inside a frame a queued callback would wait for a RunPosted that this very wait holds
        // up, so it runs in place.
        if (Current == this)
        {
            callback(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Exception? error = null;
        Post(() =>
        {
            try
            {
                callback(state);
            }
            catch (Exception thrown)
            {
                // Thrown on, it would end in Loop.Call's log and leave the sender waiting, as done
                // would not be set.
                error = thrown;
            }
            done.Set();
        });
        done.Wait();
        if (error is not null)
            throw new InvalidOperationException("The call on the main thread failed.", error);
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>What is posted meanwhile waits for the next frame, so that a loop of awaits can't hold this one.</summary>
    public void RunPosted()
    {
        // The lock covers just the swap, so running actions can post into the other list.
        lock (gate)
        {
            (posted, running) = (running, posted);
        }
        foreach (var action in running)
            Loop.Call(action);
        running.Clear();
    }

    public void Clear()
    {
        lock (gate)
        {
            posted.Clear();
        }
    }
}
