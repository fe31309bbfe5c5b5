/*
 * Handles likes, comments, markers and reports on tracks. JoinTalk sets up the routes, and those
 * about a track go through About, which finds it or answers that it is gone. Likes and comments
 * hang on the track's recording version, not on its track id. Say makes the comments, for Write as
 * well as for callers that speak as someone else, and Page prepares them for whoever asks.
 */
namespace KEL.Backend;

public sealed partial class People
{
    /// <summary>
    /// A missing entry reads as not liked at revision 0, so the first change has to expect revision
    /// 0.
    /// </summary>
    private readonly Dictionary<(string Uid, string Version), (bool Liked, long Revision)> likes = [];

    /// <summary>All that stand there, the latest first.</summary>
    public List<ZorezOruziComment> Comments { get; } = [];

    /// <summary>What was reported: tracks and comments by their id, and why.</summary>
    public List<(string Id, string Reason)> Reports { get; } = [];

    public bool Likes(string uid, ZorezOruziTrack track) => likes.GetValueOrDefault((uid, track.recording_version_id!)).Liked;

    /// <summary>Somebody comments on a track.</summary>
    public ZorezOruziComment Say(ZorezOruziTrack track, string name, string text, double? second = null, bool isPlayer = true)
    {
        var id = PlatformWorld.Id("listener " + name);
        // A player's id goes into participant_id and a virtual listener's into persona_id, the
        // other being null. IsOwn and the block filter look at participant_id, so they don't match
        // virtual authors.
        var comment = new ZorezOruziComment
        {
            comment_id = $"{Guid.NewGuid()}", track_id = track.track_id, recording_version_id = track.recording_version_id,
            body = text, position_seconds = second, timing_kind = second is null ? "general" : "timed",
            author_kind = isPlayer ? "human" : "virtual", created_at = DateTimeOffset.UtcNow.AddMinutes(-Comments.Count),
            author = new()
            {
                participant_id = isPlayer ? id : null, persona_id = isPlayer ? null : id,
                display_name = name, handle = isPlayer ? name.Replace(" ", "").ToLowerInvariant() : null,
                avatar_url = isPlayer ? null : $"{P}/virtual-personas/{id}/avatar",
            },
        };
        // Putting it in front makes it the first on a page: Page keeps the order of this list and
        // doesn't sort by created_at.
        Comments.Insert(0, comment);
        // Reactions hear of the comment with the author given above; Write replaces the author on
        // the same object after this call.
        Server.Get<Reactions>().Hear(track, comment);
        return comment;
    }

    private void JoinTalk()
    {
        On($"GET {P}/tracks/{{id}}/likes", request => About(request, track => Like(request, track)));
        On($"PUT {P}/tracks/{{id}}/like", request => About(request, track => Like(request, track, true)));
        On($"DELETE {P}/tracks/{{id}}/like", request => About(request, track => Like(request, track, false)));
        On($"POST {P}/tracks/{{id}}/reports", Report);
        On($"POST {P}/comments/{{id}}/reports", Report);

        On($"GET {P}/tracks/{{id}}/comments", request =>
        {
            // Must come first, since a cursor that pages doesn't know can't be continued; the
            // client gets 410 and has to start again.
            if (pages.IsUnknown(request.Values["cursor"]))
                return Answer.Refuse(410, "CURSOR_EXPIRED");
            // A later page is taken by its cursor alone: the track isn't looked up again and an
            // empty list is passed, as the filters were applied for the first page.
            return request.Values["cursor"] != "" ? Page(request, [])
                : About(request, track => Page(request, On(track).Where(comment => IsWithin(request, comment.position_seconds))));
        });
        On($"GET {P}/tracks/{{id}}/comment-markers", request => About(request, Markers));
        On($"POST {P}/tracks/{{id}}/comments", request => About(request, track => Write(request, track)));
        On($"DELETE {P}/comments/{{id}}", request =>
        {
            if (Comments.Find(comment => comment.comment_id == request.Values["id"]) is not { } found)
                return Platform.Gone();
            // Tested after the search, so an unknown comment is "gone" and somebody else's is
            // "forbidden".
            if (!IsOwn(request, found))
                return Answer.Refuse(403, "FORBIDDEN");
            Comments.Remove(found);
            return new ZorezOruziCommentDeleted { deleted = true, comment_id = found.comment_id };
        });
    }

    /// <summary>
    /// The answer is handed to Platform.IfSame together with the track instead of being called
    /// here, so that the comparison stands between the lookup and the answer.
    /// </summary>
    private object About(Request request, Func<ZorezOruziTrack, object> answer) =>
        Server.Get<Platform>().Track(request) is { } track ? Platform.IfSame(request, track, answer) : Platform.Gone();

    /// <summary>
    /// Reads the like when wanted is null, otherwise sets it. Both ways return the state after the
    /// call.
    /// </summary>
    internal object Like(Request request, ZorezOruziTrack track, bool? wanted = null)
    {
        var key = (request.User!.Uid, track.recording_version_id!);
        var (liked, revision) = likes.GetValueOrDefault(key);
        if (wanted is { } wish)
        {
            // A body without expected_revision gives null, which differs from the number too, so
            // it is refused like an old one.
            if ((long?)request.Body["expected_revision"] != revision)
                return Answer.Refuse(409, "LIKE_REVISION_CONFLICT");
            // Counts the difference between wish and state: liking adds 1, liking again adds 0,
            // taking it back adds -1. The revision goes up in each of these cases.
            track.human_like_count += (wish ? 1 : 0) - (liked ? 1 : 0);
            likes[key] = (liked, revision) = (wish, revision + 1);
        }
        return new { schema_version = 1, track.track_id, track.recording_version_id, liked, revision, track.human_like_count, track.virtual_like_count };
    }

    private ZorezOruziReportResult Report(Request request)
    {
        Reports.Add((request.Values["id"], request.Body["reason"]!.ToString()));
        return new() { accepted = true };
    }

    private IEnumerable<ZorezOruziComment> On(ZorezOruziTrack track) => Comments.Where(comment => comment.recording_version_id == track.recording_version_id);

    /// <summary>
    /// Without a start everything passes, also comments without a time. With one, both ends belong
    /// to the range, and a comment without a time is left out because comparing null gives false.
    /// </summary>
    private static bool IsWithin(Request request, double? second) => request.Values["start_seconds"] == ""
        || (second >= double.Parse(request.Values["start_seconds"]) && second <= double.Parse(request.Values["end_seconds"]));

    private bool IsOwn(Request request, ZorezOruziComment comment) => comment.author!.participant_id == Listener(request.User!.Uid).participant_id;

    private ZorezOruziCommentPage Page(Request request, IEnumerable<ZorezOruziComment> all)
    {
        // Drops comments by participants whom the asking player has blocked. Authors without a
        // participant id are looked up as "".
        var (comments, next) = pages.Take(all.Where(comment => !Blocked.Contains((request.User!.Uid, comment.author!.participant_id ?? ""))),
            request.Values["cursor"]);
        // The comments are shared by all who read them, so these rights are set anew for whoever
        // asks now.
        foreach (var comment in comments)
            comment.viewer_capabilities = new() { can_delete = IsOwn(request, comment), can_report = !IsOwn(request, comment) };
        return new()
        {
            schema_version = 1, recording_version_id = comments.FirstOrDefault()?.recording_version_id ?? request.Values["recording_version_id"],
            comments = comments, next_cursor = next, has_more = next is not null,
        };
    }

    private object Markers(ZorezOruziTrack track)
    {
        var length = track.duration_seconds ?? 30;
        // Aims at about 30 buckets but makes none shorter than a second: 180 seconds give buckets
        // of 6, and 20 seconds give buckets of 1.
        var width = Math.Max(1, length / 30);
        var timed = On(track).Where(comment => comment.IsTimed).ToList();
        // A comment at second 13 of 180 falls into bucket 2, from 12 to 18. Buckets without
        // comments are left out, and the last one's end is cut to the track's length.
        return new ZorezOruziCommentMarkers
        {
            schema_version = 1, recording_version_id = track.recording_version_id, duration_seconds = length, bucket_seconds = width, total_count = timed.Count,
            markers = timed.GroupBy(comment => (int)(comment.position_seconds!.Value / width)).OrderBy(group => group.Key)
                .Select(group => new ZorezOruziCommentMarker
                {
                    bucket_index = group.Key, start_seconds = group.Key * width,
                    end_seconds = Math.Min(length, (group.Key + 1) * width), count = group.Count()
                }).ToArray(),
        };
    }

    internal object Write(Request request, ZorezOruziTrack track)
    {
        var text = request.Body["body"]?.ToString();
        if (string.IsNullOrWhiteSpace(text))
            return Answer.Refuse(400, "INVALID_COMMENT");
        // A player may speak as an artist of their own. An unknown profile, or one that belongs to
        // another account, isn't refused; the comment then comes from the listener.
        var artist = request.Body["author_profile_id"]?.ToString() is { } id && profiles.TryGetValue(id, out var own) && own.Uid == request.User!.Uid
            ? own.Profile : null;
        var listener = Listener(request.User!.Uid);
        var comment = Say(track, artist?.display_name ?? listener.display_name!, text, (double?)request.Body["position_seconds"]);
        comment.created_at = DateTimeOffset.UtcNow;
        comment.author_profile_id = artist?.artist_id;
        // participant_id stays the listener's even when an artist speaks, so that IsOwn and
        // blocking still recognise the player behind it.
        comment.author = new()
        {
            participant_id = listener.participant_id, artist_id = artist?.artist_id, handle = artist?.handle ?? listener.handle,
            display_name = artist?.display_name ?? listener.display_name, avatar_url = artist?.avatar_url ?? listener.avatar_url,
        };
        comment.viewer_capabilities = new() { can_delete = true };
        return new ZorezOruziCommentCreated { comment = comment };
    }
}
