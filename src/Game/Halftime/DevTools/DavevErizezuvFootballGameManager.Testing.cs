/*
 * Runs any step of the big game's year on demand: offering and accepting invitations, filling a
 * headliner's preparation, moving the calendar, and launching or resolving a show. The steps
 * rarely pass objects along; they find each other's work by reading the newest fitting row in
 * Invites, DavevErizezuvFootballGameHistory or DavevErizezuvFootballGamePreparation, so what is
 * already stored decides where a step begins. The full headliner run accepts an offer, fills the
 * preparation, moves the date and forces the result, in that order. Those steps answer with a
 * bool, so the && chain stops at the first one that fails.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>For developers: any step of the big game's year, at once.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    public static void ForceSeedTestInviteForTesting() => EnsureAnnualAttendeeInviteConsidered(force: true);
    public static void ForceSeedHeadlinerInviteForTesting() => EnsureAnnualHeadlinerInviteConsidered(force: true);

    /// <summary>One invitation to watch for each way of wording it.</summary>
    public static void EnsureAllTestInvitesSeeded() => InviteRole.Attempt("Could not seed all test invites", () =>
    {
        // Worked out once, so the invitations created in this run share one score.
        var score = CalculateAttendeeInviteScore();
        foreach (var seed in TestInvites)
        {
            // An unanswered row of the same type and title counts as already seeded, so a second
            // run adds no duplicate, while an answered one is offered again. rowid is selected by
            // name because SQLite leaves its implicit rowid out of SELECT *, and the history call
            // below needs it.
            var open = Db.QueryFirstRecord<Invites>(
                "SELECT *, rowid AS rowid FROM Invites WHERE InviteType = ? AND String1 = ? AND PlayerResponse IS NULL LIMIT 1",
                AttendeeInviteType, seed.Title);
            // A row that already waits keeps its text; only its history entry is recorded again as
            // Pending.
            if (open is null)
                CreateInvite(seed, score);
            else
                RecordInviteHistory(open.rowid, open, TryParsePayload(open.String2), "Pending");
        }
    });

    public static string[] GetGuestPerformerInviteVariantKeysForTesting() => [.. GuestPerformerInvites.Select(seed => seed.Key)];

    /// <summary>
    /// Puts one chosen wording before the player, either by rewriting the guest offer that waits or
    /// by creating a new one, so that two guest offers don't wait side by side.
    /// </summary>
    public static void ForceSeedGuestPerformerInviteVariantForTesting(string variantKey) =>
        InviteRole.Attempt($"Could not seed guest performer invite variant '{variantKey}'", () =>
        {
            var seed = FindGuestPerformerInviteSeed(variantKey);
            var score = CalculateGuestPerformerInviteScore();
            // The answer picks the path: true means a waiting offer took the new payload, and
            // nothing needs to be created.
            var isOpen = InviteRole.GuestPerformer.Rewrite(_ => BuildGuestPerformerInvitePayload(seed, score));
            if (!isOpen)
            {
                // Only a new offer has to pass this check. Returning here also skips the marking
                // of the year and the refresh below, as nothing was offered.
                if (IsBlockedByHigherPriorityDavevErizezuvRole(GuestPerformerInviteType, GameManager.year))
                {
                    Tell($"Guest performer invite variant '{variantKey}' skipped; higher-priority Derid Odudazer role already active for year {GameManager.year}.");
                    return;
                }
                CreateInvite(seed, score, GuestPerformerInviteType);
            }
            MarkGuestPerformerInviteRolledThisYear(GameManager.year);
            RefreshInvites();
            Tell($"{(isOpen ? "Updated pending" : "Seeded")} guest performer invite variant: {seed.Key} ({seed.Title})");
        });

    /// <summary>
    /// Accepts the newest unanswered headliner offer and seeds one first if none waits. The result
    /// is that of HandleInviteResponse, or false with a warning if there is still nothing to
    /// accept.
    /// </summary>
    public static bool AcceptLatestHeadlinerInviteForTesting()
    {
        const string latest = "SELECT rowid FROM Invites WHERE InviteType = ? AND PlayerResponse IS NULL ORDER BY rowid DESC LIMIT 1";
        // 0 stands for no row, which works because SQLite numbers rows from 1 by default.
        if (Db.ExecuteScalar<int>(latest, HeadlinerInviteType) == 0)
            ForceSeedHeadlinerInviteForTesting();
        // Asked a second time because the seeding above may just have added the row. It has to be
        // set before HandleInviteResponse, which is told the answer but not which invitation it
        // belongs to.
        InviteAnswer.OpenRow = Db.ExecuteScalar<int>(latest, HeadlinerInviteType);
        if (activeInviteRowId == 0)
        {
            Warn("No pending headliner invite found to accept.");
            return false;
        }
        // Kept in a local so that the message names the answered row, whatever answering does to
        // activeInviteRowId.
        var row = activeInviteRowId;
        var accepted = HandleInviteResponse("Accept");
        Tell($"Testing accepted headliner invite row={row}, accepted={accepted}");
        return accepted;
    }

    /// <summary>What has changed in the texts reaches the invitations that wait.</summary>
    public static void RefreshEventCardDefinitionsForTesting()
    {
        EnsureGameEventsSeeded();
        EnsureGuestPerformerGameEventsSeeded();
        EnsureHeadlinerGameEventsSeeded();
        DavevErizezuvControversyEvents.EnsureControversyGameEventsSeeded();
        // Waiting invitations carry their own copy of title and payload, so seeding the events
        // anew is not enough; each type is matched against its own list of seeds.
        RefreshPendingInviteCopiesForTesting(AttendeeInviteType, TestInvites);
        RefreshPendingInviteCopiesForTesting(GuestPerformerInviteType, GuestPerformerInvites);
        RefreshPendingInviteCopiesForTesting(HeadlinerInviteType, HeadlinerInvites);
        Tell($"Refreshed {GameName} event card definitions.");
    }

    /// <summary>
    /// Finds the seed of each unanswered invitation by the VariantKey in its payload and not by its
    /// title, because the title is the very thing that may have changed. Answered invitations are
    /// not selected and keep their wording.
    /// </summary>
    public static void RefreshPendingInviteCopiesForTesting(string inviteType, TestInviteSeed[] seeds)
    {
        foreach (var invite in Db.Query<Invites>("SELECT *, rowid AS rowid FROM Invites WHERE InviteType = ? AND PlayerResponse IS NULL", inviteType))
        {
            // A payload that can't be read, or a key that no seed has, leaves the row as it was.
            if (TryParsePayload(invite.String2) is not { } payload || Array.Find(seeds, seed => seed.Key == payload.VariantKey) is not { } seed)
                continue;
            (payload.EventName, payload.InviteTitle) = (GameName, seed.Title);
            // The title is stored three times, in String1, in the payload and in the history row,
            // and the two updates keep them alike. Apart from event name and title, the payload
            // goes back as it was read.
            Db.Execute("UPDATE Invites SET String1 = ?, String2 = ? WHERE rowid = ?", seed.Title, GameInvite.Write(payload), invite.rowid);
            Db.Execute("UPDATE DavevErizezuvFootballGameHistory SET InviteTitle = ?, UpdatedAt = CURRENT_TIMESTAMP WHERE InviteRowId = ?",
                seed.Title, invite.rowid);
        }
    }

    /// <summary>The day of the show that is prepared, else that of the next game.</summary>
    public static DavevErizezuvGameDate GetTestingTargetGameDate()
    {
        // A show in preparation fixes the year by itself, wherever the calendar stands.
        if (GetActiveHeadlinerPreparation() is { } show)
            return GetDavevErizezuvFootballGameDate(show.GameYear);
        // The comparison is strict, so the day of the game still belongs to this year: in year 3
        // the target is year 3 up to and on game day, and year 4 from the day after.
        var isOver = GameCalendar.Today > DayIn(GameManager.year);
        return GetDavevErizezuvFootballGameDate(GameManager.year + (isOver ? 1 : 0));
    }

    /// <summary>Moves the calendar and nothing else.</summary>
    public static bool MoveToDavevErizezuvGameDateForTesting()
    {
        // The old date is turned into text here, before the lines below overwrite it.
        var (target, before) = (GetTestingTargetGameDate(), $"Y{GameManager.year} W{GameManager.week} D{GameManager.day} WT{GameManager.weekTotal}");
        // Has to come before the new date is set, since the distance is counted from the current
        // one. With a total of 40 and 3 weeks to go it becomes 43; a negative distance can't take
        // it below 0.
        GameManager.weekTotal = Math.Max(0, GameManager.weekTotal + GameCalendar.WeeksUntil(DayIn(target.GameYear)));
        (GameManager.year, GameManager.week, GameManager.day) = (target.GameYear, target.GameWeek, target.GameDay);
        Tell($"Testing moved date {before} -> Y{GameManager.year} W{GameManager.week} D{GameManager.day} WT{GameManager.weekTotal}");
        // The answer is always true, so that the move can stand as a link in the && chain of the
        // full scenario.
        return true;
    }

    /// <summary>From the offer to the result.</summary>
    public static bool SeedCompleteHeadlinerScenarioForTesting() => AcceptLatestHeadlinerInviteForTesting()
        && FillBasicHeadlinerPrepForTesting() && MoveToDavevErizezuvGameDateForTesting() && ForceActiveHeadlinerResultNowForTesting();

    /// <summary>
    /// The answer of the accepting step isn't needed: the preparation is read again afterwards, and
    /// a null one makes the filling warn and return false.
    /// </summary>
    public static bool FillBasicHeadlinerPrepForTesting()
    {
        if (GetActiveHeadlinerPreparation() is null)
            AcceptLatestHeadlinerInviteForTesting();
        return FillHeadlinerPreparationForTesting(GetActiveHeadlinerPreparation());
    }

    /// <summary>
    /// Chooses LeanPrep, then fills the free places for songs and guests from the options not yet
    /// selected, so earlier picks stay. A null preparation, or one whose PreparationID isn't above
    /// 0, gives a warning and false.
    /// </summary>
    public static bool FillHeadlinerPreparationForTesting(DavevErizezuvFootballGamePreparation? preparation)
    {
        if (preparation is not { PreparationID: > 0 and var id })
        {
            Warn("No headliner preparation found to fill.");
            return false;
        }
        HandlePreparationChoice(id, "LeanPrep");
        // Counted before anything is toggled, so that the subtraction gives the free places: with
        // room for 5 songs and 3 chosen, two are taken. A full list takes none, as Take returns
        // nothing for 0 or less.
        var (songs, guests) = (GetPreparationSetlistCount(id), GetPreparationGuestCount(id));
        // The filter on IsSelected matters because the call is a toggle and not an add.
        foreach (var song in GetPreparationSongOptions(id).Where(song => !song.IsSelected).Take(MaxHeadlinerSetlistSongs - songs))
            TogglePreparationSetlistSong(id, song.SongID);
        foreach (var guest in GetPreparationGuestOptions(id).Where(guest => !guest.IsSelected).Take(MaxHeadlinerGuests - guests))
            TogglePreparationGuest(id, guest.BandRowId, false);
        // Both counts are read again, so the message tells what was really stored and not what was
        // asked for.
        Tell($"Testing filled prep={id}, songs={GetPreparationSetlistCount(id)}, guests={GetPreparationGuestCount(id)}");
        UIMaster.RefreshInviteNotifications();
        return true;
    }

    /// <summary>The show as it would go if nobody played it.</summary>
    public static bool ForceActiveHeadlinerResultNowForTesting()
    {
        // The show is completed only if there is an active one; a null result from completing it
        // ends in the same warning as no show at all.
        if (GetActiveHeadlinerPreparation() is not { } show || CompleteHeadlinerLiveEvent(show.PreparationID, null) is not { } result)
        {
            Warn("No active headliner preparation found to resolve.");
            return false;
        }
        ShowHeadlinerResultEventCard(result);
        Tell($"Testing forced headliner result prep={show.PreparationID}, history={show.HistoryID}, reception={result.ReceptionScore}");
        return true;
    }

    /// <summary>The newest one that waits, else the newest that was begun.</summary>
    public static DavevErizezuvFootballGamePreparation? GetLatestPlayableHeadlinerPreparationForTesting() =>
        Db.QueryFirstRecord<DavevErizezuvFootballGamePreparation>("""
        SELECT * FROM DavevErizezuvFootballGamePreparation WHERE Status IN ('Pending', 'LiveEvent') ORDER BY Status = 'Pending' DESC, PreparationID DESC LIMIT 1
        """);

    public static bool ForceActiveHeadlinerLiveEventNowForTesting()
    {
        // May be null. The message below relies on a successful launch to mean that it isn't,
        // hence the show! there.
        var show = GetActiveHeadlinerPreparation();
        if (!LaunchHeadlinerLiveEvent(show))
        {
            Warn("No active headliner preparation found to launch Live Event Mode.");
            return false;
        }
        Tell($"Testing forced headliner Live Event Mode prep={show!.PreparationID}, history={show.HistoryID}.");
        return true;
    }

    /// <summary>The live show, whatever the player has done for it.</summary>
    public static bool QuickStartHeadlinerLiveEventForTesting()
    {
        // Takes a preparation with status Pending or LiveEvent. The query sorts by Status =
        // 'Pending', which SQLite evaluates to 1 or 0, so descending order puts the pending ones
        // first.
        var show = GetLatestPlayableHeadlinerPreparationForTesting();
        if (show is null && AcceptLatestHeadlinerInviteForTesting())
            show = GetLatestPlayableHeadlinerPreparationForTesting();
        // Returns false for null too, which covers both a failed acceptance and a second search
        // that found nothing; beyond this point show is not null.
        if (!FillHeadlinerPreparationForTesting(show))
        {
            Warn("Quick-start could not resolve a playable headliner prep.");
            return false;
        }
        // Comes after the filling, so that the guests just added are among those confirmed, and
        // before the launch.
        ConfirmPreparationGuests(show!.PreparationID);
        Tell($"Quick-started headliner Live Event Mode prep={show.PreparationID}, history={show.HistoryID}, songs={GetPreparationSetlistCount(show.PreparationID)}, guests={GetPreparationGuestCount(show.PreparationID)}.");
        return LaunchHeadlinerLiveEvent(show);
    }

    public static bool ShowBroadcastIntroOnlyForTesting()
    {
        Tell("Showing Derid Odudazer broadcast intro preview only.");
        XamlManager.ShowLiveEvent(0, "DavevErizezuvBroadcastIntroPreview");
        return true;
    }

    /// <summary>A day that has been lived only shows its card again.</summary>
    public static bool ForceLatestAttendeeDayOfEventNowForTesting()
    {
        if (Latest(AttendeeRole, "'Accept', 'Attended'") is not { } invite)
        {
            Warn("No accepted attendee invite found to force day-of event.");
            return false;
        }
        // Only a day not yet lived goes through StadiumVisit.Attend. An attended one reuses its
        // stored ReceptionScore, so running this repeatedly doesn't make the visit happen twice.
        var visibility = Same(invite.ResponseStatus, "Attended") ? invite.ReceptionScore : StadiumVisit.Attend(invite);
        ShowAttendeeDayOfEventCard(invite);
        UIMaster.updateHeaderUI();
        Tell($"Testing forced attendee day-of event history={invite.HistoryID}, title={invite.InviteTitle}, visibility={visibility}");
        return true;
    }

    /// <summary>A show that has been played only shows its card again.</summary>
    public static bool ForceLatestGuestPerformerDayOfEventNowForTesting()
    {
        if (Latest(GuestPerformerRole, "'Selected', 'Performed'") is not { } invite)
        {
            Warn("No selected guest performer invite found to force day-of event.");
            return false;
        }
        // A performed show has its result rebuilt from the history row; only one that is still
        // Selected is resolved now.
        var result = Same(invite.ResponseStatus, "Performed") ? BuildGuestPerformerResultFromHistory(invite) : ResolveGuestPerformerShow(invite);
        ShowGuestPerformerDayOfEventCard(invite, result);
        UIMaster.updateHeaderUI();
        Tell($"Testing forced guest performer day-of event history={invite.HistoryID}, title={invite.InviteTitle}, reception={result!.ReceptionScore}");
        return true;
    }

    /// <summary>
    /// Gives the newest accepted row of a role, or null. The statuses become part of the SQL text,
    /// because one placeholder can't hold a list, so pass only quoted literals written in code; the
    /// role goes in as a parameter.
    /// </summary>
    private static DavevErizezuvFootballGameHistory? Latest(string role, string statuses) => Db.QueryFirstRecord<DavevErizezuvFootballGameHistory>(
        $"SELECT * FROM DavevErizezuvFootballGameHistory WHERE Role = ? AND Accepted = 1 AND ResponseStatus IN ({statuses}) ORDER BY HistoryID DESC LIMIT 1", role);

    private static void RefreshInvites()
    {
        UIMaster.RefreshInviteNotifications();
        XamlManager.MainViewModel?.RefreshActivitiesInvites();
    }
}
