/*
 * Gives an act a year of streaming figures and checks that the recap appears both when the player
 * opens it from the week's plan and when it interrupts a holiday. Both tests call LookBackOnAYear
 * first, then set the week by hand instead of playing up to it, which leaves the figures as they
 * were written.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

/// <summary>In the year's last weeks an act that is heard looks back on it.</summary>
public sealed class RecapTests
{
    [AvaloniaTheory]
    [InlineData(375, 812)]
    [InlineData(1280, 800)]
    public void The_recap_waits_among_the_invitations(double width, double height)
    {
        using var player = Player.AtHome(width, height);
        LookBackOnAYear();
        // Setting the week doesn't redraw anything by itself, so the home screen is refreshed
        // before its plan is opened.
        GameManager.week = 51;
        HomeScreen.instance!.Refresh();
        player.Rest();
        player.Save($"recap-home-{width}");
        player.Press("Plan your week");
        player.Press("Ruveveriv Wrapped");
        // Seven cards, seven presses of Next: the last press closes the recap, which the null
        // check below confirms.
        foreach (var card in (string[])["streams", "listeners", "hours", "countries", "milestone", "songs", "months"])
        {
            player.Save($"recap-{card}-{width}");
            player.Press("Next");
        }
        Assert.Null(KEL.Engine.Scene.First<WrappedUI>());
        Assert.Empty(player.Errors);
    }

    /// <summary>A holiday lasts until the recap is gone, so it comes along; the days go on when it has been seen.</summary>
    [AvaloniaFact]
    public void Who_is_away_sees_the_recap_when_it_comes()
    {
        using var player = Player.AtHome();
        LookBackOnAYear();
        (GameManager.week, GameManager.weekTotal) = (49, 49);
        // Four weeks from week 49 run past the year's end, so the recap of week 50 falls in the
        // middle of the holiday.
        foreach (var choice in (string[])["Plan your week", "Take a Holiday", "Family Cabin", "4 Weeks", "Book it"])
            player.Press(choice);
        player.PlayUntil(() => KEL.Engine.Scene.First<WrappedUI>() is not null, "the recap");
        Assert.Equal(50, GameManager.week);
        player.Press("Close");
        player.PlayUntilHome();
        // The holiday kept its full length despite the stop: 49, 50, 51, 52, then week 1. Saves
        // are no longer held back once it is over.
        Assert.Equal((1, false), (GameManager.week, GameManager.HoldSaves));
        Assert.Empty(player.Errors);
    }

    private static void LookBackOnAYear()
    {
        // Picks a band with at least five singles younger than 40 weeks, the most streamed first,
        // so that the recap has enough songs to rank.
        var known = Db.ExecuteScalar<string>(
            "SELECT Band FROM Songs WHERE Single = 1 AND Weeks < 40 GROUP BY Band HAVING COUNT(*) > 4 ORDER BY SUM(StreamsLWRuveverivPremiumUSA) DESC LIMIT 1")!;
        Given.CatalogueOf(known);
        // Spreads the songs between 40 and 339 million streams by their number: SongID 305 gets 45
        // million.
        Db.Execute("UPDATE Songs SET ThisYearRuveveriv = 1000000 * (40 + SongID % 300) WHERE Player = 1");
        // The months are unequal, with August highest at 412 million, so the card of months has a
        // clear peak to draw.
        var year = AchievementManager.playerStats.Ruveveriv;
        (year.January, year.February, year.March, year.April, year.May, year.June) = (40_000_000, 55_000_000, 50_000_000, 70_000_000, 80_000_000, 96_000_000);
        (year.July, year.August, year.September, year.October, year.November, year.December) =
            (120_000_000, 412_000_000, 250_000_000, 220_000_000, 190_000_000, 140_000_000);
    }
}
