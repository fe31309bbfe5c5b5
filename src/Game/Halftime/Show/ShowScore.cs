using static KEL.BigGame;

namespace KEL;

/// <summary>How a halftime show goes down: what was planned, who plays it and how it was played, each with its weight. What it then brings stands in <see cref="ShowOutcome"/>.</summary>
internal sealed record ShowScore
{
    /// <summary>What a controversy takes from the reception.</summary>
    public const int ControversyCost = 18;

    /// <summary>What it gains where nobody from the league has a say in it.</summary>
    public const int Freedom = 5;

    /// <summary>0 to 100, as all that isn't told otherwise.</summary>
    public int Setlist { get; init; }

    public string? Stance { get; init; }
    public PreparationChoiceStats Production { get; init; } = ShowProduction.Find(null);
    public bool HasCreativeControl { get; init; }
    public int Popularity { get; init; }
    public int League { get; init; }
    public float Hype { get; init; }

    /// <summary>None when the artist plays alone.</summary>
    public int? Guests { get; init; }

    /// <summary>What playing alone takes from the reception.</summary>
    public const int LeastNoGuestPenalty = 6, MostNoGuestPenalty = 15;

    /// <summary>What playing without guests takes from the reception: below 0.</summary>
    public int NoGuestPenalty { get; init; }

    public int GuestControversy { get; init; }
    public int GuestUpstaging { get; init; }

    /// <summary>For guests who were promised a place and lost it: below 0.</summary>
    public int GuestChanges { get; init; }

    /// <summary>What the player's decisions on stage made of it.</summary>
    public (int Choices, int Crowd, int Momentum, int Risk) Live { get; init; }

    public int GuestTerm => Guests is { } score ? Round(0.18f * (score - 50)) : NoGuestPenalty;
    public int GuestChangeTerm => Math.Clamp(GuestChanges, ShowGuests.ChangeFloor, 0);
    public int LiveTerm => Math.Clamp(Live.Choices + Round(0.2f * Live.Crowd) + Round(0.15f * Live.Momentum), -12, 15);

    public int GuestRisk => Round(0.35f * GuestControversy) + Round(0.25f * GuestUpstaging);

    /// <summary>Percent.</summary>
    public int ControversyRisk => Math.Clamp(20
        + GuestRisk
        + Production.RiskModifier
        + SetlistStance.ModifierOf(Stance).Risk
        + Live.Risk
        - Round(0.1f * League), 5, 100);

    /// <returns>0 to 100.</returns>
    public int Reception(bool isControversy) => Math.Clamp(20
        + Round(0.35f * Setlist)
        + Round(0.16f * Popularity)
        + Round(0.1f * League)
        + Production.ReceptionModifier
        + SetlistStance.ModifierOf(Stance).Reception
        + Math.Clamp(Round(Hype / 3f), 0, 20)
        + GuestTerm
        + GuestChangeTerm
        + LiveTerm
        + (HasCreativeControl ? Freedom : 0)
        - (isControversy ? ControversyCost : 0), 0, 100);
}
