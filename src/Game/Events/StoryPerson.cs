using System.Text.Json.Serialization;

namespace KEL;

/// <summary>Musicians dye their hair; most people whom a story meets once don't.</summary>
public enum HairTone { Own, Undyed, Grey }

/// <summary>Somebody whom the artist meets in a story.</summary>
/// <param name="Name">May be a placeholder, such as [Member]. "artist" is the player's double, none a stranger, an empty one nobody.</param>
/// <param name="Gender">For those whom only stories know.</param>
/// <param name="Trade">They are at work, and dressed for it: <see cref="RandomFigure"/> has the colours. A "manager" without a name is the player's own.</param>
public sealed record StoryPerson(string? Name = null, string? Gender = null, string? Trade = null, string Pose = "casual", bool IsOld = false)
{
    public static readonly StoryPerson Nobody = new("");

    [JsonIgnore] public HairTone Hair { get; private init; }

    public static string? GenderOf(string relative) => relative switch { "aunt" or "mom" => "Female", "uncle" or "dad" => "Male", _ => null };

    /// <summary>As they are seen: always the same in the same place of a story, and as on their portraits if they have any.</summary>
    internal StoryPerson In(string story, int place) => Name switch
    {
        "artist" => this with { Name = GameManager.playerName },
        null when Trade == "manager" && Attributes.GetManager() is { } own => this with { Name = $"{own.FirstName} {own.LastName}", Gender = own.Gender },
        { } known when Gender is null => this with { Gender = GenderOf(known) ?? Bandmate.All.FirstOrDefault(mate => mate.Name == known)?.Gender ?? GenderOfOffered(known) },
        _ => this with { Name = Name ?? $"{story} {place}", Hair = IsOld ? HairTone.Grey : HairTone.Undyed }
    };

    /// <summary>A manager whom only this story offers.</summary>
    private static string? GenderOfOffered(string manager) =>
        GameEventsManager.context is var told && told.GetValue<string>("ManagerName") == manager ? told.GetValue<string>("ManagerGender") : null;
}
