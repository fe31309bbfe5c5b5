/*
 * Builds byte arrays of whole frames, each a four-byte header followed by zeros, and turns such
 * arrays into clips by counting their frames.
 */
namespace KEL.Backend;

/// <summary>Recordings that nobody hears, as real MPEG audio.</summary>
public static class SilentSound
{
    private const int FrameLength = 104;
    private const double FrameSeconds = 1152 / 44100.0;

    public static byte[] Make(double seconds)
    {
        // Rounds up to whole frames: 1 second is 38.28 of them, so it becomes 39 frames, or 4056
        // bytes.
        var file = new byte[(int)Math.Ceiling(seconds / FrameSeconds) * FrameLength];
        for (var frame = 0; frame < file.Length; frame += FrameLength)
            ((ReadOnlySpan<byte>)[0xFF, 0xFB, 0x10, 0xC0]).CopyTo(file.AsSpan(frame));
        return file;
    }

    public static Answer Answer(double seconds) => new(200, Make(seconds), "audio/mpeg");

    /// <summary>Reads them where no window does.</summary>
    internal static AudioClip? Read(byte[] file)
    {
        const int rate = 1000;
        // Only the header decides whether it is read; those 39 frames give 1018 samples.
        return file is [0xFF, 0xFB, 0x10, 0xC0, ..] ? new AudioClip(new float[(int)(file.Length / FrameLength * FrameSeconds * rate)], rate, 1) : null;
    }
}
