/*
 * Splits one line of text into a name, a value and a note and puts them into three text blocks.
 * The constructor builds the blocks once; each change of Text only fills them anew, after
 * Converters.Plain has had the text.
 */
using System.Globalization;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>A fact written as "Name: value (note)": the name at the left, the value at the right, the note small below it. Dots may lead from one to the other.</summary>
public class FactLine : DockPanel
{
    public static readonly StyledProperty<string?> TextProperty = AvaloniaProperty.Register<FactLine, string?>(nameof(Text));

    private readonly TextBlock name = new() { Classes = { "lit" }, Margin = new Thickness(0, 2, 0, 0) };
    private readonly TextBlock value = new() { Classes = { "strong" }, TextAlignment = TextAlignment.Right, TextWrapping = TextWrapping.Wrap };
    private readonly TextBlock note = new() { Classes = { "lit" }, TextAlignment = TextAlignment.Right };

    public FactLine()
    {
        SetDock(name, Dock.Left);
        // The stack has to come last, because a DockPanel gives its last child the room that is
        // left.
        Children.AddRange([name, new StackPanel { Margin = new Thickness(12, 0, 0, 0), Children = { value, note } }]);
    }

    public string? Text { get => GetValue(TextProperty); set => SetValue(TextProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != TextProperty)
            return;
        var (name, value) = Split(Converters.Plain.Convert(Text, typeof(string), null, CultureInfo.InvariantCulture) as string ?? "", ":");
        // "Rent: ....120 (weekly)" becomes "Rent", "120" and "weekly": the leading dots go here,
        // the closing bracket below.
        value = value.TrimStart(' ', '.');
        (this.value.Text, var note) = Split(value, " (");
        (this.name.Text, this.note.Text, this.note.IsVisible) = (name, note.TrimEnd(')'), note != "");
    }

    /// <summary>
    /// Cuts at the first mark only. Without one the second part is empty, which hides the note.
    /// </summary>
    private static (string Before, string After) Split(string text, string mark) =>
        text.IndexOf(mark, StringComparison.Ordinal) is >= 0 and var at ? (text[..at], text[(at + mark.Length)..]) : (text, "");
}
