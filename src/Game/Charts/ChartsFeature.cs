namespace KEL;

/// <summary>How the charts join the game.</summary>
internal sealed class ChartsFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.World, 10, "Charts", "The biggest songs and albums", "ranking-star", XamlManager.NavigateToZeroRiziCharts, news: ChartStanding.News);

        ChangeAIName.AddPlaces("artists_chart", "Artist");
    }
}
