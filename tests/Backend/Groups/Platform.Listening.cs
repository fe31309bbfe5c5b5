/*
 * Plays, queues and the figures about a recording are answered here. A POST to play-sessions makes
 * a Listening and files it; the audio and event routes fetch it again through Find, and Hear adds
 * up the reported positions until the play counts and raises the track's human_play_count. Queues
 * are cut into parts by the same pages object as the artists' releases. Waveform and Audience make
 * up their figures from the track alone or from what was posted before, and IfSame stands before
 * both. Join calls JoinListening to register the routes.
 */
namespace KEL.Backend;

public sealed partial class Platform
{
    /// <summary>
    /// The upper bound in Hear: a track shorter than 20 seconds counts from half its length
    /// instead.
    /// </summary>
    private const double SecondsThatCount = 10;

    /// <summary>
    /// By Listening.Id. The objects are the same as in Plays, so what Hear changes is seen in both.
    /// </summary>
    private readonly Dictionary<string, Listening> sessions = [];
    /// <summary>
    /// The recording versions, not tracks, for which virtual listeners were posted; another version
    /// of a track starts as "not_started".
    /// </summary>
    private readonly HashSet<string> heard = [];

    /// <summary>One play session, and what was told of it.</summary>
    public sealed class Listening
    {
        public required string Id { get; init; }
        public required ZorezOruziTrack Track { get; init; }
        public required string Uid { get; init; }
        /// <summary>
        /// Find compares this with the clock at each request, so setting it to the past ends the
        /// session at once.
        /// </summary>
        public DateTimeOffset Expires { get; set; } = DateTimeOffset.UtcNow.AddHours(1);
        /// <summary>
        /// Jumps are kept here too, because the next step is measured from the last entry.
        /// </summary>
        public List<double> Positions { get; } = [];

        /// <summary>What was really heard: jumps count for nothing.</summary>
        public double Seconds { get; set; }
        /// <summary>
        /// Set once by Hear and not taken back there, so one session raises the play count by one
        /// at most.
        /// </summary>
        public bool Counts { get; set; }
    }

    /// <summary>The first one first.</summary>
    public List<Listening> Plays { get; } = [];

    /// <summary>How often the server wants to hear of a listener.</summary>
    public double Heartbeat { get; set; } = 5;

    /// <summary>Whether it makes queues.</summary>
    public bool HasQueues { get; set; } = true;

    private void JoinListening()
    {
        On($"POST {P}/tracks/{{id}}/play-sessions", request =>
        {
            // The pattern fails for an unknown track as well as for one that may not be played.
            if (Track(request) is not { playback_available: true } track)
                return Answer.Refuse(404, "TRACK_UNAVAILABLE");
            var play = new Listening { Id = $"{Guid.NewGuid()}", Track = track, Uid = request.User!.Uid };
            Plays.Add(sessions[play.Id] = play);
            return new ZorezOruziSession
            {
                session_id = play.Id, expires_at = play.Expires.ToString("O"),
                qualification_seconds = SecondsThatCount, heartbeat_seconds = Heartbeat,
            };
        });
        // A removed track is no longer found by Track, so its running sessions get no more audio.
        On($"GET {P}/tracks/{{id}}/audio",
            request => Find(request, request.Values["session_id"]) is { } play && play.Track == Track(request) ? Sound(request, play.Track) : Gone());
        On($"POST {P}/play-sessions/{{id}}/events", request => Find(request, request.Values["id"]) is { } play ? Hear(play, request) : Gone());

        On($"POST {P}/collections/{{id}}/playback-queues", request => Queue(request, In(request.Values["id"])));
        On($"POST {P}/playback-queues", request => Queue(request, Tracks.Where(track => track.track_id != request.Body["seed_track_id"]?.ToString())));
        // No tracks are handed over here: what follows has to come out of the cursor, which is why
        // an unknown one is refused first.
        On($"GET {P}/playback-queues/{{id}}", request => pages.IsUnknown(request.Values["cursor"])
            ? Answer.Refuse(410, "CURSOR_EXPIRED") : QueuePage(request.Values["id"], [], request.Values["cursor"]));

        On($"GET {P}/tracks/{{id}}/waveform", request => Track(request) is { } track ? IfSame(request, track, Waveform) : Gone());
        On($"GET {P}/tracks/{{id}}/virtual-listeners", request => Track(request) is { } track ? IfSame(request, track, Audience) : Gone());
        On($"POST {P}/tracks/{{id}}/virtual-listeners", request =>
        {
            if (Track(request) is not { } track)
                return Gone();
            // Comes before Audience reads the set, so that this same request is already answered
            // with "ready" if the version fits.
            heard.Add(track.recording_version_id!);
            return IfSame(request, track, Audience);
        });
    }

    /// <summary>An answer about a recording that the track no longer plays would be wrong.</summary>
    internal static object IfSame(Request request, ZorezOruziTrack track, Func<ZorezOruziTrack, object> answer)
    {
        // The query goes before the body; an empty query value is treated as absent.
        var version = request.Values["recording_version_id"] is { Length: > 0 } asked ? asked : request.Body["recording_version_id"]?.ToString();
        return PlatformId.IsSame(version, track.recording_version_id) ? answer(track) : Answer.Refuse(409, "RECORDING_VERSION_MISMATCH");
    }

    /// <summary>
    /// Unknown, expired and another user's sessions all give null, and the callers answer each with
    /// the same 404.
    /// </summary>
    private Listening? Find(Request request, string session) =>
        sessions.GetValueOrDefault(session) is { } play && play.Uid == request.User!.Uid && play.Expires > DateTimeOffset.UtcNow ? play : null;

    private static Answer Sound(Request request, ZorezOruziTrack track)
    {
        var whole = SilentSound.Answer(track.duration_seconds ?? 30);
        // A request for just the first byte gets that byte with 206; other ranges get the whole
        // sound with its own status.
        return request.Header("Range") == "bytes=0-0" ? whole with { Status = 206, Bytes = whole.Bytes[..1] } : whole;
    }

    /// <summary>
    /// With a heartbeat of 5, reports at 5, 10, 60 and 65 give steps of 5, 5, 50 and 5. The 50 is a
    /// jump, so 15 seconds were heard, and a track of 30 seconds counted at the second report.
    /// </summary>
    private ZorezOruziEventResult Hear(Listening play, Request request)
    {
        var position = (double)request.Body["position_seconds"]!;
        // Measured before the position is added, or the step would be zero. The first report is
        // measured from the start of the track.
        var step = position - (play.Positions.Count == 0 ? 0 : play.Positions[^1]);
        play.Positions.Add(position);
        // Twice the heartbeat leaves room for one late or lost report; steps back are left out.
        if (step > 0 && step <= Heartbeat * 2)
            play.Seconds += step;
        // A track without a known duration needs the full ten seconds.
        if (!play.Counts && play.Seconds >= Math.Min(SecondsThatCount, play.Track.duration_seconds / 2 ?? SecondsThatCount))
        {
            play.Counts = true;
            play.Track.human_play_count++;
        }
        return new() { accepted = true, qualified = play.Counts };
    }

    private object Queue(Request request, IEnumerable<ZorezOruziTrack> tracks) =>
        HasQueues ? QueuePage($"{Guid.NewGuid()}", tracks, "", (int?)request.Body["page_size"] ?? 20) : Answer.Refuse(404, "PLAYBACK_QUEUES_DISABLED");

    /// <summary>
    /// The queue id is only handed back; the cursor alone decides where the list goes on. No next
    /// cursor means the queue is exhausted.
    /// </summary>
    private object QueuePage(string queue, IEnumerable<ZorezOruziTrack> all, string cursor, int size = 20)
    {
        var (tracks, next) = pages.Take(all, cursor, size);
        return new ZorezOruziCollectionQueue { queue_id = queue, tracks = tracks, next_cursor = next, exhausted = next is null, mode = "shuffle" };
    }

    private static ZorezOruziWaveform Waveform(ZorezOruziTrack track)
    {
        const int buckets = 120;
        var length = track.duration_seconds ?? 30;
        // The first four characters of the id must be hex digits. They shift the curve, so a track
        // keeps its waveform from one request to the next.
        var seed = Convert.ToInt32(track.track_id![..4], 16);
        // The product of the sines lies between 0 and 1 once its sign is gone, so peaks run from
        // 0.15 to 0.95. For 30 seconds a bucket lasts 0.25 seconds.
        return new()
        {
            schema_version = 1, algorithm_version = "peak-stereo-8khz-v1", recording_version_id = track.recording_version_id, status = "ready",
            duration_seconds = length, bucket_count = buckets, bucket_duration_seconds = length / buckets, peaks = Enumerable.Range(0, buckets)
                .Select(bucket => Math.Abs(Math.Sin(bucket * 0.7 + seed) * Math.Sin(bucket * 0.11 + seed)) * 0.8 + 0.15).ToArray(),
        };
    }

    private ZorezOruziVirtualListeners Audience(ZorezOruziTrack track)
    {
        var isThere = heard.Contains(track.recording_version_id!);
        return new()
        {
            schema_version = 1, recording_version_id = track.recording_version_id, status = isThere ? "ready" : "not_started",
            virtual_listen_count = isThere ? 1240 : 0, virtual_skip_count = isThere ? 96 : 0, virtual_replay_count = isThere ? 310 : 0,
        };
    }
}
