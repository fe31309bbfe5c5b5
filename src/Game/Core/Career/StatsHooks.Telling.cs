namespace KEL;

/// <summary>The one door for what the player did: code tells it once, and whoever cares subscribes in its own folder.</summary>
public static partial class StatsHooks
{
    private static class Subscribers<T>
    {
        public static readonly List<Action<T>> All = [];
    }

    /// <summary>Subscribes for the whole run, from <see cref="Feature.Join"/>.</summary>
    public static void On<T>(Action<T> subscriber) => Subscribers<T>.All.Add(subscriber);

    /// <summary>Inside a transaction it waits until that has ended, and nobody hears of what was rolled back.</summary>
    public static void Tell<T>(T happening)
    {
        foreach (var subscriber in Subscribers<T>.All)
            Db.WhenKept(() => Hear(subscriber, happening));
    }

    private static void Hear<T>(Action<T> subscriber, T happening)
    {
        Loop.Call(() => subscriber(happening), $"[StatsHooks] A subscriber failed at {happening}");
    }
}
