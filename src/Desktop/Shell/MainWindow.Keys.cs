using System.Runtime.CompilerServices;
using Avalonia;
using Avalonia.Automation.Peers;
using Avalonia.Automation.Provider;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Input;
using Avalonia.VisualTree;
using KEL.Engine;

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

    /// <summary>Ctrl+Q, and Cmd+Q.</summary>
    private void End(object? sender, KeyEventArgs e)
    {
        if (e.Key != Key.Q || e.KeyModifiers is not (KeyModifiers.Control or KeyModifiers.Meta))
            return;
        e.Handled = true;
        Close();
    }

    private void Remember(object? sender, FocusChangedEventArgs e)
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

    /// <summary>The card or the screen that nothing covers.</summary>
    private Control? Top()
    {
        var top = this.GetVisualDescendants().OfType<Control>()
            .LastOrDefault(part => part is DialogCard or Slot { Children: [.., { IsVisible: true }] } && part.IsEffectivelyVisible);
        // What home has on the stage belongs to it.
        return top is not Slot slot ? top : slot.Model is HomeScreen ? (Control)Content! : slot.Children[^1];
    }

    /// <summary>Keys belong to what lies on top, also when the control that had them is gone. Tab or an arrow enters it.</summary>
    private void FocusTop(object? sender, KeyEventArgs e)
    {
        if (Top() is not { } top)
            return;
        if (FocusManager.GetFocusedElement() is Control { IsEffectivelyVisible: true } focused && (top.IsVisualAncestorOf(focused) || IsInOpenList(focused)))
        {
            // A mouse has left the keys there, or a message has given them back: by now it may be the next one, at another price.
            e.Handled = e.Key is Key.Enter or Key.Space && focused != chosen && focused is Button button && Binds(button);
            return;
        }
        Hold(top);
        // The key is on its way to a control behind, which would be pressed.
        if (e.Key is Key.Enter or Key.Space)
        {
            e.Handled = true;
            // Whoever has just pressed something for the last time hasn't said yes to what the page is for.
            var isGreyed = held.TryGetValue(top, out var last) && last is { IsEffectivelyVisible: true, IsEffectivelyEnabled: false };
            if (e.Key == Key.Enter && e.Source is not ListBoxItem && !isGreyed)
                Act();
            return;
        }
        if (e.Key is not Key.Tab && WayOf(e.Key) is null)
            return;
        // Back from the first stop lies the page's foot, with what the page is for: the toolkit goes there.
        var isBack = e is { Key: Key.Tab, KeyModifiers: KeyModifiers.Shift };
        var isInside = !isBack && GiveBack(top);
        if (!isInside)
            isInside = Avalonia.Input.FocusManager.FindFirstFocusableElement(top)?.Focus(NavigationMethod.Tab) == true;
        e.Handled = isInside && !isBack;
    }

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
    private void Walk(object? sender, KeyEventArgs e)
    {
        if (WayOf(e.Key) is { } way && Top() is { } top && !(e.Source is Control source && IsInOpenList(source)))
            e.Handled = FocusManager.FindNextElement(way, new FindNextElementOptions { SearchRoot = top })?.Focus(NavigationMethod.Directional) == true;
    }

    /// <summary>What can only be read takes no focus, and would never come into sight.</summary>
    private void Turn(object? sender, KeyEventArgs e)
    {
        if (e.Key is not (Key.PageUp or Key.PageDown) || Top()?.GetVisualDescendants().OfType<ScrollViewer>()
            .FirstOrDefault(part => part.IsEffectivelyVisible && part.Extent.Height > part.Viewport.Height) is not { } text)
        {
            return;
        }
        e.Handled = true;
        if (e.Key == Key.PageUp)
            text.PageUp();
        else
            text.PageDown();
    }

    private static NavigationDirection? WayOf(Key key) => key switch
    {
        Key.Up => NavigationDirection.Up,
        Key.Down => NavigationDirection.Down,
        Key.Left => NavigationDirection.Left,
        Key.Right => NavigationDirection.Right,
        _ => null,
    };

    /// <summary>
    /// Escape and Enter press the way back and the answer, or the main action, of whatever lies on top, and of nothing behind it.
    /// A search is left before its page, and so is a word that is typed there: some end it by Escape. Longer texts are asked about.
    /// </summary>
    private void Answer(object? sender, KeyEventArgs e)
    {
        // A list takes Enter for itself, though its row was chosen long ago. One that opens needs it.
        if (e.Key is not (Key.Escape or Key.Enter) || e.KeyModifiers == KeyModifiers.Alt || e.Handled && e.Source is ComboBoxItem or not ListBoxItem)
            return;
        e.Handled = true;
        if (e.Key == Key.Enter && e.Source is InputBox field && GoOn(field))
            return;
        if (e.Key == Key.Enter)
            Act(e.Source as TextBox);
        else if (e.Source is TextBox { Text.Length: > 0 } search && Extra.GetGlyph(search) == "magnifying-glass")
            search.Clear();
        else if (e.Source is TextBox { Text.Length: > 0, AcceptsReturn: false } && Top() is { } top and not DialogCard)
            Hold(top);
        else
            GoBack();
    }

    /// <summary>Whoever has typed a name goes on to the next field that is still empty.</summary>
    private static bool GoOn(InputBox typed) => typed.Text?.Length > 0 && typed.FindAncestorOfType<Page>()?.GetVisualDescendants().OfType<InputBox>()
        .SkipWhile(field => field != typed).FirstOrDefault(field => field is { IsEffectivelyVisible: true, Text: null or "" }) is { } next && next.Focus();

    /// <returns>Whether there is a way back.</returns>
    private bool GoBack()
    {
        var top = Top();
        if (Buttons(top).FirstOrDefault(button => button.IsCancel) is { } cancel)
            Press(cancel);
        else if (top is DialogCard { Back: { } back })
            back.Execute(null);
        else
            return top is not null && LeavePage(top);
        return true;
    }

    private static bool LeavePage(Control within)
    {
        if (FrontPage(within)?.Back is not { } back || !back.CanExecute(null))
            return false;
        back.Execute(null);
        return true;
    }

    /// <summary>A view may hold several pages, one above the other.</summary>
    private static Page? FrontPage(Control within) =>
        within.GetVisualDescendants().Prepend(within).OfType<Page>().LastOrDefault(page => page.IsEffectivelyVisible);

    /// <summary>Presses what lies nearest. What binds the player or has its price on it has to be chosen.</summary>
    /// <param name="field">Where Enter only ends a name or a search, unless the field has an answer of its own, or the view has named one. After a name a second Enter leads on.</param>
    private void Act(TextBox? field = null)
    {
        var top = Top();
        var buttons = Buttons(top is null ? null : FrontPage(top) ?? top);
        if ((ChosenRow() ?? Buttons(field).Concat(buttons).FirstOrDefault(button => button.IsDefault)
            ?? buttons.LastOrDefault(button => field is null && LeadsOn(button) || top is DialogCard && buttons.Length == 1)) is { } answer)
        {
            Press(answer);
        }
        else if (field is not null && top is not (null or DialogCard) && Extra.GetGlyph(field) != "magnifying-glass")
        {
            Hold(top);
        }
    }

    private static bool LeadsOn(Button button) => button.Classes.Contains("main") && !Binds(button);

    private static bool Binds(Button button) => Extra.GetIsPromise(button) || (button.Content as string)?.Contains('$') == true;

    private static void Press(Button button) => ((IInvokeProvider)ControlAutomationPeer.CreatePeerForElement(button)).Invoke();

    /// <summary>A mouse's own button for the way back.</summary>
    private void GoBack(object? sender, PointerReleasedEventArgs e)
    {
        if (e.InitialPressMouseButton != MouseButton.XButton1)
            return;
        e.Handled = true;
        GoBack();
    }

    private Button? ChosenRow() => FocusManager.GetFocusedElement() is ListBoxItem row ? Buttons(row).FirstOrDefault() : null;

    private static Button[] Buttons(Control? part) =>
        [.. part?.GetVisualDescendants().OfType<Button>().Where(button => button.IsEffectivelyVisible && button.IsEffectivelyEnabled) ?? []];
}
