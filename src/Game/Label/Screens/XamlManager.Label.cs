/*
 * Opens the label's screens through Shell, either with a factory that receives the main view model
 * or with a finished view model for screens that don't need it. The methods take no arguments, so
 * that view models can pass them directly as command actions, as the song proposals do.
 */
namespace KEL;

/// <summary>The doors to the own label's screens. Each lies over the one that opened it, and gives that back.</summary>
public partial class XamlManager
{
    public static void NavigateToCreateLabel() => Shell.Open(main => new CreateLabelViewModel(main));
    public static void NavigateToLabelHub() => Shell.Open(main => new LabelHubViewModel(main));
    public static void NavigateToScouting() => Shell.Open(main => new ScoutingViewModel(main));

    public static void NavigateToManageArtists() => Shell.Open(main => new ManageArtistsViewModel(main));
    public static void NavigateToLabelInbox() => Shell.Open(main => new InboxViewModel(main));
    /// <summary>
    /// The view model is built before Shell.Open is called, so its first query has already run by
    /// then.
    /// </summary>
    public static void NavigateToSongProposals() => Shell.Open(new SongProposalsViewModel());
    public static void NavigateToLabelFinances() => Shell.Open(main => new LabelFinancesViewModel(main));
    public static void NavigateToLabelReleaseWizard() => Shell.Open(main => new LabelReleasesViewModel(main));
    public static void NavigateToLabelReleases() => Shell.Open(new LabelReleasesSimpleViewModel());
}
