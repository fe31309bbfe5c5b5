namespace KEL.Engine;

/// <summary>Reads and writes picture files. The window adds the kinds that aren't built in.</summary>
public static class Pictures
{
    /// <summary>None when the file is no picture, however it is broken. A longest side given, larger pictures are made smaller.</summary>
    public static Picture? Decode(byte[] file, int maxSide = 0)
    {
        try
        {
            var picture = Png.Is(file) ? Png.Decode(file) : Machine.Decoder?.Invoke(file) ?? Gif.Frames(file).FirstOrDefault().Frame;
            return picture is null || maxSide <= 0 ? picture : Shrink(picture, maxSide);
        }
        catch (Exception failure)
        {
            Log.Warn("[Pictures] A file can't be read: " + failure.Message);
            return null;
        }
    }

    /// <summary>How large a file's picture will be, by its first bytes; none for a file that holds none.</summary>
    public static (int Width, int Height)? SizeOf(string path)
    {
        using var file = File.OpenRead(path);
        var head = new byte[Png.HeadLength];
        if (file.ReadAtLeast(head, head.Length, throwOnEndOfStream: false) < head.Length)
            return null;
        return Png.Is(head) ? Png.SizeOf(head) : Machine.PictureSize?.Invoke(path) ?? Gif.SizeOf(head);
    }

    public static byte[] EncodePng(Picture p) => Png.Encode(p);

    /// <summary>The frames of a GIF, decoded one at a time, each with all that shows in it and its seconds.</summary>
    public static IEnumerable<(Picture Frame, float Seconds)> Frames(byte[] gif) => Gif.Frames(gif);

    /// <summary>Makes a larger picture smaller, so that its longest side fits.</summary>
    public static Picture Shrink(Picture picture, int maxSide)
    {
        var longest = Math.Max(picture.Width, picture.Height);
        if (longest <= maxSide)
            return picture;
        var width = Math.Max(1, picture.Width * maxSide / longest);
        var height = Math.Max(1, picture.Height * maxSide / longest);
        var small = new Picture(width, height) { Premultiplied = picture.Premultiplied, Name = picture.Name };
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
                Average(picture, small, x, y);
        }
        return small;
    }

    /// <summary>One pixel from all that it covers, weighted by alpha so that clear ones lend no colour.</summary>
    private static void Average(Picture from, Picture to, int x, int y)
    {
        int left = (int)((long)x * from.Width / to.Width), right = Math.Max(left + 1, (int)((long)(x + 1) * from.Width / to.Width));
        int top = (int)((long)y * from.Height / to.Height), bottom = Math.Max(top + 1, (int)((long)(y + 1) * from.Height / to.Height));
        long red = 0, green = 0, blue = 0, alpha = 0, weights = 0;
        for (var row = top; row < bottom; row++)
        {
            for (var column = left; column < right; column++)
            {
                var pixel = from.Pixels.AsSpan((row * from.Width + column) * 4, 4);
                var weight = from.Premultiplied ? 1 : pixel[3];
                red += pixel[0] * weight;
                green += pixel[1] * weight;
                blue += pixel[2] * weight;
                alpha += pixel[3];
                weights += weight;
            }
        }
        var at = (y * to.Width + x) * 4;
        weights = Math.Max(1, weights);
        to.Pixels[at] = (byte)(red / weights);
        to.Pixels[at + 1] = (byte)(green / weights);
        to.Pixels[at + 2] = (byte)(blue / weights);
        to.Pixels[at + 3] = (byte)(alpha / ((right - left) * (bottom - top)));
    }
}
