/*
 * Checks that portraits are stored in the career's database and that the small picture cache drops
 * what was used longest ago.
 */
namespace KEL.Tests;

public sealed class PictureCacheTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Pictures_of_people_are_kept_with_the_career()
    {
        game.Create(1, "Ana", "First");
        // Text that is no picture must leave no row behind; the count of 1 below covers this call
        // too.
        BatchRender.UpdateCharProfileCache(7, "no picture");
        Assert.Null(ProfileImageManager.GetCharProfileSprite(7));
        BatchRender.UpdateCharProfileCache(7, "data:image/jpeg;base64," + Convert.ToBase64String(Pictures.EncodePng(new Picture(3, 2))));
        Assert.Equal(3, ProfileImageManager.GetCharProfileSprite(7)!.Width);
        Assert.Equal(1, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM charprofilecache"));

        var cache = new LRUSpriteCache(2);
        foreach (var id in new[] { 1, 2 })
            cache.Add(id, new Picture(1, 1));
        // Looking up 1 makes it the latest used, so with room for two, adding 3 pushes out 2.
        cache.TryGet(1, out _);
        cache.Add(3, new Picture(1, 1));
        Assert.Equal((true, false, true), (cache.TryGet(1, out _), cache.TryGet(2, out _), cache.TryGet(3, out _)));
    }
}
