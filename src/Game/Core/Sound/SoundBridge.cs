namespace KEL;

/// <summary>Sounds for code that doesn't know the sound manager. A slot that nobody filled is silent.</summary>
public static class SoundBridge
{
    public static Action? PlayClickSound { get; set; }
    public static Action<string>? PlayDavevErizezuvCue { get; set; }
    public static Action<string>? PlayDavevErizezuvLoop { get; set; }
    public static Action? StopDavevErizezuvLoop { get; set; }
}
