namespace KEL.Art;

/// <summary>Who made a record. Genders tells what is known of the members, in order: "Female", "Male,Female" ...</summary>
public sealed record Act(string Name, string Genre, int Members = 1, string Genders = "")
{
    internal ulong Seed { get; } = Dice.Hash(Name);

    /// <summary>The faces, the same on every picture of the act. More than five don't fit on one.</summary>
    internal Person[] People()
    {
        var genre = Catalogue.Genre(Genre);
        var genders = Genders.Split([',', ' ', '/'], StringSplitOptions.RemoveEmptyEntries);
        var count = Math.Clamp(Members, 1, 5);
        List<Person> people = [];
        for (var i = 0; i < count; i++)
        {
            bool? broad = i >= genders.Length ? null : genders[i].StartsWith("m", StringComparison.OrdinalIgnoreCase);
            people.Add(Person.Create(new Dice(Seed + (ulong)i * 7919).Next(), genre, people, count, broad));
        }
        return [.. people];
    }
}
