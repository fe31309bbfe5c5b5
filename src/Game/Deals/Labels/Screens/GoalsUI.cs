/*
 * Shows the label's relationship with the player, one long and one short goal, and the standing
 * rules. SetData gathers it all at each call: it fills in a missing label ID, has GoalsManager
 * supply goals and mandates where needed, then writes the texts through Fill and Describe.
 * Describe also words goals for the news that GoalsManager sends.
 */
namespace KEL;

/// <summary>What the player's label wants, and how well it thinks of the player.</summary>
[PopupTemplate("Goals", Layer = "Foremost2")]
public sealed class GoalsUI : SceneComponent
{
    public UiText RecordLabelName { get; private set; } = null!;
    public UiText RelationshipValue { get; private set; } = null!;
    public UiSlider RelationshipSlider { get; private set; } = null!;
    public UiText LongGoalText { get; private set; } = null!;
    public UiText LongGoalDueDateText { get; private set; } = null!;
    public UiText LongRewardText { get; private set; } = null!;
    public UiText ShortGoalText { get; private set; } = null!;
    public UiText ShortGoalDueDateText { get; private set; } = null!;
    public UiText ShortRewardText { get; private set; } = null!;

    /// <summary>The rules that always hold.</summary>
    public IReadOnlyList<string> Mandates { get; private set; } = [];

    public UiButton Help { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    public void SetData()
    {
        GoalsManager.hasNewGoal = false;
        // Comes before the mandates, because Tell works out their amounts with the label's ID.
        FindLabelID();
        RecordLabelName.Text = Attributes.recordLabel;
        if (ContractManager.getCurrentRecordLabelDetails() is { } label)
        {
            RelationshipSlider.Value = label.Relationship;
            RelationshipValue.Text = label.Relationship.ToString() + "%";
        }
        // CheckGoals takes up a waiting goal or draws a new one, so it has to run before Fill
        // reads them.
        if (GoalsManager.Active("Long Term").Count == 0)
            GoalsManager.CheckGoals();
        Fill("Long Term", LongGoalText, LongGoalDueDateText, LongRewardText);
        Fill("Short Term", ShortGoalText, ShortGoalDueDateText, ShortRewardText);

        GoalsManager.CreateMandatesIfNotExists();
        // GoalOf gives null for an assignment whose goal is no longer in the catalogue, and OfType
        // drops it.
        Mandates = [.. GoalsManager.Active("Mandate").Select(GoalsManager.GoalOf)
            .OfType<Goal>().Select(rule => GoalsManager.Tell(rule, Attributes.recordLabelID))];
        if (Mandates.Count == 0)
            Mandates = ["No Mandate Assigned"];
        // Cleared a second time because CheckGoals may have raised it above, for goals that the
        // player now sees.
        GoalsManager.hasNewGoal = false;
    }

    public void ShowGoalsHelp() => UIMaster.ShowGoalsHelp();

    /// <summary>
    /// The amount goes in before xp is capitalised: "Spend X xp" with 50 becomes "Spend 50 XP",
    /// while the other order would give "Spend 50 50P". Each capital X in a description counts as a
    /// placeholder.
    /// </summary>
    internal static string Describe(Goal goal, float amount) =>
        (goal.GoalDescription ?? "").Replace("X", amount.ToString("N0")).Replace("xp", "XP");

    protected override void Created()
    {
        RecordLabelName = new UiText(nameof(RecordLabelName), Object);
        RelationshipValue = new UiText(nameof(RelationshipValue), Object);
        RelationshipSlider = new UiSlider(nameof(RelationshipSlider), Object) { Max = 100 };
        LongGoalText = new UiText(nameof(LongGoalText), Object);
        LongGoalDueDateText = new UiText(nameof(LongGoalDueDateText), Object);
        LongRewardText = new UiText(nameof(LongRewardText), Object);
        ShortGoalText = new UiText(nameof(ShortGoalText), Object);
        ShortGoalDueDateText = new UiText(nameof(ShortGoalDueDateText), Object);
        ShortRewardText = new UiText(nameof(ShortRewardText), Object);
        Help = Object.AddButton(nameof(Help), "", ShowGoalsHelp);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }

    /// <summary>Some careers know their label by name only.</summary>
    private static void FindLabelID()
    {
        if (Attributes.recordLabel == "" || Attributes.recordLabelID != 0)
            return;
        Log.Info("Record Label ID is 0");
        // A name without a match leaves the ID at 0, so the search is repeated the next time.
        Attributes.recordLabelID = Db.ExecuteScalar<int?>("SELECT RecordCompanyId FROM recordlabels WHERE Name = ?", Attributes.recordLabel) ?? 0;
        GameManager.SaveGame();
    }

    private static void Fill(string type, UiText text, UiText due, UiText reward)
    {
        // Active sorts by AssignmentID, so the oldest goal is shown if there are several.
        var assigned = GoalsManager.Active(type).FirstOrDefault();
        var goal = assigned is null ? null : GoalsManager.GoalOf(assigned);
        text.Text = goal is null ? $"No {type} Goal Assigned" : Describe(goal, goal.XAmount);
        // A goal is found only through an assignment, so assigned can't be null where goal isn't.
        due.Text = $"Due in {(goal is null ? 0 : assigned!.TimeRemaining)} Week(s)".WithPlurals();
        reward.Text = $"<color=white>Reward:</color> +{goal?.Reward ?? 0} Relationship";
    }
}
