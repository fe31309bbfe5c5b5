/*
 * Decoding takes two steps: Begin checks the header and keeps the size, depth and colour kind,
 * then Read goes through the unpacked rows and fills a picture with four bytes a pixel. Palette
 * and Transparency have to be set in between, because WritePixel looks colours up in them. The
 * stream is read strictly forwards, so passes and rows must be taken in file order. Each row is
 * unfiltered against the one above it before its samples are used.
 */
using System.Buffers.Binary;

namespace KEL.Engine;

/// <summary>Turns the unpacked rows of a PNG file, of any colour type and depth, into pixels.</summary>
internal sealed class PngReader
{
    private const int Gray = 0, Colour = 2, Indexed = 3, GrayAlpha = 4, ColourAlpha = 6;

    /// <summary>First column and row, and the steps between them, of the seven passes of an interlaced file.</summary>
    private static readonly (int X, int Y, int StepX, int StepY)[] passes =
        [(0, 0, 8, 8), (4, 0, 8, 8), (0, 4, 4, 8), (2, 0, 4, 4), (0, 2, 2, 4), (1, 0, 2, 2), (0, 1, 1, 2)];

    private int width, height, depth, kind, channels;
    private bool interlaced;

    public byte[] Palette { get; set; } = [];
    /// <summary>
    /// For indexed files the alpha of each palette entry; for gray and colour files the one clear
    /// colour, as two-byte numbers.
    /// </summary>
    public byte[] Transparency { get; set; } = [];

    /// <summary>None when the header describes no picture that can be read.</summary>
    public static PngReader? Begin(ReadOnlySpan<byte> header)
    {
        if (header.Length < 13)
            return null;
        var reader = new PngReader
        {
            width = BinaryPrimitives.ReadInt32BigEndian(header),
            height = BinaryPrimitives.ReadInt32BigEndian(header[4..]),
            depth = header[8],
            kind = header[9],
            interlaced = header[12] == 1,
            channels = header[9] switch { Gray or Indexed => 1, GrayAlpha => 2, Colour => 3, ColourAlpha => 4, _ => 0 },
        };
        // Zero channels marks an unknown colour kind. The area is computed as long, since 65536 by
        // 65536 would wrap to 0 as int. Depths below 8 are accepted with a single channel only.
        var isReadable = reader is { width: > 0, height: > 0, channels: > 0, depth: 1 or 2 or 4 or 8 or 16 }
            && (long)reader.width * reader.height <= Picture.LargestArea
            && (reader.depth >= 8 || reader.channels == 1);
        return isReadable ? reader : null;
    }

    public Picture Read(Stream rows)
    {
        var picture = new Picture(width, height);
        if (!interlaced)
        {
            ReadPass(rows, picture, (0, 0, 1, 1));
            return picture;
        }
        foreach (var pass in passes)
            ReadPass(rows, picture, pass);
        return picture;
    }

    private void ReadPass(Stream rows, Picture picture, (int X, int Y, int StepX, int StepY) pass)
    {
        // Rounds up: width 5 with start 4 and step 8 gives (5 - 4 + 7) / 8 = 1. Width 4 gives 0,
        // and such a pass has no bytes in the stream, not even filter bytes.
        var columns = (width - pass.X + pass.StepX - 1) / pass.StepX;
        if (columns <= 0)
            return;
        // Filters look back one whole pixel, but at least one byte: 6 for 16-bit colour, 1 for
        // 2-bit gray.
        var pixelBytes = Math.Max(1, channels * depth / 8);
        // Rows end on a whole byte: five 2-bit samples take 10 bits, so 2 bytes. The zeroed second
        // buffer serves as the row above the first one of the pass.
        byte[] row = new byte[(columns * channels * depth + 7) / 8], above = new byte[row.Length];
        for (var y = pass.Y; y < height; y += pass.StepY)
        {
            var filter = rows.ReadByte();
            rows.ReadExactly(row);
            // Restores the row in place; the swap below then makes it the row above for the next.
            Unfilter(filter, row, above, pixelBytes);
            for (var column = 0; column < columns; column++)
                WritePixel(row, column, picture.Pixels.AsSpan((y * width + pass.X + column * pass.StepX) * 4, 4));
            (row, above) = (above, row);
        }
    }

    private static void Unfilter(int filter, byte[] row, byte[] above, int pixelBytes)
    {
        // Must run from left to right, as the bytes looked back at have to be restored already.
        for (var i = 0; i < row.Length; i++)
        {
            var left = i >= pixelBytes ? row[i - pixelBytes] : 0;
            var corner = i >= pixelBytes ? above[i - pixelBytes] : 0;
            // The sum wraps at 256: 200 + 100 gives 44.
            row[i] += (byte)(filter switch
            {
                0 => 0,
                1 => left,
                2 => above[i],
                3 => (left + above[i]) / 2,
                4 => Nearest(left, above[i], corner),
                _ => throw new InvalidDataException("Unknown row filter."),
            });
        }
    }

    private static int Nearest(int left, int above, int corner)
    {
        // Distances from the estimate left + above - corner. With 10, 20 and 12 it is 18, the
        // distances are 8, 2 and 6, and 20 is chosen. Ties prefer left, then above.
        int toLeft = Math.Abs(above - corner), toAbove = Math.Abs(left - corner), toCorner = Math.Abs(left + above - 2 * corner);
        return toLeft <= toAbove && toLeft <= toCorner ? left : toAbove <= toCorner ? above : corner;
    }

    private void WritePixel(byte[] row, int column, Span<byte> pixel)
    {
        var first = Sample(row, column * channels);
        if (kind == Indexed)
        {
            if (first * 3 + 2 >= Palette.Length)
                throw new InvalidDataException("A colour lies outside the palette.");
            Palette.AsSpan(first * 3, 3).CopyTo(pixel);
            // Entries past the end of the list are opaque.
            pixel[3] = first < Transparency.Length ? Transparency[first] : (byte)255;
            return;
        }
        var isGray = kind is Gray or GrayAlpha;
        var green = isGray ? first : Sample(row, column * channels + 1);
        var blue = isGray ? first : Sample(row, column * channels + 2);
        pixel[0] = ToByte(first);
        pixel[1] = ToByte(green);
        pixel[2] = ToByte(blue);
        // Alpha is the pixel's last sample. The clear colour is compared with raw samples, because
        // 16-bit ones lose their low byte in ToByte.
        pixel[3] = kind is GrayAlpha or ColourAlpha ? ToByte(Sample(row, column * channels + channels - 1))
            : IsTransparent(first, green, blue) ? (byte)0
            : (byte)255;
    }

    private int Sample(byte[] row, int index)
    {
        if (depth == 16)
            return row[index * 2] << 8 | row[index * 2 + 1];
        var bit = index * depth;
        // The leftmost sample sits in the highest bits. At depth 2, index 5 starts at bit 10: byte
        // 1, shifted right by 4, masked with 3.
        return row[bit >> 3] >> 8 - depth - (bit & 7) & (1 << depth) - 1;
    }

    /// <summary>
    /// Stretches small depths over the full range: at depth 2, sample 2 becomes 2 * 255 / 3 = 170.
    /// </summary>
    private byte ToByte(int sample) => (byte)(depth == 16 ? sample >> 8 : sample * 255 / ((1 << depth) - 1));

    /// <summary>Files without an alpha channel can name one colour that is clear.</summary>
    private bool IsTransparent(int red, int green, int blue)
    {
        var key = Transparency.AsSpan();
        // A key that is too short makes nothing clear.
        return kind == Gray
            ? key.Length >= 2 && BinaryPrimitives.ReadUInt16BigEndian(key) == red
            : key.Length >= 6
                && BinaryPrimitives.ReadUInt16BigEndian(key) == red
                && BinaryPrimitives.ReadUInt16BigEndian(key[2..]) == green
                && BinaryPrimitives.ReadUInt16BigEndian(key[4..]) == blue;
    }
}
