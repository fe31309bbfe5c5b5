namespace KEL;

/// <summary>
/// The artist's career ladder. Once a week, in this order: <see cref="PopularityCheck"/>, <see cref="PopularityDownCheck"/>,
/// <see cref="UpdateLevel"/>. Its state lives in the career's counters, so that it is saved with them.
/// </summary>
public static partial class LevelsManager
{
    /// <summary>How many weeks one has to be known well enough for the next stage, or too little for the present one, until it changes.</summary>
    internal const int WeeksNeeded = 4;

    internal const string PlacesThatCount = "the USA, Latin America, the UK or Europe";
    internal const string AllPlacesThatCount = "the USA, Latin America, the UK and Europe";

    /// <summary>Said to those who are known, or live, somewhere else.</summary>
    internal const string WhereFameCounts = $"Only fame in {PlacesThatCount} lifts your career.";

    internal static readonly string[] RegionsThatCount = ["USA", "Local", "UK", "EU"];

    private static readonly int[] levelValues = [1, 2, 2, 3, 4, 5, 5, 6, 7, 8, 8, 9, 10];

    private static LevelsManagerData Data => AchievementManager.playerStats.LevelsManagerData;

    public static Level CurrentLevel { get => Data.currentLevel; set => Data.currentLevel = value; }
    public static int LevelValue { get => Data.levelValue; set => Data.levelValue = value; }
    public static int levelValue => Data.levelValue;

    public static int Popularity { get => Data.popularity; set => Data.popularity = value; }

    /// <summary>Weekly checks since the last change in which popularity was above the stage's threshold; not necessarily in a row.</summary>
    public static int Weeks { get => Data.weeks; set => Data.weeks = value; }

    /// <summary>The one of them where the player is known best.</summary>
    internal static string BestRegion => RegionsThatCount.MaxBy(Attributes.PopularityIn)!;

    /// <summary>The best of the four regions that make a career.</summary>
    public static float ReturnPopularity() => RegionsThatCount.Max(Attributes.PopularityIn);

    public static void LevelCheck()
    {
        if ((int)CurrentLevel < levelValues.Length)
            LevelValue = levelValues[(int)CurrentLevel];
    }

    public static void PopularityCheck()
    {
        Popularity = (int)ReturnPopularity();
        var stats = AchievementManager.playerStats;
        stats.maxVedizaFollowers = Math.Max(stats.maxVedizaFollowers, Attributes.FollowersWithBots);
        if (StageOf(CurrentLevel).RisesAbove is { } threshold && Popularity > threshold)
        {
            Weeks++;
            Data.weeksDown = 0;
        }
        Log.Info($"Popularity: {Popularity} Weeks: {Weeks} Current Level: {CurrentLevel}");
    }

    public static void PopularityDownCheck()
    {
        Popularity = (int)ReturnPopularity();
        var stage = StageOf(CurrentLevel);
        if (stage.CountsDownBelow is { } threshold && Popularity < threshold)
            Data.weeksDown++;
        else if (stage.RisesAbove is null)
            Data.weeksDown = 0;
        Data.popularityDown = Popularity;
    }

    /// <summary>Rises or falls one step at most.</summary>
    /// <returns>Whether the stage changed.</returns>
    public static bool UpdateLevel(out int previousLevelNumber, out int currentLevelNumber, out string currentLevelName)
    {
        var before = CurrentLevel;
        previousLevelNumber = LevelValue;
        Popularity = (int)ReturnPopularity();
        var stage = StageOf(before);
        if (Popularity > stage.RisesAbove && Weeks >= WeeksNeeded && stage.Requirements.All(requirement => requirement.IsMet()))
        {
            CurrentLevel = stage.RisesTo;
            stage.ForgetFirsts?.Invoke(AchievementManager.playerStats);
        }
        else if (Data.weeksDown >= WeeksNeeded && Data.popularityDown <= stage.FallsAt)
        {
            CurrentLevel = stage.FallsTo;
        }

        LevelCheck();
        currentLevelNumber = LevelValue;
        currentLevelName = GetLevelString();
        if (CurrentLevel == before)
            return false;
        Log.Info($"Level changed from {before} to {CurrentLevel}");
        RestartCounting();
        OpenPlatforms();
        if (currentLevelNumber > previousLevelNumber)
            StatsHooks.OnCareerLevelIncreased(currentLevelNumber, currentLevelName, previousLevelNumber);
        return true;
    }

    private static void OpenPlatforms()
    {
        var closed = Array.FindAll(Market.Platforms, platform => !platform.IsOpen);
        GameManager.CheckPlatformLocks();
        foreach (var platform in closed.Where(platform => platform.IsOpen))
        {
            PlatformDeals.ListOnOpening(platform);
            PlatformDeals.TellOfOpening(platform);
        }
    }

    /// <summary>Only a trend leads to such a stage, and no success away from it.</summary>
    internal static bool IsPermanent => CurrentLevel is Level.LegacyArtist or Level.PassedPrime;

    /// <summary>One stage down, whatever the weeks say.</summary>
    public static void LevelDowngrade()
    {
        if (IsPermanent)
            return;
        var (stage, before) = (CurrentLevel, LevelValue);
        if (CurrentLevel > Level.Unknown)
            CurrentLevel--;
        LevelCheck();
        RestartCounting();
        if (CurrentLevel != stage)
            Item.AnnounceLevel("", before, LevelValue, GetLevelString());
    }

    /// <summary>Puts the player where popularity belongs, as a new career begins.</summary>
    public static void PlaceByPopularity()
    {
        CurrentLevel = ReturnPopularity() switch
        {
            >= 50 => Level.MainstreamArtist,
            >= 40 => Level.UpAndComer,
            >= 30 => Level.UndergroundArtist,
            >= 20 => Level.LocalCelebrity,
            >= 10 => Level.LocalArtist,
            _ => Level.Unknown
        };
        LevelCheck();
        RestartCounting();
    }

    public static string GetLevelString() => NameOf(CurrentLevel, Attributes.genre);

    public static string NameOf(Level level, string genre) => level == Level.GenreStar ? genre + "star" : StageOf(level).Name;

    /// <summary>The first of the stages with this number.</summary>
    internal static string NameOf(int level) => NameOf((Level)Array.IndexOf(levelValues, level), Attributes.genre);

    /// <summary>"[genre]" stands for the player's genre.</summary>
    public static string? GetLevelFlavorString() => StageOf(CurrentLevel).Flavor;

    /// <summary>What a stage says of its people, as they hear it. That nobody knows them is said to nobody who is known well enough for the next one.</summary>
    internal static string Describe(string? flavor, float popularity, int? risesAbove)
    {
        var isKnown = (int)popularity > risesAbove && flavor is not null && (flavor.StartsWith("Nobody knows") || flavor.Contains("most people"));
        return isKnown ? $"{(popularity > 50 ? "Most" : "Some")} people know your name by now. Here's what's still missing for the next stage."
            : flavor?.Replace("[genre]", Attributes.genre) ?? "";
    }

    /// <summary>What the next stage asks for, each line with its met or unmet mark.</summary>
    public static string GetNextLevelRequirements()
    {
        var stage = StageOf(CurrentLevel);
        if (stage.RisesAbove is not { } threshold)
            return stage.End;
        return Bullets([DemandOfPopularity(threshold, ReturnPopularity(), Weeks), .. stage.Requirements.Select(requirement => requirement.Line())]);
    }

    /// <summary>Who is at home elsewhere has to know where it counts.</summary>
    /// <param name="meter">Whoever works for others has a popularity of their own.</param>
    internal static string DemandOfPopularity(int threshold, float popularity, int weeks, string meter = "Popularity")
    {
        var isAbove = (int)popularity > threshold;
        var isMet = isAbove && weeks >= WeeksNeeded;
        var needed = popularity > threshold ? $", {threshold + 1}% needed" : "";
        var standing = isMet ? ""
            : $" <size=85%>({(isAbove ? $"{weeks} of {WeeksNeeded} weeks" : $"now {Percent(popularity, threshold + 1)}{needed}")})</size>";
        return Req(isMet, $"{meter} >{threshold} for at least {WeeksNeeded} weeks in {PlacesThatCount}{standing}");
    }

    /// <summary>The nearest whole percent, but never one that is needed and not reached yet.</summary>
    internal static string Percent(float popularity, int needed) =>
        popularity < needed && popularity >= needed - 0.5f ? $"{Math.Min(popularity, needed - 0.1f):0.0}%" : $"{popularity:0}%";

    /// <summary>The popularity beyond which the next stage begins; none at the top.</summary>
    internal static int? RisesAbove => StageOf(CurrentLevel).RisesAbove;

    /// <summary>Whoever is known to fewer for some weeks falls back; 0 where nobody does.</summary>
    internal static int FallsBelow => StageOf(CurrentLevel).CountsDownBelow ?? 0;

    /// <summary>What it asks for beside that.</summary>
    internal static IEnumerable<DemandNow> Demands() => StageOf(CurrentLevel).Requirements.Select(requirement => requirement.Look());

    public static string Req(bool met, string text) => $"{text} <sprite index={(met ? 0 : 1)}>";

    /// <param name="what">What is counted, where the text leaves that open.</param>
    public static string Req(bool met, string text, long current, long target, string what = "") =>
        Req(met, met ? text : $"{text} <size=85%>({$"{Abbrev(current)} / {Abbrev(target)} {what}".TrimEnd()})</size>");

    public static string Abbrev(long value) => ShortNumber.Goal(value);

    internal static string Grouped(int number) => number.ToString("n0");

    public static string Bullets(IEnumerable<string> lines) => "\n• " + string.Join("\n• ", lines);

    private static void RestartCounting() => Weeks = Data.weeksDown = 0;
}
