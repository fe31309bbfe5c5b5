namespace KEL;

/// <summary>The last look at a record whose songs are chosen: when, where and how loudly it comes out.</summary>
[PopupTemplate("ReleasePopup", Layer = "ReleasePopup")]
public sealed partial class ReleasePopup : SceneComponent
{
    private DateTime selectedDate;

    public static ReleasePopup? instance { get => field.OrNone(); private set; }

    /// <summary>The songs and the kind of record; the rest is chosen here.</summary>
    public ReleaseOrder Order { get; set; } = new();

    /// <summary>Songs that a week in the studio has brought: they are recorded with the release.</summary>
    public List<int> NewSongs { get; private set; } = [];

    /// <summary>Hears the date of the release once it is on its way.</summary>
    public Action<DateTime>? onComplete { get; set; }

    public UiText DiscFormat { get; private set; } = null!;
    public UiText SingleTitle { get; private set; } = null!;
    public UiInput RecordTitle { get; private set; } = null!;
    public UiText ReleaseScore { get; private set; } = null!;
    public UiButton ReviewHelp { get; private set; } = null!;
    public UiText SelectedReleaseDateText { get; private set; } = null!;
    public UiButton DateButton { get; private set; } = null!;

    /// <summary>What speaks against the date, a line each: it comes too soon after other records, or a lead single not ahead of its album.</summary>
    public UiText DateNote { get; private set; } = null!;

    /// <summary>Whether the label will take the record; empty where nobody asks, and for songs that are still to be heard.</summary>
    public UiText StandardNote { get; private set; } = null!;

    /// <summary>What of the label's rules the record would break; else empty.</summary>
    public UiText HouseRule { get; private set; } = null!;

    /// <summary>What the songs that were chosen cost in listeners; empty when there is no way back to others.</summary>
    public UiText ReachNote { get; private set; } = null!;

    public UiText EffortNote { get; private set; } = null!;

    /// <summary>Only singles are sent to radio.</summary>
    public UiToggle SendToRadioToggle { get; private set; } = null!;

    /// <summary>What radio is good for; empty for an act with a label.</summary>
    public UiText RadioTip { get; private set; } = null!;

    /// <summary>Holds a <see cref="PlatformToggle"/> for each platform that the player may use.</summary>
    public UiElement StreamingToggleGroup { get; private set; } = null!;

    public UiButton SetDistributionBtn { get; private set; } = null!;
    public UiButton SetMarketingBtn { get; private set; } = null!;
    public UiButton confirmButton { get; private set; } = null!;

    /// <summary>After a week in the studio there is no way back, unless the release fails.</summary>
    public UiButton cancelButton { get; private set; } = null!;

    public string SelectedReleaseDate => SelectedReleaseDateText.Text;
    public DateTime FirstDatePossible { get; private set; }

    /// <summary>What the cover is drawn from.</summary>
    public string Act => GameManager.bandName;

    public string Genre { get; private set; } = "";

    /// <summary>Sets everything up, before the popup is shown.</summary>
    public void OnCallAwake()
    {
        instance ??= this;
        getTitle();
        getReleaseDates();
        getLabelPromo();
        GetDistribution();
        getReleaseScore();
        getStreamingPlatforms();
        cancelButton.Active = NewSongs.Count == 0;
        ShowChoices();
        RollPettyLabel();
    }

    /// <summary>The order with everything that is chosen here.</summary>
    public ReleaseOrder GetOrder()
    {
        Order.Title = RecordTitle.Text;
        Order.Date = selectedDate;
        Order.SendToRadio = SendToRadioToggle.IsOn;
        Order.Platforms = [.. StreamingToggleGroup.Children.OfType<PlatformToggle>().Where(toggle => toggle.IsOn).Select(toggle => toggle.Platform.Name)];
        Order.Regions = Campaigns.ToDictionary(campaign => campaign.Region.Code,
            campaign => new RegionOrder(Distribution[campaign.Region], campaign.CampaignLevelIndex, campaign.PlayerCost, campaign.LabelShare));
        return Order;
    }

    public void Close()
    {
        Shell.Leave(this);
    }

    protected override void Created()
    {
        DiscFormat = new UiText(nameof(DiscFormat), Object);
        SingleTitle = new UiText(nameof(SingleTitle), Object);
        RecordTitle = new UiInput(nameof(RecordTitle), Object) { MaxLength = 60, Placeholder = "Leave it empty for a random title" };
        ReleaseScore = new UiText(nameof(ReleaseScore), Object);
        ReviewHelp = Object.AddButton(nameof(ReviewHelp), "How reviews work", UIMaster.ShowReviewHelp);
        SelectedReleaseDateText = new UiText(nameof(SelectedReleaseDateText), Object);
        DateButton = Object.AddButton(nameof(DateButton), "Release Date", ChangeDate);
        DateNote = new UiText(nameof(DateNote), Object);
        StandardNote = new UiText(nameof(StandardNote), Object);
        HouseRule = new UiText(nameof(HouseRule), Object);
        ReachNote = new UiText(nameof(ReachNote), Object);
        EffortNote = new UiText(nameof(EffortNote), Object);
        SendToRadioToggle = new UiToggle(nameof(SendToRadioToggle), Object) { Text = "Send to radio", IsOn = true };
        RadioTip = new UiText(nameof(RadioTip), Object) { Text = Attributes.recordLabel == "" ? Radio.Tip : "" };
        StreamingToggleGroup = new UiElement(nameof(StreamingToggleGroup), Object);
        SetDistributionBtn = Object.AddButton(nameof(SetDistributionBtn), "Distribution", UIMaster.ShowSetDistribution);
        SetMarketingBtn = Object.AddButton(nameof(SetMarketingBtn), "Marketing", UIMaster.ShowSetMarketing);
        AddSummaries();
        confirmButton = Object.AddButton(nameof(confirmButton), MarketingCampaign.Schedule(0), () => Attention.AskFirst(selectedDate, Confirm));
        cancelButton = Object.AddButton(nameof(cancelButton), "Not now", UIMaster.OnClickCancelNewRecord);
    }

    private void getTitle()
    {
        DiscFormat.Text = Order.Type;
        var isRecord = Order.Type is "Album" or "EP" or "Deluxe Album";
        (RecordTitle.Active, SingleTitle.Active, SendToRadioToggle.Active) = (isRecord, !isRecord, !isRecord);
        if (Order.BaseAlbumID > 0)
            RecordTitle.Text = Db.ExecuteScalar<string>("SELECT Title FROM Discs WHERE DiscID = ?", Order.BaseAlbumID) + " (Deluxe Edition)";

        var song = Db.QueryFirstRecord<Songs>("SELECT Song, Genre FROM Songs WHERE SongID = ?", Order.SongIDs.FirstOrDefault());
        SingleTitle.Text = song?.Song ?? "";
        Genre = song?.Genre ?? Attributes.genre;
        HouseRule.Text = GoalsManager.WarningOfRecord(Order.SongIDs, Order.Type);
        NewSongs = Db.Query<int>($"SELECT SongID FROM Songs WHERE COALESCE(Recorded, 0) = 0 AND SongID IN ({string.Join(", ", Order.SongIDs)})");
        ReachNote.Text = NewSongs.Count > 0 ? "" : ReleaseForecast.NoteOnReach(Order.Type, Order.SongIDs, Discs.Find(Order.BaseAlbumID));
        var quality = RecordDeal.QualityOf(Order.SongIDs);
        // That the label takes it is worth a word where nothing worse is said of the songs.
        StandardNote.Text = NewSongs.Count > 0 || Order.BaseAlbumID > 0 || ReachNote.Text != "" && !deal.Refuses(quality) ? "" : deal.NoteOnQuality(quality);
        EffortNote.Text = PlayerActions.NoteOnRelease(!isRecord);
    }

    private void getReleaseDates()
    {
        FirstDatePossible = deal.FirstReleaseDate(Order.Type);
        if (ReleasesFeature.FirstDayOfEdition(Discs.Find(Order.BaseAlbumID)) is { } afterAlbum && afterAlbum > FirstDatePossible)
            FirstDatePossible = afterAlbum;
        SelectDate(FirstDatePossible);
    }

    private void ChangeDate()
    {
        if (Popups.Get("CalendarModal") is not { Screen: CalendarScreen screen } popup)
            return;
        popup.Layer = "CalendarModal";
        screen.calendar.SetStartDate(FirstDatePossible);
        screen.Show(SelectDate);
    }

    private void SelectDate(DateTime date)
    {
        selectedDate = date;
        SelectedReleaseDateText.Text = GameCalendar.Text(date);
        DateNote.Text = $"{Attention.NoteOn(date)}\n{NoteOnAlbum(date)}".Trim();
    }

    private string NoteOnAlbum(DateTime date) => AlbumDate is { } album && GameCalendar.FridayFrom(date) >= album
        ? $"The album comes out on {album:MMMM d}, so this single won't lead the way. Next time, give the album a later date."
        : "";

    /// <summary>When the album comes out that a lead single is for.</summary>
    private DateTime? AlbumDate => Db.ExecuteScalar<long?>("""
        SELECT d.ReleaseDateUNIX FROM Discs d JOIN AlbumCampaigns c ON c.DiscID = d.DiscID WHERE c.AlbumCampaignID = ?
        """, Order.AlbumCampaignID) is > 0 and var seconds
        ? GameCalendar.FridayFrom(GameCalendar.FromSeconds(seconds)) : null;

    private void getReleaseScore()
    {
        var score = Releases.GetReleaseScore();
        ReleaseScore.Active = score > 0;
        ReleaseScore.Text = Releasesv2.ScoreText(score);
    }

    /// <summary>Songs that came out before stay on the platforms that they have.</summary>
    private void getStreamingPlatforms()
    {
        StreamingToggleGroup.Active = !RecordRows.AreKnown(Order.SongIDs);
        foreach (var platform in Market.Platforms.Where(platform => platform.IsOpen))
            _ = new PlatformToggle(platform, platform.IsBanned, StreamingToggleGroup);
    }

    /// <summary>A release that failed may be let go, so that nobody is held up by it.</summary>
    private void Confirm()
    {
        var isReleased = false;
        try
        {
            isReleased = UIMaster.OnClickNewRecord();
        }
        catch (Exception e)
        {
            Log.Fault("[ReleasePopup] The release failed", e);
            UIMaster.ShowPopupNoPause("Error", "There was an error processing your release. Please try again.");
        }
        if (!isReleased)
            cancelButton.Active = true;
        else if (onComplete is not null)
            onComplete(selectedDate);
        else
            Announce();
    }

    /// <summary>A running turn tells of it by itself, and saves; otherwise nobody else would.</summary>
    private void Announce()
    {
        var (title, message) = deal.Announce(ReleasePlan.FormatOf(DiscFormat.Text), SelectedReleaseDate);
        if (GameManager.currentState == GameManager.State.Loading)
        {
            UIMaster.subEventDetails = new EventDetails { eventTitle = title, eventText = message, eventCategory = "Subsequent Event" };
            return;
        }
        GameManager.SaveGame();
        UIMaster.HomeUI();
        UIMaster.ShowPopupNoPause(title, message);
    }
}

/// <summary>Lists the record on a streaming platform. One that has banned the player stays off.</summary>
public sealed class PlatformToggle : UiToggle
{
    public PlatformToggle(MarketPlatform platform, bool isBanned, SceneObject parent) : base(platform.Name + "Toggle", parent)
    {
        (Platform, Enabled, IsOn) = (platform, !isBanned, !isBanned);
        Text = isBanned ? platform.Title + " (Banned)" : platform.Title;
        Changed.Add(isOn => Detail = isOn ? "" : PlatformDeals.WayBack);
    }

    public MarketPlatform Platform { get; }

    /// <summary>What it means to leave the platform out; empty while it isn't.</summary>
    public string Detail { get; private set => Change(ref field, value); } = "";
}
