namespace KEL.Desktop.Tests;

using Avalonia;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using KEL.Engine;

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
        var seen = Stories.instance.FirstScene.Band;
        player.Save("band-beginning");
        player.Press("Continue");
        player.Press("Continue");
        player.Press("Start career");
        player.WaitFor(() => player.Sees("Plan your week"), "home");
        player.Rest();
        Assert.Equal(seen.Select(mate => mate.Name), Bandmate.All.Select(mate => mate.Name));
        Assert.Contains("Drums", Bandmate.All.Select(mate => mate.Instrument));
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
        foreach (var members in new[] { seen.Count + 1, 2 })
        {
            Db.Execute("DELETE FROM bandmembers WHERE bandpos > ?", members);
            Attributes.getAbility();
            foreach (var (width, height) in new[] { (1280, 800), (375, 812) })
            {
                player.Resize(width, height);
                foreach (var (place, company) in new[] { ("tour-club", Company.Playing), ("band-room", Company.Playing) })
                {
                    (view.Place, view.Company, view.Pose) = (place, company, place == "tour-club" ? "singer_3" : "");
                    player.WaitFor(() => Mates().Length == members - 1, $"{members} in {place}");
                    player.Rest();
                    player.Save($"band-{place}-{members}-{width}");
                    var edge = width < 1000 ? width : Column.In(new Size(width, height)).Left;
                    Assert.All(Mates(), middle => Assert.InRange(middle, 20, edge - 20));
                }
            }
        }

        view.Company = Company.Alone;
        player.WaitFor(() => Mates().Length == 0, "the artist alone");
        Assert.Empty(player.Errors);

        // Where the middle of each is.
        double[] Mates() => [.. player.Window.GetVisualDescendants().OfType<StillFigure>().Where(figure => figure.IsEffectivelyVisible)
            .Select(figure => figure.TranslatePoint(new Point(figure.Bounds.Width / 2, 0), player.Window)!.Value.X)];
    }
}
