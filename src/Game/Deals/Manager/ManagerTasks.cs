namespace KEL;

/// <summary>What a manager does without being asked each time: up to three tasks, chosen by the player.</summary>
public static class ManagerTasks
{
    public const int Most = 3;
    public const int LeastLevel = 2;
    public const string HandsOff = "Hands Off";

    /// <summary>In the order of the catalogue. Only artists are asked for features; whoever was one can still take that task back.</summary>
    public static List<AvailableTasks> Offered => Catalogue.Query<AvailableTasks>("SELECT * FROM managertasks").FindAll(task =>
        task.TaskType != PlayerActions.CollaborationTask || AchievementManager.playerStats.IsOnStage || Attributes.hasTask(task.TaskType));

    public static int Count => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM assignedtasks");

    /// <summary>One that was given already isn't given twice.</summary>
    /// <returns>False when there is no room for another.</returns>
    public static bool Assign(int taskID, string taskType)
    {
        if (Count >= Most)
            return false;
        if (!Attributes.hasTask(taskType))
            CalendarService.AssignTask(taskID, taskType);
        return true;
    }

    /// <summary>What the manager was doing for it ends, too.</summary>
    public static void Remove(string taskType)
    {
        Db.Execute("DELETE FROM assignedtasks WHERE TaskType = ?", taskType);
        Db.Execute("DELETE FROM ManagerLogs WHERE LogStatus = 'In Progress' AND (TaskType = ?1 OR LogTag = ?1)", taskType);
    }
}
