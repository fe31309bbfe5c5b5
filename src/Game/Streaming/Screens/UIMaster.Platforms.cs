/*
 * Opens the streaming platforms popup in its view of one release.
 */
namespace KEL;

public partial class UIMaster
{
    public static void ShowStreamingPlatformReleases() => Shell.Open<StreamingPlatformUI>(StreamingPlatformUI.OfRelease);
}
