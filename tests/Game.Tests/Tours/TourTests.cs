/*
 * Follows a tour from its plan to its report: drawing dates and halls, foretelling costs and
 * visitors, selling tickets week by week, and playing shows. Plan builds a two-week booking, Book
 * stores it and returns its number, and Shows reads its evenings back from the database. The sales
 * and show methods of PlayerActions take their date from GameManager, so tests move week, year and
 * day themselves before they call them. Within a week the switches that open a sale come before
 * the calls that sell. Random results are drawn repeatedly or checked against ranges.
 */
namespace KEL.Tests;

public sealed class TourTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>The calendar year's weeks and the game's differ around New Year; a Sunday belongs to the tour's first week, not before it.</summary>
    [Theory]
    [InlineData("2024-03-06", "2024-03-04"), InlineData("2024-03-09", "2024-03-04"), InlineData("2024-03-10", "2024-03-11")]
    [InlineData("2024-12-30", "2024-12-30"), InlineData("2027-01-01", "2026-12-28"), InlineData("2027-01-03", "2027-01-04")]
    public void Every_date_lies_in_the_weeks_of_the_tour(string start, string monday)
    {
        var (first, from) = (DateTime.Parse(monday), DateTime.Parse(start));
        Assert.Equal(first, TourPlan.FirstMonday(from));
        // Dates are drawn at random, so one plan would prove little.
        for (var attempt = 0; attempt < 20; attempt++)
        {
            var plan = TourPlan.Draw("USA", "Medium Halls", from, 4);
            // Four weeks with two to four shows each.
            Assert.InRange(plan.Count, 8, 16);
            // 21 days after the first Monday the fourth week begins, and it may not stay empty.
            Assert.Contains(plan, date => date.Date >= first.AddDays(21));
            // Shows begin the day after the start, or on the first Monday if that is later, and
            // end on the Sunday of the fourth week. A start on Wednesday 2024-03-06 allows March 7
            // to 31, one on Sunday 2024-03-10 allows March 11 to April 7.
            Assert.All(plan, date => Assert.InRange(date.Date, first > from ? first : from.AddDays(1), first.AddDays(27)));
            // Neighbours are one to three days apart, which also proves that the plan is sorted
            // and has no day twice.
            Assert.All(plan.Zip(plan.Skip(1)), pair => Assert.InRange((pair.Second.Date - pair.First.Date).Days, 1, 3));
            // Week, year and day are stored beside the date, and must lead back to it around New
            // Year as well.
            Assert.All(plan, date => Assert.Equal(date.Date, GameCalendar.DateOf(date.Week, date.Year, date.Day)));
        }
    }

    /// <summary>Also in years whose first days belong to the year before.</summary>
    [Theory]
    [InlineData(1, 10), InlineData(4, 10), InlineData(4, 51), InlineData(5, 10)]
    public void Two_whole_weeks_lie_before_a_tour_and_between_two(int year, int week)
    {
        (GameManager.year, GameManager.week) = (year, week);
        var (first, _) = TourBooking.FirstFreeDate();
        Assert.Equal(14, (first - GameCalendar.Today).Days);
        Book(0, 0.2f, first.ToString("yyyy-MM-dd"));
        // Two weeks for the tour itself and two for the pause after it.
        Assert.Equal(28, (TourBooking.FirstFreeDate().Date - first).Days);
    }

    [Theory]
    [InlineData(2, 1), InlineData(9, 9), InlineData(26, 9)]
    public void A_world_tour_goes_from_region_to_region(int weeks, int regions)
    {
        var plan = TourPlan.Draw(TourPlan.World, "Stadiums", new DateTime(2024, 3, 4), weeks);
        var stops = plan.Select(date => date.Location).ToList();
        // A region may be left out, but not more than one.
        Assert.InRange(stops.Distinct().Count(), regions - 1, regions);
        // A tour that doesn't return has one change fewer than it has regions. A, A, B, C has 3
        // regions and 2 changes. A, B, A has 2 regions and also 2 changes, so it would fail.
        Assert.Equal(stops.Distinct().Count(), 1 + stops.Zip(stops.Skip(1)).Count(pair => pair.First != pair.Second));
    }

    [Fact]
    public void The_booking_tells_what_the_road_will_cost()
    {
        var booking = new TourBooking
        {
            VenueSize = 1, ProductionLevel = 3, Prices = [20, 0, 0],
            Dates = [Hall(capacity: 1000, prestige: 50), Hall(capacity: 2000, prestige: 50)], OpenerCost = 4000
        };
        // The halls cost 3000, and a fifth of twice 25,000 for production is 10,000. With 4000 for
        // the openers, 17,000 are due at the launch. The other 40,000 of the production make it
        // 57,000.
        Assert.Equal((3000, 10_000, 17_000, 57_000), (booking.VenueCosts, booking.ProductionCosts, booking.LaunchCost, booking.ProjectedCost));
        // Four fifths of production and rent are paid on the road: 0.8 * 53,000 = 42,400.
        Assert.Equal(0.8f * (2 * 25_000 + 3000), booking.CostOnTheRoad);
        // 3000 seats at 20 bring 60,000. The player has 0.4 of what the road leaves, which is
        // 7040.
        Assert.Equal(0.4f * (60_000 - 42_400), booking.EarnedSoldOut);
        (Attributes.recordLabel, ContractManager.playerContract.TourRoyalties) = ("Somebody", 0.5f);
        Attributes.kType = "360 Deal";
        // The deal is applied to each evening. The small hall loses, 0.4 * (20,000 - 20,800) =
        // -320, and the player bears that in full. The large one gains 0.4 * (40,000 - 21,600) =
        // 7360, of which half remains.
        Assert.Equal(-320 + 7360 / 2, booking.EarnedSoldOut);

        // Of what the advance leaves, a manager has a part.
        Db.Execute("INSERT INTO Managers (FirstName, LastName, Gender, Level, isHired, CutPercentage) VALUES ('Max', 'Ten', 'Male', 1, 1, 10)");
        // Of the 3680 from the large hall 1000 go to the advance, and the manager takes a tenth of
        // the other 2680. With the loss of 320 and the launch cost of 17,000, the sheet shows a
        // result of -14,908.
        Attributes.recoupedAdvancesLeft = 1000;
        var sheet = new CostSheet("Costs", new SceneObject("Booking"));
        sheet.Show(booking, []);
        Assert.Equal(UIMaster.Dollars(-320 + 2680 * 0.9f - 17_000), sheet.SoldOut);
    }

    [Fact]
    public void The_booking_tells_how_many_would_come()
    {
        // An unknown player may expect at most 1% of the full takings, a famous one at least 90%.
        foreach (var (popularity, least, most) in new[] { (0, 0f, 0.01f), (100, 0.9f, 1f) })
        {
            Db.Execute($"UPDATE bandmembers SET USAPop = {popularity}");
            var booking = new TourBooking
            {
                VenueSize = 1, ProductionLevel = 10, Prices = [20, 0, 0], Location = 1,
                Dates = TourPlan.Draw("USA", "Medium Halls", new DateTime(2024, 3, 4), 2)
            };
            // Earnings are net of the road, and may be negative. Adding 0.4 of the road's cost to
            // both sides turns them back into shares of the takings, which can be compared as
            // parts of a whole. The 10 allows for rounding.
            Assert.InRange(booking.LikelyEvenings().Sum(evening => evening.Earned) + 0.4f * booking.CostOnTheRoad, least * (booking.EarnedSoldOut + 0.4f * booking.CostOnTheRoad) - 10,
                most * (booking.EarnedSoldOut + 0.4f * booking.CostOnTheRoad) + 10);
        }
    }

    /// <summary>For what the form says two of three come who would come for nothing, and for three times as much nobody.</summary>
    [Theory]
    [InlineData(3, 10), InlineData(3, 2), InlineData(1, 0)]
    public void The_form_tells_what_tickets_are_worth(int size, int production)
    {
        Db.Execute("UPDATE bandmembers SET USAPop = 90");
        var venue = Catalogue.QueryFirstRecord<Venues>("SELECT * FROM venues WHERE Location = 'USA'")!;
        var here = new TourBooking
        {
            VenueSize = size, ProductionLevel = production, Dates = TourPlan.Draw("USA", TourNames.Sizes[size], new DateTime(2024, 3, 4), 2)
        }.TicketWorth();
        // Within one region a ticket has one worth, so both ends of the range meet.
        Assert.Equal(here.Least, here.Most);
        var free = Buyers(0);
        // If 300 would come for nothing, about 200 come at this price. This holds for each price
        // tier on its own.
        Assert.All(free.Zip(Buyers(here.Most)), tier => Assert.Equal(tier.First * 2 / 3f, tier.Second, 1f));
        Assert.All(Buyers(3 * here.Most), count => Assert.Equal(0, count));

        var world = new TourBooking
        {
            VenueSize = size, ProductionLevel = production, Location = 9,
            Dates = TourPlan.Draw(TourPlan.World, TourNames.Sizes[size], new DateTime(2024, 3, 4), 9)
        }.TicketWorth();
        // Popularity was raised in the USA only, so that region sets the upper end of the world
        // tour's range and the others pull the lower end down.
        Assert.Equal(here.Most, world.Most);
        Assert.True(world.Least < here.Most);

        // Asks the demand directly for a tour that isn't booked, with one price for all tiers.
        // Only the price changes between calls.
        int[] Buyers(float price) => new TicketDemand()
            .For(new Tours { VenueSize = size, ProductionLevel = production, Ticket1 = price, Ticket2 = price, Ticket3 = price }, venue).Tiers;
    }

    /// <summary>Nobody claps where nobody came, and where somebody did nobody plays to the chairs.</summary>
    [Theory]
    [InlineData(0, true), InlineData(1, false)]
    public void Empty_halls_have_stories_of_their_own(int visitors, bool isEmpty)
    {
        // Stories with maxVisitors = 0 are those for an empty hall.
        var ownStories = Catalogue.Query<int>("SELECT RecId FROM randevents WHERE tag = 'Tour' AND maxVisitors = 0");
        // At each rating, an empty hall must get one of these stories, and a single visitor is
        // enough to rule them out.
        for (var rating = 0; rating <= 100; rating += 10)
            Assert.Equal(isEmpty, ownStories.Contains(Gigs.StoryOf(rating, 0, visitors)!.RecId));
    }

    [Fact]
    public void A_tour_visits_every_hall_before_it_comes_back()
    {
        var halls = TourPlan.Draw("Japan", "Large Halls", new DateTime(2024, 3, 4), 2).ConvertAll(date => date.VenueId);
        // Order counts too: the first ten halls must equal themselves without repeats. A shorter
        // plan is compared as a whole.
        Assert.Equal(halls.Take(10).Distinct(), halls.Take(10));
    }

    [Fact]
    public void A_tour_never_crosses_its_own_way()
    {
        foreach (var region in Catalogue.Query<string>("SELECT location FROM locations"))
        {
            var halls = TourPlan.Draw(region, "Large Halls", new DateTime(2024, 3, 4), 3)
                .Select(date => Venues.Find(date.VenueId)!.sublocation!).Take(10).ToList();
            // A degree of longitude shrinks towards the poles, so it is scaled by the cosine of
            // the latitude. At 60 degrees it counts half. Without this the map would be stretched
            // from east to west.
            var places = halls.ConvertAll(city => (X: Degrees("Longitude", city) * Math.Cos(Degrees("Latitude", city) * Math.PI / 180),
                Y: Degrees("Latitude", city)));
            var drives = places.Zip(places.Skip(1)).ToList();
            for (var i = 0; i < drives.Count; i++)
            {
                // Starts two further on, because a drive and the next one share a city and can't
                // be judged as crossing.
                for (var j = i + 2; j < drives.Count; j++)
                    Assert.False(Cross(drives[i], drives[j]), $"{region}: {string.Join(", ", halls)}");
            }
        }

        // The side is a column name and can't be a bound parameter, while the city can.
        static double Degrees(string side, string city) => Catalogue.ExecuteScalar<double>($"SELECT {side} FROM cities WHERE City = ?", city);
        // Two drives cross if the ends of each lie on different sides of the other. A product of
        // 0, where an end lies on the other line, doesn't count as a crossing.
        static bool Cross(((double X, double Y) From, (double X, double Y) To) one, ((double X, double Y) From, (double X, double Y) To) other) =>
            Side(one, other.From) * Side(one, other.To) < 0 && Side(other, one.From) * Side(other, one.To) < 0;
        // The cross product: its sign tells on which side of the line a point lies. For a line
        // from (0, 0) to (2, 0), the point (1, 1) gives 2 and (1, -1) gives -2.
        static double Side(((double X, double Y) From, (double X, double Y) To) line, (double X, double Y) at) =>
            (line.To.X - line.From.X) * (at.Y - line.From.Y) - (line.To.Y - line.From.Y) * (at.X - line.From.X);
    }

    /// <summary>Whatever is sold, nobody stands outside with a ticket, and none is sold for a tour that is over.</summary>
    [Theory]
    [InlineData(0, 0.2f, false), InlineData(2, 1, false), InlineData(3, 0.6f, false), InlineData(3, 1, true)]
    public void No_hall_sells_more_than_it_holds(int size, float presale, bool isScalped)
    {
        // Everybody knows the player, so that demand presses against the size of the halls.
        foreach (var code in Regions.Codes)
            Db.Execute($"UPDATE bandmembers SET {code}Pop = 100");
        var tour = Book(size, presale);
        Db.Execute("UPDATE tours SET isScalped = ?, MarkupPercentage = 50, ProductionLevel = 10 WHERE RecId = ?", isScalped, tour);
        // A second tour with the same sale dates, closed before any sale, has to stay at zero
        // while the first one sells.
        var cancelled = Book(size, presale);
        Db.Execute("UPDATE tours SET PastTour = true WHERE RecId = ?", cancelled);
        // The game's own week is the loop variable, as the calls below read it from there.
        for (GameManager.week = 2; GameManager.week < 12; GameManager.week++)
        {
            // Each switch reports true only in the week in which its sale begins, and not again
            // while the sale runs.
            Assert.Equal(GameManager.week == 2, PlayerActions.PresaleTourSwitchOn());
            Assert.Equal(GameManager.week == 6, PlayerActions.GeneralTourSwitchOn());
            PlayerActions.PresaleTickets();
            PlayerActions.GeneralTickets();
        }
        Assert.All(Shows(tour), show =>
        {
            var hall = Catalogue.ExecuteScalar<int>("SELECT Capacity FROM venues WHERE RecId = ?", show.venueid);
            // At least half full, so that a sale that hardly sells can't pass as one that doesn't
            // oversell.
            Assert.InRange(show.Sold(), hall / 2, hall);
            // The presale is limited to its share: with 0.2 and 500 seats, to 100 tickets.
            Assert.InRange(show.Presale().Sum(), 0, (int)(presale * hall));
            Assert.All([.. show.Presale(), .. show.General(), .. show.Scalped()], count => Assert.True(count >= 0));
            Assert.Equal(isScalped, show.Scalped().Sum() > 0);
        });
        Assert.All(Shows(cancelled), show => Assert.Equal(0, show.Sold()));
    }

    /// <summary>In halls that fill, and in those that don't.</summary>
    [Theory]
    [InlineData(1, 40), InlineData(1, 90), InlineData(2, 75), InlineData(3, 100)]
    public void As_many_tickets_are_sold_as_the_booking_foretells(int size, int known)
    {
        foreach (var code in Regions.Codes)
            Db.Execute($"UPDATE bandmembers SET {code}Pop = {known}");
        var plan = Plan(size, 0.2f);
        // Earned is the artist's part of takings minus road costs. Dividing by that part and
        // adding the costs gives the takings again.
        var foretold = plan.LikelyEvenings().Sum(evening => evening.Earned) / ShowMoney.ArtistsPart + plan.CostOnTheRoad;
        // Booked only after the forecast, so that what is foretold can't depend on sales.
        var tour = plan.Book();
        for (GameManager.week = 2; GameManager.week < 12; GameManager.week++)
        {
            PlayerActions.PresaleTourSwitchOn();
            PlayerActions.GeneralTourSwitchOn();
            PlayerActions.PresaleTickets();
            PlayerActions.GeneralTickets();
        }
        // Each ticket costs 15 in every tier, so tickets times 15 are the takings. They may miss
        // the forecast by 5%.
        Assert.InRange(15 * Shows(tour).Sum(show => show.Sold()) / foretold, 0.95f, 1.05f);
    }

    /// <summary>Who asks for what a ticket is worth hears nothing about it.</summary>
    [Theory]
    [InlineData(0.4f, 1), InlineData(1, 0), InlineData(3, 1)]
    public void Fans_talk_about_prices_that_stand_out(float part, int posts)
    {
        var tour = Book(0, 0.2f);
        // Rounded to whole dollars, so that the price can be found in the posts as it is written
        // there. It is worked out before the tour's own price is changed.
        var price = MathF.Round(part * new TicketDemand().WorthAt(Tours.Find(tour)!, Venues.Find(Shows(tour)[0].venueid)!));
        Db.Execute("UPDATE tours SET Ticket1 = ? WHERE RecId = ?", price, tour);
        GameManager.week = 6;
        Assert.True(PlayerActions.GeneralTourSwitchOn());
        // Far too cheap and far too dear each bring one post, a fair price none.
        Assert.Equal(posts, TestCareer.Read<int>("SELECT COUNT(*) FROM VedizaEvents WHERE instr(vedizaMessage, ?) > 0", UIMaster.Dollars(price)));
    }

    /// <summary>Where nobody would come scalpers cost nothing; elsewhere the player pays for those whom they find.</summary>
    [Theory]
    [InlineData(0), InlineData(90)]
    public void Scalpers_are_paid_for_what_they_sell_on(int known)
    {
        foreach (var code in Regions.Codes)
            Db.Execute($"UPDATE bandmembers SET {code}Pop = {known}");
        var tour = Book(1, 0.2f);
        var (tickets, buyers, cost) = (0, 0, 0f);
        for (GameManager.week = 2; GameManager.week < 14; GameManager.week++)
        {
            PlayerActions.PresaleTourSwitchOn();
            PlayerActions.GeneralTourSwitchOn();
            // One week after the general sale has begun, and before this week's tickets are sold.
            if (GameManager.week == 7)
            {
                (tickets, buyers, cost) = PaidPromotion.Unsold(Tours.Find(tour)!);
                PaidPromotion.HireScalpers(Tours.Find(tour)!, cost, 100);
            }
            PlayerActions.PresaleTickets();
            PlayerActions.GeneralTickets();
        }
        // Tickets are left over in both cases, but without popularity there are no buyers for
        // them.
        Assert.Equal((true, known > 0), (tickets > 0, buyers > 0));
        // The player pays 0.4 of the price of 15 for each buyer found: 100 buyers cost 600.
        Assert.Equal(0.4f * 15 * buyers, cost, 1f);
        // No more buyers may be charged for than scalpers later sell to, apart from 5% for luck.
        Assert.InRange(buyers, 0, 1.05f * Shows(tour).Sum(show => show.Scalped().Sum()));
    }

    [Fact]
    public void A_missed_tour_is_over()
    {
        var (missed, next) = (Book(0, 0.2f), Book(0, 0.2f, "2024-06-03"));
        (GameManager.week, GameManager.day) = (15, 4);
        PlayerActions.CloseMissedTours();
        // All closed tours are joined into one text, so this also fails if the tour in June was
        // closed too.
        Assert.Equal($"{missed}", TestCareer.Read<string>("SELECT group_concat(RecId) FROM tours WHERE PastTour = 1"));
        Assert.NotEqual(missed, next);
    }

    /// <summary>What isn't sold is paid by the player, and noted as a loss. The books have what was paid, and nothing beside it.</summary>
    [Theory]
    [InlineData("General", 500, 0, 4000), InlineData("Presale", 500, 0, 4000), InlineData("General", 0, 10, -160_000)]
    public void A_show_pays_what_it_leaves(string sale, int tickets, int production, float expected)
    {
        var tour = Book(0, 0.2f);
        var show = Shows(tour)[0];
        (GameManager.week, GameManager.year, GameManager.day, GameManager.tourActive) = (show.week, show.year, show.day, true);
        // Taken from the same hall as the show, since the hall is drawn and its rent isn't known
        // beforehand.
        var rent = ShowMoney.Rent(Catalogue.QueryFirstRecord<Venues>("SELECT * FROM venues WHERE RecId = ?", show.venueid)!);
        Db.Execute("UPDATE tours SET Ticket1 = 20, ProductionLevel = ? WHERE RecId = ?", production, tour);
        // The sale is part of a column name, GeneralTier1 or PresaleTier1. Tickets of both sales
        // must pay the same.
        Db.Execute($"UPDATE shows SET {sale}Tier1 = ? WHERE RecId = ?", tickets, show.RecId);
        var (cash, spent) = (Attributes.money, Finances.tourExpenses);

        PlayToday();
        // The second call finds the show already played, and must neither pay again nor play
        // another.
        PlayToday();

        // 500 tickets at 20 bring the player 0.4 * 10,000 = 4000. The rent costs 0.32 of itself,
        // as four fifths are due on the evening and the player bears 0.4 of that.
        Assert.Equal(cash + expected - 0.32f * rent, Attributes.money, 2f);
        // Only an evening that ends in a loss is booked as an expense, with a negative amount. A
        // gain leaves the expenses alone.
        Assert.Equal(Math.Min(Attributes.money - cash, 0), Finances.tourExpenses - spent, 2f);
        var played = Shows(tour)[0];
        Assert.Equal((true, tickets), (played.pastEvent, played.attendance));
        Assert.Equal(expected < 0 ? 1 : 0, GameManager.tourLoss);
        Assert.Equal(1, TestCareer.Read<int>("SELECT COUNT(*) FROM shows WHERE pastEvent = 1"));
    }

    /// <summary>Nearly all who came to a bar, as on a small tour, and never more. What a deal's advance takes is told.</summary>
    [Fact]
    public void A_full_hall_wins_fans_and_pays_back_the_advance()
    {
        var tour = Book(0, 0.2f);
        var show = Shows(tour)[0];
        var seats = Venues.Find(show.venueid)!.Capacity;
        Db.Execute("UPDATE tours SET Ticket1 = 20 WHERE RecId = ?", tour);
        // Tickets for half of the seats are sold, which sets the number of visitors for the fans
        // below.
        Db.Execute("UPDATE shows SET GeneralTier1 = ? WHERE RecId = ?", seats / 2, show.RecId);
        Db.Execute("UPDATE bandmembers SET USAPop = 50");
        (GameManager.week, GameManager.year, GameManager.day, GameManager.tourActive) = (show.week, show.year, show.day, true);
        (Attributes.recordLabel, Attributes.kType, ContractManager.playerContract.TourRoyalties, Attributes.recoupedAdvancesLeft) =
            ("Somebody", "360 Deal", 1, 100);

        PlayToday();

        var evening = GameManager.Career.tourDiary.Evenings.Single();
        // With 200 seats 100 people come, and 80 to 100 of them become fans.
        Assert.InRange(evening.Fans, 0.4f * seats, 0.5f * seats);
        Assert.Equal((100f, 0), (evening.ToAdvance, Attributes.recoupedAdvancesLeft));
        // The player's 0.4 of the revenue splits into the 100 that paid off the advance and what
        // the evening is said to have earned.
        Assert.Equal(0.4f * Shows(tour)[0].revenue, evening.Earned + 100, 2f);
    }

    /// <summary>A hall full of people who didn't like it costs popularity. The report says why, and what would have helped, as the booking did before.</summary>
    [Theory]
    [InlineData(70, 20, "A bigger production would help most.")]
    [InlineData(10, 0, "A setlist of better songs would help most.")]
    public void A_bad_show_is_explained(int popularity, int songs, string advice)
    {
        var tour = Book(0, 0.2f);
        var show = Shows(tour)[0];
        Db.Execute("UPDATE bandmembers SET USAPop = ?", popularity);
        // A blank booking is asked before the show, and has to name the same weakness as the
        // report does afterwards.
        Assert.Equal(advice, $"{new TourBooking().Weakness(popularity)} would help most.");
        // The hall is full, so a low rating can't come from empty seats.
        Db.Execute("UPDATE shows SET GeneralTier1 = ? WHERE RecId = ?", Venues.Find(show.venueid)!.Capacity, show.RecId);
        (GameManager.week, GameManager.year, GameManager.day, GameManager.tourActive) = (show.week, show.year, show.day, true);
        PlayerActions.currentSetlistQuality = songs;

        PlayToday();

        var rating = Shows(tour)[0].rating;
        // The rating must be this low for the report to explain anything. Its text then shows the
        // stored rating as a whole number.
        Assert.InRange(rating, 0, 25);
        Assert.Equal($"\n\nPeople rated the shows {rating:0}%, and like you less for it. {advice}", TourReport.WhyLessLiked(tour));
    }

    /// <summary>A fifth of the production is due now. Whoever is paid to play before the band is on the bill.</summary>
    [Fact]
    public void Booking_takes_what_is_due_now()
    {
        Db.Execute("INSERT INTO bands (name) VALUES ('One'), ('Two'), ('Three')");
        var booking = new TourBooking
        {
            Name = "Tide", VenueSize = 1, ProductionLevel = 3, Weeks = 2, Start = new DateTime(2024, 3, 18),
            Prices = [20, 0, 0], Dates = [Hall(capacity: 1000, prestige: 50), Hall(capacity: 2000, prestige: 50)],
            Openers = ["One", "Two", "Three"], OpenerCost = 4000, Presale = GameCalendar.DateOf(2, 1, 1), GeneralSale = GameCalendar.DateOf(6, 1, 1)
        };
        var cash = Attributes.money;
        var tour = Tours.Find(booking.Book())!;
        // 3000 for the halls, 10,000 as a fifth of the production, and 4000 for the openers.
        Assert.Equal(17_000, cash - Attributes.money);
        // The openers are given by name and stored as numbers. Looking them up shows that each one
        // kept its place.
        Assert.Equal(["One", "Two", "Three"], new[] { tour.OpenerId1, tour.OpenerId2, tour.OpenerId3 }.Select(act => Bands.Find(act)!.name));
    }

    [Fact]
    public void Small_halls_tire_of_the_same_songs()
    {
        // Three tours draw everybody, and from then on the part that comes is halved each time.
        Assert.Equal([1f, 1, 1, 0.5f, 0.25f], Tour(5));
        // New songs start the count again.
        Db.Execute("INSERT INTO Songs (Band, Player, Song) VALUES (?1, 1, 'Rain'), (?1, 1, 'Snow')", GameManager.bandName);
        Assert.Equal([1f, 1, 1], Tour(3));

        // They are no newer without the newest, but nobody has heard them in Japan.
        Db.Execute("DELETE FROM Songs WHERE Song = 'Snow'");
        // The three tours since then are still remembered, so the fourth is at half although a
        // song is gone. The UK's wear doesn't reach Japan, and 52 weeks later it is forgotten.
        Assert.Equal([0.5f], Tour(1));
        Assert.Equal(1, Repertoire.PartThatComes("Japan"));
        GameManager.weekTotal += 52;
        Assert.Equal([1f], Tour(1));

        static List<float> Tour(int times) => [.. Enumerable.Range(0, times).Select(_ =>
        {
            // Read before Wear, which counts this tour. Wear reports true when the songs were
            // already worn.
            var part = Repertoire.PartThatComes("UK");
            Assert.Equal(part < 1, Repertoire.Wear("UK"));
            return part;
        })];
    }

    [Fact]
    public void No_evening_tells_anothers_story()
    {
        var diary = new TourDiary();
        int[] fitting = [.. Enumerable.Range(1, 50)];
        // ToList runs this once. Otherwise each check below would add further evenings to the
        // diary.
        var told = Enumerable.Range(0, 100).Select(_ =>
        {
            // Choose runs before its evening is added, so it sees all the earlier ones and not
            // itself.
            diary.Evenings.Add(new Evening { Story = diary.Choose(fitting) });
            return diary.Evenings[^1].Story;
        }).ToList();
        Assert.Equal(50, told.Take(50).Distinct().Count());
        // When all 50 have been told, the one told longest ago comes first, so the second round
        // repeats the order of the first.
        Assert.Equal(told.Take(50), told.Skip(50));
    }

    /// <summary>
    /// Plays the current game day: runs the tour's coroutine on an item of its own until it ends.
    /// Fails if the loop gives up before that. Date and tourActive have to be set first.
    /// </summary>
    private static void PlayToday()
    {
        var day = new SceneObject("Day").Add<Item>().Run(PlayerActions.getTourEventV2());
        Assert.True(Loop.RunUntil(() => !day.IsRunning));
    }

    /// <summary>
    /// A hall with chosen capacity and prestige, so that costs can be worked out by hand.
    /// </summary>
    private static VenueListViewItem Hall(int capacity, int prestige) => new VenueListViewItem { Date = new DateTime(2024, 3, 5) }
        .MoveTo(new Venues { RecId = 1, Capacity = capacity, Prestige = prestige, Region = "USA", Location = "USA" });

    /// <summary>Presale from week 2, the others from week 6.</summary>
    private static int Book(int size, float presale, string start = "2024-03-18") => Plan(size, presale, start).Book();

    /// <summary>
    /// Only builds the booking. One price for all tiers keeps takings equal to 15 times the
    /// tickets.
    /// </summary>
    private static TourBooking Plan(int size, float presale, string start = "2024-03-18") => new()
    {
        Name = "Tour " + start, VenueSize = size, Start = DateTime.Parse(start), Weeks = 2, Prices = [15, 15, 15], PresaleShare = presale,
        Dates = TourPlan.Draw("USA", TourNames.Sizes[size], DateTime.Parse(start), 2),
        Presale = GameCalendar.DateOf(2, 1, 1), GeneralSale = GameCalendar.DateOf(6, 1, 1)
    };

    /// <summary>
    /// Sorted, so that the first show is the same one before and after it was played.
    /// </summary>
    private static List<Shows> Shows(int tour) => Db.Query<Shows>("SELECT * FROM shows WHERE tourid = ? ORDER BY RecId", tour);
}
