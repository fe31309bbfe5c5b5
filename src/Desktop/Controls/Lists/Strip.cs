namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Input;

/// <summary>A row that scrolls sideways, also by an ordinary mouse wheel. It fades out where it goes on.</summary>
public class Strip : ScrollViewer
{
    // Defaults, so that a wide window may lay out the whole row otherwise.
    static Strip()
    {
        HorizontalScrollBarVisibilityProperty.OverrideDefaultValue<Strip>(ScrollBarVisibility.Hidden);
        VerticalScrollBarVisibilityProperty.OverrideDefaultValue<Strip>(ScrollBarVisibility.Disabled);
    }

    /// <summary>What it has scrolled into sight sideways, the page may still have to find.</summary>
    public Strip() => AddHandler(RequestBringIntoViewEvent, (_, e) => e.Handled = false, handledEventsToo: true);

    protected override Type StyleKeyOverride => typeof(ScrollViewer);

    protected override void OnPointerWheelChanged(PointerWheelEventArgs e)
    {
        var room = Extent.Width - Viewport.Width;
        var x = Math.Clamp(Offset.X - (e.Delta.X + e.Delta.Y) * 60, 0, Math.Max(room, 0));
        if (x == Offset.X)
            return;
        Offset = new Vector(x, 0);
        e.Handled = true;
    }
}
