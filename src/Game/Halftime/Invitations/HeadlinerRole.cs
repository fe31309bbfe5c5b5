/*
 * Sets when the league may offer the player the whole halftime show, what the card promises and
 * what the answer changes. A yes gets the slot without a roll: Answer raises standing and hype,
 * records the answer, opens the preparation, books the day and spreads the news, in that order.
 * Option and Answer share GainByAccepting and FollowUp, so the card's figures match what is then
 * given. The inherited invitation roll reads Inexperience and Rest to see whether anything stands
 * against an offer.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>The halftime show itself. It is prepared from the day on which the player accepts.</summary>
internal sealed class HeadlinerRole : InviteRole
{
    private const int StarLevel = 8, VeteranLevel = 7, VeteranYears = 10, LeastYears = 5;
    private const int LossByDeclining = -5;
    /// <summary>
    /// InviteAnswer.WordOf has to know this word too, or the choice would count as a decline.
    /// </summary>
    private const string CreativeControl = "CreativeControl";

    public const string Title = "Headliner";

    public override string Name => Title;
    public override string CalendarName => GameName + " Halftime Headliner";
    public override string Pose => "excited";

    public override string? Inexperience
    {
        // A text stops the roll unless it is forced, and is logged as the reason; null lets the
        // other obstacles be checked.
        get
        {
            var (level, years) = (LevelsManager.levelValue, AchievementManager.playerStats.YearsAsMusician);
            // Level 8 passes here at any career age, level 7 only from 10 years on; the next check
            // then asks 5 years of both. So level 7 with 9 years fails on level, level 8 with 4
            // years fails on age, and level 7 with 10 years passes.
            if (level < StarLevel && (level < VeteranLevel || years < VeteranYears))
                return $"career level {level} < required {StarLevel} (or {VeteranLevel} with {VeteranYears}+ career years).";
            return years < LeastYears ? $"career age {years} yr < required {LeastYears} yr." : null;
        }
    }

    /// <summary>
    /// Accepting doesn't start the rest, only a completed show does. After one in year 10, year 16
    /// still has 10 + 7 - 16 = 1 year left, and year 17 is free.
    /// </summary>
    protected override (string, int, string) Rest => ("headline", 7, "Role = 'Headliner' AND ResponseStatus = 'HeadlinerCompleted'");

    public override (string Text, string Response)? OtherYes => ("Ask for creative control", CreativeControl);

    public override HeadlinerInviteScore Score() => HeadlinerInviteScore.Now();

    public override string Subtitle => "Review halftime offer";

    public override GameOption Option(TestInviteSeed invite, string text, string response, bool accepted, DavevErizezuvInvitePayload? payload = null)
    {
        if (!accepted)
            return InviteCards.Answer(text, response, 0, "Pass", "Decline the headliner opportunity.", $"NPL relationship {LossByDeclining}", "Your team declines the headliner slot. The league moves on to another artist.");
        var isNegotiated = IsNegotiated(response);
        var (league, hype) = GainByAccepting(isNegotiated);
        // The follow-up given here is provisional, as the card is written before the answer.
        // InviteAnswer.Apply replaces it with the text that Answer returns, which speaks of the
        // open preparation.
        return InviteCards.Answer(text, response, 1, "Headline",
            isNegotiated ? "Accept while asking for more creative control." : "Accept the headliner opportunity.",
            $"{InviteCards.HypeFirst(hype)}NPL relationship +{league}, and whatever your show brings"
                + (isNegotiated ? $". The show's score gets {ShowScore.Freedom} extra points" : ""),
            FollowUp(invite.Key, isNegotiated, isPreparationOpen: false));
    }

    public override string Answer(GameInvite invite, string response, bool accepted)
    {
        var payload = invite.Payload!;
        if (!accepted)
        {
            FootballLeague.ChangeStanding(LossByDeclining);
            invite.RecordAnswer("Decline", accepted, "Decline");
            const string declined = "Your team declines the headliner offer. The league moves on to another halftime plan.";
            GameReports.TellOfAnswer(payload, false, false, declined, invite.RowId);
            return declined;
        }
        var negotiated = IsNegotiated(response);
        SupersedeLower(invite.Row.Year);
        var (league, hype) = GainByAccepting(negotiated);
        FootballLeague.ChangeStanding(league);
        Attributes.AddArtistHype(null, hype);
        // IsBooked has Accept in its list of statuses but not the negotiated word, which it finds
        // only through Accepted = 1.
        var status = negotiated ? "AcceptedWithCreativeControl" : "Accept";
        Tell("Headliner invite accepted response=" + status);
        var history = invite.RecordAnswer(status, accepted, status);
        InviteTracking.Step("headliner_accepted", payload.Role, status, invite.RowId, history, invite.Row.InviteType, payload);
        // TellOfPreparation shows nothing while ShowPreparation.Active is null, so the preparation
        // is opened first.
        ShowPreparation.Open(invite.RowId, invite.Row, payload, negotiated);
        InviteCards.TellOfPreparation();
        GameBooking.Book(invite.RowId, this);
        GameReports.AnnounceBooking(invite.RowId, payload, negotiated);
        AnnounceInLeague(invite.RowId, negotiated);
        var followUp = FollowUp(payload.VariantKey, negotiated, isPreparationOpen: true);
        GameReports.PostAnswer(payload, true, true, followUp);
        return followUp;
    }

    /// <summary>Whether the year's headline slot is the player's.</summary>
    public static bool IsBooked(int gameYear) => Db.ExecuteScalar<bool>("""
        SELECT EXISTS (SELECT 1 FROM DavevErizezuvFootballGameHistory
            WHERE GameYear = ? AND Role = 'Headliner' AND (Accepted = 1 OR ResponseStatus IN ('Accept', 'LiveEvent', 'HeadlinerCompleted')))
        """, gameYear);

    public static bool IsNegotiated(string response) => Same(response, CreativeControl);

    public static string FollowUp(string? variantKey, bool isNegotiated, bool isPreparationOpen)
    {
        // Keys are compared exactly, so a catalogue key with capitals would not be found after
        // this lowering. A missing or unknown key falls back to the first wording, and a wording
        // without the text adds nothing before the closing sentence.
        var invite = Headliner.Wording(variantKey?.Trim().ToLowerInvariant());
        return (isNegotiated ? invite.NegotiatedText : invite.AcceptedText)
            + (isPreparationOpen ? $" The {GameName} preparation window opens." : " The biggest performance of your career is now on the calendar.");
    }

    /// <summary>
    /// Asking for control gives up 4 standing and 4 hype against a plain yes, in return for the
    /// extra show points that the card promises.
    /// </summary>
    private static (int League, int Hype) GainByAccepting(bool isNegotiated) => isNegotiated ? (6, 8) : (10, 12);

    public static void AnnounceInLeague(int inviteRowId, bool isNegotiated)
    {
        // A year of 0 or less counts as not found, and the news then goes under the current year.
        var year = ShowPreparation.YearOfInvite(inviteRowId);
        var artist = Or(GameManager.bandName, "The halftime artist");
        LeagueNews.Add($"headliner-booking-{inviteRowId}", year > 0 ? year : GameManager.year, "Halftime", null, null,
            artist + " booked for Derid Odudazer halftime show", $"{artist.Possessive()} team accepted the {GameName} halftime platform" + (isNegotiated
                ? " after negotiating extra creative control for the show."
                : ", giving the NPL title-game broadcast its headline music slot."), 70);
    }
}
