using System.Windows.Input;

namespace KEL;

/// <summary>The own label at a glance, and the way to everything in it.</summary>
public sealed class LabelHubViewModel : ViewModelBase
{
    private const int DaysOfWarning = 30, MostCounted = 99;

    private readonly MainViewModel? main;

    public LabelHubViewModel(MainViewModel? main)
    {
        this.main = main;
        GoBackCommand = new RelayCommand(GoHome);
        NavBar = LabelHubNavBarViewModel.ConfigureForLabelHub(GoHome);
        Doors =
        [
            new("Artists", "users", XamlManager.NavigateToManageArtists),
            new("Scouting", "magnifying-glass", XamlManager.NavigateToScouting),
            new("Inbox", "envelope", XamlManager.NavigateToLabelInbox),
            new("Proposals", "music", XamlManager.NavigateToSongProposals),
            new("Finances", "dollar-sign", XamlManager.NavigateToLabelFinances)
        ];
        Load();
        PlayerLabelManager.OnFinancialTransaction += ShowBalance;
        PlayerLabelManager.OnLabelDataChanged += ShowLabel;
        InboxManager.OnInboxUpdated += Load;
    }

    public string LabelName { get; private set; } = "My Label";
    public string LogoId { get; private set; } = "";
    public string LabelLevel { get; private set; } = "";
    public string Size { get; private set; } = "";
    public string Location { get; private set; } = "";
    public string RevenueText { get; private set; } = "";
    public int ArtistsCount { get; private set; }
    public int ReleasesCount { get; private set; }
    public int LabelReputation { get; private set; }

    /// <summary>Experience within the current level.</summary>
    public int CurrentXP { get; private set; }
    public int MaxXP { get; private set; } = 1;
    public string XPText => $"{CurrentXP:N0} / {MaxXP:N0} Label XP";

    /// <summary>Who will leave soon, the next one first.</summary>
    public IReadOnlyList<ExpiringContract> ExpiringContracts { get; private set; } = [];
    public bool HasExpiringContracts => ExpiringContracts.Count > 0;
    public string ExpiringText => ExpiringContracts.Count == 1 ? "1 contract ends within 30 days" : $"{ExpiringContracts.Count} contracts end within 30 days";

    public IReadOnlyList<LabelDoor> Doors { get; }
    public LabelHubNavBarViewModel NavBar { get; }

    public IReadOnlyList<LabelThemeChoice> Themes { get; } = [.. LabelTheme.All.Select(theme => new LabelThemeChoice(theme))];

    public ICommand GoBackCommand { get; }
    public ICommand ManageArtistsCommand { get; } = new RelayCommand(XamlManager.NavigateToManageArtists);
    public ICommand ReleaseMusicCommand { get; } = new RelayCommand(XamlManager.NavigateToLabelReleaseWizard);
    public ICommand ShowLevelRequirementsCommand => new RelayCommand(() => main?.ShowLevelRequirementsDialog());

    public override void ComeBack() => Load();

    private void GoHome() => Shell.Leave(this);

    private void Load()
    {
        if (LabelManagerHelper.CurrentLabelFromDatabase is not { } label) return;
        var manager = PlayerLabelManager.Instance;
        (LabelName, LogoId, Location, LabelReputation) = (label.Name, label.LogoId, Regions.Name(label.HeadquartersLocation), label.Reputation);
        LabelLevel = LabelsLevelManager.instance.GetLevelString() ?? "";
        Size = manager.GetCurrentLabelSize().ToString();
        RevenueText = ShortNumber.Balance((long)label.Balance);
        var reached = label.Level > 1 ? LabelProgressionSystem.GetXPForNextLevel(label.Level - 1) : 0;
        MaxXP = Math.Max(1, LabelProgressionSystem.GetXPForNextLevel(Math.Max(label.Level, 1)) - reached);
        CurrentXP = Math.Max(0, label.XP - reached);
        ArtistsCount = manager.GetSignedArtists().Count + (manager.IsPlayerBandSelfSigned() ? 1 : 0);
        ReleasesCount = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerLabelReleases WHERE Status = 'Released'");
        ExpiringContracts = FindExpiringContracts();
        Doors.First(door => door.Text == "Inbox").Count = InboxManager.Instance.GetUnreadCount() switch { 0 => "", > MostCounted => $"{MostCounted}+", var count => $"{count}" };
        OnPropertyChanged("");
    }

    private static List<ExpiringContract> FindExpiringContracts()
    {
        var today = TurnManager.GetCurrentGameDate();
        return Db.Query<ExpiringContract>("""
            SELECT b.name AS Act, CAST(julianday(date(c.EndDate)) - julianday(date(?1)) AS INTEGER) AS Days FROM PlayerNPCContracts c JOIN bands b ON b.BandId = c.BandID
            WHERE c.Status = 'Active' AND date(c.EndDate) > date(?1) AND date(c.EndDate) <= date(?1, ?2) ORDER BY c.EndDate
            """, today, $"+{DaysOfWarning} days");
    }

    private void ShowBalance(decimal balance)
    {
        RevenueText = ShortNumber.Balance((long)balance);
        OnPropertyChanged(nameof(RevenueText));
    }

    private void ShowLabel(LabelData label) => Load();

    protected override void Dispose(bool disposing)
    {
        PlayerLabelManager.OnFinancialTransaction -= ShowBalance;
        PlayerLabelManager.OnLabelDataChanged -= ShowLabel;
        InboxManager.OnInboxUpdated -= Load;
        base.Dispose(disposing);
    }
}

public sealed class ExpiringContract
{
    public string Act { get; set; } = "";
    public int Days { get; set; }
    public string DaysText => Days == 1 ? "1 day" : $"{Days} days";
}

/// <summary>A part of the label that has a screen of its own.</summary>
public sealed class LabelDoor(string text, string icon, Action open) : ViewModelBase
{
    public string Text => text;
    public string Icon => icon;
    public bool IsThere => !LaterAttribute.Marks(open);
    public string Count { get; set => SetProperty(ref field, value); } = "";
    public ICommand Command { get; } = new RelayCommand(open);
}

/// <summary>One of the colours that the label's screens can have.</summary>
public sealed class LabelThemeChoice(LabelTheme theme)
{
    public string Name => theme.Name;
    public string Accent => theme.Accent;
    public ICommand Command { get; } = new RelayCommand(() => LabelTheme.Current = theme);
}
