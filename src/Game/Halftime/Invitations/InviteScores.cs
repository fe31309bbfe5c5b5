/*
 * Turns the player's fame, league standing and record at past games into a 0 to 100 score, a
 * percent chance and a wording key for an invitation. Each type has a static Now that reads the
 * game's current state once and fills a new object; Chance and Wording are then worked out from
 * those stored values on each read. The guest and headliner types start from the attendee's
 * inputs, but weigh them anew and drop its score. As Now is hidden and not overridden, the type
 * named in the call decides which score is made.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>How well the player stands for a seat at the game, and so for an invitation: how known they are, what the league thinks of them, and what they have been there before.</summary>
public class AttendeeInviteScore
{
    /// <summary>
    /// Now keeps it within 0 to 100. Each type has its own formula, so equal scores of two types
    /// don't mean equal standing.
    /// </summary>
    public int Score { get; set; }
    public int NplRelationship { get; set; }
    public int Popularity { get; set; }
    public int PreviousAcceptedInvites { get; set; }
    public int PreviousDeclinedInvites { get; set; }
    public string InviteReason { get; set; } = "";

    /// <summary>Percent.</summary>
    internal virtual int Chance => ChanceOf(Score);

    /// <summary>The key of the wording that fits.</summary>
    internal virtual string Wording => this switch
    {
        { NplRelationship: >= 70 } => "league-vip",
        { Popularity: >= 75 } => "red-carpet",
        { Score: >= 55 } => "music-row",
        { Score: < 35 } => "brand-hosted",
        _ => "luxury-suite"
    };

    internal static AttendeeInviteScore Now()
    {
        var (league, popularity) = (FootballLeague.Standing, PlayerPopularity);
        var (accepted, declined) = (GameHistory.Accepted, GameHistory.Declined);
        // The history parts are capped, so that past answers can't outweigh standing: at most 15
        // points gained after three acceptances, at most 12 lost after four refusals. League 60,
        // popularity 50, one acceptance and two refusals give 5 + 33 + 10 + 15 - 6 = 57. The clamp
        // matters at both ends, as the sum can reach 110 or fall to -2.
        var score = Math.Clamp(Math.Min(5 * accepted, 15) + Round(0.55f * league) + 10 + Round(0.3f * popularity) - Math.Min(3 * declined, 12), 0, 100);
        return new AttendeeInviteScore
        {
            Score = score, NplRelationship = league, Popularity = popularity, PreviousAcceptedInvites = accepted,
            PreviousDeclinedInvites = declined, InviteReason = Reason(score, league, popularity, accepted)
        };
    }

    /// <summary>
    /// A straight line from 8 percent at score 0 up to score 75, from which on the chance is
    /// certain. Score 30 gives 30 / 75 * 92 + 8, about 45. The division is by a float; with whole
    /// numbers it would give 0 for each score below 75.
    /// </summary>
    internal static int ChanceOf(int score)
    {
        score = Math.Clamp(score, 0, 100);
        return score >= 75 ? 100 : Math.Clamp(Round(score / 75f * 92 + 8), 8, 100);
    }

    /// <summary>
    /// The first match wins, so league standing hides the reasons below it. The limits differ from
    /// those of Wording: a score of 40 without other merits reads "sponsor courtesy" here, but gets
    /// the "luxury-suite" wording.
    /// </summary>
    internal static string Reason(int score, int league, int popularity, int accepted) =>
        league >= 70 ? "NPL relationship"
        : popularity >= 75 ? "public visibility"
        : accepted >= 1 ? "prior attendance"
        : score < 45 ? "sponsor courtesy"
        : "industry visibility";
}

/// <summary>How near the player is to a place in another act's show, which asks for friends.</summary>
public class GuestPerformerInviteScore : AttendeeInviteScore
{
    /// <summary>Standing with another act from which on it asks the player into its show.</summary>
    private const int CloseEnough = 40;

    private const int Synergy = 12;

    /// <summary>
    /// Holds a general phrase when no act was found, so a filled name doesn't prove that there is
    /// an act behind it.
    /// </summary>
    public string InvitingNpcName { get; set; } = "";
    public string InvitingNpcGenre { get; set; } = "";
    public string PlayerGenre { get; set; } = "";
    public int NpcRelationship { get; set; }
    public int GenreSynergy { get; set; }
    public bool SameGenre { get; set; }

    internal override int Chance
    {
        get
        {
            // Popularity 50, relationship 60, league 40, the same genre and no refusals give 10 +
            // 5 + 21 + 4 + 10 = 50. Refusals take 4 each, up to 12.
            var chance = Round(0.2f * Popularity) + 5 + Round(0.35f * NpcRelationship)
                + Round(0.1f * NplRelationship) + (SameGenre ? 10 : 4) - Math.Min(4 * PreviousDeclinedInvites, 12);
            // An act without any relationship to the player holds the chance to 15 however famous
            // they are, while 80 and more adds 12. The clamp comes last, so there is always a
            // chance of 3 and never more than 90.
            return Math.Clamp(NpcRelationship switch { 0 => Math.Min(chance, 15), >= 80 => chance + 12, _ => chance }, 3, 90);
        }
    }

    /// <summary>
    /// Order matters: closeness goes before genre, and genre before the plain score. With the same
    /// genre a score of 60 misses "guest-surprise" and, as the bridge is for different genres only,
    /// ends at "guest-remix".
    /// </summary>
    internal override string Wording => this switch
    {
        { NpcRelationship: >= 75 } => "guest-duet",
        { SameGenre: true, Score: >= 70 } => "guest-surprise",
        { SameGenre: false, Score: >= 55 } => "guest-genre-bridge",
        { Score: >= 45 } => "guest-remix",
        _ => "guest-cameo"
    };

    internal static new GuestPerformerInviteScore Now()
    {
        var known = AttendeeInviteScore.Now();
        var act = InvitingAct();
        // Zero stands for a missing act as well as for one without a relationship, and both meet
        // the cap of 15 in Chance. The act may also be the best known one, so the value can lie
        // below CloseEnough.
        var relationship = string.IsNullOrEmpty(act?.name) ? 0 : OutOf100(PlayerActions.getRelationship(act.name));
        var isSame = IsSameGenre(act?.genre, Attributes.genre);
        var score = Math.Clamp(Round(0.35f * known.Popularity) + 20 + Round(0.35f * relationship)
            + Round(0.15f * known.NplRelationship) - Math.Min(3 * known.PreviousDeclinedInvites, 12), 0, 100);
        return new GuestPerformerInviteScore
        {
            Score = score, NplRelationship = known.NplRelationship, Popularity = known.Popularity,
            PreviousAcceptedInvites = known.PreviousAcceptedInvites, PreviousDeclinedInvites = known.PreviousDeclinedInvites,
            InvitingNpcName = act?.name ?? "a major halftime headliner", InvitingNpcGenre = act?.genre ?? "", PlayerGenre = Attributes.genre,
            NpcRelationship = relationship, GenreSynergy = Synergy, SameGenre = isSame, InviteReason = Reason(score, relationship, isSame)
        };
    }

    /// <summary>Whose halftime show the player would join: the act they are closest to, else the best known one.</summary>
    internal static Bands? InvitingAct() => Db.QueryFirstRecord<Bands>($"""
        SELECT bands.*, bands.rowid AS rowid FROM bands JOIN relationships ON relationships.bandRowid = bands.rowid
        WHERE {RivalActs.Performing} AND relationValue >= ? ORDER BY relationValue DESC, USAPop DESC LIMIT 1
        """, GameManager.bandName, CloseEnough)
        ?? Db.QueryFirstRecord<Bands>($"SELECT *, rowid AS rowid FROM bands WHERE {RivalActs.Performing} ORDER BY USAPop DESC LIMIT 1", GameManager.bandName);

    /// <summary>
    /// What is left for the last line is a score of 45 to 49 in the same genre, or 45 to 54 across
    /// genres.
    /// </summary>
    internal static string Reason(int score, int relationship, bool isSameGenre) =>
        relationship >= 75 ? "strong NPC relationship"
        : score >= 50 && isSameGenre ? "genre fit"
        : score >= 55 && !isSameGenre ? "cross-genre upside"
        : score < 45 ? "long-shot consideration"
        : "halftime visibility";
}

/// <summary>How near the player is to a show of their own, which asks for fame and for having been at the game.</summary>
public class HeadlinerInviteScore : AttendeeInviteScore
{
    public int PreviousAttendedInvites { get; set; }
    public int PreviousSelectedGuestInvites { get; set; }
    /// <summary>
    /// Goes into the score as it is, without a cap of its own; only the clamp of the whole sum
    /// limits it.
    /// </summary>
    public int LegacyModifier { get; set; }

    /// <summary>
    /// Closed unless popularity reaches 60 or league standing 70; one of them is enough. Popularity
    /// 80, league 60, two games attended, one guest spot, no refusals and score 84 give 28 - 20 +
    /// 15 + 12 + 12 + 8 = 55. The top is 80, so even the best player can be passed over.
    /// </summary>
    internal override int Chance => this is { Popularity: < 60, NplRelationship: < 70 } ? 0
        : Math.Clamp(Round(0.35f * Popularity) - 20 + Round(0.25f * NplRelationship)
            + Math.Min(6 * PreviousAttendedInvites, 18) + Math.Min(12 * PreviousSelectedGuestInvites, 24)
            - Math.Min(5 * PreviousDeclinedInvites, 15) + Score switch { >= 90 => 15, >= 75 => 8, _ => 0 }, 0, 80);

    /// <summary>
    /// "headliner-comeback" is reached only with at least one refusal and a score of 60 or more,
    /// when neither of the first two cases fits.
    /// </summary>
    internal override string Wording => this switch
    {
        { PreviousSelectedGuestInvites: >= 1, Score: >= 75 } => "headliner-legacy",
        { NplRelationship: >= 75, Popularity: >= 75 } => "headliner-global",
        { PreviousDeclinedInvites: 0, Score: >= 85 } => "headliner-cultural",
        { PreviousDeclinedInvites: 0 } or { Score: < 60 } => "headliner-offer",
        _ => "headliner-comeback"
    };

    internal static new HeadlinerInviteScore Now()
    {
        var known = AttendeeInviteScore.Now();
        var (attended, selected, legacy) = (GameHistory.Attended, GameHistory.Guested, GameHistory.LegacyModifier);
        // Here fame weighs more than the league, the reverse of the attendee's formula. Two games
        // attended, one guest spot, popularity 80, league 60 and no legacy give 12 + 10 + 44 + 18
        // = 84.
        var score = Math.Clamp(legacy + Math.Min(6 * attended, 18) + Math.Min(10 * selected, 20)
            + Round(0.55f * known.Popularity) + Round(0.3f * known.NplRelationship)
            - Math.Min(4 * known.PreviousDeclinedInvites, 12), 0, 100);
        return new HeadlinerInviteScore
        {
            Score = score, NplRelationship = known.NplRelationship, Popularity = known.Popularity,
            PreviousAcceptedInvites = known.PreviousAcceptedInvites, PreviousDeclinedInvites = known.PreviousDeclinedInvites,
            PreviousAttendedInvites = attended, PreviousSelectedGuestInvites = selected, LegacyModifier = legacy,
            InviteReason = Reason(score, known.NplRelationship, known.Popularity, attended, selected)
        };
    }

    /// <summary>
    /// The last reason needs a score of at least 65 and a game attended, since the line before it
    /// takes the players who have never been there.
    /// </summary>
    internal static string Reason(int score, int league, int popularity, int attended, int guested) =>
        score >= 75 && guested >= 1 ? "proven halftime chemistry"
        : league >= 75 && popularity >= 75 ? "league relationship and mass popularity"
        : popularity >= 85 ? "peak public demand"
        : score < 60 ? "long-shot headliner consideration"
        : score < 65 || attended == 0 ? "headline consideration"
        : "Derid Odudazer history";
}
