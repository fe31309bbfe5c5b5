/*
 * Shows four lists of won things, one per tab, and reads each from ChallengeService when its tab
 * is first chosen. Choosing a tab leads to Load, whose answer ends in Fill or Fail, and both
 * finish in End. The loading flag and the error are shared by the tabs and belong to the one that
 * is showing, so each answer carries its tab's number along. The constructor loads the first tab
 * at once.
 */
using System.Collections.ObjectModel;
using static KEL.ChallengeService;

namespace KEL;

/// <summary>What the player has won in challenges, whichever career won it.</summary>
public sealed class TrophyRoomViewModel : NotifyPropertyChanged
{
    /// <summary>
    /// These numbers are the positions of the names given to Strip in the constructor, because
    /// OnTabSelected takes the index from Tabs; both have to keep the same order.
    /// </summary>
    private const int TabCompletions = 0, TabBadges = 1, TabTitles = 2, TabAttire = 3;

    /// <summary>
    /// Tabs that were asked for and have not failed since; choosing one of them again sends no new
    /// request.
    /// </summary>
    private readonly HashSet<int> requested = [];

    public TrophyRoomViewModel()
    {
        Tabs = [.. ChallengeTabViewModel.Strip(OnTabSelected, "Completions", "Badges", "Titles", "Attire")];
        GoBackCommand = new(() => Shell.Leave(this));
        // Asks again even for a tab that was read before, since Load doesn't look at the requested
        // set.
        RefreshCommand = new(() => Load(SelectedTabIndex));
        Load(TabCompletions);
    }

    public ObservableCollection<ChallengeTabViewModel> Tabs { get; }

    public int SelectedTabIndex
    {
        get;
        private set
        {
            // The four flags are worked out from the index and have no change notice of their own.
            if (SetProperty(ref field, value))
                OnPropertiesChanged(nameof(ShowCompletions), nameof(ShowBadges), nameof(ShowTitles), nameof(ShowAttire));
        }
    }

    public bool ShowCompletions => SelectedTabIndex == TabCompletions;
    public bool ShowBadges => SelectedTabIndex == TabBadges;
    public bool ShowTitles => SelectedTabIndex == TabTitles;
    public bool ShowAttire => SelectedTabIndex == TabAttire;
    public ObservableCollection<TrophyRoomPlaqueViewModel> Plaques { get; } = [];
    public ObservableCollection<TrophyRoomBadgeViewModel> Badges { get; } = [];
    public ObservableCollection<TrophyRoomTitleViewModel> Titles { get; } = [];
    public ObservableCollection<TrophyRoomAttireViewModel> Attire { get; } = [];

    /// <summary>What has been claimed, then the career's own awards.</summary>
    public IReadOnlyList<WallPrize> Wall =>
    [
        .. Plaques.Select(plaque => new WallPrize("", plaque.IconGlyph)),
        .. Awards.Winners().Where(award => award.Nominee == GameManager.bandName).Select(award => new WallPrize(award.Awardshow ?? "", ""))
    ];

    public bool IsLoading { get; private set => SetProperty(ref field, value); }

    public string? ErrorMessage
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(HasError));
        }
    }

    public bool HasError => !string.IsNullOrEmpty(ErrorMessage);

    /// <summary>The tab was read, and holds nothing.</summary>
    public bool IsEmpty => !IsLoading && !HasError
        && (SelectedTabIndex switch { TabCompletions => Plaques.Count, TabBadges => Badges.Count, TabTitles => Titles.Count, _ => Attire.Count }) == 0;

    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand RefreshCommand { get; }

    private void OnTabSelected(ChallengeTabViewModel chosen)
    {
        foreach (var tab in Tabs)
            tab.IsSelected = tab == chosen;
        // The index has to change before Load runs, because End drops an answer whose tab isn't
        // the selected one.
        SelectedTabIndex = Tabs.IndexOf(chosen);
        (IsLoading, ErrorMessage) = (false, null);
        if (requested.Contains(SelectedTabIndex))
            OnPropertyChanged(nameof(IsEmpty));
        else
            Load(SelectedTabIndex);
    }

    private void Load(int tab)
    {
        // Marked before the request goes out, so that a failure that is answered at once can still
        // take the mark off.
        requested.Add(tab);
        (IsLoading, ErrorMessage) = (true, null);
        OnPropertyChanged(nameof(IsEmpty));
        switch (tab)
        {
            case TabBadges:
                Instance.GetBadges(answer => Fill(tab, Badges, answer.badges.Select(badge => new TrophyRoomBadgeViewModel(badge))),
                    message => Fail(tab, "badges", message));
                break;
            case TabTitles:
                Instance.GetTitles(answer => Fill(tab, Titles, answer.titles.Select(title => new TrophyRoomTitleViewModel(title))),
                    message => Fail(tab, "titles", message));
                break;
            case TabAttire:
                Instance.GetAttire(answer => Fill(tab, Attire, answer.attire.Select(piece => new TrophyRoomAttireViewModel(piece))),
                    message => Fail(tab, "attire", message));
                break;
            // Completions come this way, and their rows feed the Wall as well.
            default:
                Instance.GetClaimHistory(claims => Fill(tab, Plaques, claims.Select(TrophyRoomPlaqueViewModel.Of)),
                    message => Fail(tab, "trophy room", message));
                break;
        }
    }

    private void Fill<T>(int tab, ObservableCollection<T> list, IEnumerable<T> rows)
    {
        // Emptied first, so that a refresh replaces the rows and doesn't add them twice.
        list.Clear();
        foreach (var row in rows)
            list.Add(row);
        // Wall is built anew from Plaques on each read, so it must be announced once the rows are
        // in.
        OnPropertyChanged(nameof(Wall));
        End(tab, null);
    }

    /// <summary>The next visit of the tab asks again.</summary>
    private void Fail(int tab, string what, string message)
    {
        Log.Warn($"[TrophyRoomViewModel] Failed to load {what}: {message}");
        requested.Remove(tab);
        End(tab, $"Unable to load {what}.");
    }

    private void End(int tab, string? error)
    {
        // When the badges arrive while the titles are showing, their rows are kept, but the
        // loading state and error of the titles stay untouched.
        if (tab != SelectedTabIndex)
            return;
        (IsLoading, ErrorMessage) = (false, error);
        // IsEmpty depends on the loading flag, the error and the row count, so it is raised after
        // all three are settled.
        OnPropertyChanged(nameof(IsEmpty));
    }
}
