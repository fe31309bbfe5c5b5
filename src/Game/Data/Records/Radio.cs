/*
 * Holds the radio side of the game as plain rows: a disc's standing per region, its submissions to
 * stations, paid rotation deals and playlists. The classes have no methods; their members are
 * independent auto-properties, so setting one leaves the rest as they were, and whoever writes a
 * row has to keep related values in step. Rows point at discs, songs and stations through integer
 * keys rather than object references. Numbers start at 0, flags at false and nullable strings at
 * null, so a fresh object looks the same as a row that really stores those values.
 */
namespace KEL;

public partial class DiscsRadio
{
    /// <summary>
    /// Both counts are stored values, not computed from a list, so they are only as current as the
    /// last write to them.
    /// </summary>
    public int tCount { get; set; }
    public int tSongCount { get; set; }
    public int DiscID { get; set; }
    /// <summary>
    /// The rank is kept once per region suffix (USA, CA, UK, Local, EU, AF, JP, SK, OC) and once
    /// without a suffix. The unsuffixed value is not derived from the nine others, so changing a
    /// regional rank does not move it. An int cannot be null, which leaves 0 as the value of a rank
    /// that was not set.
    /// </summary>
    public int RankTW_DIvavEdazuUSA { get; set; }
    public int RankTW { get; set; }
    /// <summary>
    /// Stands apart from the PeakRank_ group below: a search for PeakRank does not find it, and
    /// raising a regional peak does not raise this one.
    /// </summary>
    public int Peak { get; set; }
    public int RankTW_DIvavEdazuCA { get; set; }
    public int RankTW_DIvavEdazuUK { get; set; }
    public int RankTW_DIvavEdazuLocal { get; set; }
    public int RankTW_DIvavEdazuEU { get; set; }
    public int RankTW_DIvavEdazuAF { get; set; }
    public int RankTW_DIvavEdazuJP { get; set; }
    public int RankTW_DIvavEdazuSK { get; set; }
    public int RankTW_DIvavEdazuOC { get; set; }
    /// <summary>
    /// Uses the same nine suffixes as RankTW, so the two can be paired by suffix. Pairing them by
    /// declaration order goes wrong, because RankTW has its unsuffixed value and Peak sitting
    /// between the USA and CA entries.
    /// </summary>
    public int RankLW { get; set; }
    public int RankLW_DIvavEdazuUSA { get; set; }
    public int RankLW_DIvavEdazuCA { get; set; }
    public int RankLW_DIvavEdazuUK { get; set; }
    public int RankLW_DIvavEdazuLocal { get; set; }
    public int RankLW_DIvavEdazuEU { get; set; }
    public int RankLW_DIvavEdazuAF { get; set; }
    public int RankLW_DIvavEdazuJP { get; set; }
    public int RankLW_DIvavEdazuSK { get; set; }
    public int RankLW_DIvavEdazuOC { get; set; }
    /// <summary>
    /// A stored peak does not follow the rank: assigning a new RankTW value leaves it unchanged, so
    /// the code that updates ranks has to compare and write both.
    /// </summary>
    public int PeakRank_DIvavEdazuUSA { get; set; }
    public int PeakRank_DIvavEdazuCA { get; set; }
    public int PeakRank_DIvavEdazuUK { get; set; }
    public int PeakRank_DIvavEdazuLocal { get; set; }
    public int PeakRank_DIvavEdazuEU { get; set; }
    public int PeakRank_DIvavEdazuAF { get; set; }
    public int PeakRank_DIvavEdazuJP { get; set; }
    public int PeakRank_DIvavEdazuSK { get; set; }
    public int PeakRank_DIvavEdazuOC { get; set; }
    public int WoC_DIvavEdazuUSA { get; set; }
    public int WoC_DIvavEdazuCA { get; set; }
    public int WoC_DIvavEdazuUK { get; set; }
    public int WoC_DIvavEdazuLocal { get; set; }
    public int WoC_DIvavEdazuEU { get; set; }
    public int WoC_DIvavEdazuAF { get; set; }
    public int WoC_DIvavEdazuJP { get; set; }
    public int WoC_DIvavEdazuSK { get; set; }
    public int WoC_DIvavEdazuOC { get; set; }
    /// <summary>
    /// The unsuffixed level is its own value, not a sum or maximum of the regional levels further
    /// down. WoC, declared next to it, is likewise separate from the WoC_ group above.
    /// </summary>
    public int CurrentRotationLevel { get; set; }
    public int WoC { get; set; }
    public int CurrentRotationLevel_DIvavEdazuUSA { get; set; }
    public int CurrentRotationLevel_DIvavEdazuCA { get; set; }
    public int CurrentRotationLevel_DIvavEdazuUK { get; set; }
    public int CurrentRotationLevel_DIvavEdazuLocal { get; set; }
    public int CurrentRotationLevel_DIvavEdazuEU { get; set; }
    public int CurrentRotationLevel_DIvavEdazuAF { get; set; }
    public int CurrentRotationLevel_DIvavEdazuJP { get; set; }
    public int CurrentRotationLevel_DIvavEdazuSK { get; set; }
    public int CurrentRotationLevel_DIvavEdazuOC { get; set; }
    /// <summary>
    /// Assigning a CurrentRotationLevel_ property does not copy its old value here. The old level
    /// has to be saved before the current one is overwritten, or it is lost.
    /// </summary>
    public int PreviousRotationLevel_DIvavEdazuUSA { get; set; }
    public int PreviousRotationLevel_DIvavEdazuCA { get; set; }
    public int PreviousRotationLevel_DIvavEdazuUK { get; set; }
    public int PreviousRotationLevel_DIvavEdazuLocal { get; set; }
    public int PreviousRotationLevel_DIvavEdazuEU { get; set; }
    public int PreviousRotationLevel_DIvavEdazuAF { get; set; }
    public int PreviousRotationLevel_DIvavEdazuJP { get; set; }
    public int PreviousRotationLevel_DIvavEdazuSK { get; set; }
    public int PreviousRotationLevel_DIvavEdazuOC { get; set; }
    public int PeakRotationLevel_DIvavEdazuUSA { get; set; }
    public int PeakRotationLevel_DIvavEdazuCA { get; set; }
    public int PeakRotationLevel_DIvavEdazuUK { get; set; }
    public int PeakRotationLevel_DIvavEdazuLocal { get; set; }
    public int PeakRotationLevel_DIvavEdazuEU { get; set; }
    public int PeakRotationLevel_DIvavEdazuAF { get; set; }
    public int PeakRotationLevel_DIvavEdazuJP { get; set; }
    public int PeakRotationLevel_DIvavEdazuSK { get; set; }
    public int PeakRotationLevel_DIvavEdazuOC { get; set; }
    /// <summary>
    /// A float holds whole numbers exactly only up to 16,777,216; adding 1f to that value gives
    /// 16,777,216 again. Small additions to a large audience figure can therefore vanish.
    /// </summary>
    public float AudienceImpression_DIvavEdazuUSA { get; set; }
    public float AudienceImpression_DIvavEdazuCA { get; set; }
    public float AudienceImpression_DIvavEdazuUK { get; set; }
    public float AudienceImpression_DIvavEdazuLocal { get; set; }
    public float AudienceImpression_DIvavEdazuEU { get; set; }
    public float AudienceImpression_DIvavEdazuAF { get; set; }
    public float AudienceImpression_DIvavEdazuJP { get; set; }
    public float AudienceImpression_DIvavEdazuSK { get; set; }
    public float AudienceImpression_DIvavEdazuOC { get; set; }
    public float AudienceImpression { get; set; }
    /// <summary>
    /// As with the rotation levels, the earlier figure must be copied here before
    /// AudienceImpression_ is overwritten. This group has nine regional values and no unsuffixed
    /// one.
    /// </summary>
    public float PreviousAudienceImpression_DIvavEdazuUSA { get; set; }
    public float PreviousAudienceImpression_DIvavEdazuCA { get; set; }
    public float PreviousAudienceImpression_DIvavEdazuUK { get; set; }
    public float PreviousAudienceImpression_DIvavEdazuLocal { get; set; }
    public float PreviousAudienceImpression_DIvavEdazuEU { get; set; }
    public float PreviousAudienceImpression_DIvavEdazuAF { get; set; }
    public float PreviousAudienceImpression_DIvavEdazuJP { get; set; }
    public float PreviousAudienceImpression_DIvavEdazuSK { get; set; }
    public float PreviousAudienceImpression_DIvavEdazuOC { get; set; }
    /// <summary>
    /// The unsuffixed total is named TotalAudience, not TotalAudienceImpression, so code that forms
    /// property names from a prefix and a suffix has to treat it separately.
    /// </summary>
    public float TotalAudience { get; set; }
    public float TotalAudienceImpression_DIvavEdazuUSA { get; set; }
    public float TotalAudienceImpression_DIvavEdazuCA { get; set; }
    public float TotalAudienceImpression_DIvavEdazuUK { get; set; }
    public float TotalAudienceImpression_DIvavEdazuLocal { get; set; }
    public float TotalAudienceImpression_DIvavEdazuEU { get; set; }
    public float TotalAudienceImpression_DIvavEdazuAF { get; set; }
    public float TotalAudienceImpression_DIvavEdazuJP { get; set; }
    public float TotalAudienceImpression_DIvavEdazuSK { get; set; }
    public float TotalAudienceImpression_DIvavEdazuOC { get; set; }
    /// <summary>
    /// Nine separate flags, so a disc can be playlisted in several regions at once. The unsuffixed
    /// isPlaylistedOnDIvavEdazu below is not computed from them.
    /// </summary>
    public bool isPlaylistedOnDIvavEdazuUSA { get; set; }
    public bool isPlaylistedOnDIvavEdazuCA { get; set; }
    public bool isPlaylistedOnDIvavEdazuUK { get; set; }
    public bool isPlaylistedOnDIvavEdazuLocal { get; set; }
    public bool isPlaylistedOnDIvavEdazuEU { get; set; }
    public bool isPlaylistedOnDIvavEdazuAF { get; set; }
    public bool isPlaylistedOnDIvavEdazuJP { get; set; }
    public bool isPlaylistedOnDIvavEdazuSK { get; set; }
    public bool isPlaylistedOnDIvavEdazuOC { get; set; }
    public bool isPlayer { get; set; }
    public bool isPlaylistedOnDIvavEdazu { get; set; }
    public string? DateAdded { get; set; }
    /// <summary>
    /// Dates are kept as text, so nothing here checks or converts their format, and comparing two
    /// of them compares characters unless the caller parses them first. Null means no date was set.
    /// The added and removed dates of a region are independent, so setting one does not clear the
    /// other.
    /// </summary>
    public string? DateAddedUSA { get; set; }
    public string? DateRemovedUSA { get; set; }
    public string? DateAddedCA { get; set; }
    public string? DateRemovedCA { get; set; }
    public string? DateAddedUK { get; set; }
    public string? DateRemovedUK { get; set; }
    public string? DateAddedLocal { get; set; }
    public string? DateRemovedLocal { get; set; }
    public string? DateAddedEU { get; set; }
    public string? DateRemovedEU { get; set; }
    public string? DateAddedAF { get; set; }
    public string? DateRemovedAF { get; set; }
    public string? DateAddedJP { get; set; }
    public string? DateRemovedJP { get; set; }
    public string? DateAddedSK { get; set; }
    public string? DateRemovedSK { get; set; }
    public string? DateAddedOC { get; set; }
    public string? DateRemovedOC { get; set; }
    public string? tDateAdded { get; set; }
}

public partial class DiscsSentToRadio
{
    /// <summary>
    /// Identifies the submission itself, while DiscID, SongID and RadioStationID say what was sent
    /// and where.
    /// </summary>
    public int SentID { get; set; }
    public int DiscID { get; set; }
    public int SongID { get; set; }
    public int RadioStationID { get; set; }
    public string Region { get; set; } = "";
    public string? SubmissionStatus { get; set; }
    public string? DecisionDate { get; set; }
    public string? SentDate { get; set; }
    /// <summary>
    /// The outcome is held in three places, this flag, SubmissionStatus and AcceptanceStatus, and
    /// setting one does not update the other two.
    /// </summary>
    public bool Accepted { get; set; }
    /// <summary>
    /// The impacts are decimal, so base-ten fractions add up exactly: 0.1m + 0.2m equals 0.3m,
    /// which double does not give. Mixing them with float or double needs an explicit cast.
    /// </summary>
    public decimal OverplayedImpact { get; set; }
    public decimal RecencyImpact { get; set; }
    public decimal PopularityImpact { get; set; }
    public decimal QualityImpact { get; set; }
    public string? AcceptanceStatus { get; set; }
}

public partial class RadioPayola
{
    public int ID { get; set; }
    /// <summary>
    /// WeeksLeft does not count down by itself, and reaching 0 does not set IsCompleted; both are
    /// written by the code that advances the deal.
    /// </summary>
    public int WeeksLeft { get; set; }
    public int WeeksTotal { get; set; }
    public int Cost { get; set; }
    public int RotationLevel { get; set; }
    public int SongID { get; set; }
    public int DiscID { get; set; }
    public string Region { get; set; } = "";
    public bool IsCompleted { get; set; }
}

public partial class RadioPlaylists
{
    public string? playlist { get; set; }
    public string location { get; set; } = "";
    public string? style { get; set; }
    /// <summary>
    /// sortId, recId and radioId are three distinct integers of the same type, so the compiler will
    /// not notice if one is passed for another.
    /// </summary>
    public int sortId { get; set; }
    public int size { get; set; }
    public int recId { get; set; }
    public int stations { get; set; }
    public int radioId { get; set; }
}
