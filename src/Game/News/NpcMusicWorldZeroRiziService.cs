/*
 * Picks the rivals' releases worth telling the news service about and sends them as events.
 * FireWeeklyNpcMusicWorldCandidates drives it: a query loads recent discs, BuildCandidate sorts
 * each into a kind of story with a score from 0 to 100, weak ones are dropped, and the best few go
 * to FireCandidate. Rumours and other stories are ranked and limited apart, so neither takes the
 * other's places. NpcMusicWorldDiscRow carries the figures and NpcMusicWorldCandidate the verdict
 * on them.
 */
namespace KEL;

/// <summary>Once a week the news service hears of the rivals' new records: at most two stories that matter, and a rumour.</summary>
public static class NpcMusicWorldZeroRiziService
{
    private const string EventType = "npc_music_world", Rumor = "rumor";
    private const int MaxCandidatesPerWeeklySweep = 2, MaxRumorCandidatesPerWeeklySweep = 1;
    private const int MajorStoryChance = 100, RumorStoryChance = 25;
    /// <summary>
    /// Milestones start at 84 and breakouts at 72, so these limits only ever stop flops, which
    /// start at 68, and rumours, which start at 52.
    /// </summary>
    private const int LeastImportance = 70, LeastRumorImportance = 58;
    /// <summary>
    /// Stands for "no chart place" inside the query, where a real 0 would win the MIN. Peaks of 0,
    /// 12 and 40 become 999, 12 and 40, and the best is 12. BestChartPeak turns it back into 0.
    /// </summary>
    internal const int NoPeak = 999;

    /// <summary>
    /// The left joins keep a disc whose artist has no band or relationship row; its popularity and
    /// relation then count as 0. A null artist fails the comparison and drops out, so Artist is
    /// filled in the rows that arrive. Only the first four weeks are read, the span BuildCandidate
    /// judges.
    /// </summary>
    private static readonly string recentReleases = $"""
        SELECT d.DiscID, d.Title, d.Artist, d.Genre, d.DiscFormat, d.Wks, COALESCE(d.isFlop, 0) AS IsFlop, COALESCE(d.isSmashHit, 0) AS IsSmashHit,
            {Market.SumOf("d.SalesLW")} AS SalesLW, COALESCE(CAST(d.FirstWeekSales AS INTEGER), 0) AS FirstWeekSales,
            MIN({Market.Each(region => $"COALESCE(NULLIF(d.ChartPeak{region}, 0), {NoPeak})")}) AS Peak,
            {Market.Sum(region => $"COALESCE(b.{region}Pop, 0)")} / 9.0 AS Popularity, COALESCE(r.relationValue, 0) AS RelationValue
        FROM Discs d LEFT JOIN bands b ON b.name = d.Artist LEFT JOIN relationships r ON r.bandRowid = b.BandId
        WHERE COALESCE(d.Player, 0) = 0 AND d.Released = 1 AND d.Artist <> ? AND d.DiscFormat IN ('Album', 'Single', 'EP') AND d.Wks BETWEEN 1 AND 4
        ORDER BY d.Wks, d.DiscID DESC LIMIT 80
        """;

    public static void FireWeeklyNpcMusicWorldCandidates()
    {
        if (!ZeroRiziNewsTurnService.IsThere)
            return;
        // Equal scores go to the better peak, then to the lower id, which keeps the choice
        // repeatable. The raw Peak is used on purpose: its 999 puts uncharted discs last, where
        // the 0 of BestChartPeak would put them first. ToLookup keeps this order within both
        // groups, so Take gets the best of each.
        var candidates = LoadWeeklyCandidates().OrderByDescending(candidate => candidate.ImportanceScore)
            .ThenBy(candidate => candidate.Row.Peak).ThenBy(candidate => candidate.Row.DiscID).ToLookup(candidate => candidate.IsRumor);
        foreach (var story in candidates[false].Take(MaxCandidatesPerWeeklySweep))
            FireCandidate(story, MajorStoryChance);
        foreach (var rumor in candidates[true].Take(MaxRumorCandidatesPerWeeklySweep))
            FireCandidate(rumor, RumorStoryChance);
    }

    /// <summary>
    /// OfType drops the nulls of releases that are no story, so the score check sees real
    /// candidates only.
    /// </summary>
    public static List<NpcMusicWorldCandidate> LoadWeeklyCandidates() =>
        [.. Db.Query<NpcMusicWorldDiscRow>(recentReleases, GameManager.bandName)
            .Select(row => BuildCandidate(row, Attributes.genre)).OfType<NpcMusicWorldCandidate>()
            .Where(candidate => candidate.ImportanceScore >= (candidate.IsRumor ? LeastRumorImportance : LeastImportance))];

    /// <summary>What the release would be a story for; none for most.</summary>
    public static NpcMusicWorldCandidate? BuildCandidate(NpcMusicWorldDiscRow row, string playerGenre)
    {
        // The tests run from strongest to weakest and the first match wins, so a disc gives one
        // story at most. The divisions are whole-number ones and drop the remainder.
        var (peak, popularity, relevance) = (row.BestChartPeak, row.AveragePopularity, CalculatePlayerRelevance(row, playerGenre));
        var type = NormalizeReleaseType(row.DiscFormat);
        // From the third week on only a flop is a story. Popularity 6 without relevance gives 2 +
        // 68 = 70 and just passes the weekly limit; popularity 5 gives 69 and is dropped.
        if (row.Wks > 2)
            return row.IsFlop ? Story("npc_major_flop", popularity / 3 + relevance / 4 + 68, $"{row.Artist.Possessive()} latest {type} underperformed after several weeks on the market.") : null;
        // Peaks 1, 2 and 3 start at 92, 88 and 84. Number one with a relevance of 60 would reach
        // 92 + 12 = 104, which Story cuts to 100.
        if (peak is >= 1 and <= 3)
            return Story("npc_chart_milestone", 84 + 4 * (3 - peak) + relevance / 5, $"{row.Artist} posted a major chart peak with {row.Title.WithStop()}");
        // A smash hit passes whatever its artist's popularity; otherwise the top ten counts only
        // for an act below 70. Peak 8, popularity 40 and relevance 30 give 2 + 6 + 10 + 72 = 90,
        // so lesser-known acts score higher.
        if (row.IsSmashHit || peak is >= 1 and <= 10 && popularity < 70)
            return Story("npc_breakout_release", Math.Max(0, 10 - peak) + relevance / 5 + Math.Max(0, 70 - popularity) / 3 + 72, $"{row.Artist} is getting breakout attention from {row.Title.WithStop()}");
        // Passing IsRumorWorthy isn't enough: peak 25 with popularity 25 scores 0 + 5 + 52 = 57
        // and misses the limit of 58, while popularity 30 reaches it.
        return IsRumorWorthy(row, peak, popularity, relevance)
            ? Story(Rumor, Math.Max(0, 25 - peak) + relevance / 5 + popularity / 5 + 52,
                $"Industry chatter is building around {row.Artist.Possessive()} {type} {row.Title.WithStop()}")
            : null;

        NpcMusicWorldCandidate Story(string category, int importance, string hint) => new(row, category, relevance, Math.Clamp(importance, 0, 100), hint);
    }

    public static int CalculatePlayerRelevance(NpcMusicWorldDiscRow row, string playerGenre)
    {
        var shares = !string.IsNullOrWhiteSpace(row.Genre) && string.Equals(row.Genre.Trim(), playerGenre.Trim(), StringComparison.OrdinalIgnoreCase);
        // Runs from 0 to 60. A shared genre with a relation of -12 leaves 18; the same relation
        // without the genre would be negative and becomes 0, so bad blood never lowers a story's
        // score below its base.
        return Math.Max(0, (shares ? 30 : 0) + Math.Clamp((int)MathF.Round(row.RelationValue), -20, 30));
    }

    public static bool IsRumorWorthy(NpcMusicWorldDiscRow row, int bestChartPeak, int popularity, int playerRelevance) =>
        row.SalesLW >= 50_000 || row.FirstWeekSales >= 75_000 || popularity >= 75 && playerRelevance >= 25 || bestChartPeak is >= 1 and <= 25;

    public static string NormalizeReleaseType(string? discFormat) => string.IsNullOrWhiteSpace(discFormat) ? "release" : discFormat.Trim().ToLowerInvariant();

    private static void FireCandidate(NpcMusicWorldCandidate candidate, int percentageChanceEventTriggered)
    {
        var row = candidate.Row;
        // The key names the game, kind, artist, title and game date, so the same story sent twice
        // on one day carries the same key. Adding a part that changes between calls, such as the
        // time, would end that.
        ZeroRiziNewsTurnService.FireGenerateZeroRiziEvent(new()
        {
            event_type = EventType,
            time = VedizaTurnService.TimeData.Now,
            idempotency_key = string.Join(':', new[]
            {
                Attributes.gameID, EventType, candidate.Category, row.Artist, row.Title, $"{GameManager.year}", $"{GameManager.week}", $"{GameManager.day}"
            }.Select(CleanKeyPart)),
            event_data = new()
            {
                ["category"] = candidate.Category,
                ["artistName"] = row.Artist,
                ["artistPopularity"] = row.AveragePopularity,
                ["artistGenre"] = row.Genre,
                ["releaseTitle"] = row.Title,
                ["releaseType"] = NormalizeReleaseType(row.DiscFormat),
                ["chartPeak"] = row.BestChartPeak,
                ["sales"] = row.Sales,
                ["playerRelationship"] = candidate.PlayerRelationship,
                ["playerRelevanceScore"] = candidate.PlayerRelevanceScore,
                ["importanceScore"] = candidate.ImportanceScore,
                ["messageHint"] = candidate.MessageHint
            }
        }, percentageChanceEventTriggered);
    }

    /// <summary>
    /// Colons separate the parts of the key, so one inside a title becomes a hyphen. A blank part
    /// becomes "unknown" and keeps the number of parts the same.
    /// </summary>
    private static string CleanKeyPart(string? value) =>
        string.IsNullOrWhiteSpace(value) ? "unknown" : value.Trim().Replace(':', '-').Replace('\n', ' ').Replace('\r', ' ');
}

/// <summary>
/// Holds one row of recentReleases, whose aliases must match these names; the computed properties
/// turn raw figures into the ones used for scoring.
/// </summary>
public sealed class NpcMusicWorldDiscRow
{
    public int DiscID { get; set; }
    public string Title { get; set; } = "";
    public string Artist { get; set; } = "";
    public string? Genre { get; set; }
    public string? DiscFormat { get; set; }
    public int Wks { get; set; }
    public bool IsFlop { get; set; }
    public bool IsSmashHit { get; set; }

    public long SalesLW { get; set; }
    public long FirstWeekSales { get; set; }
    public long Sales => Math.Max(SalesLW, FirstWeekSales);

    public int Peak { get; set; }
    public float Popularity { get; set; }
    public float RelationValue { get; set; }

    /// <summary>0 while it hasn't charted.</summary>
    public int BestChartPeak => Peak == NpcMusicWorldZeroRiziService.NoPeak ? 0 : Peak;

    /// <summary>
    /// Rounds before it clamps, and halves go to the even number: 74.5 becomes 74 and so misses the
    /// rumour limit of 75.
    /// </summary>
    public int AveragePopularity => Math.Clamp((int)MathF.Round(Popularity), 0, 100);
}

/// <param name="PlayerRelevanceScore">How much it concerns the player, to 60.</param>
/// <param name="MessageHint">For whoever writes the story.</param>
public sealed record NpcMusicWorldCandidate(NpcMusicWorldDiscRow Row, string Category, int PlayerRelevanceScore, int ImportanceScore, string MessageHint)
{
    /// <summary>
    /// Must stay the same text as the service's Rumor constant, or rumours would be ranked, limited
    /// and sent as major stories.
    /// </summary>
    public bool IsRumor => Category == "rumor";
    /// <summary>
    /// "connected" takes both sources of relevance: the genre gives 30, so the relation must add at
    /// least 10, and a relation alone ends at 30.
    /// </summary>
    public string PlayerRelationship => PlayerRelevanceScore switch { >= 40 => "connected", >= 25 => "same_genre", _ => "none" };
}
