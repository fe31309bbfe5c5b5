using SQLitePCL;

namespace KEL.Data;

/// <summary>A statement or an opening that the database refused, with its result code and message.</summary>
public class DatabaseException(int code, string message) : Exception(message)
{
    public int Code { get; } = code;

    /// <summary>The file is lost or no longer what was written, and not only in use or locked.</summary>
    public bool IsDamage => Code is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB or raw.SQLITE_NOTFOUND or raw.SQLITE_IOERR;

    internal bool IsSilentConstraint => Code == raw.SQLITE_CONSTRAINT && this is not NotNullException;

    internal static DatabaseException Last(sqlite3 connection, int code)
    {
        var message = raw.sqlite3_errmsg(connection).utf8_to_string();
        return raw.sqlite3_extended_errcode(connection) == raw.SQLITE_CONSTRAINT_NOTNULL
            ? new NotNullException(message)
            : new DatabaseException(code, message);
    }
}

/// <summary>A row that lacks a value its table insists on.</summary>
public sealed class NotNullException(string message) : DatabaseException(raw.SQLITE_CONSTRAINT, message);
