namespace KEL;

/// <summary>Where the record comes out and how loudly, as the record deal has it until the player changes it.</summary>
public sealed partial class ReleasePopup
{
    private readonly RecordDeal deal = RecordDeal.Current();

    /// <summary>As <see cref="RegionOrder.ReleaseType"/>.</summary>
    public Dictionary<MarketingRegion, string> Distribution { get; } = [];

    /// <summary>One for each region.</summary>
    public IReadOnlyList<MarketingCampaign> Campaigns { get; private set; } = [];

    private long MarketingCost => Campaigns.Sum(campaign => (long)campaign.PlayerCost);

    public UiText DistributionText { get; private set; } = null!;
    public UiText MarketingText { get; private set; } = null!;
    public UiText LabelShareText { get; private set; } = null!;

    /// <summary>Shows what has been chosen on the pages for distribution and marketing.</summary>
    public void ShowChoices()
    {
        // No label sells anything of a player who hasn't joined the digital store.
        var sold = GameManager.hasVorirOvavo() ? Distribution.Values.Count(type => type == RegionOrder.FullRelease) : 0;
        var streamed = Distribution.Values.Count(type => type != RegionOrder.NoRelease) - sold;
        DistributionText.Text = (sold, streamed) switch
        {
            (0, 0) => "Nowhere",
            (0, _) => $"Streams in {streamed} region(s)".WithPlurals(),
            (_, 0) => $"Sold in {sold} region(s)".WithPlurals(),
            _ => $"Sold in {sold}, streams in {streamed}"
        };
        var (player, label) = (MarketingCost, Campaigns.Sum(campaign => (long)campaign.LabelShare));
        MarketingText.Text = SetMarketingBtn.Enabled ? UIMaster.Dollars(player) : "Your label refuses";
        confirmButton.Text = MarketingCampaign.Schedule(player);
        LabelShareText.Text = label == 0 ? "" : $"{Attributes.recordLabel} pays {UIMaster.Dollars(label)} for marketing.";
    }

    /// <summary>What can be chosen for a region, the most last. A label that isn't one's own decides by itself.</summary>
    public string[] OptionsFor(MarketingRegion region)
    {
        var most = deal.ReleaseTypeIn(region);
        if (most == RegionOrder.NoRelease || (deal.Label is not null && !deal.IsOwnLabel))
            return [most];
        string[] options = most == RegionOrder.FullRelease ? [RegionOrder.StreamingRelease, most] : [most];
        return deal.IsOwnLabel ? options : [RegionOrder.NoRelease, .. options];
    }

    /// <summary>The label advertises as loudly as it does for everybody.</summary>
    private void getLabelPromo()
    {
        var format = Order.Type == "Album" ? "Album" : "Single";
        var areKnown = RecordRows.AreKnown(Order.SongIDs);
        Campaigns = [.. MarketingRegion.All.Select(region =>
        {
            var level = deal.CampaignIn(region);
            return new MarketingCampaign
            {
                Region = region, LabelLevel = level, SelectedFormat = format, CampaignLevelIndex = level,
                ListenersWon = areKnown ? null : tier => ReleaseForecast.ListenersWon(tier, region.Code, Genre, deal.Distribution),
            };
        })];
    }

    private void GetDistribution()
    {
        foreach (var region in MarketingRegion.All)
            Distribution[region] = OptionsFor(region)[^1];
    }

    private void RollPettyLabel()
    {
        if (!PettyLabel.IsInTheWay(PettyLabel.GoodTerms, deal.Label))
            return;
        foreach (var campaign in Campaigns)
            campaign.CampaignLevelIndex = 0;
        SetMarketingBtn.Enabled = false;
        ShowChoices();
        UIMaster.ShowPopupNoPause("Petty Label", "Your label has decided to not promote your music in any region. They are petty and don't like you.");
    }

    private void AddSummaries()
    {
        DistributionText = new UiText(nameof(DistributionText), Object);
        MarketingText = new UiText(nameof(MarketingText), Object);
        LabelShareText = new UiText(nameof(LabelShareText), Object);
    }
}
