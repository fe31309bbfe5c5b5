using System.Collections.ObjectModel;
using System.Windows.Input;

namespace KEL;

/// <summary>One level of the activities as the player sees it, whichever menu leads there.</summary>
public class ActivityListViewModel : ViewModelBase
{
    private const int MostInHalf = 40;

    /// <summary>From here on, only the longest tours wear anybody out.</summary>
    private const int HealthyFrom = 80;

    public string CurrentCareerPath { get; private set => SetProperty(ref field, value); } = "";
    public string CareerPathDescription { get; private set => SetProperty(ref field, value); } = "";
    public string CareerPathIcon { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>The first level, which also shows the career and who waits for an answer.</summary>
    public bool IsRoot { get; private set => SetProperty(ref field, value); } = true;

    /// <summary>The level as it was entered: the same one again for who comes back to it.</summary>
    public object? Entered { get; private set => SetProperty(ref field, value); }

    /// <summary>Each leads to a place, and is chosen by its picture.</summary>
    public bool HasPictures { get; private set => SetProperty(ref field, value); }

    /// <summary>Doors more than deeds: they are drawn low, so that all are in sight.</summary>
    public bool HasDoors { get; private set => SetProperty(ref field, value); }

    /// <summary>Which look the list has: with each number of activities another one fills the column.</summary>
    public string? Look { get; private set => SetProperty(ref field, value); }

    /// <summary>What some of them say would be cut in half a telephone's width.</summary>
    public bool TellsMuch { get; private set => SetProperty(ref field, value); }

    /// <summary>Where the player stands meanwhile, before anybody else has come; none leaves them at home.</summary>
    public string? Place { get; private set => SetProperty(ref field, value); }

    /// <summary>What the list is about: the choice that led to it.</summary>
    public string Title { get; private set => SetProperty(ref field, value); } = "";

    public string MoneyText { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>A line above the list, with tags; empty when there is nothing to say.</summary>
    public string Notice { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>Whom the player deals with there; null where it is nobody.</summary>
    public IReadOnlyList<string>? People { get; private set => SetProperty(ref field, value); }

    public ObservableCollection<ActivityItemViewModel> Activities { get; } = [];

    /// <summary>Those of them that keep their places.</summary>
    public IReadOnlyList<ActivityItemViewModel> Lasting { get; private set => SetProperty(ref field, value); } = [];

    /// <summary>Those that come and go.</summary>
    public IReadOnlyList<ActivityItemViewModel> Passing { get; private set => SetProperty(ref field, value); } = [];

    /// <summary>Pending invitations, above the activities.</summary>
    public ObservableCollection<InviteEntryViewModel> Invites { get; } = [];

    public bool HasInvites => Invites.Count > 0;
    public bool HasOneInvite => Invites.Count == 1;
    public DelegateCommand GoBackCommand { get; init; } = null!;
    public DelegateCommand<InviteEntryViewModel?> InviteClickCommand { get; } = new(invite => invite?.Open());
    public DelegateCommand CareerDecisionCommand { get; } = new(() => ActivityRules.Open(ActivityRules.ChooseYourPath, "", isFinal: false));

    /// <param name="link">The branch that was entered on the first level.</param>
    /// <param name="path">What was chosen below it.</param>
    /// <param name="click">What a press on an activity does.</param>
    /// <param name="entered">What the level is known by; without it each is a new one.</param>
    internal void Show(int level, string link, MenuPath path, string title, Func<Activity, ICommand> click, object? entered = null)
    {
        Entered = entered ?? new object();
        var rules = new ActivityRules(level, link, path);
        MenuPath.Last = path;
        IsRoot = level < 2;
        // Each region offers these kinds of halls, so the title names it.
        var isHall = link == "Tour" && title == path.SecondChoice && title != path.Choice;
        Title = IsRoot ? "Plan your week" : isHall ? $"{title}, {path.Choice}" : title;
        MoneyText = UIMaster.Dollars(Attributes.money);
        Activities.Clear();

        // Songs come out when all else is done with them.
        foreach (var activity in rules.Activities.OrderBy(activity => activity.Title == "Schedule Release"))
            Activities.Add(new ActivityItemViewModel(activity, click(activity)));
        Lasting = [.. Activities.Where(entry => !ActivityRules.IsPassing(entry.Activity.Title))];
        Passing = [.. Activities.Except(Lasting)];
        var isTiring = !IsRoot && Attributes.health < HealthyFrom && Activities.Any(activity => activity.HealthText.StartsWith('-'));
        string?[] notices = [rules.Notice, rules.NoticeOfKind, isTiring ? $"Your health is at {Attributes.health:0}." : null, BillsDuring(rules.Activities), .. rules.Warnings];
        Notice = string.Join("\n", notices.Where(line => !string.IsNullOrEmpty(line)));
        HasPictures = Lasting.All(activity => activity.Place is not null);
        HasDoors = !HasPictures && Activities.Any(activity => activity.IsDoor);
        TellsMuch = Activities.Any(activity => activity.Detail.Length > MostInHalf);
        Look = Lasting.Count switch { 2 => "two", < 4 => "three", 4 => "four", < 7 => "six", _ => IsRoot ? "all" : "many" };
        // Where places are still to be chosen by their pictures the player is at home, after that in the one that was chosen.
        var place = IsRoot || HasPictures && !Activities.Any(activity => activity.ActivityTag == "Prepare Tour") ? null : ActivityRules.PlaceOf(title);
        // Songs are bought from those who write them.
        (Place, People) = (title, place) switch
        {
            ("Buy Songs", _) => ("team", Writers()),
            (_, "cafe") => ("camp:cafe", []),
            (_, "studio") => ("session:studio", []),
            // A band spends its holidays apart.
            _ when Activities.Any(activity => activity.ActivityTag == "Holiday") => (place, []),
            _ => (place, null)
        };
        LoadCareerInfo();
        LoadInvites();
    }

    /// <summary>Songwriters who stand on the stage of a list: first those whom the player has met.</summary>
    private static List<string> Writers() => Db.Query<string>(
        "SELECT TRIM(FirstName || ' ' || LastName) FROM Songwriters WHERE COALESCE(isDeleted, 0) = 0 ORDER BY hasMet DESC, Level DESC, SongwriterID LIMIT 4");

    /// <summary>Whoever is busy for long can come home to debts, where it doesn't earn what the bills take.</summary>
    private static string? BillsDuring(List<Activity> activities)
    {
        var weeks = activities.Where(activity => activity.Obstacle is null && LeavesDebts(activity))
            .Select(activity => ActivityRules.WeeksOf(activity.Row)).DefaultIfEmpty().Max();
        return weeks > 0 ? $"Your bills over {weeks} weeks come to {UIMaster.Dollars((long)Bills.In(weeks))}." : null;

        static bool LeavesDebts(Activity activity) => ActivityRules.WeeksOf(activity.Row) is > 1 and var weeks
            && Bills.In(weeks) > Math.Max(Attributes.money, 0) + (Loop.Ask(() => activity.Earned, without: null) ?? 0);
    }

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
        if (IsRoot)
        {
            foreach (var invite in Invitations.Pending())
                Invites.Add(invite);
        }

        OnPropertyChanged(nameof(HasInvites));
        OnPropertyChanged(nameof(HasOneInvite));
    }

    private void LoadCareerInfo()
    {
        CurrentCareerPath = GameManager.Career.playerStats.CareerType;
        (CareerPathDescription, CareerPathIcon) = CurrentCareerPath switch
        {
            CareerKind.Artist => ("Perform, record, and build your fanbase", "🎤"),
            CareerKind.Songwriter => ("Craft hits and collaborate with artists", "🎵"),
            CareerKind.Producer => ("Shape sounds and produce masterpieces", "🎚️"),
            CareerKind.TripleThreat => ("Artist. Producer. Songwriter.", "🎭"),
            "All" or "JackOfAllTrades" => ("Master of all trades in the music industry", "\uf005"),
            _ => ("Choose your path in the music industry", "\uf128"),
        };
    }
}
