/*
 * Holds the plan for artists that the game brings in by itself: who debuts when, what they
 * release, which events go with it, and their biographies. PlannedNpcArtist, its release beats and
 * its launch events are tied together by the text ArtistKey, and an event may name one beat by
 * BeatKey. Plans and progress sit in the same records, since the Spawned fields and the status
 * texts are filled beside the planned dates. Reviews of requested work are a separate record.
 */
namespace KEL;

public partial class PlannedNpcArtist
{
    public int PlanID { get; set; }
    /// <summary>
    /// Beats and events repeat this key, so renaming it on the artist alone would cut them off from
    /// their plan.
    /// </summary>
    public string ArtistKey { get; set; } = "";
    public string BandName { get; set; } = "";
    public string Genre { get; set; } = "";
    public string? GenreLane { get; set; }
    public string? HomeMarket { get; set; }
    public int DebutYear { get; set; }
    public int DebutWeek { get; set; }
    public int StartingAge { get; set; }
    public int Members { get; set; }
    public string? CareerStage { get; set; }
    public string? LabelStatus { get; set; }
    public string? LabelName { get; set; }
    public string? Tier { get; set; }
    public string? PlannedBeats { get; set; }
    public string? PersonalityTags { get; set; }
    public int PublicReputation { get; set; }
    public int IndustryReputation { get; set; }
    public int StartingFanbase { get; set; }
    /// <summary>
    /// The four modifiers have no starting value of their own and read 0 until filled, unlike Reach
    /// in PlayerLabelReleaseData, which starts at 1.
    /// </summary>
    public float PromoModifier { get; set; }
    public float FanbaseModifier { get; set; }
    public float PlaylistPushModifier { get; set; }
    public float LabelInvestmentModifier { get; set; }
    /// <summary>
    /// A number rather than a bool, so a condition must compare it, and a new record has 0. IsCanon
    /// and ScandalTieIn are kept the same way.
    /// </summary>
    public int IsEnabled { get; set; }
    public string? LaunchStatus { get; set; }
    public int SpawnedBandID { get; set; }
    public int LastProcessedYear { get; set; }
    public int LastProcessedWeek { get; set; }
    public string? Notes { get; set; }
}

public partial class PlannedNpcReleaseBeat
{
    public int BeatID { get; set; }
    public string ArtistKey { get; set; } = "";
    public string BeatKey { get; set; } = "";
    public string BeatType { get; set; } = "";
    public string Title { get; set; } = "";
    public string DiscFormat { get; set; } = "";
    public int PlannedYear { get; set; }
    public int PlannedWeek { get; set; }
    public string? CollaboratorBandName { get; set; }
    public float PromoModifier { get; set; }
    public float FanbaseModifier { get; set; }
    public float PlaylistPushModifier { get; set; }
    public float LabelInvestmentModifier { get; set; }
    public int ScandalTieIn { get; set; }
    public int ChartPriority { get; set; }
    public string? ReleaseStatus { get; set; }
    /// <summary>
    /// Not nullable: a beat with no disc set reads 0, not null.
    /// </summary>
    public int SpawnedDiscID { get; set; }
    public string? Notes { get; set; }
}

public partial class PlannedNpcLaunchEvent
{
    public int EventID { get; set; }
    public string ArtistKey { get; set; } = "";
    /// <summary>
    /// Null when the event belongs to the artist as a whole and not to a particular beat.
    /// </summary>
    public string? BeatKey { get; set; }
    public string EventType { get; set; } = "";
    public int EventYear { get; set; }
    public int EventWeek { get; set; }
    public string? Message { get; set; }
    public string? CreatedAt { get; set; }
}

public partial class NpcArtistBio
{
    public int BioID { get; set; }
    /// <summary>
    /// The biography has no ArtistKey; the band's name is what it has in common with the planned
    /// artist.
    /// </summary>
    public string BandName { get; set; } = "";
    public string ProfileBio { get; set; } = "";
    public string? BackgroundStory { get; set; }
    public string? Notes { get; set; }
    public int IsCanon { get; set; }
}

public partial class WorkRequestPerformanceReview
{
    public int Id { get; set; }
    public int SongId { get; set; }
    public int InviteRowId { get; set; }
    public string? ReleaseType { get; set; }
    /// <summary>
    /// False on a new record, so a review counts as still to be done until code sets this.
    /// </summary>
    public bool Processed { get; set; }
    public int CreatedDay { get; set; }
    public int CreatedWeek { get; set; }
    public int CreatedYear { get; set; }
}
