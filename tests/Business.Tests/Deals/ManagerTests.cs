/*
 * Plays the way to a manager through a headless window, where Player finds buttons by their text
 * and presses them. The first test hires a manager, books a daily outlet and lets weeks pass until
 * the appearance counts. The second writes managers, relationships and a campaign straight into
 * the database, then walks through the fuller screens in a wide window. Both check the outcome in
 * shared static state or on the screen, and end by requiring that the player met no errors.
 */
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class ManagerTests
{
    [AvaloniaFact]
    public void A_beginner_finds_a_manager_and_gets_into_the_media()
    {
        using var player = Player.AtHome();
        player.Press("Profile");
        player.Press("Contacts");
        player.Save("contacts-none");
        player.Press("Look for a manager");
        player.Save("contacts-found");
        // Two strikes of Enter must not hire the manager who was just found: hiring takes a press
        // on the button and a second one on the question that follows.
        player.Strike(Key.Enter, Key.Enter);
        Assert.False(Attributes.hasManager());
        player.Press("Hire");
        player.Save("contacts-hire-asked");
        player.Press("Hire");
        player.Save("contacts-hired");
        player.Press("Back");
        player.Press("Back");
        player.Press("Home");
        player.Press("Manager");
        player.Save("manager-hub");
        player.Press("Tasks");
        player.Press("OK");
        player.Press("Media");
        player.Save("manager-media");
        // The outlet's own name is the button text, so it is read from the hub's list. First
        // throws if that list holds no daily outlet.
        player.Press(ManagerHub.instance!.Media.Data.First(outlet => outlet.schedule == "daily").media);
        player.Save("manager-booking");
        ManagerHub.instance!.bookingCalendar.Days.First(day => day.Enabled).Press();
        player.Rest();
        player.Save("manager-booking-day");
        player.Press("Book it");
        player.Save("manager-hub-booked");
        player.Press("Back");
        // The appearance counts once its booked day has passed, so the flag is read after the
        // weeks and not after the booking.
        player.PassWeeks(3);
        Assert.True(AchievementManager.playerStats.hasSuccessfulMediaAppearance);
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void An_experienced_manager_has_all_hands_full()
    {
        using var player = Player.AtHome(1280, 800);
        // The relation formula spreads values between -100 and 99: rowid 1 gives 7 - 100 = -93,
        // and rowid 30 gives 210 % 200 - 100 = -90.
        Db.Execute("""
            INSERT INTO Managers (ManagerID, FirstName, LastName, Level, Gender, CutPercentage, WeeklySalary, Affiliation, hasMet) VALUES
                (901, 'Magda', 'Sorrell', 3, 'Female', 15, 2500, 'independent', 1), (902, 'Maximiliana', 'Featherstonehaugh-Oyelaran', 1, 'Female', 4, 1100, NULL, 1);
            INSERT INTO ManagerTraits (ManagerID, TraitID) VALUES (901, 1), (901, 11), (901, 3), (902, 2), (902, 17), (902, 4);
            INSERT INTO relationships (bandRowid, relationValue) SELECT rowid, rowid * 7 % 200 - 100 FROM bands ORDER BY rowid LIMIT 60;
            INSERT INTO AlbumCampaigns (AlbumName, CampaignStartDate, TotalHype) VALUES ('Weather for Beginners', '2025-01-01', 45)
            """);
        player.Press("Profile");
        player.Press("Contacts");
        player.Press("Magda Sorrell");
        player.Save("contacts-wide");
        player.Press("Hire");
        // Magda's weekly salary of 2,500 is asked for in steps of four weeks: 4 * 2,500 = 10,000.
        Assert.True(player.Sees("$10,000 every four weeks"));
        player.Press("Hire");
        Media.InsertMediaBooking(new MediaOutlets { id = 1, media = "Coastline FM" }, GameCalendar.Today.AddDays(1), "Interview");
        CalendarService.OnManagerActionCompleted(CalendarService.CreateManagerLog("Scheduled Interview for 'Mind the Amp'.", "Media"));
        player.Press("Back");
        player.Press("Home");
        player.Press("Manager");
        // The calendar button carries the bare day of the month, so on the 31st this looks for
        // "1". It is the day of the interview inserted above.
        player.Press($"{GameCalendar.Today.AddDays(1).Day}");
        player.Save("manager-hub-wide");
        player.Press("Knows a Guy");
        player.Save("manager-trait");
        player.Press("OK");
        player.Press("Tasks");
        player.Save("manager-tasks-wide");
        player.Press("Media");
        player.Save("manager-media-wide");
        player.Press("Back");

        Attributes.recordLabel = Catalogue.ExecuteScalar<string>("SELECT Label FROM recordlabels WHERE LabelLevel = 4")!;
        Given.Song("Every Umbrella in Town Is Broken", 72.5f);
        player.Press("Plan your week");
        player.Press("Record & Release");
        player.Press("Market Analysis");
        player.Save("market-analysis-wide");
        // The song was given 72.5, so the screen must not round it up to 73%.
        Assert.True(player.Sees("72%"));
        Assert.Empty(player.Errors);
    }
}
