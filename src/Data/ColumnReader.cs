/*
 * Picks, for each .NET type, the function that turns a SQLite column into a value of that type.
 * The static constructor fills a table of delegates keyed by type; ColumnReader<T> asks For once
 * per T and keeps the answer, so reading rows needs no lookup.
 */
using SQLitePCL;

namespace KEL.Data;

/// <summary>Reads a column that isn't NULL as a T; none for a T that no column can fill.</summary>
internal static class ColumnReader<T>
{
    public static readonly Func<sqlite3_stmt, int, T>? Read = ColumnReader.For<T>();
}

internal static class ColumnReader
{
    private static readonly Dictionary<Type, Delegate> readers = [];

    static ColumnReader()
    {
        Add(Int);
        Add(raw.sqlite3_column_int64);
        // Only 1 is true: 0, 2 and -1 are all false.
        Add((row, i) => raw.sqlite3_column_int64(row, i) == 1);
        Add(raw.sqlite3_column_double);
        Add((row, i) => (float)raw.sqlite3_column_double(row, i));
        Add(Decimal);
        Add(Date);
        // Add takes value types only, so these are entered by hand.
        readers[typeof(string)] = (Func<sqlite3_stmt, int, string>)Text;
        readers[typeof(byte[])] = (Func<sqlite3_stmt, int, byte[]>)Bytes;
        readers[typeof(object)] = (Func<sqlite3_stmt, int, object>)Any;
    }

    public static Func<sqlite3_stmt, int, T>? For<T>()
    {
        var type = Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T);
        // Enums aren't in the table. The boxed value unboxes to the enum or its nullable form, so
        // one lambda serves both.
        if (type.IsEnum)
            return (row, i) => (T)Enum.ToObject(type, raw.sqlite3_column_int64(row, i));
        return (Func<sqlite3_stmt, int, T>?)readers.GetValueOrDefault(typeof(T));
    }

    private static void Add<T>(Func<sqlite3_stmt, int, T> read) where T : struct
    {
        readers[typeof(T)] = read;
        // Needs a wrapper: a delegate returning int can't be cast to one returning int?.
        readers[typeof(T?)] = (Func<sqlite3_stmt, int, T?>)((row, i) => read(row, i));
    }

    // A sum too large for the member stays at the limit: wrapped round, a fortune would read as a debt.
    private static int Int(sqlite3_stmt row, int i) => int.CreateSaturating(raw.sqlite3_column_int64(row, i));

    /// <summary>
    /// Whole numbers skip double, which would round those beyond 2^53.
    /// </summary>
    private static decimal Decimal(sqlite3_stmt row, int i) =>
        raw.sqlite3_column_type(row, i) == raw.SQLITE_INTEGER
            ? raw.sqlite3_column_int64(row, i)
            : (decimal)raw.sqlite3_column_double(row, i);

    // Dates are stored as ticks, but a column that SQLite fills by itself holds a text.
    private static DateTime Date(sqlite3_stmt row, int i) =>
        raw.sqlite3_column_type(row, i) == raw.SQLITE_TEXT
            ? DateTime.TryParse(Text(row, i), out var date) ? date : default
            : new DateTime(raw.sqlite3_column_int64(row, i));

    private static string Text(sqlite3_stmt row, int i) => raw.sqlite3_column_text(row, i).utf8_to_string();

    /// <summary>
    /// Copied, since SQLite's own memory is valid only until the statement moves on.
    /// </summary>
    private static byte[] Bytes(sqlite3_stmt row, int i) => raw.sqlite3_column_blob(row, i).ToArray();

    private static object Any(sqlite3_stmt row, int i)
    {
        switch (raw.sqlite3_column_type(row, i))
        {
            case raw.SQLITE_INTEGER: return Int(row, i);
            case raw.SQLITE_FLOAT: return raw.sqlite3_column_double(row, i);
            case raw.SQLITE_BLOB: return Bytes(row, i);
        }
        var text = Text(row, i);
        // Narrowest type first: "12" gives int 12, "1.5" a float.
        if (int.TryParse(text, out var whole))
            return whole;
        // "1e39" is infinite as a float, so it falls through to double.
        if (float.TryParse(text, out var real) && float.IsFinite(real))
            return real;
        if (double.TryParse(text, out var large))
            return large;
        return text;
    }
}
