/*
 * Reads managers, songwriters, producers and acts from their different tables into one row shape,
 * and turns stored regions and locations into names to show. The SQL aliases have to match the
 * property names here, and columns that a table lacks keep their defaults. A professional without
 * a relation value starts at PlayerActions.FirstCloseness, a manager at 0.
 */
namespace KEL;

/// <summary>Somebody whom the player knows, as the career's tables have them.</summary>
internal sealed class ContactRow
{
    /// <summary>Of managers, songwriters and producers, in SQL: whom the player has met and not removed.</summary>
    public const string IsKnown = "hasMet = 1 AND COALESCE(isDeleted, 0) = 0";

    /// <summary>
    /// The position is the stored number, so the order must stay: "0" gives USA, "8" gives Africa,
    /// and "9" falls outside and gives "Region 9".
    /// </summary>
    private static readonly string[] numberedRegions = ["USA", "UK", "Europe", "Canada", "Japan", "South Korea", "Oceania", "Latin America", "Africa"];

    /// <summary>Where a location that isn't one of the game's regions lies.</summary>
    private static readonly (string Region, string[] Places)[] places =
    [
        ("USA", ["united states", "america"]), ("UK", ["united kingdom", "england"]), ("Canada", ["canada"]), ("Japan", ["japan"]), ("South Korea", ["korea"]),
        ("Oceania", ["australia"]), ("Europe", ["france", "germany", "spain"])
    ];

    public int Id { get; set; }
    public string Name { get; set; } = "";
    public string? Gender { get; set; }
    public string? Genre { get; set; }
    public string? Region { get; set; }
    /// <summary>
    /// Stays 0 for acts, whose level is worked out from Talent when they are shown.
    /// </summary>
    public int Level { get; set; }
    public float Talent { get; set; }
    /// <summary>
    /// For songwriters and producers, the weekly salary if it is above 0, and otherwise the session
    /// fee.
    /// </summary>
    public int Cost { get; set; }
    public bool IsHired { get; set; }
    public bool IsPartner { get; set; }
    public bool IsFavorite { get; set; }
    /// <summary>
    /// Can be below 0 for an act that dislikes the player; it is limited to 0 to 100 only when
    /// shown.
    /// </summary>
    public float Relation { get; set; }

    public static List<ContactRow> Managers() => Db.Query<ContactRow>($"""
        SELECT ManagerID AS Id, TRIM(FirstName || ' ' || LastName) AS Name, Gender, Region, Level, WeeklySalary AS Cost, isHired AS IsHired, COALESCE(Relationship, 0) AS Relation
        FROM Managers WHERE {IsKnown} AND TRIM(FirstName || LastName) <> ''
        """);

    /// <summary>The favourites first.</summary>
    /// <param name="kind">The table without its plural s: "Songwriter" or "Producer".</param>
    public static List<ContactRow> Professionals(string kind) => Db.Query<ContactRow>($"""
        SELECT {kind}ID AS Id, TRIM(FirstName || ' ' || LastName) AS Name, Gender, Region, Level, GenreSpecialty AS Genre, CASE WHEN WeeklySalary > 0 THEN WeeklySalary ELSE SessionFee END AS Cost,
            isHired AS IsHired, COALESCE(isPartner, 0) AS IsPartner, isFavorite AS IsFavorite,
            COALESCE((SELECT relationValue FROM relationships WHERE {kind}Rowid = {kind}ID AND COALESCE(isDeleted, 0) = 0 LIMIT 1), {PlayerActions.FirstCloseness}) AS Relation
        FROM {kind}s WHERE {IsKnown} AND TRIM(FirstName || LastName) <> '' ORDER BY isFavorite DESC, {kind}ID
        """);

    public static List<ContactRow> Acts() => Db.Query<ContactRow>("""
        SELECT bands.rowid AS Id, name AS Name, gender AS Gender, genre AS Genre, whereLocation AS Region, talent AS Talent, relationValue AS Relation
        FROM relationships JOIN bands ON bandRowid = bands.rowid WHERE performer = 1 AND COALESCE(isDeleted, 0) = 0 AND name <> ''
        """);

    /// <summary>Older careers number a manager's region.</summary>
    public static string GetRegionName(string? region) =>
        string.IsNullOrEmpty(region) ? "Unknown"
        : !int.TryParse(region, out var number) ? region
        : number >= 0 && number < numberedRegions.Length ? numberedRegions[number] : "Region " + number;

    public static string GetRegionFromLocation(string? location)
    {
        if (string.IsNullOrEmpty(location))
            return "Unknown";
        // A location that has a region code takes that region's name, before the search by country
        // below.
        if (Regions.Code(location) is { } code)
            return Regions.Name(code);
        // The first entry with a place inside the lowercased location wins, so "Berlin, Germany"
        // gives Europe. The places must therefore be written in lower case. Without a match the
        // default tuple has a null Region, and the location is returned as it is.
        return places.FirstOrDefault(place => place.Places.Any(location.ToLowerInvariant().Contains)).Region ?? location;
    }
}
