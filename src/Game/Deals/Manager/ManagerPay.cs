namespace KEL;

/// <summary>The manager's salary. Every fourth week is a payday.</summary>
internal static class ManagerPay
{
    public const int WeeksInMonth = 4;

    /// <summary>What the manager is paid in so many weeks; 0 where that is no payday.</summary>
    public static float In(int weeks) => (GameManager.week + weeks) % WeeksInMonth == 0 && Attributes.GetManager() is { } manager
        ? Math.Clamp(GameManager.weekTotal + weeks - GameManager.Career.managerSince, 1, WeeksInMonth) * manager.WeeklySalary : 0;
}
