/*
 * Buys each kind of paid promotion in a career that has something to promote: followers, scalper
 * bots, radio play and streams, with a look at the awards and a playlist. The database is filled
 * first with an album, a tour and a show, then playlists and home are refreshed so that the pages
 * offer them. The purchases run one after another in the same career, and the whole path is
 * repeated in a narrow and a wide window.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

public class PromotionTests
{
    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void Fame_is_for_sale(double width, double height)
    {
        using var player = Player.AtHome(width, height);
        var size = width > 1000 ? "-wide" : "";
        Attributes.money = 400_000_000;
        // The single is created while the arguments are evaluated, so its disc exists when the
        // second statement runs. That statement copies the single's song onto album 900002 as
        // track 1. The tour and its show share the number 900001 but live in separate tables.
        Db.Execute("""
            INSERT INTO Discs (DiscID, Title, Artist, Genre, DiscFormat, Player, Released, tracks, Wks, yearRelease) VALUES (900002, 'Weather for Beginners', ?1, 'Pop', 'Album', 1, 1, 1, 3, 1);
            INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) SELECT 900002, SongID, 1 FROM songsdiscs WHERE DiscID = ?2;
            INSERT INTO tours (RecId, Tour, GeneralOn, VenueSize, Ticket1) VALUES (900001, 'Wet Socks', 1, 0, 15);
            INSERT INTO shows (RecId, tourid, venueid) VALUES (900001, 900001, 1)
            """, GameManager.bandName, Given.Single("Every Umbrella in Town Is Broken"));
        // The rows above went straight into the database, so playlists and home are brought up to
        // date before the pages are opened.
        PlaylistManager.UpdatePlaylists(false, null);
        HomeScreen.instance!.Refresh();
        player.Press("World");
        player.Press("Paid promotion");
        player.Save("mor" + size);
        player.Press("Followers");
        player.Press("100K followers");
        player.Save("mor-vediza" + size);
        player.Press("Buy");
        player.Save("mor-thanks" + size);
        player.Press("OK");
        player.Press("Scalper bots");
        player.Save("mor-scalpers" + size);
        player.Press("Hire them");
        // This answer is an outcome the test relies on: the bots find no buyers for the small tour
        // set up above.
        Assert.True(player.Sees("No Buyers"));
        player.Press("OK");
        player.Press("Back");
        player.Press("Radio");
        player.Save("mor-radio" + size);
        player.Press("Pay the station");
        player.Press("OK");
        player.Press("Ruveveriv");
        player.Save("mor-ruveveriv" + size);
        player.Press("Weather for Beginners");
        player.Save("mor-boost" + size);
        player.Press("Boost the streams");
        player.Press("OK");
        player.Press("LEGACY Awards");
        player.Save("mor-awards" + size);
        player.Press("Back");
        // The ban is dated with the current week and added after the first visit, so the same
        // button first opens the awards page and then only a notice.
        PublicOpinionsManager.opinionData.awardshowBanEvents.Add(new AwardshowBanEvent("LEGACY Awards", GameManager.weekTotal));
        player.Press("LEGACY Awards");
        Assert.True(player.Sees("Banned"));
        player.Press("OK");
        player.Press("Ruveveriv");
        // The name is taken from the screen's own data, so the test does not depend on which
        // playlist comes first.
        var playlist = KEL.Engine.Scene.First<MorUI>()!.Ruveveriv.Playlists.Data[0];
        player.Press(playlist.Cover.Name);
        player.Save("mor-playlist" + size);
        // Three steps lead from the playlist back to the World page, where the entry to paid
        // promotion must be visible again.
        player.Press("Back");
        player.Press("Back");
        player.Press("Back");
        Assert.True(player.Sees("Paid promotion"));
        Assert.Empty(player.Errors);
    }
}
