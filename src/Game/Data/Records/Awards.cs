/*
 * Holds the data of award shows, their categories, bribes and nominees as plain settable
 * properties, with no checks or calculations here. The show's name recurs in the four classes, and
 * the award's name in the three below the show, so these texts are what can link them. Code that
 * renames one has to carry the change through the others.
 */
namespace KEL;

public partial class Awardshows
{
    public string? Awardshow { get; set; }
    public string? WhereLocation { get; set; }
    /// <summary>
    /// Whole numbers here, while Bands keeps its popularity per region as float; a comparison of
    /// the two is made in float.
    /// </summary>
    public int LocalPop { get; set; }
    public int USAPop { get; set; }
    public int UKPop { get; set; }
    public int EUPop { get; set; }
    public int CAPop { get; set; }
    public int OCPop { get; set; }
    public int JPPop { get; set; }
    public int SKPop { get; set; }
    public int AFPop { get; set; }
    public int NomWeek { get; set; }
    public int Week { get; set; }
    public string? Day { get; set; }
    public string? TrophyImage { get; set; }
    public string? HeaderImage { get; set; }
    public float PerformanceChance { get; set; }
    /// <summary>
    /// Starts as empty text and not as null, unlike the nullable texts above.
    /// </summary>
    public string Genre { get; set; } = "";
}

public partial class Awardcategories
{
    public string? Awardshow { get; set; }
    public string? Award { get; set; }
    public string? DbTable { get; set; }
    public string? Criteria { get; set; }
    public string? RecordFormat { get; set; }
    public string? Gender { get; set; }
    public string? WhereLocation { get; set; }
    public int Prestige { get; set; }
    public int PublicPrestige { get; set; }
    public int IndustryPrestige { get; set; }
    public int ArtistHype { get; set; }
    public int Noms { get; set; }
    public int Members { get; set; }
    public bool NewBand { get; set; }
    public int ShowOrder { get; set; }
    public string Genre { get; set; } = "";
    /// <summary>
    /// AwardBribes has this pair of properties, too; nothing here keeps the two in step.
    /// </summary>
    public bool isBribed { get; set; }
    public int bribeDiscId { get; set; }
    /// <summary>
    /// In SQLite, SELECT * leaves the rowid out unless the table declares a column of that name, so
    /// a query may have to name it.
    /// </summary>
    public int rowid { get; set; }
}

public partial class AwardBribes
{
    public string? Awardshow { get; set; }
    public string? Award { get; set; }
    public bool isBribed { get; set; }
    public int bribeDiscId { get; set; }
}

public partial class Nominees
{
    public string? Awardshow { get; set; }
    public string? Award { get; set; }
    public string? Nominee { get; set; }
    public string? DiscTitle { get; set; }
    public string DiscFormat { get; set; } = "";
    public int Year { get; set; }
    public bool Winner { get; set; }
    public bool Payola { get; set; }
    public string? Collaborators { get; set; }
    public int NomsCount { get; set; }
    /// <summary>
    /// Separate from NomsCount, and neither is worked out from the other here.
    /// </summary>
    public int tCount { get; set; }
    public int tYear { get; set; }
}
