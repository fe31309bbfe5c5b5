/*
 * Paints placeholder rows, each with a square, two lines of text and two short bars at the right.
 * One brush is made for each rendering and shared by all shapes, so the light crosses them as a
 * single band. Moving Light only repaints.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>Rows in the shape of what is being loaded, fading downward, with a light that passes over them.</summary>
public class LoadingRows : Control
{
    private const double RowHeight = 58;
    /// <summary>
    /// Shares of the text width, repeated from the first when there are more rows.
    /// </summary>
    private static readonly double[] widths = [0.56, 0.42, 0.62, 0.47];

    public static readonly StyledProperty<int> CountProperty = AvaloniaProperty.Register<LoadingRows, int>(nameof(Count), 4);

    /// <summary>Where the light stands, 0 to 1 across the control; the theme moves it.</summary>
    public static readonly StyledProperty<double> LightProperty = AvaloniaProperty.Register<LoadingRows, double>(nameof(Light), 0.3);

    static LoadingRows() => AffectsRender<LoadingRows>(CountProperty, LightProperty);

    public int Count { get => GetValue(CountProperty); set => SetValue(CountProperty, value); }
    public double Light { get => GetValue(LightProperty); set => SetValue(LightProperty, value); }

    /// <summary>
    /// A desired size must be finite, so an unlimited width becomes 300.
    /// </summary>
    protected override Size MeasureOverride(Size room) => new(double.IsInfinity(room.Width) ? 300 : room.Width, Count * RowHeight);

    public override void Render(DrawingContext context)
    {
        var width = Bounds.Width;
        // The light's centre runs from -0.3 to 1.3 of the width, so that it enters and leaves
        // beyond the edges.
        var (raised, lit, at) = (Look.Color("Raised"), Color.Parse("#3A3450"), (Light * 1.6 - 0.3) * width);
        // Absolute points place the band in the control; relative ones would start it anew in each
        // shape.
        var brush = new ImmutableLinearGradientBrush([new(0, raised), new(0.5, lit), new(1, raised)],
            startPoint: new(at - 90, 0, RelativeUnit.Absolute), endPoint: new(at + 90, 0, RelativeUnit.Absolute));
        for (var row = 0; row < Count; row++)
        {
            var (y, text) = (row * RowHeight, (width - 60) * widths[row % widths.Length]);
            // Four rows get 1, 0.75, 0.5 and 0.25. The opacity is taken back at the end of each
            // pass, so it does not add up.
            using var fade = context.PushOpacity(1 - (double)row / Count);
            Shape(0, y + 5, 48, 48, 12);
            Shape(60, y + 14, text, 13, 6.5);
            Shape(60, y + 35, text * 0.62, 10, 5);
            Shape(width - 44, y + 14, 44, 13, 6.5);
            Shape(width - 28, y + 35, 28, 10, 5);
        }

        void Shape(double x, double y, double w, double h, double corner) =>
            context.DrawRectangle(brush, null, new RoundedRect(new Rect(x, y, w, h), corner));
    }
}
