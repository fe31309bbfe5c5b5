/*
 * Takes festivals through their course: editions and line-ups are made, and the player is invited,
 * haggles, asks for a slot, plays and is paid. Each test starts from a new career with rivals and
 * generated editions, picks one with EditionOf, jumps to a date with GoTo and runs that day's or
 * week's festival work with EndDay or EndWeek. GoTo only sets the date, so what is due happens
 * only when one of the two follows. Results are read from the save, from TurnNews.List and from
 * the view models of the contract screen.
 */
using static KEL.Tests.TestCareer;

namespace KEL.Tests;

public sealed partial class FestivalTests : IDisposable
{
    private readonly TestCareer career = new(withRivals: true);

    public FestivalTests() => FestivalManager.GenerateFestivalInstancesIgnoringPastDates();

    public void Dispose() => career.Dispose();

    [Fact]
    public void Every_festival_has_an_edition_each_year_that_ends_with_a_weekend()
    {
        var festivals = FestivalDatabaseHelper.GetActiveFestivals().ToDictionary(festival => festival.FestivalID);
        FestivalManager.OnYearChanged();
        var editions = Db.Query<FestivalInstance>("SELECT * FROM FestivalInstances");

        // The total allows for three editions of each festival after one change of year; the next
        // check rules out two of the same festival in one year.
        Assert.Equal(3 * festivals.Count, editions.Count);
        Assert.Equal(editions.Count, editions.DistinctBy(edition => (edition.FestivalID, edition.Year)).Count());
        Assert.All(editions, edition =>
        {
            var festival = festivals[edition.FestivalID];
            Assert.Equal((festival.GetTypicalMonthAsInt(), GameCalendar.RealYear(edition.Year)), (edition.Start.Month, edition.Start.Year));
            Assert.Contains(edition.End.DayOfWeek, (DayOfWeek[])[DayOfWeek.Saturday, DayOfWeek.Sunday]);
            Assert.NotNull(edition.VenueID);
        });
    }

    /// <summary>Neither in a basement, nor where it freezes.</summary>
    [Theory]
    [InlineData("Persimmon Basement Fest", false), InlineData("Frostline Festival", false), InlineData("Kettle & Fiddle", true)]
    public void It_rains_where_it_can(string name, bool canRain)
    {
        var festival = FestivalDatabaseHelper.GetActiveFestivals().Single(festival => festival.FestivalName == name);
        // The weather is left to chance, so forty sets are made. A single rainy one breaks the
        // rows with false, while the row with true needs no more than one.
        Assert.Equal(canRain, Enumerable.Range(0, 40).Any(_ => new FestivalSet(festival, FestivalManager.CreateFestivalInstance(festival, 1), new(), new()).Weather == "Rain"));
    }

    [Fact]
    public void A_bill_is_announced_grows_and_is_full_when_the_gates_open()
    {
        var edition = EditionOf("Concrete Thistle Festival");
        var slots = FestivalDatabaseHelper.GetFestivalLineupSlots(edition.FestivalID).Count;

        // The line-up opens 60 days before the start, not 61, with 40 percent of the slots: 4 out
        // of 10, for example.
        GoTo(edition.Start.AddDays(-61));
        EndDay();
        Assert.False(FestivalDatabaseHelper.DoesInstanceHaveLineup(edition.InstanceID));
        GoTo(edition.Start.AddDays(-60));
        EndDay();
        Assert.Equal(MathF.Round(0.4f * slots), FestivalDatabaseHelper.GetLineup(edition.InstanceID).Count);
        // A week's end 30 days ahead adds two acts at most and may add none; one 12 days ahead
        // fills whatever is left.
        GoTo(edition.Start.AddDays(-30));
        EndWeek();
        Assert.InRange(FestivalDatabaseHelper.GetLineup(edition.InstanceID).Count - (int)MathF.Round(0.4f * slots), 0, 2);
        GoTo(edition.Start.AddDays(-12));
        EndWeek();
        Assert.Equal(slots, FestivalDatabaseHelper.GetFilledSlots(edition.InstanceID).Count);

        GoTo(edition.End);
        EndDay();
        Assert.True(FestivalDatabaseHelper.GetFestivalInstanceById(edition.InstanceID)!.IsCompleted);
        // The player isn't on this bill, so the last day closes the edition by itself and no news
        // calls them to play.
        Assert.DoesNotContain(TurnNews.List, entry => entry.Kind == FestivalManager.DayNews);
    }

    /// <summary>
    /// Each bound belongs to the better grade: 90 is an A+ and 60 a C, while 89.9 and 59.9 fall one
    /// lower. The other parts of the result can stay empty, because the grade goes by the rating
    /// alone.
    /// </summary>
    [Theory]
    [InlineData(90, "A+"), InlineData(89.9f, "A"), InlineData(70, "B"), InlineData(60, "C"), InlineData(59.9f, "D"), InlineData(0, "D")]
    public void A_set_is_graded_by_its_rating(float rating, string grade) =>
        Assert.Equal(grade, new FestivalPerformanceResultCardViewModel(new() { OverallRating = rating }, new(new(), new(), new(), new())).OverallGrade);

    [Fact]
    public void The_fee_on_the_contract_is_paid_once_and_an_invitation_waits_for_its_deadline()
    {
        var edition = EditionOf("Kettle & Fiddle");
        var festival = FestivalDatabaseHelper.GetFestivalById(edition.FestivalID)!;
        var slots = FestivalDatabaseHelper.GetFestivalLineupSlots(edition.FestivalID);
        GoTo(edition.Start.AddDays(-20));
        FestivalManager.CreatePlayerInvite(edition, festival, slots[0]);
        // A second invitation to the same edition adds nothing: three calls in all leave two
        // cards.
        FestivalManager.CreatePlayerInvite(edition, festival, slots[0]);
        var other = EditionOf("Saltmarsh Sound Festival", year: 2);
        FestivalManager.CreatePlayerInvite(other, FestivalDatabaseHelper.GetFestivalById(other.FestivalID)!,
            FestivalDatabaseHelper.GetFestivalLineupSlots(other.FestivalID)[0]);
        var card = Invitations.Pending().Where(card => card.InviteType == "Festival").ToList();
        Assert.Equal(2, card.Count);
        // The lowest RowId belongs to the invitation created first, the one from Kettle & Fiddle.
        Db.Execute("UPDATE FestivalInvites SET OfferAmount = 12345 WHERE InviteID = ?", card.Min(card => card.RowId));
        var cash = Attributes.money;
        FestivalManager.RespondToInvite(card.Min(card => card.RowId), accept: true);
        // Signing pays half, rounded down: 12,345 / 2 gives 6,172. The other 6,173 come with the
        // performance.
        Assert.Equal(6_172, Attributes.money - cash);

        // Who is away is asked again before the last day.
        GameManager.currentState = GameManager.State.Loading;
        // An invitation is open for 14 days, and the one from the other festival came 20 days
        // before this start. At 7 days before, one day is left and the player is reminded; at 6
        // days before, it lapses.
        GoTo(edition.Start.AddDays(-7));
        EndDay();
        Assert.Single(TurnNews.List, news => news.Kind == Invitations.NewsKind);
        GoTo(edition.Start.AddDays(-6));
        EndDay();
        Assert.DoesNotContain(Invitations.Pending(), card => card.InviteType == "Festival");
        Assert.Equal("No response - deadline passed", Read<string>("SELECT DeclineReason FROM FestivalInvites WHERE IsAccepted = 0"));

        // The day was missed: it is played as soon as the days go on.
        GoTo(edition.End.AddDays(3));
        EndDay();
        EndDay();
        // Two days have ended, but only one entry calls the player to the stage, and the edition
        // stays open until the set is played.
        Assert.Equal(edition.InstanceID, Assert.Single(TurnNews.List, entry => entry.Kind == FestivalManager.DayNews).Id);
        Assert.False(FestivalDatabaseHelper.GetFestivalInstanceById(edition.InstanceID)!.IsCompleted);

        var result = FestivalManager.CalculateAndSavePerformanceForInstance(edition.InstanceID)!;
        Assert.Equal(12_345, Attributes.money - cash);
        // Calculating again returns the stored result and pays nothing more. Continuing twice
        // likewise counts one performance.
        Assert.Equal(result.ResultID, FestivalManager.CalculateAndSavePerformanceForInstance(edition.InstanceID)!.ResultID);
        Assert.Equal(12_345, Attributes.money - cash);
        FestivalManager.OnPerformanceResultsContinue(result);
        FestivalManager.OnPerformanceResultsContinue(result);
        Assert.True(FestivalDatabaseHelper.GetFestivalInstanceById(edition.InstanceID)!.IsCompleted);
        Assert.Equal(1, PlayerStatsService.GetInt("festivals.performancesCompleted", 0));
    }

    [Fact]
    public void A_show_whose_slot_is_gone_leaves_the_calendar_and_the_player_hears_of_it()
    {
        var edition = EditionOf("Kettle & Fiddle");
        FestivalManager.BookPlayer(edition, FestivalDatabaseHelper.GetFestivalLineupSlots(edition.FestivalID)[0], 100, "");
        FestivalManager.CancelLostSets();
        Assert.Single(FestivalManager.Booked());

        // No slot has the id -1, so the booked set now points nowhere. The repeated call below
        // must not send a second message.
        Db.Execute("UPDATE FestivalLineupInstances SET SlotID = -1");
        FestivalManager.CancelLostSets();
        FestivalManager.CancelLostSets();
        Assert.Empty(FestivalManager.Booked());
        Assert.Contains("Kettle & Fiddle", Assert.Single(TurnNews.List, news => news.Kind == TurnNews.Message).Text);
    }

    /// <summary>What the player reads stands in the picture behind it, too.</summary>
    [Fact]
    public void At_night_before_a_few_nobody_speaks_of_sunshine_and_thousands()
    {
        // Room for 500 and a set at 11:45 PM rule out both crowds of thousands and daylight.
        var set = new FestivalSet(new Festival { FestivalName = "Tide", Location = "Hull", MaxVenueCapacity = 500 },
            new FestivalInstance { WeatherCondition = 9 },
            new FestivalLineupSlot { SlotName = "After-Hours", StageName = "Acoustic", TimeSlot = "11:45 PM" }, new FestivalLineupInstance());
        // Which text comes is left to chance, so 300 rounds of three kinds gather a wide choice,
        // and Distinct leaves each to be checked once.
        var texts = Enumerable.Range(0, 300).SelectMany(_ => new[]
        {
            FestivalNarration.GetFestivalExcitementDescription(set),
            FestivalNarration.GetPrePerformanceDescription(set), FestivalNarration.GetCountdownDescription(set, 10)
        }).Distinct().ToList();
        // Without its first letter, "housands" finds the word with a capital and without, because
        // Contains minds the case. A brace would be a placeholder that nobody filled.
        Assert.DoesNotContain(texts,
            text => new[] { "sunshine", "sunlight", "sun set", "blue skies", "housands", "sea of faces", "massive", "{" }.Any(text.Contains));
        Assert.Contains(texts, text => text.StartsWith("Final preparations on the Acoustic stage are done.", StringComparison.Ordinal));
    }

    [Fact]
    public void A_request_gets_its_slot_one_like_it_or_waits_another_year()
    {
        var edition = EditionOf("Saltmarsh Sound Festival", year: 2);
        var slots = FestivalDatabaseHelper.GetFestivalLineupSlots(edition.FestivalID);
        // The bill of year 2 isn't drawn up yet, so the request is stored and waits for it.
        FestivalManager.Request(RequestFor(slots[3], fee: 800), gameYear: 2);
        Assert.Equal("Confirmed", Read<string>("SELECT Status FROM PendingBookings"));
        // No tour can be booked over what was signed.
        Assert.Equal("Saltmarsh Sound Festival", Promises.Obstacle(edition.Start, edition.End)?.Name);
        // This one is for year 3 and has to stay unprocessed when the bill of year 2 is made.
        FestivalManager.Request(RequestFor(slots[2], fee: 900), gameYear: 3);

        GoTo(edition.Start.AddDays(-60));
        EndDay();
        var set = FestivalDatabaseHelper.GetPlayerLineupInstance(edition.InstanceID)!;
        Assert.Equal((slots[3].SlotID, 800, true), (set.SlotID, set.PaymentAmount, set.IsConfirmed));
        Assert.Equal("Fulfilled", Read<string>("SELECT Status FROM PendingBookings"));
        Assert.Equal(0, Read<int>("SELECT IsProcessed FROM PendingBookings WHERE PaymentExpectation = 900"));
        Assert.Equal(0, Read<int>("SELECT COUNT(*) FROM FestivalInvites WHERE InstanceID = ?", edition.InstanceID));

        // The bill is there already: the answer comes at once. Nobody is on it twice.
        FestivalManager.Request(RequestFor(slots[2], fee: 750), gameYear: 2);
        Assert.Equal("Already Booked", Read<string>("SELECT Status FROM PendingBookings ORDER BY PendingBookingID DESC"));
        // The slot stays taken, but no longer by the player. The next request therefore finds its
        // wish occupied on a bill with other slots free, and gets one of those; null means that
        // nothing was put off.
        TakePlayersSlot();
        Assert.Null(FestivalManager.Request(RequestFor(slots[3], fee: 700), gameYear: 2));
        Assert.Equal("Fulfilled - Alternative Slot", Read<string>("SELECT Status FROM PendingBookings ORDER BY PendingBookingID DESC"));
        TakePlayersSlot();
        foreach (var slot in slots)
            Db.Execute("INSERT INTO FestivalLineupInstances (InstanceID, SlotID) VALUES (?, ?)", edition.InstanceID, slot.SlotID);
        // With no slot free, the call returns the year the player now waits for: year 1 is 2024,
        // so a wish for year 2 moves from 2025 to 2026. The old row is closed and a new one
        // carries the wish on.
        Assert.Equal(2026, FestivalManager.Request(RequestFor(slots[3], fee: 600), gameYear: 2));
        Assert.Equal(["Deferred to Next Year", "Deferred"],
            Db.Query<string>("SELECT Status FROM PendingBookings WHERE PaymentExpectation = 600 ORDER BY PendingBookingID"));
        Assert.Equal(2026, Read<int>("SELECT RequestedYear FROM PendingBookings WHERE Status = 'Deferred'"));
    }

    /// <summary>Only what was signed keeps its day. Who waits for a slot may be on tour by then, and hears what stood in the way.</summary>
    [Fact]
    public void A_slot_that_is_lost_to_a_tour_is_no_missing_slot()
    {
        var edition = EditionOf("Saltmarsh Sound Festival", year: 2);
        var request = RequestFor(FestivalDatabaseHelper.GetFestivalLineupSlots(edition.FestivalID)[3], fee: 800);
        request.Status = "Deferred";
        FestivalManager.Request(request, gameYear: 2);
        var (week, year, _) = GameCalendar.DayOf(edition.Start);
        // The tour starts in the week of the festival and lasts two, so the slot found 60 days
        // ahead collides with it.
        Db.Execute("INSERT INTO tours (Tour, WeekBegin, YearBegin, TourLength) VALUES ('Tide', ?, ?, 2)", week, year);
        GoTo(edition.Start.AddDays(-60));
        EndDay();
        Assert.Contains(TurnNews.List, news => news.Text ==
            "Saltmarsh Sound Festival had a slot for you. You're already booked that day: Tide. You're first in line for 2026.");
    }

    [Fact]
    public void Whoever_is_on_the_bill_is_asked_no_more()
    {
        var edition = EditionOf("Kettle & Fiddle");
        var festival = FestivalDatabaseHelper.GetFestivalById(edition.FestivalID)!;
        var slots = FestivalDatabaseHelper.GetFestivalLineupSlots(edition.FestivalID);
        GoTo(edition.Start.AddDays(-20));
        FestivalManager.CreatePlayerInvite(edition, festival, slots[0]);
        // The player is booked into another slot than the one offered, so it is the edition that
        // ends the invitation and not the slot.
        FestivalManager.BookPlayer(edition, slots[1], 900, "");
        Assert.Empty(FestivalDatabaseHelper.GetPendingPlayerInvites());
    }

    /// <summary>
    /// The rows share one multiplier, so only fame and level make the difference. Fame can outweigh
    /// level: 75 at level 0 earns 12,500, but 50 at level 5 only 10,000.
    /// </summary>
    [Theory]
    [InlineData(75, 0, 12_500)]
    [InlineData(40, 0, 6_000)]
    [InlineData(95, 7, 100_000)]
    [InlineData(50, 5, 10_000)]
    public void A_slot_pays_by_fame_and_career(float popularity, int level, int fee) =>
        Assert.Equal(fee, FestivalManager.CalculateSlotPayment(new FestivalLineupSlot { PaymentMultiplier = 100 }, popularity, level));

    [Fact]
    public void A_festival_asks_who_is_known_where_it_is()
    {
        // The player is famous in the UK and unknown in the USA, with the same level and genre for
        // both festivals, so the place has to make the difference.
        Db.Execute("UPDATE bandmembers SET UKPop = 95, USAPop = 0");
        (LevelsManager.LevelValue, Attributes.genre) = (8, "Rock");
        foreach (var (name, isWanted) in new[] { ("Saltmarsh Sound Festival", true), ("Concrete Thistle Festival", false) })
        {
            var edition = EditionOf(name);
            var festival = FestivalDatabaseHelper.GetFestivalById(edition.FestivalID)!;
            festival.EligibilityRules = "";
            var slot = FestivalDatabaseHelper.GetFestivalLineupSlots(edition.FestivalID).First(slot => slot.IsHeadliner);
            Assert.Equal(isWanted, FestivalManager.DoesPlayerQualifyForSlot(festival, slot));
            // BookPlayer doesn't ask whether the player qualifies, so the unwanted show is played,
            // too. The audience's engagement passes 50 only where they are known, while the hype
            // gained is the slot's own bonus in both places.
            FestivalManager.BookPlayer(edition, slot, 900, "");
            var show = FestivalManager.CalculateAndSavePerformanceForInstance(edition.InstanceID)!;
            Assert.Equal((isWanted, slot.artistHypeBonus), (show.AudienceEngagement > 50, show.ArtistHypeGained));
        }
    }

    /// <summary>The answer comes while the player is busy: it has to be there when they haggle.</summary>
    [Fact]
    public void What_a_promoter_could_pay_stands_on_the_contract()
    {
        // Screens are opened through the main view model, so one has to be in place before a
        // contract is shown.
        Machine.Markup.DataContext = new MainViewModel();
        var edition = EditionOf("Saltmarsh Sound Festival");
        var festival = FestivalDatabaseHelper.GetFestivalById(edition.FestivalID)!;
        GoTo(edition.Start.AddDays(-30));
        // An answer given before the invitation doesn't count for it: ten days later the contract
        // shows no ceiling, and the promoter can be asked again.
        FestivalManager.ContactPromoter(festival, "Last year's answer.");
        GoTo(edition.Start.AddDays(-20));
        FestivalManager.CreatePlayerInvite(edition, festival, FestivalDatabaseHelper.GetFestivalLineupSlots(edition.FestivalID)[0]);
        Db.Execute("UPDATE FestivalInvites SET OfferAmount = 10000");
        Assert.Equal(("", ""), (Contract().Ceiling, Contract().WhyNotContact));
        // The answer takes until the next day. Contract opens the screen anew each time, so every
        // check reads the current state.
        Contract().ContactPromoterCommand.Execute();
        Assert.Equal("", Contract().Ceiling);
        GoTo(edition.Start.AddDays(-19));
        Assert.EndsWith("we could go up to $14,500 for you.", Contract().Ceiling);

        // Asked for in the middle of a holiday, it says why it comes.
        Assert.Equal("13 days remaining", Contract().DaysUntilDeadline);
        GameManager.currentState = GameManager.State.Loading;
        GameManager._Item = new SceneObject("Activity").Add<Item>();
        // The invitation has 13 of its 14 days left one day after it came; an activity of 14 days
        // goes beyond them.
        GameManager._Item.DaysToIncrease = 14;
        Assert.Equal("13 days remaining, but you'll be busy until June 9", Contract().DaysUntilDeadline);

        FestivalInvitationContractViewModel Contract()
        {
            MainViewModel.ShowFestivalInvitationContract(Read<int>("SELECT InviteID FROM FestivalInvites"));
            return Assert.IsType<FestivalInvitationContractViewModel>(XamlManager.MainViewModel!.CurrentScreen);
        }
    }

    /// <summary>Closed and asked for again, an offer is what it was; another answer comes next week.</summary>
    [Fact]
    public void A_promoter_answers_once_a_week()
    {
        Machine.Markup.DataContext = new MainViewModel();
        Db.Execute("UPDATE bandmembers SET USAPop = 100");
        (LevelsManager.LevelValue, Attributes.genre) = (8, "Folk");
        var festival = FestivalDatabaseHelper.GetFestivalById(EditionOf("Mosquito Porch Sessions").FestivalID)!;
        var first = Ask();
        first.NegotiateContractCommand.Execute();
        // Who leaves out a digit doesn't play for a tenth.
        first.CounterOffer = $"{first.OfferAmount / 10}";
        Assert.False(first.SubmitCounterOfferCommand.CanExecute());
        // One dollar more may be accepted or refused, and the check below allows for both: the
        // words of refusal must appear exactly when the offer stayed under the demand.
        var asked = first.OfferAmount + 1;
        first.CounterOffer = $"{asked}";
        first.SubmitCounterOfferCommand.Execute();
        Assert.Equal(first.OfferAmount < asked, first.Reply.StartsWith($"They said no to {UIMaster.Dollars(asked)}, though they could pay it.", StringComparison.Ordinal));
        Assert.StartsWith("100% of people in the USA know you. Today, your set would be rated about ", first.Outlook);
        var left = (first.OfferAmount, first.NegotiationAttemptsText);
        Assert.Equal("1/3 attempts used", left.NegotiationAttemptsText);
        first.CloseCommand.Execute();
        // Within the week the offer comes back with its used attempt, so closing the contract wins
        // no new tries. Once weekTotal has moved on, the count starts at 0 again.
        var again = Ask();
        Assert.Equal(left, (again.OfferAmount, again.NegotiationAttemptsText));
        again.CloseCommand.Execute();
        GameManager.weekTotal++;
        var signed = Ask();
        Assert.Equal("0/3 attempts used", signed.NegotiationAttemptsText);
        // What was signed can't be signed again.
        signed.AcceptContractCommand.Execute();
        Submit();
        Assert.IsNotType<FestivalInvitationContractViewModel>(XamlManager.MainViewModel!.CurrentScreen);

        FestivalInvitationContractViewModel Ask()
        {
            Submit();
            return Assert.IsType<FestivalInvitationContractViewModel>(XamlManager.MainViewModel!.CurrentScreen);
        }

        // Takes the first slot that can be chosen and has a year. Whether a contract opens is left
        // to the caller, because after signing none may.
        void Submit()
        {
            var page = new FestivalSlotSelectionViewModel(XamlManager.MainViewModel!, festival);
            page.AvailableSlots.First(slot => slot.CanSelect && slot.Year is not null).SelectSlotCommand.Execute();
            page.SubmitRequestCommand.Execute();
        }
    }

    [Fact]
    public void Of_two_festivals_on_one_day_each_contract_names_the_other()
    {
        Machine.Markup.DataContext = new MainViewModel();
        // All editions get the same start date, and the invitations below are for slots on day 1,
        // so both sets fall on that date.
        Db.Execute("UPDATE FestivalInstances SET StartDate = ?", StoredDate.Text(GameCalendar.Today.AddDays(20)));
        var (first, second) = (Invite("Saltmarsh Sound Festival", 23_400), Invite("Kettle & Fiddle", 48_000));
        // The first contract was made before the second invitation existed and still names it. It
        // isn't reopened after the signing either, so Rival and Obstacle have to follow the
        // current state.
        Assert.Equal(("Kettle & Fiddle wants you on the same day, for $48,000.", "Saltmarsh Sound Festival wants you on the same day, for $23,400."),
            (first.Rival, second.Rival));
        second.AcceptContractCommand.Execute();
        Assert.Equal((null, "You're already booked that day: Kettle & Fiddle."), (first.Rival, first.Obstacle));

        static FestivalInvitationContractViewModel Invite(string name, int fee)
        {
            var edition = EditionOf(name);
            FestivalManager.CreatePlayerInvite(edition, FestivalDatabaseHelper.GetFestivalById(edition.FestivalID)!,
                FestivalDatabaseHelper.GetFestivalLineupSlots(edition.FestivalID).First(slot => slot.Day == 1));
            Db.Execute("UPDATE FestivalInvites SET OfferAmount = ? WHERE InstanceID = ?", fee, edition.InstanceID);
            var invite = FestivalDatabaseHelper.GetPendingPlayerInvites().Find(invite => invite.InstanceID == edition.InstanceID)!;
            return new(XamlManager.MainViewModel!, FestivalOffer.Of(invite)!);
        }
    }

    [Fact]
    public void An_announcement_leaves_its_day_free()
    {
        var announced = StoredDate.Read(EditionOf("Saltmarsh Sound Festival").AnnouncementDate)!.Value;
        // The announcement is an entry in the calendar, but it doesn't make the day a full one, so
        // a promise can still be made for it.
        Assert.NotEmpty(GameCalendar.Booked(announced, announced));
        Assert.Empty(Promises.FullDays(announced, announced));
    }

    /// <summary>
    /// The row stays, so the slot remains occupied while the player is off the bill. Deleting it
    /// would free the slot and spoil the tests for a taken one.
    /// </summary>
    private static void TakePlayersSlot() => Db.Execute("UPDATE FestivalLineupInstances SET IsPlayer = 0");

    /// <summary>
    /// Starts out as a signed request from a player of full popularity; a test that needs another
    /// status changes it before handing the request in.
    /// </summary>
    private static PendingBooking RequestFor(FestivalLineupSlot slot, int fee) => new()
    {
        FestivalID = slot.FestivalID, SlotID = slot.SlotID, SlotPreference = slot.SlotName,
        PaymentExpectation = fee, PlayerPopularity = 100, Status = "Confirmed"
    };

    /// <summary>
    /// The year is that of the game, so 1 is 2024. Festival and edition have to exist, because a
    /// null result isn't caught here and would only show in the test that uses it.
    /// </summary>
    private static FestivalInstance EditionOf(string festival, int year = 1) => FestivalDatabaseHelper.GetFestivalInstanceByFestivalIdAndYear(
        Catalogue.ExecuteScalar<int>("SELECT FestivalID FROM Festivals WHERE FestivalName = ?", festival), year)!;

    /// <summary>
    /// Leaves weekTotal alone and runs none of the work of the days it skips, so a test can leap
    /// over months and still see only what the chosen day does.
    /// </summary>
    private static void GoTo(DateTime date) => (GameManager.week, GameManager.year, GameManager.day) = GameCalendar.DayOf(date);

    private static void EndDay() => Run(FestivalManager.OnDayChanged());
    private static void EndWeek() => Run(FestivalManager.OnWeekChanged());

    /// <summary>
    /// A routine does nothing until it is moved on, so it is run to its end at once. What it yields
    /// is ignored: waits take no time, and a routine yielded from inside it would not be run.
    /// </summary>
    private static void Run(System.Collections.IEnumerator routine)
    {
        while (routine.MoveNext())
        {
        }
    }
}
