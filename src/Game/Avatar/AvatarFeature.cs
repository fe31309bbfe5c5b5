namespace KEL;

/// <summary>How the artist's looks join the game.</summary>
internal sealed class AvatarFeature : Feature
{
    public override void Join() =>
        HomeScreen.Add(Tab.Lifestyle, 0, "Dressing room", "Hair, clothes, tattoos and build", "shirt", Scenery.SendSignal, isThere: () => GameManager.ActiveChar is not null);
}
