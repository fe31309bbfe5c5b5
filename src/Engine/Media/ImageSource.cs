namespace KEL.Engine;

/// <summary>What an image of a markup view shows: a picture, or a surface live.</summary>
public sealed class ImageSource : IMortal
{
    public ImageSource(Picture picture) => Picture = picture;

    public ImageSource(Surface live) => Live = live;

    public Picture? Picture { get; }
    public Surface? Live { get; }

    public int Width => Picture?.Width ?? Live!.Width;
    public int Height => Picture?.Height ?? Live!.Height;

    public bool IsAlive => isKept && (Picture?.IsAlive ?? Live!.IsAlive);

    private readonly bool isKept = true;
}
