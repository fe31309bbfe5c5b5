/*
 * Holds music videos, the themes they can have and how those themes trend by region. The records
 * only carry values; flags such as isViral and figures such as ChartPeak are worked out elsewhere
 * and stored here. Two theme classes, mvthemes and MvThemes, differ in name only by case, and C#
 * treats them as unrelated types with different sets of scores.
 */
namespace KEL;

public partial class MusicVideos
{
    public int tCount { get; set; }
    public int previousViewsLW { get; set; }
    public bool isFlop { get; set; }
    public bool isNonPrime { get; set; }
    public bool isNonLegacy { get; set; }
    public bool isViral { get; set; }
    public bool isOneHitWonder { get; set; }
    public int rowid { get; set; }
    public int DiscId { get; set; }
    /// <summary>
    /// View counts are long because an int ends at 2,147,483,647, which a popular video's total can
    /// pass.
    /// </summary>
    public long TotalViews { get; set; }
    public long ViewsLW { get; set; }
    public int Wks { get; set; }
    public int WksChart { get; set; }
    public float Quality { get; set; }
    public bool RandGen { get; set; }
    /// <summary>
    /// The theme is kept both as text here and as a number in ThemeID; changing one does not change
    /// the other.
    /// </summary>
    public string? Theme { get; set; }
    public int ChartPeak { get; set; }
    public float MaxViews { get; set; }
    public bool Player { get; set; }
    public string? VideoType { get; set; }
    public int SongId { get; set; }
    public int DirectorID { get; set; }
    public int ThemeID { get; set; }
    public int Budget { get; set; }
    public int WeekRelease { get; set; }
    public int YearRelease { get; set; }
    public bool Released { get; set; }
    public string? Tags { get; set; }
    public string? Influencer { get; set; }
    public string? BgColor { get; set; }
    public string? Pose { get; set; }
    public float ReactionRating { get; set; }
    /// <summary>
    /// Band and Title start as empty text, so a new record can be compared or printed without a
    /// null check, unlike Theme or Tags.
    /// </summary>
    public string Band { get; set; } = "";
    public string Title { get; set; } = "";
    public int Count { get; set; }
    public long Views { get; set; }
}

public partial class mvthemes
{
    /// <summary>
    /// May be null, whereas the theme of MvThemes starts as empty text. Only this class scores
    /// singing and songwriting.
    /// </summary>
    public string? theme { get; set; }
    public int singing { get; set; }
    public int rapping { get; set; }
    public int screaming { get; set; }
    public int dancing { get; set; }
    public int songwriting { get; set; }
    public int producing { get; set; }
    public int commercial { get; set; }
    public int urban { get; set; }
    public int indie { get; set; }
    public int classical { get; set; }
    public int popular { get; set; }
    public int recId { get; set; }
}

public partial class mvtrends
{
    /// <summary>
    /// Text, although recId in both theme classes is an int, so comparing the two needs a
    /// conversion first.
    /// </summary>
    public string? themeId { get; set; }
    public int trend { get; set; }
    public int LocalPop { get; set; }
    public int USAPop { get; set; }
    public int UKPop { get; set; }
    public int EUPop { get; set; }
    public int CAPop { get; set; }
    public int AFPop { get; set; }
    public int JPPop { get; set; }
    public int SKPop { get; set; }
    public int OCPop { get; set; }
}

/// <summary>A video theme as rival releases read it; the player's videos read <see cref="mvthemes"/>.</summary>
public partial class MvThemes
{
    /// <summary>
    /// MvThemes alone scores vocals, creativity, controversy and sexappeal. A score added to
    /// mvthemes does not appear here, so a new one that both kinds of release should use must be
    /// added to each.
    /// </summary>
    public int recId { get; set; }
    public string theme { get; set; } = "";
    public int vocals { get; set; }
    public int popular { get; set; }
    public int classical { get; set; }
    public int dancing { get; set; }
    public int rapping { get; set; }
    public int commercial { get; set; }
    public int urban { get; set; }
    public int creativity { get; set; }
    public int controversy { get; set; }
    public int producing { get; set; }
    public int sexappeal { get; set; }
    public int screaming { get; set; }
    public int indie { get; set; }
}
