namespace KEL;

/// <summary>The manager's salary. Every fourth week is a payday.</summary>
internal static class ManagerPay
{
    public const int WeeksInMonth = 4;

    /// <summary>What the manager is paid in so many weeks; 0 where that is no payday.</summary>
    public static float In(int weeks) => (GameManager.week + weeks) % WeeksInMonth == 0 && Attributes.GetManager() is { } manager
        ? Math.Clamp(GameManager.weekTotal + weeks - GameManager.Career.managerSince, 1, WeeksInMonth) * manager.WeeklySalary : 0;

    /// <summary>What a manager who goes today has earned since the last payday, a week's salary at least.</summary>
    public static float Owed => Attributes.GetManager() is { } manager
        ? Math.Clamp(GameManager.weekTotal - GameManager.Career.managerSince, 1, Math.Max((GameManager.week - 1) % WeeksInMonth, 1)) * manager.WeeklySalary : 0;

    public static void Pay(float amount)
    {
        Finances.managerSalary += amount;
        Finances.managerSalaryLY += amount;
        Attributes.AddToMoney(-amount, Finances.Manager);
    }
}
