/*
 * Draws 240 short-lived sparks that rise from two points and fall back under a steady pull. Light
 * draws their starts and speeds once per instance, and Draw computes each position from the time
 * alone, so no spark is moved from frame to frame.
 */
using Avalonia;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>Two fountains of sparks beside the artist.</summary>
internal sealed class Fountains : Reaction.Drawing
{
    private const int Count = 240;

    private static readonly ImmutablePen[] pens = [.. new[] { "#FFF6D0", "#FFD35A", "#FF9A3D" }
        .Select(colour => new ImmutablePen(new ImmutableSolidColorBrush(Color.Parse(colour)), 1.8, lineCap: PenLineCap.Round))];

    /// <summary>
    /// The fixed seed gives the same sparks at each showing. They start within the first 2 seconds
    /// and live for 1, so the last is gone by the third second.
    /// </summary>
    private readonly (double Begin, double Across, double Up)[] sparks = Light();

    public override void Draw(DrawingContext context, Size room, double seconds)
    {
        for (var index = 0; index < sparks.Length; index++)
        {
            var (begin, across, up) = sparks[index];
            var own = seconds - begin;
            if (own is < 0 or > 1)
                continue;
            var foot = new Point(room.Width * (index % 2 == 0 ? 0.28 : 0.72), room.Height * 0.95);
            // The line to where the spark is 0.02 seconds later makes a streak that points along
            // its flight.
            context.DrawLine(pens[index % pens.Length], At(own), At(own + 0.02));

            // Up is negative. With up at 1.6 a spark turns at 1.6 / 2.2 = 0.73 seconds, about 47%
            // of the room's height above its foot.
            Point At(double time) => foot + new Point(across * time * room.Width * 0.2, (-up * time + 1.1 * time * time) * room.Height * 0.8);
        }
    }

    private static (double, double, double)[] Light()
    {
        var dice = new Random(7);
        return [.. Enumerable.Range(0, Count).Select(_ => (dice.NextDouble() * 2, dice.NextDouble() - 0.5, 0.9 + dice.NextDouble() * 0.7))];
    }
}
