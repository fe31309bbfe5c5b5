using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Input;
using Avalonia.Interactivity;

namespace KEL.Desktop;

/// <summary>A row that scrolls sideways, also by an ordinary mouse wheel, or pulled by the mouse. It fades out where it goes on.</summary>
public class Strip : ScrollViewer
{
    /// <summary>From how far on a press is a pull, and presses nothing.</summary>
    private const double Pull = 12;

    /// <summary>Where the mouse went down, and how far the row was then.</summary>
    private (double Place, double Offset)? held;

    // Defaults, so that a wide window may lay out the whole row otherwise.
    static Strip()
    {
        HorizontalScrollBarVisibilityProperty.OverrideDefaultValue<Strip>(ScrollBarVisibility.Hidden);
        VerticalScrollBarVisibilityProperty.OverrideDefaultValue<Strip>(ScrollBarVisibility.Disabled);
    }

    public Strip()
    {
        AddHandler(RequestBringIntoViewEvent, (_, e) =>
        {
            if (e.TargetObject is { } target && Content is Control row && target.TransformToVisual(row) is { } place)
                KeepFromEdges(e.TargetRect.TransformToAABB(place).Translate(new Vector(row.Margin.Left, 0)));
            // What has come into sight sideways, the page may still have to find.
            e.Handled = false;
        }, handledEventsToo: true);
        AddHandler(PointerPressedEvent, Hold, RoutingStrategies.Tunnel);
    }

    /// <summary>What has just come into sight at an edge would lie where the row fades out.</summary>
    private void KeepFromEdges(Rect target)
    {
        var fade = Edges.GetFade(this);
        var x = Math.Max(Math.Min(Offset.X, target.X - fade), target.Right + fade - Viewport.Width);
        Offset = new Vector(Math.Clamp(x, 0, Math.Max(Extent.Width - Viewport.Width, 0)), 0);
    }

    protected override Type StyleKeyOverride => typeof(ScrollViewer);

    /// <summary>On the press's way down: a button in the row takes it for itself.</summary>
    private void Hold(object? sender, PointerPressedEventArgs e) =>
        held = e.Pointer.Type == PointerType.Mouse && e.GetCurrentPoint(this).Properties.IsLeftButtonPressed ? (e.GetPosition(this).X, Offset.X) : null;

    protected override void OnPointerMoved(PointerEventArgs e)
    {
        base.OnPointerMoved(e);
        var room = Extent.Width - Viewport.Width;
        if (held is not { } from || room <= 0 || !e.GetCurrentPoint(this).Properties.IsLeftButtonPressed
            || e.GetPosition(this).X - from.Place is var way && e.Pointer.Captured != this && Math.Abs(way) < Pull)
        {
            return;
        }
        e.Pointer.Capture(this);
        Offset = new Vector(Math.Clamp(from.Offset - way, 0, room), 0);
    }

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
