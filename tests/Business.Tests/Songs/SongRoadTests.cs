/*
 * Plays the ways a song can take: written, recorded, mixed, sold, released, remixed and
 * remastered, along with the career pages that ask for such work. The tests start at home with a
 * new player, set up rows or stats directly where playing them would take too long, and then press
 * captions as a player would. A caption that can't be found stops a test, so the presses check the
 * route while the assertions check numbers, rows and view models. Within a test the order matters,
 * because later captions, prices and keys come from earlier steps. The tests close by asserting
 * that the player has collected no errors.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

public class SongRoadTests
{
    [AvaloniaFact]
    public void An_idea_becomes_a_recorded_song()
    {
        using var player = Player.AtHome();
        player.Press("Plan your week");
        player.Press("Write Songs");
        player.Press("Write Songs (solo)");
        player.Press("1 Week");
        player.PlayUntil("Write a song");
        player.Save("song-1-idea");
        // The day is noted before the idea is closed and opened again, so the comparison below
        // shows that putting it off for a moment costs no time.
        var day = GameManager.day;
        player.Press("Back");
        player.Press("Keep writing");
        player.Rest();
        Assert.Equal(day, GameManager.day);
        player.Press("Write the song");
        player.Save("song-3-written");
        player.Press("Record it next");

        // The week may bring another idea.
        player.PlayUntil("Book the studio", "Choose a writer", "Write the song", "Record it next");
        player.Save("song-4-session");
        player.Press("Book the studio");
        player.Save("song-5-studio");
        // The caption is read from the open dialog instead of being written out here, so the press
        // doesn't depend on its wording. The cast also checks that the studio's dialog is the one
        // on screen.
        player.Press(((RecordingPopupViewModel)XamlManager.MainViewModel!.ActiveDialog!).ConfirmText);
        player.PlayUntil("RECORDING MIXER PRO");
        // The first track has to be the vocals, since the slider is found by that name and its
        // effect is read from this object.
        var vocals = ((RecordingMixerViewModel)XamlManager.MainViewModel!.ActiveDialog!).Board.Tracks[0];
        // Both ends are tried because one alone wouldn't show a slider that is stuck or runs
        // backwards: 0.8 has to land within ten of 80, and 0.2 within ten of 20.
        player.Slide("Vocals", 0.8);
        Assert.InRange(vocals.MixLevel, 70, 90);
        player.Slide("Vocals", 0.2);
        Assert.InRange(vocals.MixLevel, 10, 30);
        player.Save("song-6-mixer");
        player.Press("Finish the mix");
        player.Save("song-7-recorded");
        player.Press("Release it");
        player.PlayUntil("New release");
        player.Save("song-8-release");
        player.Press("Skip to the last step");
        player.Press("Schedule the release");
        player.PlayUntil("Plan your week");
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void A_song_that_is_sold_from_its_card_lets_the_week_go_on()
    {
        using var player = Player.AtHome();
        // Set before the first press, so that planning, writing and selling all happen in a
        // songwriter's career.
        AchievementManager.playerStats.CareerType = "Songwriter";
        player.Press("Plan your week");
        player.Press("Write Songs");
        player.Press("Write Songs (solo)");
        player.Press("1 Week");
        player.PlayUntil("Write a song");
        player.Press("Write the song");
        player.Press("Sell it");
        player.Save("song-sell");
        player.Press(((ListSongDialogViewModel)XamlManager.MainViewModel!.ActiveDialog!).ListText);
        player.Save("song-sold");
        player.Press("OK");
        // The sold song's card must not come back once the sale is confirmed. Having no dialog at
        // all passes too, as null isn't of that type.
        Assert.IsNotType<SongResultsViewModel>(XamlManager.MainViewModel!.ActiveDialog);
        player.PlayUntil("Plan your week", "Write the song", "Not now");
        Assert.Empty(player.Errors);
    }

    /// <summary>Long lists, used titles, samples and an empty purse.</summary>
    [AvaloniaFact]
    public void The_hundredth_song_is_as_smooth_as_the_first()
    {
        using var player = Player.AtHome();
        var save = Db;
        // The drafts differ in theme, lyrics and melody: "Draft 60" has lyrics 60 and melody 40,
        // "Draft 7" has 7 and 93. All are unrecorded, which makes the lists long and gives the
        // title check something to find.
        for (var i = 1; i <= 60; i++)
            save.Execute("INSERT INTO Songs (Band, Player, Song, Genre, ThemeID, Lyrics, Melody, WrittenQuality, Recorded) VALUES (?, 1, ?, 'Pop', ?, ?, ?, ?, 0)", GameManager.bandName, "Draft " + i, i, i, 100 - i, 50);
        save.Execute("UPDATE bandmembers SET lyrics = 64, melody = 55, songwriting = 42, singing = 58, dancing = 70, commercial = 80, popular = 50, producing = 60, indie = 30, skillHype = 75");
        foreach (var (first, last, skill, favourite) in new[] { ("Ines", "Varga", 96, 1), ("Odette", "Lane", 61, 0), ("Tom", "Okafor", 35, 0) })
        {
            // The numbered parameter ?3 is used five times, so one figure fills all the skills of
            // a writer: Ines gets 96 in each and is the only favourite.
            save.Execute("""
                INSERT INTO Songwriters (FirstName, LastName, LyricsSkill, MelodySkill, SongwritingSkill, Commercial, Popular, hasMet, isFavorite, Gender) VALUES (?1, ?2, ?3, ?3, ?3, ?3, ?3, 1, ?4, 'Female')
                """, first, last, skill, favourite);
        }

        save.Execute("INSERT INTO Teams (TeamName, TeamType) VALUES ('The Night Shift', 'Songwriter'), ('Nobody Yet', 'Songwriter')");
        // Every songwriter joins team 1, which is The Night Shift as the first row inserted;
        // Nobody Yet stays without members, so the list also has an empty team to show.
        save.Execute("INSERT INTO TeamMembers (TeamID, MemberType, MemberEntityID) SELECT 1, 'Songwriter', SongwriterID FROM Songwriters");
        // The licence cost of 300 is what the button's caption asks for later, in "Write the song
        // for $300".
        save.Execute("INSERT INTO SampleLibrary (SampleName, InstrumentType, DateAcquired, SourceSongRowID, SourceSongTitle, SourceArtistName, PartType, StatBoosted, BoostAmount, LicenseCost, IsActiveLibrary) VALUES ('Beat', 'Beat', 1, 1, 'Paper Lanterns', 'Mara Quill', 'Beat', 'UrbanAppeal', 9, 300, 1)");

        UIMaster.AddNewSong();
        player.Press("Theme");
        player.Save("song-theme");
        player.Press("Working Life");
        player.Press("Genre");
        player.Save("song-genre");
        player.Press("Pop");
        // This title belongs to one of the drafts above. It has to be refused twice, once for the
        // player's own writing and once with a hired team and a sample.
        player.Type("Title", "Draft 7");
        player.Save("song-used-title");
        player.Press("Write it yourself");
        Assert.True(player.Sees("You already have a record with this name."));
        player.Press("OK");
        player.Press("Choose a writer");
        player.Press("The Night Shift");
        player.Save("song-writers");
        player.Press("Add samples");
        player.Press("Paper Lanterns");
        player.Save("song-samples");
        player.Press("Write the song for $300");
        Assert.True(player.Sees("You already have a record with this name."));
        player.Press("OK");
        // Only the title changes here. The team and the sample aren't picked again, so the $300 in
        // the next caption and the checks on the stored song show that the refusal didn't drop
        // them.
        player.Press("Another title");
        player.Press("Choose a writer");
        player.Press("Add samples");
        player.Press("Write the song for $300");
        player.WaitFor(() => player.Sees("New song"), "the card");
        var song = save.QueryFirstRecord<Songs>("SELECT * FROM Songs ORDER BY SongID DESC LIMIT 1")!;
        Assert.Equal(("Team: The Night Shift", "Pop"), (song.SongwriterName, song.Genre));
        // The sample's use has to be booked on the new song, not on one of the drafts or on the
        // song it was taken from.
        Assert.Equal(song.SongID, save.ExecuteScalar<int>("SELECT SongID FROM SampleUsage"));

        // Leaves too little for the session. It holds the new song, Draft 60 and Draft 59, and at
        // $85 a song that is 3 × 85 = 255, so 255 - 100 = 155 is missing.
        Attributes.money = 100;
        player.Press("Record it next");
        player.PlayUntil("Book the studio");
        player.Press("Draft 60");
        player.Press("Draft 59");
        player.Save("session-songs");
        player.Press("Book the studio");
        player.Save("session-no-money");
        Assert.True(player.Sees("Insufficient funds. You need $155 more to start recording."));
        player.Press("Basic Studios");
        player.Save("session-studios");
        player.Press("Dustin Labs");
        player.Press("Back");
        player.Press("Back");
        player.WaitFor(() => player.Sees("Plan your week"), "home");
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void Songs_of_one_week_share_their_session()
    {
        using var player = Player.AtHome();
        foreach (var title in new[] { "Paper Lanterns", "Window Seat", "Small Hours" })
            Given.Song(title, isRecorded: false);
        // The three songs are taken to have keys in a row: last - 2 is Paper Lanterns, last - 1 is
        // Window Seat and last is Small Hours.
        var last = Db.ExecuteScalar<int>("SELECT MAX(SongID) FROM Songs");
        AfterTurn.Record(last - 2);
        AfterTurn.Record(last - 1);
        player.PlayUntil("Book the studio");
        // The song asked for last stands first, and Small Hours stays out because nobody asked to
        // record it.
        Assert.Equal("Window Seat, Paper Lanterns", Assert.IsType<RecordingPopupViewModel>(XamlManager.MainViewModel!.ActiveDialog).SelectedTracksDisplay);
        player.Press("Book the studio");
        // Two songs share one booking and each is charged, in one line instead of two sessions.
        Assert.True(player.Sees("2 × $85"));
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void The_catalogue_leads_each_song_on()
    {
        using var player = Player.AtHome();
        var save = Db;
        XamlManager.NavigateToSongsCatalog();
        player.Save("songs-none");
        player.Press("Write a song", index: 1);
        player.Press("Write the song");
        player.Press("Not now");
        // One song for each state the catalogue can meet here: recorded but not out, out as a
        // smash hit, out without being one, and only written.
        foreach (var (title, genre, recorded, released, smash) in new[]
        {
            ("Paper Lanterns", "Pop", 1, 0, 0), ("Window Seat", "Folk", 1, 1, 1), ("Salt on the Radio", "Rock", 1, 1, 0), ("Small Hours", "Pop", 0, 0, 0)
        })
        {
            // A plain ? takes the next number, so ?4 points back to the fourth value, recorded.
            // Recorded songs thus go viral with 1,500,000 streams and a chart peak of 12, while
            // Small Hours gets 0 in all three.
            save.Execute("""
                INSERT INTO Songs (Band, Player, Song, Genre, Subject, ThemeID, SongLength, Energy, Lyrics, Melody, WrittenQuality, RecordedQuality, Recorded, Released, isSmashHit, isViral, ownsMasters, TotalStreamsUSA, ChartPeakUK)
                VALUES (?, 1, ?, ?, 'Trains', 4, 204, 60, 71, 64, 68, 74, ?, ?, ?, ?4, 1, 1500000 * ?4, 12 * ?4)
                """, GameManager.bandName, title, genre, recorded, released, smash);
        }

        // Ties a sample to Window Seat, so that its page has a source to name; Harbour Lights is
        // looked for there.
        save.Execute("""
            INSERT INTO SampleLibrary (SampleName, InstrumentType, DateAcquired, SourceSongRowID, SourceSongTitle, SourceArtistName, PartType, StatBoosted, BoostAmount) VALUES ('Beat', 'Beat', 1, 1, 'Harbour Lights', 'Odette Lane', 'Beat', 'UrbanAppeal', 9);
            INSERT INTO SampleUsage (SongID, SampleID, DateUsed, YearUsed) SELECT SongID, 1, 1, 1 FROM Songs WHERE Song = 'Window Seat';
            """);
        // Opens the catalogue anew, as the rows above were written past the page that was showing.
        XamlManager.NavigateToSongsCatalog();
        player.Rest();
        player.Save("songs");
        player.Press("Window Seat");
        player.Save("song-page");
        Assert.True(player.Sees("Harbour Lights"));
        player.Press("Back");
        player.Press("Small Hours");
        // The first press opens the dialog and the one after the new text confirms it; both carry
        // the same caption.
        player.Press("Rename");
        ((RenameInputDialogViewModel)XamlManager.MainViewModel!.ActiveDialog!).InputText = "Smaller Hours";
        player.Press("Rename");
        // A cancelled deletion has to leave the song in place, or "Record Smaller Hours" couldn't
        // be pressed afterwards. That caption also shows that the new title has reached the list.
        player.Press("Delete");
        player.Press("Cancel");
        player.Press("Back");
        player.Press("Record Smaller Hours");
        player.Press("Back");
        player.Press("Release Paper Lanterns");
        Assert.True(player.Sees("New release"));
        player.Press("Skip to the last step");
        player.Press("Schedule the release");
        player.Press("OK");
        XamlManager.NavigateToSongsCatalog();
        player.Save("songs-planned");
        // A view model built afresh reads the songs as they are stored now. Single also fails if
        // the planned song were listed twice.
        var planned = new SongsCatalogViewModel(XamlManager.MainViewModel!).Songs.Single(song => song.Title == "Paper Lanterns");
        Assert.False(planned.HasNext);
        Assert.StartsWith("Pop • out in ", planned.Detail);
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void Recorded_songs_get_a_second_life()
    {
        using var player = Player.AtHome();
        var save = Db;
        save.Execute("INSERT INTO Discs (Title, Artist, Genre, DiscFormat, Player, Released, Quality, yearRelease, WkRelease) VALUES ('First Light', ?, 'Pop', 'EP', 1, 1, 60, 1, 1)", GameManager.bandName);
        foreach (var title in new[] { "Paper Lanterns", "Window Seat" })
        {
            save.Execute("INSERT INTO Songs (Band, Player, Song, Genre, SongLength, Energy, RecordedQuality, Recorded, Released, ThemeRating) VALUES (?, 1, ?, 'Pop', 200, 60, 55, 1, 1, 60)", GameManager.bandName, title);
            // Has to follow the song's insert at once, because last_insert_rowid() names the
            // latest row of any table and the next insert would move it.
            save.Execute("INSERT INTO songsdiscs (DiscID, SongID) SELECT MAX(DiscID), last_insert_rowid() FROM Discs WHERE Player = 1");
        }
        // A first remix draws them, and all of them may lie out of reach.
        save.Execute("INSERT INTO SongRemixTargets (songId, vocalsTarget, guitarTarget, bassTarget, drumsTarget, keysTarget, crucialPart) SELECT SongID, 46, 57, 62, 50, 38, 'Vocals' FROM Songs");

        player.Press("Plan your week");
        player.Press("Record & Release");
        player.Save("activities-recording");
        player.Press("Personal Studio");
        player.PlayUntil("Purchase for $1,500");
        player.Save("studio-new");
        player.Press("Purchase for $1,500");
        player.Save("studio-question");
        player.Press("Buy it");
        player.Press("OK");
        player.Save("studio");
        player.Press("Back");
        player.Press("Remix");
        player.Save("remix-1");
        player.Press("Mix it");
        // Hands the bass part to another instrument, so the remix isn't made with the settings it
        // opened with.
        player.Press("Who plays Bass");
        player.Press("Synth");
        player.Save("remix-2");
        player.Press("Book the studio");
        player.Save("remix-3");
        player.Type("Title", "Window Seat at Night");
        // The forecast is read before the remix starts, while its dialog is still the active one,
        // and is compared with the stored result later.
        var promise = ((RemixingPopupViewModel)XamlManager.MainViewModel!.ActiveDialog!).Outlook;
        player.Press("Remix it for free");
        player.PlayUntil("The remix");
        Assert.True(player.Sees("Window Seat at Night (Remix)"));
        // The stored quality is rounded to a whole number, so 61.7 would have to read "about 62."
        // in the forecast. The full stop belongs to the text and keeps 6 from matching 62.
        Assert.Contains(
            $"about {save.ExecuteScalar<float>("SELECT RecordedQuality FROM Songs WHERE SongID IN (SELECT remixSongId FROM SongRemixes)"):0}.", promise);
        player.Save("remix-4");
        player.Press("Not now");
        player.PlayUntil("Plan your week");

        player.Press("Plan your week");
        player.Press("Record & Release");
        player.Press("Remaster");
        player.Save("remaster-1");
        player.Press("Polish it");
        player.Press("Book the studio");
        player.Save("remaster-3");
        player.Press("Remaster it for free");
        player.PlayUntil("2 Songs");
        player.Save("remaster-4");
        player.Press("Release it");
        player.PlayUntil("New release");
        player.Save("remaster-5");

        // Who puts it off finds it among the records.
        player.Press("Back");
        player.PlayUntil("Plan your week");
        player.Press("Profile");
        player.Press("Releases");
        // The remasters' record is found by having neither a release date nor a release; First
        // Light is marked as released and so drops out. Its title is read because the game, not
        // the test, has named it.
        player.Press(save.ExecuteScalar<string>("SELECT Title FROM Discs WHERE COALESCE(ReleaseDateUNIX, 0) = 0 AND Player = 1 AND Released = 0")!);
        player.Press("Release it");
        // Both remastered songs have to be in the order again, although the wizard was left once
        // without scheduling anything.
        Assert.Equal(2, ((ReleaseWizardPopupViewModel)XamlManager.MainViewModel!.ActiveDialog!).SelectedTracksForOrder.Count);
        Assert.Equal((1, 2), (save.ExecuteScalar<int>("SELECT COUNT(*) FROM SongRemixes"), save.ExecuteScalar<int>("SELECT COUNT(*) FROM SongRemasters")));
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void Every_career_knows_what_its_next_stage_asks_for()
    {
        using var player = Player.AtHome();
        player.Press("Career: Unknown");
        player.Save("levels-artist");
        Assert.True(player.Sees("for at least 4 weeks"));
        player.Press("Close");
        // The loop opens the same page for the other careers without playing towards them; the
        // artist's page was reached by its button above.
        foreach (var career in new[] { "Songwriter", "Producer" })
        {
            AchievementManager.playerStats.CareerType = career;
            UIMaster.ShowLevelsUI();
            player.WaitFor(() => player.Sees("for at least 4 weeks"), career);
            player.Save("levels-" + career.ToLowerInvariant());
            player.Press("Close");
        }
        (AchievementManager.playerStats.CareerType, AchievementManager.playerStats.YearsAsMusician) = ("Artist", 26);
        UIMaster.ShowEligibleTrendsUI();
        player.Rest();
        player.Save("trends-within-reach");
        // At 26 years as a musician one trend has to be offered and the other held back, so a list
        // that shows everything fails as well as an empty one.
        Assert.Equal((true, false), (player.Sees("One Hit Wonder"), player.Sees("Legacy Artist")));
        player.Press("Close");
        Assert.Empty(player.Errors);
    }
}
