/*
 * Plays takes, active songs and previews through the shared recording service and checks what the
 * player would hear. Play starts a take and collects the reported outcome in begun, and Hear also
 * steps frames until that outcome has come. After that, tests move time on with Pass or Loop.Tick
 * and read the playback properties, since position, ending and fading advance with those frames.
 * Server troubles stand for slow, refused or damaged downloads.
 */
namespace KEL.Tests;

/// <summary>The one player of everything that was recorded.</summary>
public sealed class SongPlayerTests : StudioTest
{
    /// <summary>
    /// Outcomes of Play in the order they were reported, true for a take that started. The test
    /// framework makes a new instance for each test, so the list starts empty.
    /// </summary>
    private readonly List<bool> begun = [];

    [Fact]
    public void A_take_is_held_moved_heard_to_its_end_and_begun_again()
    {
        Hear(Take());
        Assert.Equal(("Rooftops", "Studio recording", null), (Service.PlaybackTitle, Service.PlaybackSubtitle, Service.PlaybackError));
        Pass(2);
        Service.TogglePlayback();
        // The position is read after pausing, so five more seconds must leave it exactly the same.
        var held = Service.PlaybackPosition;
        Pass(5);
        Assert.Equal((held, false), (Service.PlaybackPosition, Service.PlaybackFinished));
        Service.TogglePlayback();
        Assert.InRange(Service.PlaybackPosition, held - 0.1, held + 0.1);

        // A seek beyond the end lands 0.01 seconds before it, so the take can still finish by
        // itself in the next frames.
        Service.SeekPlayback(1000);
        Assert.Equal(Service.PlaybackDuration - 0.01, Service.PlaybackPosition, 0.005);
        Pass(0.2);
        Assert.True(Service.PlaybackFinished);
        // After the end, the same toggle that pauses and resumes starts again from zero.
        Service.TogglePlayback();
        Assert.InRange(Service.PlaybackPosition, 0, 0.1);
        Assert.Equal((true, false), (Service.IsPlaying, Service.PlaybackFinished));
    }

    [Fact]
    public void Whoever_begins_last_is_heard_and_silence_follows_the_account()
    {
        var take = Take();
        // Only the first download is held back, so Second can start while First is still waiting.
        using var late = Server.Trouble("GET /music/recordings/{id}/audio", TroubleKind.Late, times: 1);
        Play(take, "First");
        Play(take, "Second");
        Assert.True(Loop.RunUntil(() => begun.Count == 2, sleep: 1));
        // First has already been told false when its audio arrives. Releasing it now checks that
        // late audio doesn't take over from Second.
        late.Release();
        Pass(0.5);
        Assert.Equal([false, true], begun);
        Assert.Equal(("Second", true), (Service.PlaybackTitle, Service.IsPlaying));

        // A change of account needs one tick to be noticed, and then the playback is gone, not
        // just paused.
        Server.Accounts.SignInAnonymously();
        Loop.Tick(0.05);
        Assert.False(Service.HasPlayback || Service.IsPlaying);
    }

    [Fact]
    public void What_cannot_be_played_says_so_and_can_be_tried_again()
    {
        var take = Take();
        using (Server.Fail("GET /music/recordings/{id}/audio", 401))
            Hear(take, works: false);
        Assert.Equal("Couldn’t play this recording. Try again in the studio.", Service.PlaybackError);
        using (Server.Trouble("GET /music/recordings/{id}/audio", TroubleKind.Broken))
            Hear(take, works: false);
        // Neither failure is remembered against the take, so the same one plays as soon as the
        // server answers properly.
        Hear(take);
    }

    [Fact]
    public void The_song_itself_is_its_active_take_and_falls_silent_when_another_one_is_chosen()
    {
        var take = Take();
        // The take has to be selected first, because the address read from the refreshed list is
        // that of the song's active take.
        Ask<RecordingApiResult<RecordingSelectionResponse>>(done => RecordingSelectionPolicy.Run(Service,
            RecordingChange.Select(Career, Song, take.recording_id!, 0), Uid, () => true, done));
        var address = Refresh().Value!.song_playback_url;
        // An address that differs by even a trailing question mark is refused.
        PlaySong(address + "?", works: false);
        PlaySong(address, works: true);
        Service.TogglePlayback();
        // Asking for the paused song again resumes it without a second download, so the server has
        // seen one request after three calls.
        PlaySong(address, works: true);
        Assert.True(Service.IsPlaying);
        Assert.Single(Server.Received("GET /music/recordings/songs/{career}/{song}/audio"));
        // Naming the take that is playing as the active one leaves it alone; naming another one
        // stops it.
        Service.InvalidateActivePlayback(Career, Song, take.recording_id);
        Assert.True(Service.HasPlayback);
        Service.InvalidateActivePlayback(Career, Song, $"{Guid.NewGuid()}");
        Assert.False(Service.HasPlayback);

        void PlaySong(string? url, bool works)
        {
            bool? plays = null;
            Service.PlayActiveSong(url, Career, Song, take.recording_id, Uid, () => true, done => plays = done, null, null, null, null);
            Assert.True(Loop.RunUntil(() => plays is not null, sleep: 1));
            Assert.Equal(works, plays);
        }
    }

    [Fact]
    public void The_games_music_waits_for_a_recording_and_comes_back_after_it()
    {
        var music = new SceneObject("Music").Add<KELSoundManager>();
        music.PlayMainBgMusic();
        Hear(Take());
        // Music asked for during a recording doesn't start, and it isn't kept for later either:
        // afterwards the main menu track returns.
        music.PlayVictoryMusic();
        Assert.Equal(KELSoundManager.MusicTrack.None, music.CurrentMusic);
        // 31 seconds outlast the take, so it finishes by itself.
        Pass(31);
        Assert.Equal((true, KELSoundManager.MusicTrack.MainMenu), (Service.PlaybackFinished, music.CurrentMusic));
        Service.TogglePlayback();
        Assert.Equal(KELSoundManager.MusicTrack.None, music.CurrentMusic);
        Service.StopPlayback();
        Loop.Tick(0.05);
        Assert.Equal(KELSoundManager.MusicTrack.MainMenu, music.CurrentMusic);
    }

    [Fact]
    public void A_song_pauses_with_the_game()
    {
        Hear(Take());
        Loop.Pause(true);
        // 40 seconds would be enough to finish the take, but paused time doesn't count towards it,
        // and playback resumes without a toggle.
        Pass(40);
        Assert.Equal((false, false), (Service.IsPlaying, Service.PlaybackFinished));
        Loop.Pause(false);
        Assert.True(Service.IsPlaying);
        Assert.InRange(Service.PlaybackPosition, 0, 1);
    }

    /// <summary>
    /// A part may last 15.01 seconds but not 15.02, must not start below zero and must not be
    /// empty. Its end may pass the end of the audio slightly: 30.1 is accepted and 30.3 refused,
    /// although both parts are short enough.
    /// </summary>
    [Theory]
    [InlineData(0, 15.01, true)]
    [InlineData(0, 15.02, false)]
    [InlineData(-0.1, 5, false)]
    [InlineData(5, 5, false)]
    [InlineData(20, 30.1, true)]
    [InlineData(20, 30.3, false)]
    public void A_preview_keeps_to_its_part_and_to_what_there_is(double start, double end, bool isFine)
    {
        var (assignment, session, version) = Preview();
        bool? plays = null;
        Service.PlayTastemakerPreview(assignment, session, version, Uid, () => true, done => plays = done, null, start, end, null);
        Assert.True(Loop.RunUntil(() => plays is not null, sleep: 1));
        Assert.Equal(isFine, plays);
        if (!isFine)
        {
            Assert.False(Service.HasPlayback);
            return;
        }
        // One second more than the part lasts, so it has to stop by itself. For an end of 30.1 it
        // stops at the end of the audio, hence the minimum below.
        Pass(end - start + 1);
        Assert.False(Service.IsPlaying);
        Assert.Equal(Math.Min(end, Service.PlaybackDuration), Service.PlaybackPosition, 0.05);
    }

    [Fact]
    public void A_prepared_preview_comes_softly_at_once_and_only_where_it_belongs()
    {
        var (assignment, session, version) = Preview();
        bool? isReady = null;
        using var prepared = Service.PrepareTastemakerPreview(assignment, session, 12, Uid, () => true, done => isReady = done);
        Assert.True(Loop.RunUntil(() => isReady is not null, sleep: 1) && prepared.Ready);
        // The version stands in the assignment's place here, so the identifiers don't match what
        // was prepared. The refusal doesn't use the preparation up.
        Assert.False(Service.PlayPreparedTastemakerPreview(prepared, version, session, version, 2, 12, Uid, () => true, null));
        Assert.True(Service.PlayPreparedTastemakerPreview(prepared, assignment, session, version, 2, 12, Uid, () => true, null));
        // Playback has begun but is still too quiet to count as audible; 0.3 seconds later it has
        // faded in.
        Assert.False(Service.IsAudibleTastemakerPreview);
        Pass(0.3);
        Assert.True(Service.IsAudibleTastemakerPreview);
        Loop.Focus(false);
        Loop.Tick(0.05);
        Assert.False(Service.IsPlaying);
        // A preview can't be moved out of its part, so seeking to 0 lands on its start at 2
        // seconds.
        Service.SeekPlayback(0);
        Assert.Equal(2, Service.PlaybackPosition, 0.01);
    }

    private static (string, string, string) Preview() => ($"{Guid.NewGuid()}", $"{Guid.NewGuid()}", $"{Guid.NewGuid()}");

    private void Play(SongRecordingTake take, string title) => Service.Play(take.recording_id!, Uid, () => true, begun.Add, title, null, null, null);

    private void Hear(SongRecordingTake take, bool works = true)
    {
        // Without clearing, an outcome from an earlier call would end the wait at once. The short
        // steps keep the new take close to its beginning.
        begun.Clear();
        Play(take, "Rooftops");
        Assert.True(Loop.RunUntil(() => begun.Count > 0, step: 0.01, sleep: 1));
        Assert.Equal([works], begun);
    }
}
