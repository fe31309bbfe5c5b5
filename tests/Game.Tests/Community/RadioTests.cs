/*
 * Follows the background radio through one career: it starts by itself, yields to a chosen track,
 * and obeys the overlay, the settings and the end of the game. The steps build on each other, so
 * their order matters.
 */
namespace KEL.Tests;

public sealed class RadioTests : StudioTest
{
    private Platform Platform => Server.Get<Platform>();

    public override void Dispose()
    {
        GameManager.isGameActive = false;
        base.Dispose();
    }

    [Fact]
    public void The_radio_plays_in_a_career_and_makes_way_for_what_the_player_wants_to_hear()
    {
        GameManager.isGameActive = true;
        ZorezOruziBackgroundMusic.Boot();
        Until(() => Service is { IsBackgroundSoundtrack: true, IsPlaying: true });
        Assert.True(Service.Overlay is { IsShown: true, IsCollapsed: true, Brand: "ZorezOruzi Radio" });

        var own = Platform.Tracks[5];
        Service.PlayCommunityTrack(own.track_id!, Uid, () => true, null, own.title, null, recordingVersionId: own.recording_version_id, trackInfo: own);
        Until(() => Service.IsPlaying);
        // Three seconds on, the chosen track must still be playing. The radio then comes back
        // without the test stopping anything.
        Pass(3);
        Assert.Equal((false, own.track_id), (Service.IsBackgroundSoundtrack, Service.CommunityTrackId));
        Until(() => Service is { IsBackgroundSoundtrack: true, IsPlaying: true });

        Loop.Call(() => Service.Overlay.CloseCommand.Execute());
        // Closing the overlay is respected: the radio stays silent for these seconds, and only
        // switching the setting off and on brings it back.
        Pass(3);
        Assert.False(Service.HasPlayback);
        var settings = new GameSettingsServiceImpl();
        settings.SetBackgroundMusicEnabled(false);
        settings.SetBackgroundMusicEnabled(true);
        Until(() => Service is { IsBackgroundSoundtrack: true, IsPlaying: true });
        settings.SetBackgroundMusicEnabled(false);
        Assert.False(Service.HasPlayback);
        settings.SetBackgroundMusicEnabled(true);
        Until(() => Service.HasPlayback);
        GameManager.isGameActive = false;
        Pass(0.1);
        Assert.False(Service.HasPlayback);
    }

    private static void Until(Func<bool> done) => Assert.True(Loop.RunUntil(done, step: 0.05, sleep: 1, frames: 2000));
}
