/*
 * Paints a LineChart that is first laid out for the control's present size. Render asks the chart
 * for a version that fits, keeps it in laidOut, and draws its lines, then its points, then its
 * labels, so that later ones lie on top. The helpers turn the chart's colour strings, dash strings
 * and marker types into Avalonia's brushes, pens and shapes.
 */
using System.Globalization;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Documents;
using Avalonia.Media;
using KEL;

namespace KEL.Desktop;

/// <summary>Draws a line chart, laid out for its room.</summary>
public class LineChartView : Control
{
    public static readonly StyledProperty<LineChart?> ChartProperty = AvaloniaProperty.Register<LineChartView, LineChart?>(nameof(Chart));

    /// <summary>
    /// The last layout with the chart and size it was made for. A chart changed in place would go
    /// on being drawn from the old layout; a new one has to be set.
    /// </summary>
    private (LineChart Of, Size Size, LineChart Drawn)? laidOut;

    static LineChartView()
    {
        AffectsRender<LineChartView>(ChartProperty);
        // The chart's own height is used where the room's is unlimited, so a new chart can change
        // the size too.
        AffectsMeasure<LineChartView>(ChartProperty);
    }

    public LineChart? Chart { get => GetValue(ChartProperty); set => SetValue(ChartProperty, value); }

    /// <summary>Where the height is free, it takes the chart's own.</summary>
    protected override Size MeasureOverride(Size room) =>
        Chart is null ? default : new Size(room.Width, double.IsInfinity(room.Height) ? Chart.Height : room.Height);

    public override void Render(DrawingContext context)
    {
        // A room narrower or lower than twice the chart's margin is left empty.
        if (Chart is null || Bounds.Width < LineChart.Left * 2 || Bounds.Height < LineChart.Top * 2)
            return;
        if (laidOut is null || laidOut.Value.Of != Chart || laidOut.Value.Size != Bounds.Size)
            laidOut = (Chart, Bounds.Size, Chart.In(Bounds.Width, Bounds.Height));
        var chart = laidOut.Value.Drawn;
        foreach (var line in chart.Lines)
            context.DrawLine(new Pen(BrushOf(line.Color, line.Opacity), line.Thickness, DashesOf(line.DashArray), PenLineCap.Round), new Point(line.X1, line.Y1), new Point(line.X2, line.Y2));
        foreach (var point in chart.Points)
            DrawMarker(context, point);
        var letters = new Typeface(TextElement.GetFontFamily(this));
        foreach (var label in chart.Labels)
            context.DrawText(new FormattedText(label.Text, CultureInfo.InvariantCulture, FlowDirection.LeftToRight, letters, 10, Look.Brush("Muted")), new Point(label.X, label.Y));
    }

    private static void DrawMarker(DrawingContext context, ChartPointViewModel point)
    {
        var (place, half, hue) = (new Point(point.X, point.Y), point.Size / 2, point.Series.Color);
        // The halo reaches 4 beyond the marker and is drawn first, to lie behind it: a point of
        // size 10 has a half of 5 and a halo radius of 9.
        if (point.Glows)
            context.DrawEllipse(BrushOf(hue, 0.4), null, place, half + 4, half + 4);
        var (fill, edge) = (BrushOf(hue, 1), new Pen(Look.Brush("Text"), 2));
        if (point.Series.Marker == MarkerType.Circle)
            context.DrawEllipse(fill, edge, place, half, half);
        else
            context.DrawGeometry(fill, edge, new PolylineGeometry(Corners(point.Series.Marker, half).Select(corner => place + corner), isFilled: true));
    }

    /// <summary>
    /// Corners are offsets from the marker's centre, with y growing downward, and the first is
    /// repeated to bring the outline back to its start. Whatever is neither square nor triangle
    /// becomes a diamond; circles are drawn without corners.
    /// </summary>
    private static Point[] Corners(MarkerType marker, double half) => marker switch
    {
        MarkerType.Square => [new(-half, -half), new(half, -half), new(half, half), new(-half, half), new(-half, -half)],
        MarkerType.Triangle => [new(0, -half), new(half, half), new(-half, half), new(0, -half)],
        _ => [new(0, -half), new(half, 0), new(0, half), new(-half, 0), new(0, -half)],
    };

    private static SolidColorBrush BrushOf(string color, double opacity) => new(Calm.Of(Color.Parse(color)), opacity);

    /// <summary>
    /// Null gives a solid line; "4,2" gives dashes of 4 with gaps of 2.
    /// </summary>
    private static DashStyle? DashesOf(string? dashes) =>
        dashes is null ? null : new DashStyle(dashes.Split(',').Select(part => double.Parse(part)), 0);
}
