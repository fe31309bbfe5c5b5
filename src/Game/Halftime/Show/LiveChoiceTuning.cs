/*
 * Shifts the crowd, momentum and risk values of a live decision by what the player brings to the
 * show. Apply asks Adjust for three shifts, adds them to the choice and clamps the sums. Adjust
 * first turns scores into small signed modifiers around 50, then combines those that matter for
 * the given act and decision.
 */
namespace KEL;

/// <summary>What the player brings to the show's decisions.</summary>
public sealed record DavevErizezuvLiveChoiceContext
{
    /// <summary>
    /// At 50 a score gives a modifier of 0, so an unset skill neither helps nor harms the crowd.
    /// </summary>
    public int PerformanceSkill { get; init; } = 50;
    public int VocalSkill { get; init; } = 50;
    public int StageSkill { get; init; } = 50;
    public int BandChemistry { get; init; } = 50;
    public int ProductionReceptionModifier { get; init; }
    public int ProductionRiskModifier { get; init; }
    public int SetlistScore { get; init; } = 50;
    /// <summary>
    /// Rounds to a modifier of 0 as well, yet lies below the guest thresholds of 55 and 65, so
    /// guest decisions still become riskier.
    /// </summary>
    public int GuestScore { get; init; } = 45;
}

/// <summary>Skills, setlist, guests and production make a decision stronger, weaker or riskier.</summary>
internal static class LiveChoiceTuning
{
    /// <summary>
    /// Changes the choice in place, so it must run once per choice: a second call adds the shifts
    /// again.
    /// </summary>
    public static void Apply(LiveEventActViewModel? act, MomentChoice? choice, DavevErizezuvLiveChoiceContext? context)
    {
        if (act is null || choice is null || context is null)
            return;
        var (crowd, momentum, risk) = Adjust(act, choice.Text, context);
        choice.CrowdImpact = Math.Clamp(choice.CrowdImpact + crowd, -12, 18);
        choice.MomentumImpact = Math.Clamp(choice.MomentumImpact + momentum, -10, 18);
        // Risk never drops below 0, the value at which LiveRisk rules out a backfire.
        choice.RiskImpact = Math.Clamp(choice.RiskImpact + risk, 0, 14);
    }

    private static (int Crowd, int Momentum, int Risk) Adjust(LiveEventActViewModel act, string? choice, DavevErizezuvLiveChoiceContext context)
    {
        // An act without a song popularity is judged by the whole setlist.
        var song = ScoreModifier(act.SongPopularity > 0 ? (int)Math.Round(act.SongPopularity) : context.SetlistScore, 14, -3, 4);
        var setlist = ScoreModifier(context.SetlistScore, 16, -3, 4);
        var guest = ScoreModifier(context.GuestScore, 15, -3, 4);
        var performance = ScoreModifier(context.PerformanceSkill, 12, -4, 5);
        var vocal = ScoreModifier(context.VocalSkill, 12, -4, 5);
        var stage = ScoreModifier(context.StageSkill, 12, -4, 5);
        var chemistry = ScoreModifier(context.BandChemistry, 18, -3, 3);
        var production = Math.Clamp((int)Math.Round(context.ProductionReceptionModifier * 0.22), -2, 6);
        // The sign is turned: a production risk of -25 gives a safety of 2, which is subtracted
        // from risk below, while 25 gives -2, clamped to -1.
        var safety = Math.Clamp((int)Math.Round(-context.ProductionRiskModifier * 0.08), -1, 4);
        var shaky = RiskOf(context.PerformanceSkill);
        // Decisions are matched by their exact text, so rewording one in LiveChoices without
        // changing it here silently gives it no shifts.
        return (act.ActType, choice) switch
        {
            ("Opening", "Command the stage") => (stage + chemistry, Gain(chemistry), 0),
            ("Opening", "Light the fuse") => (production + performance, 0, shaky - safety),
            ("FirstSong", "Let the crowd sing") => (setlist + song + Gain(chemistry), 0, 0),
            ("FirstSong", "Push the vocals") => (vocal + song, Gain(vocal), context.VocalSkill < 55 ? 1 : -1),
            ("GuestMoment", "Share the spotlight") => (chemistry + guest, 0, context.GuestScore < 65 ? 1 : -1),
            ("GuestMoment", "Turn it into a duel") =>
                (performance + guest, 0, RiskOf(context.BandChemistry) + (context.GuestScore < 55 ? 2 : 0) - Gain(performance / 2)),
            ("SoloSpotlight", "Go intimate") => (vocal + song + Gain(chemistry), Gain(vocal), 0),
            ("SoloSpotlight", "Overpower the moment") => (production + performance, 0, shaky - safety + 1),
            ("BigMoment", "Hit the clean peak") => (performance + song, Gain(setlist), context.PerformanceSkill > 69 ? -1 : 0),
            ("BigMoment", "Go for spectacle") => (performance + song + production, 0, shaky - safety + 2),
            ("Finale", "Lead the singalong") => (setlist + song + chemistry, Gain(chemistry), 0),
            ("Finale", "End in fireworks") => (production + performance, 0, shaky - safety + 1),
            _ => (0, 0, 0),
        };
    }

    /// <summary>
    /// With divisor 12 a score of 70 gives 1.67, so 2. Halves go to the even number: 80 gives 2.5,
    /// also 2.
    /// </summary>
    private static int ScoreModifier(int score, float divisor, int min, int max) => Math.Clamp((int)Math.Round((score - 50) / divisor), min, max);
    /// <summary>
    /// Lets strengths count and drops weaknesses, so a poor skill never costs momentum.
    /// </summary>
    private static int Gain(int modifier) => Math.Max(modifier, 0);
    private static int RiskOf(int skill) => skill < 45 ? 2 : skill < 55 ? 1 : 0;
}
