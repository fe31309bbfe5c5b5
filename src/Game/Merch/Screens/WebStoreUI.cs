/*
 * Shows the web store in one of three templates, which UIMaster.ShowRevuDuze picks by the plan's
 * level. Created builds the header, the buttons and an empty list, and RefreshData then fills the
 * list from the database. The level is read only while the screen is being made, so a change of
 * plan shows once the store is opened anew. The colour lives in UIMaster, and a picture is picked
 * through ImageController's static fields.
 */
namespace KEL;

/// <summary>The player's own web store, with all that was ever sold there.</summary>
[PopupTemplate("revuduze", Layer = "Foreground")]
[PopupTemplate("revuduzelevel2", Layer = "Foreground")]
[PopupTemplate("revuduzelevel3", Layer = "Foreground")]
public sealed class WebStoreUI : SceneComponent
{
    public static WebStoreUI? instance { get => field.OrNone(); private set; }

    /// <summary>
    /// Passed along for the header and the background alike, both when loading and when picking.
    /// </summary>
    private const int HeaderSide = 1500;

    public UiText BandNameText { get; private set; } = null!;

    /// <summary>The player's own pictures; until there are any, the store looks as its plan has it.</summary>
    public UiImage ProfileHeader { get; private set; } = null!;

    public UiImage ProfileBackground { get; private set; } = null!;
    /// <summary>
    /// Clamped, so that a level of 0 still names the first store's picture.
    /// </summary>
    public string DefaultHeader { get; } = StorePlan.PictureOf(Math.Clamp(GameManager.currentWebstoreLevel, 1, 3));
    public string DefaultBackground { get; } = GameManager.currentWebstoreLevel == 3 ? "store-ground" : "";
    public UiButton HeaderButton { get; private set; } = null!;

    /// <summary>Only the largest store has a background.</summary>
    public UiButton BackgroundButton { get; private set; } = null!;

    /// <summary>Holds a <see cref="StoreProduct"/> for each product, those on sale first.</summary>
    public UiElement Products { get; private set; } = null!;

    public bool IsEmpty => Products.Children.Count == 0;

    /// <summary>The name of the product pressed last.</summary>
    public string SelectedProduct { get; private set; } = "";

    /// <summary>From the second plan on the store has a colour of its own.</summary>
    public UiButton Colour { get; private set; } = null!;

    public UiButton Upgrade { get; private set; } = null!;
    public UiButton ShoppingCart { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <summary>
    /// Throws away the rows and makes new ones, so that a changed product, price or colour shows
    /// up. Retired products are listed too, after the active ones.
    /// </summary>
    public void RefreshData()
    {
        foreach (var row in Products.Children)
            row.DestroyNow();
        // In SQLite the star alone leaves out an implicit rowid, so it is asked for by name.
        foreach (var product in Db.Query<MerchInventory>("SELECT rowid AS rowid, * FROM merchinventory WHERE isProduct = true ORDER BY isActive DESC"))
        {
            new StoreProduct(product, Products).Clicked.Add(() =>
            {
                // Set before the product's screen opens, so that the name is already there when
                // that screen is built.
                SelectedProduct = product.ProductName ?? "";
                Shell.Open<ProductInfo>();
            });
        }
    }

    public void GetProfileHeader() => Pick("Webstore_Header", ProfileHeader);
    public void GetProfileBackground() => Pick("Webstore_BG", ProfileBackground);

    public void ShowColorPicker() => UIMaster.ShowColorPicker(ChangeColor);

    /// <summary>
    /// Runs once a colour has been taken in the picker, when selectedColor holds it. The list is
    /// rebuilt because a StoreProduct reads its tint only when it is made, and the game is saved
    /// after both values are set.
    /// </summary>
    public void ChangeColor()
    {
        (UIMaster.webColor, UIMaster.webHasColor) = (UIMaster.selectedColor, true);
        BandNameText.Color = UIMaster.webColor;
        RefreshData();
        GameManager.SaveGame();
    }

    public void ShowUpgradeModal()
    {
        // The store leaves first; closing the plans opens it again with the template of the level
        // the player then has.
        Shell.Leave(this);
        Shell.Open<UpgradeWebstore>();
    }

    public void ClickShoppingCart()
    {
        Shell.Leave(this);
        // The shop's own back button gets a second action that returns here. ShopUI makes Back in
        // Created, so this has to run after that.
        Shell.Open<ShopUI>(setUp: shop => shop.Back.Clicked.Add(UIMaster.ShowRevuDuze));
    }

    protected override void Created()
    {
        // The newest store takes over here, while the shop and the plans keep an instance they
        // already have.
        instance = this;
        BandNameText = new UiText(nameof(BandNameText), Object) { Text = GameManager.bandName, Color = UIMaster.webHasColor ? UIMaster.webColor : Rgba.White };
        var hasBackground = GameManager.currentWebstoreLevel == 3;
        ProfileHeader = new UiImage(nameof(ProfileHeader), Object);
        ProfileBackground = new UiImage(nameof(ProfileBackground), Object);
        ImageController.LoadImage(ImageController.PathOf("Merch/header.png"), HeaderSide, ProfileHeader);
        if (hasBackground)
            ImageController.LoadImage(ImageController.PathOf("Merch/background.png"), HeaderSide, ProfileBackground);
        HeaderButton = Object.AddButton(nameof(HeaderButton), "Change Header", GetProfileHeader);
        BackgroundButton = Object.AddButton(nameof(BackgroundButton), "Change Background", GetProfileBackground);
        // The button is made at each level and only hidden below the third, so the property is set
        // either way.
        BackgroundButton.Active = hasBackground;
        Colour = Object.AddButton(nameof(Colour), "Choose Color", ShowColorPicker);
        Colour.Active = GameManager.currentWebstoreLevel > 1;
        Products = new UiElement(nameof(Products), Object);
        Upgrade = Object.AddButton(nameof(Upgrade), "Change Plan", ShowUpgradeModal);
        ShoppingCart = Object.AddButton(nameof(ShoppingCart), "Order Merch", ClickShoppingCart);
        Back = Object.AddButton(nameof(Back), "", () => Shell.Leave(this));
        // Needs Products, so it comes after the elements are made.
        RefreshData();
    }

    /// <summary>
    /// The key and the save flag are shared static state, so they are set before the picking
    /// starts.
    /// </summary>
    private static void Pick(string key, UiImage image)
    {
        (ImageController.CurrImage, ImageController.Save) = (key, true);
        ImageController.PickImage(HeaderSide, image);
    }
}

/// <summary>
/// A product as the store shows it, copied from its row when made; later changes to the row need a
/// RefreshData.
/// </summary>
public sealed class StoreProduct : UiButton
{
    public StoreProduct(MerchInventory product, SceneObject list) : base(product.ProductName ?? "", list)
    {
        Text = product.ProductName ?? "";
        ItemImage = ProductLook.Of(product);
        ProductType = TypeOf(product);
        Tint = UIMaster.webHasColor ? UIMaster.webColor : Rgba.White;
        Price = MerchRules.Price(product.SetPrice);
    }

    public ProductLook ItemImage { get; }
    public string ProductType { get; }
    public string Price { get; }

    /// <summary>
    /// Being retired outweighs being sold out: a retired shirt with none left reads "Shirt (Retired
    /// Product)".
    /// </summary>
    internal static string TypeOf(MerchInventory product) =>
        product.ProductType + (!product.isActive ? " (Retired Product)" : product.RemainingInventory < 1 ? " (Sold Out)" : "");
}
