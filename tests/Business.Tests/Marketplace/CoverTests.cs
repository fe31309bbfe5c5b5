/*
 * Covers two ways to a song the player did not write: licensing another artist's song and ordering
 * a new one. The first is checked in the cover list, in the player's money and in the Songs table,
 * the second by its title in that table.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

public class CoverTests
{
    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void Somebody_elses_song_and_one_that_is_ordered(double width, double height, string size)
    {
        using var player = Player.AtHome(width, height);
        Attributes.money = 9_000_000;
        player.Press("Plan your week");
        player.Press("Write Songs");
        player.Press("Cover Songs");
        player.Rest();
        player.Save("cover-artists" + size);
        // Takes the alphabetically first performer who has a released song, so the next screen
        // can't be empty.
        player.Press(Db.ExecuteScalar<string>(
            "SELECT name FROM bands b WHERE performer = 1 AND EXISTS (SELECT 1 FROM Songs s WHERE s.Band = b.name AND s.Released = 1) ORDER BY name LIMIT 1")!);
        player.Rest();
        player.Save("cover-songs" + size);
        // Kept from before the purchase, so that its cost, title and quality can be compared
        // afterwards.
        var song = CoverSongs()[0];
        player.Press(song.song);
        player.Press("Cover Song");
        player.Save("cover-licensed" + size);
        player.Press("OK");
        Assert.True(CoverSongs().Single(cover => cover.SongID == song.SongID).playerLicensed);
        Assert.Equal((9_000_000 - song.cost, $"{song.song} ({song.Band} Cover)"),
            (Attributes.money, Db.ExecuteScalar<string>("SELECT Song FROM Songs WHERE Player = 1 AND ThemeRating > 0")));
        // The cover credits the original band as songwriter and takes the song's quality for both
        // lyrics and melody.
        Assert.Equal($"{song.Band}: {song.Quality} {song.Quality}",
            Db.ExecuteScalar<string>("SELECT SongwriterName || ': ' || Lyrics || ' ' || Melody FROM Songs WHERE Cover = 1"));
        player.Press("Back");
        player.Press("Back");

        UIMaster.ShowBuySongs("Buy Song", "An envelope lies on the mat. Inside: four verses, one chorus, no return address.");
        player.Rest();
        player.Type("Title", "No Return Address");
        player.Save("song-ordered" + size);
        player.Press("What the genre asks for");
        player.Save("genre-requirements" + size);
        player.Press("OK");
        player.Press("Write the song");
        player.Press("Not now");
        Assert.Equal(1, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Songs WHERE Song = 'No Return Address'"));
        Assert.Empty(player.Errors);
    }

    /// <summary>
    /// Reads the adapter's current list at each call, so the call after licensing sees the changed
    /// flag.
    /// </summary>
    private static IReadOnlyList<CoverSongItemModel> CoverSongs() => KEL.Engine.Scene.First<CoverSongAdapter>()!.Songs.Data;
}
