/*
 * Walks a player through both sides of tastemaking: hearing a stranger's song from invitation to
 * reward, and finding the co-signs listeners left on the player's own track. Both walks run in a
 * narrow and a wide window against a TestServer, which is created before the Player. State is set
 * up on the server or inside Loop.Call, and then the test waits on view models or visible text
 * before its next press. The player's errors are compared as one joined string, so a failing run
 * prints the messages themselves.
 */
using Avalonia.Headless.XUnit;
using KEL.Backend;

namespace KEL.Desktop.Tests;

public sealed class InvitationWalkTests
{
    /// <summary>
    /// Stands for the ordinary event whose turn the invitation takes: TryReservePersistentEvent
    /// receives it and hands back a marker, and the marker is what gets queued.
    /// </summary>
    private static readonly GameEvent rain = new() { Id = 77, EventName = "Rain", EventText = "It rains.", TriggerPercentage = 50, Options = "[]" };

    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void A_player_hears_a_strangers_song_and_says_what_they_think(int width, int height)
    {
        using var server = new TestServer();
        // Set before the player starts, so the client finds these points from its first request
        // on.
        server.Get<Tastemaker>().Points = 60;
        using var player = Player.AtHome(width, height);
        player.WaitFor(() => ZorezOruziTastemakerRuntime.HasPreparedPersistentEvent, "an invitation");
        KEL.Engine.Loop.Call(() =>
        {
            Assert.True(ZorezOruziTastemakerRuntime.TryReservePersistentEvent(rain, null, out var marker));
            GameEventsManager.QueueEvent(marker!, "Game Event", null);
        });
        player.WaitFor(() => player.Sees("Somebody new"), "the invitation");
        player.Rest();
        player.Save($"invitation-{width}");
        player.WaitFor(() => player.Sees("Your feedback is unlocked"), "enough listening");
        player.Save($"invitation-heard-{width}");
        // Only one request gets the 503, and the using ends once the press returns, so the later
        // retry meets a working endpoint.
        using (server.Fail("POST /zorezoruzi/tastemaker/assignments/{id}/complete", 503, times: 1))
            player.Press("Toot");
        player.WaitFor(() => player.Sees("ZorezOruzi couldn’t confirm this request. Retry to recover its status."), "the failure");
        player.Save($"invitation-failed-{width}");
        var card = (ZorezOruziTastemakerViewModel)XamlManager.MainViewModel!.ActiveDialog!;
        // The failure text can show before the command is ready, so the retry waits for CanExecute
        // too.
        player.WaitFor(() => card.RetryCommand.CanExecute(null), "another attempt");
        player.Press("Try again");
        player.WaitFor(() => player.Sees("Song Credit earned"), "the reward");
        player.Rest();
        player.Save($"invitation-done-{width}");
        player.Press("Continue");
        player.WaitFor(() => !Shell.IsOpen && TurnNews.List.Count == 0, "home");
        Assert.Equal("", string.Join("\n", player.Errors));
    }

    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void A_player_sees_who_has_stood_up_for_their_songs(int width, int height)
    {
        using var server = new TestServer();
        using var player = Player.AtHome(width, height);
        ZorezOruziProfile? artist = null;
        // Two callbacks in a chain: the resolved career goes into Create, whose answer sets
        // artist. Neither has to finish within this call, hence the wait on the captured variable.
        KEL.Engine.Loop.Call(() => ZorezOruziProfilesViewModel.ResolveCurrentCareer(SignedCalls.CurrentUid, () => true,
            career => new ZorezOruziProfilesApi().Create(career!, SignedCalls.CurrentUid, made => artist = made.Value)));
        player.WaitFor(() => artist is not null, "the artist");
        var song = new ZorezOruziTrack
        {
            track_id = $"{Guid.NewGuid()}", recording_version_id = $"{Guid.NewGuid()}", title = "The Long Way Home by the River",
            playback_available = true, artist = new() { artist_id = artist!.artist_id, display_name = "Mara Quill" }
        };
        // Three commendations from names of different lengths fill the list, and they must exist
        // before NoticeArtist is called below.
        foreach (var listener in (string[])["Marigold Quillfeather", "Ana", "Lee"])
            server.Get<Tastemaker>().Commend(song, listener);
        KEL.Engine.Loop.Call(() =>
        {
            ZorezOruziTastemakerRuntime.NoticeArtist();
            XamlManager.NavigateToZorezOruzi();
        });
        // The cast relies on the navigation having happened by the time Loop.Call returns.
        var platform = (ZorezOruziViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        player.WaitFor(() => !platform.IsBusy && platform.TastemakerActivity.HasRows, "the co-signs");
        KEL.Engine.Loop.Call(() => platform.OpenActivityCommand.Execute());
        player.WaitFor(() => player.Sees("The Long Way Home by the River"), "the list");
        player.Rest();
        player.Save($"cosigns-{width}");
        Assert.Equal("", string.Join("\n", player.Errors));
    }
}
