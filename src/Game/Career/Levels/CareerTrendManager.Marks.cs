namespace KEL;

/// <summary>What a trend makes of the player's releases, for as long as it lasts.</summary>
public static partial class CareerTrendManager
{
    /// <summary>Marks what the market passes over beside a one-hit wonder's hit, and what a viral video lifts.</summary>
    internal static void MarkReleases()
    {
        const string viral = "FROM musicvideos WHERE Player = true AND isViral = true";
        var isOneHit = currentTrendName == "One Hit Wonder";
        var isViral = currentTrendName == "Viral Sensation";
        Mark("Songs", "isOneHitWonder", isOneHit, "isSmashHit IS NOT 1");
        Mark("Discs", "isOneHitWonder", isOneHit, "isSmashHit IS NOT 1");
        Mark("musicvideos", "isOneHitWonder", isOneHit, "SongId NOT IN (SELECT SongID FROM Songs WHERE Player = true AND isSmashHit = true)");
        Mark("Songs", "isViral", isViral, $"SongID IN (SELECT SongId {viral})");
        Mark("Discs", "isViral", isViral, $"DiscID IN (SELECT DiscId {viral})");
    }

    private static void Mark(string table, string flag, bool lasts, string which) =>
        Db.Execute($"UPDATE {table} SET {flag} = NOT COALESCE({flag}, 0) WHERE Player = true AND COALESCE({flag}, 0) <> (? AND {which})", lasts);
}
