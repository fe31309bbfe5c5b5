namespace KEL;

/// <summary>What anybody may ask of home. It is built in the folder Home, which knows the features that it shows.</summary>
public partial class UIMaster
{
    /// <summary>The figures of the header have changed.</summary>
    public static partial void updateHeaderUI();

    /// <summary>The calendar has moved on; everything else stays.</summary>
    internal static partial void ShowDate();

    /// <summary>No turn runs: the player's view in place of the day's.</summary>
    public static partial void showGameViewActive();

    /// <summary>What was done on a page may have opened others.</summary>
    internal static partial void RefreshHomeEntries();

    public static partial void UpdateInviteNotifications();

    public static void RefreshInviteNotifications() => UpdateInviteNotifications();

    /// <summary>What the day has told.</summary>
    internal static partial void ShowDayLines();

    /// <summary>The activity that home offers in place of planning the week; "" for none.</summary>
    internal static partial string NextActivity();

    private static partial void SetLoadingIndicator(bool shown);
}
