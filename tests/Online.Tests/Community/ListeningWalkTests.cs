/*
 * Follows one recording through the platform, first when everything works and then when parts of
 * it fail. The first walk goes from the background radio to the track page, its comments and a
 * report, and ends at the small player at home. The second breaks chosen endpoints, or removes the
 * track on the server, and expects a message and a way onward for each case. Both take the track
 * from the server by title and wait on SongRecordingService or the platform's view model, since
 * playback and loading finish in their own time.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class ListeningWalkTests
{
    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void A_track_is_heard_liked_and_talked_about(double width, double height)
    {
        using var server = new TestServer();
        using var player = Player.AtHome(width, height);
        var track = server.Get<Platform>()["Nostalgic for Next Week"];
        // Said before the track is opened, because the wait on the track page needs both a comment
        // and a waveform marker. The long name and sentence also try the layout in the narrow
        // window.
        server.Get<People>().Say(track, "Maximiliane von Hohenstaufen-Wittelsbach",
            "I have heard this one on every way home since it came out, and the second verse still gets me each time.", 4);
        player.WaitFor(() => SongRecordingService.Instance is { IsBackgroundSoundtrack: true, IsPlaying: true }, "the radio");
        player.Rest();
        player.Save($"listening-radio-{width}");
        player.WaitFor(() => SongRecordingService.Instance!.Overlay.Callout is not null, "what the radio is");
        player.Rest();
        player.Save($"listening-callout-{width}");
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
        // The property pattern is simply false while TrackDetail is still null, so the wait can
        // begin before the page exists.
        player.WaitFor(() => platform.TrackDetail is { IsPlaying: true, Comments.HasComments: true, Waveform.HasMarkers: true }, "the track");
        player.Rest();
        player.Save($"listening-track-{width}");
        // The label comes from the view model, so the press follows whatever wording the marker
        // has.
        player.Press(platform.TrackDetail!.Waveform.MarkerButtons[0].Label);
        // The preview can exist while its comment is still loading, so the wait asks for
        // HasComment and for IsBusy to be over.
        player.WaitFor(() => platform.TrackDetail.MarkerPreview is { HasComment: true, IsBusy: false }, "what was said there");
        player.Rest();
        player.Save($"listening-marker-{width}");
        // Several scroll viewers can be in the tree, so this takes the last visible one whose
        // content is taller than 900. Last throws if there is none, which fails the test here
        // instead of saving a picture that never scrolled.
        var list = player.Window.GetVisualDescendants().OfType<ScrollViewer>().Last(scroll => scroll is { IsEffectivelyVisible: true, Extent.Height: > 900 });
        list.Offset += new Vector(0, 600);
        player.Rest();
        player.Save($"listening-comments-{width}");
        player.Press("Back");
        player.WaitFor(() => platform.ShowMiniPlayer, "the small player of the platform");
        player.Press("See all", 2);
        player.WaitFor(() => player.Sees("Your Old Street"), "loved tracks");
        // Runs the command of the first listed track directly, so the report doesn't depend on
        // finding one button among many alike.
        Loop.Call(() => platform.DiscoverySectionTracks[0].ReportCommand!.Execute(null));
        player.Rest();
        player.Save($"listening-report-{width}");
        player.Press("Spam");
        player.WaitFor(() => player.Sees("Report submitted."), "the report");
        // Two presses lead from the list of loved tracks back home, where the service's own
        // overlay has to take over from the platform's small player.
        player.Press("Back");
        player.Press("Back");
        player.WaitFor(() => SongRecordingService.Instance!.Overlay.IsShown, "the small player at home");
        Assert.Empty(player.Errors);
    }

    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void A_track_says_what_is_missing_and_leads_on(double width, double height)
    {
        using var server = new TestServer();
        server.SignIn();
        using var player = Player.AtHome(width, height);
        var track = server.Get<Platform>()["Nostalgic for Next Week"];
        // Without this the page opened later could not say that nobody has said anything yet.
        server.Get<People>().Comments.Clear();
        XamlManager.NavigateToZorezOruzi();
        var platform = (ZorezOruziViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        player.WaitFor(() => !platform.IsBusy, "the platform");

        // The endpoint stays unreachable until the message has been seen and saved. It works again
        // when the block ends, so the same page can recover through Try again.
        using (server.Trouble("GET /zorezoruzi/tracks/{id}", TroubleKind.Unreachable))
        {
            platform.OpenTrackDetails(track);
            Show("This recording isn’t available. Go back and refresh ZorezOruzi.", "gone");
        }
        player.Press("Try again");
        player.WaitFor(() => platform.TrackDetail is not null, "the track");
        player.Press("Back");

        // Playing, waveform, comments and the player's own profile fail together, and the message
        // about playback still has to come through.
        using (server.Fail("POST /zorezoruzi/tracks/{id}/play-sessions", 503))
        using (server.Fail("GET /zorezoruzi/tracks/{id}/waveform", 503))
        using (server.Fail("GET /zorezoruzi/tracks/{id}/comments", 503))
        using (server.Fail("GET /zorezoruzi/me", 503))
        {
            platform.OpenTrack(track);
            Show("Couldn’t play this recording. Try again.", "failed");
        }
        player.Press("Back");

        platform.OpenTrackDetails(track);
        Show("Nobody has said anything yet.", "empty");
        // The track goes away on the server while its page is open, so the client learns of it
        // only by the refresh that follows.
        server.Get<Platform>().Remove(track);
        player.Press("Refresh");
        Show("This recording is no longer current. Return to ZorezOruzi to choose a recording.", "replaced");
        player.Press("Back to Zorez Oruzi");
        player.WaitFor(() => player.Sees("Fresh releases"), "the home");
        Assert.Empty(player.Errors);

        // The expected text is also the description given to the wait, so a wait that fails names
        // the missing message. The width in the picture's name keeps the two runs from overwriting
        // each other.
        void Show(string text, string name)
        {
            player.WaitFor(() => player.Sees(text), text);
            player.Rest();
            player.Save($"listening-{name}-{width}");
        }
    }
}
