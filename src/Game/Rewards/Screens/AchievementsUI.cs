/*
 * Shows the career's achievements in a popup. The screen creates an adapter, which reads the list
 * from AchievementManager as it is constructed and turns each row into an item; Wall and Summary
 * are worked out from that list whenever they are read.
 */
namespace KEL;

/// <summary>What a career can achieve, and what it has achieved.</summary>
[PopupTemplate("Achievements", Layer = "Foremost")]
public sealed class AchievementsUI : SceneComponent
{
    public AchievementsAdapter Achievements { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        Achievements = new AchievementsAdapter(Object);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }
}

public sealed class AchievementsAdapter : UiElement
{
    public AchievementsAdapter(SceneObject screen) : base(nameof(AchievementsAdapter), screen) => FetchMethod();

    public IReadOnlyList<AchievementItemModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>What hangs in the room: what is achieved, then what can still be.</summary>
    public IEnumerable<AchievementItemModel> Wall => Data.OrderByDescending(item => item.IsCompleted);

    /// <summary>"3 of 22".</summary>
    public string Summary => $"{Data.Count(item => item.IsCompleted)} of {Data.Count}";

    /// <summary>
    /// Replaces the whole list, so Change is run once for it and no half-filled list is seen.
    /// </summary>
    public void FetchMethod() => Data = [.. AchievementManager.Listed()
        .Select(row => new AchievementItemModel(row.Name, row.Description, row.Emoji ?? "", row.Status ? "✅" : ""))];
}

public sealed record AchievementItemModel(string achievement, string desc, string emoji, string completed)
{
    /// <summary>
    /// Rests on FetchMethod, which writes a tick for an achieved row and an empty text for others.
    /// </summary>
    public bool IsCompleted => completed != "";
}
