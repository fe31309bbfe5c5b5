namespace KEL;

/// <summary>The pictures used last, up to a number of them. It owns them: one that leaves is destroyed.</summary>
/// <param name="left">Hears the key of each picture that leaves.</param>
/// <param name="crowdedOut">Hears only of those that others took the place of.</param>
internal sealed class PictureCache(int capacity, Action<string> left, Action<string>? crowdedOut = null)
{
    private readonly Dictionary<string, LinkedListNode<(string Key, Picture Picture)>> nodes = [];

    /// <summary>The latest first.</summary>
    private readonly LinkedList<(string Key, Picture Picture)> usage = [];

    public int Capacity { get; set; } = capacity;
    public int Count => nodes.Count;

    public Picture? Find(string key)
    {
        if (!nodes.TryGetValue(key, out var node) || !node.Value.Picture.IsAlive)
            return null;
        usage.Remove(node);
        usage.AddFirst(node);
        return node.Value.Picture;
    }

    public void Add(string key, Picture picture)
    {
        if (Find(key) == picture)
            return;
        Remove(key);
        nodes[key] = usage.AddFirst((key, picture));
        EnforceCapacity();
    }

    public void Remove(string key)
    {
        if (!nodes.Remove(key, out var node))
            return;
        usage.Remove(node);
        left(key);
        node.Value.Picture.Destroy();
    }

    public void EnforceCapacity()
    {
        while (Count > Capacity)
        {
            var oldest = usage.Last!.Value.Key;
            Remove(oldest);
            crowdedOut?.Invoke(oldest);
        }
    }

    public void Clear()
    {
        while (usage.Last is { } last)
            Remove(last.Value.Key);
    }
}
