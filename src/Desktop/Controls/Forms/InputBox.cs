/*
 * Ties a TextBox to a UiInput. Setting Input binds text, length and enabled state; focus is
 * reported back to it, typed text passes through its filter before the base class inserts it, and
 * Enter submits it.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Data;
using Avalonia.Input;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>The text box of a legacy input element: its filter judges what is typed, Enter submits.</summary>
public class InputBox : TextBox
{
    public static readonly StyledProperty<UiInput?> InputProperty = AvaloniaProperty.Register<InputBox, UiInput?>(nameof(Input));

    /// <summary>A field that is left puts its caret back, and would scroll the page to itself from under the pointer.</summary>
    public InputBox() => AddHandler(RequestBringIntoViewEvent, (_, e) => e.Handled |= !IsFocused && e.TargetObject != this);

    public UiInput? Input { get => GetValue(InputProperty); set => SetValue(InputProperty, value); }

    protected override Type StyleKeyOverride => typeof(TextBox);

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == InputProperty && Input is { } input)
        {
            // Two ways, so that typing reaches the input and a text set there shows here.
            Bind(TextProperty, new Binding(nameof(UiInput.Text)) { Source = input, Mode = BindingMode.TwoWay });
            Bind(MaxLengthProperty, new Binding(nameof(UiInput.MaxLength)) { Source = input });
            Bind(IsEnabledProperty, new Binding(nameof(UiInput.Enabled)) { Source = input });
            // Read once when the input is set, unlike the bound properties, which follow later
            // changes.
            if (input.IsSecret)
                PasswordChar = '•';
            if (input.Placeholder != "")
                Bind(PlaceholderTextProperty, new Binding(nameof(UiInput.Placeholder)) { Source = input });
        }
        else if (change.Property == IsFocusedProperty)
        {
            // Told on gaining and on losing focus alike; without an input nothing is told.
            Input?.IsFocused = IsFocused;
            if (!IsFocused)
                CaretIndex = 0;  // a long name is read from its start
        }
    }

    protected override void OnTextInput(TextInputEventArgs e)
    {
        // Without a filter the typed text goes to the base class as it came.
        if (Input is { Filter: not null } input && e.Text is { } typed)
        {
            // Each character is judged against the text as it would stand with those already
            // allowed. Typing "xy" between a and b judges x at 1 in "ab"; if x passes, y is judged
            // at 2 in "axb".
            var (before, at, allowed) = (Text ?? "", Math.Min(SelectionStart, SelectionEnd), "");
            foreach (var character in typed.Characters())
                allowed += input.Judge(before.Insert(at, allowed), at + allowed.Length, character);
            // The base class inserts what stands in the event, so the filtered text has to be put
            // there before it is called.
            e.Text = allowed;
        }
        base.OnTextInput(e);
    }

    protected override void OnKeyDown(KeyEventArgs e)
    {
        base.OnKeyDown(e);
        // In a field of several lines Enter makes a new line and submits nothing.
        if (e.Key == Key.Enter && !AcceptsReturn)
            Input?.Submit();
    }
}
