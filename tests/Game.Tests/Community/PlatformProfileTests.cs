/*
 * Drives the artist catalog and the profile editor against the test server, then checks both what
 * the view models show and what the server has stored. Editor tests begin with OpenEditor, which
 * enrolls an artist for the signed-in user and leaves the editor in edit mode. Press runs a
 * command and turns the loop until the editor is idle, so the assertions behind it see a finished
 * request. Catalog tests call Do with an end condition of their own. Server records are also
 * changed directly, to stand for damaged data or for somebody else's edit.
 */
namespace KEL.Tests;

public sealed class PlatformProfileTests : StudioTest
{
    private const string Save = "PATCH /zorezoruzi/artists/{id}";

    /// <summary>
    /// Collects the artist ids that the editor hands to EditFinished. Nothing clears it, so a
    /// comparison with a one-element list also proves that editing ended just once.
    /// </summary>
    private readonly List<string?> finished = [];
    private ZorezOruziProfilesViewModel? editor;

    private ZorezOruziProfilesViewModel Editor => editor!;
    private People People => Server.Get<People>();

    public override void Dispose()
    {
        // Tests that only use a catalog or the artwork parser have no editor, hence the null
        // check.
        editor?.Dispose();
        base.Dispose();
    }

    [Fact]
    public void A_player_without_an_artist_makes_one_and_a_lost_answer_makes_no_second()
    {
        var joined = 0;
        string? missing = null;
        using var catalog = new ZorezOruziArtistCatalog(Uid, () => true, track => new() { Track = track }, recoverMissingOwnArtist: career => missing = career);
        catalog.ProfileJoined += () => joined++;
        Open();
        Assert.Equal((true, "Create Profile"), (catalog.CanJoin, catalog.JoinLabel));
        // The callback gets the career id that StudioCareer derives from user, environment and
        // local career, not the bare Career value.
        Assert.Equal(Service.StudioCareer(Uid, SongRecordingService.SongCreditEnvironment, Career), missing);

        // While the answer is lost the view model can't know whether the artist exists, so it must
        // say that it couldn't confirm. The second JoinCommand below has to end with one artist in
        // People and one ProfileJoined.
        using (Server.Trouble("POST /zorezoruzi/artists", TroubleKind.Lost))
            Do(() => catalog.JoinCommand.Execute(), () => catalog.JoinLabel != "Creating profile…");
        Assert.StartsWith("Couldn’t confirm", catalog.IdentityStatus);
        // Joining is followed by loading both lists, so the wait covers their two statuses as well
        // as the new artist.
        Do(() => catalog.JoinCommand.Execute(), () => catalog is { HasPublishedArtist: true, ReleasesStatus: "No songs yet", TopTracksStatus: "No songs yet" });
        Assert.Equal((1, false), (joined, catalog.ShowJoin));
        Assert.Single(People.Artists);

        // An artist that exists but is hidden still leads to an offer to join, under another label
        // than for a player who has none.
        People.Artists.Single().publicly_visible = false;
        Open();
        Assert.Equal((true, "Join ZorezOruzi"), (catalog.CanJoin, catalog.JoinLabel));
        // Another game id withdraws the offer at once, with no new call to Open: it belongs to the
        // career it was made for.
        Attributes.gameID = $"{Guid.NewGuid()}";
        Assert.False(catalog.ShowJoin);

        void Open() => Do(() => catalog.OpenOwn(done => ZorezOruziProfilesViewModel.ResolveCurrentCareer(Uid, () => true, done)),
            () => catalog.TopTracksStatus != "Loading artist…");
    }

    [Theory]
    [InlineData("")]
    [InlineData("another artist")]
    [InlineData("twice")]
    public void A_list_with_one_wrong_track_is_refused_whole(string wrong)
    {
        var platform = Server.Get<Platform>();
        var artist = platform.Tracks[0].artist!;
        // The cases damage own[1] and leave own[0] intact, so the first artist needs at least two
        // tracks on the server.
        var own = platform.Tracks.Where(track => track.artist!.artist_id == artist.artist_id).ToArray();
        // Each case spoils one field: a blank title, an id that repeats the first track's, or a
        // malformed recording version id. The repeated id is put in upper case, so the check for
        // duplicates has to ignore case.
        if (wrong == "")
            own[1].title = " ";
        else if (wrong == "twice")
            own[1].track_id = own[0].track_id!.ToUpperInvariant();
        else
            own[1].recording_version_id = "no id";
        using var catalog = new ZorezOruziArtistCatalog(Uid, () => true, track => new() { Track = track });
        Do(() => catalog.OpenArtist(artist.artist_id, artist.top_tracks_path, artist.releases_path),
            () => !catalog.TopTracksStatus.StartsWith("Loading") && !catalog.ReleasesStatus.StartsWith("Loading"));
        Assert.Equal(("Couldn’t load top tracks. Refresh to try again.", "Couldn’t load releases. Refresh to try again."),
            (catalog.TopTracksStatus, catalog.ReleasesStatus));
        // The intact tracks are dropped along with the bad one, in both lists.
        Assert.Empty(catalog.TopTracks.Concat(catalog.Releases));
        Assert.Throws<ArgumentException>(() => ZorezOruziArtistCatalogApi.Relative(artist.releases_path + "?limit=1000"));
    }

    [Fact]
    public void A_change_is_saved_once_also_when_its_answer_is_lost()
    {
        var artist = OpenEditor();
        (Editor.ArtistHandle, Editor.Bio) = ("DashiellBright", "Slow songs, fast shoes. ");
        Press(Editor.SaveArtistCommand);
        // A refused save leaves the draft exactly as typed, trailing space included. Trimming
        // shows only in the stored bio further down.
        Assert.Equal(("That handle is already taken.", "Slow songs, fast shoes. "), (Editor.HandleError, Editor.Bio));

        Editor.ArtistHandle = "Night_Jar";
        // Only the first PATCH loses its answer, and Press runs the command once, so the editor
        // must settle the outcome by itself before it goes idle.
        using (Server.Trouble(Save, TroubleKind.Lost, times: 1))
            Press(Editor.SaveArtistCommand);
        Assert.Equal(("Profile saved.", false), (Editor.Message, Editor.IsEditing));
        // The handle is stored in lower case and the bio trimmed. Revision 2 shows that neither
        // the refused handle nor the lost answer led to an extra write.
        Assert.Equal(("night_jar", "Slow songs, fast shoes.", 2), (artist.handle, artist.bio, artist.revision));
        Assert.Equal([artist.artist_id], finished);
    }

    [Fact]
    public void What_somebody_else_has_written_is_shown_before_it_is_overwritten()
    {
        var artist = OpenEditor();
        // The draft is typed first, then the stored record moves on to revision 5 without the
        // editor knowing, so its save is based on an outdated revision.
        Editor.Bio = "Mine";
        (artist.bio, artist.revision) = ("Theirs", 5);
        Press(Editor.SaveArtistCommand);
        // The conflict stops the save: both texts are on show, and saving stays blocked until one
        // is chosen.
        Assert.Equal((true, false, "Theirs", "Mine"), (Editor.CanResolveReview, Editor.CanSaveArtist, Editor.CurrentBio, Editor.Bio));
        // UseDraftCommand only settles the choice. It takes another save to write the draft, which
        // raises revision 5 to 6.
        Press(Editor.UseDraftCommand);
        Press(Editor.SaveArtistCommand);
        Assert.Equal(("Mine", 6), (artist.bio, artist.revision));
    }

    /// <summary>
    /// A null handle stands for the current one in capitals, which counts as unchanged. So the
    /// first two cases fail on the handle alone, the third on the line break in the bio, and the
    /// last holds no change at all, because a bio of blanks is the same as none.
    /// </summary>
    [Theory]
    [InlineData("ab", "", "", true)]
    [InlineData("a_0123456789abcdef0123456789abcdef", "", "", true)]
    [InlineData(null, "One\nTwo", "Use a bio of up to 1,000 characters, without control characters.", false)]
    [InlineData(null, "  ", "", false)]
    public void What_nobody_could_read_or_what_is_no_change_is_not_sent(string? handle, string bio, string message, bool isHandleWrong)
    {
        OpenEditor();
        Editor.ArtistHandle = handle ?? Editor.ArtistHandle.ToUpperInvariant();
        Editor.Bio = bio;
        Press(Editor.SaveArtistCommand);
        Assert.Equal((message, isHandleWrong), (Editor.Message, Editor.HasHandleError));
        // Only the case without any change closes the editor. The refused ones keep it open for
        // correction.
        Assert.Equal(handle is null && message == "", !Editor.IsEditing);
        Assert.Empty(Server.Received(Save));
    }

    [Fact]
    public void A_thousand_signs_fit_however_they_are_written()
    {
        var artist = OpenEditor();
        // One guitar is a single code point but two UTF-16 chars, so 1001 of them make 2002 chars.
        // The first wrong text is one sign too long. The second, guitars[3..], has 1999 chars but
        // begins with half a surrogate pair, so it is refused although its length would fit.
        var guitars = string.Concat(Enumerable.Repeat("🎸", 1001));
        foreach (var wrong in new[] { guitars, guitars[3..] })
        {
            Editor.Bio = wrong;
            Press(Editor.SaveArtistCommand);
            Assert.True(Editor.IsEditing);
        }
        // Cutting two chars removes exactly one guitar and leaves 1000 signs in 2000 chars, which
        // shows that the limit counts signs and not chars.
        Editor.Bio = guitars[2..];
        Press(Editor.SaveArtistCommand);
        Assert.Equal(2000, artist.bio!.Length);
    }

    [Fact]
    public void Nothing_that_was_typed_is_lost_without_a_question()
    {
        var artist = OpenEditor();
        var left = 0;
        Editor.Bio = "Half a thought";
        // With an unsaved draft the leave action is held back and the question is shown instead,
        // so left stays 0.
        Editor.RequestLeave(() => left++);
        Assert.Equal((true, 0), (Editor.ShowDiscard, left));
        Press(Editor.KeepEditingCommand);
        Assert.Equal(("Half a thought", false), (Editor.Bio, Editor.ShowDiscard));
        using (Server.Fail(Save, 429, retryAfter: "30"))
            Press(Editor.SaveArtistCommand);
        Assert.False(Editor.CanSaveArtist);
        // The server asked for 30 seconds. After 31 the wait is over, and Tick makes the editor
        // notice it.
        Pass(31);
        Editor.Tick();
        Assert.Equal(("You can try again now.", true), (Editor.Message, Editor.CanSaveArtist));
        Press(Editor.CancelEditCommand);
        Press(Editor.DiscardCommand);
        Assert.Equal([artist.artist_id], finished);

        // A 403 while the profile is being loaded again must also clear the artist and identity
        // that were on show.
        using (Server.Fail("GET /zorezoruzi/artists/{id}", 403))
            Press(Editor.EditProfileCommand);
        Assert.Equal((false, false), (Editor.HasSelectedArtist, Editor.HasIdentity));
    }

    [Fact]
    public void The_listener_has_a_handle_of_their_own_and_finds_others()
    {
        OpenEditor();
        Press(Editor.CloseArtistCommand);
        Assert.Equal((true, 1), (Editor.IsIdentityView, Editor.Artists.Count));
        Editor.ListenerName = "Front_Row";
        using (Server.Trouble("PATCH /zorezoruzi/me", TroubleKind.Lost, times: 1))
            Press(Editor.SaveListenerCommand);
        Assert.Equal(("Listener handle saved.", "@front_row"), (Editor.Message, Editor.CurrentListenerHandle));

        // A leading @ is refused as input, an unknown handle is reported, and a listener is told
        // apart from an artist. BeltSander is found in spite of its capitals.
        foreach (var (handle, told) in new[]
        {
            ("@front_row", "Enter a handle without @, using letters, digits or underscores."),
            ("nobody_here", "This handle is unavailable."), ("front_row", "@front_row is a listener account."), ("BeltSander", "")
        })
        {
            Editor.LookupHandle = handle;
            Press(Editor.ResolveHandleCommand);
            Assert.Equal(told, Editor.Message);
        }
        Assert.Equal(("Belt Sander", false), (Editor.CurrentArtistName, Editor.CanBeginEdit));
        // Releases are waited for separately, since an idle editor does not mean that they have
        // arrived.
        Assert.True(Loop.RunUntil(() => Editor.ProfileReleases.Count == 3, sleep: 1, frames: 3000));
    }

    [Fact]
    public void Kept_artwork_choices_that_make_no_sense_are_as_good_as_none()
    {
        // Text after the JSON, another schema version or a null section all fall back to the same
        // defaults: character included, purple left out.
        foreach (var json in new[] { "", "{}x", """{"schema_version":2,"character":{"include_character":false}}""", """{"purple":null}""" })
            Assert.True(ZorezOruziArtworkPreferences.Parse(json) is { character: { include_character: true, background: "original" }, purple: { include_character: false } });
        // Valid choices survive beside an invalid one: the character's #000000 becomes "original",
        // while its include flag and the purple colour are kept.
        var read = ZorezOruziArtworkPreferences.Parse(
            """{"schema_version":1,"character":{"include_character":false,"background":"#000000"},"purple":{"include_character":true,"background":"#ED4899"}}""");
        Assert.True(read is { character: { include_character: false, background: "original" }, purple: { include_character: true, background: "#ED4899" } });
    }

    private ZorezOruziProfile OpenEditor()
    {
        // The wait inside Ask takes null for "no answer yet", so a missing career is passed on as
        // a string. The career is resolved before StudioCareer is read for the enrollment.
        Ask<string>(done => ZorezOruziProfilesViewModel.ResolveCurrentCareer(Uid, () => true, career => done(career ?? "")));
        var artist = People.Enroll(Uid, Service.StudioCareer(Uid, SongRecordingService.SongCreditEnvironment, Career)!, "Nightjar");
        editor = new(Uid, () => true) { ShowArtist = _ => { }, CardOf = _ => new(), EditFinished = finished.Add };
        Do(editor.OpenCurrentCareerEditor, () => !editor.IsBusy);
        Assert.True(editor.IsEditing, editor.Message);
        return artist;
    }

    /// <summary>
    /// A disabled command fails the test here instead of silently doing nothing. The wait relies on
    /// Execute setting IsBusy before it returns; commands that send nothing pass straight through.
    /// </summary>
    private void Press(DelegateCommand command)
    {
        Assert.True(command.CanExecute());
        Do(() => command.Execute(), () => !Editor.IsBusy);
    }

    /// <summary>
    /// The condition must not already hold right after the action has run, or the wait ends before
    /// the work does.
    /// </summary>
    private static void Do(Action action, Func<bool> isDone)
    {
        Loop.Call(action);
        Assert.True(Loop.RunUntil(isDone, sleep: 1, frames: 3000));
    }
}
