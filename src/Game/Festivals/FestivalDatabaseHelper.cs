/*
 * Runs the SQL behind festivals. Definitions and lineup slots are read from Catalogue, while
 * editions and the sets on their bills are kept in Db and are read, inserted and updated there.
 * Saving an edition or a set writes the new row's ID back into the object, so an edition has to be
 * saved before a set, an invite or a calendar note can refer to it. A lookup of one row gives null
 * when nothing matches, and callers test for that.
 */
namespace KEL;

/// <summary>The festivals' tables: what is shipped of them, and what a career adds. An edition is a festival in one year.</summary>
public static partial class FestivalDatabaseHelper
{
    /// <summary>
    /// Doesn't look at IsActive, so an edition that is already planned still finds its festival
    /// after that has been switched off.
    /// </summary>
    public static Festival? GetFestivalById(int festivalId) => Catalogue.QueryFirstRecord<Festival>("SELECT * FROM Festivals WHERE FestivalID = ?", festivalId);

    public static List<Festival> GetActiveFestivals() => Catalogue.Query<Festival>("SELECT * FROM Festivals WHERE IsActive = 1");

    /// <summary>
    /// The order matters beyond display: when two slots suit a waiting request equally well, the
    /// one that comes first here is taken.
    /// </summary>
    public static List<FestivalLineupSlot> GetFestivalLineupSlots(int festivalId) =>
        Catalogue.Query<FestivalLineupSlot>("SELECT * FROM FestivalLineupSlots WHERE FestivalID = ? ORDER BY SlotOrder", festivalId);

    public static FestivalLineupSlot? GetFestivalLineupSlotById(int slotId) =>
        Catalogue.QueryFirstRecord<FestivalLineupSlot>("SELECT * FROM FestivalLineupSlots WHERE SlotID = ?", slotId);

    public static FestivalInstance? GetFestivalInstanceById(int instanceId) =>
        Db.QueryFirstRecord<FestivalInstance>("SELECT * FROM FestivalInstances WHERE InstanceID = ?", instanceId);

    /// <summary>
    /// Takes the career's own year, not the calendar one; a caller with a calendar year converts it
    /// with GameCalendar.GameYear first. Should a year hold several editions, the one that starts
    /// last is meant.
    /// </summary>
    public static FestivalInstance? GetFestivalInstanceByFestivalIdAndYear(int festivalId, int gameYear) => Db.QueryFirstRecord<FestivalInstance>(
        "SELECT * FROM FestivalInstances WHERE FestivalID = ? AND Year = ? ORDER BY StartDate DESC", festivalId, gameYear);

    /// <summary>The edition that runs or comes next; when none is planned, the latest one.</summary>
    public static FestivalInstance? GetNextFestivalInstance(int festivalId) => Db.QueryFirstRecord<FestivalInstance>("""
        SELECT * FROM FestivalInstances WHERE FestivalID = ?1 ORDER BY EndDate < ?2, CASE WHEN EndDate < ?2 THEN -julianday(EndDate) ELSE julianday(EndDate) END LIMIT 1
        """, festivalId, StoredDate.Today);

    /// <summary>Festivals that begin within half a year.</summary>
    public static List<FestivalInstance> GetUpcomingFestivalInstances() => Db.Query<FestivalInstance>(
        "SELECT * FROM FestivalInstances WHERE IsCompleted = 0 AND StartDate > ? AND StartDate <= ?",
        StoredDate.Today, StoredDate.Text(GameCalendar.Today.AddMonths(6)));

    /// <summary>
    /// Stores the plan only. Attendance, revenue and the flags for completed, sold out, invited and
    /// performing aren't in the insert, so values set on a new edition reach the table through
    /// UpdateFestivalInstance.
    /// </summary>
    public static void SaveFestivalInstance(FestivalInstance edition)
    {
        Db.Execute("""
            INSERT INTO FestivalInstances (FestivalID, VenueID, Year, StartDate, EndDate, AnnouncementDate, TicketSaleDate, WeatherCondition, SpecialEvents) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)
            """, edition.FestivalID, edition.VenueID, edition.Year, edition.StartDate, edition.EndDate,
            edition.AnnouncementDate, edition.TicketSaleDate, edition.WeatherCondition, edition.SpecialEvents);
        // Has to follow its insert directly, as another insert in between would hand over that
        // row's ID instead.
        edition.InstanceID = (int)Db.getLastInsertRowId();
    }

    /// <summary>
    /// Leaves dates, venue and year alone, but writes its eight columns from the object whatever
    /// they hold. Pass a freshly read edition: BookPlayer and CreatePlayerInvite set their flags
    /// straight in the table, and an older copy would put the former values back.
    /// </summary>
    public static void UpdateFestivalInstance(FestivalInstance edition) => Db.Execute("""
        UPDATE FestivalInstances SET IsCompleted = ?, HasPlayerPerformance = ?, IsPlayerInvited = ?, TotalAttendance = ?, TotalRevenue = ?, IsSoldOut = ?, WeatherCondition = ?, SpecialEvents = ?
        WHERE InstanceID = ?
        """, edition.IsCompleted, edition.HasPlayerPerformance, edition.IsPlayerInvited, edition.TotalAttendance,
        edition.TotalRevenue, edition.IsSoldOut, edition.WeatherCondition, edition.SpecialEvents, edition.InstanceID);

    /// <summary>
    /// One set is enough, cancelled or not. Request takes this as the sign that the bill is being
    /// filled and deals with a booking at once.
    /// </summary>
    public static bool DoesInstanceHaveLineup(int instanceId) =>
        Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM FestivalLineupInstances WHERE InstanceID = ?)", instanceId);

    /// <summary>
    /// Sorted by when the sets were added, not by when they are played.
    /// </summary>
    public static List<FestivalLineupInstance> GetLineup(int instanceId) =>
        Db.Query<FestivalLineupInstance>("SELECT * FROM FestivalLineupInstances WHERE InstanceID = ? ORDER BY LineupInstanceID", instanceId);

    /// <summary>
    /// Cancelled sets count too: their slots stay out of those offered to a waiting request.
    /// </summary>
    public static HashSet<int> GetFilledSlots(int instanceId) =>
        [.. Db.Query<int>("SELECT SlotID FROM FestivalLineupInstances WHERE InstanceID = ?", instanceId)];

    /// <summary>
    /// A cancelled set is passed over, so the player counts as absent from the bill again and
    /// ObstacleTo no longer refuses on its account.
    /// </summary>
    public static FestivalLineupInstance? GetPlayerLineupInstance(int instanceId) => Db.QueryFirstRecord<FestivalLineupInstance>(
        "SELECT * FROM FestivalLineupInstances WHERE InstanceID = ? AND IsPlayer = 1 AND IsCancelled = 0", instanceId);

    public static void SaveLineupInstance(FestivalLineupInstance set)
    {
        Db.Execute("""
            INSERT INTO FestivalLineupInstances (InstanceID, SlotID, PerformerName, PerformerType, IsPlayer, NPCBandID, PaymentAmount, PerformanceRating, PopularityScore,
                BookingDate, PerformanceDate, IsConfirmed, IsHeadliner, PerformanceNotes, FanReaction, PaidAtSigning)
            VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
            """, set.InstanceID, set.SlotID, set.PerformerName, set.PerformerType, set.IsPlayer,
            set.NPCBandID, set.PaymentAmount, set.PerformanceRating, set.PopularityScore,
            set.BookingDate, set.PerformanceDate, set.IsConfirmed, set.IsHeadliner, set.PerformanceNotes, set.FanReaction, set.PaidAtSigning);
        set.LineupInstanceID = (int)Db.getLastInsertRowId();
    }
}
