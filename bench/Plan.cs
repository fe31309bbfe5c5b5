namespace KEL.Bench;

/// <summary>A kind of player.</summary>
/// <param name="Marketing">The level up to which campaigns are paid.</param>
/// <param name="Session">How much of the cash goes into one recording at most.</param>
/// <param name="Share">How much of it goes into one release's marketing.</param>
/// <param name="Mix">How far off a fader may stay, in tolerances; the lazy leave the desk as it is.</param>
/// <param name="IsClever">Writes from the first week on, what suits genre and season, puts it out at once, and films every single.</param>
internal sealed record Plan(int SongsAYear, int ToursAYear = 0, bool Practices = false, int Marketing = 0,
    float Session = 0, float Share = 0.1f, double Mix = double.MaxValue, bool IsClever = false)
{
    /// <summary>How far off a fader may stay, in tolerances: until its light is yellow, or green.</summary>
    private const double Content = 1.5, Perfect = 1;

    private static readonly Plan decent = new(SongsAYear: 10, ToursAYear: 3, Practices: true, Marketing: 3, Session: 0.05f, Mix: Content) { IsClimbing = true };
    private static readonly Plan clever = new(SongsAYear: 14, ToursAYear: 3, Practices: true, Marketing: 5, Session: 0.1f, Mix: Perfect, IsClever: true)
    {
        IsClimbing = true, Members = 4
    };

    public static readonly Dictionary<string, Plan> All = new()
    {
        ["idle"] = new(SongsAYear: 0),
        ["careless"] = new(SongsAYear: 3, ToursAYear: 1),
        ["decent"] = decent,
        ["clever"] = clever,
        ["spender"] = new(SongsAYear: 8, ToursAYear: 1, Practices: true, Marketing: 5, Session: 0.9f, Share: 0.8f, Mix: Content)
        { IsClimbing = true, Spare = 0.8f },
        ["songwriter"] = clever with { Career = CareerKind.Songwriter, SongsAYear = 24, Members = 1 },
        ["producer"] = clever with { Career = CareerKind.Producer, SongsAYear = 4, Members = 1 },
        ["band"] = decent with { Members = 4 },
        ["owner"] = clever with { FoundsLabelIn = 3 },
        ["newwriter"] = new(SongsAYear: 40, Practices: true) { Career = CareerKind.Songwriter, IsClimbing = true, IsNew = true, Spare = 0.05f },
        ["newproducer"] = new(SongsAYear: 12, Practices: true, Mix: Content) { Career = CareerKind.Producer, IsClimbing = true, IsNew = true, Spare = 0.05f },
        ["gigs"] = new(SongsAYear: 0) { Repeats = "tour" },
        ["follower"] = decent with { IsFollowing = true },
        ["followwriter"] = decent with { IsFollowing = true, Career = CareerKind.Songwriter },
        ["followproducer"] = decent with { IsFollowing = true, Career = CareerKind.Producer }
    };

    /// <summary>Reads what the next stage asks for, and goes after it.</summary>
    public bool IsClimbing { get; init; }

    /// <summary>The part of the cash that one thing may cost beside the music.</summary>
    public float Spare { get; init; } = 0.25f;

    /// <summary>The one thing that is done week after week; "" for a life with more in it.</summary>
    public string Repeats { get; init; } = "";

    /// <summary>Does only what home's next step says.</summary>
    public bool IsFollowing { get; init; }

    /// <summary>Works for others, and asks what the game suggests.</summary>
    public bool IsNew { get; init; }

    public string Career { get; init; } = CareerKind.Artist;
    public int Members { get; init; } = 1;

    /// <summary>The year from which on the player wants a label of their own; 0 for never.</summary>
    public int FoundsLabelIn { get; init; }
}
