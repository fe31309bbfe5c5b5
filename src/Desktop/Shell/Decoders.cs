/*
 * Turns the bytes of picture and sound files into the engine's Picture and AudioClip, and gives
 * null for what it can't read. Picture and PictureSize both go through SizeToRead and IsOnSide, so
 * the size told beforehand is that of the picture decoded later; a change to one has to keep the
 * other in step. Sound chooses its reader by the first bytes and leaves the collecting of samples
 * to ReadAll. Nothing is kept between calls.
 */
using KEL.Engine;
using NLayer;
using NVorbis;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>Reads the kinds of files that the engine leaves to the window.</summary>
internal static class Decoders
{
    /// <summary>Half an hour in stereo. A small file can hold days of silence, which no memory takes.</summary>
    private const int MostSamples = 30 * 60 * 48_000 * 2;

    public static Picture? Picture(byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is null || SizeToRead(codec) is not { } size)
            return null;
        var info = new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var bitmap = new SKBitmap(info);
        // A file that breaks off early still gives a picture of the part that could be read.
        if (codec.GetPixels(info, bitmap.GetPixels()) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
            return null;
        // Turn hands back a bitmap of its own even when nothing is turned, so both can be disposed
        // here.
        using var upright = Turn(bitmap, codec.EncodedOrigin);
        return new Picture(upright.Width, upright.Height, upright.Bytes);
    }

    /// <summary>How large <see cref="Picture"/> makes a file's picture, without reading it.</summary>
    public static (int Width, int Height)? PictureSize(string path)
    {
        using var codec = SKCodec.Create(path);
        if (codec is null || SizeToRead(codec) is not { } size)
            return null;
        return IsOnSide(codec.EncodedOrigin) ? (size.Height, size.Width) : (size.Width, size.Height);
    }

    /// <summary>Photographs of any size can be read smaller; other kinds only as they are.</summary>
    private static SKSizeI? SizeToRead(SKCodec codec)
    {
        var size = codec.Info.Size;
        // A quarter of each side is a sixteenth of the area: 8000 x 6000 becomes 2000 x 1500. A
        // codec that can't scale answers with the full size, which fails the second test and gives
        // null.
        if (!Fits(size))
            size = codec.GetScaledDimensions(0.25f);
        return Fits(size) ? size : null;
    }

    /// <summary>
    /// Relies on the order of the enum: the four origins from LeftTop on swap width and height.
    /// </summary>
    private static bool IsOnSide(SKEncodedOrigin origin) => origin >= SKEncodedOrigin.LeftTop;

    /// <summary>
    /// Multiplied as long, because 50,000 x 50,000 would overflow an int and could seem to fit.
    /// </summary>
    internal static bool Fits(SKSizeI size) => (long)size.Width * size.Height <= Engine.Picture.LargestArea;

    public static AudioClip? Sound(byte[] file)
    {
        try
        {
            using var data = new MemoryStream(file);
            if (file.AsSpan().StartsWith("OggS"u8))
            {
                using var vorbis = new VorbisReader(data);
                // TotalSamples counts for one channel: ten seconds of stereo at 44,100 are 441,000
                // there, but 882,000 floats in the array.
                return new AudioClip(ReadAll(vorbis.ReadSamples, vorbis.TotalSamples * vorbis.Channels), vorbis.SampleRate, vorbis.Channels);
            }
            using var mpeg = new MpegFile(data);
            return mpeg.SampleRate == 0 ? null : new AudioClip(ReadAll(mpeg.ReadSamples, 0), mpeg.SampleRate, mpeg.Channels);
        }
        catch (Exception e) when (e is InvalidDataException or EndOfStreamException or ArgumentException or InvalidOperationException)
        {
            Log.Warn("[Sound] Unreadable file: " + e.Message);
            return null;
        }
    }

    /// <param name="expected">How many samples there are; 0 when that isn't known before.</param>
    private static float[] ReadAll(Func<float[], int, int, int> read, long expected)
    {
        // Tested before the array is made, so that a file's claim alone can't take the memory.
        if (expected > MostSamples)
            throw new InvalidDataException("The sound is too long.");
        var samples = new float[expected > 0 ? expected : 1 << 20];
        var count = 0;
        for (int got; (got = read(samples, count, samples.Length - count)) > 0;)
        {
            count += got;
            // Only a full array needs a decision; until then the next read goes on behind what is
            // there.
            if (count < samples.Length)
                continue;
            if (expected > 0)
                return samples;
            if (count >= MostSamples)
                throw new InvalidDataException("The sound is too long.");
            // Doubles from 1,048,576 up to 134,217,728; the next step stops at 172,800,000, the
            // limit. An array filled to that point ends in the exception above.
            Array.Resize(ref samples, Math.Min(samples.Length * 2, MostSamples));
        }
        return samples[..count];
    }

    /// <summary>Photographs say in which direction the camera was held.</summary>
    private static SKBitmap Turn(SKBitmap bitmap, SKEncodedOrigin origin)
    {
        var (width, height) = ((float)bitmap.Width, (float)bitmap.Height);
        // Each matrix maps a stored point to its upright place. With RightTop, a 400 x 300 bitmap
        // becomes 300 x 400: x is 300 minus the old y, and y is the old x, so the stored top left
        // corner lands at the top right.
        SKMatrix? turn = origin switch
        {
            SKEncodedOrigin.TopRight => new SKMatrix(-1, 0, width, 0, 1, 0, 0, 0, 1),
            SKEncodedOrigin.BottomRight => new SKMatrix(-1, 0, width, 0, -1, height, 0, 0, 1),
            SKEncodedOrigin.BottomLeft => new SKMatrix(1, 0, 0, 0, -1, height, 0, 0, 1),
            SKEncodedOrigin.LeftTop => new SKMatrix(0, 1, 0, 1, 0, 0, 0, 0, 1),
            SKEncodedOrigin.RightTop => new SKMatrix(0, -1, height, 1, 0, 0, 0, 0, 1),
            SKEncodedOrigin.RightBottom => new SKMatrix(0, -1, height, -1, 0, width, 0, 0, 1),
            SKEncodedOrigin.LeftBottom => new SKMatrix(0, 1, 0, -1, 0, width, 0, 0, 1),
            _ => null,
        };
        if (turn is not { } matrix)
            return bitmap.Copy();
        var isOnSide = IsOnSide(origin);
        var upright = new SKBitmap(new SKImageInfo(isOnSide ? bitmap.Height : bitmap.Width,
            isOnSide ? bitmap.Width : bitmap.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(upright);
        canvas.SetMatrix(matrix);
        canvas.DrawBitmap(bitmap, 0, 0);
        return upright;
    }
}
