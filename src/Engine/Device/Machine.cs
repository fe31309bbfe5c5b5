namespace KEL.Engine;

/// <summary>What the game runs on. The window fills it; the defaults are quiet.</summary>
public static partial class Machine
{
    public static IDevice Device { get; set; } = new QuietDevice();
    public static IMarkupLayer Markup { get; set; } = new QuietMarkup();
    public static IStage? Stage { get; set; }
    public static ISoundOut? Sound { get; set; }

    /// <summary>Decodes pictures that the engine can't read itself.</summary>
    public static Func<byte[], Picture?>? Decoder { get; set; }

    /// <summary>How large the decoder makes the picture of a file, told without reading it whole.</summary>
    public static Func<string, (int Width, int Height)?>? PictureSize { get; set; }

    /// <summary>Draws the shipped pictures that no file holds, by their names.</summary>
    public static Func<string, Picture?>? Painter { get; set; }

    /// <summary>Draws the shipped moving pictures that no file holds, as GIF files.</summary>
    public static Func<string, byte[]?>? Animator { get; set; }

    /// <summary>Decodes sounds that the engine can't read itself.</summary>
    public static Func<byte[], AudioClip?>? SoundDecoder { get; set; }
}
