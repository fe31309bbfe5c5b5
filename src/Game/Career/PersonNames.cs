/*
 * Makes up names by drawing at random from the catalogue's first and last names, matched to a
 * region and, for first names, a gender. Of is the way to a complete person: without a given name
 * it draws region and name together, with one it splits the name and looks up a region that fits
 * both halves. A draw that finds no rows gives "Unknown" rather than failing.
 */
namespace KEL;

/// <summary>Names for made-up people, as their region bears them.</summary>
public static class PersonNames
{
    public static string AnyGender() => Rand.Int(0, 2) == 0 ? "Male" : "Female";

    public static string AnyRegion() => Regions.Name(Regions.Codes[Rand.Int(0, Regions.Codes.Count)]);

    public static (string First, string Last) From(string region, string gender)
    {
        // These two regions are matched by sublocation, the others by location; the lookup in Of
        // makes the same distinction for Asia.
        var column = region is "Japan" or "South Korea" ? "sublocation" : "location";
        return (Any($"SELECT name FROM firstnames WHERE {column} = ? AND gender = ?", region, gender),
            Any($"SELECT name FROM lastnames WHERE {column} = ?", region));
    }

    /// <summary>Somebody new. If a story has named them already, they come from where such names are borne.</summary>
    public static (string Region, string First, string Last) Of(string? name, string gender)
    {
        var region = AnyRegion();
        if (string.IsNullOrWhiteSpace(name))
        {
            var drawn = From(region, gender);
            return (region, drawn.First, drawn.Last);
        }
        var (first, last) = Split(name);
        // First and last name must share an origin to count as a match. If no pair does, as with a
        // one-word name whose last part is empty, the result is null and the region drawn above is
        // used.
        var home = Catalogue.ExecuteScalar<string>("""
            SELECT CASE l.location WHEN 'Asia' THEN l.sublocation ELSE l.location END
            FROM lastnames l JOIN firstnames f ON f.origin = l.origin WHERE f.name = ? AND l.name = ? LIMIT 1
            """, first, last);
        return (home ?? region, first, last);
    }

    /// <summary>The first word, and whatever follows it.</summary>
    public static (string First, string Last) Split(string name) =>
        name.Trim().Split(' ', 2) is [var first, var last] ? (first, last) : (name.Trim(), "");

    private static string Any(string sql, params object?[] values)
    {
        // The upper bound of Rand.Int is exclusive, so Count is a valid limit, but an empty list
        // has to be caught first.
        var names = Catalogue.Query<string>(sql, values);
        return names.Count == 0 ? "Unknown" : names[Rand.Int(0, names.Count)];
    }
}
