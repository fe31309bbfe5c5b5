namespace KEL;

/// <summary>The player's record deal.</summary>
public static partial class ContractManager
{
    public static PlayerContract playerContract { get => GameManager.Career.playerContract; set => GameManager.Career.playerContract = value; }

    /// <summary>Record companies want the player, who has none.</summary>
    public static bool HasOffers() => Attributes.recordLabel == "" && Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM contractoffers WHERE isActive = true)") == 1;
}
