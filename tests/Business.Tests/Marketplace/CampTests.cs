/*
 * Books a songwriting camp, attends it and comes home with a song, by pressing buttons in a narrow
 * and a wide window. Money and the camp's dates are prepared in code first, because booking and
 * attending happen in the same week.
 */
using Avalonia.Headless.XUnit;
using Avalonia.Input;

namespace KEL.Desktop.Tests;

public class CampTests
{
    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void A_week_at_a_camp_ends_with_a_song(double width, double height, string size)
    {
        using var player = Player.AtHome(width, height);
        Attributes.money = 900_000;
        // Moves the camp to the current week and lowers its entry stage to 1, so a new player can
        // attend at once.
        Db.Execute("UPDATE SongwritingCamps SET WeekNumber = ?, MinCareerStage = 1 WHERE CampID = 8", GameManager.week);
        player.Press("World");
        player.Press("Songwriting camps");
        player.Save("camps" + size);
        player.Press("Lighthouse Folk Days");
        player.Rest();
        player.Save("camp-offer" + size);
        player.Press((XamlManager.MainViewModel!.CurrentScreen as CampDetailsViewModel)!.BookText);
        player.Save("camp-book" + size);
        // Enter, which closes messages, pays no fee.
        player.Consider();
        player.Strike(Key.Enter);
        player.Press("Book it");
        player.Save("camp-booked" + size);
        player.Press("OK");
        player.Press("Back");
        player.Press("Home");
        player.Press("Attend Songwriting Camp");
        player.Rest();
        player.Save("camp" + size);
        player.Press("Start Camp");
        player.PlayUntil("View Song");
        player.Rest();
        player.Save("camp-results" + size);
        player.Press("Back");
        player.PlayUntilHome();
        // Status and song count are joined into one text, so "Completed 1" checks both together.
        Assert.Equal("Completed 1", Db.ExecuteScalar<string>(
            "SELECT Status || ' ' || (SELECT COUNT(*) FROM Songs WHERE CreatedAtCamp = 1 AND Player = 1) FROM SongwritingCampAttendance"));
        Assert.Empty(player.Errors);
    }
}
