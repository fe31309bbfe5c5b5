namespace KEL;

/// <summary>Where a press leads: into a branch, to another screen, or into the week.</summary>
public sealed partial class ActivitiesViewModel
{
    private static ActivitiesNavigationState? pendingReturnState;

    /// <summary>Another screen took over from the hub; closing it leads back here.</summary>
    public static bool HasPendingReturnState => pendingReturnState is not null;

    public static ActivitiesNavigationState? ConsumePendingReturnState()
    {
        var state = pendingReturnState;
        pendingReturnState = null;
        return state;
    }

    private void OnActivityClick(ActivityItemViewModel? entry)
    {
        if (entry is not { IsEnabled: true }) return;
        var row = entry.MenuData;
        switch (entry.Title)
        {
            case "Choose Your Path": UIMaster.TriggerCareerDecisionEvent(); break;
            case "Delete Songs": UIMaster.ShowDeleteSongsPopup(); break;
            case "Demo": HandOver(UIMaster.ShowDemoSelectionPopup); break;
            case PlayerActions.RequestFeatures: HandOver(() => UIMaster.ShowSongSelectionFeaturesPopup("Recorded")); break;
            case PlayerActions.CollaborateOnWrittenSongs: HandOver(() => UIMaster.ShowSongSelectionFeaturesPopup("Written")); break;
            case "Record Songs" when row.opensXaml: XamlManager.ShowRecordingPopup(); break;
            case "Remaster" when row.opensXaml: XamlManager.ShowRemasteringPopup(); break;
            case "Remix" when row.opensXaml: XamlManager.ShowRemixingPopup(); break;
            case "Schedule Release" when row.opensXaml: XamlManager.ShowReleaseWizardPopup(); break;
            case "Personal Studio" when row.opensXaml: XamlManager.ShowPersonalStudioManagement(); break;
            case "Create Sample via ZorezOruzi":
                pendingReturnState = BuildNavigationState();
                XamlManager.NavigateToZorezOruzi();
                break;
            case "Make a Music Video": HandOver(UIMaster.ShowDuvAvoziModal); break;
            case "Book Tour with Zuvadavazi" or "Cover Songs": HandleLastMenuAction(entry.Activity); break;
            default:
                if (row.lastMenu) HandleLastMenuAction(entry.Activity);
                else EnterSubmenu(row);
                break;
        }
    }

    private void OnGoBack()
    {
        if (!menuStack.TryPop(out var parent))
        {
            XamlManager.CloseActivitiesView();
            return;
        }
        (currentMenuLevel, currentMenuLink) = (parent.Level, parent.MenuLink);
        (GameManager.preMenuVariable1, GameManager.preMenuVariable2) = (parent.PreMenuVar1, parent.PreMenuVar2);
        LoadActivities();
    }

    private void EnterSubmenu(menulevels row)
    {
        var link = string.IsNullOrEmpty(row.FirstLink) ? row.Tag : row.FirstLink;
        if (string.IsNullOrEmpty(link))
        {
            Log.Warn("[ActivitiesViewModel] Missing menu link for submenu navigation.");
            return;
        }
        var (chosen, isTour) = (row.Desc ?? "", link == "Tour");
        menuStack.Push(new ActivitiesMenuState(currentMenuLevel, currentMenuLink, GameManager.preMenuVariable1, GameManager.preMenuVariable2, chosen));
        if (currentMenuLevel == 2 || currentMenuLevel == 3 && isTour) GameManager.preMenuVariable1 = chosen;
        if (currentMenuLevel == 3 || currentMenuLevel == 4 && isTour) GameManager.preMenuVariable2 = chosen;
        UIMaster.menuLink = currentMenuLink = link;
        currentMenuLevel = Math.Max(1, row.Level < 1 ? currentMenuLevel : row.Level) + 1;
        LoadActivities();
    }

    /// <summary>The activity is chosen: the hub closes, and the week begins.</summary>
    private void HandleLastMenuAction(Activity activity)
    {
        UIMaster.currentMenuLevel = currentMenuLevel;
        if (currentMenuLink != "") UIMaster.menuLink = currentMenuLink;
        UIMaster.ClearActiveItem();
        var item = new SceneObject("ActivityItem", UIMaster.ActiveButton).Add<Item>();
        activity.Fill(item);

        var isMarketplace = activity.Title == "Song Marketplace";
        if (isMarketplace || activity.Title is "Cover Songs" or "Book Tour with Zuvadavazi") pendingReturnState = BuildNavigationState();
        if (isMarketplace) item.ProcessItem();
        else XamlManager.CloseActivitiesViewThen(item.ProcessItem);
    }

    private void HandOver(Action open)
    {
        pendingReturnState = BuildNavigationState();
        XamlManager.SwitchToUGUI(skipAnimations: true);
        open();
    }

    private ActivitiesNavigationState BuildNavigationState() =>
        new(currentMenuLevel, currentMenuLink, GameManager.preMenuVariable1, GameManager.preMenuVariable2, [.. menuStack.Reverse()]);

    private void Restore(ActivitiesNavigationState state)
    {
        (currentMenuLevel, currentMenuLink) = (Math.Max(1, state.Level), state.MenuLink);
        foreach (var entry in state.Stack) menuStack.Push(entry);
        (GameManager.preMenuVariable1, GameManager.preMenuVariable2) = (state.PreMenuVar1, state.PreMenuVar2);
    }

    /// <param name="Chosen">The entry that led on from there.</param>
    public readonly record struct ActivitiesMenuState(int Level, string MenuLink, string PreMenuVar1, string PreMenuVar2, string Chosen);

    /// <param name="Stack">The way down, oldest first.</param>
    public sealed record ActivitiesNavigationState(int Level, string MenuLink, string PreMenuVar1, string PreMenuVar2, IReadOnlyList<ActivitiesMenuState> Stack);
}
