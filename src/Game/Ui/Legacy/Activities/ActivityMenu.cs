/*
 * Builds the activity list for a level and leads back up through it. Show empties itemsMenu, asks
 * ActivityRules what the level and UIMaster.menuLink offer, and refills it with an ActivityButton
 * for each activity, after the cards that only the first level gets. Each button hands its
 * activity to an Item component, which handles the press. The depth is kept in
 * UIMaster.currentMenuLevel, which Show sets and GoBackActivities lowers before it calls Show or
 * opens a recording popup.
 */
namespace KEL;

/// <summary>The legacy list of activities, built anew for one level at a time.</summary>
public sealed class ActivityMenu : SceneComponent
{
    /// <summary>On the first level back leads home; deeper the menu itself goes up.</summary>
    private static readonly ButtonIdentity home = new("Main", "Home");

    private static readonly ButtonIdentity gameView = new("Main", "GameView");

    public static ActivityMenu? instance { get => field.OrNone(); private set; }

    public UiText infoText { get; private set; } = null!;
    public UiElement itemsMenu { get; private set; } = null!;
    public UiButton BackButton_Activities { get; private set; } = null!;

    public void Show(int level)
    {
        UIMaster.ClearActiveItem();
        foreach (var entry in itemsMenu.Children) entry.DestroyNow();
        var rules = new ActivityRules(level, UIMaster.menuLink);
        Log.Info("Menu Count:" + rules.Activities.Count);
        infoText.Text = rules.Notice ?? "";
        if (level < 2) AddCards();
        // A button gets the gameView identity if its row is marked lastMenu, except for Buy Song;
        // an activity without a row gets none.
        foreach (var activity in rules.Activities) _ = new ActivityButton(activity, itemsMenu) { Identity = activity.Row is { lastMenu: true, Tag: not "Buy Song" } ? gameView : null };
        // GoBackActivities reads this identity to tell the first level from the deeper ones.
        BackButton_Activities.Identity = level < 2 ? home : null;
        itemsMenu.Relayout();
        UIMaster.currentMenuLevel = level;
    }

    public void GoBackActivities()
    {
        if (BackButton_Activities.Identity == home) return;
        Log.Info("currentMenuLevel:" + UIMaster.currentMenuLevel);
        // Lowered before the choice is made: from level 3 of Recording it becomes 2, so a popup
        // opens in place of the menu; from level 2 it becomes 1 and Show(1) follows.
        var level = --UIMaster.currentMenuLevel;
        if (UIMaster.menuLink != "Recording" || level != 2) Show(level);
        else if (GameManager.preMenuVariable1 == "Collaborate on Written Songs") UIMaster.ShowSongSelectionFeaturesPopup("Written");
        else if (GameManager.preMenuVariable1 == "Demo") UIMaster.ShowDemoSelectionPopup();
        else UIMaster.ShowSongSelectionPopup();
    }

    /// <summary>Above the first activities: the way to another kind of career, and who waits for an answer.</summary>
    private void AddCards()
    {
        AddCard("Choose Your Path", UIMaster.TriggerCareerDecisionEvent);
        foreach (var invite in InviteEntryViewModel.Pending()) AddCard(invite.Title, invite.Open);

        void AddCard(string title, Action open) => new UiButton("Card", itemsMenu) { Text = title }.Clicked.Add(open);
    }

    protected override void Created()
    {
        instance ??= this;
        infoText = new UiText(nameof(infoText), Object);
        itemsMenu = new UiElement(nameof(itemsMenu), Object);
        BackButton_Activities = new UiButton(nameof(BackButton_Activities), Object) { Identity = home };
        BackButton_Activities.Clicked.Add(GoBackActivities);
    }
}

public sealed class ActivityButton : UiButton
{
    public ActivityButton(Activity activity, SceneObject menu) : base("Activity", menu)
    {
        Text = activity.Title;
        // Set before Lock is built, which takes its Active from it: no obstacle means enabled and
        // no lock.
        Enabled = activity.Obstacle is null;
        ItemCost = new UiText(nameof(ItemCost), this) { Text = activity.PriceText };
        var item = Add<Item>();
        activity.Fill(item);
        Clicked.Add(item.ProcessItem);
        Lock = new UiButton(nameof(Lock), this) { Active = !Enabled, Text = activity.Obstacle ?? "" };
        Lock.Clicked.Add(item.Locked);
    }

    public UiText ItemCost { get; }

    /// <summary>Lies over an activity that can't be chosen; a press tells why.</summary>
    public UiButton Lock { get; }
}
