namespace KEL;

/// <summary>Pictures of people as the career keeps them. The hundred that were wanted last stay in memory.</summary>
public static class ProfileImageManager
{
    private const string Prefix = "data:image/jpeg;base64,";

    private static readonly LRUSpriteCache profileSpriteCache = new(100);

    static ProfileImageManager() => GameManager.OnLeaveCareer(ClearAllCachedSprites);

    /// <returns>None for somebody whose picture was never taken, or is damaged.</returns>
    public static Picture? GetCharProfileSprite(int charID)
    {
        if (profileSpriteCache.TryGet(charID, out var known))
            return known;
        if (Db.QueryFirstRecord<CharProfileCache>("SELECT * FROM charprofilecache WHERE CharID = ? LIMIT 1", charID)?.imageURI is not { } text)
            return null;
        var file = new byte[text.Length];
        if (!Convert.TryFromBase64String(text.Replace(Prefix, ""), file, out var length) || Pictures.Decode(file[..length]) is not { } picture)
            return null;
        profileSpriteCache.Add(charID, picture);
        return picture;
    }

    public static void ClearAllCachedSprites() => profileSpriteCache.Clear();
}

/// <summary>Pictures by character, as many as it may hold; the one that nobody has asked for longest goes first.</summary>
public sealed class LRUSpriteCache(int maxCapacity)
{
    private readonly OrderedDictionary<int, Picture> cache = [];

    public bool TryGet(int charID, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Picture? sprite)
    {
        if (!cache.Remove(charID, out sprite))
            return false;
        cache.Add(charID, sprite);
        return true;
    }

    public void Add(int charID, Picture sprite)
    {
        if (cache.Remove(charID, out var old))
            old.Destroy();
        if (cache.Count >= maxCapacity)
        {
            cache.GetAt(0).Value.Destroy();
            cache.RemoveAt(0);
        }
        cache.Add(charID, sprite);
    }

    public void Clear()
    {
        foreach (var sprite in cache.Values)
            sprite.Destroy();
        cache.Clear();
    }
}
