/*
 * Serves the activity feed of the test backend: likes, comments and summaries of a made-up
 * audience. Like, Cheer and Hear go through Change, which finds or adds a Reaction and stamps it
 * with the next value of a shared counter. A poll answers with what changed after the caller's
 * last point and hands out new points. The read and acknowledge routes settle changes up to such a
 * point, so a client has to poll before it can settle.
 */
namespace KEL.Backend;

/// <summary>What others did with the tracks that players have published.</summary>
public sealed class Reactions : RouteGroup
{
    private const string P = Platform.P;

    /// <summary>
    /// Points handed out, with the counter's value at that moment. Nothing here removes one, so an
    /// old point still works.
    /// </summary>
    private readonly Dictionary<string, int> points = [];
    private readonly Pages pages = new();
    /// <summary>
    /// Counts changes, not time, so two changes in the same instant still have a clear order. The
    /// first change gets 1, which leaves 0 for "before everything".
    /// </summary>
    private int clock;

    /// <summary>The first one first.</summary>
    public List<Reaction> All { get; } = [];

    public sealed class Reaction
    {
        public string Id { get; } = $"{Guid.NewGuid()}";

        /// <summary>"likes", "comment" or "virtual_summary".</summary>
        public required string Kind { get; init; }
        public required ZorezOruziTrack Track { get; init; }
        public required ZorezOruziCareerMapping Song { get; init; }
        public ZorezOruziComment? Comment { get; init; }
        public long Likes { get; set; }
        public long Comments { get; set; }
        public long News { get; set; }
        public bool IsUnread { get; set; } = true;
        public bool IsAcknowledged { get; set; }

        /// <summary>When it last changed, by the server's own count.</summary>
        public int Changed { get; set; }
        public DateTimeOffset At { get; set; }
    }

    /// <summary>Other players like a track.</summary>
    public Reaction Like(ZorezOruziTrack track, int count = 1)
    {
        track.human_like_count += count;
        var reaction = Change(track, "likes", count);
        reaction.Likes += count;
        return reaction;
    }

    /// <summary>The audience that the platform makes up has listened to a track.</summary>
    public Reaction Cheer(ZorezOruziTrack track, int likes, int comments)
    {
        track.virtual_like_count += likes;
        // Likes and comments together are the news: 5 likes and 2 comments add 7, while the two
        // totals below grow separately.
        var reaction = Change(track, "virtual_summary", likes + comments);
        (reaction.Likes, reaction.Comments) = (reaction.Likes + likes, reaction.Comments + comments);
        return reaction;
    }

    /// <summary>Somebody has said something; it concerns the artist of a career.</summary>
    internal void Hear(ZorezOruziTrack track, ZorezOruziComment comment)
    {
        // Change looks up the track's song when it adds a reaction, so a comment on a track
        // without a mapping is dropped here.
        if (Server.Get<Platform>().Mappings.ContainsKey(track.track_id!))
            Change(track, "comment", 1, comment).Comments = 1;
    }

    protected override void Join()
    {
        On($"GET {P}/activity", request =>
        {
            var (cursor, since) = (request.Values["cursor"], request.Values["since"]);
            // An empty since asks for everything. A point that was never handed out is refused, as
            // reading it as 0 would silently send the whole feed again.
            if (pages.IsUnknown(cursor) || (since != "" && !points.ContainsKey(since)))
                return Answer.Refuse(410, "CURSOR_EXPIRED");
            var own = Of(request.Values["career_id"]).ToList();
            var (items, next) = pages.Take(own.Where(reaction => reaction.Changed > points.GetValueOrDefault(since)), cursor, 50);
            // The key is true for the made-up audience, false for likes and comments. A key
            // without entries gives an empty group, so its sum is 0.
            var news = own.Where(reaction => !reaction.IsAcknowledged).ToLookup(reaction => reaction.Kind == "virtual_summary", reaction => reaction.News);
            return new
            {
                schema_version = 1,
                recommended_poll_seconds = 300,
                items = items.Select(Show),
                has_more = next is not null,
                next_cursor = next,
                is_backlog = false,
                sync_cursor = Point(),
                acknowledge_point = Point(),
                unread_count = own.Count(reaction => reaction.IsUnread),
                summary = new { human_events = news[false].Sum(), virtual_events = news[true].Sum() },
            };
        });
        On($"POST {P}/activity/read", request => Settle(request, reaction => reaction.IsUnread = false));
        On($"POST {P}/activity/acknowledge", request => Settle(request, reaction => reaction.IsAcknowledged = true));
    }

    private IEnumerable<Reaction> Of(string career) =>
        All.Where(reaction => PlatformId.IsSame(reaction.Song.studio_career_id, career) || PlatformId.IsSame(reaction.Song.career_id, career));

    private Reaction Change(ZorezOruziTrack track, string kind, int news, ZorezOruziComment? comment = null)
    {
        // A comment gets an entry of its own; likes and summaries are gathered in one per track. A
        // track liked by 2 and then by 3 has one entry with 5 likes, a new Changed, and it is
        // unread again.
        var reaction = All.Find(known => comment is null && known.Track == track && known.Kind == kind);
        if (reaction is null)
            All.Add(reaction = new() { Kind = kind, Track = track, Song = Server.Get<Platform>().Mappings[track.track_id!], Comment = comment });
        (reaction.Changed, reaction.At, reaction.IsUnread, reaction.IsAcknowledged) = (++clock, DateTimeOffset.UtcNow, true, false);
        reaction.News += news;
        return reaction;
    }

    private string Point()
    {
        var id = $"{Guid.NewGuid()}";
        // Later changes are not covered by this point: with the counter at 4, the next change gets
        // 5, so a poll since this point shows it and settling through it leaves it alone.
        points[id] = clock;
        return id;
    }

    /// <summary>
    /// Settles what had changed by the given point, that change included, or just the entry that
    /// activity_id names. A like that arrives between the poll and this call stays unsettled. The
    /// body must hold through and career_id.
    /// </summary>
    private object Settle(Request request, Action<Reaction> settle)
    {
        if (!points.TryGetValue(request.Body["through"]!.ToString(), out var through))
            return Answer.Refuse(400, "INVALID_CURSOR");
        var one = request.Body["activity_id"]?.ToString();
        foreach (var reaction in Of(request.Body["career_id"]!.ToString()).Where(reaction => reaction.Changed <= through && (one is null || reaction.Id == one)))
            settle(reaction);
        return new { acknowledged = true };
    }

    private static object Show(Reaction reaction)
    {
        var (track, comment) = (reaction.Track, reaction.Comment);
        return new
        {
            activity_id = reaction.Id,
            revision = $"{reaction.Changed}",
            kind = reaction.Kind,
            author_kind = reaction.Kind == "virtual_summary" ? "virtual" : "human",
            track.track_id,
            track.artist!.artist_id,
            career_id = reaction.Song.studio_career_id,
            track.recording_version_id,
            track.title,
            available = track.playback_available,
            unread = reaction.IsUnread,
            like_count = reaction.Likes,
            comment_count = reaction.Comments,
            new_event_count = reaction.News,
            fresh_event_count = reaction.IsUnread ? reaction.News : 0,
            last_event_at = reaction.At,
            comment = comment is null ? null
                : new { comment.comment_id, comment.author_kind, preview = comment.body, comment.author, comment.position_seconds },
            navigation = new
            {
                track.track_id,
                track.artist.artist_id,
                career_id = reaction.Song.studio_career_id,
                track.recording_version_id,
                comment?.comment_id,
                comment?.position_seconds
            },
        };
    }
}
