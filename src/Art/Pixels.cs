using SkiaSharp;

namespace KEL.Art;

/// <summary>Work on pictures pixel by pixel.</summary>
internal static class Pixels
{
    public static SKBitmap New(int side = Pictures.Side)
    {
        var picture = new SKBitmap(side, side, SKColorType.Bgra8888, SKAlphaType.Premul);
        picture.Erase(SKColors.Transparent);
        return picture;
    }

    public static unsafe Span<uint> Of(SKBitmap picture) => new((void*)picture.GetPixels(), picture.Width * picture.Height);

    public static uint Pack(float red, float green, float blue) =>
        0xFF000000 | (uint)Math.Clamp(red, 0, 255) << 16 | (uint)Math.Clamp(green, 0, 255) << 8 | (uint)Math.Clamp(blue, 0, 255);

    public static uint Pack(SKColor colour) => (uint)colour;

    public static float Brightness(uint pixel) =>
        ((pixel >> 16 & 255) * .299f + (pixel >> 8 & 255) * .587f + (pixel & 255) * .114f) / 255;

    public static uint Mix(uint from, uint to, float part)
    {
        var share = (uint)(Math.Clamp(part, 0, 1) * 256);
        var rest = 256 - share;
        var redBlue = ((from & 0xFF00FF) * rest + (to & 0xFF00FF) * share) >> 8 & 0xFF00FF;
        var green = ((from & 0xFF00) * rest + (to & 0xFF00) * share) >> 8 & 0xFF00;
        return 0xFF000000 | redBlue | green;
    }

    /// <summary>256 colours along a ramp, to look up instead of mixing.</summary>
    public static uint[] Ramp(params ReadOnlySpan<SKColor> colours)
    {
        var ramp = new uint[256];
        for (var i = 0; i < 256; i++)
            ramp[i] = Pack(Tone.Ramp(colours, i / 255.0));
        return ramp;
    }

    /// <summary>Replaces every pixel by the ramp's colour of its brightness. A ramp runs from dark to light.</summary>
    public static void Map(SKBitmap picture, float part, params SKColor[] colours)
    {
        var ramp = Ramp([.. colours.OrderBy(c => c.Brightness())]);
        foreach (ref var pixel in Of(picture))
        {
            if (pixel >> 24 == 255)
                pixel = Mix(pixel, ramp[(int)(Brightness(pixel) * 255)], part);
            else if (pixel >> 24 != 0)
                pixel = MapEdge(pixel, ramp, part);
        }
    }

    private static uint MapEdge(uint pixel, uint[] ramp, float part)
    {
        var alpha = pixel >> 24;
        var full = Pack((pixel >> 16 & 255) * 255f / alpha, (pixel >> 8 & 255) * 255f / alpha, (pixel & 255) * 255f / alpha);
        var mapped = Mix(full, ramp[(int)(Brightness(full) * 255)], part);
        return alpha << 24 | (mapped >> 16 & 255) * alpha / 255 << 16 | (mapped >> 8 & 255) * alpha / 255 << 8 | (mapped & 255) * alpha / 255;
    }

    /// <summary>Brightness as numbers from 0 to 1; what is clear counts as the value given.</summary>
    public static float[] Grey(SKBitmap picture, float clear = 1)
    {
        var pixels = Of(picture);
        var grey = new float[pixels.Length];
        for (var i = 0; i < grey.Length; i++)
            grey[i] = Brightness(pixels[i]) + clear * (255 - (pixels[i] >> 24)) / 255;
        return grey;
    }

    /// <summary>Three passes of a box: as good as a bell curve, in the same time for any width.</summary>
    public static void Blur(float[] field, int side, float deviation)
    {
        var radius = Math.Max(1, (int)MathF.Round((MathF.Sqrt(4 * deviation * deviation + 1) - 1) / 2));
        var spare = new float[field.Length];
        for (var pass = 0; pass < 3; pass++)
        {
            BlurRows(field, spare, side, radius);
            BlurRows(spare, field, side, radius);
        }
    }

    /// <summary>Blurs along rows and turns the result, so that the next call blurs along columns.</summary>
    private static void BlurRows(float[] from, float[] to, int side, int radius)
    {
        var share = 1f / (2 * radius + 1);
        for (var row = 0; row < side; row++)
        {
            var line = from.AsSpan(row * side, side);
            var sum = 0f;
            for (var i = -radius; i <= radius; i++)
                sum += line[Math.Clamp(i, 0, side - 1)];
            for (var i = 0; i < side; i++)
            {
                to[i * side + row] = sum * share;
                sum += line[Math.Min(i + radius + 1, side - 1)] - line[Math.Max(i - radius, 0)];
            }
        }
    }
}
