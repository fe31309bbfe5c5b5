namespace KEL;

public partial class Songs
{
    /// <summary>A label that the player isn't with owns the recording: no record can have it before it is bought back.</summary>
    public bool IsHeldByLabel => !ownsMasters && RecordCompanyId != 0 && RecordCompanyId != Attributes.recordLabelID;

    /// <summary>Who has to be asked for the recording, within a sentence.</summary>
    internal string Holder => LabelRows.InCareer(RecordCompanyId)?.Name ?? "your former label";

    /// <summary>Asks a query for the songs that no such label holds.</summary>
    public static string AreFree => $"(ownsMasters = 1 OR COALESCE(RecordCompanyId, 0) IN (0, {Attributes.recordLabelID}))";
}
