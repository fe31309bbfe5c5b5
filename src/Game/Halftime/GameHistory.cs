/*
 * Reads the player's record with the big game from DavevErizezuvFootballGameHistory and condenses
 * it into counts, a modifier and a labelled summary. Nothing is written or cached here; each call
 * queries the table again. Rows are told apart by the text in Role and ResponseStatus, so a status
 * renamed where it is written must be renamed in these queries too. Sum builds on All for the
 * appearances and on LegacyModifier for the headliner shows, and passes the finished figures to
 * LabelOf last.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>What the player has been to the big game so far, a row for each invitation.</summary>
internal static class GameHistory
{
    /// <summary>
    /// Caps what All returns, and so also how far back Sum can look.
    /// </summary>
    private const int MostRows = 100;
    private const string OfferEnding = " Offer";

    public static int Accepted => Count("Role = 'Attendee' AND Accepted = 1");
    public static int Declined => Count("Role = 'Attendee' AND Accepted = 0");
    public static int Attended => Count("Role = 'Attendee' AND ResponseStatus = 'Attended'");
    /// <summary>
    /// Counts a guest place as soon as it is Selected, whereas Sum waits until it is Performed.
    /// </summary>
    public static int Guested => Count("Role = 'Guest Performer' AND ResponseStatus IN ('Selected', 'Performed')");

    /// <summary>What the last five shows of the player say for the next.</summary>
    public static int LegacyModifier
    {
        get
        {
            var shows = Db.Query<DavevErizezuvFootballGameHistory>("""
                SELECT ReceptionScore, ControversyTriggered FROM DavevErizezuvFootballGameHistory WHERE Role = 'Headliner' AND ResponseStatus = 'HeadlinerCompleted'
                ORDER BY GameYear DESC, HistoryID DESC LIMIT 5
                """);
            // Each show is worth 5 to -5 by its reception, less 2 for a controversy: scores of 88,
            // 72 with a controversy, and 40 give 5 + 1 - 5 = 1. Five shows could reach from -35 to
            // 25, so the clamp does take effect. Without any shows the sum is 0.
            return Math.Clamp(shows.Sum(show => show.ReceptionScore switch { >= 85 => 5, >= 70 => 3, >= 60 => 0, >= 45 => -2, _ => -5 }
                - (show.ControversyTriggered ? 2 : 0)), -12, 15);
        }
    }

    /// <summary>
    /// The condition becomes part of the SQL text and takes no parameters, so it should be a
    /// constant from code.
    /// </summary>
    public static int Count(string condition) => Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM DavevErizezuvFootballGameHistory WHERE {condition}");

    /// <summary>
    /// An id of 0 or less means no row and is answered without a query.
    /// </summary>
    public static DavevErizezuvFootballGameHistory? Find(int historyId) => historyId <= 0 ? null : First("HistoryID = ?", historyId);
    public static DavevErizezuvFootballGameHistory? OfInvite(int inviteRowId) => First("InviteRowId = ?", inviteRowId);

    /// <summary>The newest that fits.</summary>
    public static DavevErizezuvFootballGameHistory? First(string condition, params object?[] values) =>
        Db.QueryFirstRecord<DavevErizezuvFootballGameHistory>(
            $"SELECT * FROM DavevErizezuvFootballGameHistory WHERE {condition} ORDER BY HistoryID DESC LIMIT 1", values);

    /// <summary>Places whose game has been played by now.</summary>
    public static List<DavevErizezuvFootballGameHistory> Due(InviteRole role, string status) => Db.Query<DavevErizezuvFootballGameHistory>("""
        SELECT * FROM DavevErizezuvFootballGameHistory WHERE Role = ? AND Accepted = 1 AND ResponseStatus = ? AND (GameYear, GameWeek, GameDay) <= (?, ?, ?)
        """, role.Name, status, GameManager.year, GameManager.week, GameManager.day);

    /// <summary>All that the league ever offered the player, whatever came of it; the newest first.</summary>
    public static List<DavevErizezuvFootballGameHistory> All(int limit) => Db.Query<DavevErizezuvFootballGameHistory>(
        "SELECT * FROM DavevErizezuvFootballGameHistory ORDER BY GameYear DESC, GameWeek DESC, HistoryID DESC LIMIT ?", Math.Clamp(limit, 1, MostRows));

    /// <summary>The title of an appearance once it is over: that of its offer no longer fits.</summary>
    public static string TitleOnceOver(int historyId, string fallback)
    {
        var title = Find(historyId)?.InviteTitle;
        // Covers both a history row that doesn't exist and one with a blank title.
        if (string.IsNullOrWhiteSpace(title))
            return fallback;
        // The ending includes its space and ignores case: "Halftime Offer" becomes "Halftime",
        // while a title that is only "Offer" stays whole.
        return title.EndsWith(OfferEnding, StringComparison.OrdinalIgnoreCase) ? title[..^OfferEnding.Length] : title;
    }

    /// <summary>
    /// The cap on rows applies before the filter on status, so offers that came to nothing also use
    /// up some of the newest 100.
    /// </summary>
    public static DavevErizezuvFootballGameLegacySummary Sum()
    {
        // An offer alone is no appearance.
        var history = All(MostRows).FindAll(row => row.ResponseStatus is "Attended" or "Performed" or "HeadlinerCompleted");
        int In(InviteRole role) => history.Count(row => row.Role == role.Name);
        var summary = new DavevErizezuvFootballGameLegacySummary
        {
            TotalAppearances = history.Count, HeadlinerShows = In(InviteRole.Headliner),
            GuestPerformerShows = In(InviteRole.GuestPerformer), AttendeeAppearances = In(InviteRole.Attendee),
            ControversyCount = history.Count(row => row.ControversyTriggered), HeadlinerInviteModifier = LegacyModifier
        };
        // A score of 0 counts as not scored and stays out of the average: 80, 0 and 60 average 70.
        // If nothing was scored, MaxBy gives null and the score fields keep their defaults.
        var scored = history.FindAll(row => row.ReceptionScore > 0);
        if (scored.MaxBy(row => row.ReceptionScore) is { } best)
        {
            summary.BestReceptionScore = best.ReceptionScore;
            summary.AverageReceptionScore = Round((float)scored.Average(row => row.ReceptionScore));
            // The stored grade has precedence; one is worked out from the score only where the row
            // has none.
            summary.BestGrade = string.IsNullOrEmpty(best.ResultGrade) ? ShowOutcome.GradeOf(best.ReceptionScore) : best.ResultGrade;
        }
        summary.LegacyLabel = LabelOf(summary);
        return summary;
    }

    /// <summary>
    /// The first match wins, so the order is part of the rule: a best score of 92 makes a legend
    /// despite controversies, and the polarizing label is reached only with a best score below 75.
    /// </summary>
    public static string LabelOf(DavevErizezuvFootballGameLegacySummary? summary) => summary switch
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
