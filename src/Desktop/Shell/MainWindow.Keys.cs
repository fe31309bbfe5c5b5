using Avalonia.Automation.Peers;
using Avalonia.Automation.Provider;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>What Enter, Escape and other keys do, wherever the focus is.</summary>
public sealed partial class MainWindow
{
    private void HearKeys()
    {
        AddHandler(KeyDownEvent, CloseByKey, RoutingStrategies.Tunnel);
        HearDevelopers();
        AddHandler(KeyDownEvent, FocusTop, RoutingStrategies.Tunnel);
        AddHandler(GotFocusEvent, RememberFocus, RoutingStrategies.Bubble, handledEventsToo: true);
        AddHandler(KeyDownEvent, WalkByArrow, RoutingStrategies.Bubble);
        AddHandler(KeyDownEvent, ScrollByKey, RoutingStrategies.Bubble);
        AddHandler(KeyDownEvent, AnswerByKey, RoutingStrategies.Bubble, handledEventsToo: true);
        AddHandler(PointerReleasedEvent, GoBackByMouse, RoutingStrategies.Tunnel);
    }

    /// <summary>Ctrl+Q, and Cmd+Q.</summary>
    private void CloseByKey(object? sender, KeyEventArgs e)
    {
        if (e.Key != Key.Q || e.KeyModifiers is not (KeyModifiers.Control or KeyModifiers.Meta))
            return;
        e.Handled = true;
        Close();
    }

    /// <summary>What can only be read takes no focus, and would never come into sight.</summary>
    private void ScrollByKey(object? sender, KeyEventArgs e)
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

    /// <summary>
    /// Escape and Enter press the way back and the answer, or the main action, of whatever lies on top, and of nothing behind it.
    /// A search is left before its page, and so is a word that is typed there: some end it by Escape. Longer texts are asked about.
    /// </summary>
    private void AnswerByKey(object? sender, KeyEventArgs e)
    {
        // A list takes Enter for itself, though its row was chosen long ago. One that opens needs it.
        if (e.Key is not (Key.Escape or Key.Enter) || e.KeyModifiers == KeyModifiers.Alt || e.Handled && e.Source is ComboBoxItem or not ListBoxItem)
            return;
        e.Handled = true;
        if (e.Key == Key.Enter && e.Source is InputBox field && GoToEmptyField(field))
            return;
        if (e.Key == Key.Enter)
            PressNearest(e.Source as TextBox);
        else if (e.Source is TextBox { Text.Length: > 0 } search && IsSearch(search))
            search.Clear();
        else if (e.Source is TextBox { Text.Length: > 0, AcceptsReturn: false } && Top() is { } top and not DialogCard)
            Hold(top);
        else
            GoBack();
    }

    /// <summary>Whoever has typed a name goes on to the next field that is still empty.</summary>
    private static bool GoToEmptyField(InputBox typed) => typed.Text?.Length > 0 && typed.FindAncestorOfType<Page>()?.GetVisualDescendants().OfType<InputBox>()
        .SkipWhile(field => field != typed).FirstOrDefault(field => field is { IsEffectivelyVisible: true, Text: null or "" }) is { } next && next.Focus();

    private static bool IsSearch(TextBox field) => Extra.GetGlyph(field) == "magnifying-glass";

    /// <returns>Whether there is a way back.</returns>
    private bool GoBack()
    {
        var top = Top();
        if (Buttons(top).FirstOrDefault(button => button.IsCancel) is { } cancel)
            Click(cancel);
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

    /// <param name="field">Where Enter only ends a name or a search, unless the field has an answer of its own, or the view has named one. After a name a second Enter leads on.</param>
    private void PressNearest(TextBox? field = null)
    {
        var top = Top();
        if (Nearest(top, field) is { } button)
            Click(button);
        else if (field is not null && top is not (null or DialogCard) && !IsSearch(field))
            Hold(top);
    }

    /// <summary>What Enter presses where nothing else was chosen. What binds the player is never near.</summary>
    private Button? Nearest(Control? top, TextBox? field)
    {
        if (FocusManager.GetFocusedElement() is ListBoxItem row && Buttons(row) is [var ofRow, ..])
            return ofRow;
        var buttons = Buttons(top is null ? null : FrontPage(top) ?? top);
        if (Buttons(field).Concat(buttons).FirstOrDefault(button => button.IsDefault) is { } answer)
            return answer;
        if (top is DialogCard && buttons is [var only])
            return only;
        return field is null ? buttons.LastOrDefault(button => button.Classes.Contains("main") && !Extra.Binds(button)) : null;
    }

    private static void Click(Button button) => ((IInvokeProvider)ControlAutomationPeer.CreatePeerForElement(button)).Invoke();

    /// <summary>A mouse's own button for the way back.</summary>
    private void GoBackByMouse(object? sender, PointerReleasedEventArgs e)
    {
        if (e.InitialPressMouseButton != MouseButton.XButton1)
            return;
        e.Handled = true;
        GoBack();
    }

    private static Button[] Buttons(Control? part) =>
        [.. part?.GetVisualDescendants().OfType<Button>().Where(button => button.IsEffectivelyVisible && button.IsEffectivelyEnabled) ?? []];
}
