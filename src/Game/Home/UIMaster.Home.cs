namespace KEL;

/// <summary>Home as the rest of the game sees it. Without a home screen nothing is shown.</summary>
public partial class UIMaster
{
    /// <summary>Keeps the button whose turn runs, when the menu that made it is rebuilt.</summary>
    public static SceneObject ActiveButton => field.OrNone() ?? (field = new SceneObject("ActiveButton"));

    /// <summary>The button of the last turn has done its work. A running turn keeps its own.</summary>
    public static void ClearActiveItem()
    {
        if (GameManager.currentState == GameManager.State.Loading) return;
        GameManager._Item = null;
        foreach (var button in ActiveButton.Children) button.DestroyNow();
    }

    /// <summary>Invitations wait for an answer.</summary>
    public static bool HasInviteBadge => HomeScreen.instance is { SpecialIconNotify.Active: true };

    public static void HomeUI()
    {
        Log.Info("[UIMaster] HomeUI() called");
        HomeScreen.instance?.Refresh();
        SyncPlayerCharacterVisibility();
        if (GameManager.Career.activity is null) Scenery.RestoreHomeBreathingPose();
        KELSoundManager.Instance?.PlayBackgroundMusic();
    }

    public static void updateHeaderUI()
    {
        if (HomeScreen.instance is not { } home) return;
        using (UiRefreshLog.Phase("total")) home.Header.Refresh();
    }

    public static void UpdateInviteNotifications() => HomeScreen.instance?.UpdateInviteNotifications();
    public static void RefreshInviteNotifications() => UpdateInviteNotifications();

    /// <summary>The week begins: what led to it closes.</summary>
    public static void showGameViewLoading()
    {
        XamlManager.MainViewModel?.CloseAll();
        XamlManager.SwitchToUGUI();
        HomeScreen.instance?.GameView.Show(loading: true);
    }

    public static void showGameViewActive() => HomeScreen.instance?.GameView.Show(loading: false);

    /// <summary>The line that names the running activity.</summary>
    public static void SetStatus(string text)
    {
        if (HomeScreen.instance is { } home) home.GameView.CurrentEventText.Text = text;
    }

    /// <summary>A turn begins: home is in front, and what must not be pressed now is off.</summary>
    public static void EnterTurnView()
    {
        if (HomeScreen.instance is not { } home) return;
        new ScreenTransition("Activities", "GameView").TransitionScreens();
        home.EnterTurn();
        SetLoadingIndicator(true);
    }

    public static void LeaveTurnView() => HomeScreen.instance?.LeaveTurn();

    /// <summary>Builds the legacy list of activities. Below its first level it goes on from a choice made elsewhere, and comes to the front.</summary>
    public static void showActivitiesMenu(int tLevel)
    {
        ActivityMenu.instance?.Show(tLevel);
        if (tLevel < 2 || !Views.IsHidden("Main", "Activities")) return;
        XamlManager.MainViewModel?.CloseAll();
        XamlManager.SwitchToUGUI();
        new ScreenTransition("GameView", "Activities").TransitionScreens();
    }

    /// <summary>The busy indicator of a running turn.</summary>
    private static void SetLoadingIndicator(bool shown)
    {
        if (HomeScreen.instance is { } home) home.GameView.LoadingIndicator.Active = shown;
    }
}
