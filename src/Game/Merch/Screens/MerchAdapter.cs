/*
 * Fills the merch shop with cells: either the lines to unlock and launch, or the products on sale
 * to reorder. RefreshData rebuilds them from the database when the category or pack changes and
 * after an order or unlock; the constructor only wires the controls, so its user has to ask for
 * the first fill. Lines and products share the merchinventory table but use its prices
 * differently. On a line, Price is the fee to unlock it and SetPrice the cost of a unit; on a
 * product, Price is the cost of a unit and SetPrice what fans pay.
 */
namespace KEL;

/// <summary>The lines that products are made from, and the stock of those on sale.</summary>
public sealed class MerchAdapter : UiElement
{
    private const string ProductLines = "Product Lines", Products = "Your Products";
    private const int Places = 12;

    /// <summary>
    /// Multiples of the web store's pack size, in the order of the Amount options.
    /// </summary>
    private static readonly int[] packs = [1, 10];
    /// <summary>
    /// Static, so the chosen pack outlives the shop screen; leaving the career resets it.
    /// </summary>
    private static int lastPack;

    static MerchAdapter() => GameManager.OnLeaveCareer(() => lastPack = 0);

    public MerchAdapter(SceneObject shop) : base("Merch", shop)
    {
        MoneyText = new UiText(nameof(MoneyText), this);
        CategorySlider = new UiChoice(nameof(CategorySlider), this) { Options = [ProductLines, Products] };
        // Opens on the products if one has sold out. This comes before the Changed handler is
        // added, because RefreshData needs Amount, Cells and More, which don't exist yet.
        if (MerchRules.SoldOut().Count > 0)
            CategorySlider.Next();
        CategorySlider.Changed.Add(_ => RefreshData());
        ToLinesCommand = new(CategorySlider.Previous);
        Amount = new UiChoice(nameof(Amount), this) { Options = Amounts, Selected = lastPack };
        Amount.Changed.Add(pack => lastPack = pack);
        Amount.Changed.Add(_ => RefreshData());
        Cells = new UiElement(nameof(Cells), this);
        More = this.AddButton(nameof(More), "", ToPlans);
    }

    public UiText MoneyText { get; }
    public string Act => GameManager.bandName;
    public UiChoice CategorySlider { get; }
    public DelegateCommand ToLinesCommand { get; }

    /// <summary>How many are ordered at once: a small pack or a large one.</summary>
    public UiChoice Amount { get; }

    /// <summary>Holds a <see cref="MerchCell"/> for each line or product.</summary>
    public UiElement Cells { get; }

    /// <summary>What the next plan of the web store adds to the lines, and the way to it.</summary>
    public UiButton More { get; }

    public string MoreText { get; private set => Change(ref field, value); } = "";

    /// <summary>The products as they hang at the stand; places without one are empty.</summary>
    public IReadOnlyList<MerchCell?> Shelf { get; private set => Change(ref field, value); } = new MerchCell?[Places];

    public bool IsEmpty { get; private set => Change(ref field, value); }

    private static string[] Amounts => [.. packs.Select(pack => getUnits(pack).ToString("n0"))];

    /// <summary>
    /// With a pack of 50 at the current level, the two choices are 50 and 500.
    /// </summary>
    public static int getUnits(int multiplier) => multiplier * MerchRules.PackOf(GameManager.currentWebstoreLevel);

    /// <summary>What is on sale, in the packs that suit an order of so many.</summary>
    public void ShowStock(int units)
    {
        CategorySlider.Set(1);
        // The large pack is chosen only if the order fills it: with packs of 50 and 500, 499 units
        // give the small one and 500 the large.
        Amount.Set(units < getUnits(packs[1]) ? 0 : 1);
    }

    public void RefreshData()
    {
        MoneyText.Text = UIMaster.Dollars(Attributes.money);
        foreach (var cell in Cells.Children)
            cell.DestroyNow();
        // Also decides below which kind of cell is built, so it must be set before that.
        Amount.Active = CategorySlider.Caption == Products;
        // Pack sizes grow out of the web store's level, so the options are replaced when it has
        // changed them.
        if (!Amount.Options.SequenceEqual(Amounts))
            Amount.Options = Amounts;
        // Only ShowMore, reached through AddLines, can turn it on again, so it stays hidden among
        // the products.
        More.Active = false;
        if (Amount.Active)
            AddProducts();
        else
            AddLines();
        IsEmpty = Cells.Children.Count == 0;
        // Hides the choice of pack when there is nothing to order. It has to wait until the cells
        // are built, as the flag picked the branch above.
        Amount.Active &= !IsEmpty;
        // Always exactly 12 places: 3 cells are followed by 9 empty ones, and of 15 only the first
        // 12 hang here, though Cells holds them all.
        Shelf = [.. Cells.Children.OfType<MerchCell>().Concat(Enumerable.Repeat<MerchCell?>(null, Places)).Take(Places)];
    }

    private void AddLines()
    {
        // The locks come from the game's database and the lines from the catalogue, matched by
        // ProductType. A type without an unlocked row counts as locked.
        var unlocked = Db.Query<string>("SELECT ProductType FROM merchLock WHERE isUnlocked = true").ToHashSet();
        foreach (var line in Catalogue.Query<MerchData>("SELECT * FROM merchinventory WHERE isProductLine = true AND StoreLevel <= ?",
            GameManager.currentWebstoreLevel))
        {
            var isUnlocked = unlocked.Contains(line.ProductType ?? "");
            // An unlocked line passes a price of 0, because its launch is checked and paid for in
            // AddProduct.
            Add(new MerchCell(line.ProductName ?? "", ProductLook.OfKind(line.ProductType), Cells),
                isUnlocked ? "Add Product Line" : $"Unlock ({UIMaster.Dollars(line.Price)})", isUnlocked ? 0 : line.Price, () =>
                {
                    if (isUnlocked)
                        Launch(line);
                    else
                        AskToUnlock(line);
                });
        }
        ShowMore();
    }

    private void AskToUnlock(MerchData line)
    {
        var name = line.ProductName ?? "";
        // With a reason to wait, the player is asked in a question marked as a loss; otherwise the
        // usual purchase prompt appears. Both lead to the same Unlock.
        if (WhyToWait(line) is { } reason)
            Shell.Question(name, reason, $"Pay {UIMaster.Dollars(line.Price)}", "Wait", () => Unlock(line), isLoss: true);
        else
            Purse.Own.AskFirst(name, line.Price, "Unlock it", () => Unlock(line));
    }

    /// <summary>What speaks against paying for a line today.</summary>
    private static string? WhyToWait(MerchData line) =>
        line.isRelease && MerchRules.Albums().Count == 0 ? "You need an album to put on it, and you don't have one yet."
        : MerchRules.IsTooEarly(line) ? "Hardly anybody would buy it. " + MerchRules.WhyNot(line, MerchRules.ProposedPrice(line))
        : MerchRules.ProposedPrice(line) is var price && MerchRules.IsAtLoss(price, line.SetPrice) ? MerchRules.WhatIsLeft(price, line.SetPrice)
        : null;

    private void ShowMore()
    {
        var next = GameManager.currentWebstoreLevel + 1;
        var lines = Catalogue.Query<string>("SELECT ProductName FROM merchinventory WHERE isProductLine = true AND StoreLevel = ?", next);
        // Only the very next level is looked at; if it adds no line, the button stays hidden.
        More.Active = lines.Count > 0;
        (More.Text, MoreText) = ($"More with web store level {next}", $"{string.Join(", ", lines)}. {Webstore.WayToNextPlan()}");
    }

    /// <summary>From the plans one comes back to the web store, and while there is none to the shop.</summary>
    private static void ToPlans()
    {
        if (GameManager.currentWebstoreLevel > 0)
            ShopUI.instance?.CloseButton();
        Shell.Open<UpgradeWebstore>();
    }

    private void AddProducts()
    {
        var units = getUnits(packs[Amount.Selected]);
        foreach (var product in Db.Query<MerchInventory>("SELECT rowid AS rowid, * FROM merchinventory WHERE isProduct = true AND isActive = true"))
        {
            // A unit cost of 4 and a pack of 100 make 400. The click handler keeps these units and
            // this cost, so the order matches what the cell shows; another pack rebuilds the
            // cells.
            var cost = product.Price * units;
            // With 25 of 200 left, Left is 12.5. The divisor is at least 1, so a product with
            // nothing purchased doesn't divide by zero.
            Add(new MerchCell(product.ProductName ?? "", ProductLook.Of(product), Cells)
            {
                StockText = $"{product.RemainingInventory:n0} of {product.PurchasedInventory:n0} left" + Drawback(product),
                Left = 100f * product.RemainingInventory / Math.Max(product.PurchasedInventory, 1), Cost = UIMaster.Dollars(cost),
                Tag = MerchRules.Price(product.SetPrice)
            }, "Order", cost, () => Purse.Own.AskFirst(product.ProductName ?? "", cost, "Order it", () => Order(product, units, cost)));
        }
    }

    /// <summary>What speaks against more of it; empty for most.</summary>
    private static string Drawback(MerchInventory product)
    {
        // Only the first drawback is told, a loss before a slow sale. The selling price is passed
        // first and the unit cost second.
        if (MerchRules.IsAtLoss(product.SetPrice, product.Price))
            return $", sold at a loss: your label keeps {MerchRules.LabelsPart}";
        if (MerchRules.IsHardToSell(product.SetPrice, product.MarketValue))
            return ", hard to sell";
        return MerchRules.IsUnloved(product) ? ", few want it: a new product would sell better" : "";
    }

    /// <summary>
    /// Money is checked at the click and not when the cell is built, since it may have changed in
    /// between.
    /// </summary>
    private static void Add(MerchCell cell, string caption, float price, Action buy) =>
        cell.BuyButton = cell.AddButton(nameof(MerchCell.BuyButton), caption, () =>
        {
            if (!Attributes.CanPay(price))
                UIMaster.ShowPopup("Not Enough Cash", "You don't have enough money to purchase this item.");
            else
                buy();
        });

    private void Order(MerchInventory product, int units, float cost)
    {
        // The refresh must follow the restocking, so that the new stock and money are read.
        MerchRules.Restock(product, units, cost);
        RefreshData();
    }

    private void Unlock(MerchData line)
    {
        // Once this is stored, the refresh turns the cell's button from unlocking to adding a
        // product.
        Db.Execute("UPDATE merchLock SET isUnlocked = true WHERE ProductType = ?", line.ProductType);
        MerchRules.Pay(line.Price);
        RefreshData();
    }

    private static void Launch(MerchData line)
    {
        var level = GameManager.currentWebstoreLevel;
        var most = MerchRules.MostProducts(level);
        // With a limit of 3, two active products still allow a launch and three don't.
        if (MerchRules.ActiveProducts < most)
        {
            // Must be set before the dialog opens, as AddProduct reads it while it is created.
            UIMaster.SelectedProductLine = line.ProductType ?? "";
            UIMaster.ShowAddProduct();
        }
        else if (level == 0)
        {
            UIMaster.ShowPopupNoPause("No Webstore", "You can only maintain one active product without a webstore.");
        }
        else
        {
            UIMaster.ShowPopupNoPause("Product Limit", $"You can only maintain {most} active products with your current webstore plan. To make room, retire one in your web store.");
        }
    }
}

public sealed class MerchCell(string title, ProductLook picture, SceneObject list) : UiElement(title, list)
{
    public string Title { get; } = title;
    public ProductLook ItemImage => picture;

    /// <summary>Lines have no stock, and nothing of what follows.</summary>
    public string StockText { get; init; } = "";

    /// <summary>How much of all that was ever ordered is left, in percent.</summary>
    public float Left { get; init; }

    /// <summary>Of the pack that would be ordered.</summary>
    public string Cost { get; init; } = "";

    /// <summary>What fans pay.</summary>
    public string Tag { get; init; } = "";

    /// <summary>
    /// Set by MerchAdapter.Add right after the cell is built; null until then.
    /// </summary>
    public UiButton BuyButton { get; internal set; } = null!;
}
