namespace KEL;

public static class StringExtensions
{
    public static bool ContainsInsensitive(this string? source, string value) =>
        source is not null && source.Contains(value, StringComparison.OrdinalIgnoreCase);
}
