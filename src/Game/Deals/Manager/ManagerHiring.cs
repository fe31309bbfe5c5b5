namespace KEL;

/// <summary>Takes managers on and lets them go; there is one at a time.</summary>
public static class ManagerHiring
{
    private const string Flag = "hasManager";

    private const int BestLevel = 3;

    /// <summary>Nobody works for the player, and nobody is left whom a beginner could pay.</summary>
    public static bool IsFirstOneMissing =>
        Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM Managers WHERE isHired = 1 OR Level = 1 AND COALESCE(isDeleted, 0) = 0)") == 0;

    /// <summary>Each level answers the player's call from the career stage of its number on.</summary>
    private static int LevelInReach => Math.Clamp(LevelsManager.LevelOfCareer, 1, BestLevel);

    /// <summary>The level of whoever would answer the player's call; none while the player knows somebody as good. The cheaper ones come first.</summary>
    public static int? LevelToFind => IsFirstOneMissing ? 1 : LevelInReach > 1 && Known(2) is null ? 2 : LevelInReach > 2 && Known(3) is null ? 3 : null;

    /// <summary>Why nobody new would answer now; none when somebody would. One of each level does a week, or the best would come for nothing.</summary>
    public static string? Silence => GameManager.Career.managerCalls.GetValueOrDefault(LevelToFind ?? 1) == GameManager.weekTotal
        ? "Nobody else answers this week. Try again next week." : null;

    /// <summary>The player looks for a new one by telephone.</summary>
    /// <returns>Why there is nobody new; none when there is.</returns>
    public static string? Call()
    {
        var level = LevelToFind ?? 1;
        if (Silence is { } reason)
            return reason;
        if (!ManagerGenerator.GenerateManager(level))
            return "Nobody's answering the phone. Try again.";
        GameManager.Career.managerCalls[level] = GameManager.weekTotal;
        return null;
    }

    /// <summary>Tasks, teams and campaigns need somebody better than a beginner can find.</summary>
    /// <param name="level">The least that will do.</param>
    public static string WhereToFind(int level) =>
        Known(level) is { } known ? $"{known.FirstName} {known.LastName} is level {known.Level}. You can hire them under Contacts."
        : LevelInReach < level ? $"From career stage {level}, you can find one under Contacts."
        : "You can find one under Contacts now.";

    private static Manager? Known(int level) =>
        Db.QueryFirstRecord<Manager>($"SELECT * FROM Managers WHERE Level >= ? AND {ContactRow.IsKnown} LIMIT 1", level);

    /// <summary>A manager is the dearest thing that a newcomer can press: the question says what for, and for how much.</summary>
    public static void AskToHire(int managerID, Action hire)
    {
        if (Db.QueryFirstRecord<Manager>("SELECT * FROM Managers WHERE ManagerID = ?", managerID) is not { } row)
            return;
        var manager = new ManagersItemModel(row);
        var part = ManagerPay.Percent(ManagerPay.PartOf(managerID));
        var pay = $"They cost {manager.PayText} every four weeks, plus {part} of what you earn. You first pay them on {ManagerPay.Next:MMMM d}.";
        var use = AchievementManager.playerStats.IsOnStage ? "Through them, you can book interviews that make you better known."
            : "They won't bring you any requests, and interviews only make you known as an artist.";
        Shell.Question($"Hire {manager.ManagerName}?",
            $"{use} {WorkOf(row)} {pay} {UIMaster.Cash}", "Hire", "Cancel", hire);
    }

    /// <summary>What they do without being asked, and what they can't do yet.</summary>
    private static string WorkOf(Manager manager)
    {
        if (manager.Level < ManagerTasks.LeastLevel)
            return "They can't do tasks or campaigns yet.";
        var tasks = !DoesTasks(manager) ? "They're too hands off for tasks."
            : $"They begin with {ManagerTasks.Most} tasks of their choice, such as posting for you.";
        return manager.Level < AlbumCampaignManager.LeastManagerLevel && AchievementManager.playerStats.IsOnStage ? tasks + " They can't do campaigns yet." : tasks;
    }

    internal static bool DoesTasks(Manager manager) =>
        manager.Level >= ManagerTasks.LeastLevel && !ManagerTraits.Of(manager.ManagerID).Exists(trait => trait.Name == ManagerTasks.HandsOff);

    /// <summary>Takes the place of whoever had it. A manager with some experience brings work along.</summary>
    public static void Hire(int managerID)
    {
        if (Db.QueryFirstRecord<Manager>("SELECT * FROM Managers WHERE ManagerID = ?", managerID) is not { IsHired: false } manager)
            return;
        var traits = ManagerTraits.Of(managerID).ConvertAll(trait => trait.Name);
        Db.InTransaction(() =>
        {
            if (Attributes.GetManager() is { } former)
                LetGo(former.ManagerID);
            Db.Execute("UPDATE Managers SET isHired = 1 WHERE ManagerID = ?", managerID);
            GameManager.Career.managerSince = GameManager.weekTotal;
            GameManager.CreateNewFlag(Flag);
            foreach (var trait in traits)
                GameManager.CreateNewFlag(trait.Replace(" ", "").ToLowerInvariant());
            if (DoesTasks(manager))
                CalendarService.GetRandomTasksOnManagerHire();
        });
    }

    /// <summary>With the manager goes all that runs through them. What stands in the calendar was promised, and stays.</summary>
    public static void Fire(int managerID) => Db.InTransaction(() => LetGo(managerID));

    private static void LetGo(int managerID)
    {
        ManagerPay.Pay(ManagerPay.Owed);
        Db.Execute("UPDATE Managers SET isHired = 0 WHERE ManagerID = ?", managerID);
        GameManager.RemoveFlag(Flag);
        CalendarService.DeleteAllTasks();
        Db.Execute("""
            DELETE FROM CampaignEvents WHERE AlbumCampaignID IN (SELECT AlbumCampaignID FROM AlbumCampaigns WHERE CampaignStatus = 'active');
            DELETE FROM AlbumCampaigns WHERE CampaignStatus = 'active';
            DELETE FROM ActiveAdvertising WHERE Status = 'active';
            DELETE FROM ManagerLogs;
            UPDATE CalendarEvents SET ManagerLogID = NULL
            """);
    }
}
