/*
 * Fills a dark sleeve with glowing strokes that add their light together. Draw takes a bitmap of
 * strokes from Trails or PaintedSign, lays it blurred for the glow and again sharp for the core,
 * and may set the act before the trails as a dark shape. DrawAct picks how the act appears and
 * hands most of its figures to LayShadow, which gives them a lit rim. Bloom comes last, so the
 * light also spills over the act.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>Lamps in motion on a long exposure: a road, a storm, a sign drawn in the air, often with the act before them.</summary>
internal static class LightTrails
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var ground = colours.Dark.Black(.5);
        canvas.Paint(Brush.Fill(ground));
        canvas.Disc(500, 500, 700, Brush.Glow(500, 500, 700, colours.One.Mix(ground, .55), ground));

        // A title with a sign is painted six times in ten. Others still have a small chance, which
        // is why PaintedSign asks s.Sign and not the title.
        var painted = dice.Chance(Catalogue.SignOf(s.Title) != null ? .6 : .12);
        using (var trails = painted ? PaintedSign(s) : Trails(s))
        {
            using (var soft = new SKPaint { BlendMode = SKBlendMode.Plus, ImageFilter = SKImageFilter.CreateBlur(20 * Sleeve.Unit, 20 * Sleeve.Unit) })
                s.Lay(trails, soft);
            s.Lay(trails, new SKPaint { BlendMode = SKBlendMode.Plus });
        }
        if (!painted && dice.Chance(.7))
            DrawAct(s, ground);
        s.Bloom(20, .4f);
        return "small corner bot top";
    }

    private static SKBitmap Trails(Sleeve s) => s.Layer(canvas =>
    {
        var dice = s.Dice;
        // One kind holds for the whole picture, as do the middle, from, to and turns rolled below;
        // the loop varies single strokes around them.
        var kind = dice.Index(5);
        var (middleX, middleY) = (dice.Around(500, 70), dice.Around(470, 70));
        var (from, to) = (dice.Between(100, 900), dice.Between(100, 900));
        var turns = dice.Between(1.4f, 2.6f);
        for (var i = 0; i < (kind == 1 ? 70 : 46); i++)
        {
            using var trail = new SKPath();
            switch (kind)
            {
                case 0:
                    // Strokes are spaced 9 apart at the left, squeezed to 3 and spread to 16 at
                    // the right, so the stream narrows and opens again.
                    trail.MoveTo(-40, from + (i - 23) * 9 + dice.Around(0, 25));
                    trail.CubicTo(380, from + (i - 23) * 3, 560, to + (i - 23) * 14, 1040, to + (i - 23) * 16 + dice.Around(0, 40));
                    break;
                case 1:
                    var angle = i * 360 / 70f + dice.Around(0, 2.5f);
                    trail.MoveTo(Geometry.On(middleX, middleY, dice.Between(40, 160), angle));
                    trail.LineTo(Geometry.On(middleX, middleY, dice.Between(500, 1000), angle));
                    break;
                case 2:
                    var radius = dice.Between(120, 420);
                    trail.AddArc(new SKRect(middleX - radius, middleY - radius * .82f, middleX + radius, middleY + radius * .82f),
                        dice.Between(0, 360), dice.Between(60, 260));
                    break;
                case 3:
                    // A road that bends out of sight.
                    var lane = (i - 22.5f) * 44 + dice.Around(0, 14);
                    trail.MoveTo(500 + lane * 1.5f, 1040);
                    trail.CubicTo(500 + lane * .7f, 760, from * .4f + 300 + lane * .16f, 610, to * .5f + 250 + lane * .05f, 430 - Math.Abs(lane) * .03f);
                    break;
                default:
                    var start = dice.Between(0, 360);
                    for (var t = 0f; t <= 1; t += .02f)
                    {
                        // The start is squeezed into 43 degrees, so the strands stay together as
                        // one spiral while the radius grows from 30 to 550.
                        var point = Geometry.On(middleX, middleY, 30 + 520 * t + i * 1.6f, start * .12f + t * turns * 360);
                        if (t == 0)
                            trail.MoveTo(point);
                        else
                            trail.LineTo(point);
                    }
                    break;
            }
            var colour = s.Colours.Bright[dice.Index(3)].White(dice.Between(0, .35f));
            // Spiral strands lie close and add up, so they are drawn much fainter than the other
            // kinds.
            canvas.Shape(trail, Brush.Line(colour, dice.Between(2.5f, 7), kind == 4 ? .35 : .8).Mode(SKBlendMode.Plus));
        }
    });

    /// <summary>The title's thing, drawn in the air with a torch.</summary>
    private static SKBitmap PaintedSign(Sleeve s) => s.Layer(canvas =>
    {
        var dice = s.Dice;
        var size = dice.Between(5.2f, 6.6f);
        var parts = Drawing.Signs[s.Sign].Children.Where(p => p.Opacity == 1).ToArray();
        for (var pass = 0; pass < 4; pass++)
        {
            canvas.Save();
            // Signs are placed by the point (50, 50) of their own drawing, which lands near (500,
            // 470). The turn goes round that same point, given times size because the scale comes
            // after it.
            canvas.Translate(500 - 50 * size + dice.Around(0, 12), 470 - 50 * size + dice.Around(0, 12));
            canvas.RotateDegrees(dice.Around(0, 1.4f), 50 * size, 50 * size);
            canvas.Scale(size);
            // The first pass is a thick, whitened line; three thinner ones in changing colours
            // follow, each a little off, like an unsteady hand. Line widths grow with the scale,
            // so 1.5 becomes about 8 to 10.
            foreach (var part in parts)
                canvas.Shape(part.Path!, Brush.Line(s.Colours.Bright[(pass + (part.Role == "ink" ? 0 : 1)) % 3].White(pass == 0 ? .6 : .15), pass == 0 ? 1.5f : .7f, pass == 0 ? .95 : .6).Mode(SKBlendMode.Plus));
            canvas.Restore();
        }
    });

    private static void DrawAct(Sleeve s, SKColor ground)
    {
        var (dice, people) = (s.Dice, s.People);
        // Two or more people stand together six times in ten. Otherwise 1 to 4 is rolled, and as 3
        // and 4 both end in the default, the frontal figure comes up twice as often as the profile
        // or the distant one.
        switch (people.Length > 1 && dice.Chance(.6) ? 0 : 1 + dice.Index(4))
        {
            case 0:
                LayShadow(s, ground, s.Layer(c =>
                {
                    c.Translate(20, 190);
                    c.Scale(.96f);
                    Portrait.DrawPeople(c, people, lightFromRight: false, SKColors.Transparent);
                }));
                break;
            case 1:
                LayShadow(s, ground, s.Layer(c =>
                {
                    var scale = dice.Between(3.1f, 3.7f);
                    using var head = Profile.Head(people[0]);
                    c.Translate(dice.Between(430, 570), 480);
                    // A negative scale across mirrors the head, so it can look either way.
                    c.Scale(dice.Pick(-scale, scale), scale);
                    c.Shape(head, Brush.Fill(ground));
                }));
                break;
            case 2:
                // Far away, where the lights come from.
                var height = dice.Between(330, 460);
                SignPainter.DrawFlat(s.Canvas, dice.Pick("singer", "guitarist", "arms-up"),
                    dice.Between(380, 620), 960 - height * .38f, height, ground.Black(.4));
                s.Canvas.Box(0, 955, 1000, 50, Brush.Fill(ground.Black(.4)));
                break;
            default:
                var (x, size) = dice.Chance(.5) ? (500, 2.7f) : (dice.Pick(300, 700), 3.5f);
                LayShadow(s, ground, s.Figure(x, 520, size));
                if (people[0].Glasses != null)
                {
                    // The lit glasses are centred on x and grow with size, 335 wide at 2.7, but
                    // their height on the sleeve is fixed. Moving the figure from 520 means moving
                    // 516 and the slope as well.
                    using (var lit = Brush.Slope(0, 490, 0, 570, s.Colours.Bright[0].White(.4), s.Colours.Bright[1]))
                        s.Canvas.DrawRoundRect(x - 62 * size, 516, 124 * size, 25 * size, 9 * size, 9 * size, lit);
                }

                break;
        }
    }

    private static void LayShadow(Sleeve s, SKColor ground, SKBitmap figure)
    {
        // Takes over the figure and disposes it, so callers can pass a fresh layer and must not
        // use it afterwards.
        using (figure)
        using (var rim = Halftone.Silhouette(figure, s.Colours.Bright[0].White(.2)))
        using (var body = Halftone.Silhouette(figure, ground))
        {
            s.Lay(rim);
            // The body lies 7 lower than the rim, which leaves a thin bright edge along the top,
            // as if lit from behind.
            s.Lay(body, new SKPaint { Color = SKColors.White.Fade(.97) }, new(0, 7));
        }
    }
}
