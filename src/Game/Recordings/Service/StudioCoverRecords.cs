using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace KEL;

/// <summary>What the backend knows of a song's cover. Revision 0: it was never told of one.</summary>
public sealed class StudioCoverMetadata
{
    private const int LongestSide = 2048;

    public string? career_id { get; set; }

    /// <summary>None while the song has no cover there.</summary>
    public string? cover_url { get; set; }
    public int song_id { get; set; }
    public int revision { get; set; }
    public int? width { get; set; }
    public int? height { get; set; }

    [JsonIgnore]
    public bool Valid => revision >= 0 && song_id > 0 && Guid.TryParse(career_id, out _) &&
        (cover_url is null || (width is >= 1 and <= LongestSide && height is >= 1 and <= LongestSide));
}

/// <summary>A change of a cover that the backend hasn't confirmed yet.</summary>
public sealed class StudioCoverPending
{
    /// <summary>The new cover; none for a reset.</summary>
    public string? content_base64 { get; set; }

    /// <summary>The backend's revision that is changed.</summary>
    public int expected_revision { get; set; }

    /// <summary>The cover is taken away.</summary>
    public bool reset { get; set; }

    /// <summary>Sending it again may succeed.</summary>
    public bool retryable { get; set; } = true;

    /// <summary>The cover was changed on another device meanwhile.</summary>
    public bool conflict { get; set; }
}

/// <summary>Asks the backend about one song's cover.</summary>
public delegate void StudioCoverCall(string method, JsonObject? body, Action<RecordingApiResult<StudioCoverMetadata>> done);
