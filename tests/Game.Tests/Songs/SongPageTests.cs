namespace KEL.Tests;

public sealed class SongPageTests : IDisposable
{
    private readonly TestCareer career = new();
    private readonly MainViewModel main = new();

    public SongPageTests() => Machine.Markup.DataContext = main;

    public void Dispose() => career.Dispose();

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
        Name("Snow");
        Assert.Equal("Snow", Assert.IsType<RenameInputDialogViewModel>(main.ActiveDialog).InputText);
        Name("Hail");
        Assert.Equal(("Hail", "Hail"), (Page.Song.Title, TestCareer.Read<string>("SELECT Title FROM SongsMarketplace")));

        Assert.Equal((true, true), (Page.HasNext, Page.CanDelete));
        var wizard = new ConfirmationDialogViewModel();
        Shell.Open(wizard);
        TestCareer.Save.Execute("UPDATE Songs SET Single = 1 WHERE SongID = ?", song);
        Shell.Leave(wizard);
        Assert.Equal((false, false), (Page.HasNext, Page.CanDelete));
    }

    [Fact]
    public void A_song_that_is_thrown_away_takes_its_page_along()
    {
        Shell.Open(new SongDetailsViewModel(main, TestCareer.RecordedSong("Rain")));
        Page.DeleteCommand.Execute();
        Assert.IsType<ConfirmationDialogViewModel>(main.ActiveDialog).ConfirmCommand.Execute();
        Assert.Null(main.ActiveDialog);
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM Songs"));
    }

    /// <summary>A setlist binds its songs until its tour is over.</summary>
    [Fact]
    public void A_song_stays_as_it_is_while_a_tour_needs_it()
    {
        var song = TestCareer.RecordedSong("Rain");
        TestCareer.Save.Execute("INSERT INTO setlists (RecId, Setlist) VALUES (1, 'Summer'); INSERT INTO setlists_songs (SetlistId, SongId) VALUES (1, ?)", song);
        foreach (var (tour, isFree) in new[] { ("", true), ("INSERT INTO tours (SetlistId) VALUES (1)", false), ("UPDATE tours SET PastTour = true", true) })
        {
            if (tour != "")
                TestCareer.Save.Execute(tour);
            var page = new SongDetailsViewModel(main, song);
            Assert.Equal((isFree, isFree), (page.CanDelete, page.TourNote == ""));
            Assert.Equal(isFree ? 1 : 0, TestCareer.Read<int>($"SELECT COUNT(*) FROM Songs s WHERE {SongSale.IsFree}"));
        }
        Assert.Equal("Summer", TestCareer.Read<string>(LiveBand.WholeSetlists.Replace("*", "Setlist")));
        SongSale.HandOver(song, "Somebody");
        Assert.Null(TestCareer.Read<string>(LiveBand.WholeSetlists.Replace("*", "Setlist")));
    }

    private void Name(string title)
    {
        var naming = Assert.IsType<RenameInputDialogViewModel>(main.ActiveDialog);
        naming.InputText = title;
        naming.ConfirmCommand.Execute();
    }
}
