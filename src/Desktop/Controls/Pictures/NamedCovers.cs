using KEL.Engine;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>The pictures that the cover list names, such as "Covers/Hard Rock_AnyGender_03": drawn when somebody asks for them.</summary>
public sealed class NamedCovers : IPictures
{
    private const string Start = "Covers/";

    public event Action<string, Exception>? Failed;

    /// <summary>None for a name that belongs to no cover. Safe on any thread; the first time it takes as long as drawing.</summary>
    public static Picture? Load(string name)
    {
        if (!name.StartsWith(Start, StringComparison.Ordinal))
            return null;
        using var cover = PictureFiles.Get(name, () => KEL.Art.Pictures.CoverNamed(name));
        using var pixels = cover.Copy(SKColorType.Rgba8888);
        return new Picture(pixels.Width, pixels.Height, pixels.Bytes) { Name = name };
    }

    /// <summary>There is one content for everybody: it is drawn, not fetched.</summary>
    public void Choose(string environment, string bucket, string badge)
    {
    }

    /// <summary>The list of the game's own content is the list of all there are.</summary>
    public Task<IReadOnlyList<string>> Find(string label) =>
        Task.FromResult<IReadOnlyList<string>>([.. GameManager.GameDataService.Query<AlbumCovers>("SELECT * FROM albumcovers").Select(cover => cover.name)]);

    async Task<Picture> IPictures.Load(string address)
    {
        try
        {
            return await Task.Run(() => Load(address)) ?? throw new FileNotFoundException("There is no such cover.", address);
        }
        catch (Exception error)
        {
            Failed?.Invoke(address, error);
            throw;
        }
    }

    public bool ClearCache() => PictureFiles.Clear();
}
