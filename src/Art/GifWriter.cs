/*
 * Builds the file in memory: header, one colour table for the whole animation, the loop block,
 * then each frame with its delay and compressed pixels. Indexes brings a frame down to the fixed
 * colours and Pack compresses the result with LZW. The table in Write and the sum in Indexes must
 * number the colours alike. At least one frame is needed, and the first one's size is used for the
 * whole picture.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Writes frames of one size as a GIF that goes round for ever.</summary>
internal static class GifWriter
{
    /// <summary>
    /// These make 252 colours; the table's last four entries repeat the first ones and are not
    /// used.
    /// </summary>
    private const int Reds = 6, Greens = 7, Blues = 6;
    private const int CodeSize = 8, Reset = 1 << CodeSize, End = Reset + 1, MostCodes = 4096;

    public static byte[] Write(IReadOnlyList<SKBitmap> frames, float seconds)
    {
        using var file = new MemoryStream();
        file.Write("GIF89a"u8);
        WriteWords(file, frames[0].Width, frames[0].Height);
        file.Write([0xF7, 0, 0]);
        for (var i = 0; i < Reset; i++)
            file.Write([(byte)(i / (Greens * Blues) % Reds * 255 / (Reds - 1)), (byte)(i / Blues % Greens * 255 / (Greens - 1)), (byte)(i % Blues * 255 / (Blues - 1))]);
        file.Write([0x21, 0xFF, 11, .. "NETSCAPE2.0"u8, 3, 1, 0, 0, 0]);
        foreach (var frame in frames)
        {
            file.Write([0x21, 0xF9, 4, 0]);
            // The delay counts hundredths of a second, so .08 is written as 8.
            WriteWords(file, (int)Math.Round(100 * seconds));
            file.Write([0, 0, 0x2C]);
            WriteWords(file, 0, 0, frame.Width, frame.Height);
            file.Write([0, CodeSize]);
            var packed = Pack(Indexes(frame));
            // GIF data comes in blocks of at most 255 bytes, each after its length; a length of 0
            // ends them.
            for (var at = 0; at < packed.Length; at += 255)
            {
                var length = Math.Min(255, packed.Length - at);
                file.WriteByte((byte)length);
                file.Write(packed, at, length);
            }
            file.WriteByte(0);
        }
        file.WriteByte(0x3B);
        return file.ToArray();
    }

    private static byte[] Indexes(SKBitmap frame)
    {
        var pixels = Pixels.Of(frame);
        var indexes = new byte[pixels.Length];
        for (var i = 0; i < indexes.Length; i++)
        {
            var pixel = pixels[i];
            indexes[i] = (byte)((Step(pixel >> 16, Reds) * Greens + Step(pixel >> 8, Greens)) * Blues + Step(pixel, Blues));
        }
        return indexes;

        // Rounds to the nearest step: 128 in six steps is (640 + 127) / 255 = 3, which the table
        // shows as 153.
        static int Step(uint part, int steps) => (int)((part & 255) * (steps - 1) + 127) / 255;
    }

    private static byte[] Pack(byte[] indexes)
    {
        List<byte> packed = [];
        Dictionary<(int Before, byte Last), int> codes = [];
        // text is the code of the run read so far. New codes start after Reset and End, at 258.
        int buffer = 0, held = 0, bits = CodeSize + 1, next = End + 1, text = indexes[0];
        Put(Reset);
        foreach (var index in indexes.AsSpan(1))
        {
            if (codes.TryGetValue((text, index), out var longer))
            {
                text = longer;
                continue;
            }
            Put(text);
            // Codes have at most 12 bits, so a full table is announced with Reset and both sides
            // start over at 9 bits.
            if (next == MostCodes)
            {
                Put(Reset);
                codes.Clear();
                (bits, next) = (CodeSize + 1, End + 1);
            }
            else
            {
                // The width grows just before code 512, 1024 or 2048 is given out, after the
                // current code was written in the old width; a reader changes at the same point.
                if (next == 1 << bits)
                    bits++;
                codes[(text, index)] = next++;
            }
            text = index;
        }
        Put(text);
        Put(End);
        if (held > 0)
            packed.Add((byte)buffer);
        return [.. packed];

        void Put(int code)
        {
            // Codes are packed from the lowest bit up; fewer than 8 bits wait here between calls.
            buffer |= code << held;
            for (held += bits; held >= 8; held -= 8, buffer >>= 8)
                packed.Add((byte)buffer);
        }
    }

    private static void WriteWords(Stream file, params ReadOnlySpan<int> words)
    {
        foreach (var word in words)
            file.Write([(byte)word, (byte)(word >> 8)]);
    }
}
