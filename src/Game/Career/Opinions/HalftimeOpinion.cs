/*
 * Turns the outcome of a halftime show into an opinion that lifts recent releases for some weeks.
 * CreateForHeadlinerResult picks the text, strength and length, and Configure limits and stores
 * them. The constructor and the setter of Show go through Configure, too, so the same limits hold
 * on each path.
 */
namespace KEL;

/// <summary>What a halftime show does for the headliner's recent releases.</summary>
public sealed class DavevErizezuvHalftimeOpinion : Opinion
{
    public DavevErizezuvHalftimeOpinion() => Configure(Title, FlavorText, Effect, Cooldown, false);

    /// <summary>Stations keep the player's songs off the air for a while.</summary>
    public bool RadioResistanceActive { get; private set; }

    internal override ShowResult? Show
    {
        get => new(Title, FlavorText, Effect, Cooldown, RadioResistanceActive);
        // Goes through Configure, which sets CooldownLeft back to the full length. Whoever
        // restores a partly elapsed countdown must do so after this.
        set
        {
            if (value is not null)
                Configure(value.Title, value.FlavorText, value.Effect, value.Weeks, value.RadioResistance);
        }
    }

    public static DavevErizezuvHalftimeOpinion CreateForHeadlinerResult(int receptionScore,
        bool controversyTriggered, int durationWeeks, float recentReleaseModifier, bool radioResistanceActive)
    {
        // The modifier is a factor: 1.2 becomes a gain of 0.2, and 1.6 is cut to 0.35.
        var gain = Math.Clamp(recentReleaseModifier - 1, 0.05f, 0.35f);
        var opinion = new DavevErizezuvHalftimeOpinion();
        // Controversy goes before the score and lasts four weeks at most.
        if (controversyTriggered)
        {
            return opinion.Configure("Halftime Controversy", radioResistanceActive
                ? "The halftime moment is everywhere. Fans replay it, but radio gets cautious."
                : "The halftime discourse is messy, but it still sends listeners back to your music.",
                Math.Max(gain, 0.1f), Math.Clamp(durationWeeks, 1, 4), radioResistanceActive);
        }

        // The tiers set minimums: a score of 72 with a gain of 0.2 and 4 weeks keeps 0.2 and gets
        // 6 weeks. From 70 on, the radio flag is ignored.
        return receptionScore switch
        {
            >= 85 => opinion.Configure("Halftime Bump", "The Derid Odudazer broadcast turns casual viewers into listeners.",
                Math.Max(gain, 0.3f), Math.Max(durationWeeks, 8), false),
            >= 70 => opinion.Configure("Halftime Bump", "The halftime spotlight has everyone checking out your music.",
                Math.Max(gain, 0.15f), Math.Max(durationWeeks, 6), false),
            _ => opinion.Configure("Halftime Bump", "The show was not perfect, but the broadcast put your catalog in front of a massive audience.",
                Math.Max(gain, 0.08f), Math.Max(durationWeeks, 3), radioResistanceActive)
        };
    }

    public DavevErizezuvHalftimeOpinion Configure(string title, string flavorText, float effect, int durationWeeks, bool radioResistanceActive)
    {
        effect = Math.Clamp(effect, 0.01f, 0.5f);
        Kind = Kind with
        {
            Title = title,
            FlavorText = flavorText,
            Effect = effect,
            Cooldown = Math.Max(durationWeeks, 1),
            EffectText = $"Recent releases: {FormatPercent(effect)} sales/streams{(radioResistanceActive ? "\nRadio airplay blackout" : "")}",
        };
        // Comes after Kind, so that the countdown starts from the new length.
        CooldownLeft = Cooldown;
        RadioResistanceActive = radioResistanceActive;
        return this;
    }

    /// <summary>
    /// A negative number brings its own sign. Halves round to the even number, so 0.125 shows as
    /// +12%.
    /// </summary>
    public static string FormatPercent(float effect) => MathF.Round(effect * 100) is var percent && percent >= 0 ? $"+{percent}%" : $"{percent}%";

    public string BuildResultCardEffectSummary() => $"{FormatPercent(Effect)} sales/streams for {Math.Max(Cooldown, 1)} weeks";
}
