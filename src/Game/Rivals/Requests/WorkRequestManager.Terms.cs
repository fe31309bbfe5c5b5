/*
 * Sets the terms of a request: fee, chance of success and release type for either outcome. The
 * act's tier and talent drive most of it, its popularity raises the fee and the player's skill the
 * chance. BuildRequest gathers these values when a request is made.
 */
namespace KEL;

/// <summary>What a request pays, how likely it is to go well, and what becomes of the song.</summary>
public static partial class WorkRequestManager
{
    public static int CalculateFee(Bands act, WorkRequestTier tier, bool isProducer)
    {
        // A Premium act with popularity adding up to 200 and talent 70 offers a songwriter (24,000
        // + 10,500) * 1.25 = 43,125, which becomes 43,000 in steps of 500.
        var (perPopularity, perTalent, least, most) = isProducer ? (150, 180, 7_000, 250_000) : (120, 150, 5_000, 200_000);
        var generosity = tier switch { WorkRequestTier.Elite => 1.6f, WorkRequestTier.Premium => 1.25f, _ => 1 };
        var fee = MathF.Round(generosity * ((act.LocalPop + act.USAPop + act.UKPop + act.EUPop) * perPopularity + act.talent * perTalent));
        return (int)MathF.Round(Math.Clamp(fee, least, most) / 500) * 500;
    }

    /// <summary>
    /// Skill 60 for a Premium act of talent 70 gives 60 - 28 + 40 - 6 = 66.
    /// </summary>
    public static int CalculateSuccessChance(float skill, int talent, WorkRequestTier tier) => Math.Clamp(
        (int)MathF.Round(skill - talent * 0.4f + 40 - tier switch { WorkRequestTier.Elite => 12, WorkRequestTier.Premium => 6, _ => 0 }), 25, 95);

    /// <param name="difficulty">The level of the team, or what its act can do.</param>
    public static int CalculateTeamSuccessChance(float skill, int difficulty) => Math.Clamp((int)MathF.Round(skill - difficulty * 0.25f + 55), 40, 98);

    /// <summary>
    /// The weights add up to 1: lyrics 50, melody 70 and songwriting 60 make 60.
    /// </summary>
    private static float PlayerSkill(bool isProducer) => Db.ExecuteScalar<float>(isProducer
        ? "SELECT producing FROM bandmembers WHERE player = true LIMIT 1"
        : "SELECT (lyrics + melody) * 0.3 + songwriting * 0.4 FROM bandmembers WHERE player = true LIMIT 1");

    private static (string Success, string Failure) GetReleasePlanForTier(WorkRequestTier tier)
    {
        // Only the release after a success is drawn; the one after a failure is fixed by the tier.
        var (first, second, chanceOfSecond, failure) = tier switch
        {
            WorkRequestTier.Elite => ("lead_single", "single", 25, "album_track"),
            WorkRequestTier.Premium => ("single", "album_track", 40, "demo"),
            _ => ("single", "album_track", 75, "demo")
        };
        return (Rand.Int(0, 100) < chanceOfSecond ? second : first, failure);
    }
}
