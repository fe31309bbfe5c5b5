/*
 * Sells the catalogue's goods and homes for cash. LoadPanels throws the whole list away and builds
 * it anew from ShopItems and Inventory, when the shop is created, when the category changes and
 * after a purchase or a move. A click on an entry's button takes one of two ways:
 * ShopItem.Purchase for a home, which comes back to LoadPanels through instance once the player
 * has moved, or PurchaseClothing for the rest, after Purse.Own.AskFirst.
 */
namespace KEL;

/// <summary>All that can be bought for cash: clothes, instruments, and homes by the week.</summary>
[PopupTemplate("ShopManager")]
public sealed partial class ShopManager : SceneComponent
{
    /// <summary>
    /// Serves both as a choice in the menu and as the value that the query in LoadPanels compares
    /// with, so the two must stay the same.
    /// </summary>
    private const string All = "All";

    public static ShopManager? instance { get => field.OrNone(); private set; }

    public UiText ShopMoneyText { get; private set; } = null!;

    /// <summary>What is listed: everything, or one category.</summary>
    public UiDropDown CategoryMenu { get; private set; } = null!;

    /// <summary>Holds a <see cref="ShopEntry"/> for each thing that is listed.</summary>
    public UiElement ShopContainer { get; private set; } = null!;

    public UiButton Back { get; private set; } = null!;

    /// <summary>Homes, which have a list of their own, come last.</summary>
    public void LoadPanels()
    {
        ShopMoneyText.Text = UIMaster.Dollars(Attributes.money);
        foreach (var entry in ShopContainer.Children)
            entry.DestroyNow();
        var owned = Db.Query<string>("SELECT ItemTitle FROM Inventory").ToHashSet();
        // With the caption "Shirt" only rows of that category match; with "All" the second value
        // in the brackets matches whatever the row. The comparison with 'Home' sorts as 0 or 1,
        // which puts homes last.
        foreach (var item in Catalogue.Query<ShopItems>(
            "SELECT * FROM ShopItems WHERE ? IN (Category, ?) ORDER BY Category = 'Home', ShopID", CategoryMenu.Caption, All))
        {
            var entry = new ShopEntry(item, owned.Contains(item.ItemTitle ?? ""), ShopContainer);
            entry.Button.Clicked.Add(() =>
            {
                // ShopItem.Purchase puts its own question to the player, so a home skips AskFirst.
                if (entry.IsHome)
                    Purchase(entry.Button);
                else
                    Purse.Own.AskFirst(entry.Title, item.BaseCost, "Buy it", () => PurchaseClothing(entry.Button));
            });
        }
        // The earlier run was started for entries that have just been destroyed, so it ends before
        // the next begins.
        drawing?.Stop();
        drawing = Run(DrawPictures());
    }

    /// <summary>Rents a home. It is asked for here as in the list of homes.</summary>
    public void Purchase(SceneObject button) => ShopItem.Purchase(button);

    /// <summary>
    /// Takes all that is no home, instruments too. It tests neither cash nor ownership: the entry's
    /// button is disabled where either rules a purchase out.
    /// </summary>
    public void PurchaseClothing(SceneObject button)
    {
        var item = ShopItem.Of(button);
        Db.Execute("INSERT INTO Inventory (ItemTitle, Category) VALUES (?, ?)", item.title, item.category);
        Attributes.AddToHappiness(item.happiness);
        // A price of 40 goes in as -40, which AddToMoney books as an expense and takes no
        // manager's cut from.
        Attributes.AddToMoney(-item.basecost, Finances.Clothing);
        AchievementManager.playerStats.hasBoughtNewClothing = true;
        SaveCharacter.OfPlayer?.EquipClothing(item.title, item.category, false, false);
        // AddToMoney has saved already, but before the flag and the outfit changed.
        GameManager.SaveGame();
        // Comes last, since it destroys the entry that the button belongs to; the new one finds
        // the title in Inventory.
        LoadPanels();
    }

    protected override void Created()
    {
        // The test reads through the getter, so a shop that OrNone turns into null gives way to
        // this one.
        instance ??= this;
        Rail = [.. Enumerable.Range(0, RailPlaces).Select(_ => new UiImage("", Object))];
        (Dummy, DummyPrice) = (new UiImage(nameof(Dummy), Object), new UiText(nameof(DummyPrice), Object));
        ShopMoneyText = new UiText(nameof(ShopMoneyText), Object);
        CategoryMenu = new UiDropDown("Category Menu", Object)
        {
            Options = [All, .. Catalogue.Query<string>("SELECT Category FROM ShopItems GROUP BY Category ORDER BY Category = 'Home', MIN(ShopID)")]
        };
        CategoryMenu.Changed.Add(_ => LoadPanels());
        ShopContainer = new UiElement(nameof(ShopContainer), Object);
        Back = Object.AddButton(nameof(Back), "", () => Shell.Leave(this));
        // Needs the money text, the menu and the container, so all three are made first.
        LoadPanels();
    }
}

/// <summary>
/// One thing for sale as it stood when the list was built. Only Picture can change later, so a new
/// owner or a new balance shows once LoadPanels makes new entries.
/// </summary>
public sealed class ShopEntry : UiElement
{
    /// <summary>
    /// Keys are titles as well as categories.
    /// </summary>
    private static readonly Dictionary<string, string> icons = new()
    {
        ["Shirt"] = "shirt", ["Pants"] = "socks", ["Tuxedo"] = "user-tie", ["Dress"] = "person-dress", ["Accessories"] = "gem",
        ["Instrument"] = "guitar", ["Microphone"] = "microphone", ["Pop Headset"] = "headphones"
    };

    public ShopEntry(ShopItems item, bool isOwned, SceneObject list) : base(item.ItemTitle ?? "", list)
    {
        (IsHome, IsOwned) = (item.Category == "Home", isOwned);
        (Title, ItemPhoto) = (item.ItemTitle ?? "", item.PhotoImage ?? "");
        // The title goes before the category: a "Microphone" of the category "Instrument" gets the
        // microphone, not the guitar.
        Icon = icons.GetValueOrDefault(Title) ?? icons.GetValueOrDefault(item.Category ?? "", "bag-shopping");
        // Keeps six characters, so "FF8800FF" becomes "#FF8800"; anything shorter gives none.
        Colour = (item.ShirtColor ?? item.PantsColor) is { Length: >= 6 } colour ? "#" + colour[..6] : null;
        PurchasePrice = "$" + item.BaseCost.ToString("n0") + (IsHome ? " per week" : "");
        // Offer sets the price and category that IsInReach reads for the button below, so the
        // order matters.
        Item = Add<ShopItem>(entry => entry.Offer(item));
        Button = new UiButton(nameof(Button), this)
        {
            Text = isOwned ? "Purchased" : IsHome ? "Rent" : "Buy",
            Enabled = !isOwned && Item.IsInReach
        };
    }

    public ShopItem Item { get; }
    public string Title { get; }
    public string PurchasePrice { get; }
    public bool IsHome { get; }
    public bool IsOwned { get; }

    /// <summary>As it looks when it is worn; none until it is drawn, and for what nobody wears.</summary>
    public ImageSource? Picture { get; internal set => Change(ref field, value); }

    /// <summary>The name of its picture.</summary>
    public string ItemPhoto { get; }

    public string Icon { get; }

    /// <summary>None for what comes in no colour of its own.</summary>
    public string? Colour { get; }

    public UiButton Button { get; }
}
