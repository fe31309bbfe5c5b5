/*
 * Turns a name into an act, from the open career's database or, for a stranger, from the name
 * lists in the game's data. Find keeps its answers, misses too, until the career, save, week or
 * member count changes. For somebody in a band it calls itself with the band's name, so that the
 * person gets the look they have there. Told asks the name lists for a gender or a home and keeps
 * those answers for the whole run.
 */
using KEL.Art;
using KEL.Data;

namespace KEL.Desktop;

using Act = KEL.Art.Act;

/// <summary>Who belongs to an act, so that a screen needs only its name and the act has one face everywhere.</summary>
internal static class ActBook
{
    /// <summary>
    /// One row of Find's queries. The property names are the column aliases there, so rename both
    /// together.
    /// </summary>
    private sealed class Entry
    {
        public string genre { get; set; } = "";
        public int members { get; set; }
        public string? genders { get; set; }
        public string? firstName { get; set; }
        public string? band { get; set; }
        public string? home { get; set; }
        /// <summary>
        /// Counted from 0 by the artist's id within the band, the same order as the band's genders:
        /// with the ids 4, 7 and 9, the artist 9 has place 2.
        /// </summary>
        public int place { get; set; }
    }

    private static readonly Dictionary<string, Act?> known = [];
    private static readonly Dictionary<(string Name, string Question), string?> told = [];
    /// <summary>
    /// What the answers in known were read for. The member count is part of it because somebody can
    /// join or leave within a week, which changes the band's act.
    /// </summary>
    private static (DataService?, int Save, int Week, int Members) written;

    /// <summary>None when no career is open or nobody has this name.</summary>
    public static Act? Find(string name)
    {
        var save = GameManager.PlayerDataService;
        if (save is not { IsOpen: true })
            return null;
        var today = (save, GameManager.savefileNum, GameManager.weekTotal, Attributes.memberCount);
        if (written != today)
        {
            known.Clear();
            written = today;
        }
        if (known.TryGetValue(name, out var act))
            return act;

        // The player's band is read from its members, the player first; HAVING drops the row that
        // an aggregate gives even without members. For other names the first matching arm of the
        // union wins. Its columns are matched by position and named by the first SELECT, so every
        // arm must keep the order genre, members, genders, firstName, band, place, home. Arms for
        // bands leave band NULL, as it would send Find on to another name.
        var entry = name == GameManager.bandName
            ? save.QueryFirstRecord<Entry>("""
                SELECT ? AS genre, COUNT(*) AS members, GROUP_CONCAT(gender) AS genders
                FROM (SELECT gender FROM bandmembers ORDER BY player DESC, bandpos) HAVING COUNT(*) > 0
                """, Attributes.genre)
            : save.QueryFirstRecord<Entry>("""
                SELECT '' AS genre, 1 AS members, gender AS genders, NULLIF(originalname, name) AS firstName, NULL AS band, 0 AS place, NULL AS home FROM bandmembers WHERE name = ?1 AND player = false
                UNION ALL SELECT genre, members, COALESCE((SELECT GROUP_CONCAT(gender) FROM (SELECT gender FROM artists WHERE band = bands.name ORDER BY recId)), gender) AS genders,
                    NULLIF(NULLIF(originalname, ''), name) AS firstName, NULL, 0, whereLocation
                FROM bands WHERE name = ?1
                UNION ALL SELECT genre, 1, gender, NULL, (SELECT name FROM bands WHERE name = a.band), (SELECT COUNT(*) FROM artists WHERE band = a.band AND recId < a.recId), location
                    FROM artists a WHERE name = ?1
                UNION ALL SELECT Genre, MemberCount, (SELECT GROUP_CONCAT(Gender) FROM (SELECT Gender FROM ScoutedArtists m WHERE m.ScoutedBandID = b.ScoutedBandID ORDER BY ScoutedArtistID)), NULL, NULL, 0, Region
                    FROM ScoutedBands b WHERE BandName = ?1
                UNION ALL SELECT Genre, 1, Gender, NULL, BandName, (SELECT COUNT(*) FROM ScoutedArtists WHERE ScoutedBandID = m.ScoutedBandID AND ScoutedArtistID < m.ScoutedArtistID), Region
                    FROM ScoutedArtists m JOIN ScoutedBands USING (ScoutedBandID) WHERE FirstName || ' ' || LastName = ?1
                LIMIT 1
                """, name);
        // Who plays in a band looks as on its pictures.
        var look = entry?.band is { } band && Find(band) is { } whole ? Looks.Of(whole, entry.place) : null;
        // A null is stored as well, so an unknown name is not queried again until known is
        // cleared. Without a home in the row, the name tells it: the original one where it differs
        // from the present one.
        return known[name] = entry is null ? null
            : new(name, entry.genre, entry.members, entry.genders ?? "", look is null ? null : new(look))
            {
                FirstName = entry.firstName, Home = entry.home is { } home ? Regions.Name(home) : HomeOf(entry.firstName ?? name)
            };
    }

    /// <summary>Somebody whom the career doesn't know: of them the name tells something.</summary>
    public static Act Stranger(string name, string? genre, string? gender) =>
        new(name, genre ?? "", 1, string.IsNullOrEmpty(gender) ? Told(name, "SELECT gender FROM firstnames WHERE ?1 = name OR ?1 GLOB name || '[A-Z ]*'") ?? "" : gender)
        {
            Home = HomeOf(name)
        };

    /// <summary>What somebody plays, as jobs name it; empty for whoever sings.</summary>
    public static string InstrumentOf(string name) => Bandmate.InstrumentOf(GameManager.PlayerDataService is { IsOpen: true } save ? save.ExecuteScalar<string>("""
        SELECT role FROM bandmembers WHERE name = ?1 UNION ALL SELECT role FROM artists WHERE name = ?1
        UNION ALL SELECT Role FROM ScoutedArtists WHERE FirstName || ' ' || LastName = ?1 LIMIT 1
        """, name) : null);

    /// <summary>
    /// Matches a last name after a space: "Mina Park" fits "Park", while a name of one word fits
    /// nothing. A name that EarlierFaces has gets no home.
    /// </summary>
    private static string? HomeOf(string name) =>
        Told(name, "SELECT CASE location WHEN 'Asia' THEN sublocation ELSE location END FROM lastnames WHERE ?1 GLOB '* ' || name") is { } home
            && !EarlierFaces.Has(name) ? home : null;

    private static string? Told(string name, string question)
    {
        // Returned without being stored, so the same question is asked again once the game's data
        // is open.
        if (GameManager.GameDataService is not { IsOpen: true } names)
            return null;
        // The question is part of the key because one name is asked for both gender and home. A
        // null answer is kept too.
        if (!told.TryGetValue((name, question), out var answer))
            told[(name, question)] = answer = names.ExecuteScalar<string>(question + " LIMIT 1", name);
        return answer;
    }
}
