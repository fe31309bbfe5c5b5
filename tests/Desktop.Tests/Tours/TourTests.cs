/*
 * Plays a tour from booking to its final report by pressing what a player would press, and saves a
 * picture at each stage. The steps form one chain: songs written into the database fill a setlist,
 * the setlist goes into the booking, the booked tour is launched weeks later, and its evenings run
 * until the report is seen. Book goes through a second booking without pictures, and IsFilling
 * tells when a show is far enough along to be worth one.
 */
namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;

public class TourTests
{
    private static readonly string[] Songs = ["Paper Lanterns", "Window Seat", "Glass Harbour", "Second Wind"];

    [AvaloniaFact]
    public void ATourIsBookedPlayedAndReported()
    {
        using var player = new Player();
        player.StartCareer();
        UIMaster.JumpToGameDateAndResolve(49, 1, 1);
        Attributes.money = 2_000_000;
        // The setlist page is worked by song title, so each title has to exist as a recorded song
        // of this band before the booking starts.
        foreach (var song in Songs)
            Db.Execute("INSERT INTO Songs (Band, Player, Song, Genre, WrittenQuality, RecordedQuality, Recorded, ThemeRating) VALUES (?, 1, ?, 'Pop', 70, 70, 1, 80)", GameManager.bandName, song);

        player.Press("Plan your week");
        player.Press("Go on Tour");
        player.Window.Save("tour-activities");
        player.Press("Book Tour with Zuvadavazi");
        player.Window.Save("tour-app");
        player.Press("Book Tour");
        player.Window.Save("tour-book-1-empty");
        player.Press("New setlist");
        foreach (var song in Songs) player.Press(song);
        player.Type("Name", "First Set");
        player.Window.Save("tour-setlist");
        player.Press("Save Setlist");
        player.Type("Name", "Across the Year");
        player.Window.Save("tour-book-1");
        player.Press("Next");
        player.Window.Save("tour-book-2");
        player.Press("Halls");
        player.Window.Save("tour-halls");
        player.Press("Back");
        player.Press("Tickets");
        player.Window.Save("tour-prices");
        player.Press("Done");
        player.Press("Opening acts");
        player.Window.Save("tour-openers");
        player.Press("Back");
        player.Press("Next");
        player.Window.Save("tour-book-3");
        // Read right before the press that pays. The check against LaunchCost has to come before
        // the second booking, while the table holds this one tour and nothing else has been paid.
        var cash = Attributes.money;
        player.Press("Book Tour");
        player.Window.Save("tour-booked");
        player.Press("OK");
        var first = Db.QueryFirstRecord<Tours>("SELECT * FROM tours")!;
        Assert.Equal(cash - first.LaunchCost, Attributes.money);

        Book(player, "The Next One");
        player.Press("Tour History");
        player.Press("Across the Year");
        player.Window.Save("tour-history-booked");
        player.Press("Back");
        player.Press("Back");
        player.Press("Back");
        player.Press("Back");
        // Weeks of practice pass until the launch is offered. Four are allowed: with week at 4 and
        // still no launch, the assertion ends what would otherwise be an endless loop.
        for (var week = 0; !player.Sees("Launch Tour"); week++)
        {
            Assert.True(week < 4);
            player.Press("Plan your week");
            player.Press("Practice");
            player.PlayUntil(() => player.IsOffered("Plan your week") || player.Sees("Launch Tour"), "home");
        }
        player.Window.Save("tour-home");
        player.Press("Launch Tour");
        player.PlayUntil(IsFilling, "a show");
        player.Window.Save("tour-evening");
        // A fifth evening in the diary may be reached between two shows, so the next wait is for a
        // show that is running again.
        player.PlayUntil(() => GameManager.Career.tourDiary.Evenings.Count > 4, "some evenings");
        player.PlayUntil(IsFilling, "a show");
        player.Window.Save("tour-evening-later");
        (player.Window.Width, player.Window.Height) = (1280, 800);
        // Time goes on while the window changes its size, so a filling show is awaited anew before
        // the wide picture.
        player.PlayUntil(IsFilling, "a show");
        player.Window.Save("tour-evening-wide");
        (player.Window.Width, player.Window.Height) = (375, 812);
        player.PlayUntil("Paid at booking");
        player.Window.Save("tour-report");
        Assert.Empty(player.Errors);
    }

    /// <summary>
    /// False between shows, when Tonight is null, and until the counter has passed 0.6. A missing
    /// Tour is false as well and doesn't throw.
    /// </summary>
    private static bool IsFilling() => HomeScreen.instance!.GameView.Tour is { Tonight: not null, Counter.Part: > 0.6f };

    /// <summary>
    /// Needs a screen that offers "Book Tour". The name is the one thing typed; the following pages
    /// are passed with whatever they already hold.
    /// </summary>
    private static void Book(Player player, string name)
    {
        player.Press("Book Tour");
        player.Type("Name", name);
        player.Press("Next");
        player.Press("Next");
        player.Press("Book Tour");
        player.Press("OK");
    }
}
