namespace KEL;

/// <summary>What home itself follows.</summary>
internal sealed class HomeFeature : Feature
{
    public override void Join() => StatsHooks.On<MoneyMoved>(WeekResult.Count);
}
