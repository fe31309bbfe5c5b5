/*
 * Wraps another request body, copies its headers, and writes it out in pieces of 16 KiB, calling
 * back after each one with the share written so far. HttpClient drives it by asking for the length
 * and then having the body serialized.
 */
using System.Net;

namespace KEL.Engine;

/// <summary>Tells how much of a request's body has gone out.</summary>
internal sealed class CountedBody : HttpContent
{
    private const int Piece = 16 * 1024;

    private readonly HttpContent body;
    private readonly Action<float> sent;

    public CountedBody(HttpContent body, Action<float> sent)
    {
        this.body = body;
        this.sent = sent;
        foreach (var (name, values) in body.Headers)
            Headers.TryAddWithoutValidation(name, values);
    }

    protected override Task SerializeToStreamAsync(Stream stream, TransportContext? context) => SerializeToStreamAsync(stream, context, default);

    protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context, CancellationToken stop)
    {
        var bytes = await body.ReadAsByteArrayAsync(stop).ConfigureAwait(false);
        for (var at = 0; at < bytes.Length; at += Piece)
        {
            var size = Math.Min(Piece, bytes.Length - at);
            await stream.WriteAsync(bytes.AsMemory(at, size), stop).ConfigureAwait(false);
            // Told after the write, so a piece counts once the stream has taken it. A body of
            // 40960 bytes gives 0.4, 0.8 and 1; an empty one tells nothing.
            sent((at + size) / (float)bytes.Length);
        }
    }

    protected override bool TryComputeLength(out long length)
    {
        length = body.Headers.ContentLength ?? 0;
        return body.Headers.ContentLength is not null;
    }
}
