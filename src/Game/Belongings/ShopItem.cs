namespace KEL;

/// <summary>What an entry of the homes list or of the shop offers. Renting a home begins and ends here.</summary>
public sealed class ShopItem : SceneComponent
{
    /// <summary>Who can pay for longer needn't reckon.</summary>
    private const int WeeksToTell = 12;

    public string title { get; private set; } = "";
    public string category { get; private set; } = "";
    public string description { get; private set; } = "";

    /// <summary>For a home the rent of a week.</summary>
    public float basecost { get; private set; }

    public float happiness { get; private set; }

    /// <summary>What it does for the player, behind the icon of the meter; empty where it does nothing.</summary>
    public string HealthGain { get; private set; } = "";
    public string CreativityGain { get; private set; } = "";
    public string HappinessGain { get; private set; } = "";

    /// <summary>What an instrument is really bought for; empty for all else, for whoever gives no shows, and while the artist has one: a second adds nothing.</summary>
    public string ShowGain { get; private set; } = "";

    /// <summary>Whoever has run out of money can still move to something cheaper, and owe its first week.</summary>
    internal bool IsInReach => Attributes.CanPay(basecost) || category == "Home" && basecost < RentOf(PlayerActions.GetHome());

    public UiEvent OnClickYesHome { get; } = new();
    public UiEvent OnClickNoHome { get; } = new();

    internal void Offer(ShopItems item)
    {
        (title, category, description) = (item.ItemTitle ?? "", item.Category ?? "", item.Description ?? "");
        (basecost, happiness) = (item.BaseCost, item.Happiness);
        (HealthGain, CreativityGain, HappinessGain) = (Gain(item.Health), Gain(item.Creativity), Gain(item.Happiness));
        ShowGain = category == "Instrument" && AchievementManager.playerStats.IsOnStage && LiveBand.Gear == 0 ? "<sprite=0> better shows" : "";
        OnClickYesHome.Add(() => ConfirmPurchase(Object));
        OnClickNoHome.Add(CancelPurchase);
    }

    /// <summary>Asks whether the player wants to move.</summary>
    public static void Purchase(SceneObject button)
    {
        var home = Of(button);
        if (home.title == PlayerActions.GetHome())
            return;
        if (!home.IsInReach)
        {
            UIMaster.ShowPopupNoPause("Not Enough Cash", $"You don't have enough money for the {home.title.ToLowerInvariant()}.");
            Home.instance?.LoadHomes();
            return;
        }
        var rent = home.basecost.ToString("n0");
        var asked = NextStage.HomeAskedFor(home.basecost) is { } least
            ? $"\n\nYour next career stage asks for {least.WithArticle()} or a better home. You can move back once everything else is done."
            : NextStage.IsHomeForLater(home.title) ? "\n\nYou need a home like this for your next career stage, but only once everything else is done." : "";
        var left = Attributes.money - home.basecost;
        var due = left < 0 ? ""
            : left < home.basecost ? $" That leaves {UIMaster.Dollars(left)}, and the next rent is due on Sunday."
            : left < WeeksToTell * home.basecost ? $" That leaves enough for {(int)(left / home.basecost)} week(s) of rent.".WithPlurals()
            : "";
        Shell.Question($"Rent {home.title}?",
            $"Are you sure you wish to rent the {home.title.ToLowerInvariant()}? It will cost ${rent} upfront and then ${rent} each week.{due}{asked}",
            "Yes", "No", home.OnClickYesHome.Raise, home.OnClickNoHome.Raise);
    }

    /// <summary>The player moves, and pays the first week.</summary>
    public static void ConfirmPurchase(SceneObject button)
    {
        var home = Of(button);
        var rentBefore = RentOf(PlayerActions.GetHome());
        PlayerActions.MoveTo(home.title);
        Attributes.AddToMoney(-home.basecost, Finances.Home);
        StatsHooks.Tell(new HomeRented(home.title, home.basecost, rentBefore));
        PlayerActions.SetLocationPhoto("Home");
        Home.instance?.LoadHomes();
        ShopManager.instance?.LoadPanels();
        GameManager.SaveGame();
    }

    public static void CancelPurchase() => Home.instance?.LoadHomes();

    /// <summary>The entry that a button belongs to.</summary>
    internal static ShopItem Of(SceneObject button)
    {
        for (var above = button; above is not null; above = above.Parent)
        {
            if (above.Get<ShopItem>() is { } item)
                return item;
        }

        throw new ArgumentException($"\"{button.Name}\" belongs to nothing that is for sale.");
    }

    /// <summary>What a home costs a week.</summary>
    internal static float RentOf(string home) => Catalogue.ExecuteScalar<float?>("SELECT BaseCost FROM ShopItems WHERE ItemTitle = ? LIMIT 1", home) ?? 0;

    private static string Gain(float value) => value switch
    {
        > 0 => $"<sprite=0> +{value}",
        < 0 => $"<sprite=0> {value}",
        _ => ""
    };
}
