namespace KEL;

internal sealed class DealsFeature : Feature
{
    public override void Join()
    {
        TurnNews.Opens("Release Approval", entry => UIMaster.ShowReleaseApproval($"{entry.Id}"));
        CalendarKinds.OnDay("Media", row => PlayerActions.promoEventV2(row, out _, out _, out _));
    }
}
