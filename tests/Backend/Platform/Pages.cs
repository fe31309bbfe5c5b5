namespace KEL.Backend;

/// <summary>Hands out long lists in pages. A cursor knows the list that it goes on with.</summary>
internal sealed class Pages
{
    private readonly Dictionary<string, object> rest = [];

    /// <returns>The page, and the cursor of the next one or none.</returns>
    public (T[] Items, string? Next) Take<T>(IEnumerable<T> all, string cursor, int size = 20)
    {
        var list = rest.GetValueOrDefault(cursor) as List<T> ?? all.ToList();
        if (list.Count <= size)
            return (list.ToArray(), null);
        var next = $"{Guid.NewGuid()}";
        rest[next] = list.Skip(size).ToList();
        return (list.Take(size).ToArray(), next);
    }

    /// <summary>An old cursor that the server has forgotten.</summary>
    public bool IsUnknown(string cursor) => cursor != "" && !rest.ContainsKey(cursor);

    public void Forget() => rest.Clear();
}
