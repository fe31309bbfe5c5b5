namespace KEL;

/// <summary>Statements over a whole table, cut so that the window can draw between the pieces.</summary>
internal static class Slices
{
    private const int RowsPerSlice = 500;

    /// <summary>One call of the statement for each range of ids; its last two values are the range's ends.</summary>
    internal static IEnumerable<Action> Of(string table, string id, string statement, params object?[] values)
    {
        var from = 0L;
        while (Db.ExecuteScalar<long?>(
            $"SELECT MAX({id}) FROM (SELECT {id} FROM {table} WHERE {id} > ? ORDER BY {id} LIMIT {RowsPerSlice})", from) is { } last)
        {
            var (first, end) = (from + 1, last);
            yield return () => Db.Execute(statement, [.. values, first, end]);
            from = last;
        }
    }

    public static void Run(IEnumerable<Action> steps)
    {
        foreach (var step in steps)
            step();
    }
}
