namespace KEL;

/// <summary>How far videos have brought an account toward its next song credit.</summary>
public sealed class SongCreditRewardStatus
{
    public bool enabled { get; set; }

    /// <summary>A video would count now.</summary>
    public bool eligible { get; set; }

    public string environment { get; set; } = "";
    public string reason_code { get; set; } = "";
    public string next_eligible_at { get; set; } = "";
    public string resets_at { get; set; } = "";

    /// <summary>Of the session that was asked about.</summary>
    public string status { get; set; } = "";

    public string session_id { get; set; } = "";
    public int ads_per_credit { get; set; }
    public int progress_ads { get; set; }
    public int verified_ads_today { get; set; }
    public int daily_ad_limit { get; set; }
    public int credits_earned_today { get; set; }
    public int daily_credit_limit { get; set; }

    /// <summary>One that the backend still holds open.</summary>
    public SongCreditRewardPending? pending_session { get; set; }

    public string Offer => ads_per_credit >= 1 && ads_per_credit == progress_ads + 1 ? "Watch an ad to earn 1 Song Credit" : "Watch an ad toward 1 Song Credit";
    public string Progress => ads_per_credit < 1 ? "Progress unavailable" : $"{progress_ads} of {ads_per_credit} completed";
}

public sealed class SongCreditRewardPending
{
    public string session_id { get; set; } = "";
    public string status { get; set; } = "";
}

/// <summary>A video that the backend expects.</summary>
public sealed class SongCreditRewardSession
{
    public string session_id { get; set; } = "";
    public string environment { get; set; } = "";
    public string status { get; set; } = "";
    public string expires_at { get; set; } = "";
    public string accept_until { get; set; } = "";

    /// <summary>What the advertising service shall tell it.</summary>
    public string ssv_custom_data { get; set; } = "";

    public string policy_version { get; set; } = "";
    public SongCreditRewardPlacement? placement { get; set; }
}

public sealed class SongCreditRewardPlacement
{
    public string ad_unit_id { get; set; } = "";
}

/// <summary>A video whose outcome isn't known yet. It outlives the game.</summary>
public sealed class RewardRecovery
{
    public string uid { get; set; } = "";
    public string environment { get; set; } = "";

    /// <summary>Asked again with the same key, the backend answers with the same session.</summary>
    public string key { get; set; } = "";

    public string? session_id { get; set; }
    public bool displayAttempted { get; set; }
    public bool terminalHandled { get; set; }
}

/// <summary>What is offered for a video after one turn.</summary>
public sealed class TurnRewardChoice
{
    public string turn { get; set; } = "";
    public bool songCredit { get; set; }

    /// <summary>Skill points; else a bonus.</summary>
    public bool xp { get; set; }

    public bool consumed { get; set; }
}
