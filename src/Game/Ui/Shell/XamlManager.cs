namespace KEL;

/// <summary>
/// Decides which of the two screen layers is in front, and opens markup screens and dialogs for the rest of the game.
/// Its operations are static, so that the simulation can call them whether or not a screen exists.
/// </summary>
public partial class XamlManager : SceneComponent
{
    public enum UIMode { UGUI, Xaml, XamlOverlay }

    public static XamlManager? Instance { get => field.OrNone(); set; }
    public static UIMode CurrentMode { get; set; }
    public static bool IsXamlActive { get; set; }
    public static bool IsAnimating { get; set; }

    /// <summary>The root view model; none before the markup layer has started.</summary>
    public static MainViewModel? MainViewModel => Machine.Markup.DataContext as MainViewModel;

    public static MainViewModel? GetMainViewModel() => MainViewModel;

    [Later] public static void SwitchToXaml() { }
    [Later] public static void SwitchToUGUI(bool skipAnimations = false) { }
    [Later] public static void ToggleUIMode() { }
    [Later] public static void SmartUITransition(UIMode targetMode, string caller) { }
    [Later] public static void ShowGameTransitionOverlay() { }
    [Later] public static void HideGameTransitionOverlay() { }
    [Later] public static void PlayButtonClickSound() { }
    [Later] public static bool ShowEventCardDialogQueued(GameEvent gameEvent, PlaceholderContext? priorContext = null) => false;
    [Later] public static void ShowEventCardDialog(GameEvent gameEvent) { }
    [Later] public static void NavigateToActivities() { }
    [Later] public static void NavigateToMarketplace() { }
    [Later] public static void NavigateToSongsCatalog() { }
    [Later] public static void NavigateToZeroRiziCharts() { }
}
