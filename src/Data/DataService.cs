using SQLitePCL;

namespace KEL.Data;

/// <summary>A handle on one encrypted database: the only way the game reads and writes its tables. Main thread only.</summary>
public sealed partial class DataService : IDisposable
{
    private sqlite3? connection;
    private ScriptCache? scripts;
    private bool isLastRefused;

    public DataService(string databaseName) { }

    /// <summary>
    /// Leaves out statements that don't compile, and logs them: the steps that bring old saves up to date meet tables
    /// in every state. Anywhere else a row could get lost in silence.
    /// </summary>
    public bool IsLenient { get; set; }

    /// <summary>
    /// Runs every statement of a text; each takes its values from the first one on. A row that breaks a constraint
    /// other than NOT NULL is left out: the log has a line of it, and <see cref="getLastInsertRowId"/> is 0.
    /// </summary>
    public void Execute(string sql, params object?[]? args)
    {
        var script = Find(sql);
        for (var i = 0; script.At(i, IsLenient) is { } statement; i++)
        {
            if (RunTransactionStatement(statement.Kind))
                continue;
            isLastRefused = false;
            try
            {
                Start(statement, args);
                statement.Step();
            }
            catch (DatabaseException refused) when (refused.IsSilentConstraint)
            {
                isLastRefused = true;
                Log.Warn($"[DB] Left out: {refused.Message} ({sql.Trim().Split('\n')[0]})");
            }
            finally
            {
                Finish(statement);
            }
        }
        if (script.IsIncomplete)
            scripts!.Forget(sql);
    }

    /// <summary>All rows of a query, each column in the member of its name. Numbers, texts and flags take the first column.</summary>
    public List<T> Query<T>(string sql, params object?[]? args)
    {
        var rows = new List<T>();
        if (First(sql) is not { } statement)
            return rows;
        try
        {
            Start(statement, args);
            while (HasRow(statement))
                rows.Add(statement.ReadRow<T>());
        }
        finally
        {
            Finish(statement);
        }
        return rows;
    }

    /// <summary>The first row; none when there is none.</summary>
    public T? QueryFirstRecord<T>(string sql, params object?[]? args) where T : class =>
        QueryFirstRecord<T>(out _, sql, args);

    public T? QueryFirstRecord<T>(out bool recordExists, string sql, params object?[]? args)
    {
        recordExists = false;
        if (First(sql) is not { } statement)
            return default;
        try
        {
            Start(statement, args);
            recordExists = HasRow(statement);
            return recordExists ? statement.ReadRow<T>() : default;
        }
        finally
        {
            Finish(statement);
        }
    }

    /// <summary>The first column of the first row, or T's default when there is no row or the column is NULL.</summary>
    public T? ExecuteScalar<T>(string sql, params object?[]? args)
    {
        try
        {
            if (First(sql) is not { } statement)
                return default;
            try
            {
                Start(statement, args);
                return statement.Step() ? statement.ReadFirstColumn<T>() : default;
            }
            finally
            {
                Finish(statement);
            }
        }
        catch (Exception failure)
        {
            Log.Error("Error executing scalar query: " + failure.Message);
            throw;
        }
    }

    /// <returns>The new row's id; 0 when it was refused.</returns>
    public long getLastInsertRowId() => isLastRefused ? 0 : raw.sqlite3_last_insert_rowid(Connection);

    public bool CheckJson1ExtensionAvailable()
    {
        try
        {
            Execute("SELECT json('[]')");
            Log.Info("JSON1 extension is available.");
            return true;
        }
        catch (DatabaseException failure)
        {
            Log.Error("JSON1 extension check failed: " + failure.Message);
            return false;
        }
    }

    public bool IsOpen => connection is not null;

    /// <summary>Reports every statement with the milliseconds it took, for measurements.</summary>
    public void Trace(Action<string, double> report) =>
        raw.sqlite3_profile(Connection, (_, sql, nanoseconds) => report(sql, nanoseconds / 1e6), null);

    private sqlite3 Connection => connection ?? throw new DatabaseException(raw.SQLITE_MISUSE, "The database is not open.");

    private Script Find(string sql)
    {
        if (string.IsNullOrWhiteSpace(sql))
            throw new ArgumentException("Query must be a non-empty string.", nameof(sql));
        _ = Connection;
        return scripts!.Get(sql);
    }

    private Statement? First(string sql)
    {
        var script = Find(sql);
        var statement = script.At(0, IsLenient);
        if (statement is null && script.IsIncomplete)
            scripts!.Forget(sql);
        return statement;
    }

    private void Start(Statement statement, object?[]? args)
    {
        if (statement.Kind == StatementKind.OutsideTransaction && level == 0)
        {
            Save();
            Run("COMMIT");
        }
        statement.Bind(args ?? [null]);
    }

    private void Finish(Statement statement)
    {
        statement.Reset();
        if (statement.Kind == StatementKind.OutsideTransaction && level == 0)
        {
            ShortenLog(0);
            Run("BEGIN");
        }
        else
        {
            KeepTransaction();
        }
    }

    /// <summary>A statement that fails over one row's content ends the list there; a damaged or locked file is never taken for an end.</summary>
    private static bool HasRow(Statement statement)
    {
        try
        {
            return statement.Step();
        }
        catch (DatabaseException failure) when (failure.Code is raw.SQLITE_ERROR or raw.SQLITE_CONSTRAINT or raw.SQLITE_MISMATCH or raw.SQLITE_TOOBIG)
        {
            Log.Warn("Query ended early: " + failure.Message);
            return false;
        }
    }
}
