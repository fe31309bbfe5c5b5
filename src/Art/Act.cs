namespace KEL.Art;

/// <summary>Who made a record. Genders tells what is known of the members, in order: "Female", "Male,Female" ...</summary>
/// <param name="Lead">How the first member looks; none draws them from the name like all others.</param>
public sealed record Act(string Name, string Genre, int Members = 1, string Genders = "", Looks? Lead = null)
{
    /// <summary>What an act was called when it became known, if it has another name now: its faces and sleeves stay as they were.</summary>
    public string? FirstName { get; init; }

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
            bool? broad = i == 0 && Lead is not null ? Lead.IsBroad : i >= genders.Length ? null : genders[i].StartsWith("m", StringComparison.OrdinalIgnoreCase);
            people.Add(Person.Create(new Dice(Seed + (ulong)i * 7919).Next(), genre, people, count, broad));
        }
        // Only now, so that the others keep their faces whatever the first one does to their hair.
        if (Lead is not null)
            people[0] = people[0].As(Lead);
        return [.. people];
    }
}
