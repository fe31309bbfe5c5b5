/*
 * Opens the page for a new product in a created game and reads the outlook it shows as albums are
 * chosen. A flop and a success by the same band are compared, then a contract is added that turns
 * each sale into a loss. The product line has to be chosen before the page is shown, and
 * AddProduct.instance is read only after that.
 */
namespace KEL.Tests;

public sealed class NewProductTests : IDisposable
{
    private readonly TestGame game = new();

    public NewProductTests() => game.Create(1, "Ana", "O'Hara");

    public void Dispose() => game.Dispose();

    /// <summary>Whoever puts a flop on vinyl knows it before they pay.</summary>
    [Fact]
    public void Few_buy_an_album_that_has_flopped()
    {
        Db.Execute("UPDATE bandmembers SET USAPop = 60, LocalPop = 60, UKPop = 60, EUPop = 60");
        Db.Execute("INSERT INTO Discs (Title, Artist, DiscFormat, isApproved, isFlop) VALUES ('Low Tide', ?1, 'Album', true, true), ('High Tide', ?1, 'Album', true, false)", GameManager.bandName);
        UIMaster.SelectedProductLine = "CD";
        UIMaster.ShowAddProduct();
        var page = AddProduct.instance!;
        // The album is looked up by its title, since the place in the list is not certain.
        page.SelectAlbum.Set(page.SelectAlbum.Options.ToList().IndexOf("Low Tide"));
        Assert.Equal($"Only {100 * CareerTrendManager.currentTrend.Sales.IsFlopModifier:0}% as many fans as usual would buy this album.", page.Outlook.Text);
        page.SelectAlbum.Set(page.SelectAlbum.Options.ToList().IndexOf("High Tide"));
        Assert.DoesNotContain("as usual", page.Outlook.Text);

        // What loses money comes before that.
        (Attributes.recordLabel, Attributes.kType) = ("Somebody", "360 Deal");
        ContractManager.playerContract = new() { RecordLabel = "Somebody", ContractLength = "Fixed Term", MerchRoyalties = 0.1f, FixedTermLeft = 20 };
        // The success was selected last, so this is a real change, made after the contract was
        // replaced. The outlook must now end with the loss.
        page.SelectAlbum.Set(page.SelectAlbum.Options.ToList().IndexOf("Low Tide"));
        Assert.EndsWith("you'd lose money on each one.", page.Outlook.Text);
    }
}
