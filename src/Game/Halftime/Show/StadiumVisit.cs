/*
 * Plays the game's day for accepted attendee invites. PlayDue fetches those that are due and, for
 * each, lets Attend apply the gains and write the result to its history row, then records the step
 * and shows the card. The row, the log line and the card read the same gain members, so what the
 * player is told matches what was applied.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>The game's day for whoever has a seat.</summary>
internal static class StadiumVisit
{
    public const int LeagueGain = 5, PopularityGain = 1;
    /// <summary>
    /// Read afresh on each use, and 0 while the setting for prestige and hype is off.
    /// </summary>
    public static int HypeGain => GameManagerAdvancedSettings.IsPrestigeHypeEnabled ? 5 : 0;

    /// <returns>How many there were.</returns>
    public static int PlayDue()
    {
        var visits = GameHistory.Due(InviteRole.Attendee, "Accept");
        foreach (var visit in visits)
        {
            Attend(visit);
            InviteTracking.Step("attendee_attended", "Attended", visit);
            TellOf(visit);
        }
        if (visits.Count == 0)
            return 0;
        Tell($"Processed {visits.Count} accepted attendee invite(s).");
        // Once after the loop is enough, as the header shows totals and not single visits.
        UIMaster.updateHeaderUI();
        return visits.Count;
    }

    /// <returns>How visible the player was.</returns>
    public static int Attend(DavevErizezuvFootballGameHistory visit)
    {
        // Comes before the score, so VisibilityOf reads the league standing as the reward has left
        // it.
        Reward(visit);
        var visibility = VisibilityOf(visit);
        Db.Execute("""
            UPDATE DavevErizezuvFootballGameHistory SET ResponseStatus = 'Attended', ReceptionScore = ?, ResultGrade = 'Guest', ResultSummary = ?, HypeGain = ?, PopularityGain = ?, NplRelationshipGain = ?,
                UpdatedAt = CURRENT_TIMESTAMP WHERE HistoryID = ?
            """, visibility, SummaryOf(visit), HypeGain, PopularityGain, LeagueGain, visit.HistoryID);
        return visibility;
    }

    /// <summary>
    /// Popularity 50 and standing 50 give 42 + 10 + 6 = 58, and a visit with a CreatedWeekTotal
    /// above 0 makes it 62. Null loses only those 4 points.
    /// </summary>
    public static int VisibilityOf(DavevErizezuvFootballGameHistory? visit) =>
        Math.Clamp(42 + Round(0.2f * PlayerPopularity) + Round(0.12f * FootballLeague.Standing) + (visit is { CreatedWeekTotal: > 0 } ? 4 : 0), 0, 100);

    /// <summary>
    /// The visit only supplies the title for the log; the gains are the same for null.
    /// </summary>
    public static void Reward(DavevErizezuvFootballGameHistory? visit)
    {
        FootballLeague.ChangeStanding(LeagueGain);
        Attributes.AddArtistHype(null, HypeGain);
        HeadlineShow.GainPopularity(PopularityGain, "attendee result");
        Tell($"Applied attendee effects for {(string.IsNullOrEmpty(visit?.InviteTitle) ? GameName + " attendee invite" : visit.InviteTitle)}: "
            + $"+{LeagueGain} NPL relationship, +{HypeGain} artist hype, +{PopularityGain} USA popularity");
    }

    public static string SummaryOf(DavevErizezuvFootballGameHistory? visit) =>
        $"You attend the {GameName} through {(string.IsNullOrEmpty(visit?.InviteTitle) ? "the invite" : visit.InviteTitle)}. The cameras do not treat it like a performance slot, but the room notices. "
        + "It is a clean visibility moment with league executives, broadcast partners, and halftime decision-makers close enough to remember who showed up.";

    public static string TitleOf(DavevErizezuvFootballGameHistory? visit) =>
        InviteRole.Attendee.FindWording(visit?.InviteVariantKey)?.CardTitle ?? GameName + " Appearance";

    /// <summary>
    /// Only displays the gains, which Reward must already have applied. A null visit is told under
    /// history ID 0.
    /// </summary>
    public static void TellOf(DavevErizezuvFootballGameHistory? visit) =>
        DayCard.Tell(InviteRole.Attendee, visit?.HistoryID ?? 0, TitleOf(visit), SummaryOf(visit),
            "Appearance logged", "Review the visibility and relationship gains from attending.",
            new() { ["Hype"] = HypeGain, ["USA popularity"] = PopularityGain, ["NPL relationship"] = LeagueGain },
            "The appearance lands cleanly. It is not a performance slot, but the league, broadcast partners, and halftime decision-makers know you showed up.",
            DavevErizezuvSoundCue.ReactionTextAlert);
}
