/*
 * Adds the About entry to the settings tab and gives HotSwap the settings service.
 */
namespace KEL;

/// <summary>How the settings join the game.</summary>
internal sealed class SettingsFeature : Feature
{
    public override void Join() => HomeScreen.Add(Tab.Settings, 90, "About", "Version and licenses", "circle-info", UIMaster.ShowAbout);

    public override void Begin() => HotSwap.Set(new GameSettingsServiceImpl());
}
