/*
 * Holds what a player's record label works with: releases, marketing, wallet entries, song
 * proposals, contracts, scouted acts and its inbox. Most properties only store values, and a few
 * are worked out from them on each read, such as the chosen platforms and regions of a release or
 * the advance due under a contract. Scouting runs through ids: a band has a ScoutedBandID, its
 * artists repeat it, and SignedArtistHistory keeps it beside the id of the new member. Dates are
 * mostly text, so their order depends on the format they were written in.
 */
namespace KEL;

public partial class PlayerLabelReleaseData
{
    /// <summary>
    /// Follows isPlayerArtist on each read and cannot be set. PlayerMarketingCampaignData has the
    /// same rule written out again, so new wording must go into both.
    /// </summary>
    public string ArtistType => isPlayerArtist ? "Player" : "Signed Artist";
    /// <summary>
    /// The player's own release shows Artist; any other shows BandName and falls back to Artist
    /// only when BandName is null. With Artist "A" and BandName "B", the player's release gives "A"
    /// and a signed act's gives "B", or "A" without a band name. An empty BandName is not null, so
    /// it is shown as it is.
    /// </summary>
    public string? ArtistDisplayName => isPlayerArtist ? Artist : BandName ?? Artist;

    /// <summary>
    /// Builds a new list on each read from the flags below, in the order written here and not the
    /// order of choosing. With only hasDudo and hasRudido set it gives "Rudido", "Dudo". Adding to
    /// the list changes no flag. A new platform needs both a flag and a pair here, or it will not
    /// be listed.
    /// </summary>
    public List<string> SelectedPlatforms => Chosen(
        (hasRuveveriv, "Ruveveriv"), (hasZizivEzive, "ZizivEzive"), (hasDozuradIvudo, "DozuradIvudo"), (hasRevOdari, "RevOdari"),
        (hasZorezOruzi, "ZorezOruzi"), (hasRudido, "Rudido"), (hasRuvozudaDid, "RuvozudaDid"), (hasDudo, "Dudo"));

    /// <summary>
    /// Works as SelectedPlatforms does, for the regions: hasUKRelease and hasJPRelease alone give
    /// "UK", "JP". With no flag set the list is empty, never null, so callers can loop over it at
    /// once.
    /// </summary>
    public List<string> SelectedRegions => Chosen(
        (hasLocalRelease, "Local"), (hasUSARelease, "USA"), (hasUKRelease, "UK"), (hasEURelease, "EU"), (hasCARelease, "CA"),
        (hasOCRelease, "OC"), (hasJPRelease, "JP"), (hasSKRelease, "SK"), (hasAFRelease, "AF"));

    public int DiscId { get; set; }
    /// <summary>
    /// Null and 0 are different here: null says that no band is given, and a lookup must test for
    /// it first. LabelId works the same way.
    /// </summary>
    public int? BandId { get; set; }
    public string DiscFormat { get; set; } = "";
    public string? ReleaseDate { get; set; }
    public int? LabelId { get; set; }
    public string? CreatedDate { get; set; }
    public string? Status { get; set; }
    public int? MarketingCost { get; set; }

    /// <summary>What it has paid the label so far.</summary>
    public long Earned { get; set; }

    /// <summary>The part of its listeners that it finds: fewer when the act's last record is still heard.</summary>
    public float Reach { get; set; } = 1;

    public bool isPlayerArtist { get; set; }
    public bool hasRuveveriv { get; set; }
    public bool hasZizivEzive { get; set; }
    public bool hasDozuradIvudo { get; set; }
    public bool hasRevOdari { get; set; }
    public bool hasZorezOruzi { get; set; }
    public bool hasRudido { get; set; }
    public bool hasRuvozudaDid { get; set; }
    public bool hasDudo { get; set; }
    public bool hasLocalRelease { get; set; }
    public bool hasUSARelease { get; set; }
    public bool hasUKRelease { get; set; }
    public bool hasEURelease { get; set; }
    public bool hasCARelease { get; set; }
    public bool hasOCRelease { get; set; }
    public bool hasJPRelease { get; set; }
    public bool hasSKRelease { get; set; }
    public bool hasAFRelease { get; set; }
    public string Title { get; set; } = "";
    /// <summary>
    /// Never null unless set so, which is why ArtistDisplayName can use it as its last resort.
    /// </summary>
    public string Artist { get; set; } = "";
    public string? BandName { get; set; }

    /// <summary>
    /// Keeps the names whose flag is true, in the order of the arguments, and copies them into a
    /// new list. The params array lets the callers pass their pairs without building a collection.
    /// </summary>
    private static List<string> Chosen(params (bool IsChosen, string Name)[] all) => [.. all.Where(one => one.IsChosen).Select(one => one.Name)];
}

public partial class PlayerMarketingCampaignData
{
    public int CampaignId { get; set; }
    /// <summary>
    /// These ids, like Cost and TierLevel, may be null, so a sum over Cost must decide what a
    /// missing cost counts for. Adding null to a number gives null, not the number.
    /// </summary>
    public int? DiscId { get; set; }
    public int? BandId { get; set; }
    public int? LabelId { get; set; }
    public string? TierName { get; set; }
    public string? RegionName { get; set; }
    public int? TierLevel { get; set; }
    public int? Cost { get; set; }
    public bool HasLabelPerk { get; set; }
    public string? ReleaseDate { get; set; }
    public string? Status { get; set; }
    public string? CreatedDate { get; set; }
    public bool isPlayerArtist { get; set; }
    public string ArtistType => isPlayerArtist ? "Player" : "Signed Artist";
}

public partial class LabelWalletTransaction
{
    public int TxID { get; set; }
    public int LabelID { get; set; }
    public string SourceWallet { get; set; } = "";
    public string DestWallet { get; set; } = "";
    /// <summary>
    /// Money is decimal here, so amounts such as 0.10 add up exactly, which float would not do.
    /// </summary>
    public decimal Amount { get; set; }
    public string Description { get; set; } = "";
    public int Turn { get; set; }
    /// <summary>
    /// An unset Category reads as StreamRoyalties and an unset Source as Player, because those enum
    /// members have the value 0. Code that makes an entry should set both, or it will be counted
    /// under them.
    /// </summary>
    public TransactionCategory Category { get; set; }
    public TransactionSource Source { get; set; }
    public string? SourceEntityId { get; set; }
    public string? SourceEntityName { get; set; }
    public string Region { get; set; } = "";
    public string? ReleaseId { get; set; }
    public bool IsPlayerTransfer { get; set; }
    public bool IsRecurring { get; set; }
    public decimal TaxAmount { get; set; }
    /// <summary>
    /// Stored, not worked out from Amount and TaxAmount: with 100 and 20 filled in, it stays 0
    /// until it is set itself. A change to one of the three needs the others brought into line.
    /// </summary>
    public decimal NetAmount { get; set; }
    public string? Notes { get; set; }
    /// <summary>
    /// Starts as an empty dictionary, so entries can be added at once, but its type allows null,
    /// and a reader must check for that.
    /// </summary>
    public Dictionary<string, object?>? Metadata { get; set; } = [];
    public string? GameDate { get; set; }
}

public partial class ProposedSong
{
    public int ProposedSongID { get; set; }
    public int BandID { get; set; }
    public int SourceArtistID { get; set; }
    public int LabelID { get; set; }
    public string Title { get; set; } = "";
    public string Genre { get; set; } = "";
    public int Duration { get; set; }
    public string? Theme { get; set; }
    public string? Subject { get; set; }
    public int ProposalWeek { get; set; }
    public string? ProposalDate { get; set; }
    /// <summary>
    /// A new proposal starts as "Pending" and, by the line below, as a "Single". These are plain
    /// texts, so code that compares them must use the same spelling and case.
    /// </summary>
    public string? ProposalStatus { get; set; } = "Pending";
    public string? ProposalStyle { get; set; } = "Single";
    public string? Notes { get; set; }
    /// <summary>
    /// Null until an id is given, which tells a proposal without a song of its own from one that
    /// has it. ProposedSongID is a different number and can't stand in for it.
    /// </summary>
    public int? OfficialSongID { get; set; }
    public int Quality { get; set; }
    public string? RejectionReason { get; set; }
}

public partial class PlayerNPCContracts
{
    public int ContractID { get; set; }
    public int ArtistID { get; set; }
    public int BandID { get; set; }
    public int LabelID { get; set; }
    /// <summary>
    /// Uses the shared DealType value instead of a literal, so a change there reaches new
    /// contracts. The starting texts further down are literals and must be kept in step by hand.
    /// </summary>
    public string? ContractType { get; set; } = DealType.Standard;
    public string? StartDate { get; set; }
    public string? EndDate { get; set; }
    /// <summary>
    /// The full advance, from which AdvanceDue takes AdvanceHeld. With 1000 here and 300 held, 700
    /// is due; with 1200 held, Math.Max stops it at 0 and not at -200. If IsAdvancePaid is true,
    /// the due sum is 0 whatever the other two say.
    /// </summary>
    public decimal AdvanceAmount { get; set; }
    /// <summary>
    /// A fraction, so 0.2 is a fifth. It is a float while the advances are decimal, and C# won't
    /// multiply the two without a cast.
    /// </summary>
    public float RoyaltyRate { get; set; } = 0.2f;
    public int AlbumCommitment { get; set; } = 2;
    public int ContractLength { get; set; } = 24;
    public string? GenreFocus { get; set; }
    public string? ControlLevel { get; set; } = "Full Control";
    public string? ProposalFrequency { get; set; } = "Monthly";
    public string? Status { get; set; } = "Active";
    public string? LastAdvanceDate { get; set; }
    /// <summary>
    /// A running total kept apart from AdvanceHeld; AdvanceDue does not read it, so raising it
    /// alone does not lower what is due.
    /// </summary>
    public decimal TotalAdvancesPaid { get; set; }
    public int ReleasesCompleted { get; set; }
    public int AdvancesDispensed { get; set; }

    /// <summary>The next songs are paid for, by the renewal.</summary>
    public bool IsAdvancePaid { get; set; }

    /// <summary>What the label has sent the act for songs that it is yet to begin.</summary>
    public decimal AdvanceHeld { get; set; }

    /// <summary>What new songs cost the label now.</summary>
    public decimal AdvanceDue => IsAdvancePaid ? 0 : Math.Max(0, AdvanceAmount - AdvanceHeld);

    public string? SpecialTerms { get; set; }
}

public partial class ArtistWorkStatusRecord
{
    public int StatusID { get; set; }
    public int ArtistID { get; set; }
    public int BandID { get; set; }
    public string? CurrentStatus { get; set; }
    public string? StatusStartDate { get; set; }
    public string? ProjectType { get; set; }
    public string? EstimatedCompletionDate { get; set; }
    public string? LastActivityDate { get; set; }
    public string? CreatedAt { get; set; }
    public string? UpdatedAt { get; set; }
    /// <summary>
    /// Count and threshold are stored side by side and nothing here compares them. Both start at 0,
    /// so a new record already meets a test for count at or above threshold.
    /// </summary>
    public int newMaterialCount { get; set; }
    public int materialThreshold { get; set; }
}

public partial class ScoutedBands
{
    public int ScoutedBandID { get; set; }
    public string BandName { get; set; } = "";
    public string BandType { get; set; } = "";
    public string Genre { get; set; } = "";
    public string Region { get; set; } = "";
    public string TierLetter { get; set; } = "";
    public string TierColor { get; set; } = "";
    public string TierTextColor { get; set; } = "";
    public int Popularity { get; set; }
    public float PotentialRating { get; set; }
    public decimal SigningCost { get; set; }
    public string? AvatarUrl { get; set; }
    public string DateScouted { get; set; } = "";
    public int WeekScouted { get; set; }
    /// <summary>
    /// A new band is available and has one member unless set otherwise, so code that scouts a group
    /// must fill in MemberCount.
    /// </summary>
    public bool IsAvailable { get; set; } = true;
    public string RequiredLabelSize { get; set; } = "";
    public int MemberCount { get; set; } = 1;
}

public partial class ScoutedArtists
{
    public int ScoutedArtistID { get; set; }
    /// <summary>
    /// Repeats the id of the band in ScoutedBands, which ties each artist to it. The band must
    /// therefore have its id before its artists are stored.
    /// </summary>
    public int ScoutedBandID { get; set; }
    public string FirstName { get; set; } = "";
    public string LastName { get; set; } = "";
    public int Age { get; set; }
    public string Gender { get; set; } = "";
    public string Role { get; set; } = "";
    /// <summary>
    /// Each ability from here to LivePerformance is a pair of bounds, both 0 until filled. Neither
    /// end follows from the other, so raising a Min above its Max takes a change to Max too.
    /// </summary>
    public int TalentMin { get; set; }
    public int TalentMax { get; set; }
    public int CreativityMin { get; set; }
    public int CreativityMax { get; set; }
    public int HealthMin { get; set; }
    public int HealthMax { get; set; }
    public int HappinessMin { get; set; }
    public int HappinessMax { get; set; }
    public int SingingMin { get; set; }
    public int SingingMax { get; set; }
    public int RappingMin { get; set; }
    public int RappingMax { get; set; }
    public int ScreamingMin { get; set; }
    public int ScreamingMax { get; set; }
    public int DancingMin { get; set; }
    public int DancingMax { get; set; }
    public int SongwritingMin { get; set; }
    public int SongwritingMax { get; set; }
    public int ProducingMin { get; set; }
    public int ProducingMax { get; set; }
    public int LivePerformanceMin { get; set; }
    public int LivePerformanceMax { get; set; }
    /// <summary>
    /// The five affinities are single values and start at 50, unlike the bounds above, so an artist
    /// whose affinities are left out has no leaning to one style over another.
    /// </summary>
    public int CommercialAffinity { get; set; } = 50;
    public int UrbanAffinity { get; set; } = 50;
    public int IndieAffinity { get; set; } = 50;
    public int ClassicalAffinity { get; set; } = 50;
    public int PopularAffinity { get; set; } = 50;
}

public partial class SignedArtistHistory
{
    public int TransferID { get; set; }
    /// <summary>
    /// Keeps the scouted band's id next to NewBandMemberID, so a signed member can be traced back
    /// to the scouted act.
    /// </summary>
    public int OriginalScoutedBandID { get; set; }
    public int NewBandMemberID { get; set; }
    public string SigningDate { get; set; } = "";
    public decimal SigningCost { get; set; }
    public int LabelID { get; set; }
}

public partial class InboxMessage
{
    public int InboxID { get; set; }
    public string MessageType { get; set; } = "";
    public string Title { get; set; } = "";
    public string Message { get; set; } = "";
    public int Priority { get; set; }
    public bool IsRead { get; set; }
    public bool IsArchived { get; set; }
    /// <summary>
    /// ActionType and ActionData may both be null, as for a message that only informs, so a handler
    /// has to check before it reads the data.
    /// </summary>
    public string? ActionType { get; set; }
    public string? ActionData { get; set; }
    public string? SenderName { get; set; }
    public int? RelatedArtistID { get; set; }
    public string? RelatedBandName { get; set; }
    /// <summary>
    /// Null means that the message concerns no sum, which differs from a sum of 0.
    /// </summary>
    public decimal? Amount { get; set; }
    public string DateCreated { get; set; } = "";
    public int WeekCreated { get; set; }
    public string? ExpiryDate { get; set; }
    public string? IconType { get; set; } = "info";
}

/// <summary>
/// The members take their numbers from their order, from StreamRoyalties at 0. Wherever a category
/// is kept as a number, a new member belongs at the end: one put before Taxes, now 20, would make
/// Taxes 21 and shift all that follow.
/// </summary>
public enum TransactionCategory
{
    StreamRoyalties, SalesRoyalties, ChartBonuses, AwardBonuses, LicensingDeals, TourProfits, SponsorshipDeals,
    LabelPerkBonuses, PlayerTransferIn, AlbumAdvances, MarketingSpend, StudioRental, ProductionCosts,
    ContractSigningBonuses, ScoutingExpenses, StaffSalaries, OfficeRent, Equipment, LegalFees, PlayerTransferOut,
    Taxes, Fees, PlayerToLabel, LabelToPlayer, LabelToLabel, OwnerSalary, Dividends
}

/// <summary>
/// Numbered by order in the same way, from Player at 0 to System at 11, so reordering changes what
/// a stored number means. Source says where money came from, and Category what it was for.
/// </summary>
public enum TransactionSource
{
    Player, Artist, Label, StreamingPlatform, RadioStation, TourVenue, Sponsor, Government, Awards, Charts, Licensing, System
}
