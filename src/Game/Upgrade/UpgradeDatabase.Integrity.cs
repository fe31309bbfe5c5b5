/*
 * Checks the open database with SQLite's integrity_check and, if that fails, repairs it in two
 * stages, indexes first and tables after. Each stage ends with REINDEX and VACUUM and another
 * check, which decides whether to go on. Every index or table is rebuilt in a transaction of its
 * own through Attempt, so one failure undoes only that piece and the loop continues with the next.
 * The player gets one message at the end, whichever way it went.
 */
namespace KEL;

/// <summary>The player's own check of a career's file: what is damaged is built anew from the rows that can still be read.</summary>
public partial class UpgradeDatabase
{
    public static void checkIntegrity()
    {
        if (Check("Integrity Check: "))
        {
            Tell(isHealthy: true);
        }
        else
        {
            Log.Error("Initial DB integrity check failed. Attempting index repair.");
            RebuildIndexes();
            // VACUUM can't run inside a transaction, so this has to wait until each index has been
            // committed or rolled back.
            Tidy("REINDEX", "VACUUM");
            if (Check("Integrity Check 2: "))
            {
                Tell(isHealthy: true);
            }
            else
            {
                RebuildTables();
                Tidy("VACUUM", "REINDEX");
                Tell(Check("Final Integrity Check: "));
            }
        }
    }

    private static void RebuildIndexes()
    {
        // Indexes named sqlite_autoindex belong to UNIQUE and PRIMARY KEY constraints. They have
        // no SQL of their own and SQLite refuses to drop them.
        foreach (var index in Db.Query<SQLiteIndexInfo>(
            "SELECT name, tbl_name, sql FROM sqlite_master WHERE type = 'index' AND name NOT LIKE 'sqlite_autoindex%'"))
        {
            Attempt($"index {index.name}", () =>
            {
                Db.Execute($"DROP INDEX IF EXISTS {Quoted(index.name)}");
                if (!string.IsNullOrWhiteSpace(index.sql))
                    Define(index.sql);
                // An index that was dropped but not created again, as when its definition is
                // blank, gives false here, and Attempt's rollback brings it back.
                return Exists(index.name);
            });
        }
    }

    private static void RebuildTables()
    {
        Log.Warn("Attempting to identify and rebuild corrupted tables...");
        foreach (var table in Db.Query<SQLiteMasterEntry>("SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'")
            .Select(entry => entry.name))
        {
            // Given a name, the check looks at that table and its indexes only, so sound tables
            // aren't copied.
            if (IsOk($"PRAGMA integrity_check({Quoted(table)})", out _))
                continue;
            Log.Warn($"Corrupted table found: {table}. Rebuilding...");
            if (Attempt("table " + table, () => Rebuild(table)))
                Log.Info("Rebuilt table: " + table);
        }
    }

    /// <summary>
    /// Copies the table under a temporary name, drops the old one and renames the copy. It has to
    /// run inside Attempt: false or an exception leaves half-done work that only the rollback
    /// removes.
    /// </summary>
    private static bool Rebuild(string table)
    {
        var copy = table + "_temp";
        var definition = Db.ExecuteScalar<string>("SELECT sql FROM sqlite_master WHERE type = 'table' AND name = ?", table) ?? "";
        // A table that was renamed once, as every rebuilt one, has its name in quotes.
        var head = new[] { "CREATE TABLE " + table, "CREATE TABLE " + Quoted(table) }
            .FirstOrDefault(start => definition.StartsWith(start, StringComparison.Ordinal));
        // No definition, or one whose name is written in another way, such as in square brackets,
        // can't be given a new head; the table is left alone.
        if (head is null)
            return false;
        // Read before the DROP, which takes the table's indexes and triggers with it. Those
        // without SQL are made by the new table's own constraints.
        var attached = Db.Query<string>("SELECT sql FROM sqlite_master WHERE tbl_name = ? AND type IN ('index', 'trigger') AND sql IS NOT NULL", table);
        // Keeps all that follows the name, so CREATE TABLE songs (...) becomes CREATE TABLE
        // "songs_temp" (...) with the same columns in the same order, which the SELECT * below
        // relies on.
        Define($"CREATE TABLE {Quoted(copy)}{definition[head.Length..]}");
        Db.Execute($"INSERT INTO {Quoted(copy)} SELECT * FROM {Quoted(table)} ORDER BY rowid");
        // An empty copy of a table that still has rows is refused before anything is dropped. A
        // table that was empty itself passes.
        if (!HasRows(copy) && HasRows(table))
            return false;
        Db.Execute($"DROP TABLE {Quoted(table)}");
        Alter(Quoted(copy), "RENAME TO " + Quoted(table));
        foreach (var sql in attached)
            Define(sql);
        return true;
    }

    /// <summary>Runs the first statement only, as SQLite reads the definitions in a file: others behind it were put there by somebody.</summary>
    private static void Define(string sql) => Db.ExecuteScalar<string>(sql);

    /// <summary>Whole or not at all: what can't be rebuilt stays as it was.</summary>
    private static bool Attempt(string what, Func<bool> rebuild)
    {
        Db.BeginTransaction();
        try
        {
            if (rebuild())
            {
                // Stands within the try, so a commit that fails with a DatabaseException ends in
                // the rollback, too.
                Db.Commit();
                return true;
            }
            Log.Warn($"The {what} stays as it was.");
        }
        catch (DatabaseException failure)
        {
            Log.Warn($"The {what} stays as it was: {failure.Message}");
        }
        Db.Rollback();
        return false;
    }

    /// <summary>Each step reads the whole database, so damage can stop it; the next one may mend that.</summary>
    private static void Tidy(params string[] steps)
    {
        foreach (var step in steps)
        {
            try
            {
                Db.Execute(step);
            }
            catch (DatabaseException failure)
            {
                Log.Warn($"{step} has stopped: {failure.Message}");
            }
        }
    }

    private static bool Check(string title)
    {
        var healthy = IsOk("PRAGMA integrity_check", out var result);
        Log.Info(title + result);
        return healthy;
    }

    /// <summary>
    /// A sound database answers with the single row "ok". Otherwise there is a row for each
    /// problem, of which only the first is read and logged; NULL counts as not sound.
    /// </summary>
    private static bool IsOk(string check, out string? result) => (result = Db.ExecuteScalar<string>(check)) == "ok";

    private static void Tell(bool isHealthy)
    {
        if (isHealthy)
        {
            Log.Info("DB integrity check passed");
            UIMaster.ShowPopupNoPause("Healthy", "Database is healthy");
        }
        else
        {
            Log.Error("DB integrity check failed");
            UIMaster.ShowPopupNoPause("Error", "Database is corrupted");
        }
    }

    /// <summary>
    /// Ignores case, as SQLite does with names, and finds indexes as well as tables.
    /// </summary>
    private static bool Exists(string name) => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM sqlite_master WHERE name = ? COLLATE NOCASE", name) > 0;
    private static bool HasRows(string table) => Db.ExecuteScalar<int>($"SELECT EXISTS (SELECT 1 FROM {Quoted(table)})") > 0;
    /// <summary>
    /// Doubles quotes inside the name, so a"b becomes "a""b" and stays one identifier.
    /// </summary>
    private static string Quoted(string name) => $"\"{name.Replace("\"", "\"\"")}\"";
}
