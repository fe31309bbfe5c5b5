using System.Numerics;

namespace KEL.Engine;

public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    Canceled,
}

/// <summary>A finger or the pressed pointer, in pixels from the bottom left.</summary>
public readonly record struct Touch(int Id, Vector2 Place, Vector2 Movement, TouchPhase Phase);

/// <summary>Facts about the machine and the small services it offers.</summary>
public interface IDevice
{
    string Model { get; }
    string Name { get; }
    string Id { get; }
    string System { get; }
    string Platform { get; }
    int MemoryMb { get; }
    string Version { get; }
    bool IsDebugBuild { get; }
    Vector2 WindowSize { get; }
    float DotsPerInch { get; }
    Insets SafeArea { get; }
    bool IsOnline { get; }

    event Action? LowMemory;

    /// <summary>Whether a picker is open; there is one at a time.</summary>
    bool PickerOpen { get; }

    /// <summary>Lets the player choose an image, or a video as well. Answers later with its path, or none.</summary>
    void PickImage(string title, Action<string?> done, bool orVideo = false);

    /// <summary>Saves a picture among the player's own. Answers within the call, with its path when it worked.</summary>
    void SaveToAlbum(byte[] file, string album, string name, Action<bool, string?> done);

    /// <summary>Lets the player put a copy of the file somewhere. Answers later.</summary>
    void Export(string path, Action<bool> done);

    /// <summary>The window as it looks now.</summary>
    Picture? Screen();

    /// <summary>Opens a web or mail link outside the game; other kinds are refused.</summary>
    void OpenLink(string url);

    string Clipboard { set; }
    IReadOnlyList<Touch> Touches { get; }

    /// <summary>Whether the key went down in this frame.</summary>
    bool KeyPressed(string key);
}
