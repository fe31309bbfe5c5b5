/*
 * Draws 46 four-pointed stars that each swell, turn and vanish within 0.75 seconds. Scatter fixes
 * place, start and size once per instance, in one of two patterns, and Draw derives the rest from
 * the time. Star builds the outline around the origin, and the transform in Draw carries it to its
 * place.
 */
using Avalonia;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>Stars that light up all over the stage, or follow one another across it.</summary>
internal sealed class Sparkles(bool isPassing) : Reaction.Drawing
{
    private const int Count = 46;

    private static readonly IImmutableBrush white = new ImmutableSolidColorBrush(Colors.White),
        gold = new ImmutableSolidColorBrush(Color.Parse("#FFE7A0")), blue = new ImmutableSolidColorBrush(Color.Parse("#BFE6FF"));

    private readonly (double X, double Y, double Begin, double Size)[] stars = Scatter(isPassing);

    public override void Draw(DrawingContext context, Size room, double seconds)
    {
        // Sizes follow the width, but in a tall, narrow room 70% of the height takes over, so that
        // the stars don't become tiny.
        var unit = Math.Max(room.Width, room.Height * 0.7);
        for (var index = 0; index < stars.Length; index++)
        {
            var (x, y, begin, size) = stars[index];
            var part = (seconds - begin) / 0.75;
            if (part is <= 0 or >= 1)
                continue;
            // The sine goes from 0 to 1 at half the star's life and back to 0. In a room 1000 wide
            // a size of 0.03 peaks at 30.
            var grown = Math.Sin(part * Math.PI) * size * unit;
            // The turn comes first, around the star's own middle; the other way round, the star
            // would circle the room's corner.
            using (context.PushTransform(Matrix.CreateRotation(part * 0.9) * Matrix.CreateTranslation(x * room.Width, y * room.Height)))
            {
                // The glow is painted before the star, so it lies beneath it.
                context.DrawEllipse(new ImmutableRadialGradientBrush([new(0, new Color(120, 255, 240, 200)), new(1, new Color(0, 255, 240, 200))], radius: 0.5),
                    null, default, grown * 0.9, grown * 0.9);
                context.DrawGeometry((index % 3) switch { 0 => gold, 1 => white, _ => blue }, null, Star(grown));
            }
        }
    }

    private static StreamGeometry Star(double size)
    {
        var star = new StreamGeometry();
        using var draw = star.Open();
        draw.BeginFigure(new(0, -size), isFilled: true);
        // The control point of each curve is the centre, which bends the sides inward and leaves
        // four thin points.
        foreach (var (x, y) in new[] { (1, 0), (0, 1), (-1, 0), (0, -1) })
            draw.QuadraticBezierTo(default, new(x * size, y * size));
        draw.EndFigure(isClosed: true);
        return star;
    }

    private static (double, double, double, double)[] Scatter(bool isPassing)
    {
        // A fixed seed for each pattern gives the same stars at every showing.
        var dice = new Random(isPassing ? 3 : 2);
        return [.. Enumerable.Range(0, Count).Select(index =>
        {
            var along = (double)index / Count;
            // Passing stars start one after another from left to right, on an arc that rises from
            // 62% of the height at the sides to 22% in the middle, give or take 6%. The other
            // pattern draws place and start freely; its latest star starts before 1.9 seconds and
            // is gone by 2.65.
            return isPassing
                ? (along * 1.1 - 0.05, 0.62 - 0.4 * Math.Sin(along * Math.PI) + (dice.NextDouble() - 0.5) * 0.12,
                    along * 1.7, 0.018 + dice.NextDouble() * 0.035)
                : (dice.NextDouble(), 0.08 + dice.NextDouble() * 0.84, dice.NextDouble() * 1.9, 0.016 + dice.NextDouble() * 0.04);
        })];
    }
}
