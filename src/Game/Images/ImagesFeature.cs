/*
 * Adds the share card's entry to the Profile tab of the home screen, and copies two addresses from
 * the config into CoverArtAI and CoverArtAIReplicate.
 */
namespace KEL;

/// <summary>How pictures to share join the game.</summary>
internal sealed class ImagesFeature : Feature
{
    public override void Join() => HomeScreen.Add(Tab.Profile, 90, "Share card", "Your career in one picture", "share-nodes",
        XamlManager.NavigateToShareCard, group: HomeScreen.Legacy, isThere: () => ReleasesFeature.HasDisc("Released = true"));

    public override void Configure(ConfigData config) => (CoverArtAI.Address, CoverArtAIReplicate.Address) = (config.aiImageUrl, config.predictionUrl);
}
