/*
 * Runs the screen that lists teams, the player's own and those of other acts. The constructor
 * loads the first list, and the second unless the player is an artist; CurrentViewMode picks which
 * of them CurrentTeams shows. Replacing a list announces nothing by itself, so code that does it
 * must call ShowList afterwards. Creating and editing open a CreateTeamViewModel, which reports
 * back through OnTeamCreated or OnTeamUpdated, while hiring hands the team to WorkTogether.
 */
namespace KEL;

public enum TeamViewMode { YourTeams, TeamsYoureOn }

/// <summary>The player's songwriting and production teams, and those of other acts that the player is on.</summary>
public sealed partial class TeamsViewModel : ViewModelBase
{
    /// <summary>
    /// Caps the people shown while a team is being put together, and those shown when there is no
    /// team yet. The members of an existing team are shown without this limit.
    /// </summary>
    internal const int PlacesOnStage = 4;

    /// <summary>
    /// The dialogs in OpenCreateTeamDialog spell the 3 out in their own text, so they have to
    /// change along with it.
    /// </summary>
    private const int LeastManagerLevel = 3;

    /// <summary>
    /// When null, toasts and dialogs are skipped, while changes to the teams go ahead.
    /// </summary>
    private readonly MainViewModel? main;

    public TeamsViewModel(MainViewModel? main)
    {
        this.main = main;
        // Settled once from the career type, before the load below asks for it.
        ShowTeamsYoureOnTab = AchievementManager.playerStats.CareerType != CareerKind.Artist;
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        CreateTeamCommand = new DelegateCommand(OpenCreateTeamDialog);
        SwitchToYourTeamsCommand = new DelegateCommand(() => CurrentViewMode = TeamViewMode.YourTeams);
        // Without the tab this assigns the mode already held, which changes nothing and so raises
        // nothing.
        SwitchToTeamsYoureOnCommand = new DelegateCommand(() => CurrentViewMode = ShowTeamsYoureOnTab ? TeamViewMode.TeamsYoureOn : CurrentViewMode);
        EditTeamCommand = new DelegateCommand<TeamItemViewModel>(EditTeam);
        DeleteTeamCommand = new DelegateCommand<TeamItemViewModel>(AskToDelete);
        ToggleActiveCommand = new DelegateCommand<TeamItemViewModel>(ToggleActive);
        HireTeamCommand = new DelegateCommand<TeamItemViewModel>(HireTeam);
        LoadTeams();
        if (ShowTeamsYoureOnTab)
            LoadPlayerTeams();
    }

    /// <summary>
    /// Replaced as a whole by a load or a deletion, not changed in place.
    /// </summary>
    public IReadOnlyList<TeamItemViewModel> Teams { get; private set; } = [];
    public IReadOnlyList<TeamItemViewModel> PlayerTeams { get; private set; } = [];

    public TeamViewMode CurrentViewMode
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                ShowList();
        }
    }

    public bool IsYourTeamsView => CurrentViewMode == TeamViewMode.YourTeams;
    public bool IsTeamsYoureOnView => CurrentViewMode == TeamViewMode.TeamsYoureOn;
    public IReadOnlyList<TeamItemViewModel> CurrentTeams => IsTeamsYoureOnView ? PlayerTeams : Teams;
    public bool IsEmpty => CurrentTeams.Count == 0;

    /// <summary>The first team around the player, who stands there anyway; without one, people who could be asked.</summary>
    public IReadOnlyList<TeamMember> Gathered => CurrentTeams is [var first, ..] ? [.. first.Members.Where(member => member.Name != GameManager.playerName)]
        : [.. TeamCandidate.Professionals(ContactType.Songwriter, 0).Concat(TeamCandidate.Professionals(ContactType.Producer, 0))
            .Select(candidate => new TeamMember { Name = candidate.Name, Gender = candidate.Gender }).Take(PlacesOnStage)];

    /// <summary>Whoever works for others can belong to an act's team.</summary>
    public bool ShowTeamsYoureOnTab { get; }

    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand CreateTeamCommand { get; }
    public DelegateCommand SwitchToYourTeamsCommand { get; }
    public DelegateCommand SwitchToTeamsYoureOnCommand { get; }
    public DelegateCommand<TeamItemViewModel> EditTeamCommand { get; }
    public DelegateCommand<TeamItemViewModel> DeleteTeamCommand { get; }
    public DelegateCommand<TeamItemViewModel> ToggleActiveCommand { get; }
    public DelegateCommand<TeamItemViewModel> HireTeamCommand { get; }

    /// <summary>Only artists have somebody else gather a team for them.</summary>
    internal static bool NeedsManager => AchievementManager.playerStats.CareerType == CareerKind.Artist;

    private void OpenCreateTeamDialog()
    {
        // Only an artist goes through the checks on the manager: having none, or one below level
        // 3, ends in a dialog. From level 3 on, and for other careers, the empty team dialog
        // opens.
        if (!NeedsManager)
            EditTeam(null);
        else if (Attributes.GetManager() is not { } manager)
            main?.ShowAnswerDialog("Manager Required", $"You need to hire a level 3 manager before creating a team.\n\n{ManagerHiring.WhereToFind(LeastManagerLevel)}");
        else if (manager.Level < LeastManagerLevel)
            main?.ShowAnswerDialog("Manager Level Too Low", $"Your manager must be at Level 3 to create teams.\n\nCurrent manager level: {manager.Level}\n\n{ManagerHiring.WhereToFind(LeastManagerLevel)}");
        else
            EditTeam(null);
    }

    /// <summary>
    /// Null opens the dialog for a new team. The dialog gets this instance as its parent, so what
    /// it saves is stored and reloaded here.
    /// </summary>
    private void EditTeam(TeamItemViewModel? team) => Shell.Open(new CreateTeamViewModel(this, team));

    private void HireTeam(TeamItemViewModel team)
    {
        // The toast appears only when Begin answers true.
        if (WorkTogether.Begin(team.TeamType, new(MakerKind.Team, team.TeamName, team.TeamId)))
            main?.ShowToast($"Hired '{team.TeamName}' for project!", "\uf0c0", Tone.Good, 3000);
    }

    /// <summary>
    /// Both wordings lead to DeleteTeam, which deletes the team's rows and takes it out of
    /// whichever list holds it.
    /// </summary>
    private void AskToDelete(TeamItemViewModel team) => Shell.Question(team.IsPlayerMember ? "Leave the team?" : "Delete the team?",
        team.IsPlayerMember ? $"{team.RequesterName} won't ask this team for songs any more."
            : $"\"{team.TeamName}\" will no longer write or produce together. Everybody stays in your contacts.",
        team.IsPlayerMember ? "Leave" : "Delete", "Cancel", () => DeleteTeam(team), isLoss: true);

    private void ShowList()
    {
        // These are computed from the two lists and the mode, and have no setters to announce
        // them. Gathered belongs here because it follows the first team of the list in view.
        foreach (var name in (string[])[nameof(IsYourTeamsView), nameof(IsTeamsYoureOnView), nameof(CurrentTeams), nameof(IsEmpty), nameof(Gathered)])
            OnPropertyChanged(name);
    }
}
