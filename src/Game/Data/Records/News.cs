/*
 * Holds news story templates and the stories themselves, milestones with their thresholds, and
 * saved states of a game as JSON text. A story keeps its finished headline, summary and body, so
 * it can be shown without its template, and TemplateKey is the field it shares with that template.
 * An Insight likewise shares ThresholdID with Threshold. The state classes share game_id:
 * WorldState has a time of update, while the snapshot classes also carry the week and year of the
 * turn they belong to.
 */
namespace KEL;

public partial class ZeroRiziStoryTemplate
{
    public int TemplateID { get; set; }
    public string TemplateKey { get; set; } = "";
    public string StoryType { get; set; } = "";
    public string ToneTag { get; set; } = "";
    public string Category { get; set; } = "";
    public string HeadlineTemplate { get; set; } = "";
    public string SummaryTemplate { get; set; } = "";
    public string BodyTemplate { get; set; } = "";
    /// <summary>
    /// Seeds and hooks have a fixed number of places here, three and two, and any may be null. A
    /// story has a single text for each group instead, VedizaSeedPosts and FollowUpHooks, so the
    /// code between them must join the filled places.
    /// </summary>
    public string? VedizaSeed1 { get; set; }
    public string? VedizaSeed2 { get; set; }
    public string? VedizaSeed3 { get; set; }
    public string? FollowUpHook1 { get; set; }
    public string? FollowUpHook2 { get; set; }
    public int Priority { get; set; }
    public bool IsActive { get; set; }
}

public partial class ZeroRiziStory
{
    public int StoryID { get; set; }
    /// <summary>
    /// May be null, so a story need not come from a template; a lookup by this key has to allow for
    /// that.
    /// </summary>
    public string? TemplateKey { get; set; }
    public string SourceType { get; set; } = "";
    public int SourceID { get; set; }
    public string? BackendStoryID { get; set; }
    public string? BackendSourceID { get; set; }
    public string? EventType { get; set; }
    public string? EventCategory { get; set; }
    public string Category { get; set; } = "";
    public string ToneTag { get; set; } = "";
    public string Headline { get; set; } = "";
    public string ShortSummary { get; set; } = "";
    public string ArticleBody { get; set; } = "";
    public string? PrimaryArtistName { get; set; }
    public string? InvolvedArtists { get; set; }
    public string? RelatedSongsAlbums { get; set; }
    public string? VedizaSeedPosts { get; set; }
    public string? FollowUpHooks { get; set; }
    public string? MetadataJson { get; set; }
    public bool IsPlayerStory { get; set; }
    public bool VedizaDudoTriggered { get; set; }
    public bool IsRead { get; set; }
    /// <summary>
    /// Day, Week and Year are separate from CreatedAt, which is free text. To put stories in order,
    /// compare Year first, then Week, then Day: week 50 of year 1 comes before week 2 of year 2.
    /// </summary>
    public int Day { get; set; }
    public int Week { get; set; }
    public int Year { get; set; }
    public string? CreatedAt { get; set; }
}

public partial class GlobalDesk
{
    public int WeekTotal { get; set; }
}

public partial class Insight
{
    public int InsightID { get; set; }
    public string? Type { get; set; }
    public string Song { get; set; } = "";
    public string? Metric { get; set; }
    public long Value { get; set; }
    /// <summary>
    /// Without a value this is 1 January of year 1, the default of DateTime, not null. A test for a
    /// missing date must look for that default.
    /// </summary>
    public DateTime DateAchieved { get; set; }
    public string? Description { get; set; }
    public string? Platform { get; set; }
    public int SongID { get; set; }
    public int ThresholdID { get; set; }
}

public partial class Threshold
{
    public int ThresholdID { get; set; }
    public string Metric { get; set; } = "";
    public string? MetricLabel { get; set; }
    /// <summary>
    /// A long, like the Value of an Insight, so the two compare without a cast.
    /// </summary>
    public long Value { get; set; }
    public string? Description { get; set; }
}

public partial class WorldState
{
    /// <summary>
    /// A new record has id 1 unless told otherwise, so two records made without an id carry the
    /// same one. The snapshot classes start at 0 instead.
    /// </summary>
    public int id { get; set; } = 1;
    public string game_id { get; set; } = "";
    public string state_json { get; set; } = "";
    public string? player_state_json { get; set; }
    /// <summary>
    /// Set to the UTC time when the object is made, and not renewed when state_json changes. Code
    /// that alters a loaded state has to set it again; a value read from storage replaces the
    /// initial one.
    /// </summary>
    public DateTime updated_at { get; set; } = DateTime.UtcNow;
}

public partial class WorldStateSnapshots
{
    public int id { get; set; }
    public string game_id { get; set; } = "";
    public string snapshot_json { get; set; } = "";
    public string? player_state_json { get; set; }
    /// <summary>
    /// The turn is kept as two numbers, so week 3 alone does not tell one year's snapshot from
    /// another's; look it up with turn_year and game_id.
    /// </summary>
    public int turn_week { get; set; }
    public int turn_year { get; set; }
    public DateTime created_at { get; set; } = DateTime.UtcNow;
}

public partial class PlayerStateSnapshots
{
    public int id { get; set; }
    public string game_id { get; set; } = "";
    public string snapshot_json { get; set; } = "";
    public int turn_week { get; set; }
    public int turn_year { get; set; }
    public DateTime created_at { get; set; } = DateTime.UtcNow;
}
