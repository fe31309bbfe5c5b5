/*
 * Tests moving house and shopping through the real screens. Each test creates a game, sets money
 * and home, opens the home list or the shop, and presses buttons and popups as a player would. A
 * tick after opening or closing lets the screen catch up before it is read. Money, expenses and
 * the chosen row are then compared, and no errors may have been logged.
 */
namespace KEL.Tests;

public sealed class HomesTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_home_is_rented_when_the_player_agrees()
    {
        game.Create(1, "Mara", "Quill");
        var rents = new List<(string, float, float)>();
        StatsHooks.On<HomeRented>(home => rents.Add((home.Home, home.Rent, home.RentBefore)));
        PlayerActions.MoveTo("Studio");
        Attributes.money = 500;
        UIMaster.ShowHomeModal();
        Loop.Tick(0.1);
        Assert.Equal("Studio", Chosen());

        // Too expensive means a plain message with nothing to agree to, and the choice falls back
        // to the present home.
        TestGame.Press(Row("Mansion"));
        Assert.Equal("You don't have enough money for the mansion.", Scene.First<MessagePopup>()!.Message.Text);
        TestGame.Press(Scene.First<MessagePopup>()!.Yes);
        Loop.Tick(0.1);
        Assert.Equal("Studio", Chosen());

        TestGame.Press(Row("Apartment"));
        // The apartment costs 400 a week. From 500 that leaves 100, less than one rent, so the sum
        // itself is named; from 1,300 it leaves 900, which is enough for two more weeks.
        Assert.Contains("That leaves $100, and the next rent is due on Sunday.", Scene.First<QuestionPopup>()!.Message.Text);
        Attributes.money = 1_300;
        TestGame.Press(Scene.First<QuestionPopup>()!.No);
        Loop.Tick(0.1);
        TestGame.Press(Row("Apartment"));
        Assert.Contains("That leaves enough for 2 weeks of rent.", Scene.First<QuestionPopup>()!.Message.Text);
        Attributes.money = 500;
        TestGame.Press(Scene.First<QuestionPopup>()!.No);
        Loop.Tick(0.1);
        // After two refusals nothing may have changed: neither the home nor the money nor the goal
        // of living in an apartment.
        Assert.Equal(("Studio", 500f, false), (Chosen(), Attributes.money, LevelsManager.MoveIntoApartmentOrHigherResidence()));

        TestGame.Press(Row("Apartment"));
        TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        Loop.Tick(0.1);
        Assert.Equal(("Apartment", 100f, true), (Chosen(), Attributes.money, LevelsManager.MoveIntoApartmentOrHigherResidence()));
        Assert.Equal([("Apartment", 400f, 150f)], rents);
        // Expenses are kept as negative numbers.
        Assert.Equal(-400, Finances.homeExpensesLY);
        // The new home takes the place of the old one in the inventory, so there is still one row.
        Assert.Equal(1, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Inventory WHERE Category = 'Home'"));
        Assert.Contains(HomeScreen.instance!.LifestyleObjects.Children.OfType<HomeEntry>(), door => door.Detail == "Apartment, $400 a week");
        Assert.Empty(game.Errors);
    }

    /// <summary>Nobody rents their own home, and nobody has to stay in one that ruins them.</summary>
    [Fact]
    public void Whoever_is_broke_can_move_to_something_cheaper()
    {
        game.Create(1, "Mara", "Quill");
        PlayerActions.MoveTo("Modern House");
        Attributes.money = -100;
        UIMaster.ShowCashShop();
        // With less than nothing in hand, the cheaper studio stays open, while the dearer mansion
        // and the home already lived in are closed.
        Assert.Equal((false, false, true), (Entry("Mansion").Button.Enabled, Entry("Modern House").Button.Enabled, Entry("Studio").Button.Enabled));
        TestGame.Press(ShopManager.instance!.Back);
        UIMaster.ShowHomeModal();
        Loop.Tick(0.1);
        TestGame.Press(Row("Modern House"));
        // Choosing the home one lives in asks nothing, so its rent can't be paid a second time.
        Assert.Null(Scene.First<QuestionPopup>());
        TestGame.Press(Row("Studio"));
        TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        Loop.Tick(0.1);
        // The studio's rent of 150 is taken even from a debt: -100 becomes -250.
        Assert.Equal(("Studio", -250f), (Chosen(), Attributes.money));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_shop_sells_each_thing_once()
    {
        game.Create(1, "Mara", "Quill");
        Attributes.money = 1000;
        UIMaster.ShowCashShop();
        var shop = ShopManager.instance!;
        shop.CategoryMenu.Selected = shop.CategoryMenu.Options.ToList().IndexOf("Shirt");
        Assert.DoesNotContain(shop.ShopContainer.Children.OfType<ShopEntry>(), entry => entry.IsHome);
        TestGame.Press(Entry("Yellow T-Shirt").Button);
        Assert.Equal(("Purchased", false), (Entry("Yellow T-Shirt").Button.Text, Entry("Yellow T-Shirt").Button.Enabled));
        // The shirt costs 25, which is booked as clothing as well as taken from the money.
        Assert.Equal((975f, -25f, true), (Attributes.money, Finances.clothingExpenses, AchievementManager.playerStats.hasBoughtNewClothing));

        // The first choice of the menu shows garments and homes together, which the rest of the
        // test needs.
        shop.CategoryMenu.Selected = 0;
        Assert.False(Entry("Red Tuxedo").Button.Enabled);
        TestGame.Press(Entry("Loft").Button);
        TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        // The loft takes 900 of the remaining 975.
        Assert.Equal(("Loft", 75f, "Purchased"), (PlayerActions.GetHome(), Attributes.money, Entry("Loft").Button.Text));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Single fails when no row is on or when two are, so reading the choice also checks that there
    /// is just one.
    /// </summary>
    private static string Chosen() => Home.instance!.HomeContainer.Children.OfType<HomeRow>().Single(row => row.IsOn).Text;
    private static HomeRow Row(string home) => Home.instance!.HomeContainer.Children.OfType<HomeRow>().Single(row => row.Text == home);
    /// <summary>
    /// Finds only what the shop shows at the moment, so the category has to be set first.
    /// </summary>
    private static ShopEntry Entry(string title) => ShopManager.instance!.ShopContainer.Children.OfType<ShopEntry>().Single(entry => entry.Title == title);
}
