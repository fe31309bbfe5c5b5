/*
 * Turns the player's standing and history into a score from 0 to 100 for each role, and from that
 * into a chance in percent, a short reason and the key of a wording. The attendee score comes
 * first: the other two call it for its ingredients, popularity, league relationship and past
 * answers, but don't use its total. Chances are worked out apart from the scores with weights of
 * their own, except the attendee's, which rests on the score alone. Past appearances are read from
 * the history table through CountHistory and GetHeadlinerLegacyInviteModifier.
 */
namespace KEL;

/// <summary>How well the player stands for each role: how known they are, what the league thinks of them, and what they have been at the game before.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    /// <summary>Standing with another act from which on it asks the player into its show.</summary>
    private const int CloseEnough = 40;

    /// <summary>
    /// Recorded with the score but not added to it, and the same whether or not the genres match.
    /// </summary>
    private const int GuestSynergy = 12;

    public static AttendeeInviteScore CalculateAttendeeInviteScore()
    {
        var (league, popularity) = (GetNplRelationship(), PlayerPopularity);
        var (accepted, declined) = (GetPreviousAcceptedInviteCount(), GetPreviousDeclinedInviteCount());
        // Past answers are capped: acceptances stop counting after three, refusals after four.
        // League 60, popularity 50, two accepted and one declined give 10 + 33 + 15 + 10 - 3 = 65.
        var score = Math.Clamp(Math.Min(5 * accepted, 15) + Round(0.55f * league) + 10 + Round(0.3f * popularity) - Math.Min(3 * declined, 12), 0, 100);
        return new AttendeeInviteScore
        {
            Score = score, NplRelationship = league, Popularity = popularity, PreviousAcceptedInvites = accepted, PreviousDeclinedInvites = declined,
            InviteReason = GetInviteReason(score, league, popularity, accepted)
        };
    }

    public static GuestPerformerInviteScore CalculateGuestPerformerInviteScore()
    {
        var known = CalculateAttendeeInviteScore();
        // None when no act is performing. The relationship is then 0, which caps the chance at 15,
        // and a general phrase stands in for the name.
        var act = PickGuestPerformerInvitingNpc();
        var relationship = string.IsNullOrEmpty(act?.name) ? 0 : OutOf100(PlayerActions.getRelationship(act.name));
        var isSame = IsSameGenre(act?.genre, Attributes.genre);
        // Popularity 60, relationship 80, league 40 and no refusals give 21 + 20 + 28 + 6 = 75.
        // The refusals are those of attendee invitations; a declined guest spot doesn't count.
        var score = Math.Clamp(Round(0.35f * known.Popularity) + 20 + Round(0.35f * relationship) + Round(0.15f * known.NplRelationship) - Math.Min(3 * known.PreviousDeclinedInvites, 12), 0, 100);
        return new GuestPerformerInviteScore
        {
            Score = score, NplRelationship = known.NplRelationship, Popularity = known.Popularity,
            PreviousAcceptedInvites = known.PreviousAcceptedInvites, PreviousDeclinedInvites = known.PreviousDeclinedInvites,
            InvitingNpcName = act?.name ?? "a major halftime headliner", InvitingNpcGenre = act?.genre ?? "", PlayerGenre = Attributes.genre,
            NpcRelationship = relationship, GenreSynergy = GuestSynergy, SameGenre = isSame, InviteReason = GetGuestPerformerInviteReason(score, relationship, isSame)
        };
    }

    public static HeadlinerInviteScore CalculateHeadlinerInviteScore()
    {
        var known = CalculateAttendeeInviteScore();
        var (attended, selected, legacy) = (GetPreviousAttendedInviteCount(), GetPreviousSelectedGuestPerformerInviteCount(), GetHeadlinerLegacyInviteModifier());
        // Attendance stops counting after three games and guest spots after two. Popularity 80,
        // league 60, one of each, a legacy of 3 and no refusals give 3 + 6 + 10 + 44 + 18 = 81.
        var score = Math.Clamp(legacy + Math.Min(6 * attended, 18) + Math.Min(10 * selected, 20) + Round(0.55f * known.Popularity) + Round(0.3f * known.NplRelationship)
            - Math.Min(4 * known.PreviousDeclinedInvites, 12), 0, 100);
        return new HeadlinerInviteScore
        {
            Score = score, NplRelationship = known.NplRelationship, Popularity = known.Popularity,
            PreviousAcceptedInvites = known.PreviousAcceptedInvites, PreviousDeclinedInvites = known.PreviousDeclinedInvites,
            PreviousAttendedInvites = attended, PreviousSelectedGuestInvites = selected, LegacyModifier = legacy,
            InviteReason = GetHeadlinerInviteReason(score, known.NplRelationship, known.Popularity, attended, selected)
        };
    }

    /// <returns>Percent.</returns>
    public static int CalculateAttendeeInviteChance(int inviteScore)
    {
        var score = Math.Clamp(inviteScore, 0, 100);
        // Rises in a straight line from 8 at score 0 to 100 at score 75. A score of 30 gives 36.8
        // + 8, rounded to 45.
        return score >= 75 ? 100 : Math.Clamp(Round(score / 75f * 92 + 8), 8, 100);
    }

    /// <returns>Percent.</returns>
    public static int CalculateGuestPerformerInviteChance(GuestPerformerInviteScore? score)
    {
        if (score is null)
            return 0;
        // Popularity 60, relationship 80, league 40, the same genre and no refusals give 12 + 5 +
        // 28 + 4 + 10 = 59, and the closeness bonus below makes it 71.
        var chance = Round(0.2f * score.Popularity) + 5 + Round(0.35f * score.NpcRelationship) + Round(0.1f * score.NplRelationship) + (score.SameGenre ? 10 : 4)
            - Math.Min(4 * score.PreviousDeclinedInvites, 12);
        // A relationship of 0 caps the chance at 15 and one of 80 or more adds 12. The limits come
        // last, so a guest chance stays between 3 and 90, and only a missing score gives 0.
        return Math.Clamp(score.NpcRelationship switch { 0 => Math.Min(chance, 15), >= 80 => chance + 12, _ => chance }, 3, 90);
    }

    /// <returns>Percent.</returns>
    public static int CalculateHeadlinerInviteChance(HeadlinerInviteScore? score)
    {
        // Both values must be low to rule the player out: popularity 60 or a league relationship
        // of 70 alone keeps the chance open.
        if (score is null or { Popularity: < 60, NplRelationship: < 70 })
            return 0;
        // The last switch applies to the score only, not to the sum before it. With the values of
        // the example above and a score of 81: 28 - 20 + 15 + 6 + 12 + 8 = 49.
        var chance = Round(0.35f * score.Popularity) - 20 + Round(0.25f * score.NplRelationship) + Math.Min(6 * score.PreviousAttendedInvites, 18) + Math.Min(12 * score.PreviousSelectedGuestInvites, 24)
            - Math.Min(5 * score.PreviousDeclinedInvites, 15) + score.Score switch { >= 90 => 15, >= 75 => 8, _ => 0 };
        return Math.Clamp(chance, 0, 80);
    }

    public static int GetAttendeeInviteChance(AttendeeInviteScore? score) => score is null ? 0 : CalculateAttendeeInviteChance(score.Score);

    /// <summary>
    /// The first match wins, so a strong league relationship hides the other grounds. The score
    /// matters only when none of them holds.
    /// </summary>
    public static string GetInviteReason(int score, int nplRelationship, int popularity, int previousAcceptedInvites) =>
        nplRelationship >= 70 ? "NPL relationship"
        : popularity >= 75 ? "public visibility"
        : previousAcceptedInvites >= 1 ? "prior attendance"
        : score < 45 ? "sponsor courtesy"
        : "industry visibility";

    /// <summary>
    /// Matching genres need 50, differing ones 55. A score of 52 with differing genres therefore
    /// falls through to the last line.
    /// </summary>
    public static string GetGuestPerformerInviteReason(int score, int npcRelationship, bool sameGenre) =>
        npcRelationship >= 75 ? "strong NPC relationship"
        : score >= 50 && sameGenre ? "genre fit"
        : score >= 55 && !sameGenre ? "cross-genre upside"
        : score < 45 ? "long-shot consideration"
        : "halftime visibility";

    /// <summary>
    /// The last line needs a score of 65 or more and at least one game attended; 70 without
    /// attendance is still "headline consideration".
    /// </summary>
    public static string GetHeadlinerInviteReason(int score, int nplRelationship, int popularity, int attendedInvites, int selectedGuestInvites) =>
        score >= 75 && selectedGuestInvites >= 1 ? "proven halftime chemistry"
        : nplRelationship >= 75 && popularity >= 75 ? "league relationship and mass popularity"
        : popularity >= 85 ? "peak public demand"
        : score < 60 ? "long-shot headliner consideration"
        : score < 65 || attendedInvites == 0 ? "headline consideration"
        : "Derid Odudazer history";

    /// <summary>What the last five shows of the player say for the next.</summary>
    public static int GetHeadlinerLegacyInviteModifier()
    {
        var shows = Db.Query<DavevErizezuvFootballGameHistory>("""
            SELECT ReceptionScore, ControversyTriggered FROM DavevErizezuvFootballGameHistory WHERE Role = 'Headliner' AND ResponseStatus = 'HeadlinerCompleted'
            ORDER BY GameYear DESC, HistoryID DESC LIMIT 5
            """);
        // Receptions of 90, 72 with a controversy, and 40 give 5 + (3 - 2) - 5 = 1. No shows give
        // 0, and five great ones stop at 15 instead of 25.
        return Math.Clamp(shows.Sum(show => show.ReceptionScore switch { >= 85 => 5, >= 70 => 3, >= 60 => 0, >= 45 => -2, _ => -5 } - (show.ControversyTriggered ? 2 : 0)), -12, 15);
    }

    /// <summary>Whose halftime show the player would join: the act they are closest to, else the best known one.</summary>
    public static Bands? PickGuestPerformerInvitingNpc() => Db.QueryFirstRecord<Bands>($"""
        SELECT bands.*, bands.rowid AS rowid FROM bands JOIN relationships ON relationships.bandRowid = bands.rowid
        WHERE {RivalActs.Performing} AND relationValue >= ? ORDER BY relationValue DESC, USAPop DESC LIMIT 1
        """, GameManager.bandName, CloseEnough)
        ?? Db.QueryFirstRecord<Bands>($"SELECT *, rowid AS rowid FROM bands WHERE {RivalActs.Performing} ORDER BY USAPop DESC LIMIT 1", GameManager.bandName);

    /// <summary>
    /// Read from the top, so league 72 with popularity 90 is "league-vip". Scores from 35 to 54
    /// without either fall to "luxury-suite".
    /// </summary>
    public static TestInviteSeed PickInviteSeed(AttendeeInviteScore score) => FindInviteSeed(score switch
    {
        { NplRelationship: >= 70 } => "league-vip",
        { Popularity: >= 75 } => "red-carpet",
        { Score: >= 55 } => "music-row",
        { Score: < 35 } => "brand-hosted",
        _ => "luxury-suite"
    });

    /// <summary>
    /// A shared genre needs 70 for its own wording, a different one 55. At 60 the same genre gets
    /// "guest-remix".
    /// </summary>
    public static TestInviteSeed PickGuestPerformerInviteSeed(GuestPerformerInviteScore score) => FindGuestPerformerInviteSeed(score switch
    {
        { NpcRelationship: >= 75 } => "guest-duet",
        { SameGenre: true, Score: >= 70 } => "guest-surprise",
        { SameGenre: false, Score: >= 55 } => "guest-genre-bridge",
        { Score: >= 45 } => "guest-remix",
        _ => "guest-cameo"
    });

    /// <summary>
    /// What is left for the last case is a player who has declined before and still scores 60 or
    /// more.
    /// </summary>
    public static TestInviteSeed PickHeadlinerInviteSeed(HeadlinerInviteScore score) => FindHeadlinerInviteSeed(score switch
    {
        { PreviousSelectedGuestInvites: >= 1, Score: >= 75 } => "headliner-legacy",
        { NplRelationship: >= 75, Popularity: >= 75 } => "headliner-global",
        { PreviousDeclinedInvites: 0, Score: >= 85 } => "headliner-cultural",
        { PreviousDeclinedInvites: 0 } or { Score: < 60 } => "headliner-offer",
        _ => "headliner-comeback"
    });

    /// <summary>
    /// An unanswered invitation has null in Accepted and so counts neither here nor as declined.
    /// </summary>
    public static int GetPreviousAcceptedInviteCount() => CountHistory("Role = 'Attendee' AND Accepted = 1");
    public static int GetPreviousDeclinedInviteCount() => CountHistory("Role = 'Attendee' AND Accepted = 0");
    public static int GetPreviousAttendedInviteCount() => CountHistory("Role = 'Attendee' AND ResponseStatus = 'Attended'");
    public static int GetPreviousSelectedGuestPerformerInviteCount() => CountHistory("Role = 'Guest Performer' AND ResponseStatus IN ('Selected', 'Performed')");

    /// <summary>
    /// The condition goes into the SQL as it stands; the callers above pass fixed text.
    /// </summary>
    private static int CountHistory(string condition) => Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM DavevErizezuvFootballGameHistory WHERE {condition}");
}
