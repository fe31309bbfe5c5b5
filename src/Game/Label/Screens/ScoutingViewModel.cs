using System.Windows.Input;

namespace KEL;

/// <summary>Acts that nobody has signed yet. One of them is in the light, and can be talked to at once.</summary>
public sealed class ScoutingViewModel : ViewModelBase
{
    private const string AllGenres = "All";
    private const int FoundInSearch = 3, SearchXP = 50, MostAtAGlance = 8;

    private readonly MainViewModel? main;
    private List<ScoutableArtistViewModel> allArtists = [];
    private string searchText = "";

    public ScoutingViewModel(MainViewModel? main)
    {
        this.main = main;
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        RefreshCommand = new DelegateCommand(RefreshArtists);
        GenreFilters = [.. Label?.Genres.Prepend(AllGenres).Select(genre => new LabelChoice(genre, SelectGenre) { IsSelected = genre == AllGenres }) ?? []];
        LoadAvailableArtists();
        PlayerLabelManager.OnLabelDataChanged += ShowSlots;
    }

    private static PlayerLabelManager Manager => PlayerLabelManager.Instance;
    private static LabelData? Label => LabelManagerHelper.CurrentLabelFromDatabase;

    public ICommand GoBackCommand { get; }
    public ICommand RefreshCommand { get; }
    public IReadOnlyList<LabelChoice> GenreFilters { get; }
    public IReadOnlyList<ScoutableArtistViewModel> AvailableArtists { get; private set; } = [];

    /// <summary>The talks with the act in the light; none when nobody is there.</summary>
    public ContractNegotiationDialogViewModel? Negotiation { get; private set; }

    /// <summary>Who stands on the club's stage, and how many they are.</summary>
    public IReadOnlyList<string> People => Negotiation?.Artist.OnStage ?? [];
    public string Step => People.Count == 0 ? "empty" : $"{People.Count}";

    public bool ShowEmptyState => AvailableArtists.Count == 0;
    public string EmptyText => !ShowEmptyState ? "Choose an act to talk to."
        : allArtists.Count > 0 ? "No act your scouts have found matches this search."
        : "Your scouts can look for new acts in your genres.";

    /// <summary>More than are found at a glance: genres and a search field narrow them down, and stay while they hide somebody.</summary>
    public bool HasMany => allArtists.Count > MostAtAGlance || AvailableArtists.Count < allArtists.Count;

    /// <summary>A label with one genre has nothing to choose there.</summary>
    public bool HasGenres => HasMany && GenreFilters.Count > 2;

    public string SlotsText => $"{Manager.GetSignedArtists().Count}/{Label?.MaxArtistSlots}";
    public string ScoutingCostText => UIMaster.Dollars(ScoutingCost);

    public string SearchText
    {
        get => searchText;
        set
        {
            if (SetProperty(ref searchText, value))
                FilterArtists();
        }
    }

    private static int ScoutingCost => Manager.GetCurrentLabelSize() switch
    {
        LabelSize.National => 15_000,
        LabelSize.International => 25_000,
        LabelSize.Global => 50_000,
        _ => 10_000
    };

    /// <summary>Searches teach the label something, but no more by being many in a row.</summary>
    private static bool IsFirstOfWeek =>
        !Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM LabelWalletTransactions WHERE LabelID = ? AND Turn = ? AND Category = ?)",
            LabelManagerHelper.CurrentLabelId, GameManager.weekTotal, (int)TransactionCategory.ScoutingExpenses);

    private static string WhatIsLearned => Manager.XPLeft is var left && left < 1 ? "Your label can't gain more XP before its next level."
        : IsFirstOfWeek ? $"The week's first search also brings {Math.Min(SearchXP, left)} XP."
        : "You've had this week's XP for searching.";

    private void LoadAvailableArtists() => LoadAvailableArtists([]);

    /// <param name="known">Whoever isn't among them was found just now, and stands in front.</param>
    private void LoadAvailableArtists(HashSet<int> known)
    {
        allArtists = [.. Manager.GetAvailableScoutedArtists().OrderBy(act => known.Contains(act.ScoutedBandID))
            .Select(act => allArtists.Find(earlier => earlier.Id == act.ScoutedBandID) ?? new ScoutableArtistViewModel(act, Show))];
        FilterArtists();
    }

    private void FilterArtists()
    {
        var genre = GenreFilters.FirstOrDefault(filter => filter.IsSelected)?.Name ?? AllGenres;
        AvailableArtists = [.. allArtists.Where(act => (genre == AllGenres || act.Genre == genre) && act.Matches(searchText))];
        Show(AvailableArtists.FirstOrDefault(act => act == Negotiation?.Artist) ?? AvailableArtists.FirstOrDefault());
    }

    private void Show(ScoutableArtistViewModel? chosen)
    {
        foreach (var act in allArtists)
            act.IsSelected = act == chosen;
        if (chosen != Negotiation?.Artist)
            Negotiation = chosen is null ? null : chosen.Talks ??= new ContractNegotiationDialogViewModel(main, chosen, LeaveStage);
        OnPropertyChanged("");
    }

    /// <summary>Nobody follows an act that has signed until they are chosen: a second press would sign them, too.</summary>
    private void LeaveStage()
    {
        LoadAvailableArtists();
        Show(null);
    }

    private void SelectGenre(LabelChoice chosen)
    {
        foreach (var filter in GenreFilters)
            filter.IsSelected = filter == chosen;
        FilterArtists();
    }

    /// <summary>Scouts look for more, for money.</summary>
    private void RefreshArtists()
    {
        if (Label is not { } label)
            return;
        var cost = ScoutingCost;
        if (label.Balance < cost)
        {
            main?.ShowErrorToast($"Scouting costs {UIMaster.Dollars(cost)}. Current balance: {UIMaster.Dollars((long)label.Balance)}", 3000);
            return;
        }
        Manager.Purse.AskFirst("Send scouts out?", cost, "Search", () => Search(label, cost),
            $"{WhatIsLearned} New acts turn up by themselves every {PlayerLabelManager.WeeksBetweenOffers} weeks.");
    }

    private void Search(LabelData label, int cost)
    {
        var genres = string.Join(", ", label.Genres);
        var known = allArtists.Select(act => act.Id).ToHashSet();
        var isFirst = IsFirstOfWeek;
        var isDone = Manager.DoWhole("The scouting search", () =>
        {
            Manager.AddToLabelMoney(-cost, $"Scouting search for {genres} artists", TransactionCategory.ScoutingExpenses);
            ScoutingPoolManager.GenerateWeeklyScouts(Manager.GetCurrentLabelSize(), label.HeadquartersLocation, FoundInSearch, label.Genres);
        });
        if (!isDone)
        {
            main?.ShowErrorToast("Could not refresh artist pool", 3000);
            return;
        }
        if (isFirst)
            Manager.AddXP(SearchXP, "Scouting for new artists");
        searchText = "";
        foreach (var filter in GenreFilters)
            filter.IsSelected = filter.Name == AllGenres;
        // Also the act that was on stage is read anew: the label has less money now.
        Negotiation = null;
        OnPropertyChanged(nameof(Negotiation));
        LoadAvailableArtists(known);
        if (allArtists.Count(act => !known.Contains(act.Id)) is > 0 and var found)
            main?.ShowSuccessToast($"Found {found} artist(s) matching your genres! They're first in the row.".WithPlurals());
        else
            main?.ShowInfoToast($"No artists found matching your label's genres ({genres}). Try again next week!");
    }

    private void ShowSlots(LabelData label) => OnPropertyChanged(nameof(SlotsText));

    protected override void Dispose(bool disposing)
    {
        PlayerLabelManager.OnLabelDataChanged -= ShowSlots;
        base.Dispose(disposing);
    }
}
