namespace KEL;

/// <summary>How the records themselves join the game.</summary>
internal sealed class ReleasesFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.Profile, 20, "Releases", "Your records and how they do", "compact-disc", UIMaster.ShowReleasesModal);

        ChangeAIName.AddPlaces("Discs", "Artist");
        ChangeAIName.AddPlaces("DiscsArchive", "Artist");
        GameManager.OnLeaveCareer(() => UIMaster.FeatureSongSelected = 0);
    }
}
