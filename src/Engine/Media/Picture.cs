namespace KEL.Engine;

/// <summary>Readable pixels, 8 bits each of red, green, blue and alpha.</summary>
public sealed class Picture : IMortal
{
    /// <summary>The most pixels that a file may ask for, whoever decodes it; more is damage or malice.</summary>
    public const int LargestArea = 1 << 26;

    public Picture(int width, int height, byte[]? pixels = null)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        Width = width;
        Height = height;
        Pixels = pixels ?? new byte[width * height * 4];
        if (Pixels.Length != width * height * 4)
            throw new ArgumentException($"{Pixels.Length} bytes are no picture of {width} x {height}.", nameof(pixels));
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Moves with every <see cref="Apply"/>, so that views know when to copy anew.</summary>
    public int Version { get; private set; }

    /// <summary>The top row first.</summary>
    public byte[] Pixels { get; }

    /// <summary>Whether the colours are multiplied by alpha already; files hold them straight.</summary>
    public bool Premultiplied { get; set; }

    public string Name { get; set; } = "";

    public bool IsAlive { get; private set; } = true;

    /// <summary>Shipped pictures are shared by everybody and outlive whoever wants to destroy them.</summary>
    internal bool IsShipped { get; init; }

    /// <summary>(0, 0) is bottom left.</summary>
    public Rgba this[int x, int y]
    {
        get
        {
            var at = Offset(x, y);
            return new Rgba(Pixels[at] / 255f, Pixels[at + 1] / 255f, Pixels[at + 2] / 255f, Pixels[at + 3] / 255f);
        }
        set
        {
            var at = Offset(x, y);
            Pixels[at] = ToByte(value.R);
            Pixels[at + 1] = ToByte(value.G);
            Pixels[at + 2] = ToByte(value.B);
            Pixels[at + 3] = ToByte(value.A);
        }
    }

    /// <summary>Tells that the pixels are ready to be shown.</summary>
    public void Apply() => Version++;

    public void Destroy() => IsAlive = IsShipped;

    /// <summary>A copy of a part, (0, 0) being bottom left.</summary>
    public Picture Region(int x, int y, int width, int height)
    {
        var part = new Picture(width, height) { Premultiplied = Premultiplied, Name = Name };
        for (var row = 0; row < height; row++)
            Pixels.AsSpan(Offset(x, y + row), width * 4).CopyTo(part.Pixels.AsSpan(part.Offset(0, row)));
        return part;
    }

    internal static byte ToByte(float part) => (byte)MathF.Round(Math.Clamp(part, 0, 1) * 255);

    private int Offset(int x, int y) =>
        (uint)x < (uint)Width && (uint)y < (uint)Height
            ? ((Height - 1 - y) * Width + x) * 4
            : throw new ArgumentOutOfRangeException($"({x}, {y}) lies outside a picture of {Width} x {Height}.", (Exception?)null);
}
