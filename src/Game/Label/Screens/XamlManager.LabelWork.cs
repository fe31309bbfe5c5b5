namespace KEL;

/// <summary>The doors to what the label's acts do, and to what comes of it.</summary>
public partial class XamlManager
{
    public static void NavigateToManageArtists() => Shell.Open(main => new ManageArtistsViewModel(main));
    public static void NavigateToLabelInbox() => Shell.Open(main => new InboxViewModel(main));
    public static void NavigateToSongProposals() => Shell.Open(new SongProposalsViewModel());
    public static void NavigateToLabelFinances() => Shell.Open(main => new LabelFinancesViewModel(main));
    public static void NavigateToLabelReleaseWizard() => Shell.Open(main => new LabelReleasesViewModel(main));
    public static void NavigateToLabelReleases() => Shell.Open(new LabelReleasesSimpleViewModel());

    /// <summary>An act's terms: to renew them in their last days, or to end them for a fee.</summary>
    [Later] public static void ShowContractReview(int bandId) { }
}
