/*
 * Builds the hub's dashboard and keeps it in step with bookings and the running album campaign.
 * AddDashboard makes the controls once. CheckForActiveAlbumCampaigns then decides between the
 * campaign's figures with Edit Campaign, and New Campaign alone. Both buttons lead into
 * _AlbumStrategy, which shares the hub's space with the tabs, so HideAll clears the tabs away
 * first. A pressed day in the calendar fills the two event texts.
 */
namespace KEL;

/// <summary>What is booked, and the album that people are to hear of.</summary>
public sealed partial class ManagerHub
{
    public CustomCalendar displayCalendar { get; private set; } = null!;

    /// <summary>What is booked on the day that was pressed.</summary>
    public UiText eventNameText { get; private set; } = null!;

    public UiText eventDateText { get; private set; } = null!;

    public UiElement ActiveCampaign { get; private set; } = null!;
    public UiText CampaignAlbum { get; private set; } = null!;
    public UiImage HypeBar { get; private set; } = null!;
    public UiText HypeText { get; private set; } = null!;
    public CampaignTimelineAdapter Timeline { get; private set; } = null!;
    public AlbumStrategy _AlbumStrategy { get; private set; } = null!;
    public UiButton EditCampaign { get; private set; } = null!;
    public UiButton NewCampaign { get; private set; } = null!;

    /// <summary>The manager is good enough for campaigns.</summary>
    public bool PlansCampaigns => Card.Level >= AlbumCampaignManager.LeastManagerLevel;

    /// <summary>
    /// ShowTabs calls this on each return to the tabs, as something may have been booked while they
    /// were hidden.
    /// </summary>
    public void RefreshDisplayCalendar() => displayCalendar.RefreshCalendar();

    /// <summary>
    /// Exactly one of the two campaign buttons shows, depending on whether AlbumCampaignManager has
    /// an active campaign. Without one the method stops early, and the old figures stay in the
    /// hidden ActiveCampaign.
    /// </summary>
    public void CheckForActiveAlbumCampaigns()
    {
        var campaign = AlbumCampaignManager.Active;
        ActiveCampaign.Active = campaign is not null;
        EditCampaign.Active = campaign is not null;
        NewCampaign.Active = campaign is null;
        // Whoever presses it all the same hears where to find one.
        NewCampaign.Text = PlansCampaigns ? "New Campaign" : $"Campaigns need a level {AlbumCampaignManager.LeastManagerLevel} manager";
        if (campaign is null)
            return;
        // Until the week ends a campaign may have more hype than there can be.
        var hype = Math.Min(campaign.TotalHype, 100);
        (CampaignAlbum.Text, HypeText.Text, HypeBar.Fill) = (campaign.AlbumName, hype + "%", hype / 100f);
        // The strategy is given the campaign here, ahead of the press on Edit Campaign that shows
        // it. With a hype of 130, the lines above have written 100% and filled the bar to 1.
        _AlbumStrategy.SetAlbumCampaignID(campaign);
        Timeline.RefreshData();
    }

    /// <summary>
    /// Two checks come before a new strategy: the manager's level, then whether there is an album
    /// to promote. The level goes first, so a manager who is too low hears of that even when no
    /// album is eligible either.
    /// </summary>
    public void CheckEligibleAlbums()
    {
        if (!PlansCampaigns)
        {
            UIMaster.ShowPopupNoPause("Albums",
                $"Your manager's level is too low to create an album campaign. Your manager must be level 3 to create an album campaign.\n\n{ManagerHiring.WhereToFind(AlbumCampaignManager.LeastManagerLevel)}");
        }
        else if (AlbumCampaignManager.AlbumsToPromote().Count == 0)
        {
            UIMaster.ShowPopupNoPause("Albums",
                "No albums are eligible for a new campaign. An album can have one from the day you plan its release until it comes out.");
        }
        else
        {
            HideAll();
            _AlbumStrategy.OnCreateNewStrategy();
        }
    }

    private void OnEditCampaignButtonClick()
    {
        // HideAll also hides the strategy's own views, so it has to run before ShowCampaign, or it
        // would hide what was just shown.
        HideAll();
        _AlbumStrategy.ShowCampaign();
    }

    private void OnDayClicked(CalendarCell day)
    {
        displayCalendar.Pick(day);
        eventNameText.Text = day.EventName;
        // A booked day reads like "Friday, March 7"; a free one clears the date of the day pressed
        // before.
        eventDateText.Text = day.IsBooked ? day.Date.ToString("dddd, MMMM d") : "";
    }

    /// <summary>
    /// Created runs this before ShowTabs, which already needs displayCalendar and _AlbumStrategy.
    /// What depends on a campaign is set afterwards by CheckForActiveAlbumCampaigns.
    /// </summary>
    private void AddDashboard()
    {
        displayCalendar = new UiElement(nameof(displayCalendar), Dashboard).Add<CustomCalendar>();
        displayCalendar.IsForReading = true;
        displayCalendar.DayClicked.Add(OnDayClicked);
        eventNameText = new UiText(nameof(eventNameText), Dashboard);
        eventDateText = new UiText(nameof(eventDateText), Dashboard);

        ActiveCampaign = new UiElement(nameof(ActiveCampaign), Dashboard);
        CampaignAlbum = new UiText(nameof(CampaignAlbum), ActiveCampaign);
        HypeBar = new UiImage(nameof(HypeBar), ActiveCampaign);
        HypeText = new UiText(nameof(HypeText), ActiveCampaign);
        Timeline = new CampaignTimelineAdapter(ActiveCampaign);
        EditCampaign = Dashboard.AddButton(nameof(EditCampaign), "Edit Campaign", OnEditCampaignButtonClick);
        NewCampaign = Dashboard.AddButton(nameof(NewCampaign), "New Campaign", CheckEligibleAlbums);
        _AlbumStrategy = new AlbumStrategy(this);
    }
}
