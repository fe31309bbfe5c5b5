using System.Text.Json;
using System.Text.Json.Serialization;

namespace KEL;

/// <summary>An object that a state file holds as a text of JSON.</summary>
internal sealed class JsonText<T> : JsonConverter<T> where T : class, new()
{
    public override bool HandleNull => true;

    public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.GetString() is { Length: > 0 } json ? JsonSerializer.Deserialize<T>(json, Json.Plain) ?? new T() : new T();

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
        writer.WriteStringValue(JsonSerializer.Serialize(value, Json.Plain));
}

/// <summary>A colour that a state file holds as hexadecimal digits; white when there are none.</summary>
internal sealed class ColourText : JsonConverter<Rgba>
{
    public override bool HandleNull => true;

    public override Rgba Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        HexColor.Read(reader.GetString() ?? "") ?? Rgba.White;

    public override void Write(Utf8JsonWriter writer, Rgba value, JsonSerializerOptions options) =>
        writer.WriteStringValue(HexColor.WriteWithAlpha(value));
}
