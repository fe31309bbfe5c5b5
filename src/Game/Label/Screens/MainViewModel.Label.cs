/*
 * Opens the level requirements in a newly made dialog on each call.
 */
namespace KEL;

public partial class MainViewModel
{
    public void ShowLevelRequirementsDialog() => Shell.Open(new LevelRequirementsDialogViewModel());
}
