/*
 * Ties money and songwriting events to the header, which updates without a full Refresh, and money
 * to WeekResult.
 */
namespace KEL;

/// <summary>What home itself follows.</summary>
internal sealed class HomeFeature : Feature
{
    public override void Join()
    {
        StatsHooks.On<MoneyMoved>(_ => HomeScreen.instance?.Header.ShowMoney());
        StatsHooks.On<MoneyMoved>(WeekResult.Count);
        StatsHooks.On<SongWritten>(_ => HomeScreen.instance?.Header.ShowMeters());
    }
}
