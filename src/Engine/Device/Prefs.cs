using System.Text.Json;

namespace KEL.Engine;

/// <summary>Numbers and texts by exact key, one store for the installation. A write shows at once and is durable after <see cref="Save"/>.</summary>
public static class Prefs
{
    private static Dictionary<string, JsonElement>? held;
    private static string heldPath = "";

    private static string FilePath => $"{Folders.Data}/preferences.json";

    private static Dictionary<string, JsonElement> Values
    {
        get
        {
            if (held is null || heldPath != FilePath)
            {
                heldPath = FilePath;
                held = Load(heldPath);
            }
            return held;
        }
    }

    public static int Int(string key, int missing = 0) =>
        Values.TryGetValue(key, out var value) && value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out var number) ? number : missing;

    public static string Text(string key, string missing = "") =>
        Values.TryGetValue(key, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : missing;

    public static void Set(string key, int v) => Values[key] = JsonSerializer.SerializeToElement(v);

    public static void Set(string key, string v) => Values[key] = JsonSerializer.SerializeToElement(v ?? "");

    public static bool Has(string key) => Values.ContainsKey(key);

    public static void Delete(string key) => Values.Remove(key);

    public static void Save()
    {
        if (held is null)
            return;
        try
        {
            // Written beside and swapped: a crash leaves the old file or the new one, never half of one.
            var beside = heldPath + ".new";
            using (var file = File.Create(beside))
            {
                JsonSerializer.Serialize(file, held);
                file.Flush(flushToDisk: true);
            }
            File.Move(beside, heldPath, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Until the game ends the preferences count all the same, so nobody who sets one has to fail.
            Log.Error($"The preferences can't be saved: {error.Message}");
        }
    }

    /// <summary>Reads the file anew at the next use, as after a start.</summary>
    internal static void Forget() => held = null;

    /// <summary>A text that was cut in the middle of a character can't be read at all.</summary>
    private static bool IsReadable(JsonElement value)
    {
        try
        {
            return value.ValueKind != JsonValueKind.String || value.GetString() is not null;
        }
        catch (InvalidOperationException)
        {
            return false;
        }
    }

    private static Dictionary<string, JsonElement> Load(string path)
    {
        if (!File.Exists(path))
            return [];
        try
        {
            var values = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllBytes(path)) ?? [];
            return values.Where(entry => IsReadable(entry.Value)).ToDictionary();
        }
        catch (JsonException error)
        {
            Log.Error($"The preferences can't be read and start anew: {error.Message}");
            File.Move(path, path + ".damaged", overwrite: true);
            return [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences can't be opened and start anew: {error.Message}");
            return [];
        }
    }
}
