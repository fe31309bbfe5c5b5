namespace KEL;

/// <summary>Somebody whom the artist meets in a story.</summary>
/// <param name="Name">May be a placeholder, such as [Member]. "artist" is the player's double, none a stranger, an empty one nobody. An "aunt", "uncle", "mom", "dad" or "cousin" has the player's skin.</param>
/// <param name="Trade">What they work as, and are dressed for: <see cref="RandomFigure"/> has the colours. A "manager" without a name is the player's own. Strangers without one wear what people wear in the street.</param>
public sealed record StoryPerson(string? Name = null, string? Gender = null, string? Trade = null, string Pose = "casual")
{
    public static readonly StoryPerson Nobody = new("");

    private const string Cousin = "cousin";

    public bool IsChild => Trade == RandomFigure.Pupil;

    public static string? GenderOf(string relative) => relative switch { "aunt" or "mom" => "Female", "uncle" or "dad" => "Male", _ => null };

    /// <summary>Whether stories call somebody of the player's family so.</summary>
    public static bool IsRelative(string name) => name == Cousin || GenderOf(name) is not null;

    /// <summary>As they are seen: always the same in the same place of a story.</summary>
    /// <param name="besides">Who stands there as well.</param>
    internal StoryPerson In(string story, int place, StoryPerson besides) =>
        Name == "artist" ? this with { Name = GameManager.playerName }
        : Name is null && Trade == "manager" && Attributes.GetManager() is { } own ? this with { Name = $"{own.FirstName} {own.LastName}", Gender = own.Gender }
        // Most relatives are older than the player: without a trade they are drawn as pensioners.
        : Name is not null && IsRelative(Name) ? this with { Gender = Gender ?? GenderOf(Name), Trade = Trade ?? (Name == Cousin ? RandomFigure.Passerby : "retired") }
        : Name is null || Gender is not null && Name != StoryContact.Name
            ? this with { Name = Stranger(Name ?? $"{story} {place}", besides), Trade = Trade ?? RandomFigure.Passerby }
        : this with { Gender = Gender ?? Bandmate.All.FirstOrDefault(mate => mate.Name == Name)?.Gender ?? GenderOfOffered(Name) };

    /// <summary>A name for a stranger that gives them hair by which a man is told from a woman.</summary>
    private string Stranger(string name, StoryPerson besides) => Enumerable.Range(0, 20).Select(at => at == 0 ? name : $"{name}, {at}")
        .FirstOrDefault(one => (Likeness.Of?.Invoke(one, Gender!) is not { } like || (IsChild ? like with { Beard = null } : like).IsPlain)
            && (Trade is null || Trade != besides.Trade || !RandomFigure.WearTheSame(Trade, one, besides.Name!))) ?? name;

    /// <summary>A manager who is only met in this story.</summary>
    private static string? GenderOfOffered(string manager) =>
        GameEventsManager.context is var told && told.GetValue<string>("ManagerName") == manager ? told.GetValue<string>("ManagerGender") : null;
}
