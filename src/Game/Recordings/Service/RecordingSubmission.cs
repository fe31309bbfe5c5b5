namespace KEL;

/// <summary>A recording that was asked for, until the studio has answered in so many words.</summary>
public sealed class RecordingSubmission
{
    /// <summary>Goes with a recording each time it is sent, so that the studio records it once.</summary>
    public string? key { get; set; }
    public SongRecordingRequest? request { get; set; }

    /// <summary>The text that is sent.</summary>
    public string? request_json { get; set; }
    public RecordingLyricsBaseline? lyrics_baseline { get; set; }
}

/// <summary>The song's own lyrics at the moment a recording was asked for.</summary>
public sealed class RecordingLyricsBaseline
{
    public bool exists { get; set; }
    public string? text { get; set; }
    public DateTime modified { get; set; }
}
