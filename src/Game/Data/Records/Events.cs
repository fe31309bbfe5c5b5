/*
 * Models the events that befall the player, the choices they offer and the traces they leave.
 * RandEvent is a wide row with its effects in columns, while GameEvent keeps its requirements and
 * options as text. A GameOption leads to a positive or a negative Outcome, and an Outcome lists
 * changes both as properties and in a dictionary; EffectData carries one such change together with
 * the Outcome it came from. ChainedEvent, EventHistory, PlayerFlag and PlayerState hold what must
 * be remembered between weeks.
 */
namespace KEL;

public partial class RandEvent
{
    public int RecId { get; set; }
    public string name { get; set; } = "";
    public string? eventText { get; set; }
    public float health { get; set; }
    public float creativity { get; set; }
    public float happiness { get; set; }
    public float talent { get; set; }
    public float tVar { get; set; }
    public string tag { get; set; } = "";
    public bool subevent { get; set; }
    /// <summary>
    /// Text, whereas RecId is an int, so the two cannot be compared without a conversion. It is
    /// null where no subevent is named.
    /// </summary>
    public string? subeventid { get; set; }
    public bool finalevent { get; set; }
    public bool inputfield { get; set; }
    public bool promo { get; set; }
    public float money { get; set; }
    public float popularity { get; set; }
    public string? tag2 { get; set; }
    public string? tString { get; set; }
    public string? mediumCategory { get; set; }
    public string? actionCategory { get; set; }
    public float tVar2 { get; set; }
    public float tVar3 { get; set; }
    public float tVar4 { get; set; }
    public bool firstevent { get; set; }
    public string? eventText2 { get; set; }
    /// <summary>
    /// The regional names differ from those in Outcome: USAPop here is usPop there, LocalPop has no
    /// counterpart there, and laPop has none here. These are floats and those are ints, so copying
    /// between the two needs an explicit mapping and rounding.
    /// </summary>
    public float LocalPop { get; set; }
    public float USAPop { get; set; }
    public float UKPop { get; set; }
    public float EUPop { get; set; }
    public float CAPop { get; set; }
    public float OCPop { get; set; }
    public float JPPop { get; set; }
    public float SKPop { get; set; }
    public float AFPop { get; set; }
    public int chemistry { get; set; }
    public bool bandmember { get; set; }
    public bool player { get; set; }
    public bool band { get; set; }
    public bool popularityTag { get; set; }
    public int eventFrequency { get; set; }
    public string? opinionTag { get; set; }
}

public partial class RecentEvents
{
    public int RecId { get; set; }
    public int EventId { get; set; }
    public int EventCount { get; set; }
}

public partial class Events
{
    public string? EventMessage { get; set; }
    public string? Color { get; set; }
    public int tCount { get; set; }
}

public partial class GameEvent
{
    public int Id { get; set; }
    public string EventName { get; set; } = "";
    public string? Background { get; set; }
    public string? Pose { get; set; }
    public int TriggerPercentage { get; set; }
    /// <summary>
    /// Held as plain text, like Options and People, so it has to be parsed before use, and a null
    /// or malformed value has to be dealt with at that point.
    /// </summary>
    public string? Requirements { get; set; }
    public string? EventText { get; set; }
    public string? Options { get; set; }
    public string? Filename { get; set; }
    public string? EventPack { get; set; }
    public string? EventVers { get; set; }
    public string? UniqueID { get; set; }
    public string? SpecialTag { get; set; }
    public string? ChoiceDisplayMode { get; set; }
    public string? TwoStepNextEvent { get; set; }
    public string? People { get; set; }
}

public partial class ChainedEvent
{
    public int Id { get; set; }
    public string InitialEventName { get; set; } = "";
    public string ChainedEventFlag { get; set; } = "";
    /// <summary>
    /// Counted from InitialEventWeek: a first event in week 40 with 3 here makes the follow-up due
    /// in week 43.
    /// </summary>
    public int WeeksAfterInitialEvent { get; set; }
    public int InitialEventWeek { get; set; }
    /// <summary>
    /// Marks a follow-up that has been played. It must be set at that moment, because the week
    /// numbers do not change and would still make the event due.
    /// </summary>
    public bool IsTriggered { get; set; }

    /// <summary>"Songwriter" or "Producer": whom the first card brought into the address book.</summary>
    public string? ContactKind { get; set; }
    /// <summary>
    /// Meaningful only with ContactKind, since songwriter 7 and producer 7 are different people.
    /// </summary>
    public int? ContactID { get; set; }
}

public partial class PlayerFlag
{
    public int Id { get; set; }
    public string? FlagKey { get; set; }
    /// <summary>
    /// A new flag is on unless told otherwise. Code that looks for a flag must test this as well as
    /// the key, because a row can exist and be switched off.
    /// </summary>
    public bool IsActive { get; set; } = true;
    public string? FlagContext { get; set; }
}

public partial class PlayerState
{
    public int Id { get; set; }
    public string StateKey { get; set; } = "";
    /// <summary>
    /// The type varies with the key, so convert the value instead of casting it: unboxing a long as
    /// an int throws InvalidCastException.
    /// </summary>
    public object? StateValue { get; set; }
}

public partial class EventHistory
{
    public int HistoryID { get; set; }
    public int EventID { get; set; }
    public int GameWeekTriggered { get; set; }
    /// <summary>
    /// Starts at 1 because a history row stands for an event that has already happened once. A
    /// repeat raises it to 2.
    /// </summary>
    public int TriggerCount { get; set; } = 1;
}

public partial class GameOption
{
    public string? optionText { get; set; }
    /// <summary>
    /// Whole percent. If a roll from 0 to 99 wins when it is below this number, 70 wins in 70 of
    /// 100 cases, and the starting value 0 in none.
    /// </summary>
    public int successPercentage { get; set; }
    /// <summary>
    /// Either outcome may be null, so check the one that was drawn before applying it.
    /// </summary>
    public Outcome? positiveOutcome { get; set; }
    public Outcome? negativeOutcome { get; set; }
    public bool usesMediaContext { get; set; }
    public string? cardIcon { get; set; }
    public string? cardIconBackground { get; set; }
    public string? cardSubtitle { get; set; }
    public string? cardDescription { get; set; }
}

public partial class Outcome
{
    /// <summary>
    /// The option already holds its outcomes, so setting this closes a circle. JsonSerializer
    /// throws on such a circle by default, so leave it unset when writing an outcome out as JSON.
    /// </summary>
    public GameOption? ChosenOption { get; set; }
    /// <summary>
    /// Starts empty and not null, so it can be looped over at once. Keys are case-sensitive. Values
    /// read by System.Text.Json arrive as JsonElement, not as int or string, and need unwrapping.
    /// </summary>
    public Dictionary<string, object?> effects { get; set; } = [];
    public bool AffectsOneRegion { get; set; }
    /// <summary>
    /// The regional figures start at 0, so a region left out looks the same as one given no change.
    /// </summary>
    public int usPop { get; set; }
    public int caPop { get; set; }
    public int laPop { get; set; }
    public int ukPop { get; set; }
    public int euPop { get; set; }
    public int skPop { get; set; }
    public int jpPop { get; set; }
    public int ocPop { get; set; }
    public int afPop { get; set; }
    public int cash { get; set; }
    public int singing { get; set; }
    public int live { get; set; }
    public string? affiliation { get; set; }
    public string? gender { get; set; }
    public int addManager { get; set; }
    public int meetSongwriter { get; set; }
    public string? songwriterTeachSkill { get; set; }
    public int meetProducer { get; set; }
    public string? meetProducerAtLocation { get; set; }
    public int introducedToProducer { get; set; }
    public int meetLegendaryProducer { get; set; }
    public int hireProducer { get; set; }
    public int partnerWithProducer { get; set; }
    public int producerOffersToRemix { get; set; }
    public int unlockProductionTechnique { get; set; }
    public int health { get; set; }
    public int creativity { get; set; }
    public int happiness { get; set; }
    public string? newSong { get; set; }
    public string? newFlag { get; set; }
    public string? deleteFlag { get; set; }
    public string? pubOpModifier { get; set; }
    public string? bandMemberFired { get; set; }
    public string? cancelTour { get; set; }
    public string? cancelVideo { get; set; }
    public int delayVideo { get; set; }
    public string? workRequestOutcome { get; set; }
    /// <summary>
    /// Null means that no multiplier was given. Multiplying by a default of 0 instead would wipe
    /// out the song's quality.
    /// </summary>
    public float? newSongQualityMultiplier { get; set; }
    public bool? newSongUseOutcomeMultiplier { get; set; }
    /// <summary>
    /// Three states: null until it is known which side the outcome belongs to, then true or false.
    /// </summary>
    public bool? isPositiveOutcome { get; set; }
    public string? VedizaUserName { get; set; }
    public string? VedizaPost { get; set; }
    public string? FollowUpText { get; set; }
    /// <summary>
    /// Setting this does not fill ConfirmationTitle or ConfirmationText, which may both still be
    /// null.
    /// </summary>
    public bool ConfirmationRequired { get; set; }
    public string? ConfirmationTitle { get; set; }
    public string? ConfirmationText { get; set; }
    public string? Pose { get; set; }
    public bool BanPlayer { get; set; }
    public bool RemoveStreaming { get; set; }
    public bool RemoveStreamingAll { get; set; }
}

public partial class EffectData
{
    public string? effectType { get; set; }
    public string? key { get; set; }
    /// <summary>
    /// An effect has three slots for its value: a number, a text and a flag. Unused ones hold 0,
    /// null and false, so the slots alone do not show which was filled; effectType and key have to
    /// settle that.
    /// </summary>
    public int value { get; set; }
    public string? textValue { get; set; }
    public bool boolValue { get; set; }
    public Outcome? outcomeContext { get; set; }
}

public partial class QueryResult
{
    public string? Result { get; set; }
}
