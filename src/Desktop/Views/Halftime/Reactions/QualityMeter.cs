/*
 * Draws nine columns of stacked blocks whose heights follow from the time alone: each column
 * climbs with a small delay and then swings on a sine, and the colour of a block depends on how
 * high it sits.
 */
using Avalonia;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>Columns of light that climb, as on a mixing desk.</summary>
internal sealed class QualityMeter : Reaction.Drawing
{
    private const int Columns = 9, Steps = 12;

    private static readonly IImmutableBrush low = new ImmutableSolidColorBrush(Color.Parse("#4DD6A6")),
        high = new ImmutableSolidColorBrush(Color.Parse("#FFC247")), top = new ImmutableSolidColorBrush(Color.Parse("#FF4F86"));

    public override void Draw(DrawingContext context, Size room, double seconds)
    {
        var (wide, tall) = (room.Width * 0.07, room.Height * 0.025);
        for (var column = 0; column < Columns; column++)
        {
            // Once Ease has reached 1, lit swings between 0.44 * 12 = 5.28 and 12. The loop below
            // rounds a fraction up, so 5.28 shows six blocks.
            var lit = Steps * Ease(seconds, column * 0.06, 0.9 + column * 0.06) * (0.72 + 0.28 * Math.Sin(seconds * 8 + column * 1.4));
            for (var step = 0; step < Math.Min(lit, Steps); step++)
            {
                // From the bottom up, seven blocks are low, three are high and two are top.
                context.DrawRectangle(step switch { > 9 => top, > 6 => high, _ => low }, null,
                    new Rect(room.Width / 2 + (column - Columns / 2.0) * wide * 1.25, room.Height * 0.9 - step * tall * 1.4, wide, tall), tall / 3, tall / 3);
            }
        }
    }
}
