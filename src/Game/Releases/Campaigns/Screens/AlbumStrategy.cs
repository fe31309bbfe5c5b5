/*
 * Shows one album campaign: its album, cost, phase and strategies used, with buttons to start,
 * cancel or end it. SetAlbumCampaignID binds a running campaign and OnCreateNewStrategy clears the
 * binding; the other methods work on the AlbumCampaignID and DiscID these leave behind.
 * ShowCampaign then opens what is bound. Database work is left to AlbumCampaignManager, and after
 * a campaign is created, cancelled or ended the hub is asked to check again. ShowOnly switches
 * between the five pages, which the constructor builds.
 */
using System.Globalization;

namespace KEL;

/// <summary>The campaign for an album, at the manager's: how it stands, and what can still be done for it.</summary>
public sealed partial class AlbumStrategy : UiElement
{
    private readonly ManagerHub hub;

    public AlbumStrategy(ManagerHub hub) : base(nameof(AlbumStrategy), hub.Object)
    {
        this.hub = hub;
        // The order matters: AddStrategies puts its phase buttons into a group that AddOverview
        // makes, and HideAll touches the five pages, so each must exist by then. The hub is set
        // first because the strategies need it too.
        AddOverview();
        AddPicker();
        AddStrategies();
        HideAll();
    }

    /// <summary>0 while no campaign is open.</summary>
    public int AlbumCampaignID { get; private set; }

    /// <summary>
    /// Set and cleared together with AlbumCampaignID; RefreshStrategyCount uses it to find the
    /// album.
    /// </summary>
    public int DiscID { get; private set; }
    /// <summary>
    /// The cost as it was when the campaign was bound; binding again brings it up to date.
    /// </summary>
    public int TotalCosts { get; private set; }

    /// <summary>While days pass nothing is planned.</summary>
    public static bool CanPlan => GameManager.currentState != GameManager.State.Loading;

    // Of these pages one is shown at a time.
    public UiElement CreateStrategyUI { get; private set; } = null!;
    public AlbumPicker Picker { get; private set; } = null!;
    public UiElement PromotionStrategyUI { get; private set; } = null!;
    public UiElement AdvertisingModal { get; private set; } = null!;
    public UiElement ActiveAdvertisingUI { get; private set; } = null!;

    /// <summary>The part of the overview that needs an album.</summary>
    public UiElement AfterSelectionGroup { get; private set; } = null!;

    public UiText StrategyLabel { get; private set; } = null!;
    public UiText SelectedAlbumText { get; private set; } = null!;
    public ReleaseCover Cover { get; private set; } = null!;
    public UiText CostsText { get; private set; } = null!;
    public UiText StrategyLimitText1 { get; private set; } = null!;
    public UiText CurrentPhaseText { get; private set; } = null!;

    /// <summary>How much of the campaign's strategies is used up.</summary>
    public UiImage StrategyLimitBar { get; private set; } = null!;

    public UiButton SelectAlbumButton { get; private set; } = null!;
    public UiButton CancelCampaignButton { get; private set; } = null!;
    public UiButton EndCampaignButton { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <summary>
    /// The timeline and the hype display belong to the hub and are passed through, so this screen
    /// and the hub show the same ones.
    /// </summary>
    public CampaignTimelineAdapter Timeline => hub.Timeline;
    public UiText HypeText => hub.HypeText;
    public UiImage HypeBar => hub.HypeBar;
    public string HypeNote => AlbumCampaignManager.HypeNote;
    public string LaunchNote => AlbumCampaignManager.LaunchNote;

    /// <summary>Albums that could have a campaign.</summary>
    public IReadOnlyList<PickerItem> Waiting { get; private set => Change(ref field, value); } = [];

    /// <summary>
    /// No page equals null, so ShowOnly turns each of them off.
    /// </summary>
    public void HideAll() => ShowOnly(null);

    /// <summary>Binds a campaign that runs.</summary>
    public void SetAlbumCampaignID(AlbumCampaign campaign)
    {
        (AlbumCampaignID, DiscID) = (campaign.AlbumCampaignID, campaign.DiscID);
        (SelectedAlbumText.Text, StrategyLabel.Text) = (campaign.AlbumName, "Edit Campaign");
        // A running campaign keeps its album, so the choice is taken away.
        SelectAlbumButton.Active = SelectAlbumButton.Enabled = false;
        AfterSelectionGroup.Active = true;
        ShowCosts(campaign.TotalCost);
        // Has to follow the binding above, since it reads both IDs. No page is opened here;
        // ShowCampaign does that.
        RefreshStrategyCount();
    }

    /// <summary>Opens the campaign that is bound.</summary>
    public void ShowCampaign()
    {
        // Counts again, as strategies may have been used or the phase may have changed since the
        // campaign was bound.
        RefreshStrategyCount();
        ShowOnly(CreateStrategyUI);
    }

    public void OnCreateNewStrategy()
    {
        (AlbumCampaignID, DiscID) = (0, 0);
        (SelectedAlbumText.Text, StrategyLabel.Text, SelectAlbumButton.Text) = ("", "Create Campaign", "Select Album");
        // Listed on the page itself, while SelectAlbum queries the albums again for the picker.
        Waiting = [.. AlbumCampaignManager.AlbumsToPromote().Select(ItemOf)];
        SelectAlbumButton.Active = true;
        SelectAlbumButton.Enabled = CanPlan;
        // The cancel and end buttons stand on the page and not in the group, so hiding the group
        // wouldn't hide them. RefreshStrategyCount brings one of them back once an album is bound.
        AfterSelectionGroup.Active = CancelCampaignButton.Active = EndCampaignButton.Active = false;
        ShowOnly(CreateStrategyUI);
    }

    public void SelectAlbum()
    {
        // With nothing to choose from, the player gets a message and stays on the page instead of
        // facing an empty picker.
        var albums = AlbumCampaignManager.AlbumsToPromote();
        if (albums.Count == 0)
        {
            Log.Warn("No albums available for selection.");
            Tell("No albums available to select.");
            return;
        }
        Pick("Please select an album from the list.", albums.Select(ItemOf), OnAlbumSelected);
    }

    private static PickerItem ItemOf(Discs album) => new(album.DiscID, album.Title, album.Genre, "Album", GameCalendar.RealYear(album.yearRelease));

    public void RefreshStrategyCount()
    {
        var used = AlbumCampaignManager.StrategiesUsed(AlbumCampaignID);
        StrategyLimitText1.Text = $"{used} / {AlbumCampaignManager.StrategyLimit} Strategies Used";
        // Without the cast this would be a whole-number division, and the bar would stay empty
        // until the limit is reached.
        StrategyLimitBar.Fill = (float)used / AlbumCampaignManager.StrategyLimit;
        // Without an album the count is still right, but cover, phase and buttons stay as they
        // were.
        if (Discs.Find(DiscID) is not { } album)
            return;
        Cover.setCoverImage(album);
        var phase = AlbumCampaignManager.GetCurrentPhase(album);
        CurrentPhaseText.Text = $"Current Phase:  <color={AlbumCampaignManager.ColorOf(phase)}>{phase}</color>";
        // One of the two buttons shows: a campaign can be cancelled up to the end of the launch
        // and ended after it. For an album released on 1 March, 29 March is day 28 and still
        // Launch; from 30 March on the campaign can be ended.
        EndCampaignButton.Active = phase == AlbumCampaignManager.PostRelease;
        CancelCampaignButton.Active = !EndCampaignButton.Active;
        EndCampaignButton.Enabled = CancelCampaignButton.Enabled = CanPlan;
    }

    /// <summary>Back to the manager, who has the campaign's latest figures.</summary>
    public void OnConfirmStrategy()
    {
        // The check comes first, so that the tabs open on the campaign's present state, also when
        // it has just been cancelled or ended.
        hub.CheckForActiveAlbumCampaigns();
        hub.ShowTabs();
    }

    public void OnCancelStrategy() => Shell.Question("Confirm Cancel",
        "Are you sure you want to cancel this campaign?  You will lose all the hype and costs associated with it.", "Confirm", "Cancel", () =>
        {
            // Runs after the player confirms. It clears the album's hype boost, whereas ending a
            // campaign leaves it.
            AlbumCampaignManager.Cancel(AlbumCampaignID);
            OnConfirmStrategy();
        }, isLoss: true);

    public void OnMarkAsComplete()
    {
        // Checked before the question, so that the player isn't asked in vain; Complete checks the
        // same again and would return false. An event counts as future from tomorrow on, so one
        // dated today doesn't hold the campaign open, nor does one whose date can't be read.
        if (AlbumCampaignManager.HasEventsToCome(AlbumCampaignID))
        {
            UIMaster.ShowPopupNoPause("Future Events", "You cannot mark this campaign as complete as there are future events scheduled.");
            return;
        }
        Shell.Question("Confirm Mark as Complete",
            "Are you sure you want to mark this campaign as complete? This will conclude the campaign and you will not be able to edit it.",
            "End", "Cancel", () =>
            {
                AlbumCampaignManager.Complete(AlbumCampaignID);
                OnConfirmStrategy();
            }, isPromise: true);
    }

    private void OnAlbumSelected(PickerItem album)
    {
        // The picker was filled from AlbumsToPromote, so the album is expected to exist.
        AlbumCampaignManager.Create(Discs.Find(album.Id)!);
        GameManager.SaveGame();
        // Create's ID isn't used here. ShowCampaign opens whatever is bound, so the hub's check
        // has to come before it for the new campaign to be picked up.
        hub.CheckForActiveAlbumCampaigns();
        ShowCampaign();
    }

    private void ShowCosts(int costs)
    {
        TotalCosts = costs;
        CostsText.Text = UIMaster.Dollars(costs);
    }

    private void ShowOnly(UiElement? page)
    {
        // Going through the whole list turns the old page off and the new one on in one pass, so
        // no two can be left showing. A new page has to be added here as well.
        foreach (var other in (UiElement[])[CreateStrategyUI, Picker, PromotionStrategyUI, AdvertisingModal, ActiveAdvertisingUI])
            other.Active = other == page;
    }

    private void AddOverview()
    {
        CreateStrategyUI = new UiElement(nameof(CreateStrategyUI), this);
        StrategyLabel = new UiText(nameof(StrategyLabel), CreateStrategyUI);
        SelectAlbumButton = CreateStrategyUI.AddButton(nameof(SelectAlbumButton), "Select Album", SelectAlbum);
        // What lies in this group vanishes while no album is chosen. The buttons added to
        // CreateStrategyUI below are switched one by one, and Back stays in reach.
        AfterSelectionGroup = new UiElement(nameof(AfterSelectionGroup), CreateStrategyUI);
        SelectedAlbumText = new UiText(nameof(SelectedAlbumText), AfterSelectionGroup);
        Cover = new ReleaseCover(AfterSelectionGroup);
        CostsText = new UiText(nameof(CostsText), AfterSelectionGroup);
        StrategyLimitText1 = new UiText(nameof(StrategyLimitText1), AfterSelectionGroup);
        StrategyLimitBar = new UiImage(nameof(StrategyLimitBar), AfterSelectionGroup);
        CurrentPhaseText = new UiText(nameof(CurrentPhaseText), AfterSelectionGroup);
        CancelCampaignButton = CreateStrategyUI.AddButton(nameof(CancelCampaignButton), "Cancel Campaign", OnCancelStrategy);
        EndCampaignButton = CreateStrategyUI.AddButton(nameof(EndCampaignButton), "End Campaign", OnMarkAsComplete);
        Back = CreateStrategyUI.AddButton(nameof(Back), "", OnConfirmStrategy);
    }

    /// <summary>
    /// Without a main view model the message is dropped silently.
    /// </summary>
    private static void Tell(string message) => XamlManager.MainViewModel?.ShowInfoToast(message);
}
