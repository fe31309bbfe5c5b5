namespace KEL;

/// <summary>An artist's avatar and cover on the platform, each there as soon as it has come.</summary>
internal sealed class ArtistPictures : IDisposable
{
    private readonly ZorezOruziProfileImageScope images;

    /// <param name="isWanted">Somebody still looks at the artist.</param>
    public ArtistPictures(CommunityVisit visit, string? avatar, string? cover, Func<bool> isWanted)
    {
        images = new(visit.Uid, isWanted, premultiply: true);
        images.Load(avatar, image =>
        {
            Avatar = image?.Source;
            visit.Changed();
        });
        images.Load(cover, image =>
        {
            Cover = image?.Source;
            visit.Changed();
        });
    }

    public ImageSource? Avatar { get; private set; }
    public ImageSource? Cover { get; private set; }

    public void Dispose()
    {
        images.Dispose();
        (Avatar, Cover) = (null, null);
    }
}
