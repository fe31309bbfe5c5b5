namespace KEL;

/// <summary>What the game tells about itself.</summary>
internal sealed class CoreFeature : Feature
{
    public override void Join() => HomeScreen.Add(Tab.Settings, 90, "About", "Version and licences", "circle-info", UIMaster.ShowAbout);
}
