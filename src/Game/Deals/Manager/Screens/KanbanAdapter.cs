/*
 * Fills one column of the manager's task board with cards. The category given to the constructor
 * decides whether FetchTasksMethod reads the available tasks or the manager's logs. SetTasks then
 * fills up with empty cards and replaces Data as a whole, so a caller can also supply its own
 * texts.
 */
namespace KEL;

/// <summary>A column of the task board. It has room for four cards even when there are fewer.</summary>
public sealed class KanbanAdapter : UiElement
{
    public const string ToDo = "To Do", InProgress = "In Progress", Completed = "Completed";

    private const int LeastCards = 4;

    public KanbanAdapter(string taskCategory, SceneObject board) : base(taskCategory, board)
    {
        this.taskCategory = taskCategory;
        // Needs taskCategory, which is set just before.
        FetchTasksMethod();
    }

    public string taskCategory { get; }

    public IReadOnlyList<KanbanTaskModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>
    /// Data is never empty after a fetch, so its count says nothing; only a card with text is a
    /// note.
    /// </summary>
    public bool HasNotes => Data.Any(card => card.TaskDesc != "");

    public void FetchTasksMethod() => SetTasks(taskCategory switch
    {
        ToDo => CalendarService.GetAvailableTasks().Select(task => task.TaskToDo ?? ""),
        InProgress => Logs(InProgress).Select(log => log.LogEntry),
        _ => Logs(Completed).Select(Describe)
    });

    public void SetTasks(IEnumerable<string> tasks)
    {
        List<string> cards = [.. tasks];
        // One task gets three empty cards, while six tasks stay six: this sets a minimum, not a
        // limit.
        while (cards.Count < LeastCards)
            cards.Add("");
        Data = [.. cards.Select(text => new KanbanTaskModel(text))];
    }

    private static List<ManagerLog> Logs(string status) => Db.Query<ManagerLog>("SELECT * FROM ManagerLogs WHERE LogStatus = ? ORDER BY LogID DESC", status);

    private static string Describe(ManagerLog log)
    {
        if (log.LogTag != "Media")
            return log.LogEntry;
        // The log's id links it to its event. While the event exists, "Scheduled Interview for
        // 'X'." becomes "Interview for 'X'.".
        var isInCalendar = Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM CalendarEvents WHERE ManagerLogID = ?)", log.LogID) == 1;
        return log.LogEntry.Replace("Scheduled ", "") + (isInCalendar ? "" : " Appearance");
    }
}

/// <param name="TaskDesc">Empty where there is only room for a card.</param>
public sealed record KanbanTaskModel(string TaskDesc);
