/*
 * Opens made-up stories through Tell, so that the reel and the album debut can be looked at
 * without a release in the career.
 */
namespace KEL;

/// <summary>Stories of records that nobody has made.</summary>
public partial class XamlManager
{
    /// <summary>
    /// Has no beats or narrative titles of its own, unlike the narrative sample below.
    /// </summary>
    public static void ShowResultsReelFromInspector() => Tell(new ResultsReelViewModel("Test Song", "Test Artist", 5, 1_250_000, 45_000, false)
    {
        Album = new Discs { Title = "Test Song", Artist = "Test Artist" }
    });

    public static void ShowResultsReelNarrativeTestFromInspector() => Tell(ResultsReelViewModel.CreateNarrativeTestData());
    public static void ShowAlbumDebutStoryTestFromInspector() => Tell(AlbumDebutStoryViewModel.CreateTestStory());
}
