namespace KEL;

/// <summary>The legacy list of activities, built anew for one level at a time. Choices made outside the hub go on here.</summary>
public sealed class ActivityMenu : SceneComponent
{
    /// <summary>On the first level back leads home; deeper the menu itself goes up.</summary>
    private static readonly ButtonIdentity home = new("Main", "Home");

    private static readonly ButtonIdentity gameView = new("Main", "GameView");

    private MenuPath path = new();

    public static ActivityMenu? instance { get => field.OrNone(); private set; }

    public UiElement itemsMenu { get; private set; } = null!;
    public UiButton BackButton_Activities { get; private set; } = null!;

    /// <summary>What the player sees of it.</summary>
    public ActivityListViewModel List { get; private set; } = null!;

    public void Show(int level, MenuPath path)
    {
        this.path = path;
        UIMaster.ClearActiveItem();
        foreach (var entry in itemsMenu.Children)
            entry.DestroyNow();
        List.Show(level, UIMaster.menuLink, path, TitleOf(level), activity => new ActivityButton(activity, itemsMenu)
        {
            Identity = activity.Row is { lastMenu: true, DaysToIncrease: > 0, Tag: not "Buy Song" } && activity.Decides == "" && !Purse.Own.IsDear(activity.Price)
                ? gameView : null,
        });
        Log.Info("Menu Count:" + List.Activities.Count);
        BackButton_Activities.Identity = level < 2 ? home : null;
        UIMaster.currentMenuLevel = level;
    }

    public void GoBackActivities()
    {
        if (BackButton_Activities.Identity == home)
            return;
        Log.Info("currentMenuLevel:" + UIMaster.currentMenuLevel);
        var level = --UIMaster.currentMenuLevel;
        if (level == 2 && ActivityRules.Ask("", UIMaster.menuLink, rule => rule.GoesBack) is { } goBack)
            goBack(path.Choice);
        else
            Show(level, path);
    }

    protected override void Created()
    {
        instance ??= this;
        itemsMenu = new UiElement(nameof(itemsMenu), Object);
        BackButton_Activities = new UiButton(nameof(BackButton_Activities), Object) { Identity = home };
        BackButton_Activities.Clicked.Add(GoBackActivities);
        List = new ActivityListViewModel { GoBackCommand = new DelegateCommand(() => BackButton_Activities.Press()) };
    }

    /// <summary>The choice that led to a level; on a tour the regions follow the branch itself.</summary>
    private string TitleOf(int level) => (level, UIMaster.menuLink) switch
    {
        (3, not "Tour") or (4, _) => path.Choice,
        ( > 4, _) => path.SecondChoice,
        var (_, link) => Catalogue.ExecuteScalar<string>("SELECT Desc FROM menulevels WHERE Level = 1 AND FirstLink = ?", link) ?? link,
    };
}

public sealed class ActivityButton : UiButton
{
    public ActivityButton(Activity activity, SceneObject menu) : base("Activity", menu)
    {
        Text = activity.Title;
        Enabled = activity.Obstacle is null;
        var item = Add<Item>();
        activity.Fill(item);
        Clicked.Add(() => Purse.Own.AskFirst(activity.Label, activity.Row.lastMenu ? activity.Price : 0, activity.IsFree ? "Go ahead" : "Book it", item.ProcessItem, activity.Decides));
        Lock = new UiButton(nameof(Lock), this) { Active = !Enabled, Text = activity.Obstacle ?? "" };
        Lock.Clicked.Add(item.Locked);
    }

    /// <summary>Lies over an activity that can't be chosen; a press tells why.</summary>
    public UiButton Lock { get; }
}
