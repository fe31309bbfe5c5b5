namespace KEL;

/// <summary>What comes off the player's cash by itself, week after week.</summary>
internal static class Bills
{
    private static readonly List<Func<int, float>> all = [];

    /// <param name="bill">What the next so many weeks will take, if all stays as it is.</param>
    public static void Add(Func<int, float> bill) => all.Add(bill);

    public static float In(int weeks) => all.Sum(bill => Loop.Ask(() => bill(weeks), without: 0));
}
