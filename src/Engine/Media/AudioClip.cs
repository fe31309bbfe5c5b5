namespace KEL.Engine;

/// <summary>Decoded sound: samples from -1 to 1, channel after channel within a moment.</summary>
public sealed class AudioClip(float[] samples, int rate, int channels) : IMortal
{
    public string Name { get; set; } = "";

    public float[] Samples { get; } = samples;
    public int Rate { get; } = rate;
    public int Channels { get; } = channels;

    /// <summary>In seconds.</summary>
    public float Length => Samples.Length / (float)(Rate * Channels);

    public bool IsAlive { get; private set; } = true;

    /// <summary>Decodes a wave file, and with the window's decoder every other kind; none when nobody can.</summary>
    public static AudioClip? Decode(byte[] file) => Wave.Decode(file) ?? Machine.SoundDecoder?.Invoke(file);

    public void Destroy() => IsAlive = false;
}
