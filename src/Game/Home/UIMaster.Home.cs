namespace KEL;

/// <summary>Home as the rest of the game sees it. Without a home screen nothing is shown.</summary>
public partial class UIMaster
{
    /// <summary>Invitations wait for an answer.</summary>
    public static bool HasInviteBadge => HomeScreen.instance is { SpecialIconNotify.Active: true };

    public static void HomeUI()
    {
        Log.Info("[UIMaster] HomeUI() called");
        HomeScreen.instance?.Refresh();
        SyncPlayerCharacterVisibility();
        if (GameManager.Career.activity is null)
            Scenery.RestoreHomeBreathingPose();
        KELSoundManager.Instance?.PlayBackgroundMusic();
    }

    public static partial void updateHeaderUI()
    {
        if (HomeScreen.instance is { } home)
            UiRefreshLog.Phase("total", home.Header.Refresh);
    }

    public static partial void UpdateInviteNotifications() => HomeScreen.instance?.UpdateInviteNotifications();

    /// <summary>The week begins: what led to it closes.</summary>
    public static void showGameViewLoading()
    {
        XamlManager.MainViewModel?.CloseAll();
        XamlManager.SwitchToUGUI();
        HomeScreen.instance?.GameView.Show(loading: true);
    }

    public static partial void showGameViewActive() => HomeScreen.instance?.GameView.Show(loading: false);

    /// <summary>The line that names the running activity.</summary>
    public static void SetStatus(string text)
    {
        GameManager._Item?.Running.Status = text;
        if (HomeScreen.instance is { } home)
            home.GameView.CurrentEventText.Text = text;
    }

    /// <summary>A turn begins: home is in front, and what must not be pressed now is off.</summary>
    public static void EnterTurnView()
    {
        if (HomeScreen.instance is not { } home)
            return;
        new ScreenTransition("Activities", "GameView").TransitionScreens();
        home.EnterTurn();
        SetLoadingIndicator(true);
    }

    public static void LeaveTurnView() => HomeScreen.instance?.LeaveTurn();

    /// <summary>Builds the legacy list of activities. Below its first level it goes on from a choice made elsewhere, and comes to the front.</summary>
    public static void showActivitiesMenu(int tLevel) => ShowActivities(tLevel, MenuPath.Last);

    internal static void ShowActivities(int tLevel, MenuPath path)
    {
        ActivityMenu.instance?.Show(tLevel, path);
        if (tLevel < 2 || !Views.IsHidden("Main", "Activities"))
            return;
        XamlManager.MainViewModel?.CloseAll();
        XamlManager.SwitchToUGUI();
        new ScreenTransition("GameView", "Activities").TransitionScreens();
    }

    /// <summary>The busy indicator of a running turn.</summary>
    private static partial void SetLoadingIndicator(bool shown)
    {
        if (HomeScreen.instance is { } home)
            home.GameView.LoadingIndicator.Active = shown;
    }

    internal static partial void RefreshHomeEntries() => HomeScreen.instance?.RefreshEntries();

    internal static partial void ShowDate() => HomeScreen.instance?.Header.ShowDate();

    internal static partial void ShowDayLines()
    {
        if (HomeScreen.instance is { } home)
            home.GameView.Lines = [.. TurnNews.Lines.Where(entry => entry.Kind == TurnNews.Line).Reverse()];  // messages have been read
    }

    internal static partial string NextActivity() => HomeScreen.instance?.StartButton.Due ?? "";
}
