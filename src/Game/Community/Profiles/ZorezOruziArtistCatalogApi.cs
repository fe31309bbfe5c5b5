namespace KEL;

/// <summary>The tracks of an artist that were listened to most.</summary>
public sealed class ZorezOruziArtistTopTracks
{
    public int schema_version { get; set; }
    public string? artist_id { get; set; }

    /// <summary>By what they are ordered.</summary>
    public string? ranking { get; set; }
    public ZorezOruziTrack[]? tracks { get; set; }
}

public sealed class ZorezOruziArtistCatalogApi : ZorezOruziClient
{
    private const string Prefix = "/zorezoruzi", Artists = Prefix + "/artists/";

    /// <param name="path">As the artist names it.</param>
    public void TopTracks(string path, string? uid, Action<RecordingApiResult<ZorezOruziArtistTopTracks>> done) => Send("GET", Relative(path), null, uid, done);

    /// <inheritdoc cref="TopTracks"/>
    public void Releases(string path, string? cursor, string? uid, Action<RecordingApiResult<ZorezOruziPage>> done) =>
        Send("GET", Relative(path) + PageQuery(cursor), null, uid, done);

    /// <summary>The path below the platform's root. Only those of artists are asked for, whatever the server names.</summary>
    public static string Relative(string? path) =>
        path is not null && path.StartsWith(Artists, StringComparison.Ordinal) && !path.AsSpan().ContainsAny('?', '#')
            ? path[Prefix.Length..] : throw new ArgumentException("Invalid artist catalog path.");
}
