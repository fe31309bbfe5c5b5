/*
 * Carries out the player's answer to a random event and leaves the follow-up text in
 * UIMaster.subEventDetails. Both answers look up a catalogue row through subid, which must still
 * belong to the question being answered. Yes may cancel a tour, confirm a media booking or apply
 * the row's effects, while No only applies effects.
 */
namespace KEL;

/// <summary>The player's yes or no to a random event's question.</summary>
public partial class GameManager
{
    /// <summary>How long an outlet looks forward to an appearance, in days; as long again, it has seen enough of the player.</summary>
    private const int PromoDays = 31;

    public static void YesDialogAnswer(string? tString = null)
    {
        var (title, message, effects) = ("", "", "");
        // Without a matching row nothing happens to the player, and the follow-up is empty.
        if (AnswerRow("Yes") is { } row)
        {
            message = row.eventText ?? "";
            // The question's tag is checked before the promo flag. Cancelling replaces the row's
            // text and doesn't apply its effects.
            if (QuestionTag() == "Cancel Tour")
            {
                PlayerActions.CancelTour();
                (title, message) = ("Fans Upset", "Some fans are upset with you for canceling the tour...");
            }
            else if (row.promo && tempBooking is { media: { } outlet } booking)
            {
                // Only a promo row with a pending booking that has an outlet gets here; a promo
                // row without one goes on to the effects below.
                Db.Execute("INSERT INTO mediaevents (Media, PromoTrigger, Promoid) VALUES (?, ?, ?)", outlet.media, PromoDays, outlet.id);
                Media.InsertMediaBooking(outlet, booking.availableDate, booking.actionCategory ?? "");
                (promoActive, promoTrigger) = (true, PromoDays);
                (title, message) = ("Booking", $"Your booking is confirmed. It's on {booking.availableDate:dddd, MMMM d}.");
            }
            else
            {
                effects = Apply(row);
                NoteGenerosity(row);
            }
        }
        FollowUp(title, message, effects);
    }

    public static void NoDialogAnswer()
    {
        // A promo row counts like a missing one here: refusing costs nothing and tells nothing.
        if (AnswerRow("No") is { promo: false } row)
            FollowUp("Event", row.eventText ?? "", Apply(row));
        else
            FollowUp("Event", "", "");
    }

    /// <summary>Answers with what has changed, as a story's card tells it.</summary>
    private static string Apply(RandEvent row)
    {
        // Taken before getAttributes, since the effects shown are the measured difference and not
        // the row's own figures.
        var before = Standing();
        Attributes.getAttributes(row, true);
        // Zip pairs by position, so both calls must list the attributes in the same order.
        // Happiness going from 50 to 45 gives -5; a rise from 50 to 50.4 rounds to 0 and isn't
        // mentioned.
        var changes = Standing().Zip(before, (now, then) => (now.Effect, By: (int)MathF.Round(now.Value - then.Value))).Where(change => change.By != 0)
            .ToDictionary(change => change.Effect, change => (object?)change.By);
        return changes.Count == 0 ? "" : EventCardDialogViewModel.GetEffectsText(new Outcome { effects = changes });

        static (string Effect, float Value)[] Standing() =>
            [("health", Attributes.health), ("creativity", Attributes.creativity), ("happiness", Attributes.happiness), ("cash", (float)Attributes.money)];
    }

    /// <summary>
    /// Several rows may fit, and one is drawn at random; null if there is none.
    /// </summary>
    private static RandEvent? AnswerRow(string answer) => Catalogue.QueryFirstRecord<RandEvent>(
        "SELECT * FROM randevents WHERE tag = ? AND subeventid = ? ORDER BY RANDOM() LIMIT 1", answer, subid);

    /// <summary>
    /// Here subid is matched with the question's name, whereas its answers carry it as subeventid.
    /// </summary>
    private static string? QuestionTag() => Catalogue.ExecuteScalar<string>("SELECT tag FROM randevents WHERE name = ? LIMIT 1", subid);

    private static void NoteGenerosity(RandEvent row)
    {
        if (row.opinionTag != "Generous Soul")
            return;
        // Recorded even when opinions are switched off, and before IsOpinionActive is asked, so
        // that this event can count.
        PublicOpinionsManager.opinionData.generousSoulEvents.Add(new GenerousSoulEvent(weekTotal));
        if (GameManagerAdvancedSettings.ArePublicOpinionsEnabled && PublicOpinionsManager.IsOpinionActive<GenerousSoulOpinion>())
            PublicOpinionsManager.AddOpinion(new GenerousSoulOpinion());
    }

    /// <summary>
    /// Replaces the previous details as a whole.
    /// </summary>
    private static void FollowUp(string title, string message, string effects)
    {
        UIMaster.subEventDetails = new EventDetails { eventText = message, eventTitle = title, eventCategory = "Subsequent Event", Effects = effects };
    }
}
