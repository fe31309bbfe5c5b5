using System.Collections;
using System.Globalization;

namespace KEL;

/// <summary>All that can be bought for cash: clothes, instruments, and homes by the week.</summary>
[PopupTemplate("ShopManager")]
public sealed class ShopManager : SceneComponent
{
    private const string All = "All";
    private const int Places = 7;

    private KELDressingThumbnails? pictures;
    private Routine? drawing;

    public static ShopManager? instance { get => field.OrNone(); private set; }

    /// <summary>What hangs beside the artist of all that is listed and not theirs yet: the dearest thing, then the first ones.</summary>
    public UiImage[] Rail { get; private set; } = [];

    /// <summary>What the first thing on the rail costs.</summary>
    public UiText DearestPrice { get; private set; } = null!;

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
        foreach (var entry in ShopContainer.Children) entry.DestroyNow();
        var owned = Db.Query<string>("SELECT ItemTitle FROM Inventory").ToHashSet();
        foreach (var item in Catalogue.Query<ShopItems>("SELECT * FROM ShopItems WHERE ? IN (Category, ?) ORDER BY Category = 'Home', ShopID", CategoryMenu.Caption, All))
        {
            var entry = new ShopEntry(item, owned.Contains(item.ItemTitle ?? ""), ShopContainer);
            entry.Button.Clicked.Add(() => (item.Category == "Home" ? (Action<SceneObject>)Purchase : PurchaseClothing)(entry.Button));
        }
        drawing?.Stop();
        drawing = Run(Picture([.. ShopContainer.Children.OfType<ShopEntry>()]));
    }

    /// <summary>Rents a home. It is asked for here as in the list of homes.</summary>
    public void Purchase(SceneObject button) => ShopItem.Purchase(button);

    public void PurchaseClothing(SceneObject button)
    {
        var item = ShopItem.Of(button);
        Db.Execute("INSERT INTO Inventory (ItemTitle, Category) VALUES (?, ?)", item.title, item.category);
        Attributes.AddToHappiness(item.happiness);
        Attributes.AddToMoney(-item.basecost, "Clothing");
        AchievementManager.playerStats.hasBoughtNewClothing = true;
        SaveCharacter.OfPlayer?.EquipClothing(item.title, item.category, false, false);
        UIMaster.updateHeaderUI();
        GameManager.SaveGame();
        LoadPanels();
    }

    protected override void Destroyed() => pictures?.Dispose();

    /// <summary>Draws a picture a frame, so that nobody waits for them: first what hangs beside the artist, then the list.</summary>
    private IEnumerator Picture(ShopEntry[] entries)
    {
        if (SaveCharacter.OfPlayer is not { } rig) yield break;
        pictures ??= new(rig);
        var wardrobe = rig.GetAllClothingItems().DistinctBy(item => item.Name).ToDictionary(item => item.Name);
        entries = [.. entries.Where(entry => !entry.IsHome && PartsOf(entry).Count > 0)];
        var dearest = entries.Where(entry => !entry.IsOwned && !wardrobe[entry.Title].IsAccessory).MaxBy(entry => entry.Item.basecost);
        // One of each kind, then the next of each. Nobody hangs up an instrument.
        var others = entries.Where(entry => !entry.IsOwned && entry != dearest && entry.Item.category != "Instrument").GroupBy(entry => entry.Item.category).SelectMany(kind => kind.Index()).OrderBy(entry => entry.Index).Select(entry => entry.Item);
        ShopEntry[] offered = dearest is null ? [.. others] : [dearest, .. others];
        DearestPrice.Text = dearest?.PurchasePrice ?? "";
        for (var place = 0; place < Rail.Length; place++)
        {
            Rail[place].Picture = place < offered.Length ? Draw(offered[place], isOffered: true)?.Picture : null;
            yield return null;
        }
        foreach (var entry in entries)
        {
            entry.Picture = Draw(entry, isOffered: false);
            yield return null;
        }

        List<SceneObject> PartsOf(ShopEntry entry) => !wardrobe.TryGetValue(entry.Title, out var item) ? []
            : !item.GenderSpecific ? item.SceneObjects : Attributes.gender == "Male" ? item.MaleVariant : item.FemaleVariant;

        ImageSource? Draw(ShopEntry entry, bool isOffered) => pictures.Get(entry.Title + isOffered, new()
        {
            Parts = [.. PartsOf(entry)], Materials = wardrobe[entry.Title].Materials, SingleMaterialIndex = entry.Title.Contains("Tuxedo") ? 1 : 0, IsOffered = isOffered
        });
    }

    protected override void Created()
    {
        instance ??= this;
        Rail = [.. Enumerable.Range(0, Places).Select(_ => new UiImage("", Object))];
        DearestPrice = new UiText(nameof(DearestPrice), Object);
        ShopMoneyText = new UiText(nameof(ShopMoneyText), Object);
        CategoryMenu = new UiDropDown("Category Menu", Object) { Options = [All, .. Catalogue.Query<string>("SELECT Category FROM ShopItems GROUP BY Category ORDER BY Category = 'Home', MIN(ShopID)")] };
        CategoryMenu.Changed.Add(_ => LoadPanels());
        ShopContainer = new UiElement(nameof(ShopContainer), Object);
        Back = Object.AddButton(nameof(Back), "", () => Shell.Leave(this));
        LoadPanels();
    }
}

public sealed class ShopEntry : UiElement
{
    private static readonly Dictionary<string, string> icons = new()
    {
        ["Shirt"] = "shirt", ["Pants"] = "socks", ["Tuxedo"] = "user-tie", ["Dress"] = "person-dress", ["Accessories"] = "gem", ["Instrument"] = "guitar"
    };

    public ShopEntry(ShopItems item, bool isOwned, SceneObject list) : base(item.ItemTitle ?? "", list)
    {
        (IsHome, IsOwned) = (item.Category == "Home", isOwned);
        (Title, ItemPhoto) = (item.ItemTitle ?? "", item.PhotoImage ?? "");
        Icon = icons.GetValueOrDefault(item.Category ?? "", "bag-shopping");
        Colour = (item.ShirtColor ?? item.PantsColor) is { Length: >= 6 } colour ? "#" + colour[..6] : null;
        PurchasePrice = "$" + item.BaseCost.ToString("n0", CultureInfo.InvariantCulture) + (IsHome ? " per week" : "");
        Item = Add<ShopItem>(entry => entry.Offer(item));
        Button = new UiButton(nameof(Button), this)
        {
            Text = isOwned ? "Purchased" : IsHome ? "Rent" : "Buy",
            Enabled = !isOwned && Attributes.money >= item.BaseCost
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
