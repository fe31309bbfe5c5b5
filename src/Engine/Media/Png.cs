/*
 * Converts between PNG files and Picture. Decode walks the chunks, collects the compressed data
 * and leaves the unpacked rows to PngReader. Encode writes one header, one data chunk and the end
 * chunk, with 8-bit RGBA rows from WriteRows. WriteChunk frames each chunk with its length and a
 * checksum from the table built at type initialisation.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace KEL.Engine;

/// <summary>Reads and writes PNG files.</summary>
internal static class Png
{
    private static readonly uint[] crcTable = MakeCrcTable();

    private static ReadOnlySpan<byte> Signature => [137, 80, 78, 71, 13, 10, 26, 10];

    public static bool Is(ReadOnlySpan<byte> file) => file.StartsWith(Signature);

    /// <summary>As many bytes tell the size.</summary>
    public const int HeadLength = 24;

    public static (int Width, int Height)? SizeOf(ReadOnlySpan<byte> head)
    {
        if (!Is(head))
            return null;
        // The signature (8), the chunk's length (4) and its kind (4) come before the width at 16
        // and the height at 20. A caller must pass HeadLength bytes.
        var (width, height) = (BinaryPrimitives.ReadInt32BigEndian(head[16..]), BinaryPrimitives.ReadInt32BigEndian(head[20..]));
        return width > 0 && height > 0 && (long)width * height <= Picture.LargestArea ? (width, height) : null;
    }

    public static Picture? Decode(ReadOnlySpan<byte> file)
    {
        PngReader? reader = null;
        using var data = new MemoryStream();
        // A chunk has 12 bytes around its body: length, kind and checksum, 4 each.
        for (var at = Signature.Length; at + 12 <= file.Length;)
        {
            var size = BinaryPrimitives.ReadUInt32BigEndian(file[at..]);
            var kind = file.Slice(at + 4, 4);
            // A chunk that runs past the end stops the walk, and what was collected before it is
            // still decoded.
            if (size > file.Length - at - 12)
                break;
            var body = file.Slice(at + 8, (int)size);
            if (kind.SequenceEqual("IHDR"u8))
                reader = PngReader.Begin(body);
            else if (kind.SequenceEqual("PLTE"u8))
                reader?.Palette = body.ToArray();
            else if (kind.SequenceEqual("tRNS"u8))
                reader?.Transparency = body.ToArray();
            else if (kind.SequenceEqual("IDAT"u8))
                data.Write(body);
            at += 12 + (int)size;
        }
        // The IDAT bodies form one zlib stream that may be split anywhere, so it is unpacked only
        // once all are joined.
        data.Position = 0;
        try
        {
            return reader?.Read(new ZLibStream(data, CompressionMode.Decompress));
        }
        catch (Exception error) when (error is InvalidDataException or EndOfStreamException)
        {
            // Other exceptions go on to Pictures.Decode, which logs them and gives none.
            return null;
        }
    }

    public static byte[] Encode(Picture picture)
    {
        using var file = new MemoryStream();
        file.Write(Signature);
        Span<byte> header = stackalloc byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, picture.Width);
        BinaryPrimitives.WriteInt32BigEndian(header[4..], picture.Height);
        // 8 bits per channel and colour type 6, RGBA. The last three bytes stay 0, which also
        // means no interlacing.
        header[8] = 8;
        header[9] = 6;
        WriteChunk(file, "IHDR"u8, header);
        using var data = new MemoryStream();
        // Must be disposed before the data is read, as that writes out the end of the zlib stream.
        using (var packed = new ZLibStream(data, CompressionLevel.Fastest, leaveOpen: true))
        {
            WriteRows(picture, packed);
        }
        // The buffer can be longer than what was written, hence the cut.
        WriteChunk(file, "IDAT"u8, data.GetBuffer().AsSpan(0, (int)data.Length));
        WriteChunk(file, "IEND"u8, []);
        return file.ToArray();
    }

    private static void WriteRows(Picture picture, Stream packed)
    {
        const byte up = 2;
        var width = picture.Width * 4;
        byte[] row = new byte[width], above = new byte[width], line = new byte[width + 1];
        line[0] = up;
        for (var y = 0; y < picture.Height; y++)
        {
            // A copy, so that Straighten leaves the picture's own pixels alone.
            picture.Pixels.AsSpan(y * width, width).CopyTo(row);
            if (picture.Premultiplied)
                Straighten(row);
            // Each byte is stored less the one above it, modulo 256: 3 below 250 gives 9, and 250
            // + 9 wraps back to 3. The first row has zeros above it.
            for (var i = 0; i < width; i++)
                line[i + 1] = (byte)(row[i] - above[i]);
            packed.Write(line);
            (row, above) = (above, row);
        }
    }

    /// <summary>Files hold colours that aren't multiplied by alpha.</summary>
    private static void Straighten(Span<byte> row)
    {
        for (var at = 0; at < row.Length; at += 4)
        {
            int alpha = row[at + 3];
            // Alpha 0 would divide by zero, and 255 changes nothing.
            if (alpha is 0 or 255)
                continue;
            // Half of alpha is added to round: 64 at alpha 128 gives (16320 + 64) / 128 = 128. A
            // colour above its alpha is held at 255.
            for (var i = at; i < at + 3; i++)
                row[i] = (byte)Math.Min(255, (row[i] * 255 + alpha / 2) / alpha);
        }
    }

    private static void WriteChunk(Stream file, ReadOnlySpan<byte> kind, ReadOnlySpan<byte> body)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, body.Length);
        file.Write(number);
        file.Write(kind);
        file.Write(body);
        // The checksum covers kind and body but not the length. It starts with all bits set, runs
        // through both parts and is inverted at the end.
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Crc(Crc(uint.MaxValue, kind), body));
        file.Write(number);
    }

    private static uint Crc(uint crc, ReadOnlySpan<byte> bytes)
    {
        foreach (var value in bytes)
            crc = crcTable[(byte)(crc ^ value)] ^ crc >> 8;
        return crc;
    }

    private static uint[] MakeCrcTable()
    {
        var table = new uint[256];
        for (uint i = 0; i < 256; i++)
        {
            var value = i;
            // Eight steps, lowest bit first: entry 128 is shifted down to 1 in seven, and the
            // eighth makes it 0xEDB88320, the reversed CRC-32 polynomial.
            for (var bit = 0; bit < 8; bit++)
                value = (value & 1) != 0 ? 0xEDB88320 ^ value >> 1 : value >> 1;
            table[i] = value;
        }
        return table;
    }
}
