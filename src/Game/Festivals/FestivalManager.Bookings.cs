using static KEL.FestivalDatabaseHelper;

namespace KEL;

/// <summary>The player on a bill: invited, or at their own request. A request may wait for an edition that has no bill yet.</summary>
public static partial class FestivalManager
{
    private const int LikePrestige = 10;

    /// <summary>The player's sets, and what was signed for a later year: it keeps its day until there is a bill to be on.</summary>
    internal static IEnumerable<Promise> Booked()
    {
        foreach (var set in Db.Query<FestivalLineupInstance>("""
            SELECT * FROM FestivalLineupInstances
            WHERE IsPlayer = 1 AND IsCancelled = 0 AND InstanceID IN (SELECT InstanceID FROM FestivalInstances WHERE IsCompleted = 0)
            """))
        {
            yield return Evening(GetFestivalInstanceById(set.InstanceID)!.FestivalID, StoredDate.Read(set.PerformanceDate)!.Value);
        }
        foreach (var request in Db.Query<PendingBooking>("SELECT * FROM PendingBookings WHERE Status = 'Confirmed' AND IsProcessed = 0"))
        {
            if (GetFestivalInstanceByFestivalIdAndYear(request.FestivalID, GameCalendar.GameYear(request.RequestedYear)) is { } edition
                && GetFestivalLineupSlotById(request.SlotID ?? 0) is { } slot)
            {
                yield return Evening(request.FestivalID, edition.DayOf(slot));
            }
        }

        static Promise Evening(int festival, DateTime day) => new("Festival", GetFestivalById(festival)?.FestivalName ?? "", day, day) { IsEvening = true };
    }

    /// <summary>Whether the player plays at a festival on that day, or has.</summary>
    internal static bool IsOnStage(DateTime day) => GameCalendar.Booked(day, day).Exists(row => row.EventType == PerformanceDay);

    /// <summary>Why the player can't take a slot; none when they can.</summary>
    public static string? ObstacleTo(FestivalInstance edition, FestivalLineupSlot slot) =>
        GetPlayerLineupInstance(edition.InstanceID) is not null ? "You're already on this bill."
        : (Promises.Obstacle(edition.DayOf(slot), edition.DayOf(slot)) ?? Promises.On(edition.DayOf(slot))) is { } promise
            ? $"You're already booked that day: {promise.Name}."
        : null;

    /// <summary>Puts the player on a bill for the fee that was agreed. Nobody plays a festival twice: its other invitations are answered with that.</summary>
    /// <param name="atSigning">What of the fee is paid now.</param>
    public static void BookPlayer(FestivalInstance edition, FestivalLineupSlot slot, int fee, string notes, int atSigning = 0)
    {
        if (GetFestivalById(edition.FestivalID) is not { } festival)
            return;
        var day = edition.DayOf(slot);
        SaveLineupInstance(new FestivalLineupInstance
        {
            InstanceID = edition.InstanceID, SlotID = slot.SlotID, PerformerName = GameManager.bandName, IsPlayer = true, PaymentAmount = fee,
            PaidAtSigning = atSigning, PopularityScore = (int)Attributes.GetPopularityForRegion(festival.Region), BookingDate = StoredDate.Today,
            PerformanceDate = StoredDate.Text(day), IsConfirmed = true, IsHeadliner = slot.IsHeadliner, PerformanceNotes = notes
        });
        Db.Execute("UPDATE FestivalInvites SET IsAccepted = 0, IsViewed = 1, DeclineReason = 'Booked for another slot', ResponseDate = ? WHERE InstanceID = ? AND IsAccepted IS NULL",
            StoredDate.Today, edition.InstanceID);
        if (atSigning > 0)
            Attributes.AddToMoney(atSigning, Finances.Festival);
        edition.HasPlayerPerformance = true;
        Db.Execute("UPDATE FestivalInstances SET HasPlayerPerformance = 1 WHERE InstanceID = ?", edition.InstanceID);
        Book(day, PerformanceDay, festival, " - Performance", "Festival", edition.InstanceID, "Live Performance");
    }

    /// <summary>The promoter writes back the next morning, unless the contract has been answered by then.</summary>
    public static void ContactPromoter(Festival festival, string answer)
    {
        ForgetPromoter(festival);
        Book(GameCalendar.Today.AddDays(1), PromoterNote, festival, " - The promoter's answer", "FestivalPromoter", festival.FestivalID, answer);
    }

    /// <summary>Whether the promoter has written back since that day.</summary>
    internal static bool HasAnswered(Festival festival, DateTime since) =>
        GameCalendar.Booked(since, GameCalendar.Today).Exists(row => row.EventType == PromoterNote && row.ThirdPartyID == festival.FestivalID);

    public static void ForgetPromoter(Festival festival) =>
        Db.Execute("DELETE FROM CalendarEvents WHERE EventType = ? AND ThirdPartyID = ?", PromoterNote, festival.FestivalID);

    /// <summary>Keeps a request for a later year. When that bill is being filled already, it is dealt with at once.</summary>
    /// <returns>The year for which it waits; none when the player is on the bill.</returns>
    public static int? Request(PendingBooking request, int gameYear)
    {
        (request.RequestedYear, request.RequestDate) = (GameCalendar.RealYear(gameYear), StoredDate.Today);
        request.ExpiryDate = StoredDate.Text(new DateTime(request.RequestedYear, 12, 31));
        SavePendingBooking(request);
        if (GetFestivalInstanceByFestivalIdAndYear(request.FestivalID, gameYear) is not { IsCompleted: false } edition
            || !DoesInstanceHaveLineup(edition.InstanceID) || GetFestivalById(request.FestivalID) is not { } festival)
        {
            return request.RequestedYear;
        }
        ProcessPendingBookingsForInstance(edition, festival, GetFestivalLineupSlots(festival.FestivalID));
        return GetPlayerLineupInstance(edition.InstanceID) is null ? request.RequestedYear + 1 : null;
    }

    /// <summary>The player's requests for an edition, the oldest first: each gets its slot, one like it, or waits another year.</summary>
    /// <returns>How many were fulfilled.</returns>
    public static int ProcessPendingBookingsForInstance(FestivalInstance edition, Festival festival, List<FestivalLineupSlot> slots)
    {
        ProcessExpiredPendingBookings();
        var fulfilled = 0;
        foreach (var request in Db.Query<PendingBooking>(
            "SELECT * FROM PendingBookings WHERE FestivalID = ? AND RequestedYear = ? AND IsProcessed = 0 ORDER BY RequestDate, PendingBookingID",
            festival.FestivalID, GameCalendar.RealYear(edition.Year)))
        {
            if (GetPlayerLineupInstance(edition.InstanceID) is not null)
            {
                MarkPendingBookingAsProcessed(request.PendingBookingID, "Already Booked");
                continue;
            }
            // It no longer keeps its day: nothing stands in its own way.
            MarkPendingBookingAsProcessed(request.PendingBookingID, request.Status);
            var filled = GetFilledSlots(edition.InstanceID);
            var free = slots.FindAll(slot => !filled.Contains(slot.SlotID));
            var open = free.FindAll(slot => ObstacleTo(edition, slot) is null);
            var slot = FindSlotForBooking(request, slots, open);
            if (slot is not null)
            {
                BookPlayer(edition, slot, request.PaymentExpectation, $"Booked via direct promoter contact - Pending Booking ID: {request.PendingBookingID}");
                TurnNews.TellLine("ticket",
                    $"You're on the bill at {festival.FestivalName}: {slot.SlotName}, {StoredDate.Show(StoredDate.Text(edition.DayOf(slot)))}.", NewsWeight.Lasting);
                fulfilled++;
            }
            else if (request.SlotID is not null)
            {
                Defer(request);
                var why = FindSlotForBooking(request, slots, free) is { } missed
                    ? $"had a slot for you. {ObstacleTo(edition, missed)}" : "has no slot for you this time.";
                TurnNews.TellLine("ticket", $"{festival.FestivalName} {why} You're first in line for {request.RequestedYear + 1}.", NewsWeight.Lasting);
            }
            MarkPendingBookingAsProcessed(request.PendingBookingID, slot switch
            {
                null => request.SlotID is null ? "No Suitable Slots Available" : "Deferred to Next Year",
                _ => request.SlotID is null || request.SlotID == slot.SlotID ? "Fulfilled" : "Fulfilled - Alternative Slot"
            });
        }
        return fulfilled;
    }

    /// <summary>The requested slot, or the open one nearest to it; without a wish the best that can be had.</summary>
    private static FestivalLineupSlot? FindSlotForBooking(PendingBooking request, List<FestivalLineupSlot> slots, List<FestivalLineupSlot> open)
    {
        var fitting = open.Where(slot => slot.MinPopularityRequired <= request.PlayerPopularity);
        if (request.SlotID is null)
            return fitting.MaxBy(slot => slot.publicPrestigeBonus);
        if (open.Find(slot => slot.SlotID == request.SlotID) is { } wish)
            return wish;
        if (slots.Find(slot => slot.SlotID == request.SlotID) is not { } taken)
            return null;
        return fitting.Where(slot => Distance(slot) <= LikePrestige).MinBy(Distance);

        int Distance(FestivalLineupSlot slot) => Math.Abs(slot.publicPrestigeBonus - taken.publicPrestigeBonus);
    }

    private static void Defer(PendingBooking request) => SavePendingBooking(new PendingBooking
    {
        FestivalID = request.FestivalID, SlotID = request.SlotID, SlotPreference = request.SlotPreference, PlayerPopularity = request.PlayerPopularity,
        PaymentExpectation = request.PaymentExpectation, RequestedYear = request.RequestedYear + 1, RequestDate = StoredDate.Today, Status = "Deferred",
        PromoterResponse = $"Deferred from {request.RequestedYear} - no slots available",
        ExpiryDate = StoredDate.Text(new DateTime(request.RequestedYear + 1, 12, 31)),
        Notes = $"Originally requested for {request.RequestedYear}"
    });
}
