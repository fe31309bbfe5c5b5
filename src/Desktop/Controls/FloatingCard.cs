/*
 * Takes no room in its parent's layout and places its child near the bottom of the column that
 * Column.In gives. Dragging changes lift, and the next arrange turns that into a position within
 * the column.
 */
namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;

/// <summary>A card over the game, which the player can move out of the way, up and down.</summary>
public sealed class FloatingCard : Decorator
{
    private const double Side = 12, Rest = 88, Edge = 8;

    private double lift, grip;

    protected override Size MeasureOverride(Size room)
    {
        Child?.Measure(new Size(Math.Max(0, Column.In(room).Width - 2 * Side), double.PositiveInfinity));
        // The size asked for is zero, so the card pushes nothing aside.
        return default;
    }

    protected override Size ArrangeOverride(Size size)
    {
        if (Child is null)
            return size;
        var (place, height) = (Column.In(size), Child.DesiredSize.Height);
        // In a column 800 high a card of 200 may stand 8 to 592 above the bottom. One too tall
        // stays at 8 and juts out above.
        var bottom = Math.Clamp(Rest + lift, Edge, Math.Max(Edge, place.Height - height - Edge));
        Child.Arrange(new Rect(place.Left + Side, place.Bottom - bottom - height, place.Width - 2 * Side, height));
        return size;
    }

    protected override void OnPointerPressed(PointerPressedEventArgs e)
    {
        base.OnPointerPressed(e);
        if (e.Handled)
            return;
        e.Pointer.Capture(this);
        e.Handled = true;
        // Pressed at 500 with no lift, then moved to 450, the card is lifted by 50.
        grip = e.GetPosition(this).Y + lift;
    }

    protected override void OnPointerMoved(PointerEventArgs e)
    {
        base.OnPointerMoved(e);
        if (e.Pointer.Captured != this)
            return;
        lift = grip - e.GetPosition(this).Y;
        InvalidateArrange();
    }
}
