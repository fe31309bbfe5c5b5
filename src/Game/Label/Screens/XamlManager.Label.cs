namespace KEL;

/// <summary>The doors to the own label's screens. Each lies over the one that opened it, and gives that back.</summary>
public partial class XamlManager
{
    public static void NavigateToCreateLabel() => Shell.Open(main => new CreateLabelViewModel(main));
    public static void NavigateToLabelHub() => Shell.Open(main => new LabelHubViewModel(main));
    public static void NavigateToScouting() => Shell.Open(main => new ScoutingViewModel(main));

    [Later] public static void NavigateToManageArtists() { }
    [Later] public static void NavigateToLabelInbox() { }
    [Later] public static void NavigateToSongProposals() { }
    [Later] public static void NavigateToLabelFinances() { }
    [Later] public static void NavigateToLabelReleaseWizard() { }
    [Later] public static void NavigateToLabelReleases() { }
}

public partial class MainViewModel
{
    public void NavigateToCreateLabel() => XamlManager.NavigateToCreateLabel();
    public void NavigateToLabelHub() => XamlManager.NavigateToLabelHub();
    public void ShowLevelRequirementsDialog() => Shell.Open(new LevelRequirementsDialogViewModel());
}
