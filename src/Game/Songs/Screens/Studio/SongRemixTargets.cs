/*
 * Holds one song's target level for each part, and the part that counts most. For returns the
 * saved row if there is one and otherwise draws and stores a new one, so later remixes of a song
 * meet the same targets. Find only reads, and gives null for a song without a row.
 */
namespace KEL;

/// <summary>Where a song's parts sound right, and which of them counts most.</summary>
public partial class SongRemixTargets
{
    public double vocalsTarget { get; set; }
    public double guitarTarget { get; set; }
    public double bassTarget { get; set; }
    public double drumsTarget { get; set; }
    public double keysTarget { get; set; }
    public string crucialPart { get; set; } = "Vocals";

    /// <summary>In the order of <see cref="MixBoard.Parts"/>.</summary>
    public double[] All => [vocalsTarget, guitarTarget, bassTarget, drumsTarget, keysTarget];

    public static SongRemixTargets? Find(int songId) => Db.QueryFirstRecord<SongRemixTargets>("SELECT * FROM SongRemixTargets WHERE songId = ?", songId);

    /// <summary>The first remix of a song draws them, and they are kept.</summary>
    public static SongRemixTargets For(int songId, string genre)
    {
        if (Find(songId) is { } known)
            return known;
        var crucial = CrucialPartOf(genre.ToLowerInvariant());
        // One number is drawn for each entry of MixBoard.Parts; the insert below takes them by
        // position, so that order must stay vocals, guitar, bass, drums, keys.
        double[] drawn = [.. MixBoard.Parts.Select(_ => Rand.Int(30, 71))];
        Db.Execute("""
            INSERT OR REPLACE INTO SongRemixTargets (songId, vocalsTarget, guitarTarget, bassTarget, drumsTarget, keysTarget, crucialPart) VALUES (?, ?, ?, ?, ?, ?, ?)
            """, songId, drawn[0], drawn[1], drawn[2], drawn[3], drawn[4], crucial);
        return Find(songId)!;
    }

    private static string CrucialPartOf(string genre)
    {
        // Matches parts of words, and the first group that fits wins: "trap" contains "rap", and
        // "hip rock" gets drums or bass.
        bool Is(params string[] names) => names.Any(genre.Contains);
        return Is("urban", "hip", "rap", "r&b") ? Rand.Int(0, 2) == 1 ? "Drums" : "Bass"
            : Is("indie", "alternative", "rock") ? Rand.Int(0, 2) == 1 ? "Keys" : "Guitar"
            : "Vocals";
    }
}
