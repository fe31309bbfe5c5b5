/*
 * Reads and writes the rows that tie the player to festivals: invitations, requests for a booking
 * and results of sets. An invitation is inserted by SavePlayerInvite, then read, changed and
 * written back through UpdatePlayerInvite; a request stays open until it is marked as processed or
 * expires. Results belong to a lineup row, whose IsPlayer tells the player's sets from those of
 * other acts. Dates are compared as stored text, so they have to be in StoredDate's format.
 */
namespace KEL;

/// <summary>What is between the festivals and the player: invitations, requests, results.</summary>
public static partial class FestivalDatabaseHelper
{
    /// <summary>
    /// True for an invitation in any state, also a declined or expired one.
    /// </summary>
    public static bool PlayerInviteExists(int instanceId, int slotId) =>
        Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM FestivalInvites WHERE InstanceID = ? AND SlotID = ?)", instanceId, slotId);

    public static FestivalInvite? GetPlayerInviteById(int inviteId) =>
        Db.QueryFirstRecord<FestivalInvite>("SELECT * FROM FestivalInvites WHERE InviteID = ?", inviteId);

    /// <summary>Invitations that the player can still answer, the newest first.</summary>
    public static List<FestivalInvite> GetPendingPlayerInvites() => Db.Query<FestivalInvite>(
        "SELECT * FROM FestivalInvites WHERE IsAccepted IS NULL AND ResponseDeadline >= ? ORDER BY InviteDate DESC, InviteID DESC", StoredDate.Today);

    /// <summary>
    /// Stores a new invitation and gives the object its ID. The answer, the attempts and the
    /// original amount aren't written here; UpdatePlayerInvite does that later.
    /// </summary>
    public static void SavePlayerInvite(FestivalInvite invite)
    {
        Db.Execute("""
            INSERT INTO FestivalInvites (InstanceID, SlotID, InviteDate, ResponseDeadline, InviteReason, OfferAmount, PerformanceDate, ContractTerms) VALUES (?, ?, ?, ?, ?, ?, ?, ?)
            """, invite.InstanceID, invite.SlotID, invite.InviteDate, invite.ResponseDeadline,
            invite.InviteReason, invite.OfferAmount, invite.PerformanceDate, invite.ContractTerms);
        // Has to follow the insert directly, because another insert in between would change the
        // last row ID.
        invite.InviteID = (int)Db.getLastInsertRowId();
    }

    /// <summary>
    /// Overwrites all of these columns with the object's values, so pass an invitation that was
    /// read in full, as NegotiateInvite does, and not one with only some fields set. Any update
    /// also marks the invitation as viewed.
    /// </summary>
    public static void UpdatePlayerInvite(FestivalInvite invite) => Db.Execute("""
        UPDATE FestivalInvites SET IsAccepted = ?, ResponseDate = ?, DeclineReason = ?, NegotiationAttempts = ?, OfferAmount = ?, OriginalAmount = ?, IsViewed = 1 WHERE InviteID = ?
        """, invite.IsAccepted, invite.ResponseDate, invite.DeclineReason,
        invite.NegotiationAttempts, invite.OfferAmount, invite.OriginalAmount, invite.InviteID);

    /// <summary>
    /// Unanswered invitations stay for 30 days after their deadline, although they can't be
    /// answered any more: one that ended 30 days ago is kept, one of 31 days ago goes. Answered
    /// ones are not touched.
    /// </summary>
    public static void CleanupExpiredInvites() =>
        Db.Execute("DELETE FROM FestivalInvites WHERE IsAccepted IS NULL AND ResponseDeadline < ?", StoredDate.Text(GameCalendar.Today.AddDays(-30)));

    /// <summary>
    /// The request's own ID isn't read back, unlike in SavePlayerInvite.
    /// </summary>
    public static void SavePendingBooking(PendingBooking request) => Db.Execute("""
        INSERT INTO PendingBookings (FestivalID, SlotID, RequestedYear, RequestDate, SlotPreference, PlayerPopularity, PaymentExpectation, Status, PromoterResponse, ExpiryDate, Notes)
        VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
        """, request.FestivalID, request.SlotID, request.RequestedYear, request.RequestDate, request.SlotPreference,
        request.PlayerPopularity, request.PaymentExpectation, request.Status, request.PromoterResponse, request.ExpiryDate, request.Notes);

    /// <summary>
    /// Setting IsProcessed also keeps ProcessExpiredPendingBookings from replacing the final status
    /// with "Expired".
    /// </summary>
    public static void MarkPendingBookingAsProcessed(int bookingId, string finalStatus) =>
        Db.Execute("UPDATE PendingBookings SET IsProcessed = 1, Status = ?, ResponseDate = ? WHERE PendingBookingID = ?",
            finalStatus, StoredDate.Today, bookingId);

    /// <summary>
    /// A request whose expiry date is today is still open; it expires tomorrow.
    /// </summary>
    public static void ProcessExpiredPendingBookings() => Db.Execute(
        "UPDATE PendingBookings SET IsProcessed = 1, Status = 'Expired', ResponseDate = ?1 WHERE IsProcessed = 0 AND ExpiryDate < ?1", StoredDate.Today);

    /// <summary>
    /// Null until the player's set at this edition has a result. The join is needed because the
    /// result row itself doesn't say whose set it was.
    /// </summary>
    public static FestivalPerformanceResult? GetPlayerPerformanceResultForInstance(int instanceId) => Db.QueryFirstRecord<FestivalPerformanceResult>("""
        SELECT r.* FROM FestivalPerformanceResults r JOIN FestivalLineupInstances l ON l.LineupInstanceID = r.LineupInstanceID WHERE r.InstanceID = ? AND l.IsPlayer = 1 LIMIT 1
        """, instanceId);

    /// <summary>All sets that the player has played, the latest first.</summary>
    public static List<FestivalPerformanceResult> GetPlayerPerformanceHistory() => Db.Query<FestivalPerformanceResult>("""
        SELECT r.* FROM FestivalPerformanceResults r JOIN FestivalLineupInstances l ON l.LineupInstanceID = r.LineupInstanceID WHERE l.IsPlayer = 1 ORDER BY r.PerformanceDate DESC
        """);

    /// <summary>
    /// Stores a result and gives the object its new ID.
    /// </summary>
    public static void SavePerformanceResult(FestivalPerformanceResult result)
    {
        var row = new RowValues();
        // The column names come from the property names, so renaming a property here also changes
        // the column that is written, and the table has to follow.
        foreach (var (column, value) in new (string, object?)[]
        {
            (nameof(result.LineupInstanceID), result.LineupInstanceID), (nameof(result.InstanceID), result.InstanceID),
            (nameof(result.PerformanceDate), result.PerformanceDate), (nameof(result.OverallRating), result.OverallRating),
            (nameof(result.AudioQuality), result.AudioQuality), (nameof(result.StagePresence), result.StagePresence),
            (nameof(result.AudienceEngagement), result.AudienceEngagement), (nameof(result.AttendanceCount), result.AttendanceCount),
            (nameof(result.PublicPrestigeGained), result.PublicPrestigeGained), (nameof(result.IndustryPrestigeGained), result.IndustryPrestigeGained),
            (nameof(result.ArtistHypeGained), result.ArtistHypeGained), (nameof(result.PopularityGained), result.PopularityGained),
            (nameof(result.PerformanceHighlights), result.PerformanceHighlights),
            (nameof(result.SetlistPlayed), result.SetlistPlayed), (nameof(result.TechnicalIssues), result.TechnicalIssues),
            (nameof(result.WeatherImpact), result.WeatherImpact), (nameof(result.EncoreCount), result.EncoreCount),
            (nameof(result.CrowdReaction), result.CrowdReaction), (nameof(result.SocialMediaMentions), result.SocialMediaMentions),
            (nameof(result.PaymentAmount), result.PaymentAmount), (nameof(result.PaymentDisbursed), result.PaymentDisbursed)
        })
        {
            row.Add(column, value);
        }

        row.InsertInto(Db, "FestivalPerformanceResults");
        result.ResultID = (int)Db.getLastInsertRowId();
    }

    /// <summary>How many came to each edition, by what its acts drew. One whose acts drew nobody that was counted keeps its total.</summary>
    public static void UpdateFestivalMetrics() => Db.Execute("""
        UPDATE FestivalInstances SET TotalAttendance = drawn.Total
        FROM (SELECT InstanceID, SUM(AttendanceDraw) AS Total FROM FestivalLineupInstances GROUP BY InstanceID) drawn
        WHERE drawn.InstanceID = FestivalInstances.InstanceID AND drawn.Total > 0 AND IsCompleted = 1
        """);

    /// <summary>
    /// Lineups have to go before the editions, because they are found through the editions' end
    /// dates. Results go by their own date, even if their edition isn't completed; uncompleted
    /// editions and their lineups stay, however old.
    /// </summary>
    public static void CleanupOldFestivalData(DateTime cutoff) => Db.Execute("""
        DELETE FROM FestivalPerformanceResults WHERE PerformanceDate < ?1;
        DELETE FROM FestivalLineupInstances WHERE InstanceID IN (SELECT InstanceID FROM FestivalInstances WHERE EndDate < ?1 AND IsCompleted = 1);
        DELETE FROM FestivalInstances WHERE EndDate < ?1 AND IsCompleted = 1
        """, StoredDate.Text(cutoff));
}
