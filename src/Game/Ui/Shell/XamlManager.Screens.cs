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
}
