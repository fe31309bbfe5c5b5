/*
 * Opens a newly built artist directory, so its list is read afresh.
 */
namespace KEL;

public partial class XamlManager
{
    public static void NavigateToOtherArtistsDirectory() => Shell.Open(new OtherArtistsDirectoryViewModel());
}
