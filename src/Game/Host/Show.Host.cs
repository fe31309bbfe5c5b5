namespace KEL;

/// <summary>Screens of the host application, which works on the career's database while it shows them.</summary>
public static partial class Show
{
    private static bool isHostLoadingGearVisible;

    /// <summary>Saves the career, hands its database over and asks for the screen. Without a host there is none.</summary>
    public static void OpenHostScreen(string screenName)
    {
        if (HostBridge.Transport is null || !GameManager.SaveNow())
            return;
        Db.CloseConnection();
        DBLockManager.UnlockDB();
        HostEventSender.Send("SaveGameNumber", new SaveGameNumberPayload(GameManager.savefileNum, $"Save {GameManager.savefileNum}"), "SaveGameNumber");
        HostEventSender.Send("OpenScreen", new ScreenPayload(screenName, new ScreenProps()), "open" + screenName);
    }

    public static void OnHostScreenClosed()
    {
        DBLockManager.LockDB();
        HideHostLoadingGear();
    }

    public static void ShowHostLoadingGear() => SetHostLoadingGear(true);
    public static void HideHostLoadingGear() => SetHostLoadingGear(false);

    private static void SetHostLoadingGear(bool isVisible)
    {
        if (isHostLoadingGearVisible == isVisible)
            return;
        isHostLoadingGearVisible = isVisible;
        var message = isVisible ? "ShowLoadingGear" : "HideLoadingGear";
        HostEventSender.Send(message, callbackId: message);
    }
}
