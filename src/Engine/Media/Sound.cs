namespace KEL.Engine;

/// <summary>What plays clips on the device.</summary>
public interface ISoundOut
{
    IVoice Play(AudioClip clip, float from, bool loop);
}

/// <summary>One clip that plays; disposing ends it.</summary>
public interface IVoice : IDisposable
{
    float Volume { set; }
}

/// <summary>Named interface sounds and the one music channel. A missing sound is silent.</summary>
public static class Sound
{
    private const string Host = "Sound";

    /// <summary>Of everything that sounds.</summary>
    public static float Volume { get; set; } = 1;

    /// <summary>Holds sounds and music; their time goes on afterwards.</summary>
    public static bool Paused { get; set; }

    public static void Play(string name, float volume = 1)
    {
        if (Assets.Sound(name) is { } clip)
        {
            Effects.PlayOnce(clip, volume);
        }
    }

    /// <summary>Fades into another track while the old one fades out.</summary>
    public static void Music(string name, float fadeIn, float volume = 1) => Scene.Ensure<MusicChannel>(Host).Change(Assets.Sound(name), fadeIn, volume);

    public static void StopMusic(float fade) => Scene.Ensure<MusicChannel>(Host).Change(null, fade, 0);

    public static void PauseMusic(bool paused) => Scene.Ensure<MusicChannel>(Host).Hold(paused);

    private static AudioSource Effects => Scene.Ensure<MusicChannel>(Host).Effects;

    internal static void Reset()
    {
        Volume = 1;
        Paused = false;
    }
}
