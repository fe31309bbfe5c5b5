namespace KEL;

public partial class UIMaster
{
    /// <summary>The player's contacts in plain lists.</summary>
    public static void ShowRelationshipsModal() => Shell.Open<RelationshipsUI>();
}
