/*
 * Checks the homes list and the shop in narrow and wide windows: moving, buying, wearing what was
 * bought and keeping the scroll position. The tests set home, level or money first, then press
 * captions and read the visual tree, the shop's entries and the player's money. List changes the
 * shop's category through its menu, and IsStageHomeMet reads the career's demand for a home from
 * the requirements of the next level.
 */
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

public class HomesTests
{
    [AvaloniaFact]
    public void A_home_and_a_shirt()
    {
        using var player = Player.AtHome();
        PlayerActions.MoveTo("Studio");
        // The next stage after this level asks for an Apartment, so the same check is false in the
        // studio and true after the move.
        LevelsManager.CurrentLevel = LevelsManager.Level.LocalArtist;
        Assert.False(IsStageHomeMet());
        player.Press("Lifestyle");
        player.Press("Homes");
        player.Window.Save("homes");
        player.Press("Apartment");
        player.Window.Save("homes-rent");
        player.Press("Yes");
        Assert.Equal("Apartment", PlayerActions.GetHome());
        Assert.True(IsStageHomeMet());
        player.Press("Back");
        player.Window.Save("home-lifestyle");
        player.Press("Shop");
        player.Window.Save("shop");
        player.Resize(1280, 800);
        player.Window.Save("shop-wide");
        List(player, "Instrument");
        player.Window.Save("shop-instruments-wide");
        List(player, "All");
        player.Press("Buy");
        player.Rest();
        player.Window.Save("shop-worn-wide");
        // Who buys a shirt has it on.
        Assert.Equal(GameManager.AppearanceVersion,
            player.Window.GetVisualDescendants().OfType<StillFigure>().Single(figure => figure.Person is { Look: > 0 }).Person!.Look);
        // Narrow again, to show that the shop still sells after the window has changed its size
        // twice.
        player.Resize(375, 812);
        player.Press("Buy");
        Assert.True(player.Sees("Purchased"));
        Assert.Empty(player.Errors);
    }

    /// <summary>In the scene above the list, or in the list beside the scene.</summary>
    [AvaloniaTheory]
    [InlineData(375, 812, true)]
    [InlineData(1280, 800, false)]
    public void The_list_opens_with_the_home_in_sight(double width, double height, bool isAbove)
    {
        using var player = Player.AtHome(width, height);
        PlayerActions.MoveTo("Estate");
        player.Press("Lifestyle");
        player.Press("Homes");
        player.Window.Save($"homes-estate-{width}");
        var page = player.Window.GetVisualDescendants().OfType<Desktop.Page>().Single(page => page.DataContext is Home);
        // Just one of the two may hold: the narrow page shows the home above the list, which then
        // stays unscrolled, while the wide one scrolls the list to it.
        Assert.Equal(isAbove, page.Above > 0);
        Assert.Equal(!isAbove, page.GetVisualDescendants().OfType<ScrollViewer>().First().Offset.Y > 0);
    }

    /// <summary>What is dear isn't bought by one press, and the question leaves the list where it is. Only another kind of things begins at its top.</summary>
    [AvaloniaFact]
    public void The_shop_asks_and_keeps_its_place()
    {
        using var player = Player.AtHome();
        Attributes.money = 50_000;
        player.Press("Lifestyle");
        player.Press("Shop");
        List(player, "Accessories");
        var rows = player.Window.GetVisualDescendants().OfType<ListBox>().Single(list => list.IsEffectivelyVisible).Scroll!;
        rows.Offset = new(0, 300);
        player.Rest();
        // The position is read back, since the list may not stop exactly at 300. Were it 0, the
        // checks below would prove nothing.
        var place = rows.Offset.Y;
        Assert.NotEqual(0, place);
        // Dear enough to be asked about, yet within the 50,000 at hand.
        var dear = ShopManager.instance!.ShopContainer.Children.OfType<ShopEntry>().First(entry => entry.Item.basecost is >= 20_000 and <= 50_000);
        // Cancelling leaves 50,000; buying takes the price, so an item of 20,000 would leave
        // 30,000. The list mustn't move either way.
        foreach (var (answer, cash) in new[] { ("Cancel", 50_000f), ("Buy it", 50_000f - dear.Item.basecost) })
        {
            KEL.Engine.Loop.Call(() => dear.Button.Press());
            player.Press(answer);
            Assert.Equal((cash, place), (Attributes.money, rows.Offset.Y));
        }
        List(player, "Shirt");
        Assert.Equal(0, rows.Offset.Y);

        List(player, "Instrument");
        Assert.Equal(3, Promises());
        // Filled up again after the purchase above, so that the instrument can be paid for.
        Attributes.money = 50_000;
        player.Press("Buy");
        Assert.Equal(0, Promises());

        // Counts the entries that still advertise a gain; one purchase takes the number from three
        // to none.
        static int Promises() => ShopManager.instance!.ShopContainer.Children.OfType<ShopEntry>().Count(entry => entry.Item.ShowGain != "");
    }

    /// <summary>
    /// Sets the menu by the category's place among its options, so the name has to match an option
    /// exactly.
    /// </summary>
    private static void List(Player player, string category)
    {
        var menu = ShopManager.instance!.CategoryMenu;
        KEL.Engine.Loop.Call(() => menu.Set(menu.Options.ToList().IndexOf(category)));
        player.Rest();
    }

    /// <summary>The next stage of the career wants more than a studio.</summary>
    private static bool IsStageHomeMet() =>
        RequirementItem.Read(LevelsManager.GetNextLevelRequirements()).Single(need => need.Text.Contains("Apartment")).IsCompleted;
}
