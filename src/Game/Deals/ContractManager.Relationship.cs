namespace KEL;

/// <summary>The player's label, and how it thinks of the player.</summary>
public static partial class ContractManager
{
    /// <summary>How the player's label thinks of the player; 0 without a label.</summary>
    public static int GetCurrentLabelRelationship() => (int)(getCurrentRecordLabelDetails()?.Relationship ?? 0);

    public static int GetCurrentLabelLevel() => LabelRows.InCatalogue(Attributes.recordLabel)?.LabelLevel ?? 0;

    /// <summary>Merch is sold on Didazoz Music too, once the player is there.</summary>
    public static bool hasDidazozMerch() => GameManager.hasDozuradIvudo();

    /// <summary>The career's row of the player's label.</summary>
    public static RecordLabels? getCurrentRecordLabelDetails() => Attributes.recordLabelID == 0 ? null : LabelRows.InCareer(Attributes.recordLabelID);

    /// <summary>Changes it within 0 and 100, and keeps the reason for the label's list of what the player did.</summary>
    public static void UpdateLabelRelationship(RecentAction action, int RelationshipChange, bool hasNoRecentAction = false)
    {
        Db.Execute("UPDATE recordlabels SET Relationship = MAX(MIN(Relationship + ?, 100), 0) WHERE RecordCompanyId = ?",
            RelationshipChange, Attributes.recordLabelID);
        if (hasNoRecentAction)
            return;
        Db.Execute("""
            INSERT INTO RecentActions (ActionType, ActionDescription, GoalID, AssignmentID, wasCompleted, Effect, isDynamicText, RecordLabelID)
            VALUES (?, ?, NULLIF(?, 0), NULLIF(?, 0), ?, ?, ?, ?)
            """, action.ActionType, action.ActionDescription, action.GoalID, action.AssignmentID,
            action.wasCompleted, action.Effect, action.isDynamicText, Attributes.recordLabelID);
    }
}
