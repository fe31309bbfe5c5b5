/*
 * Ties songs to their lyrics, discs, traits and remasters through integer keys, with no object
 * references and no methods. Nullable numbers matter here: null says that no value was given,
 * which 0 cannot express.
 */
namespace KEL;

public partial class SongLyrics
{
    public int SongID { get; set; }
    public string? LyricsText { get; set; }
    /// <summary>
    /// DateTime cannot be null, so an unset date reads as 1 January of year 1. Changing LyricsText
    /// does not touch LastModified.
    /// </summary>
    public DateTime CreatedDate { get; set; }
    public DateTime LastModified { get; set; }
}

public partial class SongsDiscs
{
    /// <summary>
    /// Identifies the link, not the song or disc, so a song on two discs takes two rows with the
    /// same SongID.
    /// </summary>
    public int RecID { get; set; }
    public int DiscID { get; set; }
    public int SongID { get; set; }
}

public partial class songsdiscsNPCs
{
    public int RecID { get; set; }
    public int DiscID { get; set; }
    public int SongID { get; set; }
    public int TrackNumber { get; set; }
    public bool isPlayerLabel { get; set; }
    public bool isPlayer { get; set; }
}

public partial class SongTrait
{
    public int SongTraitID { get; set; }
    public string Name { get; set; } = "";
    public string? Description { get; set; }
    public string? Category { get; set; }
    public string? Icon { get; set; }
    public string? Color { get; set; }
    public string? BackgroundColor { get; set; }
    public bool IsPositive { get; set; }
    public string? Rarity { get; set; }
    public string? EffectDescription { get; set; }
    public double ChartBonus { get; set; }
    public double SalesBonus { get; set; }
    public double StreamsBonus { get; set; }
    public double? HalfLifeDays { get; set; }
    /// <summary>
    /// Both modifiers start at 1 and so have no effect as factors, whereas the bonuses above start
    /// at 0 and add nothing.
    /// </summary>
    public double FloorModifier { get; set; } = 1;
    public double MagnitudeModifier { get; set; } = 1;
    public int RampWeeks { get; set; }
    public double? RampFactor { get; set; }
    public string? ConditionType { get; set; }
    public double? ConditionAltMagnitude { get; set; }
    public string? RevealStage { get; set; }
    public double RollWeight { get; set; }
    /// <summary>
    /// With MaxQuality at 100, an object left at its defaults spans 0 to 100. Nothing here keeps
    /// the minimum below the maximum.
    /// </summary>
    public int MinQuality { get; set; }
    public int MaxQuality { get; set; } = 100;
}

public partial class PlayerSongTraits
{
    public int RecID { get; set; }
    public int SongID { get; set; }
    public int SongTraitID { get; set; }
    public string? AcquiredDate { get; set; }
}

public partial class SongRemaster
{
    public int id { get; set; }
    /// <summary>
    /// The remaster and its source are two separate songs with their own ids; swapping these two
    /// reverses the relation without any type error.
    /// </summary>
    public int remasteredSongId { get; set; }
    public int originalSongId { get; set; }
    public int? originalAlbumDiscId { get; set; }
    public int? remasteredAlbumDiscId { get; set; }
    public float vocalsLevel { get; set; }
    public float guitarLevel { get; set; }
    public float bassLevel { get; set; }
    public float drumsLevel { get; set; }
    public float keysLevel { get; set; }
    public int? producerId { get; set; }
    public int? studioId { get; set; }
    public int? productionSkillAtRemaster { get; set; }
    public float? mixerQuality { get; set; }
    public float? finalQuality { get; set; }
    public int remasterYear { get; set; }
    public int? remasterWeek { get; set; }
    public string? remasterLabel { get; set; }
    public string? createdDate { get; set; }
}
