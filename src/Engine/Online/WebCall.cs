using System.IO.Compression;
using System.Net;
using System.Text;

namespace KEL.Engine;

/// <summary>One web request. It never fails with an exception: read how it ended from its properties.</summary>
public sealed class WebCall : IDisposable
{
    private static readonly HttpClient following = new(MakeHandler(redirects: true)) { Timeout = System.Threading.Timeout.InfiniteTimeSpan };
    private static readonly HttpClient staying = new(MakeHandler(redirects: false)) { Timeout = System.Threading.Timeout.InfiniteTimeSpan };

    private const float LongestCall = 300;
    private const int LongestAnswer = 32 << 20;

    private readonly string method;
    private readonly string url;
    private readonly HttpContent? body;
    private readonly List<(string Name, string Value)> headers = [];
    private readonly CancellationTokenSource stop = new();
    private readonly Dictionary<string, string> answers = new(StringComparer.OrdinalIgnoreCase);
    private bool isAborted;

    public WebCall(string method, string url, HttpContent? body = null)
    {
        this.method = method;
        this.url = url;
        this.body = body;
    }

    /// <summary>Answers requests in place of the network, for tests.</summary>
    public static HttpMessageHandler? Handler { get; set; }

    /// <summary>Seconds until the call gives up; 0 for as long as any call may take.</summary>
    public float Timeout { get; set; }

    /// <summary>Whether it goes on to where the answer points, with all its headers. Only what nobody signs for may do that.</summary>
    public bool Redirects { get; set; }

    /// <summary>Sends the body packed.</summary>
    public bool Gzip { get; set; }

    /// <summary>Takes the answer's body in place of <see cref="Bytes"/>, which has a limit.</summary>
    public Stream? Into { get; set; }

    /// <summary>The whole answer came and its status tells of success; a redirect that isn't followed is none.</summary>
    public bool Succeeded { get; private set; }

    /// <summary>0 without an answer.</summary>
    public int Status { get; private set; }

    public string Error { get; private set; } = "";
    public byte[] Bytes { get; private set; } = [];
    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>The part of the body that has gone out, 0 to 1.</summary>
    public float Sent { get; private set; }

    public void Header(string name, string value) => headers.Add((name, value));

    /// <summary>A header of the answer, whatever its case.</summary>
    public string? Answer(string header) => answers.GetValueOrDefault(header);

    public async Task Send()
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
        {
            Error = string.IsNullOrEmpty(url) ? "No address" : "Malformed address";
            return;
        }
        stop.CancelAfter(TimeSpan.FromSeconds(Timeout > 0 ? Timeout : LongestCall));
        try
        {
            await Exchange(address).ConfigureAwait(false);
        }
        catch (OperationCanceledException)
        {
            Error = isAborted ? "Request aborted" : "Request timeout";
        }
        catch (Exception error)
        {
            Error = error.Message;
        }
    }

    public void Abort()
    {
        isAborted = true;
        stop.Cancel();
    }

    /// <summary>Ends the call, also when it still runs.</summary>
    public void Dispose()
    {
        Abort();
        body?.Dispose();
    }

    private async Task Exchange(Uri address)
    {
        using var request = new HttpRequestMessage(new HttpMethod(method), address);
        if (body is not null)
            request.Content = new CountedBody(Gzip ? await Pack(body).ConfigureAwait(false) : body, part => Sent = part);
        foreach (var (name, value) in headers)
        {
            if (!request.Headers.TryAddWithoutValidation(name, value))
            {
                request.Content?.Headers.Remove(name);
                request.Content?.Headers.TryAddWithoutValidation(name, value);
            }
        }
        using var own = Handler is null ? null : new HttpClient(Handler, disposeHandler: false) { Timeout = System.Threading.Timeout.InfiniteTimeSpan };
        var client = own ?? (Redirects ? following : staying);
        using var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, stop.Token).ConfigureAwait(false);
        foreach (var (name, values) in response.Headers.Concat(response.Content.Headers))
            answers[name] = string.Join(", ", values);
        using var memory = Into is null ? new MemoryStream() : null;
        await response.Content.CopyToAsync(Into ?? new BoundedStream(memory!, LongestAnswer), stop.Token).ConfigureAwait(false);
        Bytes = memory?.ToArray() ?? [];
        Sent = 1;
        Status = (int)response.StatusCode;
        Succeeded = response.IsSuccessStatusCode;
        Error = Succeeded ? "" : $"HTTP/1.1 {Status} {response.ReasonPhrase}";
    }

    private static async Task<HttpContent> Pack(HttpContent plain)
    {
        var packed = new MemoryStream();
        await using (var zip = new GZipStream(packed, CompressionLevel.Fastest, leaveOpen: true))
        {
            await plain.CopyToAsync(zip).ConfigureAwait(false);
        }
        var content = new ByteArrayContent(packed.ToArray());
        content.Headers.ContentType = plain.Headers.ContentType;
        content.Headers.ContentEncoding.Add("gzip");
        return content;
    }

    private static SocketsHttpHandler MakeHandler(bool redirects) => new()
    {
        AllowAutoRedirect = redirects,
        AutomaticDecompression = DecompressionMethods.All,
        ConnectTimeout = TimeSpan.FromSeconds(15),
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
    };
}
