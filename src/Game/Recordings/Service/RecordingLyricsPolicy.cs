namespace KEL;

/// <summary>What may become of lyrics that the studio holds or has written.</summary>
public static class RecordingLyricsPolicy
{
    private const int LongestTheme = 500;
    private const int LongestLyrics = 5000;

    public static bool ValidDocument(StudioLyricsDocument? doc) => doc is not null && doc.revision switch
    {
        0 => doc.lyrics is null,
        > 0 => !string.IsNullOrWhiteSpace(doc.lyrics),
        _ => false,
    };

    /// <summary>Why a song without lyrics can't be recorded; none when it can.</summary>
    public static string? ValidateMissing(RecordingCapabilities? caps, string? theme, string? topic)
    {
        if (caps is not { missing_lyrics_request_supported: true })
            return "Missing-lyrics preparation is unavailable. Add saved lyrics before generating audio.";
        if (caps.saved_lyrics_available)
            return null;
        if (!caps.generate_missing_lyrics_supported)
            return SongStudioRefresh.Message(caps.missing_lyrics_reason_code ?? "MISSING_LYRICS_DISABLED");
        return IsUsable(theme) && IsUsable(topic) ? null : SongStudioRefresh.Message("LYRICS_METADATA_REQUIRED");
    }

    /// <summary>Whether the studio's lyrics may become the song's own: only while it had none and nobody has touched them since.</summary>
    /// <param name="baseline">What the song had when the recording was asked for.</param>
    /// <param name="exists">With the text and its time: what is saved now.</param>
    /// <param name="edited">The player is writing.</param>
    public static bool CanApply(RecordingLyricsBaseline? baseline, bool exists, string? text,
        DateTime modified, string? editorText, bool edited, string? resolved) =>
        baseline is not null && !edited && string.IsNullOrWhiteSpace(baseline.text) && string.IsNullOrWhiteSpace(editorText) &&
        !string.IsNullOrWhiteSpace(resolved) && resolved.Length <= LongestLyrics &&
        exists == baseline.exists && (text ?? "") == (baseline.text ?? "") && (!exists || modified == baseline.modified);

    /// <summary>By which state of the song the studio's lyrics are judged.</summary>
    /// <param name="fresh">The song as it is now.</param>
    /// <param name="load">Finds the state that was kept for a take.</param>
    /// <param name="listConfirmed">The takes are what the studio has told, not a guess.</param>
    public static RecordingLyricsBaseline? RecoveryBaseline(RecordingLyricsBaseline? fresh, RecordingSubmission? pending,
        IReadOnlyList<SongRecordingTake>? takes, Func<string?, RecordingLyricsBaseline?> load, bool listConfirmed)
    {
        if (pending is not null)
            return pending.lyrics_baseline;
        if (!listConfirmed)
            return null;
        return takes is null or [] ? fresh : load(takes.MaxBy(take => take.take_number)!.recording_id);
    }

    /// <summary>Whether everybody can hear the take at its address.</summary>
    public static bool IsShareable(SongRecordingTake? take) =>
        take is { IsReady: true, visibility: "public" } && Guid.TryParse(take.recording_id, out _) &&
        RecordingSelectionPolicy.PathOnBackend(take.share_url) == $"/music/recordings/public/{take.recording_id}/audio";

    private static bool IsUsable(string? text) => !string.IsNullOrWhiteSpace(text) && text.Length <= LongestTheme;
}
