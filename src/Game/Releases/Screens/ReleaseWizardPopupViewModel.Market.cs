using System.Collections.ObjectModel;
using System.Globalization;

namespace KEL;

/// <summary>Steps 2 and 3: regions, platforms and what is spent on being heard.</summary>
public sealed partial class ReleaseWizardPopupViewModel
{
    private static readonly (string Name, string Color)[] platforms =
    [
        ("Ruveveriv", "#1DB954"), ("RevOdari", "#FF0000"), ("ZizivEzive", "#FF2D55"), ("DozuradIvudo", "#FF9500"),
        ("ZorezOruzi", "#007AFF"), ("Rudido", "#8E44AD"), ("RuvozudaDid", "#3B5998")
    ];

    public ObservableCollection<ReleaseRegion> DistributionRegions { get; } = [];
    public ObservableCollection<StreamingPlatform> StreamingPlatforms { get; } = [];
    public ObservableCollection<MarketingCampaign> MarketingCampaigns { get; } = [];

    public bool HasNoCampaigns => MarketingCampaigns.Count == 0;
    public bool ShowInsufficientFundsWarning => CurrentStep >= 3 && MarketingTotal > 0 && Attributes.money < MarketingTotal;
    public string InsufficientFundsMessage => MarketingTotal < 1 ? ""
        : Text($"Insufficient funds. You need ${MarketingTotal - (long)Attributes.money:N0} more to cover marketing costs.");
    public string MarketingTotalDisplay => Text($"${MarketingTotal:N0}");
    public string MoneyDisplay => Text($"You have ${(long)Attributes.money:N0}");

    /// <summary>What is advertised is sold only once the player has joined the digital store.</summary>
    public bool IsStoreMissing => !GameManager.hasVorirOvavo() && MarketingCampaigns.Any(campaign => campaign.CanShrink);

    public DelegateCommand JoinStoreCommand => new(() => KEL.Show.ShowVorirOvavo(onJoined: Refresh));

    private long MarketingTotal => MarketingCampaigns.Sum(campaign => (long)campaign.PlayerCost);

    /// <summary>The player or the label can pay for something in a chosen region.</summary>
    private bool IsMarketingInReach
    {
        get
        {
            var label = RecordDeal.Current().Label;
            return DistributionRegions.Any(row => row.IsSelected
                && (label is not null && row.Region.LabelLevel(label) > 0 || MarketingCampaign.FirstPrice(row.Region, SelectedFormat) <= Attributes.money));
        }
    }

    private static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    private void LoadDistributionRegions()
    {
        var deal = RecordDeal.Current();
        DistributionRegions.Clear();
        foreach (var region in MarketingRegion.All)
            DistributionRegions.Add(new ReleaseRegion { Region = region, ReleaseType = deal.Reaches(region.Code) ? deal.ReleaseType : "No Release", IsSelected = true });
    }

    private void LoadStreamingPlatforms()
    {
        StreamingPlatforms.Clear();
        foreach (var (name, color) in platforms)
        {
            var platform = Market.Platforms.First(platform => platform.Name == name);
            var isBanned = platform.IsBanned;
            var isOpen = platform.IsOpen && !isBanned;
            StreamingPlatforms.Add(new StreamingPlatform
            {
                PlatformName = platform.Title,
                IconColor = color,
                IsEnabled = isOpen,
                CanToggle = isOpen,
                StatusText = isOpen ? "" : isBanned ? "Banned" : "Not Unlocked"
            });
        }
    }

    /// <summary>One for each chosen region, all at word of mouth.</summary>
    private void LoadMarketingCampaigns()
    {
        var label = RecordDeal.Current().Label;
        MarketingCampaigns.Clear();
        foreach (var region in DistributionRegions.Where(region => region.IsSelected))
            MarketingCampaigns.Add(new MarketingCampaign { Region = region.Region, LabelLevel = label is null ? 0 : region.Region.LabelLevel(label), SelectedFormat = SelectedFormat });
    }

    private void ChangeLevel(MarketingCampaign campaign, int by)
    {
        campaign.CampaignLevelIndex += by;
        Refresh();
    }

    /// <summary>Records are only sold where they are advertised.</summary>
    private string GetReleaseType(MarketingCampaign? campaign) =>
        campaign is { CampaignLevelIndex: > 0 } ? "Full Release" : StreamingPlatforms.Any(platform => platform.IsEnabled) ? "Streaming Release" : "No Release";

    private bool IsListedOn(string platform) => StreamingPlatforms.Any(row => row.PlatformName == platform && row.IsEnabled);
}
