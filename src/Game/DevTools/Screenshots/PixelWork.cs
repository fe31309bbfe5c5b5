namespace KEL;

/// <summary>What the pictures of the screenshot designer are put together with. (0, 0) is bottom left.</summary>
internal static class PixelWork
{
    private const float Faintest = 0.01f;

    /// <summary>All four parts on their way to another colour.</summary>
    public static Rgba Toward(this Rgba from, Rgba to, float share) =>
        new(from.R + (to.R - from.R) * share, from.G + (to.G - from.G) * share, from.B + (to.B - from.B) * share, from.A + (to.A - from.A) * share);

    public static bool Holds(this Picture picture, int x, int y) => (uint)x < (uint)picture.Width && (uint)y < (uint)picture.Height;

    /// <summary>Stretched to another size.</summary>
    public static Picture ScaleTexture(Picture source, int width, int height)
    {
        var scaled = new Picture(width, height);
        Parallel.For(0, height, y =>
        {
            var fromY = Math.Clamp((y + 0.5f) * source.Height / height - 0.5f, 0, source.Height - 1);
            var (low, high) = ((int)fromY, Math.Min((int)fromY + 1, source.Height - 1));
            for (var x = 0; x < width; x++)
            {
                var fromX = Math.Clamp((x + 0.5f) * source.Width / width - 0.5f, 0, source.Width - 1);
                var (left, right) = ((int)fromX, Math.Min((int)fromX + 1, source.Width - 1));
                var lower = source[left, low].Toward(source[right, low], fromX - left);
                var upper = source[left, high].Toward(source[right, high], fromX - left);
                scaled[x, y] = lower.Toward(upper, fromY - low);
            }
        });
        return scaled;
    }

    /// <summary>As seen through a colour; a clear one changes nothing.</summary>
    public static void Multiply(Picture picture, Rgba tint)
    {
        if (tint.A <= Faintest)
            return;
        for (var y = 0; y < picture.Height; y++)
        {
            for (var x = 0; x < picture.Width; x++)
            {
                var colour = picture[x, y];
                picture[x, y] = new Rgba(colour.R * tint.R, colour.G * tint.G, colour.B * tint.B, colour.A * tint.A);
            }
        }
    }

    /// <summary>Lays a picture over another; what hangs over its edges is cut.</summary>
    public static void BlendOnto(Picture target, Picture source, int destX, int destY)
    {
        for (var y = 0; y < source.Height; y++)
        {
            for (var x = 0; x < source.Width; x++)
            {
                var colour = source[x, y];
                if (colour.A < Faintest || !target.Holds(destX + x, destY + y))
                    continue;
                var below = target[destX + x, destY + y];
                target[destX + x, destY + y] = below.Toward(colour, colour.A) with { A = Math.Max(below.A, colour.A) };
            }
        }
    }

    /// <summary>How far a point is from a rectangle with round corners; below 0 inside.</summary>
    public static float RoundedRectSDF(float px, float py, float w, float h, float r)
    {
        var qx = MathF.Abs(px - w / 2) - w / 2 + r;
        var qy = MathF.Abs(py - h / 2) - h / 2 + r;
        return MathF.Min(MathF.Max(qx, qy), 0) + MathF.Sqrt(MathF.Pow(MathF.Max(qx, 0), 2) + MathF.Pow(MathF.Max(qy, 0), 2)) - r;
    }

    /// <summary>Hills and valleys between 0 and 1, one about every unit of length.</summary>
    public static float PerlinNoise(float x, float y)
    {
        int left = (int)MathF.Floor(x), low = (int)MathF.Floor(y);
        (x, y) = (x - left, y - low);
        var (u, v) = (Ease(x), Ease(y));
        var lower = float.Lerp(Slope(left, low, x, y), Slope(left + 1, low, x - 1, y), u);
        var upper = float.Lerp(Slope(left, low + 1, x, y - 1), Slope(left + 1, low + 1, x - 1, y - 1), u);
        return Math.Clamp(0.5f + float.Lerp(lower, upper, v) * 0.7f, 0, 1);

        static float Ease(float part) => part * part * part * (part * (part * 6 - 15) + 10);
    }

    /// <summary>Each corner of the lattice falls in a direction of its own.</summary>
    private static float Slope(int column, int row, float x, float y)
    {
        var corner = (uint)(column * 374_761_393 + row * 668_265_263);
        corner = (corner ^ corner >> 13) * 1_274_126_177;
        var (rise, run) = MathF.SinCos((corner >> 16) * (MathF.Tau / 65_536));
        return run * x + rise * y;
    }
}
