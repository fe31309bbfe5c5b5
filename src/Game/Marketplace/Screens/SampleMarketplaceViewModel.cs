/*
 * Fills the sample market screen with active listings from sellers other than the player, narrowed
 * by instrument and search text, and sells one after a confirmation. Both filters call
 * LoadListings when they change, and it also announces the properties that describe an empty list.
 * A purchase runs from PurchaseCommand through AskToBuy and its dialog to Buy, which checks the
 * cash, hands the listing to PlayerPurchase and then loads the list again.
 */
namespace KEL;

/// <summary>The market's samples, for who is in the middle of a song and lacks one.</summary>
public sealed class SampleMarketplaceViewModel : NotifyPropertyChanged, IFullScreenDialog
{
    private const int MostRows = 50;

    /// <summary>
    /// Taken once at construction; when it is null, purchases still work but show no toasts.
    /// </summary>
    private readonly MainViewModel? main = XamlManager.MainViewModel;

    public SampleMarketplaceViewModel()
    {
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
        SetPartTypeCommand = new DelegateCommand<string>(part => SelectedPartType = part);
        PurchaseCommand = new DelegateCommand<MarketplaceSampleListingView>(AskToBuy);
        // The initial "" and "All" come from initializers, which bypass the setters and load
        // nothing, so the first load is asked for here.
        LoadListings();
    }

    public string SearchText
    {
        get;
        set
        {
            // Null becomes "", which NoListings compares with; an unchanged text runs no query.
            if (SetProperty(ref field, value ?? ""))
                LoadListings();
        }
    } = "";

    /// <summary>"All", or an instrument.</summary>
    public string SelectedPartType
    {
        get;
        set
        {
            if (!SetProperty(ref field, value))
                return;
            LoadListings();
            // These flags are computed from SelectedPartType and announce nothing themselves. A
            // new instrument needs its name in this list too, or its binding keeps the old state.
            foreach (var name in (string[])[nameof(IsPartAll), nameof(IsPartVocals), nameof(IsPartLead), nameof(IsPartBass), nameof(IsPartDrums), nameof(IsPartGuitar), nameof(IsPartSynth)])
                OnPropertyChanged(name);
        }
    } = "All";

    public IReadOnlyList<MarketplaceSampleListingView> SampleListings { get; private set => SetProperty(ref field, value); } = [];
    public bool HasNoListings => SampleListings.Count == 0;
    public string NoListings => SearchText == "" && IsPartAll ? "No samples for sale" : "No such sample for sale";

    public bool IsPartAll => SelectedPartType == "All";
    public bool IsPartVocals => SelectedPartType == "Vocals";
    public bool IsPartLead => SelectedPartType == "Lead";
    public bool IsPartBass => SelectedPartType == "Bass";
    public bool IsPartDrums => SelectedPartType == "Drums";
    public bool IsPartGuitar => SelectedPartType == "Guitar";
    public bool IsPartSynth => SelectedPartType == "Synth";

    public DelegateCommand CloseCommand { get; }
    public DelegateCommand<string> SetPartTypeCommand { get; }
    public DelegateCommand<MarketplaceSampleListingView> PurchaseCommand { get; }

    private void LoadListings()
    {
        try
        {
            // The parameters are numbered because each is used more than once: ?1 is the
            // instrument, ?2 the search text. "Drums" with "kick" finds samples whose
            // InstrumentType is Drums and whose own or seller's name contains "kick". A missing
            // IsLegal counts as legal, and the newest market weeks come first, so the row limit
            // cuts off the oldest.
            SampleListings = Db.Query<MarketplaceSampleListingView>($"""
                SELECT l.ListingID, l.SampleID, l.SellerID, l.SellerType, l.SellerName, l.ViewCount, l.DateListed, l.ListPrice, s.SampleName, s.Quality, s.SampleDuration,
                    s.SourceSongTitle, s.SourceArtistName AS SourceArtist, s.PartType, s.InstrumentType, s.StatBoosted, s.BoostAmount, COALESCE(s.IsLegal, 1) AS IsLegal
                FROM MarketplaceSampleListings l JOIN SamplesMarketplace s ON s.SampleID = l.SampleID
                WHERE l.Status = 'Active' AND l.SellerType <> 'Player' AND (?1 = 'All' OR s.InstrumentType = ?1)
                    AND (TRIM(?2) = '' OR s.SampleName LIKE '%' || ?2 || '%' OR l.SellerName LIKE '%' || ?2 || '%')
                ORDER BY l.YearListed DESC, l.WeekListed DESC LIMIT {MostRows}
                """, SelectedPartType, SearchText);
            Log.Info($"[SampleMarketplaceViewModel] Loaded {SampleListings.Count} sample listings");
        }
        catch (Exception e)
        {
            Log.Fault("[SampleMarketplaceViewModel] Error loading listings", e);
            // Emptied so that rows from the previous filter don't stay under the new one.
            SampleListings = [];
        }
        // Raised after success and failure alike, since both properties are computed from the list
        // and the search.
        OnPropertyChanged(nameof(HasNoListings));
        OnPropertyChanged(nameof(NoListings));
    }

    private void AskToBuy(MarketplaceSampleListingView sample)
    {
        // A command run without a listing asks nothing.
        if (sample is not null)
        {
            Shell.Question("Purchase Sample", $"""
            Purchase this sample for {sample.PriceFormatted}?

            {sample.SampleName}
            Type: {sample.InstrumentType}
            Quality: {sample.Quality}%
            Duration: {sample.SampleDuration} bars
            By: {sample.SellerName}
            """, "Purchase", "Cancel", () => Buy(sample));
        }
    }

    private void Buy(MarketplaceSampleListingView sample)
    {
        // Checked after the confirmation, right before the purchase. Nothing has changed at this
        // point, so returning needs no reload.
        if (!Attributes.CanPay(sample.ListPrice))
        {
            main?.ShowToast("Not enough cash!", "\uf06a", Tone.Bad, 3000);
            return;
        }
        try
        {
            PlayerPurchase.Buy(sample);
            main?.ShowToast($"Sample purchased for {sample.PriceFormatted}!", "\uf00c", Tone.Good, 3000);
        }
        catch (Exception e)
        {
            Log.Fault("[SampleMarketplaceViewModel] Error purchasing sample", e);
            main?.ShowToast("Purchase failed", "\uf06a", Tone.Bad, 3000);
        }
        // Runs after a failed purchase too, so the list again shows what the database holds as
        // active.
        LoadListings();
    }
}
