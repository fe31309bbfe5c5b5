/*
 * Gives static access to the running career's values. Properties of two sorts stand side by side:
 * those that forward to GameManager.Career at every read and write, and those that hold their
 * value in a static of this class. The forwarding ones follow whichever career is current, while
 * the static ones keep their last value until somebody assigns them. Age and PopularityIn use
 * neither and ask the bandmembers table at each call.
 */
namespace KEL;

/// <summary>The player's state in the running career.</summary>
public static partial class Attributes
{
    public static string gender { get => GameManager.Career.gender; set => GameManager.Career.gender = value; }
    /// <summary>
    /// Held here and not in the career, so replacing GameManager.Career leaves it as it was; it is
    /// empty until assigned.
    /// </summary>
    public static string uniqueID { get; set; } = "";
    public static string uniqueBK { get => GameManager.Career.uniqueBK; set => GameManager.Career.uniqueBK = value; }
    public static string gameID { get => GameManager.Career.gameID; set => GameManager.Career.gameID = value; }
    public static string vedizaDisplayName { get => GameManager.Career.VedizaDisplayName; set => GameManager.Career.VedizaDisplayName = value; }
    public static string vedizaUsername { get => GameManager.Career.VedizaUsername; set => GameManager.Career.VedizaUsername = value; }
    public static string vedizaBio { get => GameManager.Career.VedizaBio; set => GameManager.Career.VedizaBio = value; }
    public static string vedizaLocation { get => GameManager.Career.VedizaLocation; set => GameManager.Career.VedizaLocation = value; }
    public static string vedizaWebsite { get => GameManager.Career.VedizaWebsite; set => GameManager.Career.VedizaWebsite = value; }
    public static string genre { get => GameManager.Career.genre; set => GameManager.Career.genre = value; }
    public static string job { get => GameManager.Career.job; set => GameManager.Career.job = value; }
    public static string location { get => GameManager.Career.location; set => GameManager.Career.location = value; }
    public static string backstory { get => GameManager.Career.Backstory; set => GameManager.Career.Backstory = value; }
    public static int memberCount { get => GameManager.Career.memberCount; set => GameManager.Career.memberCount = value; }
    /// <summary>
    /// Comes from the career object, whereas Age reads the player's row in bandmembers; writing one
    /// here does not update the other.
    /// </summary>
    public static int age { get => GameManager.Career.age; set => GameManager.Career.age = value; }
    public static float health { get => GameManager.Career.Health; set => GameManager.Career.Health = value; }
    public static float creativity { get => GameManager.Career.Creativity; set => GameManager.Career.Creativity = value; }
    public static float happiness { get => GameManager.Career.Happiness; set => GameManager.Career.Happiness = value; }
    /// <summary>
    /// Passed on without a look at maxTalent, as health, creativity and happiness are without their
    /// own maximums: this class does no clamping.
    /// </summary>
    public static float talent { get => GameManager.Career.Talent; set => GameManager.Career.Talent = value; }
    /// <summary>
    /// A static of this class, 0 until assigned, unlike the talent and maxTalent around it.
    /// </summary>
    public static float live { get; set; }
    public static float maxTalent { get => GameManager.Career.MaxTalent; set => GameManager.Career.MaxTalent = value; }
    /// <summary>
    /// A float holds whole numbers exactly up to 16,777,216; adding 1 to that gives the same number
    /// again. An expression such as money += 5 reads the career and then writes it, in two steps.
    /// </summary>
    public static float money { get => GameManager.Career.Money; set => GameManager.Career.Money = value; }
    /// <summary>
    /// From here to afPop the values are statics that nothing in this class fills from the
    /// database. PopularityIn doesn't read them: for "usa" it averages the usaPop column over the
    /// band, so members at 40 and 60 give 50, whatever usaPop holds here.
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
    public static string recordLabel { get => GameManager.Career.RecordLabel; set => GameManager.Career.RecordLabel = value; }
    public static float royalties { get => GameManager.Career.Royalties; set => GameManager.Career.Royalties = value; }
    public static float advance { get => GameManager.Career.Advance; set => GameManager.Career.Advance = value; }
    public static float albumsLeft { get => GameManager.Career.AlbumsLeft; set => GameManager.Career.AlbumsLeft = value; }
    public static float labelReputation { get => GameManager.Career.LabelReputation; set => GameManager.Career.LabelReputation = value; }
    public static string kType { get => GameManager.Career.KType; set => GameManager.Career.KType = value; }
    public static int recoupedAdvances { get => GameManager.Career.RecoupedAdvances; set => GameManager.Career.RecoupedAdvances = value; }
    public static int recoupedAdvancesLeft { get => GameManager.Career.RecoupedAdvancesLeft; set => GameManager.Career.RecoupedAdvancesLeft = value; }
    public static int recordLabelID { get => GameManager.Career.RecordLabelID; set => GameManager.Career.RecordLabelID = value; }
    public static float ageism { get => GameManager.Career.ageism; set => GameManager.Career.ageism = value; }
    public static float maxHealth { get => GameManager.Career.MaxHealth; set => GameManager.Career.MaxHealth = value; }
    public static float maxCreativity { get => GameManager.Career.MaxCreativity; set => GameManager.Career.MaxCreativity = value; }
    public static float maxHappiness { get => GameManager.Career.MaxHappiness; set => GameManager.Career.MaxHappiness = value; }
    /// <summary>
    /// Kept in this class, while subscribers below belongs to the career; a change of career
    /// therefore swaps the subscribers but not the followers.
    /// </summary>
    public static long followers { get; set; }
    public static long subscribers { get => GameManager.Career.subscribers; set => GameManager.Career.subscribers = value; }
    public static bool subscribed { get => GameManager.Career.subscribed; set => GameManager.Career.subscribed = value; }

    /// <summary>0 while the career has no artist.</summary>
    internal static int Age => Db.ExecuteScalar<int>("SELECT age FROM bandmembers WHERE Player = true");

    /// <summary>How known the band is in a region, from 0 to 100.</summary>
    public static float PopularityIn(string code) => Db.ExecuteScalar<float>($"SELECT AVG({code}Pop) FROM bandmembers");
}
