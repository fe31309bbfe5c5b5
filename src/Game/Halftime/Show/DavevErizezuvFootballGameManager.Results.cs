/*
 * Turns the outcome of a halftime show into words and adds the player's shows up into a career
 * record. The grade, headline and summary methods work from the scores passed to them and read no
 * stored data. The history methods read rows of past offers from the database. GetLegacySummary
 * draws on them: it takes the newest rows, keeps those where the player really appeared, counts
 * them by role, and lets GetLegacyLabel name the whole. Nothing here writes to the database.
 */
namespace KEL;

/// <summary>How a show went, in words, and what the player's shows add up to.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    /// <summary>
    /// Caps the history query, and with it the legacy totals: they cover at most the newest 100
    /// offers, and offers that came to nothing use up places in that hundred.
    /// </summary>
    private const int MostHistory = 100;
    private const string OfferEnding = " Offer";

    /// <summary>
    /// The arms are tried from the top, so each needs only its lower bound: 79 fails 80 and becomes
    /// a B, and whatever is under 40 is an F.
    /// </summary>
    public static string GetResultGrade(int receptionScore) => receptionScore switch { >= 90 => "A+", >= 80 => "A", >= 70 => "B", >= 55 => "C", >= 40 => "D", _ => "F" };

    /// <summary>
    /// Controversy is tested before the score bands, so a 90 with a controversy reads "Big Show,
    /// Bigger Discourse" and never reaches the career-defining line. With a controversy, 59 is a
    /// backlash and 60 is not.
    /// </summary>
    public static string GetResultHeadline(int receptionScore, bool controversyTriggered) => (controversyTriggered, receptionScore) switch
    {
        (true, < 60) => "Halftime Show Sparks Backlash",
        (true, _) => "Big Show, Bigger Discourse",
        (_, >= 85) => "A Career-Defining Halftime Show",
        (_, >= 70) => "Halftime Show Lands With the Crowd",
        (_, >= 55) => "Halftime Show Gets Mixed Reviews",
        _ => "Halftime Show Struggles Under the Spotlight"
    };

    /// <summary>
    /// OfType drops a null label before the join, so a setlist without a stance prints "(No
    /// setlist)" with no stray comma.
    /// </summary>
    public static string BuildResultSummary(int receptionScore, DavevErizezuvFootballGameSetlistScore setlistScore, DavevErizezuvFootballGameGuestScore guestScore, bool controversyTriggered) =>
        $"Reception {receptionScore}/100. Setlist {setlistScore.QualityScore}/100 ({string.Join(", ", new[] { setlistScore.ReadinessLabel, setlistScore.StanceLabel }.OfType<string>())}). "
        + $"Guests {guestScore.AverageGuestScore}/100 ({guestScore.ReadinessLabel}).{(controversyTriggered ? " A controversy pulled attention away from the performance." : "")}";

    /// <summary>
    /// A modifier is a factor around 1: 1.2 reads as +20%, 0.75 as -25%, and 0 or less as no
    /// airplay. Null means there is nothing to tell, either because no weeks are left or because
    /// the factor is neutral.
    /// </summary>
    public static string? BuildRadioFalloutResultSummary(float radioResistanceModifier, int radioResistanceWeeks) =>
        radioResistanceWeeks <= 0 || IsNeutral(radioResistanceModifier) ? null
        : radioResistanceModifier <= 0 ? $"No radio airplay for {radioResistanceWeeks} weeks"
        : $"Radio airplay {Round((radioResistanceModifier - 1) * 100):+#;-#;0}% for {radioResistanceWeeks} weeks";

    /// <summary>An offer that was played is an offer no more.</summary>
    public static string GetCompletedPerformanceHistoryTitle(int historyId, string fallbackTitle)
    {
        var title = GetHistory(historyId)?.InviteTitle;
        // Covers both an unknown history id and a row whose title is blank.
        if (string.IsNullOrWhiteSpace(title))
            return fallbackTitle;
        // The ending starts with a space, so only a separate last word is cut: "Guest Spot Offer"
        // becomes "Guest Spot", while a bare "Offer" stays.
        return title.EndsWith(OfferEnding, StringComparison.OrdinalIgnoreCase) ? title[..^OfferEnding.Length] : title;
    }

    /// <summary>All that the league ever offered the player, whatever came of it; the newest first.</summary>
    public static List<DavevErizezuvFootballGameHistory> GetPerformanceHistory(int limit) => Db.Query<DavevErizezuvFootballGameHistory>(
        "SELECT * FROM DavevErizezuvFootballGameHistory ORDER BY GameYear DESC, GameWeek DESC, HistoryID DESC LIMIT ?", Math.Clamp(limit, 1, MostHistory));

    public static DavevErizezuvFootballGameLegacySummary GetLegacySummary()
    {
        // An offer alone is no appearance.
        var history = GetPerformanceHistory(MostHistory).FindAll(row => row.ResponseStatus is "Attended" or "Performed" or "HeadlinerCompleted");
        var summary = new DavevErizezuvFootballGameLegacySummary
        {
            TotalAppearances = history.Count, HeadlinerShows = history.Count(row => row.Role == HeadlinerRole), GuestPerformerShows = history.Count(row => row.Role == GuestPerformerRole),
            AttendeeAppearances = history.Count(row => row.Role == AttendeeRole), ControversyCount = history.Count(row => row.ControversyTriggered),
            HeadlinerInviteModifier = GetHeadlinerLegacyInviteModifier()
        };
        // Rows without a score are left out, or they would drag the average down: 80, 60 and 0
        // average 70 here, not 47.
        var scored = history.FindAll(row => row.ReceptionScore > 0);
        // With no scored row the block is skipped, which also keeps Average from throwing on an
        // empty list; best, average and grade then stay at their defaults.
        if (scored.MaxBy(row => row.ReceptionScore) is { } best)
        {
            summary.BestReceptionScore = best.ReceptionScore;
            summary.AverageReceptionScore = Round((float)scored.Average(row => row.ReceptionScore));
            // The grade stored with the show wins; it is worked out from the score only when the
            // row has none.
            summary.BestGrade = string.IsNullOrEmpty(best.ResultGrade) ? GetResultGrade(best.ReceptionScore) : best.ResultGrade;
        }
        // Must come last, because the label is chosen from the counts, best and average set above.
        summary.LegacyLabel = GetLegacyLabel(summary);
        return summary;
    }

    /// <summary>
    /// The first match wins, so a best score outranks controversy and role. A headliner with a best
    /// of 70, an average of 58 and one controversy is "Polarizing", not "Former halftime
    /// headliner".
    /// </summary>
    public static string GetLegacyLabel(DavevErizezuvFootballGameLegacySummary? summary) => summary switch
    {
        null or { TotalAppearances: 0 } => "No Derid Odudazer history yet",
        { BestReceptionScore: >= 90 } => "Halftime legend",
        { BestReceptionScore: >= 75 } => "Trusted big-game performer",
        { ControversyCount: > 0, AverageReceptionScore: < 60 } => "Polarizing Derid Odudazer figure",
        { HeadlinerShows: >= 1 } => "Former halftime headliner",
        { GuestPerformerShows: >= 1 } => "Halftime guest alum",
        _ => "Known league guest"
    };
}
