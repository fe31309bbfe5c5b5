using static KEL.BigGame;

namespace KEL;

/// <summary>
/// A way to be at the game. The player has one a year, the highest: lower ones give way to it. What a role asks of the player, how it
/// is offered and what an answer means stands in its own class.
/// </summary>
internal abstract partial class InviteRole
{
    public static readonly AttendeeRole Attendee = new();
    public static readonly GuestPerformerRole GuestPerformer = new();
    public static readonly HeadlinerRole Headliner = new();

    /// <summary>In rising priority.</summary>
    public static readonly InviteRole[] All = [Attendee, GuestPerformer, Headliner];

    /// <summary>For a statement's "InviteType IN (?, ?, ?)".</summary>
    public static readonly object[] Types = [.. All.Select(role => role.InviteType)];

    private const string IsActiveStatus = "ResponseStatus IN ('Pending', 'Accept', 'Selected', 'AcceptedWithCreativeControl')";

    /// <summary>As the tables keep it.</summary>
    public abstract string Name { get; }

    public string InviteType => $"{GameName} {Name}";
    public string Background => "davevErizezuv" + Name.Replace(" ", "");
    public string Flag => Background + "Invite";
    public string Word => Name.ToLowerInvariant().Replace(' ', '_');

    /// <summary>How the artist takes the invitation.</summary>
    public virtual string Pose => "curious";

    public IEnumerable<InviteRole> Higher => All.SkipWhile(role => role != this).Skip(1);
    public IEnumerable<InviteRole> Lower => All.TakeWhile(role => role != this);

    /// <summary>What the game's day is called in the calendar.</summary>
    public abstract string CalendarName { get; }

    /// <summary>A line under the invitation's title.</summary>
    public abstract string Subtitle { get; }

    /// <summary>An answer, which says what it gives before it is taken.</summary>
    /// <param name="payload">Of the invitation that is answered; none when the card is written for all.</param>
    public abstract GameOption Option(TestInviteSeed invite, string text, string response, bool accepted, DavevErizezuvInvitePayload? payload = null);

    /// <summary>Another way to accept: its button and its response.</summary>
    public virtual (string Text, string Response)? OtherYes => null;

    /// <returns>What the player reads after the answer.</returns>
    public abstract string Answer(GameInvite invite, string response, bool accepted);

    public static InviteRole Named(string? name, StringComparison comparison = StringComparison.Ordinal) =>
        Array.Find(All, role => string.Equals(role.Name, name, comparison)) ?? Attendee;

    public static InviteRole? OfType(string? inviteType) => Array.Find(All, role => role.InviteType == inviteType);

    /// <summary>An open invitation to it, or a place that was taken.</summary>
    public bool IsActive(int gameYear) => Db.ExecuteScalar<bool>($"""
        SELECT EXISTS (SELECT 1 FROM Invites WHERE InviteType = ?1 AND PlayerResponse IS NULL AND Year = ?3)
            OR EXISTS (SELECT 1 FROM DavevErizezuvFootballGameHistory WHERE GameYear = ?3 AND Role = ?2 AND {IsActiveStatus})
        """, InviteType, Name, gameYear);

    public bool IsBlocked(int gameYear) => Higher.Any(role => role.IsActive(gameYear));

    /// <summary>The highest active role of a year is its only one.</summary>
    public static void KeepHighest(int gameYear) => All.Skip(1).LastOrDefault(role => role.IsActive(gameYear))?.SupersedeLower(gameYear);

    public void SupersedeLower(int gameYear)
    {
        foreach (var role in Lower)
            role.GiveWay(gameYear, Name);
    }

    /// <summary>The open invitation goes, and the place too.</summary>
    public void GiveWay(int gameYear, string higherRole)
    {
        var invites = Db.Query<Invites>(
            "SELECT *, rowid AS rowid FROM Invites WHERE InviteType = ? AND PlayerResponse IS NULL AND Year = ?", InviteType, gameYear);
        foreach (var invite in invites)
        {
            if (GameInvite.HistoryIdOf(invite.rowid) < 1)
                InviteTracking.Step("invite_superseded", Name, "Superseded", invite.rowid, 0, invite.InviteType, GameInvite.Parse(invite.String2));
            GameInvite.CloseSuperseded(invite.rowid);
        }
        var places = Db.Query<DavevErizezuvFootballGameHistory>(
            $"SELECT * FROM DavevErizezuvFootballGameHistory WHERE GameYear = ? AND Role = ? AND {IsActiveStatus}", gameYear, Name);
        foreach (var place in places)
        {
            Db.Execute("UPDATE DavevErizezuvFootballGameHistory SET ResponseStatus = 'Superseded', UpdatedAt = CURRENT_TIMESTAMP WHERE HistoryID = ?",
                place.HistoryID);
            InviteTracking.Step("invite_superseded", "Superseded", place);
            Db.Execute("DELETE FROM CalendarEvents WHERE EventType = ? AND ThirdPartyID = ?", EventPack, place.HistoryID);
        }
        if (invites.Count + places.Count > 0)
            Tell($"Superseded {invites.Count} pending invite(s) and {places.Count} active history row(s) for {Name}; higher role is {higherRole}.");
    }
}
