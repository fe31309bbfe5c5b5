using SQLitePCL;

namespace KEL.Data;

// Saves only go into a log beside the file, and from there into the file when the log has grown. It may go into that file as it
// was when the log began: an older or newer one that a backup or another device has put in its place would be ruined. So every
// save has a mark of its own, and tells the one of the file that it builds on.
public sealed partial class DataService
{
    private const string WriteBack = "PRAGMA wal_checkpoint(TRUNCATE)";
    private const string Mark = "user_version", MarkBelow = "application_id";
    private const int OpenAddress = 0x40;
    private const int KeepLogOnClose = 1006;

    /// <summary>In bytes. The file is rewritten every few weeks of the career only: hardly ever while somebody copies it.</summary>
    public const int LongestLog = 32_000_000;

    /// <summary>The file that saves are logged for; none when it is written at once.</summary>
    private (string Path, string Key)? logged;

    private int markInFile;

    /// <summary>The log after the last save, and whether another one has taken its place since: each save makes it longer.</summary>
    private (long Size, string Head) seenLog;
    private bool isForeignLog;

    private static string LogOf(string path) => path + "-wal";

    /// <summary>Saves lie beside the file that aren't written into it yet.</summary>
    public static bool HasLog(string path) => SizeOfLog(path) > 0;

    private static long SizeOfLog(string path) => new FileInfo(LogOf(path)) is { Exists: true, Length: var size } ? size : 0;

    /// <summary>Puts a log aside that was written for another file.</summary>
    private void LeaveForeignLog(string path, string rawKey)
    {
        if (!HasLog(path) || MarkWithoutLog(path, rawKey) is not { } mark)
            return;
        markInFile = mark;
        if (BuildsOn(mark))
            return;
        Log.Warn($"[DB] The log beside \"{Path.GetFileName(path)}\" belongs to another file and is put aside.");
        raw.sqlite3_db_config(Connection, KeepLogOnClose, 1, out _);
        connection!.Dispose();
        Folders.PutAside(LogOf(path));
        OpenConnection(path, rawKey);
    }

    /// <summary>None when the file can't be read alone: then its log may mend it.</summary>
    private static int? MarkWithoutLog(string path, string rawKey)
    {
        using var alone = new DataService(path);
        try
        {
            alone.OpenConnection(AddressOf(new Uri(path)) + "?immutable=1", rawKey, raw.SQLITE_OPEN_READONLY | OpenAddress);
            return alone.Read(Mark);
        }
        catch (DatabaseException)
        {
            return null;
        }
    }

    /// <summary>SQLite takes no other computer's name for one, only as part of the path.</summary>
    private static string AddressOf(Uri file) => file.IsUnc ? $"file:////{file.Host}{file.AbsolutePath}" : file.AbsoluteUri;

    /// <summary>The log's last save is the file's own, or came after it. One that can't be read with the file's key is another file's.</summary>
    private bool BuildsOn(int mark)
    {
        try
        {
            return mark == Read(Mark) || mark == Read(MarkBelow);
        }
        catch (DatabaseException failure) when (failure.Code is raw.SQLITE_NOTADB or raw.SQLITE_CORRUPT)
        {
            return false;
        }
    }

    /// <summary>A file without a log is marked itself.</summary>
    private void BeginLog(string path, string rawKey)
    {
        logged = (path, rawKey);
        if (!HasLog(path))
            markInFile = Read(Mark);
    }

    private void MarkSave()
    {
        if (logged is not { Path: var path })
            return;
        isForeignLog |= SizeOfLog(path) < seenLog.Size;
        Run($"PRAGMA {Mark}={Random.Shared.Next(1, int.MaxValue)}; PRAGMA {MarkBelow}={markInFile}");
    }

    /// <summary>The save stands already: a log that somebody else holds is looked at after the next one.</summary>
    private void LookAtLog()
    {
        if (logged is not { Path: var path } || !HasLog(path))
            return;
        try
        {
            var (size, head) = (SizeOfLog(path), HeadOf(LogOf(path)));
            isForeignLog |= seenLog.Size > 0 && (size <= seenLog.Size || head != seenLog.Head);
            seenLog = (size, head);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[DB] The log can't be looked at: " + failure.Message);
        }
    }

    /// <summary>Other for each log that is begun.</summary>
    private static string HeadOf(string log)
    {
        var head = new byte[32];
        using var file = new FileStream(log, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        return Convert.ToHexString(head.AsSpan(0, file.ReadAtLeast(head, head.Length, throwOnEndOfStream: false)));
    }

    /// <summary>The save stands already: the log may wait for its place in the file.</summary>
    private void ShortenLog(int longest)
    {
        try
        {
            if (logged is { Path: var path } && SizeOfLog(path) > longest)
                WriteLogBack();
        }
        catch (DatabaseException failure)
        {
            Log.Warn("[DB] The log can't be written back yet: " + failure.Message);
        }
    }

    private void WriteLogBack()
    {
        Run(WriteBack);
        markInFile = Read(Mark);
        seenLog = default;
    }

    private int Read(string mark)
    {
        using var script = new Script(Connection, "PRAGMA " + mark);
        var statement = script.At(0)!;
        return statement.Step() ? statement.ReadFirstColumn<int>() : 0;
    }
}
