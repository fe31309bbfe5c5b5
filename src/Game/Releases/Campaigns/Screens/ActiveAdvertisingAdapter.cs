/*
 * Shows the adverts booked for the open campaign and lets the player cancel one.
 * RefreshActiveAdvertising takes the campaign from the screen, pairs each booking with its channel
 * and wraps both in an ActiveAdvertisingModel, which formats the figures for a row. The list
 * doesn't follow the database by itself: it has to be refreshed after a booking changes or the
 * week moves on, as OnCancelAdvertising does once the game is saved.
 */
namespace KEL;

/// <summary>The adverts that run for the album, and what they cost together each week.</summary>
public sealed class ActiveAdvertisingAdapter : UiElement
{
    private readonly AlbumStrategy screen;

    public ActiveAdvertisingAdapter(AlbumStrategy screen, SceneObject panel) : base(nameof(ActiveAdvertisingAdapter), panel)
    {
        this.screen = screen;
        TotalCostText = new UiText(nameof(TotalCostText), this);
        ActiveCampaignText = new UiText(nameof(ActiveCampaignText), this);
        Cancel = new DelegateCommand<ActiveAdvertisingModel>(OnCancelAdvertising);
    }

    public IReadOnlyList<ActiveAdvertisingModel> Data { get; private set => Change(ref field, value); } = [];
    public UiText TotalCostText { get; }
    public UiText ActiveCampaignText { get; }
    public DelegateCommand<ActiveAdvertisingModel> Cancel { get; }

    public void RefreshActiveAdvertising()
    {
        var channels = Catalogue.Query<AdvertisingChannel>("SELECT * FROM AdvertisingChannels");
        // A booking whose channel isn't in the catalogue gets a blank AdvertisingChannel, so its
        // row still appears and its cost still counts in the total.
        Data = [.. ActiveAdvertisingManager.GetActiveCampaigns(screen.AlbumCampaignID)
            .Select(booking => new ActiveAdvertisingModel(booking,
                channels.Find(channel => channel.ChannelID == booking.ChannelID) ?? new AdvertisingChannel()))];
        TotalCostText.Text = UIMaster.Dollars(Data.Sum(booking => booking.Row.WeeklyCost));
        ActiveCampaignText.Text = Data.Count.ToString();
    }

    /// <summary>Weeks that were paid stay paid.</summary>
    public void OnCancelAdvertising(ActiveAdvertisingModel booking)
    {
        ActiveAdvertisingManager.Cancel(booking.Row);
        Log.Info("Cancelled advertising campaign: " + booking.ChannelName);
        GameManager.SaveGame();
        RefreshActiveAdvertising();
    }
}

public sealed class ActiveAdvertisingModel(ActiveAdvertising row, AdvertisingChannel channel)
{
    /// <summary>
    /// Worked out once, when the row is built, so a new week shows after the next refresh.
    /// </summary>
    private readonly int remaining = row.WeekEnd - GameManager.weekTotal;

    public ActiveAdvertising Row => row;
    public string ChannelName => channel.ChannelName ?? "";
    public string WeeklyCost => UIMaster.Dollars(row.WeeklyCost);
    public string TimeRemaining => remaining == 1 ? "1 week remaining" : $"{remaining} weeks remaining";
    public string ImpactText => AlbumCampaignManager.HypeOf(channel);

    /// <summary>0 to 1.</summary>
    public float Progress => 1 - remaining / (float)Math.Max(row.WeekEnd - row.WeekStart, 1);

    /// <summary>
    /// A booking from week 10 to week 14 has 3 weeks remaining in week 11, so Progress is 1 - 3/4 =
    /// 0.25 and this reads 25%.
    /// </summary>
    public string ProgressText => (Progress * 100).ToString("F0") + "%";
}
