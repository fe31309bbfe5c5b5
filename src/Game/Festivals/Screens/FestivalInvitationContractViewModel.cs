/*
 * Shows one festival offer as a contract and carries out the player's decision. The offer holds
 * the amount and the number of attempts; this class adds the texts, the commands and the state of
 * the counter-offer box. An offer comes either with an invitation, which is answered through
 * RespondToInvite, or without one, in which case signing books the slot or files a request for a
 * later year. Accept and Decline both end in Finish, which clears what was kept about the promoter
 * and closes the screen. Changes to the offer raise no notification themselves, so ShowChanges
 * must follow them.
 */
namespace KEL;

/// <summary>A line of the contract.</summary>
public sealed record FestivalTerm(string Name, string Text);

/// <summary>An offer as a contract: the player signs, declines, or asks for more up to three times.</summary>
public sealed class FestivalInvitationContractViewModel : ViewModelBase
{
    private const int MaxNegotiationAttempts = 3, ToastTime = 3000, SongsOfShow = 12;
    /// <summary>
    /// The highest sum a promoter accepts is drawn anew for each counter-offer, between these two
    /// multiples of the first offer. ChanceOfNo is the share of rolls refused whatever the sum.
    /// </summary>
    private const float LeastCeiling = 1.45f, MostCeiling = 1.55f, ChanceOfNo = 0.75f;
    private readonly MainViewModel main;
    private readonly FestivalOffer offer;
    private bool isNegotiating;
    private string counterOffer = "";

    public FestivalInvitationContractViewModel(MainViewModel main, FestivalOffer offer)
    {
        (this.main, this.offer) = (main, offer);
        // An empty promoter stands in when the festival has none, so the texts built from Promoter
        // needn't check for null.
        Promoter = Catalogue.QueryFirstRecord<FestivalPromoter>("SELECT * FROM FestivalPromoters WHERE FestivalID = ?", offer.Festival.FestivalID)
            ?? new FestivalPromoter();
        // An offer for a year without an edition yet gets a poster without acts.
        Bill = FestivalBill.Of(offer.Festival, offer.Edition, offer.Edition is { } edition ? FestivalDatabaseHelper.GetLineup(edition.InstanceID) : []);
        // Signing is blocked while a counter-offer is being written, and while something keeps the
        // player from being there.
        AcceptContractCommand = new DelegateCommand(Accept, () => !IsNegotiating && Obstacle is null);
        DeclineContractCommand = new DelegateCommand(() => Shell.Question("Decline the offer?",
            offer.Invite is null ? "You can ask again next week." : "You can't change your mind later.", "Decline", "Keep it open", Decline, isLoss: true));
        // The box starts with the current amount. As only a higher sum can be submitted, the
        // player has to raise it first.
        NegotiateContractCommand = new DelegateCommand(() => (CounterOffer, IsNegotiating) = ($"{OfferAmount}", true), () => CanNegotiate && !IsNegotiating);
        SubmitCounterOfferCommand = new DelegateCommand(SubmitCounterOffer, () => IsNegotiating && CounterOfferAmount > OfferAmount);
        CancelNegotiationCommand = new DelegateCommand(() => IsNegotiating = false);
        ContactPromoterCommand = new DelegateCommand(ContactPromoter, () => WhyNotContact == "");
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
    }

    private int RealYear => GameCalendar.RealYear(offer.Year);
    /// <summary>
    /// Null for an offer without an invitation, which then reads as one to answer now.
    /// </summary>
    private DateTime? Deadline => StoredDate.Read(offer.Invite?.ResponseDeadline);

    public FestivalBill Bill { get; }
    public string FestivalName => offer.Festival.FestivalName;
    public string ContractTitle => $"{FestivalName} {RealYear} - Performance Contract";
    /// <summary>
    /// Uses the invitation's id, or else the slot's, filled up to three digits: 7 becomes 007.
    /// </summary>
    public string ContractNumber => $"{offer.Festival.ShortName?.ToUpperInvariant()}-{RealYear}-{offer.Invite?.InviteID ?? offer.Slot.SlotID:D3}";
    public string SlotName => offer.Slot.SlotName ?? "";
    public string StageName => offer.Slot.StageName ?? "";
    public string StageColor => offer.Slot.StageColor;

    /// <summary>When the player would be on stage.</summary>
    public string PerformanceDate => offer.Day is { } day ? $"{day.ToString("ddd, MMM d, yyyy")}, {offer.Slot.TimeSlot}"
        : $"{RealYear}, {offer.Slot.TimeSlot}";

    /// <summary>Why the player can't be there; none when they can.</summary>
    public string? Obstacle => offer.Edition is { } edition ? FestivalManager.ObstacleTo(edition, offer.Slot) : null;

    /// <summary>Who would pay most of all others that wait for an answer about that day; none when nobody does.</summary>
    public string? Rival => Obstacle is null && FestivalDatabaseHelper.GetPendingPlayerInvites().Select(FestivalOffer.Of).OfType<FestivalOffer>()
        .Where(other => other.Day == offer.Day && other.Festival.FestivalID != offer.Festival.FestivalID).MaxBy(other => other.Amount) is { } rival
            ? $"{rival.Festival.FestivalName} wants you on the same day, for {UIMaster.Dollars(rival.Amount)}." : null;

    public int OfferAmount => offer.Amount;
    public string OfferAmountText => $"USD {UIMaster.Dollars(OfferAmount)}";

    /// <summary>What the player should know before they sign.</summary>
    public string Outlook => $"{FestivalManager.HowKnown(offer.Festival)}. Today, your set would be rated about {FestivalManager.ExpectedRating(offer.Festival):F0} out of 100.";

    /// <summary>How the last counter-offer was taken; empty before there was one.</summary>
    public string Reply { get; private set; } = "";

    /// <summary>
    /// Fame leads the list, and only when the slot brings some. An invitation pays half at signing,
    /// while a direct booking is paid afterwards; these texts must agree with what the booking
    /// really pays.
    /// </summary>
    public IReadOnlyList<FestivalTerm> Terms =>
    [
        .. offer.Slot.Fame == default ? Array.Empty<FestivalTerm>() : [new("Fame", Gains)],
        new("Issued", StoredDate.Show(offer.Invite?.InviteDate ?? StoredDate.Today, "MMMM d, yyyy")),
        new("Festival", FestivalBill.DatesOf(offer.Edition, "MMMM d", " to ")),
        new("Venue", FestivalBill.VenueOf(offer.Festival, offer.Edition)),
        new("Performance", offer.Duration),
        new("Sound check", "2 hrs before performance"),
        new("Payment", offer.Invite is null ? "Within 30 days after performance" : "50% upon signing, 50% after performance"),
        new("Merchandise", $"Allowed ({PlayerActions.FestivalsPart * 100:0}% to festival)"),
        new("Recording", "Festival retains recording rights for promotional use"),
        new("Songs", SongsAsked),
        new("Encore", "Yes"),
        new("Production", "Full lighting and sound production provided"),
        new("Backstage", "Premium rider included"),
        new("Dressing room", "Private dressing room with catering"),
        new("Weather", "Rain or shine performance")
    ];

    /// <summary>What a set brings in any case, also where nobody knows the player.</summary>
    private string Gains => string.Join(", ", new (string Name, int Gain)[]
        { ("Public", offer.Slot.Fame.Public), ("Industry", offer.Slot.Fame.Industry), ("Hype", offer.Slot.Fame.Hype) }
        .Where(part => part.Gain > 0).Select(part => $"{part.Name} +{part.Gain}")) + ", even if the show goes badly";

    /// <summary>Nobody counts them on the day, but whoever has fewer should know before they sign.</summary>
    private static string SongsAsked =>
        Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Songs WHERE Band = ? AND Player = 1", GameManager.bandName) is < SongsOfShow and var own
            ? $"At least {SongsOfShow}. You have {own} and will add covers" : $"At least {SongsOfShow}";

    public FestivalPromoter Promoter { get; }

    /// <summary>What the promoter has written back: the highest sum that they never find too much. Empty before that, and when no counter-offer is left.</summary>
    public string Ceiling => CanNegotiate && HasAnswered ? CeilingInWords : "";

    /// <summary>Why nothing comes of writing to the promoter, who replies the next day; empty while something does.</summary>
    public string WhyNotContact => !CanNegotiate ? $"You've made all {MaxNegotiationAttempts} counter-offers."
        : HasAnswered ? "The promoter has told you how much they could pay."
        : (Deadline ?? GameCalendar.Today) <= GameCalendar.Today.AddDays(1) ? "The promoter's reply would come after the deadline."
        : "";

    /// <summary>
    /// Needs the date of an invitation, so it stays false for a direct offer. Answers are looked up
    /// by festival and by that date.
    /// </summary>
    private bool HasAnswered => StoredDate.Read(offer.Invite?.InviteDate) is { } asked && FestivalManager.HasAnswered(offer.Festival, asked);
    /// <summary>
    /// Built on the lowest possible ceiling, so no sum up to it is refused as too much: a first
    /// offer of 10,000 gives 14,500. It may still be refused by the other roll.
    /// </summary>
    private string CeilingInWords => $"{Promoter.Name}, {FestivalName}: we could go up to {UIMaster.Dollars((int)(LeastCeiling * offer.OriginalAmount))} for you.";

    /// <summary>
    /// Checked in order: no deadline, passed, today, and then days left. Only the last case adds a
    /// warning when the player stays busy beyond the deadline.
    /// </summary>
    public string DaysUntilDeadline => Deadline is not { } deadline ? "Answer now"
        : (deadline - GameCalendar.Today).Days is var days && days < 0 ? "Response overdue"
        : days == 0 ? "Last day to answer"
        : $"{days} day(s) remaining".WithPlurals() + (Invitations.EndsTooSoon(deadline) ? $", but you'll be busy until {Item.NextFreeMonday.AddDays(-1):MMMM d}" : "");

    /// <summary>
    /// Counted on the offer and not here, so the count belongs to the offer rather than to this
    /// screen.
    /// </summary>
    public bool CanNegotiate => offer.NegotiationAttempts < MaxNegotiationAttempts;
    public string NegotiationAttemptsText => $"{offer.NegotiationAttempts}/{MaxNegotiationAttempts} attempts used";

    public bool IsNegotiating
    {
        get => isNegotiating;
        private set
        {
            // Refreshes everything even if the value is the same, since SubmitCounterOffer relies
            // on it to show the new amount and reply.
            isNegotiating = value;
            ShowChanges();
        }
    }

    /// <summary>As the player writes it.</summary>
    public string CounterOffer
    {
        get => counterOffer;
        set
        {
            if (SetProperty(ref counterOffer, value))
                SubmitCounterOfferCommand.RaiseCanExecuteChanged();
        }
    }

    /// <summary>
    /// Text that can't be read counts as 0, which is below any real offer, so the submit command
    /// stays disabled. Larger numbers are capped at what an int can hold.
    /// </summary>
    private int CounterOfferAmount => (int)Math.Min(NumericInputValidator.Read(counterOffer) ?? 0, int.MaxValue);

    public DelegateCommand AcceptContractCommand { get; }
    public DelegateCommand DeclineContractCommand { get; }
    public DelegateCommand NegotiateContractCommand { get; }
    public DelegateCommand SubmitCounterOfferCommand { get; }
    public DelegateCommand CancelNegotiationCommand { get; }
    public DelegateCommand ContactPromoterCommand { get; }
    public DelegateCommand CloseCommand { get; }

    /// <summary>
    /// One of two choices signs, but only if nothing stands in the way; otherwise the offer is
    /// declined.
    /// </summary>
    public override void AnswerItself(Func<int, int> choose) => (choose(2) == 0 && Obstacle is null ? (Action)Accept : Decline)();

    private void Accept()
    {
        var isSigned = TurnTable.Settle("festival.contract", () =>
        {
            // The invitation comes first, whatever its year. Without one, a later year only gets a
            // request, as its bill isn't made yet; for this year the slot is booked at once, and
            // offer.Edition must then be set.
            if (offer.Invite is { } invite)
                FestivalManager.RespondToInvite(invite.InviteID, accept: true);
            else if (offer.Year > GameManager.year)
                CreateDirectPendingBooking();
            else
                FestivalManager.BookPlayer(offer.Edition!, offer.Slot, OfferAmount, $"Booked via direct promoter contact - {FestivalName} {RealYear}");
        });
        var what = offer.Year > GameManager.year && offer.Invite is null ? $"You're confirmed for {FestivalName} {RealYear}!" : "Performance confirmed.";
        // If the step failed, the contract stays open and the player can try again.
        if (isSigned)
            Finish("Contract accepted! " + what, "\uf00c", Tone.Good);
        else
            Tell("Error processing contract. Please try again.", "\uf06a", Tone.Bad);
    }

    /// <summary>
    /// Keeps the slot and the agreed amount for the later year. ProcessPendingBookingsForInstance
    /// takes up such requests before other acts are booked for that edition.
    /// </summary>
    private void CreateDirectPendingBooking() => FestivalManager.Request(new PendingBooking
    {
        FestivalID = offer.Festival.FestivalID, SlotID = offer.Slot.SlotID, SlotPreference = SlotName, PaymentExpectation = OfferAmount,
        PlayerPopularity = (int)Attributes.GetPopularityForRegion(offer.Festival.Region), Status = "Confirmed",
        PromoterResponse = "Contract accepted for future lineup", Notes = $"Booked via direct promoter contact for {FestivalName} {RealYear}"
    }, offer.Year);

    private void Decline()
    {
        // Without an invitation there is nothing stored to answer, so declining only closes the
        // offer.
        if (offer.Invite is { } invite)
            FestivalManager.RespondToInvite(invite.InviteID, accept: false, "Player declined");
        Finish("Contract declined.", "\uf00d", Tone.Bad);
    }

    private void Finish(string message, string icon, string color)
    {
        // Does nothing when the offer has no Answer. Together with the next call it drops what was
        // kept from dealing with this promoter.
        offer.Answer?.Amount = 0;
        FestivalManager.ForgetPromoter(offer.Festival);
        // Comes after the invitation has been answered, so that the notifications no longer count
        // it.
        UIMaster.RefreshInviteNotifications();
        Shell.Leave(this);
        Tell(message, icon, color);
    }

    private void ContactPromoter()
    {
        // The sentence is handed over as it reads now; it rests on the original amount, so an
        // accepted counter-offer doesn't change it.
        FestivalManager.ContactPromoter(offer.Festival, CeilingInWords);
        Tell("Promoter contacted. Expect a response within 24 hours.", "\uf0e0", Tone.Plain);
    }

    /// <summary>One in four is accepted, and nothing far above the first offer.</summary>
    private void SubmitCounterOffer()
    {
        // With a first offer of 10,000, the ceiling lies between 14,500 and 15,500: 14,000 is
        // below it on every roll, 15,000 depends on the roll, and 16,000 can't pass. The ceiling
        // follows the original amount, so an accepted raise doesn't lift it for the next try.
        var (ceiling, mood) = (Rand.Real(LeastCeiling, MostCeiling) * offer.OriginalAmount, Rand.Real(0, 1));
        var isAccepted = ceiling > CounterOfferAmount && mood > ChanceOfNo;
        // Counted before Reply is written, because its last case asks CanNegotiate whether a try
        // is left.
        offer.NegotiationAttempts++;
        var asked = UIMaster.Dollars(CounterOfferAmount);
        // Measures the sum against the lowest ceiling. From 10,000, asking 30,000 gives 2.07 and
        // is far too much, 20,000 gives 1.38 and is too much, and 14,500 or less was refused by
        // luck alone. Math.Max keeps an offer of 0 from dividing by zero.
        var tooMuch = CounterOfferAmount / (LeastCeiling * Math.Max(offer.OriginalAmount, 1));
        Reply = isAccepted ? "" : tooMuch switch
        {
            > 2 => $"{asked} is far more than they can pay.",
            > 1 => $"{asked} is more than they can pay.",
            _ => $"They said no to {asked}, though they could pay it. " + (CanNegotiate ? "Ask again: they may say yes." : "That was the last try.")
        };
        // Must happen before Keep, so that the new amount is kept along with the used attempt.
        if (isAccepted)
            offer.Amount = CounterOfferAmount;
        offer.Keep();
        // Closes the box and, through ShowChanges, brings the new amount, reply and attempt count
        // to the screen.
        IsNegotiating = false;
        if (isAccepted)
            Tell($"Counter offer accepted! New amount: {UIMaster.Dollars(OfferAmount)}", "\uf00c", Tone.Good);
        else
            Tell("Counter offer declined. Original terms stand.", "\uf00d", Tone.Bad);
    }

    private void Tell(string message, string icon, string color) => main.ShowToast(message, icon, color, ToastTime);

    private void ShowChanges()
    {
        OnPropertyChanged("");
        // Commands don't follow the empty property name above, so those whose conditions depend on
        // the negotiation are told one by one. The others have no condition.
        foreach (var command in (DelegateCommand[])[AcceptContractCommand, NegotiateContractCommand, SubmitCounterOfferCommand, ContactPromoterCommand])
            command.RaiseCanExecuteChanged();
    }
}
