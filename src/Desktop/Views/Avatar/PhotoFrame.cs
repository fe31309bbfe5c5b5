/*
 * Draws a viewfinder from the control's own Bounds: dark bands outside, lines at the thirds, and
 * the corners last, on top.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>What a camera shows over its picture: white corners, thin lines at the thirds, and less light all around.</summary>
public sealed class PhotoFrame : Control
{
    /// <summary>
    /// Corner is a share of the width; Far is how far the dark reaches beyond each edge.
    /// </summary>
    private const double Corner = 0.1, Far = 4000;

    private static readonly IBrush around = new ImmutableSolidColorBrush(Colors.Black, 0.5);
    private static readonly IPen corners = new ImmutablePen(Brushes.White.ToImmutable(), 5, lineCap: PenLineCap.Round, lineJoin: PenLineJoin.Round);
    private static readonly IPen thirds = new ImmutablePen(new ImmutableSolidColorBrush(Colors.White, 0.28), 1);

    /// <summary>
    /// The bands lie outside the bounds, so clipping would cut them off; the pointer passes through
    /// to what lies beneath.
    /// </summary>
    public PhotoFrame() => (ClipToBounds, IsHitTestVisible) = (false, false);

    public override void Render(DrawingContext context)
    {
        var (width, height) = (Bounds.Width, Bounds.Height);
        context.FillRectangle(around, new Rect(-Far, -Far, width + 2 * Far, Far));
        context.FillRectangle(around, new Rect(-Far, height, width + 2 * Far, Far));
        // The side bands fill only the height between the other two: overlapping, half-black would
        // darken twice.
        context.FillRectangle(around, new Rect(-Far, 0, Far, height));
        context.FillRectangle(around, new Rect(width, 0, Far, height));
        for (var third = 1; third < 3; third++)
        {
            context.DrawLine(thirds, new Point(width * third / 3, 0), new Point(width * third / 3, height));
            context.DrawLine(thirds, new Point(0, height * third / 3), new Point(width, height * third / 3));
        }
        // Taken from the width for both directions, so arms are equally long: 30 each at a width
        // of 300.
        var arm = width * Corner;
        // The signs turn each arm inwards: at the bottom right both are negative, left and up.
        foreach (var (x, y, across, down) in new[] { (0.0, 0.0, arm, arm), (width, 0, -arm, arm), (width, height, -arm, -arm), (0, height, arm, -arm) })
            context.DrawGeometry(null, corners, new PolylineGeometry([new(x + across, y), new(x, y), new(x, y + down)], isFilled: false));
    }
}
