/*
 * Holds rows for the two kinds of people who can be hired to work on songs, producers and
 * songwriters. Their rows run largely in parallel, with fees, salary, skills, region and
 * partnership, but they share no base type, so a change meant for both has to be made twice.
 * Several twins also differ in type or starting value, which matters to code that copies from one
 * to the other.
 */
namespace KEL;

public partial class Producer
{
    /// <summary>
    /// Built anew at each read and can't be set. The space is there even when a name is missing:
    /// two empty names give " ", which isn't an empty string.
    /// </summary>
    public string FullName => $"{FirstName} {LastName}";
    public int ProducerID { get; set; }
    public string FirstName { get; set; } = "";
    public string LastName { get; set; } = "";
    /// <summary>
    /// A new producer starts at 1; a new Songwriter, which sets nothing, starts at 0.
    /// </summary>
    public int Level { get; set; } = 1;
    public string? Gender { get; set; }
    public bool isHired { get; set; }
    public int SessionFee { get; set; }
    public float RoyaltyPercentage { get; set; }
    public int WeeklySalary { get; set; }
    public int ProducingSkill { get; set; }
    public int MixingSkill { get; set; }
    public int MasteringSkill { get; set; }
    public int Experience { get; set; }
    /// <summary>
    /// The five energy skills bear the names of the EnergyLevel members, in the same order: an
    /// energy of 45 is Lowkey there, and its namesake here is skillLowkey. Renaming a level means
    /// looking here too.
    /// </summary>
    public int skillChill { get; set; }
    public int skillLowkey { get; set; }
    public int skillBalanced { get; set; }
    public int skillHype { get; set; }
    public int skillRage { get; set; }
    public string Region { get; set; } = "";
    public string? Affiliation { get; set; }
    public string? GenreSpecialty { get; set; }
    public bool hasMet { get; set; }
    public bool isPartner { get; set; }
    /// <summary>
    /// Null means that no start is recorded, which stays distinct from a week 0.
    /// </summary>
    public int? PartnershipStartWeek { get; set; }
    public int? PartnershipStartYear { get; set; }
    public int? CharID { get; set; }
    public string? CreatedDate { get; set; }
    public string? LastModified { get; set; }
    public bool isFavorite { get; set; }
    public int Commercial { get; set; }
    public int Indie { get; set; }
    public int Urban { get; set; }
    public int Classical { get; set; }
    public int Popular { get; set; }
    public bool isDeleted { get; set; }
}

public partial class Songwriter
{
    public int SongwriterID { get; set; }
    public string FirstName { get; set; } = "";
    public string LastName { get; set; } = "";
    public int Level { get; set; }
    public string? Gender { get; set; }
    public bool isHired { get; set; }
    public int SessionFee { get; set; }
    /// <summary>
    /// Decimal, where Producer has float. C# converts neither to the other by itself, so shared
    /// arithmetic needs a cast.
    /// </summary>
    public decimal RoyaltyPercentage { get; set; }
    public int WeeklySalary { get; set; }
    public int LyricsSkill { get; set; }
    public int MelodySkill { get; set; }
    public int SongwritingSkill { get; set; }
    public int Experience { get; set; }
    public int skillChill { get; set; }
    public int skillLowkey { get; set; }
    public int skillBalanced { get; set; }
    public int skillHype { get; set; }
    public int skillRage { get; set; }
    public string Region { get; set; } = "";
    public string? Affiliation { get; set; }
    public string? GenreSpecialty { get; set; }
    public bool hasMet { get; set; }
    public bool isPartner { get; set; }
    /// <summary>
    /// Can't be null, unlike in Producer: a start that was never set reads 0, so ask isPartner
    /// before using it.
    /// </summary>
    public int PartnershipStartWeek { get; set; }
    public int PartnershipStartYear { get; set; }
    public int? CharID { get; set; }
    public string? CreatedDate { get; set; }
    public string? LastModified { get; set; }
    public bool isFavorite { get; set; }
    public int Commercial { get; set; }
    public int Indie { get; set; }
    public int Urban { get; set; }
    public int Classical { get; set; }
    public int Popular { get; set; }
    public bool isDeleted { get; set; }
}
