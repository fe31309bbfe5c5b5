namespace KEL;

public partial class UIMaster
{
    /// <summary>The same people as the contacts, in plain lists.</summary>
    public static void ShowRelationshipsModal() => Shell.Open<RelationshipsUI>();
}
