namespace KEL;

/// <summary>What a week does to a record deal.</summary>
public static partial class ContractManager
{
    private const int LateAlbum = -5;

    public static void WeeklyChecks()
    {
        Db.Execute("UPDATE contractoffers SET isActive = 0 WHERE weeks <= 0 AND isActive = 1");
        Db.Execute("UPDATE contractoffers SET weeks = weeks - 1 WHERE weeks > 0 AND isActive = 1");
        if (playerContract.RecordLabel != "")
        {
            playerContract.TimeSinceSigning++;
            CheckFixedTerm();
            CheckAlbumCycle();
        }
        GameManager.SaveGame();
    }

    public static void CheckFixedTerm()
    {
        if (playerContract.ContractLength == "Fixed Term" && --playerContract.FixedTermLeft <= 0)
            EndCurrentContract();
    }

    /// <summary>A late album costs goodwill every week, and the deal after half a cycle.</summary>
    public static void CheckAlbumCycle()
    {
        var deal = playerContract;
        if (deal.ContractLength != "Album Cycles" || --deal.CycleTimeLeft >= 1)
            return;
        UpdateLabelRelationship(new RecentAction
        {
            ActionType = "Missed Deadline (Album Cycle)", ActionDescription = "Missed album deadline", Effect = LateAlbum, isDynamicText = true
        }, LateAlbum);
        if (deal.CycleTimeLeft < -deal.CycleLength * 52 / 2)
            EndCurrentContract(isTerminated: true);
    }
}
