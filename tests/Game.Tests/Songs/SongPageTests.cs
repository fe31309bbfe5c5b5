/*
 * Opens song pages on a test career and checks what they allow and how they explain a refusal. The
 * tests write a song's ties straight into the save, such as a label, a setlist, a video or a
 * remix, then build a SongDetailsViewModel or come back to an open one and read HasNext,
 * CanDelete, CanSell and BondNote. The constructor makes main the DataContext, and dialogs opened
 * through Shell are then found in main.ActiveDialog.
 */
namespace KEL.Tests;

public sealed class SongPageTests : IDisposable
{
    private readonly TestCareer career = new();
    private readonly MainViewModel main = new();

    public SongPageTests() => Machine.Markup.DataContext = main;

    public void Dispose() => career.Dispose();

    /// <summary>
    /// Looked up at each use, so it also fails if another dialog still lies on top of the page.
    /// </summary>
    private SongDetailsViewModel Page => Assert.IsType<SongDetailsViewModel>(main.ActiveDialog);

    /// <summary>What was opened from the page changes the song below it.</summary>
    [Fact]
    public void The_page_shows_what_has_become_of_its_song()
    {
        TestCareer.RecordedSong("Snow");
        var song = TestCareer.RecordedSong("Rain");
        TestCareer.Save.Execute("INSERT INTO SongsMarketplace (Title, OriginalCreatorType, SourcePlayerSongID) VALUES ('Rain', 'Player', ?)", song);
        Shell.Open(new SongDetailsViewModel(main, song));

        Page.RenameCommand.Execute();
        // Another song has this title already, so the dialog stays open with the text in it.
        // "Hail" is free, and the song's row on the marketplace takes the new title as well.
        Name("Snow");
        Assert.Equal("Snow", Assert.IsType<RenameInputDialogViewModel>(main.ActiveDialog).InputText);
        Name("Hail");
        Assert.Equal(("Hail", "Hail"), (Page.Song.Title, TestCareer.Read<string>("SELECT Title FROM SongsMarketplace")));

        Assert.Equal((true, true), (Page.HasNext, Page.CanDelete));
        // Which dialog it is doesn't matter. The song changes while the page is covered, and
        // leaving the dialog must make the page read it again.
        var wizard = new ConfirmationDialogViewModel();
        Shell.Open(wizard);
        TestCareer.Save.Execute("UPDATE Songs SET Single = 1 WHERE SongID = ?", song);
        Shell.Leave(wizard);
        Assert.Equal((false, false), (Page.HasNext, Page.CanDelete));
    }

    [Fact]
    public void A_song_that_is_thrown_away_takes_its_page_along()
    {
        PopupTemplateAttribute.RegisterAll();
        Shell.Open(new SongDetailsViewModel(main, TestCareer.RecordedSong("Rain")));
        Page.DeleteCommand.Execute();
        // Deleting asks first, and the press on Yes carries it out.
        TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        Assert.Null(main.ActiveDialog);
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM Songs"));
    }

    [Fact]
    public void A_song_that_a_former_label_keeps_says_why_it_cant_come_out()
    {
        var song = TestCareer.RecordedSong("Rain");
        TestCareer.Save.Execute("UPDATE Songs SET ownsMasters = 0, RecordCompanyId = 3; INSERT INTO recordlabels (RecordCompanyId, Name) VALUES (3, 'Vault')");
        var page = new SongDetailsViewModel(main, song);
        Assert.Equal((false, "The recording belongs to Vault. Buy it back under Record Labels to release it."), (page.HasNext, page.BondNote));
    }

    /// <summary>A setlist binds its songs until its tour is over. Then it does without some of them.</summary>
    [Fact]
    public void A_song_stays_as_it_is_while_a_tour_needs_it()
    {
        int[] songs = [.. new[] { "Rain", "Snow", "Hail", "Fog", "Frost" }.Select(title => TestCareer.RecordedSong(title))];
        TestCareer.Save.Execute("INSERT INTO setlists (RecId, Setlist) VALUES (1, 'Summer'); INSERT INTO setlists_songs (SetlistId, SongId) SELECT 1, SongID FROM Songs");
        // The three steps build on each other: no tour, a tour that is under way, and the same
        // tour once it is past.
        foreach (var (tour, isFree) in new[] { ("", true), ("INSERT INTO tours (SetlistId) VALUES (1)", false), ("UPDATE tours SET PastTour = true", true) })
        {
            if (tour != "")
                TestCareer.Save.Execute(tour);
            var page = new SongDetailsViewModel(main, songs[0]);
            Assert.Equal((isFree, isFree), (page.CanDelete, page.BondNote == ""));
            // IsFree is a piece of SQL that expects the songs under the alias s. All five songs
            // share the setlist, so either all are free or none.
            Assert.Equal(isFree ? 5 : 0, TestCareer.Read<int>($"SELECT COUNT(*) FROM Songs s WHERE {SongSale.IsFree}"));
        }

        // The handovers add up: with one of five songs gone the setlist can still be played, with
        // two gone it can't.
        foreach (var (song, isPlayable) in new[] { (songs[0], true), (songs[1], false) })
        {
            SongSale.HandOver(song, "Somebody");
            Assert.Equal(isPlayable, Db.Query<Setlists>(LiveBand.PlayableSetlists).Count == 1);
        }
        // Only songs that are still the player's get 60. A plain average over five songs with two
        // at 0 would be 36, so 60 shows that those handed over don't count.
        TestCareer.Save.Execute("UPDATE Songs SET RecordedQuality = IIF(Player = 1, 60, 0), WrittenQuality = 0");
        Assert.Equal(60, LiveBand.SetlistQuality(1));
    }

    /// <summary>Who lives from selling songs wonders why one can't be sold.</summary>
    [Theory]
    [InlineData("INSERT INTO musicvideos (SongId, Player) VALUES (?, 1)", false, "It has a video, so you can't sell or delete it.")]
    [InlineData("INSERT INTO SongRemixes (remixSongId, originalSongId) VALUES (?, 999)", true, "You can't sell a remix, or a song that has one.")]
    public void A_page_says_why_its_song_stays(string bond, bool canDelete, string note)
    {
        AchievementManager.playerStats.CareerType = "Songwriter";
        var song = TestCareer.RecordedSong("Rain");
        // Without the bond there is no note, so what the page says below comes from the inserted
        // row alone.
        Assert.Equal("", new SongDetailsViewModel(main, song).BondNote);
        TestCareer.Save.Execute(bond, song);
        var page = new SongDetailsViewModel(main, song);
        Assert.Equal((canDelete, false, note), (page.CanDelete, page.CanSell, page.BondNote));
    }

    /// <summary>
    /// Types a title and confirms it. Whether it was accepted is left to the caller, who may expect
    /// a refusal.
    /// </summary>
    private void Name(string title)
    {
        var naming = Assert.IsType<RenameInputDialogViewModel>(main.ActiveDialog);
        naming.InputText = title;
        naming.ConfirmCommand.Execute();
    }
}
