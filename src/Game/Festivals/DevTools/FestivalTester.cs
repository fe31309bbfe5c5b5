/*
 * Drives FestivalManager and the festival dialogs by hand and logs what the database holds
 * afterwards. Commands that need an edition work on Next, the earliest uncompleted one that starts
 * after today; it is queried anew at each use and throws if none is planned, so
 * TestForceCreateFestivalInstance may have to come first. Fill books acts into open slots, Cleared
 * empties an edition for a new bill, and Booked finds or arranges the player's set for the
 * commands that show a performance. The changes go into the running game's own tables.
 */
using System.Collections;
using static KEL.FestivalDatabaseHelper;

namespace KEL;

/// <summary>Brings about what a festival's year brings, without waiting for it. Most of it happens at the next edition to come.</summary>
public sealed class FestivalTester : DeveloperTool
{
    private const string Tag = "[FestivalManager] ";

    /// <summary>The fee that the player asks for.</summary>
    public int CounterOffer { get; set; } = 5_000;

    /// <summary>
    /// Only writes the names of commands to the log and runs none of them; the status report at the
    /// end just reads.
    /// </summary>
    public void TestForceFestivalEventsMenu()
    {
        foreach (var command in (string[])[nameof(TestForceCreateFestivalInstance), nameof(TestForceCreatePartialLineup), nameof(TestForceCreatePlayerInvite), nameof(TestForceFestivalEventWithOverlay), nameof(TestForcePlayerPerformance)])
            Say(command);
        Say("RECOMMENDED FLOW:");
        Say("1. Accept a festival contract via UI");
        Say("2. Call TestForcePlayerPerformance() to debug and process the performance");
        TestGetFestivalStatus();
    }

    public void TestGetFestivalStatus()
    {
        Say("=== FESTIVAL STATUS REPORT ===");
        Say($"Active Festivals: {GetActiveFestivals().Count}");
        Count("Total Festival Instances", "FestivalInstances");
        Count("Completed Instances", "FestivalInstances WHERE IsCompleted = 1");
        Count("Total Player Invites", "FestivalInvites");
        // Counts unanswered invitations even when their deadline has passed, so it can be higher
        // than the number of GetPendingPlayerInvites.
        Count("Pending Player Invites", "FestivalInvites WHERE IsAccepted IS NULL");
        Count("Total Lineup Slots Filled", "FestivalLineupInstances");
        Count("Player Lineup Slots", "FestivalLineupInstances WHERE IsPlayer = 1");
        Count("NPC Lineup Slots", "FestivalLineupInstances WHERE IsPlayer = 0");
        Say("=== END FESTIVAL STATUS ===");
    }

    /// <summary>Each festival to come that has the player on its bill.</summary>
    public void ShowFestivalStatus()
    {
        // Goes by the edition's HasPlayerPerformance flag, whereas Booked looks for the player's
        // row in the lineup.
        var sets = Db.Query<FestivalInstance>("SELECT * FROM FestivalInstances WHERE HasPlayerPerformance = 1 AND IsCompleted = 0 ORDER BY StartDate");
        Say($"Upcoming player performances: {sets.Count}");
        foreach (var edition in sets)
            Say($"- Performance: Instance {edition.InstanceID}, Start: {edition.StartDate}");
    }

    public void TestForceCreateFestivalInstance()
    {
        // The list below shows all editions of the current year, also those that existed before
        // this call.
        FestivalManager.GenerateFestivalInstancesForYear(GameManager.year, skipPastDates: false);
        foreach (var edition in Db.Query<FestivalInstance>("SELECT * FROM FestivalInstances WHERE Year = ? ORDER BY StartDate", GameManager.year))
            Say($"Created instance: {GetFestivalById(edition.FestivalID)?.FestivalName} - {edition.StartDate} to {edition.EndDate}");
    }

    /// <summary>
    /// The share is taken of the slots still open, not of the whole bill: 10 open slots give 6, and
    /// a second call fills 2 of the remaining 4. A single open slot would round down to 0, hence
    /// the minimum of 1.
    /// </summary>
    public void TestForceCreatePartialLineup() => Fill(slots => slots.Take(Math.Max(1, slots.Count * 60 / 100)));
    public void TestForceCreateFullLineupWithoutPlayer() => Fill(slots => slots);

    /// <summary>
    /// The invitation has to come first, so that its slot is already reserved when the others are
    /// filled. PlayerInviteExists counts answered invitations as well, so their slots stay empty,
    /// too.
    /// </summary>
    public void TestForceCreateLineupWithPlayerInvite()
    {
        TestForceCreatePlayerInvite();
        Fill(slots => slots.Where(slot => !PlayerInviteExists(Next.InstanceID, slot.SlotID)));
    }

    /// <summary>To the first open slot that the player is good for, or else to the first open one.</summary>
    public void TestForceCreatePlayerInvite()
    {
        var (edition, festival) = (Next, GetFestivalById(Next.FestivalID)!);
        // Find gives null when the player qualifies for no open slot, and FirstOrDefault gives
        // null when there is no open slot at all; only then is nothing created.
        var open = Open(edition);
        if ((open.Find(slot => FestivalManager.DoesPlayerQualifyForSlot(festival, slot)) ?? open.FirstOrDefault()) is { } slot)
            FestivalManager.CreatePlayerInvite(edition, festival, slot);
        else
            Say("All slots are already filled");
    }

    /// <summary>The next edition's only invitation, which stands in the activities' list at once.</summary>
    public void TestCreatePersistentFestivalInvite()
    {
        // Answered invitations to this edition go, too. The new one is stored before the menu is
        // refreshed, since the list would otherwise miss it.
        Db.Execute("DELETE FROM FestivalInvites WHERE InstanceID = ?", Next.InstanceID);
        TestForceCreatePlayerInvite();
        UIMaster.RequestActivitiesMenuRefresh(1, "festivalInviteCreated");
        // Counts the invitations to all editions, so the number can be above one.
        Say($"Pending invites: {GetPendingPlayerInvites().Count}");
    }

    public void TestRefreshActivitiesUI() => UIMaster.showActivitiesMenu(1);

    public void TestCheckExistingInvites()
    {
        // "Pending" only means unanswered here: an invitation past its deadline is still listed
        // so, though GetPendingPlayerInvites leaves it out.
        foreach (var invite in Db.Query<FestivalInvite>("SELECT * FROM FestivalInvites ORDER BY InviteDate DESC"))
            Say($"Invite ID: {invite.InviteID}, Status: {invite.IsAccepted switch { null => "Pending", 1 => "Accepted", _ => "Declined" }}, Instance: {invite.InstanceID}, Slot: {invite.SlotID}, Offer: ${invite.OfferAmount}");
    }

    /// <summary>What the festival of the first invitation that waits says to the fee.</summary>
    public void TestNegotiateInvite()
    {
        // This is a real round: it stores the new fee and uses up one of the invitation's
        // attempts. The fee before the arrow is the one from before the round.
        if (GetPendingPlayerInvites().FirstOrDefault() is { } invite)
            Say($"{invite.OfferAmount} -> {CounterOffer}: {FestivalManager.NegotiateInvite(invite.InviteID, CounterOffer).Message}");
    }

    /// <summary>Opens the first invitation that waits, or a new one.</summary>
    public void TestForceFestivalEventWithOverlay()
    {
        if (GetPendingPlayerInvites().Count == 0)
            TestForceCreatePlayerInvite();
        // Asked again, because the invitation may have been created just now. If every slot was
        // filled there is still none, and no contract opens.
        if (GetPendingPlayerInvites().FirstOrDefault() is { } invite)
            MainViewModel.ShowFestivalInvitationContract(invite.InviteID);
    }

    /// <summary>The player's next set, today. Without one they accept an invitation first.</summary>
    public void TestFestivalEventSequence()
    {
        // Booked may accept an invitation on the player's behalf, which stays accepted afterwards.
        if (Booked() is { } set)
            MainViewModel.ShowFestivalEventSequence(set.Edition.InstanceID);
    }

    /// <summary>The player's next set is played unseen; its result card shows how it went.</summary>
    public void TestForcePlayerPerformance()
    {
        // The result is worked out for the edition that Booked found before the card opens, since
        // it is an argument of the call.
        if (Booked() is { } set)
            MainViewModel.ShowFestivalPerformanceResult(FestivalManager.CalculateAndSavePerformanceForInstance(set.Edition.InstanceID), set);
    }

    /// <summary>How a great evening at the player's next set would be told. Nothing comes of it.</summary>
    public void TestPerformanceResultCard()
    {
        if (Booked() is not { } set)
            return;
        // These figures are made up and are handed to the card without being saved. Booked above
        // may still have accepted an invitation in order to have a set to show.
        MainViewModel.ShowFestivalPerformanceResult(new FestivalPerformanceResult
        {
            OverallRating = 87.5f, AudioQuality = 92, StagePresence = 85, AudienceEngagement = 89, AttendanceCount = 45_000, PublicPrestigeGained = 25,
            IndustryPrestigeGained = 15, ArtistHypeGained = 10, PopularityGained = 15,
            CrowdReaction = "Enthusiastic", SocialMediaMentions = 8_700, EncoreCount = 2,
            PerformanceHighlights = "Amazing guitar solo brought the crowd to their feet! The energy was electric throughout the entire set.",
            WeatherImpact = "Perfect weather - clear skies"
        }, set);
    }

    /// <summary>The result card, and ten seconds later the whole day at the same festival.</summary>
    public void CompareBothExperiences()
    {
        TestPerformanceResultCard();
        // Later is an iterator, so its body runs only as the runner steps through it. By then the
        // card's own call of Booked has arranged a set, which the second call can find again.
        XamlRoutineRunner.Start(Later());

        IEnumerator Later()
        {
            yield return Wait.RealSeconds(10);
            TestFestivalEventSequence();
        }
    }

    /// <summary>A new first bill. No slot may have both an act and an invitation.</summary>
    public void TestImprovedLineupGeneration()
    {
        // Starting from an empty edition makes sure that any clash counted below comes from this
        // one generation.
        var edition = Cleared();
        FestivalManager.GenerateLineupForInstance(edition);
        Report(edition);
        var clashes = Db.ExecuteScalar<int>(
            "SELECT COUNT(*) FROM FestivalLineupInstances JOIN FestivalInvites USING (InstanceID, SlotID) WHERE InstanceID = ?", edition.InstanceID);
        if (clashes > 0)
            Log.Error($"{Tag}CONFLICT DETECTED: {clashes} slots have both NPC bookings and player invites!");
    }

    /// <summary>
    /// Generates the next edition's bill five times over, each time from nothing, to see how often
    /// the player is invited.
    /// </summary>
    public void TestForceProductionLineupGeneration()
    {
        const int runs = 5;
        var invited = 0;
        for (var run = 0; run < runs; run++)
        {
            var edition = Cleared();
            FestivalManager.GenerateLineupForInstance(edition);
            Report(edition);
            // Has to be counted within the run, because the next run's Cleared deletes these
            // invitations. Two invitations in five runs are reported as 40.0%. What the last run
            // made stays in the database.
            invited += Db.ExecuteScalar<int>("SELECT COUNT(*) FROM FestivalInvites WHERE InstanceID = ?", edition.InstanceID);
        }
        Say($"Player got invited {invited}/{runs} times ({100f * invited / runs:F1}% success rate)");
    }

    /// <summary>One week of filling, as the calendar has it: nothing at first, a few slots later, all in the end.</summary>
    public void TestGradualSlotFilling()
    {
        // Nothing is cleared first, so repeated calls build on the slots that earlier ones filled.
        var edition = Next;
        FestivalManager.ProcessGradualSlotFillingForInstance(edition);
        Report(edition);
    }

    /// <summary>The next festival begins in eleven days: every slot that no invitation holds is filled.</summary>
    public void TestEmergencyFill()
    {
        // The shift may go either way: an edition that starts in 40 days moves by -29 days, one
        // that starts in 5 days by 6. All three dates move by the same amount, so the festival
        // keeps its length and its distance from the announcement.
        var days = (GameCalendar.Today.AddDays(11) - Cleared().Start).Days;
        Db.Execute("UPDATE FestivalInstances SET StartDate = date(StartDate, ?1), EndDate = date(EndDate, ?1), AnnouncementDate = date(AnnouncementDate, ?1) WHERE InstanceID = ?2",
            $"{days} days", Next.InstanceID);
        // Next is read again here, because an object from before the update would still have the
        // old dates.
        FestivalManager.ProcessGradualSlotFillingForInstance(Next);
        Report(Next);
    }

    /// <summary>
    /// Logs a rating for five sample popularities, so that the scale can be judged without booking
    /// anybody.
    /// </summary>
    public void TestNPCPerformanceRatings()
    {
        foreach (var popularity in new[] { 10, 30, 50, 70, 90 })
            Log.Info($"Popularity: {popularity} -> Performance Rating: {FestivalManager.GenerateNPCPerformanceRating(popularity):F1}/10");
    }

    /// <summary>
    /// The edition with the player's earliest uncompleted set. Without one it accepts a pending
    /// invitation, creating that first if need be, and gives null when this brings no set either;
    /// callers then do nothing.
    /// </summary>
    private FestivalSet? Booked()
    {
        // Only the first row's InstanceID is read, so the order by StartDate picks the earliest
        // set; no row reads as 0.
        const string booked = "SELECT f.InstanceID FROM FestivalInstances f JOIN FestivalLineupInstances l ON l.InstanceID = f.InstanceID WHERE l.IsPlayer = 1 AND f.IsCompleted = 0 ORDER BY f.StartDate";
        if (Db.ExecuteScalar<int>(booked) == 0)
        {
            if (GetPendingPlayerInvites().Count == 0)
                TestForceCreatePlayerInvite();
            if (GetPendingPlayerInvites().FirstOrDefault() is { } invite)
                FestivalManager.RespondToInvite(invite.InviteID, accept: true);
        }
        // The lineup is asked again instead of trusting the answer to the invitation, since there
        // may have been no invitation to accept.
        if (Db.ExecuteScalar<int>(booked) is > 0 and var edition)
            return FestivalSet.Of(edition);
        Log.Warn(Tag + "No active festivals with player in lineup found. Test skipped.");
        return null;
    }

    /// <summary>
    /// An edition that starts today no longer counts. Since each use is a new query, a command that
    /// changes dates or completes an edition can get another one the next time.
    /// </summary>
    private static FestivalInstance Next =>
        Db.QueryFirstRecord<FestivalInstance>("SELECT * FROM FestivalInstances WHERE IsCompleted = 0 AND StartDate > ? ORDER BY StartDate", StoredDate.Today)
        ?? throw new InvalidOperationException("No festival is planned.");

    /// <summary>
    /// Empties the next edition's bill and invitations and resets both player flags, so that a
    /// generation starts as if for the first time. Other editions are left alone.
    /// </summary>
    private static FestivalInstance Cleared()
    {
        var edition = Next;
        Db.Execute("""
            DELETE FROM FestivalLineupInstances WHERE InstanceID = ?1;
            DELETE FROM FestivalInvites WHERE InstanceID = ?1;
            UPDATE FestivalInstances SET IsPlayerInvited = 0, HasPlayerPerformance = 0 WHERE InstanceID = ?1
            """, edition.InstanceID);
        return edition;
    }

    /// <summary>
    /// The festival's slots that have no entry among the edition's filled ones. Callers that must
    /// spare invited slots check for invitations themselves.
    /// </summary>
    private static List<FestivalLineupSlot> Open(FestivalInstance edition)
    {
        var filled = GetFilledSlots(edition.InstanceID);
        return GetFestivalLineupSlots(edition.FestivalID).FindAll(slot => !filled.Contains(slot.SlotID));
    }

    private static void Fill(Func<List<FestivalLineupSlot>, IEnumerable<FestivalLineupSlot>> choose)
    {
        var (edition, festival) = (Next, GetFestivalById(Next.FestivalID)!);
        // ToList completes the choice before the first booking, so that a lazy filter, such as the
        // one that looks for invitations, doesn't run in between the writes.
        foreach (var slot in choose(Open(edition)).ToList())
            FestivalManager.BookAct(edition, festival, slot);
        Report(edition);
    }

    private static void Report(FestivalInstance edition)
    {
        // Counts what is filled by now, not just what the last command added: 10 slots with 4 open
        // are reported as 6 out of 10.
        var (open, all) = (Open(edition), GetFestivalLineupSlots(edition.FestivalID).Count);
        Say($"Successfully filled {all - open.Count} out of {all} slots");
        foreach (var slot in open)
            Log.Info($"  - {slot.SlotName} (Min Pop: {slot.MinPopularityRequired})");
    }

    /// <summary>
    /// The second argument is a table name with an optional WHERE clause and becomes part of the
    /// SQL as it stands, so it has to be a constant from this class.
    /// </summary>
    private static void Count(string what, string rows) => Say($"{what}: {Db.ExecuteScalar<int>("SELECT COUNT(*) FROM " + rows)}");

    private static void Say(string text) => Log.Info(Tag + text);
}
