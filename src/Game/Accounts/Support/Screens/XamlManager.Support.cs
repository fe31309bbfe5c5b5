/*
 * Opens the community and support screens through Shell, with a new view model for each opening.
 */
namespace KEL;

public partial class XamlManager
{
    public static void NavigateToCommunity() => Shell.Open(new CommunityViewModel());
    public static void ShowBugReportDialog() => Shell.Open(main => new BugReportViewModel(main));
    public static void ShowSupportPortalScreen() => Shell.Open(new SupportPortalViewModel());
}
