namespace KEL;

/// <summary>What a feature declares of one way from home to a screen.</summary>
internal sealed record HomeDoor(int Order, string Title, string Detail, string Icon, Action Open, string Group,
    Func<bool>? IsThere, Func<int>? Count, Func<string>? News, Func<HomeProgress>? Progress = null, Func<HomeState>? State = null);

/// <summary>What is to be done there, and how far it has come.</summary>
/// <param name="Of">0 for what is done at once.</param>
/// <param name="Beside">What can be done meanwhile.</param>
public sealed record HomeProgress(string Icon, int Done = 0, int Of = 0, string Beside = "");

/// <param name="Figure">The one that counts most.</param>
/// <param name="Warning">What the player must not overlook.</param>
public sealed record HomeState(string Text, string Figure, string Warning);

/// <summary>One screen that home leads to. It stops the days of a running turn until it closes.</summary>
public sealed class HomeEntry : UiButton
{
    private readonly HomeDoor door;

    internal HomeEntry(HomeDoor door, SceneObject list) : base(door.Title, list)
    {
        (this.door, Text, Detail, Icon) = (door, door.Title, door.Detail, door.Icon);
        Clicked.Add(UIMaster.PauseGame);
        Clicked.Add(door.Open);
        // Whatever hasn't opened doesn't stop the days.
        Clicked.Add(Shell.GoOn);
    }

    public string Icon { get; private set => Change(ref field, value); }

    /// <summary>What is new there, or else what it is.</summary>
    public string Detail { get; private set => Change(ref field, value); }

    /// <summary>How it stands there, at the row's end.</summary>
    public string Figure { get; private set => Change(ref field, value); } = "";

    public string Warning { get; private set => Change(ref field, value); } = "";

    /// <summary>How much waits there for the player.</summary>
    public int Count { get; private set => Change(ref field, value); }

    /// <summary>How many steps it takes, and how many are done; none for most.</summary>
    public int Steps { get; private set => Change(ref field, value); }

    public int Done { get; private set => Change(ref field, value); }
    public string Beside { get; private set => Change(ref field, value); } = "";

    /// <summary>The entry leads on to the career's next stage.</summary>
    public bool IsNext => door.Progress is not null;

    /// <summary>The name of its group, over the first of each.</summary>
    public string Caption { get; private set => Change(ref field, value); } = "";

    /// <summary>Fills a list with the doors that were declared for it, group by group.</summary>
    internal static void AddAll(IEnumerable<HomeDoor> doors, SceneObject list)
    {
        foreach (var door in doors.GroupBy(door => door.Group).OrderBy(group => group.Min(door => door.Order)).SelectMany(group => group.OrderBy(door => door.Order)))
            _ = new HomeEntry(door, list);
    }

    /// <summary>Shows the entries of a list as the career stands.</summary>
    /// <returns>Whether there is any.</returns>
    internal static bool Refresh(SceneObject list)
    {
        string? group = null;
        foreach (var entry in list.Children.OfType<HomeEntry>())
        {
            entry.Active = Loop.Ask(entry.Refresh, without: false);
            if (!entry.Active)
                continue;
            entry.Caption = entry.door.Group == group ? "" : entry.door.Group;
            group = entry.door.Group;
        }
        return group is not null;
    }

    /// <returns>Whether it is there.</returns>
    private bool Refresh()
    {
        if (door.IsThere?.Invoke() == false)
            return false;
        (Detail, Count) = (door.News?.Invoke() is { Length: > 0 } news ? news : door.Detail, door.Count?.Invoke() ?? 0);
        if (door.State?.Invoke() is { } state)
            (Detail, Figure, Warning) = (state.Text != "" ? state.Text : door.Detail, state.Figure, state.Warning);
        if (door.Progress?.Invoke() is { } progress)
            (Icon, Done, Steps, Beside) = (progress.Icon, progress.Done, progress.Of, progress.Beside);
        return true;
    }
}
