/*
 * Paints a row of equal bars across the control's full width, straight from its properties and
 * without child controls. A change of any of the four properties repaints it.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>How far a wizard has come: a bar a step, lit up to the current one.</summary>
public class Steps : Control
{
    private const double MostGap = 6;

    public static readonly StyledProperty<int> CountProperty = AvaloniaProperty.Register<Steps, int>(nameof(Count), 3);
    public static readonly StyledProperty<int> CurrentProperty = AvaloniaProperty.Register<Steps, int>(nameof(Current), 1);
    public static readonly StyledProperty<IBrush?> HueProperty = AvaloniaProperty.Register<Steps, IBrush?>(nameof(Hue));
    public static readonly StyledProperty<IBrush?> TrackProperty = AvaloniaProperty.Register<Steps, IBrush?>(nameof(Track));

    static Steps() => AffectsRender<Steps>(CountProperty, CurrentProperty, HueProperty, TrackProperty);

    public int Count { get => GetValue(CountProperty); set => SetValue(CountProperty, value); }
    public int Current { get => GetValue(CurrentProperty); set => SetValue(CurrentProperty, value); }
    public IBrush? Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }
    public IBrush? Track { get => GetValue(TrackProperty); set => SetValue(TrackProperty, value); }

    public override void Render(DrawingContext context)
    {
        // Keeps the divisions below from a count of zero.
        if (Count < 1)
            return;
        // Many steps are lamps.
        var gap = Math.Min(MostGap, Bounds.Width / Count / 2);
        // The gap is 6 or half a step's share, whichever is less, so bars never vanish: at width
        // 100, 3 steps get gaps of 6 and bars of 29.3, while 20 steps get 2.5 and 2.6.
        var width = (Bounds.Width - gap * (Count - 1)) / Count;
        for (var step = 0; step < Count; step++)
        {
            var place = new Rect(step * (width + gap), 0, width, Bounds.Height);
            // Current counts from 1 and step from 0, so Current 2 lights the first two bars. Half
            // the height as radius rounds the ends.
            context.DrawRectangle(step < Current ? Hue : Track, null, new RoundedRect(place, Bounds.Height / 2));
        }
    }
}
