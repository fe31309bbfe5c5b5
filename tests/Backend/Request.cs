using System.IO.Compression;
using System.Text;
using System.Text.Json.Nodes;
using System.Web;

namespace KEL.Backend;

/// <summary>One request as the server got it.</summary>
public sealed class Request
{
    private readonly Dictionary<string, string> headers = new(StringComparer.OrdinalIgnoreCase);

    public string Method { get; private init; } = "";

    /// <summary>The whole address, without its query.</summary>
    public string Address { get; private init; } = "";

    /// <summary>Method and path as a route names them: "POST /users/sync".</summary>
    public string Line => $"{Method} {(Address.StartsWith(TestServer.Address, StringComparison.Ordinal) ? Address[TestServer.Address.Length..] : Address)}";

    /// <summary>What stands in the query, and what the route's placeholders stand for: <c>Values["id"]</c>. Empty for an unknown name.</summary>
    public Names Values { get; } = new();

    /// <summary>Unpacked.</summary>
    public byte[] Bytes { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>The body's object; an empty one where the body is no JSON object.</summary>
    public JsonObject Body { get; private set; } = [];

    /// <summary>Whose token came along.</summary>
    public CloudUser? User { get; internal set; }

    /// <summary>Empty when it didn't come.</summary>
    public string Header(string name) => headers.GetValueOrDefault(name, "");

    internal string IdempotencyKey => Header("Idempotency-Key") + Header("X-Idempotency-Key") + Body["idempotency_key"];

    internal static async Task<Request> Read(HttpRequestMessage message)
    {
        var request = new Request { Method = message.Method.Method, Address = message.RequestUri!.GetLeftPart(UriPartial.Path) };
        var query = HttpUtility.ParseQueryString(message.RequestUri.Query);
        foreach (var name in query.AllKeys.OfType<string>())
            request.Values[name] = query[name] ?? "";
        foreach (var (name, values) in message.Headers.Concat(message.Content?.Headers ?? Enumerable.Empty<KeyValuePair<string, IEnumerable<string>>>()))
            request.headers[name] = string.Join(", ", values);
        if (message.Content is null)
            return request;
        request.Bytes = await message.Content.ReadAsByteArrayAsync();
        if (request.Header("Content-Encoding") == "gzip")
            request.Bytes = Unpack(request.Bytes);
        if (request.Header("Content-Type").StartsWith("application/json", StringComparison.Ordinal))
            request.Body = JsonNode.Parse(request.Bytes) as JsonObject ?? [];
        return request;
    }

    private static byte[] Unpack(byte[] packed)
    {
        using var zip = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress);
        var plain = new MemoryStream();
        zip.CopyTo(plain);
        return plain.ToArray();
    }

    public sealed class Names
    {
        private readonly Dictionary<string, string> values = [];

        public string this[string name]
        {
            get => values.GetValueOrDefault(name, "");
            internal set => values[name] = value;
        }
    }
}
