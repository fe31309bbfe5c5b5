using System.Collections;
using static KEL.FestivalDatabaseHelper;

namespace KEL;

/// <summary>
/// The festivals of the world. Every year each has an edition: it is announced, fills its bill week by week, invites the
/// player or is asked by them, and is played.
/// </summary>
public static partial class FestivalManager
{
    private const int DaysToCatchUp = 28;

    public static IEnumerator OnDayChanged()
    {
        TurnTable.Settle("daily.festivalInvites", CheckInviteDeadlines);
        foreach (var edition in GetAnnouncedFestivalInstances())
        {
            TurnTable.Settle("daily.festivalLineup", () => GenerateLineupForInstance(edition));
            yield return null;
        }
        TurnTable.Settle("daily.festivalDay", ProcessActiveFestivals);
    }

    /// <summary>Festivals that still lack a bill: announced today, or planned too late to be announced.</summary>
    private static List<FestivalInstance> GetAnnouncedFestivalInstances() => Db.Query<FestivalInstance>("""
        SELECT * FROM FestivalInstances WHERE AnnouncementDate <= ?1 AND StartDate > ?1 AND InstanceID NOT IN (SELECT InstanceID FROM FestivalLineupInstances) ORDER BY AnnouncementDate DESC
        """, StoredDate.Today);

    /// <summary>Whoever is away is asked once more a day ahead, so that the promoter can still write back. Whoever has only just left was asked at the door.</summary>
    private static void CheckInviteDeadlines()
    {
        foreach (var card in InviteCards())
        {
            if (card.LastDay == GameCalendar.Today.AddDays(1) && GameManager._Item is not { LoopCount: 0 })
                Invitations.Tell(card);
            else if (card.LastDay == GameCalendar.Today)
                TurnNews.TellLine("ticket", $"{card.Title} got no answer from you and asked somebody else.");
        }
        Db.Execute("""
            UPDATE FestivalInvites SET IsAccepted = 0, IsViewed = 1, DeclineReason = 'No response - deadline passed', ResponseDate = ?1 WHERE IsAccepted IS NULL AND ResponseDeadline <= ?1
            """, StoredDate.Today);
    }

    /// <summary>A set of the player is due once its day has come, and some weeks longer when it was missed; one is played a day. Editions without one end by themselves.</summary>
    private static void ProcessActiveFestivals()
    {
        var today = StoredDate.Today;
        var toPlay = $"""
            SELECT 1 FROM FestivalLineupInstances l WHERE l.InstanceID = f.InstanceID AND l.IsPlayer = 1 AND l.IsCancelled = 0
                AND l.PerformanceDate >= '{StoredDate.Text(GameCalendar.Today.AddDays(-DaysToCatchUp))}'
                AND NOT EXISTS (SELECT 1 FROM FestivalPerformanceResults r WHERE r.LineupInstanceID = l.LineupInstanceID)
            """;
        var due = Db.ExecuteScalar<int>($"SELECT InstanceID FROM FestivalInstances f WHERE IsCompleted = 0 AND HasPlayerPerformance = 1 AND EXISTS ({toPlay} AND l.PerformanceDate <= ?) ORDER BY StartDate LIMIT 1", today);
        if (due > 0)
            ProcessPlayerPerformance(due);
        foreach (var ended in Db.Query<FestivalInstance>($"SELECT * FROM FestivalInstances f WHERE IsCompleted = 0 AND EndDate <= ? AND NOT EXISTS ({toPlay})", today))
            CompleteFestivalInstance(ended);
    }

    /// <summary>Bills grow, one festival after the other.</summary>
    public static IEnumerator OnWeekChanged()
    {
        foreach (var edition in GetUpcomingFestivalInstances())
        {
            TurnTable.Settle("week.festivalLineup", () => ProcessGradualSlotFillingForInstance(edition));
            yield return null;
        }
        TurnTable.Settle("week.festivalInvites", CleanupExpiredInvites);
    }

    /// <summary>Comes every fourth week: editions are planned years ahead, and forgotten years after.</summary>
    public static void OnYearChanged()
    {
        GenerateFestivalInstancesIgnoringPastDates();
        UpdateFestivalMetrics();
        CleanupOldFestivalData(GameCalendar.DateOf(GameManager.week, GameManager.year - 2, GameManager.day));
    }
}
