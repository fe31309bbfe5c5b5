using System.Net;
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace KEL.Backend;

/// <summary>What the server says. A route may also return any object, which becomes its JSON; none becomes "{}".</summary>
public sealed record Answer(int Status, byte[] Bytes, string Type = "application/json")
{
    public Dictionary<string, string> Headers { get; } = [];

    /// <summary>The error body that all clients of the game understand.</summary>
    /// <param name="more">Members that also belong into "error", such as <c>new() { ["accepted"] = false }</c>.</param>
    public static Answer Refuse(int status, string code, string message = "", JsonObject? more = null)
    {
        var error = new JsonObject { ["code"] = code, ["message"] = message };
        foreach (var (name, value) in more ?? [])
            error[name] = value?.DeepClone();
        return Of(new JsonObject { ["code"] = code, ["message"] = message, ["error"] = error }, status);
    }

    public static Answer Of(object? body, int status = 200) => body as Answer ?? new Answer(status,
        body is string text ? Encoding.UTF8.GetBytes(text) : JsonSerializer.SerializeToUtf8Bytes(body ?? new JsonObject(), Json.Plain));

    internal HttpResponseMessage Message()
    {
        var message = new HttpResponseMessage((HttpStatusCode)Status) { Content = new ByteArrayContent(Bytes) };
        message.Content.Headers.ContentType = MediaTypeHeaderValue.Parse(Type);
        foreach (var (name, value) in Headers)
            message.Headers.TryAddWithoutValidation(name, value);
        return message;
    }
}
