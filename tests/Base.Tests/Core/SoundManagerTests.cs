/*
 * Checks which music and sounds KELSoundManager chooses, without listening to anything: the tests
 * read CurrentMusic and the sound noted on a news entry. The constructor resets the shared Loop
 * before it adds the manager to a scene object, and time passes only when a test calls Loop.Tick.
 * The music switch, the game state and the news list are static, so tests that change the first
 * two set them back.
 */
namespace KEL.Tests;

public sealed class SoundManagerTests : IDisposable
{
    private readonly KELSoundManager sound;

    public SoundManagerTests()
    {
        Loop.Reset();
        GameManager.backgroundMusicEnabled = GameManager.soundEffectsEnabled = true;
        sound = new SceneObject().Add<KELSoundManager>();
    }

    public void Dispose()
    {
        GameManager.backgroundMusicEnabled = true;
        Loop.Reset();
    }

    [Fact]
    public void Music_follows_the_players_switch()
    {
        sound.PlayMainMenuMusic();
        GameManager.backgroundMusicEnabled = false;
        // With the switch off, a request for other music changes nothing: MainMenu remains the
        // current track until StopMusic clears it.
        sound.PlayMainBgMusic();
        Assert.Equal(KELSoundManager.MusicTrack.MainMenu, sound.CurrentMusic);
        sound.StopMusic();
        Assert.Equal(KELSoundManager.MusicTrack.None, sound.CurrentMusic);
    }

    [Fact]
    public void An_occasion_keeps_its_music_for_a_while()
    {
        sound.PlayOccasion(KELSoundManager.MusicTrack.Victory);
        Loop.Tick(0.1);
        sound.PlayBackgroundMusic();
        Assert.Equal(KELSoundManager.MusicTrack.Victory, sound.CurrentMusic);
        // Nobody asks for music again in these 50 seconds, so the request refused during Victory
        // has to take effect by itself.
        for (var i = 0; i < 50; i++)
            Loop.Tick(1);
        Assert.Equal(KELSoundManager.MusicTrack.MainMenu, sound.CurrentMusic);
    }

    /// <summary>What a running turn works out is told later; of all that is told together, the greatest moment is heard.</summary>
    [Fact]
    public void A_moment_is_heard_with_its_news()
    {
        GameManager.currentState = GameManager.State.Loading;
        TurnNews.List.Clear();
        TurnNews.List.Add(new NewsEntry { Kind = TurnNews.Line, Text = "You won." });
        KELSoundManager.PlayWithNews(NewsSound.Triumph);
        KELSoundManager.PlayWithNews(NewsSound.Certificate);
        TurnNews.List.Add(new NewsEntry { Kind = TurnNews.Line, Text = "You owe $300." });
        KELSoundManager.PlayWithNews(NewsSound.Loss);
        // While the state is Loading nothing is played. The first entry keeps Triumph although
        // Certificate and Loss were asked for later.
        Assert.Equal((KELSoundManager.MusicTrack.None, NewsSound.Triumph), (sound.CurrentMusic, TurnNews.List[0].Sound));

        Assert.True(TurnNews.KeepLines());
        // Once the lines are kept, one tick is enough to turn the noted Triumph into the Victory
        // track.
        Loop.Tick(0.1);
        Assert.Equal(KELSoundManager.MusicTrack.Victory, sound.CurrentMusic);
        GameManager.currentState = GameManager.State.Running;
    }

    [Fact]
    public void Unknown_cues_and_missing_clips_are_silent()
    {
        SoundBridge.PlayDavevErizezuvCue!("nobody knows it");
        SoundBridge.PlayDavevErizezuvLoop!(DavevErizezuvSoundCue.ArenaRoarBed);
        SoundBridge.StopDavevErizezuvLoop!();
        Assert.False(sound.IsPerformanceMusicPlaying);

        var second = new SceneObject().Add<KELSoundManager>();
        Loop.Tick(0.1);
        // A second manager gives way to the first and is gone after a tick.
        Assert.Equal((sound, false), (KELSoundManager.Instance, second.IsAlive));
    }
}
