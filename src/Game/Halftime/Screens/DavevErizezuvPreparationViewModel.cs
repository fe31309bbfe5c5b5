/*
 * Runs the full-screen preparation of a halftime show: an overview, three screens below it and the
 * way back out. The constructor wires the commands and then calls Load, which reads the stored
 * preparation, renumbers the setlist and calls Refresh. Changes to songs, guests and production
 * are stored first and then end in Refresh, which reloads the lists and decides whether the plan
 * is ready. CurrentScreen determines which screen is visible, and the list of acts is a further
 * level on top of the guests' screen. The main view model may be null, in which case toasts and
 * the refresh of invites are left out.
 */
namespace KEL;

/// <summary>Where a headliner prepares the halftime show. Every choice is kept at once; the show itself begins with the game.</summary>
public partial class DavevErizezuvPreparationViewModel : ViewModelBase, IFullScreenDialog
{
    private const string ScreenOverview = "Overview", ScreenProduction = "Production", ScreenSetlist = "Setlist", ScreenGuests = "Guests";
    /// <summary>
    /// These size the guests' places, the counters in the texts and the filling of the setlist.
    /// Whether a song or guest is accepted is decided by the Toggle calls, so the limits applied
    /// there have to agree with these.
    /// </summary>
    private const int MostSongs = 8, MostGuests = 3;

    private readonly MainViewModel? main;
    private readonly int preparationId;

    public DavevErizezuvPreparationViewModel(MainViewModel? mainViewModel, int preparationId)
    {
        (main, this.preparationId) = (mainViewModel, preparationId);
        ChooseProductionCommand = new DelegateCommand<ProductionPackage>(package => Choose(package.Key));
        // The cast turns a parameter of another type into null, which the handlers for songs and
        // guests ignore.
        ToggleSongCommand = new DelegateCommand(option => ToggleSong(option as PreparationSongOptionViewModel));
        MoveSongUpCommand = new DelegateCommand(option => MoveSong(option as PreparationSongOptionViewModel, -1));
        MoveSongDownCommand = new DelegateCommand(option => MoveSong(option as PreparationSongOptionViewModel, 1));
        SelectAllSongsCommand = new DelegateCommand(SelectAllSongs);
        DeselectAllSongsCommand = new DelegateCommand(DeselectAllSongs);
        ToggleGuestCommand = new DelegateCommand(option => AskToToggle(option as PreparationGuestOptionViewModel));
        RemoveGuestSlotCommand = new DelegateCommand(RemoveGuestSlot);
        // Setting the property is enough, as its setter announces the sort flags and rebuilds the
        // list.
        SortGuestsByNameCommand = new DelegateCommand(() => GuestSortMode = GuestSortName);
        SortGuestsByPopularityCommand = new DelegateCommand(() => GuestSortMode = GuestSortPopularity);
        SortGuestsByRatingCommand = new DelegateCommand(() => GuestSortMode = GuestSortRating);
        ShowProductionCommand = new DelegateCommand(() => ShowScreen(ScreenProduction));
        ShowSetlistCommand = new DelegateCommand(() => ShowScreen(ScreenSetlist));
        ShowGuestsCommand = new DelegateCommand(ShowGuests);
        OpenGuestArtistSelectionCommand = new DelegateCommand(() => IsGuestArtistSelectionVisible = true);
        ConfirmGuestSlotsCommand = new DelegateCommand(ConfirmGuestSlots);
        CancelGuestSlotsCommand = new DelegateCommand(LeaveGuestBooking);
        GoBackCommand = new DelegateCommand(GoBack);
        // Comes last because Load needs the preparation id, and its refresh fills the properties
        // that the screen binds to.
        Load();
    }

    public string EventDateText { get; private set => SetProperty(ref field, value); } = "Date TBD";
    /// <summary>
    /// Remains visible only when Load finds no preparation, like the initial date text above.
    /// </summary>
    public string Message { get; private set => SetProperty(ref field, value); } = "Your Zezev Ivezozev Izurided Irar halftime preparation is ready.";
    public string CreativeControlText { get; private set => SetProperty(ref field, value); } = "";
    public bool IsHalftimePlanReady { get; private set => SetProperty(ref field, value); }
    public string HalftimePlanReadyText { get; private set => SetProperty(ref field, value); } = "";

    public string CurrentScreen
    {
        get;
        private set
        {
            // Going to the screen that is already open changes and announces nothing.
            if (field == value)
                return;
            Log.Info($"[DavevErizezuvPreparationViewModel] CurrentScreen changing. prep={preparationId}, old={field}, new={value}.");
            // Set before the list of acts is closed, because closing it announces
            // IsGuestBookingPopupVisible, which already has to read the new screen.
            field = value;
            if (value != ScreenGuests)
                IsGuestArtistSelectionVisible = false;
            // Everything computed from CurrentScreen has to be named here, or bindings to it keep
            // their old value. A new property of that kind needs an entry too.
            foreach (var name in (string[])[nameof(CurrentScreen), nameof(ScreenTitle), nameof(IsOverviewVisible), nameof(IsProductionVisible), nameof(IsSetlistVisible), nameof(IsGuestsVisible), nameof(IsSubScreenVisible), nameof(IsGuestBookingPopupVisible)])
                OnPropertyChanged(name);
        }
    } = ScreenOverview;

    public string ScreenTitle => CurrentScreen switch
    {
        ScreenProduction => "Production Packages",
        ScreenSetlist => "Setlist Builder",
        ScreenGuests => "Guest Booking",
        _ => "Halftime Show Prep"
    };

    public bool IsOverviewVisible => CurrentScreen == ScreenOverview;
    public bool IsProductionVisible => CurrentScreen == ScreenProduction;
    public bool IsSetlistVisible => CurrentScreen == ScreenSetlist;
    public bool IsGuestsVisible => CurrentScreen == ScreenGuests;
    /// <summary>
    /// Any screen but the overview counts as one below it, and GoBack relies on that to return
    /// there.
    /// </summary>
    public bool IsSubScreenVisible => !IsOverviewVisible;

    public DelegateCommand<ProductionPackage> ChooseProductionCommand { get; }
    public DelegateCommand ToggleSongCommand { get; }
    public DelegateCommand MoveSongUpCommand { get; }
    public DelegateCommand MoveSongDownCommand { get; }
    public DelegateCommand SelectAllSongsCommand { get; }
    public DelegateCommand DeselectAllSongsCommand { get; }
    public DelegateCommand ToggleGuestCommand { get; }
    public DelegateCommand RemoveGuestSlotCommand { get; }
    public DelegateCommand SortGuestsByNameCommand { get; }
    public DelegateCommand SortGuestsByPopularityCommand { get; }
    public DelegateCommand SortGuestsByRatingCommand { get; }
    public DelegateCommand ShowProductionCommand { get; }
    public DelegateCommand ShowSetlistCommand { get; }
    public DelegateCommand ShowGuestsCommand { get; }
    public DelegateCommand OpenGuestArtistSelectionCommand { get; }
    public DelegateCommand ConfirmGuestSlotsCommand { get; }
    public DelegateCommand CancelGuestSlotsCommand { get; }

    /// <summary>One step back: from the acts to the guests' places, from there to the overview, from that out.</summary>
    public DelegateCommand GoBackCommand { get; }

    private void Load()
    {
        // Without a stored preparation the initial texts stay and ProductionChoice remains null,
        // so the plan can't become ready. Songs and guests are loaded all the same.
        if (ShowPreparation.Find(preparationId) is { } preparation)
        {
            EventDateText = $"Game Day is Sunday, Week {preparation.GameWeek}, {UIMaster.ConvertGameYearToRealYear(preparation.GameYear)}";
            Message = "Build the halftime show before game day.";
            if (preparation.CreativeControlNegotiated)
                CreativeControlText = $"Creative control was negotiated with the league, giving your team more room to shape the show. That adds {ShowScore.Freedom} points to its score.";
            (ProductionChoice, areGuestsConfirmed) = (preparation.PrepChoice, preparation.GuestsConfirmed);
        }
        // Has to precede the first Refresh, since the numbers, the opener and the closer on the
        // rows are taken from the sort order.
        new ShowSetlist(preparationId).Renumber();
        Refresh();
    }

    /// <summary>All that the league's list says now.</summary>
    private void Refresh()
    {
        // Must run before readiness is decided, because SongCount counts the rows filled here.
        RefreshSongs();
        RefreshGuests();
        // One song and a production approach are enough; guests are optional and don't count.
        IsHalftimePlanReady = SongCount > 0 && !string.IsNullOrWhiteSpace(ProductionChoice);
    }

    private void ShowScreen(string screen)
    {
        Log.Info($"[DavevErizezuvPreparationViewModel] Navigate prep screen. prep={preparationId}, from={CurrentScreen}, to={screen}.");
        // The setter does the rest: it closes the list of acts when another screen than the
        // guests' is opened and announces the flags.
        CurrentScreen = screen;
    }

    private void GoBack()
    {
        // Tested first because the guests' screen is also a sub-screen: the other way round, one
        // step back from the acts would skip the places and land on the overview.
        if (IsGuestArtistSelectionVisible)
            IsGuestArtistSelectionVisible = false;
        else if (IsSubScreenVisible)
            ShowScreen(ScreenOverview);
        else
            Close();
    }

    /// <summary>
    /// Choices need no saving here, as each was stored when made. Only the invites are refreshed,
    /// so that they can reflect them.
    /// </summary>
    private void Close()
    {
        Shell.Leave(this);
        main?.RefreshActivitiesInvites();
    }

    private void Warn(string message) => main?.ShowToast(message, "\uF071", Tone.Waiting, 3000);

    /// <summary>
    /// Stays silent while no player is attached to the bridge.
    /// </summary>
    private static void Play(string cue) => SoundBridge.PlayDavevErizezuvCue?.Invoke(cue);
}
