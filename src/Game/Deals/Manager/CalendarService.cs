/*
 * Finds a free day for an appearance and keeps the manager's log and task list. The instance
 * methods count from targetDate, which is fixed per instance; the static ones for logs and tasks
 * work straight on the database. GetNextAvailableDate checks the schedule word with IsSchedule,
 * gets the full days from Promises and tests each day with Fits, so both helpers must know the
 * same words.
 */
namespace KEL;

/// <summary>Free days in the booking calendar, and what the player's manager is working on.</summary>
public class CalendarService(DateTime targetDate)
{
    public DateTime targetDate { get; } = targetDate;

    /// <param name="schedule">"daily", "everyday", "weekdays", "weekends", "monthly" or a weekday's name.</param>
    /// <returns>The smallest date when there is none.</returns>
    public DateTime GetNextAvailableDate(string schedule)
    {
        var start = targetDate.AddDays(Rand.Int(7, 15));
        // The window covers a month, both ends included: a start on 10 March ends on 9 April. It
        // therefore holds just one first of the month, so a "monthly" outlet has a single chance
        // and gets DateTime.MinValue if that day is full.
        var end = start.AddMonths(1).AddDays(-1);
        Log.Info($"Searching for next available date from {start:d} to {end:d}");
        // Fits answers false to an unknown word on any day, so without this check a misspelt
        // schedule would look like a full calendar.
        if (!IsSchedule(schedule))
        {
            Log.Warn("Invalid schedule type: " + schedule);
            return DateTime.MinValue;
        }
        var booked = Promises.FullDays(start, end);
        for (var date = start; date <= end; date = date.AddDays(1))
        {
            // Only the date part is compared, since targetDate may carry a time of day.
            if (!booked.Contains(date.Date) && Fits(date, schedule))
                return date;
        }

        Log.Info("No available date found within the current and next month span.");
        return DateTime.MinValue;
    }

    /// <summary>
    /// Each media booking becomes a brief promise that begins and ends on the same day; other
    /// bookings are skipped.
    /// </summary>
    internal static IEnumerable<Promise> Appearances(DateTime from, DateTime to) =>
        GameCalendar.Booked(from, to).Where(row => row.ThirdPartyType == "Media").Select(row =>
        {
            var day = GameCalendar.FromSeconds(row.EventDate);
            return new Promise(row.EventType ?? "Appearance", row.EventName, day, day) { IsBrief = true };
        });

    /// <summary>The outlets that have a date with the player, however far ahead.</summary>
    public List<string> GetFutureMediaAppointments() =>
        [.. GameCalendar.Booked(targetDate, DateTime.MaxValue).Where(row => row.ThirdPartyType == "Media").Select(row => row.ThirdPartyID?.ToString() ?? "")];

    /// <returns>The entry's id.</returns>
    public static int CreateManagerLog(string log, string? logTag = null, string? taskType = null)
    {
        Db.Execute("INSERT INTO ManagerLogs (LogEntry, LogStatus, TaskType, LogTag) VALUES (?, ?, ?, ?)", log, "In Progress", taskType, logTag);
        // The id has to be read straight after the insert, because another insert would replace
        // it. OnManagerActionCompleted needs it to close the entry.
        return (int)Db.getLastInsertRowId();
    }

    public static void OnManagerActionCompleted(int LogID) =>
        Db.Execute("UPDATE ManagerLogs SET LogStatus = ? WHERE LogID = ?", "Completed", LogID);

    public static void DeleteAllTasks() => Db.Execute("DELETE FROM assignedtasks");

    public static void GetRandomTasksOnManagerHire()
    {
        DeleteAllTasks();
        // Sorting by random keys shuffles the offer, so Take never picks the same entry twice. If
        // fewer than ManagerTasks.Most are offered, all of them are assigned.
        foreach (var task in ManagerTasks.Offered.OrderBy(_ => Rand.Int(0, int.MaxValue)).Take(ManagerTasks.Most))
            AssignTask(task.TaskID, task.TaskType);
    }

    public static int AssignTask(int TaskID, string? taskType)
    {
        Db.Execute("INSERT INTO assignedtasks (TaskID, TaskType) VALUES (?, ?)", TaskID, taskType);
        return (int)Db.getLastInsertRowId();
    }

    public static List<AvailableTasks> GetAvailableTasks()
    {
        var assigned = Db.Query<AssignedTask>("SELECT * FROM assignedtasks");
        if (assigned.Count == 0)
            Log.Warn("No tasks found in 'assignedtasks' table.");
        var tasks = new List<AvailableTasks>();
        foreach (var row in assigned)
        {
            // The details come from the catalogue by TaskID. An assigned row without a match is
            // logged and left out, so the result can be shorter than the assigned list.
            if (Catalogue.QueryFirstRecord<AvailableTasks>("SELECT * FROM managertasks WHERE TaskID = ?", row.TaskID) is { } task)
                tasks.Add(task);
            else
                Log.Warn("No matching record found in 'managertasks' for TaskID: " + row.TaskID);
        }
        return tasks;
    }

    /// <summary>
    /// Case doesn't matter, and weekdays must be the full English names of DayOfWeek: "monday"
    /// passes, "Mon" doesn't.
    /// </summary>
    internal static bool IsSchedule(string schedule) =>
        schedule.ToLowerInvariant() is "everyday" or "daily" or "weekdays" or "weekends" or "monthly"
        || Enum.GetNames<DayOfWeek>().Contains(schedule, StringComparer.OrdinalIgnoreCase);

    /// <summary>Whether an outlet of this schedule has a place on a day; none of an unknown one.</summary>
    internal static bool Fits(DateTime date, string schedule) => schedule.ToLowerInvariant() switch
    {
        "everyday" or "daily" => true,
        "weekdays" => date.DayOfWeek is not (DayOfWeek.Saturday or DayOfWeek.Sunday),
        "weekends" => date.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday,
        "monthly" => date.Day == 1,
        _ => string.Equals(date.DayOfWeek.ToString(), schedule, StringComparison.OrdinalIgnoreCase)
    };
}
