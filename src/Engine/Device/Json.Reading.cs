using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace KEL.Engine;

/// <summary>Reads what comes from the web. Empty entries of lists are left out, and of members that come twice the last one holds.</summary>
public static partial class Json
{
    /// <summary>Fails with a <see cref="JsonException"/> when the text is no such record.</summary>
    public static T? Read<T>(string text, JsonSerializerOptions? format = null) => Parse(text).Deserialize<T>(format ?? Plain);

    /// <summary>Fails with a <see cref="JsonException"/> when the text is no JSON.</summary>
    public static JsonNode? Parse(string text) => Clean(JsonSerializer.Deserialize<JsonElement>(text, Plain));

    private static JsonNode? Clean(JsonElement part)
    {
        switch (part.ValueKind)
        {
            case JsonValueKind.Object:
                var members = new JsonObject();
                foreach (var member in part.EnumerateObject())
                    members[member.Name] = Clean(member.Value);
                return members;
            case JsonValueKind.Array:
                return new JsonArray([.. part.EnumerateArray().Select(Clean).Where(entry => entry is not null)]);
            case JsonValueKind.Null or JsonValueKind.Undefined:
                return null;
            case JsonValueKind.String when part.GetRawText() is var text && Escapes().Replace(text, "$1") is var whole && whole != text:
                // Whoever cut the text has left half a character at its end.
                return Clean(JsonSerializer.Deserialize<JsonElement>(whole));
            default:
                return JsonValue.Create(part);
        }
    }

    /// <summary>Whole characters and other escapes, which stay, and halves.</summary>
    [GeneratedRegex(@"(\\u[dD][89abAB][\da-fA-F]{2}\\u[dD][c-fC-F][\da-fA-F]{2}|\\[^u])|\\u[dD][89a-fA-F][\da-fA-F]{2}")]
    private static partial Regex Escapes();
}
