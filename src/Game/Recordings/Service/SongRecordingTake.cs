using System.Globalization;
using System.Text.Json.Serialization;

namespace KEL;

/// <summary>One recording of a song, from the first wait for a studio on.</summary>
public sealed class SongRecordingTake
{
    /// <summary>What players read while a take is made. Other words aren't known to this version of the game.</summary>
    private static readonly Dictionary<string, string> steps = new()
    {
        ["queued"] = "Waiting for a studio slot",
        ["submitting"] = "Creating your recording",
        ["generating"] = "Creating your recording",
        ["preparing_lyrics"] = "Preparing lyrics",
        ["generating_lyrics"] = "Generating lyrics",
        ["lyrics_uncertain"] = "Checking lyric preparation — no new recording is needed",
        ["storing"] = "Saving your recording",
        ["ready"] = "Ready to listen",
        ["failed"] = "Recording failed",
    };

    public bool? is_active { get; set; }
    public bool? can_set_active { get; set; }
    public bool? can_publish { get; set; }
    public bool? can_unpublish { get; set; }
    public string? recording_id { get; set; }
    public string? status { get; set; }
    public string? title { get; set; }

    /// <summary>The lyrics that the take was made with.</summary>
    public string? lyrics_snapshot { get; set; }
    public int take_number { get; set; }
    public string? created_at { get; set; }
    public string? failure_message { get; set; }
    public string? visibility { get; set; }
    public string? publication_status { get; set; }
    public string? lyrics_source { get; set; }

    /// <summary>The public address of a published take's sound.</summary>
    public string? share_url { get; set; }
    public RecordingFailure? error { get; set; }

    /// <summary>Set by the list that shows the take.</summary>
    [JsonIgnore] public bool ShowActiveBadge { get; set; }

    [JsonIgnore] public bool IsReady => status == "ready";
    [JsonIgnore] public bool IsKnownStatus => status is not null && steps.ContainsKey(status);
    [JsonIgnore] public string DisplayTitle => $"Recording {take_number}";

    [JsonIgnore]
    public string DisplayStatus => status switch
    {
        "ready" => $"{steps["ready"]} • {Audience}",
        "failed" when error is not null => SongStudioRefresh.Message(error.code),
        { } word when steps.TryGetValue(word, out var text) => text,
        _ => "Checking your recording",
    };

    private string Audience => visibility switch
    {
        "public" => "Anyone with the link",
        "private" => "Only you",
        _ => "Access unconfirmed",
    };

    /// <summary>How long ago it was begun; none when that isn't known.</summary>
    public string? ElapsedAt(DateTimeOffset now)
    {
        if (!DateTimeOffset.TryParse(created_at, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var begun))
            return null;
        var seconds = Math.Max(0, (long)Math.Floor((now - begun).TotalSeconds));
        return seconds < 3600
            ? string.Format("{0}:{1:00}", seconds / 60, seconds % 60)
            : string.Format("{0}:{1:00}:{2:00}", seconds / 3600, seconds / 60 % 60, seconds % 60);
    }
}

public sealed class RecordingFailure
{
    public string? code { get; set; }
}

/// <summary>The takes of one song.</summary>
public sealed class SongRecordingList
{
    public SongRecordingTake[]? recordings { get; set; }
    public string? active_recording_id { get; set; }
    public string? song_playback_url { get; set; }
    public string? public_song_playback_url { get; set; }

    /// <summary>Grows with every choice of an active take.</summary>
    public int? revision { get; set; }
}
