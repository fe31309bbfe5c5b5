/*
 * Lets the player change the digital price of a release or of one of its songs in the store.
 * ShowReleasePrice and ChangeSongPrice both go through OpenPriceDialog, which notes the target in
 * priceModel, and ShowPriceEffect foretells the effect at each change of the input. OnSetPrice
 * checks the entry, then PriceSong or PriceRelease writes the price together with its sales
 * modifier. AddPriceDialog has to run before any of these, as it creates the controls.
 */
namespace KEL;

/// <summary>The player sets what their records and songs cost.</summary>
public sealed partial class VorirOvavoUI
{
    public const string StreamsOnly = "Streams only";

    private const float HighestPrice = 100;

    /// <summary>
    /// The song being priced, or null while the dialog prices the whole release. OnSetPrice and
    /// ShowPriceEffect both decide by it.
    /// </summary>
    private StoreTrack? priceModel;

    public UiElement SetPrice { get; private set; } = null!;
    public UiText SetPriceSong { get; private set; } = null!;

    /// <summary>"Release" or "Song": what the dialog prices.</summary>
    public UiText SetPriceType { get; private set; } = null!;

    public UiInput PriceInput { get; private set; } = null!;

    /// <summary>What the typed price does to sales.</summary>
    public UiText PriceEffect { get; private set; } = null!;

    public UiButton SetPriceButton { get; private set; } = null!;
    public UiButton CancelPriceButton { get; private set; } = null!;
    public UiButton ChangePriceButton { get; private set; } = null!;
    public DelegateCommand<StoreTrack> ChangeSongPrice => new(track =>
    {
        // A track without a price of its own ignores the press.
        if (track.IsPriced)
            OpenPriceDialog("Song", track.Song.Song ?? "", track.Price, track);
    });

    /// <summary>
    /// Any format other than Album and EP counts as a single, songs included.
    /// </summary>
    public static float GetDefaultPrice(string discformat) => discformat switch { "Album" => 11.99f, "EP" => 5.99f, _ => 1.29f };
    public static string PriceText(float price) => "$" + price.ToString("0.00");

    public void ShowReleasePrice() => OpenPriceDialog("Release", ExpandedCover.Disc.Title, DiscPriceText.Text, null);

    public void OnSetPrice()
    {
        // Both refusals return before anything is written and leave the dialog open, so the entry
        // can be corrected.
        if (TypedPrice() is not { } price)
        {
            UIMaster.ShowPopupNoPause("Invalid Price", "Enter a price like 9.99.");
            return;
        }
        if (price > HighestPrice)
        {
            UIMaster.ShowPopupNoPause("Invalid Price", "Price must be less than $100");
            return;
        }
        if (priceModel is { } track)
            PriceSong(track.Song, price);
        else
            PriceRelease(price);
        // The new price was written straight to the database, so the disc is read again before the
        // page is redrawn.
        if (Discs.Find(currentExpandedDiscID) is { } disc)
            ShowPriceAndTracks(disc);
        SetPrice.Active = false;
    }

    private void AddPriceDialog()
    {
        SetPrice = new UiElement(nameof(SetPrice), ExpandedViewReleases) { Active = false };
        SetPriceSong = new UiText(nameof(SetPriceSong), SetPrice);
        SetPriceType = new UiText(nameof(SetPriceType), SetPrice);
        PriceInput = new UiInput(nameof(PriceInput), SetPrice) { MaxLength = 8 };
        PriceInput.Changed.Add(_ => ShowPriceEffect());
        PriceEffect = new UiText(nameof(PriceEffect), SetPrice);
        SetPriceButton = SetPrice.AddButton(nameof(SetPriceButton), "Set price", OnSetPrice);
        CancelPriceButton = SetPrice.AddButton(nameof(CancelPriceButton), "Cancel", () => SetPrice.Active = false);
        ChangePriceButton = ExpandedViewReleases.AddButton(nameof(ChangePriceButton), "Change price", ShowReleasePrice);
    }

    private void OpenPriceDialog(string type, string title, string price, StoreTrack? track)
    {
        // Set before the input's text, because the input's Changed handler works out the effect
        // from it.
        priceModel = track;
        (SetPriceType.Text, SetPriceSong.Text, PriceInput.Text) = (type, title, price);
        ShowPriceEffect();
        SetPrice.Active = true;
    }

    /// <summary>None while the entry is no price. Free records would earn nothing, so 0 isn't one.</summary>
    private float? TypedPrice() => NumericInputValidator.Read(PriceInput.Text) is { } price and > 0 ? (float)price : null;

    private void ShowPriceEffect()
    {
        var usual = GetDefaultPrice(priceModel is null ? ExpandedCover.Disc.DiscFormat : "Single");
        var price = TypedPrice();
        // An album usually at 11.99 and typed as 9.99 has the modifier 1 + 2.00 / 11.99, about
        // 1.17, so it shows 17% more. With a floor of 0, twice the usual price or more gives -100.
        // An entry that is no price gives 0 and so just the usual price.
        var change = price is { } typed ? (int)MathF.Round((DigitalPrice.Modifier(typed, usual, 0) - 1) * 100) : 0;
        var effect = change switch
        {
            0 => $"Usually {PriceText(usual)}",
            <= -100 => "Nobody will buy it at this price",
            < 0 => $"Sells {-change}% less than at {PriceText(usual)}",
            _ => $"Sells {change}% more than at {PriceText(usual)}"
        };
        var record = ExpandedCover.Disc;
        // Earnings are scaled from the current price: a share of 6 at a price of 12 makes 5 at a
        // price of 10. The disc is looked up again for its present price, with the displayed one
        // as fallback. They are left out for a song on an album or EP, since the share is that of
        // the whole record.
        PriceEffect.Text = price is null || change <= -100 || priceModel is not null && record.DiscFormat != "Single" ? effect
            : $"{effect}. You get {PriceText(KEL.Royalties.ShareOfCopy(record.DiscID) / DigitalPrice.Of(Discs.Find(record.DiscID) ?? record) * price.Value)} a copy.";
    }

    /// <summary>A single's song and its disc always cost the same.</summary>
    private static void PriceSong(Songs song, float price)
    {
        // The floor of 0.001 applies to prices up to 50; above that Modifier returns 0 whatever
        // the floor.
        var modifier = DigitalPrice.Modifier(price, GetDefaultPrice("Single"), 0.001f);
        Db.Execute("UPDATE Songs SET DigitalPrice = ?, DigitalPriceModifier = ? WHERE SongID = ?", price, modifier, song.SongID);
        if (song.Single)
            Db.Execute("UPDATE Discs SET DigitalPrice = ?, DigitalPriceModifier = ? WHERE DiscFormat = 'Single' AND DiscID IN (SELECT DiscID FROM songsdiscs WHERE SongID = ?)", price, modifier, song.SongID);
    }

    private void PriceRelease(float price)
    {
        var disc = ExpandedCover.Disc;
        var modifier = DigitalPrice.Modifier(price, GetDefaultPrice(disc.DiscFormat), 0.01f);
        Db.Execute("UPDATE Discs SET DigitalPrice = ?, DigitalPriceModifier = ? WHERE DiscID = ?", price, modifier, disc.DiscID);
        // The counterpart of PriceSong: a single's price is copied to its song, while the songs of
        // an album or EP keep theirs.
        if (disc.DiscFormat == "Single")
            Db.Execute($"UPDATE Songs SET DigitalPrice = ?, DigitalPriceModifier = ? WHERE Single = 1 AND {KEL.Releases.OnDisc}", price, modifier, disc.DiscID);
    }
}
