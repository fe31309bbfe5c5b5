/*
 * Runs the pages that open from a phase button: the strategies and appearances of that phase, the
 * adverts to book, the adverts that run, and the song picker. Each page is filled before ShowOnly
 * turns it on, and closing one goes back through the method that fills the page before it.
 * HandleStrategy sends a chosen strategy to AlbumCampaignManager, straight away or after a song is
 * picked, and the outcome comes back through ShowResults, which saves and returns to the phase
 * page. The pages share the bound AlbumCampaignID and the phase kept in strategyAdapter.
 */
namespace KEL;

/// <summary>The pages behind a phase: strategies, appearances and adverts.</summary>
public sealed partial class AlbumStrategy
{
    /// <summary>Where the picker leads back to.</summary>
    private UiElement? beforePicker;

    /// <summary>
    /// These stay null until AddStrategies has run in the constructor.
    /// </summary>
    public UiText StrategyPhase { get; private set; } = null!;
    public StrategyAdapter strategyAdapter { get; private set; } = null!;
    public HorizontalMediaAdapter promotionMediaAdapter { get; private set; } = null!;
    public AdvertisingChannelAdapter AdvertisingChannelAdapter { get; private set; } = null!;
    public ActiveAdvertisingAdapter ActiveAdvertisingAdapter { get; private set; } = null!;

    public UiButton PreRelease { get; private set; } = null!;
    public UiButton Launch { get; private set; } = null!;
    public UiButton PostRelease { get; private set; } = null!;
    public UiButton CloseStrategies { get; private set; } = null!;
    public UiButton CloseAdvertising { get; private set; } = null!;
    public UiButton ShowActive { get; private set; } = null!;
    public UiButton HideActive { get; private set; } = null!;

    /// <summary>
    /// Queried on each access, so it has the latest figures; null when no campaign has the bound
    /// ID.
    /// </summary>
    private AlbumCampaign? Campaign => Db.QueryFirstRecord<AlbumCampaign>("SELECT * FROM AlbumCampaigns WHERE AlbumCampaignID = ?", AlbumCampaignID);

    /// <param name="phase">"Pre-Release", "Launch" or "Post-Release".</param>
    public void ShowPromotionStrategies(string phase)
    {
        // The phase is also what CloseAdvertisingModal and ShowResults read to find their way back
        // to this page.
        strategyAdapter.Phase = phase;
        StrategyPhase.Text = phase + " Strategies";
        strategyAdapter.FetchMethod();
        promotionMediaAdapter.FetchMethod();
        ShowOnly(PromotionStrategyUI);
    }

    /// <summary>
    /// Goes through ShowCampaign instead of just switching pages, so that strategies used in the
    /// meantime are counted.
    /// </summary>
    public void ClosePromotionStrategies() => ShowCampaign();

    public void ShowAdvertisingModal()
    {
        // Both lists are filled anew, because a booking takes a channel out of the first and adds
        // a row to the second. AdvertisingChannelAdapter comes back here after each booking for
        // that reason.
        AdvertisingChannelAdapter.FetchChannels();
        ActiveAdvertisingAdapter.RefreshActiveAdvertising();
        ShowOnly(AdvertisingModal);
    }

    public void CloseAdvertisingModal() => ShowPromotionStrategies(strategyAdapter.Phase);

    public void ShowActiveCampaign()
    {
        ActiveAdvertisingAdapter.RefreshActiveAdvertising();
        ShowOnly(ActiveAdvertisingUI);
    }

    public void HideActiveCampaign() => ShowAdvertisingModal();

    /// <summary>
    /// Pick sets beforePicker each time it opens the picker; were it null, ShowOnly would hide
    /// every page.
    /// </summary>
    public void ClosePicker() => ShowOnly(beforePicker);

    /// <summary>A strategy that needs a song or a date asks for it first.</summary>
    public void HandleStrategy(CampaignStrategy strategy)
    {
        // The row is read once and handed on to the song callbacks, so they work with the campaign
        // as it stood when the strategy was chosen. Without a campaign nothing happens.
        if (Campaign is not { } campaign)
            return;
        // The handle decides what has to be known first. A snippet or a single needs a song, and a
        // single then goes to ReleaseSingle, which gets ShowResults as a callback instead of
        // returning a result. A tour is handed over in the same way, and any other handle is
        // carried out at once.
        switch (strategy.StrategyHandle)
        {
            case "song_snippet":
                PickSong(campaign, strategy, "Select a song to share a snippet of.", "No songs available for this album.",
                    song => ShowResults(AlbumCampaignManager.HandleStrategy(campaign, strategy, song.Id)));
                break;
            case "leadsingle":
                PickSong(campaign, strategy, "Select a song to release as the lead single.",
                    "No recorded, unreleased songs are available to set as the lead single.",
                    song => AlbumCampaignManager.ReleaseSingle(campaign, strategy, song.Id, ShowResults));
                break;
            case "single_from_album":
                PickSong(campaign, strategy, "Select a song to release as a single.", "All songs on this album have already been released.",
                    song => AlbumCampaignManager.ReleaseSingle(campaign, strategy, song.Id, ShowResults));
                break;
            case "schedule_tour":
                AlbumCampaignManager.ScheduleTour(campaign, strategy, ShowResults);
                break;
            default:
                ShowResults(AlbumCampaignManager.HandleStrategy(campaign, strategy));
                break;
        }
    }

    /// <summary>
    /// The common end of the strategies. An empty message shows no toast, but the game is still
    /// saved and the page filled again. The hub looks at the campaign before the page returns, and
    /// that return also takes the place of the picker if a song was chosen.
    /// </summary>
    public void ShowResults(AlbumCampaignManager.StrategyResult result)
    {
        Log.Info("[Results UI] " + result.Message);
        if (result.Message != "")
            Tell(result.Message);
        GameManager.SaveGame();
        hub.CheckForActiveAlbumCampaigns();
        ShowPromotionStrategies(strategyAdapter.Phase);
    }

    /// <summary>Strategies and appearances share the places that a campaign has.</summary>
    public bool HasRoom()
    {
        // The count has to be below the limit: a campaign that has reached it exactly is full.
        if (AlbumCampaignManager.StrategiesUsed(AlbumCampaignID) < AlbumCampaignManager.StrategyLimit)
            return true;
        Log.Warn("Already exceeded allotted strategies");
        // A refusal tells the player itself, so a caller needs no message of its own, and a mere
        // query would bring up the popup as well.
        UIMaster.ShowPopupNoPause("Limit Reached", AlbumCampaignManager.FullText);
        return false;
    }

    private void PickSong(AlbumCampaign campaign, CampaignStrategy strategy, string prompt, string noneText, Action<PickerItem> picked)
    {
        var songs = AlbumCampaignManager.SongsFor(campaign, strategy);
        // A song whose masters a label holds can be teased in a snippet but not released, so the
        // singles leave it out.
        var free = songs.FindAll(song => strategy.StrategyHandle == "song_snippet" || !song.IsHeldByLabel);
        // Two reasons for an empty list get two texts. With no songs at all the strategy's own
        // text is shown; with three songs that are all held by the label, the player is told to
        // buy them back. For a snippet nothing is filtered out, so it can show the first text
        // alone.
        if (free.Count == 0)
            Tell(songs.Count == 0 ? noneText : "Your former label owns the masters of these songs. Buy them back under Record Labels.");
        else
            Pick(prompt, free.Select(Item), picked);

        static PickerItem Item(Songs song) => new(song.SongID, song.Song ?? "", song.Genre, "Single", GameCalendar.RealYear(GameManager.year))
        {
            Note = SongTraitViewModel.NoteOf(song.SongID)
        };
    }

    private void Pick(string prompt, IEnumerable<PickerItem> items, Action<PickerItem> picked)
    {
        Picker.Fill(prompt, items, picked);
        // Has to be noted before ShowOnly, which turns the page off and would make this test fail.
        // The picker opens from a phase page for songs and from the overview for albums.
        beforePicker = PromotionStrategyUI.Active ? PromotionStrategyUI : CreateStrategyUI;
        ShowOnly(Picker);
    }

    private void AddPicker() => Picker = new AlbumPicker(this, ClosePicker);

    private void AddStrategies()
    {
        // The phase buttons go into AfterSelectionGroup, so AddOverview must have run, and they
        // stay hidden with that group while no album is chosen.
        PreRelease = AddPhase(nameof(PreRelease), AlbumCampaignManager.PreRelease);
        Launch = AddPhase(nameof(Launch), AlbumCampaignManager.Launch);
        PostRelease = AddPhase(nameof(PostRelease), AlbumCampaignManager.PostRelease);

        PromotionStrategyUI = new UiElement(nameof(PromotionStrategyUI), this);
        StrategyPhase = new UiText(nameof(StrategyPhase), PromotionStrategyUI);
        strategyAdapter = new StrategyAdapter(this, PromotionStrategyUI);
        promotionMediaAdapter = new HorizontalMediaAdapter(this, hub, PromotionStrategyUI);
        CloseStrategies = PromotionStrategyUI.AddButton(nameof(CloseStrategies), "", ClosePromotionStrategies);

        AdvertisingModal = new UiElement(nameof(AdvertisingModal), this);
        AdvertisingChannelAdapter = new AdvertisingChannelAdapter(this, AdvertisingModal);
        ShowActive = AdvertisingModal.AddButton(nameof(ShowActive), "Running ads", ShowActiveCampaign);
        CloseAdvertising = AdvertisingModal.AddButton(nameof(CloseAdvertising), "", CloseAdvertisingModal);

        ActiveAdvertisingUI = new UiElement(nameof(ActiveAdvertisingUI), this);
        ActiveAdvertisingAdapter = new ActiveAdvertisingAdapter(this, ActiveAdvertisingUI);
        HideActive = ActiveAdvertisingUI.AddButton(nameof(HideActive), "", HideActiveCampaign);
    }

    /// <summary>
    /// The phase serves as the label and as the argument, so it has to be one of the manager's
    /// three names; the element's name has no dash.
    /// </summary>
    private UiButton AddPhase(string name, string phase) => AfterSelectionGroup.AddButton(name, phase, () => ShowPromotionStrategies(phase));
}
