/*
 * Throws pieces of paper whose flight is settled when the drawing is made: Shoot rolls a start, a
 * push, a size and a turn for each, and Draw works out from these where a piece is after the given
 * seconds. Nothing moves on between frames, so any moment can be drawn by itself. From decides
 * where pieces start and which way they go, Cut what they look like; streamers are drawn by Stream
 * instead of tumbling.
 */
using Avalonia;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>Paper that falls, or is shot up first.</summary>
internal sealed class Confetti(Confetti.From from, Confetti.Cut cut, int count) : Reaction.Drawing
{
    public enum From { Above, Beside, Cannons, Stage }

    public enum Cut { Mixed, Squares, Strips, Streamers }

    private const double Drag = 1.9, Fall = 0.55;

    private static readonly IImmutableBrush[] colours =
        [.. new[] { "#FFC247", "#FF4F86", "#3DB8F5", "#4DD6A6", "#8A6BFF", "#F5F2FA", "#FF8A3D" }
            .Select(colour => new ImmutableSolidColorBrush(Color.Parse(colour)))];

    /// <summary>
    /// Begin is in seconds, X and Y are shares of the room, Size is in units of Draw, and Across
    /// and Up are speeds in those units per second.
    /// </summary>
    private readonly (double Begin, double X, double Y, double Across, double Up, double Size, double Turn, int Colour)[] pieces = Shoot(from, cut, count);

    public override void Draw(DrawingContext context, Size room, double seconds)
    {
        var unit = Math.Max(room.Width, room.Height * 0.7);
        foreach (var (begin, x, y, across, up, size, turn, colour) in pieces)
        {
            var own = seconds - begin;
            if (own < 0)
                continue;
            // The air stops it, then it falls at one speed.
            var flown = (1 - Math.Exp(-Drag * own)) / Drag;
            // Close to nothing at first, then nearing Fall units per second. After one second
            // flown is about 0.45 and fallen about 0.30; flown never passes 1 / Drag, about 0.53,
            // which limits how far a push can carry.
            var fallen = Fall * (own - flown);
            var place = new Point(x * room.Width + (across * flown + 0.02 * Math.Sin(own * 4 + turn)) * unit, y * room.Height + (fallen - up * flown) * unit);
            // Only pieces below the room are dropped; those above it may still come down into
            // view.
            if (place.Y > room.Height + 40)
                continue;
            if (cut == Cut.Streamers)
            {
                Stream(context, place, size * unit, own, turn, colours[colour]);
                continue;
            }
            // It tumbles: one side is seen, then its edge.
            var seen = Math.Cos(own * (4 + turn) + turn * 3);
            var (wide, high) = cut switch
            {
                Cut.Strips => (size * 0.4, size * 2.2),
                Cut.Squares => (size * 1.15, size * 1.15),
                _ => colour % 3 == 0 ? (size, size) : (size * 0.7, size * 1.5)
            };
            // Squeezed first and turned afterwards, so the piece narrows along its own side. The
            // floor of 0.12 keeps a thin edge in sight when the cosine passes 0.
            using (context.PushTransform(Matrix.CreateScale(1, Math.Max(Math.Abs(seen), 0.12))
                * Matrix.CreateRotation(turn + own * (turn - 2)) * Matrix.CreateTranslation(place)))
            {
                // The same condition gave equal sides above, so these come out as circles.
                if (cut == Cut.Mixed && colour % 3 == 0)
                    context.DrawEllipse(colours[colour], null, default, wide * unit / 2, high * unit / 2);
                else
                    context.FillRectangle(colours[colour], new Rect(-wide * unit / 2, -high * unit / 2, wide * unit, high * unit));
            }
        }
    }

    private static void Stream(DrawingContext context, Point at, double size, double seconds, double turn, IImmutableBrush colour)
    {
        var ribbon = new StreamGeometry();
        using (var draw = ribbon.Open())
        {
            draw.BeginFigure(at, isFilled: false);
            // Eight curves hang below one another. Their ends stay fixed relative to the top,
            // while the points that bend them swing with time, which makes the ribbon ripple.
            for (var knot = 1; knot < 9; knot++)
                draw.QuadraticBezierTo(at + new Point(Math.Sin(turn + seconds * 3 + knot) * size * 1.8, (knot - 0.5) * size * 1.1), at + new Point(Math.Cos(turn + knot * 1.7) * size * 0.4, knot * size * 1.1));
            draw.EndFigure(isClosed: false);
        }
        context.DrawGeometry(null, new ImmutablePen(colour, size * 0.42, lineCap: PenLineCap.Round, lineJoin: PenLineJoin.Round), ribbon);
    }

    private static (double, double, double, double, double, double, double, int)[] Shoot(From from, Cut cut, int count)
    {
        // Always the same throw: a picture looks as it did.
        var dice = new Random(count * 31 + (int)cut);
        return [.. Enumerable.Range(0, count).Select(index =>
        {
            // The order of the rolls is part of the picture: one more or one fewer here changes
            // every piece that follows.
            var (size, turn, colour) = (0.011 + dice.NextDouble() * 0.009, dice.NextDouble() * 6, dice.Next(colours.Length));
            var isLeft = index % 2 == 0;
            var angle = dice.NextDouble() * Math.PI;
            var strong = 0.5 + dice.NextDouble() * 1.5;
            // A start below 0 means the piece is already under way when the drawing begins, and a
            // negative Up pushes it down. Beside leaves the width between 0.32 and 0.68 free at
            // the start and drifts outwards, Cannons shoot inwards from both sides in turn, and
            // the last case fans out over a half circle, with Up at least 0.2.
            return from switch
            {
                From.Above => (dice.NextDouble() * 1.3 - 0.2, dice.NextDouble(), -0.05 - dice.NextDouble() * 0.1,
                    (dice.NextDouble() - 0.5) * 0.2, -0.5 - dice.NextDouble() * 0.5, size, turn, colour),
                // Nobody in the middle has paper before their face.
                From.Beside => (dice.NextDouble() * 1.3 - 0.2, dice.NextDouble() * 0.32 + (isLeft ? 0 : 0.68), -0.05 - dice.NextDouble() * 0.1,
                    (isLeft ? -1 : 1) * dice.NextDouble() * 0.06, -0.5 - dice.NextDouble() * 0.5, size, turn, colour),
                From.Cannons => (dice.NextDouble() * 0.35, isLeft ? -0.03 : 1.03, 0.92,
                    (isLeft ? 1 : -1) * (0.25 + dice.NextDouble() * 1.1), 1 + dice.NextDouble() * 1.6, size, turn, colour),
                _ => (dice.NextDouble() * 0.08, 0.5, 0.72, Math.Cos(angle) * strong, Math.Sin(angle) * strong * 1.25 + 0.2, size, turn, colour),
            };
        })];
    }
}
