/*
 * Settles a random event after the player answers. An answer picks a row for the current subid,
 * applies its effects and ends in FollowUp, which leaves the next event's text in UIMaster and
 * raises two flags. That last step also runs when no row was found, with an empty message, so the
 * flags go up either way.
 */
namespace KEL;

/// <summary>The player's yes or no to a random event's question.</summary>
public partial class GameManager
{
    public static void YesDialogAnswer(string? tString = null)
    {
        var (title, message) = ("", "");
        if (AnswerRow("Yes") is { } row)
        {
            message = row.eventText ?? "";
            // The question's own tag decides here, not the answer's. A cancelled tour replaces the
            // row's text and leaves its attributes unapplied.
            if (QuestionTag() == "Cancel Tour")
            {
                CancelTour();
                (title, message) = ("Fans Upset", "Some fans are upset with you for canceling the tour...");
            }
            else
            {
                Attributes.getAttributes(row, true);
                NoteGenerosity(row);
            }
        }
        FollowUp(title, message);
    }

    public static void NoDialogAnswer()
    {
        var row = AnswerRow("No");
        // A promo row counts like no row: no effects and an empty message.
        if (row is { promo: false }) Attributes.getAttributes(row, true);
        FollowUp("Event", row is { promo: false } ? row.eventText ?? "" : "");
    }

    /// <summary>
    /// Several rows may fit one answer; with three, each comes up about a third of the time.
    /// </summary>
    private static RandEvent? AnswerRow(string answer) => GameDataService.QueryFirstRecord<RandEvent>(
        "SELECT * FROM randevents WHERE tag = ? AND subeventid = ? ORDER BY RANDOM() LIMIT 1", answer, subid);

    /// <summary>
    /// The question is found by its name, the answers by their subeventid, and subid serves as the
    /// key for both.
    /// </summary>
    private static string? QuestionTag() => GameDataService.ExecuteScalar<string>("SELECT tag FROM randevents WHERE name = ? LIMIT 1", subid);

    private static void CancelTour()
    {
        tourActive = false;
        if (_Item is { } item) item.DaysToIncrease = 0;
    }

    private static void NoteGenerosity(RandEvent row)
    {
        if (row.opinionTag != "Generous Soul") return;
        PublicOpinionsManager.opinionData.generousSoulEvents.Add(new GenerousSoulEvent(weekTotal));
        if (PublicOpinionsManager.IsOpinionActive<GenerousSoulOpinion>()) PublicOpinionsManager.AddOpinion(new GenerousSoulOpinion());
    }

    private static void FollowUp(string title, string message)
    {
        UIMaster.subEventDetails = new EventDetails { eventText = message, eventTitle = title, eventCategory = "Subsequent Event" };
        UIMaster.buttonPressed = true;
        subeventCheck = true;
    }
}
