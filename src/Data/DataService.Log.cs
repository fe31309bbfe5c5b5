using SQLitePCL;

namespace KEL.Data;

// A killed process leaves the log of its last saves beside the file. It may go into that file only: another one that was put
// in its place, such as a backup, would be ruined. So each opening gives file and log a mark of its own with its saves.
public sealed partial class DataService
{
    private const string WriteBack = "PRAGMA wal_checkpoint(TRUNCATE)";
    private const int OpenAddress = 0x40;
    private const int KeepLogOnClose = 1006;

    private int ownMark, markInFile;

    private static string LogOf(string path) => path + "-wal";
    private static string ForeignLogOf(string path) => path + "-wal.old";

    /// <summary>Saves lie beside the file that aren't written into it yet.</summary>
    public static bool HasLog(string path) => new FileInfo(LogOf(path)) is { Exists: true, Length: > 0 };

    /// <summary>Puts a log aside that was written for another file.</summary>
    private void LeaveForeignLog(string path, string rawKey)
    {
        if (!HasLog(path) || MarkWithoutLog(path, rawKey) is not { } mark || mark == Read("user_version") || mark == Read("application_id"))
            return;
        Log.Warn($"[DB] The log beside \"{Path.GetFileName(path)}\" belongs to another file and is put aside.");
        raw.sqlite3_db_config(Connection, KeepLogOnClose, 1, out _);
        connection!.Dispose();
        File.Move(LogOf(path), ForeignLogOf(path), overwrite: true);
        OpenConnection(path, rawKey);
    }

    /// <summary>None when the file can't be read alone: then its log may mend it.</summary>
    private static int? MarkWithoutLog(string path, string rawKey)
    {
        using var alone = new DataService(path);
        try
        {
            alone.OpenConnection(new Uri(path).AbsoluteUri + "?immutable=1", rawKey, raw.SQLITE_OPEN_READONLY | OpenAddress);
            return alone.Read("user_version");
        }
        catch (DatabaseException)
        {
            return null;
        }
    }

    private void BeginMark()
    {
        markInFile = Read("user_version");
        ownMark = Random.Shared.Next(1, int.MaxValue);
    }

    private void Mark()
    {
        if (ownMark != 0)
            Run($"PRAGMA user_version={ownMark}; PRAGMA application_id={markInFile}");
    }

    /// <summary>The first save goes into the file at once, so that the file has its mark too.</summary>
    private void MarkFile()
    {
        if (markInFile == ownMark)
            return;
        try
        {
            Run(WriteBack);
            markInFile = ownMark;
        }
        catch (DatabaseException failure)
        {
            Log.Warn("[DB] The log can't be written back yet: " + failure.Message);
        }
    }

    private int Read(string mark)
    {
        using var script = new Script(Connection, "PRAGMA " + mark);
        var statement = script.At(0)!;
        return statement.Step() ? statement.ReadFirstColumn<int>() : 0;
    }
}
