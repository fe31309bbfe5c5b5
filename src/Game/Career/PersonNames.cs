namespace KEL;

/// <summary>Names for made-up people, as their region bears them.</summary>
public static class PersonNames
{
    public static string AnyGender() => Rand.Int(0, 2) == 0 ? "Male" : "Female";

    public static string AnyRegion() => Regions.Name(Regions.Codes[Rand.Int(0, Regions.Codes.Count)]);

    public static (string First, string Last) From(string region, string gender)
    {
        var (column, place) = region switch
        {
            "Japan" or "South Korea" => ("sublocation", region),
            "Africa" => ("location", Rand.Int(0, 2) == 0 ? "Europe" : "USA"),
            _ => ("location", region)
        };
        return (Any($"SELECT name FROM firstnames WHERE {column} = ? AND gender = ?", place, gender),
            Any($"SELECT name FROM lastnames WHERE {column} = ?", place));
    }

    /// <summary>The first word, and whatever follows it.</summary>
    public static (string First, string Last) Split(string name) =>
        name.Trim().Split(' ', 2) is [var first, var last] ? (first, last) : (name.Trim(), "");

    private static string Any(string sql, params object?[] values)
    {
        var names = Catalogue.Query<string>(sql, values);
        return names.Count == 0 ? "Unknown" : names[Rand.Int(0, names.Count)];
    }
}
