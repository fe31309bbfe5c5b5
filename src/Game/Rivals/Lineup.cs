namespace KEL;

/// <summary>Who stands on the stage when an act plays, and how many they are.</summary>
public sealed class Lineup(string act)
{
    private const int Most = 5;

    /// <summary>The act's own name first, since that has the face of its covers.</summary>
    public IReadOnlyList<string> People { get; } = [act, .. act == GameManager.bandName
        ? Bandmate.All.Select(mate => mate.Name).Take(Most - 1)
        : Db.Query<string>("SELECT name FROM artists WHERE band = ? ORDER BY recId LIMIT ?", act, Most).Skip(1)];

    /// <summary>The step of a stage for so many people.</summary>
    public string Step => People.Count switch { < 2 => "solo", 2 => "duo", 4 => "four", _ => "" };
}
