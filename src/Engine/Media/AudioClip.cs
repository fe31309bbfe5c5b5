namespace KEL.Engine;

/// <summary>Hands out a clip's samples in order; 0 at its end.</summary>
public interface ISamples : IDisposable
{
    int Read(float[] into, int at, int count);
}

/// <summary>Sound: samples from -1 to 1, channel after channel within a moment.</summary>
public sealed class AudioClip : IMortal
{
    private readonly Func<long, ISamples> open;
    private readonly long count;

    public AudioClip(float[] samples, int rate, int channels)
        : this(samples.Length, rate, channels, from => new Held(samples, from))
    {
    }

    /// <summary>A clip that is read while it plays, from any sample on.</summary>
    public AudioClip(long count, int rate, int channels, Func<long, ISamples> open) =>
        (this.count, Rate, Channels, this.open) = (count, rate, channels, open);

    public string Name { get; set; } = "";

    public int Rate { get; }
    public int Channels { get; }

    /// <summary>All samples of the clip, read anew each time.</summary>
    public float[] Samples
    {
        get
        {
            var samples = new float[count];
            using var source = open(0);
            for (int at = 0, got; at < samples.Length && (got = source.Read(samples, at, samples.Length - at)) > 0;)
                at += got;
            return samples;
        }
    }

    /// <summary>In seconds.</summary>
    public float Length => count / (float)(Rate * Channels);

    public bool IsAlive { get; private set; } = true;

    /// <summary>Decodes a wave file, and with the window's decoder every other kind; none when nobody can.</summary>
    public static AudioClip? Decode(byte[] file) => Wave.Decode(() => new MemoryStream(file)) ?? Machine.SoundDecoder?.Invoke(file);

    /// <summary>Its samples from a time on, in seconds.</summary>
    public ISamples Open(float from = 0) => open(Math.Clamp((long)(from * Rate) * Channels, 0, count));

    public void Destroy() => IsAlive = false;

    private sealed class Held(float[] samples, long next) : ISamples
    {
        public int Read(float[] into, int at, int count)
        {
            count = (int)Math.Min(count, samples.Length - next);
            Array.Copy(samples, next, into, at, count);
            next += count;
            return count;
        }

        public void Dispose()
        {
        }
    }
}
