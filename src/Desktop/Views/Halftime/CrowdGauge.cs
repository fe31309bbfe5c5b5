/*
 * Draws an arc of lights, each standing for its share of a scale from 0 to 100. When Value
 * changes, the old one is kept in before and the clock starts again; Draw then moves the shown
 * level from the one to the other and picks each light's colour by comparing it with both.
 */
using Avalonia;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>How the stadium takes it: an arc of lights. What has just been won is white until the next change.</summary>
public sealed class CrowdGauge : Moving
{
    public static readonly StyledProperty<double> ValueProperty = AvaloniaProperty.Register<CrowdGauge, double>(nameof(Value));
    public static readonly StyledProperty<IBrush?> HueProperty = AvaloniaProperty.Register<CrowdGauge, IBrush?>(nameof(Hue));

    private const int Lights = 52;
    private const double Reach = 64, Long = 0.13;

    private double before;

    /// <summary>
    /// A new hue needs only a repaint, while a new Value goes through Begin.
    /// </summary>
    static CrowdGauge() => AffectsRender<CrowdGauge>(HueProperty);

    public double Value { get => GetValue(ValueProperty); set => SetValue(ValueProperty, value); }
    public IBrush? Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }

    protected override double Lasts => 0.7;

    protected override Size MeasureOverride(Size room)
    {
        var width = double.IsInfinity(room.Width) ? 400 : room.Width;
        // In unlimited width this gives 400 by 144.
        return new(width, width * 0.36);
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != ValueProperty)
            return;
        // Before loading, the gauge takes its value at once: with both ends equal, nothing runs up
        // and no light turns white.
        before = IsLoaded ? change.GetOldValue<double>() : Value;
        Begin();
    }

    protected override void Draw(DrawingContext context, double seconds)
    {
        var shown = before + (Value - before) * Ease(seconds, 0, Lasts);
        // The gauge beats once when it changes.
        var beat = 1 + 0.04 * Math.Sin(Math.PI * Math.Clamp(seconds / 0.3, 0, 1));
        // Chosen so that the ends of the arc, 64 degrees to either side of upright, reach 97
        // percent of half the width: for 400 wide the radius is about 216 and the ends lie 194
        // from the middle.
        var radius = Bounds.Width / 2 / Math.Sin(Reach * Math.PI / 180) * 0.97;
        var centre = new Point(Bounds.Width / 2, radius + 4);
        var (won, hue, dark) = (Brushes.White, Hue ?? Look.Brush("Muted"), new SolidColorBrush(Colors.White, 0.16));
        var thick = radius * 0.022;
        for (var light = 0; light < Lights; light++)
        {
            var value = (light + 0.5) / Lights * 100;
            var angle = (-Reach + 2 * Reach * (light + 0.5) / Lights) * Math.PI / 180;
            var (x, y) = (Math.Sin(angle), -Math.Cos(angle));
            var outer = radius * (value <= shown ? beat : 1);
            // From 40 to 60, lit lights above 40 are white and those below keep the hue. After a
            // fall no light is white.
            var brush = value > shown ? dark : before < Value && value > before ? won : hue;
            context.DrawLine(new Pen(brush, thick, lineCap: PenLineCap.Round),
                centre + new Point(x, y) * (outer - radius * Long), centre + new Point(x, y) * outer);
        }
    }
}
