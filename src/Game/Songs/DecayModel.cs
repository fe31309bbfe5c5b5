/*
 * Holds the numbers and formulas behind a decay profile. RollHalfLife takes the genre's base days,
 * scales them by quality, adds a random spread and clamps the result; FactorFromHalfLife then
 * turns days into a weekly divisor. For 56 days that is 2^(7/56), about 1.09.
 */
namespace KEL;

/// <summary>How fast a released song loses its listeners.</summary>
public static partial class DecayModel
{
    public const float DefaultHalfLifeDays = 56;
    public const float DefaultFloorCap = 50;
    public const float MinHalfLifeDays = 14;
    public const float MaxHalfLifeDays = 400;
    public const float HalfLifeSigma = 0.35f;
    public const float WeeksModifierCap = 100000;
    /// <summary>
    /// RollTrait uses 1 minus this as the upper limit for Common, so it has to stay below 0.83 for
    /// Common to be drawn.
    /// </summary>
    public const float NoTraitChance = 0.65f;
    public const float SecondaryTraitChance = 0.1f;

    /// <summary>The first rule that a genre's name holds a word of decides.</summary>
    private static readonly (string[] Words, float Days)[] genreHalfLives =
    [
        (["rap", "hip", "trap", "drill"], 123),
        (["latin", "reggaeton", "brazilian", "afrobeat"], 105),
        (["country", "folk", "americana", "blues"], 175),
        (["k-pop", "j-pop", "dance"], 152),
        (["edm", "house", "electro", "techno"], 152),
        (["pop", "punk"], 135),
        (["r&b", "rnb", "soul", "reggae"], 140),
        (["rock", "metal", "indie", "alternative", "grunge"], 218),
        (["jazz", "classical", "gospel", "christian"], 200),
        (["ambient"], 200),
    ];

    /// <summary>The weekly factor by which a half-life divides a song's streams.</summary>
    public static float FactorFromHalfLife(float halfLifeDays) => MathF.Pow(2, 7 / Math.Clamp(halfLifeDays, MinHalfLifeDays, MaxHalfLifeDays));

    /// <summary>
    /// Rules are tried in order against parts of the name, so narrow words must stand before wide
    /// ones: "K-Pop" meets "k-pop" and gets 152 before "pop" could give it 135.
    /// </summary>
    public static float GenreBaseHalfLife(string? genre)
    {
        if (string.IsNullOrEmpty(genre))
            return DefaultHalfLifeDays;
        var name = genre.ToLowerInvariant();
        foreach (var (words, days) in genreHalfLives)
        {
            if (words.Any(name.Contains))
                return days;
        }

        return DefaultHalfLifeDays;
    }

    /// <summary>
    /// Runs from 0.45 at quality 0 to 2 at 100, and passes 1 near quality 45.
    /// </summary>
    public static float SuccessHalfLifeMultiplier(int quality) => 0.45f + 1.55f * MathF.Pow(Math.Clamp(quality / 100f, 0, 1), 1.3f);

    public static double SuccessFloorModifier(int quality)
    {
        var x = Math.Clamp(quality / 100.0, 0, 1);
        return 1 + 16 * x * x;
    }

    public static float RollHalfLife(string? genre, int quality)
    {
        var days = GenreBaseHalfLife(genre);
        // A negative quality leaves the genre's days unscaled.
        if (quality >= 0)
            days *= SuccessHalfLifeMultiplier(quality);
        // The spread works by factors: a Gaussian of 1 multiplies by e^0.35, about 1.42, and one
        // of -1 divides by as much.
        return Math.Clamp(days * MathF.Exp(HalfLifeSigma * NextGaussian()), MinHalfLifeDays, MaxHalfLifeDays);
    }

    public static float NextGaussian()
    {
        // The Box-Muller method takes a logarithm of this draw, which would be infinite at 0.
        var u1 = Math.Max(Rand.Real(0, 1), 0.000001f);
        var u2 = Rand.Real(0, 1);
        return MathF.Sqrt(-2 * MathF.Log(u1)) * MathF.Cos(2 * MathF.PI * u2);
    }
}
