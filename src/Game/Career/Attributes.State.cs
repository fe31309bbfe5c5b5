/*
 * Holds the career's state in static properties, shared by the whole program and not tied to a
 * database row. Strings start empty and numbers at zero; resetGame then sets a part of them for a
 * new career. The setters check nothing, so limits hold only where changes go through methods such
 * as AddToHealth.
 */
namespace KEL;

/// <summary>The player's state in the running career.</summary>
public static partial class Attributes
{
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
    /// <summary>
    /// Change it through AddToHealth, which keeps it between 0 and maxHealth; a direct assignment
    /// skips both bounds.
    /// </summary>
    public static float health { get; set; }
    public static float creativity { get; set; }
    public static float happiness { get; set; }
    public static float talent { get; set; }
    /// <summary>
    /// Overwritten whenever the Live getter averages the band's skill.
    /// </summary>
    public static float live { get; set; }
    public static float maxTalent { get; set; }
    public static float money { get; set; }
    /// <summary>
    /// This and the other regional figures are copies from the last read through getters such as
    /// LocalPop; AddPopularity writes to the database and leaves them alone.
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
    public static string recordLabel { get; set; } = "";
    public static float royalties { get; set; }
    public static float advance { get; set; }
    public static float albumsLeft { get; set; }
    public static float labelReputation { get; set; }
    public static string kType { get; set; } = "";
    public static int recoupedAdvances { get; set; }
    public static int recoupedAdvancesLeft { get; set; }
    public static int recordLabelID { get; set; }
    public static float ageism { get; set; }
    /// <summary>
    /// While this is still zero, AddToHealth can only give 0. A negative maximum would make
    /// Math.Clamp throw.
    /// </summary>
    public static float maxHealth { get; set; }
    public static float maxCreativity { get; set; }
    public static float maxHappiness { get; set; }
    public static int maxPopularity { get; set; }
    public static long followers { get; set; }
    public static long subscribers { get; set; }
    public static bool subscribed { get; set; }
}
