/*
 * Runs the camp overview with its three tabs. Load reads the lists and the totals from the
 * database and ends with Announce, which picks the scene and the people for the current tab and
 * tells the display which tab and empty-state flags to read again. It runs on construction, on
 * coming back from another screen and after each attempt to cancel. Changing the tab keeps the
 * lists and only calls Announce. The commands open details or results by ID, so those screens read
 * their own data.
 */
namespace KEL;

/// <summary>The camps to come, those booked, and what came of the others.</summary>
public sealed class SongwritingCampsViewModel : NotifyPropertyChanged
{
    /// <summary>
    /// Both go into the queries as LIMIT. The totals are counted separately and aren't cut off at
    /// 50.
    /// </summary>
    private const int MostUpcoming = 20, MostRemembered = 50;

    /// <summary>
    /// Compared literally with "Upcoming", "Scheduled" and "History", so the tab names sent by
    /// SelectTabCommand must match these exactly, case included.
    /// </summary>
    private string currentTab = "Upcoming";

    public SongwritingCampsViewModel()
    {
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        ShowNotificationsCommand = new DelegateCommand(ShowNotifications);
        SelectTabCommand = new DelegateCommand<string>(SelectTab);
        ViewCampDetailsCommand = new DelegateCommand<CampCardViewModel>(card => Shell.Open(new CampDetailsViewModel(card.CampID)));
        // The attendance ID goes along, so that the details are opened for this booking and not
        // just for the camp.
        ViewScheduledCampCommand =
            new DelegateCommand<ScheduledCampViewModel>(booking => Shell.Open(new CampDetailsViewModel(booking.CampID, booking.AttendanceID)));
        ViewResultsCommand = new DelegateCommand<CampHistoryViewModel>(camp => XamlManager.ShowCampResultsDialog(camp.AttendanceID));
        CancelScheduledCampCommand = new DelegateCommand<ScheduledCampViewModel>(AskToCancel);
        Load();
    }

    /// <summary>
    /// The setter announces the list itself but not the empty-state flags that depend on its count;
    /// Announce must follow.
    /// </summary>
    public IReadOnlyList<CampCardViewModel> UpcomingCamps { get; private set => SetProperty(ref field, value); } = [];
    public IReadOnlyList<ScheduledCampViewModel> ScheduledCamps { get; private set => SetProperty(ref field, value); } = [];
    public IReadOnlyList<CampHistoryViewModel> CampHistory { get; private set => SetProperty(ref field, value); } = [];

    /// <summary>Where the first camp of the list is.</summary>
    public string Scene { get; private set => SetProperty(ref field, value); } = CampRules.Scene(null);

    /// <summary>Who comes there; behind the player's camps those they have written with, the latest first.</summary>
    public IReadOnlyList<string> People { get; private set => SetProperty(ref field, value); } = [];

    public int TotalCampsAttended { get; private set => SetProperty(ref field, value); }
    public int GenresUnlocked { get; private set => SetProperty(ref field, value); }

    /// <summary>What they cost, without what was earned there.</summary>
    public float NetCampEarnings { get; private set => SetProperty(ref field, value); }

    /// <summary>
    /// These six flags are computed and have no setter to announce them. A new one must also be
    /// added to the names in Announce.
    /// </summary>
    public bool IsUpcomingTabActive => currentTab == "Upcoming";
    public bool IsScheduledTabActive => currentTab == "Scheduled";
    public bool IsHistoryTabActive => currentTab == "History";
    public bool ShowUpcomingEmptyState => IsUpcomingTabActive && UpcomingCamps.Count == 0;
    public bool ShowScheduledEmptyState => IsScheduledTabActive && ScheduledCamps.Count == 0;
    public bool ShowHistoryEmptyState => IsHistoryTabActive && CampHistory.Count == 0;

    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand ShowNotificationsCommand { get; }
    public DelegateCommand<string> SelectTabCommand { get; }
    public DelegateCommand<CampCardViewModel> ViewCampDetailsCommand { get; }
    public DelegateCommand<ScheduledCampViewModel> ViewScheduledCampCommand { get; }
    public DelegateCommand<CampHistoryViewModel> ViewResultsCommand { get; }
    public DelegateCommand<ScheduledCampViewModel> CancelScheduledCampCommand { get; }

    /// <summary>
    /// A camp booked or changed on a screen opened from here thus moves to its right list.
    /// </summary>
    public override void ComeBack() => Load();

    private void SelectTab(string tab)
    {
        currentTab = tab;
        Announce();
    }

    private void Load()
    {
        LoadUpcoming();
        // The earliest booking comes first, and Announce takes its scene and guests from that one.
        // The join drops bookings whose camp no longer exists. The aliases must match the
        // properties of ScheduledCampViewModel.
        ScheduledCamps = Read<ScheduledCampViewModel>("scheduled camps", """
            SELECT a.AttendanceID, a.CampID, a.ScheduledWeek, a.ScheduledYear, COALESCE(a.Status, 'Scheduled') AS Status, c.CampName, c.LocationName
            FROM SongwritingCampAttendance a JOIN SongwritingCamps c ON c.CampID = a.CampID
            WHERE a.AttendeeType = 'Player' AND a.Status IN ('Scheduled', 'InProgress') ORDER BY a.ScheduledYear, a.ScheduledWeek
            """);
        // The title is sought among the current songs, then in the archive, and may stay null. The
        // latest camp comes first, which gives Announce both the scene and the order of the
        // people.
        CampHistory = Read<CampHistoryView>("camp history", $"""
            SELECT a.AttendanceID, c.CampName, c.LocationName, c.GenreFocus, c.WritingFocus, c.VibeType, a.ScheduledWeek AS WeekNumber, a.ScheduledYear AS YearNumber, COALESCE((SELECT Song FROM Songs WHERE SongID = a.SongCreatedID), (SELECT Song FROM SongsArchive WHERE SongID = a.SongCreatedID)) AS SongTitle, a.ResultQuality AS SongQuality,
                a.MatchedArtistName, a.RelationshipChange, a.SkillPointsGained, a.BonusPayment, a.GenreUnlocked, a.ContactsUnlocked, a.DateCompleted
            FROM SongwritingCampAttendance a JOIN SongwritingCamps c ON c.CampID = a.CampID
            WHERE a.AttendeeType = 'Player' AND a.Status = 'Completed' ORDER BY a.ScheduledYear DESC, a.ScheduledWeek DESC LIMIT {MostRemembered}
            """).ConvertAll(camp => new CampHistoryViewModel(camp));
        LoadTotals();
        // Comes last, because it reads the lists filled above.
        Announce();
    }

    private void LoadUpcoming()
    {
        // The parameters are numbered because the year is used twice: ?1 is the week, ?2 the year.
        // In week 50 of year 3 this finds week 50 and later of year 3, and all weeks of year 4.
        // Only open bookings hide a camp; after a cancellation it can appear here again.
        UpcomingCamps = Read<SongwritingCamp>("upcoming camps", $"""
            SELECT * FROM SongwritingCamps WHERE IsActive = 1 AND (YearNumber > ?2 OR YearNumber = ?2 AND WeekNumber >= ?1)
                AND CampID NOT IN (SELECT CampID FROM SongwritingCampAttendance WHERE AttendeeType = 'Player' AND Status IN ('Scheduled', 'InProgress'))
            ORDER BY YearNumber, WeekNumber LIMIT {MostUpcoming}
            """, GameManager.week, GameManager.year).ConvertAll(camp => new CampCardViewModel(camp));
    }

    private void LoadTotals()
    {
        const string attended = "FROM SongwritingCampAttendance WHERE AttendeeType = 'Player' AND Status = 'Completed'";
        TotalCampsAttended = Db.ExecuteScalar<int>("SELECT COUNT(*) " + attended);
        // NULLIF turns an empty genre into NULL, which COUNT leaves out. Two camps that both
        // unlocked Jazz count as one genre.
        GenresUnlocked = Db.ExecuteScalar<int>($"SELECT COUNT(DISTINCT NULLIF(GenreUnlocked, '')) {attended}");
        // Fees of 300 and 500 give -800. SUM is NULL without rows, hence the COALESCE. Subtracting
        // from 0 gives a plain 0 when nothing was spent, where negating the float would give -0.
        NetCampEarnings = 0 - Db.ExecuteScalar<float>($"SELECT COALESCE(SUM(EntryFee), 0) {attended}");
    }

    /// <summary>
    /// A failed query is logged and yields an empty list, so the other lists can still load. The
    /// text in what serves only the log.
    /// </summary>
    private static List<T> Read<T>(string what, string sql, params object?[] values)
    {
        try
        {
            return Db.Query<T>(sql, values);
        }
        catch (Exception e)
        {
            Log.Fault($"Error loading {what}", e);
            return [];
        }
    }

    /// <summary>
    /// At most five names, the featured ones first and then by skill.
    /// </summary>
    private static List<string> GuestsOf(int? campID) =>
        Read<string>("guests", "SELECT ParticipantName FROM CampParticipants WHERE CampID = ? ORDER BY IsFeatured DESC, SkillLevel DESC LIMIT 5", campID);

    /// <summary>
    /// A tab without entries falls through to the first upcoming camp: with no bookings,
    /// "Scheduled" shows the scene and guests of the next camp on offer. If there is none either,
    /// the default scene is shown without people. The guests are queried on each call.
    /// </summary>
    private void Announce()
    {
        (Scene, People) = currentTab switch
        {
            "Scheduled" when ScheduledCamps.FirstOrDefault() is { } camp => (CampRules.Scene(camp.LocationName), GuestsOf(camp.CampID)),
            "History" when CampHistory.Count > 0 =>
                (CampRules.Scene(CampHistory[0].LocationName), [.. CampHistory.Select(camp => camp.MatchedArtistName).Distinct()]),
            _ when UpcomingCamps.FirstOrDefault() is { } camp => (CampRules.Scene(camp.LocationName), GuestsOf(camp.CampID)),
            _ => (CampRules.Scene(null), []),
        };
        foreach (var name in (string[])[nameof(IsUpcomingTabActive), nameof(IsScheduledTabActive), nameof(IsHistoryTabActive), nameof(ShowUpcomingEmptyState), nameof(ShowScheduledEmptyState), nameof(ShowHistoryEmptyState)])
            OnPropertyChanged(name);
    }

    private void ShowNotifications()
    {
        // Looks at the bookings of the last Load and compares week and year together. A camp of
        // several weeks is named only in its first.
        var starting = ScheduledCamps.Where(camp => (camp.ScheduledWeek, camp.ScheduledYear) == (GameManager.week, GameManager.year))
            .Select(camp => camp.CampName).ToList();
        if (starting.Count == 0)
            UIMaster.ShowPopupNoPause("Notifications", "No new camp notifications");
        else
            UIMaster.ShowPopupNoPause("Camp Starting!", $"Your camp is starting this week:\n\n{string.Join(", ", starting)}\n\nYou'll receive results at the end of the week.");
    }

    private void AskToCancel(ScheduledCampViewModel camp)
    {
        // The pattern also turns away a null row, and a camp in progress gets no question.
        if (camp is { CanCancel: true })
            Shell.Question("Cancel Camp", $"Are you sure you want to cancel your attendance at {camp.CampName}?\n\nYour entry fee will not be refunded.", "Yes", "No", () => Cancel(camp), isLoss: true);
    }

    private void Cancel(ScheduledCampViewModel camp)
    {
        try
        {
            // Attendance and schedule change together, so the calendar doesn't keep a camp that
            // was called off.
            Db.InTransaction(() =>
            {
                Db.Execute("UPDATE SongwritingCampAttendance SET Status = 'Cancelled' WHERE AttendanceID = ?", camp.AttendanceID);
                Db.Execute("UPDATE PlayerSchedule SET Status = 'Cancelled' WHERE ActivityType = 'Camp' AND ActivityID = ?", camp.CampID);
            });
            UIMaster.ShowPopupNoPause("Camp Cancelled", $"{camp.CampName} has been cancelled.\n\nNote: Entry fees are non-refundable.");
        }
        catch (Exception e)
        {
            Log.Fault("Error cancelling camp", e);
            UIMaster.ShowPopupNoPause("Error", "Failed to cancel camp. Please try again.");
        }
        // Runs after a failure too, so that the screen shows what the database really holds.
        Load();
    }
}
