/*
 * Checks that Pictures and GifStore refuse or thin out files whose claimed size or length would
 * exhaust memory. The tests bend the bytes of one small PNG kept in a static field, or build a GIF
 * in Film with as many frames as they ask for.
 */
using System.Buffers.Binary;

namespace KEL.Tests;

/// <summary>Files that promise more than any memory holds, or less than they say.</summary>
public class BrokenPictureTests : EngineTest
{
    private static readonly byte[] small = Pictures.EncodePng(new Picture(40, 30));

    [Theory]
    [InlineData(20_000, 20_000)]
    [InlineData(int.MaxValue, 1)]
    [InlineData(8_000, 8_000)]
    [InlineData(0, 30)]
    [InlineData(-1, -1)]
    public void A_small_file_that_promises_a_large_picture_is_none(int width, int height)
    {
        // The edits go into a copy, since the static array serves the other cases too.
        byte[] file = [.. small];
        // A PNG holds its width as a big-endian number at byte 16 and its height at byte 20.
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(16), width);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(20), height);
        Assert.Null(Pictures.Decode(file));
    }

    [Fact]
    public void Whatever_breaks_a_decoder_is_no_picture()
    {
        // Cutting the file short must give null, with no exception getting out.
        for (var length = 0; length < small.Length - 16; length++)
            Assert.Null(Pictures.Decode(small[..length]));
        Machine.Decoder = _ => throw new OutOfMemoryException();
        Assert.Null(Pictures.Decode([1, 2, 3]));
        Machine.Decoder = null;
    }

    /// <summary>As many frames as asked for, each as large as the whole.</summary>
    private static byte[] Film(ushort width, ushort height, int frames)
    {
        // GIF sizes go low byte first: 800 is 0x0320 and becomes 0x20, 0x03.
        byte[] size = [(byte)width, (byte)(width >> 8), (byte)height, (byte)(height >> 8)];
        byte[] head = [.. "GIF89a"u8, .. size, 0x80, 0, 0, 0, 0, 0, 255, 255, 255];
        byte[] frame = [0x21, 0xF9, 4, 0, 10, 0, 0, 0, 0x2C, 0, 0, 0, 0, 1, 0, 1, 0, 0, 2, 2, 0x44, 1, 0];
        return [.. head, .. Enumerable.Repeat(frame, frames).SelectMany(bytes => bytes), 0x3B];
    }

    [Fact]
    public void A_long_film_keeps_its_time_in_fewer_pictures()
    {
        IReadOnlyList<(Picture Frame, float Seconds)>? frames = null;
        XamlRoutineRunner.Start(GifStore.Load(Film(1_000, 800, 300), found => frames = found));
        Assert.True(Loop.RunUntil(() => frames is not null, frames: 20_000, sleep: 1));
        Assert.Equal(30, frames!.Sum(frame => frame.Seconds), 1);
        // Unthinned, 300 frames of 1,000 by 800 at four bytes a pixel would take 960 million
        // bytes; the limit is 67,108,864, yet the 30 seconds must remain.
        Assert.InRange(frames!.Sum(frame => (long)frame.Frame.Pixels.Length), 1, 1 << 26);
    }

    [Fact]
    public void A_film_without_end_ends() => Assert.InRange(Pictures.Frames(Film(8_000, 8_000, 5_000)).Count(), 1, 20);
}
