/*
 * Checks where a page with a scene, its Stage, puts its title, lists and other content, and how
 * scene and content move when somebody scrolls, uses keys or opens a choice. Each test shows a
 * page in a test window, runs the dispatcher's jobs so that layout catches up, and compares
 * positions measured from the window's top left corner. Wide layouts are tested by setting the
 * window's size and adding the class "wide". Positions read before the jobs have run would be
 * those of the earlier layout.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Templates;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Threading;
using Avalonia.VisualTree;
using Page = KEL.Desktop.Page;

namespace KEL.Desktop.Tests;

public class LeadTests
{
    /// <summary>Each step of a page may have a list of its own, or none.</summary>
    [AvaloniaFact]
    public void The_next_step_begins_where_the_first_one_did()
    {
        Control[] steps = [Step("Songs", 3), Step("Studios", 40), new TextBlock { Text = "Mix" }];
        var content = new Panel();
        content.Children.AddRange(steps);
        var page = new Page { Title = "Record", Scrolls = false, Content = content, Stage = new() { Classes = { "beside" }, Place = "studio" } };
        var window = TestWindow.Show(page);
        var first = Show(0);
        // A list of 40 rows must begin where one of 3 did, whether it needs to scroll or not.
        Assert.Equal(first, Show(1));
        Assert.True(Show(2) < first, "what doesn't scroll has the whole page");
        Assert.Equal(first, Show(0));

        (window.Width, window.Height) = (1280, 800);
        window.Classes.Add("wide");
        // In a wide window the step without a list begins at the same height as the others, too.
        Assert.Equal(Show(1), Show(0));
        Assert.Equal(Show(2), Show(0));
        window.Close();

        // The list comes last in the panel and so fills what the docked head leaves. A step starts
        // hidden, as Show decides which one is seen.
        static DockPanel Step(string name, int rows)
        {
            var head = new TextBlock { Text = name };
            DockPanel.SetDock(head, Dock.Top);
            return new() { IsVisible = false, Children = { head, new ListBox { Classes = { "rows" }, ItemsSource = Enumerable.Range(1, rows) } } };
        }

        // Shows one step alone and returns how far below the window's top its first text stands.
        double Show(int step)
        {
            for (var i = 0; i < steps.Length; i++)
                steps[i].IsVisible = i == step;
            Dispatcher.UIThread.RunJobs();
            // The step itself is searched as well, because the third one is a TextBlock and not a
            // panel with one inside.
            return steps[step].GetSelfAndVisualDescendants().OfType<TextBlock>().First().TranslatePoint(default, window)!.Value.Y;
        }
    }

    [AvaloniaFact]
    public void A_scene_leaves_the_whole_page_to_a_list_that_is_read()
    {
        var tab = new Button { Classes = { "segment" }, Content = "Albums" };
        var search = new TextBox();
        var list = new ListBox
        {
            Classes = { "rows" }, ItemsSource = Enumerable.Range(1, 80),
            ItemTemplate = new FuncDataTemplate<int>((place, _) => new Row { Title = $"Record {place}" })
        };
        DockPanel.SetDock(search, Dock.Top);
        var page = new Page
        {
            Title = "Charts", Scrolls = false, Under = tab, Content = new DockPanel { Children = { search, list } },
            Stage = new() { Classes = { "beside" }, Place = "studio" }
        };
        var window = TestWindow.Show(page);
        // The scene takes about the upper three tenths of the window; the title may begin up to 40
        // above that line, so in a window 800 high it must stand below 200.
        var whole = window.Height * 0.3;
        var first = page.GetVisualDescendants().OfType<Row>().First();
        var title = page.GetVisualDescendants().OfType<TextBlock>().First(text => text.Text == "Charts");

        Assert.True(whole - 40 < Top(title) && Top(title) < Top(tab) && Top(tab) < Top(search) && Top(search) < Top(first),
            $"title, tab, search and rows stand below the scene: {Top(title)}, {Top(tab)}, {Top(search)}, {Top(first)}");
        Assert.True(IsPressed(tab) && IsPressed(search));

        // The first row whose lower edge is beyond the window, so that bringing it into view has
        // to scroll.
        var below = page.GetVisualDescendants().OfType<Row>().First(row => Top(row) + row.Bounds.Height > window.Height);
        below.BringIntoView();
        Dispatcher.UIThread.RunJobs();
        // The row must be wholly visible: below the title, which may not stand lower than 92, and
        // above the window's foot.
        Assert.InRange(Top(below), 92, window.Height - below.Bounds.Height);

        // The jobs run after each turn, so the next one starts from the layout the last one led
        // to.
        for (var turn = 0; turn < 20; turn++)
        {
            window.MouseWheel(new Point(180, 600), new Vector(0, -1));
            Dispatcher.UIThread.RunJobs();
        }
        // However far the list has been read, title and tab stay near the top and don't scroll
        // away with the rows.
        Assert.InRange(Top(title), 40, 92);
        Assert.InRange(Top(tab), 92, 120);
        // The scene has been faded out by one of the parts around it, not removed.
        Assert.Contains(page.Stage!.GetVisualAncestors(), part => part.Opacity == 0);
        Assert.True(IsPressed(tab) && IsPressed(search));

        (window.Width, window.Height) = (1280, 800);
        window.Classes.Add("wide");
        Dispatcher.UIThread.RunJobs();
        // The list was scrolled far down, so the first row has to be brought back before its
        // distance from the search can be measured.
        list.ScrollIntoView(0);
        Dispatcher.UIThread.RunJobs();
        Assert.InRange(Top(page.GetVisualDescendants().OfType<Row>().First()) - Top(search), 40, 100);
        window.Close();

        double Top(Visual part) => part.TranslatePoint(default, window)!.Value.Y;

        // Tells whether a press on the middle of the part would reach it or something inside it;
        // anything lying over it makes this false.
        bool IsPressed(Control part)
        {
            // The pointer hits what was drawn last.
            Motion.Settle(window);
            return window.InputHitTest(part.TranslatePoint(new Point(part.Bounds.Width / 2, part.Bounds.Height / 2), window)!.Value) is Visual hit
                && (hit == part || part.IsVisualAncestorOf(hit));
        }
    }

    /// <summary>
    /// Runs once for a list that scrolls by itself and is walked with the arrows, and once for
    /// plain buttons on a page that scrolls, walked with Tab. Shift goes with each key on the way
    /// up, as Tab needs it to go back.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(true, Key.Down, Key.Up)]
    [InlineData(false, Key.Tab, Key.Tab)]
    public void Keys_reach_every_row_and_the_scene_comes_back_at_the_top(bool isList, Key down, Key up)
    {
        var rows = Enumerable.Range(1, 30);
        var template = new FuncDataTemplate<int>((place, _) => new Button { Height = 60, Content = $"Record {place}" });
        Control content = isList ? new ListBox { Classes = { "rows" }, ItemsSource = rows, ItemTemplate = template }
            : new ItemsControl { ItemsSource = rows, ItemTemplate = template };
        var page = new Page { Title = "Charts", Scrolls = !isList, Content = content, Stage = new() { Classes = { "beside" }, Place = "studio" } };
        var window = TestWindow.Show(page);
        // Where the first row rests with the scene in full view. The finger and the wheel must
        // later bring it back to exactly this place.
        var top = Place(Row(1)).Y;
        (Row(1).FindAncestorOfType<ListBoxItem>() ?? (Control)Row(1)).Focus(NavigationMethod.Tab);
        // Row 1 has the focus already, so the first press must reach row 2. On the way back row 30
        // has it, and the walk begins with 29.
        foreach (var place in rows.Skip(1))
            Reach(place, down);
        foreach (var place in rows.Reverse().Skip(1))
            Reach(place, up, RawInputModifiers.Shift);

        // The finger goes down by 400 in steps of 20, which pulls the page back to its top.
        var finger = window.TouchBegin(new Point(180, 300));
        for (var y = 300; y <= 700; y += 20)
            Pull(() => window.TouchMove(finger, new Point(180, y)));
        // A finger that rests before it leaves doesn't throw the list on.
        Thread.Sleep(100);
        Pull(() => window.TouchEnd(finger, new Point(180, 700)));
        Assert.Equal(top, Place(Row(1)).Y);
        // Five turns down and seven up: two more than needed, so the page also has to stop at its
        // top.
        for (var turn = 0; turn < 12; turn++)
            Pull(() => window.MouseWheel(new Point(180, 600), new Vector(0, turn < 5 ? -1 : 1)));
        Assert.Equal(top, Place(Row(1)).Y);
        window.Close();

        void Pull(Action by)
        {
            by();
            Dispatcher.UIThread.RunJobs();
            window.UpdateLayout();
        }

        // Presses the key once and checks that the focus is on the row's button or on something
        // around it, as in a list the ListBoxItem has it. The row, 60 high, must then be wholly
        // within the window and not under the title.
        void Reach(int place, Key key, RawInputModifiers with = RawInputModifiers.None)
        {
            window.KeyPress(key, with, PhysicalKey.None, null);
            Dispatcher.UIThread.RunJobs();
            Assert.True(Row(place).GetSelfAndVisualAncestors().Contains(window.FocusManager!.GetFocusedElement() as Visual), $"row {place} is reached");
            Assert.InRange(Place(Row(place)).Y, 92, window.Height - 60);
        }

        // Single throws if the row isn't drawn at the moment or is there twice.
        Button Row(int place) => page.GetVisualDescendants().OfType<Button>().Single(row => row.Content as string == $"Record {place}");
        Point Place(Control row) => row.TranslatePoint(default, window)!.Value;
    }

    [AvaloniaFact]
    public void The_scene_comes_back_with_the_page_but_not_to_who_is_reading()
    {
        var text = new Border { Height = 3000, VerticalAlignment = Avalonia.Layout.VerticalAlignment.Top };
        var page = new Page { Title = "1 of 5 artists", Content = text, Stage = new() { Classes = { "beside" }, Place = "studio" } };
        var window = TestWindow.Show(page);
        var top = Top();
        for (var turn = 0; turn < 12; turn++)
            window.MouseWheel(new Point(180, 600), new Vector(0, -1));
        Dispatcher.UIThread.RunJobs();
        var read = Top();
        // The text's top has left the window, so the page really has been scrolled.
        Assert.True(read < 0);
        // A new title alone, as when somebody turns to the next artist, must not move what is
        // being read.
        page.Title = "2 of 5 artists";
        Dispatcher.UIThread.RunJobs();
        Assert.Equal(read, Top());

        // The jobs run while the page is hidden, so that showing it again counts as a return. The
        // text is short by then, and the page must stand where it began.
        page.IsVisible = false;
        Dispatcher.UIThread.RunJobs();
        (text.Height, page.IsVisible) = (100, true);
        Dispatcher.UIThread.RunJobs();
        Assert.Equal(top, Top());
        window.Close();

        double Top() => text.TranslatePoint(default, window)!.Value.Y;
    }

    /// <summary>A list that is too short to scroll leaves the page alone, too.</summary>
    [AvaloniaTheory]
    [InlineData(60, 40)]
    [InlineData(9, 1)]
    public void What_a_choice_opens_scrolls_by_itself(int options, int selected)
    {
        // The index counts from 0, so the 41st of 60 options is chosen, which is far down the
        // list, and then the 2nd of 9.
        var choice = new DropDown { ItemsSource = Enumerable.Range(1, options), SelectedIndex = selected };
        var page = new Page
        {
            Title = "Certifications", Content = new StackPanel { Children = { new Border { Height = 900 }, choice } },
            Stage = new() { Classes = { "beside" }, Place = "studio" }
        };
        var window = TestWindow.Show(page);
        // The border of 900 pushes the choice down, so the page is scrolled to its end first. Its
        // place is noted only then, and opening must not change it.
        choice.FindAncestorOfType<ScrollViewer>()!.ScrollToEnd();
        Dispatcher.UIThread.RunJobs();
        var place = choice.TranslatePoint(default, window);
        choice.IsDropDownOpen = true;
        Dispatcher.UIThread.RunJobs();
        var chosen = choice.ContainerFromIndex(selected)!;
        // The nearest viewer around the option is the one of the opened list, not the page's. The
        // chosen option must be wholly inside it.
        var list = chosen.FindAncestorOfType<ScrollViewer>()!;
        Assert.InRange(chosen.TranslatePoint(default, list)!.Value.Y, 0, list.Viewport.Height - chosen.Bounds.Height);
        Assert.Equal(place, choice.TranslatePoint(default, window));
        window.Close();
    }

    [AvaloniaFact]
    public void A_page_with_nothing_to_list_stands_below_its_scene()
    {
        // The page starts with the notice alone; its list is there but hidden. Later the two
        // change places, and the title must stand above whichever is shown.
        var notice = new Notice { Title = "No mail", VerticalAlignment = Avalonia.Layout.VerticalAlignment.Top };
        var list = new ListBox { Classes = { "rows" }, IsVisible = false };
        var page = new Page
        {
            Title = "Inbox", Scrolls = false, Content = new Panel { Children = { notice, list } },
            Stage = new() { Classes = { "beside" }, Place = "studio" }
        };
        var window = TestWindow.Show(page);
        var title = page.GetVisualDescendants().OfType<TextBlock>().First(text => text.Text == "Inbox");
        Assert.True(window.Height * 0.3 - 40 < Top(title) && Top(title) + title.Bounds.Height < Top(notice), $"title and notice: {Top(title)}, {Top(notice)}");

        (list.ItemsSource, list.IsVisible, notice.IsVisible) = (Enumerable.Range(1, 80), true, false);
        Dispatcher.UIThread.RunJobs();
        Assert.True(Top(title) + title.Bounds.Height < Top(page.GetVisualDescendants().OfType<ListBoxItem>().First()), "the first row stands below the title");
        window.Close();

        double Top(Visual part) => part.TranslatePoint(default, window)!.Value.Y;
    }
}
