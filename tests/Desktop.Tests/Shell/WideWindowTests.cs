/*
 * Drives the whole window at wide and narrow sizes and checks where its parts land, what stays in
 * sight between pages and how the window chooses its size. Most tests act through Player and then
 * read the visual tree, turning positions into window coordinates so that they can be compared
 * across pages. Player's errors are collected on the way and checked at the end of the long walk.
 * The two theories call MainWindow's size calculations directly with plain numbers and open no
 * window.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class WideWindowTests
{
    /// <summary>
    /// Taken off the middle of the space left of the column, which gives the x that no door may
    /// pass.
    /// </summary>
    private const double HalfAHead = 50;

    [AvaloniaFact]
    public void The_stage_stays_beside_whatever_is_open()
    {
        using var player = new Player(1280, 800);
        player.Save("wide-start");
        player.StartCareer();
        player.Save("wide-home");
        // Both points are taken on the home page: the sum must still be at its point on a later
        // page, and the career text can't be searched for once a page covers it.
        var (level, money) = (Center(player, "Career: " + LevelsManager.GetLevelString()), Center(player, "$60,000"));
        player.Press("Profile");
        player.Save("wide-profile");
        player.Press("Home");
        player.Press("Plan your week");
        player.Save("wide-activities");
        Assert.Equal(money, Center(player, "$60,000"));

        // A stray press on the stage loses nothing, and reaches nothing behind the page.
        Assert.False(player.Sees("Career: " + LevelsManager.GetLevelString()));
        // Pressed by its remembered point, as the text is out of sight. Had the press gone through
        // or closed the page, the current screen would no longer be the activities.
        player.Window.MouseDown(level, MouseButton.Left);
        player.Window.MouseUp(level, MouseButton.Left);
        player.Rest();
        Assert.IsType<ActivitiesViewModel>(XamlManager.MainViewModel!.CurrentScreen);
        player.Strike(Key.Escape);
        player.Press("Career: " + LevelsManager.GetLevelString());
        Assert.True(Shell.IsOpen);
        player.Save("wide-dialog");
        player.Strike(Key.Escape);

        // Queued directly, so that the scene doesn't depend on what a played week happens to
        // bring.
        var story = Db.QueryFirstRecord<GameEvent>("SELECT * FROM GameEvents WHERE EventName = ?", "The Neighbour's Divorce")!;
        GameEventsManager.QueueEvent(story, "Game Event", new PlaceholderContext());
        // The event's name alone would not show that the home scene has gone, so the sum must have
        // disappeared as well.
        player.WaitFor(() => player.Sees(story.EventName!) && !player.Sees("$60,000"), "the event's own scene");
        PictureStore.Settle();
        player.Rest();
        player.Save("wide-event");
        var card = (EventCardDialogViewModel)XamlManager.MainViewModel.ActiveDialog!;
        Assert.Contains(player.Window.GetVisualDescendants().OfType<StageView>(), figure => figure.IsEffectivelyVisible && figure.Pose == card.CharacterPose);

        // The same parts change their place when the window does.
        player.Press(card.Options[0].Text);
        player.PlayUntilHome();
        // Goes narrow and then wide again, so that the change is tried in both directions. Just
        // one control with the header's figures may exist in either shape; a second would be a
        // leftover of the shape before.
        foreach (var (width, height) in new[] { (375, 812), (1280, 800) })
        {
            player.Resize(width, height);
            Assert.Single(player.Window.GetVisualDescendants().OfType<Control>(), part => part.DataContext is HeaderBar && part.Classes.Contains("figures"));
            Assert.True(player.Sees("Mara Quill") && player.Window.GetVisualDescendants().OfType<StageView>().Any(figure => figure.IsEffectivelyVisible));
        }
        foreach (var (width, height) in new[] { (1000, 640), (1280, 800), (1700, 1000), (1920, 1080) })
        {
            player.Resize(width, height);
            // Half of the space left of the column is its middle, and half a head goes off that: a
            // space of 300 would let doors reach to 150 - 50 = 100.
            var head = Column.In(new Size(width, height)).Left / 2 - HalfAHead;
            var doors = player.Window.GetVisualDescendants().OfType<Panel>().Single(part => part.Classes.Contains("doors"));
            // The point (width, 0) is a door's upper right corner, so this compares its right
            // edge, in window coordinates, with the limit.
            Assert.All(doors.GetVisualDescendants().OfType<Button>().Where(door => door.IsEffectivelyVisible),
                door => Assert.InRange(door.TranslatePoint(new Point(door.Bounds.Width, 0), player.Window)!.Value.X, 0, head));
        }

        // On a screen that is lower than a page needs, all of it can still be pressed.
        player.Window.MinHeight = 0;
        player.Resize(960, 461);
        player.Press("Settings");
        Assert.True(player.Sees("Game Settings"));
        Assert.Empty(player.Errors);
    }

    /// <summary>However slowly it is drawn.</summary>
    [AvaloniaFact]
    public void The_scene_before_stays_until_the_next_is_there()
    {
        using var player = new Player(1280, 800);
        // Patience is static and would stay at 5000 for the tests that follow, so it is kept here
        // and put back even when a check fails.
        var patience = PictureStore.Patience;
        // The loop only proves that a scene stays, so one has to be there before it starts.
        player.WaitFor(IsSomethingSeen, "the first scene");
        PictureStore.Patience = 5000;
        try
        {
            foreach (var next in (string[])["Create New Save", "Continue", "Continue", "Continue", "Start career"])
            {
                // The name fields belong to one of the steps, so they are filled in when they turn
                // up, before the button that leaves that step is pressed.
                if (player.Sees("First name"))
                {
                    player.Type("First name", "Mara");
                    player.Type("Last name", "Quill");
                }
                player.Press(next);
                // Asked straight after the press, with no wait between them, since a wait would
                // hide a short gap between two scenes.
                Assert.True(IsSomethingSeen());
            }
            player.WaitFor(() => GameManager.isGameActive && player.Sees("Plan your week"), "home");
            Assert.True(IsSomethingSeen());
        }
        finally
        {
            PictureStore.Patience = patience;
        }

        // The opacity has to be exactly 1: two scenes that are both half faded don't count, as one
        // must be seen in full throughout.
        bool IsSomethingSeen() => player.Window.GetVisualDescendants().OfType<Desktop.Scenery>()
            .Any(scene => scene is { IsEffectivelyVisible: true, HasRoom: true, Opacity: 1 });
    }

    /// <summary>
    /// The expected sizes keep the proportion 8 to 5 between 1280 by 800 and 1600 by 1000. A
    /// smaller screen cuts each side on its own: 1366 by 728 has the width for 1280 but only 728 of
    /// the 800 in height.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1416, 885)]
    [InlineData(3840, 2160, 1600, 1000)]
    [InlineData(1440, 900, 1280, 800)]
    [InlineData(1280, 800, 1280, 800)]
    [InlineData(1366, 728, 1280, 728)]
    [InlineData(800, 600, 800, 600)]
    public void The_window_begins_in_a_desktops_shape(double width, double height, double wanted, double high)
    {
        var size = MainWindow.FirstSize(new Size(width, height));
        Assert.Equal((wanted, high), (Math.Floor(size.Width), Math.Floor(size.Height)));
    }

    /// <summary>
    /// The corner counts device pixels, the size scaled units. In the second row a height of 1000
    /// at scaling 2 takes 2000 of 2100 pixels, so the top moves from 200 to 100, while the left may
    /// stay at 300 because 3840 - 3200 leaves 640. In the third row the left becomes 1366 - 1000 =
    /// 366.
    /// </summary>
    [Theory]
    [InlineData(200, 100, 1600, 1000, 1366, 728, 1, "0, 0", 1366, 728)]      // left on a large monitor
    [InlineData(300, 200, 1600, 1000, 3840, 2100, 2, "300, 100", 1600, 1000)]  // everything is drawn twice as large now
    [InlineData(900, 60, 1000, 640, 1366, 728, 1, "366, 60", 1000, 640)]
    public void It_comes_back_whole_on_another_screen(int x, int y, double width, double height, int screenWidth,
        int screenHeight, double scaling, string corner, double fittingWidth, double fittingHeight)
    {
        var (place, size) = MainWindow.Fit(new PixelPoint(x, y), new Size(width, height), new PixelRect(0, 0, screenWidth, screenHeight), scaling);
        Assert.Equal((corner, new Size(fittingWidth, fittingHeight)), (place.ToString(), size));
    }

    [AvaloniaFact]
    public void The_window_comes_back_as_it_was_left()
    {
        using var player = new Player(1100, 700);
        player.Strike(Key.F11);
        Assert.Equal(WindowState.FullScreen, player.Window.WindowState);
        player.Window.KeyPress(Key.Enter, RawInputModifiers.Alt, PhysicalKey.Enter, null);
        player.Rest();
        // Enter with Alt may only leave the full screen. The start page must still offer its
        // button, which a plain Enter could have pressed.
        Assert.Equal((WindowState.Normal, true), (player.Window.WindowState, player.IsOffered("Create New Save")));
        // The second window takes its size from what the first one leaves behind, so the first
        // must be closed before it is made.
        player.Window.Close();
        var again = new MainWindow();
        Assert.Equal((1100, 700), (again.Width, again.Height));
    }

    /// <summary>The highest one: until the room is drawn the beginning may still be there, which has the sum on a tag.</summary>
    private static Point Center(Player player, string text)
    {
        // Filled inside the waiting condition, so the places returned are those that ended the
        // wait. Each is the upper left corner of a visible block whose whole text matches.
        Point[] places = [];
        player.WaitFor(() => (places = [.. Places()]).Length > 0, text);
        return places.MinBy(place => place.Y);

        IEnumerable<Point> Places() => player.Window.GetVisualDescendants().OfType<TextBlock>()
            .Where(block => block.IsEffectivelyVisible && block.Text == text).Select(block => block.TranslatePoint(default, player.Window)!.Value);
    }
}
