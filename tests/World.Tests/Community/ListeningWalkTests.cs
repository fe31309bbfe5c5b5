/*
 * Follows a listener from the radio that plays behind the game to a track's own page, at two
 * window sizes. A test server supplies the platform and its track, the radio is opened up to its
 * waveform, and the track is then opened through the view model. Each step waits for a state, not
 * for a time, before its picture is saved.
 */
namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;
using KEL.Engine;

public class ListeningWalkTests
{
    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void A_track_is_heard_liked_and_talked_about(double width, double height)
    {
        // Declared before the player, so it is disposed after it and outlives the game that uses
        // it.
        using var server = new TestServer();
        using var player = new Player(width, height);
        player.StartCareer();
        var track = server.Get<Platform>()["Nostalgic for Next Week"];
        player.WaitFor(() => SongRecordingService.Instance is { IsBackgroundSoundtrack: true, IsPlaying: true }, "the radio");
        player.Rest();
        player.Save($"listening-radio-{width}");
        player.Press("Waveform and comments");
        player.WaitFor(() => SongRecordingService.Instance!.Overlay.ShowWaveform, "the waveform");
        player.Rest();
        player.Save($"listening-radio-open-{width}");

        XamlManager.NavigateToZorezOruzi();
        var platform = (ZorezOruziViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        player.WaitFor(() => !platform.IsBusy, "the platform");
        player.Rest();
        player.Save($"listening-home-{width}");
        platform.OpenTrack(track);
        // Playback, comments and waveform markers must all be there at once before the picture is
        // taken.
        player.WaitFor(() => platform.TrackDetail is { IsPlaying: true, Comments.HasComments: true, Waveform.HasMarkers: true }, "the track");
        player.Rest();
        player.Save($"listening-track-{width}");
        Assert.Empty(player.Errors);
    }
}
