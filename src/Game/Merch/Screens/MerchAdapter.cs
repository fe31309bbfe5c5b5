namespace KEL;

/// <summary>The lines that products are made from, and the stock of those on sale.</summary>
public sealed class MerchAdapter : UiElement
{
    private const string ProductLines = "Product Lines", Products = "Your Products";

    public MerchAdapter(SceneObject shop) : base("Merch", shop)
    {
        MoneyText = new UiText(nameof(MoneyText), this);
        CategorySlider = new UiChoice(nameof(CategorySlider), this) { Options = [ProductLines, Products] };
        CategorySlider.Changed.Add(_ => RefreshData());
        Cells = new UiElement(nameof(Cells), this);
    }

    public UiText MoneyText { get; }
    public UiChoice CategorySlider { get; }

    /// <summary>Holds a <see cref="MerchCell"/> for each line, or two for each product: a small pack and a large one.</summary>
    public UiElement Cells { get; }

    public bool IsEmpty { get; private set => Change(ref field, value); }

    public static int getUnits(int multiplier) => multiplier * GameManager.currentWebstoreLevel switch { 2 => 1_000, 3 => 10_000, _ => 100 };

    public void RefreshData()
    {
        MoneyText.Text = UIMaster.Dollars(Attributes.money);
        foreach (var cell in Cells.Children) cell.DestroyNow();
        if (CategorySlider.Caption == ProductLines) AddLines();
        else AddProducts();
        IsEmpty = Cells.Children.Count == 0;
    }

    private void AddLines()
    {
        var unlocked = Db.Query<string>("SELECT ProductType FROM merchLock WHERE isUnlocked = true").ToHashSet();
        foreach (var line in Catalogue.Query<MerchData>("SELECT * FROM merchinventory WHERE isProductLine = true AND StoreLevel <= ?", GameManager.currentWebstoreLevel))
        {
            var isUnlocked = unlocked.Contains(line.ProductType ?? "");
            Add(line.ProductName, ProductLook.OfKind(line.ProductType), "", isUnlocked ? "Add Product Line" : $"Unlock ({UIMaster.Dollars(line.Price)})", line.Price, () =>
            {
                if (isUnlocked) Launch(line);
                else Unlock(line);
            });
        }
    }

    private void AddProducts()
    {
        foreach (var product in Db.Query<MerchInventory>("SELECT rowid AS rowid, * FROM merchinventory WHERE isProduct = true AND isActive = true"))
            foreach (var units in (int[])[getUnits(1), getUnits(10)])
            {
                var cost = product.Price * units;
                Add($"{product.ProductName} x{units}", ProductLook.Of(product), product.RemainingInventory + " in stock", UIMaster.Dollars(cost), cost, () => Order(product, units, cost));
            }
    }

    private void Add(string? title, ProductLook picture, string stock, string caption, float price, Action buy) =>
        _ = new MerchCell(title ?? "", picture, stock, caption, () =>
        {
            if (price > 0 && price > Attributes.money) UIMaster.ShowPopup("Not Enough Cash", "You don't have enough money to purchase this item.");
            else buy();
        }, Cells);

    private void Order(MerchInventory product, int units, float cost)
    {
        Db.Execute("UPDATE merchinventory SET RemainingInventory = RemainingInventory + ?, PurchasedInventory = PurchasedInventory + ?, TotalCost = TotalCost + ? WHERE rowid = ?",
            units, units, (decimal)cost, product.rowid);
        MerchRules.Pay(cost);
        RefreshData();
    }

    private void Unlock(MerchData line)
    {
        Db.Execute("UPDATE merchLock SET isUnlocked = true WHERE ProductType = ?", line.ProductType);
        MerchRules.Pay(line.Price);
        RefreshData();
    }

    private static void Launch(MerchData line)
    {
        var level = GameManager.currentWebstoreLevel;
        var most = MerchRules.MostProducts(level);
        if (MerchRules.ActiveProducts < most)
        {
            UIMaster.SelectedProductLine = line.ProductType ?? "";
            UIMaster.ShowAddProduct();
        }
        else if (level == 0) UIMaster.ShowPopupNoPause("No Webstore", "You can only maintain one active product without a webstore.");
        else UIMaster.ShowPopupNoPause("Product Limit", $"You can only maintain {most} active products with your current webstore plan.");
    }
}

public sealed class MerchCell : UiElement
{
    public MerchCell(string title, ProductLook picture, string stock, string caption, Action buy, SceneObject list) : base(title, list)
    {
        (Title, ItemImage, StockText) = (title, picture, stock);
        BuyButton = this.AddButton(nameof(BuyButton), caption, buy);
    }

    public string Title { get; }
    public ProductLook ItemImage { get; }
    public string StockText { get; }
    public UiButton BuyButton { get; }
}
