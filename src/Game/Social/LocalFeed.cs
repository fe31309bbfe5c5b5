/*
 * Answers the feed's requests from the local database, with a status and a JSON text as a service
 * would. Answer takes the path apart and hands it to Posts for reading, to Accept for a new post
 * or to Change for deleting, pinning and reposting; the storing itself is done by Feed. Accept
 * keeps nothing: PlayerPost stores its post after a good answer. Both React overloads lead to the
 * last one, which draws the fan's answer.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using System.Web;

namespace KEL;

/// <summary>Keeps the feed where no service does: it answers the screens from the career's own posts.</summary>
public static partial class LocalFeed
{
    private const int Fine = 200, Refused = 400, Missing = 404;

    private static readonly Dictionary<string, string> reactions = new()
    {
        ["Freestyle"] = "Reaction: Freestyle", ["Flatter"] = "Reaction: Compliment", ["Insult"] = "Reaction: Insult", ["Promote"] = "Reaction: Promo"
    };

    /// <param name="path">With its query.</param>
    public static (int Status, string Text) Answer(string method, string path, JsonNode? body)
    {
        // For "view-posts?limit=10&offset=20" the query holds both numbers and the switch sees
        // only "view-posts". A key that isn't there reads as null.
        var query = HttpUtility.ParseQueryString(path.Contains('?') ? path[path.IndexOf('?')..] : "");
        // The patterns count the segments, so a path with a leading slash, whose first segment is
        // empty, matches none of them.
        switch (method, path.Split('?')[0].Split('/'))
        {
            case ("GET", ["view-posts"]):
                return (Fine, Write(Posts(query["postId"], query["player"] == "true", Number(query["limit"], 20), Number(query["offset"], 0))));
            // Nobody's replies are kept here, so both requests get an empty list.
            case ("GET", ["view-player-replies"]) or ("POST", ["view-post-comments"]): return (Fine, """{"replies":[]}""");
            case ("POST", ["player-post"]): return (Fine, Write(Accept(body)));
            case ("DELETE", ["player-post", var id]): return Change(id, post => post.Player, Feed.Delete);
            // A body without "pinned" counts as false and unpins.
            case ("PATCH", ["player-post", var id, "pin"]): return Change(id, _ => true, post => Pin(post, body?["pinned"]?.GetValue<bool>() == true));
            // Neither the player's own post nor one already shared can be reposted; a second try
            // is refused.
            case ("POST", ["repost", var id]): return Change(id, post => post is { Player: false, PlayerShares: false }, Feed.Repost);
            default: return (Missing, "");
        }
    }

    /// <summary>A post as the screens read it.</summary>
    public static VedizaItem2 Item(VedizaEvents post) => new()
    {
        vediza_id = $"{post.rowid}", vediza_message = Colours().Replace(post.vedizaMessage ?? "", ""),
        vediza_type = post.vedizaType, vediza_user = post.vedizaUser, display_name = post.DisplayName,
        image_uris = string.IsNullOrEmpty(post.topicLabel) ? null : ImageController.PathOf(post.topicLabel), pinned = post.Pinned,
        player = post.Player, player_shares = post.PlayerShares, is_fan = post.isFan, isVerified = !post.isFan,
        likes = post.Likes, comments = post.Comments, shares = post.Shares + (post.PlayerShares ? 1 : 0), day = post.Day,
        week = post.Week, year = post.Year, time_passed = $"{FeedText.MinutesSince(post.Week, post.Day, post.Year)}"
    };

    private static VedizaPaginatedResponse Posts(string? id, bool isPlayers, int limit, int offset)
    {
        // An id goes before paging: the answer holds one post or none, and no pagination. An id
        // that is no number is looked up as 0.
        if (id is not null)
            return new() { posts = Feed.Find(Number(id, 0)) is { } one ? [Item(one)] : [] };
        // One more than asked for tells whether there are others.
        var posts = Feed.Read(isPlayers, limit + 1, offset);
        // With a limit of 20, 21 posts are read; the last is never shown and only sets has_more.
        var shown = posts.Take(limit).Select(Item).ToArray();
        // An offset of 40 with a limit of 20 is page 2, counted from 0. Math.Max keeps a limit of
        // 0 from dividing by zero.
        return new()
        {
            posts = shown,
            pagination = new()
            {
                limit = limit, offset = offset, returned_count = shown.Length, has_more = posts.Count > limit,
                page = offset / Math.Max(limit, 1), total_loaded = offset + shown.Length
            }
        };
    }

    /// <summary>The player's post is kept by the composer. A fan answers it.</summary>
    private static VedizaPostTS Accept(JsonNode? post)
    {
        // Only the first tag is answered. The id is 0 because the post has no row yet.
        React(post?["post_type"]?.GetValue<string>(), (post?["artist_tags"] as JsonArray)?.FirstOrDefault()?.GetValue<string>(),
            post?["record_promotion"]?["title"]?.GetValue<string>(), 0);
        // The sender takes "null" or an unreadable answer for a failure, so something has to come
        // back even though nothing is stored here.
        return new()
        {
            vediza_user = Attributes.vedizaUsername, display_name = Attributes.vedizaDisplayName,
            vediza_message = post?["vedizaMessage"]?.GetValue<string>(), player = true
        };
    }

    /// <summary>A fan answers a post that no service has heard of.</summary>
    internal static void React(PlayerPost post, int id) => React($"{post.Type}", post.Tags.FirstOrDefault(), post.Record?.Title, id);

    private static void React(string? type, string? tag, string? title, int id)
    {
        // What names nobody is a post like any other.
        if (type is null || (type is "Flatter" or "Insult" && string.IsNullOrEmpty(tag)))
            type = "Freestyle";
        // A type that isn't in the table gets no answer. The tag goes on without its "@".
        if (reactions.GetValueOrDefault(type) is { } reaction)
            Rand.Aside(() => VedizaMessages.getReactionPost(reaction, tag?.TrimStart('@') ?? "", title ?? "", id));
    }

    /// <summary>
    /// Unpin takes no id, so the one passed in matters only for pinning.
    /// </summary>
    private static void Pin(int id, bool isPinned)
    {
        if (isPinned)
            Feed.Pin(id);
        else
            Feed.Unpin();
    }

    /// <summary>
    /// The order decides the status: an unknown post is Missing, a known one that fails the test is
    /// Refused, and only then does the change run, on the stored post's own rowid.
    /// </summary>
    private static (int, string) Change(string id, Func<VedizaEvents, bool> isAllowed, Action<int> change)
    {
        if (Feed.Find(Number(id, 0)) is not { } post)
            return (Missing, "");
        if (!isAllowed(post))
            return (Refused, "");
        change(post.rowid);
        return (Fine, "{}");
    }

    /// <summary>
    /// Null, other text and numbers too large for an int give the fallback; negative numbers pass
    /// through.
    /// </summary>
    private static int Number(string? text, int otherwise) =>
        int.TryParse(text, out var number) ? number : otherwise;

    private static string Write(object answer) => JsonSerializer.Serialize(answer, Json.Plain);

    /// <summary>
    /// Takes out the colour marks and leaves the words between them, as the screens get plain text.
    /// </summary>
    [GeneratedRegex("<color=#[^>]*>|</color>")]
    private static partial Regex Colours();
}
