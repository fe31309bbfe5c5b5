/*
 * Opens the popularity page, the stage lists of songwriters and producers, and the question about
 * a feature request. Each call builds the view model and leaves showing it to Shell.
 */
namespace KEL;

public partial class XamlManager
{
    public static void NavigateToPopularity() => Shell.Open(new PopularityViewModel());

    /// <summary>The ladders of the side careers.</summary>
    public static void ShowSongwriterLevelRequirementsDialog() => ShowLevels(close => new SongwriterLevelRequirementsDialogViewModel(close));
    public static void ShowProducerLevelRequirementsDialog() => ShowLevels(close => new ProducerLevelRequirementsDialogViewModel(close));

    public static void ShowArtistFeatureRequestDialog(int inviteRowId) => Shell.Ask(() =>
    {
        // A request that can't be loaded gives Shell.Ask null in place of a dialog.
        if (FeatureRequest.Load(inviteRowId) is not { } request)
            return null;
        var dialog = new ArtistFeatureRequestViewModel(request);
        dialog.Closed += (_, _) => MainViewModel?.RefreshActivitiesInvites();
        return dialog;
    }, "ArtistFeatureRequestDialog");

    private static void ShowLevels(Func<Action, CareerLevelsDialogViewModel> create)
    {
        // Declared before it is assigned because the close action captures the variable and needs
        // the finished dialog when it runs.
        CareerLevelsDialogViewModel? dialog = null;
        Shell.Open(dialog = create(() => Shell.Leave(dialog!)));
    }
}
