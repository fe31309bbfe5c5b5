/*
 * Boots the game and shuts it down. Created registers the one instance and runs
 * StartDecryptionRoutine, which takes the keys from ReadConfiguration, puts them in static
 * properties and then runs OpenDatabases. IsReady turns true only as the last step of that chain,
 * so a failure anywhere before leaves it false and shows a popup. Started does the set-up that
 * needs no keys and subscribes the handlers that save the career on quitting or on loss of focus.
 */
using System.Collections;
using System.Globalization;
using System.Text.Json;

namespace KEL;

/// <summary>
/// Start-up in three stages: the component is created and begins to read its keys; the first frame sets up what needs
/// neither key nor database; everything else waits until the keys are there.
/// </summary>
public partial class GameManager
{
    public const string ConfigurationFile = "config.json";

    private const string InstallAgain = "The game's files are damaged. Please install Backline again.";

    /// <summary>The databases are open and the save slots are known.</summary>
    public static bool IsReady { get; private set; }

    protected override void Created()
    {
        if (instance != null)
        {
            // A second component removes itself before it can reset IsReady or start the routine
            // again.
            Object.Destroy();
            return;
        }
        instance = this;
        // The flag is static and would otherwise keep its value from an earlier instance.
        IsReady = false;
        FaultReport.Watch();
        Run(StartDecryptionRoutine());
    }

    protected override void Started()
    {
        Log.Info("device" + Machine.Device.Model);
        CheckDeviceAndSetResolution();
        MobileThermalFrameRateController.Initialize();
        currentState = State.Running;
        isProduction = !Machine.Device.IsDebugBuild;
        // Both the current thread and threads created later get the invariant culture, so numbers
        // are written and parsed alike on every device: 1.5 is never written as 1,5.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;
        Loop.Quitting += SaveOnQuit;
        Loop.Focused += SaveWhenLeft;
    }

    protected override void Destroyed()
    {
        // The loop's events hold on to static handlers, which would go on saving after the
        // component is gone.
        Loop.Quitting -= SaveOnQuit;
        Loop.Focused -= SaveWhenLeft;
        if (instance == this)
            instance = null;
    }

    /// <summary>Without its keys the game can open nothing, and says so.</summary>
    private static IEnumerator StartDecryptionRoutine()
    {
        // Gives control back once before any file is read.
        yield return null;
        if (ReadConfiguration() is not { } keys)
        {
            UIMaster.ShowPopup("Error", InstallAgain);
            yield break;
        }
        (tSessionData, gData, pData, aData) = (keys.saveKey, keys.gameDataKey, keys.playerDataKey, keys.achievementDataKey);
        (imageData, rDataAndroid) = (keys.aiImageApiKey, keys.rKeyAndroid);
        Feature.Ask(feature => feature.Configure(keys));
        // An exception from OpenDatabases ends up in this handler. The folder is tested first,
        // because an unwritable folder can itself make a database fail, and installing again
        // wouldn't help then. Only after that do a database error or a missing file count as
        // damaged files; anything else shows its own message.
        yield return Wait.Try(OpenDatabases(), e =>
        {
            Log.Error("[GameManager] The databases could not be opened: " + e);
            UIMaster.ShowPopup("Error", !DataFolder.IsWritable ? DataFolder.UnwritableMessage
                : e is DatabaseException or FileNotFoundException ? InstallAgain
                : "The game's databases could not be opened: " + e.Message);
        });
    }

    /// <summary>
    /// Returns null for every expected failure, having logged the ones it detects itself, so the
    /// caller needs a single check.
    /// </summary>
    private static ConfigData? ReadConfiguration()
    {
        // Yields the first path that doesn't exist, or null when both files are there.
        var missing = new[] { StartUpSettings, ConfigurationFile }.Select(name => $"{Folders.Shipped}/{name}").FirstOrDefault(path => !File.Exists(path));
        if (missing is not null)
        {
            Log.Error("[GameManager] Missing file: " + missing);
            return null;
        }
        // Odd-length hexadecimal text arrives as ArgumentException, other bad digits as
        // FormatException, and a JSON null in the key file as InvalidDataException. Exception
        // types outside the filter pass through to the caller.
        try
        {
            var startUp = StartUpKey.Read(Folders.Shipped);
            var text = AESFileDecryption.DecryptFileToString(Folders.Shipped + "/" + ConfigurationFile, startUp.Key, startUp.Vector);
            return text is null ? null : JsonSerializer.Deserialize<ConfigData>(text);
        }
        catch (Exception failure) when (failure is JsonException or InvalidDataException
            or ArgumentException or FormatException or IOException or UnauthorizedAccessException)
        {
            Log.Error("[GameManager] The start-up files can't be read: " + failure.Message);
            return null;
        }
    }

    /// <summary>
    /// The keys must be set before this runs, since GetData picks one of them by the file's name.
    /// Each database is awaited before the next one is begun.
    /// </summary>
    private static IEnumerator OpenDatabases()
    {
        DatabaseKey.Prepare(new[] { "GameData.db", TemplateName, "AchievementData.db" }.Select(name => ($"{Folders.Shipped}/{name}", GetData(name))));
        GameDataService = new DataService("GameData.db");
        yield return Open(Catalogue, "GameData.db");
        PlayerDataService = NewCareerHandle();
        yield return Open(Db, TemplateName);
        AchievementDataService = new DataService("AchievementData.db");
        yield return Open(AchievementDataService, "AchievementData.db");
        Log.Info("Decryption finished");
        LoadGlobalSettings();
        // The task has ended, so this doesn't block. It rethrows a failure with its own type,
        // which the choice of popup depends on; an AggregateException would match none of its
        // cases.
        CheckSavedGames();
        Log.Info("Sqlite Version:" + Db.ExecuteScalar<string>("SELECT sqlite_version()"));
        CountLaunch();
        // Stays last, so that no one sees the game as ready while settings or save slots are still
        // being read.
        IsReady = true;
    }

    private static IEnumerator Open(DataService database, string name)
    {
        var opening = database.Initialize(name);
        yield return Wait.For(opening);
        opening.GetAwaiter().GetResult();
    }

    private static void CountLaunch()
    {
        // A count of 0 marks the first launch, which draws a new random id. The test has to come
        // before the increment, or it would never hold.
        if (GameSessions == 0)
            Attributes.uniqueID = Guid.NewGuid().ToString();
        GameSessions++;
        SaveGlobalSettings();
    }

    private static void SaveWhenLeft(bool isFocused)
    {
        if (!isFocused)
            SaveForAbsence();
    }

    /// <summary>
    /// The order matters: saving needs the open database and the state from before quitting, so
    /// Dispose comes after both. The handle is still null when the game quits before the databases
    /// were opened.
    /// </summary>
    private static void SaveOnQuit()
    {
        if (isGameActive && currentState != State.Loading)
            SaveGame();
        currentState = State.Quitting;
        // Closed, the career is one whole file again, which can be copied and put back.
        PlayerDataService?.Dispose();
        Log.Info("Quit Called!");
    }
}
