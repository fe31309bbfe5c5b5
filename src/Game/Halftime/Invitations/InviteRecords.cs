namespace KEL;

/// <summary>What an invitation to the big game knows of itself. Its row in <c>Invites</c> carries it as JSON.</summary>
public class DavevErizezuvInvitePayload
{
    public string? VariantKey { get; set; }
    public string? Role { get; set; }
    public string? EventName { get; set; }
    public string? InviteTitle { get; set; }
    public int CreatedWeekTotal { get; set; }
    public int InviteScore { get; set; }
    public int NplRelationshipAtInvite { get; set; }
    public int PopularityAtInvite { get; set; }
    public string? InviteReason { get; set; }

    /// <summary>Whose show a guest performer is asked into; none for the other roles.</summary>
    public string? InvitingNpcName { get; set; }

    public string? InvitingNpcGenre { get; set; }
    public string? PlayerGenre { get; set; }
    public int NpcRelationshipAtInvite { get; set; }
    public int GenreSynergy { get; set; }
    public bool SameGenre { get; set; }
}

/// <summary>One way in which an invitation is worded.</summary>
public sealed record TestInviteSeed(string Key, string Title, string EventText,
    string AcceptOption, string AcceptResponse = "Accept", string DeclineResponse = "Decline")
{
    public TestInviteSeed() : this("", "", "", "") { }

    /// <summary>What the appearance is called once it has taken place; a headliner's tells its result.</summary>
    public string? CardTitle { get; init; }

    /// <summary>How the player's team accepts for a headliner.</summary>
    public string? AcceptedText { get; init; }

    /// <summary>How the team accepts for a headliner who asked for creative control.</summary>
    public string? NegotiatedText { get; init; }
}
