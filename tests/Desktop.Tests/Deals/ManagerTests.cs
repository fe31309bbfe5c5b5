/*
 * Plays a new career through the screens until a hired manager has brought the player into the
 * media. The steps build on one another: a manager must be found before the hiring, and hired
 * before the hub offers media to book, and the booking must be made before the weeks are played.
 */
namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;

public class ManagerTests
{
    [AvaloniaFact]
    public void ABeginnerFindsAManagerAndGetsIntoTheMedia()
    {
        using var player = new Player();
        player.StartCareer();
        player.Press("Profile");
        player.Press("Relationships");
        player.Save("relationships");
        player.Press("Managers");
        player.Save("managers-none");
        player.Press("Look for a manager");
        player.Save("managers-found");
        // The name is read from the screen's data when it is needed, since the search before has
        // filled the list.
        player.Press("Hire " + RelationshipsUI()!.Managers.Data[0].ManagerName);
        player.Save("managers-hired");
        player.Press("OK");
        player.Press("Back");
        player.Press("Home");
        player.Press("Manager");
        player.Save("manager-hub");
        player.Press("Tasks");
        player.Press("OK");
        player.Press("Media");
        player.Save("manager-media");
        player.Press(ManagerHub.instance!.Media.Data.First(outlet => outlet.schedule == "daily").media);
        player.Save("manager-booking");
        // The day is pressed on the calendar itself and not through the player, so the player has
        // to rest before the picture is taken.
        ManagerHub.instance!.bookingCalendar.Days.First(day => day.Enabled).Press();
        player.Rest();
        player.Save("manager-booking-day");
        player.Press("Book it");
        player.Save("manager-hub-booked");
        player.Press("Back");
        // The booked day lies ahead, so three weeks are planned and played before the statistics
        // are asked.
        for (var week = 0; week < 3; week++)
        {
            player.PlayUntilHome();
            player.Press("Plan your week");
            player.Press("Practice");
            player.PlayUntilHome("Choose a writer", "Write the song", "Not now");
        }
        Assert.True(AchievementManager.playerStats.hasSuccessfulMediaAppearance);
        Assert.Empty(player.Errors);
    }

    private static RelationshipsUI? RelationshipsUI() => KEL.Engine.Scene.First<RelationshipsUI>();
}
