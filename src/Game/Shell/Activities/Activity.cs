namespace KEL;

/// <summary>One entry of the activity menu as the player finds it now: its price, and what stands in its way.</summary>
/// <param name="path">What the player chose on the way to it.</param>
public sealed class Activity(menulevels row, MenuPath? path = null)
{
    /// <summary>Whoever presses one picture too far is home again soon.</summary>
    private const int MostWeeksUnasked = 2;

    public menulevels Row => row;
    public MenuPath Path { get; } = path ?? new();
    public string Title => row.Desc ?? "";

    /// <summary>What the player reads.</summary>
    public string Label => ActivityRules.Ask(Title, row.Tag, rule => rule.Label)?.Invoke(Title) ?? Title;

    public int Price { get; set; }

    /// <summary>Why it can't be chosen; none when it can.</summary>
    public string? Obstacle { get; set; }

    /// <summary>What waits there, or from how much on it costs; none when there is nothing to say.</summary>
    public string? Detail { get; set; }

    /// <summary>What it decides beside the money, among or after others that only lead on; empty where it isn't asked.</summary>
    public string Decides => ActivityRules.Ask(Title, row.Tag, rule => rule.Decides)?.Invoke()
        ?? (ActivityRules.WeeksOf(row) is > MostWeeksUnasked and var weeks && ActivityRules.IsNew(row.Tag + Title)
            ? $"You'll be busy until {GameCalendar.Today.AddDays(7 * weeks - 1):MMMM d}." : "");

    public bool IsFree => Price < 1;
    public string PriceText => IsFree ? "" : UIMaster.Dollars(Price);

    public string DurationText => row.lastMenu && ActivityRules.Ask(Title, row.Tag, rule => rule.Duration) is { } duration ? duration(row) : LengthText;

    /// <summary>What it will probably bring into the player's pocket; none where nobody is paid.</summary>
    public float? Earned => row.lastMenu ? ActivityRules.Ask(Title, row.Tag, rule => rule.Earns)?.Invoke(Path, row) : null;

    private string LengthText => (row.DaysToIncrease, row.DaysToIncrease / 7) switch
    {
        ( < 1, _) => "",
        (1, _) => "1 day",
        (var days, 0) => $"{days} days",
        (_, 1) => "1 week",
        var (_, weeks) => $"{weeks} weeks",
    };

    /// <summary>The player has chosen it: the week begins.</summary>
    public void Begin()
    {
        UIMaster.ClearActiveItem();
        var item = new SceneObject("ActivityItem", UIMaster.ActiveButton).Add<Item>();
        Fill(item);
        try
        {
            item.ProcessItem();
        }
        catch
        {
            ActivityRules.GiveUpDue();
            UIMaster.RefreshHomeEntries();
            throw;
        }
    }

    /// <summary>Hands it to the turn.</summary>
    public void Fill(Item item)
    {
        item.ItemDescription = Title;
        item.menuLink = row.FirstLink ?? "";
        item.ItemTag = row.Tag;
        item.Path = Path;
        (item.lastMenu, item.finalEvent, item.firstEvent) = (row.lastMenu, row.finalEvent, row.firstevent);
        item.DaysToIncrease = row.DaysToIncrease;
        (item.AddToHealth, item.AddToCreativity, item.AddToHappiness, item.AddToMoney) = (row.Health, row.Creativity, row.Happiness, row.Money);
        item.tVar = row.tVar;
        item.ItemCost = -Price;
        item.lockedMessage = Obstacle ?? "";
        item.messageList = Catalogue.Query<string>("SELECT Message FROM curevents WHERE Tag = ?", row.Tag);
    }
}
