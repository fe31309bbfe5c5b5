/*
 * Turns sideways dragging into rotation of the view model in its data context. A press captures
 * one pointer as held, moves of that pointer rotate by the distance since the last one, and
 * release or lost capture frees it for the next press.
 */
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>Lies over a figure and turns it: once round from edge to edge. One finger or the mouse, never both.</summary>
public sealed class KELDressingRoomInput : Border
{
    private const double Threshold = 8;

    private IPointer? held;
    private bool isDragging;
    private double start, last;

    /// <summary>
    /// A Border without a background isn't hit by the pointer; a transparent one is.
    /// </summary>
    public KELDressingRoomInput() => Background = Brushes.Transparent;

    protected override void OnPointerPressed(PointerPressedEventArgs e)
    {
        base.OnPointerPressed(e);
        if (held is not null || !e.GetCurrentPoint(this).Properties.IsLeftButtonPressed)
            return;
        e.Pointer.Capture(this);
        (held, isDragging, start) = (e.Pointer, false, e.GetPosition(this).X);
        last = start;
        e.Handled = true;
    }

    protected override void OnPointerMoved(PointerEventArgs e)
    {
        base.OnPointerMoved(e);
        var x = e.GetPosition(this).X;
        // Until it has moved 8 sideways a press turns nothing; once dragging, smaller steps count
        // too.
        if (e.Pointer != held || !isDragging && Math.Abs(x - start) < Threshold)
            return;
        // At a width of 360, moving 10 to the right gives -10 degrees. The lower bound of 1 avoids
        // dividing by a width of 0.
        var degrees = (float)((x - last) * -360 / Math.Max(1, Bounds.Width));
        (isDragging, last, e.Handled) = (true, x, true);
        // While the room is saving it isn't turned, yet last has moved on, so the figure doesn't
        // jump afterwards.
        if (DataContext is KELDressingRoomViewModel { IsSaving: false } room)
            room.Rotate(degrees);
        else if (DataContext is CharacterPreviewViewModel preview)
            preview.Rotate(degrees);
    }

    protected override void OnPointerReleased(PointerReleasedEventArgs e)
    {
        base.OnPointerReleased(e);
        if (e.Pointer != held)
            return;
        // Cleared before the capture is given up, so OnPointerCaptureLost finds nothing left to
        // do.
        held = null;
        e.Pointer.Capture(null);
        e.Handled = true;
    }

    protected override void OnPointerCaptureLost(PointerCaptureLostEventArgs e)
    {
        base.OnPointerCaptureLost(e);
        if (e.Pointer == held)
            held = null;
    }
}
