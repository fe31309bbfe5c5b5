namespace KEL;

public partial class Songs
{
    /// <summary>A label that the player isn't with owns the recording: no record can have it before it is bought back.</summary>
    public bool IsHeldByLabel => !ownsMasters && RecordCompanyId != 0 && RecordCompanyId != Attributes.recordLabelID;
}
