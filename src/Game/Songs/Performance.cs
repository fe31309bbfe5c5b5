namespace KEL;

/// <summary>How the band plays in one session. Its luck is drawn once, so that a mix compares with going without one.</summary>
/// <param name="studio">What the studio is worth, 0 to 100.</param>
/// <param name="bandShare">How much of it is the band's; the rest is the studio's. Without it, fame decides.</param>
public sealed class Performance(float studio, float? bandShare = null)
{
    private const float Spread = 25, MixSpread = 5;

    private readonly float bandShare = bandShare ?? UsualBandShare;
    private readonly float band = Band;

    /// <summary>How the day went, from 0 to 1.</summary>
    public float Luck { get; } = Rand.Real(0, 1);

    /// <summary>Whoever is known at home gets an engineer who makes more of the room.</summary>
    private static float UsualBandShare => Attributes.LocalPop <= 20 ? 0.75f : 0.5f;

    private static float Band => Attributes.BandChemistry() * (Attributes.talent * 0.55f + Math.Min(Attributes.creativity, 110) * 0.3f + Attributes.health * 0.15f);

    /// <summary>What a recording is made of, for who wonders why a perfect mix isn't a perfect song.</summary>
    /// <param name="luck">How the day went, from 0 to 1.</param>
    public static string Explain(float? luck) =>
        $"Half writing, half recording. A recording is {UsualBandShare * 100:0}% how you play (talent {Attributes.talent:0}, ideas {Attributes.creativity:0}, health {Attributes.health:0}) and {100 - UsualBandShare * 100:0}% the mix, in a good room up to a fifth better."
            + luck switch
            {
                null => "",
                > 0.7f => " A lucky day: hardly anything went wrong.",
                { } day => $" {(day < 0.3f ? "An unlucky day" : "The day")} took {Spread * (1 - day):0} of it."
            };

    /// <summary>What the session's mix came to, 0 to 100. It counts in place of the studio.</summary>
    public float? Mix { get; set; }

    /// <summary>For a song of this genre; in a strange one the band is as good as it fits.</summary>
    public float In(string genre)
    {
        var room = Mix is { } mix ? Math.Clamp(mix + Rand.Real(-MixSpread, MixSpread), 0, 100) : studio;
        var best = (genre == Attributes.genre ? band : Attributes.getGenreUse(genre)) * bandShare + room * (1 - bandShare);
        return Math.Min(best - Math.Min(best, Spread) * (1 - Luck) + 1, 100);
    }
}
