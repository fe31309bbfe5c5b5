/*
 * Offers static entry points for opening screens, popups and result pages, so that a caller needs
 * no XamlManager object. The bodies are empty, and ShowEventCardDialogQueued answers false
 * whatever event it gets, so that answer tells nothing about the event. The result popup for a
 * song takes its title, qualities and credits as plain values, next to the song's id.
 */
namespace KEL;

/// <summary>One method for each markup screen and dialog that the rest of the game opens.</summary>
public partial class XamlManager
{
    [Later] public static bool ShowEventCardDialogQueued(GameEvent gameEvent, PlaceholderContext? priorContext = null) => false;
    [Later] public static void ShowEventCardDialog(GameEvent gameEvent) { }
    [Later] public static void NavigateToActivities() { }
    [Later] public static void NavigateToMarketplace() { }
    [Later] public static void NavigateToSongsCatalog() { }
    [Later] public static void NavigateToZeroRiziCharts() { }
    [Later] public static void ShowPersonalStudioManagement() { }
    [Later] public static void ShowRecordingPopup() { }
    [Later] public static void ShowRecordingPopupForRelease(string kind) { }
    [Later] public static void ShowRecordingMixerFromItem() { }
    [Later] public static void ShowRemasteringPopup() { }
    [Later] public static void ShowRemixingPopup() { }
    [Later] public static void ShowReleaseWizardPopup() { }
    [Later] public static void ShowSongResultsPopup(string songTitle, int lyricsQuality, int melodyQuality, int overallQuality, string theme, string topic, string genre, string songwriter, int songId) { }
    [Later] public static void ShowRemixResultsFromItem() { }
    [Later] public static void ShowRemasterResultsFromItem() { }
}
