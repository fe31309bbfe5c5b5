namespace KEL;

/// <summary>The two databases that nearly every rule reads: in scope by these names everywhere.</summary>
public static class Databases
{
    /// <summary>The running career's own world.</summary>
    public static DataService Db => GameManager.PlayerDataService;

    /// <summary>What the game ships: read only.</summary>
    public static DataService Catalogue => GameManager.GameDataService;

    /// <summary>For a routine: waits until nothing is open that could still be rolled back, or another career is played.</summary>
    public static object UntilFree(this DataService career) => Wait.Until(() => Db != career || !career.IsInTransaction);
}
