namespace KEL.Desktop.Tests;

using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Layout;
using Avalonia.Threading;

public sealed class StripTests
{
    [AvaloniaFact]
    public void What_the_keys_reach_in_a_strip_comes_into_sight_with_its_place_on_the_page()
    {
        var row = new StackPanel { Orientation = Orientation.Horizontal };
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
}
