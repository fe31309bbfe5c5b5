namespace KEL;

/// <summary>A sample on the market.</summary>
public sealed class SampleListingDetailsViewModel : MarketListingDetailsViewModel
{
    private readonly MarketplaceSampleListingView listing;

    public SampleListingDetailsViewModel(MarketplaceSampleListingView listing) : base("Sample",
        (listing ?? throw new ArgumentNullException(nameof(listing))).ListingID)
    {
        this.listing = listing;
        BuyCommand = new DelegateCommand(AskToBuy, () => CanBuy);
    }

    public override IMarketGood Good => listing;
    public override bool IsInFront { get => listing.IsInFront; set => listing.IsInFront = value; }
    public override float ListPrice => listing.ListPrice;
    public override DelegateCommand BuyCommand { get; }

    public string SampleName => listing.SampleName ?? "";
    public string SourceSongTitle => string.IsNullOrEmpty(listing.SourceSongTitle) ? "Original Sample" : listing.SourceSongTitle;
    public string SourceArtist => string.IsNullOrEmpty(listing.SourceArtist) ? "Unknown" : listing.SourceArtist;
    public string Source => $"{SourceSongTitle} • {SourceArtist}";
    public int Quality => listing.Quality;
    public string Duration => listing.DurationDisplay;
    public string Boost => $"+{listing.BoostAmount}";

    /// <summary>How often it is paid for, and when it seldom fits.</summary>
    public string Note => SampleItem.CostNote
        + (Quality < SampleBalanceConfig.LowPopularityThreshold ? $" Below {SampleBalanceConfig.LowPopularityThreshold}% quality, samples fit less often." : "");

    public string SellerName => listing.SellerName ?? "";

    public string LegalStatus => listing.IsLegal ? "Cleared" : "Uncleared";
    public string LegalStatusColor => listing.IsLegal ? Tone.Good : Tone.Waiting;
    public string LegalStatusDescription => listing.IsLegal
        ? "This sample has been legally cleared and can be used without copyright issues."
        : "This sample is uncleared. Using it may result in copyright claims or legal action.";

    private void AskToBuy()
    {
        if (!CanAfford)
        {
            Buy(() => { });
        }
        else
        {
            Shell.Question("Purchase Sample",
                $"Buy \"{SampleName}\" for ${ListPrice:N2}?", "Purchase", "Cancel", () => Buy(() =>
                {
                    PlayerPurchase.Buy(listing);
                    XamlManager.MainViewModel?.ShowToast($"✓ Purchased \"{SampleName}\" for ${ListPrice:N2}", "\uf058", Tone.Good, 4000);
                }));
        }
    }
}
