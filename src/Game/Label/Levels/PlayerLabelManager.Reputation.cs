namespace KEL;

/// <summary>How well the label is known: by region in its row, as one figure on its ladder.</summary>
public sealed partial class PlayerLabelManager
{
    /// <summary>From 0 to 100.</summary>
    public float GetReputation() => (float)LabelsLevelManager.instance.ReturnReputation();

    public void CheckLabelPopValues() =>
        Db.Execute($"UPDATE recordlabels SET {Market.Each(r => $"Pop{r} = MAX(0, MIN(100, Pop{r}))")} WHERE isPlayerOwned = 1");

    /// <summary>A release makes the label known where it is sold.</summary>
    public static void UpdateLabelRegionalReputationOnRelease(int discId, int labelId, string discFormat, float reach)
    {
        var points = reach * discFormat.ToLowerInvariant() switch { "album" => 10, "ep" => 5, _ => 2 };
        Db.Execute($"""
            UPDATE recordlabels SET {Market.Each(r => $"Pop{r} = MAX(0, MIN(100, recordlabels.Pop{r} + CASE WHEN disc.hasSales{r} THEN ?2 ELSE 0 END))")}
            FROM (SELECT * FROM Discs WHERE DiscID = ?1) AS disc WHERE Recid = ?3
            """, discId, points, labelId);
    }

    public static void UpdateFirstSingleAchievement() => AchievementManager.playerStats.LabelsLevelManagerData.hasReleasedFirstSingle = true;
    public static void UpdateFirstAlbumAchievement() => AchievementManager.playerStats.LabelsLevelManagerData.hasReleasedFirstAlbum = true;
}
