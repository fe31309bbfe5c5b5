/*
 * Carries ad earnings from the thread that reports them to the attribution service.
 * QueueAdImpression checks and stores them under QueueLock, and Frame hands over up to 64 a frame,
 * oldest first, once the service is ready. An impression leaves the queue only after Tell has
 * returned, so a refused one stays at the head.
 */
namespace KEL;

/// <summary>Tells the attribution service what each video has earned. What it doesn't take at once waits.</summary>
public sealed class AdRevenueReporter : SceneComponent
{
    private const int MostPerFrame = 64;
    private const double SecondsBetweenTries = 5;

    private static readonly Lock QueueLock = new();
    private static readonly Queue<Impression> Pending = new();

    private double retryAfter;

    private readonly record struct Impression(float value, string currency);

    static AdRevenueReporter() => Loop.OnReset(ResetStatics);

    /// <summary>From any thread.</summary>
    /// <param name="valueMicros">In millionths of the currency.</param>
    public static void QueueAdImpression(long valueMicros, string currency)
    {
        var code = (currency ?? "").Trim().ToUpperInvariant();
        // Zero passes; a negative amount or a code other than three letters A to Z is dropped
        // silently. " usd " has become "USD" by now.
        if (valueMicros < 0 || code.Length != 3 || !code.All(char.IsAsciiLetterUpper))
            return;
        lock (QueueLock)
            Pending.Enqueue(new((float)(valueMicros / 1_000_000.0), code));
    }

    internal static void ResetStatics()
    {
        lock (QueueLock)
            Pending.Clear();
    }

    protected override void Frame()
    {
        if (!Cloud.Attribution.IsReady || FrameClock.Real < retryAfter)
            return;
        for (var sent = 0; sent < MostPerFrame; sent++)
        {
            Impression next;
            lock (QueueLock)
            {
                // Only looks, so that Tell runs outside the lock and doesn't hold up a thread that
                // is queueing.
                if (!Pending.TryPeek(out next))
                    return;
            }

            try
            {
                Cloud.Attribution.Tell("AdImpression", next.value, next.currency);
            }
            catch (CloudException failure)
            {
                Log.Warn("[AdRevenueReporter] An impression was refused, and waits: " + failure.Message);
                // One refusal holds back the whole queue for five seconds, not just this
                // impression.
                retryAfter = FrameClock.Real + SecondsBetweenTries;
                return;
            }
            lock (QueueLock)
                Pending.Dequeue();
        }
    }
}
