namespace KEL;

/// <summary>The player's yes or no to a random event's question.</summary>
public partial class GameManager
{
    /// <summary>How long an outlet looks forward to an appearance, in days; as long again, it has seen enough of the player.</summary>
    private const int PromoDays = 31;

    public static void YesDialogAnswer(string? tString = null)
    {
        var (title, message) = ("", "");
        if (AnswerRow("Yes") is { } row)
        {
            message = row.eventText ?? "";
            if (QuestionTag() == "Cancel Tour")
            {
                PlayerActions.CancelTour();
                (title, message) = ("Fans Upset", "Some fans are upset with you for canceling the tour...");
            }
            else if (row.promo && tempBooking is { media: { } outlet } booking)
            {
                Db.Execute("INSERT INTO mediaevents (Media, PromoTrigger, Promoid) VALUES (?, ?, ?)", outlet.media, PromoDays, outlet.id);
                Media.InsertMediaBooking(outlet, booking.availableDate, booking.actionCategory ?? "");
                (promoActive, promoTrigger) = (true, PromoDays);
                (title, message) = ("Booking", $"Your booking is confirmed. It's on {booking.availableDate:dddd, MMMM d}.");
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
        if (row is { promo: false })
            Attributes.getAttributes(row, true);
        FollowUp("Event", row is { promo: false } ? row.eventText ?? "" : "");
    }

    private static RandEvent? AnswerRow(string answer) => Catalogue.QueryFirstRecord<RandEvent>(
        "SELECT * FROM randevents WHERE tag = ? AND subeventid = ? ORDER BY RANDOM() LIMIT 1", answer, subid);

    private static string? QuestionTag() => Catalogue.ExecuteScalar<string>("SELECT tag FROM randevents WHERE name = ? LIMIT 1", subid);

    private static void NoteGenerosity(RandEvent row)
    {
        if (row.opinionTag != "Generous Soul")
            return;
        PublicOpinionsManager.opinionData.generousSoulEvents.Add(new GenerousSoulEvent(weekTotal));
        if (GameManagerAdvancedSettings.ArePublicOpinionsEnabled && PublicOpinionsManager.IsOpinionActive<GenerousSoulOpinion>())
            PublicOpinionsManager.AddOpinion(new GenerousSoulOpinion());
    }

    private static void FollowUp(string title, string message)
    {
        UIMaster.subEventDetails = new EventDetails { eventText = message, eventTitle = title, eventCategory = "Subsequent Event" };
    }
}
