namespace KEL;

/// <summary>One picture of a set: its two lines and the colour behind the phone.</summary>
public sealed class ScreenshotPreset(string name, string headlineText, string headlineAccentText, Rgba backgroundTint)
{
    public string name { get; } = name;
    public string headlineText { get; set; } = headlineText;
    public string headlineAccentText { get; set; } = headlineAccentText;

    /// <summary>The drawn ground's colour; a picture in its place is seen through it. A clear one leaves both as they are.</summary>
    public Rgba backgroundTint { get; set; } = backgroundTint;

    /// <summary>The lines glow as if they were lit.</summary>
    public bool electricHeadline { get; set; }

    public bool electricAccent { get; set; }

    /// <summary>A dark edge keeps the first line readable on a bright picture.</summary>
    public bool drawOutline { get; set; }

    /// <summary>None leaves the line in the designer's own colour.</summary>
    public Rgba? headlineColorOverride { get; set; }

    public Rgba? accentColorOverride { get; set; }

    public static List<ScreenshotPreset> CreateDefaultPresets() =>
    [
        new("Launch Your Career", "LAUNCH", "Your Career", new Rgba(0.08f, 0.08f, 0.08f)),
        new("Build Your Empire", "BUILD", "Your Empire", new Rgba(0.05f, 0.05f, 0.1f)),
        new("Top The Charts", "TOP", "The Charts", new Rgba(0.1f, 0.05f, 0.05f)),
        new("Go Platinum", "GO", "Platinum", new Rgba(0.08f, 0.08f, 0.05f)),
        new("Sign Artists", "SIGN", "Artists", new Rgba(0.05f, 0.08f, 0.05f))
    ];
}
