namespace KEL;

/// <summary>Pictures of other artists, taken of their figures. Lists and pages show painted portraits instead.</summary>
public partial class UIMaster
{
    private const string ModelName = "ArtistModel";

    /// <summary>An artist, or whoever stands for a band; none for the player's own.</summary>
    /// <param name="useSavedImage">A picture that the career keeps will do.</param>
    public static Picture? GetNPCRenderTexture(string nameOrBand, bool treatAsArtistName, int width = snapper.ARTIST_IMAGE_WIDTH, int height = snapper.ARTIST_IMAGE_HEIGHT, bool useSavedImage = true)
    {
        var artist = (treatAsArtistName ? Db.QueryFirstRecord<Artists>("SELECT * FROM artists WHERE name = ? LIMIT 1", nameOrBand) : null) ?? FetchBandRepresentative(nameOrBand);
        if (artist is null) return null;
        if (useSavedImage && GameManager.LookOf(artist.name) is { } look && ProfileImageManager.GetCharProfileSprite(look.CharID) is { } known) return known;
        return RenderNPCImageTexture(artist.name, width: width, height: height);
    }

    /// <summary>Its members may know a band by the name it had first.</summary>
    public static Artists? FetchBandRepresentative(string bandName) => bandName == GameManager.bandName ? null : Db.QueryFirstRecord<Artists>("""
        SELECT * FROM artists WHERE band = ?1 OR band = (SELECT originalname FROM bands WHERE name = ?1 LIMIT 1) ORDER BY band <> ?1 LIMIT 1
        """, bandName);

    /// <param name="zoom">How much more is in view than usual.</param>
    public static Picture? RenderNPCImageTexture(string artistName, float zoom = 1, int width = snapper.ARTIST_IMAGE_WIDTH, int height = snapper.ARTIST_IMAGE_HEIGHT)
    {
        if (Machine.Stage is null) return null;
        GameManager.LoadGameModel(artistName, "standing", ModelName, 0);
        if (Scene.Find(ModelName) is not Node model) return null;
        try
        {
            return snapper.Shoot(model, "standing", width, height, isBust: true, zoom);
        }
        finally
        {
            model.DestroyNow();
        }
    }

    public static void RenderNPCImage(UiImage? image, string artistName, float zoom = 1) => GeneratedArtistPortrait.Show(image, () => RenderNPCImageTexture(artistName, zoom));

    /// <summary>Puts the player's face into an image.</summary>
    public static void RenderArtistImage(UiImage? image, float zoom = 1) => GeneratedArtistPortrait.Show(image, () => RenderPlayerArtistTexture(zoom));
}

/// <summary>Owns a picture that was taken for one image: it goes with that, or when the next one comes.</summary>
public sealed class GeneratedArtistPortrait : SceneComponent
{
    private Picture? owned;

    internal static void Show(UiImage? image, Func<Picture?> take)
    {
        if (image is not null && take() is { } picture) (image.Get<GeneratedArtistPortrait>() ?? image.Add<GeneratedArtistPortrait>()).SetPortrait(image, picture);
    }

    public void SetPortrait(UiImage target, Picture picture)
    {
        target.Picture = picture;
        ReleasePortrait();
        owned = picture;
    }

    public void ReleasePortrait()
    {
        owned?.Destroy();
        owned = null;
    }

    protected override void Destroyed() => ReleasePortrait();
}
