/*
 * Paints the pictures of the opening, one public method for each, from nothing but the room's size
 * and the seconds passed. No state is kept between frames: movement is a function of time, and
 * scattered things come from a Random with a chosen seed, so the same moment looks the same again.
 * Every picture is built from back to front, which makes the order of the calls in a method decide
 * what covers what. The private helpers draw single things, such as ball, posts or crowd, or build
 * the shapes and pens for them.
 */
using Avalonia;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>The moving pictures of the broadcast's opening, each some three seconds long.</summary>
internal static class IntroReel
{
    /// <summary>
    /// Both shapes are drawn around the origin, so that Throw can scale and turn them about the
    /// ball's own middle.
    /// </summary>
    private static readonly Geometry ball = Geometry.Parse("M-42 0C-28 -30 28 -30 42 0C28 30 -28 30 -42 0Z"),
        laces = Geometry.Parse("M-18 0H18M-11 -8V8M0 -8V8M11 -8V8");

    /// <summary>An old film: its leader counts, a ball flies through the scratches.</summary>
    public static void Past(DrawingContext context, Size room, double seconds)
    {
        Sky(context, room, "#6B4A26", "#1A0F07");
        var (middle, radius, pen) = (Middle(room), Math.Max(room.Width, room.Height) * 0.55, Line("#E8CFA0", 3, 0.5));
        // One turn in a second, beginning at the top: at 0.25 seconds the hand stands at angle 0
        // and points right.
        var hand = seconds / 1.0 % 1 * Math.Tau - Math.PI / 2;
        // Twice the radius is 1.1 times the longer side, which carries the swept sector beyond the
        // corners of the room.
        context.DrawGeometry(new ImmutableSolidColorBrush(Color.Parse("#E8CFA0"), 0.1), null, Sector(middle, radius * 2, -Math.PI / 2, hand));
        context.DrawEllipse(null, pen, middle, radius * 0.55, radius * 0.55);
        context.DrawEllipse(null, pen, middle, radius * 0.47, radius * 0.47);
        context.DrawLine(pen, new(0, middle.Y), new(room.Width, middle.Y));
        context.DrawLine(pen, new(middle.X, 0), new(middle.X, room.Height));
        Crowd(context, room, room.Height * 0.8, "#24150A", seconds * 3);
        Posts(context, room, "#24150A");
        Throw(context, room, seconds / 3, "#8A4B22");
        Film(context, room, seconds);
        // The seed changes twelve times a second, so scratches and spots hold still for a twelfth
        // and then jump, however often the picture is drawn.
        var dice = new Random((int)(seconds * 12));
        for (var scratch = 0; scratch < 7; scratch++)
        {
            var x = dice.NextDouble() * room.Width;
            context.DrawLine(Line("#FFF1D0", 1, 0.35), new(x, 0), new(x + dice.Next(-6, 6), room.Height));
        }
        for (var spot = 0; spot < 12; spot++)
            context.DrawEllipse(new ImmutableSolidColorBrush(Colors.Black, 0.4), null, new(dice.NextDouble() * room.Width, dice.NextDouble() * room.Height), dice.Next(1, 5), dice.Next(1, 5));
    }

    /// <summary>Tonight's field under the floodlights, seen by somebody who runs.</summary>
    public static void Present(DrawingContext context, Size room, double seconds)
    {
        Sky(context, room, "#0A1440", "#1B4FA8");
        var horizon = room.Height * 0.52;
        for (var lamp = 0; lamp < 6; lamp++)
        {
            var at = new Point(room.Width * (lamp + 0.5) / 6, horizon - room.Height * 0.36);
            // A quarter turn points straight down, as y grows downwards; each beam sways up to 0.4
            // radians from there, and the offset for each lamp keeps them out of step.
            var turn = Math.PI / 2 + Math.Sin(seconds * 1.4 + lamp * 1.3) * 0.4;
            context.DrawGeometry(new ImmutableSolidColorBrush(Color.Parse("#CFE4FF"), 0.13), null, Sector(at, room.Height, turn - 0.09, turn + 0.09));
            context.DrawEllipse(Brushes.White, null, at, 7, 7);
        }
        Stands(context, room, horizon, seconds);
        Posts(context, room, "#FFD35A");
        // The grass comes after stands and posts because it has to cover the foot of the posts,
        // which reaches to 0.54 of the height while the horizon lies at 0.52.
        Shade(context, new Rect(0, horizon, room.Width, room.Height - horizon), "#0F4A2C", "#2FA35A");
        for (var yard = 0; yard < 12; yard++)
        {
            // Within one cycle every line moves to where the next one began, so the fraction can
            // fall back to 0 without a visible jump. The power crowds the lines towards the
            // horizon: halfway through, 0.5 becomes about 0.22.
            var near = Math.Pow((yard + seconds * 3.5 % 1) / 12, 2.2);
            var y = horizon + near * (room.Height - horizon);
            context.DrawLine(Line("#FFFFFF", 1 + near * 9, 0.75), new(0, y), new(room.Width, y));
        }
        foreach (var side in new[] { -1, 1 })
            context.DrawLine(Line("#FFFFFF", 5, 0.75), new(room.Width * (0.5 + side * 0.06), horizon), new(room.Width * (0.5 + side * 0.75), room.Height));
        // A part of seconds / 3 takes the ball across the room once in three seconds, as in the
        // other pictures that throw it.
        Throw(context, room, seconds / 3, "#C4622D");
    }

    /// <summary>A tunnel of light.</summary>
    public static void Future(DrawingContext context, Size room, double seconds)
    {
        Sky(context, room, "#2A0A4A", "#07031A");
        var (middle, far) = (Middle(room), Math.Max(room.Width, room.Height) * 0.85);
        for (var ring = 0; ring < 14; ring++)
        {
            // Rings approach as the yard lines do, each taking the next one's place when the
            // fraction wraps.
            var near = Math.Pow((ring + seconds * 2.6 % 1) / 14, 2.4);
            // Adding the whole cycles keeps a ring's colour as it moves up a place: ring 3 in
            // cycle 4 goes on as ring 4 in cycle 5, and 7 and 9 are both odd. Width and opacity
            // grow with nearness.
            context.DrawGeometry(null, Line((ring + (int)(seconds * 2.6)) % 2 == 0 ? "#FF3DBE" : "#27E0FF", 1 + near * 12, Math.Min(near * 5 + 0.1, 0.95)),
                Ring(middle, far * near, 6, seconds * 0.5 + ring * 0.05));
        }
        for (var ray = 0; ray < 6; ray++)
        {
            var angle = Math.Tau * ray / 6 + seconds * 0.5;
            context.DrawLine(Line("#8A6BFF", 2, 0.5), middle, middle + new Point(Math.Cos(angle), Math.Sin(angle)) * far);
        }
        Throw(context, room, seconds / 3, "#27E0FF");
    }

    /// <summary>Lights all over the dark find one another.</summary>
    public static void Connected(DrawingContext context, Size room, double seconds)
    {
        Sky(context, room, "#0B1030", "#04060F");
        // A fixed seed puts the lights in the same places for every frame; only the slow turn
        // moves them.
        var dice = new Random(11);
        var (middle, wide) = (Middle(room), Math.Max(room.Width, room.Height) * 0.6);
        // The array is needed, not just handy: the query rolls the dice as it runs, so going
        // through it a second time would give other places.
        var lights = Enumerable.Range(0, 60).Select(_ => (Angle: dice.NextDouble() * Math.Tau, Far: 0.12 + dice.NextDouble() * 0.9)).Select((light, index) =>
            (At: middle + new Point(Math.Cos(light.Angle + seconds * 0.08), Math.Sin(light.Angle + seconds * 0.08)) * wide * light.Far,
                Hue: (index % 3) switch { 0 => "#E8CFA0", 1 => "#6FB4FF", _ => "#FF5DC8" })).ToArray();
        // Quick at first, then slower: at 1.1 seconds, half the time, the lines have 0.75 of their
        // length, and from 2.2 on all of it.
        var grown = 1 - Math.Pow(1 - Math.Clamp(seconds / 2.2, 0, 1), 2);
        for (var light = 0; light < lights.Length; light++)
        {
            // Looking only at later lights considers each pair once. Each light reaches for its
            // two nearest among them; the last but one has a single light left and the last has
            // none.
            foreach (var other in lights.Skip(light + 1).OrderBy(other => Far(lights[light].At, other.At)).Take(2))
                context.DrawLine(Line(lights[light].Hue, 1.6, 0.65), lights[light].At, lights[light].At + (other.At - lights[light].At) * grown);
        }

        // Drawn after the lines, so that the dots cover their ends.
        foreach (var (at, hue) in lights)
            context.DrawEllipse(Brush.Parse(hue), null, at, 3 + 2 * grown, 3 + 2 * grown);
        context.DrawEllipse(new ImmutableRadialGradientBrush([new(0, new Color((byte)(120 * grown), 255, 255, 255)), new(1, Colors.Transparent)], radius: 0.5),
            null, middle, wide * 0.7, wide * 0.7);
    }

    /// <summary>The ground for tonight's teams: rays from behind, or the field's lines.</summary>
    public static void Final(DrawingContext context, Size room, double seconds, Color accent, bool isField)
    {
        context.FillRectangle(new ImmutableSolidColorBrush(Color.Parse("#070A1C")), new Rect(room));
        context.FillRectangle(new ImmutableRadialGradientBrush([new(0, accent),
            new(0.55, new Color(90, accent.R, accent.G, accent.B)), new(1, Colors.Transparent)], center: new RelativePoint(0.5, 0.32,
                RelativeUnit.Relative), gradientOrigin: new RelativePoint(0.5, 0.32, RelativeUnit.Relative), radius: 0.75), new Rect(room));
        var middle = new Point(room.Width / 2, room.Height * 0.34);
        for (var ray = 0; ray < 18; ray++)
        {
            if (isField)
            {
                // Eighteen lines stand a seventeenth of the width apart, beginning 3 percent
                // outside the left edge, and drift right by up to one gap before the fraction
                // wraps.
                var x = room.Width * ((ray + seconds * 0.4 % 1) / 17.0 - 0.03);
                context.DrawLine(Line("#FFFFFF", ray % 3 == 0 ? 4 : 1.5, 0.16), new(x, 0), new(x - room.Height * 0.18, room.Height));
            }
            else
            {
                var angle = Math.Tau * ray / 18 + seconds * 0.1;
                // Width plus height is longer than the diagonal, so the rays pass every corner.
                // Each is 9 degrees wide and they begin 20 degrees apart.
                context.DrawGeometry(new ImmutableSolidColorBrush(Colors.White, 0.09), null,
                    Sector(middle, room.Width + room.Height, angle, angle + Math.Tau / 40));
            }
        }
    }

    private static Point Middle(Size room) => new(room.Width / 2, room.Height / 2);
    /// <summary>
    /// The distance squared: enough to sort by, but not to be used as a length.
    /// </summary>
    private static double Far(Point one, Point other) => Math.Pow(one.X - other.X, 2) + Math.Pow(one.Y - other.Y, 2);

    private static ImmutablePen Line(string colour, double thick, double opacity) =>
        new(new ImmutableSolidColorBrush(Color.Parse(colour), opacity), thick, lineCap: PenLineCap.Round);

    private static void Sky(DrawingContext context, Size room, string above, string below) => Shade(context, new Rect(room), above, below);

    /// <summary>From one colour to the other, a plain stripe for each step between them: without a graphics card a gradient takes half of a frame.</summary>
    private static void Shade(DrawingContext context, Rect area, string above, string below)
    {
        var (from, to) = (Color.Parse(above), Color.Parse(below));
        // As many stripes as the widest colour channel has steps, so that no channel jumps by more
        // than one level. From #0A1440 to #1B4FA8 the channels differ by 17, 59 and 104, which
        // gives 105 stripes. The added one also keeps equal colours from dividing by zero.
        var steps = Math.Max(Math.Abs(to.R - from.R), Math.Max(Math.Abs(to.G - from.G), Math.Abs(to.B - from.B))) + 1;
        var high = area.Height / steps;
        for (var step = 0; step < steps; step++)
        {
            var part = (step + 0.5) / steps;
            var colour = Color.FromRgb(Mix(from.R, to.R), Mix(from.G, to.G), Mix(from.B, to.B));
            // The next one covers its lower edge.
            context.FillRectangle(new ImmutableSolidColorBrush(colour),
                new Rect(area.X, area.Y + step * high, area.Width, Math.Min(high + 1, area.Height - step * high)));

            // Since part stays between 0 and 1, the result lies between the two values and the
            // cast cannot overflow.
            byte Mix(byte one, byte other) => (byte)Math.Round(one + (other - one) * part);
        }
    }

    /// <summary>The same ball flies through all ages.</summary>
    private static void Throw(DrawingContext context, Size room, double part, string colour)
    {
        // With a shorter side of 990 the scale is 3, and the ball, 84 wide as drawn, becomes 252
        // wide.
        var size = Math.Min(room.Width, room.Height) / 330;
        // It enters a tenth of the width outside the left edge and leaves as far outside the
        // right, rising from 0.86 of the height to 0.24 at the middle of its way.
        var at = new Point(room.Width * (-0.1 + 1.2 * part), room.Height * (0.86 - 0.62 * Math.Sin(Math.PI * Math.Clamp(part, 0, 1))));
        // The order matters: scaled and turned around its own middle first, moved last. Moved
        // first, it would swing around the room's corner.
        using (context.PushTransform(Matrix.CreateScale(size, size) * Matrix.CreateRotation(-0.7 + 1.5 * part) * Matrix.CreateTranslation(at)))
        {
            context.DrawGeometry(Brush.Parse(colour), Line("#FFFFFF", 3, 0.9), ball);
            context.DrawGeometry(null, Line("#FFFFFF", 3.5, 0.95), laces);
        }
    }

    private static void Posts(DrawingContext context, Size room, string colour)
    {
        // Never thinner than 4, so that the posts still show in a small room.
        var (pen, middle, wide) = (Line(colour, Math.Max(room.Width / 160, 4), 1), room.Width / 2, Math.Min(room.Width * 0.3, room.Height * 0.4));
        var (bar, foot) = (room.Height * 0.42, room.Height * 0.54);
        context.DrawLine(pen, new(middle, foot), new(middle, bar));
        context.DrawLine(pen, new(middle - wide / 2, bar), new(middle + wide / 2, bar));
        foreach (var side in new[] { -0.5, 0.5 })
            context.DrawLine(pen, new(middle + side * wide, bar), new(middle + side * wide, bar - room.Height * 0.24));
    }

    /// <summary>Heads in rows, who rise and sit as a wave passes.</summary>
    private static void Crowd(DrawingContext context, Size room, double top, string colour, double wave)
    {
        var brush = Brush.Parse(colour);
        var head = Math.Max(room.Width, room.Height) / 55;
        for (var row = 0; row < 3; row++)
        {
            // Every other row begins one head further right, about half of the 2.1 between
            // neighbours, so its heads fill the gaps of the row before.
            for (var x = row % 2 * head; x < room.Width + head; x += head * 2.1)
            {
                // Cutting the sine off at 0 lets people rise above their seats but not sink below
                // them. Because x is subtracted, the wave runs to the right as time passes.
                var at = new Point(x, top + row * head * 1.9 - Math.Max(Math.Sin(wave - x / room.Width * 5), 0) * head * 0.9);
                context.DrawEllipse(brush, null, at, head * 0.62, head * 0.7);
                context.DrawRectangle(brush, null, new Rect(at.X - head, at.Y + head * 0.6, head * 2, head * 3), head * 0.7, head * 0.7);
            }
        }
        context.FillRectangle(brush, new Rect(0, top + head * 5, room.Width, room.Height));
    }

    /// <summary>The strip with its holes runs through the projector.</summary>
    private static void Film(DrawingContext context, Size room, double seconds)
    {
        var wide = Math.Min(room.Width, room.Height) * 0.07;
        foreach (var left in new[] { 0, room.Width - wide })
        {
            context.FillRectangle(new ImmutableSolidColorBrush(Color.Parse("#0B0603")), new Rect(left, 0, wide, room.Height));
            // Starts one hole above the edge, because the shift of up to a whole hole would
            // otherwise leave a gap at the top. Seven holes pass in a second.
            for (var hole = -1; hole * wide < room.Height; hole++)
                context.DrawRectangle(new ImmutableSolidColorBrush(Color.Parse("#E8CFA0"), 0.85), null, new Rect(left + wide * 0.27, (hole + seconds * 7 % 1) * wide + wide * 0.2, wide * 0.46, wide * 0.56), wide * 0.1, wide * 0.1);
        }
    }

    /// <summary>A full house whose telephones flicker.</summary>
    private static void Stands(DrawingContext context, Size room, double horizon, double seconds)
    {
        // The fixed seed keeps everybody in their place from frame to frame; only light depends on
        // the time.
        var dice = new Random(4);
        var dot = Math.Max(room.Width, room.Height) / 420;
        for (var person = 0; person < 420; person++)
        {
            var at = new Point(dice.NextDouble() * room.Width, horizon - 8 - dice.NextDouble() * room.Height * 0.2);
            var light = Math.Max(Math.Sin(seconds * 6 + person * 1.7), 0);
            // Every fifth person is white and flickers in brightness; the others keep theirs and
            // only swell a little.
            context.DrawEllipse(person % 5 == 0 ? new ImmutableSolidColorBrush(Colors.White, 0.25 + 0.75 * light)
                : new ImmutableSolidColorBrush(Color.Parse("#6F8FE8"), 0.55), null, at, dot * (1 + light * 0.6), dot * (1 + light * 0.6));
        }
    }

    private static StreamGeometry Sector(Point at, double radius, double from, double to)
    {
        var sector = new StreamGeometry();
        using var draw = sector.Open();
        draw.BeginFigure(at, isFilled: true);
        // Sixteen straight pieces stand in for the arc, whatever its angle, so a wide sector is
        // coarser than a narrow one.
        for (var step = 0; step <= 16; step++)
        {
            var angle = from + (to - from) * step / 16;
            draw.LineTo(at + new Point(Math.Cos(angle), Math.Sin(angle)) * radius);
        }
        draw.EndFigure(isClosed: true);
        return sector;
    }

    /// <summary>
    /// An outline only, as the figure is not filled. The first corner opens the figure, so there
    /// must be at least one, and closing it draws the last side.
    /// </summary>
    private static StreamGeometry Ring(Point at, double radius, int corners, double turn)
    {
        var ring = new StreamGeometry();
        using var draw = ring.Open();
        for (var corner = 0; corner < corners; corner++)
        {
            var angle = turn + Math.Tau * corner / corners;
            var to = at + new Point(Math.Cos(angle), Math.Sin(angle)) * radius;
            if (corner == 0)
                draw.BeginFigure(to, isFilled: false);
            else
                draw.LineTo(to);
        }
        draw.EndFigure(isClosed: true);
        return ring;
    }
}
