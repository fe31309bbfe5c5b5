/*
 * Tests how covers are cut and encoded, how they pass from a song to a single or from a waiting
 * remaster to its disc, and what remains of covers and lyrics after the game has ended. The
 * picture tests work on pixels in memory. The cover tests point Folders.Data at a temporary folder
 * and set it back at the end, since paths are built from it. The last test runs a whole game and
 * restarts it, once after quitting and once without.
 */
namespace KEL.Tests;

public sealed class SongCoverTests
{
    [Fact]
    public void Pictures_are_cut_and_never_enlarged()
    {
        // A square from 2000 by 1000 takes half the width and the full height; the other half is
        // split evenly, so the window begins at 0.25.
        Assert.Equal(new CropWindow(0.5f, 1, 0.25f, 0), ZorezOruziImageEncoding.Crop(2000, 1000, 512, 512, 0.5f, 0.5f, 1));
        // Values out of range are brought back to the nearest limit: 2 to 1, -1 to 0 and a zoom of
        // 8 to 4.
        Assert.Equal(ZorezOruziImageEncoding.Crop(900, 700, 300, 100, 1, 0, 4), ZorezOruziImageEncoding.Crop(900, 700, 300, 100, 2, -1, 8));
        // The largest square is 3000 wide and a zoom of 4 leaves 750 of it, which is kept although
        // 2048 would be allowed.
        Assert.Equal((750, 750), ZorezOruziImageEncoding.OutputSize(4000, 3000, false, 2048, 2048, 4));
        // The wide shape is three to one in whole pixels: 3 times 341 is 1023. A source 2 pixels
        // wide, as in the next line, can't give even one row of it.
        Assert.Equal((1023, 341), ZorezOruziImageEncoding.OutputSize(3000, 3000, true, 4096, 4096, 1));
        Assert.Throws<ArgumentException>(() => ZorezOruziImageEncoding.OutputSize(2, 3000, true, 4096, 4096, 1));

        // Red at the left, blue at the top right: the cut keeps sides and colours apart.
        var picture = new Picture(60, 30);
        for (var y = 0; y < 30; y++)
        {
            for (var x = 0; x < 60; x++)
                picture[x, y] = x < 30 ? new Rgba(1, 0, 0) : new Rgba(0, 0, y < 15 ? 0 : 1);
        }

        // With the focus at the far right, the cut is the right-hand 30 by 30 square. Its row 0 is
        // black and its row 9 blue, so a picture turned upside down or with swapped channels would
        // fail.
        var cut = ZorezOruziImageEncoding.Render(picture, 10, 10, 1, 0.5f, 1);
        Assert.Equal((new Rgba(0, 0, 0), new Rgba(0, 0, 1)), (cut[0, 0], cut[0, 9]));
        // Render fills the size it is asked for, even 100 by 100 from a square of 30; it is
        // OutputSize that keeps pictures from being enlarged.
        Assert.Equal(new Rgba(1, 0, 0), ZorezOruziImageEncoding.Render(picture, 100, 100, 0, 0.5f, 1)[50, 50]);
    }

    [Fact]
    public void A_picture_shrinks_until_it_fits()
    {
        var noise = new Picture(600, 600);
        // Noise hardly compresses, so the size in pixels has to give way. The fixed seed keeps the
        // bytes, and with them the width of 121 below, the same in each run.
        new Random(1).NextBytes(noise.Pixels);
        var file = ZorezOruziImageEncoding.Encode(noise, 512, 512, 73_728, 0.5f, 0.5f, 1)!;
        Assert.InRange(file.Length, 1, 73_728);
        Assert.Equal(121, Pictures.Decode(file)!.Width);
        // When no size fits into the limit there is no file at all, instead of one that is too
        // large.
        Assert.Null(ZorezOruziImageEncoding.Encode(noise, 512, 512, 60, 0.5f, 0.5f, 1));
    }

    [Fact]
    public void Only_a_single_without_a_cover_takes_its_songs()
    {
        using var career = new TestCareer();
        (GameManager.savefileNum, Attributes.gameID) = (3, Guid.NewGuid().ToString());
        var before = Folders.Data;
        // Moved before the first cover path is asked for, so that the covers land in the temporary
        // folder.
        Folders.Data = Directory.CreateTempSubdirectory("backline").FullName;
        var song = TestCareer.RecordedSong("Paper Lanterns");
        var png = StudioSongMetadata.CutCover(new Picture(900, 600));
        StudioSongMetadata.SaveCover(StudioSongMetadata.CoverPath(song), png);
        // Saved twice on purpose: the folder must hold a single file afterwards, with no copy or
        // temporary left beside it.
        StudioSongMetadata.SaveCover(StudioSongMetadata.CoverPath(song), png);

        Assert.Equal(png, InheritedBy("Single"));
        Assert.Null(InheritedBy("EP"));
        Assert.Null(InheritedBy("Single", TestCareer.RecordedSong("Window Seat")));
        // A cover the disc already has stays as it is.
        Assert.Equal([1, 2], InheritedBy("Single", own: [1, 2]));
        Assert.Single(Directory.GetFiles(Path.GetDirectoryName(StudioSongMetadata.CoverPath(song))!));
        Directory.Delete(Folders.Data, recursive: true);
        Folders.Data = before;

        // Makes a new disc for each call, so the cases don't see each other's covers. An own cover
        // is written before Inherit runs, and null means that the disc ended up without one.
        byte[]? InheritedBy(string format, int secondSong = 0, byte[]? own = null)
        {
            Db.Execute("INSERT INTO Discs (Title, Artist, DiscFormat, Player) VALUES ('Paper Lanterns', ?, ?, 1)", TestCareer.Band, format);
            var disc = (int)Db.getLastInsertRowId();
            foreach (var id in new[] { song, secondSong }.Where(id => id > 0))
                Db.Execute("INSERT INTO songsdiscs (DiscID, SongID) VALUES (?, ?)", disc, id);
            var path = GridUtil.GetDiscCoverPath(disc);
            if (own is not null)
                File.WriteAllBytes(path, own);
            StudioSingleCover.Inherit(disc, null);
            return File.Exists(path) ? File.ReadAllBytes(path) : null;
        }
    }

    [Fact]
    public void A_remaster_comes_out_with_the_cover_that_it_waited_with()
    {
        using var career = new TestCareer();
        var before = Folders.Data;
        Folders.Data = Directory.CreateTempSubdirectory("backline").FullName;
        // Disc 7 stands for the waiting album and 8 for the released one. Nothing has made the
        // covers' folder yet, so it is created here.
        Directory.CreateDirectory(Path.GetDirectoryName(GridUtil.GetDiscCoverPath(7))!);
        File.WriteAllBytes(GridUtil.GetDiscCoverPath(7), [1, 2]);

        RemasterManager.CompletePreparedAlbum(new Discs { DiscID = 7 }, 8);

        Assert.Equal([1, 2], File.ReadAllBytes(GridUtil.GetDiscCoverPath(8)));
        Directory.Delete(Folders.Data, recursive: true);
        Folders.Data = before;
    }

    /// <summary>Somebody quits with the editor open, and finds the text as it was.</summary>
    [Fact]
    public void Typed_lyrics_outlive_the_game()
    {
        using var game = new TestGame();
        game.Create(1, "Mara", "Quill");
        Db.Execute("INSERT INTO Songs (Band, Player, Song) VALUES (?, 1, 'Paper Lanterns')", GameManager.bandName);
        var song = (int)Db.getLastInsertRowId();
        XamlManager.MainViewModel!.ShowSongStudio(song);
        ((LyricsViewModel)XamlManager.MainViewModel.ActiveDialog!).LyricsText = "Light up";
        // Nothing is saved by hand after typing; quitting has to do it, with the editor still
        // open.
        Loop.Quit();
        game.Start();
        game.Load(1);

        // A killed game loses the next song, whose id goes to another: its cover must not.
        Db.Execute("INSERT INTO Songs (Band, Player, Song) VALUES (?, 1, 'Lost')", GameManager.bandName);
        // This song comes after the last save, so its row exists in the running game alone, while
        // its cover is already a file on disk.
        var lost = StudioSongMetadata.CoverPath((int)Db.getLastInsertRowId());
        StudioSongMetadata.SaveCover(lost, StudioSongMetadata.CutCover(new Picture(9, 9)));
        // The new row follows directly on the first song, so its id is song + 1; it isn't in the
        // save and therefore doesn't count as kept.
        Assert.Equal((true, false), (StudioSongMetadata.IsKept(song), StudioSongMetadata.IsKept(song + 1)));
        // Started again without Loop.Quit, as if killed. Loading must then remove the cover that
        // no saved song owns, or the next song to get that id would wear it.
        game.Start();
        game.Load(1);
        Assert.False(File.Exists(lost));
        Assert.Equal("Light up", Db.ExecuteScalar<string>("SELECT LyricsText FROM SongLyrics WHERE SongID = ?", song));
        Assert.Empty(game.Errors);
    }
}
