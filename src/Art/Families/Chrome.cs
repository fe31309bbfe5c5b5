/*
 * Makes a flat black shape look like liquid metal on a sloping ground. The shape is drawn on a
 * layer of its own, and Height turns its alpha into a height for each pixel; the black itself is
 * never seen. DrawShadow and then DrawMetal read the same heights, the second writing straight
 * into the picture's pixels. Sparkles and bloom come last, so that they lie over the finished
 * metal.
 */
using System.Text;
using SkiaSharp;

namespace KEL.Art;

/// <summary>A shape of liquid metal. Its height comes from blurs, its colours from where each point faces.</summary>
internal static class Chrome
{
    private const int Side = Sleeve.Side;

    public static Words Draw(Sleeve s)
    {
        var (colours, dice) = (s.Colours, s.Dice);
        var (a, b) = dice.Pick((colours.One, colours.Two), (colours.Two, colours.Three), (colours.One, colours.Three));
        s.Canvas.Paint(Brush.Slope(0, 0, 1000, 1000, colours.Ground, a.Mix(colours.Ground, .25), b.Mix(colours.Ground, .2)));

        using var shape = s.Layer(canvas =>
        {
            canvas.RotateDegrees(dice.Around(0, 14), 500, 460);
            DrawShape(s, canvas);
        });
        var height = Height(shape);
        DrawShadow(s, height);
        DrawMetal(s, height);
        // Both heights are drawn before Pick chooses one, so each sparkle takes the same number of
        // draws from the dice.
        for (var i = 0; i < 4; i++)
            DrawSparkle(s.Canvas, dice.Between(120, 880), dice.Pick(dice.Between(110, 240), dice.Between(720, 850)), dice.Between(24, 64));
        s.Bloom(18, .18f);
        return "small corner none";
    }

    private static void DrawShape(Sleeve s, SKCanvas canvas)
    {
        var dice = s.Dice;
        switch (dice.Index(5))
        {
            case 0:
                // More balls are smaller, yet neighbours still overlap and melt together: six have
                // their middles 185 apart, and two radii make 224.
                var (count, radius) = dice.Pick((5, 128f), (6, 112f), (8, 92f));
                for (var i = 0; i < count; i++)
                {
                    var ball = Geometry.On(500, 460, 185, i * 360f / count);
                    canvas.Disc(ball.X, ball.Y, radius, Brush.Fill(SKColors.Black));
                }
                // Cuts a hole rather than painting one. Five balls reach to 57 units from the
                // middle and six to 73, so both lose something here; eight stop at 93 and lose
                // nothing.
                canvas.Disc(500, 460, 76, Brush.Fill(SKColors.Black).Mode(SKBlendMode.Clear));
                break;
            case 1:
                SignPainter.DrawFlat(canvas, dice.Pick("heart", "moon", "flame", "cherry"), 500, 460, 650, SKColors.Black);
                break;
            case 2:
                var points = dice.Pick(4, 5, 8);
                using (var star = new SKPath())
                {
                    // Points lie outside and inside by turns, starting at the top. The star with
                    // four points gets the smaller inner radius and so the slimmer arms.
                    star.AddPoly([.. Enumerable.Range(0, points * 2)
                        .Select(i => Geometry.On(500, 460, i % 2 == 0 ? 390 : points == 4 ? 130 : 190, i * 180f / points - 90))]);
                    canvas.Shape(star, Brush.Fill(SKColors.Black));
                    // Widens the star by 15 units all round, so that the thin tips have more to
                    // lose in the blurs of Height.
                    canvas.Shape(star, Brush.Line(SKColors.Black, 30));
                }
                break;
            // Without this condition First would throw on a title of signs only; such a title gets
            // the butterfly. Runes keep letters whole that take two chars.
            case 3 when s.Title.EnumerateRunes().Any(Rune.IsLetterOrDigit):
                var initial = s.Title.EnumerateRunes().First(Rune.IsLetterOrDigit).ToString();
                var glyph = new TypeStyle(s.Type.Face.IsThin ? Typefaces.Get("Inter Display Black") : s.Type.Face).Set(initial.ToUpperInvariant()).Path;
                var box = glyph.TightBounds;
                // The smaller scale wins, so the letter fits both limits; the matrix then puts the
                // middle of its box at 500, 460.
                var size = Math.Min(720 / box.Height, 800 / box.Width);
                using (var letter = new SKPath())
                {
                    var place = SKMatrix.CreateScaleTranslation(size, size, 500 - box.MidX * size, 460 - box.MidY * size);
                    letter.AddPath(glyph, in place);
                    canvas.Shape(letter, Brush.Fill(SKColors.Black));
                    canvas.Shape(letter, Brush.Line(SKColors.Black, 26));
                }
                break;
            default:
                SignPainter.DrawFlat(canvas, "chrome-butterfly", 500, 470, 792, SKColors.Black);
                break;
        }
    }

    private static float[] Height(SKBitmap shape)
    {
        var pixels = Pixels.Of(shape);
        var (wide, fine) = (new float[pixels.Length], new float[pixels.Length]);
        for (var i = 0; i < pixels.Length; i++)
            wide[i] = fine[i] = (pixels[i] >> 24) / 255f;
        // The wide blur gives the round body, the fine one keeps details of the outline.
        Pixels.Blur(wide, Side, 29 * Sleeve.Unit);
        Pixels.Blur(fine, Side, 12 * Sleeve.Unit);
        // What lies below .30 vanishes, and the root rises steeply at the edge and flattens
        // inside, like a drop. Deep inside, 1 gives about .84; on a long straight edge, .5 gives
        // .45, so the metal reaches a little beyond the shape.
        for (var i = 0; i < wide.Length; i++)
            wide[i] = MathF.Sqrt(Math.Max(0, .62f * wide[i] + .38f * fine[i] - .30f));
        return wide;
    }

    private static void DrawShadow(Sleeve s, float[] height)
    {
        using var shadow = Pixels.New();
        var pixels = Pixels.Of(shadow);
        var dark = s.Colours.Dark;
        for (var i = 0; i < pixels.Length; i++)
        {
            var alpha = (uint)(Math.Clamp(height[i] * 6, 0, 1) * 107);
            // The colour channels are multiplied by alpha, as the picture's pixels expect.
            pixels[i] = alpha << 24 | dark.Red * alpha / 255 << 16 | dark.Green * alpha / 255 << 8 | dark.Blue * alpha / 255;
        }
        s.Lay(shadow, new SKPaint { ImageFilter = SKImageFilter.CreateBlur(27 * Sleeve.Unit, 27 * Sleeve.Unit) }, new(14, 27));
    }

    private static void DrawMetal(Sleeve s, float[] height)
    {
        var (colours, white) = (s.Colours, SKColors.White);
        // Light and dark take turns along the ramp, so a small change of slope gives the sharp
        // reflections of metal.
        var metal = Pixels.Ramp(white, colours.One.White(.72), colours.One.Mix(colours.Dark, .25), colours.Dark.Black(.4), colours.Two.White(.35),
            white, colours.Three.White(.5), colours.Dark.Mix(colours.One, .4), colours.Two.White(.7), white);
        var noise = new Noise(s.Dice);
        var pixels = Pixels.Of(s.Picture);
        // The outermost row and column are left out because each point reads its neighbours on all
        // four sides.
        for (var y = 1; y < Side - 1; y++)
        {
            for (var x = 1; x < Side - 1; x++)
            {
                var i = y * Side + x;
                if (height[i] <= 0)
                    continue;
                var slopeX = (height[i + 1] - height[i - 1]) * 22;
                var slopeY = (height[i + Side] - height[i - Side]) * 22;
                // The 1 is the upright part of the surface's direction. It keeps the length from
                // being zero on level ground.
                var length = MathF.Sqrt(slopeX * slopeX + slopeY * slopeY + 1);
                // Level metal lies at .5, the middle of the ramp. Slopes up and down move it by up
                // to .46, sideways ones by .1, and the noise keeps flat parts from having one
                // colour.
                var facing = .5f - slopeY / length * .46f + slopeX / length * .1f + (noise.At(x / 120f, y / 120f) - .5f) * .22f;
                var pixel = metal[(int)(255 * Math.Clamp(facing, 0, 1))];
                // A lamp at the upper left: nothing shines up to .88, and the full white is
                // reached at .98.
                var shine = Math.Clamp((slopeX * .5f + slopeY * .72f + .45f) / length - .88f, 0, .1f) * 10;
                pixel = Pixels.Mix(pixel, 0xFFFFFFFF, shine);
                // Fades the metal in at its edge; from a height of one ninth it covers the ground
                // fully.
                pixels[i] = Pixels.Mix(pixels[i], pixel, Math.Min(1, height[i] * 9));
            }
        }
    }

    private static void DrawSparkle(SKCanvas canvas, float x, float y, float size)
    {
        using var sparkle = new SKPath();
        sparkle.MoveTo(x, y - size);
        sparkle.QuadTo(x, y, x + size, y);
        sparkle.QuadTo(x, y, x, y + size);
        sparkle.QuadTo(x, y, x - size, y);
        sparkle.QuadTo(x, y, x, y - size);
        sparkle.Close();
        canvas.Shape(sparkle, Brush.Fill(SKColors.White));
    }
}
