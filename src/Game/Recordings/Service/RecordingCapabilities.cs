namespace KEL;

/// <summary>What the studio allows for one song and account.</summary>
public sealed class RecordingCapabilities
{
    /// <summary>A field: a property's accessor would be called like the next member.</summary>
    public bool? active_recording_supported;
    public bool? set_active_recording_supported { get; set; }
    public bool? publication_changes_supported { get; set; }
    public bool? song_playback_supported { get; set; }
    public string? active_recording_id { get; set; }
    public string? song_playback_url { get; set; }
    public string? public_song_playback_url { get; set; }
    public int? active_recording_revision { get; set; }
    public bool enabled { get; set; }
    public string? credit_environment { get; set; }
    public int credit_balance { get; set; }

    /// <summary>Song credits for one recording.</summary>
    public int generation_cost { get; set; }
    public bool public_recordings_enabled { get; set; }

    /// <summary>Why nothing can be recorded.</summary>
    public string? reason_code { get; set; }
    public string[]? supported_visibilities { get; set; }

    /// <summary>A song without lyrics can be recorded.</summary>
    public bool missing_lyrics_request_supported { get; set; }

    /// <summary>The studio writes them.</summary>
    public bool generate_missing_lyrics_supported { get; set; }
    public string? missing_lyrics_reason_code { get; set; }
    public bool saved_lyrics_available { get; set; }
    public int saved_lyrics_revision { get; set; }
    public bool lyrics_included_in_audio_credit { get; set; }
}

public sealed class SongCreditBalance
{
    public string? environment { get; set; }
    public int credit_balance { get; set; }
}
