namespace KEL.Art;

/// <summary>Who made a record. Genders tells what is known of the members, in order: "Female", "Male,Female" ...</summary>
/// <param name="Line">How the members look, as far as it is known; the others are drawn from the act's name.</param>
public sealed record Act(string Name, string Genre, int Members = 1, string Genders = "", Line? Line = null)
{
    /// <summary>What an act was called when it became known, if it has another name now: its faces and sleeves stay as they were.</summary>
    public string? FirstName { get; init; }

    /// <summary>The region an act comes from: its people look as people there mostly do.</summary>
    public string? Home { get; init; }

    internal string KnownAs => FirstName ?? Name;
    internal ulong Seed => Dice.Hash(KnownAs);

    /// <summary>The faces, the same on every picture of the act. More than five don't fit on one.</summary>
    internal Person[] People()
    {
        var genre = Catalogue.Genre(Genre);
        var genders = Genders.Split([',', ' ', '/'], StringSplitOptions.RemoveEmptyEntries);
        var count = Math.Clamp(Members, 1, 5);
        List<Person> people = [];
        for (var i = 0; i < count; i++)
        {
            bool? broad = Line?[i] is { } known ? known.IsBroad : i >= genders.Length ? null : genders[i].StartsWith("m", StringComparison.OrdinalIgnoreCase);
            people.Add(Person.Create(new Dice(Seed + (ulong)i * 7919).Next(), genre, people, count, broad, Home));
        }
        // Only now, so that the others keep their faces whatever is known of one of them.
        return [.. people.Select((person, i) => Line?[i] is { } known ? person.As(known) : person)];
    }
}
