/*
 * Opens the magazine with a newly built view model on each call.
 */
namespace KEL;

public partial class XamlManager
{
    public static void NavigateToZeroRiziNews() => Shell.Open(new ZeroRiziNewsViewModel());
}
