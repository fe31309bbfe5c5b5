using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The activity hub, where every week begins: one level of the activities at a time.</summary>
public sealed partial class ActivitiesViewModel : ViewModelBase, IStaysAfterAnswer
{
    private readonly Stack<ActivitiesMenuState> menuStack = new();
    private int currentMenuLevel = 1;
    private string currentMenuLink = "";

    /// <param name="state">Where the player was when another screen took over; none opens the first level.</param>
    public ActivitiesViewModel(ActivitiesNavigationState? state = null)
    {
        GoBackCommand = new DelegateCommand(OnGoBack);
        ActivityClickCommand = new DelegateCommand<ActivityItemViewModel?>(OnActivityClick);
        InviteClickCommand = new DelegateCommand<InviteEntryViewModel?>(invite => invite?.Open());
        CareerDecisionCommand = new DelegateCommand(UIMaster.TriggerCareerDecisionEvent);
        LoadCareerInfo();
        if (state is not null) Restore(state);
        LoadActivities();
    }

    public string CurrentCareerPath { get; private set => SetProperty(ref field, value); } = "";
    public string CareerPathDescription { get; private set => SetProperty(ref field, value); } = "";
    public string CareerPathIcon { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>The first level, which also shows the career and who waits for an answer.</summary>
    public bool IsRoot { get; private set => SetProperty(ref field, value); } = true;

    /// <summary>What the list is about: the branch that was entered.</summary>
    public string Title { get; private set => SetProperty(ref field, value); } = "";

    public string MoneyText { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>A line above the list, with tags; empty when there is nothing to say.</summary>
    public string Notice { get; private set => SetProperty(ref field, value); } = "";

    public ObservableCollection<ActivityItemViewModel> Activities { get; } = [];
    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand<ActivityItemViewModel?> ActivityClickCommand { get; }
    public DelegateCommand CareerDecisionCommand { get; }

    /// <summary>Back to the first level, as it stands now.</summary>
    public void Refresh()
    {
        menuStack.Clear();
        (currentMenuLevel, currentMenuLink) = (1, "");
        LoadCareerInfo();
        LoadActivities();
    }

    /// <summary>A dialog over the hub may have cost money or opened an activity.</summary>
    public void NoticeChanges() => LoadActivities();

    private void LoadCareerInfo()
    {
        CurrentCareerPath = AchievementManager.playerStats.CareerType;
        (CareerPathDescription, CareerPathIcon) = CurrentCareerPath switch
        {
            "Artist" => ("Perform, record, and build your fanbase", "🎤"),
            "Songwriter" => ("Craft hits and collaborate with artists", "🎵"),
            "Producer" => ("Shape sounds and produce masterpieces", "🎚️"),
            "Triple Threat" => ("Artist. Producer. Songwriter.", "🎭"),
            "All" or "JackOfAllTrades" => ("Master of all trades in the music industry", "\uf005"),
            _ => ("Choose your path in the music industry", "\uf128"),
        };
    }

    private void LoadActivities()
    {
        Activities.Clear();
        if (currentMenuLevel > 1 && currentMenuLink == "")
        {
            Log.Warn("[ActivitiesViewModel] Missing menu link for submenu; returning to root.");
            currentMenuLevel = 1;
        }
        IsRoot = currentMenuLevel == 1;
        Title = IsRoot ? "Plan your week" : menuStack.TryPeek(out var parent) ? parent.Chosen : currentMenuLink;
        MoneyText = UIMaster.Dollars(Attributes.money);
        var rules = new ActivityRules(currentMenuLevel, currentMenuLink);
        Notice = rules.Notice ?? "";

        // Releasing is what all the others lead to; what nobody can choose yet stands below.
        foreach (var activity in rules.Activities.OrderBy(activity => activity.IsToCome).ThenBy(activity => currentMenuLink == "Recording" && activity.Title == "Schedule Release"))
            Activities.Add(new ActivityItemViewModel(activity, ActivityClickCommand));
        LoadInvites();
    }
}
