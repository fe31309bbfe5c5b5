namespace KEL;

/// <summary>Whether the signed-in player likes a recording, and how many others do.</summary>
public sealed class ZorezOruziLikesState
{
    public int schema_version { get; set; }
    public string? track_id { get; set; }
    public string? recording_version_id { get; set; }
    public bool? liked { get; set; }

    /// <summary>Moves with every change that this player makes.</summary>
    public long? revision { get; set; }
    public long? human_like_count { get; set; }
    public long? virtual_like_count { get; set; }
    public bool replayed { get; set; }

    public bool IsAbout(string track, string version) => schema_version == 1 && track_id == track && recording_version_id == version
        && liked is not null && revision >= 0 && human_like_count >= 0 && virtual_like_count >= 0;
}

/// <param name="expected_revision">Of the state that the player saw: a change made elsewhere isn't written over.</param>
public sealed record ZorezOruziLikeWrite(string recording_version_id, long expected_revision);

public sealed class ZorezOruziLikesApi : ZorezOruziClient
{
    public void Read(string track, string version, string? uid, Action<RecordingApiResult<ZorezOruziLikesState>> done) =>
        Send("GET", $"/tracks/{PlatformId.Escape(track)}/likes?recording_version_id={PlatformId.Escape(version)}", null, uid, done);

    public void Write(string track, bool liked, ZorezOruziLikeWrite body, string? uid, Action<RecordingApiResult<ZorezOruziLikesState>> done) =>
        Send(liked ? "PUT" : "DELETE", $"/tracks/{PlatformId.Escape(track)}/like", body, uid, done);
}
