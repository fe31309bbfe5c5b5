namespace KEL;

/// <summary>Days on which somebody counts on the player.</summary>
/// <param name="Kind">What players call it: "Tour", "Festival" ...</param>
/// <param name="Name">Which one.</param>
/// <param name="To">The last day.</param>
public sealed record Promise(string Kind, string Name, DateTime From, DateTime To)
{
    public string Title => Name == "" ? Kind : Name;

    /// <summary>Over in an hour or two: nothing else has to wait for it.</summary>
    public bool IsBrief { get; init; }

    /// <summary>An evening before a hall full of people: nobody is in two.</summary>
    public bool IsEvening { get; init; }

    /// <summary>What is brief fits into it.</summary>
    public bool LeavesTime { get; init; }

    public IEnumerable<DateTime> Days => Enumerable.Range(0, (To - From).Days + 1).Select(day => From.AddDays(day));
}

/// <summary>What is promised in these weeks: every booking asks here, and every feature that books says what it knows.</summary>
public static class Promises
{
    private static readonly List<Func<DateTime, DateTime, IEnumerable<Promise>>> sources = [];

    /// <summary>Declares, in a feature's <see cref="Feature.Join"/>, what it has booked from one date to another. More may be among it.</summary>
    public static void Add(Func<DateTime, DateTime, IEnumerable<Promise>> bookings) => sources.Add(bookings);

    /// <summary>All that falls into these days, both included, the earliest first.</summary>
    public static List<Promise> Between(DateTime from, DateTime to) =>
        [.. sources.SelectMany(bookings => Loop.Ask(() => bookings(from, to).ToList(), []))
            .Where(promise => promise.From <= to && promise.To >= from).OrderBy(promise => promise.From)];

    /// <summary>Why the player can't be away on these days; none when they can.</summary>
    public static Promise? Obstacle(DateTime from, DateTime to) => Between(from, to).Find(promise => !promise.IsBrief);

    /// <summary>What the evening belongs to already.</summary>
    public static Promise? On(DateTime evening) => Between(evening, evening).Find(promise => promise.IsEvening);

    /// <summary>The days on which not even an hour is left.</summary>
    public static HashSet<DateTime> FullDays(DateTime from, DateTime to) =>
        [.. Between(from, to).Where(promise => !promise.LeavesTime).SelectMany(promise => promise.Days)];
}
