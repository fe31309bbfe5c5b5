namespace KEL;

/// <summary>How the manager joins the game, and the appearances that are booked.</summary>
internal sealed class ManagerFeature : Feature
{
    public override void Join()
    {
        HeaderBar.Add(20, "Manager", "user-tie", Show.ShowManagerHub, Attributes.hasManager);
        ActivityRules.Add("Market Analysis", new() { Opens = UIMaster.ShowMarketAnalysis, Beside = "Demo", Tag = "Recording", IsThere = () => MarketAnalysisUI.IsOffered });

        OutcomesManager.Add("addManager", "New Manager Relationship", OutcomesManager.AddManager, EffectText.NameAlone);
        Promises.Add(CalendarService.Appearances);
        CalendarKinds.OnDay("Media", row => PlayerActions.promoEventV2(row, out _, out _, out _));

        StatsHooks.On<MediaAppearance>(appearance => TurnNews.TellLine("microphone",
            $"{(appearance.Rating >= PlayerActions.GoodShow ? "A successful media event." : "No success: go there rested, in a good mood and with ideas.")} {appearance.Message}"));
    }
}
