/*
 * Turns the quality of shared work into closeness with songwriters and producers, and closeness
 * into a quality factor. Both update methods hand their role, id column and screen refresh to
 * GrowRelationship, which writes the relationships table and then reports the new value. The
 * refresh ends in ShowCloseness, which does nothing unless the relationships screen is the current
 * one.
 */
namespace KEL;

/// <summary>Working together brings the player closer to songwriters and producers.</summary>
public static partial class PlayerActions
{
    public static float GetSongwriterRelationshipValue(int songwriterID) => PersonRelationship("songwriter", "songwriterRowid", songwriterID);

    /// <summary>
    /// Two straight lines meet at 50, where the factor is 1: closeness 0 gives 0.9, 25 gives 0.95,
    /// 75 gives 1.075 and 100 gives 1.15. Values outside 0 to 100 count as the nearest end.
    /// </summary>
    public static float GetRelationshipQualityMultiplier(float relationship)
    {
        var r = Math.Clamp(relationship, 0, 100);
        return r < 50 ? 0.9f + 0.1f * r / 50 : 1 + 0.15f * (r - 50) / 50;
    }

    public static void UpdateSongwriterRelationship(int songwriterID, float songQuality) =>
        GrowRelationship("songwriter", "songwriterRowid", songwriterID, songQuality, RefreshSongwriterRelationshipInUI);

    public static void UpdateProducerRelationship(int producerID, float recordingQuality) =>
        GrowRelationship("producer", "producerRowid", producerID, recordingQuality, RefreshProducerRelationshipInUI);

    public static void RefreshSongwriterRelationshipInUI(int songwriterID, float newRelationshipValue) =>
        ShowCloseness(ContactType.Songwriter, songwriterID, newRelationshipValue);
    public static void RefreshProducerRelationshipInUI(int producerID, float newRelationshipValue) =>
        ShowCloseness(ContactType.Producer, producerID, newRelationshipValue);

    private static void ShowCloseness(ContactType type, int id, float value) =>
        (XamlManager.MainViewModel?.CurrentScreen as RelationshipsViewModel)?.RefreshContactCloseness(type, id, value);

    private static void GrowRelationship(string role, string idColumn, int id, float quality, Action<int, float> refresh)
    {
        Loop.Call(() =>
        {
            // Even worthless work brings 3 points and perfect work 15; quality 50 gives 6 + 3 = 9.
            var change = Math.Clamp((int)MathF.Round(quality / 100 * 12 + 3), 3, 15);
            var known = Db.ExecuteScalar<int>(
                $"SELECT COUNT(*) FROM relationships WHERE {idColumn} = ? AND (isDeleted IS NULL OR isDeleted = 0)", id) > 0;
            if (known)
            {
                Db.Execute(
                    $"UPDATE relationships SET relationValue = MIN(100, COALESCE(relationValue, 0) + ?) WHERE {idColumn} = ? AND (isDeleted IS NULL OR isDeleted = 0)",
                    change, id);
            }
            else
            {
                Db.Execute($"INSERT INTO relationships ({idColumn}, relationValue, romantic, isDeleted) VALUES (?, ?, 0, 0)", id, FirstCloseness + change);
            }

            // The update caps the value at 100 in SQL, so a known contact's value is read back
            // instead of being added up here.
            refresh(id, known
                ? Db.ExecuteScalar<float>(
                    $"SELECT relationValue FROM relationships WHERE {idColumn} = ? AND (isDeleted IS NULL OR isDeleted = 0)", id)
                : FirstCloseness + change);
        }, $"[PlayerActions] Error updating {role} relationship");
    }
}
