namespace KEL;

/// <summary>How the records themselves join the game.</summary>
internal sealed class ReleasesFeature : Feature
{
    public override void Join()
    {
        ChangeAIName.AddPlaces("Discs", "Artist");
        ChangeAIName.AddPlaces("DiscsArchive", "Artist");
        GameManager.OnLeaveCareer(() => UIMaster.FeatureSongSelected = 0);
    }
}
