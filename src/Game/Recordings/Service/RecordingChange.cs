using System.Text.Json;

namespace KEL;

/// <summary>A choice among a song's takes, ready to be sent.</summary>
public sealed class RecordingChange
{
    private RecordingChange(string path, object body) => (Path, Json) = (path, JsonSerializer.Serialize(body, Engine.Json.Plain));

    public string Path { get; }
    public string Json { get; }

    /// <param name="revision">Of the list that the player chose from.</param>
    public static RecordingChange Select(string career, int song, string id, int revision) =>
        new("/active", new { career_id = career, song_id = song, recording_id = id, expected_revision = revision });

    public static RecordingChange Publish(string career, int song, string id, bool visible) =>
        new("/publication", new { career_id = career, song_id = song, recording_id = id, visibility = visible ? "public" : "private" });
}

public sealed class RecordingSelectionResponse
{
    public string? active_recording_id { get; set; }
    public string? song_playback_url { get; set; }
    public string? public_song_playback_url { get; set; }
    public int? revision { get; set; }

    /// <summary>The take as it is now.</summary>
    public SongRecordingTake? recording { get; set; }
}
