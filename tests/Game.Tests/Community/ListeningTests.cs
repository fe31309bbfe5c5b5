namespace KEL.Tests;

public sealed class ListeningTests : PlatformTest
{
    private readonly List<string> told = [];
    private readonly List<ZorezOruziTrack> updated = [];

    private ZorezOruziTrack Track => Platform["Satin Static"];

    [Fact]
    public void A_play_counts_once_and_only_for_what_was_heard()
    {
        var plays = Track.human_play_count;
        using var playback = Play();
        // A jump to the end is no listening.
        playback.Tick(0, true, FrameClock.Real, false);
        playback.Tick(29, false, FrameClock.Real, true);
        playback.Tick(0, false, FrameClock.Real, true);
        Listen(playback, 0, 6);
        Assert.Equal(plays, Track.human_play_count);
        using (var busy = Server.Fail("POST /zorezoruzi/play-sessions/{id}/events", 503, times: 1))
            Listen(playback, 6, 30);
        Assert.Equal(plays + 1, Track.human_play_count);
        Assert.Equal(plays + 1, Assert.Single(updated).human_play_count);
        Assert.Single(Platform.Plays);
        Assert.Distinct(Platform.Plays[0].Positions.Where(position => position > 0));
        Assert.Empty(told);
    }

    [Fact]
    public void A_session_that_ended_is_replaced_before_the_track_goes_on()
    {
        using var playback = Play();
        Platform.Plays[0].Expires = DateTimeOffset.UtcNow.AddMinutes(-1);
        var (isReady, jumps) = (false, new List<(double?, bool)>());
        var intent = new ZorezOruziPlaybackIntent(() => true, playback.Revalidate, () => { }, (position, plays) => jumps.Add((position, plays)));
        Loop.Call(() => intent.Seek(12, true));
        Loop.Call(() => intent.Seek(20, true));
        Assert.True(Loop.RunUntil(() => jumps.Count > 0, sleep: 1, frames: 1000));
        Loop.Call(() => playback.Revalidate(() => isReady = true));
        Assert.True(Loop.RunUntil(() => isReady, sleep: 1, frames: 1000));
        Assert.Equal((20.0, true), jumps[^1]);
        Assert.Equal((2, false), (Platform.Plays.Count, intent.Pending));
        Assert.Empty(told);
    }

    [Theory]
    [InlineData("POST /zorezoruzi/tracks/{id}/play-sessions", 500, "BUSY", "Couldn’t start listening. Try again.")]
    [InlineData("POST /zorezoruzi/tracks/{id}/play-sessions", 404, "TRACK_UNAVAILABLE", "unavailable")]
    [InlineData("POST /zorezoruzi/tracks/{id}/play-sessions", 410, "GONE", "Couldn’t play this recording. Please try again.")]
    [InlineData("GET /zorezoruzi/tracks/{id}/audio", 404, "GONE", "Couldn’t play this recording. Please try again.")]
    [InlineData("GET /zorezoruzi/tracks/{id}/audio", 500, "BUSY", "Couldn’t play this recording. Please try again.")]
    public void Listeners_are_told_why_a_track_does_not_play(string route, int status, string code, string message)
    {
        using var refusal = Server.Fail(route, status, code);
        using var playback = Make();
        Loop.Call(playback.Start);
        Assert.True(Loop.RunUntil(() => told.Count > 0, sleep: 1, frames: 2000));
        Assert.Equal([message], told);
    }

    [Fact]
    public void A_track_that_plays_another_recording_by_now_is_not_the_one_that_was_wanted()
    {
        using var playback = Make(Guid.NewGuid().ToString());
        using (Server.Fail("GET /zorezoruzi/tracks/{id}/audio", 404, "GONE", times: 1))
            Loop.Call(playback.Start);
        Assert.True(Loop.RunUntil(() => told.Count > 0, sleep: 1, frames: 2000));
        Assert.Equal(["unavailable"], told);
    }

    [Fact]
    public void A_queue_goes_through_a_collection_once_and_skips_what_is_gone()
    {
        var (played, messages) = (new List<string>(), new List<string>());
        Action? ended = null;
        ZorezOruziCollectionQueuePlayer queue = null!;
        queue = new(new ZorezOruziCollectionsApi(), Uid, () => true, Play, messages.Add, () => FrameClock.Real);
        using var owner = queue;
        Loop.Call(() => queue.Start("/zorezoruzi/collections/new-releases/playback-queues"));
        using (Server.Trouble("GET /zorezoruzi/playback-queues/{id}", TroubleKind.Lost, times: 1))
        {
            Assert.True(Loop.RunUntil(() =>
            {
                Loop.Call(queue.Tick);
                var next = ended;
                ended = null;
                if (next is not null)
                    Loop.Call(next);
                return queue.Exhausted;
            }, sleep: 1, frames: 3000));
        }
        Assert.Equal(Platform.Tracks.Select(track => track.title!).Order(), played.Order());
        Assert.Equal("No more songs in this queue.", messages[^1]);

        void Play(ZorezOruziTrack track, Action end, Action<bool> began)
        {
            played.Add(track.title!);
            if (played.Count is 3 or 4)
            {
                Loop.Post(queue.CandidateUnavailable);
            }
            else
            {
                began(true);
                ended = end;
            }
        }
    }

    [Theory]
    [InlineData(404, "PLAYBACK_QUEUES_DISABLED", "Continuous playback is unavailable.", 1)]
    [InlineData(401, "", "Please sign in again to continue playback.", 2)]
    [InlineData(500, "BUSY", "Couldn’t load the queue. Choose a playback mode to try again.", 3)]
    public void A_queue_that_cannot_be_made_says_so(int status, string code, string message, int attempts)
    {
        using var refusal = Server.Fail("POST /zorezoruzi/playback-queues", status, code);
        var messages = new List<string>();
        using var queue = new ZorezOruziCollectionQueuePlayer(new ZorezOruziCollectionsApi(),
            Uid, () => true, (_, _, _) => { }, messages.Add, () => FrameClock.Real);
        Loop.Call(() => queue.StartSeeded(new()
        {
            mode = "recommended", seed_track_id = Track.track_id, seed_recording_version_id = Track.recording_version_id,
            context = new() { artist_id = Track.artist!.artist_id }
        }));
        Assert.True(Loop.RunUntil(() =>
        {
            Loop.Call(queue.Tick);
            return messages.Count > 0;
        }, sleep: 1, frames: 3000));
        Assert.Equal((message, attempts), (Assert.Single(messages), refusal.Seen));
        Assert.Single(Server.Received("POST /zorezoruzi/playback-queues").Select(request => request.Body["idempotency_key"]!.ToString()).Distinct());
    }

    private ZorezOruziPlayback Make(string? version = null)
    {
        var api = new ZorezOruziApi();
        return new(api, Track.track_id!, Uid, () => true, (session, done) => api.Probe(Track.track_id!, session, Uid, done),
            _ => told.Add("unavailable"), updated.Add, told.Add, version);
    }

    private ZorezOruziPlayback Play()
    {
        var playback = Make(Track.recording_version_id);
        Loop.Call(playback.Start);
        Assert.True(Loop.RunUntil(() => Server.Received("GET /zorezoruzi/tracks/{id}/audio").Count > 0, sleep: 1, frames: 1000));
        Frames(2);
        return playback;
    }

    private static void Listen(ZorezOruziPlayback playback, double from, double to)
    {
        for (var position = from; position < to; position += 0.5)
        {
            Loop.Call(() => playback.Tick(position, true, FrameClock.Real, false));
            Frames(5);
            Thread.Sleep(1);
        }
        Loop.Call(() => playback.Tick(to, false, FrameClock.Real, true));
        Loop.RunUntil(() => !playback.HasPendingObservation, sleep: 1, frames: 1000);
    }
}
