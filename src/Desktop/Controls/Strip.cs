/*
 * Scrolls its content sideways with either wheel direction and masks the edges beyond which there
 * is more. Each change of offset, extent or viewport rebuilds the mask.
 */
namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Input;
using Avalonia.Media;
using Avalonia.Media.Immutable;

/// <summary>A row that scrolls sideways, also by an ordinary mouse wheel. It fades out where it goes on.</summary>
public class Strip : ScrollViewer
{
    private const double Fade = 20;

    /// <summary>
    /// Borrows the ScrollViewer's theme, as a style key of its own would need a separate template.
    /// </summary>
    protected override Type StyleKeyOverride => typeof(ScrollViewer);

    public Strip()
    {
        HorizontalScrollBarVisibility = ScrollBarVisibility.Hidden;
        VerticalScrollBarVisibility = ScrollBarVisibility.Disabled;
    }

    protected override void OnPointerWheelChanged(PointerWheelEventArgs e)
    {
        var room = Extent.Width - Viewport.Width;
        // One notch down, a delta of -1, moves 60 to the right. Content narrower than the view
        // makes room negative, which Clamp would reject as an upper limit.
        var x = Math.Clamp(Offset.X - (e.Delta.X + e.Delta.Y) * 60, 0, Math.Max(room, 0));
        // At an end the event stays unhandled, so an outer scroller can take it.
        if (x == Offset.X)
            return;
        Offset = new Vector(x, 0);
        e.Handled = true;
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == OffsetProperty || change.Property == ExtentProperty || change.Property == ViewportProperty)
            FadeEdges();
    }

    private void FadeEdges()
    {
        // One unit of tolerance keeps rounding from fading an edge already reached.
        var (isBefore, isAfter) = (Offset.X > 1, Offset.X + Viewport.Width < Extent.Width - 1);
        if (!isBefore && !isAfter)
        {
            OpacityMask = null;
            return;
        }
        // Gradient stops are shares of the width: 20 of 400 is 0.05.
        var edge = Fade / Viewport.Width;
        OpacityMask = new ImmutableLinearGradientBrush(
            [
                new(0, isBefore ? Colors.Transparent : Colors.White), new(edge, Colors.White),
                new(1 - edge, Colors.White), new(1, isAfter ? Colors.Transparent : Colors.White),
            ],
            startPoint: RelativePoint.TopLeft, endPoint: new RelativePoint(1, 0, RelativeUnit.Relative));
    }
}
