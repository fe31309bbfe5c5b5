/*
 * Words the cards for the invitations, the show and its results, and picks the sound cues and
 * labels that go with them. The option builders run when cards are stored, before an answer
 * exists; the follow-up builders run once the answer or the result is known. Most texts are chosen
 * by a few conditions tested in order, so moving a case changes which text wins. A missing invite
 * or result mostly leads to neutral wording instead of a failure.
 */
namespace KEL;

/// <summary>What the feature's event cards say.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    public static GameOption BuildOption(string optionText, string response, bool accepted) => accepted
        ? Answer(optionText, response, 1, "Attend", "Confirm the temporary invite and attend as a VIP guest.", $"Your team confirms the attendee credential. The {GameName} is now circled on the calendar.")
        : Answer(optionText, response, 0, "Pass", "Decline the temporary invite.", "Your team passes on the attendee credential. The opportunity closes without drama.");

    /// <summary>
    /// The accepting text promises no slot, because the roll is made after the choice.
    /// BuildGuestPerformerResponseFollowUp supplies the real result, which Apply puts in its place.
    /// </summary>
    public static GameOption BuildGuestPerformerOption(string optionText, string response, bool accepted) => accepted
        ? Answer(optionText, response, 1, "Pursue Slot", "Pursue the guest performer opportunity.",
            "Your team confirms interest in the guest performer slot. The producers will decide whether the chemistry is strong enough for the final show.")
        : Answer(optionText, response, 0, "Pass", "Decline the guest performer opportunity.", "Your team passes on the guest performer slot. The halftime producers move on.");

    public static GameOption BuildHeadlinerOption(TestInviteSeed invite, string optionText, string response, bool accepted)
    {
        if (!accepted)
            return Answer(optionText, response, 0, "Pass", "Decline the headliner opportunity.", "Your team declines the headliner slot. The league moves on to another artist.");
        // The seed's response word decides the wording, so an invite whose accepting answer is
        // "CreativeControl" gets the negotiated text.
        var isNegotiated = IsCreativeControl(response);
        // The window is given as closed because this text is stored before the player answers.
        // After accepting, BuildHeadlinerResponseFollowUp words it again with the window open.
        return Answer(optionText, response, 1, "Headline", isNegotiated ? "Accept while asking for more creative control." : "Accept the headliner opportunity.",
            BuildHeadlinerAcceptanceCopy(invite.Key, isNegotiated, preparationWindowOpens: false));
    }

    public static string BuildHeadlinerAcceptanceCopy(string? variantKey, bool negotiated, bool preparationWindowOpens)
    {
        // The key is trimmed and put in lower case before the search. The result is used without a
        // null check, so the search has to return a seed even for a key that is null or unknown.
        var invite = FindHeadlinerInviteSeed(variantKey?.Trim().ToLowerInvariant());
        return (negotiated ? invite.NegotiatedText : invite.AcceptedText)
            + (preparationWindowOpens ? $" The {GameName} preparation window opens." : " The biggest performance of your career is now on the calendar.");
    }

    public static string BuildHeadlinerResponseFollowUp(DavevErizezuvInvitePayload? payload, string response) =>
        BuildHeadlinerAcceptanceCopy(payload?.VariantKey, IsCreativeControl(response), preparationWindowOpens: true);

    /// <summary>
    /// Two questions give four texts: whether the slot was won, and whether the answer was
    /// "Professional". Any other accepted word shares the more eager wording.
    /// </summary>
    public static string BuildGuestPerformerResponseFollowUp(DavevErizezuvInvitePayload? payload, string response, bool selected)
    {
        var headliner = Or(payload?.InvitingNpcName, "the headliner");
        // The underscore cases rely on the ones above them: the second is reached when a winner
        // was not professional, and the last when neither holds.
        return (selected, Same(response, "Professional")) switch
        {
            (true, true) => $"Your team keeps the conversation professional, and the producers still lock you in for {headliner}'s {GameName} guest slot. The chemistry reads as reliable enough for the final show.",
            (true, _) => $"The producers lock you in for {headliner}'s {GameName} guest slot. The cameo is officially on the board.",
            (_, true) => $"Your team keeps the conversation professional, but the producers choose a different guest for {headliner}'s final {GameName} set. You avoid drama and leave the relationship intact.",
            _ => $"Your team pushes for the cameo, but the producers choose a different guest for {headliner}'s final {GameName} set. The interest is noted, but the slot does not land this year."
        };
    }

    /// <summary>
    /// A missing invite or a variant without a seed gets the general title.
    /// </summary>
    public static string BuildAttendeeEventCardTitle(DavevErizezuvFootballGameHistory? invite) => Find(TestInvites, invite?.InviteVariantKey)?.CardTitle ?? GameName + " Appearance";

    public static string BuildGuestPerformerDayOfSummary(DavevErizezuvFootballGameHistory? invite, int receptionScore, bool controversyTriggered)
    {
        // Controversy is tested first, so a reception of 90 with controversy still gets the mixed
        // text. Without it, 75 earns the praise and 74 the neutral wording.
        var (opening, moment, end) = (controversyTriggered, receptionScore >= 75) switch
        {
            (true, _) => ("You step into ", "the cameo gets people talking.",
                "The reaction is useful, but not perfectly clean, with some of the post-show conversation drifting toward whether the pairing worked."),
            (_, true) => ("You join ", "the cameo lands as a real co-sign.",
                "It is brief, but the broadcast gives you enough of a spotlight to make the appearance feel bigger than a standard guest slot."),
            _ => ("You join ", "get a clean national look.", "The spot does not take over the show, but it puts you in front of the biggest audience in music without any major damage.")
        };
        // A missing invite counts as a pairing across genres, because just a known match gives the
        // other sentence.
        var pairing = invite?.SameGenre == true ? "The genre fit keeps the moment easy to read." : "The cross-genre pairing gives the cameo more upside and more risk.";
        // The parts join into one text: the opening ends in a space before the headliner's name,
        // and the moment has to read on from "and".
        return $"{opening}{NameOfHeadliner(invite?.InvitingNpcName)}'s Derid Odudazer halftime performance and {moment} {pairing} {end}";
    }

    /// <summary>
    /// Controversy overrides the seed's own title; a variant that is not found falls back to the
    /// general one.
    /// </summary>
    public static string BuildGuestPerformerEventCardTitle(DavevErizezuvFootballGameHistory? invite, DavevErizezuvFootballGameResult? result) =>
        result?.ControversyTriggered == true ? "Guest Spot Lands With Some Noise" : TryFindGuestPerformerInviteSeed(invite?.InviteVariantKey)?.CardTitle ?? "Derid Odudazer Guest Spot";

    /// <summary>
    /// The second sentence names the invite when it has a title and is replaced by a general one
    /// when that is blank.
    /// </summary>
    public static string BuildGuestPerformerEventCardIntro(DavevErizezuvFootballGameHistory? invite) =>
        $"The Derid Odudazer halftime show reaches the guest segment, and you step into {NameOfHeadliner(invite?.InvitingNpcName)}'s set in front of the biggest music audience of the year. "
        + (string.IsNullOrWhiteSpace(invite?.InviteTitle) ? "The slot is brief, but the camera gives it enough room to register." : $"{invite.InviteTitle} turns from an invite into a live broadcast moment.");

    public static string BuildGuestPerformerEventCardFollowUp(DavevErizezuvFootballGameHistory? invite, DavevErizezuvFootballGameResult? result)
    {
        // The tail shared by both texts. It starts with the grade in brackets because the
        // reception score is written just before it.
        var (headliner, chemistry) = (NameOfHeadliner(invite?.InvitingNpcName), $"({Or(result?.Grade, "-")}), with chemistry at {result?.GuestScore ?? 0}/100.");
        // Comparing with true sends a missing result to the second text, where the scores read 0.
        // In the first text the result is known to exist.
        return result?.ControversyTriggered == true
            ? $"The spot with {headliner} gives you a national look, but the post-show conversation is not perfectly clean. Reception lands at {result.ReceptionScore}/100 {chemistry}"
            : $"The spot with {headliner} lands cleanly. Reception reaches {result?.ReceptionScore ?? 0}/100 {chemistry}";
    }

    public static string BuildHeadlinerResultEventCardIntro(DavevErizezuvFootballGameResult? result) =>
        $"{Or(GameManager.bandName, "Your artist")}'s Derid Odudazer halftime show hits the broadcast on {Or(result?.EventDateText, "game night")}. "
        + "The stage, cameras, guests, and setlist all have their moment; now the national reaction starts to come in.";

    public static string BuildHeadlinerResultEventCardFollowUp(DavevErizezuvFootballGameResult? result)
    {
        // Built once for both endings, so the scores read the same with or without controversy. A
        // missing result shows 0 for all three.
        var scores = $"{result?.ReceptionScore ?? 0}/100 ({Or(result?.Grade, "-")}), with setlist at {result?.SetlistScore ?? 0}/100 and guests at {result?.GuestScore ?? 0}/100.";
        return result?.ControversyTriggered == true
            ? $"The halftime show reaches a national audience, but the reaction is complicated. Reception lands at {scores}"
            : $"The halftime show is logged. Reception reaches {scores}";
    }

    /// <summary>
    /// The first match wins. Controversy matters below 60: a disputed show at 90 still gets
    /// ReactionMagicChime, while one at 59 gets ReactionRiskBackfire. An undisputed 70 gets
    /// ReactionGreat, and 69 falls through to the light negative cue.
    /// </summary>
    public static string GetDavevErizezuvResultCue(DavevErizezuvFootballGameResult? result) => result switch
    {
        null => DavevErizezuvSoundCue.ReactionLightNegative,
        { ControversyTriggered: true, ReceptionScore: < 60 } => DavevErizezuvSoundCue.ReactionRiskBackfire,
        { ReceptionScore: > 84 } => DavevErizezuvSoundCue.ReactionMagicChime,
        { ReceptionScore: > 69 } => DavevErizezuvSoundCue.ReactionGreat,
        _ => DavevErizezuvSoundCue.ReactionLightNegative
    };

    /// <summary>
    /// Silent when nothing has been attached to the bridge.
    /// </summary>
    public static void PlayDavevErizezuvCue(string cueKey) => SoundBridge.PlayDavevErizezuvCue?.Invoke(cueKey);

    /// <summary>
    /// Names the first trait that applies, with risks ahead of merits: upstage risk 55 and
    /// controversy risk 45 together read "Upstage risk". A guest of the same genre with a score of
    /// 80 skips "High upside" and is judged by reliability, where 69 is "Balanced" and 70 "Safe
    /// pick".
    /// </summary>
    public static string GetGuestRiskLabel(DavevErizezuvFootballGameGuestOption guest) => guest switch
    {
        { UpstageRisk: > 54 } => "Upstage risk",
        { ControversyRisk: > 44 } => "Controversy risk",
        { SameGenre: false, GuestScore: > 64 } => "High upside",
        { ReliabilityScore: < 70 } => "Balanced",
        _ => "Safe pick"
    };

    /// <summary>
    /// A stored date is shown just as it was saved. Without one, the week is shown with the game
    /// year converted to a calendar year.
    /// </summary>
    public static string FormatDavevErizezuvDisplayDate(int gameWeek, int gameYear, string? eventDateIso) =>
        string.IsNullOrEmpty(eventDateIso) ? $"Week {gameWeek}, {UIMaster.ConvertGameYearToRealYear(gameYear)}" : eventDateIso;

    /// <summary>
    /// Used when the card is written and again when it is answered, so that both treat the same
    /// word as negotiated.
    /// </summary>
    private static bool IsCreativeControl(string response) => Same(response, "CreativeControl");

    /// <summary>
    /// Success is set to 100 percent, so the choice itself cannot fail and the negative outcome
    /// stays empty. The response travels in the positive outcome's effects under InviteOutcome.
    /// Chance in the guest slot comes later, in the answer's handler.
    /// </summary>
    private static GameOption Answer(string optionText, string response, int happiness, string subtitle, string description, string followUp) => new()
    {
        optionText = optionText, successPercentage = 100, cardSubtitle = subtitle, cardDescription = description,
        positiveOutcome = new Outcome { happiness = happiness, FollowUpText = followUp, effects = { [InviteOutcome] = response } }, negativeOutcome = new Outcome()
    };
}
