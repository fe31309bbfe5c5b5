/*
 * Keeps the stages of a football game invitation, and of commercial offers, as flat rows of
 * settable properties. A game history row is the parent: preparation and aftermath rows carry its
 * HistoryID, while setlist songs and guests carry a PreparationID, so going from a song to its
 * game takes two steps. Commercial history stands apart with a HistoryID of its own, though it
 * repeats the invite, date and creation columns. The links are bare integers that these classes do
 * not check, so whoever writes a child row needs the parent's id first.
 */
namespace KEL;

public partial class DavevErizezuvFootballGameHistory
{
    public int HistoryID { get; set; }
    /// <summary>
    /// A row number in the sense of Invites.rowid, which Invites.Add returns and Invites.Find
    /// takes. It is a different number from HistoryID, and both are int, so the compiler will not
    /// notice a swap.
    /// </summary>
    public int InviteRowId { get; set; }
    public int GameYear { get; set; }
    public int GameWeek { get; set; }
    public int GameDay { get; set; }
    public string EventDateIso { get; set; } = "";
    public string Role { get; set; } = "";
    public string? InviteType { get; set; }
    public string? InviteVariantKey { get; set; }
    public string? InviteTitle { get; set; }
    public string ResponseStatus { get; set; } = "";
    /// <summary>
    /// Null is a third state beside yes and no, as with Invites.PlayerAccepts. Compare with true or
    /// false explicitly, because treating null as false would mix an open invitation with a refused
    /// one.
    /// </summary>
    public bool? Accepted { get; set; }
    public int CreatedWeekTotal { get; set; }
    public int CreatedWeek { get; set; }
    public int CreatedYear { get; set; }
    public int CreatedDay { get; set; }
    /// <summary>
    /// The response moment is nullable while the creation moment above is not, so a row can be
    /// stored before there is any answer.
    /// </summary>
    public int? ResponseWeekTotal { get; set; }
    public int? ResponseWeek { get; set; }
    public int? ResponseYear { get; set; }
    public int? ResponseDay { get; set; }
    public string? InvitingNpcName { get; set; }
    public string? InvitingNpcGenre { get; set; }
    public string? PlayerGenre { get; set; }
    public int NpcRelationshipAtInvite { get; set; }
    public int GenreSynergy { get; set; }
    /// <summary>
    /// Nullable here, whereas the guest record has a plain bool of the same name. Copying from this
    /// one to that one means choosing what null becomes.
    /// </summary>
    public bool? SameGenre { get; set; }
    public int ReceptionScore { get; set; }
    public int SetlistScore { get; set; }
    public int GuestScore { get; set; }
    public int ControversyRisk { get; set; }
    /// <summary>
    /// Stored apart from ControversyRisk, so the outcome can be read back later without repeating
    /// whatever decided it.
    /// </summary>
    public bool ControversyTriggered { get; set; }
    public string? ResultGrade { get; set; }
    public string? ResultSummary { get; set; }
    /// <summary>
    /// The media reaction, the announcement and the later reaction each have a flag of their own,
    /// so one can be marked as done while the others are still pending.
    /// </summary>
    public bool MediaReactionGenerated { get; set; }
    public int? MediaReactionWeekTotal { get; set; }
    public bool ZeroriziAnnouncementGenerated { get; set; }
    /// <summary>
    /// Null means no story id is stored, which keeps that case apart from an id of 0.
    /// </summary>
    public int? ZeroriziAnnouncementStoryID { get; set; }
    public int? ZeroriziAnnouncementWeekTotal { get; set; }
    public bool ZeroriziReactionGenerated { get; set; }
    public int? ZeroriziReactionStoryID { get; set; }
    public int? ZeroriziReactionWeekTotal { get; set; }
    public int HypeGain { get; set; }
    public int PopularityGain { get; set; }
    public int NplRelationshipGain { get; set; }
    /// <summary>
    /// A long, so it can pass the int limit of 2,147,483,647. Adding it to an int total needs a
    /// wider total or a cast.
    /// </summary>
    public long StreamsBoost { get; set; }
    /// <summary>
    /// Starts at 0 on a new record, so it must be set before it is used as a factor.
    /// </summary>
    public float StreamingModifier { get; set; }
    public int StreamingModifierWeeks { get; set; }
    public string? NegativeFalloutType { get; set; }
    public int NegativeFalloutWeeks { get; set; }
    public float RadioResistanceModifier { get; set; }
    public bool MemeBacklashTriggered { get; set; }
    public string? CreatedAt { get; set; }
    public string? UpdatedAt { get; set; }
}

public partial class DavevErizezuvFootballGamePreparation
{
    public int PreparationID { get; set; }
    /// <summary>
    /// Ties the preparation to its game history row. The game date is repeated below, so moving a
    /// game means changing it in both records.
    /// </summary>
    public int HistoryID { get; set; }
    public int InviteRowId { get; set; }
    public int GameYear { get; set; }
    public int GameWeek { get; set; }
    public int GameDay { get; set; }
    public string EventDateIso { get; set; } = "";
    public string Status { get; set; } = "";
    public string? PrepChoice { get; set; }
    public int RehearsalSpend { get; set; }
    public bool CreativeDirectorHired { get; set; }
    public int RiskModifier { get; set; }
    public int ReceptionModifier { get; set; }
    public bool CreativeControlNegotiated { get; set; }
    public bool GuestsConfirmed { get; set; }
    public int GuestChangePenalty { get; set; }
    public int CreatedWeekTotal { get; set; }
    public int CreatedWeek { get; set; }
    public int CreatedYear { get; set; }
    public int CreatedDay { get; set; }
    public string? CreatedAt { get; set; }
    public string? UpdatedAt { get; set; }
}

public partial class DavevErizezuvFootballGameSetlistSong
{
    public int SetlistSongID { get; set; }
    /// <summary>
    /// Points at the preparation, not at the history row or the game.
    /// </summary>
    public int PreparationID { get; set; }
    public int SongID { get; set; }
    public string? SongTitle { get; set; }
    public string? SongGenre { get; set; }
    /// <summary>
    /// SQL promises no row order without ORDER BY, so a query has to sort on this column to get the
    /// setlist back in sequence.
    /// </summary>
    public int SortOrder { get; set; }
    public int QualityScore { get; set; }
    public string? SongCategory { get; set; }
    public string? CreatedAt { get; set; }
}

public partial class DavevErizezuvFootballGameGuest
{
    public int GuestID { get; set; }
    public int PreparationID { get; set; }
    public int BandRowId { get; set; }
    public string? ArtistName { get; set; }
    public string Genre { get; set; } = "";
    /// <summary>
    /// Relationship and popularity are stored with the guest, so later changes to the act do not
    /// alter what this row says about the moment of selection.
    /// </summary>
    public int RelationshipAtSelection { get; set; }
    public int PopularityAtSelection { get; set; }
    public bool SameGenre { get; set; }
    public int GenreSynergy { get; set; }
    public int ReliabilityScore { get; set; }
    public int UpstageRisk { get; set; }
    public int ControversyRisk { get; set; }
    public int SortOrder { get; set; }
    public string? CreatedAt { get; set; }
}

public partial class DavevErizezuvFootballGameAftermathEffect
{
    public int EffectID { get; set; }
    public int HistoryID { get; set; }
    public string EffectType { get; set; } = "";
    public string TargetScope { get; set; } = "";
    /// <summary>
    /// A factor and a flat amount sit side by side. A new record has 0 for both, and a factor of 0
    /// cancels a product where a flat boost of 0 leaves a sum alone.
    /// </summary>
    public float Multiplier { get; set; }
    public long FlatBoost { get; set; }
    /// <summary>
    /// The week span and IsActive are independent values; changing the end week does not switch the
    /// flag.
    /// </summary>
    public int StartWeekTotal { get; set; }
    public int EndWeekTotal { get; set; }
    public bool IsActive { get; set; }
    public int AppliedWeekTotal { get; set; }
    public string? CreatedAt { get; set; }
    public string? UpdatedAt { get; set; }
}

public partial class DavevErizezuvCommercialHistory
{
    /// <summary>
    /// Numbered separately from the football game history despite the shared name, so an id from
    /// one must not be used to look up the other.
    /// </summary>
    public int HistoryID { get; set; }
    public int InviteRowId { get; set; }
    public int GameYear { get; set; }
    public int GameWeek { get; set; }
    public int GameDay { get; set; }
    public string EventDateIso { get; set; } = "";
    public string Tier { get; set; } = "";
    public string? InviteType { get; set; }
    public string? InviteTitle { get; set; }
    public string? BrandKey { get; set; }
    public string? BrandName { get; set; }
    public string? BrandArchetype { get; set; }
    public int AlignmentAtOffer { get; set; }
    /// <summary>
    /// Offer and final payout are kept separately, so a changed fee does not overwrite what was
    /// first proposed.
    /// </summary>
    public float PayoutOffered { get; set; }
    public float PayoutFinal { get; set; }
    public string ResponseStatus { get; set; } = "";
    public bool? Accepted { get; set; }
    public int CampaignScore { get; set; }
    public string? CampaignBand { get; set; }
    public float PopularityGain { get; set; }
    public int HypeGain { get; set; }
    public int PrestigeGain { get; set; }
    public string? ResultSummary { get; set; }
    public int? ZeroriziStoryID { get; set; }
    public int CreatedWeekTotal { get; set; }
    public int CreatedWeek { get; set; }
    public int CreatedYear { get; set; }
    public int CreatedDay { get; set; }
    public string? CreatedAt { get; set; }
    public string? UpdatedAt { get; set; }
}
