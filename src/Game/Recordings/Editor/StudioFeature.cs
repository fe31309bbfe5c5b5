namespace KEL;

/// <summary>How a song's studio joins the game.</summary>
internal sealed class StudioFeature : Feature
{
    public override void Join() =>
        HomeScreen.Add(Tab.Profile, 12, "Publish a song", "Let other players hear what you recorded", "podcast", UIMaster.PublishSong, group: HomeScreen.Records, isThere: () => CloudAuthManager.CanSignIn);
}
