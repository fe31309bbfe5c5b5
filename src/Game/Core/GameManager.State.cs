/*
 * Holds process-wide static properties that subsystems use to pass state to each other; they check
 * nothing and notify no one when they change. IsPlaying is the exception: it is worked out at each
 * read from the active flag, the current state and the loading flag, which belongs to the career
 * object.
 */
namespace KEL;

/// <summary>The state of the running game that every subsystem reads and writes.</summary>
public partial class GameManager
{
    /// <summary>A career is being played, not loaded.</summary>
    public static bool IsPlaying => isGameActive && !isGameLoading && currentState is not (State.Loading or State.LoadingSave);

    /// <summary>
    /// The three services are null until OpenDatabases assigns them, although their types say
    /// otherwise. Code that may run earlier should look at IsReady first.
    /// </summary>
    public static DataService GameDataService { get; set; } = null!;
    public static DataService PlayerDataService { get; set; } = null!;
    public static DataService AchievementDataService { get; set; } = null!;
    public static bool isProduction { get; set; }
    public static int savefileNum { get; set; }
    /// <summary>
    /// The display and sound switches start on and keep that value until something assigns another.
    /// </summary>
    public static bool darkMode { get; set; } = true;
    public static bool backgroundMusicEnabled { get; set; } = true;
    public static bool soundEffectsEnabled { get; set; } = true;
    public static int hasRatedGame { get; set; }
    public static bool hasClickedLater { get; set; }
    public static bool settingsFileUnreadable { get; set; }
    public static TempBooking? tempBooking { get; set; }
    public static string tempRecordLabel { get; set; } = "";

    // What was chosen last on the way to an activity. New code is told it: MenuPath.
    public static string preMenuVariable1 { get; set; } = "";
    public static string preMenuVariable2 { get; set; } = "";
    public static string preMenuVariable3 { get; set; } = "";

    public static bool subeventCheck { get; set; }
    public static bool TextPrintCheck { get; set; }
    public static bool hasDay { get; set; }
    public static string subid { get; set; } = "";
    public static string parentTag { get; set; } = "";
    public static string parentId { get; set; } = "";
    public static bool hasRequestedInput { get; set; }
    public static bool skipPlayerOnLoad { get; set; }
    public static bool newGameStarted { get; set; }
    public static int weekToRelease { get; set; }
    public static bool isStreaming { get; set; }
    /// <summary>
    /// Reading IsBandSyncInProgress removes the completed tasks from this list, so its count can
    /// shrink without any explicit removal.
    /// </summary>
    public static List<Task> pendingBandSyncs { get; set; } = [];
}
