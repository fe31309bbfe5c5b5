namespace KEL;

/// <summary>The career's trend. "Stable" is the normal state; exactly one holds at any time.</summary>
public static partial class CareerTrendManager
{
    private const string Stable = "Stable";

    /// <summary>Trends that begin on release day only.</summary>
    private static readonly string[] ofReleaseDay = ["Career Slump", "Flop Era", "Comeback"];

    private static LevelsManagerData Data => AchievementManager.playerStats.LevelsManagerData;

    /// <summary>Saved by name only; a name that no trend has means "Stable". An artist's trend waits while they work for others.</summary>
    public static CareerTrend currentTrend =>
        CareerTrends.Find(trend => trend.Name == Data.currentTrendName && !IsCareerTrendLockedToStable()) ?? CareerTrends[^1];

    public static string currentTrendName => currentTrend.Name;

    public static void SetTrend(string tTrend)
    {
        Data.currentTrendName = CareerTrends.Exists(trend => trend.Name == tTrend) ? tTrend : Stable;
        MarkReleases();
        Announce();
        AchievementManager.playerStats.hasReleasedComparableAlbum = false;
        GameManager.SaveGame();
        UIMaster.updateHeaderUI();
    }

    /// <summary>Songwriters and producers have no trends.</summary>
    public static bool IsCareerTrendLockedToStable() => !AchievementManager.playerStats.IsOnStage;

    /// <summary>The weekly check. The first trend of the table whose requirements hold wins.</summary>
    public static void CheckForNewTrend()
    {
        if (!GameManagerAdvancedSettings.AreCareerTrendsEnabled)
        {
            SwitchOff();
            return;
        }
        if (IsCareerTrendLockedToStable())
            return;

        WarnOfSilence();
        var previous = currentTrendName;
        var next = CareerTrends.Find(trend => !ofReleaseDay.Contains(trend.Name) && trend.Name != "Legacy Artist" && trend.Name != previous
            && trend.Requirements.All(requirement => requirement.Check()));
        if (next != null)
            Data.currentTrendName = next.Name;
        if (next?.Name == "Viral Sensation")
            MarkViralVideo();
        if (currentTrendName == "Legacy Artist" && !CareerOlderThan(25))
            BugFix();
        MarkReleases();

        var stats = AchievementManager.playerStats;
        stats.CareerNotChanged = currentTrendName == previous && previous == "Viral Sensation" ? stats.CareerNotChanged + 1 : 0;
        if (currentTrendName == previous)
            return;
        if (currentTrendName == "Career Slump")
            LevelsManager.LevelDowngrade();
        if (currentTrendName == "Legacy Artist")
            LevelsManager.CurrentLevel = LevelsManager.Level.LegacyArtist;
        if (currentTrendName == "Passed Prime")
        {
            LevelsManager.CurrentLevel = LevelsManager.Level.PassedPrime;
            Item.AnnounceLevel("", LevelsManager.LevelValue, LevelsManager.LevelValue, LevelsManager.GetLevelString());
        }
        Announce();
    }

    /// <summary>An album can end a good run, or a bad one. Answers with the new trend's name, or none.</summary>
    public static string? TurnOnReleaseDay()
    {
        var next = ofReleaseDay.Select(name => CareerTrends.Find(trend => trend.Name == name)!)
            .FirstOrDefault(trend => trend != currentTrend && trend.Requirements.All(requirement => requirement.Check()));
        if (next != null)
            SetTrend(next.Name);
        return next?.Name;
    }

    /// <summary>Back on the ladder by popularity, and into "Stable".</summary>
    public static void BugFix()
    {
        LevelsManager.PlaceByPopularity();
        Data.currentTrendName = Stable;
    }

    /// <summary>Without trends a career is "Stable", and nobody stays off the ladder because of an earlier one.</summary>
    public static void SwitchOff()
    {
        if (LevelsManager.IsPermanent)
            LevelsManager.PlaceByPopularity();
        Data.currentTrendName = Stable;
        MarkReleases();
    }

    /// <summary>The trends that the trends screen shows as within reach. Nothing leads to "Legacy Artist".</summary>
    public static List<CareerTrend> GetEligibleTrends()
    {
        if (IsCareerTrendLockedToStable())
            return [];
        return CareerTrends.Where(trend => trend != currentTrend && trend.Name != "Legacy Artist" && (trend.Requirements.Any(requirement => requirement.Check())
            || trend.Name == Stable && waysBack.ContainsKey(currentTrendName))).ToList();
    }

    public static string GetRequirements(string tTrend)
    {
        if (CareerTrends.Find(trend => trend.Name == tTrend) is not { } trend)
            return "TBD";
        if (tTrend != Stable)
            return Lines(trend.Requirements.Where(requirement => requirement.Text != null).Select(Line));
        if (!waysBack.TryGetValue(currentTrendName, out var back))
            return "";
        return Lines([LevelsManager.Req(true, "Current trend is " + currentTrendName), Line(back)]);

        static string Line(TrendRequirement requirement) => LevelsManager.Req(requirement.Check(), requirement.Text!);
    }

    public static string GetEffects(string tTrend) =>
        CareerTrends.Find(trend => trend.Name == tTrend) is { } trend ? Lines(trend.EffectTexts) : "TBD";

    private static string Lines(IEnumerable<string> lines) => "• " + string.Join("\n• ", lines);

    private static void Announce() =>
        TurnNews.TellMessage("Career Trend", $"Your career is trending toward \"{currentTrendName}\"!" + (Harm is var (loss, end) ? $" {loss} until {end}." : ""));
}
