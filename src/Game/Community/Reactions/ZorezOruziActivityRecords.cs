namespace KEL;

/// <summary>What listeners did since the player last asked, page by page.</summary>
public sealed class ZorezOruziActivityPage
{
    public int schema_version { get; set; }
    public int recommended_poll_seconds { get; set; }
    public ZorezOruziActivityItem[]? items { get; set; }
    public bool has_more { get; set; }

    /// <summary>Tells of what was long ago.</summary>
    public bool is_backlog { get; set; }
    public string? next_cursor { get; set; }

    /// <summary>From where the next question goes on.</summary>
    public string? sync_cursor { get; set; }

    /// <summary>Up to where the player has seen what there is.</summary>
    public string? acknowledge_point { get; set; }
    public long unread_count { get; set; }
    public ZorezOruziActivitySummary? summary { get; set; }
}

/// <summary>What listeners did with one recording.</summary>
public sealed class ZorezOruziActivityItem
{
    public string? activity_id { get; set; }

    /// <summary>Changes whenever there is more to tell.</summary>
    public string? revision { get; set; }

    /// <summary>"likes", "comment" or "virtual_summary".</summary>
    public string? kind { get; set; }

    /// <summary>"human", or "virtual" for the audience that the platform makes up.</summary>
    public string? author_kind { get; set; }
    public string? track_id { get; set; }
    public string? artist_id { get; set; }
    public string? career_id { get; set; }
    public string? recording_version_id { get; set; }
    public string? title { get; set; }
    public bool available { get; set; }
    public bool unread { get; set; }
    public long like_count { get; set; }
    public long comment_count { get; set; }
    public long new_event_count { get; set; }

    /// <summary>How many new events are worth a word right now.</summary>
    public long fresh_event_count { get; set; }
    public ZorezOruziActivityComment? comment { get; set; }
    public ZorezOruziActivityNavigation? navigation { get; set; }
    public DateTimeOffset? last_event_at { get; set; }
}

public sealed class ZorezOruziActivityComment
{
    public string? comment_id { get; set; }
    public string? author_kind { get; set; }
    public string? preview { get; set; }
    public ZorezOruziCommentAuthor? author { get; set; }
    public double? position_seconds { get; set; }
}

/// <summary>Where something was done.</summary>
public sealed class ZorezOruziActivityNavigation
{
    public string? track_id { get; set; }
    public string? artist_id { get; set; }
    public string? career_id { get; set; }
    public string? recording_version_id { get; set; }
    public string? comment_id { get; set; }
    public double? position_seconds { get; set; }
}

public sealed class ZorezOruziActivitySummary
{
    public long human_events { get; set; }
    public long virtual_events { get; set; }
}

public sealed class ZorezOruziActivityAcknowledged
{
    public bool acknowledged { get; set; }
}

/// <summary>What this device remembers of the reactions to one career.</summary>
public sealed class ZorezOruziActivityDeviceState
{
    /// <summary>From where the next question goes on.</summary>
    public string? checkpoint { get; set; }

    /// <summary>What the player was told already, oldest first.</summary>
    public List<string?>? toasted { get; set; } = [];
}
