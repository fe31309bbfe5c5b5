/*
 * Paints a half-circle gauge for Value afresh at each render. Render sets the radius, the centre
 * and the clamped value, and its local functions share them: At turns a share of the scale into a
 * point, Arc paints a stretch of the band and Write prepares text. The order of painting counts,
 * since the lit arcs lie over the dim ones.
 */
using System.Globalization;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Documents;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>A needle over a half circle, from harmless to reckless, with its figure below.</summary>
public sealed class RiskGauge : Control
{
    public static readonly StyledProperty<double> ValueProperty = AvaloniaProperty.Register<RiskGauge, double>(nameof(Value));

    private const double Thick = 14, Gap = 1.2;

    /// <summary>
    /// The zones must follow one another in rising order and end at 100: the colour of the figure
    /// comes from the first zone whose end is not below the value. A value of exactly 25 is still
    /// Good.
    /// </summary>
    private static readonly (double From, double To, string Hue)[] zones = [(0, 25, "Good"), (25, 50, "Creativity"), (50, 100, "Bad")];

    /// <summary>
    /// Without this a new Value would not cause a new drawing.
    /// </summary>
    static RiskGauge() => AffectsRender<RiskGauge>(ValueProperty);

    /// <summary>From 0 to 100.</summary>
    public double Value { get => GetValue(ValueProperty); set => SetValue(ValueProperty, value); }

    public override void Render(DrawingContext context)
    {
        // The band is drawn along its middle line, so taking off its whole thickness leaves room
        // for its outer half.
        var radius = Math.Min(Bounds.Width / 2, Bounds.Height) - Thick;
        var middle = new Point(Bounds.Width / 2, Bounds.Height - 4);
        var value = Math.Clamp(Value, 0, 100);
        foreach (var (from, to, hue) in zones)
        {
            // What the needle has passed is lit.
            Arc(from + (from > 0 ? Gap : 0), to, hue, 0.3);
            // At 60 the first two zones are lit in full and the last from 51.2 to 60.
            if (value > from)
                Arc(from + (from > 0 ? Gap : 0), Math.Min(to, value), hue, 1);
        }
        for (var tick = 0; tick <= 10; tick++)
            context.DrawLine(new ImmutablePen(Look.Brush("Faint").ToImmutable(), 2), At(tick * 10, radius - 20), At(tick * 10, radius - 28));
        // The needle starts halfway out, which leaves the middle to the figure.
        context.DrawLine(new ImmutablePen(Look.Brush("Text").ToImmutable(), 5, lineCap: PenLineCap.Round), At(value, radius * 0.5), At(value, radius - 14));
        var colour = Look.Brush(zones.First(zone => value <= zone.To).Hue);
        var (figure, unit) = (Write($"{value:F0}%", 40, FontWeight.Bold, colour), Write("risk", 13, FontWeight.Normal, Look.Brush("Muted")));
        // Figure, a gap of 6 and unit are centred as one line.
        var left = middle.X - (figure.Width + 6 + unit.Width) / 2;
        context.DrawText(figure, new Point(left, middle.Y - figure.Height + 4));
        context.DrawText(unit, new Point(left + figure.Width + 6, middle.Y - unit.Height - 5));

        Point At(double share, double away)
        {
            // A share of 0 lies at the left, 50 straight above the middle and 100 at the right. Y
            // grows downward, so up is subtracted.
            var (up, along) = Math.SinCos(Math.PI * share / 100);
            return new(middle.X - along * away, middle.Y - up * away);
        }

        void Arc(double from, double to, string hue, double opacity)
        {
            // A value just inside a zone can still lie in the gap: at 50.5 the lit part would run
            // from 51.2 back to 50.5, and is left out.
            if (to <= from)
                return;
            var path = new StreamGeometry();
            using (var pen = path.Open())
            {
                pen.BeginFigure(At(from, radius), isFilled: false);
                // Clockwise from left to right goes over the top, and no zone spans more than half
                // a circle, so the small arc is the right one.
                pen.ArcTo(At(to, radius), new Size(radius, radius), 0, isLargeArc: false, SweepDirection.Clockwise);
                pen.EndFigure(isClosed: false);
            }
            using var dim = context.PushOpacity(opacity);
            context.DrawGeometry(null, new ImmutablePen(Look.Brush(hue).ToImmutable(), Thick), path);
        }

        FormattedText Write(string text, double size, FontWeight weight, IBrush brush) =>
            new(text, CultureInfo.InvariantCulture, FlowDirection.LeftToRight, new Typeface(TextElement.GetFontFamily(this), weight: weight), size, brush);
    }
}
