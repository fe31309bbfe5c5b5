/*
 * Drives a strip in a headless window, once by a request to bring a button into view and once by
 * mouse. Both tests read the offsets only after the dispatcher has run its jobs, and the mouse
 * test keeps one count of presses and one offset over two drags.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Layout;
using Avalonia.Threading;

namespace KEL.Desktop.Tests;

public sealed class StripTests
{
    [AvaloniaFact]
    public void What_the_keys_reach_in_a_strip_comes_into_sight_with_its_place_on_the_page()
    {
        var row = new StackPanel { Orientation = Orientation.Horizontal };
        // The last of nine buttons starts at 8 × 112 = 896, so the strip has to scroll sideways
        // for it, and the page down past the border of 1500.
        for (var i = 0; i < 9; i++)
            row.Children.Add(new Button { Width = 112, Height = 140 });
        var strip = new Strip { Content = row };
        var page = new ScrollViewer { Content = new StackPanel { Children = { new Border { Height = 1500 }, strip } } };
        var window = TestWindow.Show(page);

        row.Children[^1].BringIntoView();
        Dispatcher.UIThread.RunJobs();

        Assert.True(strip.Offset.X > 0 && page.Offset.Y > 0, $"{strip.Offset.X} {page.Offset.Y}");
        window.Close();
    }

    [AvaloniaFact]
    public void A_mouse_without_a_wheel_pulls_the_row_and_presses_nothing()
    {
        var button = new Button { Width = 900, Height = 40, Focusable = false };
        var presses = 0;
        button.Click += (_, _) => presses++;
        var strip = new Strip { Width = 300, Content = button, HorizontalAlignment = HorizontalAlignment.Left, VerticalAlignment = VerticalAlignment.Top };
        var window = TestWindow.Show(strip);
        // A slip of 4 is still a press: the count becomes 1 and the row stays.
        Drag(by: 4);
        Assert.Equal((1, 0), (presses, strip.Offset.X));
        // A pull of 100 moves the row by the full 100, and letting go adds no press.
        Drag(by: 100);
        Assert.Equal((1, 100), (presses, strip.Offset.X));
        window.Close();

        // Moves to the left, from 200 to 200 - by, which makes the offset grow.
        void Drag(double by)
        {
            window.MouseDown(new Point(200, 20), MouseButton.Left);
            window.MouseMove(new Point(200 - by, 20), RawInputModifiers.LeftMouseButton);
            window.MouseUp(new Point(200 - by, 20), MouseButton.Left);
            Dispatcher.UIThread.RunJobs();
        }
    }
}
