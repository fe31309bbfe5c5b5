using System.Runtime.InteropServices;
using SQLitePCL;

namespace KEL.Data;

// Some systems let anybody delete or replace a file that is open. It can still be written then, but nobody finds it again.
public sealed partial class DataService
{
    private const int HasMoved = 20;

    /// <summary>The running career's file isn't the one any more that has its name, or its log isn't.</summary>
    public bool IsReplaced => logged is { Path: var path } && (isForeignLog || !HasLog(path) && Read(Mark) != markInFile
        || sqlite3_file_control(Connection, null, HasMoved, out var isMoved) == raw.SQLITE_OK && isMoved != 0);

    /// <summary>Writes all that was saved into another file, which has the same key.</summary>
    public void CopyTo(string target)
    {
        DeleteWithCompanions(target);
        using var copy = new DataService(target);
        copy.OpenConnection(target, logged!.Value.Key);
        using var backup = raw.sqlite3_backup_init(copy.Connection, "main", Connection, "main");
        var code = raw.sqlite3_backup_step(backup, -1);
        if (code != raw.SQLITE_DONE)
            throw DatabaseException.Last(copy.Connection, code);
    }

    [DllImport("sqlite3mc")]
    private static extern int sqlite3_file_control(sqlite3 connection, string? database, int question, out int answer);
}
