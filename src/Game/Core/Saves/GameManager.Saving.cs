namespace KEL;

/// <summary>
/// Saving: the state goes into the career's own database and is committed with its rows; "Save N.game" is a copy of it.
/// So a career always comes back whole, however the program ended.
/// </summary>
public partial class GameManager
{
    private static bool wantsSave;
    private static string storedState = "";

    /// <summary>While a week rolls over, <see cref="SaveGame"/> only notes the wish: a save would hold half a week.</summary>
    public static bool HoldSaves
    {
        get;
        set
        {
            field = value;
            SaveIfWanted();
        }
    }

    /// <summary>Saves the running career. Inside a transaction it waits for the end of it.</summary>
    public static void SaveGame()
    {
        if (savefileNum == 0 || !isGameActive)
            return;
        wantsSave = HoldSaves || Db.IsInTransaction;
        if (!wantsSave)
            TrySave();
    }

    /// <summary>
    /// Whoever turns to something else may not come back before the battery is empty. A running turn saves its days itself. On a full disk
    /// a save would only take back what came after the last one, and the player may be about to make room.
    /// </summary>
    public static void SaveForAbsence()
    {
        if (isGameActive && currentState is not (State.Loading or State.Quitting) && SaveSlot.HasRoom)
            SaveGame();
    }

    /// <summary>Whether all of the running career is saved, at once; never in the middle of a change.</summary>
    internal static bool SaveNow() => savefileNum != 0 && isGameActive && !Db.IsInTransaction && TrySave();

    /// <summary>Makes a change of several steps and saves the career with all of it.</summary>
    /// <returns>Whether it is on the disk.</returns>
    internal static bool SaveWith(Action change)
    {
        HoldSaves = true;
        try
        {
            change();
            return SaveNow();
        }
        finally
        {
            HoldSaves = false;
        }
    }

    private static bool TrySave()
    {
        var slot = new SaveSlot(savefileNum);
        try
        {
            Db.Save();
            if (Db.IsReplaced)
                slot.WriteAnew();
            wantsSave = false;
            slot.TryWriteStateFile(storedState);
            Feature.Ask(feature => feature.CareerSaved());
            Log.Info($"[GameManager] Saved the career of slot {savefileNum}");
            return true;
        }
        catch (Exception failure) when (failure is DatabaseException or IOException or UnauthorizedAccessException)
        {
            Log.Error("[GameManager] The game could not be saved: " + failure.Message);
            if (!Db.IsLost)
                UIMaster.ShowPopupNoPause("Not Saved", "The game could not be saved. Please check that there is free space on your device.");
            return false;
        }
    }

    /// <summary>A handle for the career's database, which takes the state along with every commit.</summary>
    private static DataService NewCareerHandle()
    {
        var handle = new DataService(TemplateName);
        handle.Saving += StoreState;
        handle.Saving += () => Feature.Ask(feature => feature.CareerSaving());
        handle.Remember = RememberCareer;
        handle.TransactionEnded += SaveIfWanted;
        handle.Lost += () => Loop.Post(ReloadLastSave);
        return handle;
    }

    /// <summary>A change that is undone takes back what it did to the career in memory, too.</summary>
    internal static Action RememberCareer()
    {
        var before = new Snapshot(Career);
        return () =>
        {
            before.Restore();
            if (isGameActive)
                Feature.Ask(feature => feature.ChangeUndone());
        };
    }

    private static void StoreState()
    {
        if (savefileNum == 0 || !isGameActive)
            return;
        storedState = SaveSlot.Seal(createSaveState());
        Db.Execute("INSERT OR REPLACE INTO SavedState (Id, State) VALUES (1, ?)", storedState);
    }

    private static void SaveIfWanted()
    {
        if (wantsSave)
            SaveGame();
    }
}
