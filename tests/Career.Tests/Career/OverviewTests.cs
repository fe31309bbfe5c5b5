/*
 * Checks the pages on which a career shows its own state: home, trend, popularity, finances,
 * opinions and the career stage. The first test sets known values on the engine loop, refreshes
 * the home screen and header, and then compares what the pages show with those values. The second
 * compares the opinions in the catalogue with the pictures there are for them.
 */
using Avalonia.Headless.XUnit;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class OverviewTests
{
    [AvaloniaFact]
    public void The_career_explains_itself()
    {
        using var player = Player.AtHome();
        // The half is deliberate input for rounding: 62.5 has to appear as 63% on the popularity
        // page, where rounding to even would give 62%.
        Db.Execute("UPDATE bandmembers SET USAPop = 62.5, SongwriterUKPop = 33 WHERE player = 1");
        Loop.Call(() =>
        {
            foreach (var opinion in (Opinion[])[new GenerousSoulOpinion(), new DifficultOpinion(), new VideoStarOpinion()])
                PublicOpinionsManager.AddOpinion(opinion);
            // Added opinions are activated in a second pass, which also covers any that the career
            // already had.
            foreach (var opinion in PublicOpinionsManager.opinions)
                opinion.Activate();
            // Booked through AddToMoney with a category, so it counts for this year as well as for
            // the career.
            Attributes.AddToMoney(250_000, Finances.Tour);
            Attributes.AddToMoney(-1800, Finances.Holiday);
            Attributes.AddToMoney(-20_000, Finances.LabelDeposit);
            // Five days ahead, so that home has something promised to show.
            GameCalendar.Book(GameCalendar.Today.AddDays(5), new CalendarEvent { EventType = "Interview", ThirdPartyType = "Media", EventName = "Harbour FM" });
            // Already accepted and dated in the current week, so the show appears on home without
            // an answer from the player.
            Db.Execute("INSERT INTO Invites (InviteType, String1, DayString, Week, Year, PlayerAccepts, PlayerResponse) VALUES ('Award Performance', 'Silver Lantern Awards', 'Saturday', ?, ?, 1, 'Perform')",
                GameManager.week, GameManager.year);
            (Attributes.health, Attributes.creativity, Attributes.happiness) = (61, 72, 83);
            // Raises only the career total, past AddToMoney. That is why the finances page must
            // show 250,000 for this year but 290,000 for the career.
            Finances.tourIncome += 40_000;  // of a year before
            // Comes last in the block, so that home and the header are drawn from the values set
            // above.
            UIMaster.HomeUI();
            UIMaster.updateHeaderUI();
        });
        player.Save("home-promised");
        // Three different numbers, so that two meters that were swapped would be noticed.
        Assert.Equal(("61", "72", "83"), (player.Reads("Health"), player.Reads("Creativity"), player.Reads("Happiness")));
        Assert.True(player.Sees("Silver Lantern Awards"));
        player.Press("Trend: Stable");
        player.Save("trend");
        player.Press("What could come next");
        player.Press("Close");
        player.Press("Close");
        player.Press("Profile");
        player.Save("profile-tab");
        player.Press("Popularity");
        player.Save("popularity");
        Assert.True(player.Sees("63%"));
        player.Press("Songwriter");
        player.Save("popularity-songwriter");
        player.Press("Back");
        player.Press("Finances");
        player.Save("finances");
        Assert.Equal(("250,000", "290,000"), (player.Reads("This year", "Tours"), player.Reads("Career", "Tours")));
        player.Press("Back");
        player.Press("Lifestyle");
        player.Save("opinions");
        player.Press("Difficult");
        player.Save("opinion");
        player.Press("Close");
        Loop.Call(() =>
        {
            (LevelsManager.CurrentLevel, LevelsManager.LevelValue) = (LevelsManager.Level.Superstar, 10);
            // Without this the header would still carry the earlier stage, and the press on
            // Career: Superstar depends on the new one.
            UIMaster.updateHeaderUI();
        });
        player.Press("Career: Superstar");
        player.Save("stage-superstar");
        Assert.True(player.Sees("Make sure to keep your popularity above 90 to maintain this level."));
        Assert.Empty(player.Errors);
    }

    [AvaloniaFact]
    public void Every_opinion_has_its_picture()
    {
        using var player = Player.AtHome();
        ContactSheet.Save("opinions", 8, 140, [.. KEL.Art.Pictures.Opinions.Order().Select(title => (title, KEL.Art.Pictures.Opinion(title)))]);
        // Checked in one direction: each opinion in the catalogue needs a picture, while a picture
        // without an opinion passes.
        Assert.All(Catalogue.Query<string>("SELECT Title FROM PublicOpinions"), title => Assert.Contains(title, KEL.Art.Pictures.Opinions));
    }
}
