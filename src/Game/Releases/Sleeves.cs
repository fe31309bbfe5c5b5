using System.Text.Json;

namespace KEL;

/// <summary>Somebody of the player's band, as a record's sleeve keeps them.</summary>
/// <param name="Name">The first that they had: faces are drawn from it.</param>
/// <param name="Look">The player's own on that day. All others are known by their names.</param>
public sealed record SleeveMember(string Name, string Gender, Likeness? Look);

/// <summary>Who is on the sleeves of the player's records: the band of the day on which they came out.</summary>
public static class Sleeves
{
    private sealed class Record
    {
        public string Title { get; set; } = "";
        public string? DiscFormat { get; set; }
        public string? Genre { get; set; }
        public int YearRelease { get; set; }
        public string Lineup { get; set; } = "";
    }

    private static ILookup<string, (string? Format, string? Genre, int Year, SleeveMember[] People)>? known;
    private static (DataService?, int Save, DateTime Day) read;
    private static readonly Dictionary<(string Act, string Title), string?> others = [];

    static Sleeves() => GameManager.OnLeaveCareer(others.Clear);

    /// <summary>The band of today, the player first.</summary>
    public static IReadOnlyList<SleeveMember> Band =>
        Db.Query<BandMembers>("SELECT COALESCE(originalname, name) AS name, gender, player FROM bandmembers ORDER BY player DESC, bandpos")
            .ConvertAll(member => new SleeveMember(member.name, member.gender ?? "", member.player ? SaveCharacter.OfPlayer?.Likeness : null));

    /// <summary>A song is on the sleeve of the first record that it came out on. What isn't out yet shows the band of today.</summary>
    public static IReadOnlyList<SleeveMember> Of(string title, string? format) => Find(title, format).People ?? Band;

    /// <summary>What a record's sleeve is painted for: a page that doesn't know it shows the same picture as all others. None of what isn't out yet.</summary>
    public static (string? Genre, int Year) PrintOf(string title, string? format) =>
        Find(title, format) is { People: not null } record ? (record.Genre, GameCalendar.RealYear(record.Year)) : default;

    /// <summary>The genre that anybody's record or song has; none when nobody has heard of it.</summary>
    public static string? GenreOf(string title, string act)
    {
        if (!GameManager.isGameActive || title == "" || act == "")
            return null;
        if (!others.TryGetValue((act, title), out var genre))
        {
            others[(act, title)] = genre = Db.ExecuteScalar<string?>("SELECT Genre FROM AllDiscs WHERE Artist = ? AND Title = ? LIMIT 1", act, title)
                ?? Db.ExecuteScalar<string?>("SELECT Genre FROM AllSongs WHERE Band = ? AND Song = ? LIMIT 1", act, title);
        }
        return genre;
    }

    private static (string? Format, string? Genre, int Year, SleeveMember[] People) Find(string title, string? format)
    {
        if (known is null || read != (Db, GameManager.savefileNum, GameCalendar.Today))
            (known, read) = (Read(), (Db, GameManager.savefileNum, GameCalendar.Today));
        var records = known[title];
        return records.FirstOrDefault(record => record.Format == format) is { People: not null } same ? same : records.FirstOrDefault();
    }

    /// <summary>A record comes out. Another edition wears the picture of the first.</summary>
    internal static void Keep(Discs disc) => Db.Execute("""
        INSERT OR REPLACE INTO Sleeves (DiscID, Lineup) VALUES (?1, COALESCE((SELECT Lineup FROM Sleeves WHERE DiscID IN (?2, ?3) AND DiscID <> ?1 LIMIT 1), ?4))
        """, disc.DiscID, disc.ParentDiscID, disc.GroupDiscID, Write(Band));

    /// <summary>Records that came out before sleeves kept anybody stay as they are seen now.</summary>
    internal static void KeepEarlier() =>
        Db.Execute("INSERT OR IGNORE INTO Sleeves (DiscID, Lineup) SELECT DiscID, ? FROM Discs WHERE Player = true AND Released = true",
            Write(Band.Select(member => member with { Look = null })));

    private static string Write(IEnumerable<SleeveMember> people) => JsonSerializer.Serialize(people, Json.Plain);

    private static ILookup<string, (string?, string?, int, SleeveMember[])> Read() => Db.Query<Record>("""
        SELECT Title, DiscFormat, Genre, YearRelease, Lineup FROM (
            SELECT d.Title, d.DiscFormat, d.Genre, d.YearRelease, k.Lineup, 0 AS isSong, d.ReleaseDateUNIX FROM Sleeves k JOIN Discs d ON d.DiscID = k.DiscID
            UNION ALL SELECT s.Song, NULL, s.Genre, d.YearRelease, k.Lineup, 1, d.ReleaseDateUNIX FROM Sleeves k JOIN Discs d ON d.DiscID = k.DiscID
                JOIN songsdiscs t ON t.DiscID = k.DiscID JOIN songs s ON s.SongID = t.SongID)
        ORDER BY isSong, ReleaseDateUNIX
        """).ToLookup(record => record.Title,
            record => (record.DiscFormat, record.Genre, record.YearRelease, Json.Read<SleeveMember[]>(record.Lineup) ?? []),
            StringComparer.OrdinalIgnoreCase);
}
