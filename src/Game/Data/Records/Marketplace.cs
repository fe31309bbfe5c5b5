/*
 * Carries the trade in songs and samples from the item, through its listing, to the finished sale
 * and the notice about it. Items and listings are separate rows joined by SongID or SampleID, so
 * one item can be described once and listed by reference. The two view records flatten a listing
 * together with details of its item for display, and the song view works out two more values
 * whenever they are read. Transactions and notifications copy names and prices, so they stay
 * readable on their own after the listing changes.
 */
namespace KEL;

public partial class MarketplaceSongListing
{
    public int ListingID { get; set; }
    public int SongID { get; set; }
    public string SellerType { get; set; } = "";
    /// <summary>
    /// Nullable, so a seller may have no id; SellerType and SellerName are then what identify it.
    /// </summary>
    public int? SellerID { get; set; }
    public string SellerName { get; set; } = "";
    public string? ListingType { get; set; }
    public float ListPrice { get; set; }
    /// <summary>
    /// Null says that no suggestion exists, which differs from a suggested price of 0. Test for
    /// null before comparing it with ListPrice.
    /// </summary>
    public float? SuggestedPrice { get; set; }
    public string DateListed { get; set; } = "";
    public int WeekListed { get; set; }
    public int YearListed { get; set; }
    public string? Status { get; set; }
    public int ViewCount { get; set; }
    /// <summary>
    /// The buyer and sale columns from here down can all be null, so a listing can exist before
    /// anyone has bought it. They are separate setters, and a sale has to fill them together with
    /// Status to leave a consistent row.
    /// </summary>
    public string? BuyerType { get; set; }
    public int? BuyerID { get; set; }
    public string? BuyerName { get; set; }
    public float? SoldPrice { get; set; }
    public string? DateSold { get; set; }
    public int? WeekSold { get; set; }
    public int? YearSold { get; set; }
}

public partial class MarketplaceSampleListing
{
    public int ListingID { get; set; }
    /// <summary>
    /// Points at the sample, while ListingID names this offer of it. Listing the same sample again
    /// keeps the SampleID and needs another ListingID.
    /// </summary>
    public int SampleID { get; set; }
    public string SellerType { get; set; } = "";
    public int? SellerID { get; set; }
    public string SellerName { get; set; } = "";
    public float ListPrice { get; set; }
    public float? SuggestedPrice { get; set; }
    public string DateListed { get; set; } = "";
    public int WeekListed { get; set; }
    public int YearListed { get; set; }
    public string? Status { get; set; }
    public int ViewCount { get; set; }
    public string? BuyerType { get; set; }
    public int? BuyerID { get; set; }
    public string? BuyerName { get; set; }
    public float? SoldPrice { get; set; }
    public string? DateSold { get; set; }
    public int? WeekSold { get; set; }
    public int? YearSold { get; set; }
}

public partial class SampleLibrary
{
    public int SampleID { get; set; }
    /// <summary>
    /// Title and artist of the source song are copied below, so the library can show them without
    /// looking up this row.
    /// </summary>
    public int SourceSongRowID { get; set; }
    public string? SourceSongTitle { get; set; }
    public string? SourceArtistName { get; set; }
    public string? PartType { get; set; }
    public string? StatBoosted { get; set; }
    public int BoostAmount { get; set; }
    public int LicenseCost { get; set; }
    /// <summary>
    /// An int used where the name suggests yes or no, as is IsActiveLibrary, while IsListedForSale
    /// is a bool. C# will not take an int as a condition, so these need a comparison with a number.
    /// </summary>
    public int WasLicensed { get; set; }
    /// <summary>
    /// An int here, whereas listings keep their dates as strings; the two cannot be compared
    /// directly.
    /// </summary>
    public int DateAcquired { get; set; }
    public int YearAcquired { get; set; }
    public int SourcePopularity { get; set; }
    public string? IconGlyph { get; set; }
    public string? ColorHex { get; set; }
    public int IsActiveLibrary { get; set; }
    public bool IsListedForSale { get; set; }
}

public partial class MarketplaceTransaction
{
    public int TransactionID { get; set; }
    public string TransactionType { get; set; } = "";
    /// <summary>
    /// The id of a song or a sample, depending on the transaction. Read the type alongside it,
    /// because the same number can occur for both kinds.
    /// </summary>
    public int ItemID { get; set; }
    public string ItemName { get; set; } = "";
    public string SellerType { get; set; } = "";
    public int? SellerID { get; set; }
    public string SellerName { get; set; } = "";
    /// <summary>
    /// Required here although it is nullable on a listing, since a transaction records a sale that
    /// has both sides.
    /// </summary>
    public string BuyerType { get; set; } = "";
    public int? BuyerID { get; set; }
    public string BuyerName { get; set; } = "";
    public float SalePrice { get; set; }
    public float ListPrice { get; set; }
    public string DateCompleted { get; set; } = "";
    public int WeekCompleted { get; set; }
    public int YearCompleted { get; set; }
    /// <summary>
    /// Commission and net proceeds are stored rather than worked out on reading, so a later change
    /// of rate leaves finished sales as they were. Whoever writes the row must keep them in step
    /// with SalePrice: a sale at 1000 with a commission of 100 leaves 900.
    /// </summary>
    public float CommissionAmount { get; set; }
    public float NetProceeds { get; set; }
}

public partial class MarketplaceNotification
{
    public int NotificationID { get; set; }
    public string NotificationType { get; set; } = "";
    /// <summary>
    /// Both references are nullable, so a notice may lack a transaction, a listing or both. The
    /// item, party and price columns below let it be shown without following either.
    /// </summary>
    public int? TransactionID { get; set; }
    public int? ListingID { get; set; }
    public string ItemType { get; set; } = "";
    public int ItemID { get; set; }
    public string ItemName { get; set; } = "";
    public string SellerType { get; set; } = "";
    public string SellerName { get; set; } = "";
    public string BuyerType { get; set; } = "";
    public string BuyerName { get; set; } = "";
    public float SalePrice { get; set; }
    public float CommissionAmount { get; set; }
    public float NetProceeds { get; set; }
    public string DateCreated { get; set; } = "";
    public int? WeekCreated { get; set; }
    public int? YearCreated { get; set; }
    /// <summary>
    /// An int, not a bool, so it has to be compared with a number in code and in queries.
    /// </summary>
    public int IsRead { get; set; }
}

public partial class MarketplaceSongListingView
{
    /// <summary>
    /// Opens the listing half of the row; the song's own details start at SongID. Edits made to
    /// this object change neither source record.
    /// </summary>
    public int ListingID { get; set; }
    public string? SellerName { get; set; }
    public string? SellerType { get; set; }
    public string? ListingType { get; set; }
    public float ListPrice { get; set; }
    public float? SuggestedPrice { get; set; }
    public int ViewCount { get; set; }
    public string? DateListed { get; set; }
    public int SongID { get; set; }
    public string Title { get; set; } = "";
    public string Genre { get; set; } = "";
    public string? Subject { get; set; }
    public string? Theme { get; set; }
    public string? Topic { get; set; }
    public int WrittenQuality { get; set; }
    public int Lyrics { get; set; }
    public int Melody { get; set; }
    public int Energy { get; set; }
    public int SongLength { get; set; }
    public string? OriginalOwnerName { get; set; }

    /// <summary>
    /// Averages lyrics and melody in whole numbers and drops the remainder: 71 and 80 add up to 151
    /// and give 75. Energy plays no part, and the result is separate from WrittenQuality, so the
    /// two may differ. It is worked out on every read and cannot be set.
    /// </summary>
    public int CalculatedQuality => (Lyrics + Melody) / 2;
    /// <summary>
    /// Turns the number into the text form of whatever level SongEnergy.LevelOf picks for it. The
    /// bands are decided there, so a change to them shows up here without touching this record.
    /// </summary>
    public string EnergyLabel => $"{SongEnergy.LevelOf(Energy)}";
}

public partial class MarketplaceSampleListingView
{
    /// <summary>
    /// Brings a sample's offer and its description into one row. Unlike the song view, it also
    /// carries the nullable SellerID.
    /// </summary>
    public int ListingID { get; set; }
    public int? SellerID { get; set; }
    public string? SellerName { get; set; }
    public string? SellerType { get; set; }
    public float ListPrice { get; set; }
    public int ViewCount { get; set; }
    public string? DateListed { get; set; }
    public int SampleID { get; set; }
    public string? SampleName { get; set; }
    public string? SourceSongTitle { get; set; }
    public string? SourceArtist { get; set; }
    public string? InstrumentType { get; set; }
    public int Quality { get; set; }
    public int SampleDuration { get; set; }
    public bool IsLegal { get; set; }
    public string? PartType { get; set; }
    public string? StatBoosted { get; set; }
    public int BoostAmount { get; set; }
}

public partial class SongsMarketplace
{
    /// <summary>
    /// The key by which song listings refer to this row.
    /// </summary>
    public int SongID { get; set; }
    public string Title { get; set; } = "";
    public string Genre { get; set; } = "";
    public string? Subject { get; set; }
    public int WrittenQuality { get; set; }
    public int RecordedQuality { get; set; }
    public int Lyrics { get; set; }
    public int Melody { get; set; }
    public int Energy { get; set; }
    public int SongLength { get; set; }
    public string OriginalCreatorType { get; set; } = "";
    /// <summary>
    /// Creator, songwriter, producer and collaborator each have a nullable id and a nullable name,
    /// so any of them may be absent; check before looking one up.
    /// </summary>
    public int? OriginalCreatorID { get; set; }
    public string? OriginalCreatorName { get; set; }
    public int? SongwriterID { get; set; }
    public string? SongwriterName { get; set; }
    public int? ProducerID { get; set; }
    public string? ProducerName { get; set; }
    public bool IsCollaboration { get; set; }
    public int? CollaboratorID { get; set; }
    public string? CollaboratorName { get; set; }
    public string? DateCreated { get; set; }
    public int? WeekCreated { get; set; }
    public int? YearCreated { get; set; }
    public string? Theme { get; set; }
    public string? Topic { get; set; }
    /// <summary>
    /// Null when the song has no player song behind it, so it also tells the two origins apart.
    /// </summary>
    public int? SourcePlayerSongID { get; set; }
    public string? SourcePlayerBandName { get; set; }
    /// <summary>
    /// The flag is a plain bool while the new owner and the transfer date below are nullable. A
    /// transfer should set them all, since nothing here derives one from another.
    /// </summary>
    public bool IsTransferred { get; set; }
    public int? TransferredToID { get; set; }
    public string? TransferredToName { get; set; }
    public string? DateTransferred { get; set; }
    public int? WeekTransferred { get; set; }
    public int? YearTransferred { get; set; }
}

public partial class SamplesMarketplace
{
    /// <summary>
    /// The key by which sample listings refer to this row.
    /// </summary>
    public int SampleID { get; set; }
    public string SampleName { get; set; } = "";
    public string PartType { get; set; } = "";
    public string StatBoosted { get; set; } = "";
    public int BoostAmount { get; set; }
    public int Quality { get; set; }
    public int SampleDuration { get; set; }
    public string? InstrumentType { get; set; }
    public string? IconGlyph { get; set; }
    public string? ColorHex { get; set; }
    public bool IsLegal { get; set; }
    public int? SourceSongID { get; set; }
    public string? SourceSongTitle { get; set; }
    public string? SourceArtistName { get; set; }
    public string OriginalCreatorType { get; set; } = "";
    /// <summary>
    /// Not nullable, unlike the same column on songs, so an unset creator reads 0 instead of null.
    /// Shared code for both kinds has to allow for that difference.
    /// </summary>
    public int OriginalCreatorID { get; set; }
    public string OriginalCreatorName { get; set; } = "";
    public string? DateCreated { get; set; }
    public int? WeekCreated { get; set; }
    public int? YearCreated { get; set; }
    public bool IsTransferred { get; set; }
    public int? TransferredToID { get; set; }
    public string? TransferredToName { get; set; }
    public string? DateTransferred { get; set; }
    public int? WeekTransferred { get; set; }
    public int? YearTransferred { get; set; }
}
