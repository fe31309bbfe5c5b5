namespace KEL;

/// <summary>How the charts of all players join the game. Without a server there are none.</summary>
internal sealed class OnlineChartsFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.World, 11, "Online charts", "The records of all players", "globe",
            XamlManager.NavigateToOnlineChartsV2, group: HomeScreen.Music, isThere: () => CloudAuthManager.HasServer);
        HomeScreen.Add(Tab.World, 12, "Player rankings", "Who is ahead today and this week", "trophy",
            XamlManager.NavigateToOnlineChartsV2x, group: HomeScreen.Music, isThere: () => CloudAuthManager.HasServer);
    }
}
