/*
 * Offers the channels that the open campaign can still book, each with a slider for the number of
 * weeks. Moving a slider works out the price anew, and Confirm has the purse ask the player before
 * OnChannelSelected books, saves and reopens the advertising page. Reopening calls FetchChannels
 * again, which builds new models and sliders in place of the old ones.
 */
namespace KEL;

/// <summary>Where the album can be advertised for some weeks. What runs already isn't offered again.</summary>
public sealed class AdvertisingChannelAdapter : UiElement
{
    private readonly AlbumStrategy screen;

    public AdvertisingChannelAdapter(AlbumStrategy screen, SceneObject panel) : base(nameof(AdvertisingChannelAdapter), panel)
    {
        this.screen = screen;
        Confirm = new DelegateCommand<AdvertisingChannelModel>(Book);
    }

    public IReadOnlyList<AdvertisingChannelModel> Data { get; private set => Change(ref field, value); } = [];
    public DelegateCommand<AdvertisingChannelModel> Confirm { get; }

    public void FetchChannels()
    {
        // The sliders are children of this element and not of the models, so replacing Data alone
        // would leave the old ones behind under it.
        foreach (var old in Data)
            old.DurationSlider.Destroy();
        Data = [.. ActiveAdvertisingManager.ChannelsToBook(screen.AlbumCampaignID).Select(channel => new AdvertisingChannelModel(channel, this))];
    }

    /// <summary>
    /// The price put to the player covers the whole run, while the note for a dear one says that it
    /// is paid week by week.
    /// </summary>
    private void Book(AdvertisingChannelModel channel) => Purse.Own.AskFirst(channel.ChannelName, channel.Price, "Book it",
        () => OnChannelSelected(channel, channel.Weeks), Purse.Own.IsDear(channel.Price) ? "Each week is paid on Sunday." : "");

    public void OnChannelSelected(AdvertisingChannelModel channel, int duration)
    {
        // Booking comes before the save, so that the saved game has it, and before the page is
        // filled again, so that the new advert moves to the running ones.
        ActiveAdvertisingManager.Book(screen.AlbumCampaignID, channel.Row, duration);
        XamlManager.MainViewModel?.ShowSuccessToast($"Added advertising channel: {channel.ChannelName} for {duration} week(s)".WithPlurals());
        GameManager.SaveGame();
        screen.ShowAdvertisingModal();
    }
}

public sealed class AdvertisingChannelModel : Observable
{
    public AdvertisingChannelModel(AdvertisingChannel row, SceneObject list)
    {
        Row = row;
        DurationSlider = new UiSlider(nameof(DurationSlider), list) { Whole = true, Max = row.MaxWeeks, Min = row.MinWeeks };
        // Neither text raises a change by itself: CostText is a plain property and DurationText is
        // computed, so both are announced here.
        DurationSlider.Changed.Add(_ =>
        {
            CostText = "Total: " + UIMaster.Dollars(Price);
            Notify(nameof(CostText));
            Notify(nameof(DurationText));
        });
        CostText = "Cost: " + UIMaster.Dollars(row.BaseCostPerWeek);
    }

    public AdvertisingChannel Row { get; }
    public UiSlider DurationSlider { get; }
    public int Weeks => (int)DurationSlider.Value;
    /// <summary>
    /// Follows the slider: 3 weeks at 500 a week make 1500.
    /// </summary>
    public int Price => Weeks * Row.BaseCostPerWeek;
    public string ChannelName => Row.ChannelName ?? "";
    public string Description => Row.Description ?? "";
    public string ImpactText => AlbumCampaignManager.HypeOf(Row);
    public bool HasGlobalImpact => Row.HasGlobalImpact;
    public string DurationText => $"Duration: {Weeks} week(s)".WithPlurals();

    /// <summary>Of a week, until the player turns to the weeks.</summary>
    public string CostText { get; private set; }

    /// <summary>
    /// Taken when the model is built, so it changes with the next FetchChannels.
    /// </summary>
    public bool CanConfirm { get; } = AlbumStrategy.CanPlan;
}
