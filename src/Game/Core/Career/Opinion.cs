namespace KEL;

/// <summary>A label that the public pins on the player for a while.</summary>
public abstract class Opinion
{
    protected Opinion(OpinionKind? kind = null)
    {
        Kind = kind ?? Catalogue.QueryFirstRecord<OpinionKind>("SELECT * FROM PublicOpinions WHERE Kind = ?", GetType().Name)!;
        CooldownLeft = Kind.CooldownLeft;
    }

    protected OpinionKind Kind { get; set; }

    public string Title => Kind.Title;
    public string FlavorText => Kind.FlavorText;
    public string RequirementText => Kind.RequirementText;
    public string EffectText => Kind.EffectText;

    /// <summary>"[CooldownLeft]" stands for the weeks left.</summary>
    public string DurationText => Kind.DurationText;

    /// <summary>A signed fraction; for the kinds that change popularity, points.</summary>
    public float Effect => Kind.Effect;

    /// <summary>The fraction by which followers come faster or slower.</summary>
    public float FollowerEffect => IsAffectVedizaFollowers ? Kind.FollowerEffect ?? Effect : 0;

    public int Cooldown => Kind.Cooldown;
    public int CooldownLeft { get; set; }
    public bool isCooldownTimebased => Kind.isCooldownTimebased;
    public bool IsActive { get; set; }
    public bool IsAffectsSales => Kind.IsAffectsSales;
    public bool IsAffectsStreams => Kind.IsAffectsStreams;
    public bool IsAffectsViews => Kind.IsAffectsViews;
    public bool IsAffectMerch => Kind.IsAffectMerch;
    public bool IsAffectVedizaFollowers => Kind.IsAffectVedizaFollowers;
    public bool isAffectPopularityMonthly => Kind.isAffectPopularityMonthly;
    public bool isStackable => Kind.isStackable;
    public bool isAffectNewSinglesOnly => Kind.isAffectNewSinglesOnly;
    public bool isAffectAllNewReleases => Kind.isAffectAllNewReleases;
    public int StackCount { get; set; } = 1;

    /// <summary>A repeated trigger starts the countdown again.</summary>
    public bool resetCooldown => Kind.resetCooldown;

    /// <summary>What a state file keeps of an opinion whose texts and numbers came from a show.</summary>
    internal virtual ShowResult? Show { get => null; set { } }

    public virtual void Activate() => IsActive = true;

    public virtual void Deactivate()
    {
        IsActive = false;
        GameManager.Career.publicOpinions.Remove(this);
    }
}
