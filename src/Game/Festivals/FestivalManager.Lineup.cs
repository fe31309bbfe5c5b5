/*
 * Fills the bill of a festival edition with acts in two stages. GenerateLineupForInstance settles
 * the player's pending bookings, may send the player one invitation, and books acts for about 40%
 * of the slots left. ProcessGradualSlotFillingForInstance then adds up to two acts a week, making
 * the first bill itself if there is none, and tries every open slot once the start is two weeks
 * off. Both work out the open slots from what is stored, so bookings must be saved before the
 * taken slots are read. Both book through BookAct, which picks an artist and saves the row.
 */
using System.Text.Json;
using static KEL.FestivalDatabaseHelper;

namespace KEL;

/// <summary>Who stands on a bill. Part of it is filled when the edition is announced, the rest week by week.</summary>
public static partial class FestivalManager
{
    private const float InitialFill = 0.4f;

    private const int WeeksForInvites = 4;
    private const int WeeksInHaste = 2;
    private const int MostFilledInAWeek = 2;
    private const float WeeklyFillChance = 0.3f;

    /// <summary>An unanswered invitation keeps its slot for some days after its deadline.</summary>
    private const int DaysInviteHolds = 14, DaysInviteHoldsInHaste = 3;

    /// <summary>The first bill: the player's requests come before an invitation, and both before the other acts.</summary>
    public static void GenerateLineupForInstance(FestivalInstance edition)
    {
        if (GetFestivalById(edition.FestivalID) is not { } festival)
        {
            Log.Error($"[FestivalManager] Festival with ID {edition.FestivalID} not found in active festivals list");
            return;
        }
        var slots = GetFestivalLineupSlots(festival.FestivalID);
        // Must run before the taken slots are read, so that a slot given to the player here isn't
        // offered or booked again below.
        ProcessPendingBookingsForInstance(edition, festival, slots);
        var taken = GetFilledSlots(edition.InstanceID);
        taken.UnionWith(Db.Query<int>("SELECT SlotID FROM FestivalInvites WHERE InstanceID = ?", edition.InstanceID));
        var open = slots.FindAll(slot => !taken.Contains(slot.SlotID));
        // False on the eve of the start and later, when an invitation would leave no time for an
        // answer.
        var isTimeToAsk = GameCalendar.Today.AddDays(1) < edition.Start;
        // A player already on the bill gets no invitation. Otherwise only the slot with the
        // highest publicPrestigeBonus among those they qualify for is tried, with one roll against
        // its chance.
        if (isTimeToAsk && GetPlayerLineupInstance(edition.InstanceID) is null
            && open.Where(slot => DoesPlayerQualifyForSlot(festival, slot)).MaxBy(slot => slot.publicPrestigeBonus) is { } best
            && CalculatePlayerInviteChance(festival, best) >= Rand.Real(0, 1))
        {
            CreatePlayerInvite(edition, festival, best);
            // The invited slot is held for the player and doesn't count towards the share filled
            // now: of 10 open slots, 9 remain and 0.4 * 9 = 3.6 is rounded to 4.
            open.Remove(best);
        }
        // Takes slots in the order of the list. A slot for which BookAct finds nobody isn't
        // replaced by another, so fewer acts may be booked; with one open slot, 0.4 is rounded to
        // 0.
        foreach (var slot in open.Take((int)MathF.Round(InitialFill * open.Count)))
            BookAct(edition, festival, slot);
    }

    /// <summary>The week's new names. In the last days before the festival every open slot is filled.</summary>
    public static void ProcessGradualSlotFillingForInstance(FestivalInstance edition)
    {
        var today = GameCalendar.Today;
        // The first 28 days after the announcement are left to invitations. Without a readable
        // announcement date the pattern doesn't match and filling goes on.
        if (StoredDate.Read(edition.AnnouncementDate) is { } announced && today < announced.AddDays(7 * WeeksForInvites))
            return;
        if (GetFestivalById(edition.FestivalID) is not { } festival)
            return;
        if (!DoesInstanceHaveLineup(edition.InstanceID))
            GenerateLineupForInstance(edition);

        var isInHaste = today >= edition.Start.AddDays(-7 * WeeksInHaste);
        // Read after the first bill may have been made above, so that its slots count as taken.
        var taken = GetFilledSlots(edition.InstanceID);
        // An invitation with an answer keeps its slot whatever the answer was. One without an
        // answer keeps it only while its deadline is later than the cutoff, which moves closer to
        // today in the last two weeks.
        taken.UnionWith(Db.Query<int>("SELECT SlotID FROM FestivalInvites WHERE InstanceID = ? AND (IsAccepted IS NOT NULL OR ResponseDeadline > ?)",
            edition.InstanceID, StoredDate.Text(today.AddDays(-(isInHaste ? DaysInviteHoldsInHaste : DaysInviteHolds)))));
        var open = GetFestivalLineupSlots(festival.FestivalID).FindAll(slot => !taken.Contains(slot.SlotID));
        if (isInHaste)
        {
            foreach (var slot in open)
                BookAct(edition, festival, slot);
            return;
        }
        var booked = 0;
        // Shuffled, so that the limit of two doesn't favour the slots at the head of the list.
        foreach (var slot in open.OrderBy(_ => Rand.Real(0, 1)).ToList())
        {
            if (booked == MostFilledInAWeek)
                return;
            // The roll comes first, so a slot that fails it causes no search and no warning. Only
            // a real booking counts towards the week's limit.
            if (Rand.Real(0, 1) <= WeeklyFillChance && BookAct(edition, festival, slot))
                booked++;
        }
    }

    /// <returns>Whether anybody wanted to come.</returns>
    internal static bool BookAct(FestivalInstance edition, Festival festival, FestivalLineupSlot slot)
    {
        // Acts down to three quarters of the slot's minimum are considered, so a minimum of 60
        // lets in 45. Genre and earlier bookings only change the order of preference, so nobody is
        // found only when no act reaches that floor.
        if (FindSuitableNPCArtist(festival, slot, edition.InstanceID) is not { } act)
        {
            Log.Warn($"[FestivalManager] No suitable artist found for slot '{slot.SlotName}' (Min Pop: {slot.MinPopularityRequired})");
            return false;
        }
        // The act's popularity sets its fee, rating and score. No career level is passed to
        // CalculateSlotPayment, so its multiplier stays at 1.
        SaveLineupInstance(new FestivalLineupInstance
        {
            InstanceID = edition.InstanceID, SlotID = slot.SlotID, PerformerName = act.name,
            NPCBandID = act.rowid, PaymentAmount = CalculateSlotPayment(slot, act.USAPop),
            PerformanceRating = GenerateNPCPerformanceRating(act.USAPop), PopularityScore = (int)act.USAPop, BookingDate = StoredDate.Today,
            PerformanceDate = StoredDate.Text(edition.DayOf(slot)), IsConfirmed = true, IsHeadliner = slot.IsHeadliner, PerformanceNotes = ""
        });
        return true;
    }

    /// <summary>Known enough and of a genre that is wanted; else only known enough; else nearly. Nobody plays twice while there is somebody else.</summary>
    public static Bands? FindSuitableNPCArtist(Festival festival, FestivalLineupSlot slot, int instanceId = 0) => Db.QueryFirstRecord<Bands>($"""
        SELECT rowid AS rowid, name, genre, USAPop FROM bands WHERE {RivalActs.NotOfOwnLabel} AND members >= 1 AND USAPop >= ?2
        ORDER BY rowid IN (SELECT NPCBandID FROM FestivalLineupInstances WHERE InstanceID = ?5 AND NPCBandID IS NOT NULL), USAPop < ?3, USAPop >= ?3 AND genre NOT IN (SELECT value FROM json_each(?4)), RANDOM() LIMIT 1
        """, GameManager.bandName, Math.Max(1, (int)(0.75f * slot.MinPopularityRequired)),
        slot.MinPopularityRequired, JsonSerializer.Serialize(GenresOf(festival, slot)), instanceId);

    /// <summary>
    /// A slot's own genres replace those of the festival; they aren't merged.
    /// </summary>
    private static List<string> GenresOf(Festival festival, FestivalLineupSlot slot) =>
        slot.GetPreferredGenresList() is { Count: > 0 } own ? own : festival.GetPreferredGenresList();

    /// <summary>How an act of this popularity plays, from 1 to 10.</summary>
    public static float GenerateNPCPerformanceRating(float popularity) =>
        Math.Clamp(1 + 9 * Math.Clamp(popularity / 100, 0, 1) + Rand.Real(-1.5f, 1.5f), 1, 10);
}
