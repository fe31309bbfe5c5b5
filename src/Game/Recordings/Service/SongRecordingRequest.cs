using System.Text.Json.Serialization;

namespace KEL;

/// <summary>Asks the studio to record a song. What is sent and kept has the members in this order.</summary>
public sealed class SongRecordingRequest
{
    public string? career_id { get; set; }
    public int song_id { get; set; }
    public string? title { get; set; }
    public string? genre { get; set; }
    public string? vibe { get; set; }
    public int requested_duration_seconds { get; set; }
    public string? vocal_delivery { get; set; }
    public string? instrumentation { get; set; }
    public string? lyrics { get; set; }

    /// <summary>"private" or "public".</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string? visibility { get; set; }

    /// <summary>The studio is to write the lyrics that the song lacks.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public bool? generate_missing_lyrics { get; set; }
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public RecordingLyricsMetadata? lyrics_metadata { get; set; }
}

/// <summary>What missing lyrics are to be about.</summary>
public sealed class RecordingLyricsMetadata
{
    private const int Short = 120;
    private const int Long = 240;

    public string? theme { get; set; }
    public string? topic { get; set; }
    public string? energy { get; set; }
    public string? song_length { get; set; }

    public static string LengthOf(int seconds) => seconds < Short ? "Short" : seconds > Long ? "Long" : "Medium";
}
