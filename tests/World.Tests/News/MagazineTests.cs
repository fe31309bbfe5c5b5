/*
 * Walks from the World screen into the magazine, through one story, and back out, once in a narrow
 * window and once in a wide one. The database and the week are set up before the first press,
 * because the stories are read from that state. The size suffix keeps the two runs from
 * overwriting each other's pictures.
 */
using Avalonia.Headless.XUnit;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class MagazineTests
{
    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void An_issue_is_read(double width, double height, string size)
    {
        using var player = Player.AtHome(width, height);
        // In the wide window an award night is over, and its winner has the cover; else a record that has just charted.
        Loop.Call(() =>
        {
            var show = Catalogue.QueryFirstRecord<Awardshows>("SELECT * FROM awardshows WHERE Awardshow = 'LEGACY Awards'")!;
            GameManager.week = show.Week;
            // Nominees are drawn up while the week is still the show's own; only then may the wide
            // run step past it.
            Awards.getNominees(show);
            if (width > 1000)
                GameManager.week++;
            else
                Db.Execute("UPDATE Discs SET ChartPeakUSA = 4 WHERE DiscID = (SELECT DiscID FROM Discs WHERE Released = 1 ORDER BY yearRelease DESC, weekRelease DESC, DiscID DESC LIMIT 1)");
        });
        player.Press("World");
        player.Save("world" + size);
        player.Press("Zerorizi");
        player.Save("magazine" + size);
        player.Press("Light or dark");
        player.Save("magazine-other" + size);
        player.Press("Light or dark");
        player.Press("Acts 100");
        // Kept from the view model because its headline is the label to press, and its first seed
        // post is looked up after sharing.
        var story = ((ZeroRiziNewsViewModel)XamlManager.MainViewModel!.CurrentScreen!).TopArticleStories[0];
        player.Press(story.Headline);
        player.Save("magazine-article" + size);
        player.Press("Share on Vediza");
        player.Press("Back");
        player.Press("Back");
        Assert.True(player.Sees("Zerorizi"));
        Assert.Contains(story.VedizaSeedPosts[0], Db.Query<string>("SELECT vedizaMessage FROM VedizaEvents"));
        Assert.Empty(player.Errors);
    }
}
