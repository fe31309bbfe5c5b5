namespace KEL;

/// <summary>One of a profile's pictures as the player wants it, until the profile is saved.</summary>
/// <param name="kind">"avatar" or "cover".</param>
/// <param name="slot">What the server calls it: "pfp" or "banner".</param>
internal sealed class ZorezOruziImageDraft(string kind, string slot)
{
    private byte[]? png;

    public string Kind => kind;
    public string Slot => slot;
    public bool IsChanged { get; private set; }
    public ImageSource? Preview { get; private set; }

    /// <summary>The choices that the picture was made with; none for a picture of the player's own.</summary>
    public string? Artwork { get; private set; }

    /// <summary>As the server takes it. None gives back the picture that everybody has.</summary>
    public object? Content => png is null ? null : new { content_base64 = Convert.ToBase64String(png) };

    /// <param name="file">None for no picture.</param>
    public void Stage(byte[]? file, ImageSource? preview, string? artwork) => (png, Preview, Artwork, IsChanged) = (file, preview, artwork, true);

    public void Drop() => (png, Preview, Artwork, IsChanged) = (null, null, null, false);
}
