/*
 * Gathers the figures of the player's label for its hub screen. Load reads them afresh from the
 * label's row, the managers and the database and then has the view read the whole page again; the
 * constructor, the return to the page and two events run through it, while a third event renews
 * only the balance. The properties are thus a snapshot, and those computed from the expiring
 * contracts follow it. The events are static, so the subscriptions of the constructor have to be
 * undone in Dispose.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>The own label at a glance, and the way to everything in it.</summary>
public sealed class LabelHubViewModel : ViewModelBase
{
    /// <summary>
    /// The query takes the days as a date modifier, "+30 days". ExpiringText spells the 30 out, so
    /// the two have to change together.
    /// </summary>
    private const int DaysOfWarning = 30, MostInOffice = 5;

    private readonly MainViewModel? main;
    /// <summary>
    /// Held in a field besides its place in Doors, because Load sets its count; both refer to the
    /// same object.
    /// </summary>
    private readonly LabelDoor inbox = new("Inbox", "envelope", XamlManager.NavigateToLabelInbox);

    public LabelHubViewModel(MainViewModel? main)
    {
        this.main = main;
        GoBackCommand = new DelegateCommand(GoHome);
        NavBar = LabelHubNavBarViewModel.ConfigureForLabelHub(GoHome);
        Doors =
        [
            new("Artists", "users", XamlManager.NavigateToManageArtists), new("Scouting", "magnifying-glass", XamlManager.NavigateToScouting), inbox,
            new("Proposals", "music", XamlManager.NavigateToSongProposals), new("Finances", "dollar-sign", XamlManager.NavigateToLabelFinances),
        ];
        // Fills the page before the subscriptions below, so the first event finds it complete.
        Load();
        PlayerLabelManager.OnFinancialTransaction += ShowBalance;
        PlayerLabelManager.OnLabelDataChanged += ShowLabel;
        InboxManager.OnInboxUpdated += Load;
    }

    public string LabelName { get; private set; } = "My Label";
    public string LogoId { get; private set; } = "";
    public string LabelLevel { get; private set; } = "";

    /// <summary>How large the label is, and where.</summary>
    public string Place { get; private set; } = "";

    public string RevenueText { get; private set; } = "";
    public int ArtistsCount { get; private set; }

    /// <summary>The player's own band is one of them, but takes no act's place.</summary>
    public string ArtistsText { get; private set; } = "";
    public int ReleasesCount { get; private set; }
    public int LabelReputation { get; private set; }

    /// <summary>What the next level waits for.</summary>
    public string NextStep { get; private set; } = "";

    /// <summary>In all, up to what the next level asks for: more says nothing.</summary>
    public int CurrentXP { get; private set; }
    /// <summary>
    /// Stays at 1 while there is no label, where XPText reads "0 / 1 Label XP".
    /// </summary>
    public int MaxXP { get; private set; } = 1;
    public string XPText => $"{CurrentXP:N0} / {MaxXP:N0} Label XP";

    /// <summary>Who will leave soon, the next one first.</summary>
    public IReadOnlyList<ExpiringContract> ExpiringContracts { get; private set; } = [];
    public bool HasExpiringContracts => ExpiringContracts.Count > 0;
    public string ExpiringText => ExpiringContracts.Count == 1 ? "1 contract ends within 30 days" : $"{ExpiringContracts.Count} contracts end within 30 days";

    /// <summary>
    /// Null when nobody leaves soon; SecondToLeave is null already with a single contract.
    /// </summary>
    public ExpiringContract? NextToLeave => ExpiringContracts.ElementAtOrDefault(0);
    public ExpiringContract? SecondToLeave => ExpiringContracts.ElementAtOrDefault(1);

    /// <summary>The two of whom the scene shows the days.</summary>
    public IReadOnlyList<ExpiringContract> FirstToLeave => [.. ExpiringContracts.Take(2)];

    /// <summary>The acts that stand in the office; in front those who wait for an answer.</summary>
    public IReadOnlyList<string> People { get; private set; } = [];
    public string OfficeStep => People.Count == 0 ? "" : $"{People.Count}";

    public IReadOnlyList<LabelDoor> Doors { get; }
    public LabelHubNavBarViewModel NavBar { get; }

    public ICommand GoBackCommand { get; }
    public ICommand ManageArtistsCommand { get; } = new DelegateCommand(XamlManager.NavigateToManageArtists);
    public ICommand ThemeCommand { get; } = new DelegateCommand(() => Shell.Open(new LabelThemesViewModel()));
    public ICommand ReleaseMusicCommand { get; } = new DelegateCommand(XamlManager.NavigateToLabelReleaseWizard);
    public ICommand ShowLevelRequirementsCommand => new DelegateCommand(() => main?.ShowLevelRequirementsDialog());

    public override void ComeBack() => Load();

    /// <summary>
    /// Also the first half of Home and World in the bar: the page closes before the tab is
    /// switched.
    /// </summary>
    private void GoHome() => Shell.Leave(this);

    /// <summary>
    /// Without a label it returns early, keeps the values as they were and notifies nobody.
    /// </summary>
    private void Load()
    {
        if (LabelManagerHelper.CurrentLabelFromDatabase is not { } label)
            return;
        var manager = PlayerLabelManager.Instance;
        (LabelName, LogoId, LabelReputation) = (label.Name, label.LogoId, label.Reputation);
        LabelLevel = LabelsLevelManager.instance.GetLevelString() ?? "";
        Place = $"{manager.GetCurrentLabelSize()} • {Regions.Name(label.HeadquartersLocation)}";
        RevenueText = ShortNumber.Balance((long)label.Balance);
        MaxXP = LabelsLevelManager.instance.GetXPToReach();
        // With 1,200 XP and 1,000 to reach it shows 1,000, so the bar can't run over.
        CurrentXP = Math.Min(label.XP, MaxXP);
        NextStep = LevelRequirementsDialogViewModel.NextStep();
        // With three acts signed and the own band on the label the count is 4 and the text "3 +
        // you"; with no acts it is 1 and "You".
        var acts = manager.GetSignedArtists().Count;
        (ArtistsCount, ArtistsText) = !manager.IsPlayerBandSelfSigned() ? (acts, $"{acts}") : (acts + 1, acts == 0 ? "You" : $"{acts} + you");
        ReleasesCount = LabelReleasesSimpleViewModel.CountOut();
        ExpiringContracts = FindExpiringContracts();
        // Reuses the list from the line above, which saves a second query and keeps both in step.
        People = InOffice(ExpiringContracts);
        inbox.Count = InboxManager.Instance.GetUnreadCount();
        // Without a property name the view reads them all again, including those that are computed
        // from others.
        OnPropertyChanged("");
    }

    /// <summary>Who is there on any page of the label.</summary>
    public static IReadOnlyList<string> InOffice() => InOffice(FindExpiringContracts());

    /// <summary>
    /// Union keeps the order and drops repeated names. With two acts about to leave among seven
    /// signed, those two come first, then three of the others.
    /// </summary>
    private static List<string> InOffice(IEnumerable<ExpiringContract> expiring) =>
        [.. expiring.Select(contract => contract.Act).Union(PlayerLabelManager.Instance.GetSignedArtists().Keys).Take(MostInOffice)];

    private static List<ExpiringContract> FindExpiringContracts()
    {
        // Date() strips the time of day, and a contract that ends today is left out, so Days runs
        // from 1 to 30. On March 1, one that ends on March 2 has 1 day left.
        var today = TurnManager.GetCurrentGameDate();
        return Db.Query<ExpiringContract>("""
            SELECT b.name AS Act, CAST(julianday(date(c.EndDate)) - julianday(date(?1)) AS INTEGER) AS Days FROM PlayerNPCContracts c JOIN bands b ON b.BandId = c.BandID
            WHERE c.Status = 'Active' AND date(c.EndDate) > date(?1) AND date(c.EndDate) <= date(?1, ?2) ORDER BY c.EndDate
            """, today, $"+{DaysOfWarning} days");
    }

    /// <summary>
    /// The event brings the balance along, so a payment costs no queries and leaves the other
    /// figures alone.
    /// </summary>
    private void ShowBalance(decimal balance)
    {
        RevenueText = ShortNumber.Balance((long)balance);
        OnPropertyChanged(nameof(RevenueText));
    }

    /// <summary>
    /// Ignores the label it is given, since Load reads the current one from the database.
    /// </summary>
    private void ShowLabel(LabelData label) => Load();

    protected override void Dispose(bool disposing)
    {
        // A static event holds on to its handlers: left in place, they would keep this page alive
        // and loading after it has closed.
        PlayerLabelManager.OnFinancialTransaction -= ShowBalance;
        PlayerLabelManager.OnLabelDataChanged -= ShowLabel;
        InboxManager.OnInboxUpdated -= Load;
        base.Dispose(disposing);
    }
}

public sealed class ExpiringContract
{
    /// <summary>
    /// Act and Days bear the names that the query gives its columns, so a renaming has to cover
    /// both.
    /// </summary>
    public string Act { get; set; } = "";
    public int Days { get; set; }
    public string DaysText => Days == 1 ? "1 day" : $"{Days} days";
}

/// <summary>A part of the label that has a screen of its own.</summary>
public sealed class LabelDoor(string text, string icon, Action open) : ViewModelBase
{
    public string Text => text;
    public string Icon => icon;
    /// <summary>
    /// Notifies by itself, so the number on the door changes without the hub's own notification.
    /// </summary>
    public int Count { get; set => SetProperty(ref field, value); }
    public ICommand Command { get; } = new DelegateCommand(open);
}
