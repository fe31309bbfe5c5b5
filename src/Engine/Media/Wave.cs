/*
 * Decode walks the chunks to learn the format and where the samples lie, then closes the file. The
 * clip gets a function that opens a new stream and wraps it in Samples, which owns that stream
 * until disposed and turns its bytes into floats as they are asked for. Positions and counts are
 * in single samples over all channels, not in bytes.
 */
using System.Buffers.Binary;

namespace KEL.Engine;

/// <summary>Reads uncompressed wave files, piece by piece as they play.</summary>
internal static class Wave
{
    private const int Floats = 3;

    /// <summary>None when it is no wave file. Every playing opens the file anew.</summary>
    public static AudioClip? Decode(Func<Stream> open)
    {
        using var file = open();
        using var reader = new BinaryReader(file);
        if (file.Length < 12 || !reader.ReadBytes(4).SequenceEqual("RIFF"u8.ToArray())
            || reader.ReadUInt32() == 0 || !reader.ReadBytes(4).SequenceEqual("WAVE"u8.ToArray()))
        {
            return null;
        }
        int format = 0, channels = 0, rate = 0, bits = 0;
        while (file.Position + 8 <= file.Length)
        {
            var id = reader.ReadBytes(4);
            long size = reader.ReadUInt32(), start = file.Position;
            // A chunk that claims more than the file holds is cut to what is there.
            size = Math.Min(size, file.Length - start);
            if (id.SequenceEqual("fmt "u8.ToArray()) && size >= 16)
            {
                (format, channels, rate) = (reader.ReadUInt16(), reader.ReadUInt16(), reader.ReadInt32());
                // Skips the byte rate and block size, to reach the bits per sample at offset 14.
                file.Position += 6;
                bits = reader.ReadUInt16();
            }
            else if (id.SequenceEqual("data"u8.ToArray()))
            {
                var width = bits / 8;
                // The format must have come before the data; otherwise channels is still 0 and the
                // result is null, before anything is divided by a zero width.
                return channels > 0 && rate > 0 && bits is 8 or 16 or 24 or 32
                    ? new AudioClip(size / width, rate, channels, from => new Samples(open(), start + from * width, size / width - from, width, format))
                    : null;
            }
            // Chunks are padded to even length: 5 bytes from position 20 lead on to 26.
            file.Position = start + size + (size & 1);
        }
        return null;
    }

    private sealed class Samples : ISamples
    {
        private readonly Stream file;
        private readonly int width, format;
        /// <summary>
        /// Samples not yet read; at 0, Read returns 0.
        /// </summary>
        private long left;
        private byte[] piece = [];

        public Samples(Stream file, long start, long count, int width, int format)
        {
            (this.file, left, this.width, this.format) = (file, count, width, format);
            file.Position = start;
        }

        public int Read(float[] into, int at, int count)
        {
            var wanted = (int)Math.Min(count, left) * width;
            if (piece.Length < wanted)
                piece = new byte[wanted];
            // Keeps reading until the piece is full or the file ends; the division drops a sample
            // cut off at the end.
            var got = file.ReadAtLeast(piece.AsSpan(0, wanted), wanted, throwOnEndOfStream: false) / width;
            for (var i = 0; i < got; i++)
                into[at + i] = Sample(piece.AsSpan(i * width, width));
            left -= got;
            return got;
        }

        public void Dispose() => file.Dispose();

        /// <summary>
        /// Scales to -1 up to 1. Single bytes are unsigned around 128, so 0 gives -1. Three bytes
        /// are placed at the top of an int and shifted back down, which carries the sign. The
        /// format matters for four bytes only.
        /// </summary>
        private float Sample(ReadOnlySpan<byte> sample) => width switch
        {
            1 => (sample[0] - 128) / 128f,
            2 => BinaryPrimitives.ReadInt16LittleEndian(sample) / 32768f,
            3 => ((sample[0] << 8 | sample[1] << 16 | sample[2] << 24) >> 8) / 8388608f,
            _ when format == Floats => BinaryPrimitives.ReadSingleLittleEndian(sample),
            _ => BinaryPrimitives.ReadInt32LittleEndian(sample) / 2147483648f,
        };
    }
}
