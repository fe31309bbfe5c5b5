using SQLitePCL;

namespace KEL.Data;

// Everything since the last save belongs to one open transaction; what callers begin and end are savepoints inside it.
public sealed partial class DataService
{
    private readonly List<(int Level, Action Work)> held = [];
    private int level;
    private bool isEnding;
    private Action? undo;

    /// <summary>Called when the outermost transaction begins; its answer when that is undone. So what belongs to a change beside the tables goes back with them.</summary>
    public Func<Action>? Remember { get; set; }

    /// <summary>The outermost transaction that a caller began has ended.</summary>
    public event Action? TransactionEnded;

    /// <summary>Raised before everything is written: what is kept outside the tables goes into them now.</summary>
    public event Action? Saving;

    /// <summary>SQLite gave up everything since the last save, as it does when the disk is full.</summary>
    public event Action? Lost;

    /// <summary>What came after the last save is gone; the file must be opened again.</summary>
    public bool IsLost { get; private set; }

    /// <summary>A transaction that a caller began is open, or what waited for its end isn't done yet.</summary>
    public bool IsInTransaction => level > 0 || isEnding;

    /// <summary>Waits for the end of the outermost transaction; a rollback around it drops the work. Without a transaction it is done at once.</summary>
    public void WhenKept(Action work)
    {
        if (level == 0)
            work();
        else
            held.Add((level, work));
    }

    /// <summary>True when this call began a transaction: then, and only then, the caller ends it. Else its statements join the open one.</summary>
    public bool BeginTransaction()
    {
        if (level > 0)
            return false;
        BeginLevel();
        return true;
    }

    public void Commit()
    {
        if (level == 0)
            Log.Warn("No transaction to commit");
        else
            EndLevel(1, keep: true);
    }

    public void Rollback()
    {
        if (level == 0)
            Log.Warn("No transaction to rollback");
        else
            EndLevel(1, keep: false);
    }

    /// <summary>Does all of the work or, when it fails, none. Within somebody else's transaction it joins that one.</summary>
    public void InTransaction(Action work) => InTransaction(() =>
    {
        work();
        return true;
    });

    /// <inheritdoc cref="InTransaction(Action)"/>
    public T InTransaction<T>(Func<T> work)
    {
        var isOwn = BeginTransaction();
        try
        {
            var result = work();
            if (isOwn)
                Commit();
            return result;
        }
        catch
        {
            if (isOwn)
                Rollback();
            throw;
        }
    }

    /// <summary>Writes everything since the last save into the file, whole or not at all.</summary>
    public void Save()
    {
        if (level > 0)
            throw new InvalidOperationException("A transaction is still open.");
        Saving?.Invoke();
        if (IsLost)
            throw new DatabaseException(raw.SQLITE_ABORT, "The changes since the last save were lost.");
        try
        {
            MarkSave();
            Run("COMMIT");
        }
        catch (DatabaseException)
        {
            KeepTransaction();
            throw;
        }
        LookAtLog();
        ShortenLog(LongestLog);
        Run("BEGIN");
    }

    // BEGIN and COMMIT in a text nest: such a script may be run by somebody who has a transaction open.
    private bool RunTransactionStatement(StatementKind kind)
    {
        switch (kind)
        {
            case StatementKind.Begin: BeginLevel(); return true;
            case StatementKind.Commit when level > 0: EndLevel(level, keep: true); return true;
            case StatementKind.Rollback when level > 0: EndLevel(level, keep: false); return true;
            case StatementKind.Commit: Log.Warn("No transaction to commit"); return true;
            case StatementKind.Rollback: Log.Warn("No transaction to rollback"); return true;
            default: return false;
        }
    }

    private void BeginLevel()
    {
        Run($"SAVEPOINT level{level + 1}");
        if (++level == 1)
            undo = Remember?.Invoke();
    }

    private void EndLevel(int ended, bool keep)
    {
        if (!keep)
        {
            Run($"ROLLBACK TO level{ended}");
            held.RemoveAll(one => one.Level >= ended);
        }
        Run($"RELEASE level{ended}");
        level = ended - 1;
        for (var i = 0; i < held.Count; i++)
            held[i] = (Math.Min(held[i].Level, level), held[i].Work);
        if (level > 0)
            return;
        if (!keep)
            undo?.Invoke();
        undo = null;
        if (!isEnding)
            End();
    }

    // What waited may begin transactions of its own; only after all of it is the outermost one over, and saved.
    private void End()
    {
        isEnding = true;
        try
        {
            while (level == 0 && held.Count > 0)
            {
                var work = held[0].Work;
                held.RemoveAt(0);
                Follow(work);
            }
        }
        finally
        {
            isEnding = false;
        }
        if (level == 0)
            TransactionEnded?.Invoke();
    }

    /// <summary>The change stands, whatever comes of what waited for it.</summary>
    private static void Follow(Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure)
        {
            Log.Fault("[DB] What waited for a change failed", failure);
        }
    }

    private void KeepTransaction()
    {
        if (raw.sqlite3_get_autocommit(Connection) == 0)
            return;
        level = 0;
        held.Clear();
        IsLost = true;
        Run("BEGIN");
        Log.Error("[DB] The changes since the last save were lost.");
        Lost?.Invoke();
    }

    private void Run(string sql)
    {
        var code = raw.sqlite3_exec(Connection, sql);
        if (code != raw.SQLITE_OK)
            throw DatabaseException.Last(Connection, code);
    }
}
