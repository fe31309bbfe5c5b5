namespace KEL;

/// <summary>Tells which career the backend has connected with the one that is played here.</summary>
public sealed class StudioCareerConnection
{
    public string? career_id { get; set; }
    public string? studio_career_id { get; set; }
}

public sealed class StudioSyncSong
{
    public int song_id { get; set; }
    public string? title { get; set; }
}

/// <summary>Registers songs of a career.</summary>
public sealed class StudioSyncRequest
{
    public string? career_id { get; set; }
    public StudioSyncSong[]? songs { get; set; }
}

public sealed class StudioSyncResponse
{
    public string? career_id { get; set; }
    public int[]? registered_song_ids { get; set; }
}

public sealed class AppearanceWriteResponse
{
    public bool success { get; set; }
}
