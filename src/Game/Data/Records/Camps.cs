/*
 * Describes songwriting camps, who attends them and what comes of it. SongwritingCamp can load
 * itself by id through Find, while the attendance, participant and genre requirement rows point
 * back to it by CampID. CampContactUnlocked hangs on an attendance instead, through AttendanceID.
 * The two view classes gather values for display, and SongwritingCampView works out two of its
 * flags from its own numbers whenever they are read. The rest is storage, so related values must
 * be set together by the code that fills them.
 */
namespace KEL;

public partial class SongwritingCamp
{
    public int CampID { get; set; }
    public string CampName { get; set; } = "";
    public string GenreFocus { get; set; } = "";
    public string? WritingFocus { get; set; }
    public string? VibeType { get; set; }
    public int TalentStrength { get; set; }
    public string? LocationName { get; set; }
    public int WeekNumber { get; set; }
    public int YearNumber { get; set; }
    public int Duration { get; set; }
    /// <summary>
    /// A float holds about seven significant digits, so whole amounts are exact only up to
    /// 16,777,216.
    /// </summary>
    public float BaseFee { get; set; }
    public float BasePayment { get; set; }
    public int MinCareerStage { get; set; }
    public int MaxAttendees { get; set; }
    public bool IsRecurring { get; set; }
    public string? RecurrencePattern { get; set; }
    public string? Description { get; set; }
    public bool IsActive { get; set; }
    /// <summary>
    /// Starts as empty text, whereas LastModified starts as null, so a camp that was never changed
    /// can be told by the null.
    /// </summary>
    public string CreatedDate { get; set; } = "";
    public string? LastModified { get; set; }

    /// <summary>
    /// The id is bound to the question mark and not written into the SQL. IsActive is not part of
    /// the condition, so an inactive camp is found too. The result may be null, which callers must
    /// handle before using the camp.
    /// </summary>
    public static SongwritingCamp? Find(int id) => Db.QueryFirstRecord<SongwritingCamp>("SELECT * FROM SongwritingCamps WHERE CampID = ?", id);
}

public partial class SongwritingCampAttendance
{
    public int AttendanceID { get; set; }
    public int CampID { get; set; }
    public string AttendeeType { get; set; } = "";
    /// <summary>
    /// Nullable while the type and the name are not, so an attendee can be recorded by name alone.
    /// Code that follows the id has to allow for its absence.
    /// </summary>
    public int? AttendeeID { get; set; }
    public string AttendeeName { get; set; } = "";
    public int ScheduledWeek { get; set; }
    public int ScheduledYear { get; set; }
    public string? Status { get; set; }
    /// <summary>
    /// Null means that no fee is recorded, which differs from a recorded fee of 0.
    /// </summary>
    public float? EntryFee { get; set; }
    public bool IsNetworking { get; set; }
    public bool IsGenreUnlock { get; set; }
    /// <summary>
    /// Null where no song is linked. Test for null and not for 0, since 0 would pass as an id.
    /// </summary>
    public int? SongCreatedID { get; set; }
    public int? MatchedArtistID { get; set; }
    public string? MatchedArtistName { get; set; }
    public int ResultQuality { get; set; }
    public int SkillPointsGained { get; set; }
    public float BonusPayment { get; set; }
    /// <summary>
    /// Stored beside BonusPayment, and nothing here adds the one to the other. Code that changes
    /// the bonus must decide for itself whether this sum changes too.
    /// </summary>
    public float PaymentReceived { get; set; }
    public int RelationshipChange { get; set; }
    public string? GenreUnlocked { get; set; }
    public int ContactsUnlocked { get; set; }
    public string DateScheduled { get; set; } = "";
    public string? DateStarted { get; set; }
    public string? DateCompleted { get; set; }
}

public partial class CampParticipant
{
    public int ParticipantID { get; set; }
    public int CampID { get; set; }
    public int WeekNumber { get; set; }
    public int YearNumber { get; set; }
    public string ParticipantType { get; set; } = "";
    public string ParticipantName { get; set; } = "";
    /// <summary>
    /// As with attendees, the name is the part that can be relied on, and the id may be missing.
    /// </summary>
    public int? ParticipantEntityID { get; set; }
    public string? GenreSpecialty { get; set; }
    public int SkillLevel { get; set; }
    public bool IsAvailableForPairing { get; set; }
    public bool IsFeatured { get; set; }
}

public partial class CampGenreRequirement
{
    public int RequirementID { get; set; }
    public int CampID { get; set; }
    public string GenreName { get; set; } = "";
    public bool IsTeachable { get; set; }
    public int RequiredSkillLevel { get; set; }
    /// <summary>
    /// No range is enforced here, so the code that sets the chance and the code that rolls against
    /// it must agree on one scale.
    /// </summary>
    public float UnlockProbability { get; set; }
}

public partial class CampContactUnlocked
{
    public int ContactID { get; set; }
    public int AttendanceID { get; set; }
    public string ContactType { get; set; } = "";
    public string ContactName { get; set; } = "";
    public int? ContactEntityID { get; set; }
    public int InitialRelationship { get; set; }
    public string DateUnlocked { get; set; } = "";
    public int WeekUnlocked { get; set; }
    public int YearUnlocked { get; set; }
}

public partial class PlayerSchedule
{
    public int ScheduleID { get; set; }
    public string ActivityType { get; set; } = "";
    /// <summary>
    /// Read it together with ActivityType: the number alone does not say which kind of activity it
    /// belongs to.
    /// </summary>
    public int ActivityID { get; set; }
    public int StartWeek { get; set; }
    public int StartYear { get; set; }
    public int Duration { get; set; }
    public string? Status { get; set; }
    public string? Notes { get; set; }
    public string DateCreated { get; set; } = "";
}

public partial class SongwritingCampView
{
    public int CampID { get; set; }
    public string? CampName { get; set; }
    public string? GenreFocus { get; set; }
    public int TalentStrength { get; set; }
    public string? LocationName { get; set; }
    public int WeekNumber { get; set; }
    public int YearNumber { get; set; }
    public string? Description { get; set; }
    /// <summary>
    /// The sign carries meaning. A camp that charges holds 500, one that pays holds -500, and a
    /// free one holds 0, which PlayerGetsAdvance does not count as an advance.
    /// </summary>
    public float PlayerCost { get; set; }
    public string? CostDisplayText { get; set; }
    public int CurrentAttendees { get; set; }
    public int MaxAttendees { get; set; }
    public string? FeaturedParticipants { get; set; }
    /// <summary>
    /// Stored, not worked out, so whoever fills the view must set it together with RequirementsText
    /// or the two will disagree.
    /// </summary>
    public bool MeetsRequirements { get; set; }
    public string? RequirementsText { get; set; }

    /// <summary>A camp that pays the player costs less than nothing.</summary>
    public bool PlayerGetsAdvance => PlayerCost < 0;
    /// <summary>
    /// Worked out at each read, so it follows both numbers. An overbooked camp counts as full as
    /// well: 12 of 10 gives true. A limit of 0 also gives true, even with nobody there.
    /// </summary>
    public bool IsFull => CurrentAttendees >= MaxAttendees;
}

public partial class CampHistoryView
{
    public int AttendanceID { get; set; }
    public string? CampName { get; set; }
    public string? LocationName { get; set; }
    public string? GenreFocus { get; set; }
    public string? WritingFocus { get; set; }
    public string? VibeType { get; set; }
    public int WeekNumber { get; set; }
    public int YearNumber { get; set; }
    public string? SongTitle { get; set; }
    /// <summary>
    /// Reads 0 when it was not set, so a missing song is better told by a null SongTitle than by
    /// this number.
    /// </summary>
    public int SongQuality { get; set; }
    public string? MatchedArtistName { get; set; }
    public int RelationshipChange { get; set; }
    public int SkillPointsGained { get; set; }
    public float BonusPayment { get; set; }
    public string? GenreUnlocked { get; set; }
    public int ContactsUnlocked { get; set; }
    public string? DateCompleted { get; set; }
}
