namespace KEL.Engine;

/// <summary>What plays clips on the device.</summary>
public interface ISoundOut
{
    /// <param name="volume">That of its first moment.</param>
    /// <param name="speed">Of 2 it is an octave higher, and half as long.</param>
    IVoice Play(AudioClip clip, float from, bool loop, float volume, float speed = 1);
}

/// <summary>One clip that plays; disposing ends it.</summary>
public interface IVoice : IDisposable
{
    float Volume { set; }
}

/// <summary>Named interface sounds and the one music channel. A missing sound is silent.</summary>
public static class Sound
{
    /// <summary>Of everything that sounds.</summary>
    public static float Volume { get; set; } = 1;

    /// <summary>What the music keeps of its volume while something else has the stage.</summary>
    public static float MusicShare { get; set; } = 1;

    /// <summary>Whether the music is held.</summary>
    public static bool Paused { get => Channel.Paused; set => Channel.Paused = value; }

    private static MusicChannel Channel => Scene.Ensure<MusicChannel>("Sound");

    public static void Play(string name, float volume = 1, float speed = 1)
    {
        if (Assets.Sound(name) is { } clip)
            Channel.Effects.PlayOnce(clip, volume, speed);
    }

    /// <summary>Changes to another track, which fades in while the old one fades out.</summary>
    /// <param name="anew">From its start; otherwise it goes on where it was left.</param>
    public static void Music(string name, float fadeIn, float volume = 1, bool anew = false) => Channel.Change(name, fadeIn, volume, anew);

    public static void StopMusic(float fade) => Channel.Change(null, fade, 0);

    internal static void Reset() => Volume = MusicShare = 1;
}
