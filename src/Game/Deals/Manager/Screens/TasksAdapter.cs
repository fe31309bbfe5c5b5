/*
 * Offers the manager's tasks as switches that assign or remove a task as soon as they are pressed.
 * The adapter builds a model for each offered task, and the model's IsOn setter passes the change
 * to ManagerTasks or takes it back.
 */
namespace KEL;

/// <summary>Every task with its switch, which counts at once.</summary>
public sealed class TasksAdapter : UiElement
{
    public TasksAdapter(SceneObject screen) : base(nameof(TasksAdapter), screen) => FetchData();

    public IReadOnlyList<TasksModel> Data { get; private set => Change(ref field, value); } = [];

    public void FetchData() => Data = [.. ManagerTasks.Offered.Select(task => new TasksModel(task, Attributes.hasTask(task.TaskType ?? "")))];
}

public sealed class TasksModel(AvailableTasks row, bool isAssigned) : Observable
{
    private bool isOn = isAssigned;

    public string ToggleItem => row.Task ?? "";
    public string Desc => row.TaskDesc + Caveat;
    public string TaskType => row.TaskType ?? "";
    public int TaskID => row.TaskID;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (!Change(ref isOn, value))
                return;
            // Reached only on a real change, so setting the same value twice assigns nothing
            // twice.
            if (!value)
                ManagerTasks.Remove(TaskType);
            else if (!ManagerTasks.Assign(TaskID, TaskType))
                Refuse();
        }
    }

    /// <summary>
    /// The first case that fits wins; an artist with any chance of a feature gets no caveat.
    /// </summary>
    private string Caveat => TaskType != PlayerActions.CollaborationTask ? ""
        : !AchievementManager.playerStats.IsOnStage ? " Only artists are asked."
        : PlayerActions.FeatureRequestChance(managerAsks: true) > 0 ? ""
        : " This only helps once more people know you.";

    /// <summary>The switch that was pressed listens again only when it has done its own work.</summary>
    private void Refuse()
    {
        // Changes the field rather than IsOn, so that ManagerTasks.Remove isn't called for a task
        // that was never assigned.
        MainThreadDispatcher.Instance.Enqueue(() => Change(ref isOn, false, nameof(IsOn)));
        UIMaster.ShowPopupNoPause("Warning", $"You can only assign up to {ManagerTasks.Most} tasks at a time.");
    }
}
