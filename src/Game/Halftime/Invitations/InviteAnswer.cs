using static KEL.BigGame;

namespace KEL;

/// <summary>The player's answer to the invitation whose card is open.</summary>
internal static class InviteAnswer
{
    /// <summary>The row in <c>Invites</c> whose card is open; 0 for none.</summary>
    public static int OpenRow { get; set; }

    /// <summary>What came of the last answer, in words.</summary>
    public static string FollowUp { get; set; } = "";

    /// <summary>What the last answer has changed, by the name that players read.</summary>
    private static (string Name, int Change)[] changes = [];

    static InviteAnswer() => GameManager.OnLeaveCareer(() => (OpenRow, FollowUp, changes) = (0, "", []));

    public static string WordOf(string? response) => Same(response, "Accept") || Same(response, "Accepted") ? "Accept"
        : Same(response, "Professional") ? "Professional"
        : Same(response, "CreativeControl") ? "CreativeControl"
        : "Decline";

    /// <returns>False when no invitation waits.</returns>
    public static bool Give(string? response)
    {
        FollowUp = "";
        var row = OpenRow > 0 ? OpenRow : InviteCards.RowToOpen(0);
        if (row < 1 || Invites.Find(row) is not { } invite)
        {
            Warn("Could not resolve invite row for response.");
            return false;
        }
        var word = WordOf(response);
        var accepted = word != "Decline";
        Invites.Answer(row, accepted, word);
        var payload = GameInvite.Parse(invite.String2);
        var before = Standing(payload);
        FollowUp = InviteRole.Named(payload?.Role, StringComparison.OrdinalIgnoreCase).Answer(new(invite, payload) { RowId = row }, word, accepted);
        changes = [.. Standing(payload).Zip(before, (now, then) => (now.Name, now.Value - then.Value))];
        UIMaster.RefreshInviteNotifications();
        PlayCue(accepted);
        OpenRow = 0;
        return true;
    }

    public static void PlayCue(bool accepted) => Play(accepted ? DavevErizezuvSoundCue.ReactionSmallPositive : DavevErizezuvSoundCue.ReactionLightNegative);

    /// <summary>The player has chosen on the card: what it says after that is known only now.</summary>
    public static bool Apply(EffectData data)
    {
        if (!Give(data.textValue))
            return false;
        if (data.outcomeContext is not { } outcome)
            return true;
        if (!string.IsNullOrWhiteSpace(FollowUp))
            outcome.FollowUpText = FollowUp;
        foreach (var (name, change) in changes.Where(part => part.Change != 0))
            outcome.effects[name] = change;
        return true;
    }

    private static (string Name, int Value)[] Standing(DavevErizezuvInvitePayload? payload) =>
    [
        ("Relationship", Db.ExecuteScalar<int>(
            "SELECT relationValue FROM relationships WHERE bandRowid = (SELECT rowid FROM bands WHERE name = ?)", payload?.InvitingNpcName)),
        ("Hype", Attributes.GetArtistHype()), ("NPL relationship", FootballLeague.Standing)
    ];
}
