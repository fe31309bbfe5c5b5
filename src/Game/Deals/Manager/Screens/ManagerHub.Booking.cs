/*
 * Lets the player choose a day and an action for one media outlet and writes the appearance into
 * the calendar. AddBooking builds the screen and connects its events, and SetBookingScreenActive
 * opens it for an outlet. Each refresh of the calendar runs GetCalendarDates to mark the free
 * days; a click on a day leads to OnDateSelected, and the button to OnConfirmClick. All of them
 * share selectedDate, _MediaItemModel and IsCampaignBooking, so these must be set before the
 * calendar is refreshed for an outlet.
 */
using System.Globalization;

namespace KEL;

/// <summary>Books an appearance on a day that suits the outlet.</summary>
public sealed partial class ManagerHub
{
    private const int DaysAhead = 14;
    /// <summary>
    /// Passed to the campaign with each appearance booked for it.
    /// </summary>
    private const int CampaignHype = 25;

    /// <summary>
    /// Null until a day is clicked. Each opening clears it, so a day chosen for one outlet can't be
    /// confirmed for another.
    /// </summary>
    private DateTime? selectedDate;

    public UiElement BookingScreen { get; private set; } = null!;
    public UiText BookingTitle { get; private set; } = null!;
    public UiText BookingPlace { get; private set; } = null!;
    public CustomCalendar bookingCalendar { get; private set; } = null!;

    /// <summary>What the dots of free days mean while a campaign runs: its phases in sight.</summary>
    public UiText PhasesText { get; private set; } = null!;
    public UiChoice ActionSlider { get; private set; } = null!;
    public UiChoice PurposeSlider { get; private set; } = null!;
    public UiText SelectedDateText { get; private set; } = null!;
    public UiButton ConfirmButton { get; private set; } = null!;

    public MediaAdapter Media { get; private set; } = null!;
    public MediaItemModel? _MediaItemModel { get; private set; }

    /// <summary>The appearance belongs to the running album campaign.</summary>
    public bool IsCampaignBooking { get; private set; }

    public void SetBookingScreenActive(MediaItemModel model, bool isCampaignBooking)
    {
        HideAll();
        (selectedDate, _MediaItemModel, IsCampaignBooking) = (null, model, isCampaignBooking);
        (BookingTitle.Text, BookingPlace.Text, SelectedDateText.Text, ConfirmButton.Active) = (model.media, model.Place, "", false);
        // Reads _MediaItemModel, so it has to come after the assignment above.
        PopulateSliders();
        BookingScreen.Active = true;
        bookingCalendar.Picked = null;
        // The calendar is moved only once the outlet and the campaign flag are in place, as
        // GetCalendarDates reads both.
        bookingCalendar.SetStartDate(GameCalendar.Today.AddDays(DaysAhead));
    }

    /// <summary>What the outlet would do with somebody of the player's name in its region.</summary>
    public void PopulateSliders()
    {
        // The namespace is needed because the property Media hides the class of that name here.
        var popularity = KEL.Media.GetPopularityInRelevantRegion(_MediaItemModel!.location);
        // Offers every action within reach, the least demanding first, so that one is preselected.
        // Media.Book, in contrast, takes the most demanding.
        var actions = Catalogue.Query<string>("SELECT Action FROM mediaactions WHERE MinPopularity <= ? AND MediaType = ? ORDER BY MinPopularity, MediaActionID",
            popularity, _MediaItemModel.mediaType);
        if (actions.Count == 0)
            Log.Error($"No media action found for popularity: {popularity}");
        (ActionSlider.Options, PurposeSlider.Options) = (actions, ["General Promotion"]);
        ActionSlider.Set(0);
        PurposeSlider.Set(0);
    }

    public void OnDateSelected(DateTime date)
    {
        selectedDate = date;
        // The phase is named only for a campaign booking, and only while a campaign is active.
        SelectedDateText.Text = "You selected: " + GameCalendar.Text(date)
            + (IsCampaignBooking && AlbumCampaignManager.Active is { } campaign ? $" ({AlbumCampaignManager.PhaseOf(campaign, date)})" : "");
        // An empty caption means that there is no action to book, so a date alone doesn't enable
        // the button.
        ConfirmButton.Active = ActionSlider.Caption != "";
    }

    public void OnConfirmClick()
    {
        if (selectedDate is not { } date || _MediaItemModel is not { } outlet)
        {
            Log.Warn("No date selected for booking.");
            return;
        }
        // Serves as the event's name in the calendar and as the appearance's name in the campaign.
        var name = $"{outlet.media} - {ActionSlider.Caption}";
        if (!CalendarUtility.InsertCalendarEvent(GameCalendar.ToSeconds(date), ActionSlider.Caption, outlet.id, "Media", name, PurposeSlider.Caption))
        {
            UIMaster.ShowPopupNoPause("Not Booked", "The appearance couldn't be entered in the calendar. Please try again.");
            // The screen stays open with its choices, so the player can press the button again.
            return;
        }
        // Reached only after the calendar has taken the event, so a campaign doesn't gain an
        // appearance that has no date. If no campaign is active any more, the booking goes on as
        // an ordinary one.
        if (IsCampaignBooking && AlbumCampaignManager.Active is { } campaign)
        {
            AlbumCampaignManager.AddAppearance(campaign, name, date, CampaignHype);
            CheckForActiveAlbumCampaigns();
            CloseBookingScreen();
            return;
        }
        Media.FetchMethod();
        ShowTabs();
        displayCalendar.ShowMonthOf(date);
        // First throws when the date isn't among the days shown, so ShowMonthOf has to run before
        // it.
        OnDayClicked(displayCalendar.Days.First(day => day.Date == date));
        XamlManager.MainViewModel?.ShowSuccessToast("Booked for " + GameCalendar.Text(date));
    }

    /// <summary>Back to where the outlet was chosen.</summary>
    public void CloseBookingScreen()
    {
        ShowTabs();
        if (!IsCampaignBooking)
            return;
        HideAll();
        // Returns to the phase that the strategy adapter still holds, where the outlet was picked
        // for the campaign.
        _AlbumStrategy.ShowPromotionStrategies(_AlbumStrategy.strategyAdapter.Phase);
    }

    private void OmMediaTabClicked(bool isOn)
    {
        if (isOn)
            Media.FetchMethod();
    }

    /// <summary>A day is free when the outlet has a place on it and the player has nothing else.</summary>
    private void GetCalendarDates()
    {
        // A refresh can come before an outlet has been chosen; there is nothing to mark then.
        if (_MediaItemModel is not { } outlet)
            return;
        if (!CalendarService.IsSchedule(outlet.schedule))
            Log.Warn("Invalid schedule: " + outlet.schedule);
        // Stays null for an ordinary booking, which leaves the days without phase colours and the
        // legend empty.
        var campaign = IsCampaignBooking ? AlbumCampaignManager.Active : null;
        var phases = new List<string>();
        // Asked once for the whole visible range and then looked up for each day.
        var full = Promises.FullDays(bookingCalendar.Days.First().Date, bookingCalendar.Days.Last().Date);
        foreach (var day in bookingCalendar.Days)
        {
            var isBooked = day.IsBooked || full.Contains(day.Date);
            // Must run before the caption and the campaign check, since both read IsOffered. A day
            // that is full through some other promise is refused even if the outlet's schedule
            // fits.
            day.Offer(day.Enabled && !isBooked && CalendarService.Fits(day.Date, outlet.schedule));
            day.Caption = isBooked ? "Booked" : day.IsOffered ? "Available" : "";
            if (campaign is null || !day.IsOffered)
                continue;
            var phase = AlbumCampaignManager.PhaseOf(campaign, day.Date);
            day.MarkColor = AlbumCampaignManager.ColorOf(phase);
            // Keeps each phase once, in the order of its first free day, so the legend names only
            // phases that have a day to offer.
            if (!phases.Contains(phase))
                phases.Add(phase);
        }
        // Joining no phases gives an empty text, which also clears the legend of an earlier
        // campaign booking.
        PhasesText.Text = string.Join("     ", phases.Select(phase => $"<color={AlbumCampaignManager.ColorOf(phase)}>●</color>  {phase}"));
    }

    private void AddBooking()
    {
        Media = new MediaAdapter(MediaPanel);
        BookingScreen = new UiElement(nameof(BookingScreen), Object) { Active = false };
        BookingTitle = new UiText(nameof(BookingTitle), BookingScreen);
        BookingPlace = new UiText(nameof(BookingPlace), BookingScreen);
        PhasesText = new UiText(nameof(PhasesText), BookingScreen);
        ActionSlider = new UiChoice(nameof(ActionSlider), BookingScreen);
        PurposeSlider = new UiChoice(nameof(PurposeSlider), BookingScreen);
        bookingCalendar = new UiElement(nameof(bookingCalendar), BookingScreen).Add<CustomCalendar>();
        // Connected here once, not at each opening, or every further opening would add another
        // handler.
        bookingCalendar.Refreshed.Add(GetCalendarDates);
        bookingCalendar.DayClicked.Add(day =>
        {
            bookingCalendar.Pick(day);
            OnDateSelected(day.Date);
        });
        SelectedDateText = new UiText(nameof(SelectedDateText), BookingScreen);
        ConfirmButton = BookingScreen.AddButton(nameof(ConfirmButton), "Book it", OnConfirmClick);
    }
}
