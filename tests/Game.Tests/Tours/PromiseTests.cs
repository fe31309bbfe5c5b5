/*
 * Books one thing, then tries to book another on the same days, and checks that the second is
 * refused or moved. Tours, camps, festivals, award nights and the big game are played off against
 * each other, and Promises is asked directly which of them holds a day. Each test gets its own
 * TestGame with one created player, and the rows it writes there are what the bookings find. Dates
 * are counted in weeks from the current game week through Monday, and MoveCamp puts camp 8 into
 * such a week.
 */
namespace KEL.Tests;

/// <summary>Nobody is in two places: each booking asks what the player has promised already.</summary>
public sealed class PromiseTests : IDisposable
{
    private readonly TestGame game = new();

    public PromiseTests() => game.Create(1, "Ana", "O'Hara");

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_tour_begins_after_the_camp_that_would_fall_into_it()
    {
        // Four weeks ahead leaves room before the camp for a short tour, but not for one of the
        // form's default length.
        var camp = MoveCamp(weeks: 4);
        Db.Execute("INSERT INTO SongwritingCampAttendance (CampID, AttendeeType, AttendeeName, ScheduledWeek, ScheduledYear, DateScheduled) VALUES (8, 'Player', 'Ana', ?, ?, '')",
            camp.WeekNumber, camp.YearNumber);
        UIMaster.ShowZuvadaVazi();
        var app = ZuvadaVazi.instance!;
        // The early date is still possible in itself. Only the length of the tour pushes the
        // selected date past the camp, and the note names the camp as the reason.
        Assert.True(app.FirstDatePossible < camp.FirstDay);
        Assert.True(app.selectedDate > camp.LastDay);
        Assert.Contains(camp.CampName, app.DateNotes.Text);
        // A shorter one fits in before.
        app.TourLength.Set(2);
        // Two weeks from Monday(2) end before the camp's Monday(4), so the selected date falls
        // back to the first possible one and the note is empty.
        Assert.Equal((app.FirstDatePossible, ""), (app.selectedDate, app.DateNotes.Text));
        // Asking for a single day works with the same date at both ends. Single also fails if the
        // camp is reported twice.
        Assert.Equal(("Songwriting Camp", camp.CampName, camp.FirstDay),
            Promises.Between(camp.FirstDay, camp.FirstDay).Select(promise => (promise.Kind, promise.Name, promise.From)).Single());
    }

    [Fact]
    public void Nobody_is_at_an_award_night_and_on_a_festival_stage()
    {
        var show = Catalogue.QueryFirstRecord<Awardshows>("SELECT * FROM awardshows WHERE Week > 20 LIMIT 1")!;
        var evening = GameCalendar.DateOf(show.Week, GameManager.year, UIMaster.DayOfWeekNum(show.Day!));
        var edition = Db.QueryFirstRecord<FestivalInstance>("SELECT * FROM FestivalInstances LIMIT 1")!;
        var slot = FestivalDatabaseHelper.GetFestivalLineupSlots(edition.FestivalID).Find(slot => slot.Day == 1)!;
        // The slot is one of day 1, so starting the festival on this evening puts it on the very
        // date of the award show.
        edition.StartDate = StoredDate.Text(evening);
        Db.Execute("INSERT INTO Invites (InviteType, String1, DayString, Week, Year) VALUES ('Award Nomination', ?, ?, ?, ?)",
            show.Awardshow, show.Day, show.Week, GameManager.year);
        // Read straight after the insert, because a later insert would change it.
        var invite = (int)Db.getLastInsertRowId();
        Invites.Answer(invite, accepts: true, "Accept Invitation");
        Assert.Equal($"You're already booked that day: {show.Awardshow}.", FestivalManager.ObstacleTo(edition, slot));

        // An open invite no longer holds the evening, so the same clash can be tried the other way
        // round: festival first, award night second.
        Db.Execute("UPDATE Invites SET PlayerAccepts = NULL WHERE rowid = ?", invite);
        FestivalManager.BookPlayer(edition, slot, 500, "");
        FrameClock.IsSteady = true;
        var invitation = new AwardsInvitationViewModel(invite, show.Awardshow!, "", "Accept Invitation", "Decline");
        // The condition is never true, so this simply lets 20 frames pass before the command is
        // used.
        Loop.RunUntil(() => false, frames: 20);
        // Accepting must leave no accepted invite behind, as the festival has the evening.
        // Declining afterwards still has to work, so the refusal may not use up the invite.
        invitation.AcceptCommand.Execute();
        Assert.Equal(0, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Invites WHERE PlayerAccepts = 1"));
        invitation.DeclineCommand.Execute();
        Assert.Equal(1, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Invites WHERE PlayerAccepts = 0"));
    }

    /// <summary>A tour flies its star in for the evening, and plays on another one.</summary>
    [Fact]
    public void Nobody_is_at_an_award_night_and_on_tour()
    {
        var show = Catalogue.QueryFirstRecord<Awardshows>("SELECT * FROM awardshows WHERE Week > 20 LIMIT 1")!;
        var evening = UIMaster.DayOfWeekNum(show.Day!);
        Db.Execute("INSERT INTO Invites (InviteType, String1, DayString, Week, Year, PlayerAccepts) VALUES ('Award Performance', ?, ?, ?, ?, true)",
            show.Awardshow, show.Day, show.Week, GameManager.year);
        // Three shows: the award week on day 2, the award week on the evening itself, and the next
        // week on the same weekday. Only the second is in the way.
        Db.Execute("INSERT INTO shows (tourid, week, year, day) VALUES (1, ?1, ?2, 2), (1, ?1, ?2, ?3), (1, ?1 + 1, ?2, ?3)", show.Week, GameManager.year, evening);
        // LeavePromisedEvenings takes no week, so the game has to stand in the week of the award.
        GameManager.week = show.Week;
        PlayerActions.LeavePromisedEvenings();
        // Still two shows in the award week but none on the evening means that the show was moved
        // within its week and not dropped. The one a week later stays where it was.
        Assert.Equal((2, 0, 1), (Shows("week = ?1"), Shows("week = ?1 AND day = ?2"), Shows("week = ?1 + 1 AND day = ?2")));

        // In each condition ?1 is the week of the award and ?2 its weekday.
        int Shows(string condition) => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM shows WHERE " + condition, show.Week, evening);
    }

    [Fact]
    public void A_tour_that_is_called_off_makes_room_for_an_earlier_one()
    {
        new TourBooking { Name = "Lantern Tour", Start = Monday(20), Weeks = 2, Presale = Monday(1), GeneralSale = Monday(2), Dates = TourPlan.Draw("USA", "Bars & Clubs", Monday(20), 2) }.Book();
        UIMaster.ShowZuvadaVazi();
        var app = ZuvadaVazi.instance!;
        // The booked tour pushes the first possible date behind itself, even though the weeks
        // before it are free.
        Assert.True(app.FirstDatePossible > Monday(20));
        Assert.Contains("Lantern Tour", app.StartNote.Text);
        app.ShowTourHistory();
        // Cancelling takes two presses, the row's button and then Yes in the popup. The tick lets
        // the app catch up before it is read.
        TestGame.Press(app.AccordionParent.Children.OfType<TourRow>().Single().Cancel);
        TestGame.Press(Scene.First<MessagePopup>()!.Yes);
        Loop.Tick(0.1);
        // With the tour gone the date returns to two weeks from now, and the note that named the
        // tour is empty.
        Assert.Equal((Monday(2), Monday(2), ""), (app.FirstDatePossible, app.selectedDate, app.StartNote.Text));
        Assert.Null(Promises.Obstacle(Monday(20), Monday(21)));
        // The row is looked up again, so that its state after the cancellation is checked. The
        // tour stays in the history but can't be cancelled twice.
        var tour = app.AccordionParent.Children.OfType<TourRow>().Single();
        Assert.False(tour.Cancel.Active);
        Assert.EndsWith("Canceled before the first show", tour.Tour.Detail);
        // The name of a tour that was called off may be used again: Missing has nothing to report.
        Assert.Null(new TourBooking { Name = "Lantern Tour", SetlistId = 1 }.Missing);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(4, false)]
    [InlineData(5, false)]
    [InlineData(6, true)]
    public void Camps_and_festivals_find_the_player_on_tour(int weeks, bool isFree)
    {
        // The tour covers weeks 4 and 5, so 3 and 6 are the nearest free ones on either side. It
        // has no Dates: the weeks of a tour are promised even where no show is listed.
        new TourBooking { Name = "Lantern Tour", Start = Monday(4), Weeks = 2, Presale = Monday(1), GeneralSale = Monday(2) }.Book();
        // This relies on the free calendar being the last requirement in the list.
        Assert.Equal(isFree, new CampDetailsViewModel(MoveCamp(weeks).CampID).Requirements[^1].IsMet);

        var edition = Db.QueryFirstRecord<FestivalInstance>("SELECT * FROM FestivalInstances LIMIT 1")!;
        // Monday plus five days is the Saturday of that week.
        edition.StartDate = StoredDate.Text(Monday(weeks).AddDays(5));
        var slot = FestivalDatabaseHelper.GetFestivalLineupSlots(edition.FestivalID).Find(slot => slot.Day == 1)!;
        Assert.Equal(isFree ? null : "You're already booked that day: Lantern Tour.", FestivalManager.ObstacleTo(edition, slot));

        // An interview fits between two shows, but not beside another.
        GameCalendar.Book(Monday(4), new CalendarEvent { EventType = "Interview", ThirdPartyType = "Media", EventName = "Harbour FM" });
        // The interview alone fills Monday(4) for a further interview. The other days up to
        // Monday(5) stay open although the tour runs through them.
        Assert.Equal([Monday(4)], Promises.FullDays(Monday(4), Monday(5)));
        // The tour, not the interview, is what stands in the way of a larger booking on that day.
        Assert.Equal("Lantern Tour", Promises.Obstacle(Monday(4), Monday(4))?.Name);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_is_on_tour_and_on_the_leagues_stage()
    {
        var day = BigGame.DayIn(GameManager.year);
        // One week from six days before ends on the day of the game, so this also checks that the
        // last day of a tour counts.
        new TourBooking { Name = "Lantern Tour", Start = day.AddDays(-6), Weeks = 1, Presale = Monday(1), GeneralSale = Monday(2) }.Book();
        GameInvite.Create(InviteRole.Headliner, InviteRole.Headliner.Wordings[0], InviteRole.Headliner.Score());
        var invite = InviteCards.RowToOpen(0);
        InviteCards.Open(invite);
        Assert.Contains("You're already booked that day: Lantern Tour.", Scene.First<MessagePopup>()!.Message.Text);
        // The refusal leaves the invite unanswered, so it can be opened again below.
        Assert.Null(Invites.Find(invite)!.PlayerResponse);

        // Without the tour the same invite can be accepted, and then it is the game that holds the
        // day.
        Db.Execute("DELETE FROM tours");
        InviteCards.Open(invite);
        InviteAnswer.Give("Accept");
        Assert.Equal(InviteRole.Headliner.CalendarName, Promises.Obstacle(day.AddDays(-6), day)?.Name);
    }

    /// <summary>
    /// The week may run past the end of the year here, which is why MoveCamp goes through the date
    /// to get a week and a year to store.
    /// </summary>
    private static DateTime Monday(int weeks) => GameCalendar.DateOf(GameManager.week + weeks, GameManager.year, 1);

    private static SongwritingCamp MoveCamp(int weeks)
    {
        var (week, year, _) = GameCalendar.DayOf(Monday(weeks));
        Db.Execute("UPDATE SongwritingCamps SET WeekNumber = ?, YearNumber = ? WHERE CampID = 8", week, year);
        // Read again after the update, so that FirstDay and LastDay follow from the new week.
        return SongwritingCamp.Find(8)!;
    }
}
