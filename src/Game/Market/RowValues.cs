namespace KEL;

/// <summary>The columns of a wide row with their values, for one INSERT or UPDATE.</summary>
internal sealed class RowValues
{
    private readonly List<string> columns = [];
    private readonly List<object?> values = [];

    public IReadOnlyList<string> Columns => columns;
    public object?[] Values => [.. values];
    public string Assignments => string.Join(", ", columns.Select(column => column + " = ?"));

    public void Add(string column, object? value)
    {
        columns.Add(column);
        values.Add(value);
    }

    public void InsertInto(DataService database, string table) => database.Execute(
        $"INSERT INTO {table} ({string.Join(", ", columns)}) VALUES ({string.Join(", ", columns.Select(_ => "?"))})", Values);
}
