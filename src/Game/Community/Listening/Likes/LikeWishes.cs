namespace KEL;

/// <summary>What one player wants of one track's likes. All hearts of the track share it, and only one of them writes at a time.</summary>
internal sealed class LikeWishes
{
    private static readonly Dictionary<(string? Uid, string Track), LikeWishes> all = [];

    private readonly Dictionary<string, Wish> versions = [];

    static LikeWishes() => Loop.OnReset(all.Clear);

    /// <summary>The heart that writes.</summary>
    public ZorezOruziLikesViewModel? Owner { get; set; }

    /// <summary>Moves with every change that the server has confirmed.</summary>
    public int Epoch { get; set; }

    /// <summary>The server wants to be left alone until then.</summary>
    public double ReadNotBefore { get; set; }

    /// <summary>Of one recording of the track. It outlives its hearts until it has come true.</summary>
    public sealed class Wish
    {
        public Change? Pending { get; set; }
        public bool HasIntent { get; set; }
        public bool Desired { get; set; }
        public int References { get; set; }
    }

    /// <summary>A change on its way to the server.</summary>
    public sealed record Change(bool Liked, ZorezOruziLikeWrite Write)
    {
        public int Attempts { get; set; }
        public double Due { get; set; }
        public bool Paused { get; set; }
    }

    public static LikeWishes Of(string? uid, string track)
    {
        if (!all.TryGetValue((uid, track), out var found))
            all[(uid, track)] = found = new();
        return found;
    }

    public Wish Join(string version)
    {
        if (!versions.TryGetValue(version, out var wish))
            versions[version] = wish = new();
        wish.References++;
        return wish;
    }

    public void Leave(string? uid, string track, string version, double now)
    {
        if (versions.GetValueOrDefault(version) is not { } wish || --wish.References > 0 || wish.Pending is not null || wish.HasIntent)
            return;
        versions.Remove(version);
        if (versions.Count == 0 && now >= ReadNotBefore)
            all.Remove((uid, track));
    }
}
