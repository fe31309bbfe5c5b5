/*
 * Carries a text and two commands for a template to show and bind to. The class runs neither
 * command and does not change the text by itself: a step is whatever the bound command does, and
 * the new choice has to be set into Text from outside.
 */
using System.Windows.Input;
using Avalonia;
using Avalonia.Controls.Primitives;

namespace KEL.Desktop;

/// <summary>One choice at a time, with an arrow to either side.</summary>
public class Stepper : TemplatedControl
{
    public static readonly StyledProperty<string?> TextProperty = AvaloniaProperty.Register<Stepper, string?>(nameof(Text));
    public static readonly StyledProperty<ICommand?> PreviousProperty = AvaloniaProperty.Register<Stepper, ICommand?>(nameof(Previous));
    public static readonly StyledProperty<ICommand?> NextProperty = AvaloniaProperty.Register<Stepper, ICommand?>(nameof(Next));

    public string? Text { get => GetValue(TextProperty); set => SetValue(TextProperty, value); }
    public ICommand? Previous { get => GetValue(PreviousProperty); set => SetValue(PreviousProperty, value); }
    public ICommand? Next { get => GetValue(NextProperty); set => SetValue(NextProperty, value); }
}
