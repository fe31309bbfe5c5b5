/*
 * Records pointer strokes into a Signature and draws them together with a pen. Press and move hand
 * points to the signature, whose Changed list calls for a redraw, and Render reads the strokes
 * back from it. Points are kept as shares of the control's width on both axes, so a signature
 * keeps its proportions at another size. PlaceOf and PointOf convert between the two and have to
 * stay each other's inverse.
 */
using System.Numerics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Media;
using Avalonia.Media.Immutable;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>Where a contract is signed: the pointer is the pen, and what lies behind doesn't scroll meanwhile.</summary>
public sealed class SignaturePad : Control
{
    public static readonly StyledProperty<Signature?> OfProperty = AvaloniaProperty.Register<SignaturePad, Signature?>(nameof(Of));

    /// <summary>How thick the pen writes, as a share of the sheet's width.</summary>
    private const double Nib = 0.018;

    /// <summary>How long the pen is, as a share of the sheet's width, and where it waits for the first stroke.</summary>
    private const double PenLength = 0.62;
    /// <summary>
    /// In shares of the width on both axes, like the points of a stroke.
    /// </summary>
    private static readonly Vector2 waiting = new(0.08f, 0.38f);

    /// <summary>The pen with its tip at the origin, 100 long and pointing to the right.</summary>
    private static readonly (Geometry Shape, IBrush Brush)[] pen =
    [
        (Geometry.Parse("M0 0L12 -3.2V3.2Z"), new ImmutableSolidColorBrush(Color.Parse("#E9C27A"))),
        (Geometry.Parse("M12 -3.4L26 -5.4V5.4L12 3.4Z"), new ImmutableSolidColorBrush(Color.Parse("#2A1A24"))),
        (Geometry.Parse("M26 -5.8H94Q96 -5.8 96 -3.8V3.8Q96 5.8 94 5.8H26Z"), new ImmutableLinearGradientBrush(
            [new(0, Color.Parse("#FF8FB4")), new(0.45, Color.Parse("#FF4F86")), new(1, Color.Parse("#A82357"))],
            startPoint: RelativePoint.TopLeft, endPoint: new RelativePoint(0, 1, RelativeUnit.Relative))),
        (Geometry.Parse("M52 -6.1H55.5V6.1H52ZM95 -4.8H100Q102 -4.8 102 -2.8V2.8Q102 4.8 100 4.8H95Z"), new ImmutableSolidColorBrush(Color.Parse("#F2C36B"))),
    ];

    /// <summary>
    /// Dark in the middle and fully clear at the rim, so the ellipse has no visible edge.
    /// </summary>
    private static readonly IBrush shadow = new ImmutableRadialGradientBrush([new(0, new Color(110, 42, 19, 15)),
        new(0.6, new Color(50, 42, 19, 15)), new(1, new Color(0, 42, 19, 15))], radius: 0.5);

    public Signature? Of { get => GetValue(OfProperty); set => SetValue(OfProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != OfProperty)
            return;
        (change.OldValue as Signature)?.Changed.Remove(InvalidateVisual);
        // The old signature has let go of this control just before; otherwise it would go on
        // redrawing a pad that no longer shows it.
        Of?.Changed.Add(InvalidateVisual);
        InvalidateVisual();
    }

    protected override void OnPointerPressed(PointerPressedEventArgs e)
    {
        base.OnPointerPressed(e);
        // With the pointer captured a stroke goes on when it leaves the sheet, and OnPointerMoved
        // can tell by the capture that the pen is down.
        e.Pointer.Capture(this);
        // Keeps a scroll gesture around the pad from taking the pointer over in the middle of a
        // stroke.
        e.PreventGestureRecognition();
        e.Handled = true;
        Loop.Call(() => Of?.Begin(PlaceOf(e)));
    }

    protected override void OnPointerMoved(PointerEventArgs e)
    {
        base.OnPointerMoved(e);
        if (e.Pointer.Captured == this)
            Loop.Call(() => Of?.Draw(PlaceOf(e)));
    }

    protected override void OnPointerReleased(PointerReleasedEventArgs e)
    {
        base.OnPointerReleased(e);
        // Ends the drawing: later moves no longer find the pointer captured here.
        e.Pointer.Capture(null);
    }

    public override void Render(DrawingContext context)
    {
        // Without a ground the pointer would fall through.
        context.FillRectangle(Brushes.Transparent, new Rect(Bounds.Size));
        // The width grows with the sheet, as the points do: 300 wide gives a line of 5.4.
        var ink = new Pen(Look.Brush("Pen"), Bounds.Width * Nib, lineCap: PenLineCap.Round, lineJoin: PenLineJoin.Round);
        foreach (var stroke in Of?.Strokes ?? [])
        {
            var shape = new StreamGeometry();
            using (var line = shape.Open())
            {
                line.BeginFigure(PointOf(stroke[0]), isFilled: false);
                // A stroke of one point gets a line to itself, which the round caps show as a dot.
                // In longer ones the first point already began the figure. A stroke needs at least
                // one point.
                foreach (var place in stroke.Count == 1 ? stroke : stroke.Skip(1))
                    line.LineTo(PointOf(place));
                line.EndFigure(false);
            }
            context.DrawGeometry(null, ink, shape);
        }
        // The tip rests on the last point of the last stroke, also after the pointer is released.
        DrawPen(context, PointOf(Of is { IsEmpty: false } ? Of.Strokes[^1][^1] : waiting));
    }

    private void DrawPen(DrawingContext context, Point tip)
    {
        // Brings the 100 units of the shapes to the pen's length: on a sheet 300 wide the scale is
        // 1.86 and the pen 186 long.
        var size = Matrix.CreateScale(Bounds.Width * PenLength / 100, Bounds.Width * PenLength / 100);
        // Scaling and turning come before the move, so both happen around the tip at the origin.
        // Angles are in radians and negative ones raise the far end; the shadow's is flatter than
        // the pen's, so they part away from the tip.
        using (context.PushTransform(size * Matrix.CreateRotation(-0.2) * Matrix.CreateTranslation(tip.X, tip.Y)))
            context.DrawEllipse(shadow, null, new Point(50, 3), 54, 6);
        using (context.PushTransform(size * Matrix.CreateRotation(-0.72) * Matrix.CreateTranslation(tip.X, tip.Y)))
        {
            // Drawn in the order of the array, so the bands of the last entry lie over the barrel.
            foreach (var (shape, brush) in pen)
                context.DrawGeometry(brush, null, shape);
        }
    }

    /// <summary>
    /// Both axes are divided by the width: on a sheet 300 wide, (150, 60) becomes (0.5, 0.2), which
    /// at 600 wide is drawn at (300, 120).
    /// </summary>
    private Vector2 PlaceOf(PointerEventArgs e) => e.GetPosition(this) is var at ? new((float)(at.X / Bounds.Width), (float)(at.Y / Bounds.Width)) : default;

    private Point PointOf(Vector2 place) => new(place.X * Bounds.Width, place.Y * Bounds.Width);
}
