namespace KEL;

/// <summary>What listeners did with one recording, as the player reads it.</summary>
public sealed class ZorezOruziActivityRow
{
    private const double LongestSeconds = 86_400;

    public required ZorezOruziActivityItem Item { get; init; }

    /// <summary>Leads to the recording, and to what was said of it.</summary>
    public required DelegateCommand OpenCommand { get; init; }
    public required DelegateCommand ReadCommand { get; init; }
    public string Title => Item.title ?? "Recording unavailable";
    public bool IsFromFans => Item.author_kind == "virtual";
    public bool IsComment => Item.kind == "comment";
    public string Glyph => IsComment ? "comment" : "heart";

    public string Description =>
        IsComment ? $"{Item.comment?.author?.display_name ?? "A player"}: {Item.comment?.preview ?? "Comment unavailable"}"
        : IsFromFans ? $"Fans · {Count(Item.like_count, "like")} · {Count(Item.comment_count, "comment")}"
        : Count(Item.like_count, "like") + " from Players";

    public string UnreadLabel => Item.unread ? "New" : "Read";

    /// <summary>Where in the recording it was said.</summary>
    public string TimeLabel => Item.comment?.position_seconds is >= 0 and <= LongestSeconds and var seconds
        ? TimeSpan.FromSeconds(seconds).ToString(@"m\:ss") : "";

    internal static string Count(long count, string thing) => $"{count.ToString("N0")} {thing}{(count == 1 ? "" : "s")}";
}
