namespace KEL;

/// <summary>How record deals and managers join the game.</summary>
internal sealed class DealsFeature : Feature
{
    public override void Join()
    {
        OutcomesManager.Add("addManager", "New Manager Relationship", OutcomesManager.AddManager, EffectText.NameAlone);

        TurnNews.Opens("Release Approval", entry => UIMaster.ShowReleaseApproval($"{entry.Id}"));
        CalendarKinds.OnDay("Media", row => PlayerActions.promoEventV2(row, out _, out _, out _));
    }
}
