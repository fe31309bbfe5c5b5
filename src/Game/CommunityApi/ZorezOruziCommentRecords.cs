/*
 * Gives the JSON shapes of comments on a recording: pages of them, counts along the timeline, a
 * comment to be sent and the answers to creating and deleting. The reference fields are mostly
 * nullable, since an answer may leave them out, so a reader checks before use. Absent numbers get
 * care where 0 would be a real value: a comment must carry its position, be it null, and a
 * marker's missing bounds become NaN. A comment to be sent gets its key on construction, and
 * reading it back from JSON puts the stored key in place of the fresh one.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace KEL;

public sealed class ZorezOruziCommentAuthor
{
    /// <summary>Of a player.</summary>
    public string? participant_id { get; set; }

    /// <summary>Of a fan that the platform made up.</summary>
    public string? persona_id { get; set; }
    public string? artist_id { get; set; }
    public string? handle { get; set; }
    public string? display_name { get; set; }
    public string? avatar_url { get; set; }
}

public sealed class ZorezOruziCommentCapabilities
{
    public bool can_delete { get; set; }
    public bool can_report { get; set; }
}

public sealed class ZorezOruziComment
{
    public string? comment_id { get; set; }
    public string? track_id { get; set; }
    public string? recording_version_id { get; set; }
    public string? body { get; set; }

    /// <summary>"human" or "virtual".</summary>
    public string? author_kind { get; set; }
    public string? timing_kind { get; set; }
    public string? author_profile_id { get; set; }

    /// <summary>None for what is said of the whole recording.</summary>
    [JsonRequired] public double? position_seconds { get; set; }
    public DateTimeOffset? created_at { get; set; }
    public ZorezOruziCommentAuthor? author { get; set; }
    public ZorezOruziCommentCapabilities? viewer_capabilities { get; set; }

    /// <summary>
    /// Null, NaN and the infinities all count as untimed, while 0 is a real moment: 0 and 12.5 give
    /// true, null gives false.
    /// </summary>
    [JsonIgnore] public bool IsTimed => position_seconds is { } position && double.IsFinite(position);
}

public sealed class ZorezOruziCommentPage
{
    public int schema_version { get; set; }
    public string? recording_version_id { get; set; }
    /// <summary>
    /// Goes back in as the cursor of the next list call. Null or empty there means the first page,
    /// so passing it on after the last page would begin again.
    /// </summary>
    public string? next_cursor { get; set; }
    public bool has_more { get; set; }
    public ZorezOruziComment[]? comments { get; set; }
}

/// <summary>A stretch of a recording in which something was said.</summary>
public sealed class ZorezOruziCommentMarker
{
    public int bucket_index { get; set; }
    /// <summary>
    /// The initial NaN stays when the field is missing, and the converter gives NaN for an explicit
    /// null, so neither can be mistaken for a start at 0.
    /// </summary>
    [JsonConverter(typeof(Unknown))] public double start_seconds { get; set; } = double.NaN;
    [JsonConverter(typeof(Unknown))] public double end_seconds { get; set; } = double.NaN;
    public long count { get; set; }

    /// <summary>Null is no number.</summary>
    private sealed class Unknown : JsonConverter<double>
    {
        /// <summary>
        /// Null tokens have to reach Read, since that is where they become NaN.
        /// </summary>
        public override bool HandleNull => true;

        /// <summary>
        /// A token that is neither null nor a number makes GetDouble throw, so a malformed bound
        /// fails the reading instead of passing as unknown.
        /// </summary>
        public override double Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            reader.TokenType is JsonTokenType.Null ? double.NaN : reader.GetDouble();

        public override void Write(Utf8JsonWriter writer, double value, JsonSerializerOptions options)
        {
            // JSON has no NaN or infinity, and the writer would throw on them. They go out as
            // null, which Read turns into NaN again.
            if (double.IsFinite(value))
                writer.WriteNumberValue(value);
            else
                writer.WriteNullValue();
        }
    }
}

public sealed class ZorezOruziCommentMarkers
{
    public int schema_version { get; set; }
    public string? recording_version_id { get; set; }
    public double duration_seconds { get; set; }
    public double bucket_seconds { get; set; }
    public long total_count { get; set; }
    public ZorezOruziCommentMarker[]? markers { get; set; }
}

/// <summary>A new comment, as it is sent and as it waits on disk.</summary>
public sealed class ZorezOruziCommentWrite
{
    public string? recording_version_id { get; set; }
    public string? body { get; set; }

    /// <summary>Goes with a comment each time it is sent, so that it appears once.</summary>
    public string idempotency_key { get; set; } = $"mobile-comment-{Guid.NewGuid():N}";

    /// <summary>None where the player comments as a listener.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string? author_profile_id { get; set; }
    public double? position_seconds { get; set; }
}

public sealed class ZorezOruziCommentCreated
{
    public ZorezOruziComment? comment { get; set; }
    public bool replayed { get; set; }
}

public sealed class ZorezOruziCommentDeleted
{
    public bool deleted { get; set; }
    public string? comment_id { get; set; }
}
