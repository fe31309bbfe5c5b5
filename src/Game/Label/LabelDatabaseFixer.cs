/*
 * Readies the label of a loaded career, since LabelFeature calls it only for careers that aren't
 * new: journal, manager and ladder in turn, then a count of the player's labels.
 */
namespace KEL;

/// <summary>Checks, when a career is loaded, that it has one label of the player's at most.</summary>
public static partial class LabelDatabaseFixer
{
    public static void CheckAndFixLabelSynchronization()
    {
        PlayerLabelManager.OpenJournal("Brought forward");
        LabelBooks.DivideEarlier();
        PlayerLabelManager.Instance.Initialize();
        LabelsLevelManager.instance.LoadLevelFromDatabase();
        CheckForMisplacedLabels();
    }

    /// <summary>
    /// Only logs, changing no row; with two or more labels it names the highest level, with XP
    /// breaking ties.
    /// </summary>
    public static void CheckForMisplacedLabels()
    {
        var labels = Db.Query<RecordLabel_Player>("SELECT Name, LabelLevel FROM recordlabels WHERE isPlayerOwned = 1 ORDER BY LabelLevel DESC, LabelXP DESC");
        if (labels.Count <= 1)
            return;
        Log.Warn($"[LabelDatabaseFixer] Found {labels.Count} player-owned labels! This might cause issues.");
        Log.Info($"[LabelDatabaseFixer] Using latest label: {labels[0].Name}, Level {labels[0].LabelLevel}");
    }
}
