/*
 * Holds the running career's values as static properties, which begin as empty text, zero or false
 * and keep what was last written until something overwrites them. The lowercase names store; the
 * capitalized ones further down only pass reads and writes on to them, so either spelling sees the
 * same value. No setter checks a range or tells anyone of a change, so callers keep the limits.
 * RecordDeal reads the label values from here, and PlayerMessageReturn the gender and member
 * count.
 */
namespace KEL;

/// <summary>The player's state in the running career.</summary>
public static partial class Attributes
{
    /// <summary>
    /// PlayerMessageReturn compares this exactly: only "Male" and "Female" have pronouns of their
    /// own, and other text, "male" or empty included, falls to "they".
    /// </summary>
    public static string gender { get; set; } = "";
    public static int pFlagCount { get; set; }
    public static string uniqueID { get; set; } = "";
    public static string uniqueBK { get; set; } = "";
    public static string gameID { get; set; } = "";
    public static string vedizaDisplayName { get; set; } = "";
    public static string vedizaUsername { get; set; } = "";
    public static string vedizaBio { get; set; } = "";
    public static string vedizaLocation { get; set; } = "";
    public static string vedizaWebsite { get; set; } = "";
    public static string genre { get; set; } = "";
    public static string job { get; set; } = "";
    public static string location { get; set; } = "";
    public static string backstory { get; set; } = "";
    public static int memberCount { get; set; }
    public static int age { get; set; }
    public static float health { get; set; }
    public static float creativity { get; set; }
    public static float happiness { get; set; }
    public static float talent { get; set; }
    public static float live { get; set; }
    public static float maxTalent { get; set; }
    public static float money { get; set; }
    /// <summary>
    /// The regional values have no forwarding twin below. LocalPop, with a capital, is a separate
    /// member that does not read this one.
    /// </summary>
    public static float localPop { get; set; }
    public static float usaPop { get; set; }
    public static float ukPop { get; set; }
    public static float euPop { get; set; }
    public static float caPop { get; set; }
    public static float ocPop { get; set; }
    public static float jpPop { get; set; }
    public static float skPop { get; set; }
    public static float afPop { get; set; }
    /// <summary>
    /// Empty means independent, and RecordDeal.Current then asks no database. Other text must match
    /// a label's name, since label and contract are both looked up by it; without a matching label
    /// the deal reports its label as missing.
    /// </summary>
    public static string recordLabel { get; set; } = "";
    public static float royalties { get; set; }
    public static float advance { get; set; }
    public static float albumsLeft { get; set; }
    /// <summary>
    /// RecordDeal turns this into the release's distribution with a floor of 10: 4 gives 10, and 35
    /// stays 35. An independent artist gets 20 whatever stands here.
    /// </summary>
    public static float labelReputation { get; set; }
    public static string kType { get; set; } = "";
    public static int recoupedAdvances { get; set; }
    public static int recoupedAdvancesLeft { get; set; }
    /// <summary>
    /// RecordDeal only copies this as LabelID and finds the label by name, so a change of label has
    /// to set the name and this number together.
    /// </summary>
    public static int recordLabelID { get; set; }
    public static float ageism { get; set; }
    /// <summary>
    /// The maxima are plain values too: storing 120 in health while this is 100 keeps 120.
    /// </summary>
    public static float maxHealth { get; set; }
    public static float maxCreativity { get; set; }
    public static float maxHappiness { get; set; }
    public static int maxPopularity { get; set; }
    public static long followers { get; set; }
    public static long subscribers { get; set; }
    /// <summary>
    /// A flag of its own, not derived from the subscriber count: setting either leaves the other as
    /// it was.
    /// </summary>
    public static bool subscribed { get; set; }

    /// <summary>
    /// This and the properties below have no storage, so a new one must name its lowercase partner
    /// in both accessors; naming itself there would make it call itself without end.
    /// </summary>
    public static float Health { get => health; set => health = value; }
    public static float Creativity { get => creativity; set => creativity = value; }
    public static float Happiness { get => happiness; set => happiness = value; }
    public static float Talent { get => talent; set => talent = value; }
    public static float MaxTalent { get => maxTalent; set => maxTalent = value; }
    public static float Money { get => money; set => money = value; }
    public static string RecordLabel { get => recordLabel; set => recordLabel = value; }
    public static float Royalties { get => royalties; set => royalties = value; }
    public static float Advance { get => advance; set => advance = value; }
    public static float AlbumsLeft { get => albumsLeft; set => albumsLeft = value; }
    public static float LabelReputation { get => labelReputation; set => labelReputation = value; }
    public static float MaxHealth { get => maxHealth; set => maxHealth = value; }
    public static float MaxCreativity { get => maxCreativity; set => maxCreativity = value; }
    public static float MaxHappiness { get => maxHappiness; set => maxHappiness = value; }
    public static string Genre { get => genre; set => genre = value; }
    public static string Job { get => job; set => job = value; }
    public static int MemberCount { get => memberCount; set => memberCount = value; }
    public static string Gender { get => gender; set => gender = value; }
    public static string Location { get => location; set => location = value; }
    public static string Backstory { get => backstory; set => backstory = value; }
    public static int Age { get => age; set => age = value; }
    public static long Subscribers { get => subscribers; set => subscribers = value; }
    public static bool Subscribed { get => subscribed; set => subscribed = value; }
    public static string VedizaUsername { get => vedizaUsername; set => vedizaUsername = value; }
    public static string VedizaDisplayName { get => vedizaDisplayName; set => vedizaDisplayName = value; }
    public static string VedizaBio { get => vedizaBio; set => vedizaBio = value; }
    public static string VedizaLocation { get => vedizaLocation; set => vedizaLocation = value; }
    public static string VedizaWebsite { get => vedizaWebsite; set => vedizaWebsite = value; }
    public static float Ageism { get => ageism; set => ageism = value; }
    public static string KType { get => kType; set => kType = value; }
    public static int RecoupedAdvances { get => recoupedAdvances; set => recoupedAdvances = value; }
    public static int RecordLabelID { get => recordLabelID; set => recordLabelID = value; }
    public static int RecoupedAdvancesLeft { get => recoupedAdvancesLeft; set => recoupedAdvancesLeft = value; }
    public static int PFlagCount { get => pFlagCount; set => pFlagCount = value; }
    public static string UniqueID { get => uniqueID; set => uniqueID = value; }
    public static string GameID { get => gameID; set => gameID = value; }
    public static string UniqueBK { get => uniqueBK; set => uniqueBK = value; }
    public static int MaxPopularity { get => maxPopularity; set => maxPopularity = value; }
}
