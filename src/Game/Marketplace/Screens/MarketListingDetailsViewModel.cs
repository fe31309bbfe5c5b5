/*
 * Holds what the details of a song and of a sample listing share: counting the look, telling
 * whether the player can pay, and running a purchase. A derived class supplies the good, the price
 * and the buy command, and hands its own purchase step to Buy. Buy guards that step, reports
 * failures, and raises Bought on success, on which MarketplaceViewModel reloads its lists.
 */
namespace KEL;

/// <summary>One listing that the player looks at, and may buy.</summary>
public abstract class MarketListingDetailsViewModel : NotifyPropertyChanged
{
    private const string Warning = "\uf071", Refused = "\uf057";

    protected MarketListingDetailsViewModel(string kind, int listingID)
    {
        // Every look counts, also at the player's own.
        try
        {
            // The kind completes the table name, which can't be a parameter: "Song" gives
            // MarketplaceSongListings. A failure here is logged and the details open all the same.
            Db.Execute($"UPDATE Marketplace{kind}Listings SET ViewCount = ViewCount + 1 WHERE ListingID = ?", listingID);
        }
        catch (Exception e)
        {
            Log.Fault("Failed to increment view count", e);
        }
    }

    /// <summary>The listing is the player's now.</summary>
    public event Action? Bought;

    public abstract IMarketGood Good { get; }
    public abstract bool IsInFront { get; set; }
    public abstract float ListPrice { get; }

    public bool IsPurchasing
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            // CanBuy is computed from this value, so both it and the button have to be told.
            OnPropertyChanged(nameof(CanBuy));
            BuyCommand.RaiseCanExecuteChanged();
        }
    }

    public virtual bool IsPlayerListing => false;
    public bool CanAfford => Attributes.CanPay(ListPrice);
    public bool CanBuy => !IsPlayerListing && CanAfford && !IsPurchasing;
    public virtual string AffordabilityMessage =>
        CanAfford ? "You have " + UIMaster.Dollars((long)Attributes.money) : $"You need ${ListPrice - Attributes.money:N0} more";
    public string BuyText => $"Buy for {Good.PriceText}";

    public abstract DelegateCommand BuyCommand { get; }

    /// <summary>
    /// The purchase step must throw when it fails, as a normal return counts as bought.
    /// IsPurchasing is reset in either case, so the button can work again.
    /// </summary>
    protected void Buy(Action purchase)
    {
        if (IsPurchasing)
        {
            Log.Info("A purchase is running already");
            return;
        }
        if (!CanAfford)
        {
            XamlManager.MainViewModel?.ShowToast($"✗ Need ${ListPrice - Attributes.money:N0} more (Have {UIMaster.Dollars((long)Attributes.money)})", Warning, Tone.Waiting, 4000);
            return;
        }
        IsPurchasing = true;
        try
        {
            purchase();
            Bought?.Invoke();
        }
        catch (Exception e)
        {
            Log.Fault("Error purchasing " + Good.GoodTitle, e);
            XamlManager.MainViewModel?.ShowToast("✗ Purchase failed: " + e.Message, Refused, Tone.Bad, 5000);
        }
        finally
        {
            IsPurchasing = false;
        }
    }
}
