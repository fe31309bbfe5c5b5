using System.Windows.Input;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Metadata;
using Avalonia.Input;

namespace KEL.Desktop;

/// <summary>
/// A message or question; its buttons stand side by side, the one that acts right. One that would fill nearly the whole
/// window is a page instead.
/// </summary>
[PseudoClasses(":page")]
public class DialogCard : ContentControl
{
    private const double MostOfWindow = 0.8;

    public static readonly StyledProperty<string?> TitleProperty = AvaloniaProperty.Register<DialogCard, string?>(nameof(Title));
    public static readonly StyledProperty<string?> TextProperty = AvaloniaProperty.Register<DialogCard, string?>(nameof(Text));
    public static readonly StyledProperty<object?> ButtonsProperty = AvaloniaProperty.Register<DialogCard, object?>(nameof(Buttons));
    public static readonly StyledProperty<ICommand?> BackProperty = AvaloniaProperty.Register<DialogCard, ICommand?>(nameof(Back));

    /// <summary>Tab stays in it, wherever it stands.</summary>
    static DialogCard() => KeyboardNavigation.TabNavigationProperty.OverrideDefaultValue<DialogCard>(KeyboardNavigationMode.Cycle);

    public string? Title { get => GetValue(TitleProperty); set => SetValue(TitleProperty, value); }
    public string? Text { get => GetValue(TextProperty); set => SetValue(TextProperty, value); }
    public object? Buttons { get => GetValue(ButtonsProperty); set => SetValue(ButtonsProperty, value); }

    /// <summary>What Escape does where no button says it.</summary>
    public ICommand? Back { get => GetValue(BackProperty); set => SetValue(BackProperty, value); }

    protected override Size MeasureOverride(Size room)
    {
        if (Classes.Contains("ofPage") && !PseudoClasses.Contains(":page") && TopLevel.GetTopLevel(this) is { ClientSize: { Height: > 0 } window })
            PseudoClasses.Set(":page", base.MeasureOverride(room.WithHeight(double.PositiveInfinity)).Height > Column.RoomIn(window).Height / Column.GetScale(this) * MostOfWindow);
        return base.MeasureOverride(room);
    }
}
