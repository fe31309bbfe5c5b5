/*
 * Puts the doors to the charts, the radio, the hall of fame and the certifications on the home
 * screen's tabs, each with what opens it, and names the Artist column of artists_chart to
 * ActNames.
 */
namespace KEL;

/// <summary>How the charts join the game.</summary>
internal sealed class ChartsFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.World, 10, "Charts", "The biggest songs and albums", "ranking-star",
            XamlManager.NavigateToZeroRiziCharts, group: HomeScreen.Music, news: ChartStanding.News);
        HomeScreen.Add(Tab.World, 14, "Radio", "What plays, and whether it's you", "radio", UIMaster.ShowDIvavEdazu, group: HomeScreen.Music);
        HomeScreen.Add(Tab.World, 18, "Hall of fame", "The greatest of all time", "landmark",
            UIMaster.ShowHOFModal, group: HomeScreen.Stages, isThere: ReleasesFeature.IsHeard);

        // True once Certs holds a row: EXISTS yields 1 or 0.
        HomeScreen.Add(Tab.Profile, 75, "Certifications", "Gold, platinum and whatever else is on your wall", "award", UIMaster.ShowCertsModal,
            group: HomeScreen.Legacy, isThere: () => Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM Certs)") == 1);

        ActNames.AddPlaces("artists_chart", "Artist");
    }
}
