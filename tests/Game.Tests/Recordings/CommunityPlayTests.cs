/*
 * Plays published tracks and queues against a test server and checks what the player hears, what
 * the server records and what happens when either side gives up. Hear starts a track and waits for
 * the service's answer; Until and Pass then move game time forward, since nothing plays without
 * it. The tests compare Service, the player's side, with Platform, which holds the server's tracks
 * and play sessions.
 */
namespace KEL.Tests;

/// <summary>Other players' tracks, alone and one after the other.</summary>
public sealed class CommunityPlayTests : StudioTest
{
    private const string NewReleases = "/zorezoruzi/collections/new-releases/playback-queues";

    private Platform Platform => Server.Get<Platform>();

    [Fact]
    public void A_track_tells_what_was_heard_and_ends_once()
    {
        var track = Platform.Tracks[0];
        // Kept beforehand, because the play updates the count in this same track object.
        var plays = track.human_play_count;
        ZorezOruziTrack? counted = null;
        var ended = 0;
        Hear(track, updated: fresh => counted = fresh, naturalEnd: () => ended++);
        Assert.Equal((track.title, track.artist!.display_name, track.cover_url), (Service.PlaybackTitle, Service.PlaybackSubtitle, Service.PlaybackCoverUrl));
        Pass(12);
        Service.TogglePlayback();
        Pass(60);
        Service.TogglePlayback();
        Assert.True(Until(() => Service.IsPlaying));
        // Neither the minute's pause nor the part that is jumped over counts as heard, which is
        // why the session ends with 10 to 20 seconds.
        Service.SeekPlayback(25);
        Assert.True(Until(() => Service.PlaybackPosition > 24 && Service.IsPlaying));
        Assert.True(Until(() => ended == 1, seconds: 10));
        // Time goes on after the end, so a second call of naturalEnd would show.
        Pass(2);
        var session = Assert.Single(Platform.Plays);
        Assert.Equal((1, plays + 1, plays + 1), (ended, track.human_play_count, counted?.human_play_count));
        Assert.InRange(session.Seconds, 10, 20);
        Assert.Equal(Service.PlaybackDuration, session.Positions[^1], 0.01);
    }

    [Fact]
    public void A_track_that_was_lost_is_begun_anew_and_one_that_is_gone_is_given_up()
    {
        var track = Platform.Tracks[0];
        Hear(track);
        Service.TogglePlayback();
        // The session runs out on the server during the pause. Going on must open a second one
        // without showing the player an error.
        Platform.Plays[0].Expires = DateTimeOffset.UtcNow;
        Service.TogglePlayback();
        Assert.True(Until(() => Service.IsPlaying));
        Assert.Equal((2, null), (Platform.Plays.Count, Service.PlaybackError));

        var gone = "";
        Platform.Remove(track);
        // The track no longer exists on the server, so the unavailable callback gets its id and
        // nothing stays loaded.
        Service.PlayCommunityTrack(track.track_id!, Uid, () => true, null, track.title, null, unavailable: id => gone = id);
        Assert.True(Until(() => gone == track.track_id));
        Assert.False(Service.HasPlayback);
    }

    [Fact]
    public void A_published_take_goes_on_as_the_track_that_was_made_from_it()
    {
        var take = Take();
        // The take plays for three seconds before it is published, to give the track a position to
        // carry over.
        Assert.True(Ask<object>(done => Service.Play(take.recording_id!, Uid, () => true, plays => done(plays), "Rooftops", null, null, null)) is true);
        Pass(3);
        Ask<RecordingApiResult<RecordingSelectionResponse>>(done => RecordingSelectionPolicy.Run(Service,
            RecordingChange.Publish(Career, Song, take.recording_id!, visible: true), Uid, () => true, done));
        var track = Platform.Recordings[take.recording_id!];
        Hear(track, published: take.recording_id);
        // A track begun anew would stand near 0; one that takes over from the take goes on from
        // about 3.
        Assert.InRange(Service.PlaybackPosition, 3, 5);
        Assert.True(Service.IsCommunityPlayback(track.track_id, track.recording_version_id));
        Assert.Single(Server.Received("GET /zorezoruzi/tracks/{id}/audio"), request => request.Header("Range") != "");
    }

    [Fact]
    public void A_queue_plays_on_over_gone_tracks_until_it_is_skipped_through()
    {
        // The first four tracks are refused as gone, so the queue has to try on by itself until
        // the fifth attempt plays.
        using var gone = Server.Fail("POST /zorezoruzi/tracks/{id}/play-sessions", 404, "TRACK_UNAVAILABLE", times: 4);
        Service.PlayZorezOruziCollection(NewReleases, Uid, () => true, null);
        Assert.True(Until(() => Service.IsPlaying));
        Assert.Equal(4, gone.Seen);
        var first = Service.CommunityTrackId;
        Assert.Equal(("shuffle", true), (Service.ContinuousPlaybackMode, Service.CanSkipZorezOruziTrack));
        Service.SkipZorezOruziTrack();
        Assert.True(Until(() => Service.IsPlaying && Service.CommunityTrackId != first));
        var second = Service.CommunityTrackId;
        // Nobody skips this time: the second track has to run out, so the wait is longer.
        Assert.True(Until(() => Service.IsPlaying && Service.CommunityTrackId != second, seconds: 40));
        Service.StopPlayback();
        Assert.Equal(("off", false), (Service.ContinuousPlaybackMode, Service.ContinuousPlaybackEnabled));
    }

    [Fact]
    public void What_follows_a_track_waits_for_its_end_and_can_be_called_off()
    {
        var track = Platform.Tracks[3];
        Hear(track);
        Choose("recommended");
        Assert.True(Until(() => Service.IsPlaying && Service.CommunityTrackId != track.track_id, seconds: 40));
        // Choose captures the variable and not its value, so from here on it sends the track that
        // is now playing.
        track = Service.CommunityTrack!;
        Choose("off");
        Assert.True(Until(() => Service.PlaybackFinished, seconds: 40));
        // With the mode off, the finished track stays loaded and no other follows it.
        Assert.Equal(track.track_id, Service.CommunityTrackId);
        Assert.Throws<ArgumentException>(() => Choose("backwards"));

        void Choose(string mode) => Service.SetZorezOruziPlaybackMode(mode, track, new() { collection_id = "new-releases" }, Uid, () => true);
    }

    [Fact]
    public void A_server_that_wants_to_be_left_alone_gets_no_other_queue()
    {
        Platform.HasQueues = false;
        Service.PlayZorezOruziCollection(NewReleases, Uid, () => true, null);
        Assert.True(Until(() => !Service.ContinuousPlaybackAvailable));
        Platform.HasQueues = true;
        // The refusal lasts for one start only. The next start could succeed on the server, yet it
        // is held back with the message until the wait of a minute is over.
        using (Server.Fail("POST /zorezoruzi/collections/{id}/playback-queues", 429))
            Start();
        Assert.Equal("Please wait before starting another queue.", Start());
        Pass(61);
        Start();
        Assert.True(Until(() => Service.IsPlaying));

        string Start()
        {
            var told = "";
            Service.StopPlayback();
            Service.PlayZorezOruziCollection(NewReleases, Uid, () => true, text => told = text);
            // Silence is a valid outcome here: after one second without a message, the empty text
            // is returned.
            Until(() => told != "", seconds: 1);
            return told;
        }
    }

    [Fact]
    public void The_radio_is_soft_and_silent_for_the_halftime_show()
    {
        var shipped = Folders.Shipped;
        // The sound manager looks for its files below this static folder, so a temporary one with
        // thirty silent seconds takes its place. The old path is put back before the test goes on.
        Folders.Shipped = Directory.CreateTempSubdirectory("sounds").FullName;
        File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(Folders.Shipped + "/resources/DavevErizezuvSfx").FullName, "stfg_broadcast_intro_opener.mp3"),
            SilentSound.Make(30));
        var sounds = new SceneObject("Music").Add<KELSoundManager>();
        Service.StartBackgroundSoundtrack(Uid, () => true);
        Assert.True(Until(() => Service.IsPlaying));
        Assert.Equal((true, 0.3f), (Service.IsBackgroundSoundtrack, Service.Object.Get<AudioSource>()!.Volume));
        sounds.PlayDavevErizezuvIntroMusic();
        Directory.Delete(Folders.Shipped, recursive: true);
        Folders.Shipped = shipped;
        Assert.True(sounds.IsPerformanceMusicPlaying);
        // The soundtrack needs a few frames to notice the show's music and fall silent. Once that
        // music stops, it resumes without being asked.
        Pass(0.2);
        Assert.False(Service.IsPlaying);
        sounds.StopDavevErizezuvIntroMusic();
        Assert.True(Until(() => Service.IsPlaying));
        Service.StopPlayback();
        // The source is shared with ordinary tracks, so stopping must bring its volume back from
        // 0.3 to 1.
        Assert.Equal((false, 1f), (Service.IsBackgroundSoundtrack, Service.Object.Get<AudioSource>()!.Volume));
    }

    /// <summary>
    /// Seconds are game time, cut into frames of 0.05: the default of 5 allows 100 frames before it
    /// gives up with false.
    /// </summary>
    private static bool Until(Func<bool> done, double seconds = 5) => Loop.RunUntil(done, step: 0.05, frames: (int)(seconds / 0.05), sleep: 1);

    private static void Hear(ZorezOruziTrack track, Action<ZorezOruziTrack>? updated = null, Action? naturalEnd = null, string? published = null)
    {
        // Null means no answer yet, which keeps a refusal apart from a wait that ran out.
        bool? plays = null;
        Service.PlayCommunityTrack(track.track_id!, Uid, () => true, done => plays = done, track.title,
            track.artist?.display_name, updated: updated, recordingVersionId: track.recording_version_id,
            naturalEnd: naturalEnd, trackInfo: track, publishedStudioRecordingId: published);
        Assert.True(Until(() => plays is not null));
        Assert.True(plays);
    }
}
