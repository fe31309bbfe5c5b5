namespace KEL;

/// <summary>A picture of the platform, or two letters where somebody has none.</summary>
public sealed class ZorezOruziProfileImage
{
    /// <summary>None for letters.</summary>
    public ImageSource? Source { get; init; }

    /// <summary>The picture behind the source. It ends with the scope that loaded it.</summary>
    public Picture? Texture => Source?.Picture;
    public string Initials { get; init; } = "";
    public string Background { get; init; } = "#333333";
}
