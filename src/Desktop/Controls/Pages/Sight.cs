/*
 * Reports to its binding source whether it is attached to the visual tree: true on attaching,
 * false on detaching. Merely hiding it or a parent through IsVisible changes nothing here.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Data;

namespace KEL.Desktop;

/// <summary>Tells a screen whether it is shown: <c>IsSeen="{Binding ..., Mode=OneWayToSource}"</c>.</summary>
public class Sight : Control
{
    /// <summary>
    /// The value flows from here to the source by default, so a binding that names no mode doesn't
    /// write into the control.
    /// </summary>
    public static readonly StyledProperty<bool> IsSeenProperty = AvaloniaProperty.Register<Sight, bool>(nameof(IsSeen),
        defaultBindingMode: BindingMode.OneWayToSource);

    public bool IsSeen { get => GetValue(IsSeenProperty); set => SetValue(IsSeenProperty, value); }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        IsSeen = true;
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        IsSeen = false;
    }
}
