using SkiaSharp;

namespace KEL.Art;

/// <summary>Thin rays and a sign, like a seal on black.</summary>
static class Seal
{
    const float X = 500, Y = 520;

    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var pale = dice.Chance(.25);
        var ground = pale ? colours.Light : colours.Dark.Black(.35);
        var line = pale ? colours.Dark : colours.Light;
        DrawSmoke(s, ground);

        var disc = colours.Bright.OrderByDescending(c => c.Contrast(ground) > 1.4f ? c.Saturation() : 0).First();
        canvas.Disc(X, Y, 150, Brush.Fill(disc));
        DrawRays(canvas, dice, line);
        foreach (var radius in new[] { 178f, 190, 300 })
            canvas.Disc(X, Y, radius, Brush.Line(line, radius == 300 ? 2 : 3));
        DrawStar(canvas, dice.Pick(5, 7, 9), line);

        canvas.Disc(X, Y, 96, Brush.Fill(ground));
        canvas.Disc(X, Y, 96, Brush.Line(line, 3));
        var sign = dice.Pick("eye", "moth", "moon", "key", "flame", "rose");
        SignPainter.Draw(canvas, sign, X, Y, 150, new(line, line, ground, disc, line));

        var title = Fitter.Fit(s.Type, s.Title, 900, 150, 112);
        s.Write(title.At(500, 44 + Math.Max(0, 50 - title.Height / 2), .5f), line);
        s.Write(WordSetter.ActName(s, 34, 500, 970, .5f, 800), line);
        return Words.Done;
    }

    static void DrawSmoke(Sleeve s, SKColor ground)
    {
        var noise = new Noise(s.Dice);
        var (clear, smoke) = (Pixels.Pack(ground), Pixels.Pack(ground.Mix(s.Colours.Two, .55)));
        var pixels = Pixels.Of(s.Picture);
        for (var y = 0; y < Sleeve.Side; y++)
            for (var x = 0; x <= Sleeve.Side / 2; x++)
            {
                var mass = noise.At(x / 95f + noise.At(x / 60f, y / 60f) * .8f, y / 120f, 4);
                var pixel = Pixels.Mix(clear, smoke, Math.Clamp((mass - .46f) * 2.3f, 0, .75f));
                pixels[y * Sleeve.Side + x] = pixels[y * Sleeve.Side + Sleeve.Side - 1 - x] = pixel;
            }
    }

    static void DrawRays(SKCanvas canvas, Dice dice, SKColor line)
    {
        var count = dice.Pick(36, 48, 72, 96);
        var inner = dice.Between(250, 280);
        for (var i = 0; i < count; i++)
        {
            var angle = i * 360f / count - 90;
            var length = i % 6 == 0 ? 400 : i % 3 == 0 ? 330 : inner;
            var (from, to) = (Geometry.On(X, Y, 190, angle), Geometry.On(X, Y, length, angle));
            canvas.Stroke(from.X, from.Y, to.X, to.Y, Brush.Line(line, i % 3 == 0 ? 2.6f : 1.8f));
            if (i % 6 != 0)
                continue;
            using var diamond = new SKPath();
            diamond.AddPoly([Geometry.On(X, Y, 386, angle), Geometry.On(X, Y, 402, angle - 1.2f), Geometry.On(X, Y, 418, angle), Geometry.On(X, Y, 402, angle + 1.2f)]);
            canvas.Shape(diamond, Brush.Fill(line));
            var dot = Geometry.On(X, Y, 432, angle);
            canvas.Disc(dot.X, dot.Y, 3.4f, Brush.Fill(line));
        }
    }

    /// <summary>All points in one line, without lifting the pen.</summary>
    static void DrawStar(SKCanvas canvas, int points, SKColor line)
    {
        using var star = new SKPath();
        var step = points / 2;
        star.AddPoly([.. Enumerable.Range(0, points).Select(i => Geometry.On(X, Y, 178, i * step * 360f / points - 90))]);
        canvas.Shape(star, Brush.Line(line, 2.6f));
    }
}
