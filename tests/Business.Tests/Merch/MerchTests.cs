/*
 * Follows merchandise from a locked product line to a web store, with stickers that are launched,
 * reordered and retired and a shirt with its own design. Popularity, money and stock are set in
 * the database or in static fields wherever a certain answer is wanted, and Player then presses
 * the matching button. The money checks build on one another, so a changed price moves the later
 * sums as well. Window sizes alternate, and the steps return to the narrow one.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

public class MerchTests
{
    /// <summary>From the first sticker to a web store of one's own, and a product that is taken off sale.</summary>
    [AvaloniaFact]
    public void Merch_is_launched_ordered_sold_and_retired()
    {
        using var player = Player.AtHome();
        Attributes.money = 10_000;
        Db.Execute("UPDATE bandmembers SET USAPop = 40, LocalPop = 40, UKPop = 40, EUPop = 40");
        player.Press("Lifestyle");
        player.Press("Merch");
        player.Save("merch-lines");
        player.Resize(1280, 800);
        player.Press("Your Products");
        player.Save("merch-none-wide");
        player.Press("See the product lines");
        player.Resize(375, 812);
        player.Press("More with web store level 1");
        player.Press("Back");
        player.Press("Unlock ($1,000)");
        // The refusal comes before payment: the 1,000 is not missing from the sums below.
        Assert.True(player.Sees("You need an album to put on it, and you don't have one yet."));
        player.Press("Wait");
        // With popularity down from 40 to 18, even the lowest price of $1 is out of reach, and the
        // message has to name the 32% needed. The old values are put back afterwards so that
        // unlocking succeeds.
        Db.Execute("UPDATE bandmembers SET USAPop = 18, LocalPop = 18, UKPop = 18, EUPop = 18");
        player.Press("Unlock ($250)");
        Assert.True(player.Sees("To sell it at $1, you need 32%."));
        player.Press("Wait");
        Db.Execute("UPDATE bandmembers SET USAPop = 40, LocalPop = 40, UKPop = 40, EUPop = 40");
        player.Press("Unlock ($250)");
        player.Press("Add Product Line");
        player.Save("merch-new");
        // The form opens with a name made from the band's and a price of $1, and has no warning
        // yet.
        Assert.Equal((GameManager.bandName + " Stickers", "$1", ""),
            (AddProduct.instance!.ProductName.Text, AddProduct.instance.SellPrice.Text, AddProduct.instance.Outlook.Text));
        AddProduct.instance.SellPrice.Text = "$3";
        Assert.Equal("Nobody will buy it at this price. It's too expensive.", AddProduct.instance.Outlook.Text);
        // A blank name and then an empty price are each turned down with a message that OK closes.
        // The form stays open, so one field can be mended at a time.
        player.Type("Name", " ");
        player.Press("Launch Product");
        player.Press("OK");
        player.Type("Name", "Moon Stickers");
        AddProduct.instance.SellPrice.Text = "";
        player.Press("Launch Product");
        player.Press("OK");
        AddProduct.instance.SellPrice.Text = "$3";
        player.Press("Launch Product");
        // Of the 10,000, unlocking took 250 and the launch another 100, which leaves 9,650. The
        // refused launches cost nothing, and expenses are kept as a negative number.
        Assert.Equal((9_650f, -350f), (Attributes.money, Finances.merchExpenses));
        Assert.True(player.Sees("Moon Stickers"));
        player.Press("Product Lines");
        player.Press("Add Product Line");
        player.Press("OK");
        player.Press("Your Products");
        player.Save("merch-stock");
        player.Resize(1280, 800);
        player.Save("merch-stock-wide");
        player.Resize(375, 812);
        // The price of a hundred stickers comes from the catalogue and is rounded to whole
        // dollars, as the order is expected to do.
        var hundred = MathF.Round(100 * Catalogue.ExecuteScalar<float>("SELECT SetPrice FROM merchinventory WHERE ProductType = 'Stickers'"));
        player.Press("Order");
        // The 100 pieces from the launch and the 100 ordered now make 200.
        Assert.Equal((9_650 - hundred, 200), (Attributes.money, Db.ExecuteScalar<int>("SELECT RemainingInventory FROM merchinventory")));
        player.Press("Back");

        player.Press("Launch Webstore");
        player.Press("Premium Package");
        player.Press("OK");
        player.Press("Basic Plan");
        player.Save("merch-plans");
        player.Press("Checkout");
        player.Save("merch-plan-asked");
        player.Press("Yes");
        player.Press("OK");
        // The basic plan costs 99: 9,650 - 99 = 9,551, less the stickers ordered before. The
        // attempt at the premium package took no money.
        Assert.Equal((1, 9_551 - hundred), (GameManager.currentWebstoreLevel, Attributes.money));
        player.Press("Back");
        player.Save("merch-store");
        player.Press("Moon Stickers");
        player.Save("merch-product");
        player.Press("Retire");
        player.Press("Yes");
        player.Press("Close");
        Assert.True(player.Sees("Stickers (Retired Product)"));
        // Retiring keeps the product on the page as retired but clears its active flag, so no
        // active row may remain.
        Assert.Equal(0, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM merchinventory WHERE isActive = true"));

        player.Press("Order Merch");
        player.Press("Unlock ($2,500)");
        player.Press("Unlock it");
        player.Press("Add Product Line", 1);
        player.Type("Name", "Moon Shirt");
        Design(player);
        player.Press("Launch Product");
        player.Press("Back");
        player.Save("merch-store-own");
        player.Resize(1280, 800);
        player.Save("merch-store-own-wide");
        player.Press("Order Merch");
        player.Save("merch-lines-wide");
        player.Press("Back");
        player.Resize(375, 812);
        // SQLite's * leaves out the implicit rowid, so it is selected by name. It is needed to
        // find the picture file, whose name contains it.
        var shirt = Db.QueryFirstRecord<MerchInventory>("SELECT rowid AS rowid, * FROM merchinventory WHERE ProductName = 'Moon Shirt'")!;
        Assert.True(shirt.hasLogo && File.Exists(ImageController.PathOf($"Merch/Merch {shirt.rowid}.png")));

        player.Press("Back");
        // Selling out is set directly and the page opened afterwards, so that it reads the new
        // stock. The 100 stays as the size of the last delivery.
        Db.Execute("UPDATE merchinventory SET RemainingInventory = 0 WHERE ProductName = 'Moon Shirt'");
        player.Press("Merch");
        Assert.True(player.Sees("0 of 100 left"));
        player.Press("Back");
        // Sets the store level in code instead of buying the next plan, so the money is left
        // alone.
        GameManager.currentWebstoreLevel = 2;
        player.Press("Revuduze");
        player.Press("Choose Color");
        player.Press("Color 1FA8A0");
        player.Save("merch-colour");
        player.Press("Choose");
        player.Save("merch-store-colour");
        Assert.Equal((true, HexColor.Read("1FA8A0")), (UIMaster.webHasColor, UIMaster.webColor));
        Assert.Empty(player.Errors);
    }

    /// <summary>A colour and a logo: what the store shows is what was seen in the workshop.</summary>
    private static void Design(Player player)
    {
        player.Press("Color FF8A00");
        // Pick answers the file question with a picture painted on the spot, so the test needs no
        // image of its own on disk.
        player.Pick("Choose a logo", Painters.Paint("Merch/Pins")!);
        player.Save("merch-design");
        player.Resize(1280, 800);
        player.Save("merch-design-wide");
        // Back to the narrow window, in which the caller goes on to press "Launch Product".
        player.Resize(375, 812);
    }
}
