/*
 * Builds the pages of the booking app, moves between them and writes their texts. Created makes
 * the controls, lets ResetToursetup fill them and opens the home page. Changes to region, hall
 * size or length lead through StartOn or getVenues, which renew selectedDate and venueList before
 * the Show methods turn that state and Order into text. Show keeps one page active, and GoOn and
 * GoBack read those Active flags to know where the player is. Going on to page 2 clears proposed,
 * which GoBack uses to decide whether leaving needs a question.
 */
namespace KEL;

/// <summary>What stands on the app's pages.</summary>
public sealed partial class ZuvadaVazi
{
    // Home
    public UiElement HomePage { get; private set; } = null!;
    public UiText Headline { get; private set; } = null!;
    public UiText Blurb { get; private set; } = null!;

    /// <summary>Whose tour is advertised: the player's.</summary>
    public Bands Star { get; } = new() { name = GameManager.bandName, genre = Attributes.genre, gender = Attributes.memberCount > 1 ? "" : Attributes.gender };

    /// <summary>What the tour is called that runs or comes next; empty while none is booked.</summary>
    public UiText NextTour { get; private set; } = null!;

    public UiButton BookButton { get; private set; } = null!;
    public UiButton HistoryButton { get; private set; } = null!;

    // Page 1: who, where, when
    public UiElement Page1 { get; private set; } = null!;
    public UiInput TourName { get; private set; } = null!;
    public UiDropDown Setlists { get; private set; } = null!;
    public UiButton NewSetlist { get; private set; } = null!;
    public UiDropDown Region { get; private set; } = null!;

    /// <summary>How well known the player is there.</summary>
    public UiText Known { get; private set; } = null!;

    /// <summary>Where far more people would come; empty when that is nowhere.</summary>
    public UiText BetterKnown { get; private set; } = null!;

    public UiDropDown VenueSize { get; private set; } = null!;
    public UiSlider TourLength { get; private set; } = null!;
    public UiText TourLengthText { get; private set; } = null!;

    /// <summary>What so many shows do to the player.</summary>
    public UiText HealthNote { get; private set; } = null!;

    /// <summary>
    /// Shows selectedDate, which can be later than the date that was asked for.
    /// </summary>
    public UiText StartDate { get; private set; } = null!;

    /// <summary>Why there is no earlier one; empty when only the two weeks of preparation are in the way.</summary>
    public UiText StartNote { get; private set; } = null!;

    /// <summary>What the start waits for, the award shows during the tour, and songs that a label takes until its end.</summary>
    public UiText DateNotes { get; private set; } = null!;
    public UiButton DateButton { get; private set; } = null!;

    /// <summary>What the player lacks even for the plainest show in these halls; empty when they can pay it.</summary>
    public UiText Lacking { get; private set; } = null!;

    // Page 2: what the show is like
    public UiElement Page2 { get; private set; } = null!;
    public UiDropDown Production { get; private set; } = null!;
    public UiText ProductionCost { get; private set; } = null!;
    public UiText OpeningActs { get; private set; } = null!;
    public UiText OpenerCostText { get; private set; } = null!;
    public UiButton OpenersButton { get; private set; } = null!;
    /// <summary>What it is good for, and whether the show as it is planned would be disliked.</summary>
    public UiText ProductionNote { get; private set; } = null!;

    public UiText PriceRange { get; private set; } = null!;
    public UiButton PricesButton { get; private set; } = null!;

    /// <summary>What people gladly pay for the show as it is planned; empty without halls.</summary>
    public UiText Worth { get; private set; } = null!;
    public UiText PlanText { get; private set; } = null!;
    public UiButton VenuesButton { get; private set; } = null!;
    public UiSlider PresaleShare { get; private set; } = null!;
    public UiText PresaleShareText { get; private set; } = null!;

    // Page 3: when tickets are sold, and what it costs
    public CostSheet Page3 { get; private set; } = null!;
    /// <summary>
    /// The selected position is an index into presaleWeeks, as that of GeneralWeek is into
    /// generalWeeks. Options and list therefore have to be replaced together, or Order would take
    /// the wrong week.
    /// </summary>
    public UiDropDown PresaleWeek { get; private set; } = null!;
    public UiDropDown GeneralWeek { get; private set; } = null!;
    public DelegateCommand<PlannedEvening> ChangeHall { get; private set; } = null!;
    public UiButton ConfirmButton { get; private set; } = null!;

    public UiButton Next { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <summary>
    /// Show switches off only what is listed here, so a new page has to be added or it would stay
    /// visible beside the others.
    /// </summary>
    private UiElement[] Pages => [HomePage, Page1, Page2, Page3, TourHistory];

    public void ShowHome() => Show(HomePage);
    public void ShowPage1() => Show(Page1);

    public void ShowPage2()
    {
        // From here on FirstChoices can't equal proposed, so closing from the home page asks
        // first, even if the player puts the first page back as it was. ResetToursetup sets it
        // again.
        proposed = null;
        ShowWorth();
        Show(Page2);
    }

    public void ShowPage3()
    {
        // The start may have moved since the last visit, so the weeks are listed anew and both
        // choices fall back to the first. This comes before the costs, because Order reads the
        // chosen weeks.
        getPresaleDates();
        getInitialCost();
        Show(Page3);
    }

    public void CloseApp() => Shell.Leave(this);

    public void ShowTourHistory()
    {
        // Rebuilt at each visit, since the rows hold texts and not live figures.
        InitializeToursAccordion();
        Show(TourHistory);
    }

    /// <summary>What is charged now, what the evenings will cost, and what they could bring.</summary>
    public void getInitialCost()
    {
        // Order is a new snapshot at each call, so the sheet doesn't follow later choices by
        // itself. The week lists and ShowPlan call this again while the page is open.
        Page3.Show(Order, [Region.Caption, VenueSize.Caption, TourLengthText.Text, PriceRange.Text]);
    }

    protected override void Created()
    {
        // An app that the getter still returns keeps its place; a second one doesn't replace it.
        instance ??= this;
        AddHome();
        AddPage1();
        AddPage2();
        AddPage3();
        // Has to exist before ShowHome, because Show goes through the pages and sets Active on
        // each of them. The same holds for Next.
        TourHistory = new TourList(Object);
        Next = Object.AddButton(nameof(Next), "Next", GoOn);
        Back = Object.AddButton(nameof(Back), "", GoBack);
        getZuvadavaziAdvert();
        // Writes into controls of pages 1 to 3, so it can only run after they were added. It also
        // draws the first plan and notes the untouched choices in proposed.
        ResetToursetup();
        ShowHome();
    }

    private void Show(UiElement page)
    {
        foreach (var other in Pages)
            other.Active = other == page;
        // Page 3 goes on with ConfirmButton instead, and the home page has buttons of its own.
        Next.Active = page == Page1 || page == Page2;
    }

    private void GoOn()
    {
        // Next is active only on pages 1 and 2, so the other branches belong to page 1. There,
        // anything that Order reports as missing is shown and the player stays.
        if (Page2.Active)
            ShowPage3();
        else if (Order.Missing is var (title, reason))
            UIMaster.ShowPopupNoPause(title, reason);
        else
            ShowPage2();
    }

    private void GoBack()
    {
        // Page 3 leads to 2 and 2 to 1; page 1 and the history both lead home. Only from home does
        // the app close. FirstChoices is a tuple boxed as an object, so it is compared with
        // Equals, which looks at the values, and not with ==, which would compare references.
        if (Page3.Active)
            ShowPage2();
        else if (Page2.Active)
            ShowPage1();
        else if (!HomePage.Active)
            ShowHome();
        else if (FirstChoices.Equals(proposed))
            CloseApp();
        else
            Shell.Question("Drop this tour?", "It isn't booked yet.", "Drop it", "Keep it", CloseApp, ShowPage1, isLoss: true);
    }

    private void AddHome()
    {
        HomePage = new UiElement(nameof(HomePage), Object);
        Headline = new UiText(nameof(Headline), HomePage);
        Blurb = new UiText(nameof(Blurb), HomePage);
        NextTour = new UiText(nameof(NextTour), HomePage);
        BookButton = HomePage.AddButton(nameof(BookButton), "Book Tour", ShowPage1);
        HistoryButton = HomePage.AddButton(nameof(HistoryButton), "Tour History", ShowTourHistory);
    }

    private void AddPage1()
    {
        Page1 = new UiElement(nameof(Page1), Object);
        TourName = new UiInput(nameof(TourName), Page1) { MaxLength = 60, Placeholder = "What the posters will say" };
        Setlists = new UiDropDown(nameof(Setlists), Page1);
        NewSetlist = Page1.AddButton(nameof(NewSetlist), "New setlist", UIMaster.ShowCreateSetlist);
        // The position in Places is the location number that Order carries, and GetLocationName
        // looks it up in the same list.
        Region = new UiDropDown(nameof(Region), Page1) { Options = TourNames.Places };
        Known = new UiText(nameof(Known), Page1);
        BetterKnown = new UiText(nameof(BetterKnown), Page1);
        // Draws new halls for the same start, because the region has no part in finding a free
        // date.
        Region.Changed.Add(_ => getVenues());
        VenueSize = new UiDropDown(nameof(VenueSize), Page1) { Options = TourNames.Sizes };
        VenueSize.Changed.Add(_ =>
        {
            // Has to come before getVenues, which shows the prices and what tickets are worth.
            // Prices that the player set are lost when the hall size changes.
            UseUsualPrices();
            getVenues();
        });
        // Whole steps, so the casts to int elsewhere lose nothing.
        TourLength = new UiSlider(nameof(TourLength), Page1) { Min = 2, Max = 26, Whole = true };
        TourLengthText = new UiText(nameof(TourLengthText), Page1);
        HealthNote = new UiText(nameof(HealthNote), Page1);
        // Starts from wish and not from selectedDate, so that a shorter tour can move back. With a
        // wish for week 20 and a promise in week 26, 4 weeks start in week 20 and 10 weeks only
        // after the promise; going back to 4 gives week 20 again.
        TourLength.Changed.Add(_ => StartOn(wish));
        StartDate = new UiText(nameof(StartDate), Page1);
        StartNote = new UiText(nameof(StartNote), Page1);
        DateNotes = new UiText(nameof(DateNotes), Page1);
        Lacking = new UiText(nameof(Lacking), Page1);
        DateButton = Page1.AddButton(nameof(DateButton), "Change", ChangeDate);
    }

    private void AddPage2()
    {
        Page2 = new UiElement(nameof(Page2), Object);
        // The position in this list is the production level that Order and ProductionCost use. The
        // names, qualities and prices are put into words once, when the page is built.
        Production = new UiDropDown(nameof(Production), Page2)
        {
            Options = [.. TourNames.Productions.Select((name, level) =>
                $"{name} • quality {ShowMoney.ProductionQuality(level)} • {UIMaster.Dollars(ShowMoney.ProductionCost(level))}")]
        };
        ProductionCost = new UiText(nameof(ProductionCost), Page2);
        ProductionNote = new UiText(nameof(ProductionNote), Page2);
        Production.Changed.Add(_ =>
        {
            // Production changes the cost per show and what people would pay, but not the halls,
            // so no new plan is drawn.
            ShowLabels();
            ShowWorth();
        });
        OpeningActs = new UiText(nameof(OpeningActs), Page2);
        OpenerCostText = new UiText(nameof(OpenerCostText), Page2);
        OpenersButton = Page2.AddButton(nameof(OpenersButton), "Choose", UIMaster.ShowOpenersPopup);
        PriceRange = new UiText(nameof(PriceRange), Page2);
        PricesButton = Page2.AddButton(nameof(PricesButton), "Change", UIMaster.ShowTicketPrices);
        Worth = new UiText(nameof(Worth), Page2);
        PlanText = new UiText(nameof(PlanText), Page2);
        VenuesButton = Page2.AddButton(nameof(VenuesButton), "Change", UIMaster.ShowVenueSelection);
        // Holds percent, while Order divides by 100: 20 here is 0.2 there.
        PresaleShare = new UiSlider(nameof(PresaleShare), Page2) { Max = 100, Whole = true };
        PresaleShareText = new UiText(nameof(PresaleShareText), Page2);
        PresaleShare.Changed.Add(_ => ShowLabels());
    }

    private void AddPage3()
    {
        Page3 = new CostSheet(nameof(Page3), Object);
        PresaleWeek = new UiDropDown(nameof(PresaleWeek), Page3);
        PresaleWeek.Changed.Add(_ =>
        {
            // General sale starts the week after the presale, so its weeks depend on this choice.
            // They are renewed before the costs, which would otherwise be worked out with the old
            // week.
            getGeneralDates();
            getInitialCost();
        });
        GeneralWeek = new UiDropDown(nameof(GeneralWeek), Page3);
        GeneralWeek.Changed.Add(_ => getInitialCost());
        // Passes on the position of the show in venueList. IndexOf gives -1 for a show that isn't
        // in the list, so the sheet has to be drawn again when the plan changes; ShowPlan does
        // that.
        ChangeHall = new DelegateCommand<PlannedEvening>(evening =>
            Shell.Open<VenueSelection>(setUp: halls => halls.ShowOthers(venueList.IndexOf(evening.Show))));
        ConfirmButton = Page3.AddButton(nameof(ConfirmButton), "Book Tour", AskToBook);
    }

    /// <summary>Asks for another start; the plan follows it.</summary>
    private void ChangeDate() => Shell.Open<CalendarScreen>(setUp: calendar =>
    {
        calendar.enableDayFilter = false;
        // Dates before this one would fall within the time that FirstFreeDate keeps clear.
        calendar.calendar.SetStartDate(FirstDatePossible);
        calendar.Show(date =>
        {
            var weeks = (int)TourLength.Value;
            // Checked here because StartOn would silently move the tour behind the promise. After
            // the popup the old start and plan stay as they were.
            if (TourBooking.Obstacle(date, weeks) is { } promise)
            {
                UIMaster.ShowPopupNoPause("Not Available",
                    $"{promise.Name} on {promise.From:MMMM d} falls within these {weeks} weeks. Choose another date or a shorter tour.");
                return;
            }
            StartOn(date);
        });
    });

    /// <summary>
    /// Only finds the date and explains it. The tour itself moves when the caller goes on to
    /// StartOn.
    /// </summary>
    private void ShowFirstDate()
    {
        (FirstDatePossible, var last) = TourBooking.FirstFreeDate();
        StartNote.Text = last is null ? ""
            : $"A new tour can only start two weeks after \"{last}\" ends. To start earlier, cancel that tour in Tour History.";
    }

    private void ShowLabels()
    {
        // Reads the controls and selectedDate as they are, so StartOn sets the date before it
        // calls this.
        TourLengthText.Text = $"{(int)TourLength.Value} weeks";
        PresaleShareText.Text = $"{(int)PresaleShare.Value}%";
        ProductionCost.Text = $"Cost: {UIMaster.Dollars(ShowMoney.ProductionCost(Production.Selected))} Per Show";
        StartDate.Text = GameCalendar.Text(selectedDate);
        // Empty notes are dropped before joining, or they would leave double spaces.
        DateNotes.Text = string.Join(' ', NotesOnDates().Where(note => note != ""));
    }

    private IEnumerable<string> NotesOnDates()
    {
        var weeks = (int)TourLength.Value;
        // Asks about wish, because selectedDate has already been moved past whatever is in the way
        // and would show no obstacle.
        if (TourBooking.Obstacle(wish, weeks) is { } promise)
            yield return $"You're already booked on {promise.From:MMMM d}: {promise.Title}. The tour starts after that.";
        var monday = TourPlan.FirstMonday(selectedDate);
        // The Monday after the last week: 4 weeks end 28 days after the first Monday, so the award
        // shows are looked up until the Sunday before.
        var home = monday.AddDays(7 * weeks);
        yield return Awards.NightsDuring(monday, home.AddDays(-1));
        // Whole weeks from today until the tour is over, rounded down: 45 days count as 6.
        yield return ContractManager.WarnOfTerm((home - GameCalendar.Today).Days / 7);
    }

    /// <summary>
    /// A place without a region code falls back to the player's total popularity.
    /// </summary>
    private float PopularityThere => Regions.Code(TourNames.Of(TourNames.Places, Region.Selected)) is { } code
        ? Attributes.PopularityIn(code) : Attributes.GetTotalPopularity();

    private void ShowPlan()
    {
        // MaxBy returns null for an empty list of reference types, so at least one region has to
        // be listed.
        var (there, best) = (PopularityThere, Regions.Listed.MaxBy(Attributes.PopularityIn)!);
        var most = Attributes.PopularityIn(best);
        Known.Text = $"{there:0}% popularity";
        // Appears only from 1% on and at more than twice the popularity here: with 30% here, 61%
        // elsewhere is named and 60% isn't.
        BetterKnown.Text = most >= 1 && most > 2 * there ? $"You're best known in {Regions.NameInText(best)}: {most:0}%." : "";
        HealthNote.Text = $"The shows will cost you about {Math.Min(venueList.Count, 100)} health.";  // a point each, as gigs do
        // Skipped while the sheet is hidden, since ShowPage3 fills it on opening anyway.
        if (Page3.Active)
            getInitialCost();
        var cities = venueList.Select(date => date.City).Distinct().Count();
        // Comes from the halls now in venueList, so callers replace the list before they call
        // this.
        var rent = Order.VenueCosts;
        Lacking.Text = Attributes.CanPay(rent) ? "" : $"These halls cost {UIMaster.Dollars(rent)} now. {UIMaster.Cash}";
        PlanText.Text = $"{venueList.Count} shows in {cities} {(cities == 1 ? "city" : "cities")}";
    }

    /// <summary>Only of tickets that this size of hall has.</summary>
    private void ShowPrices()
    {
        // Prices and shares use the same tier numbers. With prices of 40, 30 and 20 and seats only
        // in the first tier, the text is "Price: $40". At least one tier needs a share, because
        // Min and Max throw on an empty list.
        var sold = TicketTiers.Where((_, tier) => HallSize.Of(VenueSize.Selected).Shares[tier] > 0).ToList();
        PriceRange.Text = sold.Count == 1
            ? $"Price: ${sold[0]}" : $"Price Range: ${sold.Min()} - ${sold.Max()}";
    }

    private void ShowWorth()
    {
        // Taken once, as each read of Order builds a new booking, and the texts below should
        // describe the same one.
        var order = Order;
        var weakness = order.Weakness(PopularityThere);
        // Both warnings can appear together. The first ends in a space for the second, which
        // TrimEnd removes when it stands alone.
        var warnings = (order.IsTooPlain ? $"Below quality {TicketDemand.PlainBelow}, half as many people want tickets, for half the price or less. " : "")
            + (weakness is null ? "" : $"As planned, people would like you less after these shows. {weakness} would help most.");
        ProductionNote.Text = warnings == "" ? "Production brings more people and better ratings." : warnings.TrimEnd();
        var (least, most) = order.TicketWorth();
        // Rounded before they are compared, so 30.2 and 30.4 read as one price and not as a range
        // from 30 to 30.
        var (from, to) = (UIMaster.Dollars(MathF.Round(least)), UIMaster.Dollars(MathF.Round(most)));
        // A multiple of the highest worth, not of the price that is asked. When that worth is 0,
        // as without halls, the whole text stays empty.
        var tooDear = UIMaster.Dollars(MathF.Round(TicketDemand.TooDear * most));
        Worth.Text = most <= 0 ? ""
            : $"People happily pay {(from == to ? from : $"{from} to {to}")} a seat. Nobody would pay {tooDear}."
                + (weakness is null ? " Full halls make you known." : "");
    }

    private void getOpeners()
    {
        string[] slots = ["Opening Act", "Supporting Act 1", "Supporting Act 2"];
        // The place in Openers decides the slot. Past the end of the list ElementAtOrDefault gives
        // null, which reads as "None".
        OpeningActs.Text = string.Join('\n', slots.Select((slot, number) => $"{slot}: {Openers.ElementAtOrDefault(number)?.name ?? "None"}"));
        OpenerCostText.Text = "Opening/Supporting Costs: " + UIMaster.Dollars(Openers.Sum(act => (long)act.Price));
    }

    private void getZuvadavaziAdvert()
    {
        Headline.Text = DynamicText.GetTourHeadlines().Replace("[Artist]", Star.name);
        // Sorted by start, so a tour that is running comes before those still ahead. A missing
        // PastTour counts as not over, and no row at all gives an empty text, which the next check
        // takes as no tour.
        NextTour.Text = Db.ExecuteScalar<string?>("SELECT Tour FROM tours WHERE COALESCE(PastTour, false) = false ORDER BY YearBegin, WeekBegin LIMIT 1") ?? "";
        if (NextTour.Text == "")
        {
            Blurb.Text = "No tour is booked. The poster is ready.";
            return;
        }
        // Star has an empty gender for a band of more than one, which ends up as "them" here.
        var them = Star.gender switch { "Male" => "him", "Female" => "her", _ => "them" };
        Blurb.Text = DynamicText.GetTourBlurbs().Replace("[Your Name]", Star.name)
            .Replace("[Artist]", Star.name).Replace("[genre]", Star.genre).Replace("[him/her/them]", them);
    }
}
