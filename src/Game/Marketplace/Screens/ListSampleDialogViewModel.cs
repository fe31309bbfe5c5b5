/*
 * Lets the player price one of their samples and list it, while the base class
 * ListingDialogViewModel checks the price and runs the buttons. Offer loads a sample with its
 * opening price, for the constructor and again when the dialog moves on to the next one. Confirm
 * in the base class then calls List, which gives a reason for refusing, or writes the listing,
 * marks the sample as listed and returns null.
 */
namespace KEL;

/// <summary>Puts a sample of the player on the market. Buyers get a copy, the sample stays.</summary>
public sealed class ListSampleDialogViewModel : ListingDialogViewModel
{
    private SampleItem sample = new();
    private int quality;

    public ListSampleDialogViewModel(int sampleId) => Offer(sampleId);

    public override string Name => sample.SourceSongTitle ?? "";
    public override string Act => sample.SourceArtistName ?? "";
    public override string Detail => $"{sample.PartTypeDisplay} • +{sample.BoostAmount} {sample.StatBoostedDisplay}";
    public override string ListingTypeDescription => "Buyers get a copy, and you keep the sample. " + MarketplaceManager.HowItSells;

    public override string PriceHint
    {
        get
        {
            var hint = $"Every buyer would pay ${SurePriceOfIt:N0}";
            // The arm for 0 stands before the one for less than 50, which would otherwise say
            // "only 0%". At 49 the player is warned; at 50 the share is just told.
            return MarketplaceManager.Instance.PercentWhoPay(quality, ListPrice) switch
            {
                100 => hint + ".",
                0 => hint + ", but nobody would pay your price.",
                < 50 and var few => $"{hint}, but only {few}% would pay your price, so it may never sell.",
                var many => $"{hint}, and {many}% would pay your price."
            };
        }
    }

    public override bool KeepsIt => true;
    public override string SkipText => "Another sample";
    /// <summary>
    /// When the search comes round to the sample on show, this gives 0, so that it isn't offered
    /// after itself.
    /// </summary>
    protected override int Next => SampleSale.FreeBelow(sample.SampleID) is var free && free != sample.SampleID ? free : 0;

    /// <summary>
    /// Rounded down, as the hint shows no cents: 149.8 would read as $150, which is more than the
    /// sure price.
    /// </summary>
    private float SurePriceOfIt => MathF.Floor(MarketplaceManager.Instance.SurePriceOfSample(quality));

    protected override string ListingInfo =>
        $"When your sample sells, the buyer gets a copy of it. Few people look for samples. A price that every buyer would pay sells soonest. Asking for even less doesn't help. {ProceedsInfo}";

    protected override void Offer(int sampleId)
    {
        sample = SampleItem.Of(Db.QueryFirstRecord<SampleLibrary>("SELECT * FROM SampleLibrary WHERE SampleID = ?", sampleId) ?? new());
        var part = Db.QueryFirstRecord<MarketplaceSampleListingView>("SELECT Quality, SampleDuration, PartType FROM SampleLibrary WHERE SampleID = ?", sampleId) ?? new();
        // Quality is set first because SurePriceOfIt reads it, and SuggestedPrice before
        // ListPrice, whose setter announces a check against it.
        quality = part.Quality;
        SuggestedPrice = MarketValue.OfSample(part.Quality, part.SampleDuration, part.PartType);
        ListPrice = SurePriceOfIt;
    }

    /// <summary>Begins with the newest, and goes on while there is one.</summary>
    public static void OpenNewest()
    {
        if (SampleSale.FreeBelow(int.MaxValue) is > 0 and var newest)
            Shell.Open(new ListSampleDialogViewModel(newest) { GoesOn = true });
    }

    protected override (string, string)? List(string date)
    {
        if (!SampleSale.MaySell)
            return ("Unavailable", "Only Producers and Triple Threat can list samples for sale.");
        if (!SampleSale.CanSell(sample))
            return ("Already Listed", "This sample is already listed on the marketplace!");
        // The SampleID is that of SampleLibrary, so the player's sample listings must be joined to
        // that table, not to SamplesMarketplace.
        Db.Execute("""
            INSERT INTO MarketplaceSampleListings (SampleID, SellerType, SellerName, ListPrice, SuggestedPrice, DateListed, WeekListed, YearListed) VALUES (?, 'Player', ?, ?, ?, ?, ?, ?)
            """, sample.SampleID, GameManager.bandName, ListPrice, SuggestedPrice, date, GameManager.week, GameManager.year);
        Db.Execute("UPDATE SampleLibrary SET IsListedForSale = 1 WHERE SampleID = ?", sample.SampleID);
        return null;
    }
}
