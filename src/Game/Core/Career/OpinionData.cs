/*
 * Pairs plain counters with lists of small records stamped with a week, so that a rule can look at
 * a total or at what fell within a span of weeks. It is storage only: no member here adds, expires
 * or checks anything, and an event stays listed until a caller removes it.
 */
namespace KEL;

/// <summary>Counters and dated events behind the public opinions.</summary>
public class OpinionData
{
    public int consecutiveVideosAboveOneMillion { get; set; }
    public int complimentCount { get; set; }
    public int insultCount { get; set; }
    public int postivelyRatedIndepedentReleaases { get; set; }
    public int sicklyCount { get; set; }
    public int depressedCount { get; set; }
    public bool PauseOnFollowerGain { get; set; }
    public bool VedizaBan { get; set; }
    public List<InsultEvent> insultEvents { get; set; } = [];
    public List<ComplimentEvent> complimentEvents { get; set; } = [];
    public List<ReleaseSingleUnderNewGenreEvent> releaseSingleUnderNewGenreEvents { get; set; } = [];
    public List<LaunchProductEvent> launchProductEvents { get; set; } = [];
    public List<RecklessDriverEvent> recklessDriverEvents { get; set; } = [];
    public List<GenerousSoulEvent> generousSoulEvents { get; set; } = [];
    public List<FireBandMemberEvent> fireBandMemberEvents { get; set; } = [];
    public List<AwardshowBanEvent> awardshowBanEvents { get; set; } = [];
}

/// <summary>
/// Records compare by value: two insults to the same artist in the same week are equal, so the list
/// keeps both but Distinct would leave one.
/// </summary>
public record InsultEvent(string artist, int week);
public record ComplimentEvent(string artist, int week);
public record ReleaseSingleUnderNewGenreEvent(string genre, int week);
public record LaunchProductEvent(string product, int week);
public record RecklessDriverEvent(int week);
public record GenerousSoulEvent(int week);
public record FireBandMemberEvent(string bandMember, int week);
public record AwardshowBanEvent(string awardshow, int week);
