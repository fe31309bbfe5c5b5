namespace KEL;

/// <summary>The song of a career from which a track was published.</summary>
public sealed class ZorezOruziCareerMapping
{
    public string? track_id { get; set; }
    public string? recording_version_id { get; set; }

    /// <summary>As the save calls itself.</summary>
    public string? career_id { get; set; }
    public string? studio_career_id { get; set; }
    public string? career_resolution { get; set; }
    public int? song_id { get; set; }
}

public sealed class ZorezOruziCareerMappingApi : ZorezOruziClient
{
    public void Read(string track, string? uid, Action<RecordingApiResult<ZorezOruziCareerMapping>> done) =>
        Send("GET", $"/tracks/{PlatformId.Escape(track)}/career-mapping", null, uid, done);
}

public static class ZorezOruziCareerMappingPolicy
{
    public static bool SameId(string? one, string? other) => PlatformId.IsSame(one, other);

    /// <summary>The answer is about this recording, and names a song.</summary>
    public static bool RecordingMatches(ZorezOruziCareerMapping? mapping, string? track, string? version) =>
        mapping is { song_id: >= 0, career_resolution: "direct" or "private_workspace" }
        && SameId(mapping.track_id, track) && SameId(mapping.recording_version_id, version);

    /// <summary>The song belongs to the save with these ids.</summary>
    /// <param name="canonical">The save's career in the studio.</param>
    public static bool SaveMatches(ZorezOruziCareerMapping? mapping, string? track, string? version, string? local, string? canonical) =>
        RecordingMatches(mapping, track, version) && SameId(mapping!.career_id, local) && SameId(mapping.studio_career_id, canonical);
}
