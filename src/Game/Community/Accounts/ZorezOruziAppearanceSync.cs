using System.Text.Json;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>Decides whether the platform must be told how the artist looks, so that no look is sent twice.</summary>
public sealed class ZorezOruziAppearanceSync
{
    private const int LongestValue = 96;
    private const int MostRemembered = 64;

    private static readonly string[] Keys =
    [
        "top", "eyes", "hair", "shoes", "bottom", "gender", "eyebase", "bodyType", "eyeColor",
        "topColor", "hairColor", "modelType", "shoesColor", "bottomColor", "skinMaterial"
    ];

    private readonly Dictionary<string, string> acknowledged = [];
    private readonly Dictionary<string, Upload> pending = [];

    /// <param name="Scope">For which account and career.</param>
    /// <param name="Json">The body to send.</param>
    public sealed record Upload(string Scope, string Json);

    /// <summary>What of a look may go out; none when it can't be drawn from that.</summary>
    public static JsonObject? Capture(JsonObject? appearance)
    {
        if (appearance is null)
            return null;
        var captured = new JsonObject();
        foreach (var key in Keys)
        {
            if (appearance[key] is JsonValue value && value.TryGetValue(out string? text) && IsPlain(text))
                captured[key] = text;
        }
        if (!captured.ContainsKey("bodyType"))
            return null;
        captured["modelType"] = "Artist";
        return captured;
    }

    /// <returns>Whether there is something to send. It must then be told how that ended: <see cref="Complete"/>.</returns>
    public bool TryBegin(string? uid, string? environment, string? localCareer, string? studioCareer, JsonObject? appearance, out Upload? upload)
    {
        upload = null;
        if (string.IsNullOrEmpty(uid) || string.IsNullOrEmpty(environment) || !Guid.TryParse(localCareer, out var local) || !Guid.TryParse(studioCareer, out var studio))
            return false;
        if (Capture(appearance) is not { } look)
            return false;
        var scope = JsonSerializer.Serialize(new[] { uid, environment, $"{local}", $"{studio}" }, Json.Plain);
        var body = new JsonObject { ["game_id"] = $"{studio}", ["artist_key"] = "player", ["version"] = 1, ["appearance"] = look }.ToJsonString(Json.Plain);
        if (pending.ContainsKey(scope) || acknowledged.GetValueOrDefault(scope) == body)
            return false;
        pending[scope] = upload = new(scope, body);
        return true;
    }

    public void Complete(Upload upload, bool confirmed)
    {
        if (!ReferenceEquals(pending.GetValueOrDefault(upload.Scope), upload))
            return;
        pending.Remove(upload.Scope);
        if (!confirmed)
            return;
        if (acknowledged.Count >= MostRemembered)
            acknowledged.Clear();
        acknowledged[upload.Scope] = upload.Json;
    }

    public void Clear()
    {
        acknowledged.Clear();
        pending.Clear();
    }

    private static bool IsPlain(string? text) => !string.IsNullOrWhiteSpace(text) && text.Length <= LongestValue
        && text.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is ' ' or '-' or '.' or '_');
}
