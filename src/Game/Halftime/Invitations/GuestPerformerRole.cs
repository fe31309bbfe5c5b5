/*
 * Words the choices on a guest performer's card and carries out the player's answer. Option
 * describes each choice beforehand and Answer puts one into effect; both draw on SelectionChance
 * and RelationshipGain, so promise and result share their figures. InviteAnswer.Give marks the
 * invitation as answered and then calls Answer, which on a yes rolls for the slot, records the
 * result and books the day only if the player is chosen. Nothing is kept here between calls: the
 * state lies in the payload, the invitation's row and the figures of league and artist.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>A song in another act's halftime show. Whoever accepts may still not be chosen.</summary>
internal sealed class GuestPerformerRole : InviteRole
{
    /// <summary>
    /// InviteAnswer.WordOf matches this word by a literal of its own; changed here alone, the
    /// answer would come back as Decline.
    /// </summary>
    public const string Professional = "Professional";

    /// <summary>
    /// Hype and LeagueGain come only with being chosen; LossByDeclining falls on the relationship
    /// with the inviting artist, not on the league's.
    /// </summary>
    private const int Hype = 3, LeagueGain = 2, LossByDeclining = -3;

    public const string Title = "Guest Performer";

    public override string Name => Title;
    public override string CalendarName => GameName + " Guest Performance";

    /// <summary>
    /// Being passed over costs no waiting, as NotSelected isn't among these statuses. After a slot
    /// in year 10, IsResting gives 10 + 4 - 13 = 1 year left in year 13 and 0 in year 14.
    /// </summary>
    protected override (string, int, string) Rest => ("guest", 4, "Role = 'Guest Performer' AND ResponseStatus IN ('Selected', 'Performed')");

    /// <summary>Brings less of a relationship, and halves the risk of a controversy on the day.</summary>
    public override (string Text, string Response)? OtherYes => ("Keep it professional", Professional);

    public override GuestPerformerInviteScore Score() => GuestPerformerInviteScore.Now();

    /// <summary>An invitation that waits keeps the wording with which it came.</summary>
    protected override string? WordingOf(Invites open, AttendeeInviteScore score) =>
        GameInvite.Parse(open.String2)?.VariantKey is { } key && FindWording(key) is not null ? key : score.Wording;

    public override string Subtitle => "Guest performer opportunity";

    public override GameOption Option(TestInviteSeed invite, string text, string response,
        bool accepted, DavevErizezuvInvitePayload? payload = null) => accepted
            ? InviteCards.Answer(text, response, 1, "Pursue Slot", "Pursue the guest performer opportunity.",
                $"Relationship +{RelationshipGain(response)}. {ChanceOf(payload, response)}: {GainsOf(response)}",
                "Your team confirms interest in the guest performer slot. The producers will decide whether the chemistry is strong enough for the final show.")
            : InviteCards.Answer(text, response, 0, "Pass", "Decline the guest performer opportunity.",
                $"Relationship {LossByDeclining}", "Your team passes on the guest performer slot. The halftime producers move on.");

    private static string GainsOf(string response) => $"{InviteCards.HypeFirst(Hype)}NPL relationship +{LeagueGain}"
        + (Same(response, Professional) ? ", and half the risk of a controversy on the day" : "");

    public override string Answer(GameInvite invite, string response, bool accepted)
    {
        var payload = invite.Payload!;
        if (!accepted)
        {
            ChangeRelationship(payload, LossByDeclining);
            invite.RecordAnswer("Decline", accepted, "Decline");
            const string passed = "Your team passes on the guest performer slot. The halftime producers move on.";
            GameReports.TellOfAnswer(payload, false, false, passed, invite.RowId);
            return passed;
        }
        // Runs for every yes, before the roll, whether or not the producers then choose the
        // player.
        SupersedeLower(invite.Row.Year);
        // Rests on the score stored in the payload, so the relationship change below doesn't move
        // it.
        var chance = SelectionChance(payload, response);
        var roll = Rand.Int(0, 100);
        // A yes earns this even when the roll is lost. Give compares the figures before and after
        // Answer, so changes made in here show up on the card.
        ChangeRelationship(payload, RelationshipGain(response));
        var selected = roll < chance;
        if (selected)
        {
            FootballLeague.ChangeStanding(LeagueGain);
            Attributes.AddArtistHype(null, Hype);
        }
        Tell($"Guest performer selection roll chance={chance} roll={roll} selected={selected}");
        // Rest searches the history for Selected; another word here would end the years of waiting
        // after a slot.
        var status = selected ? "Selected" : "NotSelected";
        // The tracking step below takes the history value that this returns, so the answer is
        // recorded first.
        var history = invite.RecordAnswer(status, accepted, "Accept");
        if (selected)
        {
            InviteTracking.Step("guest_selected", payload.Role, status, invite.RowId, history, invite.Row.InviteType, payload);
            GameBooking.Book(invite.RowId, this);
            GameReports.AnnounceBooking(invite.RowId, payload, isNegotiated: false);
        }
        var followUp = FollowUp(payload, response, selected);
        GameReports.PostAnswer(payload, selected, selected, followUp);
        if (!selected)
            GameReports.WriteOfAnswer(payload, true, false, followUp, 0, invite.RowId, 0);
        return followUp;
    }

    private static int RelationshipGain(string response) => Same(response, Professional) ? 2 : 5;

    private static string ChanceOf(DavevErizezuvInvitePayload? payload, string response) =>
        "If the producers choose you" + (payload is null ? "" : $" ({SelectionChance(payload, response)}% chance)");

    /// <returns>Percent.</returns>
    public static int SelectionChance(DavevErizezuvInvitePayload? payload, string response)
    {
        // No payload, or a score of 4 or less, counts as 5, and a high score stops at 90. The
        // response then adds its bonus: a score of 60 gives 70 for Accept and 64 for Professional,
        // 95 gives 90 + 10 cut to 95, and 3 gives 5 + 10 = 15.
        var chance = payload is { InviteScore: > 4 } ? Math.Min(payload.InviteScore, 90) : 5;
        return Math.Clamp(chance + (Same(response, "Accept") ? 10 : Same(response, Professional) ? 4 : 0), 5, 95);
    }

    public static void ChangeRelationship(DavevErizezuvInvitePayload? payload, int delta)
    {
        // Without a name there is no relationship to change, so payload and name may both be
        // missing.
        if (string.IsNullOrEmpty(payload?.InvitingNpcName))
            return;
        PlayerActions.updateRelationship(delta, payload.InvitingNpcName);
        Tell($"Guest performer NPC relationship changed by {delta} for {payload.InvitingNpcName}");
    }

    public static string FollowUp(DavevErizezuvInvitePayload? payload, string response, bool selected)
    {
        var headliner = Or(payload?.InvitingNpcName, "the headliner");
        // Any response but Professional gets the wording of a plain yes; Answer returns its own
        // text for a decline before it comes to this.
        return (selected, Same(response, Professional)) switch
        {
            (true, true) => $"Your team keeps the conversation professional, and the producers still lock you in for {headliner.Possessive()} {GameName} guest slot. The chemistry reads as reliable enough for the final show.",
            (true, _) => $"The producers lock you in for {headliner.Possessive()} {GameName} guest slot. The cameo is officially on the board.",
            (_, true) => $"Your team keeps the conversation professional, but the producers choose a different guest for {headliner.Possessive()} final {GameName} set. You avoid drama and leave the relationship intact.",
            _ => $"Your team pushes for the cameo, but the producers choose a different guest for {headliner.Possessive()} final {GameName} set. The interest is noted, but the slot does not land this year."
        };
    }

    /// <summary>
    /// InviteCards puts this in place of [InvitingNpc], so a card without a name still reads as a
    /// sentence.
    /// </summary>
    public static string NameOfHeadliner(string? name) => string.IsNullOrEmpty(name) ? "the headliner" : name;
}
