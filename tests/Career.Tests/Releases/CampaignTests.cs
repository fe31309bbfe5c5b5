/*
 * Plans the promotion of an unreleased album from its release page to a booked media date. The
 * album and its song are written to the database, and everything after that is done by pressing:
 * announcing, booking adverts, scheduling a lead single and booking an outlet. At the end the
 * campaign manager is asked how many strategies were used. The steps build on each other within
 * one campaign, so their order matters, and the whole runs in a narrow and a wide window.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

public class CampaignTests
{
    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void An_album_gets_its_campaign(double width, double height)
    {
        using var player = Player.AtHome(width, height);
        var size = width > 1000 ? "-wide" : "";
        Attributes.money = 100_000;
        Given.Manager();
        // The release lies 60 days ahead and is stored twice, as text and in seconds. Both are
        // taken from the same day and have to agree.
        Db.Execute("""
            INSERT INTO Discs (DiscID, Title, Artist, Genre, DiscFormat, Player, Released, ReleaseDateString, ReleaseDateUNIX, yearRelease, weekRelease) VALUES (9001, 'Weather for Beginners and Others', ?, 'Pop', 'Album', 1, 0, ?, ?, 1, 20)
            """, GameManager.bandName, GameCalendar.Today.AddDays(60).ToString("yyyy. MM. dd"), GameCalendar.ToSeconds(GameCalendar.Today.AddDays(60)));
        // The song is tied to the album in two ways, by its title and by a row for disc 9001. It
        // is already recorded, so it can be chosen as the lead single later.
        Db.Execute("""
            INSERT INTO Songs (SongID, Band, Player, Song, Genre, WrittenQuality, RecordedQuality, Recorded, Album, AlbumTitle) VALUES (900001, ?, 1, 'Every Umbrella in Town Is Broken', 'Pop', 70, 72, 1, 1, 'Weather for Beginners and Others');
            INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) VALUES (9001, 900001, 1)
            """, GameManager.bandName);
        player.Press("Profile");
        player.Press("Releases");
        player.Press("Weather for Beginners and Others");
        player.Save("campaign-step" + size);
        player.Press("Plan its campaign");
        player.Press("New Campaign");
        player.Save("campaign-new" + size);
        player.Press("Select Album");
        player.Save("campaign-albums" + size);
        // The same title as on the release page, now pressed in the list of albums for the new
        // campaign.
        player.Press("Weather for Beginners and Others");
        player.Save("campaign" + size);
        player.Press("Pre-Release");
        player.Save("campaign-strategies" + size);
        player.Press("Announce the Album");
        player.Save("campaign-announced" + size);
        player.Press("Advertising Channels");
        player.Save("campaign-adverts" + size);
        player.Press("Book Lamp-post Flyers");
        player.Press("Book Underground Station Posters");
        // Checked after two bookings, before Cancel closes the channels; Running ads is opened
        // from the page behind.
        Assert.True(player.Sees("Each week is paid on Sunday."));
        player.Press("Cancel");
        player.Press("Running ads");
        player.Save("campaign-running" + size);
        player.Press("Back");
        player.Press("Back");
        player.Press("Back");
        // Opened a second time, since the three steps back have left the running ads and the
        // strategies have to be entered again.
        player.Press("Pre-Release");
        player.Press("Lead Single");
        player.Press("Every Umbrella in Town Is Broken");
        player.Save("campaign-single" + size);
        player.Press("Schedule the release");
        player.Save("campaign-single-done" + size);
        // The outlet is looked up by its daily schedule and not by name, so other outlets can be
        // added or renamed. First throws if none is daily.
        player.Press(ManagerHub.instance!._AlbumStrategy.promotionMediaAdapter.Data.First(outlet => outlet.schedule == "daily").media);
        // Days that cannot be booked are disabled, so the first enabled one is the earliest
        // possible booking.
        ManagerHub.instance.bookingCalendar.Days.First(day => day.Enabled).Press();
        player.Rest();
        player.Save("campaign-booking" + size);
        player.Press("Book it");
        // Asked of the campaign itself and not read from the screen. The number is exact, so
        // adding or removing a step above that counts as a strategy means changing it here.
        Assert.Equal(3, AlbumCampaignManager.StrategiesUsed(AlbumCampaignManager.Active!.AlbumCampaignID));
        player.Press("Back");
        player.Press("Back");
        player.Save("campaign-hub" + size);
        Assert.Empty(player.Errors);
    }
}
