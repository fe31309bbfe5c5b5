/*
 * Keeps flags as text, where fetched values replace defaults, and parses them at each read.
 */
namespace KEL.Backend;

/// <summary>The operator's values; the game's own where there is none.</summary>
public sealed class TestFlags : IFlags
{
    private readonly Dictionary<string, string> values = [];

    public Dictionary<string, string> Remote { get; } = [];
    public TimeSpan FetchAgainAfter { get; set; }

    public void SetDefaults(IReadOnlyDictionary<string, object> defaults)
    {
        // Adds only missing keys, so defaults that are set after a fetch don't undo it.
        foreach (var (key, value) in defaults)
            values.TryAdd(key, $"{value}");
    }

    public Task<bool> FetchAndActivate()
    {
        // Merges: a key that was taken out of Remote keeps the value it last had.
        foreach (var (key, value) in Remote)
            values[key] = value;
        return Task.FromResult(Remote.Count > 0);
    }

    public string Text(string key) => values.GetValueOrDefault(key, "");
    public bool Bool(string key) => bool.TryParse(Text(key), out var value) && value;
    public double Number(string key) => double.TryParse(Text(key), out var value) ? value : 0;
}
