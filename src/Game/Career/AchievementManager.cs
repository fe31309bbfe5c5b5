/*
 * Unlocks achievements by testing the condition text of each locked row against the career's
 * counters. CheckAchievements loads the rows, ParseAndCheckComplexCondition splits and combines a
 * condition, and CheckCondition and IsMet answer for its single names. The result is kept in the
 * row's Status, so CheckAchievements announces an achievement once.
 */
namespace KEL;

/// <summary>The career's counters, and the local achievements that they unlock.</summary>
public static class AchievementManager
{
    public static PlayerStats playerStats { get => GameManager.Career.playerStats; set => GameManager.Career.playerStats = value; }

    /// <param name="tag">The group to check; "Any" means all.</param>
    public static void CheckAchievements(string tag)
    {
        var rows = tag == "Any"
            ? Db.Query<LocalAchievement>("SELECT * FROM LocalAchievements")
            : Db.Query<LocalAchievement>("SELECT * FROM LocalAchievements WHERE Tag = ?", tag);
        foreach (var row in rows)
        {
            // Status is looked at first, so a condition that no longer holds takes nothing back.
            if (row.Status || !ParseAndCheckComplexCondition(row.UnlockCondition))
                continue;
            UnlockAchievement(row.ID);
            TurnNews.TellLine("trophy", $"Achievement: {row.Name}.");
            Log.Info("Achievement Unlocked");
        }
    }

    /// <summary>Without adverts nobody can earn what asks for them.</summary>
    internal static List<LocalAchievement> Listed() =>
        Db.Query<LocalAchievement>("SELECT * FROM LocalAchievements WHERE Tag <> 'RewardAds' OR Status = true OR ?", AdsManager.IsInitialized);

    /// <summary>
    /// Tests no condition and tells the player nothing; CheckAchievements does both around it.
    /// </summary>
    public static void UnlockAchievement(int ID) =>
        Db.Execute("UPDATE LocalAchievements SET Status = true WHERE ID = ?", ID);

    /// <summary>Names joined by "&amp;&amp;" and "||". They combine from the right, without precedence.</summary>
    public static bool ParseAndCheckComplexCondition(string condition)
    {
        var items = condition.Replace("&&", " && ").Replace("||", " || ").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Names and operators alternate, so a whole condition has an odd count. An empty one has
        // zero items and ends here, before the last item is read.
        if (items.Length % 2 == 0)
            return false;
        // Operators belong at the odd places and names at the even ones; "A B C" fails at its
        // second item.
        for (var i = 0; i < items.Length; i++)
        {
            if (items[i] is "&&" or "||" != (i % 2 == 1))
                return false;
        }

        // Works from the last name to the first: "A && B || C" is read as A && (B || C), which is
        // false when only C holds.
        var result = CheckCondition(items[^1]);
        for (var i = items.Length - 2; i > 0; i -= 2)
        {
            var left = CheckCondition(items[i - 1]);
            result = items[i] == "&&" ? left && result : left || result;
        }
        return result;
    }

    /// <summary>
    /// One leading "!" negates, and must touch its name: "! A" splits into two items and fails as a
    /// whole.
    /// </summary>
    public static bool CheckCondition(string condition) =>
        condition.StartsWith('!') ? !IsMet(condition[1..]) : IsMet(condition);

    /// <summary>
    /// An unknown name counts as not met, so with "!" before it, it is met. A new condition needs
    /// its case here.
    /// </summary>
    private static bool IsMet(string name) => name switch
    {
        "FirstPractice" => playerStats.PracticedForFirstTime,
        "MaxOutOneSkill" => playerStats.MaxedOutSkillLines.Count > 0,
        "MaxOutAllSkills" => playerStats.MaxedOutSkillLines.Count >= PointsPanel.totalSkills,
        "HireBandMember" => playerStats.HiredBandMembers.Count > 0,
        "FireBandMember" => playerStats.FiredBandMembers.Count > 0,
        "FireAllBandMembers" => playerStats.FiredAllBandMembers.Count > 0 && Attributes.memberCount == 1,
        "FirstVacation" => playerStats.FirstVacation,
        "EastAsia9" => playerStats.NineWeekLongVacationInEastAsia,
        "KickBack" => playerStats.RelaxAtHome,
        "FirstRewardAd" => playerStats.AdsWatchedForReward >= 1,
        "FiveRewardAds" => playerStats.AdsWatchedForReward >= 5,
        "TenRewardAds" => playerStats.AdsWatchedForReward >= 10,
        "MaxChemistry" => playerStats.MaxBandChemistry,
        "BandRetreat" => playerStats.BandRetreat,
        "OneYearCareer" => playerStats.YearsAsMusician >= 1,
        "FiveYearCareer" => playerStats.YearsAsMusician >= 5,
        "TenYearCareer" => playerStats.YearsAsMusician >= 10,
        "25YearCareer" => playerStats.YearsAsMusician >= 25,
        _ => false
    };
}
