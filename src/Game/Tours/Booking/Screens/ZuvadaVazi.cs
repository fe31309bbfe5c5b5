using System.Globalization;

namespace KEL;

/// <summary>The ticketing app that tours are booked with: an advert, three pages of choices, and the tours so far.</summary>
[PopupTemplate("ZuvadaVazi", Layer = "ZuvadaVazi")]
public sealed partial class ZuvadaVazi : SceneComponent
{
    private const int UsualWeeks = 4;
    private const int UsualPresale = 20;

    /// <summary>What stood on the first page by itself; nothing once the player has gone on from there.</summary>
    private object? proposed;

    private List<int> setlistIds = [];
    private List<DateTime> presaleWeeks = [], generalWeeks = [];

    /// <summary>Which one is open; the popups that edit its choices write back here.</summary>
    public static ZuvadaVazi? instance { get => field.OrNone(); private set; }

    /// <summary>The plan of shows. Its dates stay when halls are changed.</summary>
    public List<VenueListViewItem> venueList { get; private set; } = [];

    public DateTime selectedDate { get; private set; }

    /// <summary>The start that was asked for. A tour that is too long for the time until the next promise begins later.</summary>
    private DateTime wish;

    /// <summary>The earliest start that the calendar offers.</summary>
    public DateTime FirstDatePossible { get; private set; }

    /// <summary>Acts before the player, the opening act first, with their fees.</summary>
    public IReadOnlyList<FeaturedArtistsModel> Openers { get; private set; } = [];

    /// <summary>Prices of the floor, the lower and the upper level.</summary>
    public float[] TicketTiers { get; private set; } = [0, 0, 0];

    /// <summary>Whoever sent the player here hears of the booked tour in place of the player.</summary>
    public Action? OnTourDetailsConfirmed { get; set; }

    /// <summary>The choices as they stand.</summary>
    public TourBooking Order => new()
    {
        Name = TourName.Text, SetlistId = setlistIds.ElementAtOrDefault(Setlists.Selected), Location = Region.Selected, VenueSize = VenueSize.Selected,
        ProductionLevel = Production.Selected, Start = selectedDate, Weeks = (int)TourLength.Value, Dates = venueList,
        Openers = [.. Openers.Select(act => act.name)], OpenerCost = Openers.Sum(act => act.Price),
        Prices = TicketTiers, PresaleShare = PresaleShare.Value / 100,
        Presale = presaleWeeks.ElementAtOrDefault(PresaleWeek.Selected), GeneralSale = generalWeeks.ElementAtOrDefault(GeneralWeek.Selected)
    };

    /// <summary>What the player can type and choose on the first page. Setlists are kept anyway, and the earliest start comes by itself.</summary>
    private object FirstChoices => (TourName.Text, Region.Selected, VenueSize.Selected, TourLength.Value, wish == FirstDatePossible);

    /// <summary>Refills the list, and chooses one by its name.</summary>
    public void GetSetlists(string? chosen = null)
    {
        var setlists = Db.Query<Setlists>(LiveBand.PlayableSetlists + " ORDER BY RecId");
        setlistIds = setlists.ConvertAll(setlist => setlist.RecId);
        Setlists.Options = setlists.Count == 0 ? ["None"] : setlists.ConvertAll(setlist => $"{setlist.Setlist} • quality {LiveBand.SetlistQuality(setlist.RecId):0}");
        Setlists.Set(Math.Max(setlists.FindIndex(setlist => setlist.Setlist == chosen), 0));
    }

    public void SetOpeners(IReadOnlyList<FeaturedArtistsModel> acts)
    {
        Openers = acts;
        getOpeners();
        ShowWorth();
    }

    /// <summary>An opening act has another name now.</summary>
    internal void Rename(string from, string to)
    {
        foreach (var act in Openers.Where(act => act.name == from))
            act.name = to;
        getOpeners();
    }

    public void SetPrice(int tier, float price)
    {
        TicketTiers[tier] = price;
        ShowPrices();
    }

    /// <summary>Other halls for the same dates.</summary>
    public void SetVenues(IEnumerable<VenueListViewItem> dates)
    {
        venueList = [.. dates];
        ShowPlan();
    }

    /// <summary>Draws a new plan.</summary>
    public void getVenues()
    {
        venueList = TourPlan.Draw(Region.Caption, VenueSize.Caption, selectedDate, (int)TourLength.Value);
        ShowPlan();
        ShowPrices();
        ShowWorth();
    }

    public void ResetToursetup()
    {
        TourName.Text = Titles.Numbered(number => GameManager.bandName.Whole(50) + " Live" + (number > 1 ? $" {number}" : ""), TourBooking.IsTaken);
        GetSetlists();
        ShowFirstDate();
        Region.Set(0, quietly: true);
        VenueSize.Set(0, quietly: true);
        Production.Set(0, quietly: true);
        UseUsualPrices();
        TourLength.Set(UsualWeeks, quietly: true);
        PresaleShare.Set(UsualPresale, quietly: true);
        getOpeners();
        StartOn(FirstDatePossible);
        getPresaleDates();
        proposed = FirstChoices;
    }

    /// <summary>Later, where something is in the way.</summary>
    private void StartOn(DateTime date)
    {
        wish = date;
        selectedDate = TourBooking.FreeFrom(wish, (int)TourLength.Value);
        ShowLabels();
        getVenues();
    }

    /// <summary>What costs much, or will probably lose money, doesn't begin with a single press.</summary>
    private void AskToBook()
    {
        var order = Order;
        if (order.Refusal is not null || !Page3.LosesLikely && !Purse.Own.IsDear(order.LaunchCost))
        {
            ConfirmTour();
        }
        else
        {
            var price = $"It costs {UIMaster.Dollars(order.LaunchCost)} now. {Purse.Own.WordsFor(order.LaunchCost)}";
            var outcome = $"After all costs, you'll probably {(Page3.LosesLikely ? "lose" : "make")} {Page3.Likely.TrimStart('+', '-')}.";
            Shell.Question(order.Name, $"{price} {outcome}", "Book it", "Cancel", ConfirmTour, isLoss: Page3.LosesLikely);
        }
    }

    public void ConfirmTour()
    {
        var order = Order;
        if (order.Refusal is var (title, reason))
        {
            UIMaster.ShowPopupNoPause(title, reason);
            return;
        }
        order.Book();
        UIMaster.HomeUI();  // it names what is ahead
        UIMaster.RequestActivitiesMenuRefresh(1, "tour-booked");
        if (OnTourDetailsConfirmed is { } confirmed)
        {
            CloseApp();
            confirmed();
            return;
        }
        UIMaster.ShowPopupNoPause("Tour Booked", "Your tour was booked successfully");
        getZuvadavaziAdvert();
        ShowHome();
        ResetToursetup();
    }

    private void UseUsualPrices() => TicketTiers = [.. HallSize.Of(VenueSize.Selected).Prices];

    /// <summary>From this week to the one before the tour.</summary>
    private void getPresaleDates()
    {
        var now = GameCalendar.DateOf(GameManager.week, GameManager.year, 1);
        presaleWeeks = Weeks(now, TourPlan.FirstMonday(selectedDate).AddDays(-7));
        PresaleWeek.Options = presaleWeeks.ConvertAll(NameOf);
        PresaleWeek.Set(0, quietly: true);
        getGeneralDates();
    }

    /// <summary>From the week after the presale to the one in which the tour starts.</summary>
    private void getGeneralDates()
    {
        generalWeeks = Weeks(presaleWeeks.ElementAtOrDefault(PresaleWeek.Selected).AddDays(7), TourPlan.FirstMonday(selectedDate));
        GeneralWeek.Options = generalWeeks.ConvertAll(NameOf);
        GeneralWeek.Set(0, quietly: true);
    }

    /// <summary>The Mondays of one year at most.</summary>
    private static List<DateTime> Weeks(DateTime from, DateTime to) =>
        [.. Enumerable.Range(0, GameCalendar.WeeksIn(GameManager.year)).Select(week => from.AddDays(7 * week)).TakeWhile(monday => monday <= to)];

    private static string NameOf(DateTime monday) => "Week " + GameCalendar.DayOf(monday).Week;
}
