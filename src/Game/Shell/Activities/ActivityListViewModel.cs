using System.Collections.ObjectModel;
using System.Windows.Input;

namespace KEL;

/// <summary>One level of the activities as the player sees it, whichever menu leads there.</summary>
public class ActivityListViewModel : ViewModelBase
{
    public string CurrentCareerPath { get; private set => SetProperty(ref field, value); } = "";
    public string CareerPathDescription { get; private set => SetProperty(ref field, value); } = "";
    public string CareerPathIcon { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>The first level, which also shows the career and who waits for an answer.</summary>
    public bool IsRoot { get; private set => SetProperty(ref field, value); } = true;

    /// <summary>Doors more than deeds: they are drawn low, so that all are in sight.</summary>
    public bool IsDense { get; private set => SetProperty(ref field, value); }

    /// <summary>Few doors have a line each.</summary>
    public bool IsFew { get; private set => SetProperty(ref field, value); }

    /// <summary>Places are chosen by their pictures.</summary>
    public bool HasPictures { get; private set => SetProperty(ref field, value); }

    /// <summary>The place is chosen, and only how long it takes is left: a line each, with its price.</summary>
    public bool HasLengths { get; private set => SetProperty(ref field, value); }

    /// <summary>Where the player stands meanwhile, before anybody else has come; none leaves them at home.</summary>
    public string? Place { get; private set => SetProperty(ref field, value); }

    /// <summary>Each has a place of its own, and is chosen by its picture.</summary>
    public bool HasScenes { get; private set => SetProperty(ref field, value); }

    /// <summary>So few that their pictures can be larger.</summary>
    public bool HasRoom { get; private set => SetProperty(ref field, value); }

    /// <summary>What the list is about: the choice that led to it.</summary>
    public string Title { get; private set => SetProperty(ref field, value); } = "";

    public string MoneyText { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>A line above the list, with tags; empty when there is nothing to say.</summary>
    public string Notice { get; private set => SetProperty(ref field, value); } = "";

    public ObservableCollection<ActivityItemViewModel> Activities { get; } = [];

    /// <summary>Pending invitations, above the activities.</summary>
    public ObservableCollection<InviteEntryViewModel> Invites { get; } = [];

    public bool HasInvites => Invites.Count > 0;
    public DelegateCommand GoBackCommand { get; init; } = null!;
    public DelegateCommand<InviteEntryViewModel?> InviteClickCommand { get; } = new(invite => invite?.Open());
    public DelegateCommand CareerDecisionCommand { get; } = new(() => ActivityRules.Open(ActivityRules.ChooseYourPath, "", isFinal: false));

    /// <param name="link">The branch that was entered on the first level.</param>
    /// <param name="click">What a press on an activity does.</param>
    internal void Show(int level, string link, string title, Func<Activity, ICommand> click)
    {
        var rules = new ActivityRules(level, link);
        IsRoot = level < 2;
        Title = IsRoot ? "Plan your week" : title;
        MoneyText = UIMaster.Dollars(Attributes.money);
        Notice = rules.Notice ?? "";
        Activities.Clear();

        foreach (var activity in rules.Activities.OrderBy(activity => PlaceOf(activity.Title)))
            Activities.Add(new ActivityItemViewModel(activity, click(activity)));
        IsDense = !IsRoot && Activities.Any(activity => activity.IsDoor);
        IsFew = IsDense && Activities.Count < 5;
        HasPictures = Activities.Any(activity => activity.Place is not null);
        HasLengths = ActivityRules.PlaceOf(title) is not null;
        Place = ActivityRules.PlaceOf(title) ?? Activities.Select(activity => ActivityRules.PlaceOf(activity.ActivityTag)).FirstOrDefault();

        HasScenes = Activities.All(activity => activity.Scene is not null);
        HasRoom = Activities.Count < 7;
        LoadCareerInfo();
        LoadInvites();
    }

    /// <summary>What every song goes through stands first, what is for good last.</summary>
    private static int PlaceOf(string title) => title switch { "Record Songs" => 0, "Schedule Release" => 1, "Delete Songs" => 3, _ => 2 };

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            Activities.Clear();
            Invites.Clear();
        }
        base.Dispose(disposing);
    }

    protected void LoadInvites()
    {
        Invites.Clear();
        if (IsRoot) foreach (var invite in Invitations.Pending()) Invites.Add(invite);
        OnPropertyChanged(nameof(HasInvites));
    }

    private void LoadCareerInfo()
    {
        CurrentCareerPath = GameManager.Career.playerStats.CareerType;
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
}
