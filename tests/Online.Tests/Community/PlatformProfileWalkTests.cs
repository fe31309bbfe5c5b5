/*
 * Takes a player through owning an artist profile: creating it with words and pictures, keeping a
 * draft through conflicts and failures, reading reactions, and visiting other artists. Some tests
 * go through the forms, while others enroll the artist on the server directly to start from an
 * existing profile. The Platform and Editor properties look up the current screen on each use, so
 * they work only while the platform is the current screen, and Editor only once a profile has been
 * opened. Loop.Call wraps navigation and most direct calls, and callback results are captured in
 * locals that the test then waits for.
 */
using Avalonia.Headless.XUnit;
using KEL.Backend;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public sealed class PlatformProfileWalkTests
{
    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void A_player_joins_and_gives_their_artist_words_and_pictures(double width, double height)
    {
        using var server = new TestServer();
        server.SignIn();
        using var player = Player.AtHome(width, height);
        Loop.Call(XamlManager.NavigateToZorezOruzi);
        player.WaitFor(() => player.Sees("Fresh releases"), "the home");
        player.Press("Your profile");
        player.WaitFor(() => player.Sees("Create Profile"), "the offer");
        player.Rest();
        player.Save($"profile-join-{width}");
        player.Press("Create Profile");
        // Either sign will do: the save button on screen, or the view model already in editing
        // mode.
        player.WaitFor(() => player.IsOffered("Save profile") || Editor.IsEditing, "the editor");

        // This handle is refused and replaced below, while the bio is typed only once. Finding
        // that bio on the finished profile shows that the refusal didn't clear the form.
        Editor.ArtistHandle = "ab";
        Editor.Bio = "Rooftops, mostly. Sometimes the stairs.";
        player.Press("Save profile");
        player.Save($"profile-refused-{width}");
        Editor.ArtistHandle = "rooftops";
        player.Press("Change picture");
        player.WaitFor(() => player.IsOffered("Your pictures"), "the picture's editor");
        player.Press("Game artwork");
        player.Press("Your character");
        player.WaitFor(() => Editor.CanSaveImage, "the character");
        // A new colour changes the image again, so CanSaveImage is awaited a second time before
        // the picture is taken.
        Loop.Call(() => Editor.ArtworkColors[1].ChooseCommand.Execute());
        player.WaitFor(() => Editor.CanSaveImage, "the colour");
        player.Save($"profile-character-{width}");
        // The player's own picture replaces the character chosen just before. At 900 by 600 it
        // isn't square, and its fifteen stripes make the position of the crop visible.
        player.Pick("Your pictures", Stripes(900, 600));
        player.WaitFor(() => player.IsOffered("Use this crop"), "the crop");
        player.Save($"profile-crop-{width}");
        player.Press("Use this crop");
        player.Press("Change banner");
        player.WaitFor(() => player.IsOffered("Game artwork"), "the banner's editor");
        // The banner comes from the game's artwork and the avatar from a picked file, so one save
        // carries both kinds of source.
        player.Press("Game artwork");
        player.Press("Purple lights");
        player.WaitFor(() => player.IsOffered("Use this crop"), "the artwork");
        player.Save($"profile-artwork-{width}");
        player.Press("Use this crop");
        player.Save($"profile-form-{width}");
        player.Press("Save profile");
        player.WaitFor(() => player.Sees("Rooftops, mostly. Sometimes the stairs.") && player.Sees("No songs yet"), "the profile");
        // The words can be on screen before the pictures have arrived, so the pictures get a wait
        // of their own.
        player.WaitFor(() => Platform.HasOwnAvatar && Platform.OwnCover is not null, "the pictures");
        player.Rest();
        player.Save($"profile-own-{width}");
        // Single also proves that the refused save and the accepted one left exactly one artist
        // behind.
        var artist = server.Get<People>().Artists.Single();
        Assert.Equal(("rooftops", true, true), (artist.handle, artist.avatar_url is not null, artist.cover_url is not null));

        player.Press("Edit profile");
        player.WaitFor(() => Editor.IsEditing, "the editor");
        player.Press("All my artists");
        player.WaitFor(() => player.Sees("Your artists"), "the listener");
        player.Save($"profile-listener-{width}");

        // This handle must belong to an artist on the test server who has tracks, or the wait for
        // ProfileReleases never ends well.
        Editor.LookupHandle = "BeltSander";
        player.Press("Find");
        player.WaitFor(() => Editor.ProfileReleases.Count > 0, "another artist's tracks");
        player.Rest();
        player.Save($"profile-found-{width}");
        Loop.Call(() => Editor.ProfileReleases[0].ArtistCommand!.Execute(null));
        player.WaitFor(() => Platform.IsPublicArtist, "the artist's own page");
        Assert.Equal("", string.Join("\n", player.Errors));
    }

    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void What_a_player_has_typed_outlives_whatever_goes_wrong(double width, double height)
    {
        // Saving uses the write, and the client reads the artist back to find out how things
        // stand. Naming both lets the test break them together or singly.
        const string read = "GET /zorezoruzi/artists/{id}", write = "PATCH /zorezoruzi/artists/{id}";
        using var server = new TestServer();
        server.SignIn();
        using var player = Player.AtHome(width, height);
        string? career = null;
        Loop.Call(() => ZorezOruziProfilesViewModel.ResolveCurrentCareer(SignedCalls.CurrentUid, () => true, found => career = found));
        player.WaitFor(() => career is not null, "the career");
        // Enrolling on the server skips the joining form, but it needs the career the client
        // resolves for itself. That is why the test asks for the career first and waits for it.
        var artist = server.Get<People>().Enroll(SignedCalls.CurrentUid!, career!, GameManager.bandName);
        Loop.Call(XamlManager.NavigateToZorezOruzi);
        player.WaitFor(() => player.IsOffered("Your profile"), "the home");
        player.Press("Your profile");
        player.WaitFor(() => player.IsOffered("Edit profile"), "the profile");
        player.Press("Edit profile");
        // Editing must have begun and loading ended, so nothing still under way can touch the bio
        // typed next.
        player.WaitFor(() => Editor is { IsEditing: true, IsBusy: false }, "the editor");

        Editor.Bio = "Rooftops, mostly.";
        // Leaving with an unsaved bio has to raise a question, and Keep editing must return to the
        // same draft.
        player.Press("Back");
        player.Rest();
        player.Save($"profile-unsaved-{width}");
        player.Press("Keep editing");

        (artist.bio, artist.revision) = ("Written on another device.", artist.revision + 1);
        // The server's copy has just received another bio and a revision one higher than the
        // editor knows. The save must therefore ask which version to keep instead of overwriting
        // the other one.
        player.Press("Save profile");
        player.WaitFor(() => player.IsOffered("Keep my draft"), "the question");
        player.Rest();
        player.Save($"profile-review-{width}");
        player.Press("Keep my draft");

        // With the write and the read both failing, the client can't tell whether the save
        // arrived. The draft has to stay in the editor, as the assertion after this block checks.
        using (server.Fail(write, 503))
        using (server.Fail(read, 503))
        {
            player.Press("Save profile");
            player.WaitFor(() => !Editor.IsBusy, "the failure");
            player.Rest();
            player.Save($"profile-unconfirmed-{width}");
        }
        Assert.Equal("Rooftops, mostly.", Editor.Bio);
        // Now the read is refused with 403 instead of failing with 503, so checking again ends in
        // a different answer from the one before.
        using (server.Fail(read, 403))
        {
            player.Press("Check again");
            player.WaitFor(() => !Editor.IsBusy, "the refusal");
            player.Rest();
            player.Save($"profile-refused-account-{width}");
        }
        Assert.Equal("", string.Join("\n", player.Errors));
    }

    [AvaloniaFact]
    public void What_listeners_did_is_told_on_the_home_and_leads_to_the_recording()
    {
        using var server = new TestServer();
        server.SignIn();
        using var player = Player.AtHome();
        // The song exists in the player's own game, and its id goes into the published track
        // below. That link ties the online recording to a local song.
        var song = Given.Song("Paper Lanterns");
        string? career = null;
        Loop.Call(() => ZorezOruziProfilesViewModel.ResolveCurrentCareer(SignedCalls.CurrentUid, () => true, found => career = found));
        player.WaitFor(() => career is not null, "the career");
        var people = server.Get<People>();
        var track = server.Get<Backend.Platform>().Publish($"{Guid.NewGuid()}",
            People.Card(people.Enroll(SignedCalls.CurrentUid!, career!, GameManager.bandName)), "Paper Lanterns", "Pop", 30,
            new() { career_id = Attributes.gameID, studio_career_id = career, career_resolution = "direct", song_id = song });
        // Three kinds of reaction reach the same track: likes, one comment and a cheer. All are in
        // place before the platform is opened, so the first look at the activity finds them.
        server.Get<Reactions>().Like(track, 12);
        people.Say(track, "Juno Falk", "That first line got me.", 4.5);
        server.Get<Reactions>().Cheer(track, 240, 18);

        Loop.Call(XamlManager.NavigateToZorezOruzi);
        player.WaitFor(() => player.IsOffered("Activity"), "the home");
        player.Press("Activity");
        player.WaitFor(() => player.Sees("12 likes from Players"), "the reactions");
        player.Save("reactions");
        player.Press("Fans");
        player.Save("reactions-fans");
        player.Press("Back");
        // The badge counts the three reactions given above, not each of the 12 likes.
        player.WaitFor(() => player.IsOffered("Activity · 3"), "the count");
        player.Rest();
        player.Save("reactions-badge");
        player.Press("Activity · 3");
        player.Press("Paper Lanterns");
        // Choosing the recording must also close the activity list, or it would stay open over the
        // page it led to.
        Assert.False(ZorezOruziActivityRuntime.Model.IsOpen);
        Assert.Equal("", string.Join("\n", player.Errors));
    }

    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void Reactions_that_cant_be_read_now_come_later(double width, double height)
    {
        using var server = new TestServer();
        server.SignIn();
        using var player = Player.AtHome(width, height);
        // Only the first attempts fail. Nothing is pressed after the block ends, so the empty list
        // can appear only if the client tries again by itself, as its message promises.
        using (server.Fail("GET /zorezoruzi/activity", 503))
        {
            Loop.Call(XamlManager.NavigateToZorezOruzi);
            player.WaitFor(() => player.IsOffered("Activity"), "the home");
            player.Press("Activity");
            player.WaitFor(() => player.Sees("Activity is temporarily unavailable. It will retry automatically."), "the failure");
            player.Rest();
            player.Save($"reactions-failed-{width}");
        }
        player.WaitFor(() => player.Sees("No activity yet. Reactions to your recordings will appear here."), "the next attempt");
        player.Save($"reactions-empty-{width}");
        Assert.Equal("", string.Join("\n", player.Errors));
    }

    [AvaloniaFact]
    public void Another_artist_has_a_page()
    {
        using var server = new TestServer();
        server.SignIn();
        using var player = Player.AtHome();
        Loop.Call(XamlManager.NavigateToZorezOruzi);
        player.WaitFor(() => player.Sees("Fresh releases"), "the home");
        // Taking the artist from the server's first track lets the page be checked against the
        // server's own bio instead of a copied text.
        var artist = server.Get<Backend.Platform>().Tracks[0].artist!;
        Loop.Call(() => Platform.OpenArtist(artist.artist_id));
        player.WaitFor(() => player.Sees("Top tracks") && player.Sees(artist.bio!), "the artist");
        player.Rest();
        player.Save("platform-artist");
        Assert.Equal("", string.Join("\n", player.Errors));
    }

    /// <summary>
    /// Looked up anew each time, so it follows navigation. The cast throws when another kind of
    /// screen is current.
    /// </summary>
    private static ZorezOruziViewModel Platform => (ZorezOruziViewModel)XamlManager.MainViewModel!.CurrentScreen!;
    private static ZorezOruziProfilesViewModel Editor => Platform.OnlineProfile!;

    /// <summary>
    /// Draws upright stripes 60 pixels wide, the same in every row. Integer division numbers the
    /// stripe and its parity picks the colour: x = 59 gives 0 and orange, x = 60 gives 1 and blue,
    /// x = 130 gives 2 and orange again.
    /// </summary>
    private static Picture Stripes(int width, int height)
    {
        var picture = new Picture(width, height);
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
                picture[x, y] = x / 60 % 2 == 0 ? new Rgba(1, 0.4f, 0.1f) : new Rgba(0.1f, 0.2f, 0.5f);
        }

        return picture;
    }
}
