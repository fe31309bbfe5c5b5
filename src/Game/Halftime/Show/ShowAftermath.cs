using static KEL.BigGame;

namespace KEL;

/// <summary>
/// What a show leaves behind for some weeks: songs are streamed more, or less, and stations may keep the player off the air. The
/// market and the radio read it from marks on songs and discs; a ledger keeps what was written.
/// </summary>
internal static class ShowAftermath
{
    private const string Streaming = "StreamingModifier", RadioResistance = "RadioResistance";
    private const string Catalog = "Catalog", RecentReleases = "RecentReleases", SetlistSongs = "SetlistSongs";

    private const int RecentWeeks = 24;

    private const string PlayedSongs = """
        SELECT song.SongID FROM DavevErizezuvFootballGamePreparation show JOIN DavevErizezuvFootballGameSetlistSongs song ON song.PreparationID = show.PreparationID WHERE show.HistoryID = ?
        """;

    /// <summary>What the set was made of gains most; a loss stays what it is.</summary>
    public static float Weigh(float modifier, float stanceWeight) => IsNeutral(stanceWeight) || modifier <= 1 ? modifier : (modifier - 1) * stanceWeight + 1;

    /// <summary>What the streams of the songs in the set are multiplied by.</summary>
    public static float SetlistFactor(ShowOutcome outcome, string? stance) => Weigh(outcome.SetlistFactor, stance == SetlistStance.Hits ? 1.5f : 1);

    /// <param name="isRecentByOpinion">What people think of the show carries the boost of recent releases already.</param>
    public static void MoveStreams(int historyId, long streamsBoost, int weeks, ShowOutcome outcome, string? stance, bool isRecentByOpinion)
    {
        if (weeks <= 0 || historyId <= 0)
            return;
        float Weight(string leading, float weight) => stance == leading ? weight : 1;
        var setlist = SetlistFactor(outcome, stance);
        var recent = Weigh(outcome.RecentFactor, Weight(SetlistStance.NewMusic, 1.6f));
        var catalog = Weigh(outcome.CatalogFactor, Weight(SetlistStance.DeepCuts, 1.6f));
        var (start, end) = Window(weeks);

        Insert(historyId, Streaming, SetlistSongs, setlist, streamsBoost, start, end);
        if (!isRecentByOpinion)
            Insert(historyId, Streaming, RecentReleases, recent, streamsBoost, start, end);
        if (!IsNeutral(catalog))
            Insert(historyId, Streaming, Catalog, catalog, streamsBoost, start, end);
        MarkSongs(historyId, setlist, isRecentByOpinion ? 1 : recent, catalog, end);
        Tell($"Seeded aftermath streaming modifiers history={historyId}, weeks={weeks}, stance={stance}, recentReleasesViaPublicOpinion={isRecentByOpinion}");
    }

    public static void KeepOffAir(int historyId, float radioModifier, int weeks)
    {
        if (weeks <= 0 || historyId <= 0 || IsNeutral(radioModifier))
            return;
        var (start, end) = Window(weeks);
        Insert(historyId, RadioResistance, RecentReleases, radioModifier, 0, start, end);
        Insert(historyId, RadioResistance, SetlistSongs, radioModifier, 0, start, end);
        MarkDiscs(historyId, radioModifier, end);
        Tell($"Applied radio fallout history={historyId}, modifier={radioModifier}, weeks={weeks}");
    }

    public static void Insert(int historyId, string effectType, string targetScope,
        float modifier, long flatBoost, int startWeekTotal, int endWeekTotal) => Db.Execute("""
        INSERT INTO DavevErizezuvFootballGameAftermathEffects (HistoryID, EffectType, TargetScope, Multiplier, FlatBoost, StartWeekTotal, EndWeekTotal, IsActive, AppliedWeekTotal, UpdatedAt)
        VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, 1, ?6, CURRENT_TIMESTAMP)
        ON CONFLICT (HistoryID, EffectType, TargetScope) DO UPDATE SET Multiplier = excluded.Multiplier, FlatBoost = excluded.FlatBoost, StartWeekTotal = excluded.StartWeekTotal,
            EndWeekTotal = excluded.EndWeekTotal, IsActive = 1, AppliedWeekTotal = excluded.AppliedWeekTotal, UpdatedAt = CURRENT_TIMESTAMP
        """, historyId, effectType, targetScope, modifier, flatBoost, startWeekTotal, endWeekTotal);

    /// <summary>A song bears one mark: that of the narrowest scope it belongs to.</summary>
    public static void MarkSongs(int historyId, float setlistModifier, float recentModifier, float catalogModifier, int endWeekTotal)
    {
        if (historyId <= 0)
            return;
        void Mark(float modifier, string scope, string songs, params object?[] values) => Db.Execute($"""
            UPDATE Songs SET DavevErizezuvStreamModifier = ?, DavevErizezuvStreamBoostUntilWeekTotal = ?, DavevErizezuvStreamBoostScope = ? WHERE {songs}
            """, [modifier, endWeekTotal, scope, .. values]);
        if (!IsNeutral(catalogModifier))
            Mark(catalogModifier, Catalog, $"{ShowSetlist.OwnSongs} AND Released = 1 AND COALESCE(DavevErizezuvStreamBoostUntilWeekTotal, 0) <= ?", GameManager.bandName, GameManager.weekTotal);
        if (!IsNeutral(recentModifier))
            Mark(recentModifier, RecentReleases, $"{ShowSetlist.OwnSongs} AND Released = 1 AND Weeks <= ?", GameManager.bandName, RecentWeeks);
        Mark(setlistModifier, SetlistSongs, $"SongID IN ({PlayedSongs})", historyId);
    }

    public static void MarkDiscs(int historyId, float radioModifier, int endWeekTotal)
    {
        void Mark(string scope, string singles, int value) => Db.Execute($"""
            UPDATE Discs SET DavevErizezuvRadioModifier = ?, DavevErizezuvRadioResistanceUntilWeekTotal = ?, DavevErizezuvRadioResistanceScope = ?
            WHERE Player = 1 AND Released = 1 AND DiscFormat = 'Single' AND {singles}
            """, radioModifier, endWeekTotal, scope, value);
        Mark(RecentReleases, "Wks <= ?", RecentWeeks);
        Mark(SetlistSongs, $"DiscID IN (SELECT DiscID FROM songsdiscs WHERE SongID IN ({PlayedSongs}))", historyId);
    }

    /// <summary>What all shows still do to a week's streams.</summary>
    public static float StreamingFactor(int weekTotal)
    {
        if (weekTotal < 1)
            weekTotal = GameManager.weekTotal;
        EndExpired(weekTotal);
        var gain = Db.ExecuteScalar<float>("""
            SELECT COALESCE(SUM(Multiplier - 1.0), 0) FROM DavevErizezuvFootballGameAftermathEffects WHERE EffectType = 'StreamingModifier' AND IsActive = 1 AND ? BETWEEN StartWeekTotal AND EndWeekTotal
            """, weekTotal);
        return Math.Clamp(1 + gain, 0.5f, 2.5f);
    }

    public static void EndExpired(int currentWeekTotal) =>
        Db.Execute("UPDATE DavevErizezuvFootballGameAftermathEffects SET IsActive = 0, UpdatedAt = CURRENT_TIMESTAMP WHERE IsActive = 1 AND EndWeekTotal < ?",
            currentWeekTotal);

    /// <summary>For a statement over <c>Songs</c>: what the week's streams of a song are multiplied by.</summary>
    public static string StreamingSql(int weekTotal) => StreamingSql(Week(weekTotal));

    /// <param name="weekTotal">What stands for the week in a statement that is built once.</param>
    public static string StreamingSql(string weekTotal) =>
        $"(CASE WHEN COALESCE(DavevErizezuvStreamBoostUntilWeekTotal, 0) >= {weekTotal} THEN COALESCE(DavevErizezuvStreamModifier, 1.0) ELSE 1.0 END)";

    /// <summary>For a statement over <c>Discs</c>: what a disc's audience on the radio is multiplied by; nobody hears it at 0.</summary>
    /// <param name="weekTotal">What stands for the week in a statement that is built once.</param>
    public static string RadioSql(string weekTotal) =>
        $"(CASE WHEN COALESCE(DavevErizezuvRadioResistanceUntilWeekTotal, 0) >= {weekTotal} THEN COALESCE(DavevErizezuvRadioModifier, 1.0) ELSE 1.0 END)";

    /// <returns>None when stations play on.</returns>
    public static string? RadioText(float radioModifier, int weeks) =>
        weeks <= 0 || IsNeutral(radioModifier) ? null
        : radioModifier <= 0 ? $"No radio airplay for {weeks} weeks"
        : $"Radio airplay {Round((radioModifier - 1) * 100):+#;-#;0}% for {weeks} weeks";

    /// <summary>What people think of it carries recent releases. Without an opinion their songs are marked like all others.</summary>
    public static DavevErizezuvHalftimeOpinion? Opine(int reception, bool isControversy, int weeks, float recentReleaseModifier, bool isRadioResisting)
    {
        var opinion = PublicOpinionsManager.TriggerDavevErizezuvHalftimeOpinion(reception, isControversy, weeks, recentReleaseModifier, isRadioResisting);
        Tell(opinion is null ? "No halftime public opinion was applied. Recent-release boost will use the legacy aftermath path."
            : $"Applied halftime public opinion '{opinion.Title}' effect={opinion.Effect:0.##}, weeks={opinion.Cooldown}, controversy={isControversy}, radioResistance={isRadioResisting}.");
        return opinion;
    }

    private static string Week(int weekTotal) => (weekTotal < 1 ? GameManager.weekTotal : weekTotal).ToString();

    private static (int Start, int End) Window(int weeks)
    {
        var start = Math.Max(0, GameManager.weekTotal);
        return (start, start + weeks - 1);
    }

    public static bool IsNeutral(float modifier) => MathF.Abs(1 - modifier) < 1e-6f * Math.Max(MathF.Abs(modifier), 1);
}
