/*
 * Calls off the player's sets whose slot or festival is no longer in the catalogue, then removes
 * unanswered invitations and loosens open requests that point there. The valid ids are read from
 * Catalogue once and passed to the Db statements as JSON arrays.
 */
using static KEL.FestivalDatabaseHelper;

namespace KEL;

/// <summary>The player's bookings at festivals and for slots that there aren't any more.</summary>
public static partial class FestivalManager
{
    internal static void CancelLostSets()
    {
        var slots = Catalogue.ExecuteScalar<string>("SELECT json_group_array(SlotID) FROM FestivalLineupSlots");
        var festivals = Catalogue.ExecuteScalar<string>("SELECT json_group_array(FestivalID) FROM Festivals");
        // Expects the slot ids as ?1 and the festival ids as ?2, so each statement that uses it
        // must pass them in that order.
        const string isLost = "(SlotID NOT IN (SELECT value FROM json_each(?1)) OR InstanceID IN (SELECT InstanceID FROM FestivalInstances WHERE FestivalID NOT IN (SELECT value FROM json_each(?2))))";
        foreach (var set in Db.Query<FestivalLineupInstance>(
            $"SELECT * FROM FestivalLineupInstances WHERE IsPlayer = 1 AND IsCancelled = 0 AND {isLost}", slots, festivals))
        {
            // Only a set still to come is worth a message. One in the past, or without a date, is
            // cancelled silently.
            if (StoredDate.Read(set.PerformanceDate) >= GameCalendar.Today)
            {
                var festival = GetFestivalById(GetFestivalInstanceById(set.InstanceID)?.FestivalID ?? 0)?.FestivalName ?? "A festival";
                TurnNews.TellMessage("Festival", $"{festival} has changed its program. Your show there on {StoredDate.Show(set.PerformanceDate)} is off.", "campground");
            }
            // Works by edition, so all the player's rows there are cancelled together, along with
            // the calendar entry for the performance.
            Db.Execute("""
                UPDATE FestivalLineupInstances SET IsCancelled = 1 WHERE InstanceID = ?1 AND IsPlayer = 1;
                DELETE FROM CalendarEvents WHERE ThirdPartyType = 'Festival' AND ThirdPartyID = ?1 AND EventType = ?2
                """, set.InstanceID, PerformanceDay);
        }

        // Answered invitations stay as they are; only those still waiting for the player go.
        Db.Execute($"DELETE FROM FestivalInvites WHERE IsAccepted IS NULL AND {isLost}", slots, festivals);
        // Whoever asked for such a slot gets the best that can be had.
        Db.Execute("UPDATE PendingBookings SET SlotID = NULL WHERE IsProcessed = 0 AND SlotID NOT IN (SELECT value FROM json_each(?))", slots);
    }
}
