/*
 * Defines when the career may enter each trend, what the trend does to sales and setlists, and
 * what leads back out. The rows are built once, but their checks are lambdas that read the current
 * trend, level, stats and album data anew at each call. The weekly check picks from most rows,
 * while TurnOnReleaseDay tries Career Slump, Flop Era and Comeback. Trends with an entry in
 * waysBack can return through the Stable row; Flop Era and Career Slump have none and can turn
 * into Comeback first, which does.
 */
namespace KEL;

/// <summary>The trends as data, in the order in which the weekly check walks them.</summary>
public static partial class CareerTrendManager
{
    /// <summary>
    /// Counted as 52 weeks each, so 156 weeks in all. In week 400 a latest album from week 244
    /// makes the career Dormant, while one from week 245 doesn't and leads back to Stable. The
    /// entry, the way back, IsAlbumDue and WarnOfSilence share this value so that the warnings
    /// match the change. Without a released album the week is null, each comparison is false, and
    /// the career can't become Dormant.
    /// </summary>
    private const int YearsToDormant = 3;
    /// <summary>
    /// LossByFlop reads these same limits to tell the player what a flop would do, so the rows
    /// below must keep using them. At level 5 a first flop brings Flop Era, but a second one leaves
    /// it there; from level 6 on the second brings Career Slump.
    /// </summary>
    private const int LevelOfFlopEra = 5, LevelOfSlump = 6;
    /// <summary>
    /// Wording only, shared by the Career Slump and Flop Era rows. Harm describes the same loss in
    /// its own words, so change both together.
    /// </summary>
    private const string NewRecords = "Records scheduled meanwhile reach about half as many people";

    /// <summary>
    /// Seven rows share this one instance, so a new number here reaches them all. It must stand
    /// above CareerTrends: static initializers run in the order of the text, and the rows would
    /// otherwise take null. The same holds for the two requirements below.
    /// </summary>
    private static readonly SalesEffect usual = new(0.5f, 0.25f, 1, 1.25f, 0.5f);

    /// <summary>
    /// Keeps One Hit Wonder and Viral Sensation from replacing another trend. As GetEligibleTrends
    /// needs just one requirement to hold, this one alone lists both as within reach while the
    /// career is Stable.
    /// </summary>
    private static readonly TrendRequirement isStable = new("Career trend is Stable", () => currentTrendName == Stable);
    /// <summary>
    /// Having no text, it is left out by GetRequirements but still has to hold for the trend to
    /// begin.
    /// </summary>
    private static readonly TrendRequirement notGoat = new(null, () => currentTrendName != "GOAT");

    /// <summary>What leads back to "Stable" from the trends that pass.</summary>
    private static readonly Dictionary<string, TrendRequirement> waysBack = new()
    {
        ["Forgotten"] = new("Release an album", () => LatestAlbumWeek() > GameManager.weekTotal - 6 * 52),
        ["Dormant"] = new("Release an album", () => LatestAlbumWeek() > GameManager.weekTotal - YearsToDormant * 52),
        ["Comeback"] = new("Release album that achieves your target review average", () => AchievementManager.playerStats.hasReleasedComparableAlbum),
        ["One Hit Wonder"] = new("Have four singles reach the top 10", HasFourMoreHits),
        ["Viral Sensation"] = new("Not change trend within 1 year of viral video", () => AchievementManager.playerStats.CareerNotChanged > 51)
    };

    /// <summary>What a bad trend costs, and until when.</summary>
    internal static (string Loss, string End)? Harm => currentTrendName switch
    {
        "Forgotten" => ("You sell and stream only a quarter", "you release an album"),
        "Dormant" => ("You sell and stream half as much", "you release an album"),
        "One Hit Wonder" => ("Strangers stream your hit. Everything else does half as well", "four other singles reach a top 10"),
        "Flop Era" or "Career Slump" => ("Records you schedule now reach about half as many people", WayToComeback()),
        _ => null
    };

    /// <summary>
    /// Order decides when several rows hold: a Stable career that meets both One Hit Wonder and
    /// Viral Sensation gets the former. After 6 silent years a Stable career becomes Dormant first,
    /// as Forgotten requires that trend, and Forgotten a week later. Stable must stay last, because
    /// currentTrend falls back to the last row. Names serve as keys in saves, waysBack,
    /// ofReleaseDay, Harm and MarkReleases, so a renamed row needs all of them changed.
    /// </summary>
    public static List<CareerTrend> CareerTrends { get; } =
    [
        new("Forgotten", "It's been so long between albums, your previous fans have given up on following your career",
            [new("No album released in 6 years", () => NoAlbumInYears(6)), new("Career trend is Dormant", () => currentTrendName == "Dormant")],
            new SalesEffect(0.25f, 0.25f, 0.25f, 0.3f, 0.25f), new SetlistEffect(false, 0.5f, false, false, false))
        { EffectTexts = ["Sales/Streams -75%"] },

        new("Dormant", "Fans are getting impatient with how long it's been between albums",
            [new("No album released in 3 years", () => NoAlbumInYears(YearsToDormant)), new("Career trend is not Forgotten", () => currentTrendName != "Forgotten")],
            new SalesEffect(0.5f, 0.5f, 0.5f, 0.5f, 0.5f), new SetlistEffect(false, 0.75f, false, false, false))
        { EffectTexts = ["Sales/Streams -50%"] },

        new("Legacy Artist", "Your previous albums have touched many and shaped the industry. As long as you acknowledge that material, fans will keep paying attention to anything you do.",
            [new("Minimum career level 6 or higher", () => LevelBetween(6, 10)), new("Artist career > 25 years old", () => CareerOlderThan(25)), notGoat],
            usual, new SetlistEffect(true, 0.75f, false, false, false))
        { EffectTexts = ["Sales/Streams of non-legacy material -50%", "Setlists with non-legacy material -25% per song", "Permanent trend", "Overwrites Career Stage"] },

        new("Passed Prime", "Your best days have passed and the industry has moved on without you. At least your diehard fans will always be there.",
            [new("Less than Career Stage Level 4", () => LevelBetween(1, 4)), new("Currently Career Slump trend", () => currentTrendName == "Career Slump"),
                new("Four or more consecutive flops", () => HasFlopsInARow(4)), notGoat],
            usual)
        { EffectTexts = ["Sales/Streams of non-prime songs -50%", "Permanent trend", "Overwrites Career Stage"] },

        new("One Hit Wonder",
            "Everyone loves [single], but it’s all you’re known for right now. If you don’t make another hit, it might be all you’re known for…",
            [new("Score a smash hit with fewer than 4 singles", HasOnlyHit), isStable], usual, new SetlistEffect(false, 0.75f, true, false, false))
        { EffectTexts = ["Sales/Streams of everything but the hit -50%", "Tour setlists excluding the hit -25%"] },

        new("Viral Sensation", "Your video for '[single]' went viral, and nobody can stop talking about it!",
            [new("1 or 2 music videos with 100 million views", () => NewViralVideo() != 0), isStable],
            usual)
        { EffectTexts = ["Sales/Streams of viral release +25%"] },

        new("Comeback", "You’ve shaken out of your slump and are back stronger than ever!",
            [new("Currently in Flop Era or Career Slump", () => currentTrendName is "Flop Era" or "Career Slump"),
                new("Release album that achieves your target review average", LatestAlbumHeldUp)],
            new SalesEffect(0.5f, 0.25f, 1.25f, 1.25f, 0.5f), new SetlistEffect(false, 1.5f, false, false, true))
        { EffectTexts = ["Sales/Streams of non-flop songs +25%", "Tour Setlists without flop songs +50%"] },

        new("Career Slump", "A string of bad albums isn’t the end of the world! Take some time and make sure the next one’s a hit.",
            [new("Currently in Flop Era", () => currentTrendName == "Flop Era"), new("Release two consecutive flop albums", () => LatestAlbumsFlopped(2)),
                new("Minimum career level 6 or higher", () => LevelBetween(LevelOfSlump, 10))],
            new SalesEffect(0.5f, 0.1f, 1, 1.25f, 0.5f), new SetlistEffect(false, 0.5f, false, true, false))
        { EffectTexts = ["Sales/Streams of flop songs -90%", NewRecords, "Tour setlists including Flop songs -50%", "Downgrades one career stage level"] },

        new("Flop Era", "You’ve had a bad album, but it isn’t the end of the world! Get back in the studio and make another hit",
            [new("Latest release is a flop", () => LatestAlbumsFlopped(1)), new("Not in Career Slump trend", () => currentTrendName != "Career Slump"),
                new("Minimum career level 5 or higher", () => LevelBetween(LevelOfFlopEra, 10))],
            usual, new SetlistEffect(false, 0.75f, false, true, false))
        { EffectTexts = ["Sales/Streams of flop songs -75%", NewRecords, "Tour Setlists with flop songs -25%"] },

        new("GOAT", "You’re the best! The Greatest! You’ll go down in the books as one of the greatest artists of all time!",
            [new("Currently in level 10", () => LevelBetween(10, 10)),
                new("Remain in level 10 for >10 consecutive years", () => AchievementManager.playerStats.CareerGOATYears > 9),
                new("No recent flop albums", () => AlbumFlops(1) is [false] && !NoAlbumInYears(YearsToDormant))],
            usual)
        { EffectTexts = ["Unable to enter Legacy Act or Passed Prime", "Ageism effect reduced by half"] },

        new(Stable, "You’re a musician, making a somewhat stable living writing and performing music.",
            [new(null, () => waysBack.TryGetValue(currentTrendName, out var back) && back.Check())],
            usual)
        { EffectTexts = ["No effect"] }
    ];
}
