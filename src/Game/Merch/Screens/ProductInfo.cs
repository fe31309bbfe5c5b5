/*
 * Shows the sales figures of the product selected in the web store and lets the player retire it.
 * Created builds the controls and calls Open, which looks the product up by name and fills them.
 * Retiring asks first, then marks the row, calls Open again and refreshes the store behind.
 */
namespace KEL;

/// <summary>What one product has brought so far.</summary>
[PopupTemplate("ProductInfo", Layer = "Foremost")]
public sealed class ProductInfo : SceneComponent
{
    public static ProductInfo? instance { get => field.OrNone(); private set; }

    public UiText ProductName { get; private set; } = null!;
    public UiText ProductType { get; private set; } = null!;

    public ProductLook? rawImage { get; private set; }

    /// <summary>Holds a <see cref="ProductFigure"/> for each figure.</summary>
    public UiElement Figures { get; private set; } = null!;

    public UiButton RetireButton { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <summary>
    /// Read afresh at each use, and empty while there is no web store screen.
    /// </summary>
    private static string Selected => WebStoreUI.instance?.SelectedProduct ?? "";

    public void Open()
    {
        // If no product has the name, the screen keeps what it showed before.
        if (Db.QueryFirstRecord<MerchInventory>("SELECT rowid AS rowid, * FROM merchinventory WHERE ProductName = ? LIMIT 1", Selected) is not { } product)
            return;
        ProductName.Text = product.ProductName ?? "";
        ProductType.Text = StoreProduct.TypeOf(product);
        rawImage = ProductLook.Of(product);
        RetireButton.Active = product.isActive;
        // All sales at today's price, before the label's part: 150 units at 20 make 3,000, and
        // with a total cost of 1,200 the net is 1,800.
        var revenue = product.SetPrice * product.UnitsSold;
        // Open runs again after retiring, so the old rows must go or each figure would show twice.
        foreach (var row in Figures.Children)
            row.DestroyNow();
        Add("Price", "$" + product.SetPrice.ToString("n2"));
        Add("Units Sold", Count(product.UnitsSold));
        Add("Units Ordered", Count(product.PurchasedInventory));
        Add("Units Left", Count(product.RemainingInventory));
        Add("Cost", UIMaster.Dollars(product.TotalCost));
        Add("Total Revenue", UIMaster.Dollars(revenue));
        Add("Net Revenue", UIMaster.Dollars(revenue - product.TotalCost));
        // Told only while the product is on sale and the player's share is below the whole.
        if (product.isActive && PlayerActions.MerchShare() < 1)
            Add("Your Label Keeps", MerchRules.LabelsPart + " of the revenue");
    }

    public void RetireProduct()
    {
        // Read at the click, so the warning names the current stock; with none left, that sentence
        // is dropped.
        var left = Db.ExecuteScalar<int>("SELECT RemainingInventory FROM merchinventory WHERE ProductName = ? AND isProduct = true", Selected);
        Shell.Question("Retire Product?", "Are you sure you wish to retire this product? It will no longer be for sale."
            + (left > 0 ? $" You'll lose the {Count(left)} you have left." : ""), "Yes", "No", RetireProductConfirmed, isLoss: true);
    }

    public void RetireProductConfirmed()
    {
        // The row stays, so its figures can still be shown and its name remains taken for new
        // products. The isProduct condition keeps product lines untouched.
        Db.Execute("UPDATE merchinventory SET isActive = false WHERE ProductName = ? AND isProduct = true", Selected);
        Open();
        WebStoreUI.instance?.RefreshData();
    }

    public void Close() => Shell.Leave(this);

    protected override void Created()
    {
        instance = this;
        ProductName = new UiText(nameof(ProductName), Object);
        ProductType = new UiText(nameof(ProductType), Object);
        Figures = new UiElement(nameof(Figures), Object);
        RetireButton = Object.AddButton(nameof(RetireButton), "Retire", RetireProduct);
        Back = Object.AddButton(nameof(Back), "Close", Close);
        // Comes last, because Open writes into the controls made above.
        Open();
    }

    private void Add(string label, string value) => _ = new ProductFigure(label, value, Figures);
    private static string Count(int units) => units.ToString("n0");
}

public sealed class ProductFigure(string label, string value, SceneObject list) : UiElement(label, list)
{
    public string Label { get; } = label;
    public string Value { get; } = value;
}
