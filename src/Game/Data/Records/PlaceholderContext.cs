namespace KEL;

/// <summary>The values that belong to one event: its texts are filled with them, its outcomes act on them.</summary>
public class PlaceholderContext
{
    public PlaceholderContext() { }

    public PlaceholderContext(IEnumerable<KeyValuePair<string, string>> texts) => Values = texts.ToDictionary(text => text.Key, object? (text) => text.Value);

    public Dictionary<string, object?> Values { get; set; } = [];

    public void SetValue(string key, object? value) => Values[key] = value;

    public T? GetValue<T>(string key) => Values.GetValueOrDefault(key) switch
    {
        null => default,
        T value => value,
        _ => throw new InvalidOperationException($"Requested type does not match stored type for key '{key}'.")
    };

    /// <summary>A value as texts show it.</summary>
    internal static string TextOf(object? value) => value switch { null => "", MediaOutlets outlet => outlet.media ?? "", _ => value.ToString() ?? "" };
}
