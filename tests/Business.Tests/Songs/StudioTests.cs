/*
 * Runs the song studio against a test server: making recordings, choosing and publishing takes,
 * writing lyrics, changing covers, and coping with lost answers, failures and a change of account.
 * A test starts the server, then the player, and works through the interface while it switches
 * faults on and off. Because the server answers in its own time, WaitFor stands between a press
 * and whatever depends on its result. Outcomes are compared in up to three places: the open
 * editor, the server's Studio and the local SongLyrics table.
 */
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using KEL.Backend;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class StudioTests
{
    /// <summary>An answer gets lost, the game is asked again, and yet the song is recorded and paid for once.</summary>
    [AvaloniaFact]
    public void A_song_is_recorded_and_published()
    {
        // Declared before the player, so it is disposed after it; the game never runs on without
        // its server while the test is being cleaned up.
        using var server = new TestServer();
        using var player = Player.AtHome();
        var studio = server.Get<Studio>();
        var song = Given.Song("Paper Lanterns");
        UIMaster.PublishSong();
        player.Press("Paper Lanterns");
        player.WaitFor(() => player.IsOffered("Generate audio · 1 credit"), "the studio");
        player.Press("Upbeat");
        player.Press("Piano");
        // Typed but not entered, so the mood still counts one choice, Upbeat, in the check below.
        // Only typing it again with Enter adds Hazy.
        player.Type("Mood", "Hazy");
        player.Type("Instruments", "Zither");
        player.Strike(Key.Enter);
        Assert.Equal((1, "Piano, Zither"), (Editor.SoundSettings[0].Selected.Count, Editor.SoundSettings[1].Summary("")));
        player.Type("Mood", "Hazy");
        player.Strike(Key.Enter);
        Assert.Equal(["Upbeat", "Hazy"], Editor.SoundSettings[0].Selected);
        player.Save("studio-setup");
        player.Press("Lyrics");
        player.Save("studio-words");
        Editor.LyricsText = "Light up the street";
        player.Press("Recording");

        // Only the first request loses its answer, so the check that follows gets through while
        // the recording it asks about was already ordered.
        using (server.Trouble("POST /music/recordings", TroubleKind.Lost, times: 1))
            player.Press("Generate audio · 1 credit");
        player.Press("Check pending recording");
        player.WaitFor(() => Editor.SelectedTake is { IsReady: true }, "the recording");
        Assert.Single(studio.Takes);
        // A second order would have shown as another take or a lower balance. The words typed just
        // before have to be the same on the server and in the local table, though nobody pressed
        // Save.
        Assert.Equal((2, "Light up the street", "Light up the street"), (studio.Credits, studio[song].Lyrics, Kept(song)));
        player.Save("studio-takes");
        player.Press("Make it active");
        player.WaitFor(() => Editor.IsPlaybackOn, "the song");
        player.Press("Publish");
        player.WaitFor(() => studio[song].Takes[0].Visibility == "public", "the publication");
        // The publication is awaited on the server first and on screen second, since the editor
        // closes by itself afterwards.
        player.WaitFor(() => XamlManager.MainViewModel!.ActiveDialog is null, "the song's page in the community");
        player.Rest();
        player.Save("studio-published");
        UIMaster.PublishSong();
        player.WaitFor(() => ((PublishSongPickerViewModel)XamlManager.MainViewModel!.ActiveDialog!).Songs[0].HasPlayableRecording, "the mark");
        player.Rest();
        player.Save("studio-picker");
        Assert.Empty(player.Errors);
    }

    /// <summary>A song plays with one of its takes, and the community hears another until that is taken back.</summary>
    [AvaloniaFact]
    public void One_of_the_takes_is_the_songs()
    {
        using var server = new TestServer();
        using var player = Player.AtHome();
        var song = Given.Song("Window Seat");
        XamlManager.MainViewModel!.ShowSongStudio(song);
        Editor.LyricsText = "Light up the street";
        player.Press("Recording");
        Generate();
        player.Save("studio-making");
        player.WaitFor(() => Editor.SelectedTake is { IsReady: true }, "the first take");
        player.Press("Make it active");
        player.WaitFor(() => Editor.IsPlaybackOn, "the song");
        player.Press("Stop");
        player.Press("Generate new recording (1 credit)");
        Generate();
        // The take's number is part of the condition because the first take is ready already, and
        // the wait could otherwise end on it at once.
        player.WaitFor(() => Editor.SelectedTake is { IsReady: true, take_number: 2 }, "the second take");
        // The second take is selected but the first is still the active one, as only that was made
        // active.
        player.Press("Play the active one");
        player.WaitFor(() => Editor.IsPlaybackOn && SongRecordingService.Instance!.IsPlaying, "the song");
        // The fault lasts until the editor offers another try. "Try again" is pressed outside the
        // block, where the server accepts the request.
        using (server.Fail("PUT /music/recordings/publication", 503))
        {
            player.Press("Publish");
            player.WaitFor(() => player.Sees("Try again"), "another try");
            player.Save("studio-unconfirmed");
        }
        player.Press("Try again");
        player.WaitFor(() => XamlManager.MainViewModel!.ActiveDialog is null, "the song's page in the community");

        XamlManager.MainViewModel!.ShowSongStudio(song);
        player.Press("Recording");
        player.Press("Recording 2");
        player.Press("Unpublish");
        // Looks at all takes of the song, so neither the withdrawn one nor the active one may be
        // left public.
        player.WaitFor(() => server.Get<Studio>()[song].Takes.TrueForAll(take => take.Visibility == "private"), "silence");
        Assert.Empty(player.Errors);

        // Waits until the editor allows a recording before pressing, as the studio is still
        // loading right after it opens.
        void Generate()
        {
            player.WaitFor(() => Editor.CanCreateRecording, "the studio");
            player.Press("Generate audio · 1 credit");
        }
    }

    /// <summary>Typed words and a chosen cover outlive a change of the account, and a late answer never replaces them.</summary>
    [AvaloniaFact]
    public void What_the_player_made_stays()
    {
        using var server = new TestServer();
        using var player = Player.AtHome();
        var studio = server.Get<Studio>();
        var song = Given.Song("Window Seat");
        XamlManager.MainViewModel!.ShowSongStudio(song);
        Editor.LyricsText = "Mine";
        // With words already there the editor asks first: keeping them changes nothing, and
        // replacing them brings in the server's text.
        player.Press("Write them for me");
        player.Press("Keep them");
        Assert.Equal("Mine", Editor.LyricsText);
        player.Press("Write them for me");
        player.Press("Replace them");
        player.WaitFor(() => Editor.LyricsText == studio.WrittenLyrics, "the lyrics");
        Assert.False(Editor.GenerateAILyricsCommand.CanExecute());
        player.WaitFor(() => Editor.CanChangeStudioCover, "the cover");
        player.Pick("Choose a cover", new Picture(900, 600));
        player.WaitFor(() => studio[song].Cover is not null, "the cloud's cover");
        // The chosen picture is 900 wide and the file kept on the device is 512, so it was scaled
        // before it was stored.
        Assert.Equal(512, Pictures.Decode(File.ReadAllBytes(StudioSongMetadata.CoverPath(song)))!.Width);

        // Another device was faster.
        player.WaitFor(() => Editor.CanChangeStudioCover, "the cover");
        (studio[song].Cover, studio[song].CoverRevision) = (Pictures.EncodePng(White(64)), 7);
        // The server's cover and its revision, now 7, were changed behind the editor's back, so
        // the next upload meets a revision it doesn't know and ends in a question.
        player.Press("Recording");
        player.Pick("Choose a cover", new Picture(900, 600));
        player.WaitFor(() => player.IsOffered("Use the cloud's"), "the conflict");
        player.Save("studio-conflict");
        player.Press("Use the cloud's");
        // White fills every byte with 255, which reads back as 1, so this pixel tells the other
        // device's cover from the picture just picked.
        player.WaitFor(() => Pictures.Decode(File.ReadAllBytes(StudioSongMetadata.CoverPath(song)))![9, 9].R == 1, "the other device's cover");
        player.Save("studio-cover");
        player.Press("Lyrics");

        Editor.LyricsText = "Mine";
        // The old account is remembered because the logout isn't awaited; a different value is the
        // sign that the change has gone through.
        var before = SongRecordingService.CurrentUid;
        _ = CloudAuthManager.Instance.LogoutUser();
        player.WaitFor(() => SongRecordingService.CurrentUid != before && Editor.RefreshRecordingsCommand.CanExecute(), "the new account");
        Assert.Equal(("Mine", "Mine"), (Editor.LyricsText, Kept(song)));
        Editor.LyricsText = "Still mine";
        // With the server gone, saving can only reach the local table, and that has to be enough
        // to leave without losing the words.
        server.IsDown = true;
        player.Press("Save");
        player.Press("Back");
        Assert.Equal("Still mine", Kept(song));
        Assert.Empty(player.Errors);
    }

    /// <summary>Without a network the words can be written; the studio opens by itself as soon as somebody is signed in.</summary>
    [AvaloniaFact]
    public void The_studio_waits_for_the_network()
    {
        // Down before the player starts, so the game comes up with nobody signed in.
        using var server = new TestServer { IsDown = true };
        using var player = Player.AtHome(1280, 800);
        var song = Given.Song("Every Window on the Last Train Home Keeps a Little Light");
        UIMaster.PublishSong();
        player.Press("Every Window on the Last Train Home Keeps a Little Light");
        Editor.LyricsText = "Light up the street";
        player.Save("studio-signed-out");
        Assert.True(player.Sees("Sign in to create and listen to recordings."));
        server.IsDown = false;
        player.Press("Log in");
        player.Save("studio-log-in");
        player.WaitFor(() => SongRecordingService.CurrentUid is not null, "the account");
        // Returns from the login to the editor. Nothing is pressed to load the studio; the offer
        // to generate has to appear by itself.
        player.Press("Back");
        player.WaitFor(() => player.IsOffered("Generate audio · 1 credit"), "the studio");
        player.Save("studio-wide");
        using (server.Fail("GET /music/recordings/capabilities", 503))
        {
            player.Press("Refresh");
            player.WaitFor(() => player.Sees("Audio recordings aren't available right now."), "the failure");
            player.Save("studio-failed");
        }
        // Written while signed out and never saved by hand, the words have to survive both the
        // login and the failed refresh.
        Assert.Equal("Light up the street", Kept(song));

        // The list knows who is signed in by now, and what the song is called.
        player.Press("Rename");
        Editor.EditedStudioTitle = "Little Light";
        player.Press("Save the title");
        player.Press("Back");
        player.Press("Little Light");
        // The list is searched by the new title but has to open the same song, as the key doesn't
        // change with the name.
        Assert.Equal(song, Editor.SongId);
        Assert.Empty(player.Errors);
    }

    /// <summary>Without a recorded song there is nothing to publish yet, but a way to get one.</summary>
    [AvaloniaFact]
    public void Who_has_no_song_is_led_to_one()
    {
        using var server = new TestServer();
        using var player = Player.AtHome();
        UIMaster.PublishSong();
        player.Rest();
        player.Save("studio-picker-empty");
        player.Press("Write a Song");
        player.Save("studio-first-song");
        Assert.True(player.Sees("Buy Songs"));
        Assert.Empty(player.Errors);
    }

    private static LyricsViewModel Editor => (LyricsViewModel)XamlManager.MainViewModel!.ActiveDialog!;

    private static Picture White(int side)
    {
        var picture = new Picture(side, side);
        Array.Fill(picture.Pixels, (byte)255);
        return picture;
    }

    /// <summary>
    /// Reads the words from the local table and not from the editor, which shows what would still
    /// be there after closing it.
    /// </summary>
    private static string? Kept(int song) => Db.ExecuteScalar<string>("SELECT LyricsText FROM SongLyrics WHERE SongID = ?", song);
}
