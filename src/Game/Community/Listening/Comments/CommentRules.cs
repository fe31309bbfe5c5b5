/*
 * Holds the stateless tests for comment text, positions and the platform's answers. IsValid
 * combines IsBody and IsPosition with the identity of the recording, and judges one comment at a
 * time. Markers refuses the whole answer when its frame is wrong, but drops single markers that
 * don't fit.
 */
namespace KEL;

/// <summary>What may be said of a recording, and which of the platform's answers can be shown.</summary>
internal static class CommentRules
{
    public const int MostCharacters = 1000;
    private const int MostMarkers = 500;
    private const double DurationTolerance = 0.001, LongestBucket = 3600;

    /// <summary>
    /// The pair is replaced before the lone return, otherwise one "\r\n" would become two line
    /// breaks. Null becomes an empty text.
    /// </summary>
    public static string Normalize(string? text) => (text ?? "").Replace("\r\n", "\n").Replace('\r', '\n').Trim();

    /// <summary>An emoji counts once.</summary>
    public static int Count(string text) => text.EnumerateRunes().Count();

    /// <summary>
    /// A carriage return is refused here as a control character, so text with such line endings
    /// passes only after Normalize.
    /// </summary>
    public static bool IsBody(string? text) =>
        !string.IsNullOrWhiteSpace(text) && Count(text) <= MostCharacters && text.All(letter => letter is '\t' or '\n' or (>= ' ' and not '\x7f'));

    /// <summary>
    /// Both ends are allowed. NaN fails the comparisons, so it is refused as position and as
    /// duration.
    /// </summary>
    public static bool IsPosition(double position, double duration) => duration is > 0 and < double.PositiveInfinity && position >= 0 && position <= duration;

    /// <summary>The comment is whole, and about this recording.</summary>
    public static bool IsValid(ZorezOruziComment? comment, string track, string version, double duration) =>
        comment is { comment_id.Length: > 0, author: { } author } && (comment.track_id, comment.recording_version_id) == (track, version)
        && (comment.position_seconds is not { } position || IsPosition(position, duration)) && IsBody(comment.body)
        && comment.author_kind switch
        {
            "human" => !string.IsNullOrEmpty(author.participant_id) && string.IsNullOrEmpty(author.persona_id),
            "virtual" => !string.IsNullOrEmpty(author.persona_id) && string.IsNullOrEmpty(author.participant_id),
            _ => false,
        };

    /// <returns>None when the answer doesn't fit the recording.</returns>
    public static ZorezOruziCommentMarker[]? Markers(ZorezOruziCommentMarkers? answer, string version, double duration)
    {
        if (answer is not { schema_version: 1, markers: { Length: <= MostMarkers } markers, bucket_seconds: >= 1 and <= LongestBucket } || answer.recording_version_id != version)
            return null;
        // Written as a negation so that a NaN duration is refused too; a plain "greater than" test
        // would let it through.
        if (!(Math.Abs(answer.duration_seconds - duration) <= DurationTolerance))
            return null;
        // Null entries fall out with OfType, and of two markers with the same bucket_index the
        // first is kept.
        return markers.OfType<ZorezOruziCommentMarker>()
            .Where(marker => marker is { bucket_index: >= 0, count: > 0 } && IsPosition(marker.start_seconds, duration)
                && IsPosition(marker.end_seconds, duration) && marker.start_seconds <= marker.end_seconds)
            .DistinctBy(marker => marker.bucket_index).ToArray();
    }
}
