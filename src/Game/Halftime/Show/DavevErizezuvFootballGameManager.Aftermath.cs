/*
 * Works out how long and how strongly a finished show affects streams and radio play, and writes
 * it down twice. The Calculate methods turn the reception score and the controversy flag into
 * modifiers and weeks, which callers pass on to CreateHeadlinerAftermathEffects and
 * CreateHeadlinerRadioFallout. Both write rows to the ledger table and then marks on Songs or
 * Discs that end in the same week. GetActiveStreamingModifier sums up the ledger, while the SQL
 * builders read the marks. A modifier of 1 means no change, and IsNeutral decides what counts as
 * 1.
 */
using System.Globalization;

namespace KEL;

/// <summary>
/// What a show leaves behind for some weeks: songs are streamed more, or less, and stations may keep the player off the air. The
/// market and the radio read it from marks on songs and discs; a ledger keeps what was written.
/// </summary>
public static partial class DavevErizezuvFootballGameManager
{
    private const string AftermathEffectStreamingModifier = "StreamingModifier";
    private const string AftermathEffectRadioResistance = "RadioResistance";
    private const string AftermathScopeCatalog = "Catalog";
    private const string AftermathScopeRecentReleases = "RecentReleases";
    private const string AftermathScopeSetlistSongs = "SetlistSongs";

    /// <summary>
    /// The bound is included, for songs and singles alike: one with 24 weeks is still recent, one
    /// with 25 is not.
    /// </summary>
    private const int RecentWeeks = 24;

    /// <summary>
    /// Leads from the history entry through its preparation to the set. It holds one positional
    /// parameter, the history ID, which must be passed at the place where this text is embedded.
    /// </summary>
    private const string PlayedSongs = """
        SELECT song.SongID FROM DavevErizezuvFootballGamePreparation show JOIN DavevErizezuvFootballGameSetlistSongs song ON song.PreparationID = show.PreparationID WHERE show.HistoryID = ?
        """;

    /// <summary>
    /// A controversy is judged at 60 only, other shows at 70 and 85. A score of 72 gives 1.4, or
    /// 1.25 with a controversy; 55 with a controversy gives 0.9, the one loss among the streaming
    /// modifiers.
    /// </summary>
    public static float CalculateHeadlinerSetlistStreamingModifier(int receptionScore, bool controversyTriggered) =>
        controversyTriggered ? receptionScore >= 60 ? 1.25f : 0.9f : receptionScore switch { >= 85 => 1.6f, >= 70 => 1.4f, _ => 1.18f };

    /// <summary>
    /// Stays above 1 in every case, so even a controversial show with a poor reception helps recent
    /// releases a little, by 1.05.
    /// </summary>
    public static float CalculateHeadlinerRecentReleaseStreamingModifier(int receptionScore, bool controversyTriggered) =>
        controversyTriggered ? receptionScore >= 60 ? 1.1f : 1.05f : receptionScore switch { >= 85 => 1.3f, >= 70 => 1.15f, _ => 1.08f };

    /// <summary>
    /// Exactly 1 means the back catalog is left alone: CreateHeadlinerAftermathEffects then writes
    /// no ledger row and no marks for it.
    /// </summary>
    public static float CalculateHeadlinerCatalogStreamingModifier(int receptionScore, bool controversyTriggered) =>
        controversyTriggered ? receptionScore >= 60 ? 1.03f : 1 : receptionScore switch { >= 85 => 1.12f, >= 70 => 1.05f, _ => 1 };

    /// <summary>
    /// A controversy fixes the length at 4 weeks whatever the score; otherwise 85 gives 8 weeks, 84
    /// gives 6 and 69 gives 3.
    /// </summary>
    public static int CalculateHeadlinerStreamingModifierWeeks(int receptionScore, bool controversyTriggered) =>
        controversyTriggered ? 4 : receptionScore switch { >= 85 => 8, >= 70 => 6, _ => 3 };

    /// <returns>0 while stations play nothing of the player's, else 1.</returns>
    public static float CalculateRadioResistanceModifier(int receptionScore, bool controversyTriggered) => controversyTriggered || receptionScore < 50 ? 0 : 1;

    /// <summary>
    /// Gives 0 in just the cases where CalculateRadioResistanceModifier gives 1, no controversy and
    /// a score of 50 or more. The two must keep the same limits, or a ban would come without a
    /// length or a length without a ban.
    /// </summary>
    public static int CalculateRadioResistanceWeeks(int receptionScore, bool controversyTriggered) => (controversyTriggered, receptionScore) switch
    {
        (true, >= 60) => 4,
        (true, _) => 6,
        (_, < 50) => 3,
        _ => 0
    };

    /// <summary>
    /// Splits the cases as CalculateRadioResistanceWeeks does, so null goes with 0 weeks.
    /// </summary>
    public static string? CalculateNegativeFalloutType(int receptionScore, bool controversyTriggered) => (controversyTriggered, receptionScore) switch
    {
        (true, >= 60) => "RadioCaution",
        (true, _) => "RadioResistance",
        (_, < 50) => "SoftRadioResistance",
        _ => null
    };

    /// <summary>
    /// The limit lies above the 60 used for the radio: a controversial show at 65 gets the milder
    /// "RadioCaution" and the memes as well.
    /// </summary>
    public static bool ShouldTriggerMemeBacklash(int receptionScore, bool controversyTriggered) => controversyTriggered && receptionScore < 70;

    /// <summary>What the set was made of gains most; a loss stays what it is.</summary>
    public static float ApplyStanceScopeBias(float modifier, float stanceWeight) => IsNeutral(stanceWeight) || modifier <= 1 ? modifier : (modifier - 1) * stanceWeight + 1;

    /// <param name="recentReleasesHandledByPublicOpinion">What people think of the show carries the boost of recent releases already.</param>
    public static void CreateHeadlinerAftermathEffects(int historyId, long streamsBoost, int durationWeeks, int receptionScore, bool controversyTriggered, string? stance, bool recentReleasesHandledByPublicOpinion)
    {
        // A show without a history entry has nothing for the ledger rows to hang on, and without
        // weeks the window would end before it starts.
        if (durationWeeks <= 0 || historyId <= 0)
            return;
        // Only the scope that matches the stance is weighted, the others keep 1. At a score of 90
        // without controversy, the biggest-hit stance lifts the set from 1.6 to 0.6 * 1.5 + 1 =
        // 1.9, while recent releases stay at 1.3.
        float Weight(string leading, float weight) => stance == leading ? weight : 1;
        var setlist = ApplyStanceScopeBias(CalculateHeadlinerSetlistStreamingModifier(receptionScore, controversyTriggered), Weight(SongCategoryBiggestHit, 1.5f));
        var recent = ApplyStanceScopeBias(CalculateHeadlinerRecentReleaseStreamingModifier(receptionScore, controversyTriggered), Weight(SongCategoryNewMusic, 1.6f));
        var catalog = ApplyStanceScopeBias(CalculateHeadlinerCatalogStreamingModifier(receptionScore, controversyTriggered), Weight(SongCategoryDeepCut, 1.6f));
        var (start, end) = Window(durationWeeks);

        InsertHeadlinerAftermathEffect(historyId, AftermathEffectStreamingModifier, AftermathScopeSetlistSongs, setlist, streamsBoost, start, end);
        // Left out when public opinion carries this boost, as it would count twice otherwise. For
        // the same reason the marks below get 1 for this scope, which makes them skip it.
        if (!recentReleasesHandledByPublicOpinion)
            InsertHeadlinerAftermathEffect(historyId, AftermathEffectStreamingModifier, AftermathScopeRecentReleases, recent, streamsBoost, start, end);
        if (!IsNeutral(catalog))
            InsertHeadlinerAftermathEffect(historyId, AftermathEffectStreamingModifier, AftermathScopeCatalog, catalog, streamsBoost, start, end);
        ApplySongStreamingBoostMarkers(historyId, setlist, recentReleasesHandledByPublicOpinion ? 1 : recent, catalog, end);
        Tell($"Seeded aftermath streaming modifiers history={historyId}, weeks={durationWeeks}, stance={stance}, recentReleasesViaPublicOpinion={recentReleasesHandledByPublicOpinion}");
    }

    public static void CreateHeadlinerRadioFallout(int historyId, float radioModifier, int durationWeeks)
    {
        // A neutral modifier would still overwrite marks on discs, so it ends here. Silence is 0,
        // which is far from neutral and goes through.
        if (durationWeeks <= 0 || historyId <= 0 || IsNeutral(radioModifier))
            return;
        var (start, end) = Window(durationWeeks);
        // The catalog has no row here, as older singles outside the set are not held back. The
        // flat boost is 0 because this effect is about the radio only.
        InsertHeadlinerAftermathEffect(historyId, AftermathEffectRadioResistance, AftermathScopeRecentReleases, radioModifier, 0, start, end);
        InsertHeadlinerAftermathEffect(historyId, AftermathEffectRadioResistance, AftermathScopeSetlistSongs, radioModifier, 0, start, end);
        ApplyDiscRadioResistanceMarkers(historyId, radioModifier, end);
        Tell($"Applied radio fallout history={historyId}, modifier={radioModifier}, weeks={durationWeeks}");
    }

    /// <summary>
    /// One row stands for each show, effect and scope, so writing it again replaces the values and
    /// makes an expired row active again. The conflict clause needs a unique index over these three
    /// columns. The start week, ?6, is also stored as the week of application.
    /// </summary>
    public static void InsertHeadlinerAftermathEffect(int historyId, string effectType, string targetScope, float modifier, long flatBoost, int startWeekTotal, int endWeekTotal) => Db.Execute("""
        INSERT INTO DavevErizezuvFootballGameAftermathEffects (HistoryID, EffectType, TargetScope, Multiplier, FlatBoost, StartWeekTotal, EndWeekTotal, IsActive, AppliedWeekTotal, UpdatedAt)
        VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, 1, ?6, CURRENT_TIMESTAMP)
        ON CONFLICT (HistoryID, EffectType, TargetScope) DO UPDATE SET Multiplier = excluded.Multiplier, FlatBoost = excluded.FlatBoost, StartWeekTotal = excluded.StartWeekTotal,
            EndWeekTotal = excluded.EndWeekTotal, IsActive = 1, AppliedWeekTotal = excluded.AppliedWeekTotal, UpdatedAt = CURRENT_TIMESTAMP
        """, historyId, effectType, targetScope, modifier, flatBoost, startWeekTotal, endWeekTotal);

    /// <summary>A song bears one mark: that of the narrowest scope it belongs to.</summary>
    public static void ApplySongStreamingBoostMarkers(int historyId, float setlistModifier, float recentModifier, float catalogModifier, int endWeekTotal)
    {
        if (historyId <= 0)
            return;
        // The three values of the SET part come first, then those of the condition in the order of
        // its question marks; positional parameters depend on it.
        void Mark(float modifier, string scope, string songs, params object?[] values) => Db.Execute($"""
            UPDATE Songs SET DavevErizezuvStreamModifier = ?, DavevErizezuvStreamBoostUntilWeekTotal = ?, DavevErizezuvStreamBoostScope = ? WHERE {songs}
            """, [modifier, endWeekTotal, scope, .. values]);
        // Runs from the widest scope to the narrowest, because each later update overwrites the
        // mark of the one before. The catalog alone spares songs whose mark from another show
        // reaches beyond this week.
        if (!IsNeutral(catalogModifier))
            Mark(catalogModifier, AftermathScopeCatalog, $"{OwnSongs} AND Released = 1 AND COALESCE(DavevErizezuvStreamBoostUntilWeekTotal, 0) <= ?", GameManager.bandName, GameManager.weekTotal);
        if (!IsNeutral(recentModifier))
            Mark(recentModifier, AftermathScopeRecentReleases, $"{OwnSongs} AND Released = 1 AND Weeks <= ?", GameManager.bandName, RecentWeeks);
        // Comes last and without a check for release, since a set may hold songs that are only
        // recorded.
        Mark(setlistModifier, AftermathScopeSetlistSongs, $"SongID IN ({PlayedSongs})", historyId);
    }

    /// <summary>
    /// Touches released singles of the player only. The set comes after the recent releases, so a
    /// recent single with a song from the set ends up with the scope of the set; modifier and end
    /// week are the same in both.
    /// </summary>
    public static void ApplyDiscRadioResistanceMarkers(int historyId, float radioModifier, int endWeekTotal)
    {
        void Mark(string scope, string singles, int value) => Db.Execute($"""
            UPDATE Discs SET DavevErizezuvRadioModifier = ?, DavevErizezuvRadioResistanceUntilWeekTotal = ?, DavevErizezuvRadioResistanceScope = ?
            WHERE Player = 1 AND Released = 1 AND DiscFormat = 'Single' AND {singles}
            """, radioModifier, endWeekTotal, scope, value);
        Mark(AftermathScopeRecentReleases, "Wks <= ?", RecentWeeks);
        Mark(AftermathScopeSetlistSongs, $"DiscID IN (SELECT DiscID FROM songsdiscs WHERE SongID IN ({PlayedSongs}))", historyId);
    }

    /// <summary>What all shows still do to a week's streams.</summary>
    public static float GetActiveStreamingModifier(int weekTotal)
    {
        // Anything below 1 stands for the current week.
        if (weekTotal < 1)
            weekTotal = GameManager.weekTotal;
        // Asking for the modifier also writes: rows that ended before this week are switched off
        // first.
        DeactivateExpiredAftermathEffects(weekTotal);
        // Gains are added, not multiplied, over all shows and scopes. Active rows of 1.4, 1.15 and
        // 1.05 give 1 + 0.4 + 0.15 + 0.05 = 1.6; no rows give 1. Radio rows are kept out by their
        // type.
        var gain = Db.ExecuteScalar<float>("""
            SELECT COALESCE(SUM(Multiplier - 1.0), 0) FROM DavevErizezuvFootballGameAftermathEffects WHERE EffectType = 'StreamingModifier' AND IsActive = 1 AND ? BETWEEN StartWeekTotal AND EndWeekTotal
            """, weekTotal);
        // However many shows overlap, the result stays between half and two and a half times the
        // usual streams.
        return Math.Clamp(1 + gain, 0.5f, 2.5f);
    }

    /// <summary>
    /// The end week itself still counts, so a row that ends in week 103 is switched off from week
    /// 104 on.
    /// </summary>
    public static void DeactivateExpiredAftermathEffects(int currentWeekTotal) =>
        Db.Execute("UPDATE DavevErizezuvFootballGameAftermathEffects SET IsActive = 0, UpdatedAt = CURRENT_TIMESTAMP WHERE IsActive = 1 AND EndWeekTotal < ?", currentWeekTotal);

    /// <summary>For a statement over <c>Songs</c>: what the week's streams of a song are multiplied by.</summary>
    public static string GetActiveStreamingModifierSql(int weekTotal) => GetActiveStreamingModifierSql(Week(weekTotal));

    /// <param name="weekTotal">What stands for the week in a statement that is built once.</param>
    public static string GetActiveStreamingModifierSql(string weekTotal) =>
        $"(CASE WHEN COALESCE(DavevErizezuvStreamBoostUntilWeekTotal, 0) >= {weekTotal} THEN COALESCE(DavevErizezuvStreamModifier, 1.0) ELSE 1.0 END)";

    /// <summary>For a statement over <c>Discs</c>: what a disc's audience on the radio is multiplied by; nobody hears it at 0.</summary>
    /// <param name="weekTotal">What stands for the week in a statement that is built once.</param>
    public static string GetActiveRadioResistanceModifierSql(string weekTotal) =>
        $"(CASE WHEN COALESCE(DavevErizezuvRadioResistanceUntilWeekTotal, 0) >= {weekTotal} THEN COALESCE(DavevErizezuvRadioModifier, 1.0) ELSE 1.0 END)";

    /// <summary>
    /// The number goes into the text of a statement, so it is written the same way under every
    /// regional setting.
    /// </summary>
    private static string Week(int weekTotal) => (weekTotal < 1 ? GameManager.weekTotal : weekTotal).ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Both ends are included, hence the minus 1: 4 weeks from week 100 run from 100 to 103. A week
    /// total below 0 starts at 0.
    /// </summary>
    private static (int Start, int End) Window(int weeks)
    {
        var start = Math.Max(0, GameManager.weekTotal);
        return (start, start + weeks - 1);
    }

    /// <summary>
    /// Compares with a tolerance, as weighted floats seldom hit 1 exactly: 1.0000005 counts as
    /// neutral, 1.03 does not.
    /// </summary>
    private static bool IsNeutral(float modifier) => MathF.Abs(1 - modifier) < 1e-6f * Math.Max(MathF.Abs(modifier), 1);
}
