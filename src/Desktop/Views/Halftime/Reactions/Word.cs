/*
 * Draws a word as separate letter shapes that come in by one of five motions, over one of three
 * backgrounds. Cut measures the letters on first use, in units of a letter of size 100, and Draw
 * sets up one transform that fits, tilts and places the whole word. Inside it the origin is the
 * middle of the word: DrawBehind paints the background there first, then Place gives each letter
 * its motion for the moment. Jag and Star work out corners for the background, and Form makes
 * shapes of them.
 */
using System.Globalization;
using Avalonia;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>A word that the crowd shouts, letter by letter.</summary>
internal sealed class Word(string text, string light, string hue, Word.Way way, Word.Behind behind) : Reaction.Drawing
{
    /// <summary>
    /// Pop and Wave share one motion and differ in how far the letters bob, 2.5 against 9. Slam
    /// moves all letters at once; the others start them one after another.
    /// </summary>
    public enum Way { Pop, Slam, Wave, Rise, Drop }

    public enum Behind { Rays, Rings, Star }

    /// <summary>
    /// Tilt is in radians and lifts the right end of the word. Apart is the delay in seconds from
    /// one letter to the next.
    /// </summary>
    private const double Size = 100, Tilt = -0.09, Apart = 0.06;

    /// <summary>
    /// Words are built with the static table of reactions, so the font is looked up and the letters
    /// are cut only at the first drawing, then kept. The text must not be empty, since Draw reads
    /// the last letter.
    /// </summary>
    private readonly Lazy<(Geometry Shape, double Left, double Width)[]> letters = new(() => [.. Cut(text)]);
    private readonly Color dark = Look.Mix(Color.Parse(hue), Color.Parse("#0C0618"), 0.78);

    public override void Draw(DrawingContext context, Size room, double seconds)
    {
        var wide = letters.Value[^1].Left + letters.Value[^1].Width;
        // The tighter of the two limits wins. In a room of 1000 by 600, a word 400 wide gets the
        // smaller of 2.1 and 1.02.
        var scale = Math.Min(room.Width * 0.84 / wide, room.Height * 0.17 / Size);
        // Only Slam shakes, from the moment it lands at 0.22 seconds. The swing starts at up to 9
        // and falls to a twentieth of that in half a second. It is added after the scaling, so it
        // is in the room's units.
        var shake = way == Way.Slam ? Math.Sin(seconds * 70) * 9 * Math.Exp(-6 * Math.Max(seconds - 0.22, 0)) * (seconds > 0.22 ? 1 : 0) : 0;
        using (context.PushTransform(Matrix.CreateScale(scale, scale) * Matrix.CreateRotation(Tilt)
            * Matrix.CreateTranslation(room.Width / 2 + shake, room.Height * 0.74)))
        {
            DrawBehind(context, wide, seconds);
            var (edge, shadow) = (new Pen(new ImmutableSolidColorBrush(dark), 17, lineJoin: PenLineJoin.Round), new ImmutableSolidColorBrush(dark, 0.55));
            // One letter's edge never lies over its neighbour.
            for (var layer = 0; layer < 3; layer++)
            {
                // Layer 0 is the shadow, moved by 5 and 11, layer 1 the edge and layer 2 the fill.
                // The edge reaches 8.5 beyond a letter while the gap is 3, so every edge must be
                // down before the first fill.
                for (var index = 0; index < letters.Value.Length; index++)
                {
                    var (shape, left, width) = letters.Value[index];
                    // The first step puts the middle of the letter near the origin, so that Place
                    // scales and turns it on the spot; the last takes it to its place in the word.
                    using (context.PushTransform(Matrix.CreateTranslation(-width / 2, Size * 0.35) * Place(index, seconds) * Matrix.CreateTranslation(left + width / 2 - wide / 2 + (layer == 0 ? 5 : 0), layer == 0 ? 11 : 0)))
                        context.DrawGeometry(layer switch { 0 => shadow, 1 => null, _ => Fill() }, layer == 2 ? null : edge, shape);
                }
            }
        }
    }

    private IBrush Fill() => new ImmutableLinearGradientBrush([new(0, Color.Parse(light)), new(0.45, Color.Parse(light)), new(1, Color.Parse(hue))],
        startPoint: new RelativePoint(0, 0, RelativeUnit.Relative), endPoint: new RelativePoint(0, 1, RelativeUnit.Relative));

    private Matrix Place(int index, double seconds)
    {
        // The letter at index 3 starts 0.18 seconds after the first; until then own is negative
        // and Spring gives 0.
        var own = seconds - index * Apart;
        var wave = Math.Sin(seconds * 5 - index * 0.8) * (way == Way.Wave ? 9 : 2.5);
        return way switch
        {
            Way.Slam => Scaled(4 - 3 * Ease(seconds, 0, 0.22)),
            Way.Rise => Scaled(own > 0 ? 1 : 0) * Matrix.CreateTranslation(0, 130 * (1 - Spring(own, 0.8)) + wave),
            Way.Drop => Scaled(own > 0 ? 1 : 0) * Matrix.CreateRotation(0.5 * (1 - Spring(own, 0.9)))
                * Matrix.CreateTranslation(0, -170 * (1 - Spring(own, 0.8))),
            _ => Scaled(Spring(own, 0.7)) * Matrix.CreateTranslation(0, wave),
        };

        // The floor keeps the matrix invertible, while a letter that waits its turn is too small
        // to see.
        static Matrix Scaled(double by) => Matrix.CreateScale(Math.Max(by, 0.001), Math.Max(by, 0.001));
    }

    private void DrawBehind(DrawingContext context, double wide, double seconds)
    {
        var (come, strong) = (Spring(seconds - 0.05, 0.7), Color.Parse(hue));
        var radius = wide * 0.62;
        if (behind == Behind.Rings)
        {
            for (var ring = 0; ring < 4; ring++)
            {
                // The rings start 0.22 seconds apart and take 1.4 each, so the last is gone at
                // 2.06. They grow fainter and thinner on the way out.
                var grown = Ease(seconds, ring * 0.22, ring * 0.22 + 1.4);
                if (grown is > 0 and < 1)
                    context.DrawEllipse(null, new Pen(new SolidColorBrush(Color.Parse(light), 0.8 * (1 - grown)), 13 * (1 - grown) + 1), default, radius * 1.2 * grown, radius * 0.62 * grown);
            }
        }
        else if (behind == Behind.Rays)
        {
            // The turn comes before the squashing, so the rays wander round a flat ellipse whose
            // own axes stay put.
            using (context.PushTransform(Matrix.CreateRotation(seconds * 0.12) * Matrix.CreateScale(1, 0.62)))
            {
                for (var ray = 0; ray < 16; ray++)
                    context.DrawGeometry(new ImmutableSolidColorBrush(ray % 2 == 0 ? Color.Parse(light) : strong, 0.34 * Math.Min(come, 1)), null, Jag(16, ray, radius * 1.35 * come));
            }
        }
        else
        {
            using (context.PushTransform(Matrix.CreateRotation(-Tilt + Math.Sin(seconds * 3) * 0.02) * Matrix.CreateScale(1, 0.5)))
            {
                // The dark star is larger and goes first, which leaves a dark rim around the
                // bright one.
                context.DrawGeometry(new ImmutableSolidColorBrush(dark, 0.7), null, Star(radius * 1.16 * come));
                context.DrawGeometry(new ImmutableSolidColorBrush(strong, 0.85), null, Star(radius * 1.06 * come));
            }
        }
    }

    private static StreamGeometry Jag(int count, int index, double radius)
    {
        // Each ray fills 55% of its share of the circle; of 16 shares of 22.5 degrees that is
        // about 12.4.
        var (from, to) = (Math.Tau * index / count, Math.Tau * (index + 0.55) / count);
        return Form([default, new(Math.Cos(from) * radius, Math.Sin(from) * radius), new(Math.Cos(to) * radius, Math.Sin(to) * radius)]);
    }

    private static StreamGeometry Star(double radius)
    {
        const int Points = 17;
        return Form([.. Enumerable.Range(0, Points * 2).Select(index =>
        {
            // Even corners are the points, at 1, 0.93 and 0.86 of the radius in turn; odd ones are
            // the notches between them, at 0.76.
            var (angle, reach) = (Math.Tau * index / Points / 2, radius * (index % 2 == 0 ? 1 - 0.07 * (index / 2 % 3) : 0.76));
            return new Point(Math.Cos(angle) * reach, Math.Sin(angle) * reach);
        })]);
    }

    private static StreamGeometry Form(Point[] corners)
    {
        var form = new StreamGeometry();
        // The context is disposed on return, which completes the shape before the caller draws it.
        // Corners needs at least one point.
        using var draw = form.Open();
        draw.BeginFigure(corners[0], isFilled: true);
        foreach (var corner in corners.Skip(1))
            draw.LineTo(corner);
        draw.EndFigure(isClosed: true);
        return form;
    }

    private static IEnumerable<(Geometry, double, double)> Cut(string text)
    {
        var (face, left) = (new Typeface(Look.Font("ShoutFont")), 0.0);
        foreach (var letter in text)
        {
            var drawn = new FormattedText($"{letter}", CultureInfo.InvariantCulture, FlowDirection.LeftToRight, face, Size, Brushes.White);
            // The text is raised by its baseline, so all letters stand on y = 0. The width
            // includes whitespace, so a space keeps its room.
            yield return (drawn.BuildGeometry(new Point(0, -drawn.Baseline))!, left, drawn.WidthIncludingTrailingWhitespace);
            left += drawn.WidthIncludingTrailingWhitespace + 3;
        }
    }
}
