using System.Collections;

namespace KEL;

/// <summary>Sunday night: the market moves, the calendar turns, and the week's business is done.</summary>
public partial class Item
{
    private static IEnumerator RollOver()
    {
        yield return Hold();
        yield return TurnManager.OnWeekAdvanced(GameManager.week, GameManager.year);
        if (IsGuardFree("IntegrityCheck2"))
            yield return TurnTable.Run(Place.Market);

        GameManager.day = 1;
        GameManager.week++;
        GameManager.weekTotal++;
        yield return TurnTable.Run(Place.Business);
        if (GameManager.week > GameCalendar.WeeksIn(GameManager.year))
        {
            TurnTable.Settle("year.ended",
                () => StatsHooks.Tell(new YearEnded(GameManager.year, AchievementManager.playerStats.TimesRelaxedInAYear, AwardsWonThisYear())));
            // An older game's week 53 may have been the next year's first.
            GameManager.week -= GameCalendar.WeeksIn(GameManager.year);
            GameManager.year++;
            yield return TurnTable.Run(Place.YearEnd);
        }
        yield return TurnTable.Run(Place.NewWeek);
        foreach (var guard in new[] { "IntegrityCheck1", "IntegrityCheck2", "IntegrityCheck3" })
            SetGuard(guard, 0);
    }

    internal static IEnumerator FourthWeek()
    {
        if (GameManager.week % 4 == 0)
            yield return TurnManager.OnYearAdvanced(GameManager.year);
    }

    internal static void PayRoyalties()
    {
        if (!IsGuardFree("IntegrityCheck2"))
            return;
        var (before, owed) = (Attributes.money, Attributes.recoupedAdvancesLeft);
        Releases.calculateRoyaltiesv3();
        var (earned, repaid) = (Attributes.money - before, owed - Attributes.recoupedAdvancesLeft);
        if (Royalties.SumOfWeek(earned, repaid) is { } sum)
            TurnNews.TellLine("dollar-sign", sum, NewsWeight.Sum);
        SetGuard("IntegrityCheck2", 1);
    }

    /// <summary>For each bill of the week: the week's log names their sum.</summary>
    internal static void PayCosts(Action pay)
    {
        var before = Attributes.money;
        pay();
        GameManager.Career.weekCosts += before - Attributes.money;
    }

    /// <summary>Bills and bad evenings are charged also to whoever has nothing left: that is told when it begins, not every week.</summary>
    internal static void TellOfDebt()
    {
        var isInDebt = Attributes.money <= -1;
        if (isInDebt && !GameManager.Career.isInDebt)
        {
            TurnNews.TellLine("dollar-sign", $"Your money is gone: you owe {UIMaster.Dollars(-Attributes.money)}.", NewsWeight.Lasting);
            KELSoundManager.PlayWithNews(NewsSound.Loss);
        }
        GameManager.Career.isInDebt = isInDebt;
    }

    /// <summary>By this the career remembers its first ones. Until then those a newcomer began with leave unnoticed: nobody misses people they never won.</summary>
    private const string FollowersWon = "Followers";

    /// <summary>The week's followers and costs, in one line; a crowd has its own, and a loss, which says what helps.</summary>
    internal static void TellOfWeek()
    {
        var followers = Attributes.Followers;
        var gained = followers - (GameManager.Career.followersLastWeek ?? followers);
        var crowd = WhoseCrowd(isGain: gained > 0);
        var costs = GameManager.Career.weekCosts;
        (GameManager.Career.followersLastWeek, GameManager.Career.weekCosts) = (followers, 0);
        var good = gained > 0 && GameManager.Career.firsts?.Add(FollowersWon) == true && AchievementManager.playerStats.IsOnStage
            ? " Followers are the first to buy your new records." : "";
        if (gained <= 0 && GameManager.Career.firsts?.Contains(FollowersWon) == false && LevelsManager.LevelOfCareer <= 1)
            gained = 0;
        GameManager.Career.weekFollowers += gained;
        var news = new List<string>();
        // So many at once are a riddle weeks later, too.
        var weight = crowd is not null ? NewsWeight.Lasting : AchievementManager.playerStats.IsOnStage ? NewsWeight.Day : NewsWeight.Sum;
        var (change, before) = (ShortNumber.Count(Math.Abs(gained)), ShortNumber.Count(followers - gained));
        if (gained < 0)
            TurnNews.TellLine("users", $"{crowd ?? "You"} lost {change} of your {before} followers{WhoForgot(isCrowd: crowd is not null)}.", weight);
        else if (gained > 0 && crowd is not null)
            TurnNews.TellLine("users", $"{crowd} won {change} followers this week.{good}", weight);
        else if (gained > 0)
            news.Add($"won {change} follower{(gained == 1 ? "" : "s")}");
        if (costs >= 1)
            news.Add($"paid ${costs:N0} in bills");
        if (news.Count > 0)
            TurnNews.TellLine("calendar-days", $"You {string.Join(" and ", news)} this week.{good}", NewsWeight.Sum);
    }

    /// <summary>Where another quarter of the people knows the player since last week, or does no longer; nothing where none does.</summary>
    private static string? WhoseCrowd(bool isGain)
    {
        var known = Regions.Codes.ToDictionary(code => code, Attributes.PopularityIn);
        var before = GameManager.Career.knownLastWeek ?? known;
        GameManager.Career.knownLastWeek = known;
        var (more, less) = isGain ? (known, before) : (before, known);
        return Regions.Codes.Where(code => Attributes.AudienceFrom(more[code]) > Attributes.AudienceFrom(less[code])).MaxBy(code => more[code]) is { } region
            ? $"{(isGain ? "" : "Fewer than ")}{Attributes.AudienceFrom(more[region])}% of people in {Regions.NameInText(region)} know you now: you" : null;
    }

    /// <summary>Nobody forgets whom they could see this week: the last days of a tour belong to it.</summary>
    internal static void LosePopularity()
    {
        GameManager.Career.weekForgotten = [];
        if (GameManager.tourActive || GameManager.Career.tourDiary.LastWeek == GameManager.weekTotal - 1)
            return;
        var before = Regions.Codes.ToDictionary(code => code, Attributes.PopularityIn);
        Attributes.popularityChange();
        GameManager.Career.weekForgotten = [.. Regions.Codes.Where(code => Attributes.PopularityIn(code) < before[code])];
    }

    /// <summary>What else has cost followers was told when it happened.</summary>
    /// <param name="isCrowd">The line has already said where.</param>
    private static string WhoForgot(bool isCrowd)
    {
        if (GameManager.Career.weekForgotten is not { Count: > 0 } regions)
            return " this week";
        var where = regions.Contains(Regions.Code(Attributes.location) ?? "USA") ? "at home" : "in " + Regions.NameInText(regions.MaxBy(Attributes.PopularityIn)!);
        return AchievementManager.playerStats.IsOnStage ? $". In weeks without gigs, some people{(isCrowd ? "" : " " + where)} forget you"
            : (isCrowd ? "" : $". Some people {where} have forgotten you") + ". New records of your own bring them back";
    }

    internal static void ShuffleThemes()
    {
        if (GameManager.year % 2 == 0)
            ThemesManager.ShuffleRatingsForNonSeasonalThemes();
    }

    internal static void GrowOlder()
    {
        Attributes.AddToAge();
        var stats = AchievementManager.playerStats;
        stats.YearsAsMusician++;
        AchievementManager.CheckAchievements("CareerAge");
        stats.TimesRelaxedInAYear = 0;
        stats.CareerGOATYears = LevelsManager.levelValue == 10 ? stats.CareerGOATYears + 1 : 0;
        RaiseAgeism(Math.Max(stats.YearsAsMusician, GameManager.year));
    }

    /// <summary>After twenty years offers begin to pass by those who have been around for long.</summary>
    private static void RaiseAgeism(int years)
    {
        var (growth, cap) = years switch { > 24 => (Rand.Real(10, 20), 75f), > 19 => (Rand.Real(5, 15), 50f), _ => (0f, 0f) };
        if (CareerTrendManager.currentTrendName == "GOAT")
            growth /= 2;
        if (cap > 0)
            Attributes.ageism = Math.Min(Attributes.ageism + growth, cap);
    }

    internal static void CheckCareerLevel()
    {
        LevelsManager.PopularityCheck();
        LevelsManager.PopularityDownCheck();
        if (LevelsManager.UpdateLevel(out var before, out var now, out var name))
            AnnounceLevel("", before, now, name);
        CheckSideCareer(SongwriterLevelsManager.instance, "songwriter ");
        CheckSideCareer(ProducerLevelsManager.instance, "producer ");
    }

    private static void CheckSideCareer<TLevel>(CareerLadder<TLevel> ladder, string career) where TLevel : struct, Enum
    {
        ladder.PopularityCheck();
        ladder.PopularityDownCheck();
        if (ladder.UpdateLevel(out var before, out var now, out var name))
            AnnounceLevel(career, before, now, name);
    }

    /// <param name="career">"" for the artist, else "songwriter " or "producer ".</param>
    internal static void AnnounceLevel(string career, int before, int now, string name)
    {
        var text = now > before ? $"You've reached a new {career}career stage: "
            : now < before ? $"You've fallen to a lower {career}career stage: "
            : $"Your {career}career stage has changed: ";
        TurnNews.TellMessage("Career Level", $"{text}{name}!", "star", NewsWeight.Great);
        if (now == before || career != (AchievementManager.playerStats.IsOnStage ? "" : AchievementManager.playerStats.CareerType.ToLowerInvariant() + " "))
            return;
        KELSoundManager.PlayWithNews(now > before ? NewsSound.Triumph : NewsSound.Loss);
        if (now > before)
            TurnNews.Tell(CareerFeature.NewStage);
    }

    internal static void AgeRecentEvents()
    {
        Db.Execute("UPDATE recentevents SET EventCount = EventCount - 1");
        Db.Execute("DELETE FROM recentevents WHERE EventCount <= 0");
    }

    /// <summary>The weekly steps run once a week, also when a week is played again after a crash. A missing row switches its step off.</summary>
    private static bool IsGuardFree(string name) => DatabaseSetting.Read(name) == "0";

    private static void SetGuard(string name, int value) =>
        Db.Execute("UPDATE DatabaseSettings SET SettingValue = ? WHERE SettingName = ?", value.ToString(), name);
}
