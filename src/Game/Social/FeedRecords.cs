/*
 * Holds the shapes in which posts, replies and comments reach the feed's screens, as plain records
 * without logic that FeedRequest.Read can fill from an answer's JSON. A response carries arrays of
 * VedizaItem2, and the paginated one adds a PaginationInfo.
 */
namespace KEL
{
    /// <summary>A post or reply as the feed's screens read it.</summary>
    public sealed class VedizaItem2
    {
        /// <summary>
        /// A text here, while Feed.Find, Feed.Pin and Feed.Delete take an int, so it has to be
        /// parsed on the way there.
        /// </summary>
        public string? vediza_id { get; set; }

        /// <summary>Where the post's one picture lies.</summary>
        public string? image_uris { get; set; }

        public string? vediza_message { get; set; }
        public string? vediza_type { get; set; }
        public string? vediza_user { get; set; }
        /// <summary>
        /// FeedText.GetAvatarUrl searches it for "Bot" in any case: "ChartBot" gets the bot's
        /// picture unless player is set.
        /// </summary>
        public string? display_name { get; set; }
        public bool pinned { get; set; }
        /// <summary>
        /// Comes first when FeedText.GetAvatarUrl picks a picture: if set, neither the name nor
        /// is_fan counts.
        /// </summary>
        public bool player { get; set; }
        public bool player_shares { get; set; }
        public bool is_fan { get; set; }
        /// <summary>
        /// Counts and flags can't be null: one that the JSON leaves out reads as 0 or false, just
        /// like a real zero.
        /// </summary>
        public int likes { get; set; }
        public int player_comments { get; set; }
        public int shares { get; set; }
        public int comments { get; set; }
        public int week { get; set; }
        public int day { get; set; }
        public int year { get; set; }
        public string? reply_to_vediza_id { get; set; }
        public bool isVerified { get; set; }
        public string? time_passed { get; set; }
        public bool is_highlighted { get; set; }
        public bool is_quote_post { get; set; }
        public string? quoted_content { get; set; }
        public string? quoted_username { get; set; }
        public string? quoted_display_name { get; set; }
        public string? quoted_timestamp { get; set; }
        public string? quoted_avatar_url { get; set; }
        public bool quoted_is_verified { get; set; }
        public bool quoted_has_media { get; set; }
        public string? quoted_media_url { get; set; }
        public bool quoted_is_gif { get; set; }
        public bool is_repost { get; set; }

        /// <summary>"simple" without words of one's own.</summary>
        public string? repost_type { get; set; }

        public string? original_vediza_id { get; set; }
    }

    public sealed class PaginationInfo
    {
        public int limit { get; set; }
        public int offset { get; set; }
        public int returned_count { get; set; }
        public bool has_more { get; set; }
        public int page { get; set; }
        public int total_loaded { get; set; }
    }

    /// <summary>
    /// Each array can be null, as can the pagination, so readers have to check the one they asked
    /// for before they loop over it.
    /// </summary>
    public sealed class VedizaPaginatedResponse
    {
        public VedizaItem2[]? posts { get; set; }
        public VedizaItem2[]? replies { get; set; }
        public VedizaItem2[]? comments { get; set; }
        public PaginationInfo? pagination { get; set; }
    }
}

namespace KEL.ViewModels
{
    /// <summary>An answer that tells nothing of further pages.</summary>
    public sealed class VedizaResponse
    {
        public VedizaItem2[]? posts { get; set; }
        public VedizaItem2[]? replies { get; set; }
        public VedizaItem2[]? comments { get; set; }
    }
}
