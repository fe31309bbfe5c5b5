/*
 * Draws a fixed number of slanted strokes across its bounds, placed by a seeded random sequence,
 * and lets the pointer through to what lies below.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>Rain over a scene, caught in one moment.</summary>
public sealed class Rain : Control
{
    private const int Drops = 150;

    private static readonly ImmutablePen[] pens = [Of(0x30, 1), Of(0x48, 1.4), Of(0x60, 2)];

    public Rain() => IsHitTestVisible = false;

    public override void Render(DrawingContext context)
    {
        // The same seed each time puts the drops back in their places; otherwise they would jump
        // at every redraw.
        var chance = new Random(Drops);
        for (var drop = 0; drop < Drops; drop++)
        {
            // Drops fall to the left, so some start up to a tenth beyond the right edge.
            var (near, from) = (chance.Next(pens.Length), new Point(chance.NextDouble() * 1.1 * Bounds.Width, chance.NextDouble() * Bounds.Height));
            context.DrawLine(pens[near], from, from + new Vector(-0.2, 1) * (14 + 12 * near));
        }
    }

    private static ImmutablePen Of(byte strength, double width) =>
        new(new ImmutableSolidColorBrush(Color.FromArgb(strength, 0xDC, 0xE8, 0xFF)), width, lineCap: PenLineCap.Round);
}
