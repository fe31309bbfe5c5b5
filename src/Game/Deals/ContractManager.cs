namespace KEL;

/// <summary>The player's record deal.</summary>
public static partial class ContractManager
{
    public static PlayerContract playerContract { get => GameManager.Career.playerContract; set => GameManager.Career.playerContract = value; }
}
