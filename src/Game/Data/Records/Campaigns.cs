/*
 * Holds the state of album campaigns as plain property classes without logic. An AlbumCampaign is
 * the centre: CampaignEvent and ActiveAdvertising carry its AlbumCampaignID. An event also carries
 * the StrategyID of a CampaignStrategy, and running advertising the ChannelID of an
 * AdvertisingChannel. Nothing here checks these ids or adds up the totals, so code that stores an
 * event or an advert has to keep the campaign in step itself.
 */
namespace KEL;

public partial class AlbumCampaign
{
    public int AlbumCampaignID { get; set; }
    public bool hasLeadSingle { get; set; }
    public int DiscID { get; set; }
    public string AlbumName { get; set; } = "";
    /// <summary>
    /// The start begins as empty text and the end as null, so a reader must test for both before
    /// parsing either as a date.
    /// </summary>
    public string CampaignStartDate { get; set; } = "";
    public string? CampaignEndDate { get; set; }
    public int TotalHype { get; set; }
    public int TotalPopularity { get; set; }
    public int TotalCost { get; set; }
    public string? CampaignStatus { get; set; }
    public string? Notes { get; set; }
    public int RecentAdHype { get; set; }
    public int TotalAdHype { get; set; }
    public int RecentHype { get; set; }
    public bool hasTour { get; set; }
}

public partial class CampaignEvent
{
    public int CampaignEventID { get; set; }
    public string CampaignEventName { get; set; } = "";
    public int AlbumCampaignID { get; set; }
    public int StrategyID { get; set; }
    public string? Status { get; set; }
    public string? ScheduledDate { get; set; }
    /// <summary>
    /// Null keeps an event without a figure apart from one that scored 0. Arithmetic passes the
    /// null on: null + 5 is null, so sums need a fallback.
    /// </summary>
    public int? Hype { get; set; }
    public int? Popularity { get; set; }
    public int? Rating { get; set; }

    /// <summary>The record that it waits for.</summary>
    public int? DiscID { get; set; }
}

public partial class CampaignStrategy
{
    public int StrategyID { get; set; }
    public string? Phase { get; set; }
    public string? StrategyName { get; set; }
    public string? TimelineName { get; set; }
    public string? StrategyType { get; set; }
    /// <summary>
    /// The lower and upper bounds are stored as given. Nothing here keeps the minimum at or below
    /// the maximum, and Random.Next throws when they are reversed.
    /// </summary>
    public int HypeMin { get; set; }
    public int HypeMax { get; set; }
    public int PopularityMin { get; set; }
    public int PopularityMax { get; set; }
    public int MinCost { get; set; }
    public int MaxCost { get; set; }
    public string? ResultsUI { get; set; }
    public int Allowance { get; set; }
    public string? Description { get; set; }
    public string? ButtonText { get; set; }
    public string? StrategyHandle { get; set; }
    public bool HasGlobalImpact { get; set; }
    /// <summary>
    /// Two flags instead of one let a strategy ask for neither state. With both true the conditions
    /// would exclude each other.
    /// </summary>
    public bool requiresAnnounced { get; set; }
    public bool requiresUnannounced { get; set; }
    public bool requiresLeadSingle { get; set; }
    public bool requiresTour { get; set; }
    public string? scheduledDate { get; set; }
}

public partial class AdvertisingChannel
{
    public int ChannelID { get; set; }
    public string? ChannelName { get; set; }
    public int BaseCostPerWeek { get; set; }
    public int BaseHypeMinPerWeek { get; set; }
    public int BaseHypeMaxPerWeek { get; set; }
    public int BasePopularityPerWeek { get; set; }
    public int MinWeeks { get; set; }
    public int MaxWeeks { get; set; }
    public string? Description { get; set; }
    public bool RequiresAnnounced { get; set; }
    public bool HasGlobalImpact { get; set; }
}

public partial class ActiveAdvertising
{
    public int CampaignID { get; set; }
    public int AlbumCampaignID { get; set; }
    public int ChannelID { get; set; }
    public int WeekStart { get; set; }
    public int WeekEnd { get; set; }
    public int WeeklyCost { get; set; }
    public string? Status { get; set; }
}
