using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Steps 2 and 3: regions, platforms and what is spent on being heard.</summary>
public sealed partial class ReleaseWizardPopupViewModel
{
    private const int NamedRegions = 3;

    private RecordDeal deal = RecordDeal.Current();
    private bool isInStore;

    public ObservableCollection<ReleaseRegion> DistributionRegions { get; } = [];
    public ObservableCollection<StreamingPlatform> StreamingPlatforms { get; } = [];
    public ObservableCollection<MarketingCampaign> MarketingCampaigns { get; } = [];

    public bool HasNoCampaigns => MarketingCampaigns.Count == 0;
    public bool ShowInsufficientFundsWarning => CurrentStep >= 3 && !Attributes.CanPay(MarketingTotal);
    public string InsufficientFundsMessage => MarketingTotal < 1 ? ""
        : $"Insufficient funds. You need {UIMaster.Dollars(MarketingTotal - (long)Attributes.money)} more to cover marketing costs.";
    public string MarketingTotalDisplay => UIMaster.Dollars(MarketingTotal);
    public string ConfirmText => MarketingCampaign.Schedule(MarketingTotal);
    public string MoneyDisplay => UIMaster.Cash.TrimEnd('.');

    /// <summary>Not even a star's records earn back what they are advertised for.</summary>
    public string MarketingHint => areKnown ? "People already know these songs, so advertising only sells copies."
        : "Advertising brings more listeners, but rarely pays for itself.";

    public string RegionsLabel => IsSold ? "Where to sell and advertise it" : "Where to advertise it";

    /// <summary>Songs that came out before stay on the platforms that they have.</summary>
    public bool ChoosesPlatforms => !areKnown;

    /// <summary>Where the record isn't sold: said where regions are chosen, before anything is paid for them, and once more at the end. Empty when it is sold everywhere.</summary>
    public string SalesNote
    {
        get
        {
            var sold = DistributionRegions.Where(IsSoldIn).Select(row => Regions.NameInText(row.Region.Code)).ToList();
            if (sold.Count == DistributionRegions.Count)
                return "";
            var others = IsStreamed ? "the record only streams" : "the record doesn't come out";
            return sold.Count == 0 ? $"No copies are sold: {others}."
                : $"Copies are sold in {(sold.Count > NamedRegions ? $"{sold.Count} regions" : sold.Listed())}. Elsewhere {others}.";
        }
    }

    public string FameNote
    {
        get
        {
            if (ReleaseForecast.FameMissing is not var (where, fame))
                return "";
            const int enough = ReleaseForecast.FameToStreamFully;
            // Only those on stage play gigs.
            var (you, gigs) = AchievementManager.playerStats.IsOnStage
                ? ("you", $", after {(fame < ReleaseForecast.FameWithinReach ? "months of" : "more")} gigs,") : ("you as an artist", "");
            return $"Only {LevelsManager.Percent(fame, enough)} know {you} {where}. {(IsSold ? "This record makes you better known. " : "")}"
                + $"A record scheduled at {enough}% or more{gigs} can get ten times the streams there.";
        }
    }

    public bool IsStoreMissing => IsStep4Visible && !isInStore;

    public DelegateCommand JoinStoreCommand => new(() => KEL.Show.ShowVorirOvavo(onJoined: SellFromNowOn));

    private long MarketingTotal => MarketingCampaigns.Sum(campaign => (long)campaign.PlayerCost);

    /// <summary>The player or the label can pay for something in a chosen region.</summary>
    public bool IsMarketingInReach => DistributionRegions.Any(row => IsWorthAdvertising(row)
        && (deal.CampaignIn(row.Region) > 0 || Attributes.CanPay(MarketingCampaign.FirstPrice(row.Region, SelectedFormat))));

    private void LoadDistributionRegions()
    {
        deal = RecordDeal.Current();
        isInStore = GameManager.hasVorirOvavo();
        DistributionRegions.Clear();
        foreach (var region in MarketingRegion.All)
            DistributionRegions.Add(new ReleaseRegion { Region = region, ReleaseType = deal.ReleaseTypeIn(region), IsSelected = true });
    }

    /// <summary>The regions are sold in now; those that the player has left out stay out.</summary>
    private void SellFromNowOn()
    {
        var left = DistributionRegions.Where(row => !row.IsSelected).Select(row => row.Region).ToHashSet();
        LoadDistributionRegions();
        foreach (var row in DistributionRegions)
            row.IsSelected = !left.Contains(row.Region);
        Refresh();
    }

    private void LoadStreamingPlatforms()
    {
        StreamingPlatforms.Clear();
        foreach (var platform in Market.Platforms)
        {
            var isBanned = platform.IsBanned;
            var isOpen = platform.IsOpen && !isBanned;
            var row = new StreamingPlatform
            {
                Platform = platform,
                IsEnabled = isOpen,
                CanToggle = isOpen,
                StatusText = isOpen ? "" : isBanned ? "Banned" : "Not Unlocked"
            };
            row.PropertyChanged += (_, _) => Refresh();
            StreamingPlatforms.Add(row);
        }
    }

    /// <summary>One for each chosen region, as loud as the label pays for.</summary>
    private void LoadMarketingCampaigns()
    {
        MarketingCampaigns.Clear();
        foreach (var row in DistributionRegions.Where(IsWorthAdvertising))
        {
            var level = deal.CampaignIn(row.Region);
            MarketingCampaigns.Add(new MarketingCampaign
            {
                Region = row.Region, LabelLevel = level, SelectedFormat = SelectedFormat, CampaignLevelIndex = level,
                ListenersWon = areKnown ? null : tier => ReleaseForecast.ListenersWon(tier, row.Region.Code, GenreDisplay, deal.Distribution),
            });
        }
    }

    private void ChangeLevel(MarketingCampaign campaign, int by)
    {
        campaign.CampaignLevelIndex += by;
        Refresh();
    }

    private bool IsWorthAdvertising(ReleaseRegion row) => row.IsSelected && (!areKnown || IsSoldIn(row));
    private bool IsSold => DistributionRegions.Any(IsSoldIn);
    private bool IsStreamed => areKnown || StreamingPlatforms.Any(platform => platform.IsEnabled);

    /// <summary>Nobody's records are sold before the player has joined the digital store, whoever the label is.</summary>
    private bool IsSoldIn(ReleaseRegion row) => isInStore && row is { IsSelected: true, ReleaseType: RegionOrder.FullRelease };

    /// <summary>Where a record isn't sold, or isn't meant to be, it still streams.</summary>
    private string GetReleaseType(ReleaseRegion row) =>
        row is { IsSelected: true, ReleaseType: RegionOrder.FullRelease } ? RegionOrder.FullRelease : IsStreamed ? RegionOrder.StreamingRelease : RegionOrder.NoRelease;
}
