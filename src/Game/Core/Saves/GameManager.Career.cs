/*
 * Owns the Save object of the running career and forwards static properties to it, so other code
 * reads and changes the career without holding the object. ApplyState swaps in a loaded save and
 * repairs values it may lack; createSaveState hands the current one out for saving. As every
 * property goes through Career at each access, a swap takes effect everywhere at once.
 */
namespace KEL;

/// <summary>The running career. What saves, loads and leaves it is one object; the names here and in other managers are doors to its members.</summary>
public partial class GameManager
{
    /// <summary>
    /// Starts as a fresh Save, so the forwarding properties work before any career is loaded. Only
    /// this class can replace it; a reference kept elsewhere would still point at the old career
    /// after a load.
    /// </summary>
    public static Save Career { get; private set; } = new();

    public static int day { get => Career.Day; set => Career.Day = value; }
    public static int week { get => Career.Week; set => Career.Week = value; }
    public static int weekTotal { get => Career.WeekTotal; set => Career.WeekTotal = value; }
    public static int year { get => Career.Year; set => Career.Year = value; }
    public static int loopCount { get => Career.LoopCount; set => Career.LoopCount = value; }
    public static int daysToIncrease { get => Career.DaysToIncrease; set => Career.DaysToIncrease = value; }
    /// <summary>
    /// The loading flag lives in the save object, so replacing the career also replaces the flag,
    /// and IsPlaying then follows the new object's value.
    /// </summary>
    public static bool isGameLoading { get => Career.isGameLoading; set => Career.isGameLoading = value; }
    public static string bandName { get => Career.BandName; set => Career.BandName = value; }
    public static string playerName { get => Career.PlayerName; set => Career.PlayerName = value; }
    public static string firstName { get => Career.firstName; set => Career.firstName = value; }
    public static string lastName { get => Career.lastName; set => Career.lastName = value; }
    public static int currentWebstoreLevel { get => Career.currentWebstoreLevel; set => Career.currentWebstoreLevel = value; }
    public static int webstoreLevelsUnlocked { get => Career.webstoreLevelsUnlocked; set => Career.webstoreLevelsUnlocked = value; }
    public static int tourLoss { get => Career.TourLoss; set => Career.TourLoss = value; }
    public static long oData { get => Career.oData; set => Career.oData = value; }
    public static bool promoActive { get => Career.PromoActive; set => Career.PromoActive = value; }
    public static int promoTrigger { get => Career.promoTrigger; set => Career.promoTrigger = value; }
    public static string promoid { get => Career.promoid; set => Career.promoid = value; }
    public static bool tourActive { get => Career.TourActive; set => Career.TourActive = value; }
    public static int tourTrigger { get => Career.TourTrigger; set => Career.TourTrigger = value; }
    public static bool bReal1 { get => Career.bReal1; set => Career.bReal1 = value; }

    public static List<string> recentTags { get => Career.recentTags; set => Career.recentTags = value; }
    public static bool genreLearnedThisWeek { get => Career.genreLearnedThisWeek; set => Career.genreLearnedThisWeek = value; }
    public static int adRewardReset { get => Career.adRewardReset; set => Career.adRewardReset = value; }

    /// <summary>
    /// Normalised in both directions, so a value that reached the save by another way is also
    /// mapped to a known mode: "animated" reads as "Animated", and null or an unknown text as
    /// "Auto".
    /// </summary>
    public static string CharacterDisplayMode
    {
        get => NormalizeCharacterDisplayMode(Career.characterDisplayMode);
        set => Career.characterDisplayMode = NormalizeCharacterDisplayMode(value);
    }

    /// <summary>The career as it stands, with the figures that tables keep.</summary>
    public static Save createSaveState()
    {
        // The age is kept outside the save and has to be copied in at this moment. What is
        // returned is the live career, not a copy, so changes made afterwards show in it too.
        Career.age = Attributes.Age;
        return Career;
    }

    /// <summary>Puts a loaded career in the place of the one before.</summary>
    private static void ApplyState(Save save)
    {
        // Must come first: the settings log, the display mode and the band name below are all read
        // through Career and would otherwise describe the previous career.
        Career = save;
        // A maximum health of 0 is taken to mean that the save has no limits yet, and all three
        // maximums are then set to 100, whatever the other two hold.
        if (save.MaxHealth == 0)
            save.MaxHealth = save.MaxCreativity = save.MaxHappiness = 100;
        // A tour can't go on without an activity, so a save that claims one is corrected.
        if (save.activity is null)
            save.TourActive = false;
        GameManagerAdvancedSettings.LoadSettingsFromSaveFile(save);
        Log.Info($"[GameManager] Loaded per-save character settings: displayMode={CharacterDisplayMode}, useDaririv=False");
        Log.Info("Band:" + bandName);
    }
}
