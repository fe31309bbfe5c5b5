namespace KEL;

/// <summary>What opinions of one kind say and do: a row of the table PublicOpinions.</summary>
public sealed record OpinionKind
{
    public string Title { get; init; } = "";
    public string FlavorText { get; init; } = "";
    public string RequirementText { get; init; } = "";
    public string EffectText { get; init; } = "";
    public string DurationText { get; init; } = "";
    public float Effect { get; init; }

    /// <summary>Where followers are affected otherwise than by <see cref="Effect"/>.</summary>
    public float? FollowerEffect { get; init; }

    public int Cooldown { get; init; }
    public int CooldownLeft { get; init; }
    public bool isCooldownTimebased { get; init; }
    public bool resetCooldown { get; init; }
    public bool isStackable { get; init; }
    public bool IsAffectsSales { get; init; }
    public bool IsAffectsStreams { get; init; }
    public bool IsAffectsViews { get; init; }
    public bool IsAffectMerch { get; init; }
    public bool IsAffectVedizaFollowers { get; init; }
    public bool isAffectPopularityMonthly { get; init; }
    public bool isAffectNewSinglesOnly { get; init; }
    public bool isAffectAllNewReleases { get; init; }
}
