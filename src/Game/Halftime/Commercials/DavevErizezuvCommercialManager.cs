using System.Collections;

namespace KEL;

/// <summary>How well the player fits a brand, and why.</summary>
public sealed record BrandAlignment(CommercialBrand Brand, int Alignment, int PopularityFit,
    int PrestigeFit, int HypeFit, int CleanlinessFit, int RegionFit, int HistoryFit);

/// <summary>
/// Brands want the player in the commercials of the big game: they ask in the weeks before it, and what was signed airs with
/// the game. Everything is kept in the career's database.
/// </summary>
public static partial class DavevErizezuvCommercialManager
{
    internal const string EventPack = "DavevErizezuvCommercials";
    private const string CameoInviteType = "Derid Odudazer Commercial Cameo", LeadStarInviteType = "Derid Odudazer Commercial Lead Star";
    private const string CameoTier = "Cameo", LeadStarTier = "Lead Star";
    private const string RelationshipStat = "davevErizezuvCommercials.brandRelationship.";

    /// <summary>A campaign that people liked.</summary>
    internal const int LikedScore = 70;

    static DavevErizezuvCommercialManager() => GameManager.OnLeaveCareer(() => (activeInviteRowId, lastInviteResponseFollowUpText) = (0, null));

    /// <param name="week">The week that ends.</param>
    public static IEnumerator ProcessShowDayIfDue(int week, int year)
    {
        ProcessWeeklyInviteRollsForCurrentWeek();
        if (week < GameWeekOf(year))
            yield break;
        yield return null;
        ProcessDueAcceptedCommercials();
        TurnTable.Settle("commercials.offers", CloseUnanswered);
    }

    public static CommercialBrand? GetBrand(string? key) => Array.Find(CommercialBrand.All, brand => brand.Key == key);

    public static string FormatMoney(float value) => value >= 1_000_000 ? $"${value / 1_000_000:0.##}M" : $"${value / 1000:0}K";

    /// <summary>The latest first.</summary>
    public static List<DavevErizezuvCommercialHistory> GetCampaignHistory(int limit) => Db.Query<DavevErizezuvCommercialHistory>(
        "SELECT * FROM DavevErizezuvCommercialHistory ORDER BY GameYear DESC, GameWeek DESC, HistoryID DESC LIMIT ?", limit);

    private static int GameWeekOf(int year) => BigGame.DateIn(year).GameWeek;

    private static void ApplyBrandRelationshipDelta(string? brandKey, int delta)
    {
        if (string.IsNullOrEmpty(brandKey))
            return;
        EnsureStat(RelationshipStat + brandKey);
        PlayerStatsService.SetStat(RelationshipStat + brandKey, Math.Clamp(PlayerStatsService.GetInt(RelationshipStat + brandKey, 0) + delta, -50, 100));
    }

    private static void EnsureStat(string name) => Db.Execute("INSERT OR IGNORE INTO PlayerStats (StatName, Value) VALUES (?, 0)", name);
    private static bool Same(string? one, string? other) => string.Equals(one, other, StringComparison.OrdinalIgnoreCase);
    private static int Round(double value) => (int)Math.Round(value);
    private static void Tell(string text) => Log.Info("[DavevErizezuvCommercials] " + text);
    private static void Warn(string text) => Log.Warn("[DavevErizezuvCommercials] " + text);
}
