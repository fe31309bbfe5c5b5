namespace KEL;

/// <summary>Stories of records that nobody has made.</summary>
public sealed class StoryTester : DeveloperTool
{
    public void Reel() => XamlManager.ShowResultsReelFromInspector();
    public void DebutReel() => XamlManager.ShowResultsReelNarrativeTestFromInspector();
    public void AlbumDebut() => XamlManager.ShowAlbumDebutStoryTestFromInspector();
}
