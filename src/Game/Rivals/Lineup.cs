namespace KEL;

/// <summary>Who stands on the stage when an act plays, and how many they are.</summary>
public sealed class Lineup(string act)
{
    private const int Most = 5;

    public IReadOnlyList<string> People { get; } = Db.Query<string>("SELECT name FROM artists WHERE band = ? ORDER BY recId LIMIT ?", act, Most) is { Count: > 1 } members ? members : [act];

    public string Step => StepOf(People.Count);

    /// <summary>A stage's step for so many people.</summary>
    public static string StepOf(int people) => people switch { < 2 => "solo", 2 => "duo", 4 => "four", _ => "" };
}
