/*
 * Turns a whole row into a switch. A press is remembered in isPressed, and the release that
 * follows flips IsOn, which a two-way binding carries to its source.
 */
using Avalonia;
using Avalonia.Controls.Primitives;
using Avalonia.Data;
using Avalonia.Input;

namespace KEL.Desktop;

/// <summary>A setting that is on or off, with a second line that explains it.</summary>
public class SwitchRow : TemplatedControl
{
    public static readonly StyledProperty<string?> TitleProperty = AvaloniaProperty.Register<SwitchRow, string?>(nameof(Title));
    public static readonly StyledProperty<string?> DetailProperty = AvaloniaProperty.Register<SwitchRow, string?>(nameof(Detail));
    public static readonly StyledProperty<bool> IsOnProperty = AvaloniaProperty.Register<SwitchRow, bool>(nameof(IsOn), defaultBindingMode: BindingMode.TwoWay);

    private bool isPressed;

    public string? Title { get => GetValue(TitleProperty); set => SetValue(TitleProperty, value); }
    public string? Detail { get => GetValue(DetailProperty); set => SetValue(DetailProperty, value); }
    public bool IsOn { get => GetValue(IsOnProperty); set => SetValue(IsOnProperty, value); }

    protected override void OnPointerPressed(PointerPressedEventArgs e)
    {
        base.OnPointerPressed(e);
        isPressed = true;
    }

    /// <summary>The words answer as the switch does, which has dealt with its own presses.</summary>
    protected override void OnPointerReleased(PointerReleasedEventArgs e)
    {
        base.OnPointerReleased(e);
        // The mark is cleared before the checks, so a press that ends in a swipe or outside the
        // row cannot count for a later release.
        var wasPressed = isPressed;
        isPressed = false;
        // The position is relative to this row, so the rectangle starts at 0, 0.
        if (!wasPressed || e.Handled || MainWindow.IsSwipe || e.InitialPressMouseButton != MouseButton.Left || !new Rect(Bounds.Size).Contains(e.GetPosition(this)))
            return;
        // SetCurrentValue changes the value without replacing the binding that feeds IsOn.
        SetCurrentValue(IsOnProperty, !IsOn);
        e.Handled = true;
    }
}
