/*
 * Reads and writes nullable counts so that no digit is lost in programs that keep numbers as
 * doubles. Small counts travel as JSON numbers, larger ones as decimal strings, and negative ones
 * are refused both ways.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace KEL;

/// <summary>Counts that may be larger than other programs' numbers can hold: those travel as texts.</summary>
public sealed class ZorezOruziExactInt64Converter : JsonConverter<long?>
{
    public const long MaximumSafeJsonInteger = 9007199254740991;

    public override long? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        // Each form brings its own limit: 9007199254740992 fails as a number but passes as a
        // string. The raw text is kept, so that 1.0 and 1e3 fail the check below.
        var (text, most) = reader.TokenType switch
        {
            JsonTokenType.String => (reader.GetString(), long.MaxValue),
            JsonTokenType.Number => (JsonElement.ParseValue(ref reader).GetRawText(), MaximumSafeJsonInteger),
            _ => (null, 0),
        };
        if (IsCanonical(text) && long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var count) && count <= most)
            return count;
        throw new JsonException("Career counts require a safe nonnegative JSON integer or canonical Int64 decimal string.");
    }

    public override void Write(Utf8JsonWriter writer, long? value, JsonSerializerOptions options)
    {
        if (value is not { } count)
            writer.WriteNullValue();
        else if (count < 0)
            throw new JsonException("Career counts must be nonnegative Int64 values.");
        else if (count <= MaximumSafeJsonInteger)
            writer.WriteNumberValue(count);
        else
            writer.WriteStringValue(count.ToString());
    }

    /// <summary>
    /// Accepts "0" and "42" but not "", "+5" or "007". Nineteen digits can still overflow, which
    /// TryParse catches.
    /// </summary>
    private static bool IsCanonical(string? text) => text is { Length: > 0 and <= 19 } && text.All(char.IsAsciiDigit) && (text[0] != '0' || text == "0");
}
