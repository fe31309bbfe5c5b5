/*
 * Checks that letters on buttons contrast enough with their ground and that controls reached by
 * keyboard have a name for a screen reader. The first test computes contrast from the brushes of a
 * gallery of buttons, through Contrast, Grounds and Light. The second walks through the doors of
 * the home screen in a running game and collects what Nameless finds on each. Both gather their
 * findings before asserting, so a failure lists all of them.
 */
using Avalonia.Automation.Peers;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Markup.Xaml;
using Avalonia.Media;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

/// <summary>Those who can't see the window, or not well.</summary>
public class AccessTests
{
    /// <summary>Below it letters are hard to read for many.</summary>
    private const double LeastContrast = 4.5;

    [AvaloniaFact]
    public void Letters_stand_out_on_every_button()
    {
        var view = (Control)AvaloniaXamlLoader.Load(new Uri("avares://Desktop.Tests/Gallery/Buttons.axaml"));
        TestWindow.Show(view, 375, 840);
        Assert.Empty(view.GetVisualDescendants().OfType<Button>().Where(button => button.Content is string && Contrast(button) < LeastContrast)
            .Select(button => $"{button.Content}: {Contrast(button):0.0}"));
    }

    /// <summary>What a screen reader says when something gets the focus.</summary>
    [AvaloniaFact]
    public void Whatever_can_be_reached_has_a_name()
    {
        using var player = Player.AtHome();
        var nameless = new List<string>();
        // The tab is pressed only if it isn't on already; an entry without a door stands for the
        // tab's own screen.
        foreach (var (tab, door) in EveryScreenTests.Doors(HomeScreen.instance!))
        {
            if (!tab.IsOn)
                player.Press(tab.Text);
            if (door is not null)
                player.Press(door);
            // Nameless leaves out rows without the focus, so one row is focused here to be checked
            // for its list.
            player.Window.GetVisualDescendants().OfType<ListBoxItem>().FirstOrDefault(row => row.IsEffectivelyVisible)?.Focus();
            nameless.AddRange(Nameless(player.Window).Select(control => $"{tab.Text}, {door}: {control}"));
            // A door may lead more than one step away, so Escape is struck until the tab is
            // offered again, four times at most.
            for (var step = 0; step < 4 && door is not null && !player.IsOffered(tab.Text); step++)
                player.Strike(Key.Escape);
        }
        Assert.Equal([], nameless.Distinct());
        Assert.Empty(player.Errors);
    }

    /// <summary>
    /// Takes what is visible, enabled and a tab stop, and asks its automation peer for the name. A
    /// name that begins with KEL. counts as none, since an object without a text of its own gives
    /// its type's name.
    /// </summary>
    internal static IEnumerable<string> Nameless(Window window) =>
        window.GetVisualDescendants().OfType<Control>()
            .Where(control => control.Focusable && control.IsEffectivelyVisible && control.IsEffectivelyEnabled && KeyboardNavigation.GetIsTabStop(control))
            .Where(control => control is not ListBoxItem { IsFocused: false })
            .Where(control => ControlAutomationPeer.CreatePeerForElement(control).GetName() is not { Length: > 0 } name || name.StartsWith("KEL."))
            .Select(control => $"{control.GetType().Name} {string.Join(' ', control.Classes)} in {control.DataContext?.GetType().Name}");

    /// <summary>Against the part of its ground that is nearest to them.</summary>
    private static double Contrast(Button button)
    {
        var letters = Light(((ISolidColorBrush)button.Foreground!).Color);
        // The brighter of the two goes above the line, so the ratio is at least 1, and white on
        // black gives 1.05 / 0.05 = 21. The least ratio counts, so a gradient is judged by its
        // worst stop.
        return Grounds(button).Select(ground => Light(ground)).Min(ground => (Math.Max(letters, ground) + 0.05) / (Math.Min(letters, ground) + 0.05));
    }

    /// <summary>Glass and what has no ground of its own lies on the window's.</summary>
    private static IEnumerable<Color> Grounds(Button button) => button.Background switch
    {
        IGradientBrush gradient => gradient.GradientStops.Select(stop => stop.Color),
        ISolidColorBrush { Color.A: 255 } plain => [plain.Color],
        _ => [((ISolidColorBrush)Look.Brush("Ink")).Color]
    };

    /// <summary>How bright a colour is to the eye, from 0 to 1.</summary>
    private static double Light(Color colour) => 0.2126 * Linear(colour.R) + 0.7152 * Linear(colour.G) + 0.0722 * Linear(colour.B);

    /// <summary>
    /// Undoes the sRGB curve, which is straight for dark parts and a power above: 10 is a share of
    /// 0.039 and gives 0.003, while 255 gives 1.
    /// </summary>
    private static double Linear(byte part) => part / 255.0 is var share && share <= 0.04045 ? share / 12.92 : Math.Pow((share + 0.055) / 1.055, 2.4);
}
