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

    public Strip() => AddHandler(RequestBringIntoViewEvent, (_, e) =>
    {
        if (e.TargetObject is { } target && Content is Control row && target.TransformToVisual(row) is { } place)
            KeepFromEdges(e.TargetRect.TransformToAABB(place).Translate(new Vector(row.Margin.Left, 0)));
        // What has come into sight sideways, the page may still have to find.
        e.Handled = false;
    }, handledEventsToo: true);

    /// <summary>What has just come into sight at an edge would lie where the row fades out.</summary>
    private void KeepFromEdges(Rect target)
    {
        var fade = Edges.GetFade(this);
        var x = Math.Max(Math.Min(Offset.X, target.X - fade), target.Right + fade - Viewport.Width);
        Offset = new Vector(Math.Clamp(x, 0, Math.Max(Extent.Width - Viewport.Width, 0)), 0);
    }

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
