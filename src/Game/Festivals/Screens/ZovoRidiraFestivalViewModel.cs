/*
 * Shows one edition of a festival with its dates, bill, ticket figures and a button to contact the
 * promoter. Load reads everything that can change and runs in the constructor and again in
 * ComeBack, when a contract may have been signed; most other properties are computed from its
 * results and the game's date on each read. The edition may be null, and the properties then fall
 * back to neutral texts and zeros. Contacting the promoter checks bookings and genres before it
 * opens slot selection.
 */
using static KEL.FestivalDatabaseHelper;

namespace KEL;

public enum FestivalStatus { Upcoming, Current, Past, Unknown }

/// <summary>One edition of a festival: when and where it is, who plays, and whether there is a slot for the player.</summary>
public sealed class ZovoRidiraFestivalViewModel : ViewModelBase
{
    private const int KnownManager = 3;

    private readonly MainViewModel main;
    private readonly Festival festival;
    private readonly FestivalInstance? edition;

    /// <param name="edition">None while no year of it is planned.</param>
    public ZovoRidiraFestivalViewModel(MainViewModel main, Festival festival, FestivalInstance? edition)
    {
        (this.main, this.festival, this.edition) = (main, festival, edition);
        PreferredGenreTags = GenreTagViewModel.Of(festival);
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        ContactPromoterCommand = new DelegateCommand(ContactPromoter, () => CanContact);
        Load();
    }

    public string FestivalName => festival.FestivalName;
    public string Location => edition?.VenueID is null ? festival.Where : $"{FestivalBill.VenueOf(festival, edition)}, {festival.Region}";
    public string Description => festival.Description ?? "";
    /// <summary>
    /// The year is added only when the edition isn't in the current one.
    /// </summary>
    public string DateRange => edition is null ? "Dates TBA" : FestivalBill.DatesOf(edition, "MMM d", " - ") + (IsOfThisYear ? "" : $", {edition.Start.Year}");
    public IReadOnlyList<GenreTagViewModel> PreferredGenreTags { get; }

    /// <summary>
    /// The start date itself already counts as Current, and Past begins only when today is later
    /// than End.
    /// </summary>
    public FestivalStatus FestivalStatusEnum => edition is null ? FestivalStatus.Unknown
        : GameCalendar.Today < edition.Start ? FestivalStatus.Upcoming
        : GameCalendar.Today <= edition.End ? FestivalStatus.Current : FestivalStatus.Past;

    public string FestivalStatusText => FestivalStatusEnum switch
    {
        FestivalStatus.Upcoming => "UPCOMING",
        FestivalStatus.Current => "HAPPENING NOW",
        FestivalStatus.Past => "PAST EVENT",
        _ => ""
    };

    public string FestivalStatusColor =>
        FestivalStatusEnum switch { FestivalStatus.Upcoming => Tone.Good, FestivalStatus.Current => Tone.Bad, _ => Tone.Quiet };
    public bool IsUpcoming => FestivalStatusEnum == FestivalStatus.Upcoming;
    public bool IsPast => FestivalStatusEnum == FestivalStatus.Past;
    /// <summary>
    /// IsUpcoming is true only with an edition, which is why the null check can be waived here.
    /// </summary>
    public int DaysUntilStart => IsUpcoming ? (edition!.Start - GameCalendar.Today).Days : 0;
    public string DaysUntilStartText => DaysUntilStart == 1 ? "day until start" : "days until start";

    /// <summary>
    /// Set by Load in the constructor, so it is filled before anyone outside can read it.
    /// </summary>
    public FestivalBill Bill { get; private set; } = null!;

    /// <summary>The player has signed since the page was opened.</summary>
    public bool IsJustBooked { get; private set; }

    /// <summary>How the artist stands before the poster: their name is on it, or it isn't.</summary>
    public string Pose => Bill.Star is not null ? "excited" : "armsCrossed";

    public IReadOnlyList<FestivalDayViewModel> LineupDays { get; private set; } = [];
    public FestivalDayViewModel? SelectedDay { get; private set; }
    public bool HasLineupData => LineupDays.Count > 0;
    public bool HasSeveralDays => LineupDays.Count > 1;

    public int OpenSlots { get; private set; }
    public string OpenSpotsText => $"{OpenSlots} open spot{(OpenSlots == 1 ? "" : "s")}";
    public bool ShouldShowOpenSpots => !IsPast && OpenSlots > 0;

    // Counted when an edition is over; before that nobody knows.
    public int TotalCapacity => (int)((edition?.TotalAttendance ?? 0) * 1.3f);
    /// <summary>
    /// With an attendance of 10,000 the capacity is 13,000. A revenue of 1,000,000 gives 10,000,
    /// which stands; 1,290,000 gives 12,900, above the limit of 12,350, so 1.1 times the attendance
    /// is shown instead: 11,000.
    /// </summary>
    public int FinalAttendance => Math.Min((edition?.TotalRevenue ?? 0) / 100, TotalCapacity) is var sold && sold > TotalCapacity * 0.95f
        ? (int)(edition!.TotalAttendance * 1.1f) : sold;
    /// <summary>
    /// The figures appear only once the edition is completed and both totals are above zero.
    /// </summary>
    public bool ShouldShowTicketStats => edition is { IsCompleted: true, TotalAttendance: > 0, TotalRevenue: > 0 } && HasLineupData;
    /// <summary>
    /// Returns early for a capacity of 0, where the division would give no number. 11,000 of 13,000
    /// is shown as 85%.
    /// </summary>
    public double TicketsSoldPercentage => TotalCapacity < 1 ? 0 : Math.Min(100, 100.0 * FinalAttendance / TotalCapacity);
    public string TicketsSoldPercentageText => $"{TicketsSoldPercentage:F0}%";
    public string AttendanceText => $"{FinalAttendance:N0}";

    public bool HasContactAccess { get; private set; }

    /// <summary>On a bill of this festival, or a contract waits for one.</summary>
    public bool HasExistingBooking { get; private set; }

    /// <summary>On a bill of this festival, in this year or a later one.</summary>
    public bool IsPlayerAlreadyBooked { get; private set; }
    /// <summary>
    /// Open slots are not asked for, so the button works even when it reads "NO OPEN SLOTS": slot
    /// selection also covers the next year and the waiting list.
    /// </summary>
    public bool CanContact => HasContactAccess && !IsPast && edition is not { IsSoldOut: true } && !IsPlayerAlreadyBooked;
    public bool ShouldShowContactButton => !IsPast;

    /// <summary>
    /// The first reason that applies is shown, so a booked player reads that and not "SOLD OUT".
    /// </summary>
    public string ContactButtonText =>
        IsPlayerAlreadyBooked ? "ALREADY BOOKED"
        : edition is { IsSoldOut: true } ? "SOLD OUT"
        : !HasContactAccess ? "REQUIRES MANAGER (LEVEL 3+)"
        : OpenSlots > 0 ? "Contact Promoter" : "NO OPEN SLOTS";

    public string ContactButtonSubtitle => HasExistingBooking ? "Check your upcoming events" : "";
    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand ContactPromoterCommand { get; }

    private bool IsOfThisYear => edition?.Start.Year == GameCalendar.Today.Year;

    /// <summary>A contract may have been signed meanwhile.</summary>
    public override void ComeBack()
    {
        // Must be read before Load, which replaces Bill. Once set, IsJustBooked stays true on
        // later returns to the page.
        var wasThere = Bill.Star is not null;
        Load();
        IsJustBooked |= !wasThere && Bill.Star is not null;
        OnPropertyChanged("");
        ContactPromoterCommand.RaiseCanExecuteChanged();
    }

    private void Load()
    {
        var lineup = edition is null ? [] : GetLineup(edition.InstanceID);
        var slots = GetFestivalLineupSlots(festival.FestivalID);
        Bill = FestivalBill.Of(festival, edition, lineup);
        // A slot counts once however many sets share it: 12 slots and sets in 9 different ones
        // leave 3. Without an edition the lineup is empty and every slot counts as open.
        OpenSlots = slots.Count - lineup.Select(set => set.SlotID).Distinct().Count();
        LoadLineup(lineup, slots.ToDictionary(slot => slot.SlotID));

        HasContactAccess = Attributes.GetManager()?.Level >= KnownManager;
        // Looks at all editions of the festival that aren't completed, not just the one on this
        // page.
        IsPlayerAlreadyBooked = Db.ExecuteScalar<bool>(
            "SELECT EXISTS (SELECT 1 FROM FestivalInstances JOIN FestivalLineupInstances USING (InstanceID) WHERE FestivalID = ? AND IsPlayer = 1 AND IsCompleted = 0)", festival.FestivalID);
        // A confirmed request that hasn't been processed yet is on no bill, so it has to be looked
        // up apart from the lineups.
        HasExistingBooking = IsPlayerAlreadyBooked || Db.ExecuteScalar<bool>(
            "SELECT EXISTS (SELECT 1 FROM PendingBookings WHERE Status = 'Confirmed' AND IsProcessed = 0 AND FestivalID = ?)", festival.FestivalID);
    }

    /// <summary>Opens at the player's day.</summary>
    private void LoadLineup(List<FestivalLineupInstance> lineup, Dictionary<int, FestivalLineupSlot> slots)
    {
        // The query is skipped for an empty lineup, which also covers a missing edition.
        var genres = lineup.Count == 0 ? [] : Db.Query<Bands>(
            "SELECT rowid AS rowid, genre FROM bands WHERE rowid IN (SELECT NPCBandID FROM FestivalLineupInstances WHERE InstanceID = ?)", edition!.InstanceID)
            .ToDictionary(act => act.rowid, act => act.genre);
        var result = IsPast ? GetPlayerPerformanceResultForInstance(edition!.InstanceID) : null;
        // Sets whose slot isn't among the festival's are left out, since the dictionary lookup
        // would throw for them. An act without a loaded genre gets an empty one, and ratings are
        // given only to past editions.
        LineupDays =
        [
            .. lineup.Where(set => slots.ContainsKey(set.SlotID))
                .Select(set => new FestivalArtistViewModel(set, slots[set.SlotID],
                    genres.GetValueOrDefault(set.NPCBandID ?? 0, ""), IsPast ? FestivalRating.Of(set, result) : null))
                .GroupBy(act => act.Day).OrderBy(day => day.Key).Select(day => new FestivalDayViewModel(day.Key, day, Select))
        ];
        if ((LineupDays.FirstOrDefault(day => day.HasPlayer) ?? LineupDays.FirstOrDefault()) is { } first)
            Select(first);
    }

    private void Select(FestivalDayViewModel chosen)
    {
        foreach (var day in LineupDays)
            day.IsSelected = day == chosen;
        SelectedDay = chosen;
        OnPropertyChanged(nameof(SelectedDay));
    }

    private void ContactPromoter()
    {
        // Players on a bill are already held back by CanContact, so this catches those whose
        // confirmed request still waits to be processed.
        if (HasExistingBooking)
            main.ShowInfoToast("You already have a confirmed booking for this festival.");
        else if (!CheckGenreCompatibility())
            main.ShowInfoToast("This festival's promoter isn't interested in your genre at this time.");
        else
            Shell.Open(new FestivalSlotSelectionViewModel(main, festival));
    }

    /// <summary>
    /// A festival without preferred genres takes anyone; otherwise one shared genre is enough,
    /// whatever its upper or lower case.
    /// </summary>
    private bool CheckGenreCompatibility() => festival.AllowsAnyGenre || festival.GetPreferredGenresList() is not { Count: > 0 } wanted
        || wanted.Intersect(FestivalManager.GetPlayerGenres(), StringComparer.OrdinalIgnoreCase).Any();
}
