namespace KEL;

/// <summary>The player as the game knows them. It stands in until they have chosen pictures for the platform.</summary>
internal sealed class OwnFigure : IDisposable
{
    private const int Side = 256;

    private readonly Picture? texture;

    public OwnFigure()
    {
        if (!string.IsNullOrEmpty(GameManager.bandName))
            Name = GameManager.bandName;
        var chosen = GameManager.PlayerDataService is null ? null : PlatformPictures.Find("Zorez Oruzi");
        Banner = PlatformPictures.Load(chosen);
        IsBeforeBanner = chosen is null or { OverlayCharacter: true };
        texture = IsBeforeBanner ? UIMaster.RenderPlayerArtistTexture(1, Side, Side) : null;
        Portrait = texture is null ? null : new(texture);
    }

    public string Name { get; } = OwnProfile.Unnamed;
    public ImageSource? Portrait { get; }
    public ImageSource? Banner { get; }
    public bool IsBeforeBanner { get; }

    public void Dispose() => texture?.Destroy();
}
