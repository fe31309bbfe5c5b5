/*
 * Connects managers and media appearances to the rest of the game. Join hands delegates to the
 * header bar, activities, story outcomes, promises, bills, calendar and news, which call them
 * later; Verdict words the news about an appearance.
 */
namespace KEL;

/// <summary>How the manager joins the game, and the appearances that are booked.</summary>
internal sealed class ManagerFeature : Feature
{
    public override void Join()
    {
        HeaderBar.Add(20, "Manager", "user-tie", Show.ShowManagerHub, Attributes.hasManager);
        ActivityRules.Add("Market Analysis",
            new() { Opens = UIMaster.ShowMarketAnalysis, Beside = "Demo", Tag = "Recording", IsThere = () => MarketAnalysisUI.IsOffered });

        OutcomesManager.Add("addManager", "New Manager Relationship", OutcomesManager.AddManager, EffectText.NameAlone);
        Promises.Add(CalendarService.Appearances);
        // Counts the coming weeks without the current one. In week 2, four weeks ahead means weeks
        // 3 to 6, and only week 4 is a payday: a manager on 1,000 a week adds 4,000 if at least
        // four weeks are owed by then.
        Bills.Add(weeks => Enumerable.Range(1, weeks).Sum(ManagerPay.In));
        CalendarKinds.OnDay("Media", row => PlayerActions.promoEventV2(row, out _, out _, out _));

        StatsHooks.On<MediaAppearance>(appearance => TurnNews.TellLine("microphone",
            $"{Verdict(appearance.Rating)} {appearance.Followers:N0} more people follow you. Somebody in the audience writes: {appearance.Message}",
            NewsWeight.Lasting));
    }

    /// <summary>
    /// The first match wins, so a good rating is praised even when chemistry is poor, and poor
    /// chemistry is blamed before a middling rating is.
    /// </summary>
    private static string Verdict(float rating) => rating switch
    {
        >= MediaPromotion.GoodShow => "A successful media event.",
        _ when Attributes.GetChemistryRawValue() < Attributes.PoorChemistry =>
            $"Not a success. Your band doesn't get on, and it showed.{(AchievementManager.playerStats.IsOnStage ? " A band retreat helps." : "")}",
        >= MediaPromotion.GoodShow / 2 => "Almost a success. More rest, a better mood and more ideas would have helped.",
        _ => "Not a success. Next time, go there rested, in a good mood and full of ideas."
    };
}
