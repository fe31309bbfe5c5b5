/*
 * Follows a festival from its standing description to a finished show. Festival and
 * FestivalLineupSlot describe what stays the same over the years, FestivalInstance is one year's
 * edition, and FestivalLineupInstance puts a performer into a slot of that edition. The player
 * gets there through a FestivalInvite or a PendingBooking, and FestivalPerformanceResult records
 * how it went. Rows refer to one another by id only, and several facts are stored twice, so code
 * that changes one has to update the other.
 */
namespace KEL;

public partial class Festival
{
    public int FestivalID { get; set; }
    public string FestivalName { get; set; } = "";
    public string? ShortName { get; set; }
    public string? FestivalType { get; set; }
    public string? Description { get; set; }
    public string Location { get; set; } = "";
    public string Region { get; set; } = "";
    public bool HasFixedVenue { get; set; }
    /// <summary>
    /// Null where there is no fixed venue. HasFixedVenue is stored separately, so set both
    /// together.
    /// </summary>
    public int? FixedVenueID { get; set; }
    public string? VenueName { get; set; }
    public bool HasNewVenueEachYear { get; set; }
    public int MinVenueCapacity { get; set; }
    public int MaxVenueCapacity { get; set; }
    /// <summary>
    /// Stored in its own right and not worked out from PublicPrestige and IndustryPrestige. Raising
    /// one of those from 50 to 60 leaves this at 50.
    /// </summary>
    public int Prestige { get; set; } = 50;
    public int PublicPrestige { get; set; } = 50;
    public int IndustryPrestige { get; set; } = 50;
    public int DurationDays { get; set; } = 3;
    /// <summary>
    /// Text, because it may hold a number, a month name or a range. GetTypicalMonthAsInt reads it,
    /// and the starting value gives the same month as its fallback.
    /// </summary>
    public string? TypicalMonth { get; set; } = "4";
    /// <summary>
    /// A JSON object as text, read by GetEligibilityRulesDictionary. Null, empty and malformed text
    /// all give an empty dictionary, so check the text itself when rules seem to be missing.
    /// </summary>
    public string? EligibilityRules { get; set; }
    public int MinPopularityThreshold { get; set; } = 10;
    /// <summary>
    /// A JSON array such as ["Pop","Rock"]. A bare list like Pop, Rock is not JSON, and
    /// GetPreferredGenresList returns an empty list for it.
    /// </summary>
    public string? PreferredGenres { get; set; }
    public bool IsActive { get; set; } = true;
    public int FoundingYear { get; set; }
    public bool isOutsideFestival { get; set; }
    public bool AllowsAnyGenre { get; set; }
    public int MinPlayerCareerLevel { get; set; } = 1;

    /// <summary>The sign on its posters.</summary>
    public string? Motif { get; set; }
}

/// <summary>Whom to ask for a slot.</summary>
public partial class FestivalPromoter
{
    public int FestivalID { get; set; }
    public string Name { get; set; } = "";
    public string Role { get; set; } = "";
    public string Email { get; set; } = "";
    public string Phone { get; set; } = "";
    public string Gender { get; set; } = "";
}

public partial class FestivalLineupSlot
{
    public int SlotID { get; set; }
    public int FestivalID { get; set; }
    public string? SlotName { get; set; }
    public string? StageName { get; set; }
    public int SlotOrder { get; set; }
    public int Day { get; set; }
    public string? TimeSlot { get; set; }
    public int publicPrestigeBonus { get; set; }
    public int industryPrestigeBonus { get; set; }
    public int artistHypeBonus { get; set; }
    public int PaymentMultiplier { get; set; } = 100;
    public int MinPopularityRequired { get; set; }
    public int MaxAge { get; set; } = 99;
    /// <summary>
    /// With MaxAge above, a slot left as it is spans the ages 16 to 99. Nothing here keeps the
    /// lower bound below the upper.
    /// </summary>
    public int MinAge { get; set; } = 16;
    public bool IsHeadliner { get; set; }
    /// <summary>
    /// The starting value is no guarantee: the type allows null, and an assignment of null replaces
    /// "Standard".
    /// </summary>
    public string? SlotCategory { get; set; } = "Standard";
    public int MinPlayerCareerLevel { get; set; } = 1;
    public string? PreferredGenres { get; set; }
}

public partial class FestivalInstance
{
    public int InstanceID { get; set; }
    public int FestivalID { get; set; }
    /// <summary>
    /// May be null, so an edition can exist before it has a venue.
    /// </summary>
    public int? VenueID { get; set; }
    public int Year { get; set; }
    public string? StartDate { get; set; }
    public string? EndDate { get; set; }
    public string? AnnouncementDate { get; set; }
    public string? TicketSaleDate { get; set; }
    public bool IsCompleted { get; set; }
    public bool HasPlayerPerformance { get; set; }
    /// <summary>
    /// Independent of HasPlayerPerformance, because an invited player need not perform.
    /// </summary>
    public bool IsPlayerInvited { get; set; }
    public int TotalAttendance { get; set; }
    public int TotalRevenue { get; set; }
    public bool IsSoldOut { get; set; }
    public int WeatherCondition { get; set; }
    public string? SpecialEvents { get; set; }
}

public partial class FestivalLineupInstance
{
    public int LineupInstanceID { get; set; }
    public int InstanceID { get; set; }
    /// <summary>
    /// The slot belongs to the festival and has no year, so it takes InstanceID as well to point at
    /// one booking.
    /// </summary>
    public int SlotID { get; set; }
    public string? PerformerName { get; set; }
    public string? PerformerType { get; set; } = "Band";
    public bool IsPlayer { get; set; }
    /// <summary>
    /// Null where no such band is linked. Use IsPlayer to recognise the player, not a missing id
    /// here.
    /// </summary>
    public int? NPCBandID { get; set; }
    public int PaymentAmount { get; set; }
    /// <summary>
    /// Kept beside PaymentAmount, so that code paying out later can tell what was already handed
    /// over.
    /// </summary>
    public int PaidAtSigning { get; set; }
    public float PerformanceRating { get; set; }
    public int PopularityScore { get; set; }
    public string? BookingDate { get; set; }
    public string? PerformanceDate { get; set; }
    public bool IsConfirmed { get; set; }
    /// <summary>
    /// Also present on FestivalLineupSlot. Changing it there does not change line-ups that already
    /// exist.
    /// </summary>
    public bool IsHeadliner { get; set; }
    public string? PerformanceNotes { get; set; }
    public int FanReaction { get; set; } = 50;
    public bool IsCancelled { get; set; }
    public int AttendanceDraw { get; set; }
}

public partial class FestivalInvite
{
    public int InviteID { get; set; }
    public int InstanceID { get; set; }
    public int SlotID { get; set; }
    public string? InviteDate { get; set; }
    public string? ResponseDeadline { get; set; }
    /// <summary>
    /// Null leaves room for an invite without an answer, which a plain 0 would hide. In C# null !=
    /// 1 is true, so test for null before treating anything other than 1 as a refusal.
    /// </summary>
    public int? IsAccepted { get; set; }
    public string? InviteReason { get; set; } = "Popularity";
    public bool IsViewed { get; set; }
    public string? ResponseDate { get; set; }
    public int OfferAmount { get; set; }
    /// <summary>
    /// Holds the first offer while OfferAmount can move: 2000 here and 2600 there shows a gain of
    /// 600. Nothing copies one to the other, so set both when the invite is made.
    /// </summary>
    public int OriginalAmount { get; set; }
    public string? PerformanceDate { get; set; }
    public string? ContractTerms { get; set; }
    public int NegotiationAttempts { get; set; }
    public string? DeclineReason { get; set; }
}

public partial class FestivalPerformanceResult
{
    /// <summary>What the manager left of it; 0 where nobody remembers. No column.</summary>
    public float PaymentArrived { get; set; }

    /// <summary>What merch brought the player that day. No column.</summary>
    public float MerchEarned { get; set; }

    public int ResultID { get; set; }
    public int LineupInstanceID { get; set; }
    /// <summary>
    /// Can also be reached through LineupInstanceID, so the two ids must point to the same edition.
    /// </summary>
    public int InstanceID { get; set; }
    public string? PerformanceDate { get; set; }
    public float OverallRating { get; set; }
    public float AudioQuality { get; set; }
    public float StagePresence { get; set; }
    public float AudienceEngagement { get; set; }
    public int AttendanceCount { get; set; }
    public int PublicPrestigeGained { get; set; }
    public int IndustryPrestigeGained { get; set; }
    public int ArtistHypeGained { get; set; }
    public int PopularityGained { get; set; }
    public string? PerformanceHighlights { get; set; }
    public string? SetlistPlayed { get; set; }
    public bool TechnicalIssues { get; set; }
    /// <summary>
    /// No impact is the text "None" and not null, although null is possible too, so a check has to
    /// cover both.
    /// </summary>
    public string? WeatherImpact { get; set; } = "None";
    public int EncoreCount { get; set; }
    /// <summary>
    /// Starts as "Positive", so a result reads as well received until something else is written.
    /// </summary>
    public string? CrowdReaction { get; set; } = "Positive";
    public int SocialMediaMentions { get; set; }
    public int PaymentAmount { get; set; }
    /// <summary>
    /// Set this in the same step as the payment. It is what tells a paid result from an unpaid one
    /// when results are gone through again.
    /// </summary>
    public bool PaymentDisbursed { get; set; }
}

public partial class PendingBooking
{
    public int PendingBookingID { get; set; }
    public int FestivalID { get; set; }
    /// <summary>
    /// Null lets a request go out without a particular slot, with SlotPreference left to say in
    /// words what is wanted.
    /// </summary>
    public int? SlotID { get; set; }
    public int RequestedYear { get; set; }
    public string RequestDate { get; set; } = "";
    public string? SlotPreference { get; set; }
    public int PlayerPopularity { get; set; }
    public int PaymentExpectation { get; set; }
    /// <summary>
    /// Starts as "Pending" while IsProcessed starts as false. The two are separate, so code that
    /// settles a request has to change both.
    /// </summary>
    public string Status { get; set; } = "Pending";
    public string? PromoterResponse { get; set; }
    public string? ResponseDate { get; set; }
    public string? Notes { get; set; }
    public string? ExpiryDate { get; set; }
    public bool IsProcessed { get; set; }
}
