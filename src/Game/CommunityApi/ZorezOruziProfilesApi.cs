namespace KEL;

/// <summary>Who is who on the platform.</summary>
public sealed class ZorezOruziProfilesApi : ZorezOruziClient
{
    public void Me(string? cursor, string? uid, Action<RecordingApiResult<ZorezOruziIdentity>> done) => Send("GET", "/me" + PageQuery(cursor), null, uid, done);

    public void UpdateIdentity(long revision, string handle, string? uid, Action<RecordingApiResult<ZorezOruziParticipant>> done) =>
        Send("PATCH", "/me", new { revision, handle }, uid, done);

    /// <summary>Makes the artist of a career.</summary>
    public void Create(string career, string? uid, Action<RecordingApiResult<ZorezOruziProfile>> done) =>
        Send("POST", "/artists", new { career_id = career }, uid, done);

    public void Artist(string artist, string? uid, Action<RecordingApiResult<ZorezOruziProfile>> done) => Send("GET", PathOf(artist), null, uid, done);

    /// <param name="changes">The profile's revision, and only what has changed.</param>
    public void UpdateArtist(string artist, object changes, string? uid, Action<RecordingApiResult<ZorezOruziProfile>> done) =>
        Send("PATCH", PathOf(artist), changes, uid, done);

    /// <param name="kind">"avatar" or "cover".</param>
    /// <param name="png">In Base64.</param>
    public void UploadImage(string artist, string kind, long revision, string png, string? uid, Action<RecordingApiResult<ZorezOruziProfile>> done)
    {
        if (kind is not ("avatar" or "cover"))
            throw new ArgumentException("Unknown profile image kind.");
        Send("PUT", $"{PathOf(artist)}/images/{kind}", new { revision, content_base64 = png }, uid, done);
    }

    public void ImageOptions(string artist, string? path, string? uid, Action<RecordingApiResult<ZorezOruziImageOptions>> done) =>
        Send("GET", ZorezOruziImagePaths.Options(artist, path) ?? throw new ArgumentException("Invalid image options path"), null, uid, done);

    public void ResolveHandle(string handle, string? uid, Action<RecordingApiResult<ZorezOruziHandleResult>> done) =>
        Send("GET", "/handles/" + PlatformId.Escape(handle), null, uid, done);

    public void Block(string participant, bool blocked, string? uid, Action<RecordingApiResult<ZorezOruziBlockResult>> done) =>
        Send(blocked ? "PUT" : "DELETE", "/blocks/" + PlatformId.Escape(participant), blocked ? new { } : null, uid, done);

    private static string PathOf(string artist) => "/artists/" + PlatformId.Escape(artist);
}

/// <summary>The only paths at which an artist's pictures are read and written, whatever the server names.</summary>
public static class ZorezOruziImagePaths
{
    private const string Prefix = "/zorezoruzi";

    /// <returns>The path without the platform's prefix, or none.</returns>
    public static string? Options(string? artist, string? path) => Accept(artist, path, $"/artists/{artist}/image-options");

    /// <param name="kind">"avatar" or "cover".</param>
    /// <returns>The path without the platform's prefix, or none.</returns>
    public static string? Image(string? artist, string? path, string kind)
    {
        var slot = kind switch { "avatar" => "pfp", "cover" => "banner", _ => null };
        return slot is null ? null : Accept(artist, path, $"/artists/{artist}/images/{kind}") ?? Accept(artist, path, $"/artists/{artist}/images/{slot}");
    }

    private static string? Accept(string? artist, string? path, string expected) =>
        PlatformId.IsPathGuid(artist) && (path == expected || path == Prefix + expected) ? expected : null;
}

public static class ZorezOruziEnrollment
{
    /// <summary>Whether the artist that was made belongs to the career and can take part.</summary>
    /// <param name="expectedArtist">None where it is a new one.</param>
    public static bool ValidResult(ZorezOruziProfile? profile, string? career, string? expectedArtist = null) =>
        profile is { revision: > 0, community_enrolled: true, publicly_visible: true, capabilities.edit: true }
        && PlatformId.IsGuid(profile.artist_id) && !string.IsNullOrWhiteSpace(profile.handle)
        && (string.IsNullOrEmpty(profile.career_id) || PlatformId.IsSame(profile.career_id, career))
        && (expectedArtist is null || PlatformId.IsSame(profile.artist_id, expectedArtist));
}
