/*
 * Makes a plain seat at the game one of the roles that can be offered, with its own score, card
 * wording and answer. Option shows what a choice will bring and Answer applies it, so both draw on
 * GainByAccepting and LossByDeclining and must stay in step. An accepted invite is booked as well.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>A seat in the stadium: little work, and the league remembers who came.</summary>
internal sealed class AttendeeRole : InviteRole
{
    public const string Title = "Attendee";

    private const int GainByAccepting = 3;

    public override string Name => Title;
    public override string CalendarName => GameName;

    public override AttendeeInviteScore Score() => AttendeeInviteScore.Now();

    /// <summary>Whoever was there already counts as having been there.</summary>
    public override void Consider(bool force = false)
    {
        TurnTable.Settle("halftime.attendee", () => StadiumVisit.PlayDue());
        base.Consider(force);
    }

    public override string Subtitle => "Invitation to attend";

    /// <summary>
    /// The league gain shown is the 3 for accepting plus StadiumVisit.LeagueGain; Answer itself
    /// applies just the 3. Without a payload the decline text shows -1, the null case of
    /// LossByDeclining.
    /// </summary>
    public override GameOption Option(TestInviteSeed invite, string text, string response,
        bool accepted, DavevErizezuvInvitePayload? payload = null) => accepted
            ? InviteCards.Answer(text, response, 1, "Attend", "Confirm the temporary invite and attend as a VIP guest.",
                $"{InviteCards.HypeFirst(StadiumVisit.HypeGain)}USA popularity +{StadiumVisit.PopularityGain}, "
                    + $"NPL relationship +{GainByAccepting + StadiumVisit.LeagueGain}",
                $"Your team confirms the attendee credential. The {GameName} is now circled on the calendar.")
            : InviteCards.Answer(text, response, 0, "Pass", "Decline the temporary invite.", $"NPL relationship {LossByDeclining(payload)}",
                "Your team passes on the attendee credential. The opportunity closes without drama.");

    public override string Answer(GameInvite invite, string response, bool accepted)
    {
        // A decline costs 3 at relationship 70 or score 75, 1 at relationship 34 with score 49,
        // and 2 at relationship 34 with score 50.
        FootballLeague.ChangeStanding(accepted ? GainByAccepting : LossByDeclining(invite.Payload));
        invite.RecordAnswer(response, accepted, response);
        if (accepted)
            GameBooking.Book(invite.RowId, this);
        GameReports.PostAnswer(invite.Payload, accepted, accepted, null);
        return "";
    }

    /// <summary>The better the offer, the more the league minds.</summary>
    public static int LossByDeclining(DavevErizezuvInvitePayload? payload) => payload switch
    {
        null => -1,
        { NplRelationshipAtInvite: > 69 } or { InviteScore: > 74 } => -3,
        { NplRelationshipAtInvite: < 35, InviteScore: < 50 } => -1,
        _ => -2
    };
}
