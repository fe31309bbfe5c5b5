/*
 * Builds INSERT and UPDATE statements from a fixed list of column names and reads the values from
 * a record by reflection. Names, placeholders and values all follow the order of that list, which
 * keeps each value with its column.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace KEL;

/// <summary>Writes a record's members into the columns of their names.</summary>
internal sealed class RecordColumns(params string[] columns)
{
    private static readonly ConcurrentDictionary<(Type, string), PropertyInfo> members = new();

    private readonly string names = string.Join(", ", columns);
    private readonly string places = string.Join(", ", columns.Select(_ => "?"));
    private readonly string assignments = string.Join(", ", columns.Select(column => column + " = ?"));

    public object?[] Of(object record) => [.. columns.Select(column => Member(record.GetType(), column).GetValue(record))];

    public void Insert(DataService database, string table, object record) =>
        database.Execute($"INSERT INTO {table} ({names}) VALUES ({places})", Of(record));

    /// <summary>
    /// The id comes last because its placeholder follows those of the assignments: two columns make
    /// three values.
    /// </summary>
    public void Update(DataService database, string table, string key, object id, object record) =>
        database.Execute($"UPDATE {table} SET {assignments} WHERE {key} = ?", [.. Of(record), id]);

    /// <summary>
    /// Found properties are kept per type and column. Case is ignored, and a column without a
    /// public instance property throws.
    /// </summary>
    private static PropertyInfo Member(Type record, string column) => members.GetOrAdd((record, column), static wanted =>
        wanted.Item1.GetProperty(wanted.Item2, BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase)
        ?? throw new ArgumentException($"{wanted.Item1.Name} has no member {wanted.Item2}."));
}
