using System.Text;
using SQLitePCL;

namespace KEL.Data;

public sealed partial class DataService
{
    private const int OpenFlags = raw.SQLITE_OPEN_READWRITE | raw.SQLITE_OPEN_CREATE;
    private const int BusyTimeout = 1000;
    private const int PageSize = 4096;

    // Statements over hundreds of columns need more small pieces of memory than SQLite keeps ready by itself.
    private const int PieceSize = 1200, Pieces = 500;

    // A whole-table update of wide rows encrypts and decrypts the table again when it doesn't fit into the cache (in KiB).
    // A career may come from anybody, with views and triggers of its own: they call no function that reaches other files.
    private const string Settings = "PRAGMA cache_size=-262144; PRAGMA foreign_keys=OFF; PRAGMA temp_store=MEMORY; PRAGMA trusted_schema=OFF;";

    // The pages of the files are those of SQLCipher 4, also in files that are attached later.
    private const string Cipher = "PRAGMA cipher=sqlcipher; PRAGMA legacy=4;";

    // The saves of a running career only append to a log and don't wait for the disk: they cost a millisecond in place of
    // twenty, and a crash or power cut still leaves a whole save. The file stands alone again when it is closed.
    private const string CareerSettings = "PRAGMA journal_mode=WAL; PRAGMA synchronous=NORMAL; PRAGMA wal_autocheckpoint=0;";

    static DataService()
    {
        Batteries_V2.Init();
        // Nobody asks how much memory it takes, and counting that is a twentieth of a week's work.
        raw.sqlite3_config(raw.SQLITE_CONFIG_MEMSTATUS, 0);
    }

    /// <summary>Replaces the working copy by the shipped one and opens it. Complete on return; the result carries the failure, if any.</summary>
    public Task Initialize(string databaseName) => Initialize(databaseName, nameof(Initialize));

    /// <summary>Closes the open file and opens another; the name selects the key.</summary>
    public void SetDatabase(string filepath, string databaseName)
    {
        Log.Info("SetDatabase: " + filepath);
        Close();
        RequireContent(filepath);
        RequireWritable(filepath);
        Open(filepath, DatabaseKey.Of(databaseName), nameof(SetDatabase), CareerSettings);
    }

    /// <summary>Opens any file with a given key, for tools outside the game's flow. Without a key it is a plain one.</summary>
    public void OpenInEditor(string dbPath, string databaseName, string privatekey) => Open(dbPath, privatekey is "" ? null : privatekey, nameof(OpenInEditor));

    /// <summary>
    /// Whether every page of a file just opened is as it was written, and all of them belong together. Reads all of it; what a
    /// killed process left in the log goes into the file first.
    /// </summary>
    public bool IsWhole()
    {
        Run("COMMIT");
        try
        {
            WriteLogBack();
        }
        catch (DatabaseException failure) when (failure.Code is raw.SQLITE_FULL or raw.SQLITE_IOERR)
        {
            // On a full disk the log stays beside the file, whose pages tell nothing then.
            Log.Warn("[DB] The log can't be written back: " + failure.Message);
            return true;
        }
        finally
        {
            Run("BEGIN");
        }
        try
        {
            // Each page is proved as it is read, so a check of the cipher's own would read all of them twice. This one also tells of
            // rows that break a rule of their table, as those of old careers may.
            return !Query<string>("PRAGMA quick_check").Exists(fault => fault.StartsWith("***"));
        }
        catch (DatabaseException failure) when (failure.IsDamage)
        {
            Log.Warn("[DB] The file can't be read to its end: " + failure.Message);
            return false;
        }
    }

    public void CloseConnection()
    {
        Log.Info("Closing connection");
        Close();
    }

    /// <summary>Closes the file at its last save: what came after it is gone.</summary>
    public void Close()
    {
        scripts?.Dispose();
        connection?.Dispose();
        scripts = null;
        connection = null;
        level = markInFile = 0;
        held.Clear();
        logged = null;
        seenLog = default;
        isForeignLog = IsLost = false;
    }

    public void Dispose() => Close();

    /// <summary>Writes an encrypted copy of a plain database file.</summary>
    public bool EncryptDatabase(string databaseName, string fileExtensionName, string encryptionKey)
    {
        var source = Folders.Data + "/" + databaseName;
        var target = Folders.Data + "/" + fileExtensionName;
        Log.Info("Existing DB Path: " + source);
        if (!File.Exists(source))
        {
            Log.Error("Database file does not exist: " + source);
            return false;
        }

        var unfinished = target + ".new";
        DeleteWithCompanions(unfinished);
        using var plain = new DataService(databaseName);
        plain.Connect(source, key: null);
        var key = "?key=" + Uri.EscapeDataString(encryptionKey);
        try
        {
            // Encrypted pages have one size only, those of an old file may have another.
            plain.Execute($"PRAGMA page_size={PageSize}; VACUUM INTO ?", AddressOf(new Uri(unfinished)) + key);
        }
        catch (DatabaseException failure)
        {
            // SQLite names the file as it was told.
            Log.Error("Error during database export: " + failure.Message.Replace(key, ""));
            Log.Info("Fail check");
            plain.Close();
            DeleteWithCompanions(unfinished);
            return false;
        }
        File.Move(unfinished, target, overwrite: true);
        Log.Info("Database export successful.");
        return true;
    }

    private Task Initialize(string databaseName, string caller)
    {
        var path = Folders.Data + "/" + databaseName;
        try
        {
            CopyShipped(databaseName, path);
            Log.Info("Database initialized.");
            RequireContent(path);
            Open(path, DatabaseKey.Of(databaseName), caller);
        }
        catch (Exception failure)
        {
            return Task.FromException(failure);
        }
        Log.Info("Database connection established at " + path);
        return Task.CompletedTask;
    }

    /// <summary>SQLite would take an empty file for a new database.</summary>
    private static void RequireContent(string path)
    {
        if (new FileInfo(path) is { Exists: true, Length: 0 })
            throw new DatabaseException(raw.SQLITE_CORRUPT, $"\"{Path.GetFileName(path)}\" is empty.");
    }

    /// <summary>SQLite would open a protected file for reading, or call it a disk error.</summary>
    private static void RequireWritable(string path)
    {
        try
        {
            if (File.Exists(path))
                File.OpenHandle(path, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete).Dispose();
        }
        catch (UnauthorizedAccessException)
        {
            throw new DatabaseException(raw.SQLITE_READONLY, $"\"{Path.GetFileName(path)}\" is write-protected.");
        }
    }

    private static void CopyShipped(string databaseName, string path)
    {
        var shipped = Folders.Shipped + "/" + databaseName;
        Log.Info("URI: " + shipped);
        try
        {
            Directory.CreateDirectory(Folders.Data);
            Unprotect(path);
            Unprotect(path + ".new");
            File.Copy(shipped, path + ".new", overwrite: true);
            Unprotect(path + ".new");
            DeleteWithCompanions(path);
            MoveOnceFree(path + ".new", path);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            File.Delete(path + ".new");
            if (!IsCopy(path, shipped))
            {
                Log.Error("Error downloading database: " + failure.Message);
                throw;
            }
            Log.Warn("The database's earlier copy is used: " + failure.Message);
            return;
        }
        Log.Info("Database written: " + path);
    }

    /// <summary>The copy of a protected file is protected, and Windows neither replaces nor deletes it.</summary>
    private static void Unprotect(string path)
    {
        if (File.Exists(path))
            File.SetAttributes(path, FileAttributes.Normal);
    }

    /// <summary>Virus scanners hold a new file for a moment.</summary>
    private static void MoveOnceFree(string file, string path)
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                File.Move(file, path);
                return;
            }
            catch (Exception failure) when (attempt < 5 && failure is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(100);
            }
        }
    }

    // The first page changes with every write and every build of the file.
    private static bool IsCopy(string path, string shipped) => File.Exists(path) && File.Exists(shipped)
        && new FileInfo(path).Length == new FileInfo(shipped).Length && FirstPage(path).SequenceEqual(FirstPage(shipped));

    private static byte[] FirstPage(string path)
    {
        using var file = File.OpenRead(path);
        var page = new byte[PageSize];
        file.ReadAtLeast(page, PageSize, throwOnEndOfStream: false);
        return page;
    }

    // A journal left by a killed process would be played back into the next file of that name.
    public static void DeleteWithCompanions(string path)
    {
        foreach (var file in (string[])[path, path + "-journal", path + "-shm", LogOf(path)])
            File.Delete(file);
    }

    private void Open(string path, string? key, string caller, string ownSettings = "")
    {
        Close();
        Log.Info($"[DB] {path}, flags {OpenFlags}");
        Log.Info($"[DB] Creating SQLiteConnection ({caller})...");
        try
        {
            if (!File.Exists(path))
                throw new DatabaseException(raw.SQLITE_NOTFOUND, $"There is no file \"{Path.GetFileName(path)}\".");
            Connect(path, key, ownSettings);
        }
        catch (Exception failure)
        {
            Close();
            Log.Error($"[DB] Failed to create SQLiteConnection ({caller}): {failure.Message}\n{failure.GetType().Name}");
            throw;
        }
        Log.Info($"[DB] SQLiteConnection created ({caller})");
        Log.Info($"[DB] Post-open cipher_version ({caller}): {ExecuteScalar<string>("SELECT sqlite3mc_version()")}");
    }

    private void Connect(string path, string? key, string ownSettings = "")
    {
        var rawKey = key is null ? null : DatabaseKey.For(path, key);
        OpenConnection(path, rawKey);
        TestAccess(path, rawKey);
        scripts = new ScriptCache(Connection);
        Run(Settings + ownSettings);
        if (ownSettings == CareerSettings)
            BeginLog(path, rawKey!);
        Run("BEGIN");
    }

    private void OpenConnection(string path, string? rawKey, int flags = OpenFlags)
    {
        var code = raw.sqlite3_open_v2(path, out connection, flags, null);
        if (code != raw.SQLITE_OK)
            throw DatabaseException.Last(connection, code);

        raw.sqlite3_db_config(connection, raw.SQLITE_DBCONFIG_LOOKASIDE, 0, PieceSize, Pieces);
        raw.sqlite3_busy_timeout(connection, BusyTimeout);
        Run(Cipher);
        if (rawKey is not null)
            raw.sqlite3_key(connection, Encoding.UTF8.GetBytes($"x'{rawKey}'"));
        // For queries only: a table or an index that names it could be opened by no other program.
        raw.sqlite3_create_collation(connection, "Alphabet", null, (_, one, other) => PlainText.Alphabet.Compare(one, other));
        raw.sqlite3_create_function(connection, "random", 0, null, (context, _, _) => raw.sqlite3_result_int64(context, RandomNumber()));
        Run("PRAGMA locking_mode=EXCLUSIVE");
    }

    private void TestAccess(string path, string? rawKey)
    {
        try
        {
            if (rawKey is not null)
                LeaveForeignLog(path, rawKey);
            using var tables = new Script(Connection, "SELECT name FROM sqlite_master WHERE type='table' LIMIT 1");
            var first = tables.At(0)!;
            var name = first.Step() ? first.ReadFirstColumn<string>() : "none";
            Log.Info("[DB] Database access test passed - found table: " + name);
        }
        catch (DatabaseException failure)
        {
            Log.Error("[DB] Database access test FAILED - likely wrong encryption key: " + failure.Message);
            var reason = failure.Code switch
            {
                raw.SQLITE_BUSY => "is in use by another program",
                raw.SQLITE_CANTOPEN or raw.SQLITE_IOERR => "can't be read",
                _ => "is damaged, or its key is another one",
            };
            throw new DatabaseException(failure.Code, $"\"{Path.GetFileName(path)}\" {reason}: {failure.Message}.");
        }
    }

    // All chance comes from one generator, so that a seed gives the same career again.
    private static long RandomNumber() => ((long)Rand.Int(-int.MaxValue, int.MaxValue) << 32) | (uint)Rand.Int(int.MinValue, int.MaxValue);
}
