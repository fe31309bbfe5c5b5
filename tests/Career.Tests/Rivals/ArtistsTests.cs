/*
 * Follows an act from the artist list to its profile, its discography and one record, then back
 * again, in a narrow and in a wide window. The band and its record are looked up in the game's
 * database.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

public class ArtistsTests
{
    /// <summary>
    /// The suffix keeps the pictures of the two sizes apart.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void Every_act_has_a_profile_with_all_its_records(double width, double height, string size)
    {
        using var player = Player.AtHome(width, height);
        // The band needs both archived and current records; the ordering makes the choice
        // repeatable.
        var band = Db.ExecuteScalar<string>(
            "SELECT name FROM bands WHERE members > 2 AND name IN (SELECT Artist FROM DiscsArchive) AND name IN (SELECT Artist FROM Discs) ORDER BY name DESC LIMIT 1")!;
        player.Press("World");
        player.Press("Artists");
        player.Save("artists" + size);
        player.Press(band);
        player.Save("artist" + size);
        player.Press("Discography");
        player.Save("artist-records" + size);
        // A peak above 0 picks a record that charted in the USA, which the page must show.
        var archived = Db.ExecuteScalar<string>("SELECT Title FROM DiscsArchive WHERE Artist = ? AND ChartPeakUSA > 0 ORDER BY DiscID LIMIT 1", band)!;
        player.Press(archived);
        player.Save("artist-record" + size);
        Assert.True(player.Sees(archived) && player.Sees("USA"));
        player.Press("Back");
        Assert.True(player.Sees(band));
        player.Press("Back");
        Assert.True(player.IsOffered(band), "The list stands where it was left.");
        player.Press("Abuela Trueno");
        player.Save("artist-solo" + size);
        Assert.Empty(player.Errors);
    }
}
