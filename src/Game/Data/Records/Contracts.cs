/*
 * Keeps the dealings between an artist and record labels: demos and their submissions, offers, the
 * contract itself, release approvals, and the goals and feedback that go with a label. The classes
 * are linked by plain ids, such as DemoID from a submission to its demo or GoalID from an assigned
 * goal to its Goal. Several values exist as an agreed total beside a remaining count, and nothing
 * here lowers the count. Code that uses up part of a contract must do so and leave the total
 * alone.
 */
namespace KEL;

public partial class Contracts
{
    public int tCount { get; set; }
    public int ContractID { get; set; }
    public string? RecordLabel { get; set; }
    public int Advance { get; set; }
    public float Royalties { get; set; }
    /// <summary>
    /// What remains of Albums. With Albums at 3 and one delivered this should hold 2, while Albums
    /// stays 3 as the agreed number.
    /// </summary>
    public int AlbumsLeft { get; set; }
    public bool Active { get; set; }
    public int Albums { get; set; }
    public string? KType { get; set; }
    public bool Masters { get; set; }
    public bool ReleaseControl { get; set; }
    /// <summary>
    /// Kept apart from Advance, so earning money back does not alter the sum that was agreed.
    /// </summary>
    public int RecoupedAdvances { get; set; }
    public float StreamRoyalties { get; set; }
    public float MerchRoyalties { get; set; }
    public float TourRoyalties { get; set; }
    public string? KLength { get; set; }
    /// <summary>
    /// Options, fixed term, EPs and deluxe albums follow the same pattern as albums: the plain name
    /// is the agreed figure, and the one ending in Left is what remains. Set both when a contract
    /// is made, since the second starts at 0 and not at the first.
    /// </summary>
    public int LabelOptions { get; set; }
    public int LabelOptionsLeft { get; set; }
    public int FixedTerm { get; set; }
    public int FixedTermLeft { get; set; }
    public int CycleLength { get; set; }
    public int AlbumCycles { get; set; }
    /// <summary>
    /// Counts within one cycle. CycleLength keeps the full length, so the count can be started
    /// again from it.
    /// </summary>
    public int CycleTimeLeft { get; set; }
    public int EPs { get; set; }
    public int EPsLeft { get; set; }
    public int DeluxeAlbums { get; set; }
    public int DeluxeAlbumsLeft { get; set; }
}

public partial class ContractOffers
{
    public int recid { get; set; }
    /// <summary>
    /// An offer knows its company by number, while Contracts names the label as text, so turning an
    /// offer into a contract takes a lookup of the name.
    /// </summary>
    public int companyid { get; set; }
    public int weeks { get; set; }
    public bool isActive { get; set; }
    public int tCount { get; set; }
}

public partial class ReleaseApproval
{
    public int RecID { get; set; }
    public int DiscID { get; set; }
    public int RecordLabelID { get; set; }
    /// <summary>
    /// False covers both a refusal and a release nobody has decided on, since a new row starts that
    /// way.
    /// </summary>
    public bool ApprovalStatus { get; set; }
    public bool PlayerNotified { get; set; }
    public bool isDeluxeAlbum { get; set; }

    /// <summary>By the player.</summary>
    public int MarketingPaid { get; set; }
}

public partial class DemoSubmissions
{
    public int SubmissionID { get; set; }
    public int DemoID { get; set; }
    public int LabelID { get; set; }
    public int DecisionTime { get; set; }
    public string? SubmissionStatus { get; set; }
    public int WeekSubmitted { get; set; }
    public int YearSubmitted { get; set; }
}

public partial class Demo
{
    public int DemoID { get; set; }
    public int NumberOfSongs { get; set; }
    public float DemoQuality { get; set; }
    public string Genre { get; set; } = "";
    /// <summary>
    /// Repeats on the demo what rows in DemoSubmissions also show, so code that submits a demo has
    /// to update both.
    /// </summary>
    public bool SubmittedToLabel { get; set; }
    public bool ContractOffered { get; set; }
}

public partial class RecentDeclines
{
    public string? tString { get; set; }
    public float tVar1 { get; set; }
    public float tVar2 { get; set; }
    public int WeeksLeft { get; set; }
}

public partial class AssignedGoal
{
    public int AssignmentID { get; set; }
    public int PlayerID { get; set; }
    public int GoalID { get; set; }
    public bool IsActive { get; set; }
    public int TimeRemaining { get; set; }
    public string? GoalType { get; set; }
    /// <summary>
    /// Tag and GoalType also exist on Goal. A later change to the Goal does not reach goals that
    /// are already assigned.
    /// </summary>
    public string Tag { get; set; } = "";
    public int WeekAssigned { get; set; }
    /// <summary>
    /// Separate from IsActive: a goal can be inactive without having been completed, so read both
    /// to tell success from a lapse.
    /// </summary>
    public bool isCompleted { get; set; }
}

public partial class RecentAction
{
    public int ActionID { get; set; }
    public string? ActionType { get; set; }
    public string? ActionDescription { get; set; }
    public int GoalID { get; set; }
    public int AssignmentID { get; set; }
    public int Effect { get; set; }
    public bool isDynamicText { get; set; }
    public bool wasCompleted { get; set; }
}

public partial class AssignedLabelNote
{
    public int NoteID { get; set; }
    public string? LabelTrait { get; set; }
    public string? Note { get; set; }
    public int FeedbackID { get; set; }
    public int VisibleTimeLeft { get; set; }
}

public partial class LabelFeedback
{
    public int FeedbackID { get; set; }
    public string? LabelTrait { get; set; }
    public string? ActionType { get; set; }
    public string? ActionTrigger { get; set; }
    public string? RelationshipStatus { get; set; }
    public string? Feedback { get; set; }
    public bool IsDynamicText { get; set; }
}

public partial class Goal
{
    public int GoalID { get; set; }
    public string? GoalType { get; set; }
    public string? LabelTrait { get; set; }
    public string? GoalDescription { get; set; }
    /// <summary>
    /// Text here, but a number in AssignedGoal.TimeRemaining, so assigning a goal involves a
    /// conversion.
    /// </summary>
    public string? TimeFrame { get; set; }
    public string? Criteria { get; set; }
    public int XAmount { get; set; }
    public int Reward { get; set; }
    public string Tag { get; set; } = "";
    /// <summary>
    /// This and FailedAction may be null, so a goal can end without an action to record.
    /// </summary>
    public string? CompletedAction { get; set; }
    public string? FailedAction { get; set; }
    public bool IsDynamicText { get; set; }
    public bool IsTimeBased { get; set; }
}
