/*
 * Runs holidays, band retreats and practice sessions as activities of an Item. HolidayDay handles
 * each day away and HolidayResult the end, while BeginRetreat and RetreatResult enclose a retreat.
 * Both kinds of absence share the isVacationing flag, and both remove it before they announce
 * their end to the game events.
 */
namespace KEL;

/// <summary>Days of practice, and days off.</summary>
public partial class Item
{
    /// <summary>
    /// Compared with ItemDescription as exact text, so the two must change together.
    /// </summary>
    private const string LongestHoliday = "9 Weeks";

    /// <summary>A holiday says how long it lasts, and does most on Sundays.</summary>
    internal void HolidayDay()
    {
        GoThere();
        UIMaster.SetStatus(RandomMessage() + WeeksLeft);
        // Stands before the Sunday test, so the achievements don't wait for day 7.
        if (!Running.CheckedLongHoliday)
            CheckHoliday();
        // The place is looked up on day 7 only; without a matching row the holiday has no effect.
        if (GameManager.day != 7 || Catalogue.QueryFirstRecord<menulevels>("SELECT * FROM menulevels WHERE Desc = ?", Running.Choice) is not { } place)
            return;
        Attributes.AddToHealth(place.Health);
        Attributes.AddToCreativity(place.Creativity);
        Attributes.AddToHappiness(place.Happiness);
        // Skips a booking of zero.
        if (place.Money != 0)
            Attributes.AddToMoney(place.Money);
    }

    internal void HolidayResult()
    {
        var context = new PlaceholderContext();
        TellOfHoliday(context);
        GameManager.RemoveFlag("isVacationing");
        GameEventsManager.TempEventCheck("vacationEnded", context);
    }

    private void TellOfHoliday(PlaceholderContext context)
    {
        context.SetValue("length", tVar.ToString());
        context.SetValue("HolidayLocation", Running.Choice);
    }

    internal void BeginRetreat()
    {
        GameManager.CreateNewFlag("isVacationing");
        TellOfRetreat("bandRetreatStarted");
    }

    private void TellOfRetreat(string flag)
    {
        var context = new PlaceholderContext();
        context.SetValue("activity", ItemDescription);
        GameEventsManager.TempEventCheck(flag, context);
    }

    internal void RetreatResult()
    {
        GameManager.RemoveFlag("isVacationing");
        TellOfRetreat("bandRetreatEnded");
        // Each member gets a draw of their own, cut to a whole number: 2.7 adds 2, and 0.6 adds
        // nothing.
        foreach (var member in Db.Query<BandMembers>("SELECT * FROM bandmembers"))
            Attributes.AddToChemistry((int)Rand.Real(0, tVar), member);
    }

    internal static void PracticeResult()
    {
        var points = Rand.Int(1, 6);
        Experience.Left += points;
        // The hint on spending shows only until the first points are spent.
        TurnNews.TellLine("dumbbell", $"You earned <color={Tone.Experience}>{points} XP</color> from this practice session.{(AchievementManager.playerStats.XpPointsSpent == 0 ? " Spend it under Profile, Band." : "")}");
        AchievementManager.playerStats.PracticedForFirstTime = true;
        AchievementManager.playerStats.TimesPracticed++;
        // Comes after the counters, so this session is included.
        AchievementManager.CheckAchievements("Practice");
    }

    private void CheckHoliday()
    {
        // Set at once, so later days of this holiday skip the check.
        Running.CheckedLongHoliday = true;
        var stats = AchievementManager.playerStats;
        stats.FirstVacation = true;
        if (Running.Choice == "East Asia" && ItemDescription == LongestHoliday)
            stats.NineWeekLongVacationInEastAsia = true;
        AchievementManager.CheckAchievements("Holiday");
    }
}
