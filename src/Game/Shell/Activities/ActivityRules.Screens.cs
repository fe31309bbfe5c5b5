/*
 * Pairs titles of activities with the methods that open their screens. A row of the menu is
 * matched to a method by its title alone, and LaterAttribute then judges that method, which is not
 * called for it.
 */
namespace KEL;

/// <summary>Activities that open a screen. While a screen is still to come, its activity is locked.</summary>
public sealed partial class ActivityRules
{
    /// <summary>
    /// Keys must equal the row's Desc to the letter, case included. The values are plain delegates,
    /// so a caller has to cast one before invoking it.
    /// </summary>
    private static readonly Dictionary<string, Delegate> Screens = new()
    {
        ["Write Songs (solo)"] = UIMaster.ShowNewSongWritten,
        ["Write with the Band"] = UIMaster.ShowNewSongWritten,
        ["Song Marketplace"] = XamlManager.NavigateToMarketplace,
        ["Cover Songs"] = UIMaster.ShowCoverArtists,
        ["Record Songs"] = XamlManager.ShowRecordingPopup,
        ["Remix"] = XamlManager.ShowRemixingPopup,
        ["Remaster"] = XamlManager.ShowRemasteringPopup,
        ["Schedule Release"] = XamlManager.ShowReleaseWizardPopup,
        ["Request Features for Recorded Songs"] = UIMaster.ShowSongSelectionFeaturesPopup,
        ["Collaborate on Written Songs"] = UIMaster.ShowSongSelectionFeaturesPopup,
        ["Demo"] = UIMaster.ShowDemoSelectionPopup,
        ["Create Sample via ZorezOruzi"] = XamlManager.NavigateToZorezOruzi,
        ["Personal Studio"] = XamlManager.ShowPersonalStudioManagement,
        ["Make a Music Video"] = UIMaster.ShowDuvAvoziModal,
        ["Book Tour with Zuvadavazi"] = UIMaster.ShowZuvadaVazi,
        ["Free Gifts"] = PlayerActions.ReceiveGift,
    };

    /// <summary>
    /// False for a title without an entry; a missing Desc is looked up as "", which has none.
    /// </summary>
    private static bool OpensMissingScreen(menulevels row) =>
        Screens.TryGetValue(row.Desc ?? "", out var open) && LaterAttribute.Marks(open);
}
