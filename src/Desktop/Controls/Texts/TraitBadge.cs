/*
 * Draws a round medal straight onto the drawing context: a wavy disc, a smaller disc on it, a ring
 * for rare ones, and the glyph on top. All sizes are shares of the radius, so the medal scales
 * with the control. The static constructor ties the three properties to a redraw.
 */
using System.Globalization;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>The medal of a song's trait: its glyph on its colour. Rare ones have more waves around them and a second ring.</summary>
public class TraitBadge : Control
{
    /// <summary>
    /// Divisible by 6 and by 12, so each wave has equally many points: 16 or 8.
    /// </summary>
    private const int Corners = 96;

    public static readonly StyledProperty<string?> GlyphProperty = AvaloniaProperty.Register<TraitBadge, string?>(nameof(Glyph));
    public static readonly StyledProperty<IBrush?> HueProperty = AvaloniaProperty.Register<TraitBadge, IBrush?>(nameof(Hue));
    public static readonly StyledProperty<bool> IsRareProperty = AvaloniaProperty.Register<TraitBadge, bool>(nameof(IsRare));

    static TraitBadge() => AffectsRender<TraitBadge>(GlyphProperty, HueProperty, IsRareProperty);

    public string? Glyph { get => GetValue(GlyphProperty); set => SetValue(GlyphProperty, value); }
    public IBrush? Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }
    public bool IsRare { get => GetValue(IsRareProperty); set => SetValue(IsRareProperty, value); }

    public override void Render(DrawingContext context)
    {
        var (center, radius) = (new Rect(Bounds.Size).Center, Math.Min(Bounds.Width, Bounds.Height) / 2);
        if (radius == 0)
            return;
        // Only a solid brush has one colour to mix; a gradient or no brush falls back to the
        // token's.
        var hue = Hue is ISolidColorBrush { Color: var color } ? color : Look.Color("Creativity");
        context.DrawGeometry(Fall(Mixed(hue, Colors.White, 0.3), Mixed(hue, Colors.Black, 0.25)), null, Wave(center, radius, 0.94, 0.06));
        // Its edge at 0.74 stays within the waves' valleys at 0.88. It is darker at the top,
        // against the outer disc's run.
        context.DrawEllipse(Fall(Mixed(hue, Colors.Black, 0.35), Mixed(hue, Colors.Black, 0.05)), null, center, radius * 0.74, radius * 0.74);
        if (IsRare)
            context.DrawEllipse(null, new ImmutablePen(new ImmutableSolidColorBrush(Colors.White, 0.5), radius * 0.045), center, radius * 0.74, radius * 0.74);

        var face = new Typeface(Look.IconFont, weight: FontWeight.Black);
        var glyph = new FormattedText(Glyphs.Of(Glyph) ?? "", CultureInfo.InvariantCulture, FlowDirection.LeftToRight, face, radius * 0.72, Look.Brush("Text"));
        context.DrawText(glyph, center - new Point(glyph.Width / 2, glyph.Height / 2));
    }

    private PolylineGeometry Wave(Point center, double radius, double middle, double height)
    {
        var waves = IsRare ? 12 : 6;
        // Angle 0 points straight up and is a crest. The distance swings between 0.88 and 1 times
        // the radius, so the waves stay within the bounds.
        return new(Enumerable.Range(0, Corners).Select(i => i * 2 * Math.PI / Corners)
            .Select(angle => center + new Point(Math.Sin(angle), -Math.Cos(angle)) * (radius * (middle + height * Math.Cos(waves * angle)))), isFilled: true);
    }

    private static ImmutableLinearGradientBrush Fall(Color top, Color bottom) =>
        new([new(0, top), new(1, bottom)], startPoint: RelativePoint.TopLeft, endPoint: new RelativePoint(0, 1, RelativeUnit.Relative));

    /// <summary>
    /// The result is opaque, whatever the alpha of the two colours.
    /// </summary>
    private static Color Mixed(Color one, Color two, double share) =>
        new(255, Part(one.R, two.R, share), Part(one.G, two.G, share), Part(one.B, two.B, share));

    /// <summary>
    /// The cast cuts the fraction off: 100 towards 255 by 0.3 is 146.5 and gives 146. The share
    /// must lie between 0 and 1 to stay in a byte's range.
    /// </summary>
    private static byte Part(byte one, byte two, double share) => (byte)(one + (two - one) * share);
}
