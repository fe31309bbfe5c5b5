/*
 * Shapes marketplace rows into the texts that the lists and the stall show. IMarketGood is the
 * common face by which MarketplaceViewModel puts songs, samples and the player's own listings on
 * the same counter and line. The two listing views add display properties to rows that are read
 * for buying, while MarketplaceListingItem holds one of the player's listings with its sale.
 */
namespace KEL;

/// <summary>What the stall shows of a listing.</summary>
public interface IMarketGood
{
    int ListingID { get; }
    string GoodTitle { get; }
    string GoodAct { get; }
    string? GoodGenre { get; }
    string PriceText { get; }
}

public partial class MarketplaceSongListingView : Observable, IMarketGood
{
    /// <summary>Its details are open.</summary>
    public bool IsInFront { get; set => Change(ref field, value); }

    public string PriceText => $"${ListPrice:N0}";
    public string GoodTitle => Title;
    public string GoodAct => SellerName ?? "";
    public string? GoodGenre => Genre;
    public string Detail => $"{SellerName} • {Genre}";
    /// <summary>
    /// Asked anew at each read, so it follows the player's money, but a change of money alone
    /// doesn't announce it.
    /// </summary>
    public bool IsDear => !Attributes.CanPay(ListPrice);
}

public partial class MarketplaceSampleListingView : Observable, IMarketGood
{
    public bool IsInFront { get; set => Change(ref field, value); }

    public string DisplayName => SampleName ?? "";
    public string PriceFormatted => $"${ListPrice:N0}";
    public string QualityDisplay => $"{Quality}% Quality";
    public string DurationDisplay => $"{SampleDuration} bars";
    public string IconColor => SamplePart.Of(PartType).ColorHex;
    public string Icon => IconText.Read(SamplePart.Of(PartType).IconGlyph);
    public string PriceText => PriceFormatted;
    /// <summary>
    /// A sample goes by the song it was taken from; without one, its own name stands in.
    /// </summary>
    public string GoodTitle => string.IsNullOrEmpty(SourceSongTitle) ? DisplayName : SourceSongTitle;
    public string GoodAct => SourceArtist ?? SellerName ?? "";
    public string? GoodGenre => null;
    public string Detail => $"{SellerName} • {SamplePart.Of(PartType).Name}";
    public bool IsDear => !Attributes.CanPay(ListPrice);
}

/// <summary>One listing of the player, sold or not.</summary>
public sealed class MarketplaceListingItem : IMarketGood
{
    /// <summary>
    /// Unique only together with ItemType, as songs and samples are listed in separate tables: both
    /// may have a listing 5.
    /// </summary>
    public int ListingID { get; set; }

    /// <summary>"Song" or "Sample".</summary>
    public string ItemType { get; set; } = "";
    public string ItemName { get; set; } = "";
    public float ListPrice { get; set; }
    public string Status { get; set; } = "";
    public int ViewCount { get; set; }
    public string DateListed { get; set; } = "";
    public string BuyerName { get; set; } = "";

    /// <summary>What the buyer is, as players read it: a songwriter whom nobody knows is one like others.</summary>
    public string BuyerType { get; set => field = value == "SecretSongwriter" ? "Songwriter" : value; } = "";
    public string DateSold { get; set; } = "";
    public float? SoldPrice { get; set; }

    public bool IsActive => Status == "Active";
    public bool IsSold => Status == "Sold";
    public bool HasBuyer => !string.IsNullOrEmpty(BuyerName);

    /// <summary>Its cover is that of the song, also where only a part of the song is for sale.</summary>
    public string GoodTitle { get; set; } = "";
    public string GoodAct { get; set; } = "";
    public string? GoodGenre { get; set; }
    /// <summary>
    /// What was really paid goes before what was asked: listed at 500 and sold at 450, it shows
    /// $450.
    /// </summary>
    public string PriceText => $"${SoldPrice ?? ListPrice:N0}";
    /// <summary>
    /// A buyer counts more than the status. Without one, an active song with 3 views reads "Song •
    /// 3 views", and a cancelled one just "Song".
    /// </summary>
    public string Detail => HasBuyer ? $"to {BuyerName}" : IsActive ? $"{ItemType} • {Seen(ViewCount)}" : ItemType;

    internal static string Seen(int count) => count switch { 0 => "no views yet", 1 => "1 view", _ => $"{count} views" };

    /// <summary>
    /// A status other than these two, such as "Cancelled", gets the quiet tone.
    /// </summary>
    public string StatusColor => Status switch { "Active" => Tone.Good, "Sold" => Tone.Plain, _ => Tone.Quiet };
}
