using System.Reflection;
using SQLitePCL;

namespace KEL.Data;

/// <summary>Puts one column of the current row into a record.</summary>
internal delegate void ColumnSetter<in T>(T record, sqlite3_stmt row, int column);

/// <summary>Knows which member of a record a column belongs to: the one of the same name, ignoring case.</summary>
internal static class RowMapper<T>
{
    private static readonly Dictionary<string, ColumnSetter<T>> setters = new(StringComparer.OrdinalIgnoreCase);

    static RowMapper()
    {
        if (typeof(T).IsValueType)
            return;
        var make = typeof(RowMapper<T>).GetMethod(nameof(Make), BindingFlags.NonPublic | BindingFlags.Static)!;
        foreach (var member in typeof(T).GetProperties(BindingFlags.Public | BindingFlags.Instance))
        {
            if (member.GetGetMethod() is null || member.GetSetMethod() is null || member.GetIndexParameters().Length > 0)
                continue;
            if (make.MakeGenericMethod(member.PropertyType).Invoke(null, [member]) is ColumnSetter<T> setter)
                setters.TryAdd(member.Name, setter);
        }
    }

    public static ColumnSetter<T>? Setter(string column) => setters.GetValueOrDefault(column);

    private static ColumnSetter<T>? Make<TValue>(PropertyInfo member)
    {
        if (ColumnReader<TValue>.Read is not { } read)
            return null;
        var set = member.GetSetMethod()!.CreateDelegate<Action<T, TValue>>();
        return (record, row, column) => set(record, read(row, column));
    }
}
