/*
 * Checks that text which gains lines while it is out of sight is measured again once it is shown.
 * One case hides the whole page, the other only its content, and the dispatcher runs its jobs
 * after hiding and after showing.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Threading;
using Page = KEL.Desktop.Page;

namespace KEL.Desktop.Tests;

public class PageTests
{
    [AvaloniaTheory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_text_that_grows_while_it_is_hidden_has_its_room_when_it_is_seen_again(bool isWholePage)
    {
        var (bio, below) = (new TextBlock { Text = "Sings" }, new TextBlock { Text = "Albums" });
        var tab = new StackPanel { Children = { bio, below } };
        var page = new Page { Title = "Artist", Content = tab };
        var window = TestWindow.Show(new Panel { Children = { page } });
        Control hidden = isWholePage ? page : tab;
        hidden.IsVisible = false;
        Dispatcher.UIThread.RunJobs();
        bio.Text = "Sings\nWrites\nProduces";
        hidden.IsVisible = true;
        Dispatcher.UIThread.RunJobs();
        // Both halves count: the text must have grown past 40, and its neighbour must start no
        // higher than its new bottom edge.
        Assert.True(bio.Bounds.Height > 40 && below.Bounds.Top >= bio.Bounds.Bottom, $"{below.Bounds} below {bio.Bounds}");
        window.Close();
    }
}
