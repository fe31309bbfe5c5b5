namespace KEL;

/// <summary>How good a new song turns out: random spread, length, energy and how they suit its genre.</summary>
public static partial class PlayerActions
{
    private const float RightEnergy = 1.15f, WrongEnergy = 0.85f;

    /// <summary>The ranges a quality is drawn from, by the bracket of the effort that went in.</summary>
    private static readonly (float From, float To)[][] qualityRanges =
    [
        [(0.01f, 50), (0.01f, 60), (0.01f, 70), (0.01f, 80), (0.01f, 100)],
        [(10, 60), (10, 70), (20, 80), (30, 90), (40, 100)],
        [(10, 70), (30, 70), (30, 80), (40, 90), (50, 100)],
        [(40, 100), (50, 100), (60, 100), (60, 100), (60, 100)],
    ];

    public static float ProbablisticQuality(float incoming)
    {
        Log.Info("Quality Coming in: " + incoming);
        if (float.IsNaN(incoming))
            return 0;
        var (from, to) = RangesFor(incoming)[Rand.Int(0, 5)];
        var quality = Rand.Real(from, to);
        Log.Info("Quality Coming out: " + quality);
        return quality;
    }

    private static (float From, float To)[] RangesFor(float effort) => qualityRanges[effort <= 25 ? 0 : effort < 50 ? 1 : effort < 75 ? 2 : 3];

    /// <summary>What such an effort comes to on average, over all luck.</summary>
    /// <param name="skill">The best that the writer can put in: up to <see cref="EffortSpread"/> less goes in on a bad day.</param>
    internal static float TypicalQuality(float skill) => Enumerable.Range(0, EffortSpread + 1)
        .Average(day => RangesFor(Math.Max(skill - day, 0) + 1).Average(range => (range.From + range.To) / 2));

    /// <summary>The energy that suits a genre best.</summary>
    internal static EnergyLevel EnergyFor(Genres genre) => SongEnergy.LevelOf((genre.preferredEnergyMin + genre.preferredEnergyMax) / 2);

    public static int CalculateSongLength(SongLengthOption length, string genre)
    {
        try
        {
            if (Genres.Find(genre) is { } row)
            {
                var (from, to) = SecondsOf(length, row);
                return Between(from, to);
            }
            Log.Warn("[PlayerActions] Genre '" + genre + "' not found for song length calculation, using universal ranges");
        }
        catch (Exception e)
        {
            Log.Fault("[PlayerActions] Error calculating genre-specific song length", e);
        }
        return CalculateSongLengthUniversal(length);
    }

    internal static (int From, int To) SecondsOf(SongLengthOption length, Genres genre) => length switch
    {
        SongLengthOption.Short => (Math.Max(genre.shortThresholdSeconds - 30, 90), genre.shortThresholdSeconds),
        SongLengthOption.Long => (genre.mediumThresholdSeconds, Math.Min(genre.mediumThresholdSeconds + 60, 900)),
        _ => (genre.optimalLengthMin, genre.optimalLengthMax),
    };

    public static int CalculateSongLengthUniversal(SongLengthOption length) => length switch
    {
        SongLengthOption.Short => Between(120, 180),
        SongLengthOption.Long => Between(240, 300),
        _ => Between(180, 240),
    };

    public static int ConvertEnergyLevelToInt(EnergyLevel level)
    {
        var (from, to) = SongEnergy.RangeOf(level);
        return Between(from, to);
    }

    public static int GetEnergySkillForLevel(BandMembers member, EnergyLevel level) => GetEnergySkillFromValues(
        member.skillChill, member.skillLowkey, member.skillBalanced, member.skillHype, member.skillRage, level);

    public static int GetEnergySkillFromTypedObject(SongwriterDetailsQuery writer, EnergyLevel level) => GetEnergySkillFromValues(
        writer.skillChill, writer.skillLowkey, writer.skillBalanced, writer.skillHype, writer.skillRage, level);

    public static int GetEnergySkillFromValues(float chill, float lowkey, float balanced, float hype, float rage, EnergyLevel level) =>
        (int)MathF.Round(level switch
        {
            EnergyLevel.Chill => chill,
            EnergyLevel.Lowkey => lowkey,
            EnergyLevel.Balanced => balanced,
            EnergyLevel.Hype => hype,
            EnergyLevel.Rage => rage,
            _ => 50,
        });

    public static float GetGenreLengthMultiplier(string genre, SongLengthOption length)
    {
        try
        {
            if (Genres.Find(genre) is { } row)
                return LengthFactor(row, length);
            Log.Warn("[PlayerActions] Genre '" + genre + "' not found, using neutral length multiplier");
        }
        catch (Exception e)
        {
            Log.Fault("[PlayerActions] Error getting genre length multiplier", e);
        }
        return 1;
    }

    internal static float LengthFactor(Genres genre, SongLengthOption length) => length switch
    {
        SongLengthOption.Short => genre.lengthMultiplierShort,
        SongLengthOption.Long => genre.lengthMultiplierLong,
        _ => genre.lengthMultiplierMedium
    };

    /// <summary>Energy carries a short song and wears out a long one.</summary>
    public static float CalculateEnergyDecayMultiplier(int energy, int seconds) =>
        Math.Clamp(1 + 0.4f * (energy / 100f - 0.5f) * (150 - seconds) / 150f, 0.7f, 1.3f);

    public static float CalculateEnergyMatchMultiplier(int energy, string genre) =>
        Genres.Find(genre) is { } row ? EnergyMatch(energy, row) : 1;

    /// <summary>What a genre likes makes its songs better. Only the wildest and the quietest genres mind the opposite.</summary>
    internal static float EnergyMatch(int energy, Genres genre) => genre switch
    {
        _ when IsRightEnergy(energy, genre) => RightEnergy,
        { preferredEnergyMin: >= 75 } when energy < 50 => WrongEnergy,
        { preferredEnergyMax: <= 40 } when energy > 60 => WrongEnergy,
        _ => 1
    };

    internal static bool IsRightEnergy(int energy, Genres genre) => energy >= genre.preferredEnergyMin && energy <= genre.preferredEnergyMax;

    internal static int Between(int from, int to) => Rand.Int(from, to + 1);

    /// <summary>How good those are who are hired by an activity of this title.</summary>
    internal static int CraftOf(string activity) => Catalogue.ExecuteScalar<int>("SELECT tVar FROM menulevels WHERE Desc = ? LIMIT 1", activity);
}
