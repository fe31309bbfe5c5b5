namespace KEL.Desktop;

using System.Numerics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Media;
using KEL.Engine;

/// <summary>Where a contract is signed: the pointer is the pen, and what lies behind doesn't scroll meanwhile.</summary>
public sealed class SignaturePad : Control
{
    public static readonly StyledProperty<Signature?> OfProperty = AvaloniaProperty.Register<SignaturePad, Signature?>(nameof(Of));

    /// <summary>How thick the pen writes, as a share of the sheet's width.</summary>
    private const double Nib = 0.018;

    public Signature? Of { get => GetValue(OfProperty); set => SetValue(OfProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != OfProperty)
            return;
        (change.OldValue as Signature)?.Changed.Remove(InvalidateVisual);
        Of?.Changed.Add(InvalidateVisual);
        InvalidateVisual();
    }

    protected override void OnPointerPressed(PointerPressedEventArgs e)
    {
        base.OnPointerPressed(e);
        e.Pointer.Capture(this);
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
        e.Pointer.Capture(null);
    }

    public override void Render(DrawingContext context)
    {
        // Without a ground the pointer would fall through.
        context.FillRectangle(Brushes.Transparent, new Rect(Bounds.Size));
        var pen = new Pen(Look.Brush("Pen"), Bounds.Width * Nib, lineCap: PenLineCap.Round, lineJoin: PenLineJoin.Round);
        foreach (var stroke in Of?.Strokes ?? [])
        {
            var shape = new StreamGeometry();
            using (var line = shape.Open())
            {
                line.BeginFigure(PointOf(stroke[0]), isFilled: false);
                foreach (var place in stroke.Count == 1 ? stroke : stroke.Skip(1))
                    line.LineTo(PointOf(place));
                line.EndFigure(false);
            }
            context.DrawGeometry(null, pen, shape);
        }
    }

    private Vector2 PlaceOf(PointerEventArgs e) => e.GetPosition(this) is var at ? new((float)(at.X / Bounds.Width), (float)(at.Y / Bounds.Width)) : default;

    private Point PointOf(Vector2 place) => new(place.X * Bounds.Width, place.Y * Bounds.Width);
}
