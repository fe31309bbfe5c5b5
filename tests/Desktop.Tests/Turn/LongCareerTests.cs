/*
 * Fills the database with a hundred released songs and a disc for each, then walks through the
 * store, the releases, one album and the charts to picture long titles and huge figures. FillShelf
 * writes the rows directly and in an order that matters: songs, discs made from them, the links
 * between both, and the chart weeks of one album, whose id it returns. The walk itself checks
 * little: the long title must be seen in the chart history and no error may have come up, while
 * the layout is left to the pictures.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

/// <summary>A star of many years looks at what she has released: a hundred records, long titles, figures in the billions.</summary>
public class LongCareerTests
{
    private const string LongTitle = "Everything I Wanted to Tell You on the Last Train Home";
    /// <summary>
    /// Weeks has the same value as the 70 written as Wks into each disc below; the two belong
    /// together.
    /// </summary>
    private const int Records = 100, Weeks = 70;

    [AvaloniaFact]
    public void Hundred_records_have_room()
    {
        using var player = Player.AtHome();
        // Comes before any screen is opened, so that each finds the full shelf.
        var album = FillShelf();

        Show.ShowVorirOvavo();
        player.Press("Join now");
        player.Window.Save("long-store");
        player.Press("Back");
        player.Press("Profile");
        player.Press("Releases");
        player.Window.Save("long-releases");
        player.Press("More singles");
        player.Window.Save("long-releases-singles");
        player.Press("Close");
        player.Press("List");
        player.Press("Singles");
        player.Window.Save("long-releases-list");
        // Opened by its id, since the lists hold many titles that begin with the same words.
        ReleaseInfov2.Open(LongTitle, "Album", album);
        player.Rest();
        player.Window.Save("long-release");
        player.Press("Tracks");
        player.Press("Streams and deals by platform");
        player.Window.Save("long-platforms");
        player.Press("Back");
        player.Window.Save("long-release-tracks");
        player.Press("Details");
        player.Window.Save("long-release-details");
        player.Press("Charts");
        player.Press("Week by week");
        player.Window.Save("long-weeks");
        player.Press("Larger");
        player.Window.Save("long-weeks-all");
        player.Press("Back");
        player.Press("UK");
        player.Press("Sales");
        player.Window.Save("long-weeks-uk");
        player.Press("Larger");
        player.Window.Save("long-weeks-large");
        player.Press("Back");
        player.Press("All weeks");
        player.Window.Save("long-weeks-table");
        player.Press("Back");
        player.Press("Back");
        player.Window.Save("long-release-regions");
        XamlManager.NavigateToZeroRiziCharts();
        player.Press("Your chart history");
        player.Press("Albums");
        player.Window.Save("long-history");
        Assert.True(player.Sees(LongTitle));
        Assert.Empty(player.Errors);
    }

    /// <returns>The album that did best.</returns>
    private static int FillShelf()
    {
        var save = Db;
        var regions = Regions.Codes;
        // Counts i from 1 to 100. Each third title is short and the others long: 3 gives "Song 3",
        // 4 gives the long title followed by 4. The number keeps titles apart, which the link
        // between discs and songs needs. Streams grow with i, up to 9,876,543,200 in each region
        // for the last song, more than 32 bits hold.
        save.Execute($"""
            WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < {Records})
            INSERT INTO Songs (Band, Player, Song, Genre, Subject, WrittenQuality, RecordedQuality, Recorded, Released, Single, ThemeRating, {string.Join(", ", regions.SelectMany(r => new[] { "TotalStreams" + r, "totalRuveveriv" + r }))})
            SELECT ?1, 1, CASE WHEN i % 3 = 0 THEN 'Song ' || i ELSE ?2 || ' ' || i END, 'Alternative R&B', 'Heartbreak', 85, 85, 1, 1, 1, 80, {string.Join(", ", regions.SelectMany(_ => new[] { "i * 98765432", "i * 98765432" }))} FROM n;
            """, GameManager.bandName, LongTitle);
        var scopes = ChartPosition.Scopes.Select(ChartPosition.OfDisc).ToList();
        // Makes one disc of each song. With ids from 1 to 100 that is 25 albums, 10 EPs and 65
        // singles. Column names and values come from separate lists that must agree in number and
        // order: seven for each region, five for each chart scope.
        save.Execute($"""
            INSERT INTO Discs (Title, Artist, Player, DiscFormat, Genre, Vers, Released, Wks, WkRelease, weekRelease, yearRelease, FirstWeekSales,
                {string.Join(", ", regions.SelectMany(r => new[] { "TotalSales" + r, "PhysicalTotal" + r, "SalesLW" + r, "StreamsLW" + r, "TotalStreams" + r, "PreSingleSales" + r, "Review" + r }))},
                {string.Join(", ", scopes.SelectMany(c => new[] { c.ThisWeek, c.LastWeek, c.Peak, c.PeakWeeks, c.Weeks }))})
            SELECT Song, Band, 1, CASE WHEN SongID % 4 = 0 THEN 'Album' WHEN SongID % 10 = 1 THEN 'EP' ELSE 'Single' END, Genre, 141, 1, 70, SongID % 300, SongID % 52 + 1, SongID % 6 + 1, '12345678',
                {string.Join(", ", regions.SelectMany(_ => new[] { "87654321", "7654321", "1234567", "987654321", "98765432109", "23456789", "100" }))},
                {string.Join(", ", scopes.SelectMany(_ => new[] { "SongID % 100 + 1", "SongID % 90", "SongID % 7 + 1", "27", "118" }))}
            FROM Songs WHERE Band = ? AND Player = 1;
            """, GameManager.bandName);
        // Finds a disc's song by title and band, so it has to run while titles are still equal.
        save.Execute("INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) SELECT d.DiscID, s.SongID, 1 FROM Discs d JOIN Songs s ON s.Song = d.Title AND s.Band = d.Artist WHERE d.Player = 1");
        // The latest release wins: WkRelease is SongID % 300, so with ids up to 100 it is the
        // album made from song 100.
        var album = save.ExecuteScalar<int>("SELECT DiscID FROM Discs WHERE Player = 1 AND DiscFormat = 'Album' ORDER BY WkRelease DESC");
        // Twelve songs from the latest singles join the album's own one, which makes a list of
        // thirteen tracks.
        save.Execute("INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) SELECT ?1, l.SongID, 2 + row_number() OVER () FROM songsdiscs l JOIN Discs d ON d.DiscID = l.DiscID WHERE d.DiscFormat = 'Single' ORDER BY d.WkRelease DESC LIMIT 12", album);
        // Renamed only now, as the link by title above would no longer find its song.
        save.Execute("UPDATE Discs SET Title = ? WHERE DiscID = ?", LongTitle + " (Deluxe Edition)", album);
        foreach (var scope in ChartPosition.Scopes)
        {
            // One row a week for each scope. The last parameter gives scopes different curves, and
            // the remainder keeps ranks between 1 and 100. For a scope "UK" it is 2 + 85 % 7 = 3:
            // week 10 gets 1 + 300 / 40 = 8 in whole numbers, week 40 gets 1 + 120 % 100 = 21.
            // Streams and sales shrink as i grows.
            save.Execute($"""
                WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < {Weeks})
                INSERT INTO chart_upload_queue (game_id, disc_id, region, chart_type, week, rank, streams, sales, weeks_since_release, game_week_turn, synced)
                SELECT ?, ?, ?, 'album_sales', i, 1 + (i * i * ? / 40) % 100, 98765432 / i, 8765432 / i, i, i, 0 FROM n
                """, Attributes.gameID, $"{album}", scope, scope.Length + scope[0] % 7);
        }

        return album;
    }
}
