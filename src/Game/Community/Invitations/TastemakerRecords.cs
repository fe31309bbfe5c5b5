using System.Text.Json.Nodes;

namespace KEL;

/// <summary>What invitations earn the player, and whether there may be another.</summary>
public sealed class TastemakerStatus
{
    public int schema_version { get; set; }
    public bool enabled { get; set; }
    public bool eligible { get; set; }
    public bool earning_enabled { get; set; }

    /// <summary>Which song credits are meant: "Production" or "Sandbox".</summary>
    public string? environment { get; set; }
    public string? reason_code { get; set; }

    /// <summary>Toward the next song credit.</summary>
    public long points { get; set; }
    public long threshold { get; set; }
    public long remaining_allowance { get; set; }

    /// <summary>How likely it is that one reaction earns a credit at once, 0 to 1.</summary>
    public double instant_probability { get; set; }
    public TastemakerAssignmentReference? active_assignment { get; set; }
    public TastemakerWallet? wallet { get; set; }
}

public sealed class TastemakerWallet
{
    public string? environment { get; set; }
    public long available_units { get; set; }
}

public sealed class TastemakerAssignmentReference
{
    public string? assignment_id { get; set; }
}

/// <summary>An invitation to hear a part of somebody's recording and to say something about it.</summary>
public sealed class TastemakerAssignment
{
    /// <summary>Either to like or to pass, or to leave a comment.</summary>
    public const string TootOrBoot = "toot_or_boot", DropACosign = "drop_a_cosign";

    public int schema_version { get; set; }
    public string? assignment_id { get; set; }
    public string? card_type { get; set; }

    /// <summary>"active", "completed", "dismissed" or "unavailable".</summary>
    public string? state { get; set; }
    public string? environment { get; set; }
    public string? availability { get; set; }

    /// <summary>Enough was heard.</summary>
    public bool choice_unlocked { get; set; }
    public double required_listening_seconds { get; set; }
    public double credited_listening_seconds { get; set; }
    public double retry_after_seconds { get; set; }
    public DateTimeOffset expires_at { get; set; }
    public ZorezOruziTrack? recording { get; set; }
    public TastemakerPreview? preview { get; set; }

    /// <summary>Any of "toot", "pass" and "comment".</summary>
    public string[]? available_actions { get; set; }
    public TastemakerPresentation? presentation { get; set; }
    public ZorezOruziLikesState? like { get; set; }

    /// <summary>Comments to choose from.</summary>
    public TastemakerReaction[]? reactions { get; set; }
    public TastemakerStatus? reward_status { get; set; }
    public TastemakerCompletion? result { get; set; }
}

/// <summary>The part that is heard.</summary>
public sealed class TastemakerPreview
{
    public double start_seconds { get; set; }
    public double end_seconds { get; set; }

    public double Length => end_seconds - start_seconds;

    public bool Holds(double? position) => position is { } seconds && double.IsFinite(seconds) && seconds >= start_seconds && seconds <= end_seconds;
}

public sealed class TastemakerReaction
{
    public string? reaction_id { get; set; }

    /// <summary>By language.</summary>
    public Dictionary<string, string?>? translations { get; set; }
}

public sealed class TastemakerBranding
{
    public string? feature_name { get; set; }
    public string? invitation_label { get; set; }
    public string? meter_label { get; set; }
}

public sealed class TastemakerPresentation
{
    public int schema_version { get; set; }
    public string? locale { get; set; }
    public string? title { get; set; }
    public string? prompt { get; set; }
    public TastemakerBranding? branding { get; set; }
    public string[]? suggested_reaction_ids { get; set; }
}

public sealed class TastemakerSession
{
    public int schema_version { get; set; }
    public string? assignment_id { get; set; }
    public string? session_id { get; set; }
    public DateTimeOffset? expires_at { get; set; }
    public TastemakerPreview? preview { get; set; }
    public bool choice_unlocked { get; set; }
    public double credited_listening_seconds { get; set; }
}

/// <summary>What the server makes of an observation.</summary>
public sealed class TastemakerEvidence
{
    public int schema_version { get; set; }
    public string? assignment_id { get; set; }
    public string? session_id { get; set; }
    public double credited_listening_seconds { get; set; }
    public bool choice_unlocked { get; set; }
}

public sealed class TastemakerReward
{
    public string? nonrewarding_reason { get; set; }
    public string? grant_id { get; set; }
    public string? grant_reference { get; set; }

    /// <summary>"threshold" or "instant".</summary>
    public string? reason { get; set; }
    public long points_added { get; set; }
    public long points { get; set; }
    public long threshold { get; set; }
    public long credits_granted { get; set; }
    public long remaining_allowance { get; set; }

    /// <summary>A song credit that the server can account for.</summary>
    public bool IsGrantFor(string? assignment) => credits_granted == 1 && PlatformId.IsGuid(grant_id) && grant_reference == "grant:tastemaker:" + assignment;
}

public sealed class TastemakerCompletion
{
    public int schema_version { get; set; }
    public string? assignment_id { get; set; }
    public string? state { get; set; }
    public string? action { get; set; }
    public TastemakerReward? reward { get; set; }
    public TastemakerWallet? wallet { get; set; }
}

public sealed class TastemakerDismissed
{
    public int schema_version { get; set; }
    public string? assignment_id { get; set; }
    public string? state { get; set; }
}

public sealed class TastemakerInboxCounts
{
    public long cosigns { get; set; }
    public long new_likes { get; set; }
    public long comments { get; set; }
}

/// <summary>Listeners have stood up for one of the player's recordings.</summary>
public sealed class TastemakerInboxCard
{
    public int schema_version { get; set; }
    public string? card_type { get; set; }
    public string? notification_id { get; set; }
    public string? artist_id { get; set; }
    public string? snapshot_id { get; set; }
    public ZorezOruziTrack? recording { get; set; }
    public TastemakerInboxCounts? counts { get; set; }
    public ZorezOruziArtist[]? actor_previews { get; set; }
    public DateTimeOffset created_at { get; set; }
}

public sealed class TastemakerInboxPage
{
    public int schema_version { get; set; }
    public string? artist_id { get; set; }
    public string? next_cursor { get; set; }
    public bool has_more { get; set; }
    public TastemakerInboxCard?[]? cards { get; set; }
}

public sealed class TastemakerAcknowledged
{
    public int schema_version { get; set; }
    public string? notification_id { get; set; }
    public bool acknowledged { get; set; }
}

/// <summary>A request that was begun. It keeps its key until the server has answered, however often it is sent.</summary>
public sealed class TastemakerPending
{
    /// <summary>"assign", "session", "observe", "complete" or "dismiss"; "ack" for the player's own recordings.</summary>
    public string? kind { get; set; }
    public string? path { get; set; }
    public string? key { get; set; }
    public string? assignment_id { get; set; }
    public JsonObject? body { get; set; }
}
