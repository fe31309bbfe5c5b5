/*
 * Draws a row of rounded bars across the control and lights one stretch of them. Song seeds the
 * heights, while Song and Part together seed where the light begins, so another Part moves it over
 * the same bars. Nothing is kept between draws, and a change of Song, Part or Hue asks for a new
 * one.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>A song on a sampler's display, and in it the piece that is taken: always the same for the same song and part.</summary>
public sealed class SampleWave : Control
{
    public static readonly StyledProperty<string?> SongProperty = AvaloniaProperty.Register<SampleWave, string?>(nameof(Song));
    public static readonly StyledProperty<string?> PartProperty = AvaloniaProperty.Register<SampleWave, string?>(nameof(Part));
    public static readonly StyledProperty<IBrush?> HueProperty = AvaloniaProperty.Register<SampleWave, IBrush?>(nameof(Hue));

    private const double Step = 5, Thick = 3;

    static SampleWave() => AffectsRender<SampleWave>(SongProperty, PartProperty, HueProperty);

    public string? Song { get => GetValue(SongProperty); set => SetValue(SongProperty, value); }
    public string? Part { get => GetValue(PartProperty); set => SetValue(PartProperty, value); }
    public IBrush? Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }

    public override void Render(DrawingContext context)
    {
        var dice = new Random((Song ?? "").Seed());
        var count = (int)(Bounds.Width / Step);
        // A width of 200 gives 40 bars: the start falls on 5 to 19 and 16 bars are lit, so the
        // stretch ends inside the row. Max keeps the range from being empty when few bars fit.
        var from = new Random($"{Song}{Part}".Seed()).Next(count / 8, Math.Max(count / 2, count / 8 + 1));
        for (var at = 0; at < count; at++)
        {
            var swell = 0.35 + 0.65 * Math.Abs(Math.Sin(at * 0.21 + count));
            var high = Math.Max(Thick, Bounds.Height * swell * (0.25 + 0.75 * dice.NextDouble()));
            using var dim = context.PushOpacity(at >= from && at < from + count * 0.4 ? 1 : 0.35);
            context.DrawRectangle(Hue, null, new Rect(at * Step, (Bounds.Height - high) / 2, Thick, high), Thick / 2, Thick / 2);
        }
    }
}
