/*
 * Drives the dialog in which a team is put together or changed. Loading the candidates for the
 * chosen type fills AvailableMembers; search and sorting derive the shown list from it, while the
 * choice itself lives in each candidate's IsSelected. Count, cost and genres are computed from
 * those flags on demand, so code that changes a flag or the list has to call ShowTotals
 * afterwards. Saving builds a TeamItemViewModel and hands it, with the chosen candidates, to the
 * parent TeamsViewModel, which writes them and answers whether the dialog may close.
 */
namespace KEL;

/// <summary>
/// Each key holds two neighbouring values, ascending on the even number and descending on the odd
/// one. SortMembers relies on that to compare keys and turn the direction, and SortChoices matches
/// the start of the name, so a new key needs a pair here and two labels in sortNames.
/// </summary>
public enum MemberSortOption { NameAscending, NameDescending, LevelAscending, LevelDescending, CostAscending, CostDescending, GenreAscending, GenreDescending }

/// <summary>Puts a team together, or changes one: its name, what it is for, and who is in it.</summary>
public sealed class CreateTeamViewModel : ViewModelBase
{
    private const int LeastMembers = 2;

    /// <summary>
    /// Indexed by the number of a MemberSortOption: LevelDescending is 3 and gives "Level
    /// (High-Low)".
    /// </summary>
    private static readonly string[] sortNames =
        ["Name (A-Z)", "Name (Z-A)", "Level (Low-High)", "Level (High-Low)", "Cost (Low-High)", "Cost (High-Low)", "Genre (A-Z)", "Genre (Z-A)"];

    private readonly TeamsViewModel parent;
    /// <summary>
    /// Null while a new team is being made; its TeamId then counts as 0 and its IsActive as true.
    /// </summary>
    private readonly TeamItemViewModel? editing;

    public CreateTeamViewModel(TeamsViewModel parent, TeamItemViewModel? editing)
    {
        (this.parent, this.editing) = (parent, editing);
        CloseCommand = new DelegateCommand(() => Shell.LeaveWriting(TeamName != (editing?.TeamName ?? ""), Close));
        // Has to exist before TeamName is set below: the first assignment turns the backing field
        // from null into text, which counts as a change and calls RaiseCanExecuteChanged on this
        // command.
        CreateTeamCommand = new DelegateCommand(CreateOrUpdateTeam, CanCreateTeam);
        SelectTypeCommand = new DelegateCommand(SelectType);
        SortCommand = new DelegateCommand(SortMembers);
        ToggleSelectionCommand = new DelegateCommand<TeamMemberCandidateViewModel>(ToggleMemberSelection);
        (TeamName, TeamType) = (editing?.TeamName ?? "", editing?.TeamType ?? ContactType.Songwriter);
        // The TeamType setter loads only when the value differs from the enum's default, so this
        // call fills the list when the setter saw no change.
        LoadAvailableMembers();
    }

    public string TeamName
    {
        get;
        set
        {
            if (!SetProperty(ref field, value ?? ""))
                return;
            OnPropertyChanged(nameof(Missing));
            CreateTeamCommand.RaiseCanExecuteChanged();
        }
    }

    /// <summary>Another kind of team asks other people: the choice begins anew.</summary>
    public ContactType TeamType
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            // Songwriting teams are offered no sorting by cost, so such an order mustn't outlive
            // the switch. The load follows once the new TeamType is in place, because its queries
            // read it.
            SortOption = MemberSortOption.NameAscending;
            LoadAvailableMembers();
            OnPropertyChanged(nameof(IsSongwritingType));
            OnPropertyChanged(nameof(IsProductionType));
        }
    }

    /// <summary>
    /// Narrows the shown list only. Candidates hidden by the search stay chosen, and are counted
    /// and saved.
    /// </summary>
    public string SearchText
    {
        get;
        set
        {
            if (SetProperty(ref field, value ?? ""))
                ApplyFiltersAndSort();
        }
    } = "";

    public MemberSortOption SortOption
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                ApplyFiltersAndSort();
        }
    }

    /// <summary>All who could join, chosen or not.</summary>
    public IReadOnlyList<TeamMemberCandidateViewModel> AvailableMembers { get; private set; } = [];

    /// <summary>Those that the search leaves, in order.</summary>
    public IReadOnlyList<TeamMemberCandidateViewModel> FilteredAndSortedMembers { get; private set => SetProperty(ref field, value); } = [];

    /// <summary>Who has been chosen; before that, some of those who could be.</summary>
    public IReadOnlyList<TeamMember> Gathered => [.. (SelectedCount > 0 ? Selected : AvailableMembers)
        .Where(member => member.Name != GameManager.playerName).Select(Person).Take(TeamsViewModel.PlacesOnStage)];

    public int SelectedCount => Selected.Count();
    /// <summary>
    /// Adds up the members' own prices and is stored with the team, whereas Fee goes by the type
    /// alone.
    /// </summary>
    public int TotalCost => Selected.Sum(member => member.Cost);
    public string Fee => TeamItemViewModel.FeeOf(TeamType);

    /// <summary>A new team is active at once.</summary>
    public string AtWork => IsEditMode ? "" : TeamItemViewModel.Work(TeamType);

    /// <summary>The genres that the chosen ones bring.</summary>
    public string PrimaryGenre =>
        SelectedCount == 0 ? "Select members to see genres"
        : string.Join(", ", Selected.Where(member => member.HasGenre).Select(member => member.Genre)
            .Distinct().Order(StringComparer.InvariantCulture)) is { Length: > 0 } genres ? genres
        : "No genres specified";

    /// <summary>What the team still needs; empty when it can be made.</summary>
    public string Missing => SelectedCount < LeastMembers ? $"Choose {LeastMembers - SelectedCount} more." : string.IsNullOrWhiteSpace(TeamName) ? "Name the team." : "";

    public bool IsSongwritingType => TeamType == ContactType.Songwriter;
    public bool IsProductionType => TeamType == ContactType.Producer;
    public bool IsEditMode => editing is not null;
    public string DialogTitle => IsEditMode ? "Edit Team" : "Create New Team";
    public string ActionButtonText => IsEditMode ? "Save Changes" : "Create Team";

    /// <summary>One for each thing to sort by; the chosen one tells its direction. Writers take nothing.</summary>
    public IReadOnlyList<SortChoice> SortChoices =>
        [.. ((string[])["Name", "Level", "Cost", "Genre"]).Where(name => IsProductionType || name != "Cost").Select(name =>
            SortOption.ToString().StartsWith(name, StringComparison.Ordinal) ? new SortChoice(sortNames[(int)SortOption], name + "Ascending", true)
            : new SortChoice(name, name + "Ascending", false))];

    public DelegateCommand CloseCommand { get; }
    public DelegateCommand CreateTeamCommand { get; }

    /// <summary>Takes "Songwriter" or "Producer".</summary>
    public DelegateCommand SelectTypeCommand { get; }

    /// <summary>Takes the name of a <see cref="MemberSortOption"/>. The one that holds already turns round.</summary>
    public DelegateCommand SortCommand { get; }

    public DelegateCommand<TeamMemberCandidateViewModel> ToggleSelectionCommand { get; }

    /// <summary>
    /// Runs anew at each use over the whole AvailableMembers, not the filtered list. It yields
    /// candidates in load order, professionals before the band, and that order is what gets stored
    /// as OrderInTeam.
    /// </summary>
    private IEnumerable<TeamMemberCandidateViewModel> Selected => AvailableMembers.Where(member => member.IsSelected);

    /// <summary>
    /// Missing looks at the members before the name: with one chosen it says "Choose 1 more.", with
    /// two and a blank name "Name the team.", and only an empty answer lets the team through.
    /// </summary>
    public bool CanCreateTeam() => Missing == "";

    private void Close() => Shell.Leave(this);

    private void SelectType(object? name)
    {
        // A missing or unknown name changes nothing. Artist parses as well but is turned away,
        // since a team is either for songwriting or for production.
        if (Enum.TryParse<ContactType>(name as string, ignoreCase: true, out var type) && type is ContactType.Songwriter or ContactType.Producer)
            TeamType = type;
    }

    private void SortMembers(object? name)
    {
        if (!Enum.TryParse<MemberSortOption>(name as string, ignoreCase: true, out var option))
            return;
        // Half the number is the key. With LevelDescending (3) in force, "LevelAscending" (2) has
        // the same half, 1, so 3 ^ 1 gives 2 and the order turns round. From NameAscending (0) the
        // halves differ, and the requested 2 is taken as it is.
        var isSame = (int)option / 2 == (int)SortOption / 2;
        SortOption = isSame ? (MemberSortOption)((int)SortOption ^ 1) : option;
    }

    private void ToggleMemberSelection(TeamMemberCandidateViewModel member)
    {
        member.IsSelected = !member.IsSelected;
        // The candidate announces only its own IsSelected, not what the dialog computes from it.
        ShowTotals();
    }

    /// <summary>
    /// Builds new candidates, so choices made by hand are dropped and IsSelected starts again from
    /// the members stored for this team.
    /// </summary>
    private void LoadAvailableMembers()
    {
        var team = editing?.TeamId ?? 0;
        try
        {
            AvailableMembers =
            [
                .. TeamCandidate.Professionals(TeamType, team).Select(row => new TeamMemberCandidateViewModel(row, TeamType)),
                .. TeamCandidate.Band(TeamType, team).Select(row => new TeamMemberCandidateViewModel(row, ContactType.Artist))
            ];
        }
        catch (DatabaseException failure)
        {
            Log.Error("[CreateTeamViewModel] Error loading available members: " + failure.Message);
            // If the band's query fails, the professionals already read are given up too. With
            // nobody chosen, Missing then keeps the team from being saved, and so its stored
            // members from being replaced.
            AvailableMembers = [];
        }
        ShowTotals();
        ApplyFiltersAndSort();
    }

    /// <summary>
    /// These properties are computed and have no setters to announce them. The command must be
    /// asked again too, since CanCreateTeam hangs on the count.
    /// </summary>
    private void ShowTotals()
    {
        foreach (var name in (string[])[nameof(Gathered), nameof(Fee), nameof(AtWork), nameof(SelectedCount), nameof(PrimaryGenre), nameof(Missing)])
            OnPropertyChanged(name);
        CreateTeamCommand.RaiseCanExecuteChanged();
    }

    private void ApplyFiltersAndSort()
    {
        var search = SearchText.Trim();
        var members = AvailableMembers.Where(member => search == "" || member.Matches(search));
        var names = PlainText.Alphabet;
        // Equal levels, costs or genres fall back to the name, which runs from A to Z in both
        // directions.
        FilteredAndSortedMembers = [.. SortOption switch
        {
            MemberSortOption.NameDescending => members.OrderByDescending(member => member.Name, names),
            MemberSortOption.LevelAscending => members.OrderBy(member => member.Level).ThenBy(member => member.Name, names),
            MemberSortOption.LevelDescending => members.OrderByDescending(member => member.Level).ThenBy(member => member.Name, names),
            MemberSortOption.CostAscending => members.OrderBy(member => member.Cost).ThenBy(member => member.Name, names),
            MemberSortOption.CostDescending => members.OrderByDescending(member => member.Cost).ThenBy(member => member.Name, names),
            MemberSortOption.GenreAscending => members.OrderBy(member => member.Genre, names).ThenBy(member => member.Name, names),
            MemberSortOption.GenreDescending => members.OrderByDescending(member => member.Genre, names).ThenBy(member => member.Name, names),
            _ => members.OrderBy(member => member.Name, names)
        }];
        // The labels depend on the sort option and on the type of team, and a change of either
        // ends up here.
        OnPropertyChanged(nameof(SortChoices));
    }

    /// <summary>Stays open when the team can't be kept: the parent says why.</summary>
    private void CreateOrUpdateTeam()
    {
        // Also guarantees two members or more; Average would throw on an empty list.
        if (!CanCreateTeam())
            return;
        var members = Selected.ToList();
        // The average is rounded to a whole number, halves to the even one: levels 2 and 3 give 2,
        // levels 3 and 4 give 4. The item's Members carry only name and gender, so the candidates
        // travel beside it with the Id and MemberType that storing needs.
        var team = new TeamItemViewModel
        {
            TeamId = editing?.TeamId ?? 0, TeamName = TeamName, TeamType = TeamType,
            TotalCost = TotalCost, AverageLevel = (int)Math.Round(members.Average(member => member.Level)),
            PrimaryGenre = PrimaryGenre, IsActive = editing?.IsActive ?? true, MemberCount = members.Count, Members = members.ConvertAll(Person)
        };
        if (IsEditMode ? parent.OnTeamUpdated(team, members) : parent.OnTeamCreated(team, members))
            Close();
    }

    private static TeamMember Person(TeamMemberCandidateViewModel member) => new() { Name = member.Name, Gender = member.Gender };
}

/// <param name="Option">What a press asks for.</param>
public sealed record SortChoice(string Name, string Option, bool IsOn);
