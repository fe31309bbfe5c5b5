/*
 * Turns the bytes of a GIF into full frames, one each time the caller asks. Frames walks the
 * file's blocks with a single position that the palette and block helpers move on by reference.
 * GifPixels unpacks an image's indexes, Draw lays them over a canvas kept between frames, and the
 * caller gets a copy of it.
 */
using System.Buffers.Binary;

namespace KEL.Engine;

/// <summary>Reads GIF files frame by frame, each frame with all that shows in it.</summary>
internal static class Gif
{
    private const int Keep = 1, ToBackground = 2, ToPrevious = 3;

    /// <summary>The pixels of all frames together: a small file can hold hours of them.</summary>
    private const long LongestFilm = 1L << 30;

    public static (int Width, int Height)? SizeOf(byte[] head)
    {
        // The signature takes 6 bytes and the screen description 7, with its flags at byte 10.
        if (head.Length < 13 || !(head.AsSpan().StartsWith("GIF87a"u8) || head.AsSpan().StartsWith("GIF89a"u8)))
            return null;
        int width = Word(head, 6), height = Word(head, 8);
        // Two 16-bit sides can overflow an int, hence the long; within LargestArea even width *
        // height * 4 fits an int.
        return width > 0 && height > 0 && (long)width * height <= Picture.LargestArea ? (width, height) : null;
    }

    /// <summary>Ends quietly where the file ends or stops making sense.</summary>
    public static IEnumerable<(Picture Frame, float Seconds)> Frames(byte[] file)
    {
        if (SizeOf(file) is not var (width, height))
            yield break;
        var at = 13;
        var shared = Palette(file, file[10], ref at);
        var canvas = new byte[width * height * 4];
        int disposal = 0, clear = -1;
        float seconds = 0;
        long drawn = 0;
        while (at < file.Length)
        {
            switch (file[at++])
            {
                // The position is on the label, with the block's length after it and then the
                // flags. Flags of 0x09 give disposal 2 (ToBackground) and, by bit 0, a clear
                // index.
                case 0x21 when at + 6 < file.Length && file[at] == 0xF9:
                    disposal = file[at + 2] >> 2 & 7;
                    seconds = Word(file, at + 3) / 100f;
                    clear = (file[at + 2] & 1) != 0 ? file[at + 5] : -1;
                    at++;
                    SkipBlocks(file, ref at);
                    break;
                case 0x21:
                    at++;
                    SkipBlocks(file, ref at);
                    break;
                case 0x2C when at + 9 < file.Length:
                    var area = new Area(Word(file, at), Word(file, at + 2), Word(file, at + 4), Word(file, at + 6), (file[at + 8] & 0x40) != 0);
                    int flags = file[at + 8];
                    at += 9;
                    var colours = (flags & 0x80) != 0 ? Palette(file, flags, ref at) : shared;
                    // The canvas counts for each frame too, since even a tiny area costs a full
                    // copy.
                    drawn += width * height + (long)area.Width * area.Height;
                    if (at >= file.Length || (long)area.Width * area.Height > Picture.LargestArea || drawn > LongestFilm)
                        yield break;
                    int codeSize = file[at++];
                    var indexes = GifPixels.Unpack(Blocks(file, ref at), codeSize, area.Width * area.Height);
                    // Taken before Draw, as ToPrevious must bring back what stood there before
                    // this frame.
                    byte[]? before = disposal == ToPrevious ? [.. canvas] : null;
                    Draw(canvas, width, height, area, indexes, colours, clear);
                    yield return (new Picture(width, height, [.. canvas]), seconds);
                    // Runs only when the next frame is asked for. The control values then fall
                    // back, as they hold for one image only.
                    if (disposal == ToBackground)
                        Erase(canvas, width, height, area);
                    canvas = before ?? canvas;
                    (disposal, clear, seconds) = (Keep, -1, 0);
                    break;
                default:
                    yield break;
            }
        }
    }

    private readonly record struct Area(int X, int Y, int Width, int Height, bool Interlaced)
    {
        /// <summary>Where the file's n-th row belongs.</summary>
        public int Row(int n)
        {
            if (!Interlaced)
                return n;
            // Rows come in four passes. A height of 10 brings rows 0 and 8, then 4, then 2 and 6,
            // then the odd ones: n = 3 passes over 2 rows and 1 row and gives row 2.
            foreach (var (first, step) in ((int, int)[])[(0, 8), (4, 8), (2, 4), (1, 2)])
            {
                var rows = Math.Max(0, (Height - first + step - 1) / step);
                if (n < rows)
                    return first + n * step;
                n -= rows;
            }
            return n;
        }
    }

    private static void Draw(byte[] canvas, int width, int height, Area area, byte[] indexes, ReadOnlyMemory<byte> palette, int clear)
    {
        var colours = palette.Span;
        for (var n = 0; n < area.Height; n++)
        {
            var y = area.Y + area.Row(n);
            // A row below the canvas is skipped and doesn't end the drawing, as an interlaced area
            // can bring higher rows after it.
            for (var x = 0; x < area.Width && y < height; x++)
            {
                int index = indexes[n * area.Width + x];
                if (index == clear || area.X + x >= width || index * 3 + 2 >= colours.Length)
                    continue;
                var to = (y * width + area.X + x) * 4;
                colours.Slice(index * 3, 3).CopyTo(canvas.AsSpan(to));
                canvas[to + 3] = 255;
            }
        }
    }

    private static void Erase(byte[] canvas, int width, int height, Area area)
    {
        // The left side is clamped too, so that an area beyond the right edge gives a length of 0,
        // not a negative one.
        int left = Math.Min(area.X, width), right = Math.Min(area.X + area.Width, width);
        for (var y = area.Y; y < Math.Min(area.Y + area.Height, height); y++)
            canvas.AsSpan((y * width + left) * 4, (right - left) * 4).Clear();
    }

    private static int Word(byte[] file, int at) => BinaryPrimitives.ReadUInt16LittleEndian(file.AsSpan(at));

    private static ReadOnlyMemory<byte> Palette(byte[] file, int flags, ref int at)
    {
        if ((flags & 0x80) == 0)
            return default;
        // The addition comes before the shift: low bits of 7 give 3 << 8 = 768 bytes, 256 colours.
        // A palette cut off by the file's end is just shorter.
        int from = Math.Min(at, file.Length), size = Math.Min(3 << (flags & 7) + 1, file.Length - from);
        at += size;
        return file.AsMemory(from, size);
    }

    private static void SkipBlocks(byte[] file, ref int at)
    {
        // Each block is a length byte and its data, and a 0 ends the chain. The position can end
        // up beyond the file.
        while (at < file.Length && file[at] != 0)
            at += file[at] + 1;
        at++;
    }

    private static byte[] Blocks(byte[] file, ref int at)
    {
        using var data = new MemoryStream();
        while (at < file.Length && file[at] != 0)
        {
            var size = Math.Min(file[at], file.Length - at - 1);
            data.Write(file, at + 1, size);
            at += size + 1;
        }
        at++;
        return data.ToArray();
    }
}
