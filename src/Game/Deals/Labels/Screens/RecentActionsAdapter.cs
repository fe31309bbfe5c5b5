/*
 * Turns the stored actions for the current label into rows of text, signed effect and tone.
 * RetrieveDataAndUpdate reads the actions and the goal texts, its local TextOf picks the wording
 * and Describe formats it.
 */
namespace KEL;

/// <summary>What the player did for the label or against it, the latest first.</summary>
public sealed class RecentActionsAdapter(SceneObject screen) : UiElement(nameof(RecentActionsAdapter), screen)
{
    public IReadOnlyList<RecentActionsItemModel> Data { get; private set => Change(ref field, value); } = [];
    public bool IsEmpty { get; private set => Change(ref field, value); }

    public void RetrieveDataAndUpdate()
    {
        var rows = Db.Query<RecentAction>("SELECT * FROM RecentActions WHERE RecordLabelID = ? ORDER BY ActionID DESC", Attributes.recordLabelID);
        var goals = Catalogue.Query<Goal>("SELECT GoalID, CompletedAction, FailedAction FROM goals").ToDictionary(goal => goal.GoalID);
        // An action without text is left out: one whose goal isn't in the catalogue, or one
        // without a goal that isn't marked as dynamic text. With a goal, an effect of -3 takes
        // FailedAction, while 0 or more takes CompletedAction.
        Data = [.. from row in rows let text = TextOf(row) where text is not null select Describe(text, row.Effect)];
        // Set before the placeholder goes in, because Data holds one row after that.
        IsEmpty = Data.Count == 0;
        if (IsEmpty)
            Data = [new("No Recent Actions", "", Tone.Fair)];

        string? TextOf(RecentAction row) =>
            row.GoalID != 0 ? goals.GetValueOrDefault(row.GoalID) is { } goal ? row.Effect < 0 ? goal.FailedAction : goal.CompletedAction : null
            : row.isDynamicText ? row.ActionDescription : null;
    }

    /// <summary>
    /// An effect of 0 counts as good and reads +0.
    /// </summary>
    private static RecentActionsItemModel Describe(string action, int effect) =>
        effect < 0 ? new(action, $"{effect}", Tone.Bad) : new(action, $"+{effect}", Tone.Good);
}

public sealed record RecentActionsItemModel(string action, string effect, string color);
