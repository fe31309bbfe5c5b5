namespace KEL;

/// <summary>Nothing of a career outlives it.</summary>
public partial class GameManager
{
    private static readonly List<Action> forgetting = [];

    static GameManager() => Loop.OnReset(() =>
    {
        LeaveCareer();
        Career = new Save();
        foreach (var database in (DataService?[])[GameDataService, PlayerDataService, AchievementDataService])
            database?.Dispose();
        failedAppearanceSlots.Clear();
        savefileNum = GameSessions = 0;
        currentState = previousState = State.Loading;
        settingsFileUnreadable = false;
        ApplySettings(new GlobalSettings());
    });

    /// <summary>Registers, once for the life of the process, how a manager forgets what it keeps of a career beside <see cref="Career"/>.</summary>
    public static void OnLeaveCareer(Action forget) => forgetting.Add(forget);

    /// <summary>Nothing is left of the career. Settings and earned platforms stay, and how the game is played and shown.</summary>
    public static void LeaveCareer()
    {
        isGameActive = isGameLoading = wantsSave = false;
        HoldSaves = false;
        FrameClock.Scale = 1;
        foreach (var forget in forgetting.ToArray())
            Loop.Call(forget);
        _Item?.StopAll();
        _Item = null;
        tempBooking = null;
        isStreaming = subeventCheck = hasDay = hasRequestedInput = newGameStarted = false;
        tempRecordLabel = "";
        preMenuVariable1 = preMenuVariable2 = preMenuVariable3 = "";
        subid = parentTag = parentId = "";
        Career = Career.Next();
    }

    /// <summary>Puts a fresh handle on a fresh template: others notice by the new object that the career is another.</summary>
    private static void OpenTemplate()
    {
        Db.Dispose();
        PlayerDataService = NewCareerHandle();
        Db.Initialize(TemplateName).GetAwaiter().GetResult();
    }
}
