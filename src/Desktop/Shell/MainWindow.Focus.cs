using System.Runtime.CompilerServices;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Input;
using Avalonia.Threading;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>Everything that can be pressed can be reached by keys, and nothing behind what lies on top.</summary>
public sealed partial class MainWindow
{
    /// <summary>What had the keys on each screen and card: they come back to it when nothing lies above any more.</summary>
    private readonly ConditionalWeakTable<Control, Control> held = [];

    /// <summary>The same by what is shown: a page that a dialog lay over comes back with a new view.</summary>
    private readonly ConditionalWeakTable<object, Stop> stops = [];

    private sealed record Stop(int Index, int Count);

    /// <summary>What the player has gone to by keys.</summary>
    private object? chosen;

    /// <summary>The card or the screen that nothing covers.</summary>
    private Control? Top()
    {
        var top = this.GetVisualDescendants().OfType<Control>()
            .LastOrDefault(part => part is DialogCard or Slot { Children: [.., { IsVisible: true }] } && part.IsEffectivelyVisible);
        // What home has on the stage belongs to it.
        return top is not Slot slot ? top : slot.Model is HomeScreen ? (Control)Content! : slot.Children[^1];
    }

    /// <summary>Lets a card or a screen hold the keys until something on it is chosen. It is no stop of its own.</summary>
    internal static void Hold(Control top)
    {
        top.Focusable = true;
        top.FocusAdorner = null;
        KeyboardNavigation.SetIsTabStop(top, false);
        top.Focus();
    }

    /// <summary>Who is asked for a name or a price types it at once, in place of the proposed one.</summary>
    private static void TakeWords(Control card)
    {
        if (card.GetVisualDescendants().OfType<TextBox>().FirstOrDefault(field => field is { IsEffectivelyVisible: true, AcceptsReturn: false }) is not { } field)
            return;
        field.Focus();
        field.SelectAll();
    }

    private void RememberFocus(object? sender, FocusChangedEventArgs e)
    {
        chosen = e.NavigationMethod is NavigationMethod.Tab or NavigationMethod.Directional ? e.Source : null;
        if (e.Source is not Control focused || Top() is not { } top || top == focused || !top.IsVisualAncestorOf(focused))
            return;
        held.AddOrUpdate(top, focused);
        if (top.DataContext is { } shown && Stops(top) is var all)
            stops.AddOrUpdate(shown, new Stop(Array.IndexOf(all, focused), all.Length));
        if (e.NavigationMethod is NavigationMethod.Tab or NavigationMethod.Directional)
            focused.BringIntoView(new Rect(focused.Bounds.Size).Inflate(new Thickness(0, TabStart.Dim)));
    }

    /// <summary>Keys belong to what lies on top, also when the control that had them is gone. Tab or an arrow enters it.</summary>
    private void FocusTop(object? sender, KeyEventArgs e)
    {
        if (Top() is not { } top)
            return;
        var isPress = e.Key is Key.Enter or Key.Space;
        if (FocusManager.GetFocusedElement() is Control { IsEffectivelyVisible: true } focused && (top.IsVisualAncestorOf(focused) || IsInOpenList(focused)))
        {
            // A mouse has left the keys there, or a message has given them back: by now it may be the next one, at another price.
            e.Handled = isPress && focused != chosen && focused is Button button && Extra.Binds(button);
            return;
        }
        Hold(top);
        if (isPress)
        {
            // The key is on its way to a control behind, which would be pressed.
            e.Handled = true;
            // Whoever has just pressed something for the last time hasn't said yes to what the page is for.
            var isGreyed = held.TryGetValue(top, out var last) && last is { IsEffectivelyVisible: true, IsEffectivelyEnabled: false };
            if (e.Key == Key.Enter && e.Source is not ListBoxItem && !isGreyed)
                PressNearest();
        }
        else if (e is { Key: Key.Tab, KeyModifiers: KeyModifiers.Shift })
        {
            // Back from the first stop lies the page's foot, with what the page is for: the toolkit goes there.
            FocusFirst(top);
        }
        else if (e.Key == Key.Tab || WayOf(e.Key) is not null)
        {
            e.Handled = GiveBack(top) || FocusFirst(top);
        }
    }

    private static bool FocusFirst(Control top) => Avalonia.Input.FocusManager.FindFirstFocusableElement(top)?.Focus(NavigationMethod.Tab) == true;

    /// <summary>Whoever has answered a card by a key goes on by keys where they were.</summary>
    private void GiveKeys(Control top, DialogCard? left) => Dispatcher.UIThread.Post(() =>
    {
        if (left?.DataContext is MessagePopup and not QuestionPopup && Missing(top) is { } field)
            field.Focus();
        else if (left is not null && isByKeys && GiveBack(top))
            chosen = null;
        else if (top is DialogCard)
            TakeWords(top);
    }, DispatcherPriority.Loaded);

    /// <summary>The empty field that a message has just spoken of: the page's own button had been pressed. A search may stay empty.</summary>
    private TextBox? Missing(Control page) => held.TryGetValue(page, out var last) && last is Button && last.Classes.Contains("main")
        ? page.GetVisualDescendants().OfType<TextBox>()
            .FirstOrDefault(field => field is { IsEffectivelyVisible: true, Text: null or "" } and not InputBox { Input.IsOptional: true } && !IsSearch(field))
        : null;

    /// <summary>What had the keys before something lay above has them again, so that Enter opens it once more.</summary>
    private bool GiveBack(Control top)
    {
        if ((held.TryGetValue(top, out var last) ? last : SameStop(top)) is not { IsEffectivelyVisible: true } stop || !top.IsVisualAncestorOf(stop))
            return false;
        var open = stop.IsEffectivelyEnabled ? stop : Beside(stop, Stops(top));
        return open?.Focus(NavigationMethod.Tab) == true;
    }

    /// <summary>What can't be pressed any more leaves the keys to its neighbour: minus to plus.</summary>
    private static Control? Beside(Control greyed, Control[] stops) => stops.Where(stop => stop.IsEffectivelyEnabled)
        .MinBy(stop => (stop.Parent != greyed.Parent, Math.Abs(Array.IndexOf(stops, stop) - Array.IndexOf(stops, greyed))));

    private Control? SameStop(Control top) => top.DataContext is { } shown && stops.TryGetValue(shown, out var stop)
        && Stops(top) is var all && all.Length == stop.Count ? all.ElementAtOrDefault(stop.Index) : null;

    private static Control[] Stops(Control top) => [.. top.GetVisualDescendants().OfType<Control>().Where(part => part.Focusable && part.IsEffectivelyVisible)];

    private static bool IsInOpenList(Control focused) => focused.FindAncestorOfType<OverlayPopupHost>() is not null;

    /// <summary>Arrows go to the nearest neighbour, but not out of a list that is open.</summary>
    private void WalkByArrow(object? sender, KeyEventArgs e)
    {
        if (WayOf(e.Key) is { } way && Top() is { } top && !(e.Source is Control source && IsInOpenList(source)))
            e.Handled = FocusManager.FindNextElement(way, new FindNextElementOptions { SearchRoot = top })?.Focus(NavigationMethod.Directional) == true;
    }

    private static NavigationDirection? WayOf(Key key) => key switch
    {
        Key.Up => NavigationDirection.Up,
        Key.Down => NavigationDirection.Down,
        Key.Left => NavigationDirection.Left,
        Key.Right => NavigationDirection.Right,
        _ => null,
    };
}
