/*
 * Puts the magazine and the encyclopedia on the home screen and hands the news service its address
 * from the configuration.
 */
namespace KEL;

/// <summary>How the magazine joins the game.</summary>
internal sealed class NewsFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.World, 12, "Zerorizi", "The magazine that everybody reads and nobody admits to",
            "newspaper", XamlManager.NavigateToZeroRiziNews, group: HomeScreen.Talk);
        // Unlike the magazine, this entry comes with a condition, IsHeard, which is passed as a
        // method and not evaluated here.
        HomeScreen.Add(Tab.Profile, 85, "Ruzorurez", "What the encyclopedia says about you",
            "book-open", Show.ShowRuzorurez, group: HomeScreen.Legacy, isThere: ReleasesFeature.IsHeard);
        ActNames.AddPlaces("ZeroRiziStories", "PrimaryArtistName");
    }

    public override void Configure(ConfigData config) => ZeroRiziNewsTurnService.BaseApiUrl = config.newsUrl;
}
