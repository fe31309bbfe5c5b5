/*
 * Checks that the money and mood named before a gig or tour are what the player gets or pays
 * later. Forecasts from Gigs and TourBooking are set against gigs that are played, and against a
 * deal that ends on the way. The other tests drive the booking form and its popups, and compare
 * the texts, the order and its costs. The form works on what the database and static state such as
 * Attributes and ContractManager hold, so the tests set these before they open or ask it.
 */
namespace KEL.Tests;

public sealed class TourMoneyTests : IDisposable
{
    private const int Tours = 20, Evenings = 28, Days = 42;

    private readonly TestGame game = new();

    public TourMoneyTests() => game.Create(1, "Ana", "O'Hara");

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("Bars & Clubs", 2)]
    [InlineData("Bars & Clubs", 35)]
    [InlineData("Medium Halls", 60)]
    public void Gigs_bring_what_was_forecast(string halls, int popularity)
    {
        var path = new MenuPath("UK", halls);
        var (forecast, earned) = (0f, 0f);
        for (var tour = 0; tour < Tours; tour++)
        {
            // Played gigs may change popularity and condition, so each forecast and its 28 gigs
            // start from the same values.
            Db.Execute("UPDATE bandmembers SET UKPop = ?, live = 60, health = 90, happiness = 90", popularity);
            forecast += Gigs.LikelyFromGigs(path, Days);
            for (var gig = 0; gig < Evenings; gig++)
                earned += Gigs.PlayGig(path)?.Earned ?? 0;
        }
        // Sums of 20 tours are compared, since a single tour may be lucky or unlucky by more than
        // 15%.
        Assert.InRange(forecast, 0.85f * earned, 1.15f * earned);
    }

    /// <summary>Of a fixed term the end is known: a tour is forecast with what the deal takes until then.</summary>
    [Fact]
    public void What_comes_after_a_deal_is_forecast_in_full()
    {
        // The only show lies about 20 weeks ahead, far behind the six weeks of gigs.
        var (path, evening) = (new MenuPath("UK", "Medium Halls"), TourPlan.Draw("UK", "Medium Halls", GameCalendar.Today.AddDays(7 * 20), 1)[0]);
        Db.Execute("UPDATE bandmembers SET UKPop = 60");
        var booking = new TourBooking { VenueSize = 1, Prices = [20, 20, 20], Location = 2, Dates = [evening] };
        // Both amounts are taken while there is no deal, as the measure for what follows.
        var (gigs, soldOut) = (Gigs.LikelyFromGigs(path, Days), booking.EarnedAt(evening));
        (Attributes.recordLabel, Attributes.kType, Attributes.recoupedAdvancesLeft) = ("Somebody", "360 Deal", 100_000_000);
        // The advance is far too large to be paid back by these gigs, so while the deal runs the
        // gigs bring the player nothing.
        ContractManager.playerContract = new() { RecordLabel = "Somebody", ContractLength = "Fixed Term", TourRoyalties = 0.5f, FixedTermLeft = 20 };
        // One week of rehearsals and six of gigs lie within the 20 weeks of the deal, which leaves
        // 0. The evening comes after it and counts in full.
        Assert.Equal((0, soldOut), (Gigs.LikelyFromGigs(path, Days, rehearsals: 1), booking.EarnedAt(evening)));
        // Of the four weeks left, one goes to rehearsals and three to gigs. The other three of the
        // six weeks are free of the deal, hence half.
        ContractManager.playerContract.FixedTermLeft = 4;
        Assert.Equal(gigs / 2, Gigs.LikelyFromGigs(path, Days, rehearsals: 1), 1f);
        // One week more and the evening falls into the deal, so only half of it remains.
        ContractManager.playerContract.FixedTermLeft = 21;
        Assert.InRange(booking.EarnedAt(evening), soldOut / 2 - 1, soldOut / 2);
    }

    [Theory]
    [InlineData(5, 20)]
    [InlineData(95, 100)]
    public void Gigs_please_the_player_as_forecast(int live, int health)
    {
        var path = new MenuPath("UK", "Bars & Clubs");
        var mood = 0f;
        for (var gig = 0; gig < Evenings; gig++)
        {
            // Skill, health and mood are set again for each gig, so that each one starts from the
            // values the forecast is given. What is added up is the distance from 50.
            Db.Execute("UPDATE bandmembers SET live = ?", live);
            (Attributes.health, Attributes.happiness) = (health, 50);
            Gigs.PlayGig(path);
            mood += Attributes.happiness - 50;
        }
        (Attributes.health, Attributes.happiness) = (health, 50);
        // The forecast is told only path and days, so health and happiness have to be back at
        // their starting values here.
        Assert.InRange(Gigs.HappinessOfGigs(path, Days), mood - 10, mood + 10);
        // The mood has to move by more than 28 points over 28 gigs. With a tolerance of 10, a
        // forecast of about zero or of the wrong sign can't pass.
        Assert.True(Math.Abs(mood) > Evenings);
    }

    /// <summary>It costs more than half of the takings, and nobody should have to find that out by trying.</summary>
    [Theory]
    [InlineData(60, 1, 4, true), InlineData(60, 1, 5, false), InlineData(15, 1, 4, false), InlineData(60, 0, 0, false)]
    public void A_production_that_is_too_plain_says_so(int popularity, int halls, int production, bool isTooPlain)
    {
        // Set before the form opens. At popularity 60 in halls of size 1, production 4 is too
        // plain and 5 is enough. At popularity 15, or in the smallest halls, even a plain one gets
        // no such note.
        Db.Execute("UPDATE bandmembers SET USAPop = ?", popularity);
        UIMaster.ShowZuvadaVazi();
        var app = ZuvadaVazi.instance!;
        app.VenueSize.Set(halls);
        app.Production.Set(production);
        Assert.Equal(isTooPlain, app.ProductionNote.Text.StartsWith("Below quality 50, half as many people want tickets", StringComparison.Ordinal));
    }

    /// <summary>The list of acts, the form, its last page and the bill name one sum, also where the manager has friends.</summary>
    [Fact]
    public void An_opening_act_costs_what_it_asked()
    {
        Db.Execute("INSERT INTO Managers (FirstName, LastName, Gender, Level, isHired, CutPercentage) VALUES ('Max', 'Ten', 'Male', 1, 1, 10)");
        // The trait's number comes from the catalogue, while the manager who gets it is in the
        // career's own database.
        Db.Execute("INSERT INTO ManagerTraits (ManagerID, TraitID) SELECT ManagerID, ? FROM Managers",
            Catalogue.ExecuteScalar<int>("SELECT TraitID FROM Traits WHERE Name = 'Knows a Guy'"));
        var act = new FeaturedArtistsModel { name = "Imani Vale", USAPop = 30 };
        // The price is worked out with the manager's traits. The form, page 3 and the launch cost
        // must then take it over without applying them again.
        act.SetPrice(Attributes.GetManagerTraits(), 1);
        Assert.Equal(127_500, act.Price);

        UIMaster.ShowZuvadaVazi();
        var app = ZuvadaVazi.instance!;
        app.SetOpeners([act]);
        app.ShowPage3();
        Assert.EndsWith("$127,500", app.OpenerCostText.Text);
        Assert.Contains("Opener Costs: $127,500", app.Page3.Costs);
        Assert.Equal(127_500 + app.Order.ProductionCosts + app.Order.VenueCosts, app.Order.LaunchCost);
    }

    /// <summary>An act is paid for the place that it has in the end, under the name that it has by then.</summary>
    [Fact]
    public void Who_moves_up_opens_the_evening()
    {
        Attributes.money = 10_000_000;
        UIMaster.ShowZuvadaVazi();
        UIMaster.ShowOpenersPopup();
        var acts = CollabPopup.instance!;
        // The first slot is filled before the second, as a tuple is evaluated from left to right.
        var (first, second) = (Choose(0), Choose(1));
        TestGame.Press(acts.Confirm);
        var app = ZuvadaVazi.instance!;
        var together = app.Order.OpenerCost;
        // The popup must be gone before it is opened again, as Slot reads whichever instance is
        // current.
        Assert.True(Loop.RunUntil(() => CollabPopup.instance is null));

        UIMaster.ShowOpenersPopup();
        TestGame.Press(Slot(0).Clear);
        // Clearing the first slot moves the second act up, and the opening place costs a third: an
        // act at 30,000 would now ask 10,000.
        Assert.Equal(second.Price / 3, Slot(0).Guest!.Price, 1f);
        // The order keeps the old sum until the popup is confirmed.
        Assert.Equal(together, app.Order.OpenerCost);
        TestGame.Press(CollabPopup.instance!.Confirm);
        Assert.Equal(second.Price / 3, app.Order.OpenerCost, 1f);
        Assert.True(Loop.RunUntil(() => CollabPopup.instance is null));

        UIMaster.ShowOpenersPopup();
        // The popup for names takes no argument and finds its act through currentAI, so this has
        // to come first.
        UIMaster.currentAI = second.name;
        UIMaster.ShowAINameChangePopup();
        Scene.First<ChangeAIName>()!.NewName.Text = "The Quiet Ones";
        TestGame.Press(Scene.First<ChangeAIName>()!.Confirm);
        // The new name must reach both the confirmed order and the slot of the popup that is still
        // open.
        Assert.Equal(["The Quiet Ones", "The Quiet Ones"], [.. app.Order.Openers, Slot(0).Guest!.name]);

        // Looks up the popup on each call, so it also works after the popup was closed and opened
        // again.
        static GuestSlot Slot(int number) => CollabPopup.instance!.Slots.Children.OfType<GuestSlot>().ElementAt(number);
        static FeaturedArtistsModel Choose(int place)
        {
            TestGame.Press(Slot(place));
            // The place also picks the act, so that the two slots get different ones. Very cheap,
            // very expensive and unfriendly acts are left out.
            var act = FeaturedArtistsModal.instance!.Artists.Data.Where(act => act.Price is > 1000 and < 1_000_000 && act.relationVal >= 0).ElementAt(place);
            FeaturedArtistsModal.instance.Pick.Execute(act);
            Loop.Tick(0.1);
            return Slot(place).Guest!;
        }
    }
}
