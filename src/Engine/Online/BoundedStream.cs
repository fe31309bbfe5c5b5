/*
 * Each write is counted before it is passed on, so one that would cross the limit throws and none
 * of its bytes reach the target. The array overloads lead to the span and memory ones, which keeps
 * a block from being counted twice. Disposing this stream leaves the target open.
 */
namespace KEL.Engine;

/// <summary>Takes the body of an answer, up to a limit: beyond it the transfer fails.</summary>
public sealed class BoundedStream(Stream into, long most) : Stream
{
    private long count;

    public override bool CanRead => false;
    public override bool CanSeek => false;
    public override bool CanWrite => true;
    public override long Length => count;

    public override long Position
    {
        get => count;
        set => throw new NotSupportedException();
    }

    public override void Write(byte[] buffer, int offset, int count) => Write(buffer.AsSpan(offset, count));

    public override void Write(ReadOnlySpan<byte> buffer)
    {
        Count(buffer.Length);
        into.Write(buffer);
    }

    public override Task WriteAsync(byte[] buffer, int offset, int count, CancellationToken stop) => WriteAsync(buffer.AsMemory(offset, count), stop).AsTask();

    public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken stop = default)
    {
        // Over the limit this throws from the call itself, not through the returned task.
        Count(buffer.Length);
        return into.WriteAsync(buffer, stop);
    }

    private void Count(int bytes)
    {
        // Exactly the limit is allowed: with most 100 and count 90, 10 bytes pass and 11 fail,
        // leaving the count at 90.
        if (count + bytes > most)
            throw new IOException("The answer is too long.");
        count += bytes;
    }

    public override void Flush() => into.Flush();

    public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();
}
