namespace KEL;

/// <summary>The part of a picture that is kept, in shares of its size from the bottom left.</summary>
public readonly record struct CropWindow(float ScaleX, float ScaleY, float OffsetX, float OffsetY);

/// <summary>Cuts pictures to the shape and the size in bytes that a service accepts.</summary>
public static class ZorezOruziImageEncoding
{
    private const int MostAttempts = 14;
    private const int LongestSide = 1024;

    /// <summary>The largest window of the wanted shape, made smaller by the zoom.</summary>
    /// <param name="x">Where it lies: 0 at the left, 1 at the right.</param>
    /// <param name="y">0 at the bottom, 1 at the top.</param>
    /// <param name="zoom">1 to 4.</param>
    public static CropWindow Crop(int sourceWidth, int sourceHeight, int width, int height, float x, float y, float zoom)
    {
        var (source, target) = ((float)sourceWidth / sourceHeight, (float)width / height);
        zoom = Math.Clamp(zoom, 1, 4);
        var across = (source > target ? target / source : 1) / zoom;
        var down = (source > target ? 1 : source / target) / zoom;
        return new(across, down, Math.Clamp(x, 0, 1) * (1 - across), Math.Clamp(y, 0, 1) * (1 - down));
    }

    public static Picture Render(Picture? source, int width, int height, float x, float y, float zoom)
    {
        if (source is null || width < 1 || height < 1)
            throw new ArgumentException("Invalid image size");
        var window = Crop(source.Width, source.Height, width, height, x, y, zoom);
        var columns = Spans(source.Width, width, window.OffsetX, window.ScaleX);
        // Pixels begin at the top, the window at the bottom.
        var rows = Spans(source.Height, height, 1 - window.OffsetY - window.ScaleY, window.ScaleY);
        var picture = new Picture(width, height);
        for (var row = 0; row < height; row++)
        {
            for (var column = 0; column < width; column++)
                Blend(source, rows[row], columns[column], picture.Pixels.AsSpan((row * width + column) * 4, 4));
        }

        picture.Apply();
        return picture;
    }

    /// <summary>How large a cut can be without enlarging what is in it.</summary>
    /// <param name="banner">Three times as wide as high; else a square.</param>
    public static (int Width, int Height) OutputSize(int sourceWidth, int sourceHeight, bool banner, int maxWidth, int maxHeight, float zoom)
    {
        if (sourceWidth < 1 || sourceHeight < 1 || maxWidth < 1 || maxHeight < 1)
            throw new ArgumentException("Invalid image size");
        zoom = Math.Clamp(zoom, 1, 4);
        if (!banner)
        {
            var side = Math.Max(1, (int)Math.Min(Math.Min(sourceWidth, sourceHeight) / zoom, Math.Min(LongestSide, Math.Min(maxWidth, maxHeight))));
            return (side, side);
        }
        var height = (int)Math.Min(Math.Min(sourceHeight, sourceWidth / 3.0) / zoom, Math.Min(Math.Min(LongestSide, maxWidth) / 3.0, maxHeight));
        return height > 0 ? (3 * height, height) : throw new ArgumentException("The source is too small for a banner");
    }

    /// <returns>None when it takes too many bytes.</returns>
    public static byte[]? EncodeExact(Picture source, int width, int height, int maxBytes, float x, float y, float zoom)
    {
        if (width < 1 || height < 1 || maxBytes < 1)
            return null;
        var file = Pictures.EncodePng(Render(source, width, height, x, y, zoom));
        return file.Length <= maxBytes ? file : null;
    }

    /// <summary>Makes the picture smaller until it fits.</summary>
    public static byte[]? Encode(Picture source, int width, int height, int maxBytes, float x, float y, float zoom)
    {
        var isBanner = width == 3 * height;
        for (var attempt = 0; attempt < MostAttempts; attempt++)
        {
            if (EncodeExact(source, width, height, maxBytes, x, y, zoom) is { } file)
                return file;
            if (height <= 1)
                return null;
            height = Math.Max(1, height * 3 / 4);
            width = isBanner ? 3 * height : height;
        }
        return null;
    }

    public static Rgba Over(Rgba foreground, Rgba background)
    {
        var rest = background.A * (1 - foreground.A);
        var alpha = foreground.A + rest;
        return alpha <= 0 ? new Rgba(0, 0, 0, 0)
            : new Rgba(Mix(foreground.R, background.R), Mix(foreground.G, background.G), Mix(foreground.B, background.B), alpha);

        float Mix(float front, float back) => (front * foreground.A + back * rest) / alpha;
    }

    /// <summary>Somebody in the middle of a backdrop or, without one, of a plain colour.</summary>
    public static Picture Compose(Picture? background, Picture? character, Rgba colour, int width, int height)
    {
        var canvas = new Picture(width, height, background is null ? null : [.. background.Pixels]);
        if (background is null)
        {
            for (var y = 0; y < height; y++)
            {
                for (var x = 0; x < width; x++)
                    canvas[x, y] = colour;
            }
        }

        if (character is not null)
        {
            var side = Math.Min(width, height);
            var (left, bottom) = ((width - side) / 2, (height - side) / 2);
            for (var y = 0; y < side; y++)
            {
                for (var x = 0; x < side; x++)
                    canvas[left + x, bottom + y] = Over(character[character.Width * x / side, character.Height * y / side], canvas[left + x, bottom + y]);
            }
        }
        canvas.Apply();
        return canvas;
    }

    /// <summary>What each pixel of the result covers of the source, at least one pixel of it.</summary>
    private static (float From, float To)[] Spans(int source, int target, float offset, float scale)
    {
        var step = source * scale / target;
        var reach = Math.Max(step, 1) / 2;
        var spans = new (float, float)[target];
        for (var i = 0; i < target; i++)
        {
            var middle = source * offset + (i + 0.5f) * step;
            spans[i] = (Math.Max(0, middle - reach), Math.Min(source, middle + reach));
        }
        return spans;
    }

    /// <summary>Clear pixels lend no colour.</summary>
    private static void Blend(Picture source, (float From, float To) rows, (float From, float To) columns, Span<byte> pixel)
    {
        float red = 0, green = 0, blue = 0, alpha = 0, area = 0;
        for (var row = (int)rows.From; row < rows.To; row++)
        {
            var height = Math.Min(rows.To, row + 1) - Math.Max(rows.From, row);
            for (var column = (int)columns.From; column < columns.To; column++)
            {
                var share = height * (Math.Min(columns.To, column + 1) - Math.Max(columns.From, column));
                var at = (row * source.Width + column) * 4;
                var opaque = share * source.Pixels[at + 3];
                var weight = source.Premultiplied ? share * 255 : opaque;
                red += weight * source.Pixels[at];
                green += weight * source.Pixels[at + 1];
                blue += weight * source.Pixels[at + 2];
                (alpha, area) = (alpha + opaque, area + share);
            }
        }
        if (alpha <= 0)
            return;
        (pixel[0], pixel[1], pixel[2], pixel[3]) = (Byte(red / alpha), Byte(green / alpha), Byte(blue / alpha), Byte(alpha / area));
    }

    private static byte Byte(float part) => (byte)Math.Clamp(MathF.Round(part), 0, 255);
}
