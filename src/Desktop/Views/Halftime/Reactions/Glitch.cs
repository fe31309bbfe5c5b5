/*
 * Distorts what has already been painted on the surface, so it has to be drawn after the picture
 * it spoils. Draw turns the time into a strength and a whole-numbered moment and hands both to a
 * Slip, which does its work on the Skia canvas. There, Shift moves strips of a snapshot aside
 * during a shock, and Lines adds dark lines and pale bars at any strength. Both take their numbers
 * from one Random seeded with the moment, so the order of their calls shapes the result.
 */
using Avalonia;
using Avalonia.Media;
using Avalonia.Rendering.SceneGraph;
using Avalonia.Skia;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>The broadcast breaks down: strips of the picture slip aside and its colours part.</summary>
internal sealed class Glitch : Reaction.Drawing
{
    private const int Strips = 26;

    /// <summary>So many pictures a second: more could bring on a seizure in whoever is prone to them.</summary>
    private const int Jumps = 3;

    /// <summary>When it is at its worst.</summary>
    private static readonly (double At, double Lasts)[] shocks = [(0, 0.75), (1.05, 0.4), (1.9, 0.6)];

    public override void Draw(DrawingContext context, Size room, double seconds)
    {
        // Each shock falls from 1 to 0.3 over its length and counts as 0 outside it. At 1.25
        // seconds the second one gives 1 - 0.2 / 0.4 * 0.7 = 0.65.
        var strength = shocks.Max(shock => seconds < shock.At || seconds > shock.At + shock.Lasts ? 0 : 1 - (seconds - shock.At) / shock.Lasts * 0.7);
        context.Custom(new Slip(new Rect(room), (int)(seconds * Jumps), (float)strength));
    }

    private sealed class Slip(Rect bounds, int moment, float strength) : ICustomDrawOperation
    {
        private static readonly SKColor[] parts = [new(255, 0, 60), new(0, 255, 170), new(70, 70, 255)];

        public Rect Bounds => bounds;

        /// <summary>
        /// No two operations count as equal, so a new one is not taken for the one before.
        /// </summary>
        public bool Equals(ICustomDrawOperation? other) => false;
        public bool HitTest(Point p) => false;
        public void Dispose() { }

        public void Render(ImmediateDrawingContext context)
        {
            // Without Skia beneath the drawing there is no canvas to lease, and nothing is drawn.
            if (context.TryGetFeature<ISkiaSharpApiLeaseFeature>() is not { } feature)
                return;
            using var lease = feature.Lease();
            var canvas = lease.SkCanvas;
            // The snapshot is measured in the surface's pixels, so the room is mapped to them
            // before the matrix is reset; afterwards the same rectangle serves for source and
            // target.
            var room = canvas.TotalMatrix.MapRect(new SKRect(0, 0, (float)bounds.Width, (float)bounds.Height));
            var dice = new Random(moment);
            canvas.Save();
            canvas.ResetMatrix();
            canvas.ClipRect(room);
            if (strength > 0 && lease.SkSurface?.Snapshot() is { } picture)
            {
                using (picture)
                    Shift(canvas, picture, room, dice);
            }

            Lines(canvas, room, dice);
            canvas.Restore();
        }

        private void Shift(SKCanvas canvas, SKImage picture, SKRect room, Random dice)
        {
            var high = room.Height / Strips;
            for (var strip = 0; strip < Strips; strip++)
            {
                // A strip slips with a chance of 75% at full strength and 47% at 0.3. A strip left
                // alone takes one number from the dice, a slipped one takes two.
                if (dice.NextDouble() > 0.35 + strength * 0.4)
                    continue;
                var from = new SKRect(room.Left, room.Top + strip * high, room.Right, room.Top + (strip + 1) * high);
                var aside = (float)(dice.NextDouble() - 0.5) * room.Width * 0.16f * strength;
                // The strip is painted three times, each tinted by one of the parts and set
                // slightly apart. The first covers what was there and the other two are added to
                // it, so the colours part at the edges.
                for (var part = 0; part < parts.Length; part++)
                {
                    var to = from;
                    to.Offset(aside + (part - 1) * room.Width * 0.012f * strength, 0);
                    using var paint = new SKPaint
                    {
                        ColorFilter = SKColorFilter.CreateBlendMode(parts[part], SKBlendMode.Multiply),
                        BlendMode = part == 0 ? SKBlendMode.SrcOver : SKBlendMode.Plus
                    };
                    canvas.DrawImage(picture, from, to, paint);
                }
            }
        }

        /// <summary>What stays of a bad signal between the shocks.</summary>
        private void Lines(SKCanvas canvas, SKRect room, Random dice)
        {
            using var dark = new SKPaint { Color = new SKColor(0, 0, 0, 46) };
            // At 1080 pixels high a step is 6, half of it dark. The floor of 3 keeps the lines
            // apart in a low room, and the loop moving on at a height of 0.
            var step = Math.Max(room.Height / 180, 3);
            for (var y = room.Top; y < room.Bottom; y += step)
                canvas.DrawRect(room.Left, y, room.Width, step / 2, dark);
            // Two bars remain at strength 0, and there are seven at 1.
            for (var bar = 0; bar < 2 + strength * 5; bar++)
            {
                using var noise = new SKPaint { Color = new SKColor(220, 235, 255, (byte)(30 + strength * 90)) };
                canvas.DrawRect(room.Left + (float)dice.NextDouble() * room.Width, room.Top + (float)dice.NextDouble() * room.Height,
                    room.Width * (float)(0.05 + dice.NextDouble() * 0.3), step * dice.Next(1, 4), noise);
            }
        }
    }
}
