/*
 * Adds columns, changes defaults, creates missing tables and runs scripts, all against Save, while
 * a loading screen is told of progress if there is one. A new default takes two passes:
 * RebuildColumn moves the values into a fresh column, and only afterwards are the "_old" columns
 * dropped. The methods returning IEnumerator do nothing until they are stepped, and must be
 * stepped to the end to finish their work. Failures are treated differently: adding columns
 * forgives only a duplicate, the stepped change of defaults lets errors out, and the others log
 * them and stop.
 */
using System.Collections;

namespace KEL;

/// <summary>Single changes of a career's tables, for repairs: an upgrade builds each table anew from the template.</summary>
public partial class UpgradeDatabase
{
    /// <summary>The loading screen, which tells the player how far it has got.</summary>
    public ProgressBarControllerUpgradeDb? _ProgressBarControllerUpgradeDb { get; set; }

    /// <summary>
    /// Each entry is what follows ADD COLUMN, such as "Mood INTEGER DEFAULT 0". The columns are
    /// added one by one, so those before a failure stay unless the caller has opened a transaction.
    /// </summary>
    public void AlterTable_Add_Columns(IReadOnlyList<string> alterStatements, string tableName)
    {
        for (var i = 0; i < alterStatements.Count; i++)
        {
            _ProgressBarControllerUpgradeDb?.UpdateLabel($"Updating Field ({i + 1} of {alterStatements.Count})");
            try
            {
                Save.Execute($"ALTER TABLE {tableName} ADD COLUMN {alterStatements[i]}");
            }
            catch (DatabaseException failure)
            {
                Log.Error("Error executing SQL: " + failure.Message);
                // Written before the failure is judged, so a duplicate column leaves a row as
                // well. The message is bound as a value because it may contain quotes.
                Save.Execute("INSERT INTO ErrorLog (ErrorMessage, VersionNumber) VALUES (?, ?)", failure.Message, "69");
                // A duplicate means the column is there already, so the loop goes on; any other
                // failure ends it, and the remaining columns aren't tried.
                if (!IsDuplicateColumn(failure)) throw;
            }
        }
    }

    /// <summary>
    /// Leaves no trace of a duplicate in the log. A column that exists keeps its own definition,
    /// even where columnDefinition differs.
    /// </summary>
    public void AddColumnIfMissing(string tableName, string columnName, string columnDefinition)
    {
        try
        {
            Save.Execute($"ALTER TABLE {tableName} ADD COLUMN {columnName} {columnDefinition}");
        }
        catch (DatabaseException failure) when (IsDuplicateColumn(failure)) { }
    }

    /// <summary>Rebuilds whole-number columns with another default; the values stay.</summary>
    /// <param name="alterStatements">"column SET DEFAULT value"</param>
    public IEnumerator AlterTable_Modify_Default_IEnumerator(IReadOnlyList<string> alterStatements, string tableName)
    {
        // Parsed once into a list, because both passes need the result and each parse of a
        // malformed entry would warn again.
        var changes = alterStatements.Select(ChangeOfDefault).ToList();
        var total = changes.Count;
        for (var i = 0; i < total; i++)
        {
            // A malformed entry is null, which the two-part pattern doesn't match. It still counts
            // in the total: if the second of four is malformed, progress goes from 0.25 to 0.75.
            if (changes[i] is not var (column, value)) continue;
            RebuildColumn(tableName, column, value);
            yield return Report((float)(i + 1) / total, $"Processing field {i + 1} of {total} ...");
        }
        // Starts after all rebuilds, so a failure among them comes before any old column is gone.
        for (var i = 0; i < total; i++)
        {
            // Control is given up before the drop, so a caller that stops stepping here leaves
            // this "_old" column in the table.
            yield return Report((float)(i + 1) / total, $"Dropping field {i + 1} of {total} ...");
            if (changes[i] is var (column, _)) Save.Execute($"ALTER TABLE {tableName} DROP COLUMN {column}_old");
        }
    }

    /// <summary>
    /// Does the same work in one call, without giving up control. A database failure is logged and
    /// ends both passes, and the caller isn't told.
    /// </summary>
    public void AlterTable_Modify_Default(IReadOnlyList<string> alterStatements, string tableName)
    {
        var changes = alterStatements.Select(ChangeOfDefault).ToList();
        var total = changes.Count;
        try
        {
            for (var i = 0; i < total; i++)
            {
                _ProgressBarControllerUpgradeDb?.UpdateLabel($"Updating Field ({i + 1} of {total})");
                if (changes[i] is var (column, value)) RebuildColumn(tableName, column, value);
            }
            for (var i = 0; i < total; i++)
            {
                _ProgressBarControllerUpgradeDb?.UpdateLabel($"Dropping Field ({i + 1} of {total})");
                if (changes[i] is var (column, _)) Save.Execute($"ALTER TABLE {tableName} DROP COLUMN {column}_old");
            }
        }
        catch (DatabaseException failure)
        {
            Log.Error("Error modifying columns: " + failure.Message);
        }
    }

    /// <summary>Old columns stay: nothing reads them, and other saves still have them.</summary>
    public void DropColumnsIfExist(IReadOnlyList<string> columns, string tableName) { }

    /// <summary>
    /// SongID is the primary key, so a song has at most one text. The cascade removes it with its
    /// song only where the connection enforces foreign keys.
    /// </summary>
    public void EnsureSongLyricsTableExists() => EnsureTable("SongLyrics", """
        CREATE TABLE IF NOT EXISTS SongLyrics (
          SongID INTEGER PRIMARY KEY, LyricsText TEXT, CreatedDate DATETIME DEFAULT CURRENT_TIMESTAMP,
          LastModified DATETIME DEFAULT CURRENT_TIMESTAMP, FOREIGN KEY (SongID) REFERENCES Songs (SongID) ON DELETE CASCADE
        )
        """);

    /// <summary>
    /// UNIQUE allows one row of targets per song. IF NOT EXISTS makes a repeated call harmless, but
    /// doesn't alter an older table with other columns.
    /// </summary>
    public void EnsureSongRemixTargetsTableExists() => EnsureTable("SongRemixTargets", """
        CREATE TABLE IF NOT EXISTS SongRemixTargets (
          id INTEGER PRIMARY KEY AUTOINCREMENT, songId INTEGER NOT NULL, vocalsTarget REAL NOT NULL, guitarTarget REAL NOT NULL,
          bassTarget REAL NOT NULL, drumsTarget REAL NOT NULL, keysTarget REAL NOT NULL, crucialPart TEXT NOT NULL,
          createdDate TEXT DEFAULT CURRENT_TIMESTAMP, FOREIGN KEY (songId) REFERENCES Item(itemId) ON DELETE CASCADE, UNIQUE(songId)
        );
        CREATE INDEX IF NOT EXISTS idx_songRemixTargets_songId ON SongRemixTargets(songId)
        """);

    /// <summary>Runs a shipped script, a statement a frame. One that fails ends the script, and the upgrade goes on.</summary>
    public IEnumerator ExecuteSQLFromStreamingAssets(string fileName)
    {
        string script;
        try
        {
            script = File.ReadAllText($"{Folders.Shipped}/{fileName}");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error("Error loading SQL file: " + failure.Message);
            yield break;
        }

        // Split before anything runs, so that the label can give a total.
        var pieces = Script.Split(script);
        for (var i = 0; i < pieces.Count; i++)
        {
            // Only the execution stands in the try: C# forbids yield return in a try block that
            // has a catch.
            try
            {
                Save.Execute(pieces[i]);
            }
            catch (DatabaseException failure)
            {
                Log.Error("Error executing SQL statement: " + failure.Message);
                yield break;
            }
            Log.Info("Executed: " + pieces[i]);
            _ProgressBarControllerUpgradeDb?.UpdateLabel($"Importing ({i + 1} of {pieces.Count})");
            yield return null;
        }
        // Reached only when no piece failed, since both error paths leave by yield break.
        Log.Info("Database import complete.");
    }

    /// <summary>
    /// Null without a loading screen; the callers yield it all the same, so they still pause at
    /// each step.
    /// </summary>
    private object? Report(float target, string label) => _ProgressBarControllerUpgradeDb?.SmoothProgress(target, 0.5f, label);

    /// <summary>
    /// The order matters: the rename frees the name, the new column takes it, then the values are
    /// copied. For Mood and 5, Mood becomes Mood_old and a new Mood has DEFAULT 5. The copy covers
    /// all rows, so an old NULL stays NULL and doesn't turn into 5. The new column is a plain
    /// INTEGER, without other constraints the old one had.
    /// </summary>
    private static void RebuildColumn(string table, string column, string value) => Save.Execute($"""
        ALTER TABLE {table} RENAME COLUMN {column} TO {column}_old;
        ALTER TABLE {table} ADD COLUMN {column} INTEGER DEFAULT {value};
        UPDATE {table} SET {column} = {column}_old;
        """);

    /// <summary>
    /// "Mood SET DEFAULT 5" gives ("Mood", "5"). The separator must match exactly, capitals and
    /// single spaces included, and occur once; anything else is warned about and gives null.
    /// </summary>
    private static (string Column, string Value)? ChangeOfDefault(string statement)
    {
        if (statement.Split(" SET DEFAULT ") is [var column, var value]) return (column.Trim(), value.Trim());
        Log.Warn("Invalid statement format: " + statement);
        return null;
    }

    /// <summary>
    /// The table name serves only the log lines; the definition names the table itself, so keep the
    /// two alike. A failure is a warning, and the caller goes on.
    /// </summary>
    private static void EnsureTable(string table, string definition)
    {
        try
        {
            Save.Execute(definition);
            Log.Info($"[UpgradeDatabase] {table} table verified/created successfully");
        }
        catch (DatabaseException failure)
        {
            Log.Warn($"[UpgradeDatabase] Error ensuring {table} table exists: {failure.Message}");
        }
    }

    /// <summary>
    /// Recognised by the wording of SQLite's message, with case respected, so wrapping or
    /// translating that text would turn harmless duplicates into errors.
    /// </summary>
    private static bool IsDuplicateColumn(DatabaseException failure) => failure.Message.Contains("duplicate column");
}
