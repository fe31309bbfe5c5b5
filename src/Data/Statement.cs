/*
 * Wraps one prepared SQLite statement for repeated use. A run goes Bind, then Step until it
 * returns false, with ReadRow or ReadFirstColumn after each Step that returned true, and Reset
 * before the next Bind, since SQLite refuses new values while a run is under way. Refusals by
 * SQLite surface as a DatabaseException built from the connection's last error. ReadRow fills
 * records through setters that are looked up once and kept until the record type or the compiled
 * form changes.
 */
using System.Text.RegularExpressions;
using SQLitePCL;

namespace KEL.Data;

internal enum StatementKind { Plain, Begin, Commit, Rollback, OutsideTransaction }

/// <summary>One compiled statement: takes values, steps through its rows, and is used again.</summary>
internal sealed partial class Statement(sqlite3 connection, sqlite3_stmt handle) : IDisposable
{
    /// <summary>
    /// Number of the SQLite counter that grows when a statement is compiled again after a schema
    /// change.
    /// </summary>
    private const int TimesRecompiled = 5;

    private Delegate?[] setters = [];
    /// <summary>
    /// What the setters array was built for; both parts must match before it is cast and used
    /// again.
    /// </summary>
    private (Type? Record, int Recompiled) settersFor;

    public StatementKind Kind { get; } = KindOf(raw.sqlite3_sql(handle).utf8_to_string());

    /// <summary>Values go to the parameters in order: those too many are ignored, parameters without one are NULL.</summary>
    public void Bind(object?[] values)
    {
        // A reset keeps the old values, so without this a parameter left without a value would
        // repeat the one from the previous run.
        raw.sqlite3_clear_bindings(handle);
        var count = Math.Min(values.Length, raw.sqlite3_bind_parameter_count(handle));
        for (var i = 0; i < count; i++)
        {
            // SQLite counts parameters from 1, the array from 0.
            var code = Bind(i + 1, values[i]);
            if (code != raw.SQLITE_OK)
                throw DatabaseException.Last(connection, code);
        }
    }

    /// <summary>True when a row stands ready, false when the statement has finished.</summary>
    public bool Step()
    {
        var code = raw.sqlite3_step(handle);
        return code switch
        {
            raw.SQLITE_ROW => true,
            raw.SQLITE_DONE => false,
            _ => throw DatabaseException.Last(connection, code),
        };
    }

    /// <summary>The current row as a record; a number, text or flag is its first column.</summary>
    public T ReadRow<T>()
    {
        // A type with a column reader is a single value; anything else is created empty and filled
        // column by column.
        if (ColumnReader<T>.Read is not null)
            return ReadFirstColumn<T>()!;
        var row = Activator.CreateInstance<T>();
        var columns = Setters<T>();
        for (var i = 0; i < columns.Length; i++)
        {
            // A column without a matching member is skipped, and NULL leaves the member as the
            // constructor set it.
            if (columns[i] is { } set && raw.sqlite3_column_type(handle, i) != raw.SQLITE_NULL)
                set(row, handle, i);
        }
        return row;
    }

    /// <summary>
    /// NULL becomes the default of T, so 0 for an int. T must have a column reader, which ReadRow
    /// checks before it calls this.
    /// </summary>
    public T? ReadFirstColumn<T>() =>
        raw.sqlite3_column_type(handle, 0) == raw.SQLITE_NULL ? default : ColumnReader<T>.Read!(handle, 0);

    public void Reset() => raw.sqlite3_reset(handle);

    public void Dispose() => handle.Dispose();

    /// <summary>A changed table makes the statement compile again, and its columns may be others then.</summary>
    private ColumnSetter<T>?[] Setters<T>()
    {
        // The final 0 reads the counter without clearing it; clearing would let a later
        // recompilation look like the known state and keep setters for the wrong columns.
        var wanted = (typeof(T), raw.sqlite3_stmt_status(handle, TimesRecompiled, 0));
        if (settersFor == wanted)
            return (ColumnSetter<T>?[])setters;

        setters = new ColumnSetter<T>?[raw.sqlite3_column_count(handle)];
        for (var i = 0; i < setters.Length; i++)
        {
            setters[i] = RowMapper<T>.Setter(raw.sqlite3_column_name(handle, i).utf8_to_string());
        }
        settersFor = wanted;
        return (ColumnSetter<T>?[])setters;
    }

    /// <summary>
    /// Dates are stored as ticks, without their kind, and decimals as doubles, with a double's
    /// precision. Enums go in as their number; a ulong beyond the range of long throws an
    /// OverflowException.
    /// </summary>
    private int Bind(int index, object? value) => value switch
    {
        null or DBNull => raw.sqlite3_bind_null(handle, index),
        string text => raw.sqlite3_bind_text(handle, index, text),
        int number => raw.sqlite3_bind_int(handle, index, number),
        long number => raw.sqlite3_bind_int64(handle, index, number),
        bool flag => raw.sqlite3_bind_int(handle, index, flag ? 1 : 0),
        float number => raw.sqlite3_bind_double(handle, index, number),
        double number => raw.sqlite3_bind_double(handle, index, number),
        decimal number => raw.sqlite3_bind_double(handle, index, (double)number),
        DateTime moment => raw.sqlite3_bind_int64(handle, index, moment.Ticks),
        Enum or byte or sbyte or short or ushort or uint or ulong => raw.sqlite3_bind_int64(handle, index, Convert.ToInt64(value)),
        byte[] bytes => raw.sqlite3_bind_blob(handle, index, bytes),
        _ => throw new NotSupportedException($"A database value can't be a {value.GetType().Name}."),
    };

    /// <summary>
    /// ROLLBACK TO only returns to a savepoint and leaves the transaction open, so it counts as
    /// Plain. Text without any word is Plain too.
    /// </summary>
    private static StatementKind KindOf(string sql)
    {
        var first = FirstWords().Match(sql);
        return first.Groups["word"].Value.ToUpperInvariant() switch
        {
            "BEGIN" => StatementKind.Begin,
            "COMMIT" or "END" => StatementKind.Commit,
            "ROLLBACK" when !first.Groups["to"].Success => StatementKind.Rollback,
            "VACUUM" or "DETACH" => StatementKind.OutsideTransaction,
            "PRAGMA" when first.Groups["journal"].Success => StatementKind.OutsideTransaction,
            _ => StatementKind.Plain,
        };
    }

    [GeneratedRegex(@"^(\s|--[^\n]*(\n|$)|/\*.*?\*/)*(?<word>\w+)(\s+TRANSACTION)?(?<to>\s+TO\b)?(?<journal>\s+(\w+\.)?(journal_mode|wal_checkpoint)\b)?",
        RegexOptions.IgnoreCase | RegexOptions.Singleline | RegexOptions.CultureInvariant)]
    private static partial Regex FirstWords();
}
