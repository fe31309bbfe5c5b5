/*
 * Estimates what a headliner show would bring for made-up artists, to help balance the numbers. A
 * profile goes through SimulateHeadlinerQuickPlaytest, which takes the production's stats and the
 * live modifiers, feeds them to ShowScore and returns one branch without a controversy and one
 * with it. The profile report prints both branches and their weighted mean, while the odds report
 * draws many shows between them and sorts the receptions into four grades. Scoring uses the
 * feature's own ShowScore and ShowOutcome, so a change to those rules shows up here too.
 */
using System.Text;
using static KEL.BigGame;

namespace KEL;

/// <summary>An imagined artist and show.</summary>
public sealed record HeadlinerQuickPlaytestProfile
{
    public string Name { get; init; } = "";
    public int Popularity { get; init; }
    public int Hype { get; init; }
    public int NplRelationship { get; init; }
    public int PerformanceSkill { get; init; }
    public int VocalSkill { get; init; }
    public int StageSkill { get; init; }
    public int Chemistry { get; init; }
    public int SetlistScore { get; init; }
    public string SetlistStance { get; init; } = DavevErizezuvFootballGameManager.SetlistStanceMixed;
    public int SelectedSongCount { get; init; } = 8;
    /// <summary>
    /// Zero switches the show to the rules for no guests: GuestScore is then left out of the score,
    /// and the crowd modifier takes a flat -3.
    /// </summary>
    public int SelectedGuestCount { get; init; } = 1;
    public int GuestScore { get; init; } = 55;
    public int GuestControversyRisk { get; init; } = 30;
    public int GuestUpstageRisk { get; init; } = 20;
    public int GuestChangePenalty { get; init; }

    /// <summary>In place of the luck that a show without guests needs.</summary>
    public int NoGuestPenalty { get; init; } = -10;

    public string PrepChoice { get; init; } = "HeavyRehearsal";
    public string LiveChoiceStyle { get; init; } = "Balanced";
    /// <summary>
    /// Added to the risk of the live style before strain is judged, so a positive value can bring
    /// strain on an unskilled artist even with a safe style.
    /// </summary>
    public int LiveChoiceRiskDelta { get; init; }

    /// <summary>
    /// The plain mean of the four skills. MathF.Round takes halves to the even number, so 40, 42,
    /// 38 and 42 average 40.5 and give 40, while 59.5 gives 60.
    /// </summary>
    public int AveragePerformanceSkill => (int)MathF.Round((PerformanceSkill + VocalSkill + StageSkill + Chemistry) * 0.25f);
}

public readonly record struct HeadlinerQuickPlaytestLiveModifiers(int CrowdDelta, int MomentumDelta, int ChoiceReceptionDelta, int ControversyRiskDelta);

/// <summary>What comes of it, without a controversy and with one.</summary>
public sealed record HeadlinerQuickPlaytestOutcome
{
    public int ControversyRisk { get; init; }
    public int GuestReceptionModifier { get; init; }
    public int ProductionReceptionModifier { get; init; }
    public int LiveReceptionModifier { get; init; }
    public required HeadlinerQuickPlaytestBranch Clean { get; init; }
    public required HeadlinerQuickPlaytestBranch Controversy { get; init; }
    /// <summary>
    /// The mean of both receptions weighted by the risk: at 40% risk, 80 clean and 60 with a
    /// controversy give 0.6 * 80 + 0.4 * 60 = 72. It is a weighted mean and need not be a result
    /// that a single show can have.
    /// </summary>
    public float ExpectedReception => (1 - ControversyRisk / 100f) * Clean.Reception + ControversyRisk / 100f * Controversy.Reception;
}

public sealed record HeadlinerQuickPlaytestBranch(int Reception, int HypeGain, int PopularityGain, int NplGain,
    long StreamsBoost, float SetlistStreamingModifier, int StreamingWeeks, string PublicOpinionSummary, string RadioSummary);

/// <summary>
/// Shares of the drawn shows in percent. The four ranges meet without gaps or overlap, so the
/// shares add up to 100 apart from rounding.
/// </summary>
public readonly record struct HeadlinerQuickPlaytestOdds(float PoorPercent, float MixedPercent, float GoodPercent, float GreatPercent, float AverageReception);

/// <summary>For balancing the show: what it would bring artists of all kinds. Nothing of the career is touched.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    private const string Playtest = "[DavevErizezuvFootballGame][QuickPlaytest] ";
    private const string DryRun = "Dry-run only: no money, stats, public opinions, history, Zerorizi, Vediza, or save data are changed.";
    /// <summary>
    /// A fixed seed keeps two runs of the odds report comparable: a changed figure then comes from
    /// changed rules or profiles and not from luck.
    /// </summary>
    private const int OddsSeed = 1729;

    /// <summary>
    /// The tuples are read by position: popularity, hype and league; performance, vocal, stage and
    /// chemistry; setlist score, stance and songs; guest count, score, controversy and upstaging.
    /// Swapped numbers still compile, so check the order against Profile below.
    /// </summary>
    public static List<HeadlinerQuickPlaytestProfile> GetDefaultHeadlinerQuickPlaytestProfiles() =>
    [
        Profile("Emerging Star, Great Prep", (62, 45, 55), (58, 62, 56, 60), (68, "Mixed", 7), (1, 62, 28, 20), "HeavyRehearsal", "Balanced"),
        Profile("Viral Star, Weak Live Skills", (82, 78, 45), (42, 46, 38, 44), (61, "NewMusic", 8), (1, 58, 42, 34), "BroadcastSpectacle", "Spectacle"),
        Profile("Legacy Superstar", (91, 70, 80), (84, 82, 79, 76), (88, "BiggestHit", 8), (2, 78, 18, 16), "LegacyProduction", "Safe"),
        Profile("Indie Critical Darling", (68, 64, 70), (76, 78, 70, 74), (82, "DeepCut", 8), (1, 70, 22, 18), "CreativeDirector", "Balanced"),
        Profile("Pop Spectacle Machine", (88, 85, 72), (88, 76, 92, 82), (84, "BiggestHit", 8), (3, 74, 30, 38), "BroadcastSpectacle", "Spectacle")
    ];

    /// <summary>
    /// Each of these pushes at least one risk: lean preparation with a spectacle, a guest with an
    /// upstaging risk of 72, or the chaotic style, which adds 12 to the live risk.
    /// </summary>
    public static List<HeadlinerQuickPlaytestProfile> GetHighRiskHeadlinerQuickPlaytestProfiles() =>
    [
        Profile("Lean Prep, New Music Push", (78, 80, 38), (60, 58, 62, 54), (66, "NewMusic", 8), (1, 56, 44, 32), "LeanPrep", "Spectacle"),
        Profile("Guest Can Upstage Player", (72, 66, 58), (70, 68, 66, 62), (75, "Mixed", 8), (2, 63, 36, 72), "CreativeDirector", "Balanced"),
        Profile("Chaotic Viral Gambit", (86, 90, 50), (64, 57, 74, 52), (70, "NewMusic", 8), (3, 61, 58, 46), "BroadcastSpectacle", "Chaotic")
    ];

    /// <summary>
    /// The average skills come to 40, 42, 60, 75 and 86. The first two lie below the strain limit
    /// of 50, but only the second is strained, since the safe style of the first brings its risk to
    /// -3.
    /// </summary>
    public static List<HeadlinerQuickPlaytestProfile> GetHeadlinerOddsMatrixProfiles() =>
    [
        Profile("Low Pop, Low Skills", (45, 35, 45), (40, 42, 38, 42), (58, "Mixed", 6), (1, 50, 34, 26), "HeavyRehearsal", "Safe"),
        Profile("High Pop, Low Skills", (85, 75, 48), (42, 44, 40, 43), (62, "NewMusic", 8), (1, 56, 42, 32), "BroadcastSpectacle", "Spectacle"),
        Profile("Mid Pop, Mid Skills", (65, 55, 58), (60, 60, 58, 60), (68, "Mixed", 8), (1, 62, 30, 24), "HeavyRehearsal", "Balanced"),
        Profile("High Pop, Good Skills", (82, 70, 65), (75, 74, 78, 72), (78, "Mixed", 8), (2, 70, 24, 28), "CreativeDirector", "Balanced"),
        Profile("Elite Pop, Elite Skills", (92, 85, 78), (88, 84, 90, 84), (88, "BiggestHit", 8), (3, 78, 18, 20), "LegacyProduction", "Safe")
    ];

    public static string BuildHeadlinerQuickPlaytestReport() =>
        BuildHeadlinerQuickPlaytestReport(GetDefaultHeadlinerQuickPlaytestProfiles(), "Headliner outcome profiles");

    public static string BuildHeadlinerHighRiskQuickPlaytestReport() =>
        BuildHeadlinerQuickPlaytestReport(GetHighRiskHeadlinerQuickPlaytestProfiles(), "Headliner high-risk profiles");

    public static string BuildHeadlinerQuickPlaytestReport(List<HeadlinerQuickPlaytestProfile> profiles, string title)
    {
        // Built anew for each call, with the profiles printed in the order of the list; an empty
        // list leaves just the heading.
        var report = new StringBuilder().AppendLine(Playtest + title).AppendLine(DryRun)
            .AppendLine("Each profile shows the clean branch, controversy branch, and weighted expected reception using the final controversy risk.");
        foreach (var p in profiles)
        {
            var outcome = SimulateHeadlinerQuickPlaytest(p);
            var (clean, controversy) = (outcome.Clean, outcome.Controversy);
            report.AppendLine().AppendLine("- " + p.Name)
                .AppendLine($"  artist: pop={p.Popularity}/100 hype={p.Hype}/100 npl={p.NplRelationship}/100 skills perf/vocal/stage/chem={p.PerformanceSkill}/{p.VocalSkill}/{p.StageSkill}/{p.Chemistry}")
                .AppendLine($"  show: prep={p.PrepChoice} stance={GetSetlistStanceLabel(p.SetlistStance)} setlist={p.SetlistScore}/100 songs={p.SelectedSongCount} guests={p.SelectedGuestCount} "
                    + $"guestScore={p.GuestScore}/100 guestRisk controversy/upstage={p.GuestControversyRisk}/{p.GuestUpstageRisk} live={p.LiveChoiceStyle}")
                .AppendLine($"  modifiers: production={outcome.ProductionReceptionModifier:+#;-#;0} live={outcome.LiveReceptionModifier:+#;-#;0} guest={outcome.GuestReceptionModifier:+#;-#;0} controversyRisk={outcome.ControversyRisk}%")
                .AppendLine($"  reception: clean={clean.Reception}/100 ({GetResultGrade(clean.Reception)}), controversy={controversy.Reception}/100 ({GetResultGrade(controversy.Reception)}), expected~{outcome.ExpectedReception:0.#}/100")
                .AppendLine("  clean effects: " + Effects(clean)).AppendLine("  controversy effects: " + Effects(controversy))
                .AppendLine("  read: " + BuildQuickPlaytestReadout(outcome));
        }
        return report.ToString();

        // Hype and popularity get a fixed plus sign, while the league's gain goes through
        // FormatSigned because it may be a loss.
        static string Effects(HeadlinerQuickPlaytestBranch b) => $"hype +{b.HypeGain}, USA +{b.PopularityGain}, NPL {FormatSigned(b.NplGain)}, streams {b.StreamsBoost:N0}, opinion {b.PublicOpinionSummary}, setlist {b.SetlistStreamingModifier:0.##}x/{b.StreamingWeeks}w, radio {b.RadioSummary}";
    }

    /// <summary>What shows would bring, drawn anew but alike on every run.</summary>
    public static string BuildHeadlinerOddsMatrixReport(int iterationsPerProfile)
    {
        // One generator serves the profiles in turn, so adding, removing or moving a profile, or
        // changing the number of iterations, also changes the draws of the profiles after it.
        var random = new Random(OddsSeed);
        var report = new StringBuilder().AppendLine(Playtest + "Headliner odds matrix").AppendLine(DryRun)
            .AppendLine($"Iterations per profile: {iterationsPerProfile:N0}. Buckets: poor <60, mixed 60-69, good 70-84, great 85+.")
            .AppendLine("Assumption: these profiles use prepared headliner shows; randomness is the final controversy roll.");
        foreach (var p in GetHeadlinerOddsMatrixProfiles())
        {
            // Simulated once per profile: the two branches and the risk are fixed, and the
            // iterations only draw which branch comes.
            var outcome = SimulateHeadlinerQuickPlaytest(p);
            var odds = SimulateHeadlinerQuickPlaytestOdds(outcome, iterationsPerProfile, random);
            var (clean, controversy) = (outcome.Clean.Reception, outcome.Controversy.Reception);
            report.AppendLine().AppendLine("- " + p.Name)
                .AppendLine($"  player: pop={p.Popularity}/100 hype={p.Hype}/100 npl={p.NplRelationship}/100 avgSkill={p.AveragePerformanceSkill}/100 skills perf/vocal/stage/chem={p.PerformanceSkill}/{p.VocalSkill}/{p.StageSkill}/{p.Chemistry}")
                .AppendLine($"  setup: prep={p.PrepChoice} setlist={p.SetlistScore}/100 stance={GetSetlistStanceLabel(p.SetlistStance)} guests={p.SelectedGuestCount} guestScore={p.GuestScore}/100 live={p.LiveChoiceStyle}")
                .AppendLine($"  branch scores: clean={clean}/100 ({GetResultGrade(clean)}), controversy={controversy}/100 ({GetResultGrade(controversy)}), controversyRisk={outcome.ControversyRisk}%")
                .AppendLine($"  odds: poor {odds.PoorPercent:0.0}% | mixed {odds.MixedPercent:0.0}% | good {odds.GoodPercent:0.0}% | great {odds.GreatPercent:0.0}% | avg {odds.AverageReception:0.0}/100");
        }
        return report.ToString();
    }

    public static HeadlinerQuickPlaytestOutcome SimulateHeadlinerQuickPlaytest(HeadlinerQuickPlaytestProfile profile)
    {
        // Production comes first because the live modifiers need its reception modifier as well as
        // the score itself.
        var production = GetPreparationChoiceStats(profile.PrepChoice);
        var live = CalculateHeadlinerQuickPlaytestLiveModifiers(profile, production);
        // Guests is null, not 0, when nobody was chosen, so that a show without guests is told
        // apart from one whose guests score nothing.
        var score = new ShowScore
        {
            Setlist = profile.SetlistScore, Stance = profile.SetlistStance, Production = production, Popularity = profile.Popularity,
            League = profile.NplRelationship, Hype = profile.Hype, Guests = profile.SelectedGuestCount > 0 ? profile.GuestScore : null,
            NoGuestPenalty = profile.NoGuestPenalty, GuestControversy = profile.GuestControversyRisk, GuestUpstaging = profile.GuestUpstageRisk,
            GuestChanges = profile.GuestChangePenalty, Live = (live.ChoiceReceptionDelta, live.CrowdDelta, live.MomentumDelta, live.ControversyRiskDelta)
        };

        // Turns a reception and its controversy flag into the effects that are shown. Both
        // branches pass through here, so they differ by those two inputs alone. The hits stance
        // weighs the setlist factor by 1.5, other stances by 1.
        HeadlinerQuickPlaytestBranch Branch(ShowOutcome show) => new(show.Reception, show.HypeGain(profile.SetlistStance),
            show.PopularityGain, show.LeagueGain, show.StreamsGain(profile.SelectedSongCount),
            ShowAftermath.Weigh(show.SetlistFactor, profile.SetlistStance == KEL.SetlistStance.Hits ? 1.5f : 1), show.StreamingWeeks,
            BuildQuickPlaytestPublicOpinionSummary(show.Reception, show.IsControversy), BuildQuickPlaytestRadioSummary(show.Reception, show.IsControversy));

        // Both branches start from the same clean reception. The one with a controversy loses
        // ShowScore.ControversyCost and stops at 0, so the gap between them shrinks only for shows
        // that are very weak already.
        return new HeadlinerQuickPlaytestOutcome
        {
            ControversyRisk = score.ControversyRisk, GuestReceptionModifier = score.GuestTerm,
            ProductionReceptionModifier = production.ReceptionModifier, LiveReceptionModifier = score.LiveTerm,
            Clean = Branch(new(score.Reception(false), false)), Controversy = Branch(new(Math.Max(score.Reception(false) - ShowScore.ControversyCost, 0), true))
        };
    }

    public static HeadlinerQuickPlaytestOdds SimulateHeadlinerQuickPlaytestOdds(HeadlinerQuickPlaytestOutcome outcome, int iterations, Random random)
    {
        // At least one show is drawn, because the shares divide by this number and Average throws
        // on an empty list.
        iterations = Math.Max(iterations, 1);
        // Next gives 0 to 99, so a risk of 30 is hit by 30 of the 100 numbers, 0 by none and 100
        // by all. With 82 clean and 57 with a controversy, about 70% come out good and 30% poor,
        // averaging near 74.5. ToList matters: a lazy query would draw new shows for every count
        // below.
        var shows = Enumerable.Range(0, iterations)
            .Select(_ => (random.Next(0, 100) < outcome.ControversyRisk ? outcome.Controversy : outcome.Clean).Reception).ToList();
        float Percent(Func<int, bool> isIn) => shows.Count(isIn) * 100f / iterations;
        // These bounds are also written out in the heading of the odds report; change both
        // together.
        return new(Percent(show => show < 60), Percent(show => show is >= 60 and < 70),
            Percent(show => show is >= 70 and < 85), Percent(show => show >= 85), (float)shows.Average());
    }

    /// <summary>How an artist of these skills would play it.</summary>
    public static HeadlinerQuickPlaytestLiveModifiers CalculateHeadlinerQuickPlaytestLiveModifiers(HeadlinerQuickPlaytestProfile profile,
        PreparationChoiceStats productionStats)
    {
        var skill = profile.AveragePerformanceSkill;
        // Each term is rounded by itself before adding. Guests and skill count from 50 and the
        // setlist from 60, so weaker values take away. For a guest score of 62, skill 59 and
        // setlist 68 this is 1 + 2 + 1 = 4, and the production then moves it by -3 to 5.
        var crowd = (profile.SelectedGuestCount > 0 ? Round(0.08f * (profile.GuestScore - 50)) : -3)
            + Round(0.18f * (skill - 50)) + Round(0.1f * (profile.SetlistScore - 60))
            + Math.Clamp(Round(0.1f * productionStats.ReceptionModifier), -3, 5);
        // Here both parts are added before rounding: performance 58 and chemistry 60 give 1.12 + 1
        // = 2.12, so 2.
        var momentum = Round(0.14f * (profile.PerformanceSkill - 50) + 0.1f * (profile.Chemistry - 50));
        // Casing doesn't matter, and a style that isn't listed, such as Balanced, changes nothing.
        // A spectacle costs half the risk once performance reaches 75; the average skill plays no
        // part in that.
        var (crowdOfStyle, momentumOfStyle, riskOfStyle) = profile.LiveChoiceStyle.ToLowerInvariant() switch
        {
            "safe" => (-1, -1, -3),
            "spectacle" => (5, 3, profile.PerformanceSkill >= 75 ? 4 : 8),
            "chaotic" => (7, 1, 12),
            _ => (0, 0, 0)
        };
        (crowd, momentum, var risk) = (crowd + crowdOfStyle, momentum + momentumOfStyle, profile.LiveChoiceRiskDelta + riskOfStyle);
        // Judged after the style is added, since strain is meant for unskilled artists who also
        // take a risk. A safe or balanced show with no extra risk is spared.
        if (skill <= 49 && risk > 0)
        {
            // Grows with the distance below 50 and is at least 1, even at 49 where 0.16 would
            // round to 0. An average of 42 gives 0.16 * 8 = 1.28, so 1: the crowd loses 1,
            // momentum loses nothing as 0.35 rounds to 0, and a spectacle's risk of 8 becomes 9.
            var strain = Math.Clamp(Round(0.16f * (50 - skill)), 1, 7);
            (crowd, momentum, risk) = (crowd - strain, momentum - Round(0.35f * strain), risk + Math.Max(1, Round(0.25f * strain)));
        }
        // The limits come last so that they hold for the style and the strain together. The third
        // value depends on skill alone and runs from -4 to 4 for skills of 0 to 100.
        return new(Math.Clamp(crowd, -18, 22), Math.Clamp(momentum, -18, 22), Math.Clamp(Round(0.08f * (skill - 50)), -5, 7), Math.Clamp(risk, -8, 18));
    }

    /// <summary>
    /// Shows the modifier's part above 1 as percent, so 1.15 reads +15%. With a controversy the
    /// modifier is taken for a reception of at least 60, while the weeks follow the real one: 45
    /// counts as 60 for the first and as 45 for the second.
    /// </summary>
    public static string BuildQuickPlaytestPublicOpinionSummary(int receptionScore, bool controversyTriggered) =>
        $"+{Round((CalculateHeadlinerRecentReleaseStreamingModifier(Math.Max(receptionScore, controversyTriggered ? 60 : 0), controversyTriggered) - 1) * 100)}% sales/streams for {CalculateHeadlinerStreamingModifierWeeks(receptionScore, controversyTriggered)}w";

    /// <summary>
    /// No fallout summary comes back as null, which the reports print as "none".
    /// </summary>
    public static string BuildQuickPlaytestRadioSummary(int receptionScore, bool controversyTriggered) =>
        BuildRadioFalloutResultSummary(CalculateRadioResistanceModifier(receptionScore, controversyTriggered),
            CalculateRadioResistanceWeeks(receptionScore, controversyTriggered)) ?? "none";

    /// <summary>
    /// The first fitting line wins, so their order matters. A clean 90 reads as a legacy win at 30%
    /// risk, as solid at 40%, as mixed at 60% and as very volatile from 70%, where the clean result
    /// is no longer looked at.
    /// </summary>
    public static string BuildQuickPlaytestReadout(HeadlinerQuickPlaytestOutcome outcome) => (outcome.ControversyRisk, outcome.Clean.Reception) switch
    {
        ( >= 70, _) => "very volatile; strong outcomes can still get swallowed by fallout.",
        ( <= 30, >= 85) => "likely legacy win unless randomness bites unusually hard.",
        ( <= 50, >= 75) => "solid realistic headliner result with visible upside and some risk.",
        (_, >= 60) => "mixed but useful; the platform helps, though the result depends on avoiding controversy.",
        _ => "structurally weak; even the clean branch struggles."
    };

    /// <summary>
    /// Zero counts as a gain and gives +0, unlike the modifiers in the profile report, whose format
    /// prints a bare 0.
    /// </summary>
    public static string FormatSigned(int value) => value < 0 ? $"{value}" : $"+{value}";

    /// <summary>
    /// Leaves LiveChoiceRiskDelta, GuestChangePenalty and NoGuestPenalty at their defaults of 0, 0
    /// and -10; a profile that needs others must set them itself.
    /// </summary>
    private static HeadlinerQuickPlaytestProfile Profile(string name, (int Popularity, int Hype, int League) artist,
        (int Performance, int Vocal, int Stage, int Chemistry) skills,
        (int Score, string Stance, int Songs) setlist, (int Count, int Score, int Controversy, int Upstage) guests, string production, string style) => new()
        {
            Name = name, Popularity = artist.Popularity, Hype = artist.Hype, NplRelationship = artist.League,
            PerformanceSkill = skills.Performance, VocalSkill = skills.Vocal, StageSkill = skills.Stage, Chemistry = skills.Chemistry,
            SetlistScore = setlist.Score, SetlistStance = setlist.Stance, SelectedSongCount = setlist.Songs,
            SelectedGuestCount = guests.Count, GuestScore = guests.Score, GuestControversyRisk = guests.Controversy,
            GuestUpstageRisk = guests.Upstage, PrepChoice = production, LiveChoiceStyle = style
        };
}
