using System.Diagnostics.CodeAnalysis;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace KEL.Engine;

/// <summary>The two ways in which the game writes JSON.</summary>
public static partial class Json
{
    /// <summary>Everything by its name, nulls written.</summary>
    public static JsonSerializerOptions Plain { get; } = Make();

    /// <summary>Records of the engine's kind: texts that are null are written as "".</summary>
    public static JsonSerializerOptions Records { get; } = MakeRecords();

    /// <summary>A record that leaves out what it doesn't know.</summary>
    public interface IPartlyWritten
    {
        bool Writes(string member);
    }

    /// <summary>The body of a web request; none for null.</summary>
    [return: NotNullIfNotNull(nameof(data))]
    public static StringContent? Body(object? data, JsonSerializerOptions? format = null) =>
        data is null ? null : new StringContent(JsonSerializer.Serialize(data, format ?? Plain), Encoding.UTF8, "application/json");

    private static JsonSerializerOptions Make() => new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString | JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { LeaveOut } },
    };

    private static void LeaveOut(JsonTypeInfo record)
    {
        if (!record.Type.IsAssignableTo(typeof(IPartlyWritten)))
            return;
        foreach (var member in record.Properties)
            member.ShouldSerialize = (thing, _) => ((IPartlyWritten)thing).Writes(member.Name);
    }

    private static JsonSerializerOptions MakeRecords()
    {
        var options = Make();
        options.Converters.Add(new EmptyForNull());
        return options;
    }

    private sealed class EmptyForNull : JsonConverter<string>
    {
        public override bool HandleNull => true;

        public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetString() ?? "";

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value ?? "");
    }
}
