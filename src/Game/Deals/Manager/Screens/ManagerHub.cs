/*
 * Shows the hired manager's hub as three tabs, with a booking screen and the campaign strategy
 * taking their place when needed. Created builds everything, opens the Dashboard tab and then
 * brings the campaign part up to date. Each tab's Changed event shows or hides its panel, while
 * Clicked keeps openTab, the tab to fall back to when Tasks is refused. Leaving Tasks fetches the
 * board's columns again, so that the dashboard shows the tasks as they are now. A manager must be
 * hired before the hub is opened.
 */
namespace KEL;

/// <summary>A visit to the hired manager: what is booked, whom else to appear with, and what they do by themselves.</summary>
[PopupTemplate("ManagerHub", Layer = "Foremost4")]
public sealed partial class ManagerHub : SceneComponent
{
    /// <summary>
    /// The last tab that was let open. OpenTasks turns it on again after a refusal, so it must be
    /// set before anybody can press Tasks; SelectDefaultTab in Created sees to that.
    /// </summary>
    private UiToggle openTab = null!;

    public static ManagerHub? instance { get => field.OrNone(); private set; }

    public ManagersItemModel Card { get; private set; } = null!;

    /// <summary>The tabs with what they show; hidden while an appearance is booked.</summary>
    public UiElement TabLayout { get; private set; } = null!;

    public UiToggle DashboardTab { get; private set; } = null!;
    public UiToggle MediaTab { get; private set; } = null!;
    public UiToggle TasksTab { get; private set; } = null!;
    public UiElement Dashboard { get; private set; } = null!;
    public UiElement MediaPanel { get; private set; } = null!;
    public UiElement TaskPanel { get; private set; } = null!;

    public TasksAdapter Tasks { get; private set; } = null!;

    /// <summary>A <see cref="KanbanAdapter"/> for each column of the task board, which isn't there while all are empty.</summary>
    public UiElement Board { get; private set; } = null!;

    /// <summary>The way to somebody who can do more.</summary>
    public UiButton Better { get; private set; } = null!;

    public UiButton Close { get; private set; } = null!;

    public static void PayManagerMonthly() => ManagerPay.PayDue();

    /// <summary>
    /// HideAll comes first because it hides TabLayout too; the other way round the tabs would
    /// vanish again.
    /// </summary>
    public void ShowTabs()
    {
        HideAll();
        TabLayout.Active = true;
        RefreshDisplayCalendar();
    }

    public void HideAll()
    {
        BookingScreen.Active = TabLayout.Active = false;
        _AlbumStrategy.HideAll();
    }

    /// <summary>
    /// Runs in Created for the Dashboard and again for the tab that ShowManagerHub was asked for.
    /// The name must equal the toggle's name, such as "Media"; any other leaves the open tab as it
    /// is.
    /// </summary>
    public void SelectDefaultTab(string defaultTabName)
    {
        if (new[] { DashboardTab, MediaTab, TasksTab }.FirstOrDefault(tab => tab.Name == defaultTabName) is { } tab)
        {
            openTab = tab;
            tab.IsOn = true;
        }
    }

    /// <summary>Somebody without experience takes no tasks, and who is too relaxed doesn't either.</summary>
    public void OpenTasks()
    {
        var refusal = Card.Level < ManagerTasks.LeastLevel
            ? $"Your manager's level is too low to assign tasks. Your manager must be level 2 or higher.\n\n{ManagerHiring.WhereToFind(ManagerTasks.LeastLevel)}"
            : Attributes.GetManagerTraits().Contains(ManagerTasks.HandsOff) ? "Your manager is too hands off to assign tasks."
            : null;
        if (refusal is null)
        {
            // Only an allowed visit makes Tasks the tab to fall back to.
            openTab = TasksTab;
            return;
        }
        // A press from Media with too low a level leaves openTab at Media, so Media is turned on
        // again under the popup.
        openTab.IsOn = true;
        UIMaster.ShowPopupNoPause("Tasks", refusal);
    }

    /// <summary>
    /// The columns are fetched before ShowBoard, which looks at their notes to decide whether the
    /// board is there at all.
    /// </summary>
    public void CloseTasks()
    {
        foreach (var column in Board.Children.OfType<KanbanAdapter>())
            column.FetchTasksMethod();
        ShowBoard();
    }

    protected override void Created()
    {
        // The first hub stays the instance for as long as the getter still returns it;
        // MediaAdapter reaches the booking screen through it.
        instance ??= this;
        // Comes early, as the texts and buttons below depend on the manager's level.
        Card = new ManagersItemModel(Attributes.GetManager()!);
        TabLayout = new UiElement(nameof(TabLayout), Object);
        // The panels start hidden and appear only through their tab's Changed event.
        Dashboard = new UiElement(nameof(Dashboard), TabLayout) { Active = false };
        MediaPanel = new UiElement(nameof(MediaPanel), TabLayout) { Active = false };
        TaskPanel = new UiElement(nameof(TaskPanel), TabLayout) { Active = false };
        DashboardTab = AddTab("Dashboard", Dashboard);
        MediaTab = AddTab("Media", MediaPanel);
        TasksTab = AddTab("Tasks", TaskPanel);
        MediaTab.Changed.Add(OmMediaTabClicked);
        TasksTab.Changed.Add(isOn =>
        {
            if (!isOn)
                CloseTasks();
        });
        // Tasks is left out here, since OpenTasks may refuse it and must still find the tab that
        // was open before.
        foreach (var tab in new[] { DashboardTab, MediaTab })
            tab.Clicked.Add(() => openTab = tab);
        TasksTab.Clicked.Add(OpenTasks);

        Tasks = new TasksAdapter(TaskPanel);
        Board = new UiElement(nameof(Board), Dashboard);
        foreach (var column in new[] { KanbanAdapter.ToDo, KanbanAdapter.InProgress, KanbanAdapter.Completed })
            _ = new KanbanAdapter(column, Board);
        ShowBoard();
        AddDashboard();
        AddBooking();
        // Points one level up, so a level 1 manager's hub tells where to find level 2. It is
        // hidden once the manager's level is enough for album campaigns.
        Better = Object.AddButton(nameof(Better), ManagerHiring.WhereToFind(Card.Level + 1), ToContacts);
        Better.Active = Card.Level < AlbumCampaignManager.LeastManagerLevel;
        Close = Object.AddButton(nameof(Close), "Close", OnCloseButtonClick);

        SelectDefaultTab("Dashboard");
        ShowTabs();
        CheckForActiveAlbumCampaigns();
    }

    /// <summary>
    /// Counts on the columns having been made and fetched; one with notes is enough to show the
    /// whole board.
    /// </summary>
    private void ShowBoard() => Board.Active = Board.Children.OfType<KanbanAdapter>().Any(column => column.HasNotes);

    /// <summary>From the booking screen the way leads back to the tabs first.</summary>
    private void OnCloseButtonClick()
    {
        if (BookingScreen.Active)
            CloseBookingScreen();
        else
            Shell.Leave(this);
    }

    private void ToContacts()
    {
        Shell.Leave(this);
        XamlManager.NavigateToRelationships();
    }

    /// <summary>
    /// The toggle shares the hub as its group with the other tabs, and its name is what
    /// SelectDefaultTab looks for.
    /// </summary>
    private UiToggle AddTab(string name, UiElement panel)
    {
        var tab = new UiToggle(name, TabLayout) { Text = name, Group = this };
        tab.Changed.Add(isOn => panel.Active = isOn);
        return tab;
    }
}
