namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

/// <summary>A share of a whole. Its fill covers the part reached, so a gradient always shows both its ends.</summary>
public class Bar : Control
{
    public static readonly StyledProperty<double> ValueProperty = AvaloniaProperty.Register<Bar, double>(nameof(Value));
    public static readonly StyledProperty<double> MaximumProperty = AvaloniaProperty.Register<Bar, double>(nameof(Maximum), 100);
    public static readonly StyledProperty<IBrush?> HueProperty = AvaloniaProperty.Register<Bar, IBrush?>(nameof(Hue));
    public static readonly StyledProperty<IBrush?> TrackProperty = AvaloniaProperty.Register<Bar, IBrush?>(nameof(Track));

    static Bar() => AffectsRender<Bar>(ValueProperty, MaximumProperty, HueProperty, TrackProperty);

    public double Value { get => GetValue(ValueProperty); set => SetValue(ValueProperty, value); }
    public double Maximum { get => GetValue(MaximumProperty); set => SetValue(MaximumProperty, value); }
    public IBrush? Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }
    public IBrush? Track { get => GetValue(TrackProperty); set => SetValue(TrackProperty, value); }

    public override void Render(DrawingContext context)
    {
        var (width, height) = (Bounds.Width, Bounds.Height);
        context.DrawRectangle(Track, null, new RoundedRect(new Rect(0, 0, width, height), height / 2));
        var share = Maximum > 0 ? Math.Clamp(Value / Maximum, 0, 1) : 0;
        if (share > 0)
            context.DrawRectangle(Hue, null, new RoundedRect(new Rect(0, 0, Math.Max(width * share, height), height), height / 2));
    }
}
