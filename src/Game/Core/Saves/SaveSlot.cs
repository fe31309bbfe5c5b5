namespace KEL;

/// <summary>The files of one save slot, and what they hold. Looking at them changes nothing.</summary>
internal sealed partial class SaveSlot(int number)
{
    public string Name { get; } = "Save " + number;
    public string StateFile { get; } = $"{Folders.Data}/Save {number}.game";
    public string DatabaseFile { get; } = $"{Folders.Data}/Save {number}.db";
    public string Folder { get; } = $"{Folders.Data}/Save {number}";

    private string PlainStateFile => $"{Folders.Data}/Save {number}.text";
    private string PlainDatabaseFile => $"{Folders.Data}/Save {number}.bytes";
    private string UnfinishedFile => DatabaseFile + ".new";
    public string LookFile => $"{Folders.Data}/Save {number}.kel";
    private string OldChecksumFile => $"{Folders.Data}/Save {number}.cgame";

    private static string Password => GameManager.tSessionData.Replace("\"", "");

    /// <summary>From now on the running career is this slot's.</summary>
    public void Open()
    {
        KeepHalfWritten(DatabaseFile);
        Db.SetDatabase(DatabaseFile, Path.GetFileName(DatabaseFile));
    }

    /// <summary>A career was saved here, whatever is left of it. A creation that was never finished is none; a file that can't be read may be one.</summary>
    public bool IsUsed => ((string[])[StateFile, PlainDatabaseFile, .. Copies]).Any(File.Exists)
        || !TryReadDatabase(DatabaseFile, out var state) || state is not null;

    /// <summary>By which the backend knows the career; empty where nothing can be read.</summary>
    public string GameId => LastState?.gameID ?? "";

    public DateTime LastPlayed => File.GetLastWriteTimeUtc(File.Exists(StateFile) ? StateFile : DatabaseFile);

    public static string Seal(Save state) => SealedJson.Write(state, Password);

    /// <summary>The state of the last commit; of the file where a database has none yet.</summary>
    public Save? ReadState(DataService database) => ReadState(database, out var state) ? state ?? ReadStateFile() : ReadStateFile();

    /// <summary>The state file tells of a later day than the database has kept: a file beside the database is gone.</summary>
    public bool HasLostDays(Save opened) => ReadStateFile() is { } last && IsLater(last, opened);

    public void WriteStateFile(string state) => SafeFile.Write(StateFile, state);

    /// <summary>The career is safe without it: the database has the same state.</summary>
    public void TryWriteStateFile(string state)
    {
        try
        {
            WriteStateFile(state);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"[Saves] The state file of slot {number} could not be written: {failure.Message}");
        }
    }

    /// <summary>Turns an old plain state file into today's form.</summary>
    public void ConvertPlainState()
    {
        if (!File.Exists(PlainStateFile))
            return;
        try
        {
            if (SealedJson.ReadPlain<Save>(File.ReadAllText(PlainStateFile)) is not { } state)
                return;
            WriteStateFile(Seal(state));
            Folders.PutAside(PlainStateFile);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Saves] The old state file of slot {number} could not be converted: {failure.Message}");
        }
    }

    public bool NeedsEncryption => File.Exists(PlainDatabaseFile) && !File.Exists(DatabaseFile);

    /// <summary>Turns an old plain database into an encrypted one.</summary>
    public bool Encrypt(DataService handle)
    {
        if (!handle.EncryptDatabase(Path.GetFileName(PlainDatabaseFile), Path.GetFileName(DatabaseFile), GameManager.pData))
        {
            Log.Error("Database Not Encrypted");
            return false;
        }
        Log.Info("Database Encrypted");
        Folders.PutAside(PlainDatabaseFile);
        return true;
    }

    /// <summary>Puts a fresh copy of the template in the place of what an unfinished creation left behind.</summary>
    public void CreateDatabase(string template)
    {
        SafeFile.Delete(StateFile);
        SafeFile.Delete(LookFile);
        DataService.DeleteWithCompanions(DatabaseFile);
        foreach (var copy in Copies)
            File.Delete(copy);
        // Its pictures would give the new artist the old one's face.
        if (Directory.Exists(Folder))
            Directory.Delete(Folder, recursive: true);
        Copy(template, DatabaseFile);
    }

    /// <summary>Removes everything that the slot holds. A program killed meanwhile leaves a career that can be played, or an empty slot.</summary>
    public void Delete()
    {
        foreach (var copy in (string[])[NextCopy, .. Copies, UnfinishedFile])
            DataService.DeleteWithCompanions(copy);
        foreach (var file in (string[])[StateFile, PlainStateFile, PlainDatabaseFile])
            SafeFile.Delete(file);
        DataService.DeleteWithCompanions(DatabaseFile);
        SafeFile.Delete(LookFile);
        SafeFile.Delete(OldChecksumFile);
        ClearUnfinishedLooks();
        ForgetOldFiles();
        if (Directory.Exists(Folder))
            Directory.Delete(Folder, recursive: true);
    }

    /// <summary>Killed games of earlier versions have left them, each under a name of its own.</summary>
    public void ClearUnfinishedLooks()
    {
        foreach (var left in Directory.GetFiles(Folders.Data, Path.GetFileName(LookFile) + ".*.tmp"))
            File.Delete(left);
    }

    /// <summary>Creates the slot's folder for pictures. A file that stands in its place is put aside.</summary>
    public void CreateFolder()
    {
        if (File.Exists(Folder))
        {
            var aside = Folders.PutAside(Folder, Path.GetFileName(Folder) + ".legacy-file");
            Log.Warn($"[GameManager] Moved legacy save-path file blocking directory creation: {Folder} -> {aside}");
        }
        Directory.CreateDirectory(Folder);
    }

    /// <summary>What can be read of the career without opening it.</summary>
    private Save? LastState
    {
        get
        {
            if (ReadStateFile() is { } written)
                return written;
            foreach (var database in (string[])[DatabaseFile, .. Copies])
            {
                if (TryReadDatabase(database, out var state) && state is not null)
                    return state;
            }

            return null;
        }
    }

    private Save? ReadStateFile() => SafeFile.Read(StateFile, text => SealedJson.Read<Save>(text, Password));

    public static string DateOf(Save state) => UIMaster.ConvertToDateTimeString(state.Week, state.Year, state.Day, "MMM d, yyyy");

    /// <param name="isWhole">Every part of the file must be readable, not only the career's state.</param>
    private static bool TryReadDatabase(string file, out Save? state, bool isWhole = false)
    {
        state = null;
        if (!File.Exists(file))
            return true;
        using var database = new DataService(file);
        try
        {
            KeepHalfWritten(file);
            database.OpenInEditor(file, file, GameManager.pData);
            return ReadState(database, out state) && (!isWhole || database.IsWhole());
        }
        catch (Exception failure) when (failure is DatabaseException or IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private static bool ReadState(DataService database, out Save? state)
    {
        state = null;
        if (database.ExecuteScalar<int>("SELECT COUNT(*) FROM sqlite_master WHERE name = 'SavedState' AND type = 'table'") == 0)
            return true;
        if (database.ExecuteScalar<string>("SELECT State FROM SavedState") is not { } sealedState)
            return true;
        state = SealedJson.Read<Save>(sealedState, Password);
        return state is not null;
    }
}
