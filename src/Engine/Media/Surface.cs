namespace KEL.Engine;

/// <summary>A picture that cameras draw into. Its colours are premultiplied, the top row comes first.</summary>
public sealed class Surface : IMortal
{
    private byte[]? pixels;

    public Surface(int width, int height, int samples = 1)
    {
        Samples = samples;
        Resize(width, height);
    }

    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>Samples a pixel, for smooth edges.</summary>
    public int Samples { get; set; }

    /// <summary>Takes memory from the first look at it.</summary>
    public byte[] Pixels => pixels ??= new byte[Width * Height * 4];

    public bool IsAlive { get; private set; } = true;

    /// <summary>The pixels have changed.</summary>
    public event Action? Drawn;

    /// <summary>Gives it another size, which empties it.</summary>
    public void Resize(int w, int h)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(w);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(h);
        if (w == Width && h == Height)
            return;
        Width = w;
        Height = h;
        pixels = null;
        Drawn?.Invoke();
    }

    public void Clear(Rgba c)
    {
        ReadOnlySpan<byte> pixel = [Picture.ToByte(c.R * c.A), Picture.ToByte(c.G * c.A), Picture.ToByte(c.B * c.A), Picture.ToByte(c.A)];
        for (var at = 0; at < Pixels.Length; at += 4)
            pixel.CopyTo(Pixels.AsSpan(at));
        Drawn?.Invoke();
    }

    /// <summary>A copy of what it holds now.</summary>
    public Picture Read() => new(Width, Height, [.. Pixels]) { Premultiplied = true };

    /// <summary>Tells that the pixels were written.</summary>
    public void Apply() => Drawn?.Invoke();

    public void Destroy() => IsAlive = false;
}
