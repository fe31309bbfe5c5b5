/*
 * Draws eleven tongues of flame along the lower edge, as a function of the time alone. Draw works
 * out each tongue's start and height from its distance to the middle, then paints it in four
 * layers. Tongue builds the swaying outline of a layer and Faded gives its colour an opacity.
 * Nothing is kept between frames, so the same time and room give the same picture.
 */
using Avalonia;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>Fire that shoots up along the stage's edge, from the middle outward; highest at the sides, where nobody stands.</summary>
internal sealed class Flames : Reaction.Drawing
{
    private const int Count = 11;

    /// <summary>
    /// The order is the order of painting: the widest layer goes first, or it would cover the
    /// paler, smaller ones.
    /// </summary>
    private static readonly (string Colour, double Size)[] layers = [("#E8451A", 1), ("#FF8A1F", 0.74), ("#FFD35A", 0.48), ("#FFF6D0", 0.24)];

    public override void Draw(DrawingContext context, Size room, double seconds)
    {
        for (var index = 0; index < Count; index++)
        {
            // Runs from -1 at the left through 0 to 1 at the right; index 5 is the middle, and
            // index 8 gives 0.6.
            var side = (index - Count / 2) / (Count / 2.0);
            var own = seconds - Math.Abs(side) * 0.5;
            // The base height is 10% of the room in the middle and 52% at either side, where side
            // squared is 1. The sine makes it flicker by 8% up or down.
            var height = room.Height * (0.1 + 0.42 * side * side) * Spring(own, 0.5)
                * (1 - 0.75 * Ease(own, 1.5, 2.4)) * (1 + 0.08 * Math.Sin(seconds * 17 + index * 2));
            if (own <= 0 || height < 4)
                continue;
            // The foot lies 6 below the room's lower edge, which hides the flat base of the
            // tongue.
            var at = new Point(room.Width * (0.5 + side * 0.5), room.Height + 6);
            foreach (var (colour, size) in layers)
            {
                context.DrawGeometry(new ImmutableLinearGradientBrush([new(0, Faded(colour, 50)), new(0.35, Faded(colour, 240)), new(1, Faded(colour, 255))],
                    startPoint: new RelativePoint(0, 0, RelativeUnit.Relative), endPoint: new RelativePoint(0, 1, RelativeUnit.Relative)),
                    null, Tongue(at, height * (0.35 + 0.65 * size), room.Width * 0.062 * size, seconds * 9 + index));
            }
        }
    }

    private static Color Faded(string colour, byte opacity)
    {
        var full = Color.Parse(colour);
        return new(opacity, full.R, full.G, full.B);
    }

    private static StreamGeometry Tongue(Point at, double height, double wide, double sway)
    {
        var tongue = new StreamGeometry();
        using var draw = tongue.Open();
        // The tip swings by at most half of wide to either side, while both ends of the base stay
        // fixed.
        var tip = at + new Point(Math.Sin(sway) * wide * 0.5, -height);
        draw.BeginFigure(at + new Point(-wide, 0), isFilled: true);
        draw.CubicBezierTo(at + new Point(-wide * 1.3, -height * 0.45), at + new Point(-wide * 0.15 + Math.Sin(sway + 1) * wide * 0.4, -height * 0.6), tip);
        draw.CubicBezierTo(at + new Point(wide * 0.25 + Math.Sin(sway + 2) * wide * 0.4, -height * 0.55),
            at + new Point(wide * 1.3, -height * 0.4), at + new Point(wide, 0));
        draw.EndFigure(isClosed: true);
        return tongue;
    }
}
