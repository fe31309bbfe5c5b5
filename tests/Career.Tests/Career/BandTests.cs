/*
 * Plays through careers with a band and checks that the bandmates are there and that the figures
 * standing still are not cut off. One test creates a career, remembers the band shown on the
 * creation screen and compares it with the band in the running game, then shrinks the band and
 * looks at it in two places and two window sizes. The other follows a band through a rehearsal, a
 * release, shows and label screens. Both measure figures with MiddlesOf, which gives horizontal
 * centres in window coordinates and leaves out a breathing artist.
 */
using Avalonia;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class BandTests
{
    [AvaloniaFact]
    public void The_band_that_is_seen_at_the_beginning_plays_everywhere()
    {
        using var player = new Player(1280, 800);
        player.Press("Create New Save");
        Stories.instance!.StoriesDropdown.Selected = Stories.instance.StoriesDropdown.Options.ToList().IndexOf("Wedding Band Escapees");
        player.Press("Continue");
        player.Type("First name", "Nell");
        player.Type("Last name", "Harrow");
        player.Type("Band name", "The Burnt Waistcoats");
        NewGameScreen.instance!.GenreDropdown.Selected = NewGameScreen.instance.GenreDropdown.Options.ToList().IndexOf("Alternative Rock");
        // Taken before Continue leaves this screen, because the order and names seen here are what
        // the running career is compared with further down.
        var seen = Stories.instance.FirstScene.Band;
        player.Save("band-beginning");
        player.Press("Continue");
        player.Press("Continue");
        player.Press("Start career");
        player.WaitFor(() => player.Sees("Plan your week"), "home");
        player.Rest();
        // Compares sequences, so a band with the right people in another order fails as well.
        Assert.Equal(seen.Select(mate => mate.Name), Bandmate.All.Select(mate => mate.Name));
        Assert.Contains("Drums", Bandmate.All.Select(mate => mate.Instrument));
        // The lineup puts the band name first and then the mates in the same order as before.
        Assert.Equal(["The Burnt Waistcoats", .. seen.Select(mate => mate.Name)], new Lineup("The Burnt Waistcoats").People);

        player.Press("Profile");
        player.Press("Band");
        player.Save("band-page");
        player.Press(seen[0].Name);
        player.Save("band-page-member");
        player.Press("Back");
        player.Press("Back");
        player.Press("Home");
        var view = HomeScreen.instance!.GameView;
        // The larger number has to come first, because the rows deleted for a smaller band are not
        // put back. With four mates the rounds would be 5 and then 2.
        foreach (var members in new[] { seen.Count + 1, 2 })
        {
            // Positions count the artist too: with members at 2, all rows above position 2 go and
            // a single mate is left beside the artist.
            Db.Execute("DELETE FROM bandmembers WHERE bandpos > ?", members);
            Attributes.getAbility();
            foreach (var (width, height) in new[] { (1280, 800), (375, 812) })
            {
                // Both window sizes are tried for each band size, the second being the narrow one
                // that takes the other branch for the edge below.
                player.Resize(width, height);
                foreach (var (place, company) in new[] { ("tour-club", Company.Playing), ("band-room", Company.Playing) })
                {
                    (view.Place, view.Company, view.Pose) = (place, company, place == "tour-club" ? "singer_3" : "");
                    // One fewer than members, because the artist breathes here and MiddlesOf sees
                    // only still figures. Waiting for the exact number also keeps a scene that is
                    // just being replaced from being measured.
                    player.WaitFor(() => Mates().Length == members - 1, $"{members} in {place}");
                    player.Rest();
                    player.Save($"band-{place}-{members}-{width}");
                    // In a narrow window figures may use the full width, so at 375 a middle must
                    // lie between 20 and 355. In a wide one the column covers the right side, and
                    // its left border is the limit instead.
                    var edge = width < 1000 ? width : Column.In(new Size(width, height)).Left;
                    Assert.All(Mates(), middle => Assert.InRange(middle, 20, edge - 20));
                }
            }
        }

        // The mates must leave the scene when the company changes, even though the last one is
        // still in the database.
        view.Company = Company.Alone;
        player.WaitFor(() => Mates().Length == 0, "the artist alone");
        Assert.Empty(player.Errors);

        // A function and not a stored array, so that each wait and assertion measures the figures
        // as they stand at that moment.
        double[] Mates() => MiddlesOf(player);
    }

    /// <summary>It rehearses, plays, releases and signs together, and nobody is cut off in the smallest wide window.</summary>
    [AvaloniaFact]
    public void A_band_is_proud_together()
    {
        using var player = Player.AtHome(1000, 700);
        Given.Band();
        Given.Fame(50);
        Given.Songs("Tide", "Low Sun", "Nine Doors", "Salt");
        // The single is planned from one of the songs given just before, so the songs have to
        // exist first.
        Given.Plan("Single", "Tide", 1, "Tide");
        player.Press("Plan your week");
        player.Press("Go on Tour");
        player.Press("Play Small Venues");
        player.Press("USA");
        player.Press("Bars & Clubs");
        player.Press("2 Weeks");
        player.Press("Go ahead");
        // Waits on the text of the current event, since the rehearsal is a passing scene and not a
        // page to press through.
        player.PlayUntil(() => HomeScreen.instance!.GameView.CurrentEventText.Text == "Rehearsing...", "the rehearsal");
        Look("rehearsal", still: 3);  // the artist breathes
        player.PlayUntil("Out now");
        Look("release-day", still: 4);
        player.Press("Back");
        // Tonight is null until a show is on, so this stops play at the first one.
        player.PlayUntil(() => HomeScreen.instance!.GameView.Tour.Tonight is not null, "a show");
        Look("bar", still: 3);
        player.Press("To the end");
        Look("to-the-end", still: 3);
        player.PlayUntil("YOUR FIRST SINGLE");
        Look("first-week", still: 7);  // before the stage they play on
        player.PlayUntilHome();
        // Opened directly on the engine loop, so the test need not play on until a label makes an
        // offer.
        Engine.Loop.Call(() => Shell.Open(new RecordDealViewModel("Empire Records", "$100,000", "Empire Records • Standard Deal")));
        Look("cheque", still: 5);  // with somebody of the label
        player.Press("OK");
        Engine.Loop.Call(UIMaster.ShowRecordLabels);
        Look("label", still: 4);  // two wait
        player.Press("Back");
        // Set before the setlist opens, because the artist's pose there depends on the job and is
        // asserted below.
        Attributes.job = "Guitarist";
        Engine.Loop.Call(UIMaster.ShowCreateSetlist);
        Look("setlist", still: 4);
        // On this screen the artist is a still figure as well, so the pose can be read from its
        // stand. Any pose whose name starts with guitar will do.
        Assert.Contains(player.Window.GetVisualDescendants().OfType<StillFigure>(),
            figure => figure.Stand is { Who: "artist", Pose: var pose } && pose.StartsWith("guitar", StringComparison.Ordinal));
        player.Press("Back");
        Assert.Empty(player.Errors);

        // Settles the window, saves a picture and then measures. The number is a minimum, so
        // still: 3 passes with three or more figures, and each middle must keep 20 from the left
        // border and from the column.
        void Look(string moment, int still)
        {
            player.Rest();
            player.Save("band-" + moment);
            var seen = MiddlesOf(player);
            Assert.True(seen.Length >= still, $"{moment}: only {seen.Length} are there");  // a scene before it may be leaving
            Assert.All(seen, middle => Assert.InRange(middle, 20, Column.In(player.Window.ClientSize).Left - 20));
        }
    }

    /// <summary>Where the middle of each is who stands still: all but an artist who breathes.</summary>
    private static double[] MiddlesOf(Player player) =>
        [.. player.Window.GetVisualDescendants().OfType<StillFigure>().Where(figure => figure.IsEffectivelyVisible)
            .Select(figure => figure.TranslatePoint(new Point(figure.Bounds.Width / 2, 0), player.Window)!.Value.X)];
}
