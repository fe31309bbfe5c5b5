/*
 * Describes bands, their people, relations, genres, rankings and name lists as plain settable
 * properties. Behaviour is found in Bands: the two Find methods fetch a row of the running
 * career's database, and PopularityIn then picks one region's figure from it. Totals and group
 * figures are stored values, not calculated from their neighbours, so whoever changes one has to
 * update those that depend on it. Changing a property changes the object in memory; nothing here
 * writes it back.
 */
namespace KEL;

public partial class Bands
{
    /// <summary>
    /// The number that Find(int) searches by; rowid below is a separate property and can't be
    /// assumed equal to it.
    /// </summary>
    public int BandId { get; set; }
    public string? originalname { get; set; }
    /// <summary>
    /// Text that starts empty can be used without a null check on a new object; the nullable ones,
    /// such as originalname, need one.
    /// </summary>
    public string name { get; set; } = "";
    public string genre { get; set; } = "";
    public string company { get; set; } = "";
    public string? whereLocation { get; set; }
    public int whenDate { get; set; }
    public int members { get; set; }
    public string? gender { get; set; }
    public int talent { get; set; }
    public int creativity { get; set; }
    public int sexappeal { get; set; }
    public int songwriting { get; set; }
    public int singing { get; set; }
    public int rapping { get; set; }
    public int screaming { get; set; }
    public int dancing { get; set; }
    public int popular { get; set; }
    public int classical { get; set; }
    public int live { get; set; }
    public int urban { get; set; }
    public int commercial { get; set; }
    public int indie { get; set; }
    public int production { get; set; }
    public int directing { get; set; }
    /// <summary>
    /// PopularityIn maps a region's code to one of these nine figures: with UKPop at 42.5, "UK"
    /// gives 42.5. A new region needs a property here and an arm there.
    /// </summary>
    public float LocalPop { get; set; }
    public float USAPop { get; set; }
    public float UKPop { get; set; }
    public float EUPop { get; set; }
    public float CAPop { get; set; }
    public float AFPop { get; set; }
    public float JPPop { get; set; }
    public float SKPop { get; set; }
    /// <summary>
    /// PopularityIn reaches this through its last arm, which has no code of its own. A misspelt
    /// code, or "uk" in lower case, therefore gives this figure and no error.
    /// </summary>
    public float OCPop { get; set; }
    public bool performer { get; set; }
    public bool director { get; set; }
    public bool songwriter { get; set; }
    public bool producer { get; set; }
    public int sortField { get; set; }
    public float relationValue { get; set; }
    /// <summary>
    /// Both Find methods use SELECT *, which in SQLite brings no rowid unless the table declares a
    /// column of that name. A property that nothing fills stays 0.
    /// </summary>
    public int rowid { get; set; }
    public string? vedizaUsername { get; set; }
    public string? vedizaDisplayName { get; set; }
    public bool isPlayerScouted { get; set; }
    public int prestige { get; set; }
    /// <summary>
    /// Artists and BandMembers have five properties of the same names and type, so a change to this
    /// group concerns the three classes.
    /// </summary>
    public int skillChill { get; set; }
    public int skillLowkey { get; set; }
    public int skillBalanced { get; set; }
    public int skillHype { get; set; }
    public int skillRage { get; set; }

    /// <param name="region">A code of <see cref="Regions.Codes"/>.</param>
    public float PopularityIn(string region) => region switch
    {
        "Local" => LocalPop,
        "USA" => USAPop,
        "UK" => UKPop,
        "EU" => EUPop,
        "CA" => CAPop,
        "AF" => AFPop,
        "JP" => JPPop,
        "SK" => SKPop,
        _ => OCPop
    };

    /// <summary>
    /// Null when no band has the id, so callers have to check before they use the result.
    /// </summary>
    public static Bands? Find(int id) => Db.QueryFirstRecord<Bands>("SELECT * FROM bands WHERE BandId = ?", id);

    /// <summary>
    /// Compares with the present name, not with originalname. If several bands share it, the query
    /// has no ORDER BY that would settle which one comes first; use the id where it is known. In
    /// SQL, a comparison with NULL is not true, so a missing name isn't a way to find unnamed
    /// bands.
    /// </summary>
    public static Bands? Find(string? name) => Db.QueryFirstRecord<Bands>("SELECT * FROM bands WHERE name = ?", name);
}

public partial class Artists
{
    public int recId { get; set; }
    public string firstName { get; set; } = "";
    public string lastName { get; set; } = "";
    /// <summary>
    /// Stored beside the first and last name and not put together from them, so a change to one
    /// part has to be made here as well.
    /// </summary>
    public string name { get; set; } = "";
    public string location { get; set; } = "";
    public string band { get; set; } = "";
    public string? role { get; set; }
    public string? gender { get; set; }
    public string genre { get; set; } = "";
    /// <summary>
    /// The band is held twice, as a name in band and as a number here; a renamed band leaves the
    /// text behind unless it is updated, too.
    /// </summary>
    public int bandId { get; set; }
    public int skillChill { get; set; }
    public int skillLowkey { get; set; }
    public int skillBalanced { get; set; }
    public int skillHype { get; set; }
    public int skillRage { get; set; }
}

public partial class BandMembers
{
    public int CharID { get; set; }
    public string name { get; set; } = "";
    public string firstname { get; set; } = "";
    public string lastname { get; set; } = "";
    /// <summary>
    /// Text, unlike the figures around it: convert it before calculating or sorting, since as text
    /// "9" comes after "10".
    /// </summary>
    public string? age { get; set; }
    public string? gender { get; set; }
    public string? role { get; set; }
    public int bandpos { get; set; }
    public float health { get; set; }
    public float creativity { get; set; }
    public float happiness { get; set; }
    public float talent { get; set; }
    /// <summary>
    /// A whole number among float neighbours: a calculated 7.9 has to be cast and becomes 7, while
    /// BandChemistry can keep the fraction.
    /// </summary>
    public int chemistry { get; set; }
    public bool player { get; set; }
    public int tCount { get; set; }
    public int singing { get; set; }
    public int rapping { get; set; }
    public int screaming { get; set; }
    public int live { get; set; }
    public int dancing { get; set; }
    public int songwriting { get; set; }
    public int producing { get; set; }
    public int commercial { get; set; }
    public int urban { get; set; }
    public int indie { get; set; }
    public int popular { get; set; }
    public int classical { get; set; }
    public int lyrics { get; set; }
    public int melody { get; set; }
    public int skillChill { get; set; }
    public int skillLowkey { get; set; }
    public int skillBalanced { get; set; }
    public int skillHype { get; set; }
    public int skillRage { get; set; }
    /// <summary>
    /// Figures with the prefix Band stand beside the member's own, such as creativity above.
    /// Setting one side leaves the other as it was.
    /// </summary>
    public float BandCreativity { get; set; }
    public float BandHappiness { get; set; }
    public float BandChemistry { get; set; }
    public float BandSongwriting { get; set; }
    public float BandProducing { get; set; }
    /// <summary>
    /// First of four sets of nine regions: the plain one, then Band, Songwriter and Producer. A new
    /// region means four new properties in this class, and there is no lookup by code like
    /// PopularityIn.
    /// </summary>
    public float LocalPop { get; set; }
    public float USAPop { get; set; }
    public float UKPop { get; set; }
    public float EUPop { get; set; }
    public float CAPop { get; set; }
    public float OCPop { get; set; }
    public float JPPop { get; set; }
    public float SKPop { get; set; }
    public float AFPop { get; set; }
    public float BandLocalPop { get; set; }
    public float BandUSAPop { get; set; }
    public float BandUKPop { get; set; }
    public float BandEUPop { get; set; }
    public float BandCAPop { get; set; }
    public float BandOCPop { get; set; }
    public float BandJPPop { get; set; }
    public float BandSKPop { get; set; }
    public float BandAFPop { get; set; }
    public float SongwriterLocalPop { get; set; }
    public float SongwriterUSAPop { get; set; }
    public float SongwriterUKPop { get; set; }
    public float SongwriterEUPop { get; set; }
    public float SongwriterCAPop { get; set; }
    public float SongwriterOCPop { get; set; }
    public float SongwriterJPPop { get; set; }
    public float SongwriterSKPop { get; set; }
    public float SongwriterAFPop { get; set; }
    public float ProducerLocalPop { get; set; }
    public float ProducerUSAPop { get; set; }
    public float ProducerUKPop { get; set; }
    public float ProducerEUPop { get; set; }
    public float ProducerCAPop { get; set; }
    public float ProducerOCPop { get; set; }
    public float ProducerJPPop { get; set; }
    public float ProducerSKPop { get; set; }
    public float ProducerAFPop { get; set; }
    /// <summary>
    /// Followers are long because int ends at 2,147,483,647. This figure isn't summed from the nine
    /// regional ones below.
    /// </summary>
    public long BandCoreFollowers { get; set; }
    public long CoreFollowersLocal { get; set; }
    public long CoreFollowersUSA { get; set; }
    public long CoreFollowersUK { get; set; }
    public long CoreFollowersEU { get; set; }
    public long CoreFollowersOC { get; set; }
    public long CoreFollowersCA { get; set; }
    public long CoreFollowersJP { get; set; }
    public long CoreFollowersSK { get; set; }
    public long CoreFollowersAF { get; set; }
    public long VedizaBots { get; set; }
}

public partial class Relations
{
    public int bandRowid { get; set; }
    /// <summary>
    /// Bands has a relationValue, too; neither follows the other by itself.
    /// </summary>
    public float relationValue { get; set; }
    public bool romantic { get; set; }
}

public partial class LearnedGenres
{
    public string genre { get; set; } = "";
    public float progress { get; set; }
    /// <summary>
    /// A flag of its own: raising progress doesn't set it, so the code that does so has to decide
    /// on it as well.
    /// </summary>
    public bool canUse { get; set; }
    public int rowid { get; set; }
    public int tCount { get; set; }
}

public partial class Points
{
    /// <summary>
    /// A stored place, not derived from points; after points change, it is stale until somebody
    /// ranks again.
    /// </summary>
    public int pos { get; set; }
    public string artist { get; set; } = "";
    /// <summary>
    /// Decimal adds decimal fractions exactly: 0.1 and 0.2 make 0.3. C# doesn't mix it with float
    /// or double without a cast.
    /// </summary>
    public decimal points { get; set; }
    public decimal salesAlbum { get; set; }
    public int numOneAlbum { get; set; }
    public int topTenAlbum { get; set; }
    public int topFortyAlbum { get; set; }
    public decimal salesSingle { get; set; }
    public int numOneSingle { get; set; }
    public int topTenSingle { get; set; }
    public int topFortySingle { get; set; }
    public bool legend { get; set; }
}

public partial class FirstNames
{
    public string name { get; set; } = "";
    public string? origin { get; set; }
    public string location { get; set; } = "";
    /// <summary>
    /// LastNames has no such property, so a choice by gender is possible for first names alone.
    /// </summary>
    public string? gender { get; set; }
}

public partial class LastNames
{
    public string name { get; set; } = "";
    public string? origin { get; set; }
    public string location { get; set; } = "";
}

public partial class ActBackup
{
    public string? Act { get; set; }
    public string? gender { get; set; }
    /// <summary>
    /// Together with gender and company, this repeats properties of Bands under the same names,
    /// with the act's name as nullable text.
    /// </summary>
    public int members { get; set; }
    public string company { get; set; } = "";
}

public partial class Act
{
    public string Name { get; set; } = "";
    public float Talent { get; set; }
    public float LocalPop { get; set; }
    public float USAPop { get; set; }
    public float UKPop { get; set; }
    public float EUPop { get; set; }
    public float CAPop { get; set; }
    public float OCPop { get; set; }
    public float JPPop { get; set; }
    public float SKPop { get; set; }
    public float AFPop { get; set; }
    /// <summary>
    /// Separate from the nine regional figures above and not their average; it stays 0 until it is
    /// set.
    /// </summary>
    public float Popularity { get; set; }

    /// <summary>How good its latest songs with guests are, by the guests' label; once somebody has asked.</summary>
    internal Dictionary<string, float>? Guests { get; set; }
}

public partial class Members
{
    /// <summary>
    /// A class apart from BandMembers, with fewer properties and other spelling: Name here, name
    /// there. C# tells the two apart by case.
    /// </summary>
    public string? Name { get; set; }
    public string? Role { get; set; }
    public string? Subject { get; set; }
    public int Chemistry { get; set; }
    public float Talent { get; set; }
    public float Happiness { get; set; }
    public float Creativity { get; set; }
    public string? Photo { get; set; }
}
