namespace KEL;

/// <summary>What a manager is paid: a part of all that comes in, and a salary. Every fourth week begins with a payday, for the weeks since the last one.</summary>
internal static class ManagerPay
{
    public const int WeeksInMonth = 4;

    /// <summary>Told on a payday before the first interview: none comes by itself.</summary>
    internal const string PaidForNothing =
        "Your manager has been paid, but you have no interviews booked. You book them yourself: press Manager on the home screen, then Media.";

    /// <summary>The Sunday on which a salary is due next. A year's last weeks are paid for in the next one.</summary>
    public static DateTime Next
    {
        get
        {
            var week = GameManager.week + WeeksInMonth - 1 - GameManager.week % WeeksInMonth;
            return week <= GameCalendar.WeeksIn(GameManager.year) ? GameCalendar.DateOf(week, GameManager.year, 7)
                : GameCalendar.DateOf(WeeksInMonth - 1, GameManager.year + 1, 7);
        }
    }

    /// <summary>A whole month's salary; 0 without a manager.</summary>
    public static float OfMonth => WeeksInMonth * Attributes.GetManager()?.WeeklySalary ?? 0;

    /// <summary>What the manager is paid in so many weeks; 0 where that is no payday.</summary>
    public static float In(int weeks) =>
        GameCalendar.DayOf(GameCalendar.DateOf(GameManager.week + weeks, GameManager.year, 1)).Week % WeeksInMonth == 0 ? For(WeeksInMonth, weeks) : 0;

    /// <summary>What a manager who goes today has earned since the last payday, a week's salary at least.</summary>
    public static float Owed => For(GameManager.week % WeeksInMonth);

    /// <summary>What a manager keeps of all that comes in, in percent. Sticky fingers take more than was agreed.</summary>
    public static decimal PartOf(int managerID) => Db.ExecuteScalar<decimal>("SELECT CutPercentage FROM Managers WHERE ManagerID = ?", managerID)
        + (ManagerTraits.Of(managerID).Exists(trait => trait.Name == "Sticky Fingers") ? 10 : 0);

    /// <summary>A manager's part reads the same wherever it is named.</summary>
    public static string Percent(decimal part) => Math.Round(part).ToString() + "%";

    /// <summary>Every fourth week costs the salary of the weeks since the last payday, whatever is left of the cash.</summary>
    public static void PayDue()
    {
        if (In(0) is not (> 0 and var amount))
            return;
        Pay(amount);
        if (AchievementManager.playerStats.IsOnStage && !AchievementManager.playerStats.hasSuccessfulMediaAppearance && new CalendarService(GameCalendar.Today).GetFutureMediaAppointments().Count == 0)
            TurnNews.TellLine("user-tie", PaidForNothing, NewsWeight.Lasting);
    }

    public static void Pay(float amount)
    {
        Finances.managerSalary += amount;
        Finances.managerSalaryLY += amount;
        Attributes.AddToMoney(-amount, Finances.Manager);
    }

    /// <summary>Nobody is paid for weeks before they came, nor goes with nothing.</summary>
    private static float For(int most, int ahead = 0) => Attributes.GetManager() is { } manager
        ? Math.Max(Math.Min(GameManager.weekTotal + ahead - GameManager.Career.managerSince, most), 1) * manager.WeeklySalary : 0;
}
