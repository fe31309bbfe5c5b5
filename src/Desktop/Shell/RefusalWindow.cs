/*
 * Shows the given reason on a card in a window of fixed width, with a single button that closes
 * it.
 */
using Avalonia.Controls;
using Avalonia.Layout;

namespace KEL.Desktop;

/// <summary>Says why the game can't start; closing it ends the program.</summary>
public sealed class RefusalWindow : Window
{
    public RefusalWindow(string reason)
    {
        Title = "Backline";
        Icon = Logo.Icon();
        (Width, SizeToContent, CanResize) = (375, SizeToContent.Height, false);
        WindowStartupLocation = WindowStartupLocation.CenterScreen;
        // Enter and Escape both press it, being default and cancel button at once.
        var ok = new Button { Content = "OK", IsDefault = true, IsCancel = true, HorizontalAlignment = HorizontalAlignment.Stretch };
        ok.Click += (_, _) => Close();
        var card = new DialogCard { Text = reason, Buttons = ok };
        Content = card;
        // A binding, not a copy: the window follows the card's background when that changes.
        Bind(BackgroundProperty, card[!BackgroundProperty]);
    }
}
