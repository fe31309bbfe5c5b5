using System.Runtime.CompilerServices;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;

namespace KEL.Desktop;

/// <summary>
/// A name or a price that the game proposes. The press that leads into its field selects it, so that what is typed takes its place; the
/// next one sets the caret. In what the player has typed the first one does.
/// </summary>
internal static class ProposedText
{
    /// <summary>By the very text, not by its field: a page that comes back has new fields for it.</summary>
    private static readonly ConditionalWeakTable<string, object> typed = [];

    /// <summary>The field that has the keys since the press that hasn't ended yet.</summary>
    private static TextBox? entered;

    public static void Give()
    {
        TextBox.TextProperty.Changed.AddClassHandler<TextBox>((field, _) =>
        {
            if (field is { IsFocused: true, Text: { } text })
                typed.AddOrUpdate(text, typed);
        });
        InputElement.GotFocusEvent.AddClassHandler<TextBox>((field, e) => entered = e.NavigationMethod == NavigationMethod.Pointer && e.Source == field ? field : null);
        InputElement.PointerReleasedEvent.AddClassHandler<TextBox>(Select, RoutingStrategies.Bubble, handledEventsToo: true);
    }

    /// <summary>Only now: a hand that trembles while it presses would change the selection. Who draws over a part of the text wants that part.</summary>
    private static void Select(TextBox field, PointerReleasedEventArgs e)
    {
        if (field == entered && field is { AcceptsReturn: false, Text: { } text } && !field.Classes.Contains("long")
            && field.SelectionStart == field.SelectionEnd && !typed.TryGetValue(text, out _))
        {
            field.SelectAll();
        }
        entered = null;
    }
}
