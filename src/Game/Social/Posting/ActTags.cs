namespace KEL;

/// <summary>Acts that a post speaks of: their names, each behind an "@".</summary>
public static class ActTags
{
    /// <summary>Every act of the career, ready to be written.</summary>
    public static List<string> All() => [.. Db.Query<Bands>("SELECT name FROM bands ORDER BY name").Select(act => "@" + act.name).Distinct()];

    /// <summary>The tags in a text, in its order. Words may follow a name; of two that begin alike the longer one holds.</summary>
    public static List<string> In(string text, IReadOnlyCollection<string> known)
    {
        var found = new List<string>();
        for (var at = text.IndexOf('@'); at >= 0; at = text.IndexOf('@', at + 1))
        {
            var rest = text.AsMemory(at);
            var tag = known.Where(tag => rest.Span.StartsWith(tag) && (rest.Length == tag.Length || !char.IsLetterOrDigit(rest.Span[tag.Length]))).MaxBy(tag => tag.Length);
            if (tag is not null && !found.Contains(tag)) found.Add(tag);
        }
        return found;
    }
}
