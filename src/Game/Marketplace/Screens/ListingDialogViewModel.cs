using System.Globalization;

namespace KEL;

/// <summary>What the player puts on the market, and for how much.</summary>
public abstract class ListingDialogViewModel : NotifyPropertyChanged, IDialog
{
    private const float LowestPrice = 1, HighestPrice = 100_000;

    /// <summary>A price may be this much below and above the suggested one.</summary>
    protected const float LeastShare = 0.3f, MostTimes = 3;

    protected ListingDialogViewModel()
    {
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
        ConfirmListingCommand = new DelegateCommand(Confirm, () => CanList);
        SkipCommand = new DelegateCommand(() =>
        {
            Shell.Leave(this);
            Shell.Open(Next()!);
        }, () => HasNext);
        ShowListingInfoCommand = new DelegateCommand(() => XamlManager.MainViewModel?.ShowAnswerDialog("What happens when you list", ListingInfo));
    }

    public abstract string Name { get; }
    public abstract string Act { get; }
    public abstract string Detail { get; }
    public abstract string ListingTypeDescription { get; }

    public float SuggestedPrice { get; protected init => (field, ListPrice) = (value, value); }

    public float ListPrice
    {
        get;
        set
        {
            if (!SetProperty(ref field, value))
                return;
            PriceValidationMessage = Validate(value);
            foreach (var name in (string[])[nameof(PriceText), nameof(PriceHint), nameof(NetEarnings), nameof(CanList), nameof(ListText)])
                OnPropertyChanged(name);
            ConfirmListingCommand?.RaiseCanExecuteChanged();
        }
    }

    /// <summary>The price as it is typed; what is no number counts as nothing.</summary>
    public string PriceText
    {
        get => ReadPrice(field) == ListPrice ? field : ListPrice.ToString("0.##", CultureInfo.InvariantCulture);
        set => ListPrice = ReadPrice(field = value);
    } = "";

    private static float ReadPrice(string text) => (float)(NumericInputValidator.Read(text) ?? 0);

    public string PriceValidationMessage
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(HasPriceValidationMessage));
        }
    } = "";

    /// <summary>What to ask.</summary>
    public virtual string PriceHint => $"Suggested: ${SuggestedPrice:N0}";
    public string ListText => $"List at ${ListPrice:N0}";

    public bool HasPriceValidationMessage => PriceValidationMessage != "";

    protected static string ProceedsInfo => $"You receive net proceeds after a {MarketplaceManager.Commission * 100:0}% commission, and a marketplace notification is recorded.";
    public string NetText { get; } = $"You receive, after {MarketplaceManager.Commission * 100:0}% commission";
    public float NetEarnings => ListPrice * (1 - MarketplaceManager.Commission);
    public bool CanList => ListPrice is >= LowestPrice and <= HighestPrice && !HasPriceValidationMessage;

    public DelegateCommand CloseCommand { get; }
    public DelegateCommand ConfirmListingCommand { get; }
    public DelegateCommand ShowListingInfoCommand { get; }

    /// <summary>Offers another song or sample to sell in place of this one.</summary>
    public DelegateCommand SkipCommand { get; }
    public bool HasNext => Next() is not null;

    protected abstract string ListingInfo { get; }

    /// <returns>Why it can't be listed; nothing when it is.</returns>
    protected abstract (string Title, string Message)? List(string date);

    /// <summary>What could be listed after it.</summary>
    protected virtual ListingDialogViewModel? Next() => null;

    private string Validate(float price)
    {
        if (price < LowestPrice)
            return "Price must be at least $1";
        if (price > HighestPrice)
            return "Price cannot exceed $100,000";
        if (price < SuggestedPrice * LeastShare)
            return "Price is significantly below suggested value";
        return price > SuggestedPrice * MostTimes ? "Price is significantly above suggested value" : "";
    }

    private void Confirm()
    {
        if (!CanList)
            return;
        try
        {
            if (Db.InTransaction(() => List(StoredDate.Today)) is { } reason)
            {
                UIMaster.ShowPopupNoPause(reason.Title, reason.Message);
                return;
            }
        }
        catch (Exception e)
        {
            Log.Fault("Error listing " + Name, e);
            UIMaster.ShowPopupNoPause("Error", "Failed to list song. Please try again.");
            return;
        }
        Shell.Leave(this);
        UIMaster.ShowPopupNoPause("Listed Successfully!", $"\"{Name}\" has been listed on the marketplace for ${ListPrice:N2}!");
    }
}
