/*
 * Lists the records of the label, out or planned, with their sales, streams and earnings. Load
 * fetches them with one query into allReleases, adds up the live ones and ends by applying the
 * selected filter again, which fills the visible list and notifies the view. Each item derives its
 * status, score and texts from its columns, and the filters, the wall and the best performer rest
 * on these. CountOut uses the same label condition as the list, so the number on the hub follows
 * the same rule.
 */
using System.Globalization;
using System.Windows.Input;

namespace KEL;

/// <summary>Everything that the label has put out or planned, and how it does.</summary>
public sealed class LabelReleasesSimpleViewModel : ViewModelBase
{
    /// <summary>
    /// Matches the records entered for the label's acts and the player's own records under this
    /// company. The outer brackets are needed because AND binds tighter than OR: without them, the
    /// Released test in CountOut would apply to the first half only. Users of it must pass the
    /// label's id as the first parameter.
    /// </summary>
    private const string IsOnLabel = "(DiscID IN (SELECT DiscId FROM PlayerLabelReleases WHERE LabelId = ?1) OR Player = 1 AND RecordCompanyId = ?1)";

    private List<ReleaseItemViewModel> allReleases = [];

    public LabelReleasesSimpleViewModel()
    {
        GoBackCommand = new DelegateCommand(GoBack);
        NavBar = LabelHubNavBarViewModel.ConfigureForReleases(GoHome, GoBack);
        // One filter has to be selected before Load runs, as it looks for it with First, which
        // throws when there is none. "Live" and "Scheduled" must match the words in Status.
        Filters = [.. new[] { "All", "Live", "Scheduled" }.Select(name => new LabelChoice(name, SetFilter) { IsSelected = name == "All" })];
        Load();
    }

    public ICommand GoBackCommand { get; }
    public LabelHubNavBarViewModel NavBar { get; }
    public ICommand ReleaseMusicCommand { get; } = new DelegateCommand(XamlManager.NavigateToLabelReleaseWizard);
    public IReadOnlyList<LabelChoice> Filters { get; }
    public IReadOnlyList<ReleaseItemViewModel> FilteredReleases { get; private set; } = [];

    /// <summary>What has come out, the most heard first.</summary>
    public IReadOnlyList<ReleaseItemViewModel> Wall => [.. allReleases.Where(release => release.IsReleased).OrderByDescending(release => release.Score)];
    public bool IsEmpty => allReleases.Count == 0;
    public bool HasReleases => !IsEmpty;
    /// <summary>
    /// Tells a filter without matches from a label without records, for which IsEmpty stands.
    /// </summary>
    public bool IsNothingFound => HasReleases && FilteredReleases.Count == 0;

    public string WeeklySales { get; private set; } = "";
    public string WeeklyStreams { get; private set; } = "";
    public string ActiveReleases { get; private set; } = "";
    public ReleaseItemViewModel? BestPerformer { get; private set; }
    public bool HasBestPerformer => BestPerformer is not null;
    public string BestPerformerText => $"Best Performer: \"{BestPerformer?.Title}\"";

    /// <summary>A release may have been planned from here.</summary>
    public override void ComeBack() => Load();

    private void Load()
    {
        allReleases = LoadReleases();
        var live = allReleases.FindAll(release => release.Status == "Live");
        WeeklySales = ShortNumber.Count(live.Sum(release => release.WeeklySales));
        WeeklyStreams = ShortNumber.Count(live.Sum(release => release.WeeklyStreams));
        ActiveReleases = live.Count.ToString();
        // MaxBy gives null for an empty list, and the pattern also refuses a winner without sales
        // or streams last week; both leave no best performer.
        BestPerformer = live.MaxBy(release => release.Score) is { HasWeek: true } best ? best : null;
        // Applies the filter that was already selected, so coming back doesn't throw the player's
        // choice away. It also sends the notification for everything set above.
        SetFilter(Filters.First(filter => filter.IsSelected));
    }

    /// <summary>The label's acts first, then what the player's own band has brought out on it.</summary>
    private static List<ReleaseItemViewModel> LoadReleases()
    {
        var label = LabelManagerHelper.CurrentLabelId;
        // The dictionary needs each DiscId just once, as a second row with the same id would make
        // ToDictionary throw.
        var figures = Db.Query<ReleaseItemViewModel>($"""
            SELECT DiscID AS DiscId, Title, Artist AS ArtistName, Genre, DiscFormat AS Format, Released AS IsReleased, Player AS IsPlayerArtist, ReleaseDateString AS ReleaseDate,
                {Market.SumOf("SalesLW", "PhysicalLW")} AS WeeklySales, {Market.SumOf("TotalSales", "PhysicalTotal")} AS TotalSales,
                {Market.SumOf("StreamsLW")} AS WeeklyStreams, {Market.StreamsOf(ChartPosition.Global)} AS TotalStreams,
                (SELECT Earned FROM PlayerLabelReleases r WHERE r.DiscId = d.DiscID) AS Earned
            FROM AllDiscs d WHERE {IsOnLabel} ORDER BY ReleaseDateUNIX DESC
            """, label).ToDictionary(release => release.DiscId);
        // The manager's list decides which acts' records appear and in what order; the query only
        // adds the figures. A record that the query didn't return comes out as null, and OfType
        // drops it.
        return
        [
            .. PlayerLabelManager.Instance.GetPlayerLabelReleases().Select(release => figures.GetValueOrDefault(release.DiscId)).OfType<ReleaseItemViewModel>(),
            .. figures.Values.Where(release => release.IsPlayerArtist)
        ];
    }

    /// <summary>The records that are out on the label.</summary>
    public static int CountOut() =>
        Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM AllDiscs WHERE Released = 1 AND {IsOnLabel}", LabelManagerHelper.CurrentLabelId);

    /// <summary>
    /// Serves the bar's Label Hub entry too, as the hub lies right below this page.
    /// </summary>
    private void GoBack() => Shell.Leave(this);

    /// <summary>The hub below closes as well.</summary>
    private static void GoHome()
    {
        XamlManager.MainViewModel?.CloseAll();
        XamlManager.SwitchToUGUI();
    }

    /// <summary>
    /// Compares by reference, so the choice must be one of Filters. Records with equal scores keep
    /// the order in which they were loaded, since the sort is stable.
    /// </summary>
    private void SetFilter(LabelChoice chosen)
    {
        foreach (var filter in Filters)
            filter.IsSelected = filter == chosen;
        FilteredReleases = [.. allReleases.Where(release => chosen.Name == "All" || release.Status == chosen.Name).OrderByDescending(release => release.Score)];
        OnPropertyChanged("");
    }
}

/// <summary>A record of the label.</summary>
public sealed class ReleaseItemViewModel
{
    private const int StreamsPerPoint = 1_000;

    /// <summary>A record of the player's own has the page of all the player's records.</summary>
    public ReleaseItemViewModel() => OpenCommand = new DelegateCommand(() =>
    {
        // The properties are read at the press, not in the constructor, which runs before the
        // query has filled them.
        if (IsPlayerArtist)
            ReleaseInfov2.Open(Title, Format == "Single" ? "Single" : "Album", DiscId);
        else
            Shell.Open(new LabelRecordViewModel(this));
    });

    public ICommand OpenCommand { get; }
    public int DiscId { get; set; }
    public string Title { get; set; } = "";
    public string ArtistName { get; set; } = "";
    public string Genre { get; set; } = "";
    public string Format { get; set; } = "";
    public bool IsReleased { get; set; }
    public bool IsPlayerArtist { get; set; }
    /// <summary>
    /// Kept as text in the form "yyyy. MM. dd", which ReleaseDateShort parses.
    /// </summary>
    public string? ReleaseDate { get; set; }
    public long WeeklySales { get; set; }
    public long TotalSales { get; set; }
    public long WeeklyStreams { get; set; }
    public long TotalStreams { get; set; }

    /// <summary>What it has paid the label so far.</summary>
    public long Earned { get; set; }
    /// <summary>
    /// Empty for what isn't out and for the player's own records; EarnedUnit then disappears with
    /// it.
    /// </summary>
    public string EarnedText => IsReleased && !IsPlayerArtist ? ShortNumber.Balance(Earned) : "";
    public string EarnedUnit => EarnedText == "" ? "" : "EARNED";

    /// <summary>
    /// A thousand streams weigh as much as one sale, rounded down: 250 sales and 12,900 streams
    /// make 262.
    /// </summary>
    public long Score => WeeklySales + WeeklyStreams / StreamsPerPoint;
    public bool HasWeek => WeeklySales > 0 || WeeklyStreams > 0;
    public string Status => IsReleased ? "Live" : "Scheduled";
    public string StatusColor => IsReleased ? Tone.Good : Tone.Waiting;
    /// <summary>
    /// "2031. 05. 09" becomes "May 2031" once the record is out and "May 09" before that. A missing
    /// date or another format gives "TBD".
    /// </summary>
    public string ReleaseDateShort => DateTime.TryParseExact(ReleaseDate, "yyyy. MM. dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
        ? date.ToString(IsReleased ? "MMM yyyy" : "MMM dd") : "TBD";
    public string Detail => $"{ArtistName} • {Format} • {ReleaseDateShort}";

    /// <summary>
    /// Last week's figures come first, the totals only when that week was silent, and nothing when
    /// there are none either.
    /// </summary>
    public string SalesDisplay => !IsReleased ? ""
        : HasWeek ? Figures(WeeklySales, WeeklyStreams) + " last week"
        : TotalSales > 0 || TotalStreams > 0 ? "Total: " + Figures(TotalSales, TotalStreams)
        : "";

    /// <summary>
    /// Leaves out a figure of zero along with its separator, so a record that was only streamed
    /// shows no sales.
    /// </summary>
    private static string Figures(long sales, long streams) => string.Join(" • ", new[] { ("Sales", sales), ("Streams", streams) }
        .Where(figure => figure.Item2 > 0).Select(figure => $"{figure.Item1}: {ShortNumber.Count(figure.Item2)}"));
}
