/*
 * Builds the dialog in which the player names, prices and styles a product of the line named in
 * UIMaster.SelectedProductLine, which must be set before it opens. Created loads that line and its
 * discounted cost and wires the controls; a changed price or album runs TellOutlook, which
 * rewrites the sales advice. AddProductButton checks the input, has Insert write the row, then
 * pays, counts the launch, saves and closes. The row id from Insert names the picture files of the
 * design, so those are written after the row exists.
 */
namespace KEL;

/// <summary>A new product of the chosen line.</summary>
[PopupTemplate("AddProduct", Layer = "Foremost")]
public sealed class AddProduct : SceneComponent
{
    /// <summary>
    /// Takes place 0 in the drop-down, so albums[n] is option n + 1. A selection below 1 therefore
    /// means no album, and each lookup subtracts one.
    /// </summary>
    private const string NoAlbum = "None Selected";

    /// <summary>Who launches so many products in so many weeks is a businessman.</summary>
    private const int ManyLaunches = 4, LaunchWeeks = 12;

    /// <summary>
    /// On a line, SetPrice is what one unit costs the player. Insert moves it to the product's
    /// Price column and puts the selling price into SetPrice.
    /// </summary>
    private MerchData line = null!;
    /// <summary>
    /// Stays empty unless the line holds a record. Its order must match the drop-down's options,
    /// which are built from it.
    /// </summary>
    private List<Discs> albums = [];
    /// <summary>
    /// Worked out once, so that the cost shown, checked, charged and stored is the same number.
    /// </summary>
    private int launchCost;

    public static AddProduct? instance { get => field.OrNone(); private set; }

    public UiInput ProductName { get; private set; } = null!;
    public UiText ProductType { get; private set; } = null!;
    public UiText LaunchCost { get; private set; } = null!;
    public UiText PricePerUnit { get; private set; } = null!;

    /// <summary>What the launch pays for.</summary>
    public UiText Stock { get; private set; } = null!;
    public UiInput SellPrice { get; private set; } = null!;
    /// <summary>Says that few will pay so much, or nobody, else that each one loses money, else that few want the album, what the label keeps of it, or that more would earn more.</summary>
    public UiText Outlook { get; private set; } = null!;

    public UiButton Plus { get; private set; } = null!;
    public UiButton Minus { get; private set; } = null!;

    /// <summary>Which record a CD, cassette or vinyl holds.</summary>
    public UiDropDown SelectAlbum { get; private set; } = null!;

    /// <summary>Where it is sold; there is a choice once the player is on Didazoz.</summary>
    public UiElement Distribution { get; private set; } = null!;

    public UiToggle RevuduzeToggle { get; private set; } = null!;
    public UiToggle DidazozToggle { get; private set; } = null!;
    public UiButton Launch { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    public ProductDesign Design { get; private set; } = null!;

    /// <summary>
    /// The text field is the only store of the price. Text that can't be read counts as 0, which
    /// AddProductButton refuses; writing never goes below one price step, so the Less button can't
    /// reach zero.
    /// </summary>
    private float Price
    {
        get => (float)(NumericInputValidator.Read(SellPrice.Text) ?? 0);
        set => SellPrice.Text = MerchRules.Price(Math.Max(MerchRules.PriceStep, value));
    }

    /// <summary>
    /// The first check that fails shows its message and leaves the dialog open, with nothing
    /// written or paid.
    /// </summary>
    public void AddProductButton()
    {
        var name = ProductName.Text;
        if (string.IsNullOrWhiteSpace(name))
        {
            UIMaster.ShowPopupNoPause("Product Name", "Your product needs a name.");
        }
        else if (IsTaken(name))
        {
            UIMaster.ShowPopup("Duplicate Product Name", "Your product needs a unique name.");
        }
        else if (line.isRelease && SelectAlbum.Selected < 1)
        {
            UIMaster.ShowPopup("Select Album", "You must select an album for this product");
        }
        else if (Price <= 0)
        {
            UIMaster.ShowPopupNoPause("Selling Price", "Your product needs a price.");
        }
        else if (!Attributes.CanPay(launchCost))
        {
            UIMaster.ShowPopup("Not Enough Cash", "You don't have enough money to launch this product.");
        }
        else
        {
            var product = Insert(name);
            MerchRules.Pay(launchCost);
            // Only these four types have a goal of their own here; a CD, for instance, marks none.
            if (line.ProductType is "Vinyl" or "Cassette" or "Shirt" or "Hoodie")
                GoalsManager.MarkGoalAsCompleted(line.ProductType);
            CountLaunch(name);
            // Saved after the row, the payment and the launch count, so that the save holds all
            // three.
            GameManager.SaveGame();
            CloseButton();
            // The pictures are kept before the shops refresh, because ProductLook.Of shows a
            // product's own picture only if its file exists.
            if (Design.hasLogo)
                Design.Keep(product);
            WebStoreUI.instance?.RefreshData();
            ShopUI.instance?.ShowProducts();
        }
    }

    public void CloseButton() => Shell.Leave(this);

    /// <summary>
    /// Receives the picture that ProductDesign.AddLogo asked for. Setting it redraws the product.
    /// </summary>
    public void UpdateLogo(Picture picked) => Design.Logo = picked;

    protected override void Created()
    {
        instance = this;
        line = MerchRules.LineOf(UIMaster.SelectedProductLine);
        launchCost = ManagerDiscount.Apply(line.LaunchCost);
        Design = new ProductDesign(line.ProductType ?? "", Object);
        // Kept for the Back button, which compares it with the field to tell whether the player
        // typed a name.
        var proposed = FreeName();
        ProductName = new UiInput(nameof(ProductName), Object) { MaxLength = 40, Text = proposed };
        ProductType = new UiText(nameof(ProductType), Object) { Text = line.ProductType ?? "" };
        LaunchCost = new UiText(nameof(LaunchCost), Object) { Text = UIMaster.Dollars(launchCost) };
        PricePerUnit = new UiText(nameof(PricePerUnit), Object) { Text = MerchRules.Price(line.SetPrice) };
        Stock = new UiText(nameof(Stock), Object)
        {
            Text = "The first 100 are included." + (line.hasTourSales ? "" : " You can't sell it at your shows.")
        };
        Outlook = new UiText(nameof(Outlook), Object);
        SellPrice = new UiInput(nameof(SellPrice), Object) { Filter = NumericInputValidator.ValidateInput };
        // Added only once Design and Outlook exist, since TellOutlook uses both.
        SellPrice.Changed.Add(_ => TellOutlook());
        Price = MerchRules.ProposedPrice(line);
        Minus = Object.AddButton(nameof(Minus), "Less", () => Price -= MerchRules.PriceStep);
        Plus = Object.AddButton(nameof(Plus), "More", () => Price += MerchRules.PriceStep);
        if (line.isRelease)
            albums = MerchRules.Albums();
        SelectAlbum = new UiDropDown(nameof(SelectAlbum), Object)
        {
            Options = [NoAlbum, .. albums.Select(album => album.Title ?? "")], Active = line.isRelease
        };
        SelectAlbum.Changed.Add(chosen =>
        {
            // Undoes the shift made by the first option: choice 1 is albums[0], and choice 0
            // clears the sleeve.
            Design.Album = chosen < 1 ? null : albums[chosen - 1];
            TellOutlook();
        });
        AddDistribution();
        Launch = Object.AddButton(nameof(Launch), "Launch Product", AddProductButton);
        Back = Object.AddButton(nameof(Back), "", () => Shell.LeaveWriting(ProductName.Text != proposed, CloseButton));
    }

    private void AddDistribution()
    {
        // The store counts as full when the active products reach the limit of the web store's
        // level; its own toggle is then disabled. Without a Didazoz contract the choice is hidden
        // and Revuduze stays on, so Insert stores false for isDidazozExclusive.
        var (hasDidazoz, isStoreFull) =
            (ContractManager.hasDidazozMerch(), MerchRules.ActiveProducts >= MerchRules.MostProducts(GameManager.currentWebstoreLevel));
        Distribution = new UiElement(nameof(Distribution), Object) { Active = hasDidazoz };
        RevuduzeToggle = new UiToggle(nameof(RevuduzeToggle), Distribution)
        {
            Text = "Revuduze", Group = Distribution, IsOn = !hasDidazoz, Enabled = !isStoreFull
        };
        DidazozToggle = new UiToggle(nameof(DidazozToggle), Distribution) { Text = "Didazoz", Group = Distribution, IsOn = hasDidazoz };
    }

    /// <summary>
    /// Insert stores this with the product, and the stock list later judges the selling price
    /// against the stored value.
    /// </summary>
    private float MarketValue => MerchRules.WorthOf(line);

    private void TellOutlook()
    {
        var reason = MerchRules.WhyNot(line, Price);
        // The first case that fits wins, from no sales at all down to mere advice, so their order
        // matters. An album with a standing of 0.4 reads as 40%. The best price is rounded down to
        // a whole step: with a step of 0.5, 23.7 would become 23.5, and it is named only if it is
        // above the current price.
        Outlook.Text = PlayerActions.PriceFactor(Price, MarketValue) switch
        {
            <= 0 => "Nobody will buy it at this price. " + reason,
            _ when MerchRules.IsHardToSell(Price, MarketValue) => "It will hardly sell at this price. " + reason,
            _ when MerchRules.IsAtLoss(Price, line.SetPrice) => MerchRules.WhatIsLeft(Price, line.SetPrice),
            _ when Design.Album is { } album && PlayerActions.StandingOf(album) is < 1 and var part => $"Only {100 * part:0}% as many fans as usual would buy this album.",
            _ when MerchRules.WhatIsLeft(Price, line.SetPrice) is { Length: > 0 } left => left,
            _ => MathF.Floor(MerchRules.BestPrice(line) / MerchRules.PriceStep) * MerchRules.PriceStep is var best && best > Price
                ? $"A higher price earns more, up to about {MerchRules.Price(best)}." : ""
        };
    }

    /// <summary>
    /// Retired products count too, as isActive isn't asked for, while product lines don't. Names
    /// must be unique because ProductInfo finds and retires products by name.
    /// </summary>
    private static bool IsTaken(string name) =>
        Db.ExecuteScalar<int>("SELECT COUNT(*) FROM merchinventory WHERE isProduct = true AND ProductName = ?", name) > 0;

    private string FreeName()
    {
        var name = $"{GameManager.bandName} {line.ProductType}";
        // Tries the plain name, then the same with 2, 3 and so on. The sequence is lazy, so it
        // queries the database once per candidate and stops at the first free one.
        return Enumerable.Range(2, int.MaxValue - 2).Select(number => $"{name} {number}").Prepend(name).First(free => !IsTaken(free));
    }

    private int Insert(string name)
    {
        var known = MerchRules.Popularity;
        // Demand is drawn within 15 points of the popularity, cut to 0 to 100 and scaled to a
        // fraction: a popularity of 90 gives bounds of 75 and 100, thus 0.75 to 1.
        var demand = Rand.Real(Math.Max(known - 15, 0), Math.Min(known + 15, 100)) / 100;
        // The values must follow the order of the columns. The launch cost goes in twice, as the
        // first part of TotalCost and as LaunchCost, and pays for the 100 units that are both
        // purchased and remaining.
        Db.Execute("""
            INSERT INTO merchinventory (ProductName, ProductType, isProductLine, TotalCost, Price, SetPrice, UnitsSold, PurchasedInventory, RemainingInventory, isUnlocked, isProduct,
                isSpecialEdition, StoreLevel, Popularity, Demand, hasTourSales, MarketValue, isActive, LaunchCost, isRelease, hasLogo, DiscRowid, isDidazozExclusive)
            VALUES (?, ?, false, ?, ?, ?, 0, 100, 100, true, true, false, ?, ?, ?, ?, ?, true, ?, ?, ?, ?, ?)
            """, name, line.ProductType, launchCost, (decimal)line.SetPrice, (decimal)Price, line.StoreLevel,
            (decimal)line.Popularity, (decimal)demand, line.hasTourSales, (decimal)MarketValue, launchCost, line.isRelease,
            Design.hasLogo, line.isRelease ? albums[SelectAlbum.Selected - 1].DiscID : null, DidazozToggle.IsOn);
        // Must come straight after the insert, before another one changes the last row id.
        return (int)Db.getLastInsertRowId();
    }

    private static void CountLaunch(string name)
    {
        var launches = PublicOpinionsManager.opinionData.launchProductEvents;
        launches.Add(new LaunchProductEvent(name, GameManager.weekTotal));
        // In week 50 the launches of weeks 39 to 50 count, since the week must be above 38.
        var recent = launches.Where(launch => launch.week > GameManager.weekTotal - LaunchWeeks).Select(launch => launch.product).Distinct().Count();
        // Returning here keeps the launches for the next count. They are cleared only once the
        // opinion is added, so another one takes four new launches.
        if (recent < ManyLaunches || !GameManagerAdvancedSettings.ArePublicOpinionsEnabled)
            return;
        PublicOpinionsManager.AddOpinion(new EntrepreneurOpinion());
        launches.Clear();
    }
}
