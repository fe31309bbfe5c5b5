namespace KEL;

public static partial class ContractManager
{
    /// <summary>How the player's label thinks of the player; 0 without a label.</summary>
    public static int GetCurrentLabelRelationship() => (int)Db.ExecuteScalar<float>(
        "SELECT Relationship FROM recordlabels WHERE RecordCompanyId = ? LIMIT 1", Attributes.recordLabelID);
}
