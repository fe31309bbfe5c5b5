namespace KEL;

/// <summary>What the player puts on the market, and for how much.</summary>
public abstract class ListingDialogViewModel : NotifyPropertyChanged, IDialog
{
    private const float LowestPrice = 1, HighestPrice = 100_000;

    /// <summary>A price may be this much below the suggested one.</summary>
    private const float LeastShare = 0.3f;

    protected ListingDialogViewModel()
    {
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
        ConfirmListingCommand = new DelegateCommand(Confirm, () => CanList);
        SkipCommand = new DelegateCommand(Skip, () => HasNext);
        ShowListingInfoCommand = new DelegateCommand(() => XamlManager.MainViewModel?.ShowAnswerDialog("What happens when you list", ListingInfo));
    }

    public abstract string Name { get; }
    public abstract string Act { get; }
    public abstract string Detail { get; }
    public abstract string ListingTypeDescription { get; }

    public float SuggestedPrice { get; protected set; }

    public float ListPrice
    {
        get;
        set
        {
            if (!SetProperty(ref field, value))
                return;
            foreach (var name in (string[])[nameof(PriceText), nameof(PriceHint), nameof(PriceValidationMessage), nameof(HasPriceValidationMessage),
                nameof(NetEarnings), nameof(CanList), nameof(ListText)])
            {
                OnPropertyChanged(name);
            }
            ConfirmListingCommand?.RaiseCanExecuteChanged();
        }
    }

    /// <summary>The price as it is typed; what is no number counts as nothing.</summary>
    public string PriceText
    {
        get => ReadPrice(field) == ListPrice ? field : ListPrice.ToString("0.##");
        set => ListPrice = ReadPrice(field = value);
    } = "";

    private static float ReadPrice(string text) => (float)(NumericInputValidator.Read(text) ?? 0);

    /// <summary>Why nobody would list at this price; empty when it will do.</summary>
    public string PriceValidationMessage => ListPrice switch
    {
        < LowestPrice => "Price must be at least $1",
        > HighestPrice => "Price cannot exceed $100,000",
        var price when price < SuggestedPrice * LeastShare => "Price is significantly below suggested value",
        var price when price > SuggestedPrice * MarketValue.MostTimes => "Price is significantly above suggested value",
        _ => ""
    };

    /// <summary>What the price changes.</summary>
    public virtual string PriceHint => "";
    public string ListText => $"List at ${ListPrice:N0}";

    public bool HasPriceValidationMessage => PriceValidationMessage != "";

    protected static string ProceedsInfo =>
        $"You receive net proceeds after a {MarketplaceManager.Commission * 100:0}% commission, and a marketplace notification is recorded.";
    public string NetText =>
        $"You receive, after {MarketplaceManager.Commission * 100:0}% commission" + (Attributes.ManagersPart() > 0 ? " and your manager's share" : "");
    public float NetEarnings => ListPrice * (1 - MarketplaceManager.Commission) * (1 - Attributes.ManagersPart());
    public bool CanList => !HasPriceValidationMessage;

    /// <summary>A sale takes nothing from the player: Enter after the price says yes to it.</summary>
    public virtual bool KeepsIt => false;

    public DelegateCommand CloseCommand { get; }
    public DelegateCommand ConfirmListingCommand { get; }
    public DelegateCommand ShowListingInfoCommand { get; }

    /// <summary>Offers what comes next in place of this. The dialog stays, so that somebody who looks for a certain thing can press quickly.</summary>
    public DelegateCommand SkipCommand { get; }
    public virtual string SkipText => "";
    public bool HasNext => Next > 0;

    /// <summary>What else can be sold, down the player's list, which begins anew at its end; 0 where nothing can.</summary>
    protected virtual int Next => 0;

    /// <summary>Once this is listed, the next is offered in its place.</summary>
    public bool GoesOn { get; init; }

    protected abstract string ListingInfo { get; }

    /// <returns>Why it can't be listed; nothing when it is.</returns>
    protected abstract (string Title, string Message)? List(string date);

    protected virtual void Offer(int id) { }

    private void Skip()
    {
        Offer(Next);
        OnPropertyChanged("");
        ConfirmListingCommand.RaiseCanExecuteChanged();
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
        var listed = $"\"{Name}\" has been listed on the marketplace for ${ListPrice:N2}!";
        if (GoesOn && HasNext)
            Skip();
        else
            Shell.Leave(this);
        UIMaster.ShowPopupNoPause("Listed Successfully!", listed);
    }
}
