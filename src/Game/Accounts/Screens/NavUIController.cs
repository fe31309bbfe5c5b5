namespace KEL;

/// <summary>Where the account screens lead when something has worked.</summary>
public static class NavUIController
{
    /// <summary>Nothing when the player has left the screen meanwhile.</summary>
    public static void OnLoginSuccess()
    {
        if (Scene.First<LoginUIController>() is null || CloudAuthManager.Instance is not { IsLoggedIn: true, IsAnonymous: false })
            return;
        LeaveAll();
        Shell.Open<ProfileUIController>();
    }

    public static void OnRegisterSuccess() => OnLoginSuccess();

    public static void OnLogoutSuccess()
    {
        if (Scene.First<ProfileUIController>() is null)
            return;
        LeaveAll();
        Shell.Open<LoginUIController>();
    }

    public static void OnClickUpdateUsername() => Shell.Open<UpdateDisplayNameController>();

    private static void LeaveAll()
    {
        foreach (var screen in Scene.All<AccountScreen>())
            Shell.Leave(screen);
    }
}
