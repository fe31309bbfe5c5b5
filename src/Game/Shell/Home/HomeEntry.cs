namespace KEL;

/// <summary>What a feature declares of one way from home to a screen.</summary>
internal sealed record HomeDoor(int Order, string Title, string Detail, string Icon, Action Open, string Group, Func<bool>? IsThere, Func<int>? Count, Func<string>? News);

/// <summary>One screen that home leads to. It stops the days of a running turn until it closes.</summary>
public sealed class HomeEntry : UiButton
{
    private readonly HomeDoor door;

    internal HomeEntry(HomeDoor door, SceneObject list) : base(door.Title, list)
    {
        (this.door, Text, Detail) = (door, door.Title, door.Detail);
        Clicked.Add(UIMaster.PauseGame);
        Clicked.Add(door.Open);
    }

    public string Icon => door.Icon;

    /// <summary>What is new there, or else what it is.</summary>
    public string Detail { get; private set => Change(ref field, value); }

    /// <summary>How much waits there for the player.</summary>
    public int Count { get; private set => Change(ref field, value); }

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
            var door = entry.door;
            entry.Active = door.IsThere?.Invoke() != false;
            if (!entry.Active) continue;
            (entry.Detail, entry.Count) = (door.News?.Invoke() is { Length: > 0 } news ? news : door.Detail, door.Count?.Invoke() ?? 0);
            entry.Caption = door.Group == group ? "" : door.Group;
            group = door.Group;
        }
        return group is not null;
    }
}
