namespace KEL;

/// <summary>The homes that can be rented; the one the player lives in is on.</summary>
[PopupTemplate("Home")]
public sealed class Home : SceneComponent
{
    public static Home? instance { get => field.OrNone(); private set; }

    /// <summary>Holds a <see cref="HomeRow"/> for each home.</summary>
    public UiElement HomeContainer { get; private set; } = null!;

    /// <summary>The place of the home that is chosen in the list.</summary>
    public UiText ChosenPlace { get; private set; } = null!;

    public UiButton Back { get; private set; } = null!;

    public void LoadHomes()
    {
        var current = PlayerActions.GetHome();
        foreach (var row in HomeContainer.Children)
            row.DestroyNow();
        foreach (var home in Catalogue.Query<ShopItems>("SELECT * FROM ShopItems WHERE Category = ?", "Home"))
            new HomeRow(home, HomeContainer).Set(home.ItemTitle == current, quietly: true);
        ChosenPlace.Text = UIMaster.PlaceOf(current);
    }

    protected override void Created()
    {
        instance ??= this;
        HomeContainer = new UiElement(nameof(HomeContainer), Object);
        ChosenPlace = new UiText(nameof(ChosenPlace), Object);
        Back = Object.AddButton(nameof(Back), "", () => Shell.Leave(this));
        LoadHomes();
    }
}

public sealed class HomeRow : UiToggle
{
    public HomeRow(ShopItems home, SceneObject list) : base(home.ItemTitle ?? "", list)
    {
        (Group, Text, Photo) = (list, home.ItemTitle ?? "", home.PhotoImage ?? "");
        Cost = "-$" + home.BaseCost.ToString("n0");
        Item = Add<ShopItem>(item => item.Offer(home));
        Clicked.Add(() =>
        {
            Home.instance?.ChosenPlace.Text = Photo;
            ShopItem.Purchase(this);
        });
    }

    public ShopItem Item { get; }
    public string Photo { get; }

    /// <summary>Of a week.</summary>
    public string Cost { get; }
}
