namespace KEL;

/// <summary>Tells in the log why a week had an invitation, or had none.</summary>
public static class ZorezOruziDiscoveryDiagnostics
{
    private static long sequence;

    static ZorezOruziDiscoveryDiagnostics() => Loop.OnReset(() => (sequence, Context) = (0, "none"));

    /// <summary>Which week's chance is meant.</summary>
    public static string Context { get; private set; } = "none";

    public static void BeginOpportunity() => Context = $"week={GameManager.weekTotal} opportunity={++sequence}";

    public static void Log(string detail, string? context = null) => Engine.Log.Info($"[ZorezOruzi Discovery] {context ?? Context} {detail}");
}
