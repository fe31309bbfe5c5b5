using System.Text.Json.Serialization;

namespace KEL;

/// <summary>A label that the public pins on the player for a while.</summary>
public abstract class Opinion
{
    public string Title { get; protected set; } = "";
    public string FlavorText { get; protected set; } = "";
    public string RequirementText { get; protected set; } = "";
    public string EffectText { get; protected set; } = "";

    /// <summary>"[CooldownLeft]" stands for the weeks left.</summary>
    public string DurationText { get; protected set; } = "";

    /// <summary>A signed fraction; for the kinds that change popularity, points.</summary>
    public float Effect { get; protected set; }

    /// <summary>The fraction by which followers come faster or slower.</summary>
    public virtual float FollowerEffect => IsAffectVedizaFollowers ? Effect : 0;

    public int Cooldown { get; protected set; }
    public int CooldownLeft { get; set; }
    public bool isCooldownTimebased { get; protected set; }
    public bool IsActive { get; set; }
    public bool IsAffectsSales { get; protected set; }
    public bool IsAffectsStreams { get; protected set; }
    public bool IsAffectsViews { get; protected set; }
    public bool IsAffectMerch { get; protected set; }
    public bool IsAffectVedizaFollowers { get; protected set; }
    public bool isAffectPopularityMonthly { get; protected set; }
    public bool isStackable { get; protected set; }
    public bool isAffectNewSinglesOnly { get; protected set; }
    public bool isAffectAllNewReleases { get; protected set; }
    public int StackCount { get; set; } = 1;

    /// <summary>A repeated trigger starts the countdown again.</summary>
    [JsonIgnore] public bool resetCooldown { get; protected set; }

    /// <summary>What a state file keeps of an opinion whose texts and numbers came from a show.</summary>
    internal virtual ShowResult? Show { get => null; set { } }

    public virtual void Activate() => IsActive = true;

    public virtual void Deactivate()
    {
        IsActive = false;
        GameManager.Career.publicOpinions.Remove(this);
    }
}
