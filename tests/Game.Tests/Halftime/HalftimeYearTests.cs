/*
 * Plays whole weeks of a real game to check that the big game's invitations, preparation, show day
 * and aftermath fit together. A test raises the level, forces an invitation, answers it through
 * its card and lets TurnTests.Play pass the days; history, lineups and songs are then read from
 * the save. The show falls six weeks after the start, so 7 * 6 days reach it and another week
 * shows whether anything happens twice. An empty game.Errors at the end of a test means the turns
 * raised no error on the way.
 */
using Big = KEL.DavevErizezuvFootballGameManager;

namespace KEL.Tests;

/// <summary>The big game's year, as a player lives through it.</summary>
public sealed class HalftimeYearTests : IDisposable
{
    private readonly TestGame game = new();

    public HalftimeYearTests() => game.Create(1, "Ana", "Lund", "The Ferns", seed: 3);

    public void Dispose() => game.Dispose();

    private static T Read<T>(string sql, params object?[] values) => TestGame.Save.ExecuteScalar<T>(sql, values)!;

    /// <summary>Takes the first choice of the card that waits under this title.</summary>
    private static string Accept(string title)
    {
        Invitations.Pending().Single(invite => invite.Title == title).Open();
        // The card appears only once the loop has run, so the dialog can't be read before this
        // tick.
        Loop.Tick(0.1);
        var card = Assert.IsType<EventCardDialogViewModel>(XamlManager.MainViewModel!.ActiveDialog);
        // A square bracket would be a placeholder or markup left in the text.
        Assert.DoesNotContain("[", card.Description);
        card.SelectOptionCommand.Execute(card.Options[0]);
        // The follow-up exists only after a choice and is read before the card closes.
        var told = card.FollowUpText;
        card.CloseDialogCommand.Execute();
        Loop.Tick(0.1);
        return told;
    }

    [Fact]
    public void A_headliner_prepares_the_show_and_lives_with_what_follows()
    {
        LevelsManager.LevelValue = 8;
        // Enough to pay for a costly production; the check after the show expects more than nine
        // million to be gone.
        Attributes.money = 20_000_000;
        // The seat is offered first, so that the headliner offer has something to supersede.
        // Forcing both skips the wait for a lucky roll.
        Big.EnsureAnnualAttendeeInviteConsidered(force: true);
        Big.EnsureAnnualHeadlinerInviteConsidered(force: true);
        Assert.EndsWith("preparation window opens.", Accept("Derid Odudazer Halftime Offer"));
        // The seat has given way to the stage.
        Assert.Equal(["Superseded", "Accept"], Big.GetPerformanceHistory(9).OrderBy(row => row.HistoryID).Select(row => row.ResponseStatus));

        var show = Big.GetActiveHeadlinerPreparation()!;
        // The preparation stays open among the invitations but isn't counted on the badge.
        Assert.Contains(Invitations.Pending(), invite => invite.Title == "Prepare Halftime Show" && !invite.CountsForBadge);
        Assert.False(Big.HandlePreparationChoice(0, "LegacyProduction"));
        Assert.True(Big.HandlePreparationChoice(0, "BroadcastSpectacle"));
        var song = Song("Harbour", released: true);
        Assert.True(Big.TogglePreparationSetlistSong(show.PreparationID, song));
        // Four guests are tried and three are kept, which is the limit the count below confirms.
        foreach (var guest in Big.GetPreparationGuestOptions(show.PreparationID).Take(4))
            Big.TogglePreparationGuest(show.PreparationID, guest.BandRowId, false);
        Big.ConfirmPreparationGuests(show.PreparationID);
        Assert.Equal((1, 3), (Big.GetPreparationSetlistCount(show.PreparationID), Big.GetPreparationGuestCount(show.PreparationID)));

        Assert.Equal(6, GameBooking.WeeksUntilShow());

        TurnTests.Play("Relax", 7 * 6);
        var played = Big.GetPerformanceHistory(1).Single();
        Assert.Equal(("HeadlinerCompleted", "Derid Odudazer Halftime", "Completed"),
            (played.ResponseStatus, played.InviteTitle, Read<string>("SELECT Status FROM DavevErizezuvFootballGamePreparation")));
        Assert.Equal(Big.GetResultGrade(played.ReceptionScore), played.ResultGrade);
        Assert.True(Attributes.money < 11_000_000);
        Assert.Equal((true, GameManager.bandName), (Read<bool>("SELECT IsPlayerHeadliner FROM DavevErizezuvFootballGameLineups"),
            Read<string>("SELECT HeadlinerName FROM DavevErizezuvFootballGameLineups")));
        // The current week is the first of the boost, hence the - 1: six weeks beginning in week 7
        // last through week 12.
        Assert.Equal(GameManager.weekTotal + Big.CalculateHeadlinerStreamingModifierWeeks(played.ReceptionScore, played.ControversyTriggered) - 1,
            Read<int>("SELECT DavevErizezuvStreamBoostUntilWeekTotal FROM Songs WHERE SongID = ?", song));
        Assert.Empty(game.Errors);

        // Another week must not stage the same show a second time.
        TurnTests.Play("Relax", 7);
        Assert.Equal(1, Read<int>("SELECT COUNT(*) FROM DavevErizezuvFootballGameHistory WHERE ResponseStatus = 'HeadlinerCompleted'"));
    }

    [Theory]
    [InlineData(0), InlineData(1), InlineData(2)]
    public void An_offer_says_what_an_answer_gives(int answer)
    {
        LevelsManager.LevelValue = 8;
        // Starts the standing at 50, so that an answer can move it up or down and the difference
        // is that answer's doing.
        Big.ApplyNplRelationshipDelta(50);
        Big.EnsureAnnualHeadlinerInviteConsidered(force: true);
        Invitations.Pending().Single(invite => invite.Title == "Derid Odudazer Halftime Offer").Open();
        Loop.Tick(0.1);
        var card = Assert.IsType<EventCardDialogViewModel>(XamlManager.MainViewModel!.ActiveDialog);
        // Read before choosing, because the promise on the card is compared with what really
        // happened.
        var told = card.Options[answer].CardDescription;
        card.SelectOptionCommand.Execute(card.Options[answer]);
        // Written with its sign as on the card: a standing of 53 gives "+3", one of 47 gives "-3".
        var change = $"{Big.GetNplRelationship() - 50:+#;-#}";
        Assert.Contains("NPL relationship " + change, told);
        Assert.Contains($"]{change}[/color]", card.EffectsText);
        // Only the second answer negotiates creative control. A refusal may leave no preparation,
        // and the null then counts as not negotiated.
        Assert.Equal(answer == 1, Big.GetActiveHeadlinerPreparation()?.CreativeControlNegotiated == true);
    }

    [Fact]
    public void A_show_whose_game_is_over_is_made_up_for_and_leaves_the_player_free()
    {
        LevelsManager.LevelValue = 8;
        Big.EnsureAnnualHeadlinerInviteConsidered(force: true);
        Accept("Derid Odudazer Halftime Offer");
        (GameManager.week, GameManager.weekTotal) = (51, 51);
        // The clock was set to week 51, long past the game, with the show still unplayed. The
        // player must no longer count as waiting for it, or would stay booked.
        UIMaster.HomeUI();
        Assert.Null(GameBooking.WeeksUntilShow());

        TurnTests.Play("Relax", 7);
        // One played week is enough to settle the overdue show.
        Assert.Equal((52, "HeadlinerCompleted"), (GameManager.week, Big.GetPerformanceHistory(1).Single().ResponseStatus));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Both_big_stages_of_a_year_leave_their_marks_on_one_career_only()
    {
        LevelsManager.LevelValue = 8;
        // 53 days ahead, so the festival comes after the halftime show at 42 days and both fall
        // within the 105 days played.
        var friday = GameCalendar.Today.AddDays(7 * 7 + 4);
        var edition = FestivalDatabaseHelper.GetFestivalInstanceByFestivalIdAndYear(1, 1)!;
        TestGame.Save.Execute("UPDATE FestivalInstances SET StartDate = ?1, EndDate = ?1, AnnouncementDate = ?1 WHERE InstanceID = ?2",
            $"{friday:yyyy-MM-dd}", edition.InstanceID);
        // Loaded again because the object in hand still has the dates from before the update.
        edition = FestivalDatabaseHelper.GetFestivalInstanceById(edition.InstanceID)!;
        var festival = FestivalDatabaseHelper.GetFestivalById(1)!;
        FestivalManager.CreatePlayerInvite(edition, festival, FestivalDatabaseHelper.GetFestivalLineupSlots(1)[0]);
        Invitations.Pending().Single(invite => invite.InviteType == "Festival").Open();
        Loop.Tick(0.1);
        Assert.IsType<FestivalInvitationContractViewModel>(XamlManager.MainViewModel!.CurrentScreen).AcceptContractCommand.Execute();
        Big.EnsureAnnualHeadlinerInviteConsidered(force: true);
        Accept("Derid Odudazer Halftime Offer");
        var song = Song("Harbour", released: true);
        Big.TogglePreparationSetlistSong(Big.GetActiveHeadlinerPreparation()!.PreparationID, song);
        float Factor() => Read<float>($"SELECT {Big.GetActiveStreamingModifierSql(0)} FROM AllSongs WHERE SongID = ?", song);

        TurnTests.Play("Relax", 7 * 6);
        // Any effect will do, up or down, since the reception depends on the show. Nine weeks
        // later the factor must be back at exactly 1.
        Assert.NotEqual(1, Factor());
        TurnTests.Play("Relax", 7 * 9);
        Assert.Equal(1, Factor());
        Assert.Equal((1, 1, true), (Read<int>("SELECT COUNT(*) FROM DavevErizezuvFootballGameHistory WHERE ResponseStatus = 'HeadlinerCompleted'"),
            Read<int>("SELECT COUNT(*) FROM FestivalPerformanceResults WHERE PaymentDisbursed = 1 AND InstanceID = ?", edition.InstanceID),
            FestivalDatabaseHelper.GetFestivalInstanceById(edition.InstanceID)!.IsCompleted));

        // The second career starts in the same running game, so anything the first left behind in
        // static state or caches would show up here.
        TestGame.Leave();
        game.Create(2, "Bo", "Berg", "The Moss");
        Assert.Empty(Big.GetPerformanceHistory(9));
        Assert.Empty(FestivalDatabaseHelper.GetPlayerPerformanceHistory());
        Assert.Null(GameBooking.WeeksUntilShow());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Offers_wait_for_the_game_and_end_with_it()
    {
        LevelsManager.LevelValue = 5;
        Big.EnsureAnnualGuestPerformerInviteConsidered(force: true);
        TurnTests.Play("Relax", 7);
        // A week without an answer doesn't end the offer; only the game itself does.
        Assert.Contains(Invitations.Pending(), invite => invite.InviteType == Big.GuestPerformerInviteType);
        TurnTests.Play("Relax", 7 * 5);
        Assert.Equal(7, GameManager.week);
        Assert.DoesNotContain(Invitations.Pending(), invite => invite.InviteCategory == Big.EventPack);
        // The unanswered row is closed, the game has been played and somebody else headlined.
        Assert.Equal((0, 1, 1), (Read<int>("SELECT COUNT(*) FROM DavevErizezuvFootballGameHistory WHERE ResponseStatus = 'Pending'"),
            Read<int>("SELECT COUNT(*) FROM DavevErizezuvNplGames WHERE IsSimulated = 1"),
            Read<int>("SELECT COUNT(*) FROM DavevErizezuvFootballGameLineups WHERE IsPlayerHeadliner = 0")));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(Big.AttendeeRole, "Attended")]
    [InlineData(Big.GuestPerformerRole, "Performed")]
    public void Whoever_is_at_the_game_has_their_day_once(string role, string status)
    {
        LevelsManager.LevelValue = 5;
        // Marks the guest roll as done, so that no guest offer turns up beside the seat. The
        // forced call below goes ahead regardless.
        Big.MarkGuestPerformerInviteRolledThisYear(1);
        if (role == Big.AttendeeRole)
            Big.EnsureAnnualAttendeeInviteConsidered(force: true);
        else
            Big.EnsureAnnualGuestPerformerInviteConsidered(force: true);
        // Single also checks that just one offer of this event is waiting.
        Assert.NotEqual("", Accept(Invitations.Pending().Single(invite => invite.InviteCategory == Big.EventPack).Title));
        // Nobody announces it as the player's own show.
        Assert.NotEqual("Halftime: invite_confirmed", Assert.Single(Catalogue.Query<string>(
            $"SELECT eventCategory FROM vediza WHERE eventCategory LIKE 'Halftime: %' AND rowid IN ({string.Join(", ", GameManager.Career.postedTemplates.Keys)})")));
        // Whether an accepted place is granted can depend on chance, so a refusal is turned into a
        // selection. Otherwise there would be no day to check.
        TestGame.Save.Execute("UPDATE DavevErizezuvFootballGameHistory SET ResponseStatus = 'Selected' WHERE ResponseStatus = 'NotSelected'");

        TurnTests.Play("Relax", 7 * 6);
        var day = Big.GetPerformanceHistory(9).Single();
        Assert.Equal((status, true), (day.ResponseStatus, day.ReceptionScore > 40));
        Assert.Contains("Hype", EventCardDialogViewModel.GetEffectsText(OutcomesManager.mostRecentSelectedOutcome));
        // A guest performs beside the one who invited them, so the lineup must name that act as
        // headliner.
        if (role == Big.GuestPerformerRole)
            Assert.Equal(day.InvitingNpcName, Read<string>("SELECT HeadlinerName FROM DavevErizezuvFootballGameLineups"));
        var league = Big.GetNplRelationship();
        TurnTests.Play("Relax", 7);
        // An unchanged league standing shows that the day was rewarded only once.
        Assert.Equal(league, Big.GetNplRelationship());
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_show_cut_off_by_the_end_of_the_game_is_played_after_loading_unless_its_result_was_read(bool isRead)
    {
        LevelsManager.LevelValue = 8;
        Big.EnsureAnnualHeadlinerInviteConsidered(force: true);
        Accept("Derid Odudazer Halftime Offer");
        Big.LaunchHeadlinerLiveEvent(Big.GetActiveHeadlinerPreparation());
        // This save is made before the performance has been seen through, which is the state a
        // player would come back to.
        GameManager.SaveGame();
        Assert.True(Loop.RunUntil(() => XamlManager.MainViewModel!.LiveEvent is { IsPerformanceStarted: true }));
        var show = XamlManager.MainViewModel!.LiveEvent!;
        // Only the case that was read goes through the acts to the end; the other leaves in the
        // middle of the show.
        while (isRead && !show.IsPerformanceComplete)
            show.ContinueAfterActBeatCommand.Execute();
        TestGame.Leave();
        Assert.Null(XamlManager.MainViewModel!.LiveEvent);

        game.Start();
        game.Load(1);
        // Checked before any news is answered: a show that was read to its end is already settled,
        // a broken-off one is still open.
        Assert.Equal(isRead, Big.GetPerformanceHistory(1).Single().ResponseStatus == "HeadlinerCompleted");
        // Each pass answers what is waiting, until nothing but plain lines is left. That plays the
        // broken-off show, so both cases end as completed.
        Assert.True(Loop.RunUntil(() => !TurnNews.Answer() && TurnNews.List.TrueForAll(news => news.Kind == TurnNews.Line)));
        Assert.Equal("HeadlinerCompleted", Big.GetPerformanceHistory(1).Single().ResponseStatus);
        Assert.Empty(game.Errors);
    }

    private static int Song(string title, bool released)
    {
        // A recorded song of the player's own band, since songs of others are not offered for the
        // set.
        TestGame.Save.Execute("INSERT INTO Songs (Band, Player, Song, Genre, WrittenQuality, RecordedQuality, Recorded, Released, Weeks, ThemeRating) VALUES (?, 1, ?, 'Pop', 80, 80, 1, ?, 30, 80)",
            GameManager.bandName, title, released);
        // Must directly follow the insert on the same connection, or it would return another row's
        // id. Callers use it as the SongID.
        return (int)TestGame.Save.getLastInsertRowId();
    }
}
