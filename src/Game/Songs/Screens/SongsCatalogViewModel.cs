namespace KEL;

/// <summary>Every song of the career: drafts, recorded and released ones, and those made for other artists.</summary>
public sealed class SongsCatalogViewModel : ViewModelBase
{
    private const string Columns = """
        SongID, Band, Song, Genre, Subject, ThemeID, SongLength, Energy, Released, Recorded, WrittenQuality, RecordedQuality,
        isSmashHit, isFlop, isViral, isOneHitWonder, ownsMasters, RecordCompanyId, tBoost, PlayerWritten, PlayerProduced, SongwriterName, ProducerName,
        WrittenForOther, IsListedOnMarketplace, TimesPurchased, Single
        """;

    private readonly MainViewModel main;
    private IReadOnlyList<CatalogSongItemViewModel> allSongs = [];

    public SongsCatalogViewModel(MainViewModel main)
    {
        this.main = main;
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        AddSongCommand = new DelegateCommand(UIMaster.AddNewSong, () => CanAct);
        OpenSampleLibraryCommand = new DelegateCommand(main.NavigateToSampleLibrary);
        FilterCommand = new DelegateCommand<CatalogFilter>(Filter);
        NextStepCommand = new DelegateCommand<CatalogSongItemViewModel>(GoOn, _ => CanAct);
        ViewDetailsCommand = new DelegateCommand<CatalogSongItemViewModel>(song => Shell.Open(new SongDetailsViewModel(main, song.SongId)));
        LoadSongs();
    }

    /// <summary>What hangs on the wall: the player's records, or while there are none their songs, with what others have brought out first.</summary>
    public IReadOnlyList<GeneralDiscItemModel> Wall { get; private set => SetProperty(ref field, value); } = [];

    /// <summary>The wall is smaller while few records hang on it.</summary>
    public string WallStep => Wall.Count > 6 ? "" : "few";

    public IReadOnlyList<CatalogSongItemViewModel> Songs { get; private set => SetProperty(ref field, value); } = [];

    /// <summary>How many songs there are of each kind; kinds that this career doesn't have aren't listed.</summary>
    public IReadOnlyList<CatalogFilter> Filters { get; private set => SetProperty(ref field, value); } = [];

    public string SearchText
    {
        get;
        set
        {
            if (SetProperty(ref field, value ?? ""))
                ApplyFilter();
        }
    } = "";

    /// <summary>No song at all, or none that fits.</summary>
    public bool IsEmpty => allSongs.Count == 0;
    public bool HasNoMatch => allSongs.Count > 0 && Songs.Count == 0;

    /// <summary>While days pass, songs can only be looked at.</summary>
    public bool CanAct => GameManager.currentState == GameManager.State.Running;

    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand AddSongCommand { get; }
    public DelegateCommand OpenSampleLibraryCommand { get; }
    public DelegateCommand<CatalogFilter> FilterCommand { get; }
    public DelegateCommand<CatalogSongItemViewModel> NextStepCommand { get; }
    public DelegateCommand<CatalogSongItemViewModel> ViewDetailsCommand { get; }

    private static PlayerStats Player => AchievementManager.playerStats;

    /// <summary>A condition on <c>AllSongs</c>, whose first value is the band.</summary>
    private static string IsListed => "(Band = ?1 OR SongID IN (SELECT SourcePlayerSongID FROM SongsMarketplace WHERE IsTransferred = 1)"
        + (Player.WritesForOthers ? " OR WrittenForOther = 1 OR PlayerWritten = 1 AND (SongwriterName = ?1 OR CollaboratorName = ?1)" : "")
        + (Player.ProducesForOthers ? " OR PlayerProduced = 1" : "") + ")";

    public override void ComeBack() => LoadSongs();

    /// <summary>A song's number in the catalogue, which counts from the oldest on. Counted here: asked to count, SQLite reads the whole archive.</summary>
    internal static string NumberOf(int songId) =>
        Number(Db.Query<int>($"SELECT SongID FROM AllSongs WHERE {IsListed}", GameManager.bandName).Count(song => song <= songId));

    private static string Number(int place) => $"KEL-{GameManager.year}-{place:D3}";

    /// <summary>When the first record with a song comes out, by the song's id.</summary>
    internal static Dictionary<int, DateTime?> ReleaseDates() => Db.Query<Planned>("""
        SELECT l.SongID, MIN(d.ReleaseDateUNIX) AS Date FROM songsdiscs l JOIN Discs d ON d.DiscID = l.DiscID
        WHERE COALESCE(d.Released, 0) = 0 AND d.isApproved = 1 AND d.ReleaseDateUNIX >= ? GROUP BY l.SongID
        """, GameCalendar.ToSeconds(GameCalendar.Today)).ToDictionary(planned => planned.SongID, planned => (DateTime?)GameCalendar.FromSeconds(planned.Date));

    private void LoadSongs()
    {
        Loop.Call(() =>
        {
            var rows = Db.Query<Songs>($"SELECT {Columns} FROM AllSongs WHERE {IsListed} ORDER BY SongID DESC", GameManager.bandName);
            var themes = Catalogue.Query<Theme>("SELECT ThemeID, ThemeName FROM Themes").ToDictionary(theme => theme.ThemeID, theme => theme.ThemeName);
            var dates = ReleaseDates();
            allSongs = [.. rows.Select((song, at) => new CatalogSongItemViewModel(song,
                themes.GetValueOrDefault(song.ThemeID) ?? "Unknown", Number(rows.Count - at), dates.GetValueOrDefault(song.SongID)))];
        }, "[SongsCatalogViewModel] Error loading songs");
        CountSongs();
        ApplyFilter();
        HangRecords();
    }

    private void HangRecords()
    {
        var records = OwnRecords.All;
        if (records.Count == 0)
        {
            records = [.. allSongs.OrderByDescending(song => song.Status == CatalogSongStatus.Released).Take(OwnRecords.Many)
                .Select(song => new GeneralDiscItemModel { CoverTitle = song.Title, Artist = song.Act, Genre = song.Genre })];
        }
        // A new list would hang the covers anew.
        if (records.SequenceEqual(Wall))
            return;
        Wall = records;
        OnPropertyChanged(nameof(WallStep));
    }

    private void CountSongs()
    {
        var filters = new List<CatalogFilter>();
        Add("All", _ => true);
        Add("Draft", song => song.Status == CatalogSongStatus.Draft);
        Add("Recorded", song => song.Status == CatalogSongStatus.Recorded);
        Add("Released", song => song.Status == CatalogSongStatus.Released);
        if (allSongs.Any(song => song.Status == CatalogSongStatus.Sold))
            Add("Sold", song => song.Status == CatalogSongStatus.Sold);
        if (Player.WritesForOthers)
            Add("For others", song => song.IsWrittenForOthers, isSwitch: true);
        if (Player.ProducesForOthers)
            Add("Produced", song => song.IsProducedForOthers, isSwitch: true);
        Filters = filters;

        void Add(string name, Func<CatalogSongItemViewModel, bool> holds, bool isSwitch = false) => filters.Add(new CatalogFilter(name,
            allSongs.Count(holds), Filters.FirstOrDefault(entry => entry.Name == name)?.IsOn ?? name == "All", isSwitch, holds));
    }

    private void Filter(CatalogFilter chosen)
    {
        Filters = [.. Filters.Select(entry => entry == chosen ? entry with { IsOn = !entry.IsSwitch || !entry.IsOn }
            : entry.IsSwitch || chosen.IsSwitch ? entry : entry with { IsOn = false })];
        ApplyFilter();
    }

    private void ApplyFilter()
    {
        Songs = [.. allSongs.Where(song => Filters.All(filter => !filter.IsOn || filter.Holds(song)) && song.Matches(SearchText))];
        OnPropertyChanged(nameof(IsEmpty));
        OnPropertyChanged(nameof(HasNoMatch));
    }

    private static void GoOn(CatalogSongItemViewModel song)
    {
        if (song.Status == CatalogSongStatus.Draft)
            XamlManager.ShowRecordingPopup(song.Title, song.SongId);
        else
            XamlManager.ShowReleaseWizardFor("Single", [song.SongId]);
    }

    private sealed class Planned
    {
        public int SongID { get; set; }
        public long Date { get; set; }
    }
}

/// <param name="IsSwitch">It goes together with any other. Of the rest one is on.</param>
public sealed record CatalogFilter(string Name, int Count, bool IsOn, bool IsSwitch, Func<CatalogSongItemViewModel, bool> Holds);
