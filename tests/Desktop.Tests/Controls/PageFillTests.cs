/*
 * Checks how a page uses its room: how large pictures in rows get, how far lists, notices and the
 * page's ground reach, and how a larger window scales the column. Each test builds a page, shows
 * it at a set size and measures the parts once the jobs have run. Most of them first look at the
 * narrow layout or give the window the class "wide" by hand.
 */
using System.Collections.ObjectModel;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Templates;
using Avalonia.Headless.XUnit;
using Avalonia.Layout;
using Avalonia.Threading;
using Avalonia.VisualTree;
using Page = KEL.Desktop.Page;

namespace KEL.Desktop.Tests;

public class PageFillTests
{
    /// <summary>
    /// Width and height that the pictures have of their own, against which their enlargement is
    /// measured.
    /// </summary>
    private const double Side = 44;

    [AvaloniaFact]
    public void Few_rows_are_large_in_a_wide_window_and_small_again_among_many()
    {
        var rows = new ObservableCollection<string>(["Ana", "Fiona"]);
        // Both kinds of list share the rows, and the page scrolls only where the list doesn't do
        // so itself.
        foreach (var list in new ItemsControl[] { new(), new ListBox { Classes = { "rows" } } })
        {
            (list.ItemsSource, list.ItemTemplate) =
                (rows, new FuncDataTemplate<string>((name, _) => new Row { Title = name, Picture = new Border { Width = Side, Height = Side } }));
            var page = new Page { Title = "Band", Content = list, Scrolls = list is not ListBox };
            var window = TestWindow.Show(page, 1280, 800);
            Assert.Equal(Side, Height());

            window.Classes.Add("wide");
            // Two rows leave much room, so their pictures of 44 must grow to between 61.6 and 88.
            Assert.InRange(Height(), Side * 1.4, Side * 2);
            for (var more = 0; more < 30; more++)
                rows.Add($"Guest {more}");
            Assert.Equal(Side, Height());
            // Only the guests are taken out again, which also leaves the two first rows for the
            // next kind of list.
            while (rows.Count > 2)
                rows.RemoveAt(2);
            Assert.InRange(Height(), Side * 1.4, Side * 2);
            window.Close();

            double Height()
            {
                Dispatcher.UIThread.RunJobs();
                // Reads the first picture that is really visible, after the jobs have settled its
                // size.
                return page.GetVisualDescendants().OfType<ScaledPicture>().First(picture => picture.IsEffectivelyVisible).Bounds.Height;
            }
        }
    }

    /// <summary>As the songs for a single give way to those for an album, or all records to those that are planned.</summary>
    [AvaloniaFact]
    public void A_list_that_is_filled_anew_goes_on_below_the_page()
    {
        var list = new ListBox
        {
            Classes = { "rows" },
            ItemTemplate = new FuncDataTemplate<string>((name, _) => new Row { Title = name, Picture = new Border { Width = Side, Height = Side } })
        };
        var window = TestWindow.Show(new Page { Title = "Songs", Content = new Panel { Children = { list } }, Scrolls = false }, 1280, 600);
        window.Classes.Add("wide");
        var scroll = list.GetVisualDescendants().OfType<ScrollViewer>().First();
        // Each small number is followed by 30 rows, since the large rows that a few get must not
        // shorten what can be scrolled afterwards.
        for (var few = 1; few < 10; few++)
        {
            Fill(few);
            Fill(30);
            Assert.True(scroll.Extent.Height > 2 * scroll.Viewport.Height, $"after {few} rows");
        }
        window.Close();

        // A new array replaces the whole source, unlike adding to a collection that the list
        // follows.
        void Fill(int rows)
        {
            list.ItemsSource = Enumerable.Range(1, rows).Select(row => $"Song {row}").ToArray();
            Dispatcher.UIThread.RunJobs();
        }
    }

    /// <summary>As the market's own listings in a low window, above what somebody looks at.</summary>
    [AvaloniaFact]
    public void What_stands_for_an_empty_list_may_have_no_room()
    {
        var notice = new Notice { Title = "Nothing for sale", Detail = "Open a song to sell it." };
        // At 900 it is higher than the whole window of 600, so nothing is left for the notice,
        // which must put up with a height of 0.
        var above = new Border { Height = 900, [DockPanel.DockProperty] = Dock.Top };
        var window = TestWindow.Show(new Page { Title = "Market", Content = new DockPanel { Children = { above, notice } }, Scrolls = false }, 375, 600);
        Assert.Equal(0, notice.DesiredSize.Height);
        Assert.True(above.Bounds.Height > 0);
        window.Close();
    }

    [AvaloniaFact]
    public void What_stands_for_an_empty_list_reaches_the_foot()
    {
        var notice = new Notice { Title = "No team yet", Detail = "Two or more people write together.", Glyph = "people-group" };
        var page = new Page { Title = "Teams", Content = notice };
        var window = TestWindow.Show(page, 1280, 800);
        // The height before the class "wide" is set, as a measure for how far the notice stretches
        // afterwards.
        var alone = notice.Bounds.Height;
        window.Classes.Add("wide");
        Dispatcher.UIThread.RunJobs();
        var scroll = page.GetVisualDescendants().OfType<ScrollViewer>().First(viewer => viewer.Name == "PART_Scroll");
        Assert.InRange(notice.Bounds.Height, alone * 1.5, scroll.Viewport.Height);
        // The stretched notice must fill the column without making it scroll.
        Assert.True(scroll.Extent.Height <= scroll.Viewport.Height);
        window.Close();
    }

    [AvaloniaFact]
    public void A_page_ends_below_what_it_holds_unless_that_fills_the_column()
    {
        var text = new Border { Height = 200 };
        var page = new Page { Title = "Challenge", Content = text, Foot = new Button { Content = "Claim" } };
        var window = TestWindow.Show(page, 1280, 800);
        window.Classes.Add("wide");
        var ground = page.GetVisualDescendants().OfType<Border>().First(part => part.Name == "Ground");
        // The ground follows a short text, stops at 768 in the window of 800 for a long one, and
        // has to shrink again when the text does.
        foreach (var (height, least, most) in new[] { (200, 250, 450), (2000, 768, 768), (200, 250, 450) })
        {
            text.Height = height;
            Dispatcher.UIThread.RunJobs();
            Assert.InRange(ground.Bounds.Height, least, most);
        }
        window.Close();
    }

    [AvaloniaFact]
    public void A_larger_window_has_the_same_column_drawn_larger()
    {
        var button = new Button { Content = "Record", VerticalAlignment = VerticalAlignment.Top };
        var window = TestWindow.Show(new Page { Title = "Studio", Content = button }, 1280, 800);
        var (own, before) = (button.Bounds.Size, Seen());
        (window.Width, window.Height) = (2560, 1440);
        Dispatcher.UIThread.RunJobs();
        // The button's own size leaves out any scaling around it, so layout must be as before,
        // while Seen shows the enlargement.
        Assert.Equal(own, button.Bounds.Size);
        // The window gets 2 times as wide but only 1440 / 800 = 1.8 times as high, and the
        // enlargement may not exceed the lesser.
        Assert.InRange(Seen().Width / before.Width, 1.6, 1.8);
        Assert.InRange(Seen().Height / before.Height, 1.6, 1.8);
        Assert.InRange(Seen().Right, 2500, 2560);
        window.Close();

        // The button's rectangle as it appears in the window, with scaling by the parts around it
        // included.
        Rect Seen() => new Rect(button.Bounds.Size).TransformToAABB(button.TransformToVisual(window)!.Value);
    }
}
