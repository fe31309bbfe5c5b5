using System.Text.Json;

namespace KEL;

/// <summary>The six save slots of the main menu, and how one is opened.</summary>
public partial class GameManager
{
    /// <summary>The slot that was opened last. The files' own times tell it only as long as the clock is right.</summary>
    private const string LastSlot = "LastSlot";

    public static partial void CheckSavedGames()
    {
        Log.Info("[CheckSavedGames] Starting CheckSavedGames method");
        KELSoundManager.Instance?.PlayBackgroundMusic();
        var used = new Dictionary<int, DateTime>();
        for (var number = 1; number <= SlotCount; number++)
        {
            var slot = new SaveSlot(number);
            var career = Describe(slot);
            if (career is not null)
                used[number] = slot.LastPlayed;
            MainMenu.ShowSlot(number, career);
        }
        var last = Prefs.Int(LastSlot);
        MainMenu.MarkLatest(used.ContainsKey(last) ? last : used.Count == 0 ? 1 : used.MaxBy(slot => slot.Value).Key);
        MainMenu.OfferSupport();
        MainMenu.ShowSound();
        Log.Info("[CheckSavedGames] CheckSavedGames method completed");
    }

    /// <summary>Whatever is wrong with one career, the others can be opened.</summary>
    private static SlotSummary? Describe(SaveSlot slot)
    {
        try
        {
            slot.ConvertPlainState();
            return slot.IsUsed ? slot.Summary : null;
        }
        catch (Exception failure)
        {
            Log.Fault($"[CheckSavedGames] {slot.Name} can't be described", failure);
            return new(slot.Name);
        }
    }

    /// <summary>A press on a slot: loads its career, or leaves the rest to the screens of a new one.</summary>
    public static void startGame(int gameNumber)
    {
        LeaveCareer();
        savefileNum = gameNumber;
        var slot = new SaveSlot(gameNumber);
        if (slot.IsUsed)
            LoadGame();
        else
            NewGameScreen.Open();
    }

    /// <summary>Opens the active slot. Nothing of it changes on disk before its career runs again.</summary>
    public static void LoadGame()
    {
        isGameActive = false;
        failedAppearanceSlots.Add(savefileNum);
        var slot = new SaveSlot(savefileNum);
        try
        {
            var isPlain = slot.NeedsEncryption;
            if (isPlain && !slot.Encrypt(PlayerDataService))
            {
                GiveUpLoading(new NotSupportedException(LoadError + (EmailLinkOpener.SupportAddress is { Length: > 0 } address ? " at " + address : ".")));
                return;
            }
            slot.Open();
            if (slot.ReadState(PlayerDataService) is not { } state)
            {
                GiveUpLoading(Damaged());
                return;
            }
            if (slot.LaterCopy(state) is { } later)
            {
                var number = savefileNum;
                ReturnToMainMenu();
                OfferLaterCopy(number, later.File, SaveSlot.DateOf(later.State), SaveSlot.DateOf(state));
                return;
            }
            ApplyState(state);
            bReal1 |= isPlain;
            slot.CreateFolder();
            slot.ClearUnfinishedLooks();
        }
        catch (Exception failure) when (failure is DatabaseException or JsonException or IOException or UnauthorizedAccessException)
        {
            GiveUpLoading(failure);
            return;
        }
        ProgressBarControllerUpgradeDb.instance!.OnLoadButtonClicked();
    }

    /// <summary>The database is up to date: the career goes on from its last save.</summary>
    internal static void FinishLoading()
    {
        var isUnnamed = Attributes.gameID == "";
        if (isUnnamed)
        {
            Log.Info("No game_id found, generating new one");
            Attributes.gameID = Guid.NewGuid().ToString();
        }
        StoreGameId();
        if (Career.activity is null)
            ForgetRunningSession();
        TurnTable.Settle("open.ability", Attributes.getAbility);
        isGameActive = true;
        CheckPlatformLocks();
        Feature.OpenCareer(isNew: false);
        NoteAsLast();
        WorldStateSaver.SaveCurrentWorldState(false, false);
        Log.Info("Game Week: " + weekTotal);
        var slot = new SaveSlot(savefileNum);
        slot.KeepCopy();
        if (!UpgradeDatabase.IsOld)
            slot.ForgetOldFiles();
        ShowHome("MainMenu");
        SyncBandWithBackend();
        if (slot.HasLostDays(Career))
            UIMaster.ShowPopupNoPause("Days Lost", "One of this career's files is missing or out of date, so its last days are lost. You go on from the latest day that was kept.");
        if (isUnnamed || UpgradeDatabase.IsOld)
            SaveGame();
        GoOnWithWeek();
        ReviewPromptManager.AskForReviewAfterLoad();
    }

    private static void NoteAsLast()
    {
        Prefs.Set(LastSlot, savefileNum);
        Prefs.Save();
    }

    /// <summary>A career that was closed in the middle of a week goes on with it. An older game's activity is lost, but not its days.</summary>
    private static void GoOnWithWeek()
    {
        if (Career.activity is null && day > 1)
            Career.activity = new RunningActivity();
        if (Career.activity is not { } activity)
        {
            TurnNews.ShowSoon();
            return;
        }
        var weeks = (activity.DaysToIncrease - activity.LoopCount) / 7;
        if (weeks > 0 && MainMenu.HasSeveral)
        {
            // The large button of the start screen may have opened somebody else's career.
            Shell.Question("Play On?", $"You have {weeks} more week(s) planned as {bandName}. They start to pass when you go on.".WithPlurals(),
                "Go on", "Main Menu", () => Item.GoOn(activity), () =>
                {
                    // Nothing has happened yet, and a save that fails would keep the career open.
                    isGameActive = false;
                    ReturnToMainMenu();
                }, isPromise: true);
        }
        else
        {
            Item.GoOn(activity);
        }
    }

    /// <summary>Opens the active slot's database again after somebody else had it.</summary>
    public static void Reload()
    {
        var slot = new SaveSlot(savefileNum);
        if (File.Exists(slot.DatabaseFile))
            slot.Open();
        else
            UIMaster.ShowPopup("Error", LoadError + ".");
    }

    /// <summary>Older games saved no activity: a recording session that was under way is lost, so its songs and its cost come back.</summary>
    private static void ForgetRunningSession()
    {
        Db.Execute("UPDATE songs SET Recording = 0 WHERE Recording = 1");
        Attributes.money -= Career.sessionCost;
        Career.sessionCost = 0;
    }

    private static void StoreGameId() => DatabaseSetting.Write("GameID", Attributes.gameID);
}
