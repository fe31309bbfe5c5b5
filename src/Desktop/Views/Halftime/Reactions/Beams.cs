/*
 * Hangs a row of lamps just above the upper edge and draws from each a cone that widens and fades
 * downwards, swaying and changing in strength with the seconds alone.
 */
using Avalonia;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>Searchlights that sweep over the stage.</summary>
internal sealed class Beams : Reaction.Drawing
{
    private const int Count = 6;

    private static readonly string[] hues = ["#9FB2FF", "#FFD9F0", "#BFF3FF"];

    public override void Draw(DrawingContext context, Size room, double seconds)
    {
        var reach = room.Height * 1.25;
        for (var beam = 0; beam < Count; beam++)
        {
            var from = new Point(room.Width * (beam + 0.5) / Count, -10);
            // Up to half a radian to either side; the offset for each beam keeps them from
            // swinging together.
            var turn = Math.Sin(seconds * 2.1 + beam * 1.1) * 0.5;
            // Swells to full at 1.3 seconds and is gone at 2.6; the clamp keeps it dark
            // afterwards.
            var strong = Math.Sin(Math.PI * Math.Clamp(seconds / 2.6, 0, 1));
            using (context.PushTransform(Matrix.CreateRotation(turn) * Matrix.CreateTranslation(from)))
            {
                context.DrawGeometry(new ImmutableLinearGradientBrush([new(0, Light(beam, 0.42 * strong)), new(1, Light(beam, 0))],
                    startPoint: new RelativePoint(0, 0, RelativeUnit.Relative), endPoint: new RelativePoint(0, 1, RelativeUnit.Relative)),
                    null, new PolylineGeometry([new(-4, 0), new(4, 0), new(reach * 0.09, reach), new(-reach * 0.09, reach)], isFilled: true));
            }
        }
    }

    /// <summary>
    /// Opacity must lie between 0 and 1 to fit a byte: 0.42 gives 107. The hues repeat after the
    /// third beam.
    /// </summary>
    private static Color Light(int beam, double opacity)
    {
        var hue = Color.Parse(hues[beam % hues.Length]);
        return new((byte)(255 * opacity), hue.R, hue.G, hue.B);
    }
}
