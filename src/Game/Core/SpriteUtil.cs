namespace KEL;

public static class SpriteUtil
{
    /// <summary>Shows the whole texture, which stays its owner's; none for none.</summary>
    public static ImageSource? CreateSpriteFromTexture(Picture? texture) => texture.OrNone() is { } live ? new ImageSource(live) : null;
}
