/*
 * Holds what passes between the game and the support desk: reports with their comments and
 * attachments, files to send, and the error for a refused request. The report records are plain,
 * changeable data whose fields may be null; the row view models supply fallbacks and also write to
 * them. SupportFile derives its content type from the file name, and NumberOrText lets a text
 * property accept a JSON number.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace KEL;

/// <summary>A problem that the player has reported.</summary>
public sealed class BugReportData
{
    public string? id { get; set; }
    public string? description { get; set; }
    public string? issue_type { get; set; }
    public string? status { get; set; }
    public string? app_version { get; set; }
    public string? created_at { get; set; }
    /// <summary>
    /// Overwritten locally after a reply, so the row shows the new activity without another fetch.
    /// </summary>
    public string? last_comment_at { get; set; }
    public int user_unread_count { get; set; }
    public string? save_id { get; set; }
    public string? save_url { get; set; }
    public string? save_zip_url { get; set; }
    /// <summary>
    /// The portal accepts a null list and skips blank entries.
    /// </summary>
    public List<string>? screenshot_urls { get; set; }

    /// <summary>Only a single report brings them.</summary>
    public List<BugReportCommentData>? comments { get; set; }
}

public sealed class BugReportCommentData
{
    public string? id { get; set; }
    public string? report_id { get; set; }
    public string? body { get; set; }
    public string? author_type { get; set; }
    public string? parent_comment_id { get; set; }
    public string? created_at { get; set; }
    public List<BugReportAttachmentData>? attachments { get; set; }
}

/// <summary>
/// The portal also creates these itself for screenshots, with nothing but url set, so the other
/// fields must be allowed to stay null or 0.
/// </summary>
public sealed class BugReportAttachmentData
{
    public string? type { get; set; }
    public string? url { get; set; }
    public string? content_type { get; set; }
    public long size_bytes { get; set; }
    public string? original_name { get; set; }
}

/// <summary>A file that goes along with a report or a reply.</summary>
public sealed record SupportFile(byte[] Bytes, string FileName, string ContentType)
{
    public string SizeText => SizeOf(Bytes.Length);

    /// <summary>
    /// The largest unit is tried first, in steps of 1024: 1023 gives "1023 B", 1536 gives "1.5 KB"
    /// and 1,048,576 gives "1.0 MB". The decimal sign follows the current culture.
    /// </summary>
    public static string SizeOf(long bytes) => bytes switch
    {
        >= 1 << 30 => $"{bytes / (float)(1 << 30):0.0} GB",
        >= 1 << 20 => $"{bytes / (float)(1 << 20):0.0} MB",
        >= 1 << 10 => $"{bytes / (float)(1 << 10):0.0} KB",
        _ => $"{bytes} B"
    };

    /// <summary>What a file is, by the end of its name.</summary>
    public static string TypeOf(string fileName) => Path.GetExtension(fileName).ToLowerInvariant() switch
    {
        ".jpg" or ".jpeg" => "image/jpeg",
        ".png" => "image/png",
        ".webp" => "image/webp",
        ".gif" => "image/gif",
        ".mp4" => "video/mp4",
        ".mov" => "video/quicktime",
        ".webm" => "video/webm",
        _ => "application/octet-stream"
    };
}

/// <summary>Why the support desk didn't do what it was asked.</summary>
public sealed class SupportError(int status, string? code, string message) : ApiException(status, code, null, message);

/// <summary>The desk may number what it keeps.</summary>
internal sealed class NumberOrText : JsonConverter<string>
{
    /// <summary>
    /// The number 42 becomes "42". ParseValue consumes the whole value, even an object or array,
    /// and so leaves the reader where the serializer expects it.
    /// </summary>
    public override string? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.TokenType is JsonTokenType.String ? reader.GetString() : JsonElement.ParseValue(ref reader).GetRawText();

    /// <summary>
    /// Text is written even where a number was read, so 42 goes back as "42" in quotes.
    /// </summary>
    public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);
}
