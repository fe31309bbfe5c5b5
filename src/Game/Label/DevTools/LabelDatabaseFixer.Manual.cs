namespace KEL;

/// <summary>Reads the label anew, when a developer has changed its rows by hand.</summary>
public static partial class LabelDatabaseFixer
{
    public static void ManualFixLabelIssue()
    {
        PlayerLabelManager.Instance.ResetLabelData();
        if (LabelManagerHelper.CurrentLabelFromDatabase is { } label)
            Log.Info("[LabelDatabaseFixer] Manual fix successful! Loaded label: " + label.Name);
        else
            Log.Error("[LabelDatabaseFixer] Manual fix failed - still no label loaded");
    }
}
