namespace KEL;

/// <summary>Takes an answer up to a size. More breaks the download off.</summary>
internal sealed class BoundedBuffer(int most) : MemoryStream
{
    public override void Write(byte[] buffer, int offset, int count)
    {
        if (Position + count > most) throw new IOException("The answer is too large");
        base.Write(buffer, offset, count);
    }
}
