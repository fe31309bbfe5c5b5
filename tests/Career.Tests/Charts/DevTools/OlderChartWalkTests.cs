/*
 * Opens the certifications and the older chart windows and saves a picture of each, failing if an
 * error is reported on the way. The windows are opened through UIMaster and XamlManager instead of
 * by pressing through the menus. The second test does the same for the older online list and needs
 * a test server.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

public class OlderChartWalkTests
{
    [AvaloniaFact]
    public void Awards_and_the_older_charts_open()
    {
        using var player = Player.AtHome();
        // The single stands at place 7 in the USA with a peak of 3, so charts and history have an
        // entry of the player. Night Drive is both a certificate and a disc, while First has only
        // a certificate.
        Db.Execute("""
            INSERT INTO Certs (DiscTitle, DiscFormat, Cert, Week, Year, Location) VALUES ('Night Drive', 'Single', 'Platinum x2', 4, 1, 'USA'), ('First', 'Album', 'Gold', 6, 1, 'USA');
            INSERT INTO Discs (Artist, Player, Title, DiscFormat, Genre, Released, Wks, weekRelease, yearRelease, ChartTWUSA, ChartPeakUSA) VALUES (?, 1, 'Night Drive', 'Single', 'Pop', 1, 4, 1, 1, 7, 3)
            """, GameManager.bandName);
        // Home was built before these rows existed, so it is refreshed before the profile is
        // opened from it.
        HomeScreen.instance!.Refresh();
        player.Press("Profile");
        player.Press("Certifications");
        player.Window.Save("certifications");
        player.Press("Back");
        UIMaster.ShowChartsModal();
        player.Rest();
        player.Window.Save("popup-charts");
        player.Press("Chart history");
        player.Window.Save("popup-chart-history");
        player.Press("Back");
        XamlManager.ShowUmxlCharts();
        player.Rest();
        player.Window.Save("umxl-charts");
        player.Press("Chart history");
        player.Window.Save("umxl-chart-history");
        player.Press("Back");
        UIMaster.ShowReleaseUI();
        player.Rest();
        // Found by its title, which works only because the disc inserted above belongs to the
        // player and is released.
        player.Press("Night Drive");
        player.Press("Sales");
        player.Window.Save("popup-release");
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void The_older_list_of_all_players_opens()
    {
        // Declared before the player and so disposed after it, which keeps the server there for as
        // long as the game runs.
        using var server = new TestServer();
        using var player = Player.AtHome();
        XamlManager.ShowOnlineChartList();
        player.Press("Paper Lanterns");
        player.Save("online-charts-older");
        player.Press("This career's artists");
        Assert.True(player.Sees("1"));
        player.Save("online-charts-world");
        Assert.Empty(player.Errors);
    }
}
