/*
 * Covers platform contracts, playlists, the songs placed on them and a history of changes. These
 * are plain rows joined by integer ids; week counters and active flags change only when code
 * assigns them.
 */
namespace KEL;

public partial class StreamingPlatformContracts
{
    public int ContractID { get; set; }
    public string? Platform { get; set; }
    public string? ContractType { get; set; }
    public float SigningBonus { get; set; }
    /// <summary>
    /// The length is stored beside StartWeek and EndWeek rather than computed, so moving one of
    /// them means updating the others.
    /// </summary>
    public int TermLength { get; set; }
    public float ArtistPercentage { get; set; }
    public int StartWeek { get; set; }
    public int EndWeek { get; set; }
    public bool isActive { get; set; }
    public bool isExclusive { get; set; }
    /// <summary>
    /// Independent of includesExisting: a contract can cover new songs, existing ones, both or
    /// neither.
    /// </summary>
    public bool includesNew { get; set; }
    public bool includesExisting { get; set; }
    public int RecordLabelContractID { get; set; }
    public string? RecordLabel { get; set; }
}

public partial class Playlists
{
    public bool hasFrontMask { get; set; }
    public bool coverHasCharacter { get; set; }
    public bool hasTrueShadow { get; set; }
    public bool isPlayerCreated { get; set; }
    public bool isCalculated { get; set; }
    public int tCount { get; set; }
    public string? creator { get; set; }
    public string? platform { get; set; }
    public int recId { get; set; }
    public string? category { get; set; }
    public string name { get; set; } = "";
    public bool active { get; set; }
    public int totalWeeks { get; set; }
    /// <summary>
    /// Counts what remains, while startWeek needs startYear to fix a point in time. Neither
    /// weeksLeft nor totalWeeks alters the active flag.
    /// </summary>
    public int weeksLeft { get; set; }
    public int startWeek { get; set; }
    public int startYear { get; set; }
    public bool payola { get; set; }
    public int saves { get; set; }
    public string? style { get; set; }
    public string location { get; set; } = "";
    public int layout { get; set; }
    public string? backgroundColor { get; set; }
    public string? shapeColor { get; set; }
    public string? pose { get; set; }
    public bool isPermanent { get; set; }
    public int maxSongs { get; set; }
    public float charLeft { get; set; }
    public float charRight { get; set; }
    public float charBttm { get; set; }
    public float charTop { get; set; }
    public string? charMaterial { get; set; }
}

public partial class SongsToPlaylists
{
    public int recId { get; set; }
    /// <summary>
    /// songId and playlistId place a song on a playlist, while recId identifies the placement. All
    /// three are ints, so mixing them up compiles.
    /// </summary>
    public int songId { get; set; }
    public int weekCount { get; set; }
    public int playlistScore { get; set; }
    public int playlistId { get; set; }
    public bool isPlayerCreated { get; set; }
    public string Song { get; set; } = "";
    public bool isPlayerSong { get; set; }

    /// <summary>The week of the career in which a place that was bought ends.</summary>
    public int paidUntil { get; set; }
}

public partial class playlisthistory
{
    public int historyId { get; set; }
    public int playlistId { get; set; }
    public int songId { get; set; }
    /// <summary>
    /// A bare number whose meaning is set by the code that writes it, so writers and readers of the
    /// history must agree on the same values.
    /// </summary>
    public int actionType { get; set; }
    public int actionWeek { get; set; }
    public int playlistScore { get; set; }
    public int weekCount { get; set; }
}

public partial class RuveverivPlaylistNames
{
    public int recId { get; set; }
    public string name { get; set; } = "";
    public string? category { get; set; }
}
