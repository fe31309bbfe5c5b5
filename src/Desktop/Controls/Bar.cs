/*
 * Draws a horizontal bar in three layers: the track over the full width, the fill up to the value,
 * and an optional tick on top. Values and the mark are turned into widths by the same local
 * function, so they share one scale. A change to one of the registered properties leads to a new
 * drawing.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>A share of a whole. Its fill covers the part reached, so a gradient always shows both its ends.</summary>
public class Bar : Control
{
    public static readonly StyledProperty<double> ValueProperty = AvaloniaProperty.Register<Bar, double>(nameof(Value));
    public static readonly StyledProperty<double> MaximumProperty = AvaloniaProperty.Register<Bar, double>(nameof(Maximum), 100);
    public static readonly StyledProperty<IBrush?> HueProperty = AvaloniaProperty.Register<Bar, IBrush?>(nameof(Hue));
    public static readonly StyledProperty<IBrush?> TrackProperty = AvaloniaProperty.Register<Bar, IBrush?>(nameof(Track));
    public static readonly StyledProperty<double?> MarkProperty = AvaloniaProperty.Register<Bar, double?>(nameof(Mark));

    /// <summary>
    /// Without this a new value would be stored but the old picture would stay.
    /// </summary>
    static Bar() => AffectsRender<Bar>(ValueProperty, MaximumProperty, HueProperty, TrackProperty, MarkProperty);

    public double Value { get => GetValue(ValueProperty); set => SetValue(ValueProperty, value); }
    public double Maximum { get => GetValue(MaximumProperty); set => SetValue(MaximumProperty, value); }
    public IBrush? Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }
    public IBrush? Track { get => GetValue(TrackProperty); set => SetValue(TrackProperty, value); }

    /// <summary>Where a tick stands, such as a limit.</summary>
    public double? Mark { get => GetValue(MarkProperty); set => SetValue(MarkProperty, value); }

    public override void Render(DrawingContext context)
    {
        var (width, height) = (Bounds.Width, Bounds.Height);
        context.DrawRectangle(Track, null, new RoundedRect(new Rect(0, 0, width, height), height / 2));
        // Nothing is drawn at zero. A small share is widened to the bar's height so that its ends
        // stay round: at width 200 and height 10, a value of 1 in 100 reaches 2 but is drawn 10
        // wide.
        if (Reach(Value) is > 0 and var reach)
            context.DrawRectangle(Hue, null, new RoundedRect(new Rect(0, 0, Math.Max(reach, height), height), height / 2));
        // The tick stands out 4 above and below the bar, and begins 2 to the left of its position
        // so that it lies about centred on it.
        if (Mark is { } mark)
            context.FillRectangle(Look.Brush("Text"), new Rect(Reach(mark) - 2, -4, 2.5, height + 8));

        // Values outside the range stop at the ends: 150 of 100 at width 200 gives 200, and -5
        // gives 0. A maximum of zero or less gives 0 instead of a division by it.
        double Reach(double value) => Maximum > 0 ? width * Math.Clamp(value / Maximum, 0, 1) : 0;
    }
}
