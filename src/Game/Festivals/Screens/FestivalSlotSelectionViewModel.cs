/*
 * Lists the slots of one festival and lets the player ask its promoter for one of them. The
 * constructor works out for each slot whether the player qualifies and in which game year it is
 * free; a row reports a click back through the delegate it was given, and the page marks it as
 * Selected. A request is then answered by chance: a refusal closes the page, an agreement opens a
 * contract, and a slot without a free year goes to the waiting list. The answer is kept in the
 * career under the festival's ID, which limits the player to one per week.
 */
using static KEL.FestivalDatabaseHelper;

namespace KEL;

/// <summary>A slot that the player can ask for.</summary>
/// <param name="leastLevel">The festival's own, which all of its slots ask for.</param>
public sealed class FestivalSlotViewModel(FestivalLineupSlot slot, int leastLevel,
    bool meetsRequirements, int? year, Action<FestivalSlotViewModel> select) : ViewModelBase
{
    public FestivalLineupSlot Slot => slot;
    public string SlotName => slot.SlotName ?? "";
    public string SlotDetailsText => $"{slot.StageName} • {slot.TimeSlot} • Day {slot.Day}";
    /// <summary>
    /// Shows the stricter of the two career levels: a slot asking for 5 at a festival asking for 8
    /// reads "Career Level 8+".
    /// </summary>
    public string RequirementsText =>
        $"{(AchievementManager.playerStats.IsOnStage ? "" : "As an artist: ")}Career Level {Math.Max(slot.MinPlayerCareerLevel, leastLevel)}+, Pop {slot.MinPopularityRequired}+, Age {slot.MinAge}-{slot.MaxAge}";
    public string StageColor => slot.StageColor;

    /// <summary>The game year in which it is free, this one or the next. Without one there is a waiting list.</summary>
    public int? Year => year;

    /// <summary>
    /// The year plays no part here, so a slot that is taken in both years can still be chosen; that
    /// is the way onto the waiting list.
    /// </summary>
    public bool CanSelect => meetsRequirements && !IsContest;
    public bool IsOfThisYear => CanSelect && year == GameManager.year;
    /// <summary>
    /// The order matters: a contest slot says so even to a player who also misses the requirements,
    /// and the year is looked at only once those are met.
    /// </summary>
    public string AvailabilityText => IsContest ? "For contest winners"
        : !meetsRequirements ? "Requirements not met"
        : year is null ? "Not available"
        : IsOfThisYear ? "Available this year"
        : "Available next year";

    /// <summary>
    /// PaymentMultiplier is a percentage, so 150 reads "1.5x Pay", and 100 or less adds nothing.
    /// </summary>
    public string BonusText => string.Join(" • ", new[]
    {
        slot.Fame.Public > 0 ? $"+{slot.Fame.Public} Public Prestige" : "",
        slot.Fame.Industry > 0 ? $"+{slot.Fame.Industry} Industry Prestige" : "",
        slot.PaymentMultiplier > 100 ? $"{slot.PaymentMultiplier / 100f:F1}x Pay" : ""
    }.Where(bonus => bonus != ""));

    private bool IsContest => string.Equals(slot.SlotCategory, nameof(SlotCategory.Contest), StringComparison.OrdinalIgnoreCase);

    public bool IsSelected { get; set => SetProperty(ref field, value); }
    public DelegateCommand SelectSlotCommand => new(() => select(this), () => CanSelect);
}

/// <summary>The player asks a promoter for a slot, and is answered at once.</summary>
public sealed class FestivalSlotSelectionViewModel : ViewModelBase
{
    private const int KnownManager = 3;

    /// <summary>
    /// One is drawn at random after a failed roll, so the wording doesn't tell what lowered the
    /// chance.
    /// </summary>
    private static readonly string[] refusals =
    [
        "The promoter feels your style doesn't match this festival's audience.",
        "Your popularity level is not quite where we need it for this slot.",
        "The promoter is looking for artists with more live experience.",
        "This slot is reserved for artists in a different genre.",
        "The promoter has decided to go in a different direction this year."
    ];

    private readonly MainViewModel main;
    private readonly Festival festival;

    public FestivalSlotSelectionViewModel(MainViewModel main, Festival festival)
    {
        (this.main, this.festival) = (main, festival);
        // This year stands before the next, so the search below finds the earlier free one. A null
        // Taken compares unequal to false and rules its year out. The cast to int? makes
        // FirstOrDefault give null, not 0, when no year is free.
        var years = new[] { GameManager.year, GameManager.year + 1 }.Select(year => (Year: year, Taken: TakenIn(year))).ToList();
        AvailableSlots =
        [
            .. GetFestivalLineupSlots(festival.FestivalID)
                .Select(slot => new FestivalSlotViewModel(slot, festival.MinPlayerCareerLevel, CheckSlotRequirements(slot),
                    years.Where(year => year.Taken?.Contains(slot.SlotID) == false).Select(year => (int?)year.Year).FirstOrDefault(), Select))
                .OrderByDescending(slot => slot.CanSelect)
        ];
        SubmitRequestCommand = new DelegateCommand(SubmitRequest, () => Selected is not null);
        CloseModalCommand = new DelegateCommand(() => Shell.Leave(this));
    }

    public string FestivalName => festival.FestivalName;
    public IReadOnlyList<FestivalSlotViewModel> AvailableSlots { get; }
    public FestivalSlotViewModel? Selected { get; private set; }
    public bool HasSelectedSlot => Selected is not null;

    /// <summary>What the chosen slot would pay.</summary>
    public string PaymentExpectationText => Selected is { } slot ? UIMaster.Dollars(FestivalManager.EstimateSlotPaymentForPlayer(festival, slot.Slot)) : "";

    public string PaymentNote => Selected is { Year: null } ? "If a slot opens up, you'll play for" : "What the slot could pay";

    public DelegateCommand SubmitRequestCommand { get; }
    public DelegateCommand CloseModalCommand { get; }

    /// <summary>The contract has been closed, whatever the answer was.</summary>
    public override void ComeBack() => Shell.Leave(this);

    /// <summary>The slots of a year that are taken; none when that edition is over or has begun.</summary>
    private HashSet<int>? TakenIn(int gameYear) =>
        GetFestivalInstanceByFestivalIdAndYear(festival.FestivalID, gameYear) is { } edition && edition.Start > GameCalendar.Today
            ? GetFilledSlots(edition.InstanceID) : null;

    private bool CheckSlotRequirements(FestivalLineupSlot slot)
    {
        var level = LevelsManager.levelValue;
        var own = slot.GetPreferredGenresList();
        // The slot's own genres take precedence. The festival's are used only when the slot names
        // none and the festival doesn't take every genre; a list that is still empty lets any
        // player through.
        var genres = own.Count > 0 || festival.AllowsAnyGenre ? own : festival.GetPreferredGenresList();
        return level >= festival.MinPlayerCareerLevel && level >= slot.MinPlayerCareerLevel
            && Attributes.GetPopularityForRegion(festival.Region) >= slot.MinPopularityRequired
            && FestivalManager.IsOfAge(slot)
            && (genres.Count == 0 || genres.Intersect(FestivalManager.GetPlayerGenres()).Any());
    }

    private void Select(FestivalSlotViewModel chosen)
    {
        foreach (var slot in AvailableSlots)
            slot.IsSelected = slot == chosen;
        Selected = chosen;
        // The empty name announces all properties at once, as the payment texts and
        // HasSelectedSlot hang on Selected. The command has to be told separately.
        OnPropertyChanged("");
        SubmitRequestCommand.RaiseCanExecuteChanged();
    }

    private void SubmitRequest()
    {
        if (Selected is not { } slot)
            return;
        var answers = GameManager.Career.festivalAnswers;
        // Within the same week only the slot that was granted can be asked for again, and it
        // brings back the same offer. An Amount of 0 marks a refusal or the waiting list. An
        // answer from week 12 no longer counts in week 13.
        if (answers.GetValueOrDefault(festival.FestivalID) is { } given && given.Week == GameManager.weekTotal)
        {
            if (given.Amount > 0 && given.SlotID == slot.Slot.SlotID)
                ShowOffer(slot.Slot, given);
            else
                main.ShowInfoToast("The promoter has already answered you this week. Ask again next week.");
            return;
        }
        // Stored before the roll, so a refusal uses up the week too and reopening the page gives
        // no second roll.
        var answer = answers[festival.FestivalID] = new FestivalAnswer { Week = GameManager.weekTotal, SlotID = slot.Slot.SlotID };
        if (Rand.Real(0, 1) >= ChanceFor(slot.Slot))
        {
            Shell.Leave(this);
            main.ShowInfoToast(refusals[Rand.Int(0, refusals.Length)]);
        }
        else if (slot.Year is { } year)
        {
            answer.Year = year;
            // The amount is fixed here; being above 0, it lets a repeated request find this offer
            // again without a new estimate.
            answer.Amount = answer.OriginalAmount = FestivalManager.EstimateSlotPaymentForPlayer(festival, slot.Slot);
            ShowOffer(slot.Slot, answer);
        }
        else
        {
            AddToPendingBookings(slot.Slot);
        }
    }

    private void ShowOffer(FestivalLineupSlot slot, FestivalAnswer answer) =>
        MainViewModel.ShowFestivalInvitationContract(FestivalOffer.To(festival, slot, answer));

    private void AddToPendingBookings(FestivalLineupSlot slot)
    {
        // Stays as the message unless the work below runs through to its last assignment.
        var answer = "Error submitting request. Please try again.";
        TurnTable.Settle("festival.waitingList", () =>
        {
            // A year in return means the player waits for that year; null means that they got
            // another slot on next year's bill.
            var waitsFor = FestivalManager.Request(new PendingBooking
            {
                FestivalID = festival.FestivalID, SlotID = slot.SlotID, SlotPreference = slot.SlotName,
                PaymentExpectation = FestivalManager.EstimateSlotPaymentForPlayer(festival, slot),
                PlayerPopularity = (int)Attributes.GetPopularityForRegion(festival.Region), PromoterResponse = "Added to waiting list due to no available slots"
            }, GameManager.year + 1);
            answer = waitsFor is { } year ? $"All slots filled for {year - 1}. You've been added to the waiting list for {year}."
                : $"That slot is taken, but you're on the bill for {GameCalendar.RealYear(GameManager.year + 1)} in another one.";
        });
        Shell.Leave(this);
        main.ShowInfoToast(answer);
    }

    /// <summary>The chance that the promoter agrees: popularity and a well-known manager raise it.</summary>
    private float ChanceFor(FestivalLineupSlot slot)
    {
        // With 40 required, a popularity of 30 gives 0.5, 40 gives 0.8 and 60 gives 1.0, since 60
        // is 1.5 times 40. A manager of level 3 adds 0.1, which can lift the sum above 1; without
        // a manager the comparison with null is false and adds nothing.
        var popularity = Attributes.GetPopularityForRegion(festival.Region);
        return (popularity >= slot.MinPopularityRequired ? 0.8f : 0.5f) + (popularity >= 1.5f * slot.MinPopularityRequired ? 0.2f : 0)
            + (Attributes.GetManager()?.Level >= KnownManager ? 0.1f : 0);
    }
}
