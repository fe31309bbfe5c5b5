namespace KEL;

public static partial class PlayerActions
{
    /// <summary>Whether a running deal with the platform covers new releases.</summary>
    public static bool hasStreamingPlatform(string platform, out bool isExclusive)
    {
        var deal = Db.QueryFirstRecord<StreamingPlatformContracts>(
            "SELECT * FROM StreamingPlatformContracts WHERE Platform = ? AND isActive = 1 AND IncludesNew = 1", platform);
        isExclusive = deal?.ContractType == "Exclusive";
        return deal is not null;
    }
}
