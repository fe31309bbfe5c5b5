namespace KEL;

public partial class XamlManager
{
    [Later] public static void NavigateToZorezOruzi() { }

    [Later] public static void NavigateToZorezOruziProfile() { }

    /// <summary>Opens what the player has just published.</summary>
    /// <returns>Whether it is there, and still theirs.</returns>
    [Later] public static bool NavigateToPublishedZorezOruziTrack(ZorezOruziPublishedRecording published, string recordingId, string uid) => false;
}
