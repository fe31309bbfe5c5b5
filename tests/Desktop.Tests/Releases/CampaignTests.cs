/*
 * Takes a new career through planning a campaign for an unreleased album, once in a narrow and
 * once in a wide window. The manager and the album are written straight into the database; after
 * that all goes by captions, so each press relies on the screen the one before it opened. A
 * picture is saved at each stop, and the only assertion is that the player gathered no errors.
 */
namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;

public class CampaignTests
{
    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void AnAlbumGetsItsCampaign(double width, double height)
    {
        using var player = new Player(width, height);
        player.StartCareer();
        // The two runs save under the same names otherwise: 375 gives "campaign", 1280 gives
        // "campaign-wide".
        var size = width > 1000 ? "-wide" : "";
        Attributes.money = 100_000;
        Db.Execute("""
            INSERT INTO Managers (ManagerID, FirstName, LastName, Level, Gender, CutPercentage, WeeklySalary, Affiliation) VALUES (901, 'Magda', 'Sorrell', 3, 'Female', 15, 2500, 'independent');
            """);
        // The number must be the ManagerID inserted just above.
        ManagerHiring.Hire(901);
        // The album is unreleased and due 60 days after the game's today, with the same day stored
        // as text and as seconds.
        Db.Execute("""
            INSERT INTO Discs (DiscID, Title, Artist, Genre, DiscFormat, Player, Released, ReleaseDateString, ReleaseDateUNIX, yearRelease, weekRelease) VALUES (9001, 'Weather for Beginners and Others', ?, 'Pop', 'Album', 1, 0, ?, ?, 1, 20)
            """, GameManager.bandName, GameCalendar.Today.AddDays(60).ToString("yyyy. MM. dd"), GameCalendar.ToSeconds(GameCalendar.Today.AddDays(60)));
        player.Press("Manager");
        player.Press("New Campaign");
        player.Save("campaign-new" + size);
        player.Press("Select Album");
        player.Save("campaign-albums" + size);
        player.Press("Weather for Beginners and Others");
        player.Save("campaign" + size);
        player.Press("Pre-Release");
        player.Save("campaign-strategies" + size);
        player.Press("Announce the Album");
        player.Save("campaign-announced" + size);
        player.Press("Advertising Channels");
        player.Save("campaign-adverts" + size);
        player.Press("Book Lamp-post Flyers");
        player.Press("Running adverts");
        player.Save("campaign-running" + size);
        player.Press("Back");
        player.Press("Back");
        player.Press("Back");
        player.Press("Back");
        player.Save("campaign-hub" + size);
        Assert.Empty(player.Errors);
    }
}
